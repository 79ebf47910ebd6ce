/*
 * Finds a Chromium or Chrome program for the browser tests, and can install one through apt when
 * it runs as root. A wrong CHROMIUM_PATH throws before any search or installation.
 */
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { run } from './run.mjs'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']

/** The browser's program: the setting CHROMIUM_PATH, or the first one on the PATH. */
export function findChromium() {
  const chosen = process.env.CHROMIUM_PATH
  if (chosen) {
    if (existsSync(chosen)) return chosen
    throw new Error(`CHROMIUM_PATH names no file: ${chosen}`)
  }
  const folders = (process.env.PATH ?? '').split(delimiter).filter(Boolean)
  // The name counts before the folder: chromium in the last folder beats google-chrome in the
  // first. Without a match the result is undefined.
  return names.flatMap((name) => folders.map((folder) => join(folder, name))).find((file) => existsSync(file))
}

/** Like `findChromium`, but installs the system's package where that is possible. */
export async function ensureChromium() {
  const found = findChromium()
  if (found) return found
  // Windows has no getuid, so the optional call yields undefined there and the installation is
  // skipped.
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log('Installing Chromium…')
    const env = { DEBIAN_FRONTEND: 'noninteractive' }
    await run('apt-get', ['update'], { quiet: true, env })
    await run('apt-get', ['install', '-y', '--no-install-recommends', 'chromium'], { quiet: true, env })
    const installed = findChromium()
    if (installed) return installed
  }
  throw new Error(
    'No Chromium found for the browser tests. Install Chromium or Chrome, or set CHROMIUM_PATH to its program.',
  )
}
