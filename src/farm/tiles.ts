import { G } from '../game'

const SIDE = 64
const KEYS: string[] = new Array(SIDE * SIDE)
/** A tile's key; kept for the yard's tiles, since drawing asks for hundreds of them a frame. */
export const tileKey = (tx: number, ty: number): string =>
  tx >= 0 && ty >= 0 && tx < SIDE && ty < SIDE ? (KEYS[ty * SIDE + tx] ??= `${tx},${ty}`) : `${tx},${ty}`

export const tileOf = (key: string): [tx: number, ty: number] => {
  const comma = key.indexOf(',')
  return [Number(key.slice(0, comma)), Number(key.slice(comma + 1))]
}

/** A running day count, for ages and once-a-day notes. */
export const absDay = (): number => (G.S.year - 1) * 112 + G.S.season * 28 + G.S.day

/** The count by which orchard and grove remember their days: never compare it with another. */
export const treeDay = (): number => G.S.year * 112 + G.S.season * 28 + G.S.day

/** Calendar days from a stored day key to today, across seasons and years. */
export function daysSince(key: number): number {
  const year = Math.floor(key / 1000)
  const season = Math.floor(key / 100) % 10
  return absDay() - ((year - 1) * 112 + season * 28 + (key % 100))
}
