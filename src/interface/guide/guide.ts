import { tileOf } from '../../farm/tiles'
import { join } from '../../core/join'
import type { MapId } from '../../data/maps'
import type { Soil, State } from '../../core/saves/state'
import { installer } from '../../core/units'
import { G } from '../../game'
import { onJourney } from '../../world/travel'
import type { Ctx } from '../../core/core.types'

/** Leads a new player through the first day, without words. */
export interface Guide {
  steps: readonly GuideStep[]
  /** The present step's id. */
  step: string | null
  /** Where the ripple is drawn in this frame. */
  target: GuidePoint | null
  /** The same place while it lies outside the view. */
  beyond: GuidePoint | null
  /** Where the present step leads on the present map, whatever covers the view just now. */
  goal: () => GuidePoint | null
  /** Once a drawn frame. */
  update: () => void
  /** The ripple, in world coordinates. */
  drawWorld: (ctx: Ctx) => void
  current: () => GuideStep | null
  active: () => boolean
  /** Where to sow next, or where to water. */
  soilSpot: (wet: boolean) => GuidePoint
}

export interface GuideStep {
  id: string
  done: (S: State) => boolean
  /** Where the step happens on the present map, in world pixels; "bag" has no place on the ground. */
  where: () => GuidePoint | 'bag' | null
}

export type GuidePoint = readonly [x: number, y: number]

const DOOR: GuidePoint = [512, 326]
const MAILBOX: GuidePoint = [637, 369]
const CABIN_CHEST: GuidePoint = [208, 104]
const WAY_OUT: GuidePoint = [160, 244]
const PLOT: GuidePoint = [512, 832]
const BED: GuidePoint = [512, 928]
const STREAM: GuidePoint = [1340, 870]
const EAST: GuidePoint = [1840, 690]

/** Each of these rests on the ones before it: a later one done counts them as done. */
const CHAIN = ['chest', 'mail', 'deed', 'till', 'plant', 'water']

const flag = (S: State, ...names: string[]): boolean => names.some((name) => !!S.flags[name])
const harvested = (S: State): boolean => (S.stats['harvest'] ?? 0) > 0
/** Asked on every frame, so it leaves nothing behind. */
function tileWith(S: State, good: (soil: Soil) => boolean): string | undefined {
  for (const key in S.farm.soil) if (good(S.farm.soil[key]!)) return key
  return undefined
}
const hasCrop = (soil: Soil): boolean => !!soil.crop
const isBare = (soil: Soil): boolean => !soil.crop
const isDry = (soil: Soil): boolean => !!soil.crop && !soil.wet
const isWatered = (soil: Soil): boolean => !!soil.crop && soil.wet
const sown = (S: State): boolean => !!tileWith(S, hasCrop)

/** Steps that the game did for the player. */
export const helpedWith = (S: State): Record<string, true> => {
  const flags = S.flags as Record<string, unknown>
  const skipped = flags['gdSkip']
  return (skipped && typeof skipped === 'object' ? skipped : (flags['gdSkip'] = {})) as Record<string, true>
}

/** A place in the yard; from the cabin the way to it leads through the door. */
const inYard = (point: () => GuidePoint) => (): GuidePoint => (G.world.id === 'farm' ? point() : WAY_OUT)

function soilSpot(wet: boolean): GuidePoint {
  const found = tileWith(G.S, wet ? isDry : isBare)
  if (!found) return BED
  const [tx, ty] = tileOf(found)
  return [32 * tx + 16, 32 * ty + 18]
}

/** Its places are those of the yard and the cabin. */
const SHOWN_ON: readonly MapId[] = ['farm', 'house']

type Row = [id: string, where: GuideStep['where'], done: GuideStep['done']]
const steps = (
  [
    [
      'chest',
      () => (G.world.id === 'house' ? CABIN_CHEST : DOOR),
      (S) => flag(S, 'gift', 'deedReceived', 'deedSigned'),
    ],
    ['mail', inYard(() => MAILBOX), (S) => flag(S, 'deedReceived', 'deedSigned')],
    ['deed', () => 'bag', (S) => flag(S, 'deedSigned')],
    ['till', inYard(() => PLOT), (S) => flag(S, 'g_till') || sown(S) || harvested(S)],
    ['plant', inYard(() => G.guide.soilSpot(false)), (S) => flag(S, 'g_plant') || sown(S) || harvested(S)],
    [
      'water',
      inYard(() => G.guide.soilSpot(true)),
      (S) => flag(S, 'g_water') || harvested(S) || !!tileWith(S, isWatered),
    ],
    ['fish', inYard(() => STREAM), (S) => S.stats.fish >= 1],
    ['village', inYard(() => EAST), (S) => flag(S, 'visitedVillage')],
  ] satisfies Row[]
).map(([id, where, done]): GuideStep => ({ id, where, done: (S) => !!helpedWith(S)[id] || done(S) }))

function current(): GuideStep | null {
  const { S } = G
  let mark = -1
  CHAIN.forEach((id, i) => {
    if (steps.find((step) => step.id === id)!.done(S)) mark = i
  })
  const passed = new Set(CHAIN.slice(0, Math.max(0, mark)))
  const next = steps.find((step) => !passed.has(step.id) && !step.done(S))
  // a letter passed over comes last: without its deed nothing can be built
  return next ?? (flag(S, 'deedSigned') ? null : (steps.find((step) => !step.done(S)) ?? null))
}

function placeOf(step: GuideStep | null): GuidePoint | null {
  const at = SHOWN_ON.includes(G.world.id!) && step?.where()
  return at && at !== 'bag' ? at : null
}

function look(): void {
  const { camera, guide, view } = G
  guide.target = guide.beyond = null
  if (!guide.active()) return
  const step = guide.current()
  if (!step) {
    G.S.flags['guideDone'] = true
    return
  }
  guide.step = step.id
  if (G.ui.blocking() || G.transition.busy || G.bigmap.open || G.deed.placing) return
  const at = placeOf(step)
  if (!at) return
  const x = at[0] - camera.x
  const y = at[1] - camera.y
  if (x >= 0 && x <= view.w && y >= 0 && y <= view.h) guide.target = at
  else guide.beyond = at
}

const drawWorld: Guide['drawWorld'] = (ctx) => {
  const { guide, world } = G
  if (!guide.active() || !guide.step || !guide.target) return
  const [x, y] = guide.target
  for (const half of [0, 0.5]) {
    const k = (0.55 * world.time + half) % 1
    const r = 8 + 22 * k
    const seen = 1 - k * k
    // Ink alone is lost on dark boards, light alone on pale ones: a light ring within a dark one shows on both.
    for (const [ink, wide] of [
      [`rgba(40, 22, 18, ${0.6 * seen})`, 2],
      [`rgba(255, 244, 212, ${seen})`, 0],
    ] as const) {
      ctx.strokeStyle = ink
      ctx.lineWidth = 2 * (1 - k) + 1 + wide
      ctx.beginPath()
      ctx.ellipse(x, y, r, 0.42 * r, 0, 0, 2 * Math.PI)
      ctx.stroke()
    }
  }
  ctx.fillStyle = 'rgba(200, 56, 40, 0.9)'
  ctx.beginPath()
  ctx.ellipse(x, y, 3, 1.4, 0, 0, 2 * Math.PI)
  ctx.fill()
  ctx.lineWidth = 1
}

export const installers = [
  installer('v120_guide', (u) => {
    G.guide = {
      steps,
      step: null,
      target: null,
      beyond: null,
      goal: () => (G.guide.active() ? placeOf(current()) : null),
      update: look,
      current,
      active: () => !!G.S && !G.S.flags['guideDone'],
      soilSpot,
      drawWorld,
    }
    join('deed', { updateGuide: () => G.guide.update() })

    const mark = (name: string): void => {
      G.S.flags[name] = true
    }
    u.extend('farm', 'till', (prev) => (tx, ty) => {
      prev(tx, ty)
      mark('g_till')
    })
    u.extend('farm', 'plant', (prev) => (tx, ty, seed) => {
      const result = prev(tx, ty, seed)
      if (result === 'ok') mark('g_plant')
      return result
    })
    u.extend('farm', 'water', (prev) => (tx, ty) => {
      const done = prev(tx, ty)
      if (done && G.farm.soilAt(tx, ty)?.crop) mark('g_water')
      return done
    })
    onJourney(u, 'guide', ({ map }) => {
      if (map === 'yunxi') mark('visitedVillage')
    })
  }),
]
