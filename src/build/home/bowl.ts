/*
 * Opens a menu at the bowl: an empty one takes a meal out of the bag, a full one offers it to be
 * eaten. Both handlers change the record of `bowl()`, save, and then rebuild the cabin, because
 * the bowl's sprite is chosen only as the furniture is put up.
 */
import { restore } from '../../cat/strength'
import { things } from '../../core/declare'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Option } from '../../interface/interface.types'
import { BOWL, bowl } from './bowl.state'
import { refurnish } from './furnishing'
import { pieceOptions } from './menu'

/** The cat's bowl keeps a cooked meal for later. */

function eat(food: string): void {
  // A choice may be pressed twice. Only the meal that the menu named is eaten, and the bowl is
  // emptied before the energy is given.
  if (bowl().food !== food) return
  bowl().food = null
  restore(DATA.items[food]!.energy ?? 0)
  G.audio.sfx('eat')
  G.save.write('bowl-eat')
  refurnish()
}
function fillWith(food: string): void {
  // Checked again at the press, so a full bowl never loses its meal to another one.
  if (bowl().food || !G.inv.count(food)) return
  G.inv.takeId(food, 1)
  bowl().food = food
  G.ui.hotbar()
  G.save.write('bowl-fill')
  refurnish()
}

function menu(): void {
  const piece = pieceOptions(DATA.v119.furnById[BOWL]!)
  const { food } = bowl()
  if (food)
    // the full bowl can only be moved: nothing spills in the bag
    return G.ui.choice(`猫食碗 · ${DATA.items[food]!.name}`, [
      ['吃掉这碗猫饭', () => eat(food)],
      ...piece.slice(0, 1),
      ['先留着'],
    ])
  const meals = Object.entries(DATA.items).filter(([id]) => id.startsWith('cm_') && G.inv.count(id))
  const none = '还没有猫饭，去小院灶台做一份吧'
  G.ui.choice('猫食碗 · 放一份猫饭', [
    ...meals.map(([id, { name }]): Option => [name, () => fillWith(id)]),
    ...piece,
    [meals.length ? '先不放' : none],
  ])
}

export const installers = [
  installer('release1179', (u) => {
    things(u, { v18bowl: { label: () => (bowl().food ? '吃猫饭' : '放猫饭'), use: menu } })
  }),
]
