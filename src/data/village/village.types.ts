/**
 * Adds an optional `village` table of villagers and commissions to Tables by augmenting
 * '../types'.
 */
interface Commission {
  name: string
  from: string
  /** "{n}" stands for the progress. */
  steps: readonly string[]
  reward: { copper?: number; item?: string; n?: number; items?: readonly (readonly [string, number])[] }
}

declare module '../types' {
  interface Tables {
    village?: {
      npcs: Record<string, { name: string; title: string; home: string }>
      quests: Record<string, Commission>
    }
  }
}
/**
 * Makes this a module, which augmenting a relative path requires.
 */
export {}
