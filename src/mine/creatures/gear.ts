/*
 * Gives carried items a use that drives creatures off underground. Each act only starts a timed
 * player action; the cost, sound and shooing sit in its callback. The table's ids and acts are
 * paired with a plan that answers null outside the mine, then handed to itemUses.
 */
import { itemUses, type Use } from '../../core/declare'
import { installer } from '../../core/units'
import { G } from '../../game'
import { enter } from '../../world/beasts/beast'
import { inMine } from '../life/floor-now'

/** What drives creatures off below; above ground the mountain has its own ways. */
const above = (text: string): void => G.ui.floatText(G.player.x, G.player.y - 56, text)

function strike(range: number): boolean {
  G.inv.spend(1)
  G.mine.snd('thud')
  // The point is already spent by now, so a swing at nothing costs as much; the count decides only
  // the text.
  const ran = G.mine.shoo(range, false, true) > 0
  if (ran) above('赶走了')
  return ran
}
const machete = (seconds: number, range: number) => () =>
  G.player.startAction('chop', seconds, () => void strike(range))

/** Snakes feel the staff on the ground. */
const FELT = 90
const staff = (): void =>
  G.player.startAction('staff', 0.42, () => {
    strike(64)
    const { x, y } = G.player
    // This goes beyond the 64 given to strike: an idle snake 80 away still flees, one at 90
    // doesn't.
    for (const c of G.mine.cr)
      if (c.k === 'snake' && c.st === 'idle' && Math.hypot(c.x - x, c.y - y) < FELT) enter(c, 'flee', 3)
  })
const gong = (): void =>
  G.player.startAction('work', 0.4, () => {
    G.inv.spend(2)
    G.audio.sfx('bell')
    G.camera.shake(0.12, 1)
    above('咣——')
    G.mine.shoo(320, true)
    G.mine.collapseShock()
  })
const whistle = (): void =>
  G.player.startAction('groom', 0.36, () => {
    G.audio.sfx('chime')
    above('嘘——')
    G.mine.shoo(220)
  })

const GEAR = {
  copper_machete: machete(0.44, 46),
  iron_machete: machete(0.36, 56),
  steel_machete: machete(0.36, 66),
  ...{ bamboo_staff: staff, bronze_gong: gong, bamboo_whistle: whistle },
}
const uses = Object.entries(GEAR).map(([id, act]): [string, Use] => [
  id,
  { plan: () => (inMine() ? { ok: true, label: '' } : null), act },
])

export const installers = [installer('v117_hazard', (u) => itemUses(u, Object.fromEntries(uses)), 3)]
