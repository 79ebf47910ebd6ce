/*
 * Builds tinted pictures of crops hurt by cold and floats a short line of text over one of them
 * near the cat. Pictures are made on first request and kept in `G.cropLook.cache`, which is
 * emptied once the rime sheet has loaded. The text is tried after every draw of the world, but
 * place, a blocking interface and elapsed time hold it back.
 */
import { absDay } from '../calendar/days'
import { clock } from '../core/time/now'
import { installer } from '../core/units'
import { MANIFEST } from '../data'
import { G } from '../game'
import type { Crop } from '../core/saves/state'
import { surface } from '../world/ground/surfaces'
import type { Picture } from '../core/core.types'

export interface CropVisual {
  cache: Map<string, Picture>
  /** The tinted picture of a chilled or frosted crop; null for a healthy one. */
  get: (sheet: Picture, crop: Crop, col: number, row: number) => Picture | null
}

const W = 32
const H = 40
const LOOK = {
  frost: { tint: 'rgba(226, 239, 246, 0.48)', squeeze: 0 },
  cold: { tint: 'rgba(39, 63, 92, 0.32)', squeeze: 2 },
} as const
/** Above, here, right, left, below, then the corners. */
const AROUND = [
  [0, -1],
  [0, 0],
  [1, 0],
  [-1, 0],
  [0, 1],
  [-1, -1],
  [1, -1],
  [-1, 1],
  [1, 1],
] as const
const REPEAT_MS = 1700

const hurt = (crop: Crop | null | undefined): crop is Crop => Boolean(crop && (crop.cold || crop.frost))

const cropVisual: CropVisual = {
  cache: new Map(),
  get: (sheet, crop, col, row) => {
    if (!hurt(crop)) return null
    const kind = crop.frost ? 'frost' : 'cold'
    // Neither `sheet` nor `row` is part of the key, so a crop id must keep coming with the same
    // ones, or an earlier picture is returned.
    const key = `${crop.id}:${col}:${kind === 'frost' ? 'f' : 'c'}`
    const known = G.cropLook.cache.get(key)
    if (known) return known
    const [cv, ctx] = surface(W, H)
    const { tint, squeeze } = LOOK[kind]
    ctx.imageSmoothingEnabled = false
    // A chilled crop is drawn 38 pixels high from y = 2: it sags while its foot stays on the lower
    // edge.
    ctx.drawImage(sheet, col * W, row * H, W, H, 0, squeeze, W, H - squeeze)
    // Limits the tint to the plant's own pixels; otherwise the fill would colour the whole 32 by
    // 40 box.
    ctx.globalCompositeOperation = 'source-atop'
    ctx.fillStyle = tint
    ctx.fillRect(0, 0, W, H)
    ctx.globalCompositeOperation = 'source-over'
    const rime = G.assets.img[MANIFEST.farm.frost.sheet]
    if (kind === 'frost' && rime) {
      ctx.globalAlpha = 0.8
      ctx.drawImage(rime, 0, 0, 16, 20, 0, 0, W, H)
    }
    G.cropLook.cache.set(key, cv)
    return cv
  },
}

function statusText(crop: Crop): string {
  // The frost date goes before the chill date, and its last day counts: with 40, day 40 still
  // reads as stunted growth, day 41 as a risk to quality.
  const until = crop.frostUntil225 ?? crop.chillUntil225 ?? 0
  return `${crop.frost ? '受霜冻影响' : '受寒'} · ${until >= absDay() ? '生长受阻' : '品质可能下降'}`
}

let told = 0
/** Names the nearest crop that the cold has hurt, now and then: a cat that runs along the beds isn't told at every step. */
function tellStatus(): void {
  if (G.world.id !== 'farm' || G.ui.blocking() || clock.tick() - told <= REPEAT_MS) return
  const px = Math.floor(G.player.x / 32)
  const py = Math.floor((G.player.y - 4) / 32)
  for (const [dx, dy] of AROUND) {
    const crop = G.farm.soilAt(px + dx, py + dy)?.crop
    if (!hurt(crop)) continue
    told = clock.tick()
    G.ui.floatText((px + dx) * 32 + 16, (py + dy) * 32 - 24, statusText(crop))
    return
  }
}

export const installers = [
  installer('v225_feedback', (u) => {
    G.cropLook = cropVisual
    u.extend('world', 'draw', (prev) => (ctx, cam, vw, vh) => {
      prev(ctx, cam, vw, vh)
      tellStatus()
    })
    // pictures made before the rime arrived are made again
    void G.assets.load([MANIFEST.farm.frost.sheet]).then(() => G.cropLook.cache.clear())
  }),
]
