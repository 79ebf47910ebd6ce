/*
 * Gives the mountain tools their effect when used from the hand. TOOLS maps item ids to acts, and
 * the installer registers them as item uses. Swinging or sounding a tool starts a player action
 * whose callback passes the hit or noise to G.mountain; medicines go through cure, and the torch
 * looks for a nest. The tests wardsOff and smokable also steer the labels, so the prompt agrees
 * with the act.
 */
import { itemUses, type Use } from '../../core/declare'
import { installer } from '../../core/units'
import type { ItemId } from '../../data/tables'
import { G } from '../../game'
import { thingsWhere } from '../../world/things'
import type { Entity } from '../../world/world.types'
import { menaced } from './animals'
import { CUT_BY_HAND, smokeNest } from './gathering'
import { ails } from '../injuries'

const ahead = (): Entity | null => G.world.actAt(...G.player.sensor())
const WEAPON = /machete$|^bamboo_staff$/
/** An animal to ward off goes before the tree behind it. */
const wardsOff = (): boolean => {
  const tool = G.inv.sel()?.id ?? ''
  return WEAPON.test(tool) && menaced(tool)
}
const nests = thingsWhere((e) => !!e.nest)
const REACH = 40
/** The nest a torch is held to, also where its tree is nearer. */
const smokable = (): Entity | undefined => {
  if (!G.mountain.holdingTorch()) return
  const [x, y] = G.player.sensor()
  // Both offsets must be under 40 px, which makes a square round the sensor, not a circle. The
  // first match in the list wins, even if another nest is nearer.
  return nests().find((e) => e.nest && Math.abs(e.x - x) < REACH && Math.abs(e.y - y) < REACH)
}
const above = (dy: number, text: string): void => G.ui.floatText(G.player.x, G.player.y - dy, text)

function swing(seconds: number, reach: number): void {
  const e = ahead()
  // A thing cut by hand runs its own act, and swing itself spends nothing for it. When an animal
  // menaces the cat this branch is passed over, so the blow is struck instead.
  if (e && !e.stump && !wardsOff() && CUT_BY_HAND.has(e.act ?? '')) return G.acts.run(e)
  G.player.startAction('chop', seconds, () => {
    G.inv.spend(1)
    G.mountain.swingHit(reach)
  })
}
function sweep(): void {
  G.player.startAction('staff', 0.42, () => {
    G.inv.spend(1)
    G.mountain.staffHit()
  })
}
function gong(): void {
  // The spot is taken now, so the noise spreads from where the cat began, even if it has moved by
  // the time the callback runs.
  const { x, y } = G.player
  G.player.startAction('work', 0.4, () => {
    G.inv.spend(2)
    G.audio.sfx('bell')
    G.camera.shake(0.12, 1)
    above(56, '咣——')
    G.mountain.scare(x, y, 320, 'gong')
  })
}
function whistle(): void {
  const { x, y } = G.player
  G.player.startAction('groom', 0.36, () => {
    G.audio.sfx('chime')
    above(56, '嘘——')
    G.mountain.scare(x, y, 220, 'whistle')
  })
}

/** A medicine is used up only where it has something to cure. */
function cure(
  id: ItemId,
  ill: boolean,
  no: string,
  heal: () => void,
  [yes, seconds]: [string, number],
): void {
  if (!ill) return G.ui.toast(no, 1.4)
  G.inv.takeId(id)
  heal()
  G.audio.sfx('eat')
  G.ui.toast(yes, seconds)
  G.mountain.hudSeals()
  G.ui.hotbar()
}
function herbs(): void {
  const { status } = G.S.v116
  const heal = (): void => {
    status.poison = false
  }
  cure('detox_herbs', ails('poison'), '没中毒，用不着。', heal, ['嚼了一把解毒草药，身上的毒慢慢退了。', 2.4])
}
function ointment(): void {
  const { status } = G.S.v116
  const ill = ails('swell') || ails('sprain')
  const heal = (): void => {
    // One dose clears both ailments, even if the cat has just one of them.
    status.swell = status.sprain = -1
  }
  cure('ointment', ill, '没有红肿或扭伤。', heal, ['抹了药膏，凉凉的，不疼了。', 2])
}

function torch(): void {
  // A nest within reach of the held torch goes first; failing that, the thing ahead may still be
  // one. With no nest the torch only tells whether it is lit.
  const nest = smokable() ?? ahead()
  if (nest?.act === 'mtn_nest') return smokeNest(nest)
  const lit = G.mountain.torchLit()
  const dark = '火把先揣着。天黑了在外头拿在手上就点着。'
  G.ui.toast(lit ? '火把点着，照得见路。野兽不敢靠近。' : dark, 2)
}

const TOOLS: Partial<Record<ItemId, () => void>> = {
  // Seconds, then reach: iron and steel swing equally fast, but steel reaches 66 against 56.
  copper_machete: () => swing(0.44, 44),
  iron_machete: () => swing(0.36, 56),
  steel_machete: () => swing(0.36, 66),
  bamboo_staff: sweep,
  bronze_gong: gong,
  bamboo_whistle: whistle,
  detox_herbs: herbs,
  ointment,
  pine_torch: torch,
}
const uses = Object.entries(TOOLS).map(([id, act]): [string, Use] => [
  id,
  { plan: () => ({ ok: true, label: '' }), act },
])

export const installers = [
  installer(
    'v116_mtn',
    (u) => {
      itemUses(u, Object.fromEntries(uses))
      // Hides the label of a mountain thing other than a nest while the tool would turn to an
      // animal or a nest instead.
      u.extend(
        'hooks',
        'label',
        (prev) => (e) =>
          e.act?.startsWith('mtn_') && !e.nest && (wardsOff() || smokable()) ? null : prev(e),
      )
      // they work where the cat looks, not on a tile
      u.extend('player', 'drawCursor', (prev) => (ctx) => {
        if (!Object.hasOwn(TOOLS, G.inv.sel()?.id ?? '')) prev(ctx)
      })
    },
    5,
  ),
]
