import { guard } from '../core/guard'
import { WINTER } from '../data/seasons'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import type { Ctx } from '../core/core.types'
import type { Crop } from '../core/saves/state'
import { lettersHere, MIDDLE, pixelText, writings } from '../interface/kernel/pixel-text'
import { surface } from '../world/ground/surfaces'
import { TileBlocks, type Tiles } from '../world/tile-blocks'
import { chipShown, fertOf, TAGS, tagOf } from './soil-chip'
import { tileKey } from './tiles'

const INK = '#392E26'
const PAPER = 'rgb(247, 240, 222)'
const HEIGHT = 15
const MARGIN = 40

interface Look {
  color: `#${string}`
  /** Opacity of the whole tag. */
  alpha: number
  /** A drop of water before the text. */
  drop?: boolean
}
/** By what they say and how: a word or a number of `dayTag`. */
const tags = writings<string | number>()

/** Solid, since a hollow drop of this size reads as a nought before the number. */
const DROP = ['..#..', '..#..', '.###.', '#####', '#####', '.###.']
function dropOfWater(ctx: Ctx, x: number, y: number, color: string): void {
  ctx.fillStyle = color
  for (const [dy, row] of DROP.entries())
    for (let dx = 0; dx < row.length; dx++) if (row[dx] === '#') ctx.fillRect(x + dx, y + dy, 1, 1)
}

/** A little paper tag; each kind is written once and then only copied. */
function write(kind: string | number, text: string, { color, alpha, drop = false }: Look): HTMLCanvasElement {
  const letters = pixelText(text, color)
  const left = drop ? 7 : 1
  const [cv, ctx] = surface(letters.width + left + 1, HEIGHT)
  ctx.fillStyle = PAPER
  ctx.globalAlpha = alpha
  ctx.fillRect(0, 0, cv.width, HEIGHT)
  ctx.strokeStyle = color
  // Most tags only count days: without a frame they leave the field to the plants.
  if (color !== INK) ctx.strokeRect(0.5, 0.5, cv.width - 1, HEIGHT - 1)
  ctx.globalAlpha = 1
  if (drop) dropOfWater(ctx, 2, 4, '#b4492b')
  ctx.drawImage(letters, left, 7 - MIDDLE)
  tags.set(kind, cv)
  return cv
}

/** The tiles in view, with a little room around them for what reaches over their edges. */
function tilesInView(): Tiles {
  const { camera, view } = G
  const tile = (px: number): number => Math.floor(px / 32)
  return [
    tile(camera.x - MARGIN),
    tile(camera.y),
    tile(camera.x + view.w + MARGIN),
    tile(camera.y + view.h + MARGIN),
  ]
}

const centred = (ctx: Ctx, cv: HTMLCanvasElement, x: number, y: number): void =>
  ctx.drawImage(cv, Math.round(x - cv.width / 2), Math.round(y))

/**
 * No tag hides the cat's face: the tiles, both ends included, on which one would that reaches from `top` to `bottom`
 * below its tile's upper edge.
 */
function faceTiles(top: number, bottom: number): Tiles {
  const { x, y } = G.player
  return [
    Math.floor((x - 44) / 32) + 1,
    Math.floor((y - 35 - bottom) / 32) + 1,
    Math.ceil((x + 12) / 32) - 1,
    Math.ceil((y - 13 - top) / 32) - 1,
  ]
}
const within = (tx: number, ty: number, [x0, y0, x1, y1]: Tiles): boolean =>
  tx >= x0 && tx <= x1 && ty >= y0 && ty <= y1
const statesOnFace = (): Tiles => faceTiles(1, 31)
const daysOnFace = (): Tiles => faceTiles(-8, HEIGHT - 8)
const numberOf = (tiles: readonly number[]): number => tiles.reduce((sum, tile) => sum * 256 + tile, 0)

const states = new TileBlocks<number>(16, 4, { byCat: () => numberOf(statesOnFace()) })
/** A bar of fertility on every bed, and what it needs. */
function drawSoilState(ctx: Ctx): void {
  const { soil } = G.S.farm
  const { poor, rich } = DATA.v110.fert
  const { days } = G.fieldCare.opt
  // a font that arrives later is a new look
  const font = lettersHere() ? 1 : 0
  const face = statesOnFace()
  const look = (tx: number, ty: number): number | undefined => {
    const tile = soil[tileKey(tx, ty)]
    if (!tile || within(tx, ty, face)) return undefined
    const { crop } = tile
    // below the tag of days, when there is one
    const lower = crop && !crop.dead && crop.stage < 3 && days ? 1 : 0
    const drop = crop && tile.wet ? 1 : 0
    return (((fertOf(tile) * 8 + tagOf(tile)) * 2 + lower) * 2 + drop) * 2 + font
  }
  const paint = (on: Ctx, looks: number, x: number, y: number): void => {
    const fert = looks >> 6
    const [word, color] = TAGS[(looks >> 3) & 7]!
    on.fillStyle = 'rgba(40, 34, 24, 0.45)'
    on.fillRect(x + 4, y + 27, 24, 4)
    on.fillStyle = fert < poor ? '#c0643c' : fert >= rich ? '#4f8a3a' : '#c9b45a'
    on.fillRect(x + 5, y + 28, Math.max(1, Math.round((22 * fert) / 100)), 2)
    const top = y + (looks & 4 ? 7 : 1)
    if (word) centred(on, tags.get(word) ?? write(word, word, { color, alpha: 0.94 }), x + 16, top)
    else if (looks & 2) dropOfWater(on, x + 25, y + 7, '#54a1a9')
  }
  states.drawAll(ctx, tilesInView(), look, paint)
}

const [DEAD, RIPE] = [-1, -2]
/** The number stands for all that a tag shows: asked for every crop on every frame, it must not make texts. */
function dayTag(crop: Crop, wet: boolean, covered?: boolean): HTMLCanvasElement | undefined {
  // the soil's own tags say these already
  const dense = G.soilChip.soil
  const done = crop.dead ? DEAD : crop.stage >= 3 ? RIPE : 0
  if (done && dense) return undefined
  const thirsty = !done && !wet && G.S.season !== WINTER
  const drop = thirsty && !dense
  const days = done ? 0 : Math.max(0, G.fieldCare.daysLeft(crop, covered))
  const kind = done || days * 4 + (thirsty ? 2 : 0) + (drop ? 1 : 0)
  const known = tags.get(kind)
  if (known) return known
  if (done === DEAD) return write(kind, '枯', { alpha: 0.84, color: '#6f6a5a' })
  if (done === RIPE) return write(kind, '可收', { alpha: 0.84, color: '#9a6a0a' })
  return write(
    kind,
    days ? `${days}天` : '—',
    thirsty ? { alpha: 0.84, color: '#8d3322', drop } : { alpha: 0.74, color: INK },
  )
}
/** Without the soil's state on, only the beds so many tiles round the cat tell their days. */
const NEAR = 3.2
const catTile = (): readonly [tx: number, ty: number] => [
  Math.floor(G.player.x / 32),
  Math.floor((G.player.y - 8) / 32),
]
/** Tags reach over their tile's upper edge and, when long, over its sides. */
const days = new TileBlocks<HTMLCanvasElement>(16, 4, {
  x: 16,
  top: 8,
  byCat: () => numberOf([Number(G.soilChip.soil), ...daysOnFace(), ...catTile()]),
})
function drawDays(ctx: Ctx): void {
  const { soil } = G.S.farm
  const face = daysOnFace()
  const [cx, cy] = catTile()
  const all = G.soilChip.soil
  const look = (tx: number, ty: number): HTMLCanvasElement | undefined => {
    const tile = soil[tileKey(tx, ty)]
    if (!tile?.crop || (!all && Math.hypot(tx - cx, ty - cy) > NEAR)) return undefined
    if (within(tx, ty, face)) return undefined
    return dayTag(tile.crop, tile.wet, tile.r?.mat)
  }
  days.drawAll(ctx, tilesInView(), look, (on, cv, x, y) => centred(on, cv, x + 16, y - 8))
}

/** Paper doesn't shine in the dark. */
function byNight(ctx: Ctx, draw: () => void): void {
  ctx.globalAlpha = 1 - 0.55 * G.time.nightness()
  draw()
  ctx.globalAlpha = 1
}

export const installers = [
  installer('v182_farm', (u) => {
    u.extend('player', 'drawOverhead', (prev) => (ctx) => {
      prev(ctx)
      if (G.soilChip.soil && G.world.id === 'farm' && chipShown()) byNight(ctx, () => drawSoilState(ctx))
    })
  }),
  installer('v191_cook', (u) => {
    u.extend('player', 'drawOverhead', (prev) => (ctx) => {
      prev(ctx)
      if (!G.fieldCare.opt.days || G.world.id !== 'farm') return
      if (!G.run.playing) return
      byNight(ctx, () => guard('crop tags', () => drawDays(ctx)))
    })
  }),
]
