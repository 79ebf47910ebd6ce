import type { Picture } from '../../core/core.types'
import type { Rect } from '../../core/util'
import type { MapDef } from '../../data/types'
import { guard } from '../../core/guard'
import { bendPaths } from './ground-warp'
import { Letters } from './letters'
import { paintPatches, type Patch, type Thing } from './meadow.patches'
import { BLOCK, tintByGround, tintByLetters } from './meadow.tint'
import { addTufts } from './meadow.tufts'
import { free, fromPixels, readPixels, surface } from './surfaces'

/** Everything the yard's pictures are made from; plain data, so that another thread can do it. */
export interface YardPlan {
  ground: Picture
  /** The painted meadow, when there is one. */
  meadow: Picture | null
  map: Pick<MapDef, 'w' | 'h' | 'types' | 'water'>
  owned: Rect
  things: Thing[]
}
export interface BakedYard {
  ground: Picture
  meadow: Picture | null
  patches: Patch[]
}

/** A part that fails is named and left out; the yard then shows what was painted. */
function attempt<T>(name: string, make: () => T, otherwise: () => T): T {
  let made: T
  const whole = guard(name, () => {
    made = make()
  })
  return whole ? made! : otherwise()
}

/** A piece of road from the painted ground, to fill bare patches with. */
function earthOf(ground: Picture, letters: Letters): HTMLCanvasElement | null {
  const { w, h } = letters.map
  const road = (tx: number, ty: number): boolean =>
    [0, 1, 2].every((dy) => [0, 1, 2].every((dx) => letters.tile(tx + dx, ty + dy) === 'D'))
  for (let ty = 2; ty <= h - 5; ty++)
    for (let tx = 2; tx <= w - 5; tx++) {
      if (!road(tx, ty)) continue
      const [cv, ctx] = surface(64, 64)
      ctx.drawImage(ground, tx * 32 + 16, ty * 32 + 16, 64, 64, 0, 0, 64, 64)
      return cv
    }
  return null
}

function bakeMeadow(plan: YardPlan, ground: Picture, painted: Picture): Omit<BakedYard, 'ground'> {
  const { map, things, owned } = plan
  const letters = new Letters(map)
  const [w, h] = [map.w * 32, map.h * 32]
  const [cv, ctx] = surface(w, h)
  ctx.imageSmoothingEnabled = false

  const [bw, bh] = [w / BLOCK, h / BLOCK]
  const tint = attempt(
    'tint',
    () => tintByGround(readPixels(ground, bw, bh), bw, bh, letters),
    () => tintByLetters(bw, bh, letters),
  )
  const glass = fromPixels(tint, bw, bh)
  ctx.drawImage(glass, 0, 0, w, h)
  free(glass)

  const grass = attempt<Picture>(
    'tufts',
    () => {
      const pixels = readPixels(painted)
      const boxes = things.flatMap((e) => (e.rect ? [e.rect] : []))
      addTufts({ pixels, w: painted.width, h: painted.height, letters, water: map.water, owned, boxes })
      return fromPixels(pixels, painted.width, painted.height)
    },
    () => painted,
  )
  ctx.drawImage(grass, 0, 0)

  const earth = earthOf(ground, letters)
  const patches = paintPatches(
    ctx,
    letters,
    things,
    (earth && ctx.createPattern(earth, 'repeat')) || '#c4a27c',
  )
  return { meadow: cv, patches }
}

/** Bends the edges of the painted paths and dresses the meadow. Takes a second or so on a phone. */
export function bakeYard(plan: YardPlan): BakedYard {
  const { width: w, height: h } = plan.ground
  const ground = attempt<Picture>(
    'warp',
    () => fromPixels(bendPaths(readPixels(plan.ground), w, h, plan.map.types), w, h),
    () => plan.ground,
  )
  const none = { meadow: plan.meadow, patches: [] }
  const { meadow } = plan
  return {
    ground,
    ...(meadow
      ? attempt(
          'terrain',
          () => bakeMeadow(plan, ground, meadow),
          () => none,
        )
      : none),
  }
}
