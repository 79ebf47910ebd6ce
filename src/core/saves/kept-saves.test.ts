/*
 * Takes each stored save file through two rounds: opened, written, and then opened again from what
 * was just written. Goods are compared by `owned` and the rest by `life`, both times against a
 * copy parsed straight from the file's text, which the game never touches.
 */
import { expect, test, vi } from 'vitest'
import { game } from '../../../tests/support/game'
import { owned } from '../../../tests/support/owned'
import { G } from '../../game'
import type { MountainState } from './state'
import { storage } from './storage'
import type { Envelope } from './saves'

const files = import.meta.glob<string>('../../../tests/saves/*.json', {
  eager: true,
  query: '?raw',
  import: 'default',
})
const saves = Object.entries(files).map(([path, text]) => [path.split('/').at(-1)!, text] as const)

/** The first versions had no mountain yet. */
const mountain = (record: MountainState | undefined) => [
  record?.thicket ?? 0,
  !!record?.restShed,
  record?.order ?? {},
  record?.maps.houshan.drops ?? [],
]
/** What the cat has made of its life, apart from its goods. */
const life = ({ S }: Pick<Envelope, 'S'>) => ({
  date: [S.year, S.season, S.day, S.minutes],
  cat: S.cat,
  purse: [S.copper, S.energy, S.water],
  beds: Object.entries(S.farm.soil).map(([tile, { crop, fert }]) => [tile, crop?.id, crop?.stage, fert]),
  canals: Object.keys(S.farm.canal),
  land: [S.farm.placed, S.v192.pieces ?? [], S.v192.paths ?? {}, S.v181?.trees ?? []],
  knows: [S.recipes, S.quests, S.vrel],
  village: [S.vq, S.v115.fame],
  mountain: mountain(S.v116),
})

test.each(saves)('the save %s opens, is written again and has lost nothing', async (_, text) => {
  game(null)
  const kept = JSON.parse(text) as Envelope
  storage.set(G.save.KEY, text)
  // `read` mends the record in place, so equal text means that `mend` found nothing to replace in
  // it.
  expect(JSON.stringify(G.save.read())).toBe(text.trim())
  // the second time it opens what this version wrote
  for (let time = 0; time < 2; time++) {
    // What is read becomes known to the page only while no game is under way, and `write` refuses
    // to replace a good save it doesn't know.
    G.run.underWay = false
    G.startGame(G.save.read())
    await vi.advanceTimersByTimeAsync(5000)
    expect([G.run.underWay, G.world.id, G.player.x, G.player.y]).toEqual([
      true,
      kept.S.map,
      kept.S.x,
      kept.S.y,
    ])
    expect(G.save.write('manual')).toBe(true)
    const written = G.save.read()!
    // An envelope holds its record under `S`, as `G` does, so it can stand in for the game here.
    expect(owned({ G: written })).toEqual(owned({ G: kept }))
    expect(life(written)).toEqual(life(kept))
  }
})
