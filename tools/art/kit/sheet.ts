/** Pictures packed into sheets. */
import { Picture } from './picture'

/** Equal cells side by side, `columns` to a row, as the game reads them. */
export function sheet(cells: readonly Picture[], columns: number): Picture {
  const { w, h } = cells[0]!,
    out = new Picture(w * columns, h * Math.ceil(cells.length / columns))
  cells.forEach((cell, i) => {
    out.blit(cell, (i % columns) * w, Math.floor(i / columns) * h)
  })
  return out
}

export interface Index {
  [name: string]: readonly [x: number, y: number]
}
/** Named equal cells with the place of each. `at` pins names to fixed places; the others fill the free cells in order. */
export function namedSheet(
  cells: Record<string, Picture>,
  columns: number,
  at: Index = {},
): { picture: Picture; index: Index } {
  const names = Object.keys(cells),
    { w, h } = cells[names[0]!]!,
    taken = new Set(Object.values(at).map(String)),
    index: Index = {}
  let next = 0
  const free = (): [number, number] => {
    for (;;) {
      const spot: [number, number] = [(next % columns) * w, Math.floor(next / columns) * h]
      next++
      if (!taken.has(String(spot))) return spot
    }
  }
  for (const name of names) index[name] = at[name] ?? free()
  const picture = new Picture(w * columns, h + Math.max(...Object.values(index).map(([, y]) => y)))
  for (const name of names) picture.blit(cells[name]!, ...index[name]!)
  return { picture, index }
}
