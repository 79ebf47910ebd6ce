// Runs before anything is installed: Node's own modules only.
import { existsSync, readFileSync } from 'node:fs'
import { root, run } from './run.mjs'

/** True when every package that the lock file asks for is there in its version. */
function complete() {
  /** @type {{ packages: Record<string, { version?: string, optional?: boolean, peer?: boolean }> }} */
  const lock = JSON.parse(readFileSync(`${root}package-lock.json`, 'utf8'))
  return Object.entries(lock.packages).every(([path, wanted]) => {
    if (!path || wanted.optional) return true
    const file = `${root}${path}/package.json`
    return existsSync(file) && JSON.parse(readFileSync(file, 'utf8')).version === wanted.version
  })
}

/** Installs the packages of the lock file when any is missing. */
export async function ensurePackages() {
  const [major = 0, minor = 0] = process.versions.node.split('.').map(Number)
  if (major < 20 || (major === 20 && minor < 19)) {
    throw new Error(`Node 20.19 or newer is needed; this is ${process.versions.node}.`)
  }
  if (complete()) return
  console.log('Installing packages…')
  await run('npm', [existsSync(`${root}node_modules`) ? 'install' : 'ci', '--no-audit', '--no-fund'])
}
