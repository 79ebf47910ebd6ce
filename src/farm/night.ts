import type { Farm } from './farm.types'

/** Runs one step of the night; a failure costs that step only. */
export function nightStep(name: string, step: () => void): void {
  try {
    step()
  } catch (error) {
    console.warn(`farm night: ${name}`, error)
  }
}

/**
 * A layer of the yard's night: `before` looks at the day that ended and notes into a fresh `memo` what `after`
 * needs; between them runs everything inside, exactly once, whatever fails around it.
 */
export const nightLayer =
  <M>(
    name: string,
    memo: () => M,
    before: ((memo: M, rain: boolean) => void) | null,
    after: ((memo: M, rain: boolean) => void) | null,
  ) =>
  (inner: Farm['nightly']): Farm['nightly'] =>
  (rain) => {
    const kept = memo()
    if (before) nightStep(`${name}, evening`, () => before(kept, rain))
    nightStep(`inside ${name}`, () => inner(rain))
    if (after) nightStep(`${name}, morning`, () => after(kept, rain))
  }
