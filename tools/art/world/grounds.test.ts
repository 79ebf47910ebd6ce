/** Needs the painted pictures: `npm run art`. */
import { expect, test } from 'vitest'
import { manifest } from '../../../src/data/manifest'
import { maps } from '../../../src/data/maps'
import { farm as yard } from '../../../src/data/maps/farm'
import { tables } from '../../../src/data/tables'
import { builtPicture, fileOf } from '../built'

/**
 * Puts path and size into one string, so a failed comparison names the picture as well as the
 * numbers.
 */
const size = async (path: string) => {
  const { w, h } = await builtPicture(fileOf(path))
  return `${path} ${w} × ${h}`
}

test('grounds and sheets have the sizes that the game cuts them by', async () => {
  const { farm, v115, crops, soil } = manifest
  // Crop rows count from 0, hence the 1: a highest row of 5 means six rows and a sheet 240 pixels
  // high.
  const rows = 1 + Math.max(...Object.values(tables.crops).map(({ row }) => row))
  const wanted: [path: string, w: number, h: number][] = [
    ...Object.values(maps)
      .filter((map) => !map.terrain)
      .map((map): [string, number, number] => [map.ground, map.w * 32, map.h * 32]),
    ['assets/maps/farm_meadow.webp', yard.w * 32, yard.h * 32],
    [soil, 512, 64],
    [crops.sheet, 6 * 32, rows * 40],
    ...Object.values(farm).map(({ sheet, w, h, cols, rows }): [string, number, number] => [
      sheet,
      w * cols,
      h * rows,
    ]),
    ...Object.entries(v115.soil).map(([key, path]): [string, number, number] => [
      path,
      key.includes('puddle') ? 64 : 32,
      32,
    ]),
    [v115.mat, 32, 32],
    ['assets/characters/wildlife/bird.webp', 256, 32],
    ['assets/characters/wildlife/squirrel.webp', 256, 32],
    ...['path_upper', 'path_lower', 'forest_lower', 'scree_lower', 'water_lower', 'stone_lower'].map(
      (name): [string, number, number] => [`assets/v116/terrain/grass_${name}.webp`, 256, 256],
    ),
  ]
  // Promise.all keeps the order of wanted, so both lists line up, and one run shows every wrong
  // size together.
  expect(await Promise.all(wanted.map(([path]) => size(path)))).toEqual(
    wanted.map(([path, w, h]) => `${path} ${w} × ${h}`),
  )
})

test('the yard is told apart by colour: grass, dirt and water', async () => {
  const { w, px } = await builtPicture(fileOf(yard.ground))
  // Rough colour rules compare channels instead of exact shades, leaving room for texture: grass
  // leans to green, dirt to red over blue, water to blue.
  const kinds: Record<string, (r: number, g: number, b: number) => boolean> = {
    G: (r, g, b) => g > r + 6 && g > b + 8,
    D: (r, g, b) => r > g - 2 && r > b + 18,
    W: (r, _, b) => b > r + 6,
  }
  // Share of the pixels in a letter's tiles that have the expected colour. A letter missing from
  // the map gives 0 / 0, which is NaN and fails the comparison.
  const share = (letter: string): number => {
    let [hits, all] = [0, 0]
    yard.types.forEach((row, ty) => {
      for (let x = 0; x < w; x++) {
        if (row[x >> 5] !== letter) continue
        for (let y = ty * 32; y < ty * 32 + 32; y++) {
          // Four bytes per pixel; the fourth is not read.
          const i = (y * w + x) * 4
          all++
          if (kinds[letter]!(px[i]!, px[i + 1]!, px[i + 2]!)) hits++
        }
      }
    })
    return hits / all
  }
  // the rest is where borders wander across the tiles
  for (const letter of ['G', 'D', 'W']) expect(share(letter), letter).toBeGreaterThan(0.9)
})
