// Plays the game on this computer, from a fresh copy too. With --dev, the page follows every change;
// with --build, only `dist/` is made.
import { build, makeAssets } from './setup/build.mjs'
import { ensurePackages } from './setup/packages.mjs'
import { root, runTool } from './setup/run.mjs'
import { serve } from './setup/serve.mjs'

const [mode, ...rest] = process.argv.slice(2)
const firstPort = Number(process.env.PORT ?? 4173)

/** @param {number} port */
async function serveFrom(port) {
  for (; ; port++) {
    try {
      return await serve(`${root}dist`, { port })
    } catch (error) {
      const taken = /** @type {NodeJS.ErrnoException} */ (error).code === 'EADDRINUSE'
      if (!taken || port >= firstPort + 20) throw error
    }
  }
}

try {
  await ensurePackages()
  if (mode === '--dev') {
    await makeAssets()
    await runTool('vite/bin/vite.js', ['--bypass-lock', ...rest])
  } else {
    await build()
    if (mode === '--build') console.log('The game is in dist/, ready for any web server.')
    else console.log(`Play at ${(await serveFrom(firstPort)).url}   (Ctrl+C stops)`)
  }
} catch (error) {
  console.error(error instanceof Error ? error.message : error)
  process.exit(1)
}
