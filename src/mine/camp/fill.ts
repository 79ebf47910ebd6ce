import { G } from '../../game'
import type { Put } from '../life/build'

const FULL = 40

/** The crate and the ore rack, as full as the shared crate is when the floor is built. */
export function putCrates(
  put: Put,
  crate: readonly [x: number, y: number],
  rack: readonly [x: number, y: number],
): void {
  const n = G.mine.stashCount()
  const level = n >= FULL ? 2 : n > 0 ? 1 : 0
  put(`crate_${['empty', 'tarp', 'full'][level]}`, ...crate, { act: 'm7_crate', box: [-18, -10, 18, 0] })
  put(`orerack_${level}`, ...rack, { act: 'm7_crate', box: [-38, -12, 38, 0] })
}

/** Builds the floor anew around the cat, after something was put up on it. */
export function rebuildFloor(x = G.player.x, y = G.player.y): void {
  G.mine.buildMap(G.mine.floor)
  G.world.load('mine')
  G.player.place(x, y, 'down')
  G.camera.snap()
  G.ui.hotbar()
  G.ui.hud()
}
