/** The one source of chance. A test may seed it; play uses the platform's own. */
let source: () => number = Math.random

export const random = (): number => source()

/** A repeatable stream of numbers on [0, 1). */
export function stream(seed: number): () => number {
  let a = seed >>> 0
  return () => {
    a = (a + 0x6d2b79f5) >>> 0
    let t = Math.imul(a ^ (a >>> 15), a | 1)
    t ^= t + Math.imul(t ^ (t >>> 7), t | 61)
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296
  }
}

/** One whole number out of three, always the same. Floors of the mine and saved names of the mountain hang on it. */
export function hash3(a: number, b: number, c: number): number {
  let h = Math.imul(a, 374761393) + Math.imul(b, 668265263) + Math.imul(c, 1442695041)
  h = Math.imul(h ^ (h >>> 13), 1274126177)
  return (h ^ (h >>> 16)) >>> 0
}

/** Chance repeats itself for tests and long runs; without a seed, the platform's again. */
export function seedRandom(seed?: number): void {
  source = seed === undefined ? Math.random : stream(seed)
}
