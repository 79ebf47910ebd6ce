import type { Dir, Point } from '../types'

type Clip = Partial<Record<Dir, readonly number[]>>

const COLUMNS = 16
const cells = (from: number, n: number): number[] => Array.from({ length: n }, (_, i) => from + i)
/** One run of n cells for each facing, one after the other. */
const clip = (from: number, n: number, ...dirs: Dir[]): Clip =>
  Object.fromEntries(dirs.map((dir, i) => [dir, cells(from + i * n, n)]))

/** Which cells of the cat's picture make up which animation. Features may add animations, with all four facings. */
export const CAT_SHEET = {
  picture: 'assets/characters/cat/cat.webp',
  frameW: 40,
  frameH: 48,
  foot: [20, 45] as Point,
  frames: cells(0, 229).map((k): Point => [40 * (k % COLUMNS), 48 * Math.floor(k / COLUMNS)]),
  anims: {
    fish: clip(0, 4, 'down', 'right', 'left', 'up'),
    groom: clip(16, 6, 'down', 'right', 'left'),
    hop: clip(34, 6, 'down', 'right', 'left', 'up'),
    idle: clip(58, 6, 'down', 'right', 'left', 'up'),
    run: clip(82, 8, 'down', 'right', 'left', 'up'),
    sit: clip(114, 4, 'down', 'right', 'left'),
    sleep: { ...clip(126, 4, 'right', 'left'), down: cells(126, 4) },
    stretch: clip(134, 6, 'right', 'left'),
    walk: clip(146, 8, 'down', 'right', 'left', 'up'),
    water: clip(178, 6, 'down', 'right', 'left', 'up'),
    work: clip(202, 6, 'down', 'right', 'left', 'up'),
  } as Record<string, Clip>,
  /** Closed eyes for the idle blink. */
  extras: { idleBlink: { down: 226, right: 227, left: 228 } as Partial<Record<Dir, number>> },
}
