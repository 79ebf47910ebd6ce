/*
 * Lets the cat gather from the things of the mountain: `KINDS` gives each kind its label and what
 * using it does. The use checks the tool and the state of the place and then starts an action, and
 * the goods, the changed look and the noise come only at its blow. `gather` notes the day under
 * the place's node, while nests and dropped goods have stores of their own. What is gathered goes
 * through `gain`, so a full bag loses nothing.
 */
import { absDay } from '../../calendar/days'
import { things, type Things } from '../../core/declare'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { SPRING, WINTER } from '../../data/seasons'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'
import { folkAbout } from '../folk/folk'
import { swap, taken } from '../day'
import { gain } from './gain'
import { places } from '../mountain.state'
import { drawMachete, hasMachete } from './thicket'

const nameOf = (id?: string): string => DATA.items[id ?? '']?.name ?? ''
const thinks = (call: string, thought: string): void => G.ui.say('cat', call, `【${thought}】`)

function lacking(why: string, seconds = 1.4): void {
  G.ui.toast(why, seconds)
  G.audio.sfx('fail')
}
const noMachete = (): void => lacking('得有把柴刀。')

/** Works on a place: `work` runs at the blow. */
function gather(e: Entity, anim: string, seconds: number, work: () => void): void {
  G.player.startAction(anim, seconds, () => {
    // Noted before `work` runs; a thing without a node leaves no trace in the store.
    if (e.node) places().taken[e.node] = absDay()
    work()
  })
}
const give = (e: Entity, id: string, n = 1): void => gain(id, n, e.x, e.y - 30)
const chance = (share: number): boolean => G.util.rnd(0, 1) < share

function cutShrub(e: Entity): void {
  if (e.stump) return
  // Asked only once the shrub is known to be uncut, so a stump doesn't bring the machete out.
  if (!drawMachete()) return noMachete()
  gather(e, 'chop', 0.44, () => {
    G.inv.spend(3)
    swap(e, 'n_shrub_stump', true)
    G.world.burst(e.x, e.y - 12, 'leaf', 10)
    G.audio.sfx('twig')
    give(e, 'wood')
    if (chance(0.6)) give(e, 'fiber')
    G.world.rebuild()
    // With no instrument named, snakes and hornets stay and no message is shown; a boar within 90
    // pixels runs.
    G.mountain.scare(e.x, e.y, 90)
  })
}

function breakRock(e: Entity): void {
  // Either tool will do.
  if (!G.inv.hold('iron_spade') && !G.inv.hold('hoe')) return lacking('得有小锄头或铁锹才敲得动。', 1.6)
  gather(e, 'work', 0.46, () => {
    G.inv.spend(3)
    G.world.removeEnt(e)
    G.world.burst(e.x, e.y - 8, 'stone', 10)
    G.audio.sfx('stone')
    give(e, 'stone', e.t.includes('big') ? 2 : 1)
    const { v116 } = G.S
    // No centipedes in winter. Until the first has come the chance is 0.6 for a rock, afterwards
    // 0.22.
    if (G.S.season === WINTER || !chance(v116.centFirst ? 0.22 : 0.6)) return
    v116.centFirst = true
    G.mountain.crawlOut(e.x, e.y - 4)
    G.ui.floatText(e.x, e.y - 40, '有东西钻出来了！')
  })
}

function splitLog(e: Entity): void {
  if (!drawMachete()) return noMachete()
  gather(e, 'chop', 0.5, () => {
    G.inv.spend(5)
    G.world.removeEnt(e)
    G.world.burst(e.x, e.y - 10, 'wood', 12)
    G.audio.sfx('twig')
    give(e, 'pine_timber')
    give(e, 'wood', 2)
    if (G.S.season !== WINTER && chance(0.35)) give(e, 'shiitake')
  })
}

function pickTea(e: Entity): void {
  if (e.t !== 'n_wild_tea') {
    // The promise is made only if two more days fit into the season: with 28 days, day 26 still
    // gives it and day 27 doesn't.
    const more = G.S.day + 2 <= DATA.cfg.seasonDays ? '，过两天再来' : ''
    return thinks('喵。', G.S.season === SPRING ? `嫩芽掐过了${more}。` : '野茶树。开春才冒嫩芽。')
  }
  gather(e, 'work', 0.4, () => {
    swap(e, 'n_wild_tea_picked')
    give(e, 'wild_tea')
  })
}
function pickBerries(e: Entity): void {
  if (e.t !== 'n_berry') return
  gather(e, 'work', 0.4, () => {
    swap(e, 'n_berry_picked')
    give(e, 'hawthorn', 2)
  })
}
function pickHerb(e: Entity): void {
  gather(e, 'work', 0.46, () => {
    G.world.removeEnt(e)
    give(e, e.herb!)
    G.world.burst(e.x, e.y - 6, 'leaf', 5)
  })
}
function pickMushroom(e: Entity): void {
  gather(e, 'work', 0.36, () => {
    G.world.removeEnt(e)
    give(e, e.mush!)
    // The warning comes with the first toadstool only; other mushrooms don't use it up.
    if (e.mush !== 'red_toadstool' || G.S.v116.toadTip) return
    G.S.v116.toadTip = true
    thinks('喵？', '红伞白点……柳婆婆说过，这种有毒，吃不得。')
  })
}
function beatChestnuts(e: Entity): void {
  if (e.t !== 'n_chestnut_fruit') return
  gather(e, 'hop', 0.5, () => {
    swap(e, 'n_chestnut')
    // Three in four cases out of ten, otherwise two.
    give(e, 'chestnut', chance(0.4) ? 3 : 2)
    G.world.burst(e.x, e.y - 40, 'leaf', 8)
    G.audio.sfx('twig')
  })
}
function scrapeResin(e: Entity): void {
  // The tree keeps its look after scraping, so the noted day is what tells that it is done.
  if (taken(e)) return
  if (!drawMachete()) return noMachete()
  gather(e, 'chop', 0.44, () => {
    give(e, 'resin')
    G.world.burst(e.x, e.y - 24, 'wood', 4)
  })
}

/** With a torch in the paw the hornets leave their honey. */
export function smokeNest(e: Entity): void {
  // `nest` is true only while hornets live there; `watchNest` goes by the same flag.
  if (!e.nest) return thinks('喵。', '空蜂窝，蜂都飞走了。')
  if (!G.mountain.holdingTorch())
    return thinks('喵……', '嗡嗡嗡……一窝马蜂。伸爪子去碰，准挨蜇。找支火把来熏。')
  G.player.startAction('work', 0.9, () => {
    // The torch is used up at the end of the work, not when it starts.
    G.inv.takeId('pine_torch')
    // Kept apart from `taken`, which is why this doesn't go through `gather`.
    places().nests[e.node!] = absDay()
    e.nest = false
    swap(e, 'n_hornet_nest_empty')
    G.world.burst(e.x, e.y - 60, 'spark', 10)
    G.audio.sfx('success')
    gain('honey', 1, e.x, e.y - 70)
    // Takes away a swarm already in the air, which would otherwise go on after the nest is empty.
    G.mountain.smokedOut(e.node!)
  })
}

function pickUpDrop(e: Entity): void {
  const { drop } = e
  if (!drop) return
  let got = 0
  for (const one of drop.items) {
    // `add` gives back what found no room: of 5 with room for 3, `got` grows by 3 and 2 stay in
    // the drop.
    const left = G.inv.add(one.id, one.n, true)
    got += one.n - left
    one.n = left
  }
  // Stacks that went in whole are dropped; the rest can be fetched later from the same spot.
  drop.items = drop.items.filter(({ n }) => n > 0)
  G.audio.sfx('pickup')
  G.ui.toast(got ? `捡回了 ${got} 件东西。` : '行囊满了。', 1.8)
  G.ui.hotbar()
  if (drop.items.length) return
  // Compared by identity, so the thing has to carry the very object that is in the store.
  places().drops = places().drops.filter((one) => one !== drop)
  G.world.removeEnt(e)
}

function fillCan(): void {
  if (G.inv.sel()?.id !== 'can') return thinks('喵～', '瀑布从崖上挂下来，潭水凉丝丝的。')
  const fill = (): void => {
    // Filled to the brim whatever was left in it.
    G.S.water = DATA.cfg.canCapacity
    G.audio.sfx('splash')
    G.ui.floatText(G.player.x, G.player.y - 48, '水壶灌满了')
    G.ui.hud()
  }
  G.player.startAction('water', 0.6, fill, undefined, undefined, 'fillCan')
}

const home =
  (id: 'yuelaosan' | 'weierniang', away: string) =>
  (e: Entity): void => {
    // If the call is answered there is nothing more to say; the lines below are for a closed door.
    if (G.mountain.callOn(id, e.x, e.y)) return
    // Someone who is about but inside is asleep; otherwise the text for being away is shown.
    const asleep = folkAbout().some((p) => p.id === id && p.inside)
    thinks('喵。', asleep ? `门关着，${DATA.v116.npcs[id]!.name}歇下了。` : away)
  }

/**
 * Keyed by the `act` of the thing. A label that gives null offers nothing, as for a stump or a
 * picked berry bush, and labels that depend on the bag or the paw are functions so that they are
 * worked out afresh.
 */
const KINDS: Things = {
  mtn_stele: {
    label: '看看界碑',
    use: () =>
      G.ui.say('', '旧界碑', '「后山 · 旧矿道」。碑背面刻着几行小字：「永丰铜场，山路十里，行人慎火」。'),
  },
  mtn_shrub: { label: (e) => (e.stump ? null : hasMachete() ? '砍灌木' : '灌木丛'), use: cutShrub },
  mtn_rock: { label: '敲石头', use: breakRock },
  mtn_log: { label: () => (hasMachete() ? '劈倒木' : '倒木'), use: splitLog },
  mtn_tea: { label: (e) => (e.t === 'n_wild_tea' ? '采野茶' : '野茶树'), use: pickTea },
  mtn_berry: { label: (e) => (e.t === 'n_berry' ? '摘山楂' : null), use: pickBerries },
  mtn_herb: { label: (e) => `采${nameOf(e.herb)}`, use: pickHerb },
  mtn_mush: { label: (e) => `采${nameOf(e.mush)}`, use: pickMushroom },
  mtn_chest: { label: (e) => (e.t === 'n_chestnut_fruit' ? '打栗子' : null), use: beatChestnuts },
  mtn_resin: {
    label: (e) => (taken(e) ? null : hasMachete() ? '刮松脂' : '松树（得有柴刀）'),
    use: scrapeResin,
  },
  mtn_nest: {
    // The label only hints at the torch; `smokeNest` checks for it again when used.
    label: (e) => (!e.nest ? null : G.mountain.holdingTorch() ? '拿火把熏马蜂' : '马蜂窝'),
    use: smokeNest,
  },
  mtn_drop: { label: '捡回东西', use: pickUpDrop },
  mtn_hut: {
    label: '猎户木屋',
    use: home('yuelaosan', '门虚掩着，屋里挂着兽皮和绳套，岳老三不在。'),
  },
  mtn_shed: {
    label: '采药草棚',
    use: home('weierniang', '竹架上晒着药材，一股苦香。韦二娘不在。'),
  },
  mtn_rest: {
    label: () => (G.S.v116.restShed ? '在歇脚棚睡一觉' : '修歇脚棚'),
    // Wrapped in a function so that `restAct` is looked up when used, not while this table is
    // being built.
    use: (e) => G.mountain.restAct(e),
  },
  mtn_fall: { label: () => (G.inv.sel()?.id === 'can' ? '打水' : '瀑布'), use: fillCan },
}

/** Ways to answer with the machete in the paw, where the thing itself says nothing. */
export const CUT_BY_HAND = new Set(['thicket', 'mtn_shrub', 'mtn_log', 'mtn_resin'])

export const installers = [installer('v116_mtn', (u) => things(u, KINDS), 4)]
