type Part<T> = { [K in keyof T]?: T[K] extends readonly unknown[] ? T[K] : Partial<T[K]> }
/** Rows to add (a row with a known key replaces the old one whole), or a function for anything subtler. */
export type Layer<T> = Part<T> | ((tables: T) => void)

/** Lays tables over one another in order: records by key, lists one after the other, plain values replaced. */
export function mergeLayers<T extends object>(layers: readonly Layer<T>[]): T {
  const all = {} as Record<string, unknown>
  for (const layer of layers) {
    if (typeof layer === 'function') {
      layer(all as T)
      continue
    }
    for (const [name, rows] of Object.entries(layer)) {
      const old = all[name]
      all[name] = Array.isArray(old)
        ? [...old, ...(rows as unknown[])]
        : old !== null && typeof old === 'object'
          ? Object.assign(old, rows)
          : Array.isArray(rows)
            ? [...rows]
            : rows !== null && typeof rows === 'object'
              ? { ...rows }
              : rows
    }
  }
  return all as T
}
