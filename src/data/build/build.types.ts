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
    /** Furniture: bench and materials. */
    furnRecipes193?: Record<string, readonly [bench: string, need: Materials]>
  }
  interface Recipe {
    teacher?: string
  }
  interface HomeTables {
    furn?: readonly {
      id: string
      cat?: string
      win?: readonly (readonly [season: number, from: number, to: number])[]
    }[]
  }
}
