/*
 * Handles belongings at random on the screens that hold them and counts everything owned after
 * each move. The count taken at the start stays the measure throughout, so a loss is reported at
 * the move after which it shows. Choices come from a seeded stream, and the error names the seed
 * and the last moves so that a run can be repeated.
 */
import { stream } from '../../src/core/random'
import type { GamePage, Inside } from '../support/browser'
import { owned } from '../support/owned'

const SCREENS: ((game: Inside) => void)[] = [
  ({ G }) => G.ui.menu('bag'),
  ({ G }) => G.openChest(),
  ({ G }) => G.bagPanels.shedPanel(),
  ({ G }) => G.scrolls.granary?.('store'),
  ({ G }) => G.safeStore.showList(),
  ({ G }) => G.mine.stashUI(),
  ({ G }) => G.vehicles!.openBox('cart', true),
  ({ G }) => G.vehicles!.openBox('trike', true),
]
/** Buttons that use a thing up, or open what isn't about belongings. */
const SPENDS = /吃掉|丢|展开|营造|翻开|烘|回收/

/** Moves, splits, sorts and stores things at random; nothing may appear or vanish by it. */
export async function rummage(game: GamePage, seed: number, moves: number): Promise<void> {
  const chance = stream(seed)
  const pick = <T>(list: readonly T[]): T => list[Math.floor(chance() * list.length)]!
  const before = await game.run(owned)
  const log: string[] = []
  for (let i = 0; i < moves; i++) {
    // Moves 0, 12, 24 and so on open another screen, after closing whatever the earlier moves left
    // open.
    if (i % 12 === 0) {
      await game.run(({ G }) => G.ui.closeAll())
      const screen = pick(SCREENS)
      await game.run(screen)
      // A function turned into a string is its source, so cutting up to the arrow leaves a
      // readable entry such as G.ui.menu('bag').
      log.push(String(screen).replace(/^.*=> /, ''))
    }
    const spots = await game.run((_, spends) => {
      const all = document.querySelectorAll('#panel.on .slot, #panel.on button:not(.x), #choice.on button')
      // Slots are exempt from the word test, because their text tells what lies in them and not
      // what a press does. A spot stays only if its middle is on the screen and uncovered, so that
      // the press reaches it.
      return [...all]
        .filter((e) => !new RegExp(spends).test(e.textContent!) || e.matches('.slot'))
        .map((e) => ({ e, box: e.getBoundingClientRect() }))
        .map(({ e, box }) => ({ e, x: box.x + box.width / 2, y: box.y + box.height / 2 }))
        .filter(({ e, x, y }) => e.contains(document.elementFromPoint(x, y)))
        .map(({ e, x, y }) => ({ x, y, word: e.textContent!.trim() || (e as HTMLElement).title }))
    }, SPENDS.source)
    if (!spots.length) continue
    const [from, to] = [pick(spots), pick(spots)]
    log.push(`${from.word} ${from.x | 0},${from.y | 0} to ${to.x | 0},${to.y | 0}`)
    const { mouse } = game.page
    // With touch each move is a tap. With a mouse about four in ten are taps and the rest are
    // drags, some of them with the right button.
    if (game.touch || chance() < 0.4) await game.tap(from)
    else {
      const button = chance() < 0.3 ? 'right' : 'left'
      await mouse.move(from.x, from.y)
      await mouse.down({ button })
      await mouse.move(to.x, to.y, { steps: 3 })
      await mouse.up({ button })
    }
    if (!game.touch && chance() < 0.15) await game.press(pick(['1', '5', '8']))
    await game.pass(pick([20, 200, 500]))
    const after = await game.run(owned)
    // Merging the keys of both counts catches things that are new as well as things that are gone.
    // An id missing on one side is shown as 0.
    const changed = Object.keys({ ...before, ...after }).filter((id) => before[id] !== after[id])
    if (changed.length) {
      const list = changed.map((id) => `${id}: ${before[id] ?? 0} became ${after[id] ?? 0}`)
      throw new Error(`Seed ${seed}: ${list.join(', ')}\n  ${log.slice(-15).join('\n  ')}`)
    }
  }
}
