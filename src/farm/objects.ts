/*
 * Places the granary, mud banks and burn pile in the farm yard and handles what the cat does with
 * them, with the compost pits and with bamboo. What lasts is kept in `G.S.farm`; the entities are
 * only its picture, taken out and placed again by the refresh functions. An action therefore
 * changes the state first and refreshes afterwards. `loadFarm` sets the yard up when the map
 * loads, and `objectsNight` moves pits, fire and mud on by a day.
 */
import { daysSince } from '../calendar/days'
import { tellLater } from '../calendar/later'
import type { PitRecord } from '../core/saves/state'
import { DATA } from '../data'
import { G } from '../game'
import type { Rect } from '../core/util'
import type { Option } from '../interface/interface.types'
import { thingsWhere } from '../world/things'
import type { Entity, World } from '../world/world.types'
import { tileOf } from './tiles'

declare module '../world/world.types' {
  // These marks are how a refresh finds the entities it placed earlier, so whatever it adds must
  // carry its mark or it would pile up with each refresh.
  interface Entity {
    granary?: boolean
    burnPile?: boolean
    /** Index of the mud bank. */
    mudBank?: number
  }
}

/** Of `yardObjects`: mud banks, compost pits, the burn pile and the granary as they stand in the yard. */
export interface YardObjects {
  refreshGranary: (world?: World, rebuild?: boolean) => void
  refreshMud: (world?: World, rebuild?: boolean) => void
  refreshBurn: (world?: World, rebuild?: boolean) => void
  /** The compost pit or mud bank that covers a tile: it blocks nobody, yet nothing can grow or stand on it. */
  flatAt: (tx: number, ty: number) => Entity | null
  pit: (key: string) => PitRecord
  pitState: (key: string) => 0 | 1 | 2 | 3
  pitLabel: (key: string) => string
  pitAct: (key: string) => void
  burnAct: () => void
}

const say = (sound: string, thought: string): void => G.ui.say('cat', sound, `【${thought}】`)
const rules = () => DATA.v110

/** Takes the old thing out of the yard and puts the new one in; indexes the yard anew once, if asked. */
function renew(world: World, rebuild: boolean, old: (e: Entity) => unknown, place: () => void): void {
  // A refresh can be asked for while another map is open; that map must not lose or gain entities.
  if (world.id !== 'farm') return
  world.ents = world.ents.filter((e) => !old(e))
  place()
  if (rebuild) world.rebuild()
}

// --- what lies flat on the ground

const lying = thingsWhere((e) => !!e.nb && (e.buildMarker !== undefined || e.mudBank !== undefined))
export function flatAt(tx: number, ty: number): Entity | null {
  if (G.world.id !== 'farm') return null
  // The tile less 4 pixels on each side, so that a thing which barely crosses the edge does not
  // count. Tile 7,18 gives x 228 to 252 and y 580 to 604.
  const inner: Rect = [32 * tx + 4, 32 * ty + 4, 32 * tx + 28, 32 * ty + 28]
  return lying().find((e) => G.util.rectHit(e.rect!, inner)) ?? null
}

/** Beds on such ground answer no paw: what grows there comes to the cat, and the grass comes back. */
function clearBeds(): void {
  const { soil } = G.S.farm
  let reaped = false
  // `Object.entries` makes its list before the loop starts, so beds can be deleted on the way.
  for (const [key, { crop, r }] of Object.entries(soil)) {
    if (!G.yardObjects.flatAt(...tileOf(key))) continue
    delete soil[key]
    // The straw mat goes back to the bag even when nothing grows in the bed.
    if (r?.mat) G.inv.hold182('straw_mat', 1, true)
    // A dead crop gives nothing; a living one gives its base yield at whatever stage it is, so a
    // young soybean is not lost.
    const grown = crop && !crop.dead && DATA.crops[crop.id]
    if (!grown) continue
    G.inv.hold182(grown.item, grown.yieldBase ?? 1, true)
    reaped = true
  }
  if (reaped) tellLater('沤肥坑和河泥上长不了庄稼，那里的菜已经替你收好。')
}

// --- granary

export function refreshGranary(world: World = G.world, rebuild = true): void {
  renew(
    world,
    rebuild,
    (e) => e.granary,
    () => {
      // The old granary is already out of the list here, so returning leaves none standing.
      if (!G.S.farm.granaryBuilt) return
      const count = G.granary.granaryCount()
      // Picture 0 is for empty, 1 for less than half full, 2 from half on: with a cap of 100, a
      // count of 49 gives 1 and 50 gives 2.
      const fill = count === 0 ? 0 : count < G.granary.granaryCap / 2 ? 1 : 2
      const site = G.S.farm.granarySite ?? DATA.sites.granary!
      world.addObj(`f_granary${fill}`, site.x, site.y, { act: 'granary', granary: true })
    },
  )
}

// --- compost pits

export const pit = (key: string) => (G.S.farm.pits[key] ??= { n: 0, sealed: null, ripe: false })
/**
 * Gives 0 for empty, 1 for partly filled, 2 for sealed and 3 for ripe. `ripe` is asked first
 * because `objectsNight` leaves `sealed` set when a pit ripens. Asking about an unknown key also
 * creates its empty record.
 */
export function pitState(key: string): 0 | 1 | 2 | 3 {
  const { n, sealed, ripe } = pit(key)
  return ripe ? 3 : sealed !== null ? 2 : n > 0 ? 1 : 0
}
/**
 * With 7 days to go and 2 gone by, 5 remain; past the term it stays at 0.
 */
const daysToRipe = (sealed: number): number => Math.max(0, rules().compost.days - daysSince(sealed))
export function pitLabel(key: string): string {
  const { n, sealed, ripe } = pit(key)
  if (ripe) return '起沤肥'
  return sealed !== null ? `沤着（还要 ${daysToRipe(sealed)} 天）` : `沤肥坑 ${n}/${rules().compost.cap}`
}

/**
 * One press does one thing, depending on the pit: a ripe one is emptied, a sealed one tells its
 * remaining days, and an open one takes in whatever fits from the bag.
 */
export function pitAct(key: string): void {
  const { cap, days, out, inputs } = rules().compost
  const P = pit(key)
  if (P.ripe) {
    Object.assign(P, { n: 0, sealed: null, ripe: false })
    G.inv.hold182('compost', out)
    G.audio.sfx('pickup')
    G.ui.toast(`起出 ${out} 份沤肥。`)
    G.world.refreshSites()
    return
  }
  if (P.sealed !== null) return say('喵。', `坑口封着泥，还要沤 ${daysToRipe(P.sealed)} 天。`)
  // Looks through the bag anew after each piece, so when one kind runs out the loop goes on with
  // the next in `inputs`.
  const next = (): string | undefined => inputs.find((id) => G.inv.count(id) > 0)
  if (!next()) return say('喵。', `沤肥坑 ${P.n}/${cap}。拔下的杂草、清掉的枯苗捆成杂草捆，都能丢进来。`)
  let put = 0
  for (let id = next(); id && P.n < cap; id = next()) {
    G.inv.takeId(id)
    P.n++
    put++
  }
  G.audio.sfx('plant')
  if (P.n >= cap) {
    // The seal day is what ripening is counted from; a pit that is not full keeps null here and
    // never ripens.
    P.sealed = G.hooks.dayKey()
    G.ui.toast(`坑满了，压上一层泥封好。${days} 天后起肥。`, 2.6)
  } else G.ui.toast(`丢进 ${put} 份，沤肥坑 ${P.n}/${cap}。`, 1.8)
  G.world.refreshSites()
}

// --- mud banks

export function refreshMud(world: World = G.world, rebuild = true): void {
  renew(
    world,
    rebuild,
    (e) => e.mudBank !== undefined,
    () => {
      for (const [i, [x, y]] of rules().farm.mud.entries()) {
        // `mud[i]` holds the day the bank was dug; no entry means there is mud to take.
        const dug = G.S.farm.mud[i] === undefined ? 0 : 1
        // `nb` and `mudBank` together make `flatAt` find the bank, which keeps beds off it.
        world.addObj(`n_mudbank${dug}`, x, y, { act: 'mud', box: [-26, -26, 26, 0], nb: true, mudBank: i })
      }
    },
  )
}

export function digMud(bank: Entity): void {
  const i = bank.mudBank ?? 0
  if (G.S.farm.mud[i] !== undefined) return say('喵。', '泥刚挖过，等一场雨或者过两天再来。')
  if (!G.inv.count('iron_spade')) return say('喵……', '黑亮的河泥，肥得很。可惜爪子挖不动，得有把铁锹。')
  G.inv.hold('iron_spade')
  // Cost and gain both sit in the callback, so they count when the action calls it and not at the
  // press.
  G.player.startAction('work', 0.56, () => {
    G.inv.spend(3)
    G.inv.wear('iron_spade')
    G.inv.hold182('mud', 2)
    G.S.farm.mud[i] = G.hooks.dayKey()
    G.world.burst(bank.x, bank.y - 8, 'dirt', 10)
    G.audio.sfx('hoe')
    G.ui.floatText(bank.x, bank.y - 30, '+2 河泥')
    G.yardObjects.refreshMud()
  })
}

// --- green bamboo

export function cutBamboo(clump: Entity): void {
  const cut = G.S.farm.bambooDay
  // The count belongs to the day stored beside it: the first try on another day sets it back to 0,
  // so no night step has to.
  if (cut.day !== G.hooks.dayKey()) Object.assign(cut, { day: G.hooks.dayKey(), n: 0 })
  if (cut.n >= rules().bamboo.perDay) return say('喵。', '今天砍得够多了，竹子也要长。')
  if (!G.inv.count('hoe')) return G.ui.toast('砍竹子得用锄头的刃。')
  G.player.startAction('work', 0.5, () => {
    cut.n++
    G.inv.spend(3)
    G.inv.hold182('green_bamboo')
    G.audio.sfx('twig')
    G.world.burst(clump.x, clump.y - 40, 'leaf', 8)
    G.ui.floatText(clump.x, clump.y - 60, '+1 青竹')
  })
}

// --- burn pile

const UNLIT = 0
const BURNING = 1
const ASH = 2

export function refreshBurn(world: World = G.world, rebuild = true): void {
  renew(
    world,
    rebuild,
    (e) => e.burnPile,
    () => {
      const [x, y] = rules().farm.burn
      // Unlit and burning piles share one picture; only ash has its own.
      world.addObj(G.S.farm.burn.st === ASH ? 'f_burnpile1' : 'f_burnpile0', x, y, {
        act: 'burn',
        burnPile: true,
      })
    },
  )
}

function light([fuel, n]: readonly [item: string, n: number]): void {
  // The menu offers each fuel whether or not the bag holds enough, so the amount is checked here,
  // before anything is taken.
  if (G.inv.count(fuel) < n) {
    G.ui.toast('不够。')
    G.audio.sfx('fail')
    return
  }
  G.inv.takeId(fuel, n)
  // The fire needs no timer: the next `objectsNight` turns burning into ash.
  Object.assign(G.S.farm.burn, { st: BURNING, day: G.hooks.dayKey() })
  const [x, y] = rules().farm.burn
  G.world.burst(x, y - 14, 'spark', 12)
  G.audio.sfx('forge')
  G.ui.toast('点着了。闷烧一夜，明早收草木灰。')
}

export function burnAct(): void {
  const { burn } = G.S.farm
  const { need, out } = rules().burn
  if (!G.skills.knows('compost')) return say('喵？', '一堆枯枝杂草。柳婆婆说过，草木灰能养地……可以去问问她。')
  if (burn.st === BURNING) return say('喵。', '火还闷着烧，明早就成灰了。')
  if (burn.st === ASH) {
    burn.st = UNLIT
    G.inv.hold182('ash', out)
    G.audio.sfx('pickup')
    G.ui.toast(`收了 ${out} 包草木灰。`)
    G.yardObjects.refreshBurn()
    return
  }
  const fuels = need.map(
    (fuel): Option => [
      `烧 ${DATA.items[fuel[0]]!.name} ×${fuel[1]}（身上 ${G.inv.count(fuel[0])}）`,
      () => light(fuel),
    ],
  )
  G.ui.choice(`烧荒堆：闷烧一夜得 ${out} 包草木灰`, [...fuels, ['算了']])
}

// --- the yard's load and night

/** A pile of ash always stands; an unlit or burning one once the cat knows what to do with it. */
const burnPileStands = (): boolean => G.S.farm.burn.st === ASH || G.skills.knows('compost')

export function loadFarm(world: World): void {
  G.S.farm.shoots = []
  G.yardObjects.refreshGranary(world, false)
  if (burnPileStands()) G.yardObjects.refreshBurn(world, false)
  G.yardObjects.refreshMud(world, false)
  for (const e of world.ents) if (/^bamboo\d/.test(e.t)) e.act = 'bamboo'
  // Comes after the mud banks are placed, since `flatAt` searches for them and would otherwise
  // spare the beds on them.
  clearBeds()
  G.canals.refreshGates(world, false)
  G.canals.flow()
}

export function objectsNight(): void {
  const { pits, burn, mud } = G.S.farm
  // The day has already turned by now: a pit sealed on day 25 with a term of 7 days ripens on the
  // seventh night.
  for (const P of Object.values(pits))
    if (P.sealed !== null && !P.ripe && daysSince(P.sealed) >= rules().compost.days) P.ripe = true
  if (burn.st === BURNING) burn.st = ASH
  // Rain on the day that ended or on the new one fills the banks again; without it they need three
  // days.
  const rained = G.S.weather === 'rain' || G.hooks.prevWx === 'rain'
  for (const [i, day] of Object.entries(mud)) if (rained || daysSince(day) >= 3) delete mud[i]
}
