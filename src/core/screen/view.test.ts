/*
 * Checks how a window is fitted to whole device pixels, and how the camera follows, stops at edges
 * and shakes. The camera tests share `G`, filled anew before each one with a small hand-made
 * state.
 */
import { beforeEach, expect, test } from 'vitest'
import { DATA } from '../../data'
import { clean } from '../../../tests/support/clean'
import { G } from '../../game'
import { makeCamera } from './camera'
import { clock } from '../time/now'
import { util } from '../util'
import { fitView } from './view'

// The upright window starts at k = 7, from 2400 / 360, and steps down until 1080 / k is at least
// 420: 3 gives 360, 2 gives 540.
test.each([
  [2400 / 2.75, 1080 / 2.75, 2.75, 800, 360, 3],
  [1366, 768, 1, 683, 384, 2],
  [1920, 1080, 1, 640, 360, 3],
  [1080, 2400, 1, 540, 1200, 2],
])('a window of %d × %d at ratio %d', (width, height, dpr, w, h, k) => {
  expect(fitView(width, height, dpr)).toEqual({ w, h, k, dpr, scale: k / dpr })
})

beforeEach(() => {
  clock.tick = () => 0
  DATA.cfg ??= { cameraAnchorY: 0.57 } as typeof DATA.cfg
  clean({
    util,
    view: { w: 640, h: 360, scale: 2 },
    player: { x: 1000.4, y: 800.6 },
    world: { map: { w: 60, h: 50, outdoor: true } },
  })
  G.camera = makeCamera()
})

test('camera and walking cat move together, by whole pixels', () => {
  const { camera, player } = G
  camera.snap()
  camera.update(1 / 60)
  const place = (): number[] => [Math.round(player.x) - camera.x, Math.round(player.y) - camera.y]
  const before = place()
  for (let i = 0; i < 30; i++) {
    player.x += 2.7
    player.y -= 1.3
    camera.update(1 / 60)
    expect(place()).toEqual(before)
  }
})

test('a far jump is crossed softly; the map’s edges are never passed; small maps stand in the middle', () => {
  const { camera, player, world } = G
  camera.snap()
  const from = camera.x
  player.x += 100
  camera.update(1 / 60)
  // One frame crosses about 18 of the 100 pixels.
  expect((camera.x - from) / 100).toBeCloseTo(1 - Math.exp(-0.2), 2)
  Object.assign(player, { x: 0, y: 5000 })
  // Outdoors the view may reach 12 pixels below the map: 1252 + 360 = 1612, against 1600.
  expect(camera.target()).toEqual([0, 50 * 32 - (360 - 12)])
  Object.assign(world.map!, { w: 10, h: 6, outdoor: false })
  // Across, 320 pixels are centred in 640; down, the map's lower edge meets the view's.
  expect(camera.target()).toEqual([(320 - 640) / 2, 6 * 32 - 360])
})

test('the longer shake lasts, the newer strength counts', () => {
  const { camera } = G
  camera.shake(0.3, 4)
  camera.update(0.1)
  camera.shake(0.1, 2)
  expect(camera.shT).toBeCloseTo(0.2)
  camera.update(0.1)
  expect([Math.abs(camera.ox), Math.abs(camera.oy)]).toEqual([2, 1])
})
