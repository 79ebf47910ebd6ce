/** The yard's letter grid (60 x 58) and what stands on it. */
export function yardGrid(): string[] {
  const W = 60,
    H = 58,
    g = Array.from({ length: H }, () => new Array<string>(W).fill('G'))
  const box = (x0: number, y0: number, x1: number, y1: number, c: string) => {
    for (let y = y0; y <= y1; y++) for (let x = x0; x <= x1; x++) g[y]![x] = c
  }
  box(0, 0, W - 1, 1, 'F')
  box(0, H - 2, W - 1, H - 1, 'F')
  box(0, 0, 1, H - 1, 'F')
  box(W - 2, 0, W - 1, H - 1, 'F')
  for (const [x, y] of [
    [2, 2],
    [3, 2],
    [2, 3],
    [2, 11],
    [2, 12],
    [57, 2],
    [56, 2],
    [57, 3],
    [57, 12],
    [57, 13],
    [2, 30],
    [2, 31],
    [2, 55],
    [3, 55],
    [57, 55],
    [56, 55],
    [57, 40],
    [57, 41],
    [20, 2],
    [21, 2],
  ] as const)
    g[y]![x] = 'F'
  // the stream: bank, five or six tiles of water, bank, wandering slowly
  for (let y = 0; y < H; y++) {
    const upper = y <= 22,
      mid = upper ? 45.1 + 0.7 * Math.sin(y / 3.4) : 43.7 - 1.3 * Math.sin((y - 23) / 5.6),
      half = 2.15
    const a = Math.max(upper ? 43 : 41, Math.round(mid - half)),
      b = Math.min(y > 18 && y < 41 ? 46 : 47, Math.round(mid + half))
    box(a, y, b, y, 'W')
    if (y % 20 > 5) g[y]![a - 1] = 'K'
    if ((y + 8) % 23 > 4) g[y]![b + 1] = 'K'
  }
  box(12, 21, 41, 22, 'D')
  box(19, 23, 20, 23, 'D')
  box(47, 20, 59, 22, 'D')
  box(49, 19, 56, 19, 'D')
  box(51, 16, 52, 18, 'D')
  box(11, 10, 14, 13, 'P')
  box(17, 10, 21, 13, 'P')
  box(15, 10, 16, 20, 'S')
  box(42, 21, 46, 22, 'B')
  return g.map((r) => r.join(''))
}
export const cabinGrid = () =>
  [...Array(2).fill('X'.repeat(10)), ...Array(6).fill('I'.repeat(10))] as string[]

export interface Placed {
  t: string
  x: number
  y: number
  flip?: boolean
}
export function yardObjects(): Placed[] {
  const o: Placed[] = [],
    add = (t: string, ...at: [number, number][]) => {
      o.push(...at.map(([x, y]) => ({ t, x, y })))
    }
  add('house', [512, 320])
  add('mailbox', [637, 369])
  ;[861, 957, 1053, 1149, 1245].forEach((y, r) => {
    for (let i = 0; i < 9; i++) add('tea_bush', [(r % 2 ? 1562 : 1552) + 32 * i, y])
  })
  for (let i = 0; i < 16; i++) {
    const x = 40 + i * 122
    if (x < 1330 || x > 1580) add(i % 2 ? 'tree_osm' : 'tree_big', [x, 51])
    if (x < 1180 || x > 1480) add(i % 2 ? 'tree_big' : 'tree_osm', [x + 20, 1862])
  }
  for (let i = 0; i < 13; i++) {
    add(i % 2 ? 'tree_osm' : 'tree_big', [32, 150 + i * 132])
    const y = 170 + i * 132
    if (y < 600 || y > 800) add(i % 2 ? 'tree_big' : 'tree_osm', [1888, y])
  }
  add('tree_big', [230, 394])
  add('tree_osm', [848, 294], [1568, 1296])
  add('tree_peach', [352, 275], [1040, 528], [1792, 768])
  add('rock_big', [960, 400], [144, 704])
  add('rock', [1120, 960])
  add('bush', [784, 528], [1088, 832], [176, 576])
  add('bush_flower', [390, 522], [1072, 1088])
  add('bamboo0', [102, 493], [112, 832], [211, 1075], [1568, 160], [1616, 256], [1776, 378])
  add('bamboo1', [192, 912], [109, 1168], [1664, 147], [1728, 275])
  add('bamboo2', [122, 992], [192, 1248], [1760, 173], [1584, 368])
  const deb: Record<string, [number, number][]> = {
    stone: [
      [28, 34],
      [19, 24],
      [28, 37],
      [22, 37],
      [17, 34],
      [23, 30],
      [22, 32],
      [19, 39],
      [29, 34],
    ],
    twig: [
      [27, 33],
      [26, 26],
      [12, 31],
      [29, 36],
      [26, 38],
      [22, 24],
      [11, 30],
      [12, 37],
    ],
    weed0: [
      [26, 27],
      [28, 24],
      [18, 31],
      [21, 32],
      [12, 24],
      [10, 26],
      [22, 31],
      [14, 39],
      [27, 26],
      [20, 35],
      [18, 33],
      [29, 26],
      [10, 34],
      [11, 34],
      [28, 39],
      [15, 26],
      [14, 32],
    ],
    weed1: [
      [16, 28],
      [16, 29],
      [24, 28],
      [29, 31],
      [29, 35],
      [26, 34],
      [20, 28],
      [19, 25],
      [16, 27],
      [17, 33],
      [18, 29],
      [29, 39],
      [16, 31],
      [13, 36],
      [13, 30],
      [29, 30],
      [10, 39],
    ],
    weed2: [
      [24, 33],
      [15, 31],
      [14, 35],
      [17, 37],
      [21, 24],
    ],
  }
  for (const [t, at] of Object.entries(deb))
    add(t, ...at.map(([x, y]): [number, number] => [x * 32 + 16, y * 32 + 28]))
  return o
}
export const PRE_TILLED: [number, number][] = [11, 12, 13, 14].flatMap((x) =>
  [25, 26, 27].map((y): [number, number] => [x, y]),
)
