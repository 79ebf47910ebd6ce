/*
 * Runs a bat through its states: it hangs until the cat comes near, circles it for some seconds,
 * then flies home and hangs again. While circling it may put out a torch through `pass`.
 */
import { G } from '../../game'
import { chance, enter, rnd } from '../../world/beasts/beast'
import { tipOnce } from '../tips'
import { flees, type MineCreature, toCat, toward } from './creature'

/** Bats sleep under the roof. Startled, they circle the cat, and what they put out is its torch. */
const WAKES = 86
const NEAR = 20
const PUTS_OUT = 0.55

function wake(c: MineCreature, seconds: number): void {
  enter(c, 'fly', seconds)
  // The angle from cat to bat, so that the circling starts on the side where the bat already is.
  c.ang = Math.atan2(c.y - G.player.y, c.x - G.player.x)
}
function pass(c: MineCreature): void {
  // Set before the checks, so a pass that does nothing also costs four seconds.
  c.cd = 4
  const { holdingTorch, Q, lightNow, snd } = G.mine
  if (!holdingTorch() || Q().torchOut || lightNow().kind === 'lamp' || !chance(PUTS_OUT)) return
  Q().torchOut = true
  G.ui.floatText(G.player.x, G.player.y - 56, '扑——火把灭了')
  snd('flap')
  G.audio.sfx('fail')
  G.mine.hudSeals()
  tipOnce('batsnuff', '火把被蝙蝠扑灭了。带个火折子，就能点回来。')
}

export const BAT: Record<string, (c: MineCreature, dt: number) => void> = {
  hang: (c) => {
    if (toCat(c) >= WAKES) return
    wake(c, 7 + rnd(0, 3))
    G.mine.snd('flap')
    tipOnce('bat', '蝙蝠被惊动了。它们会扑灭火把，油灯却不怕；拿竹杖或铜锣可以把它们赶开。')
  },
  fly: (c, dt) => {
    const { x, y } = G.player
    c.ang += 2.4 * dt
    // The radius swings between 16 and 44 pixels.
    const r = 30 + 14 * Math.sin(1.7 * c.t)
    toward(c, x + Math.cos(c.ang) * r, y - 26 + Math.sin(c.ang) * r * 0.6, 78, dt)
    if (toCat(c) < NEAR && c.cd <= 0) pass(c)
    if (c.tt < 0) enter(c, 'return', 12)
  },
  return: (c, dt) => {
    const flies = toward(c, c.hx, c.hy, 60, dt)
    if (flies && c.tt >= 0 && Math.hypot(c.x - c.hx, c.y - c.hy) > 4) return
    // it has found a place to hang, at home or where the way ends
    if (c.tt < 0 || !flies) Object.assign(c, { hx: c.x, hy: c.y })
    Object.assign(c, { x: c.hx, y: c.hy, st: 'hang' })
    // A cat still within 60 pixels startles it again at once.
    if (toCat(c) < 60) wake(c, 5)
  },
  flee: (c, dt) => {
    if (flees(c, 120, dt)) enter(c, 'return', 10)
  },
}
