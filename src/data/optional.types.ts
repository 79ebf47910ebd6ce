/**
 * Declares optional parts of the shared tables, so that code can read features a build may not
 * contain. The blocks merge into Tables, Recipe and HomeTables of ./types, and nothing here exists
 * at run time. Since a table and many of its parts are optional separately, a reader has to test
 * each level.
 */
type Goods = Record<string, number>
type Span = readonly [from: number, to: number]
interface Commission {
  name: string
  from: string
  /** "{n}" stands for the progress. */
  steps: readonly string[]
  /**
   * One kind of item goes in item and n, several go in items as pairs of name and number.
   */
  reward: { copper?: number; item?: string; n?: number; items?: readonly (readonly [string, number])[] }
}
export interface BenchCraft {
  out: string
  n?: number
  need: Goods
  bench: string
  /** The lesson it takes. */
  rec?: string
}

/** What the guidance reads of features that a build may lack; the tables themselves belong to those features. */
declare module './types' {
  interface Tables {
    village?: {
      npcs: Record<string, { name: string; title: string; home: string }>
      quests: Record<string, Commission>
    }
    crafts?: Record<string, BenchCraft>
    pcCrafts?: Record<string, BenchCraft>
    /** Furniture: bench and materials. */
    furnRecipes193?: Record<string, readonly [bench: string, need: Goods]>
    v116?: {
      thicket?: { days: number }
      status?: { poisonEvery: number; poisonDrain: number; swellMul: number; sprainMul: number }
      goods?: readonly string[]
    }
    v117?: {
      rest?: { bench: { minutes: number; energy: number; perDay: number } }
      orders?: Record<string, { need: Goods; from?: string; copper: number }>
      smelt?: Record<string, readonly [ingot: string, ore: number, charcoal: number]>
      /** By vein. */
      oreItem?: Record<string, string>
      oreName?: Record<string, string>
    }
    /**
     * outskirts.types.ts declares v190 too, and merged declarations of one property need identical
     * types, so change both together.
     */
    v190?: {
      shops?: Record<string, { name: string; sells: Goods; hours: Span; off?: readonly number[] }>
      fair?: {
        days: readonly number[]
        from: number
        to: number
        sells: Record<string, readonly string[]>
        names: Record<string, string>
      }
    }
  }
  interface Recipe {
    teacher?: string
  }
  interface HomeTables {
    furn?: readonly { id: string; win?: readonly (readonly [season: number, from: number, to: number])[] }[]
  }
}
