/** Corners of the game's maps put together from built pictures, by day and at dusk: values and sizes are judged here. */
import { type Canvas, createCanvas } from '@napi-rs/canvas'
import { farm } from '../../src/data/maps/farm'
import { yunxi } from '../../src/data/maps/yunxi'
import { builtCat, builtFiles, builtPicture, builtSprites, fileOf } from './built'
import type { Sprite } from './kit/sprite'
import { paintGround } from './kit/ground/ground'
import { compose, dusk, type Light, type Placed } from './scene'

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

const MAPS = { farm, yunxi }

/** What players build and clear in the yard, to see it with the rest. */
const YARD_WORK: Placed[] = [
  { t: 'f_granary1', x: 700, y: 367 },
  { t: 'v18_stove_f1', x: 800, y: 350 },
  { t: 'f_jiegao_apron', x: 824, y: 452 },
  { t: 'f_jiegao', x: 824, y: 452 },
  { t: 'woodrack', x: 355, y: 340 },
  { t: 'f_woodbench', x: 912, y: 362 },
  { t: 'f_compost1', x: 400, y: 500 },
  { t: 'lantern', x: 454, y: 653 },
  { t: 'lantern', x: 570, y: 653 },
  ...[0, 1, 2, 3, 4].map((i) => ({ t: 'fence_h', x: 600 + i * 32, y: 560 })),
]
/** Map, upper left corner of the view, where the cat stands. */
const VIEWS: Record<
  string,
  readonly [map: keyof typeof MAPS, at: [number, number], cat: [number, number], more?: Placed[]]
> = {
  cabin: ['farm', [300, 130], [520, 440]],
  yard: ['farm', [320, 230], [640, 500], YARD_WORK],
  stream: ['farm', [1010, 440], [1280, 690]],
  courtyard: ['yunxi', [120, 150], [330, 480]],
  tea_stall: ['yunxi', [760, 620], [960, 950]],
  square: ['yunxi', [1400, 500], [1600, 780]],
  mill: ['yunxi', [1760, 1250], [2060, 1590]],
}
/** The cat stands in every scene, for its size and to see whether it stands out. */
export async function scenes(): Promise<Record<string, Canvas>> {
  const all = await builtSprites(),
    files = builtFiles(),
    grounds: Record<string, Canvas> = {},
    out: Record<string, Canvas> = {}
  const cat = (await builtCat('idle_down')).canvas()
  for (const [name, [id, at, [x, y], more = []]] of Object.entries(VIEWS)) {
    const { ground, types, objects, debris } = MAPS[id],
      file = fileOf(ground)
    grounds[id] ??= (files.includes(file) ? await builtPicture(file) : paintGround(types)).canvas()
    const litter = debris.map(({ t, tx, ty }) => ({ t, x: tx * 32 + 16, y: ty * 32 + 28 })),
      near = [...objects, ...litter, ...more].filter(
        (o) =>
          o.t !== 'blk' &&
          o.x > at[0] - 200 &&
          o.x < at[0] + VIEW[0] + 200 &&
          o.y > at[1] - 50 &&
          o.y < at[1] + VIEW[1] + 200,
      ),
      you = { y, draw: (g: any) => g.drawImage(cat, x - 20, y - 45) },
      day = compose(grounds[id], at, ...VIEW, near, all, undefined, [you])
    out[name] = day
    out[`${name}_dusk`] = dusk(day, lamps(near, all, at))
  }
  return out
}

export function enlarge(picture: Canvas, zoom: number): Canvas {
  const big = createCanvas(picture.width * zoom, picture.height * zoom),
    g = big.getContext('2d')
  g.imageSmoothingEnabled = false
  g.drawImage(picture, 0, 0, big.width, big.height)
  return big
}
