import { DATA } from '../../data'
import { G } from '../../game'
import { clock } from '../time/now'
import { random } from '../random'
import { installer } from '../units'

export interface Camera {
  /** World position of the view's top left corner. */
  x: number
  y: number
  lx: number
  ly: number
  shT: number
  shA: number
  /** Shake: added to x, y only for drawing the world. */
  ox: number
  oy: number
  target: () => [x: number, y: number]
  update: (dt: number) => void
  /** Jumps to the cat; call it after loading a map or placing the cat somewhere new. */
  snap: () => void
  shake: (seconds: number, amplitude: number) => void
  /** Shows another place for some seconds, or until the cat walks, then glides back. */
  look: (x: number, y: number, seconds: number) => void
}

const TILE = 32
/** Within this many pixels of its target the camera sticks to it; farther off it glides. */
const LOCK = 10
const GLIDE = 12
/** How long the way back from another place takes. */
const BACK = 900
/** From the cat's foot point to its body. */
const BODY = 20

export function makeCamera(): Camera {
  /** Tops of the hotbar block and of the hotbar, in logical pixels; reading them lays out the page. */
  const hotbar = { block: 0, bar: 0, scale: 0, at: 0 }
  /** Another place to show; `until` is when the way back begins. */
  let shown: { x: number; y: number; until: number; map: unknown } | null = null
  const middle = (): readonly [x: number, y: number] => {
    const { player } = G
    if (shown?.map !== G.world.map) shown = null
    if (!shown) return [player.x, player.y]
    const now = clock.tick()
    if (player.speedNow > 0) shown.until = Math.min(shown.until, now)
    const f = G.util.clamp(1 - (now - shown.until) / BACK, 0, 1)
    if (!f) shown = null
    const share = f * f * (3 - 2 * f)
    const { x, y } = shown ?? player
    return [player.x + (x - player.x) * share, player.y + (y - player.y) * share]
  }
  const readHotbar = (): void => {
    const { scale, h } = G.view
    if (hotbar.scale === scale && clock.tick() - hotbar.at < 400) return
    const top = (id: string): number => {
      const box =
        typeof document === 'undefined' ? undefined : document.getElementById(id)?.getBoundingClientRect()
      return box?.height ? box.top / scale : h
    }
    Object.assign(hotbar, { block: top('hotbar-wrap'), bar: top('hotbar'), scale, at: clock.tick() })
  }

  const camera: Camera = {
    x: 0,
    y: 0,
    lx: 0,
    ly: 0,
    shT: 0,
    shA: 0,
    ox: 0,
    oy: 0,
    shake(seconds, amplitude) {
      camera.shT = Math.max(camera.shT, seconds)
      camera.shA = amplitude
    },
    look(x, y, seconds) {
      shown = { x, y, until: clock.tick() + 1000 * seconds, map: G.world.map }
    },
    target() {
      const { view } = G
      const map = G.world.map
      if (!map) return [camera.x, camera.y]
      readHotbar()
      const mw = map.w * TILE
      const mh = map.h * TILE
      const playH = Math.max(120, Math.min(view.h, hotbar.block - 12))
      const [x, y] = middle()
      const tx = x + camera.lx - view.w / 2
      const ty = y + camera.ly - BODY - playH * DATA.cfg.cameraAnchorY
      const { clamp } = G.util
      return [
        mw <= view.w ? (mw - view.w) / 2 : clamp(tx, 0, mw - view.w),
        // A small room stands on the hotbar, with the spare space above its roof.
        !map.outdoor && mh <= hotbar.bar
          ? mh - hotbar.bar
          : mh <= playH
            ? (mh - playH) / 2
            : clamp(ty, 0, mh - playH),
      ]
    },
    snap() {
      camera.lx = camera.ly = 0
      ;[camera.x, camera.y] = camera.target()
    },
    update(dt) {
      if (camera.shT > 0) {
        camera.shT -= dt
        camera.ox = random() < 0.5 ? -camera.shA : camera.shA
        camera.oy = (random() < 0.5 ? -camera.shA : camera.shA) / 2
      } else camera.ox = camera.oy = 0
      // Aim at the cat's whole pixel: it then keeps its place on the screen while it walks.
      camera.lx = Math.round(G.player.x) - G.player.x
      camera.ly = Math.round(G.player.y) - G.player.y
      const [tx, ty] = camera.target()
      if (Math.abs(tx - camera.x) <= LOCK && Math.abs(ty - camera.y) <= LOCK) {
        camera.x = tx
        camera.y = ty
      } else {
        camera.x = G.util.damp(camera.x, tx, GLIDE, dt)
        camera.y = G.util.damp(camera.y, ty, GLIDE, dt)
      }
    },
  }
  return camera
}

export const installers = [
  installer(
    'main',
    () => {
      G.camera = makeCamera()
    },
    1,
  ),
]
