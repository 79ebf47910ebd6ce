/*
 * Answers HTTP requests with the files of one folder, so that a built site can be opened in a
 * browser on the same machine. Each request's path is cut free of the base, mapped to a file and
 * looked up on disk before any header is sent, so whatever fails up to then ends as a 404. Files
 * go out as streams, gzipped when they are text and the browser accepts it. The caller gets the
 * address once the port is open, and must call `close` to end the server.
 */
import { createReadStream } from 'node:fs'
import { stat } from 'node:fs/promises'
import { createServer } from 'node:http'
import { extname, join, normalize } from 'node:path'
import { pipeline } from 'node:stream'
import { createGzip } from 'node:zlib'

/** @type {Record<string, string>} */
const types = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.webmanifest': 'application/manifest+json',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
  '.ogg': 'audio/ogg',
  '.mp3': 'audio/mpeg',
  '.wav': 'audio/wav',
}
const packed = new Set(['.html', '.js', '.css', '.json', '.webmanifest', '.svg'])

/**
 * Serves a folder as any plain web server would, to this computer only.
 * @param {string} folder
 * @param {{ port?: number, base?: string }} [options] port 0 takes a free one; `base` is the path it stands under
 * @returns {Promise<{ url: string, close: () => Promise<void> }>}
 */
export async function serve(folder, { port = 0, base = '/' } = {}) {
  const server = createServer(async (request, response) => {
    const refuse = () => response.writeHead(404, { 'content-type': 'text/plain' }).end('Not found')
    try {
      const path = decodeURIComponent(new URL(request.url ?? '/', 'http://localhost').pathname)
      if (!path.startsWith(base)) return refuse()
      // The slash in front makes normalize drop any leading `..`: `/../a.js` becomes `/a.js`, so
      // join stays within the folder.
      const inside = normalize(`/${path.slice(base.length)}`)
      const file = join(folder, inside.endsWith('/') ? `${inside}index.html` : inside)
      const { size, mtime } = await stat(file)
      const type = extname(file)
      // 1200 bytes last changed at 5000 ms give the tag "1200-5000". With `no-cache` the browser
      // asks again each time, and gets an empty 304 while the tag still matches.
      const tag = `"${size}-${mtime.getTime()}"`
      const headers = {
        'content-type': types[type] ?? 'application/octet-stream',
        etag: tag,
        'cache-control': 'no-cache',
      }
      if (request.headers['if-none-match'] === tag) return response.writeHead(304, headers).end()
      const source = createReadStream(file)
      // pipeline hands its error to this callback, so a download broken off by the browser ends
      // quietly.
      const done = () => {}
      if (packed.has(type) && /\bgzip\b/.test(String(request.headers['accept-encoding']))) {
        // No content-length here: the compressed size is unknown until the last byte.
        response.writeHead(200, { ...headers, 'content-encoding': 'gzip' })
        pipeline(source, createGzip(), response, done)
      } else {
        response.writeHead(200, { ...headers, 'content-length': size })
        pipeline(source, response, done)
      }
    } catch {
      refuse()
    }
  })
  await new Promise((resolve, reject) => {
    server.once('error', reject)
    server.listen(port, 'localhost', () => resolve(undefined))
  })
  const address = server.address()
  if (!address || typeof address === 'string') throw new Error('The server got no port.')
  return {
    url: `http://localhost:${address.port}${base}`,
    close: () =>
      new Promise((resolve) => {
        server.close(() => resolve())
        // close alone waits for connections that are still open, and its callback would wait with
        // it.
        server.closeAllConnections()
      }),
  }
}
