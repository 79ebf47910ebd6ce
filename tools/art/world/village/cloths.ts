import { pic, Picture } from '../../kit/picture'
import { hungCloth, pole } from '../../kit/vessels'

/** Where its second trestle stands, and each cloth begins and how wide it is. */
interface Rack {
  far: number
  hung: readonly [at: number, width: number][]
}
const LONG: Rack = {
  far: 87,
  hung: [
    [14, 20],
    [37, 22],
    [62, 19],
  ],
}
/** There is no more room between a gate and the wall of its courtyard. */
export const SHORT: Rack = {
  far: 66,
  hung: [
    [13, 15],
    [30, 17],
    [49, 14],
  ],
}

/** Cloths over a pole between two bamboo trestles; `lean` lets the wind into them. */
const CLOTHS: readonly ((p: Picture, x: number, width: number) => void)[] = [
  (p, x, width) =>
    hungCloth(
      p,
      x,
      7,
      width,
      36,
      'blue',
      2.6,
      (i, j) => (j > 3 && i % 6 === 2 && j % 6 === 3 ? ['rice', 4] : undefined),
      1,
    ),
  (p, x, width) =>
    hungCloth(p, x, 7, width, 32, 'rice', 4, (_, j) => (j % 9 === 7 ? ['blue', 3] : undefined), 2),
  (p, x, width) =>
    hungCloth(p, x, 7, width, 38, 'red', 2.9, (_, j) => (j > 30 && j < 34 ? ['straw', 4] : undefined), 4),
]
export const clothRack = (count: number, { far, hung }: Rack = LONG, lean?: (row: number) => number) =>
  pic(96, 56, (p) => {
    for (const x of [5, far]) {
      pole(p, x - 3, 55, x + 1, 2, 3, 'bamboo', 2.8)
      pole(p, x + 6, 55, x + 1, 2, 3, 'bamboo', 3.8)
    }
    pole(p, 2, 7, far + 6, 7, 3, 'bamboo', 3.8)
    const cloth = new Picture(96, 56)
    CLOTHS.slice(0, count).forEach((hang, i) => hang(cloth, ...hung[i]!))
    for (let y = 0; y < 56; y++) {
      const by = Math.round(lean?.(y - 7) ?? 0),
        up = lean ? Math.round((Math.max(0, y - 20) / 25) * 3) : 0
      for (let x = 0; x < 96; x++) if (cloth.has(x, y)) p.put(x + by, y - up, cloth.get(x, y))
    }
  })
