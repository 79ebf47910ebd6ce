export const wrap = (v: number, n: number): number => ((v % n) + n) % n

/** A stable number from 0 to 1 for two whole numbers; another salt gives others. */
export function salted(a: number, b: number, salt: number): number {
  let h = Math.imul(a, 374761393) + Math.imul(b, 668265263) + Math.imul(salt, 1442695041)
  h = Math.imul(h ^ (h >>> 13), 1274126177)
  return ((h ^ (h >>> 16)) >>> 0) / 4294967296
}
