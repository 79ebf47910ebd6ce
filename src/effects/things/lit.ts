import type { Picture } from '../../core/core.types'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import { surface } from '../../world/ground/surfaces'
import type { Entity } from '../../world/world.types'
import type { Sun } from '../effects.types'
import { disc, once } from '../light/glow'
import { copy } from './copies'

/** So many pictures are lit anew a frame; the others show their last light meanwhile. */
const BUDGET = 3
let frame = -1
let budget = 0
let sun: Sun | null = null
let look = 0

/** The sun in steps: a picture is lit anew only when one of them changes. */
const lookOf = ({ s, golden }: Sun): number =>
  Math.round(3 * s) * 100 + Math.round(2 * golden) * 10 + (G.S.weather === 'cloud' ? 2 : 1)

/** Sections of a wall or a rock face: with a bright and a dark side each, they would stand there as stripes. */
const SECTION = /\/(wall_h|swall|cliff_|fence_|furn_yard_wall|B(08|09|34)\b)/

/** It stands in a face of rock: with a light of its own it would look like a pane of glass before it. */
const SET_IN = /\/set_mine_gate/

function paintSun(ctx: CanvasRenderingContext2D, { s, golden }: Sun, section: boolean): void {
  const { width: w, height: h } = ctx.canvas
  const k = G.S.weather === 'cloud' ? 0.6 : 1
  const m = k * (0.5 + 0.5 * Math.abs(s))
  const lay = (gradient: CanvasGradient, stops: readonly (readonly [number, string])[]): void => {
    for (const [at, colour] of stops) gradient.addColorStop(at, colour)
    ctx.fillStyle = gradient
    ctx.fillRect(0, 0, w, h)
  }
  ctx.globalCompositeOperation = 'source-atop'
  const [from, to] = s < 0 ? [w, 0] : [0, w]
  if (!section)
    lay(ctx.createLinearGradient(from, 0, to, 0), [
      [0, `rgba(${Math.round(2 * golden) ? '255,206,140' : '255,240,205'},${0.2 * m})`],
      [0.5, 'rgba(255,255,255,0)'],
      [1, `rgba(38,52,70,${0.16 * m})`],
    ])
  lay(ctx.createLinearGradient(0, 0, 0, h), [
    [0, `rgba(255,248,226,${0.1 * k})`],
    [0.6, 'rgba(255,248,226,0)'],
    [1, 'rgba(30,40,40,.12)'],
  ])
}

/** The hole in a roof: deepest in the middle. */
const hole = once(() =>
  disc(92, [
    [4 / 46, 'rgba(0,0,0,.92)'],
    [0.59, 'rgba(0,0,0,.7)'],
    [1, 'rgba(0,0,0,0)'],
  ]),
)
const cuts = new WeakMap<Entity, CanvasRenderingContext2D>()

export const installers = [
  installer('fx', () => {
    join('fx', {
      litCache: {},
      lit: (path) => {
        const pic = G.assets.img[path]
        if (!pic) return undefined
        const { fx, world, frameNo } = G
        if (frame !== frameNo) {
          frame = frameNo
          budget = BUDGET
          sun = fx.level() === 'low' || !world.map?.outdoor ? null : world.sun()
          if (sun) look = lookOf(sun)
        }
        const known = sun && fx.litCache[path]
        if (known?.look === look && known.of === pic) return known.pic
        if (!sun || SET_IN.test(path)) return pic
        if (budget-- <= 0) return known?.of === pic ? known.pic : pic
        paintSun(copy(fx.litCache, path, pic, look), sun, SECTION.test(path))
        return fx.litCache[path]!.pic
      },
      cutout: (picture: Picture, e, k) => {
        let ctx = cuts.get(e)
        const { width, height } = picture
        if (ctx?.canvas.width !== width || ctx.canvas.height !== height)
          cuts.set(e, (ctx = surface(width, height)[1]))
        ctx.globalAlpha = 1
        ctx.globalCompositeOperation = 'copy'
        ctx.drawImage(picture, 0, 0)
        ctx.globalAlpha = Math.min(1, k)
        ctx.globalCompositeOperation = 'destination-out'
        const { x, y } = G.player
        ctx.drawImage(hole(), Math.round(x - e.sx) - 46, Math.round(y - 20 - e.sy) - 46)
        return ctx.canvas
      },
    })
  }),
]
