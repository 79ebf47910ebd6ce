/*
 * Turns taps and keys into tiles while a piece is being placed, and lights the tiles that can take
 * it. Both ways end in `placeOn`, which checks the tile itself. Everything here gives way when
 * nothing is being placed, or a panel or a change of room is in progress.
 */
import { inHand } from '../../core/input/button-words'
import { installer } from '../../core/units'
import { G } from '../../game'
import { placeOn, placing, roomHere, tileAhead, tileFree } from './placing'

/** The lit tiles of a room while a piece looks for its place, and the tap on one. */

const ready = (): boolean => placing() && !!roomHere() && !G.ui.blocking() && !G.transition.busy

function tap(e: PointerEvent): void {
  // Presses on anything but the game's canvas, such as the bar's button, go on as usual.
  if (!ready() || (e.target as Element).id !== 'game') return
  e.preventDefault()
  e.stopImmediatePropagation()
  // Other mouse buttons place nothing, but are still kept from the rest of the game.
  if (e.button) return
  // From screen to world, then to tiles of 32: a press at 500 with scale 2 and the camera at 20
  // gives 270, which is column 8.
  const { camera, view } = G
  placeOn(
    Math.floor((e.clientX / view.scale + camera.x) / 32),
    Math.floor((e.clientY / view.scale + camera.y) / 32),
  )
}

function keys(): boolean {
  const { pressed } = G.input
  const hit = (...names: string[]): boolean => {
    // Each matching key is cleared, so the same press can't act a second time.
    const found = names.filter((name) => pressed[name])
    for (const name of found) pressed[name] = false
    return found.length > 0
  }
  // here a gamepad's B leaves, as on any screen
  if (hit('Escape', ...inHand([], [], ['Shift']))) G.furnisher.stopPlace()
  else if (hit('e', 'j', 'f', ' ', 'Enter')) placeOn(...tileAhead())
  else return false
  return true
}

export const installers = [
  installer(
    'v181_build',
    (u) => {
      // Listens in the capture phase, to get the press before the canvas's own handlers.
      if (typeof window !== 'undefined') window.addEventListener('pointerdown', tap, true)
      u.extend('ui', 'keys', (prev) => () => {
        if (!ready() || !keys()) prev()
      })
      u.extend('world', 'draw', (prev) => (ctx, cam, vw, vh) => {
        prev(ctx, cam, vw, vh)
        const room = placing() && roomHere()
        if (!room) return
        const [x0, y0, x1, y1] = room.tiles
        ctx.save()
        ctx.translate(-Math.round(cam.x), -Math.round(cam.y))
        ctx.fillStyle = 'rgba(255,246,214,0.22)'
        ctx.strokeStyle = 'rgba(150,74,52,0.6)'
        ctx.lineWidth = 1
        for (let ty = y0; ty < y1; ty++)
          for (let tx = x0; tx < x1; tx++) {
            // Asked at each drawing, so tiles go dark and light up as the cat walks about.
            if (!tileFree(tx, ty)) continue
            ctx.fillRect(tx * 32 + 2, ty * 32 + 2, 28, 28)
            ctx.strokeRect(tx * 32 + 2.5, ty * 32 + 2.5, 27, 27)
          }
        const [ax, ay] = tileAhead()
        // The tile that the keys would take is lit more strongly; with touch there are no keys to
        // guide.
        if (!G.input.touch && tileFree(ax, ay)) {
          ctx.fillStyle = 'rgba(255,246,214,0.6)'
          ctx.fillRect(ax * 32 + 2, ay * 32 + 2, 28, 28)
        }
        ctx.restore()
      })
    },
    1,
  ),
]
