/*
 * Checks that a player's progress outlives damaged, incomplete, newer and unwritable saves, and a
 * browser that dies. Most tests put made-up records into localStorage, go through the title's
 * buttons and compare the copper, which serves as the mark of which record was opened. Reloads
 * matter throughout, since they make the game read storage afresh. The last test needs a real
 * profile folder instead, because it looks at what has reached the disk.
 */
import { mkdtemp, readdir, readFile, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { GamePage, serveGame } from '../support/browser'
import { describe, expect, test } from '../support/test'

const KEY = 'fenno_save_v111'
const BACKUP = `${KEY}__bak`
/**
 * The fields in more are spread last, so they replace the sound ones: save(200, { v: 2 }) is the
 * same record with another version.
 */
const save = (copper: number, more: object = {}) =>
  JSON.stringify({
    kind: 'sleep',
    at: 1,
    S: { v: 1, copper, map: 'farm', x: 640, y: 560, flags: { v110Intro: true }, ...more },
  })
/**
 * Cutting off the closing braces leaves text that JSON.parse refuses, as a write broken off midway
 * would.
 */
const half = (text: string) => text.slice(0, text.length / 2)

/** Continues by the title's own buttons; the copper that the cat then has. */
async function goOn(game: GamePage): Promise<number> {
  await game.goOn()
  return game.run(({ G }) => G.S.copper)
}

describe('damaged saves', () => {
  test('a half-written save is answered by the one before it, which then survives the next save', async ({
    open,
  }) => {
    const game = await open({ storage: { [KEY]: half(save(200)), [BACKUP]: save(100) } })
    expect(await goOn(game)).toBe(100)
    await game.page.reload()
    expect(await goOn(game)).toBe(100)
  })

  test('what can’t be read is an empty place, where a new game can begin', async ({ open }) => {
    // Three ways to be unreadable: cut off, well-formed but of version 2, and valid JSON without a
    // state. Each case sets both keys, so nothing of the one before it is left to fall back on.
    const cases = [
      { [KEY]: half(save(200)), [BACKUP]: half(save(100)) },
      { [KEY]: save(200, { v: 2 }), [BACKUP]: save(100, { v: 2 }) },
      { [KEY]: '{"S":null}', [BACKUP]: 'null' },
    ]
    const game = await open()
    for (const storage of cases) {
      await game.title()
      await game.run((_, items) => Object.assign(localStorage, items), storage)
      await game.page.reload()
      await game.title()
      expect(await game.page.locator('#btn-continue').isDisabled()).toBe(true)
    }
    await game.tap('#btn-new')
    await game.tap('.save.empty')
    await game.tap('.stamp')
    await game.tap('.ic-card .pri')
    await game.until(({ G }) => G.run.underWay && !G.transition.busy)
    await game.page.reload()
    expect(await goOn(game)).toBe(await game.run(({ DATA }) => DATA.cfg.startCopper))
  })

  test('a save with parts missing or wrong still opens, or leads back to the title', async ({
    open,
    expected,
  }) => {
    const cases: object[] = [
      { map: 'nowhere' },
      { x: null, y: 'far' },
      { inv: [{ id: 'no_such_thing', n: 3 }, null, 7], sel: 99 },
      { farm: {}, flags: null, stats: null, settings: null },
      { inv: null, cat: null, season: 9 },
    ]
    expected.push(/opening the game|enter /)
    const game = await open()
    for (const more of cases) {
      await game.title()
      // The key is spelled out because this function runs in the page, where the constants of this
      // module don't exist; the text goes in as an argument.
      await game.run((_, text) => localStorage.setItem('fenno_save_v111', text), save(77, more))
      await game.run(({ G }) => G.startGame(G.save.read()))
      await game.until(({ G }) => !G.transition.busy)
      const playing = await game.run(() => document.body.classList.contains('playing'))
      const kept = await game.run(() => localStorage.getItem('fenno_save_v111'))
      // Whether the game opened or went back to the title, the stored record must still have its
      // 77 copper. The second argument names the case when this fails.
      expect(JSON.parse(kept!).S.copper, JSON.stringify(more)).toBe(77)
      if (playing) await game.until(({ G }) => G.player.state === 'move')
      await game.page.reload()
    }
  })

  test('a newer version’s save gives up its place only after a question, and is kept', async ({ open }) => {
    const newer = save(200, { v: 2 })
    const game = await open({ storage: { [KEY]: newer } })
    await game.title()
    expect(await game.page.textContent('#btn-continue')).toContain('新版本')
    await game.tap('#btn-new')
    await game.tap('.save[data-slot="1"]')
    // This first card is the question about the newer save; a new game in an empty place, as in
    // the test above, has only the card after the stamp.
    await game.tap('.ic-card .pri')
    await game.tap('.stamp')
    await game.tap('.ic-card .pri')
    await game.until(({ G }) => G.run.underWay && !G.transition.busy)
    const aside = 'fenno_save_v111_newer'
    expect(await game.run((_, key) => localStorage.getItem(key), aside)).toBe(newer)

    // once the game can read it, it is offered, and the other one is kept in its turn
    await game.run(({ G }) => (G.S.copper = 7) && G.save.write('manual'))
    await game.page.reload()
    await game.title()
    // The same place now gets a record of version 1, standing in for a game that has learned to
    // read it.
    await game.run((_, [key, text]) => localStorage.setItem(key!, text!), [aside, save(200)])
    // Each opening swaps the two records: taking the 200 puts the 7 aside, and the second round
    // fetches the 7 back.
    for (const copper of [200, 7]) {
      await game.tap('#btn-continue')
      await game.tap('.save[data-aside]')
      await game.tap('.ic-card .pri')
      await game.until(({ G }) => G.run.underWay && !G.transition.busy)
      expect(await game.run(({ G }) => G.S.copper)).toBe(copper)
      await game.page.reload()
      await game.title()
    }
  })

  test('where a save doesn’t open, the good ones beside it can be had back, the latest first', async ({
    open,
    expected,
  }) => {
    expected.push(/opening the game|a save from elsewhere/)
    const [broken, before] = [save(200, { inv: 5 }), `${KEY}_before_cloud_restore`]
    // The copy with 150 has the later time, 2 against 1, so it must be offered before the one with
    // 100.
    const game = await open({
      storage: { [KEY]: broken, [BACKUP]: save(150).replace('"at":1', '"at":2'), [before]: save(100) },
    })
    await game.title()
    await game.tap('#btn-continue')
    await game.tap('.save[data-slot="1"]')
    await game.until(() => document.querySelector('.ic-card p')?.textContent?.includes('150 文'))
    // Declining the 150 leads on to the next older save, the 100 that is expected at the end.
    await game.tap('.ic-card .btn:not(.pri)')
    // The wait begins before the tap, otherwise the load could be over before anyone listens for
    // it.
    const loaded = game.page.waitForEvent('load')
    await game.tap('.ic-card .pri')
    await loaded
    expect(await goOn(game)).toBe(100)
    expect(await game.run((_, key) => localStorage.getItem(key), `${KEY}_newer`)).toBe(broken)
  })

  test('a full device keeps the last good save, says that it could not save and plays on', async ({
    open,
    expected,
  }) => {
    expected.push(/save failed/)
    const game = await open({ storage: { [KEY]: save(100) } })
    await goOn(game)
    const seen = await game.run(({ G }) => {
      // Fills storage to the last character: each size is added until it no longer fits, then half
      // of it is tried. With room for 5,000,000 characters, 4,194,304 fit once, 2,097,152 and
      // 1,048,576 not at all, then 524,288 once. A refused setItem leaves the earlier value in
      // place.
      for (let size = 2 ** 22; size >= 1; size /= 2)
        for (;;) {
          try {
            localStorage.setItem('other', (localStorage.getItem('other') ?? '') + '-'.repeat(size))
          } catch {
            break
          }
        }
      G.S.copper = 200
      // Longer than the save and its copy together, so that nothing can make way for it.
      G.S.vflags['long'] = '-'.repeat(localStorage.getItem('fenno_save_v111')!.length * 2)
      const done = G.save.write('manual')
      return [done, G.save.read()?.S.copper]
    })
    expect(seen).toEqual([false, 100])
    await game.tap('#btn-pause220')
    await game.tap('[data-do="save"]')
    expect(await game.page.locator('#toasts').textContent()).toContain('没能存档')
    await game.tap('[data-do="resume"]')
    // With the filler and the long text gone there is room again. The test asks for no further
    // save, so the 200 has to reach storage by the game's own saving.
    await game.run(({ G }) => {
      localStorage.removeItem('other')
      G.S.vflags = {}
    })
    await game.page.reload()
    expect(await goOn(game)).toBe(200)
  })
})

test('a browser that is killed right after a save has that save or the one before it', async () => {
  const profile = await mkdtemp(join(tmpdir(), 'profile-'))
  const server = await serveGame()
  /** The browser writes what a page stores a little later: true once this text has reached the disk. */
  const written = async (text: string) => {
    const folder = join(profile, 'Default/Local Storage/leveldb')
    const files = (await readdir(folder)).filter((name) => /\.(log|ldb)$/.test(name))
    const all = Buffer.concat(await Promise.all(files.map((name) => readFile(join(folder, name)))))
    // Chromium keeps a stored string in one byte per character where it can and in UTF-16
    // otherwise, so both forms are looked for.
    return all.includes(text) || all.includes(Buffer.from(text, 'utf16le'))
  }
  const kill = async (game: GamePage) => {
    const closed = game.context.waitForEvent('close')
    const browser = await game.context.newCDPSession(game.page)
    // Not awaited, since the browser dies before it can answer; the catch keeps the failed call
    // from counting as an unhandled rejection.
    browser.send('Browser.crash').catch(() => {})
    await closed
  }
  let game: GamePage | undefined
  try {
    game = await GamePage.open(profile, server.url)
    await game.play()
    // The assignment yields the amount, which is truthy, so the write after it runs; with 0 it
    // would be skipped.
    await game.run(({ G }) => (G.S.copper = 111_111) && G.save.write('manual'))
    // The first save has to be on disk before the second is made, or the kill could leave neither
    // of them. The second is not waited for, so both amounts are right afterwards.
    await expect.poll(() => written('"copper":111111'), { timeout: 30_000 }).toBe(true)
    await game.run(({ G }) => (G.S.copper = 222_222) && G.save.write('manual'))
    await kill(game)
    game = await GamePage.open(profile, server.url)
    expect([111_111, 222_222]).toContain(await goOn(game))
    expect(game.messages).toEqual([])
  } finally {
    // Closing may fail on a browser that was killed; that must not keep the server and the profile
    // folder from being cleared away.
    await game?.close().catch(() => {})
    await server.close()
    await rm(profile, { recursive: true, force: true, maxRetries: 5 })
  }
})
