import { standing } from '../../core/declare'
import { installer } from '../../core/units'
import type { Ctx } from '../../core/core.types'
import { DATA, MANIFEST } from '../../data'
import type { WindowLight } from '../../data/types'
import { G } from '../../game'
import { thingsNear, thingsWhere } from '../../world/things'
import type { Entity, LightSource, Standing } from '../../world/world.types'

const lightOf = (e: Entity): WindowLight | undefined => MANIFEST.v115.light[e.t]
const buildings = thingsWhere((e) => !!lightOf(e))

/** The buildings that carry no name of their own on the map. */
const NAMES: Record<string, string | undefined> = {
  v_shop_afu: 'afushop',
  v_smithy: 'smithy',
  v_wine: 'wine',
}
const nameOf = (e: Entity): string | undefined => NAMES[e.t] ?? e.id

/** Who lives in a building, by the village's table of homes. */
function owners(house: string | undefined): string[] {
  const { homes } = DATA.v115
  return house ? Object.keys(homes).filter((id) => homes[id]!.house === house) : []
}

/** Whether somebody is in; hours run on past 24, so that nobody in the village sits up after midnight. */
export function atHome(e: Entity): boolean {
  if (G.time.nightness() < DARK) return false
  if (G.world.id === 'farm') return e.t === 'house'
  const h = G.S.minutes / 60
  const people = G.village.people
  const house = nameOf(e)
  // The wine is poured at the counter: its window is lit while its keeper is out there.
  if (house === 'wine') return h < 23 && people.some((p) => p.id === 'xusilang' && !p.inside)
  const living = owners(house)
  if (!living.length) return h > 16 && h < 22.5
  return h > 12 && h < 23.3 && people.some((p) => p.inside && living.includes(p.id))
}

/** How brightly a building's windows glow, 0 to 1. */
let glowing = new WeakMap<Entity, number>()
const DARK = 0.05
/** Frames in which the last windows go out after the night; then none is looked at until dusk. */
const FADING = 120
let frame = -1
let night = Number.NEGATIVE_INFINITY
function glowTime(): boolean {
  const { frameNo } = G
  if (frame !== frameNo) {
    frame = frameNo
    if (G.time.nightness() >= DARK) {
      if (frameNo - night > FADING) glowing = new WeakMap()
      night = frameNo
    }
  }
  return frameNo - night <= FADING
}
/** Below it the windows throw no light yet. */
const SHINES = 0.3

let list: LightSource[] = []
let from: unknown
let tick = -1
/** The map's lights, with the lit windows in place of the buildings' own points; looked up twice a second. */
export function lightSources(): readonly LightSource[] {
  const { time, lights } = G.world
  const now = Math.floor(2 * time)
  if (now === tick && from === lights) return list
  tick = now
  from = lights
  const all = buildings()
  const near = (a: number, b: number): boolean => Math.abs(a - b) < 1
  const ofBuilding = ({ x, y }: LightSource): boolean =>
    all.some((e) => e.s.light?.some(([dx, dy]) => near(e.x + dx, x) && near(e.y + dy, y)))
  list = lights.filter((one) => !ofBuilding(one))
  for (const e of all)
    if (!e.hidden && (glowing.get(e) ?? 0) >= SHINES)
      for (const [x, y] of lightOf(e)!.wins) list.push({ x: e.sx + x, y: e.sy + y, r: 62, win: true })
  return list
}

const strength = (e: Entity): number =>
  Math.min(1, (glowing.get(e) ?? 0) * G.util.clamp(1.3 * G.time.nightness(), 0, 1))
const tall = thingsNear((e) => !!lightOf(e)?.upper && !e.hidden)
const DIM = 0.02
/** An upper floor belongs to the roof's layer: its windows are lit over that. */
function upperFloors(): Standing[] {
  if (!glowTime()) return []
  const { x, y } = G.camera
  return tall(x, y, G.view.w, G.view.h).flatMap((e) => {
    const pic = strength(e) > DIM && e.fade > 0.98 && G.assets.img[lightOf(e)!.upper!]
    if (!pic) return []
    const draw = (ctx: Ctx): void => {
      ctx.globalAlpha = strength(e)
      ctx.drawImage(pic, 0, 0, e.s.w, e.s.h, Math.round(e.sx), Math.round(e.sy), e.s.w, e.s.h)
      ctx.globalAlpha = 1
    }
    return [{ x: e.x, y: e.y + 0.1, draw }]
  })
}

export const installers = [
  installer('fx', (u) => {
    standing(u, 'lit upper floors', upperFloors)
    u.extend('world', 'drawBody', (prev) => (ctx, e, raw) => {
      prev(ctx, e, raw)
      const light = !raw && glowTime() && !e.hidden && lightOf(e)
      const pic = light && G.assets.img[light.sheet]
      if (!pic) return
      const was = glowing.get(e) ?? 0
      const glow = was + (Number(atHome(e)) - was) * 0.06
      glowing.set(e, glow)
      if (glow < DIM) return
      const { w, h } = light
      const frame = (Math.floor(G.world.time / 2) + Math.floor(e.x)) % 2
      ctx.globalAlpha = strength(e)
      ctx.drawImage(pic, frame * w, 0, w, h, Math.round(e.sx), Math.round(e.sy), w, h)
      ctx.globalAlpha = 1
    })
  }),
]
