/*
 * Turns a pointer that goes down and up on one tile beside the cat into putting down the thing in
 * hand. The press is kept in one variable from down to up, and only its own pointer can move, end
 * or cancel it. It is dropped when the window loses focus, the page's visibility changes or
 * placement stops being active. Events that belong to a press are swallowed; others go on to the
 * rest of the game.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import { catTile, type Press, sameTile } from './tap'
import type { Tile } from './layout'

/** A finger that slides further than this isn't tapping. */
const SLIP = 8

let press: Press | null = null

function tileUnder(e: PointerEvent): Tile {
  const { left, top } = document.getElementById('game')!.getBoundingClientRect()
  const { camera, view } = G
  const tile = (v: number): number => Math.floor(v / 32)
  // From page pixels to world pixels to tiles: with the canvas at left 0, a scale of 2 and the
  // camera at 100, a press at 300 lies at 250, in column 7.
  return [tile((e.clientX - left) / view.scale + camera.x), tile((e.clientY - top) / view.scale + camera.y)]
}
const slipped = (e: PointerEvent, { x, y, tile }: Press): boolean =>
  Math.hypot(e.clientX - x, e.clientY - y) > SLIP || !sameTile(tileUnder(e), tile)
/** Neither stick nor world hears of it. */
function swallow(e: PointerEvent): void {
  e.preventDefault()
  e.stopImmediatePropagation()
}

function down(e: PointerEvent): void {
  const { stick } = G.input
  // The finger on the stick keeps steering, even when it passes here again.
  if (e.pointerId === stick.id) return
  const on = (e.target as Element | null)?.id
  const there = on === 'game' || on === 'stick-zone'
  const tile =
    there && G.tapPlacement.active() && !(e.pointerType === 'mouse' && e.button) ? tileUnder(e) : null
  const tapped = tile && G.tapPlacement.neighbours().some((one) => sameTile(one, tile))
  if (!tapped) {
    // the other thumb begins to steer
    const steers = on === 'stick-zone' && stick.id === null
    // Any other press elsewhere calls off a waiting tap.
    if (!steers) press = null
    return
  }
  swallow(e)
  G.audio.unlock()
  G.input.aim = null
  press = {
    pointer: e.pointerId,
    item: G.inv.sel()!.id,
    slot: G.S.sel,
    tile,
    cat: catTile(),
    x: e.clientX,
    y: e.clientY,
    moved: false,
  }
}
function move(e: PointerEvent): void {
  if (e.pointerId !== press?.pointer) return
  swallow(e)
  // Once slipped, a press stays slipped, even if the finger comes back.
  press.moved ||= slipped(e, press)
}
function up(e: PointerEvent): void {
  if (!press || e.pointerId !== press.pointer) return
  swallow(e)
  const { item, slot, tile, cat, moved } = press
  const still = !moved && !slipped(e, press)
  press = null
  // The tile was picked from where the cat stood and for what it held, so a change in either since
  // the press voids the tap.
  if (still && G.S.sel === slot && G.inv.sel()?.id === item && sameTile(cat, catTile()))
    G.tapPlacement.commit(...tile)
}
function cancel(e: PointerEvent): void {
  if (e.pointerId !== press?.pointer) return
  swallow(e)
  press = null
}

export const installers = [
  installer(
    'v207_tap',
    (u) => {
      const clear = (): void => {
        press = null
      }
      join('tapPlacement', { pending: () => press, clear })
      u.extend('player', 'update', (prev) => (dt) => {
        if (G.tapPlacement.active()) G.input.aim = null
        else clear()
        prev(dt)
      })
      if (typeof document === 'undefined') return
      // before the stick, the button and the world's own surface hear of a finger
      const first = { capture: true, passive: false }
      // Listeners on the window in the capture phase run before those further in; without passive:
      // false, preventDefault would have no effect.
      window.addEventListener('pointerdown', down, first)
      window.addEventListener('pointermove', move, first)
      window.addEventListener('pointerup', up, first)
      window.addEventListener('pointercancel', cancel, first)
      window.addEventListener('blur', clear)
      document.addEventListener('visibilitychange', clear)
    },
    1,
  ),
]
