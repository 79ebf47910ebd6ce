/**
 * Types the shops and the fair of v190; optional.types.ts declares the same property, and the two
 * types must stay identical.
 */
type Hours = readonly [from: number, to: number]
type Prices = Record<string, number>

declare module '../types' {
  interface Tables {
    v190?: {
      shops?: Record<string, { name: string; sells: Prices; hours: Hours; off?: readonly number[] }>
      fair?: {
        days: readonly number[]
        from: number
        to: number
        sells: Record<string, readonly string[]>
        names: Record<string, string>
      }
    }
  }
}
export {}
