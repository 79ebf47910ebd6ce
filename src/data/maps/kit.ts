import type { Box, MapDef, MapObject, Point } from '../types'

const within = (boxes: readonly Box[], x: number, y: number): boolean =>
  boxes.some(([x0, y0, x1, y1]) => x >= x0 && x < x1 && y >= y0 && y < y1)

/**
 * The flag rows that belong to rows of terrain letters: water fills W, woodland, hills and walls are solid, and so
 * is all water. `wet` names tiles of other letters that are water all the same, `dry` those of W that aren't.
 */
export function terrain(
  types: string[],
  wet: readonly Box[] = [],
  dry: readonly Box[] = [],
): Pick<MapDef, 'w' | 'h' | 'types' | 'solid' | 'water'> {
  const rows = (test: (letter: string, x: number, y: number) => boolean): string[] =>
    types.map((row, y) => Array.from(row, (letter, x) => (test(letter, x, y) ? '1' : '0')).join(''))
  const isWater = (letter: string, x: number, y: number): boolean =>
    letter === 'W' ? !within(dry, x, y) : within(wet, x, y)
  return {
    w: types[0]!.length,
    h: types.length,
    types,
    water: rows(isWater),
    solid: rows((letter, x, y) => 'FMX'.includes(letter) || isWater(letter, x, y)),
  }
}

/** The same thing at many foot points. */
export const each = (t: string, at: readonly Point[], more: Partial<MapObject> = {}): MapObject[] =>
  at.map(([x, y]) => ({ t, x, y, ...more }))

/** `n` of them, one every `dx`, `dy` pixels. */
export const row = (t: string, x: number, y: number, n: number, dx = 32, dy = 0): MapObject[] =>
  Array.from({ length: n }, (_, i) => ({ t, x: x + i * dx, y: y + i * dy }))
