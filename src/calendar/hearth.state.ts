import type { Hearth } from '../core/saves/state'
import { G } from '../game'
import { isMap } from '../core/is-map'

declare module '../core/saves/state' {
  interface State {
    feedback225: Feedback225
  }
  interface Feedback225 {
    hearth?: Hearth
  }
  /** The cabin's fireplace. */
  interface Hearth {
    built: boolean
    /** Dry logs inside. */
    wood: number
    lit: boolean
    /** The morning after the last night that was decided, as a running day count, and how it went. */
    settled?: number
    warm?: boolean
  }
}

/** Logs a cold night burns. */
export const NIGHTLY = 2

/** The fireplace's record, made at its first use. */
export function hearth(): Hearth {
  const all = G.shoots.state()
  if (!isMap(all.hearth)) all.hearth = { built: false, wood: 0, lit: false }
  return all.hearth
}

/** Shows and saves what was changed. */
export function keep(): void {
  G.ui.hotbar()
  G.ui.hud()
  G.save.write('feedback225')
}
