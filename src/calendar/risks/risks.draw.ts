import type { Ctx, Picture } from '../../core/core.types'
import type { Soil } from '../../core/saves/state'
import { installer } from '../../core/units'
import { MANIFEST } from '../../data'
import { tileKey } from '../../farm/tiles'
import { G } from '../../game'
import type { Person } from '../../village/people/people.types'
import { TileLooks } from '../../world/tile-blocks'
import { riskRecord } from './risk.state'

const TILE = 32
/** Frost melts between these minutes of the morning. */
const MELTED = 600
const MELTING = 120
const LEAST = 0.25
/** Day of winter from which, and of spring up to which, the couplet shows. */
const NEW_YEAR = 15

const soilPicture = (key: string): Picture | undefined => G.assets.img[MANIFEST.v115.soil[key]!]

const soilAt = (tx: number, ty: number): Soil | undefined => G.S.farm.soil[tileKey(tx, ty)]
const troubled = (tx: number, ty: number): Soil | undefined => {
  const soil = soilAt(tx, ty)
  const r = soil?.r
  return r && (r.pud || r.crack || r.dry || r.mat || r.bug) ? soil : undefined
}
const troubledBeds = new TileLooks<Soil>(16, 8)
const frozenBeds = new TileLooks<Soil>(16, 8)

function drawBed(ctx: Ctx, soil: Soil, tx: number, ty: number): void {
  const variant = 'abc'[(tx * 7 + ty * 13) % 3]
  const r = soil.r
  if (r?.pud) {
    const puddle = soilPicture(`soil_puddle_${variant}`)
    const frame = Math.floor(G.world.time * 1.6) % 2
    if (puddle) ctx.drawImage(puddle, frame * TILE, 0, TILE, TILE, tx * TILE, ty * TILE, TILE, TILE)
  } else if (!soil.wet && (r?.crack || r?.dry)) {
    const crack = soilPicture(`soil_crack_${variant}`)
    if (crack) ctx.drawImage(crack, tx * TILE, ty * TILE)
  }
}
function drawFrost(ctx: Ctx, tx: number, ty: number): void {
  const frost = soilPicture(`soil_frost_${'ab'[((tx * 7 + ty * 13) % 3) % 2]}`)
  if (!frost) return
  ctx.globalAlpha = G.util.clamp((MELTED - G.S.minutes) / MELTING, LEAST, 1)
  ctx.drawImage(frost, tx * TILE, ty * TILE)
  ctx.globalAlpha = 1
}

/** What lies on or over a crop, sorted among everything that stands. */
interface BedMark extends Person {
  ov: 'mat' | 'bug'
  tx: number
  ty: number
  h: number
}
const marked = (soil: Soil): BedMark['ov'] | null =>
  !soil.crop ? null : soil.r?.mat ? 'mat' : soil.r?.bug ? 'bug' : null

/** Those in view. */
function bedMarks(): BedMark[] {
  const marks: BedMark[] = []
  if (G.world.id !== 'farm') return marks
  const { camera, view } = G
  const tiles = [camera.x, camera.y - TILE, camera.x + view.w, camera.y + view.h + TILE].map((v) =>
    Math.floor(v / TILE),
  ) as [number, number, number, number]
  troubledBeds.each(tiles, troubled, (soil, tx, ty) => {
    const ov = marked(soil)
    if (!ov) return
    const [x, y] = [tx + 16 / TILE, ty + 27 / TILE]
    marks.push({ id: `${ov} ${tileKey(tx, ty)}`, ov, overlay: true, tx, ty, x, y, h: (tx + ty) % 2 })
  })
  return marks
}
/** The couplet beside the cabin's door, round the new year; the village knows how to draw it. */
function couplet(): Person[] {
  const { year, season, day } = G.S
  const hung = season === 3 ? day >= NEW_YEAR : season === 0 && day <= NEW_YEAR && year > 1
  if (!hung || !riskRecord().couplet || G.world.id !== 'farm') return []
  const e = G.world.ents.find(({ t }) => t === 'house')
  return e
    ? [{ id: 'couplet', ov: 'couplet', overlay: true, e, k: 0, x: e.x / TILE, y: (e.y + 1) / TILE }]
    : []
}
const isBedMark = (p: Person): p is BedMark => p.ov === 'mat' || p.ov === 'bug'

function drawMark(ctx: Ctx, { ov, tx, ty, h }: BedMark): void {
  const [x, y] = [tx * TILE, ty * TILE]
  if (ov === 'bug') {
    const bugs = soilPicture(`soil_bug_${'ab'[h]}`)
    if (bugs) ctx.drawImage(bugs, x, y - 8)
    return
  }
  const mat = G.assets.img[MANIFEST.v115.mat]
  if (!mat) return
  ctx.fillStyle = 'rgba(52, 36, 24, 0.4)'
  ctx.fillRect(x + 2, y + 3, 28, 28)
  ctx.drawImage(mat, x + 2, y + 2, 28, 28)
}

export const installers = [
  installer('v115', (u) => {
    u.extend('assets', 'all', (prev) => () => {
      const { soil, badge, mat } = MANIFEST.v115
      return [...new Set([...prev(), ...Object.values(soil), badge, mat])]
    })
    u.extend('v110', 'drawGround', (prev) => (ctx, world, tx0, ty0, tx1, ty1) => {
      prev(ctx, world, tx0, ty0, tx1, ty1)
      if (world.id !== 'farm') return
      const icy = riskRecord().frostDay === G.v110.dayKey() && G.S.minutes < MELTED
      const tiles = [tx0, ty0, tx1, ty1] as const
      troubledBeds.each(tiles, troubled, (soil, tx, ty) => drawBed(ctx, soil, tx, ty))
      if (icy) frozenBeds.each(tiles, soilAt, (_, tx, ty) => drawFrost(ctx, tx, ty))
    })

    const peopled = u.extend('village', 'visible', (prev) => () => [...prev(), ...bedMarks(), ...couplet()])
    if (!peopled) {
      // without a village nothing sorts the marks in: mats lie below the crops, bugs sit on them
      const draw = (ctx: Ctx, ov: BedMark['ov']): void => {
        for (const mark of bedMarks()) if (mark.ov === ov) drawMark(ctx, mark)
      }
      u.extend('player', 'drawCursor', (prev) => (ctx) => {
        draw(ctx, 'mat')
        prev(ctx)
      })
      u.extend('player', 'drawOverhead', (prev) => (ctx) => {
        draw(ctx, 'bug')
        prev(ctx)
      })
    }
    u.extend('village', 'draw', (prev) => (ctx, p) => (isBedMark(p) ? drawMark(ctx, p) : prev(ctx, p)))
  }),
]
