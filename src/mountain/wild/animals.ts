/*
 * Keeps the list of animals on the mountain, fills it when the map loads and moves it on with
 * every step of the game. `live` counts down the timers of an animal and hands it to the step for
 * its kind, which may change its state, harm the cat or mark it `gone`; the marked ones are
 * dropped after the round. Nests are watched after that and may send a swarm into the same list.
 * Tools and sounds reach the animals through `mountain`, by changing their state or life, and the
 * next step acts on it.
 */
import { absDay } from '../../calendar/days'
import { loadStep } from '../../core/declare'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import type { Hurt } from '../../data/mountain/mountain.types'
import { SNAKE_SPOTS } from '../../data/mountain/tuning'
import { WINTER } from '../../data/seasons'
import type { Dir } from '../../data/types'
import { G } from '../../game'
import { latticeHash as hash } from '../../world/ground/noise'
import { aim, chance, dryLand, go, rnd, tell } from '../../world/beasts/beast'
import { thingsWhere } from '../../world/things'
import type { Entity } from '../../world/world.types'
import { type Animal, animal, awayFromCat, flee, type Kind, leave, stray, thinkSoon } from './animal'
import { stepBoar } from './boars'
import { eachStep } from '../module'

declare module '../../world/world.types' {
  interface Entity {
    /** Seconds for which the cat has stood close to a nest; below 0 the nest is calm for as long. */
    near?: number
  }
}

/** Of `mountain`: the animals of the loaded map. */
export interface WildLife {
  /** Drives off what is near; a gong and a whistle each have their own effect. */
  scare: (x: number, y: number, r: number, by?: 'gong' | 'whistle') => void
  /** A machete swung in front of the cat, and a sweep of the staff. */
  swingHit: (reach: number) => void
  staffHit: () => void
  /** A centipede comes out from under a stone. */
  crawlOut: (x: number, y: number) => void
  /** The swarm of a nest that was smoked out is gone. */
  smokedOut: (nest: string) => void
}

/**
 * Loading, dropping and smoking out put a new array here, so ask `animalsAbout` each time and
 * don't hold on to its result.
 */
let animals: Animal[] = []
export const animalsAbout = (): readonly Animal[] => animals

/** The day's animals, at the same places all day; what would stand in a rock or in water stays away. */
function spawn(): Animal[] {
  const h = G.S.minutes / 60
  const warm = G.S.season !== WINTER
  // Drawn from the day and an index, not by chance, so that a reload finds the animals at the same
  // tiles. The same index gives the same number again, as 22 does for both weasels.
  const r = (i: number): number => hash(absDay(), i, 31)
  const list: Animal[] = []
  const put = (k: Kind, tx: number, ty: number, more?: Partial<Animal>): void => {
    if (dryLand(tx * 32, ty * 32)) list.push(animal(k, tx * 32, ty * 32, more))
  }
  if (warm && h >= 6 && h < 18.5) for (const i of [0, 1, 2]) put('hare', 8 + 56 * r(i), 41 + 15 * r(i + 9))
  // These hours run over midnight, hence the "or": 17:00 and 7:00 pass, 12:00 does not.
  if (warm && (h >= 16 || h < 8)) {
    put('weasel', 10 + 58 * r(20), 12 + 18 * r(22))
    put('weasel', 10 + 58 * r(21), 44 + 12 * r(22))
  }
  if (warm) {
    const order = ([x, y]: readonly [number, number]): number => hash(absDay(), x + 7 * y, 5)
    // Sorted by a number for the day, which amounts to a daily shuffle. The copy is needed because
    // `sort` would reorder the shared list itself.
    const spots = [...SNAKE_SPOTS].sort((a, b) => order(a) - order(b))
    for (const [x, y] of spots.slice(0, 3)) put('snake', x + 0.5, y + 0.7, { st: 'coil' })
  }
  if (h >= 6 && h < 19.5) {
    put('boar', 8 + 18 * r(41), 14 + 12 * r(43), { st: 'root', tt: 2 + 3 * r(0) })
    put('boar', 70 + 5 * r(40), 10 + 16 * r(42), { st: 'root', tt: 2 + 3 * r(1) })
  }
  return list
}

const harm = (kind: Hurt): void => G.mountain.hurt(kind)

/**
 * -1 while the cat is not pouncing, so that `>= 0` means any moment of a pounce and `> 0.3` its
 * later part.
 */
const airborne = (): number => (G.player.state === 'pounce' ? (G.player.pz?.t ?? 0) : -1)

function weasel(a: Animal, d: number, dt: number, lit: boolean): void {
  if (a.st === 'flee' || a.st === 'carry') {
    go(a, a.st === 'flee' ? 150 : 130, dt)
    // Only marked here; `live` takes it out once the round over the list is done.
    a.gone = a.tt < 0
    return
  }
  // The first slot with fish or food, or -1 when there is none, the cat has fire or it is 170
  // pixels or more away. An empty slot has no type and is passed over.
  const slot =
    lit || d >= 170 ? -1 : G.S.inv.findIndex((s) => /^(fish|food)$/.test(DATA.items[s?.id ?? '']?.type ?? ''))
  if (slot < 0) {
    // A stalk ends as soon as the food or the dark is gone; a weasel that merely wanders finishes
    // its way first.
    if (a.tt < 0 || a.st === 'stalk') stray(a)
    else go(a, 45, dt)
    return
  }
  a.st = 'stalk'
  aim(a, G.player.x, G.player.y)
  go(a, 70, dt)
  if (d >= 18) return
  // Read before the food is taken, since the slot may be empty afterwards.
  const name = DATA.items[G.S.inv[slot]!.id]!.name
  G.inv.take(slot)
  leave(a, 'carry')
  G.ui.floatText(G.player.x, G.player.y - 56, `黄鼠狼叼走了${name}！`)
  G.audio.sfx('fail')
  if (G.S.v116.weaselTip) return
  G.S.v116.weaselTip = true
  thinkSoon(900, '喵！', '黄鼠狼！下回吹竹哨，一吹就跑。')
}

const STEPS: Record<Kind, (a: Animal, d: number, dt: number, lit: boolean) => void> = {
  hare: (a, d, dt) => {
    if (a.st === 'flee') {
      go(a, 120, dt)
      // Its home moves to where it ended up, or it would stray straight back to what it fled from.
      if (a.tt < 0) Object.assign(a, { st: 'wander', home: [a.x, a.y] })
    } else if (d < 90) flee(a)
    else if (a.tt < 0) {
      if (chance(0.4)) Object.assign(a, { st: 'eat', tt: 2 + rnd(0, 2) })
      else stray(a)
    } else if (a.st === 'wander') go(a, 40, dt)
  },
  weasel,
  snake: (a, d, dt) => {
    if (a.st === 'leave') {
      go(a, 50, dt)
      a.gone = a.tt < 0
      return
    }
    if (d < 80 && !a.heard) {
      a.heard = true
      tell(a, 24, '沙沙……')
    }
    // A cat in mid-pounce is not bitten, and the snake stays where it is.
    if (d >= 17 || airborne() >= 0) return
    harm('snake')
    leave(a)
  },
  centipede: (a, d, dt) => {
    a.life -= dt
    // Its time runs out in two ways: after its whole outing, or at the end of a flight.
    a.gone = a.life < 0 || (a.st === 'flee' && a.tt < 0)
    if (a.st === 'flee') return go(a, 70, dt)
    aim(a, G.player.x, G.player.y)
    go(a, 42, dt)
    // Looked at before the bite: a cat coming down from a pounce at 10 pixels treads on it and
    // isn't hurt, though 10 is within the reach of both.
    if (airborne() > 0.3 && d < 22) {
      a.gone = true
      tell(a, 20, '一爪子踩跑了')
      G.world.burst(a.x, a.y, 'dirt', 5)
    } else if (d < 12) {
      harm('centipede')
      leave(a, 'flee', 2)
    }
  },
  hornets: (a, d, dt, lit) => {
    a.life -= dt
    // Fire sends the swarm home just as the end of its life does, but only while it is lit; a
    // swarm with life left turns back to the cat.
    const home = a.life < 0 || lit
    aim(a, ...(home ? a.home : ([G.player.x, G.player.y - 16] as const)))
    a.x += 72 * a.vx * dt
    a.y += 72 * a.vy * dt
    if (home) a.gone = Math.hypot(a.x - a.home[0], a.y - a.home[1]) < 10
    else if (d < 20 && !a.stung) {
      a.stung = true
      // A swarm that has stung stays for 0.4 seconds more and then flies home, where it is
      // dropped.
      a.life = 0.4
      harm('hornets')
    }
  },
  boar: stepBoar,
}

const nests = thingsWhere((e) => e.act === 'mtn_nest')
/** Hornets hum before they come. */
function watchNest(e: Entity, dt: number, lit: boolean): void {
  if (!e.nest) return
  const d = Math.hypot(e.x - G.player.x, e.y - G.player.y)
  // Walking away loses the time gathered but not the calm: 0.5 falls to 0, while -2 stays -2 until
  // the cat is close again.
  e.near = d < 64 ? (e.near ?? 0) + dt : Math.min(0, e.near ?? 0)
  // One swarm at a time for a nest, told by the node it carries.
  if (e.near > 0.8 && !lit && !animals.some((a) => a.nest === e.node)) {
    // The very first swarm gives up after 3 seconds, later ones after 5.
    const life = G.S.v116.hornetFirst ? 5 : 3
    G.S.v116.hornetFirst = true
    animals.push(animal('hornets', e.x, e.y - 60, { life, nest: e.node }))
    G.ui.floatText(e.x, e.y - 80, '嗡嗡嗡！')
    // From -3 it takes 3.8 seconds of standing close before the next swarm.
    e.near = -3
  } else if (d < 110 && chance(0.6 * dt)) G.ui.floatText(e.x, e.y - 76, '嗡……')
}

function live(dt: number): void {
  // Timers stand still too during a talk or a change of map, so no animal gets nearer meanwhile.
  if (G.ui.blocking() || G.transition.busy) return
  const lit = G.mountain.torchLit()
  for (const a of animals) {
    a.t += dt
    // Timers go down before the step, so a state that has just run out is left in this same round.
    a.tt -= dt
    a.cool -= dt
    STEPS[a.k](a, awayFromCat(a), dt, lit)
  }
  if (animals.some((a) => a.gone)) animals = animals.filter((a) => !a.gone)
  for (const e of nests()) watchNest(e, dt, lit)
}

function scare(x: number, y: number, r: number, by?: 'gong' | 'whistle'): void {
  let ran = 0
  for (const a of animals) {
    // Those already running are not counted, and a repeated sound doesn't lengthen their flight.
    if (a.st === 'flee' || a.st === 'leave' || Math.hypot(a.x - x, a.y - y) >= r) continue
    // A whistle leaves boars alone, and only a gong moves snakes and hornets. A plain noise
    // without `by` does scare a boar.
    if ((a.k === 'boar' && by === 'whistle') || (/snake|hornets/.test(a.k) && by !== 'gong')) continue
    ran++
    if (a.k === 'snake') leave(a)
    else if (a.k === 'hornets') a.life = -1
    else flee(a)
  }
  if (ran && by)
    G.ui.toast(by === 'gong' ? '一声锣响，林子里的东西都跑远了。' : '竹哨一响，小东西一溜烟跑了。', 1.8)
}

const AHEAD: Record<Dir, readonly [number, number]> = {
  up: [0, -1],
  down: [0, 1],
  left: [-1, 0],
  right: [1, 0],
}
const front = (by: number): [x: number, y: number] => {
  const { dir, x, y } = G.player
  return [x + AHEAD[dir][0] * by, y - 8 + AHEAD[dir][1] * by]
}
/** Whether what could hurt the cat is where a machete or a staff would meet it. */
export function menaced(tool: string): boolean {
  const [x, y] = front(26)
  // Boars don't count for the staff, which passes over them in `staffHit`. A centipede counts
  // until it flees.
  return animals.some(
    (a) =>
      (a.st === 'coil' ||
        (a.k === 'centipede' && a.st !== 'flee') ||
        (/^(warn|charge)$/.test(a.st) && tool !== 'bamboo_staff')) &&
      Math.hypot(a.x - x, a.y - 8 - y) < 44,
  )
}
/**
 * The states in which a blow stuns a boar. One that is dazed, resting or fleeing is missing, so a
 * second blow makes it run.
 */
const CALM = /^(warn|charge|wander|root)$/
function swingHit(reach: number): void {
  const [x, y] = front(0.6 * reach)
  for (const a of animals) {
    if (a.k === 'hornets' || Math.hypot(a.x - x, a.y - 8 - y) >= reach) continue
    if (a.k === 'boar' && CALM.test(a.st)) {
      Object.assign(a, { st: 'daze', tt: 1.2 })
      tell(a, 44, '嗷！')
      G.camera.shake(0.08, 1)
    } else if (a.k === 'snake') {
      // Said once, though another blow starts its leaving anew.
      if (a.st !== 'leave') tell(a, 20, '蛇被挑开了')
      leave(a)
    } else flee(a)
  }
}
function staffHit(): void {
  const [x, y] = front(40)
  for (const a of animals) {
    // A wide sweep: 76 pixels around a point 40 ahead, so it also reaches a little behind the cat.
    if (a.k === 'boar' || a.k === 'hornets' || Math.hypot(a.x - x, a.y - y) >= 76) continue
    if (a.k === 'snake') {
      if (a.st !== 'leave') tell(a, 20, '草里一阵响，蛇溜了')
      leave(a)
    } else flee(a)
  }
  G.world.burst(x, y, 'leaf', 5)
}

export const installers = [
  installer(
    'v116_mtn',
    (u) => {
      join('mountain', {
        ...{ scare, swingHit, staffHit },
        crawlOut: (x, y) => void animals.push(animal('centipede', x, y, { life: 7 })),
        smokedOut: (nest) => {
          animals = animals.filter((a) => a.nest !== nest)
        },
      })
      loadStep(u, '*', 'wild animals', ({ id }) => {
        // Any other map empties the list, so nothing lives on unseen.
        animals = id === 'houshan' ? spawn() : []
      })
      eachStep(u, 'wild animals', live)
    },
    12,
  ),
]
