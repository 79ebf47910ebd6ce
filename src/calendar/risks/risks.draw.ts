/*
 * Draws on the farm what the hazards have done to the beds. Puddles, cracks and morning frost are
 * painted with the ground, while mats and pests are handed over as standing things, so that they
 * can lie over the crops. Both passes read the marks that the day's and night's hazards leave on
 * the soil, and change none of them. A picture that isn't there is left out.
 */
import type { Ctx, Picture } from '../../core/core.types'
import type { Soil } from '../../core/saves/state'
import { standing } from '../../core/declare'
import { installer } from '../../core/units'
import { MANIFEST } from '../../data'
import { tileKey } from '../../farm/tiles'
import { G } from '../../game'
import { TileLooks } from '../../world/tile-blocks'
import type { Standing } from '../../world/world.types'
import { riskRecord } from './risk.state'

const TILE = 32
/** Frost melts between these minutes of the morning. */
const MELTED = 600
const MELTING = 120
const LEAST = 0.25

const soilPicture = (key: string): Picture | undefined => G.assets.img[MANIFEST.v115.soil[key]!]

const soilAt = (tx: number, ty: number): Soil | undefined => G.S.farm.soil[tileKey(tx, ty)]
/**
 * Beds without a mark give undefined, so nothing is drawn for them.
 */
const troubled = (tx: number, ty: number): Soil | undefined => {
  const soil = soilAt(tx, ty)
  const r = soil?.r
  return r && (r.pud || r.crack || r.dry || r.mat || r.bug) ? soil : undefined
}
const troubledBeds = new TileLooks<Soil>(16, 8)
const frozenBeds = new TileLooks<Soil>(16, 8)

function drawBed(ctx: Ctx, soil: Soil, tx: number, ty: number): void {
  // The tile itself picks the picture, so it doesn't flicker between frames: tile (3, 2) gives 21
  // + 26 = 47, remainder 2, thus "c".
  const variant = 'abc'[(tx * 7 + ty * 13) % 3]
  const r = soil.r
  if (r?.pud) {
    const puddle = soilPicture(`soil_puddle_${variant}`)
    // The two frames lie side by side in the picture and change every 0.625 units of world time.
    const frame = Math.floor(G.world.time * 1.6) % 2
    if (puddle) ctx.drawImage(puddle, frame * TILE, 0, TILE, TILE, tx * TILE, ty * TILE, TILE, TILE)
  } else if (!soil.wet && (r?.crack || r?.dry)) {
    const crack = soilPicture(`soil_crack_${variant}`)
    if (crack) ctx.drawImage(crack, tx * TILE, ty * TILE)
  }
}
function drawFrost(ctx: Ctx, tx: number, ty: number): void {
  // The remainders 0, 1 and 2 become a, b and a, since frost has two pictures.
  const frost = soilPicture(`soil_frost_${'ab'[((tx * 7 + ty * 13) % 3) % 2]}`)
  if (!frost) return
  // Full until minute 480, half at 540, and held at a quarter from 570 until the frost is gone at
  // 600.
  ctx.globalAlpha = G.util.clamp((MELTED - G.S.minutes) / MELTING, LEAST, 1)
  ctx.drawImage(frost, tx * TILE, ty * TILE)
  // Set back to full, or whatever is drawn next would be pale too.
  ctx.globalAlpha = 1
}

type Mark = 'mat' | 'bug'
/**
 * A bed shows one mark at most: the mat covers the pest, and without a crop neither shows.
 */
const marked = (soil: Soil): Mark | null =>
  !soil.crop ? null : soil.r?.mat ? 'mat' : soil.r?.bug ? 'bug' : null

function drawMark(ctx: Ctx, mark: Mark, tx: number, ty: number): void {
  const [x, y] = [tx * TILE, ty * TILE]
  if (mark === 'bug') {
    const bugs = soilPicture(`soil_bug_${'ab'[(tx + ty) % 2]}`)
    if (bugs) ctx.drawImage(bugs, x, y - 8)
    return
  }
  const mat = G.assets.img[MANIFEST.v115.mat]
  if (!mat) return
  // The shade lies one pixel lower than the mat and shows along its lower edge.
  ctx.fillStyle = 'rgba(52, 36, 24, 0.4)'
  ctx.fillRect(x + 2, y + 3, 28, 28)
  ctx.drawImage(mat, x + 2, y + 2, 28, 28)
}

const NONE: readonly Standing[] = []
/** What lies on or over the crops in view. */
function bedMarks(): readonly Standing[] {
  if (G.world.id !== 'farm') return NONE
  const marks: Standing[] = []
  const { camera, view } = G
  // One row more above and below, because pictures can reach out of their tile, as the pest's does
  // by 8 pixels.
  const tiles = [camera.x, camera.y - TILE, camera.x + view.w, camera.y + view.h + TILE].map((v) =>
    Math.floor(v / TILE),
  ) as [number, number, number, number]
  troubledBeds.each(tiles, troubled, (soil, tx, ty) => {
    const mark = marked(soil)
    if (mark) marks.push({ y: ty * TILE + 27, draw: (ctx) => drawMark(ctx, mark, tx, ty) })
  })
  return marks
}

export const installers = [
  installer('v115', (u) => {
    u.extend('assets', 'all', (prev) => () => {
      const { soil, badge, mat } = MANIFEST.v115
      // The set keeps a picture that is named more than once from being listed twice.
      return [...new Set([...prev(), ...Object.values(soil), badge, mat])]
    })
    u.extend('hooks', 'drawGround', (prev) => (ctx, world, tx0, ty0, tx1, ty1) => {
      prev(ctx, world, tx0, ty0, tx1, ty1)
      if (world.id !== 'farm') return
      // The morning's round notes the day key only after an icy night, otherwise -1.
      const icy = riskRecord().frostDay === G.hooks.dayKey() && G.S.minutes < MELTED
      const tiles = [tx0, ty0, tx1, ty1] as const
      troubledBeds.each(tiles, troubled, (soil, tx, ty) => drawBed(ctx, soil, tx, ty))
      // Painted after puddles and cracks to lie on top of them, and on every tilled bed, planted
      // or not.
      if (icy) frozenBeds.each(tiles, soilAt, (_, tx, ty) => drawFrost(ctx, tx, ty))
    })

    standing(u, 'marks on beds', bedMarks)
  }),
]
