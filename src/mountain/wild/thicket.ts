/*
 * Clears the way to the mountain by one day's cutting at a time. The saved count G.S.v116.thicket
 * decides how far it is: grow builds the objects, the passage and the warp from it, both when the
 * map loads and after a cut. Using the thicket runs look, which offers cut; cut raises the count
 * during the screen transition and calls grow again, then after reports the progress. Coming near
 * it for the first time is handled by notice.
 */
import { loadStep, things } from '../../core/declare'
import { tooLateFor } from '../../core/time/bedtime'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { MACHETES } from '../../data/mountain/tuning'
import { G } from '../../game'
import { splitTop } from '../../world/split-top'
import type { World } from '../../world/world.types'
import { eachStep } from '../module'

declare module '../../world/world.types' {
  interface Entity {
    /** Belongs to the thicket before the mountain's road. */
    way?: true
  }
}

const [X, Y] = [80.9 * 32, 59.95 * 32]
/** How near the cat must come to notice it. */
const SIGHT = 110
const OLD_TREE = 81.31 * 32
/** What is above this part of the height gives way to a cat behind it. */
const CUT = 0.62

const daysLeft = (): number => DATA.v116.thicket.days - G.S.v116.thicket
const open = (): boolean => daysLeft() <= 0
export const hasMachete = (): boolean => MACHETES.some((id) => G.inv.count(id))
/** The better one comes to hand. */
export const drawMachete = (): boolean => G.inv.hold('iron_machete') || G.inv.hold('copper_machete')

/** The thicket as far as it is cut; behind it the way up. */
function grow(world: World): void {
  // Pieces from an earlier call carry `way` and go first, so grow can run again without doubling
  // them. The old tree is known by its place: x within 20 px of 2601.92 and y below the top of row
  // 59.
  const away = new Set(
    world.ents.filter((e) => e.way || (e.t === 'tree_big' && Math.abs(e.x - OLD_TREE) < 20 && e.y > 59 * 32)),
  )
  world.ents = world.ents.filter((e) => !away.has(e))
  const look = `set_thicket_${Math.min(2, G.S.v116.thicket)}`
  const free = open()
  const thicket = world.addObj(look, X, Y, {
    ...{ act: 'thicket', way: true, nb: free },
    box: free ? [-8, -30, 8, -24] : [-60, -44, 60, 0],
  })
  const split = splitTop(look, CUT)
  if (thicket && split) {
    thicket.s = split
    G.calendar.dress(thicket, world)
  }
  if (daysLeft() <= 1) world.addObj('set_thicket_road', X, Y, { way: true })
  if (free) {
    // The two blocks leave a gap of 48 px, from X - 24 to X + 24, for the cat to pass.
    for (const box of [
      [-66, -44, -24, 0],
      [24, -44, 66, 0],
    ] as const)
      world.addObj('blk', X, Y, { box, way: true })
    world.addObj('set_old_stele', X - 88, Y - 8, { act: 'vstele', way: true })
    for (const y of [58, 59]) for (let x = 79; x <= 81; x++) world.solid[y]![x] = false
    const map = world.map!
    // An older warp to this map is dropped before the new one is added, so repeated calls leave
    // just one.
    map.triggers = map.triggers.filter(({ warp }) => warp.map !== 'houshan')
    map.triggers.push({
      rect: [79 * 32, 59.45 * 32, 82.6 * 32, 60 * 32],
      need: 'down',
      warp: { map: 'houshan', x: 39.5 * 32, y: 57.2 * 32, dir: 'up' },
    })
  }
  world.rebuild()
}

const BEHIND = '【荆棘后面好像有条石头路……太密了，钻不过去。】'
/**
 * An open dialog or a running transition leaves `saw` unset, so the notice is tried again on a
 * later step. Distance is measured from 40 px above the thicket's foot. If the way is already
 * open, it is marked as seen without a word.
 */
const notice = (): void => {
  const { player, S, ui, world } = G
  if (world.id !== 'yunxi' || S.v116.saw || Math.hypot(player.x - X, player.y - Y + 40) >= SIGHT) return
  if (ui.blocking() || G.transition.busy) return
  S.v116.saw = true
  if (!open()) ui.say('cat', '喵？', BEHIND)
}

/** What a day's work shows. */
const PROGRESS = [
  '砍开了一小片，荆棘后面露出几块石板。',
  '又砍开一截，石板路看得清楚了。明天再来一次就能过去。',
]
function after(): void {
  G.audio.sfx('twig')
  G.world.burst(X, Y - 40, 'leaf', 14)
  G.ui.hud()
  // The count was already raised in cut, so the first day reads PROGRESS[0].
  if (!open()) return G.ui.toast(PROGRESS[G.S.v116.thicket - 1]!, 2.8)
  G.audio.sfx('success')
  G.ui.dialog([
    ['cat', '喵！', '【最后一丛荆棘砍倒了。后面是一段长满青苔的石阶，旁边歪着一块旧界碑。】'],
    ['', '界碑', '「后山 · 旧矿道」'],
    ['cat', '喵……', '【往南走，就上山了。】'],
  ])
}
function cut(): void {
  const { chopEnergy, chopMin } = DATA.v116.thicket
  if (tooLateFor(chopMin)) return
  const work = (): void => {
    const { v116 } = G.S
    v116.thicket++
    v116.chopDay = G.hooks.dayKey()
    G.S.minutes += chopMin
    G.inv.spend(chopEnergy)
    // The count must be raised before this, since grow reads it. The cat is unstuck afterwards
    // because the boxes round it may have changed.
    grow(G.world)
    G.player.unstick()
  }
  drawMachete()
  G.player.startAction('chop', 0.9, () => G.transition.run(work, { time: 0.5, hold: 300, done: after }))
}

function look(): void {
  const { v116 } = G.S
  if (open()) return G.ui.say('cat', '喵。', '【灌木丛开出了一条路，旧石阶往后山去。】')
  v116.saw = true
  if (!hasMachete()) {
    const heard = Object.values(v116.heard).some(Boolean)
    return G.ui.say('cat', '喵……', heard ? '【得找把柴刀来开路。秦铁匠那儿应该打得出。】' : BEHIND)
  }
  // One cut a day: cut stores the day's key, and meeting the same key here turns the cat away.
  if (v116.chopDay === G.hooks.dayKey())
    return G.ui.say('cat', '喵……', '【爪子都酸了。今天就砍到这儿，明天再来。】')
  G.ui.choice(`拿柴刀开路（一小时 · 体力 ${DATA.v116.thicket.chopEnergy}）· 还要砍 ${daysLeft()} 天`, [
    ['砍', cut],
    ['改天'],
  ])
}

export const installers = [
  installer(
    'v116_mtn',
    (u) => {
      loadStep(u, 'yunxi', 'thicket', grow)
      eachStep(u, 'thicket', notice, { everywhere: true })
      things(u, {
        thicket: {
          label: () => (open() ? '看看灌木丛' : hasMachete() ? '拿柴刀开路' : '荆棘丛'),
          use: look,
        },
        vstele: {
          label: '看看界碑',
          use: () => G.ui.say('', '旧界碑', '「后山 · 旧矿道」——字叫雨水冲得发白，碑脚长满了青苔。'),
        },
      })
    },
    2,
  ),
]
