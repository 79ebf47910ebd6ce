import type { Materials } from '../build/build.types'

declare module '../types' {
  interface Tables {
    v117?: {
      relicOrder?: readonly string[]
      rest?: { bench: { minutes: number; energy: number; perDay: number } }
      orders?: Record<string, { need: Materials; from?: string; copper: number }>
      smelt?: Record<string, readonly [ingot: string, ore: number, charcoal: number]>
      /** By vein. */
      oreItem?: Record<string, string>
      oreName?: Record<string, string>
    }
  }
}
