/*
 * Gives the mine's tools, props, lights and tea their use from the hand. The table `USES` ties an
 * item to a plan, which says whether it can be used now, and to an act; an act that can't work
 * answers with a toast. Oil and tea go through `consume`, which starts the motion before it takes
 * the item. Oil, tea and torch time are shared through the state from `mine.Q()`.
 */
import type { Plan, Use } from '../../core/declare'
import { itemUses } from '../../core/declare'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import type { ItemId } from '../../data/tables'
import { G } from '../../game'
import { inMine } from '../life/floor-now'

/** Of `mine`. */
export interface MineGear {
  /** Lights the torch again. */
  useStriker: () => true
}

/** The texts call a minute of play an hour. */
const HOUR = 60
const tell = (text: string, seconds: number): void => G.ui.toast(text, seconds)

/**
 * In the mine it swings; elsewhere it works on the mine's mouth if that lies ahead, and otherwise
 * just tells where a pick belongs.
 */
function pick(): void {
  const ahead = G.world.actAt(...G.player.sensor())
  if (inMine()) G.mine.swing()
  else if (ahead?.act === 'mtn_mine') G.hooks.act(ahead)
  else tell('镐要到矿洞里才使得上劲。', 1.6)
}
const prop =
  (name: string, iron: boolean): Use['act'] =>
  (tx, ty) => {
    if (inMine()) G.mine.placeProp(tx, ty, iron)
    else tell(`${name}要架在矿洞里。`, 1.6)
  }
function useStriker(): true {
  const Q = G.mine.Q()
  if (!Q.torchOut) tell('火折子吹一口就冒火星，火把灭了才用得上。', 2)
  else if (!G.inv.has('pine_torch')) tell('没有火把可点。火折子自己的光很小。', 2)
  else {
    G.inv.hold('pine_torch')
    // The torch stays out until the motion calls this, so the flame comes with the gesture and not
    // with the press.
    const light = (): void => {
      Q.torchOut = false
      G.mine.snd('match')
      G.ui.floatText(G.player.x, G.player.y - 56, '呼——')
    }
    G.player.startAction('match', 0.7, light, 0.5)
  }
  return true
}
/** Takes one of the item out of the bag as the cat lifts it. */
function consume(id: ItemId, seconds: number, then: () => void): void {
  G.player.startAction('groom', seconds, () => {
    // Looked for again, as the bag may have changed since the press; without the item `then`
    // doesn't run, and nothing is gained.
    if (!G.inv.has(id)) return
    G.inv.takeId(id)
    then()
    G.audio.sfx('eat')
    G.ui.hotbar()
    G.ui.hud()
  })
}
function refill(): void {
  const Q = G.mine.Q()
  const { oilMinutes } = DATA.v117.light
  if (!G.mine.hasLamp()) return tell('灯油是给油灯添的。先备一盏油灯。', 2)
  // Filling sets the oil to full instead of adding to it, so a nearly full lamp is refused: if
  // full were 100, anything above 80.
  if (Q.oil > 0.8 * oilMinutes) return tell('油灯的油还满着。', 1.4)
  consume('lamp_oil', 0.5, () => {
    Q.oil = oilMinutes
    tell('给油灯添满了油。够烧三小时。', 2)
  })
}
function lamp(): void {
  // Hours are rounded up: 61 seconds of oil are told as 2 hours.
  const { oil } = G.mine.Q()
  tell(
    oil > 0
      ? `油灯挂在腰间，油还剩 ${Math.ceil(oil / HOUR)} 小时。`
      : G.inv.has('lamp_oil')
        ? '灯里没油了，拿灯油添上（选灯油，再按一下）。'
        : '灯里没油了。',
    2.4,
  )
}
function tea(): void {
  const Q = G.mine.Q()
  // A second bowl would set the same time again, not add to it, so it is refused while the first
  // still works.
  if (Q.tea > 0) return tell('刚喝过，还管着用。', 1.4)
  consume('miasma_tea', 0.7, () => {
    Q.tea = DATA.v117.miasma.tea
    tell('喝了一碗抵瘴茶，四小时内不怕瘴气。', 2.4)
    G.mine.hudSeals()
  })
}
function torch(): void {
  const { torchMin, torchOut } = G.mine.Q()
  if (!torchOut) {
    const left = Math.max(1, Math.ceil(((DATA.v117.light.torchMinutes - torchMin) / HOUR) * 10) / 10)
    return tell(`火把点着，照得见前面几步。（还能烧 ${left} 小时）`, 2)
  }
  if (G.inv.has('fire_striker')) useStriker()
  else tell('火把灭了。有火折子才点得回来。', 2.2)
}

const READY: Plan = { ok: true, kind: 'v117', label: '' }
const anywhere = (act: Use['act']): Use => ({ plan: () => READY, act })
const USES: Partial<Record<ItemId, Use>> = {
  ...{ copper_pick: anywhere(pick), iron_pick: anywhere(pick), steel_pick: anywhere(pick) },
  mine_prop: anywhere(prop('木支护', false)),
  iron_prop: anywhere(prop('铁箍支护', true)),
  fire_striker: anywhere(useStriker),
  lamp_oil: anywhere(refill),
  oil_lamp: anywhere(lamp),
  miasma_tea: anywhere(tea),
  // outside, the mountain knows what a torch is for
  pine_torch: { plan: () => (inMine() ? READY : null), act: torch },
}

export const installers = [
  installer(
    'v117_dig',
    (u) => {
      join('mine', { useStriker })
      itemUses(u, USES as Record<string, Use>)
      // they work where the cat looks, not on a tile
      u.extend('player', 'drawCursor', (prev) => (ctx) => {
        // The earlier cursor is drawn only outside the mine, and there only when the item in hand
        // isn't in the table.
        if (!inMine() && !Object.hasOwn(USES, G.inv.sel()?.id ?? '')) prev(ctx)
      })
    },
    5,
  ),
]
