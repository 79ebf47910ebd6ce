import { job } from '../kit/job'
import { bayer, clamp, hash, stretched } from '../kit/noise'
import { hex, mix } from '../kit/palette'
import { Picture, tone } from '../kit/picture'

const SEAL = hex('a8322a')
const SEAL_DARK = hex('7c211f')

/** Toes and pad of a print, as [x, y, radius across, radius down, turn]. */
const PRINT: [number, number, number, number, number][] = [
  [7, 14, 2.9, 3.9, -0.45],
  [12.4, 8, 3, 4.2, -0.15],
  [19.6, 8, 3, 4.2, 0.15],
  [25, 14, 2.9, 3.9, 0.45],
  [16, 19.4, 5.6, 4.6, 0],
  [11.6, 23, 3.9, 3.4, -0.3],
  [20.4, 23, 3.9, 3.4, 0.3],
]
const inside = (x: number, y: number): number =>
  Math.max(
    ...PRINT.map(([cx, cy, rx, ry, turn]) => {
      const dx = x - cx
      const dy = y - cy
      const u = (dx * Math.cos(turn) + dy * Math.sin(turn)) / rx
      const v = (dy * Math.cos(turn) - dx * Math.sin(turn)) / ry
      return 1 - Math.hypot(u, v)
    }),
  )

/** A print in cinnabar paste: fuller at the edge, with bare specks where the fur kept the paste off. */
const mark = (): Picture =>
  new Picture(32, 32).each((x, y) => {
    const depth = inside(x + 0.5, y + 0.5)
    if (depth <= 0 || (depth > 0.2 && hash(x, y, 4) > 0.93)) return undefined
    return [depth < 0.22 ? SEAL_DARK : mix(SEAL, hex('c4533f'), stretched(x / 4, y / 4, 7) * 0.5), 1]
  })

/** Drops thrown out by the press, in a ring round the print. */
const splat = (): Picture => {
  const p = new Picture(48, 48)
  for (let i = 0; i < 22; i++) {
    const angle = i * 2.4 + hash(i, 1)
    const far = 17 + hash(i, 2) * 6
    const size = hash(i, 3) > 0.7 ? 2 : 1
    p.rect(
      Math.round(24 + Math.cos(angle) * far),
      Math.round(24 + Math.sin(angle) * far * 0.9),
      size,
      size,
      hash(i, 4) > 0.5 ? SEAL : SEAL_DARK,
    )
  }
  return p
}

/** The orange cat's white-socked foreleg reaching down, seen from above; the game gives it the cat's own coat. */
const paw = (): Picture => {
  const p = new Picture(40, 60)
  const halfWidth = (y: number): number =>
    y < 36 ? 9 + y * 0.06 : 11.2 + 3.2 * Math.sin(clamp((y - 36) / 21) * Math.PI)
  for (let y = 0; y < 56; y++) {
    const w = halfWidth(y) * (y > 50 ? Math.sqrt(clamp(1 - ((y - 50) / 6) ** 2)) : 1)
    for (let x = Math.ceil(20 - w); x < 20 + w; x++) {
      const across = (x + 0.5 - 20) / w
      const fur = (hash(x, y >> 1, 9) - 0.5) * 0.5
      const light = 4.7 - Math.max(0, across) * 2.2 - (across < -0.86 ? 0.8 : 0) + fur
      const sock = y > 38 + 2.5 * Math.sin(x * 1.3)
      p.put(x, y, sock ? tone('rice', light) : tone('orange', light - 1))
    }
  }
  // the toes part where the paw rounds off
  for (const [x, from] of [
    [14, 47],
    [20, 45],
    [26, 47],
  ] as const)
    for (let y = from; y < 55; y++) if (p.has(x, y)) p.put(x, y, tone('rice', 2))
  p.rim(0.62, 0.82)
  // the leg comes out of nowhere: it dissolves instead of ending in a cut
  for (let y = 0; y < 16; y++) for (let x = 0; x < 40; x++) if ((bayer(x, y) + 0.5) * 16 > y) p.clear(x, y)
  return p
}

export default job('paw', () => ({
  'ui/release1179/paw-mark.png': mark(),
  'ui/release1179/paw-splat.png': splat(),
  'ui/release1179/paw-real.png': paw(),
}))
