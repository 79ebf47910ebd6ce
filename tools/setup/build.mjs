import { createHash } from 'node:crypto'
import { existsSync, readdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { root, runTool } from './run.mjs'

const stamp = `${root}node_modules/.cache/fennowick-build`
const inputs = ['src', 'public', 'tools', 'index.html', 'vite.config.ts', 'package-lock.json']

/** Changes whenever a file that the build reads is touched. */
function fingerprint() {
  const hash = createHash('sha1')
  for (const input of inputs) {
    if (!existsSync(root + input)) continue
    const isFolder = statSync(root + input).isDirectory()
    const files = isFolder
      ? readdirSync(root + input, { recursive: true }).map((f) => `${input}/${f}`)
      : [input]
    for (const file of files.sort()) {
      const { size, mtimeMs } = statSync(root + file)
      hash.update(`${file} ${size} ${mtimeMs}\n`)
    }
  }
  return hash.digest('hex')
}

/** Makes everything under public/assets: each `tools/<name>/build.ts` makes its own share and skips what is there. */
export async function makeAssets() {
  const builders = readdirSync(`${root}tools`).filter((name) => existsSync(`${root}tools/${name}/build.ts`))
  await Promise.all(builders.map((name) => runTool('tsx/dist/cli.mjs', [`tools/${name}/build.ts`])))
}

/** Makes `dist/`, unless it is still up to date. The old one stays in use until the new one is whole. */
export async function build() {
  const upToDate = () =>
    existsSync(`${root}dist/index.html`) && existsSync(stamp) && readFileSync(stamp, 'utf8') === fingerprint()
  if (upToDate()) return
  await makeAssets()
  const before = fingerprint()
  const fresh = `${root}node_modules/.cache/dist-${process.pid}`
  const old = `${fresh}-old`
  try {
    await runTool('vite/bin/vite.js', [
      'build',
      '--bypass-lock',
      '--logLevel',
      'warn',
      '--emptyOutDir',
      '--outDir',
      fresh,
    ])
    if (existsSync(`${root}dist`)) renameSync(`${root}dist`, old)
    renameSync(fresh, `${root}dist`)
    writeFileSync(stamp, before)
  } finally {
    for (const folder of [fresh, old]) rmSync(folder, { recursive: true, force: true })
  }
}
