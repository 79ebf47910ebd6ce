/*
 * Drives the picture cache with a loader that the test answers by hand, so that it can look
 * between asking and arriving. Paths are asked for through `load` or `ready`, and answers settle
 * the jobs that callers wait for. Rows added to `MANIFEST` stay for later tests here, so each uses
 * its own names.
 */
import { expect, test, vi } from 'vitest'
import { MANIFEST } from '../../data'
import { makeAssets, NotThere } from './pictures'

/** A loader whose pictures arrive, or fail, when the test says so. */
function slowly() {
  const asked: string[] = []
  const answers: Record<string, (ok: boolean) => void> = {}
  const assets = makeAssets((path) => {
    asked.push(path)
    return new Promise((resolve, reject) => {
      // The failure must be `NotThere`: after any other error `untilItComes` would pause and ask
      // again instead of giving up.
      answers[path] = (ok) => (ok ? resolve({} as HTMLImageElement) : reject(new NotThere(path)))
    })
  })
  const settled = async (promise: Promise<void>): Promise<boolean> => {
    let done = false
    void promise.then(() => {
      done = true
    })
    // A timer fires after the waiting promise callbacks, so false means the promise is truly still
    // open.
    await new Promise((r) => setTimeout(r))
    return done
  }
  return { assets, asked, answers, settled }
}

test('a path is fetched once, and who waits for it waits for the whole job', async () => {
  const { assets, asked, answers, settled } = slowly()
  const first = assets.load(['a', 'b', 'a'])
  const second = assets.load(['b'])
  expect(asked).toEqual(['a', 'b'])
  answers.b!(true)
  // `b` has come, but it shares one job with `a`, and the second caller waits for that job.
  expect(await settled(second)).toBe(false)
  answers.a!(true)
  expect([await settled(first), await settled(second), await settled(assets.load(['a']))]).toEqual([
    true,
    true,
    true,
  ])
  expect(asked).toHaveLength(2)
})

test('a missing picture warns, completes, and is tried again', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const { assets, asked, answers, settled } = slowly()
  const load = assets.load(['x'])
  answers.x!(false)
  expect(await settled(load)).toBe(true)
  expect([warn.mock.calls, assets.img]).toEqual([[['missing asset', 'x']], {}])
  // The failed path is neither in the cache nor among the jobs any more, so this asks anew.
  void assets.load(['x'])
  expect(asked).toEqual(['x', 'x'])
  warn.mockRestore()
})

test('pictures that load with a map or feature are left out before the title', () => {
  const { assets } = slowly()
  const sprite = { body: 'body', top: 'top', w: 1, h: 1, foot: [0, 0], loads: 'isle' } as const
  MANIFEST.objects.hut = sprite
  // Shares its body with `hut` and has no top: `of` must drop both the repeat and the gap.
  MANIFEST.objects.hut_old = { ...sprite, top: undefined }
  MANIFEST.later.push({ loads: 'isle', pictures: ['sheet'] }, { loads: 'moon', pictures: ['rock'] })
  expect(assets.of('isle')).toEqual(['body', 'top', 'sheet'])
  expect(assets.all().filter((path) => ['body', 'top', 'sheet', 'rock'].includes(path))).toEqual([])
})

test('a fetch that hangs keeps the screen dark for 8 seconds at most', async () => {
  // Must come before `ready`, whose 8-second limit is a timer.
  vi.useFakeTimers()
  const { assets, answers } = slowly()
  const done = vi.fn()
  MANIFEST.later.push({ loads: 'far', pictures: ['a'] })
  void assets.ready('far').then(done)
  await vi.advanceTimersByTimeAsync(7999)
  expect(done).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(done).toHaveBeenCalled()
  // The limit ends only the waiting; the fetch goes on and still fills the cache.
  answers.a!(true)
  await vi.advanceTimersByTimeAsync(0)
  expect(assets.img.a).toBeDefined()
  vi.useRealTimers()
})
