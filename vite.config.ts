import { defineConfig } from 'vite'

// Relative addresses, so that dist/ works under any path of any web server.
export default defineConfig({
  base: './',
  publicDir: 'public',
  // Phones whose browser engine is a few years old can play too.
  build: { target: 'chrome90', chunkSizeWarningLimit: 4000 },
})
