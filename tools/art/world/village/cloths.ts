import { pic, Picture } from '../../kit/picture'
import { hungCloth, pole } from '../../kit/vessels'

/** Cloths over a pole between two bamboo trestles; `lean` lets the wind into them. */
const CLOTHS: readonly ((p: Picture) => void)[] = [
  (p) =>
    hungCloth(
      p,
      14,
      7,
      20,
      36,
      'blue',
      2.6,
      (i, j) => (j > 3 && i % 6 === 2 && j % 6 === 3 ? ['rice', 4] : undefined),
      1,
    ),
  (p) => hungCloth(p, 37, 7, 22, 32, 'rice', 4, (_, j) => (j % 9 === 7 ? ['blue', 3] : undefined), 2),
  (p) => hungCloth(p, 62, 7, 19, 38, 'red', 2.9, (_, j) => (j > 30 && j < 34 ? ['straw', 4] : undefined), 4),
]
export const clothRack = (count: number, lean?: (row: number) => number) =>
  pic(96, 56, (p) => {
    for (const x of [5, 87]) {
      pole(p, x - 3, 55, x + 1, 2, 3, 'bamboo', 2.8)
      pole(p, x + 6, 55, x + 1, 2, 3, 'bamboo', 3.8)
    }
    pole(p, 2, 7, 93, 7, 3, 'bamboo', 3.8)
    const cloth = new Picture(96, 56)
    for (const hang of CLOTHS.slice(0, count)) hang(cloth)
    for (let y = 0; y < 56; y++) {
      const by = Math.round(lean?.(y - 7) ?? 0),
        up = lean ? Math.round((Math.max(0, y - 20) / 25) * 3) : 0
      for (let x = 0; x < 96; x++) if (cloth.has(x, y)) p.put(x + by, y - up, cloth.get(x, y))
    }
  })
