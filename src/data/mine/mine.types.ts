import type { Materials } from '../build/build.types'

declare module '../types' {
  interface SmithOrder {
    need: Materials
    /** The old tool that he takes. */
    from?: string
    copper: number
    cat?: 'tool' | 'mine' | 'yard'
    n?: number
    name?: string
    /** The yard upgrade that he fits. */
    up?: string
  }
  interface Tables {
    v117?: {
      relicOrder?: readonly string[]
      rest?: { bench: { minutes: number; energy: number; perDay: number } }
      orders?: Record<string, SmithOrder>
      /** Ore that the smith buys, at which share of its worth. */
      smithBuy?: { ids: readonly string[]; mul: number; cap: number }
      /** What he asks for goods of the mine. */
      buyQian?: Record<string, number>
      steel?: { need: Materials; out: string }
      toolIds?: readonly string[]
      /** The price of mending a pick that is quite worn out. */
      pickWear?: { fix: Record<string, number> }
      smelt?: Record<string, readonly [ingot: string, ore: number, charcoal: number]>
      /** By vein. */
      oreItem?: Record<string, string>
      oreName?: Record<string, string>
    }
  }
}
