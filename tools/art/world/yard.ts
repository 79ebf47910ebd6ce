/** The yard's letter grid (60 x 58). */
export function yardGrid(): string[] {
  const W = 60,
    H = 58,
    g = Array.from({ length: H }, () => new Array<string>(W).fill('G'))
  // Both corners are included, and a later box overwrites an earlier one, so the order of the
  // calls below matters.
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
    // The limits keep the wandering water within fixed columns: in row 0 it runs from 43 to 47, in
    // row 23 from 42 to 46.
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
  // Must follow the stream: these five tiles replace its water, x 43 to 46 in both rows, and close
  // the gap between the paths ending at 41 and starting at 47.
  box(42, 21, 46, 22, 'B')
  return g.map((r) => r.join(''))
}
export const cabinGrid = () =>
  [...Array(2).fill('X'.repeat(10)), ...Array(6).fill('I'.repeat(10))] as string[]
