/*
 * Lays out the cellar under the garden, with a kite that can be taken once and a shelf the cat
 * leaves alone. Whether the kite is gone is kept in the record, and `hang` carries that over to
 * the entity, both when the space starts and right after the taking.
 */
import { installer } from '../../core/units'
import { G } from '../../game'
import { at } from '../../world/spaces/spaces'
import type { SpaceObject } from '../../world/spaces/spaces.types'
import { spst } from './records'
import { grant, note, think } from './rewards'

/** The doors and stores along the walls, which are part of the picture. */
const STORES: readonly SpaceObject[] = (
  [
    [1, 3, 2.3, 4.6],
    [9.6, 4.4, 11, 6.2],
    [1, 6.4, 3.7, 7.9],
    [8.6, 6.4, 11, 7.9],
  ] as const
).map((rect) => ({ t: 'blk', x: rect[0], y: rect[3], rect }))

function takeKite(): void {
  // The record is marked before `hang` runs, since `hang` reads it to hide the kite. The early
  // return keeps a second visit from granting another.
  const record = spst().cellar
  if (record.kite) return think('喵。', '墙上空出一块没落灰的印子。')
  record.kite = 1
  hang()
  grant('furn_old_kite')
  note('mijing', 'garden_cellar')
  G.audio.sfx('chest')
  G.ui.dialog([
    ['cat', '喵！', '【一只落了灰的旧风筝，骨架还好好的。】'],
    ['cat', '喵～', '【带回家挂起来吧。（摆件：旧风筝）】'],
  ])
}
function hang(): void {
  // Found by the `id` given among the objects below; if it isn't there, nothing is hidden.
  const kite = G.world.ents.find((e) => e.spid === 'kite')
  if (kite) kite.hidden = !!spst().cellar.kite
}

export const installers = [
  installer('v190_space2', () =>
    G.spaces.defSpace('cellar', {
      ...{ name: '菜园地窖', w: 12, h: 9, floor: 'D', ground: 'assets/v190/sp/G43.webp', peaceful: true },
      // Walls all round but for columns 4 to 6 of the bottom row: (5, 8) is open, (3, 8) solid.
      // That gap leads onto the exit, so the two must be moved together.
      solid: (x, y) => x < 1 || x >= 11 || y < 3 || (y >= 8 && (x < 4 || x >= 7)),
      objs: [
        ...STORES,
        { t: 'blk', x: 9, y: 3.4, rect: [7.8, 2.9, 10, 3.4], act: 'jw_sp:kite' },
        { t: 'furn_old_kite', x: 8.9, y: 2.4, nb: true, id: 'kite' },
        { t: 'blk', x: 2.5, y: 3.3, rect: [1.3, 2.9, 3.8, 3.3], act: 'jw_sp:shelf' },
      ],
      enter: [5.4, 7.7, 'up'],
      exits: [{ rect: [3.9, 8.55, 7, 9], to: at('garden', [25, 27.3, 'down']) }],
      back: at('jiaowai', [76.75, 45.6, 'down']),
      labels: { kite: '旧风筝', shelf: '菜架' },
      acts: {
        kite: takeKite,
        shelf: () => think('喵……', '架子上码着腌菜和白玉萝卜。……这是苏府过冬的菜，不能动。'),
      },
      start: hang,
    }),
  ),
]
