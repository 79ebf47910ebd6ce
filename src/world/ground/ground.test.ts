import { expect, test } from 'vitest'
import type { MapDef } from '../../data/types'
import { layMaterials, paintMaterials } from './terrain-bake'
import { bendPaths } from './ground-warp'
import { Letters } from './letters'
import { tintByGround } from './meadow.tint'
import { addTufts } from './meadow.tufts'

const GRASS = [100, 160, 80, 255]
const DIRT = [190, 150, 110, 255]
const paint = (w: number, h: number, at: (x: number, y: number) => number[]): Uint8ClampedArray =>
  Uint8ClampedArray.from(Array.from({ length: w * h }, (_, i) => at(i % w, Math.floor(i / w))).flat())

test('paths bend within seven pixels of their edge and nowhere else, the same every time', () => {
  const [w, h] = [96, 64]
  const straight = paint(w, h, (x) => (x < 48 ? GRASS : DIRT))
  const bent = bendPaths(straight, w, h, ['GGG', 'GGG'])
  const moved = new Set<number>()
  for (let i = 0; i < w * h; i++) if (bent[4 * i] !== straight[4 * i]) moved.add(i % w)
  expect(moved.size).toBeGreaterThan(2)
  expect(Math.min(...moved)).toBeGreaterThanOrEqual(40)
  expect(Math.max(...moved)).toBeLessThanOrEqual(55)
  expect(bendPaths(straight, w, h, ['GGG', 'GGG'])).toEqual(bent)
  expect(bendPaths(straight, w, h, ['SSS', 'SSS'])).toEqual(straight) // paving keeps its lines
})

test('only grass is tinted, and most beside paths, woods and water', () => {
  const letters = new Letters({ w: 4, h: 4, types: ['GGGG', 'GGGG', 'GGGG', 'GGGG'] })
  const tint = tintByGround(
    paint(32, 32, (x) => (x < 16 ? GRASS : DIRT)),
    32,
    32,
    letters,
  )
  const alphas = (x: number): number =>
    Array.from({ length: 32 }, (_, y) => tint[4 * (y * 32 + x) + 3]!).reduce((a, b) => a + b)
  expect(alphas(20)).toBe(0)
  expect(alphas(15)).toBeGreaterThan(alphas(8))
})

test('bare grass gets tufts cut from the painting; beds, water and things stay free', () => {
  const [w, h] = [160, 160]
  const types = ['GGGGG', 'GGGGG', 'GGDGG', 'GGGGG', 'GGGGG']
  const tuft = (x: number, y: number): boolean => y < 30 && x % 8 < 3 && y % 8 < 4
  const pixels = paint(w, h, (x, y) => (tuft(x, y) ? [40, 90, 40, 255] : [0, 0, 0, 0]))
  const ground = { w, h, letters: new Letters({ w: 5, h: 5, types }), owned: [9, 9, 9, 9] as const }
  const count = (tx: number, ty: number): number => {
    let n = 0
    for (let y = ty * 32; y < ty * 32 + 32; y++)
      for (let x = tx * 32; x < tx * 32 + 32; x++) if (pixels[4 * (y * w + x) + 3]) n++
    return n
  }
  addTufts({
    ...ground,
    pixels,
    water: ['00000', '00000', '00000', '00010', '00000'],
    boxes: [[32, 96, 64, 128]],
  })
  expect(count(2, 3)).toBeGreaterThan(0)
  expect([count(2, 2), count(1, 3), count(3, 3)]).toEqual([0, 0, 0])
})

test('turf throws its shade on the path below; a map of one material has no borders', () => {
  const sets = { grass_path: { 0: 'g', 1: 'p' } }
  const field = (...v: string[]): MapDef =>
    ({ w: 2, h: 2, terrain: { set: 'grass_path', v } }) as unknown as MapDef
  const flat = layMaterials(field('000', '000', '000'), sets)
  expect(new Set(flat)).toEqual(new Set([0]))

  const mat = layMaterials(field('000', '000', '111'), sets)
  expect(mat[0]).toBe(0)
  expect(mat[63 * 64 + 5]).toBe(1)
  const white = new Uint8ClampedArray(4 * 256 * 256).fill(200)
  const lit = paintMaterials(mat, 64, 64, [white, white, white, white, white, white])
  const edge = Array.from({ length: 64 }, (_, y) => y).find((y) => mat[y * 64 + 20] === 1)!
  const at = (y: number): number => lit[4 * (y * 64 + 20)]! / (200 * 1.05)
  const shades = [0, 1, 2, 3].map((j) => at(edge + j))
  for (const [j, shade] of [0.74, 0.82, 0.9, 0.96].entries())
    expect(Math.abs(shades[j]! - shade)).toBeLessThan(0.07)
})
