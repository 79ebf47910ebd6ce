/*
 * Grows bamboo shoots near the bamboo of three maps and lets the cat pick them. The plots of a map
 * are chosen once and kept in the save with the day of their last harvest. Each refresh takes away
 * the shoots on show, checks the ground anew and puts back those that are ripe and have room. A
 * harvest marks its plot and then refreshes, so the picked shoot goes by the same path.
 */
import { WINTER } from '../../data/seasons'
import { absDay } from '../../calendar/days'
import { loadStep, things } from '../../core/declare'
import { isMap } from '../../core/is-map'
import type { Feedback225, ShootLayout } from '../../core/saves/state'
import { installer } from '../../core/units'
import { type Rect, util } from '../../core/util'
import { DATA } from '../../data'
import type { MapId } from '../../data/maps'
import { G } from '../../game'
import type { Entity, World } from '../../world/world.types'

declare module '../../core/saves/state' {
  interface Feedback225 {
    /** Where bamboo shoots grow, by map; chosen once. */
    shoots?: Record<string, ShootLayout>
  }
  interface ShootLayout {
    /**
     * Compared with LAYOUT; another number makes the map choose its plots again.
     */
    layout: number
    plots: ShootPlot[]
  }
  interface ShootPlot {
    /**
     * In tiles, unlike the pixel position of the shoot placed there.
     */
    x: number
    y: number
    /** Day of the last harvest. */
    taken: number | null
  }
}
declare module '../../world/world.types' {
  interface Entity {
    /** Index of a shoot's plot. */
    plot225?: number
    /** A village find: its commission's kind and its place in the list. */
    vq?: string
    vi?: number
  }
}
export interface Shoots {
  day: () => number
  state: () => Feedback225
  /** Lays the current map's plots anew. */
  refreshShoots: () => void
}

const MAPS_WITH_SHOOTS: readonly MapId[] = ['farm', 'yunxi', 'houshan']
/**
 * A new number here drops the saved plots of each map at its next refresh, and their harvest days
 * with them.
 */
const LAYOUT = 2
const MOST_PLOTS = 4
/** Tiles between two plots. */
const APART = 2.5
/** Pixels from the bamboo's foot. */
const REACH = 135
const REGROW_DAYS = 2

/**
 * A shoot taken on day 10 is still growing on days 10 and 11 and is back on day 12.
 */
const growing = (taken: number | null): boolean => taken !== null && absDay() - taken < REGROW_DAYS

/** The last shoots go, and every second find of the village: that would be a shoot too. */
function withdraw(world: World): void {
  const old = (e: Entity): boolean =>
    e.act === 'shoot225' || (e.act === 'vq' && e.vq === 'forage' && Math.abs(e.vi ?? 0) % 2 === 1)
  world.ents = world.ents.filter((e) => !old(e))
  if (world.id === 'farm') G.S.farm.shoots = []
  world.rebuild()
}

/** What hides the ground behind it. */
const shades = (world: World): Rect[] =>
  world.ents
    .filter((e) => !e.flat && !e.hidden && (e.s.top || e.s.w > 40 || e.s.h > 45))
    .map((e) => [e.sx - 2, e.sy - 2, e.sx + e.s.w + 2, e.sy + e.s.h + 2])

/**
 * The tile in pixels, drawn in on each side: tile (3, 5) by 2 gives 98, 162, 126, 190.
 */
const inset = (x: number, y: number, by: number): Rect => [
  x * 32 + by,
  y * 32 + by,
  x * 32 + 32 - by,
  y * 32 + 32 - by,
]

/** Whether a tile is open grass that the cat can see and reach; answers are kept while one map is laid out. */
function clearGround(world: World): (x: number, y: number) => boolean {
  // Measured once, before new shoots are placed, so these don't count as shade for one another.
  const shade = shades(world)
  const { w, h, types } = world.map!
  const dry = (x: number, y: number): boolean => !world.tileSolid(x, y) && !world.isWater(x, y)
  const test = (x: number, y: number): boolean => {
    // The margin of two tiles also keeps the neighbours looked at below inside the map.
    if (x < 2 || y < 2 || x >= w - 2 || y >= h - 2 || types[y]?.[x] !== 'G' || !dry(x, y)) return false
    if (world.id === 'farm' && (G.farm.soilAt(x, y) || G.canals.canalAt(x, y))) return false
    const tile = inset(x, y, 2)
    if (world.rectBlocked(tile) || shade.some((r) => util.rectHit(r, tile))) return false
    const beside = [
      [x + 1, y],
      [x - 1, y],
      [x, y + 1],
      [x, y - 1],
    ] as const
    // One free tile beside it is enough for the cat to stand on.
    return beside.some(([a, b]) => dry(a, b) && !world.rectBlocked(inset(a, b, 5)))
  }
  const known = new Map<string, boolean>()
  return (x, y) => {
    const key = `${x},${y}`
    // Answers hold only for the world as it was, which is why each refresh builds a new check.
    const answer = known.get(key) ?? test(x, y)
    known.set(key, answer)
    return answer
  }
}

function choosePlots(world: World, clear: (x: number, y: number) => boolean): ShootLayout['plots'] {
  const found: { x: number; y: number; score: number }[] = []
  for (const e of world.ents) {
    if (!e.t.includes('bamboo') || e.deco || e.hidden) continue
    const gx = Math.floor(e.x / 32)
    const gy = Math.floor(e.y / 32)
    for (let y = gy - 3; y <= gy + 3; y++)
      for (let x = gx - 4; x <= gx + 4; x++) {
        // Measured to the point where the shoot would stand; the box of tiles around the bamboo
        // has corners beyond the reach.
        const far = Math.hypot(x * 32 + 16 - e.x, y * 32 + 26 - e.y)
        if (far > REACH || !clear(x, y)) continue
        // before the bamboo rather than behind it
        found.push({ x, y, score: far + 9 * Math.abs(y - gy) + (y < gy ? 30 : 0) })
      }
  }
  // Low scores come first: at a distance of 50, one row before the bamboo scores 59 and one row
  // behind it 89. Ties go by row and column, so the order is settled.
  found.sort((a, b) => a.score - b.score || a.y - b.y || a.x - b.x)
  const plots: ShootLayout['plots'] = []
  for (const { x, y } of found) {
    if (plots.length === MOST_PLOTS) break
    // Best spots are taken first. A tile found from two bamboos is refused the second time, being
    // at distance 0 from itself.
    if (plots.every((p) => Math.hypot(p.x - x, p.y - y) >= APART)) plots.push({ x, y, taken: null })
  }
  return plots
}

function refreshShoots(): void {
  const { world } = G
  const { id } = world
  if (!G.S || !id || !MAPS_WITH_SHOOTS.includes(id)) return
  // Old shoots go before the ground is judged, or they could stand in the way of their own plots.
  withdraw(world)
  const clear = clearGround(world)
  const layouts = (G.shoots.state().shoots ??= {})
  // An empty list of plots is a valid choice too and isn't made again.
  if (layouts[id]?.layout !== LAYOUT || !Array.isArray(layouts[id].plots))
    layouts[id] = { layout: LAYOUT, plots: choosePlots(world, clear) }
  for (const [i, { x, y, taken }] of layouts[id].plots.entries()) {
    // A plot that is covered for now keeps its place in the list and can show a shoot again later.
    if (growing(taken) || !clear(x, y)) continue
    world.addObj(G.S.season === WINTER ? 'wintershoot220' : 'n_shoot1', x * 32 + 16, y * 32 + 26, {
      act: 'shoot225',
      nb: true,
      box: [-12, -20, 12, 1],
      plot225: i,
    })
  }
  world.rebuild()
}

function harvest(e: Entity): void {
  const plot = G.shoots.state().shoots?.[G.world.id ?? '']?.plots[e.plot225 ?? -1]
  // Covers a missing plot as well as a shoot already picked.
  if (!plot || growing(plot.taken)) return
  const item = G.S.season === WINTER ? 'winter_shoot' : 'bamboo_shoot'
  // Tried before the plot is marked, so with a full bag the shoot stays.
  if (G.inv.add(item, 1, true)) return G.ui.toast('行囊装不下，先腾出空间。')
  // Set before the refresh, which reads it to leave this plot empty.
  plot.taken = absDay()
  G.shoots.refreshShoots()
  G.ui.hotbar()
  G.ui.hud()
  G.save.write('feedback225')
  G.audio.sfx('pickup')
  G.ui.toast(`采到${DATA.items[item]!.name}，两天后这里会再长出来。`, 2)
}

export const installers = [
  installer(
    'v225_feedback',
    (u) => {
      G.shoots = {
        day: absDay,
        state: () => {
          const { S } = G
          // A missing or malformed record is replaced in the save itself, so what callers write to
          // it is kept.
          return isMap(S.feedback225) ? S.feedback225 : (S.feedback225 = {} as typeof S.feedback225)
        },
        refreshShoots,
      }
      loadStep(u, MAPS_WITH_SHOOTS, 'bamboo shoots', () => G.shoots.refreshShoots())
      // The village's own refresh runs first, because its finds have to be there before every
      // second one can be withdrawn.
      u.extend('village', 'refresh', (prev) => () => {
        prev()
        if (G.world.id === 'yunxi') G.shoots.refreshShoots()
      })
      things(u, {
        shoot225: { label: () => (G.S.season === WINTER ? '采冬笋' : '采春笋'), use: harvest },
      })
    },
    5,
  ),
]
