/** Who answers an operation, the first to run on top: `npm run layers farm.harvest`; without a name, all of them. */
import { createServer } from 'vite'
import type { Installer, Unit } from '../src/core/units'

const vite = await createServer({ server: { middlewareMode: true }, appType: 'custom', logLevel: 'error' })
console.warn = () => {} // no picture loads without a page
const load = (file: string) => vite.ssrLoadModule(`/${file}.ts`)
const { installers } = await load('src/main')
const { installAll } = await load('src/core/units')
const { called } = await load('src/core/join')
const { G, OLDER } = await load('src/game')
const { clean } = await load('tests/support/clean')

const plainName = Object.fromEntries(Object.entries(OLDER).map(([name, older]) => [older, name]))
const layers = new Map<string, string[]>()
const answers = new Map<string, unknown>()

/** Who makes a module writes its operations without a word: they are found by what has changed. */
function note(file: string, replaced: ReadonlySet<string>): void {
  const put = (op: string, answer: unknown): void => {
    if (typeof answer !== 'function' || answers.get(op) === answer) return
    answers.set(op, answer)
    layers.set(op, [file, ...(replaced.has(op) ? [] : (layers.get(op) ?? []))])
  }
  for (const [key, module] of Object.entries(G)) {
    const name = plainName[key] ?? key
    put(name, module)
    for (const [op, { value }] of Object.entries(Object.getOwnPropertyDescriptors(module)))
      put(called(name, op), value)
  }
}
const noted = (one: Installer): Installer => ({
  ...one,
  install: (u) => {
    const replaced = new Set<string>()
    const replace: Unit['replace'] = (module, op, next) => {
      replaced.add(called(module, op))
      return u.replace(module, op, next)
    }
    one.install({ ...u, replace })
    note(`${one.file} ${one.unit}#${one.step}`, replaced)
  },
})

clean()
installAll(installers.map(noted))
const part = process.argv[2] ?? ''
const found = [...layers].filter(
  ([op]) => op.includes(part) || op.replace(/^\w+/, (name) => OLDER[name] ?? name).includes(part),
)
for (const [op, files] of found) console.log(`${op}\n  ${files.join('\n  ')}`)
if (!found.length) console.error(`No operation is called ${part}.`)
await vite.close()
process.exit(found.length ? 0 : 1)
