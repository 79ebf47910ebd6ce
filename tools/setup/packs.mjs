import { createHash } from 'node:crypto'
import { existsSync, readdirSync, readFileSync } from 'node:fs'

const FOLDER = 'public/assets'
/** Fetched by style sheets, or one at a time. */
const ALONE = /^(fonts|title|ui|maps)\//
const LARGE = 100_000
const PACK = 200_000
/** What is fetched together: a whole folder, and of later additions (`v115/npc`) each subfolder. */
const areaOf = (/** @type {string} */ path) => /^(v\d+\/[^/]+|[^/]+)\//.exec(path)?.[1] ?? ''

/**
 * Start-up needs hundreds of small pictures, and each request costs a phone a trip to the server. The build puts
 * neighbours together into a few files and tells the page, in its element "packs", which holds which.
 * @returns {import('vite').Plugin}
 */
export function packs() {
  /** @type {{ name: string, content: Buffer, files: [path: string, size: number][] }[]} */
  const made = []
  const make = () => {
    /** @type {[path: string, content: Buffer][]} */
    let files = []
    let size = 0
    const close = () => {
      if (!files.length) return
      const content = Buffer.concat(files.map(([, data]) => data))
      const name = `assets/packs/${createHash('sha1').update(content).digest('hex').slice(0, 10)}.bin`
      made.push({ name, content, files: files.map(([path, data]) => [path, data.length]) })
      files = []
      size = 0
    }
    if (!existsSync(FOLDER)) return
    let area = ''
    for (const path of readdirSync(FOLDER, { recursive: true }).map(String).sort()) {
      if (!/\.(png|webp)$/.test(path) || ALONE.test(path)) continue
      const data = readFileSync(`${FOLDER}/${path}`)
      if (data.length > LARGE) continue
      // An area's pictures stay together, so that nobody fetches those of places not yet seen.
      if (size + data.length > PACK || areaOf(path) !== area) close()
      area = areaOf(path)
      files.push([`assets/${path}`, data])
      size += data.length
    }
    close()
  }
  return {
    name: 'packs',
    apply: 'build',
    buildStart() {
      made.length = 0
      make()
      for (const { name, content } of made) this.emitFile({ type: 'asset', fileName: name, source: content })
    },
    transformIndexHtml: () => [
      {
        tag: 'script',
        attrs: { type: 'application/json', id: 'packs' },
        children: JSON.stringify(made.map(({ name, files }) => [name, files])),
        injectTo: 'head',
      },
    ],
  }
}
