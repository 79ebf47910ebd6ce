/** What a job depends on: its file, everything that file imports, and the files it names. */
import { createHash } from 'node:crypto'
import { existsSync, readFileSync, statSync } from 'node:fs'
import { dirname, join, relative, resolve } from 'node:path'

// Types alone paint nothing, so `import type` is left out.
const IMPORTS = /(?:\b(?:import|export)\s+(?!type\b)[^'"]*?\bfrom\s*|\bimport\s*\(?\s*)['"](\.[^'"]+)['"]/g
const known = new Map<string, { text: Buffer; imports: string[] }>()

function read(file: string) {
  let entry = known.get(file)
  if (!entry) {
    const text = readFileSync(file)
    const imports = /\.[cm]?[jt]s$/.test(file)
      ? [...String(text).matchAll(IMPORTS)].map(([, path]) => path!)
      : []
    entry = { text, imports: imports.map((path) => locate(resolve(dirname(file), path), file)) }
    known.set(file, entry)
  }
  return entry
}
function locate(path: string, from: string): string {
  const found = [path, `${path}.ts`, join(path, 'index.ts')].find(
    (p) => existsSync(p) && statSync(p).isFile(),
  )
  if (!found) throw new Error(`${from} imports ${path}, which is missing`)
  return found
}

/** One number for the content of these files and all they import; it is the same wherever the project lies. */
export function contentOf(files: readonly string[]): string {
  const hash = createHash('sha1'),
    all = new Set(files)
  for (const file of all) for (const path of read(file).imports) all.add(path)
  for (const file of [...all].sort()) hash.update(relative(import.meta.dirname, file)).update(read(file).text)
  return hash.digest('hex')
}
