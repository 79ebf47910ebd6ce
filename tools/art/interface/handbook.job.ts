/*
 * Paints three wordless guide strips, on energy, the bag and carrying loads. Each begins with a
 * fresh paper sheet, then lays cats, item icons and small signs on it at fixed coordinates, later
 * marks covering earlier ones. The helpers paint straight into the picture they are given, so the
 * order of calls decides what lies on top.
 */
import { CLIPS, poseOf } from '../characters/cat/poses'
import { drawCat } from '../characters/cat/rig'
import { drawIcon } from '../kit/icon'
import { job } from '../kit/job'
import { bayer, clouds } from '../kit/noise'
import { mix, tones } from '../kit/palette'
import { Picture, tone } from '../kit/picture'
import type { Facing } from '../kit/space'
import { ITEMS } from './items'

const W = 288,
  H = 88,
  PAPER = tones('ecdcb6 f4ead3 fbf4e2'),
  INK = tones('2f2a2b 8f7a5c')

/**
 * Cloud noise and a dither pattern choose among three paper tones. A cloud value of 0.5 with no
 * dither gives the middle one, and the clamp keeps the index within the list.
 */
const sheet = () =>
  new Picture(W, H).each((x, y) => [
    PAPER[
      Math.max(0, Math.min(2, Math.round(1 + (clouds(x / 30, y / 14, 5) - 0.5) * 3 + bayer(x, y) * 0.5)))
    ]!,
    1,
  ])
/** The cat on a strip of grass, feet at x. */
function cat(p: Picture, x: number, clip: keyof typeof CLIPS, cell: number, facing: Facing = 'down') {
  for (let dx = -24; dx < 24; dx++) {
    // The upper edge of a flat oval: row 66 in the middle, 68 at the left end. Dividing by 24.5
    // keeps the root above zero there.
    const y = 69 - Math.round(3 * Math.sqrt(1 - (dx / 24.5) ** 2))
    for (let k = y; k < 139 - y + 2; k++) p.put(x + dx, k, tone('grass', k === y ? 4 : 3))
  }
  p.blit(drawCat(poseOf(CLIPS[clip], cell, facing), facing), x - 20, 25)
}
const item = (p: Picture, id: string, x: number, y: number) => p.blit(drawIcon(ITEMS[id]!), x, y)
function arrow(p: Picture, x: number, y = 48) {
  p.rect(x, y, 9, 2, INK[1]!)
  // Four columns of height 8, 6, 4 and 2 make the head, centred on the shaft.
  for (let k = 0; k < 4; k++) p.rect(x + 9 + k, y - 3 + k, 1, 8 - k * 2, INK[1]!)
}
function bar(p: Picture, x: number, full: number) {
  p.rect(x - 18, 78, 36, 5, INK[0]!).rect(x - 17, 79, 34, 3, mix(PAPER[0]!, INK[1]!, 0.4))
  // The fill is at most 34 pixels: 0.2 gives 7 in orange, 0.8 gives 27 in green. Exactly 0.4 still
  // counts as low.
  p.rect(x - 17, 79, Math.round(34 * full), 3, tone(full > 0.4 ? 'leaf' : 'orange', 4))
}
function slot(p: Picture, x: number, y: number, id?: string) {
  p.rect(x, y, 28, 28, INK[1]!).rect(x + 1, y + 1, 26, 26, PAPER[2]!)
  if (id) item(p, id, x + 2, y + 2)
}

/** Work tires, food and sleep restore. */
function energy() {
  const p = sheet()
  cat(p, 34, 'work', 2, 'right')
  cat(p, 106, 'sit', 2)
  cat(p, 178, 'groom', 1)
  cat(p, 250, 'sleep', 0, 'right')
  item(p, 'rice_ball', 166, 2)
  for (const [x, full] of [
    [34, 0.8],
    [106, 0.2],
    [178, 0.55],
    [250, 1],
  ] as const)
    bar(p, x, full)
  for (const x of [64, 136, 208]) arrow(p, x)
  return p
}
/** The bag above, the row at hand below. */
function inventory() {
  const p = sheet()
  const bag = ['wood', 'stone', 'fiber', 'radish', 'fish_carp', undefined, undefined, undefined]
  const hand = ['hoe', 'can', 'rod', 'seed_radish', 'rice_ball', undefined, undefined, undefined]
  // Undefined entries draw as empty slots, so both rows show all eight places.
  for (let k = 0; k < 8; k++) {
    slot(p, 24 + k * 30, 8, bag[k])
    slot(p, 24 + k * 30, 50, hand[k])
  }
  p.rect(24, 79, 238, 2, tone('red', 2))
  // Rows widening upward make an arrowhead that points down, from the bag to the row at hand.
  for (let k = 0; k < 4; k++) p.rect(140 - k, 46 - k, 1 + k * 2, 1, INK[1]!)
  p.rect(139, 38, 3, 5, INK[1]!)
  return p
}
/** Nothing on the back: it runs. A basket: it walks. Arms full: it trudges. */
function burden() {
  const p = sheet()
  cat(p, 48, 'run', 2, 'right')
  cat(p, 144, 'walk', 0, 'right')
  item(p, 'basket', 118, 36)
  cat(p, 240, 'walk', 2, 'right')
  item(p, 'radish', 252, 44)
  item(p, 'napa', 244, 48)
  item(p, 'pumpkin', 258, 49)
  // Three, two or one chevrons show the pace; the offsets 0, 2, 4, 2, 0 make each point right.
  for (const [x, n] of [
    [48, 3],
    [144, 2],
    [240, 1],
  ] as const)
    for (let k = 0; k < n; k++)
      for (let j = 0; j < 5; j++)
        p.rect(x - 14 + k * 10 + Math.min(j, 4 - j) * 2, 77 + j, 3, 1, tone('leaf', 2))
  return p
}

export default job('handbook', () => ({
  'v193/guide_energy.webp': energy(),
  'v193/guide_inventory.webp': inventory(),
  'v193/guide_burden.webp': burden(),
}))
