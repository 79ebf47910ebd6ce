/** Corners of the world put together from built pictures, by day and at dusk: values and sizes are judged here. */
import { type Canvas, createCanvas } from '@napi-rs/canvas'
import { builtCat, builtPicture, builtSprites } from './built'
import type { Sprite } from './kit/sprite'
import { paintGround } from './world/ground'
import { compose, dusk, type Light } from './world/scene'
import { mockGrid, mockObjects, villageGrid, villageObjects } from './world/samples'
import { type Placed, yardObjects } from './world/yard'

const VIEW = [640, 360] as const

/** Lamps of the things in view; `drop` is how far below each its light meets the ground. */
function lamps(list: readonly Placed[], all: Record<string, Sprite>, [x, y]: readonly number[]): Light[] {
  return list.flatMap((thing) =>
    (all[thing.t]?.light ?? []).map(([dx, dy]) => ({
      x: thing.x + dx - x!,
      y: thing.y + dy - y!,
      r: 62,
      drop: Math.min(58, -dy),
    })),
  )
}

/** The cat stands in every scene, for its size and to see whether it stands out. */
export async function scenes(): Promise<Record<string, Canvas>> {
  const all = await builtSprites(),
    out: Record<string, Canvas> = {}
  const cat = (await builtCat('idle_down')).canvas()
  const show = (
    name: string,
    ground: Canvas,
    at: [number, number],
    things: Placed[],
    [x, y]: [number, number],
  ) => {
    const you = { y, draw: (g: any) => g.drawImage(cat, x - 20, y - 45) }
    const day = compose(ground, at, ...VIEW, things, all, undefined, [you])
    out[name] = day
    out[`${name}_dusk`] = dusk(day, lamps(things, all, at))
  }
  show('cabin', paintGround(mockGrid).canvas(), [50, 66], mockObjects, [240, 330])
  show('village', paintGround(villageGrid).canvas(), [40, 60], villageObjects, [250, 320])
  const farm = await builtPicture('maps/farm_ground.webp')
  show('stream', farm.canvas(), [1010, 440], yardObjects(), [1280, 690])
  return out
}

export function enlarge(picture: Canvas, zoom: number): Canvas {
  const big = createCanvas(picture.width * zoom, picture.height * zoom),
    g = big.getContext('2d')
  g.imageSmoothingEnabled = false
  g.drawImage(picture, 0, 0, big.width, big.height)
  return big
}
