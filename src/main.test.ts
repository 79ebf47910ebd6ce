import { expect, test, vi } from 'vitest'

/** What features extend of modules that the game doesn't have yet; the list shrinks as it grows. */
const ABSENT = `
  econ117.smithMenu
  fishing.begin fishing.pick
  mine.snd
`
/** Who is asked in a conversation before the usual talk: the first on top. */
const TALK = `
  cat/bag/safe-store.ts
  village/talk/letter/letter.ts
  village/talk/letter/tour.ts
  village/talk/talk.ts
  mountain/folk.ts
  mountain/machete.ts
  village/quests/offers.ts
`
const words = (list: string): string[] => list.trim().split(/\s+/)

test('every layer finds the operation it extends, but for those of absent modules', async () => {
  vi.spyOn(console, 'warn').mockReturnValue() // no picture loads without a page
  const { report } = await import('./main')
  const missed = new Set(report.skipped.map((line) => line.split(' ').at(-1)))
  expect([...missed].sort()).toEqual(words(ABSENT))
  expect(report.layers.get('village.talk')!.map((layer) => layer.split(' ')[0])).toEqual(words(TALK))
}, 60_000)
