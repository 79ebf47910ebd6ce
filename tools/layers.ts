/** Who answers an operation, the first to run on top: `npm run layers farm.harvest`; without a name, all of them. */
import { createServer } from 'vite'

const vite = await createServer({ server: { middlewareMode: true }, appType: 'custom', logLevel: 'error' })
console.warn = () => {} // no picture loads without a page
const { report } = await vite.ssrLoadModule('/src/main.ts')
const { OLDER } = await vite.ssrLoadModule('/src/game.ts')
const part = process.argv[2] ?? ''
for (const [op, layers] of report.layers)
  if (op.includes(part) || op.replace(/^\w+/, (name: string) => OLDER[name] ?? name).includes(part))
    console.log(`${op}\n  ${layers.join('\n  ')}`)
await vite.close()
process.exit()
