/*
 * Checks when cached lists of things and blocks of tile looks are read anew, by moving `G.frameNo`
 * by hand: at once after a change they can detect, otherwise once their refresh interval has run
 * out.
 */
import { expect, test } from 'vitest'
import { game } from '../../tests/support/game'
import { tilesChanged } from '../farm/tiles'
import { G } from '../game'
import { thingsWhere } from './things'
import { TileLooks } from './tile-blocks'

test('a short list follows what comes, goes and gets its word later', () => {
  const t = game()
  const signs = thingsWhere((e) => e.act === 'sign')
  expect(signs()).toEqual([])
  const sign = t.put('sign', 200, 200, { act: 'sign' })
  const plain = t.put('sign', 300, 200)
  expect(signs()).toEqual([sign])
  // clearing debris leaves the index of boxes as it is
  G.world.ents.splice(G.world.ents.indexOf(sign), 1)
  expect(signs()).toEqual([])
  plain.act = 'sign'
  // Setting `act` alters neither the list's length nor its index, so only the timer finds it; its
  // next turn is at most 30 frames off.
  G.frameNo += 30
  expect(signs()).toEqual([plain])
})

test('a stroke far from the cat shows on the next frame, a change nobody told of a little later', () => {
  game()
  const wet = new Set<string>()
  const looks = new TileLooks<number>(16, 4)
  const shown = (frames = 1): string[] => {
    const tiles: string[] = []
    G.frameNo += frames
    looks.each(
      [0, 0, 40, 20],
      (tx, ty) => (wet.has(`${tx},${ty}`) ? 1 : undefined),
      (_, tx, ty) => tiles.push(`${tx},${ty}`),
    )
    return tiles
  }
  expect(shown()).toEqual([])
  wet.add('39,19')
  tilesChanged()
  expect(shown()).toEqual(['39,19'])
  wet.add('2,3').delete('39,19')
  // Without `tilesChanged`, each block waits for its own turn, at most 60 frames away.
  for (let i = 0; i < 60; i++) shown()
  expect(shown()).toEqual(['2,3'])
})

test('what comes into view again is not forgotten for what comes with it', () => {
  game()
  const gone: unknown[] = []
  class Kept extends TileLooks<number> {
    protected override free(block: unknown): void {
      gone.push(block)
    }
  }
  const looks = new Kept(10, 10)
  const view = (x0: number, x1: number) => looks.inView([x0 * 10, 0, x1 * 10, 0], () => 1)
  view(0, 0)
  G.frameNo += 400
  // Blocks 2 to 24 join block 0: 24 blocks of 100 tiles reach the limit of 2400, so making block 1
  // next looks for an old one to drop.
  view(2, 24)
  const seen = view(0, 1)
  expect(gone.filter((block) => seen.some((one) => one === block))).toEqual([])
})
