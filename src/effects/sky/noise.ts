/**
 * Keeps the result from 0 up to a positive n, even for negative v: wrap(-3, 10) gives 7.
 */
export const wrap = (v: number, n: number): number => ((v % n) + n) % n
