/*
 * Turns a picture into file bytes, with the path's ending choosing the format. A .png is first
 * tried with a colour table, built chunk by chunk here, and falls back to the canvas encoder when
 * the picture has too many colours; .webp goes to sharp, and any other ending throws.
 */
import { deflateSync } from 'node:zlib'
import sharp from 'sharp'
import type { Picture } from './picture'

const CRC = Int32Array.from({ length: 256 }, (_, n) => {
  for (let k = 0; k < 8; k++) n = n & 1 ? (n >>> 1) ^ 0xedb88320 : n >>> 1
  return n
})
/**
 * The 12 extra bytes are length, name and checksum, 4 each. The checksum covers name and data but
 * not the length.
 */
function chunk(name: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(name, 'latin1'), data]),
    out = Buffer.alloc(data.length + 12)
  let crc = -1
  for (const byte of body) crc = (crc >>> 8) ^ CRC[(crc ^ byte) & 255]!
  out.writeUInt32BE(data.length, 0)
  body.copy(out, 4)
  out.writeInt32BE(~crc, data.length + 8)
  return out
}

/** Pixel art has few colours: a PNG with its own colour table is about half the size. */
function indexedPng({ w, h, px }: Picture): Buffer | undefined {
  const table = new Map<number, number>(),
    rows = Buffer.alloc((w + 1) * h)
  for (let i = 0; i < w * h; i++) {
    // Fully transparent pixels all become 0, so leftover colour under them takes no extra table
    // places.
    const a = px[i * 4 + 3]!,
      colour = a ? ((px[i * 4]! << 24) | (px[i * 4 + 1]! << 16) | (px[i * 4 + 2]! << 8) | a) >>> 0 : 0
    let place = table.get(colour)
    if (place === undefined) {
      if (table.size === 256) return undefined
      table.set(colour, (place = table.size))
    }
    // Each row starts with a filter byte left at 0, hence the shift: at width 4, pixel 4 goes to
    // byte 6.
    rows[i + 1 + Math.floor(i / w)] = place
  }
  const colours = [...table.keys()],
    head = Buffer.alloc(13)
  head.writeUInt32BE(w, 0)
  head.writeUInt32BE(h, 4)
  head.set([8, 3], 8)
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', head),
    chunk('PLTE', Buffer.from(colours.flatMap((c) => [c >>> 24, (c >>> 16) & 255, (c >>> 8) & 255]))),
    chunk('tRNS', Buffer.from(colours.map((c) => c & 255))),
    chunk('IDAT', deflateSync(rows, { level: 9 })),
    chunk('IEND', Buffer.alloc(0)),
  ])
}

export async function encode(path: string, picture: Picture): Promise<Buffer> {
  if (path.endsWith('.webp')) {
    const { w: width, h: height, px } = picture
    // the most patient packing saves a third of a large ground
    return sharp(px, { raw: { width, height, channels: 4 } })
      .webp({ lossless: true, effort: 6 })
      .toBuffer()
  }
  if (path.endsWith('.png')) return indexedPng(picture) ?? picture.canvas().toBuffer('image/png')
  throw new Error(`${path}: pictures are .png or .webp`)
}
