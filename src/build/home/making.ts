/*
 * Adds furniture to the recipe lists of the benches. Each row of the furniture table with a recipe
 * for the asked bench and tab becomes an entry, whose `run` hands the work to `make`. The entries
 * are built at each call, so the lock follows the current date.
 */
import { installer } from '../../core/units'
import { DATA } from '../../data'
import type { FurnDef } from '../../data/build/furniture'
import { G } from '../../game'
import { make } from '../crafts'

/**
 * Both end days count. A window over the turn of the year needs two entries, one for each season.
 */
const inWindow = ({ win }: FurnDef): boolean =>
  !win || win.some(([season, from, to]) => season === G.S.season && G.S.day >= from && G.S.day <= to)
/** Where it goes once it is made. */
const whereTo = ({ yard, layer }: FurnDef): string =>
  yard
    ? '做好的摆件进行囊，回院子对着空草地摆。'
    : layer === 'wall' || layer === 'rug'
      ? '做好进行囊，回小木屋里一用就摆好。'
      : '做好进行囊，回小木屋里点地上的一格摆放。'
const OUT_OF_SEASON = ['应季', '现在不是时候', '节令的东西，只在节前节后那几天做得出来。'] as const

/** Furniture takes no lesson: the forge lists all of its pieces together, the wood bench by their kind. */
export const installers = [
  installer('v119_home', (u) => {
    u.extend('benches', 'benchRecipes', (prev) => (bench, tab) => [
      ...prev(bench, tab),
      ...DATA.v119.furn.flatMap((row) => {
        const [at, need] = DATA.furnRecipes193[row.id] ?? []
        // Pieces without a recipe have no `need` and are listed nowhere.
        if (!need || at !== bench || tab !== (at === 'forge' ? 'home' : row.cat)) return []
        return {
          key: `h:${row.id}`,
          out: row.id,
          n: 1,
          need,
          locked: !inWindow(row) && OUT_OF_SEASON,
          note: whereTo(row),
          run: () => make({ out: row.id, need, bench }, 'furn-craft'),
        }
      }),
    ])
  }),
]
