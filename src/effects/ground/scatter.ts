/*
 * Strews small marks and puddles over an outdoor map, the same at every visit, and paints the
 * marks. `scatter` goes over the cells, then the trees, then the cells again for puddles, all on
 * one stream of numbers, so the order of these passes is part of the result. Marks are sorted by
 * ground piece and colour, so that a piece can be painted by itself with few changes of colour.
 * Indoors, or without ground letters, both lists stay empty.
 */
import type { Ctx } from '../../core/core.types'
import { Letters } from '../../world/ground/letters'
import type { Entity, World } from '../../world/world.types'
import { FALLEN, hueOf } from '../year/crowns'
import { type Stage, stage } from '../year/stage'

/** The ground is held in square pieces of so many pixels. */
export const SIZE = 256

/** Small things painted on the ground, by piece: for each colour the boxes that have it, four numbers each. */
export type Detail = Record<string, number[]>[]
export interface Puddle {
  x: number
  y: number
  rx: number
  ry: number
}

const PEBBLES = ['#9c988c', '#b4ae9f', '#857f73', '#c6bfae'] as const
const PEBBLE_SHADE = 'rgba(60,56,48,.35)'
const FLOWERS = ['#efe6cf', '#e7cf7a', '#e3b9bd', '#c9d9ef'] as const
/**
 * The first match wins; the last pattern fits any name, so the lookup in `litter` always finds
 * colours.
 */
const LEAVES = [
  [/peach/, ['#e7b8bb', '#d99aa0']],
  [/osm/, ['#d8b45a', '#b48f3e']],
  [/./, ['#8a7a3e', '#6f7a44', '#a0884a']],
] as const
const BLADES = ['rgba(72,98,62,.55)', 'rgba(150,170,104,.5)'] as const

/** Up, right, down, left. */
const SIDES = [
  [0, -1],
  [1, 0],
  [0, 1],
  [-1, 0],
] as const

/** The same numbers at every visit of a map; never the game's own chance. */
export function minimal(seed: number): () => number {
  // The seed must be a whole number from 1 to 2147483646: zero would give zero for ever. Results
  // lie strictly between 0 and 1. A small seed starts low: 7 gives 117649 / 2147483647, about
  // 0.00005.
  return () => (seed = (seed * 16807) % 2147483647) / 2147483647
}

/** Every draw is a step of one stream: one more or less would move everything after it. */
export function scatter(world: World): { detail: Detail; puddles: Puddle[] } {
  const map = world.map!
  const detail: Detail = []
  const puddles: Puddle[] = []
  if (!map.outdoor || !map.types?.length) return { detail, puddles }
  const draw = minimal(7 + 131 * world.id!.length)
  const pick = <T>(list: readonly T[]): T => list[Math.floor(draw() * list.length)]!
  const columns = Math.ceil((map.w * 32) / SIZE)
  // A box belongs to the piece that holds its upper left corner, even if it sticks out. On a map
  // 40 cells wide there are 5 columns, so (300, 600) goes to piece 2 * 5 + 1 = 11. Pieces without
  // marks stay undefined.
  const put = (colour: string, x: number, y: number, w: number, h: number): void => {
    const [px, py] = [Math.floor(x), Math.floor(y)]
    const piece = (detail[Math.floor(py / SIZE) * columns + Math.floor(px / SIZE)] ??= {})
    ;(piece[colour] ??= []).push(px, py, w, h)
  }
  /** A point so far along a side of a cell and so deep inside it. */
  const beside = (x: number, y: number, side: number, along: number, deep: number): [number, number] => {
    const [dx, dy] = SIDES[side]!
    return dy
      ? [x + along, dy < 0 ? y + deep : y + 32 - deep]
      : [dx < 0 ? x + deep : x + 32 - deep, y + along]
  }

  const letters = new Letters(map)
  for (let ty = 0; ty < map.h; ty++)
    for (let tx = 0; tx < map.w; tx++) {
      const own = letters.tile(tx, ty)
      const [x, y] = [32 * tx, 32 * ty]
      // The first fitting side in the order of `SIDES`, or -1, which keeps the loops below from
      // drawing any numbers.
      const sideWith = (wanted: string): number =>
        SIDES.findIndex(([dx, dy]) => wanted.includes(letters.tile(tx + dx, ty + dy)))
      if ('DPT'.includes(own)) {
        const grass = sideWith('G')
        for (let i = 0; grass >= 0 && i < 5; i++) {
          const [px, py] = beside(x, y, grass, 32 * draw(), 9 * draw())
          const colour = pick(PEBBLES)
          const size = draw() < 0.3 ? 2 : 1
          put(colour, px, py, size + 1, size)
          put(PEBBLE_SHADE, px, py + size, size + 1, 1)
        }
      }
      if (own !== 'G') continue
      const road = sideWith('DPST')
      for (let i = 0; road >= 0 && i < 7; i++) {
        const along = 32 * draw()
        // Boxes grow right and down from their corner. On the lower side the corner thus lies at
        // most 29 pixels down, and a blade 3 high ends just at the cell's edge, 32; without this
        // it could stick out.
        const far = road === 1 || road === 2 ? 1 : 0
        const [px, py] = beside(x, y, road, along, 1 + 3 * draw() + far)
        const colour = BLADES[draw() < 0.5 ? 0 : 1]
        put(colour, px, py, 1, draw() < 0.5 ? 2 : 3)
      }
      if (draw() < 0.05) {
        const px = x + 4 + 24 * draw()
        const py = y + 4 + 24 * draw()
        for (let i = 0; i < 3; i++) {
          const colour = pick(FLOWERS)
          put(colour, px + 6 * draw(), py + 4 * draw(), 1, 1)
        }
      }
    }
  // Litter draws from the shared stream, so the trees and their order also decide where the
  // puddles fall. `fallen` has streams of its own: the time of year moves nothing else.
  for (const e of world.ents) if (e.t.startsWith('tree_') && !e.deco) litter(e, letters, draw, put)
  for (const e of world.ents) if (!e.deco) fallen(e, letters, put)

  for (let ty = 1; ty < map.h - 1; ty++)
    for (let tx = 1; tx < map.w - 1; tx++)
      if ('DP'.includes(letters.tile(tx, ty)) && draw() < 0.05)
        puddles.push({
          x: 32 * tx + 6 + 20 * draw(),
          y: 32 * ty + 8 + 16 * draw(),
          rx: 6 + 8 * draw(),
          ry: 2 + 2.5 * draw(),
        })
  return { detail, puddles }
}

function litter(
  e: Entity,
  letters: Letters,
  draw: () => number,
  put: (colour: string, x: number, y: number, w: number, h: number) => void,
): void {
  const colours = LEAVES.find(([tree]) => tree.test(e.t))![1]
  const r = 0.28 * e.s.w
  for (let i = 0; i < 26; i++) {
    const angle = 2 * Math.PI * draw()
    // The root spreads the leaves evenly over the area; without it they would crowd at the trunk.
    const far = Math.sqrt(draw()) * r
    const x = e.x + Math.cos(angle) * far
    const y = e.y + 4 + Math.sin(angle) * far * 0.45
    // A negative x would land in the last piece of the row above. A leaf left out here also takes
    // no number for its colour.
    if (x < 0 || y < 0 || 'WS'.includes(letters.at(x, y))) continue
    put(colours[Math.floor(draw() * colours.length)]!, x, y, 2, 1)
  }
}

/** In autumn a tree stands in a pool of its own leaves, thick at the foot; in winter the wet rest of it. */
const THICK: Partial<Record<Stage, number>> = { turning: 0.35, turned: 1, bare: 0.4 }
function fallen(
  e: Entity,
  letters: Letters,
  put: (colour: string, x: number, y: number, w: number, h: number) => void,
): void {
  // Stages missing from `THICK` end here, as do things without a hue.
  const hue = THICK[stage()] && hueOf(e)
  if (!hue) return
  const draw = minimal(1 + Math.round(31 * e.x + 17 * e.y))
  const r = 0.5 * e.s.w
  // A tree 96 wide tries 480 leaves when turned, and 168 when turning.
  for (let i = 0; i < 5 * e.s.w * THICK[stage()]!; i++) {
    const angle = 2 * Math.PI * draw()
    // Nearer to 1 than the even 0.5, this power heaps leaves at the foot: half fall within 0.55 of
    // the radius. The 1.4 below likewise favours the first colours of the list.
    const far = draw() ** 0.85 * r
    const colour = FALLEN[hue][Math.floor(draw() ** 1.4 * FALLEN[hue].length)]!
    const x = e.x + Math.cos(angle) * far
    const y = e.y + 2 + Math.sin(angle) * far * 0.42
    if (x < 0 || y < 0 || 'WSKBM'.includes(letters.at(x, y))) continue
    put(colour, x, y, draw() < 0.7 ? 2 : 1, far < 0.5 * r && draw() < 0.3 ? 2 : 1)
  }
}

/** In world coordinates. */
export function drawDetail(ctx: Ctx, marks: Detail[number] | undefined): void {
  // A piece without marks paints nothing. Colours go down in the order they first came into the
  // piece, which decides what lies on top.
  for (const colour in marks) {
    const boxes = marks[colour]!
    ctx.fillStyle = colour
    for (let i = 0; i < boxes.length; i += 4)
      ctx.fillRect(boxes[i]!, boxes[i + 1]!, boxes[i + 2]!, boxes[i + 3]!)
  }
}
