/*
 * Runs a visit to the granary as a room of its own: rats appear, a pounce catches them, and the
 * wages are settled when the visit ends. The room's start fills the shared visit object, its
 * update moves the rats before testing the strike and the climb, and its end hands the tally to
 * payOut. The plague, the one-time finds and the wages still owed live in the saved record
 * instead, so they outlast the visit. The migrate hook pays those wages when a save was closed
 * inside, and the night layer settles them when the day ends there.
 */
import { actWord, pounceWord } from '../../../core/input/button-words'
import { nightLayer } from '../../../core/declare'
import { random } from '../../../core/random'
import { installer } from '../../../core/units'
import { H, HOLES, sunlight, things, W, WALL } from '../../../data/outskirts/places/granary'
import { G } from '../../../game'
import { html } from '../../../interface/kernel/html'
import { at } from '../../../world/spaces/spaces'
import { spst } from '../records'
import { grant, note, think } from '../rewards'
import { KIND, type Kind, Rat } from './rats'
import { payOut } from './wages'

const T = 32
const OUTSIDE = at('jiaowai', [27, 20.6, 'down'])
/** How much the plague grows a day, and where it stands when the cat first comes. */
const GROWTH = 8
const FIRST = 55
/** From its foot the ladder is reached by a leap upward, and the loft left by one downward. */
const LADDER = { x: 36.75, reach: 26 }
/**
 * In tiles: the cat counts as being on the loft right of left and above below.
 */
const LOFT = { left: 28.4, below: 7.2 }
/**
 * A pounce counts for the ladder only while its own t is under this, so one begun elsewhere that
 * merely passes the foot does not lift the cat.
 */
const LEAP = 0.12
/** The lamps keep the room so light, or the hunt would be a search. */
const DIM = [182, 156, 168] as const

export interface Tally {
  n: number
  pay: number
  by: Partial<Record<Kind, number>>
}
/**
 * Lives in memory only. The room's start resets it, except for leap, which is compared by identity
 * with the player's current pounce.
 */
const visit = {
  rats: [] as Rat[],
  tally: { n: 0, pay: 0, by: {} } as Tally,
  next: 0.5,
  up: false,
  /** The pounce that has already thrown up its grain. */
  leap: null as unknown,
}

const record = () => spst().granary
/**
 * With a plague of 63, 63 / 18 is 3.5 and rounds to 4, so 6 rats. At 100 the sum would be 8 and is
 * cut to 7; at 0 there are still 2.
 */
const most = (): number => Math.min(7, 2 + Math.round((record().pat ?? FIRST) / 18))

/**
 * Adds growth once per day key, so coming back on the same day changes nothing. The first visit
 * counts as one day, which turns 55 into 63; a longer absence counts as six days at most, and the
 * sum stops at 100.
 */
function grow(): void {
  const r = record()
  const today = G.outskirts.dayKey()
  r.pat ??= FIRST
  if (r.day === today) return
  const days = r.day === undefined ? 1 : G.util.clamp(today - r.day, 1, 6)
  Object.assign(r, { pat: Math.min(100, r.pat + GROWTH * days), day: today, today: 0 })
}

/**
 * A03 comes only at night, in 55 of 100 cases, and A02 only by day, in 30 of 100. A01 fills the
 * rest of both.
 */
function kind(): Kind {
  if (G.outskirts.night()) return random() < 0.55 ? 'A03' : 'A01'
  return random() < 0.3 ? 'A02' : 'A01'
}
/** Somewhere in the room, out of the cat's reach. */
function inside(): readonly [number, number] {
  const { rnd } = G.util
  let spot: readonly [number, number] = [0, 0]
  for (let i = 0; i < 30; i++) {
    spot = [rnd(3, 37) * T, rnd(8, 28) * T]
    // 160 px is well beyond the greatest fear distance, 92, so a new rat does not bolt at once.
    // After 30 tries the last spot drawn is used, which keeps the loop bounded.
    if (Rat.fits(...spot) && Math.hypot(spot[0] - G.player.x, spot[1] - G.player.y) > 160) break
  }
  return spot
}
function fromHole(): readonly [number, number] {
  const [x, y] = G.util.pick(HOLES)
  // Moves the start from the hole into the room: 24 px inward at the side walls, and 0.6 tiles up
  // from a hole near the bottom or 0.7 down from another.
  return [x * T + (x < 2 ? 24 : x > 38 ? -24 : 0), (y + (y > 28 ? -0.6 : 0.7)) * T]
}
const spawn = (spot: readonly [number, number]): void => void visit.rats.push(new Rat(kind(), ...spot))

function strip(): void {
  const { n, pay } = visit.tally
  G.spaces.spHud(
    html`裕丰粮仓 <i>·</i> 鼠患 <b>${Math.round(record().pat ?? 0)}</b> <i>·</i> 本趟 <b>${n}</b> 只 <i>·</i>
      <b>${pay}</b> 文`,
  )
}

function seize(rat: Rat): void {
  const { name, pay, pest, page } = KIND[rat.kind]
  const { tally } = visit
  const r = record()
  // Marks the rat first: a pounce can strike over several frames, and strike skips whatever is
  // already caught.
  rat.catch()
  tally.n++
  tally.pay += pay
  tally.by[rat.kind] = (tally.by[rat.kind] ?? 0) + 1
  r.pat = Math.max(0, (r.pat ?? 0) - pest)
  r.caught = (r.caught ?? 0) + 1
  r.today = (r.today ?? 0) + 1
  // Overwritten with the visit's whole sum, not added to. An A01 and then an A03 leave 4 and then
  // 22 here, the same as the tally.
  r.owed = tally.pay
  G.ui.floatText(rat.x, rat.y - 26, `+${pay} 文 · ${name}`)
  G.audio.sfx('catch')
  G.input.haptic(12)
  G.world.burst(rat.x, rat.y - 2, 'grain', 9)
  note('yequ', page)
  strip()
}
function strike(): void {
  const point = G.spaces.pounceHit()
  if (!point) return
  if (visit.leap !== G.player.pz) G.world.burst(...point, 'grain', 4)
  visit.leap = G.player.pz
  // One pounce can take several rats. Height weighs 1.2 times as much, so an A01 is reached at
  // under 25 px sideways but under about 20.8 px up or down.
  for (const rat of visit.rats)
    if (!rat.caught && Math.hypot(rat.x - point[0], 1.2 * (rat.y - point[1])) < 16 + KIND[rat.kind].hit)
      seize(rat)
}

function move(x: number, y: number, dir: 'up' | 'down', up: boolean): void {
  // Ends the pounce, so climb returns early until the next one begins.
  G.player.pz = null
  G.player.place(x, y, dir)
  G.camera.snap()
  G.audio.sfx('pounce')
  visit.up = up
}
const down = (): void => move(LADDER.x * T, 11.2 * T, 'down', false)

/** Leaps onto the loft and off it. */
function climb(): void {
  const P = G.player
  // Taken afresh from the position in each update, so it also holds when the cat came here without
  // move.
  visit.up = P.y < LOFT.below * T && P.x > LOFT.left * T
  if (P.state !== 'pounce' || !P.pz || P.pz.t >= LEAP) return
  const atFoot = Math.abs(P.x - LADDER.x * T) < LADDER.reach && P.y > 9.8 * T && P.y < 12.2 * T
  if (!visit.up && P.dir === 'up' && atFoot) {
    move(36.4 * T, 6.1 * T, 'up', true)
    G.ui.floatText(P.x, P.y - 50, '上夹层了！')
    if (record().loftSeen) return
    record().loftSeen = 1
    G.ui.toast(`夹层上落满了灰。下去的时候，对着竹梯按${actWord()}。`, 3)
  } else if (visit.up && P.dir === 'down' && P.y > 5.6 * T) {
    // This lies below the loft's edge at 7.2 tiles, so the next update finds the cat down. If the
    // floor there is blocked, the cat stays up.
    const floor = 8.2 * T
    if (!G.world.rectBlocked(P.collider(P.x, floor))) move(P.x, floor, 'down', false)
  }
}

function openChest(): void {
  const r = record()
  if (r.chest) return think('喵。', '旧木箱空了，铜钱罐也空了。老猫窝……还挺软。')
  r.chest = 1
  G.inv.earn(60)
  grant('furn_cat_carving', 'furn_old_nest')
  note('mijing', 'granary_loft')
  G.audio.sfx('chest')
  G.ui.hud()
  G.ui.dialog([
    ['cat', '喵！', '【旧木箱里塞着一只小猫木雕，铜钱罐里还有 60 文。】'],
    ['cat', '喵～', '【角落那只老猫窝……带回家吧。（摆件：小猫木雕、老猫窝）】'],
  ])
}
function readCage(): void {
  const { n, pay } = visit.tally
  G.ui.say(
    '捕鼠笼',
    n
      ? `这一趟抓了 ${n} 只，工钱 ${pay} 文——走出仓门，周仓头就结账。`
      : '空笼子。周仓头说：抓一只算一只，出门结账。',
  )
}

/**
 * Safe to reach twice, from the night layer and from the room's end: the fresh tally has n 0, and
 * payOut returns on that. Removing owed keeps the migrate hook from paying the same wages again.
 */
function settle(): void {
  payOut(visit.tally)
  delete record().owed
  visit.tally = { n: 0, pay: 0, by: {} }
}
function greet(): void {
  if (record().tip) return G.ui.toast(`粮仓里窸窸窣窣的……看准了${pounceWord()}。`, 2.4)
  record().tip = 1
  G.ui.dialog([
    ['周仓头', `就是这儿！角落里、粮堆后面，老鼠多得很。看准了用${pounceWord()}。`],
    ['周仓头', '抓一只算一只，出门我给你结工钱。天黑以后出来的是大黄鼠，最难抓，工钱也最多。'],
  ])
}

export const installers = [
  installer('v190_space2', (u) => {
    // Who closes the game inside goes on before the door, and has been paid there.
    u.extend('hooks', 'migrate', (prev) => (old) => {
      // Read before prev runs, because the earlier migrations may already move the cat out of the
      // granary and change map.
      const inside = old?.map === 'granary' && !G.run.underWay
      const S = prev(old)
      const owed = inside && S.v190.sp.granary.owed
      // A damaged value that is no whole number is left alone, so it cannot spoil the copper.
      if (!owed || !Number.isInteger(owed)) return S
      delete S.v190.sp.granary.owed
      S.copper += owed
      S.stats.earned += owed
      return S
    })
    // whoever drops asleep over the hunt is carried out past the keeper
    nightLayer(u, 'wages of the granary', { evening: () => G.world.id === 'granary' && settle() })
    u.extend('time', 'ambient', (prev) => (outdoor) => {
      const colour = prev(outdoor)
      if (G.world.id !== 'granary') return colour
      // Takes the brighter value channel by channel: [100, 170, 120] becomes [182, 170, 168].
      return [Math.max(DIM[0], colour[0]), Math.max(DIM[1], colour[1]), Math.max(DIM[2], colour[2])]
    })
    G.spaces.defSpace('granary', {
      ...{ name: '裕丰粮仓', w: W, h: H, ground: 'assets/maps/granary.webp' },
      solid: (_, y) => y < WALL - 1,
      objs: [...things, ...sunlight(() => (G.outskirts.night() ? 0 : 1))],
      enter: [20, 27.6, 'up'],
      exits: [{ rect: [18.9, 29.35, 21.1, 30], to: OUTSIDE }],
      back: OUTSIDE,
      labels: { ladder: '竹梯', loft: '旧木箱', cage: '捕鼠笼' },
      acts: {
        ladder: () =>
          visit.up
            ? down()
            : think('喵？', `梯子下半截断了两级，够不着。……对着梯子${pounceWord()}上去试试？`),
        loft: openChest,
        cage: readCage,
      },
      // grow must come first, since both the number of rats and the strip read the plague. The
      // list is emptied before the new rats are put in.
      start: () => {
        grow()
        delete record().owed
        Object.assign(visit, { rats: [], tally: { n: 0, pay: 0, by: {} }, next: 0.5, up: false })
        for (let i = most(); i > 0; i--) spawn(inside())
        strip()
        greet()
      },
      update: (dt) => {
        if ((visit.next -= dt) <= 0) {
          visit.next = G.util.rnd(3.5, 6.5)
          // The limit is worked out anew at each spawn, and catches lower the plague, so a good
          // hunt also thins the supply. Caught rats still lying there count towards it.
          if (visit.rats.length < most()) spawn(fromHole())
        }
        visit.rats = visit.rats.filter((rat) => rat.step(dt))
        strike()
        climb()
      },
      end: settle,
      creatures: () => visit.rats,
    })
  }),
]
