import { spawn } from 'node:child_process'
import { fileURLToPath } from 'node:url'

/** The project's folder, with a slash at its end. */
export const root = fileURLToPath(new URL('../../', import.meta.url))

/**
 * Runs a command in the project's folder. With `quiet`, its output is shown only when it fails.
 * @param {string} command
 * @param {readonly string[]} args
 * @param {{ quiet?: boolean, env?: Record<string, string> }} [options]
 * @returns {Promise<void>}
 */
export function run(command, args, { quiet = false, env = {} } = {}) {
  return new Promise((resolve, reject) => {
    const child = spawn(command, args, {
      cwd: root,
      env: { ...process.env, ...env },
      stdio: quiet ? ['ignore', 'pipe', 'pipe'] : 'inherit',
      shell: process.platform === 'win32',
    })
    let output = ''
    for (const stream of [child.stdout, child.stderr]) stream?.on('data', (text) => (output += text))
    // Nothing stays behind when this process is told to stop.
    const stop = () => child.kill()
    process.on('SIGTERM', stop)
    child.on('error', reject)
    child.on('close', (code) => {
      process.off('SIGTERM', stop)
      if (code === 0) return resolve()
      if (output) console.error(output.trimEnd())
      reject(new Error(`"${[command, ...args].join(' ')}" failed (${code ?? 'stopped'}).`))
    })
  })
}

/**
 * Runs a tool of an installed package.
 * @param {string} tool its file under node_modules
 * @param {readonly string[]} args
 * @param {Parameters<typeof run>[2]} [options]
 */
export const runTool = (tool, args, options) =>
  run(process.execPath, [`${root}node_modules/${tool}`, ...args], options)
