/*
 * Draws a small float, a tall strip of water between two posts, and a square frame in a plain and
 * a lit state, and offers them as one job. Each picture is built from back to front, so later
 * strokes cover earlier ones: water, then posts, then rails and their lashings. The places are
 * fixed pixel numbers that fit each other, so a change of size has to be carried through by hand.
 */
import { job, spriteOutputs } from '../kit/job'
import { disc } from '../kit/joinery'
import { clamp, noise } from '../kit/noise'
import { mix, type RGB } from '../kit/palette'
import { Picture, pic, tone } from '../kit/picture'
import { pole } from '../kit/vessels'

const FOAM: RGB = [238, 246, 234]

const bobber = () =>
  pic(9, 13, (p) => {
    p.rect(4, 0, 1, 3, tone('red', 1))
    disc(p, 4.5, 6, 3.2, 3.4, 'red', (u, v) => (v > 0.1 || u + v < -0.6 ? 5 : 3))
    // Only pixels the disc has already set are recoloured, so the outline stays round.
    for (let y = 6; y < 10; y++)
      for (let x = 1; x < 8; x++) if (p.has(x, y)) p.put(x, y, tone('rice', x < 4 ? 5 : 3))
  })

/** A slice of the stream between two bamboo posts, light at the surface, dark below. */
function track(): Picture {
  const [w, h] = [46, 236]
  const p = new Picture(w, h)
  for (let y = 0; y < 220; y++)
    for (let x = 0; x < 28; x++) {
      const depth = y / 220
      // Rounding down to sevenths turns the smooth depth into flat bands, and the noise makes
      // their borders wavy. Depth 0.5 with noise 0.5 gives floor(3.5) / 7, about 0.43.
      const band = Math.floor(clamp(depth + (noise(x, y * 0.7, 16, 4) - 0.5) * 0.1) * 7) / 7
      let c = mix([134, 190, 190], [26, 50, 82], band)
      if (noise(x * 0.6, y * 2.4, 9, 6) > 0.8) c = mix(c, [214, 238, 226], 0.34 * (1 - depth))
      if (x < 3) c = mix(c, [14, 24, 48], 0.4)
      p.put(9 + x, 8 + y, y < 2 ? FOAM : c)
    }
  for (const x of [3, 37]) {
    pole(p, x, 2, x, h - 3, 6, 'bamboo', 3.6)
    for (let y = 26; y < h - 10; y += 46) {
      p.rect(x - 1, y, 8, 2, tone('bamboo', 1))
      p.rect(x, y - 1, 5, 1, tone('bamboo', 5))
    }
  }
  for (const y of [3, h - 10]) {
    pole(p, 0, y, w - 1, y, 6, 'bamboo', 3.8)
    // Every second row is tied, shifted by one pixel in turn (1, 0, 1, 0), with the upper two
    // lighter.
    for (const x of [2, 37])
      for (let k = 0; k < 7; k += 2)
        p.rect(x + (k & 2 ? 0 : 1), y - 1 + k, 6, 1, tone('straw', k < 4 ? 4 : 2))
  }
  return p.rim(0.5, 0.8)
}

/** What is held over the fish; the page stretches it between its two ends. */
const frame = (hit: boolean) =>
  pic(
    32,
    32,
    (p) => {
      const ramp = hit ? 'gold' : 'straw'
      for (const y of [0, 26]) pole(p, 0, y, 31, y, 6, ramp, 3.6)
      for (const x of [0, 28]) pole(p, x, 4, x, 27, 4, ramp, 3)
      for (const y of [0, 26])
        for (const x of [1, 27]) for (let k = 0; k < 6; k += 2) p.rect(x, y + k, 4, 1, tone('red', 3))
      for (let y = 6; y < 26; y++)
        for (let x = 4; x < 28; x++) p.put(x, y, hit ? [255, 236, 150] : [240, 236, 214], hit ? 84 : 46)
    },
    0.5,
    0.8,
  )

export default job('fishing', () => ({
  ...spriteOutputs('minigames', { bobber: bobber() }),
  'minigames/reel-track.png': track(),
  'minigames/reel-frame.png': frame(false),
  'minigames/reel-frame-hit.png': frame(true),
}))
