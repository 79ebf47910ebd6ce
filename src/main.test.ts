import { expect, test, vi } from 'vitest'

/** What features extend of modules that the game doesn't have yet; the list shrinks as it grows. */
const ABSENT = `
  fishing.begin fishing.pick
`
const words = (list: string): string[] => list.trim().split(/\s+/)

test('every layer finds the operation it extends, but for those of absent modules', async () => {
  vi.spyOn(console, 'warn').mockReturnValue() // no picture loads without a page
  const { report } = await import('./main')
  const missed = new Set(report.skipped.map((line) => line.split(' ').at(-1)))
  expect([...missed].sort()).toEqual(words(ABSENT))
}, 60_000)
