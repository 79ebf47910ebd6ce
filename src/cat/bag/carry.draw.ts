/*
 * Draws the sack or basket on the cat and keeps it in step with the cat's animation. `carrySprite`
 * picks a picture by what the bag holds, `anchors` gives the middle and top of each cat frame, and
 * `drawCarry` shifts the picture by how far the current frame differs from the idle one. Drawing
 * takes two passes, behind and in front of the cat, and a given load is painted in just one of
 * them. Nothing appears until both pictures are in `G.assets.img`.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA, MANIFEST } from '../../data'
import { CAT_SHEET } from '../../data/cat/sheet'
import type { Dir } from '../../data/types'
import { G } from '../../game'
import type { Ctx } from '../../core/core.types'
import type { Player, Vec } from '../cat.types'

type CarryingCat = Pick<Player, 'x' | 'y' | 'dir' | 'state' | 'curFrame'> & Partial<Pick<Player, 'pz'>>
/** Of `load`: what the cat carries, drawn on it. */
export interface CarryDrawing {
  carrySprite: () => string | null
  anchors: () => readonly Vec[] | null
  refFrame: (dir: Dir) => number
  /** Draws the carried load behind (front false) or in front of the cat; `cat` may be a stand-in. */
  drawCarry: (ctx: Ctx, cat: CarryingCat, front: boolean) => void
}

const COLUMN: Record<Dir, number> = { down: 0, right: 1, left: 2, up: 3 }
const UNKNOWN: Vec = [20, 10]

/** For each cell of the cat's picture: where its middle and its top are. What is carried follows them. */
function measure(picture: CanvasImageSource): Vec[] {
  const { frames, frameW: w, frameH: h } = CAT_SHEET
  const rows = Math.max(...frames.map((f) => f[1])) + h
  const cv = document.createElement('canvas')
  // Sixteen cells to a row: a frame further right would lie outside this canvas and be measured
  // wrongly.
  cv.width = 16 * w
  cv.height = rows
  const ctx = cv.getContext('2d', { willReadFrequently: true })!
  ctx.drawImage(picture, 0, 0)
  const { data } = ctx.getImageData(0, 0, cv.width, rows)
  return frames.map(([sx, sy]) => {
    let sum = 0
    let n = 0
    let top = -1
    for (let y = 0; y < h; y++)
      for (let x = 0; x < w; x++) {
        // The pixel's alpha byte; 40 or less counts as empty, so faint edges don't shift the
        // middle or the top.
        if (data[((sy + y) * cv.width + sx + x) * 4 + 3]! <= 40) continue
        sum += x
        n++
        if (top < 0) top = y
      }
    return n ? [sum / n, top] : UNKNOWN
  })
}

export const carried = (): CarryDrawing => {
  let anchors: Vec[] | null = null
  return {
    carrySprite: () => {
      const veg = G.load.vegLoad()
      if (!G.load.hasBasket()) return veg > 0 ? 'c_hold_sack' : null
      if (!veg) return 'c_basket_empty'
      // One slot of grain is enough for the grain picture. Ore and wood are not in `vegLoad`, so a
      // basket with only those looks empty.
      const grain = G.S.inv.some((s) => s && G.load.bulk(s.id) && DATA.items[s.id]?.grain)
      return grain ? 'c_basket_grain' : 'c_basket_veg'
    },
    // Measured once, on the first call that finds the cat's picture, then kept, since reading
    // pixels back is slow. Null until then.
    anchors: () => {
      const picture = G.assets.img[CAT_SHEET.picture]
      if (!anchors && picture) anchors = measure(picture)
      return anchors
    },
    refFrame: (dir) => {
      const { idle } = CAT_SHEET.anims
      return (idle![dir] ?? idle!.down!)[0]!
    },
    drawCarry: (ctx, cat, front) => {
      if (!front && cat.dir !== 'down') return
      const key = G.load.carrySprite()
      if (!key || cat.state === 'life' || cat.state === 'fish') return
      // Facing down, a basket goes behind the cat but the sack in front. In other directions
      // everything belongs to the front pass.
      const behind = cat.dir === 'down' && key !== 'c_hold_sack'
      if (front === behind) return
      const path = MANIFEST.v110.carry[key]
      const picture = path && G.assets.img[path]
      const at = picture && G.load.anchors()
      if (!at) return
      const rest = at[G.load.refFrame(cat.dir)] ?? UNKNOWN
      // With rest [20, 10] and now [21.4, 12], the load moves 1 pixel right and 2 down.
      const now = at[cat.curFrame()] ?? rest
      const pz = cat.state === 'pounce' ? cat.pz : null
      // Half a sine wave: 4 pixels up at a quarter of the pounce, 6 at half, 0 from its end on.
      const lift = pz ? -Math.round(Math.sin(Math.min(1, pz.t / pz.dur) * Math.PI) * 6) : 0
      const { frameW: w, frameH: h, foot } = CAT_SHEET
      ctx.drawImage(
        picture,
        COLUMN[cat.dir] * w,
        0,
        w,
        h,
        Math.round(cat.x - foot[0]) + Math.round(now[0] - rest[0]),
        Math.round(cat.y - foot[1]) + Math.round(now[1] - rest[1]) + lift,
        w,
        h,
      )
    },
  }
}

export const installers = [
  installer(
    'v110',
    (u) => {
      join('load', carried())
      u.extend('assets', 'all', (prev) => () => [...prev(), ...Object.values(MANIFEST.v110.carry)])
    },
    2,
  ),
]
