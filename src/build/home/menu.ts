/*
 * Builds the menu of a piece that stands in the cabin. `pieceOptions` gives the choices that
 * pieces share, and the bowl's menu uses them as well; `cabinMenu` adds sleeping for beds. Taking
 * back and recycling first delete the piece from the record and rebuild the room last, so that it
 * shows the new state.
 */
import { things } from '../../core/declare'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import type { FurnDef } from '../../data/build/furniture'
import { G } from '../../game'
import type { Option } from '../../interface/interface.types'
import type { Entity } from '../../world/world.types'
import { refurnish } from './furnishing'
import { remove, stands } from './home.state'
import { payFor, sellable } from './recycling'

/** What was put up can be moved, taken back or made into copper. */

function takeBack({ id, name }: FurnDef): void {
  remove(id)
  // What found no room in the bag is counted here; the message then says that the piece is kept
  // for later.
  const waits = G.inv.hold182(id, 1) > 0
  G.audio.sfx('pickup')
  G.ui.hotbar()
  G.save.write('furn')
  G.ui.toast(waits ? `收起了「${name}」，行囊满了，先替你收着。` : `收起了「${name}」，在行囊里。`, 2)
  refurnish()
}
function recycle({ id }: FurnDef): void {
  remove(id)
  payFor(id)
  refurnish()
}
/** What every piece of the cabin offers. */
export function pieceOptions(piece: FurnDef): Option[] {
  const { id, layer } = piece
  // An option can be pressed again after the piece is gone. Without this check a second press
  // would hand out a second piece or pay twice.
  const still = (work: (piece: FurnDef) => void) => (): void => {
    if (stands(piece)) work(piece)
  }
  const options: Option[] = [['收进行囊', still(takeBack)]]
  // Moving goes to the front; the full bowl relies on that and offers only the first option.
  if (layer !== 'wall' && layer !== 'rug')
    options.unshift(['挪个位置', still(() => G.furnisher.startPlace(id, 'move'))])
  if (sellable(id)) options.push([`回收（${G.market.afuPrice(id)} 文）`, still(recycle)])
  return options
}

const pieceOf = (e: Entity): FurnDef | undefined => DATA.v119.furnById[e.furn ?? '']

function cabinMenu(e: Entity): unknown {
  const piece = pieceOf(e)
  // Also reached by the copy that `sleep` runs, which has no `furn` and so gets no second menu.
  if (!piece) return false
  const bed = e.act === 'bed'
  // without its piece it is any bed
  const sleep = (): void => G.acts.run({ ...e, furn: undefined })
  G.ui.choice(bed ? `「${piece.name}」，窝里暖烘烘的。` : `这件「${piece.name}」……`, [
    ...(bed ? [[G.S.minutes < 1080 ? '睡觉（结束今天）' : '睡觉', sleep] as const] : []),
    ...pieceOptions(piece),
    ['算了'],
  ])
}

export const installers = [
  installer(
    'v191_home',
    (u) => {
      things(u, {
        furn181: { label: (e) => pieceOf(e)?.name ?? null, use: cabinMenu },
        bed: { use: cabinMenu },
      })
    },
    2,
  ),
]
