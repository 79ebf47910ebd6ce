import { afterAll, test as base } from 'vitest'
import type { Browser } from 'playwright-core'
import { root } from '../../tools/setup/run.mjs'
import { GamePage, launch, type Look, serveGame } from './browser'

export { describe, expect } from 'vitest'

let browser: Promise<Browser> | undefined
const servers = new Map<string, ReturnType<typeof serveGame>>()

afterAll(async () => {
  await (await browser)?.close()
  for (const server of servers.values()) await (await server).close()
})

interface Fixtures {
  /**
   * Opens the game in a page of its own, with its own storage; `base` is the path it is served under. Its time goes
   * on only by the page's `pass`, `until` and `press`, so that a busy computer changes nothing; `live` lets it run.
   */
  open: (look?: Look & { base?: string; live?: boolean }) => Promise<GamePage>
  /** Console warnings and errors that this test provokes on purpose. Any other one fails it. */
  expected: RegExp[]
}

/** A test with the production build in a real browser. */
export const test = base.extend<Fixtures>({
  // biome-ignore lint/correctness/noEmptyPattern: the runner reads the names from this pattern
  expected: async ({}, use) => use([]),
  open: async ({ expected, task }, use) => {
    const pages: GamePage[] = []
    await use(async ({ base = '/', live, ...look } = {}) => {
      browser ??= launch()
      if (!servers.has(base)) servers.set(base, serveGame(base))
      const { url } = await servers.get(base)!
      const page = await GamePage.open(await browser, url, live ? look : { still: 1, ...look })
      pages.push(page)
      return page
    })
    const name = task.name.replace(/[^\p{L}\p{N}]+/gu, '-')
    if (task.result?.state === 'fail') {
      for (const [i, page] of pages.entries()) await page.shoot(`${root}.gallery/failed/${name}-${i + 1}.png`)
    }
    const surprises = [...new Set(pages.flatMap((page) => page.messages))].filter(
      (message) => !expected.some((pattern) => pattern.test(message)),
    )
    for (const page of pages) await page.close()
    if (surprises.length) {
      const more = surprises.length > 10 ? `\n… and ${surprises.length - 10} more` : ''
      throw new Error(`Unexpected in the console:\n${surprises.slice(0, 10).join('\n')}${more}`)
    }
  },
})
