import { expect, test, vi } from 'vitest'

test('every layer finds the operation it extends', async () => {
  vi.spyOn(console, 'warn').mockReturnValue() // no picture loads without a page
  const { report } = await import('./main')
  expect(report.skipped).toEqual([])
}, 60_000)
