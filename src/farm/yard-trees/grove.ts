/*
 * Sets a fixed grove of trees in the farmyard that can be felled and grow back on their stumps.
 * The save keeps only the day on which each tree fell, and `buildGrove` derives from it whether a
 * tree or a sapling stands there. It runs at every farm load, after a felling, and when the day
 * turns while something is growing back. A felling goes from the menu through `cut`, which writes
 * the day before the grove is built again.
 */
import { treeDay } from '../../calendar/days'
import { random } from '../../core/random'
import type { GroveState } from '../../core/saves/state'
import { loadStep, things } from '../../core/declare'
import { installer } from '../../core/units'
import { MAPS } from '../../data'
import { GROVE } from '../../data/farm/saplings'
import { G } from '../../game'
import type { Entity, World } from '../../world/world.types'
import { canFell, FELLING_ENERGY, hasStrength, times, treeFalls } from './felling'

declare module '../../core/saves/state' {
  interface FieldState {
    home?: GroveState
  }
  interface GroveState {
    /** Felled trees by id: the day on which each fell. */
    grove: Record<string, { fd: number }>
    /** Fellings in a row without a sapling. */
    pity: number
  }
}
declare module '../../world/world.types' {
  interface Entity {
    /** Id of a grove tree; `gsap` while it grows back on its stump. */
    grove191?: string
    gsap?: boolean
  }
}

const REGROW_DAYS = 4
const PATIENCE = 2
const WATCH_SECONDS = 2

function record(): GroveState {
  const home = (G.S.v191.home ??= { grove: {}, pity: 0 })
  // Fills in a `home` that exists without a grove.
  home.grove ??= {}
  return home
}
/**
 * A standing tree gives 0. One felled on day 10 has 2 days left on day 12 and 0 on day 14; later
 * the result turns negative.
 */
const daysLeft = (id: string): number => {
  const fell = record().grove[id]
  return fell ? REGROW_DAYS - (treeDay() - fell.fd) : 0
}

function buildGrove(world: World): void {
  if (world.id !== 'farm' || !G.S) return
  const { grove } = record()
  // The old trees go first, so that the grove can be built repeatedly without doubles. Entities
  // held from before are then no longer in the world.
  world.ents = world.ents.filter((e) => !e.grove191)
  for (const { id, t, x, y } of GROVE) {
    // A tree that has regrown loses its record here, before `gsap` is read from it.
    if (daysLeft(id) <= 0) delete grove[id]
    const gsap = Boolean(grove[id])
    world.addObj(gsap ? 'sapling181' : t, x, y, { act: 'grove191', grove191: id, gsap })
  }
  world.rebuild()
}

/** Moves a cat that the load has put inside a trunk to the open ground below. */
function unstick(world: World): void {
  const P = G.player
  if (world.id !== 'farm' || !P) return
  for (const e of world.ents) {
    if (!e.grove191 || !e.rect) continue
    const [x0, y0, x1, y1] = e.rect
    if (P.x <= x0 - 10 || P.x >= x1 + 10 || P.y <= y0 - 12 || P.y >= y1 + 6) continue
    // 30 pixels below the box lies outside the 6 pixel margin tested above, so the same trunk does
    // not catch the cat again.
    P.place(P.x, y1 + 30, P.dir)
    G.camera.snap()
  }
}

/**
 * Upper bounds for one draw, in rising order: 40, 30 and 30 percent. A draw of 0.55 gives
 * `sapling_osm`.
 */
const SAPLINGS = [
  [0.4, 'sapling_big'],
  [0.7, 'sapling_osm'],
  [1, 'sapling_blossom'],
] as const
/** The third felling in a row always brings one. */
function luckySapling(): string | null {
  const home = record()
  // Each miss raises `pity`; at 2 the first test fails and the draw is skipped.
  if (home.pity < PATIENCE && random() >= 0.5) {
    home.pity++
    return null
  }
  home.pity = 0
  const r = random()
  return SAPLINGS.find(([below]) => r < below)![1]
}

function cut(e: Entity): void {
  if (!canFell() || !hasStrength(FELLING_ENERGY)) return
  G.player.startAction('work', 0.9, () => {
    // The tree was there when the work began, but the grove may have been built anew before it
    // ended. Such a stale entity must not cost energy or give wood.
    if (e.gsap || !G.world.ents.includes(e)) return
    G.inv.spend(FELLING_ENERGY)
    // Has to precede `buildGrove`, which would otherwise put the full tree back.
    record().grove[e.grove191!] = { fd: treeDay() }
    const wood = 6 + Math.floor(random() * 3)
    const timber = 1 + Math.floor(random() * 2)
    const left = G.inv.hold182('wood', wood, true) + G.inv.hold182('timber', timber, true)
    const got = [times('wood', wood), times('timber', timber)]
    const sapling = luckySapling()
    if (sapling) {
      G.inv.hold182(sapling, 1, true)
      got.push(times(sapling, 1))
    }
    treeFalls(e, 'twig')
    buildGrove(G.world)
    const piled = left ? '（拿不下的先替你收着）' : ''
    G.ui.toast(`砍倒了这棵树：${got.join('、')}${piled}。树桩边过几天还会长出来。`, 3.4)
    G.ui.hud()
    G.ui.hotbar()
    G.save.write('grove')
  })
}

function cutMenu(e: Entity): void {
  // The day is checked only every two seconds, so a sapling can still stand with 0 days left; the
  // text then says 1.
  if (e.gsap)
    return G.ui.toast(`树桩边冒出了小树苗，还要 ${Math.max(1, daysLeft(e.grove191!))} 天长成。`, 2.2)
  G.ui.choice('一棵长得挺精神的树……', [['砍倒（木柴、木料，有时掉树苗）', () => cut(e)], ['算了']])
}

export const installers = [
  installer('v191_home', (u) => {
    // the trees stand where the map has bamboo
    const yard = MAPS.farm!
    // This changes the shared map data once, at installation, and not a loaded world.
    yard.objects = yard.objects.filter((o) => !(/^bamboo\d$/.test(o.t) && o.x > 1500 && o.y < 520))

    loadStep(u, 'farm', 'grove', (world) => {
      buildGrove(world)
      unstick(world)
      // whoever loads a map places the cat afterwards
      setTimeout(() => unstick(G.world), 80)
    })
    const watch = { seconds: 0, day: 0 }
    u.extend('world', 'update', (prev) => (dt) => {
      prev(dt)
      watch.seconds += dt
      if (watch.seconds < WATCH_SECONDS) return
      watch.seconds = 0
      if (!G.run.playing || G.world.id !== 'farm') return
      const today = treeDay()
      // Day 0 means that no day has been noted yet, so the first check only records today.
      const turned = watch.day !== 0 && watch.day !== today
      watch.day = today
      if (turned && G.world.ents.some((e) => e.gsap)) buildGrove(G.world)
    })
    things(u, { grove191: { label: (e) => (e.gsap ? '小树苗' : '树'), use: cutMenu } })
  }),
]
