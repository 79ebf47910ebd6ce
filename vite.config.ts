import { defineConfig, type Plugin } from 'vite'
import { shippedLicences } from './tools/setup/licences.mjs'
import { packs } from './tools/setup/packs.mjs'

/** A style that names a missing picture stops the build instead of only saying so. */
const needEveryPicture: Plugin = {
  name: 'need-every-picture',
  apply: 'build',
  configResolved({ logger }) {
    const { warn, warnOnce } = logger
    const strict =
      (say: typeof warn): typeof warn =>
      (message, options) => {
        if (message.includes("didn't resolve at build time")) throw new Error(message.trim())
        say(message, options)
      }
    logger.warn = strict(warn)
    logger.warnOnce = strict(warnOnce)
  },
}

// Relative addresses, so that dist/ works under any path of any web server.
export default defineConfig({
  base: './',
  publicDir: 'public',
  plugins: [needEveryPicture, packs(), shippedLicences()],
  // Phones whose browser engine is a few years old can play too; `index.html` tells older ones.
  build: { target: ['chrome98', 'safari15.4', 'firefox115'], chunkSizeWarningLimit: 4000 },
})
