/** How much of which item. */
export type Materials = Record<string, number>
export interface BenchCraft {
  out: string
  n?: number
  need: Materials
  bench: string
  /** The lesson it takes. */
  rec?: string
}

declare module '../types' {
  interface Tables {
    crafts?: Record<string, BenchCraft>
    pcCrafts?: Record<string, BenchCraft>
  }
  interface Recipe {
    teacher?: string
  }
}
