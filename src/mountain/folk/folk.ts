/*
 * Places the two mountain people by the hour when the mountain is loaded, moves them, and runs
 * their talk, points and rows in the village's list. `settle` fills the shared `folk` array,
 * `live` updates those objects with each step of play there, and the village hooks hand out the
 * same objects. A talk comes in through the village's talk turn or through `callOn` at a hut, and
 * ends in a choice that leads to the trade. On the first climb it goes to `greet` instead, which
 * sets a path for `live` to walk off.
 */
import { loadStep } from '../../core/declare'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import type { MountainPerson } from '../../data/mountain/folk'
import { SPOTS } from '../../data/mountain/tuning'
import type { Point } from '../../data/types'
import { WINTER } from '../../data/seasons'
import { G } from '../../game'
import type { Line } from '../../interface/interface.types'
import type { Person } from '../../village/people/people.types'
import { acquaint, face, nextRemark, talkOfTheDay } from '../../village/talk/meeting'
import { talkTurn } from '../../village/talk/turns'
import { eachStep, onMountain } from '../module'

/** Of `mountain`: the two who live up there. */
export interface MountainFolk {
  /** Talks with the one who lives in a house, if near it; false when nobody is. */
  callOn: (id: 'yuelaosan' | 'weierniang', x: number, y: number) => boolean
  trade: (id: 'yuelaosan' | 'weierniang') => void
}

export type FolkId = 'yuelaosan' | 'weierniang'
export interface Mountaineer extends Person {
  id: FolkId
  n: MountainPerson
  /** The work it does here: its row on the sheet. */
  row: number
  /** Its own clock. */
  t: number
  /**
   * -1 after a step to the left, otherwise 1; the drawing mirrors by it.
   */
  dirX: number
  /** Waits at the entrance for a cat that climbs for the first time. */
  greets?: boolean
  /** Points in tiles still to walk to. */
  path: Point[]
  dir: 'side' | 'up' | 'down'
}

/**
 * Replaced on each load of the mountain and emptied on other maps, so a person kept from before a
 * load is no longer found by `mountaineer`.
 */
let folk: Mountaineer[] = []
export const folkAbout = (): readonly Mountaineer[] => folk
const hour = (): number => G.S.minutes / 60
/**
 * They are out from 6:30 until 19:00, in winter until 17:30. The lower bound is inclusive for
 * being out, the upper one for being home.
 */
const atHome = (): boolean => hour() < 6.5 || hour() >= (G.S.season === WINTER ? 17.5 : 19)

const ENTRANCE: Point = [41.4, 54.2]
/** From there along the path to the hunter's place of work. */
const WAY: readonly Point[] = [[38.6, 52], [36.5, 48.2], [30, 47.8], SPOTS.yueWork]
const PACE = 2.6

function place(id: FolkId, [x, y]: Point, row: number, more: Partial<Mountaineer> = {}): Mountaineer {
  // The clock starts at a random point so that the two don't breathe and work in step. `more` is
  // spread after these defaults, which is how the greeter stays outside at night.
  const rest = { t: G.util.rnd(0, 4), dirX: 1, path: [], dir: 'side' as const, inside: atHome() }
  return { id, n: DATA.v116.npcs[id], x, y, row, ...rest, ...more }
}
/**
 * The hour is read here once: someone placed at 11:00 keeps that spot through the afternoon until
 * the map is loaded again.
 */
function settle(): void {
  const first = !G.S.v116.firstMtn
  folk = [
    first
      ? place('yuelaosan', ENTRANCE, 0, { greets: true, inside: false })
      : hour() < 12
        ? place('yuelaosan', SPOTS.yueWork, 0)
        : place('yuelaosan', SPOTS.hut, 1),
    hour() < 13 ? place('weierniang', SPOTS.weiWork, 0) : place('weierniang', SPOTS.herb, 1),
  ]
}

function live(dt: number): void {
  for (const p of folk) {
    p.t += dt
    // nobody vanishes in the middle of a word or on the way
    p.inside = atHome() && !p.greets && !p.path.length && !G.village.talking(p)
    const to = p.path[0]
    if (!to || G.village.talking(p)) continue
    const [dx, dy] = [to[0] - p.x, to[1] - p.y]
    const far = Math.hypot(dx, dy)
    // Snapping to the point ends the leg exactly, and it also keeps `far` from being zero in the
    // division below.
    if (far < 0.08) {
      ;[p.x, p.y] = to
      p.path.shift()
      continue
    }
    // The share of the remaining way covered in this step. With `dt` 0.02 and 2 tiles to go it is
    // 0.052 / 2 = 0.026; the `min` caps it at 1, so a long step can't overshoot.
    const step = Math.min(PACE * dt, far) / far
    p.x += dx * step
    p.y += dy * step
    p.dir = Math.abs(dx) > Math.abs(dy) ? 'side' : dy < 0 ? 'up' : 'down'
    p.dirX = dx < 0 ? -1 : 1
  }
}

const MOST = 1000
/** The two have a record of their own, apart from the village's. */
export function befriend(id: FolkId, points: number): void {
  // The record is there because the repair of a loaded save creates one for both people.
  const relation = G.S.v116.rel[id]!
  relation.pts = Math.min(MOST, relation.pts + points)
}

const GREETING: readonly string[] = [
  '哟，是你开的那条路？我还当是野猪拱的。',
  '我是山脚的猎户，岳老三。进山头一回，记三条规矩：',
  '一，天黑前下山。山里黑得早，夜里又冷。',
  '二，听见响动先别动。野猪拱地哼哧哼哧的，别凑过去；它要是刨土，赶紧往边上让。',
  '三，被蛇咬了，去山腰找韦二娘买解毒草药。',
  '火把、竹哨、铜锣，我屋里都有，缺了来买。',
]
function greet(p: Mountaineer): void {
  // Saved before the dialog opens, so the next `settle` puts him at work instead of back at the
  // entrance.
  G.S.v116.firstMtn = true
  p.greets = false
  G.ui.dialog([...GREETING.map((text): Line => [p.n.name, text]), ['cat', '喵。', '【记住了。】']], () => {
    // A copy, because `live` shifts points off the path as they are reached and `WAY` has to stay
    // whole.
    p.path = [...WAY]
  })
}

/** One of the things to say now, never the same twice in a row. */
function remark({ id, n }: Mountaineer): string {
  const relation = G.S.v116.rel[id]!
  // Rain and evening lines go in twice, so they weigh double against the plain ones.
  // `relation.last` is an index into this pool.
  const pool = [
    ...n.lines,
    ...(G.S.weather === 'rain' ? [...n.rain, ...n.rain] : []),
    ...(hour() >= 16.5 ? [...n.evening, ...n.evening] : []),
  ]
  relation.last = nextRemark(pool, relation.last)
  return pool[relation.last]!
}

function talk(p: Mountaineer): void {
  const { id, n } = p
  const { met, rel } = G.S.v116
  face(p)
  // Acquaintance and the day's points come before the greeting branch, so the greeter counts as
  // met and doesn't introduce himself again next time.
  const first = acquaint(met, id)
  talkOfTheDay(rel[id]!, (points) => befriend(id, points))
  if (p.greets) return greet(p)
  const hello =
    id === 'weierniang'
      ? '你就是柳婆婆常念叨的那只小猫？我是韦二娘，在这儿采药。'
      : `我是${n.title}${n.name}。`
  const lines: Line[] = first
    ? [
        [n.name, hello],
        ['cat', '喵。', '【请多关照。】'],
      ]
    : []
  G.ui.dialog([...lines, [n.name, remark(p)]], () =>
    G.ui.choice(n.name, [['看看货 / 卖山货', () => G.mountain.trade(id)], ['不了']]),
  )
}

/**
 * In pixels, a little under 7 tiles of 32.
 */
const NEAR = 220
function callOn(id: FolkId, x: number, y: number): boolean {
  const p = folk.find((one) => one.id === id && !one.inside)
  if (!p || Math.hypot(p.x * 32 - x, p.y * 32 - y) >= NEAR) return false
  talk(p)
  return true
}

/**
 * Compares by identity and not by id, so it takes the very objects that `visible` hands out.
 */
export const mountaineer = (p: Person): Mountaineer | undefined => folk.find((one) => one === p)

export const installers = [
  installer(
    'v116_mtn',
    (u) => {
      join('mountain', { callOn })
      loadStep(u, '*', 'mountain people', ({ id }) => {
        if (id === 'houshan') settle()
        else folk = []
      })
      eachStep(u, 'mountain people', live)
      u.extend(
        'village',
        'visible',
        (prev) => () => (onMountain() ? [...prev(), ...folk.filter((p) => !p.inside)] : prev()),
      )
      talkTurn('mountain folk', ({ p }) => {
        const one = mountaineer(p)
        if (one) talk(one)
        // True claims the talk; false leaves villagers to the other turns.
        return !!one
      })
      u.extend('village', 'relRows', (prev) => () => {
        const { met, rel } = G.S.v116
        // Only those already met are listed. `h` counts full hundreds of points: 250 gives 2, and
        // the cap of 1000 gives 10.
        const rows = Object.entries(DATA.v116.npcs).filter(([id]) => met[id])
        return [
          ...prev(),
          ...rows.map(([id, n]) => ({
            ...{ id, name: n!.name, title: `${n!.title} · 后山` },
            h: Math.floor((rel[id]?.pts ?? 0) / 100),
          })),
        ]
      })
    },
    14,
  ),
]
