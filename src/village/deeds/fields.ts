/*
 * Lets the cat ask for, steal or water the vegetables on the map 'yunxi'. When the map loads,
 * prepare removes the plants that are still gone and gives the others their action. Using one
 * leads through field and go to ask, steal or help, and the effects come in the callback of the
 * player's action. Taken plants are kept in the saved conscience, from which regrow later puts
 * them back. The shared streak lets further plants be treated alike without a new choice.
 */
import { treeDay } from '../../calendar/days'
import { loadStep, refuse, things } from '../../core/declare'
import { random } from '../../core/random'
import { clock } from '../../core/time/now'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { html } from '../../interface/kernel/html'
import type { Entity, World } from '../../world/world.types'
import type { Person } from '../people/people.types'
import { nameOf } from '../talk/words'
import { conscience, type TakenPlant } from './favours'
import { regard } from './reputation'

const CROPS: Record<string, string> = {
  v_crop_scallion: 'scallion',
  v_crop_radish: 'radish',
  v_crop_bokchoy: 'bokchoy',
  v_crop_strawberry: 'strawberry',
}
const OWNERS = { A: 'chenshen', B: 'tianshu', C: 'zhoushen', D: 'tianshu' } as const
/**
 * Position alone decides: above y 1300 it is A whatever x is, and below that x divides the rest,
 * so (800, 1400) lies in C. B and D share an owner but count as two beds, each with its own daily
 * asking and watering.
 */
const bedOf = ({ x, y }: Entity): keyof typeof OWNERS =>
  y < 1300 ? 'A' : x < 700 ? 'B' : x < 1440 ? 'C' : 'D'

/** Good name enough to ask. */
const ASKS_FROM = 8
/**
 * In days of treeDay: a plant taken on day 10 is back on day 12.
 */
const REGROWS = 2
/**
 * Milliseconds, counted afresh from each plant the cat uses.
 */
const STREAK = 25_000
/** More than these in one day would show. */
const UNSEEN = 3
/**
 * What one watering costs, how many a day bring good name, and the points with an owner from which
 * a gift is possible.
 */
const HELP = { energy: 3, praised: 3, friend: 150 }
const SCOLDS = ['哎！那是人家辛辛苦苦种的！', '小猫崽，手往哪儿伸呢？', '放下！这菜还没长足呢。']

/**
 * prepare finds the gaps by this key, so it must come out the same at loading as when the plant
 * was taken.
 */
const keyOf = ({ x, y }: Entity): string => `${Math.round(x)},${Math.round(y)}`
const grown = ({ d }: TakenPlant): boolean => treeDay() - d >= REGROWS

function wake(e: Entity): void {
  e.act = 'vfield'
  e.rect = [e.x - 13, e.y - 18, e.x + 13, e.y + 3]
  e.nb = true
}
function prepare(world: World): void {
  const C = conscience()
  // Plants whose time is up are struck off first; the map's own copy then simply stays.
  C.taken = C.taken.filter((plant) => !grown(plant))
  const gone = new Set(C.taken.map(({ k }) => k))
  const plant = (e: Entity): boolean => !!CROPS[e.t] && !e.act
  world.ents = world.ents.filter((e) => !(plant(e) && gone.has(keyOf(e))))
  for (const e of world.ents) if (plant(e)) wake(e)
  world.rebuild()
}
/** What was taken days ago comes up again under the cat's eyes. */
function regrow(): void {
  const C = conscience()
  const back = C.taken.filter(grown)
  if (!back.length) return
  // Struck off even if addObj gives nothing back; at the next load prepare finds no entry and
  // leaves the plant standing.
  C.taken = C.taken.filter((plant) => !grown(plant))
  for (const { t, x, y } of back) {
    const e = G.world.addObj(t, x, y, { nb: true })
    if (e) wake(e)
  }
  G.world.rebuild()
}

type Mode = 'ask' | 'steal' | 'help'
/** The cat goes on as it began, without being asked at every plant. */
let streak: { mode: Mode; until: number } | null = null

const distance = (p: Person, e: Entity): number => Math.hypot(p.x * 32 - e.x, p.y * 32 - e.y)
/** Whoever sees the theft, if anybody does. */
function witness(e: Entity, owner: string): Person | null {
  const watchers = G.village
    .visible()
    .filter((p) => !p.inside && !p.fairVendor && nameOf(p))
    .sort((a, b) => distance(a, e) - distance(b, e))
  const [nearest] = watchers
  if (!nearest) return null
  const away = distance(nearest, e)
  // Under 130 pixels the theft is surely seen, under 240 in 65 of 100 cases, and the owner notices
  // it up to 320. People indoors, fair vendors and those without a name were left out above.
  const seen =
    away < 130 ||
    (away < 240 && random() < 0.65) ||
    watchers.some((p) => p.id === owner && distance(p, e) < 320)
  return seen ? nearest : null
}

function caught(watcher: Person): void {
  const C = conscience()
  C.caught++
  // The next plant opens the choice again.
  streak = null
  regard(-2, '偷菜被撞见')
  if (DATA.village.npcs[watcher.id]) G.errands.addRel(watcher.id, -30)
  Object.assign(C, { guilt: 1, guiltDay: treeDay() })
  G.audio.sfx('fail')
  const name = nameOf(watcher)
  G.ui.dialog([
    [name, G.util.pick(SCOLDS)],
    ['cat', '喵……', `【被${name}逮个正着。菜没拿成，还挨了一顿数落。】`],
  ])
}

function take(e: Entity, asked: boolean): void {
  const bed = bedOf(e)
  const owner = OWNERS[bed]
  const crop = CROPS[e.t]!
  // Settled before the hop begins, so people who move during it change nothing. A plant that was
  // asked for needs no witness.
  const watcher = asked ? null : witness(e, owner)
  const hit = (): void => {
    if (watcher) return caught(watcher)
    const n = random() < 0.25 ? 2 : 1
    // A truthy result means that it did not fit. Leaving here keeps the plant in its bed and the
    // day's asking unused.
    if (G.inv.add(crop, n, true)) return G.ui.toast('行囊满了，拿不下。', 1.8)
    const C = conscience()
    C.taken.push({ t: e.t, x: e.x, y: e.y, k: keyOf(e), d: treeDay() })
    G.world.removeEnt(e)
    G.audio.sfx('pickup')
    G.world.burst(e.x, e.y - 4, 'dirt', 6)
    G.ui.floatText(e.x, e.y - 30, `+${n} ${DATA.items[crop]!.name}`)
    G.ui.hotbar()
    if (asked) {
      C.asked[bed] = treeDay()
      G.errands.addRel(owner, 5)
      return G.ui.toast(`${nameOf({ id: owner })}笑呵呵地说：拿去吃吧。`, 2.2)
    }
    Object.assign(C, { guilt: 1, guiltDay: treeDay() })
    // newDay takes one point of good name for this, however many rumours have gathered.
    if (random() < 0.6) C.rumor++
    G.ui.toast('手脚利索，没人看见。可心里有点虚。', 2.4)
  }
  G.player.startAction('hop', 0.5, hit, 0.55)
}

function ask(e: Entity): void {
  if (G.S.v115.fame < ASKS_FROM) {
    streak = null
    return G.ui.toast('乡里声望还不够，不好意思开这个口。', 2.2)
  }
  // The streak goes on here, so a plant in another bed can still be asked for at once.
  if (conscience().asked[bedOf(e)] === treeDay()) return G.ui.toast('今天已经讨过这家的了。', 1.8)
  take(e, true)
}

function help(e: Entity): void {
  const bed = bedOf(e)
  const owner = OWNERS[bed]
  const name = nameOf({ id: owner })
  if (conscience().helped[bed] === treeDay()) return G.ui.toast('这块地今天已经帮过了。', 1.8)
  if (G.S.energy < HELP.energy) return void refuse('累了，明天再来帮忙吧。', 1.8)
  const hit = (): void => {
    const C = conscience()
    // a favour of the shrine makes no neighbour's work lighter
    G.S.energy = Math.max(0, G.S.energy - HELP.energy)
    G.ui.hud()
    C.helped[bed] = treeDay()
    C.helpN++
    G.errands.addRel(owner, 10)
    G.audio.sfx('water')
    G.world.burst(e.x, e.y - 4, 'water', 8)
    // helpN has just been raised, so the first three waterings of a day bring fame and the fourth
    // brings thanks alone.
    if (C.helpN <= HELP.praised) regard(1, `帮${name}浇了菜`)
    else G.ui.toast(`帮${name}浇了菜。`, 1.8)
    if ((G.S.vrel[owner]?.pts ?? 0) < HELP.friend || random() >= 0.35) return
    const crop = CROPS[e.t]!
    G.inv.hold182(crop, 1)
    G.ui.hotbar()
    G.ui.toast(`${name}塞给你一棵${DATA.items[crop]!.name}：拿着。`, 2.4)
  }
  G.player.startAction('water', 0.8, hit, 0.55)
}

/** What was given doesn't show: each owner gives one plant a day. */
function stolenToday(): number {
  const C = conscience()
  const today = treeDay()
  const given = Object.values(C.asked).filter((day) => day === today).length
  // Given plants are in taken too. With two stolen and one given today it holds three, less one is
  // two, so one more theft is allowed.
  return C.taken.filter(({ d }) => d === today).length - given
}
function steal(e: Entity): void {
  if (stolenToday() < UNSEEN) return take(e, false)
  streak = null
  G.ui.say('cat', '喵……', '【今天拔了三棵，再拔地里就看得出来了。不拔了。】')
}

const MODES: Record<Mode, (e: Entity) => void> = { ask, steal, help }
function go(mode: Mode, e: Entity): void {
  // Set before the mode runs, because ask and steal may end the streak; set afterwards, it would
  // undo that.
  streak = { mode, until: clock.tick() + STREAK }
  MODES[mode](e)
}

function field(e: Entity): void {
  if (streak && clock.tick() < streak.until) return go(streak.mode, e)
  const known = G.S.v115.fame >= ASKS_FROM
  const begin = (mode: Mode) => (): void => {
    G.ui.toast('接着点别的菜就照这样办，不再重复问。', 2.2)
    go(mode, e)
  }
  const shy = known ? '' : `（乡里声望还不到 ${ASKS_FROM}，开不了口讨。）`
  // The option is offered even without enough good name; ask itself then refuses.
  const asking = known ? '声望够了，人家乐意给；每块地一天一回' : '声望不够，不好意思开口'
  const fame = conscience().helpN < HELP.praised ? '，乡里声望 +1' : ''
  G.ui.choice(`${nameOf({ id: OWNERS[bedOf(e)] })}家的${DATA.items[CROPS[e.t]!]!.name}地。${shy}`, [
    [html`讨一棵<small>${asking}</small>`, begin('ask')],
    [html`偷拔一棵<small>没人瞧见就好，撞见了名声受累；可以一路连着拔</small>`, begin('steal')],
    [html`帮着浇浇水<small>体力 −${HELP.energy}${fame}（每块地一天一回）</small>`, begin('help')],
    ['走开', null],
  ])
}

const LOOK_EVERY = 2000
export const installers = [
  installer(
    'v117v',
    (u) => {
      let looked = 0
      streak = null
      loadStep(u, 'yunxi', 'vegetable beds', prepare)
      things(u, { vfield: { label: '田里的菜', use: field } })
      u.extend('hooks', 'update', (prev) => (dt) => {
        prev(dt)
        // regrow adds to the map that is loaded now, so it must not run on another one.
        if (G.world.id !== 'yunxi' || !G.S.v117v?.taken?.length || clock.tick() - looked < LOOK_EVERY) return
        looked = clock.tick()
        regrow()
      })
    },
    3,
  ),
]
