import { defineConfig } from 'vite'

// Relative addresses, so that dist/ works under any path of any web server.
export default defineConfig({
  base: './',
  publicDir: 'public',
  build: { target: 'es2022', chunkSizeWarningLimit: 4000 },
})
