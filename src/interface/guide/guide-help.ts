import { guard } from '../../core/guard'
import { VILLAGE } from '../../data/village-name'
import { tileOf } from '../../farm/tiles'
import { absDay } from '../../calendar/days'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { helpedWith } from './guide'

/** Seconds on one step until missing tools are handed over, and until the game does the step itself. */
const PROVIDE_AT = 6
const AUTO_AT = 150
/** Seconds on the last step until a word tells the way to the village. */
const POINT_AT = 3
/** Seconds of guided play, and days, after which the guide ends whatever is left. */
const TOTAL_MAX = 900
const MAX_DAY = 4
const TOAST = 2.6

/** Since launch: the step being timed, its seconds, and what was handed over. */
let timed: string | null = null
let seconds = 0
let pointed = false
const given = new Set<string>()

function seasonSeed(): string | undefined {
  const grows = (id: string): boolean => {
    const crop = DATA.crops[DATA.items[id]?.crop ?? '']
    return !!crop && crop.seasons.includes(G.S.season)
  }
  return grows('seed_radish') ? 'seed_radish' : Object.keys(DATA.items).find(grows)
}
const anyCrop = (): boolean => Object.values(G.S.farm.soil).some((soil) => soil.crop)
const has = (id: string): boolean => G.inv.count(id) > 0 || !!G.safeStore.pend()[id]

function give(id: string | undefined, n = 1): void {
  if (!id || given.has(id)) return
  given.add(id)
  G.inv.hold182(id, n, true)
  G.ui.hotbar()
}
/** What the step needs and the cat lacks, without a word; each thing once a launch. */
function provision(step: string): void {
  if ((step === 'till' || step === 'plant') && !has('hoe')) give('hoe')
  if (step === 'plant' && !anyCrop() && !G.S.inv.some((slot) => DATA.items[slot?.id ?? '']?.type === 'seed'))
    give(seasonSeed(), 3)
  if (step === 'water' && !has('can')) give('can')
  if (step === 'fish' && !has('rod')) give('rod')
}

const deed = (): void => {
  if (!has('deed')) G.inv.hold182('deed', 1, true)
}
/** True when a seed went into the ground. */
function sow(): boolean {
  const free = Object.entries(G.S.farm.soil).find(([, soil]) => !soil.crop)
  const seed = seasonSeed()
  if (anyCrop() || !free || !seed) return false
  const [tx, ty] = tileOf(free[0])
  return G.farm.plant(tx, ty, seed) === 'ok'
}
/** Does a step and returns what to say about it; nothing where there was nothing to do. */
const HELP: Record<string, () => string | false> = {
  chest: () => {
    if (G.S.flags['gift']) return false
    G.S.flags['gift'] = true
    G.inv.hold182('seed_radish', 10, true)
    G.inv.hold182('rice_ball', 1, true)
    return '箱子里的种子和饭团，先收进行囊了。'
  },
  mail: () => {
    HELP['chest']!()
    if (G.S.flags['deedReceived']) return false
    G.S.flags['deedReceived'] = true
    deed()
    return '信箱里的信和地契，已经帮你收好了。'
  },
  deed: () => {
    HELP['mail']!()
    deed()
    G.S.flags['deedSigned'] = true
    G.ui.closePanel()
    return '地契上已按好爪印，小院从今往后归你。'
  },
  till: () => {
    G.S.flags['g_till'] = true
    return '菜圃已经是翻好的，这一步算你过了。'
  },
  plant: () => {
    G.S.flags['g_till'] = true
    G.S.flags['g_plant'] = true
    return sow() && '替你在菜圃里播下了一颗种子。'
  },
  water: () => {
    const { flags, farm } = G.S
    flags['g_till'] = flags['g_plant'] = flags['g_water'] = true
    const crops = Object.values(farm.soil).filter((soil) => soil.crop)
    for (const soil of crops) soil.wet = soil.handWet = true
    return crops.length > 0 && '菜圃里的种子已经浇过水了。'
  },
  fish: () => '钓鱼先放一放，想钓的时候溪边随时可以。',
  village: () => {
    G.S.flags['visitedVillage'] = true
    return `${VILLAGE}就在东边，什么时候去都行。`
  },
}
function help(step: string): void {
  guard(`guide: ${step}`, () => {
    const message = HELP[step]?.()
    if (message) G.ui.toast(message, TOAST)
    G.ui.hud()
    G.ui.hotbar()
  })
  helpedWith(G.S)[step] = true
}
function autoDo(step: string): void {
  help(step)
  G.save.write('guide-help')
}

/** The village lies out of sight: once every seed is watered, the way there is told, once a launch. */
function pointEast(): void {
  if (pointed || seconds < POINT_AT || G.world.id !== 'farm') return
  if (Object.values(G.S.farm.soil).some((soil) => soil.crop && !soil.wet)) return
  pointed = true
  G.ui.toast(`地浇好了。沿小路往东，过桥就是${VILLAGE}，那儿卖种子。`, 3.2)
}

function wrapUp(): void {
  for (const step of G.guide.steps) if (!step.done(G.S)) help(step.id)
  G.S.flags['guideDone'] = true
  G.save.write('guide-help')
}

/** Nobody stays stuck: tools come by themselves, a step that takes too long is done, and the guide ends in time. */
function recover(): void {
  const { deed, guide, run, transition, ui } = G
  const step = guide.active() && guide.current()
  if (!step) return
  if (step.id !== timed) {
    timed = step.id
    seconds = 0
  }
  // An open panel may hold something unread, the night's summary for one: only free play counts.
  if (!run.playing || ui.blocking() || transition.busy || deed.placing) return
  const { flags } = G.S
  const dt = Math.min(G.dtFrame || 0.016, 0.1)
  seconds += dt
  flags['gdTotal'] = (Number(flags['gdTotal']) || 0) + dt
  if (step.id === 'village') pointEast()
  if (seconds > PROVIDE_AT) provision(step.id)
  if (seconds > AUTO_AT) {
    seconds = 0
    return autoDo(step.id)
  }
  if (Number(flags['gdTotal']) > TOTAL_MAX || absDay() >= MAX_DAY) wrapUp()
}

export const installers = [
  installer(
    'v120_guide',
    (u) => {
      u.extend('guide', 'update', (prev) => () => {
        prev()
        recover()
      })
    },
    1,
  ),
]
