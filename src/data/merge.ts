type Rows<T> = { [K in keyof T]?: T[K] extends readonly unknown[] ? T[K] : Partial<T[K]> }
/** Rows to add, or a function that makes them from the tables so far. */
export type Layer<T> = Rows<T> | ((soFar: T) => Rows<T>)

class Change {
  constructor(readonly of: (old: unknown) => unknown) {}
}
/** For a row that takes the place of another file's: `wood: override({ … })`. */
export const override = <R>(row: R): R => new Change(() => row) as R
/** For a row that is a list and goes on: `stock: more(['lamp_oil'])`. */
export const more = <R extends readonly unknown[]>(rows: R): R =>
  new Change((old) => [...(old as R), ...rows]) as unknown as R

const isTable = (v: unknown): v is object => Object.getPrototypeOf(v ?? 0) === Object.prototype

function put(table: object, key: string, row: unknown, path: string): void {
  const known = Object.hasOwn(table, key)
  const change = row instanceof Change
  if (change && !known) throw new Error(`${path}: there is nothing to change`)
  if (!change && known) throw new Error(`${path} comes twice; a row that means it says override(…)`)
  Object.assign(table, { [key]: change ? row.of(table[key as never]) : row })
}

/** Lays tables over one another in order: records by key, lists one after the other. A key never comes twice unsaid. */
export function mergeLayers<T extends object>(layers: readonly Layer<T>[]): T {
  const all: Record<string, unknown> = {}
  for (const layer of layers)
    for (const [name, rows] of Object.entries(typeof layer === 'function' ? layer(all as T) : layer)) {
      const old = all[name]
      if (Array.isArray(rows)) all[name] = [...((old as unknown[]) ?? []), ...rows]
      else if (isTable(rows) && (isTable(old) || old === undefined)) {
        const table = (all[name] ??= {}) as object
        for (const [key, row] of Object.entries(rows)) put(table, key, row, `${name}.${key}`)
      } else put(all, name, rows, name)
    }
  return all as T
}
