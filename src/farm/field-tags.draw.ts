import { WINTER } from '../data/seasons'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import type { Ctx } from '../core/core.types'
import type { Crop, Soil } from '../core/state'
import { surface } from '../world/surfaces'
import { TileBlocks } from '../world/tile-blocks'
import { chipShown, soilState } from './soil-chip'
import { tileKey } from './tiles'

const FONT = '500 10px "Noto Sans SC", sans-serif'
const HEIGHT = 12
const MARGIN = 40

interface Look {
  color: string
  paper: string
  /** Opacity of the whole tag. */
  alpha: number
  /** A drop of water before the text. */
  drop?: boolean
}
const tags = new Map<string, HTMLCanvasElement>()

/** Solid, since a hollow drop of this size reads as a nought before the number. */
const DROP = ['..#..', '..#..', '.###.', '#####', '#####', '.###.']
function dropOfWater(ctx: Ctx, x: number, y: number, color: string): void {
  ctx.fillStyle = color
  for (const [dy, row] of DROP.entries())
    for (let dx = 0; dx < row.length; dx++) if (row[dx] === '#') ctx.fillRect(x + dx, y + dy, 1, 1)
}

/** A little paper tag; each look is written once and then only copied. */
function tag(text: string, { color, paper, alpha, drop = false }: Look): HTMLCanvasElement {
  const key = `${text}|${color}|${paper}|${drop}`
  const known = tags.get(key)
  if (known) return known
  const [probe, measure] = surface(1, 1)
  measure.font = FONT
  const left = drop ? 10 : 3
  const [cv, ctx] = surface(Math.round(measure.measureText(text).width) + left + 3, HEIGHT)
  probe.width = 0
  ctx.fillStyle = paper
  ctx.globalAlpha = alpha
  ctx.fillRect(0, 0, cv.width, HEIGHT)
  ctx.strokeStyle = color
  ctx.strokeRect(0.5, 0.5, cv.width - 1, HEIGHT - 1)
  ctx.globalAlpha = 1
  if (drop) dropOfWater(ctx, 3, 3, '#b4492b')
  ctx.font = FONT
  ctx.textBaseline = 'middle'
  ctx.fillStyle = color
  ctx.fillText(text, left, 6.5)
  // a font that hasn't arrived yet is written again later
  if (!document.fonts || document.fonts.check(FONT, text)) tags.set(key, cv)
  return cv
}

/** Every tilled tile in view, with a little room around it. */
function eachTile(draw: (soil: Soil, tx: number, ty: number) => void): void {
  const { camera, view } = G
  const { soil } = G.S.farm
  const x1 = Math.floor((camera.x + view.w + MARGIN) / 32)
  const y1 = Math.floor((camera.y + view.h + MARGIN) / 32)
  for (let ty = Math.ceil((camera.y - MARGIN) / 32); ty <= y1; ty++)
    for (let tx = Math.ceil((camera.x - MARGIN) / 32); tx <= x1; tx++) {
      const tile = soil[tileKey(tx, ty)]
      if (tile) draw(tile, tx, ty)
    }
}

const centred = (ctx: Ctx, cv: HTMLCanvasElement, x: number, y: number): void =>
  ctx.drawImage(cv, Math.round(x - cv.width / 2), Math.round(y))

function drawSoilState(ctx: Ctx): void {
  const { poor, rich } = DATA.v110.fert
  eachTile((soil, tx, ty) => {
    const x = tx * 32
    const y = ty * 32
    const { tag: word, color, fert } = soilState(soil)
    ctx.fillStyle = 'rgba(40, 34, 24, 0.45)'
    ctx.fillRect(x + 4, y + 27, 24, 4)
    ctx.fillStyle = fert < poor ? '#c0643c' : fert >= rich ? '#4f8a3a' : '#c9b45a'
    ctx.fillRect(x + 5, y + 28, Math.max(1, Math.round((22 * fert) / 100)), 2)
    const growing = soil.crop && !soil.crop.dead && soil.crop.stage < 3
    // below the tag of days, when there is one
    const top = growing && G.v191.cook.opt.days ? y + 5 : y + 1
    if (word) centred(ctx, tag(word, { color, paper: 'rgb(247, 240, 222)', alpha: 0.94 }), x + 16, top)
    else if (soil.crop && soil.wet) {
      ctx.fillStyle = 'rgba(84, 161, 169, 0.9)'
      ctx.beginPath()
      ctx.arc(x + 26, y + 5, 2.6, 0, Math.PI * 2)
      ctx.fill()
    }
  })
}

const INK = '#392E26'
function dayTag(crop: Crop, wet: boolean): HTMLCanvasElement | null {
  const look = { paper: 'rgb(247, 240, 222)', alpha: 0.72 }
  // the soil's own tags say these already
  const dense = G.ui182.soil
  if (crop.dead) return dense ? null : tag('枯', { ...look, color: '#6f6a5a' })
  if (crop.stage >= 3) return dense ? null : tag('可收', { ...look, color: '#9a6a0a' })
  const days = G.v191.cook.daysLeft(crop)
  const thirsty = !wet && G.S.season !== WINTER
  return tag(days > 0 ? `${days}天` : '—', {
    ...look,
    color: thirsty ? '#8d3322' : INK,
    drop: thirsty && !dense,
  })
}
/** Tags reach over their tile's upper edge and, when long, over its sides. */
const days = new TileBlocks<HTMLCanvasElement>(8, 4, { x: 16, top: 8 })
function drawDays(ctx: Ctx): void {
  const { camera, view } = G
  const { soil } = G.S.farm
  const look = (tx: number, ty: number): HTMLCanvasElement | undefined => {
    const tile = soil[tileKey(tx, ty)]
    return (tile?.crop && dayTag(tile.crop, tile.wet)) ?? undefined
  }
  const block = (px: number, tiles: number): number => Math.floor(px / 32 / tiles)
  for (let by = block(camera.y, days.rows); by <= block(camera.y + view.h + MARGIN, days.rows); by++)
    for (
      let bx = block(camera.x - MARGIN, days.cols);
      bx <= block(camera.x + view.w + MARGIN, days.cols);
      bx++
    )
      days.draw(ctx, bx, by, look, (on, cv, x, y) => centred(on, cv, x + 16, y - 1 - HEIGHT / 2))
}

let reported = false

export const installers = [
  installer('v182_farm', (u) => {
    u.extend('player', 'drawOverhead', (prev) => (ctx) => {
      prev(ctx)
      if (G.ui182.soil && G.world.id === 'farm' && chipShown()) drawSoilState(ctx)
    })
  }),
  installer('v191_cook', (u) => {
    u.extend('player', 'drawOverhead', (prev) => (ctx) => {
      prev(ctx)
      if (!G.v191.cook.opt.days || G.world.id !== 'farm') return
      if (!document.body.classList.contains('playing')) return
      try {
        drawDays(ctx)
      } catch (error) {
        if (reported) return
        reported = true
        G.r181.record('W', `crop tags: ${error}`, 'farm/field-tags')
      }
    })
  }),
]
