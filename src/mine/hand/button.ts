/*
 * Decides what one press of the button does in the mine, and marks the tile it would dig. A thing
 * ahead comes first, then rock or rubble, then the item in hand, and last a meow. Outside the
 * mine, or while the interface blocks, the press goes on to the earlier handler.
 */
import { thingAhead } from '../../cat/ahead'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import type { ItemId } from '../../data/tables'
import { G } from '../../game'
import { inMine } from '../life/floor-now'

/** What the button uses where nothing else answers. */
const USED: readonly ItemId[] = [
  'copper_pick',
  'iron_pick',
  'steel_pick',
  'mine_prop',
  'fire_striker',
  'lamp_oil',
  'oil_lamp',
  'miasma_tea',
  'pine_torch',
  'copper_machete',
  'iron_machete',
  'steel_machete',
  'bamboo_staff',
  'bronze_gong',
  'bamboo_whistle',
  'detox_herbs',
  'ointment',
]

function smart(): void {
  const { inv, mine, player: P, ui } = G
  P.faceAim()
  if (P.probe()) return P.interact()
  const [tx, ty] = P.targetTile()
  if (mine.canDig(tx, ty) || mine.entAt(tx, ty, 'm7_rubble')) {
    // A pick in hand is kept, even if the bag holds a better one.
    const pick = mine.pickHeld() ?? mine.bestPick()
    // Without any pick, paws open a tile that is the only way out, so that the cat isn't shut in
    // for good.
    if (!pick && mine.canDig(tx, ty) && mine.onlyWay(tx, ty))
      return P.startAction('work', 0.5, () => mine.hit(tx, ty, 'copper_pick'))
    if (!pick) return ui.toast('没有镐，敲不动岩壁。回洞口找秦铁匠订一把。', 2.4)
    if (!mine.pickHeld()) inv.hold(pick)
    mine.swing()
    return
  }
  const held = inv.sel()?.id
  if (held && (USED.some((id) => id === held) || DATA.items[held]?.energy)) P.useTool()
  else P.meow()
}

export const installers = [
  installer(
    'v117_dig',
    (u) => {
      u.extend('player', 'smart', (prev) => () => {
        if (inMine() && !G.ui.blocking()) smart()
        else prev()
      })
      // The tile that a press would strike shows before it.
      u.extend('mine', 'tick', (prev) => (dt) => {
        prev(dt)
        const { mine, player, transition, ui } = G
        // Cleared first, so that each early return leaves no mark.
        mine.aim = null
        if ((ui.blocking() && !transition.busy) || !(mine.pickHeld() ?? mine.bestPick())) return
        // During an action a thing ahead doesn't take the mark away.
        if (player.state !== 'action' && thingAhead()) return
        const tile = player.targetTile()
        if (mine.canDig(...tile)) mine.aim = tile
      })
    },
    6,
  ),
]
