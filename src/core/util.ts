import { random } from './random'
import { installer } from './units'
import { G } from '../game'

export type Rect = readonly [x0: number, y0: number, x1: number, y1: number]

const NUMERALS = '一二三四五六七八九十'
const two = (n: number): string => String(n).padStart(2, '0')

export const util = {
  clamp: (v: number, a: number, b: number): number => (v < a ? a : v > b ? b : v),
  lerp: (a: number, b: number, t: number): number => a + (b - a) * t,
  /** Moves a toward b by a share that depends only on rate and elapsed seconds, not on the frame rate. */
  damp: (a: number, b: number, k: number, dt: number): number => a + (b - a) * (1 - Math.exp(-k * dt)),
  rnd: (a: number, b: number): number => a + random() * (b - a),
  pick: <T>(list: readonly T[]): T => list[Math.floor(random() * list.length)] as T,
  rectHit: (a: Rect, b: Rect): boolean => a[0] < b[2] && a[2] > b[0] && a[1] < b[3] && a[3] > b[1],
  inRect: (x: number, y: number, r: Rect): boolean => x >= r[0] && x < r[2] && y >= r[1] && y < r[3],
  key: (x: number, y: number): string => `${x},${y}`,
  /**
   * A stable number in [0, 0.5) for a pair of whole numbers; places are chosen by it. The last product is a
   * floating-point one on purpose: its lost low bits are part of this hash. (The ground lattices use a pure integer
   * hash instead.)
   */
  hash: (x: number, y: number): number => {
    let h = (x * 374761393 + y * 668265263) | 0
    h = ((h ^ (h >> 13)) * 1274126177) | 0
    return ((h ^ (h >> 16)) >>> 0) / 4294967295
  },
  /** The same from 0 to 1, for looks and chances. */
  hash1: (x: number, y: number): number => 2 * util.hash(x, y),
  /** Clock text in ten-minute steps. */
  fmtTime: (min: number): string => {
    const m = Math.floor(min / 10) * 10
    return `${two(Math.floor(m / 60) % 24)}:${two(m % 60)}`
  },
  dayName: (d: number): string =>
    d <= 10
      ? `初${NUMERALS[d - 1]}`
      : d < 20
        ? `十${NUMERALS[d - 11]}`
        : d === 20
          ? '二十'
          : d < 30
            ? `廿${NUMERALS[d - 21]}`
            : '三十',
  weighted: <T>(list: readonly (readonly [T, number])[]): T => {
    let r = random() * list.reduce((sum, [, w]) => sum + w, 0)
    for (const [value, w] of list) if ((r -= w) <= 0) return value
    return list[list.length - 1]![0]
  },
  /** 1 贯 is 1000 文. */
  money: (n: number): string => {
    const all = Math.abs(Math.round(n)),
      guan = Math.floor(all / 1000),
      wen = all % 1000
    const text = guan === 0 ? `${wen} 文` : `${guan} 贯${wen ? ` ${wen} 文` : ''}`
    return Math.round(n) < 0 ? `−${text}` : text
  },
}
export type Util = typeof util

export const installers = [
  installer('core', () => {
    G.util = { ...util }
  }),
]
