/*
 * Offers tea buds, osmanthus blossoms and winter shoots on the farm in their days of the year.
 * Loading the farm sets or removes the action on bushes and trees; using one checks the day's
 * record, then starts a stroke that adds the item and writes the record. That record lives in the
 * save and is replaced on the first look of a new day. Bamboo keeps its cutting and offers digging
 * beside it while shoots are left.
 */
import type { Act } from '../../data/acts'
import type { SoundName } from '../../data/sound/names'
import { SPRING, AUTUMN, WINTER } from '../../data/seasons'
import { loadStep, type Things, things } from '../../core/declare'
import { join } from '../../core/join'
import type { PickRecord } from '../../core/saves/state'
import { installer } from '../../core/units'
import { util } from '../../core/util'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Entity, World } from '../../world/world.types'
import { cutBamboo } from '../objects'

declare module '../../calendar/calendar.types' {
  interface Calendar {
    /** Today lies in the days of tea, of osmanthus, of winter shoots. */
    teaOn: () => boolean
    osmOn: () => boolean
    shootOn: () => boolean
    /** Buds or blossoms still to be had today from this tea bush or osmanthus. */
    inBloom: (e: Entity) => boolean
  }
}

const SHOOTS_A_DAY = 2
/** The yard without the decorative trees along its border, in pixels. */
const INNER_YARD = [101, 121, 1800, 1360] as const

const say = (sound: string, thought: string): void => G.ui.say('cat', sound, `【${thought}】`)
/**
 * Both the first and the last day count.
 */
const today = (season: number, first: number, last: number): boolean =>
  G.S.season === season && G.S.day >= first && G.S.day <= last
/**
 * Runs from the start of the first tea period to the end of the second, with any days between
 * them.
 */
const teaOn = (): boolean => today(SPRING, DATA.v114.teaMing[0], DATA.v114.teaYu[1])
const osmOn = (): boolean => today(AUTUMN, ...DATA.v114.osm)
const shootOn = (): boolean => today(WINTER, ...DATA.v114.winterShoot)

/** What the yard gave today; a new day begins a new record. */
function record(): PickRecord {
  const day = G.hooks.dayKey()
  const season = G.S.v114
  // The old object is replaced rather than emptied, so one kept from yesterday no longer leads to
  // the save.
  if (season.pick.day !== day) season.pick = { day, tea: [], osm: [], shoot: 0 }
  return season.pick
}
/**
 * Plants are told apart by their rounded position, which has to stay the same through the day.
 */
const keyOf = (e: Entity): string => `${Math.round(e.x)},${Math.round(e.y)}`

const inBloom = (e: Entity): boolean =>
  (e.t === 'tea_bush' && teaOn() && !record().tea.includes(keyOf(e))) ||
  (e.t === 'tree_osm' && osmOn() && !record().osm.includes(keyOf(e)))

/** Tea bushes and osmanthus trees offer something only in their days. */
function markBloom(world: World): void {
  if (!G.S) return
  const offer = (e: Entity, act: Act, on: boolean): void => {
    if (on) e.act = act
    else if (e.act === act) delete e.act
  }
  // An osmanthus outside the inner yard is left alone, whatever its action.
  for (const e of world.ents)
    if (e.t === 'tea_bush') offer(e, 'teapick', G.calendar.teaOn())
    else if (e.t === 'tree_osm' && util.inRect(e.x, e.y, INNER_YARD)) offer(e, 'osm', G.calendar.osmOn())
}

/** One stroke that brings one thing; with a full bag nothing has happened. */
function gather(
  e: Entity,
  item: string,
  how: { dur: number; energy: number; sound: SoundName },
  done: () => void,
) {
  G.player.startAction('work', how.dur, () => {
    // A truthy answer means that the item didn't fit: no energy is spent and the plant isn't
    // marked as picked.
    if (G.inv.add(item)) return
    G.inv.spend(how.energy)
    done()
    G.audio.sfx(how.sound)
  })
}
const rise = (e: Entity, up: number, item: string): void =>
  G.ui.floatText(e.x, e.y - up, `+1 ${DATA.items[item]!.name}`)

function pickTea(bush: Entity): void {
  const { tea } = record()
  const { teaPerDay, teaMing, teaYu } = DATA.v114
  // A bush already picked is told so first, even when the day's limit has been reached too.
  if (tea.includes(keyOf(bush))) return say('喵。', '这株的嫩芽今天摘过了，留几个让它长。')
  if (tea.length >= teaPerDay)
    return say('喵。', `今天采了 ${teaPerDay} 株，够一锅了。${G.S.day < teaYu[1] ? '明天再来。' : ''}`)
  // The last day of the first period still gives the early leaf; the day after it gives the later
  // one.
  const leaf = G.S.day <= teaMing[1] ? 'tea_leaf' : 'tea_leaf_yu'
  gather(bush, leaf, { dur: 0.42, energy: 1, sound: 'pickup' }, () => {
    // Read again when the stroke lands, because the day's record may have been replaced since it
    // began.
    const picked = record().tea
    // Marked before the bush is dressed again, so that inBloom already says no for it.
    picked.push(keyOf(bush))
    G.calendar.dress(bush, G.world)
    G.world.burst(bush.x, bush.y - 14, 'leaf', 5)
    rise(bush, 30, leaf)
    // Shown at the first bush of a day, as long as the farm's tea entry is unset.
    if (picked.length === 1 && !G.S.farm.tea) G.ui.toast('茶青要在茶歇小屋的炉上炒，三份炒一份茶。', 2.6)
  })
}

function pickOsmanthus(tree: Entity): void {
  if (record().osm.includes(keyOf(tree)))
    return say('喵。', `桂花落得差不多了${G.S.day < DATA.v114.osm[1] ? '，明天树上又会开一层' : ''}。`)
  gather(tree, 'osmanthus', { dur: 0.5, energy: 2, sound: 'twig' }, () => {
    record().osm.push(keyOf(tree))
    G.calendar.dress(tree, G.world)
    G.world.burst(tree.x, tree.y - 60, 'spark', 10)
    rise(tree, 80, 'osmanthus')
  })
}

function digShoot(clump: Entity): void {
  // The spade is checked before the stroke: it must be in the bag and whole, and is then taken in
  // hand.
  if (!G.inv.count('iron_spade')) return say('喵……', '冬笋埋在冻土里，爪子刨不动，得有把铁锹。')
  if (G.inv.broken('iron_spade')) return G.ui.toast('铁锹坏了，去秦家铁匠铺修。')
  G.inv.hold('iron_spade')
  gather(clump, 'winter_shoot', { dur: 0.56, energy: 4, sound: 'hoe' }, () => {
    G.inv.wear('iron_spade')
    // Counted for the whole yard, not for each clump.
    record().shoot++
    G.world.burst(clump.x, clump.y - 4, 'dirt', 8)
    rise(clump, 30, 'winter_shoot')
  })
}

/**
 * With 2 a day, a count of 0 or 1 leaves something to dig, and 2 ends it until the next record.
 */
const shootsLeft = (): boolean => G.calendar.shootOn() && record().shoot < SHOOTS_A_DAY

const THINGS: Things = {
  teapick: {
    label: (e) => {
      const { tea } = record()
      if (tea.includes(keyOf(e))) return '这株采过了'
      return tea.length >= DATA.v114.teaPerDay ? '今天采够了' : '采茶'
    },
    use: pickTea,
  },
  osm: { label: (e) => (record().osm.includes(keyOf(e)) ? '今天打过了' : '打桂花'), use: pickOsmanthus },
  bamboo: {
    // Without shoots this gives no label of its own.
    label: () => (shootsLeft() ? '挖冬笋 · 砍竹' : null),
    use: (e) =>
      shootsLeft() &&
      G.ui.choice('竹丛', [['挖冬笋（铁锹）', () => digShoot(e)], ['砍青竹', () => cutBamboo(e)], ['算了']]),
  },
}

export const installers = [
  installer(
    'v114',
    (u) => {
      // The load step asks through G.calendar, so these have to be joined for it to work.
      join('calendar', { teaOn, osmOn, shootOn, inBloom })
      loadStep(u, 'farm', 'bloom', markBloom)
      things(u, THINGS)
    },
    5,
  ),
]
