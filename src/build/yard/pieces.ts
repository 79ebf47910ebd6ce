/*
 * Turns the saved pieces of the yard into objects in the farm's world and gives the crate and the
 * mill their use. Each rebuild throws out the entities that carry a piece and makes them anew, by
 * a builder chosen by id or the general addStanding. The piece travels on its entity as v192,
 * which is how the next rebuild finds it and how the crate gets opened.
 */
import { loadStep, things } from '../../core/declare'
import { join } from '../../core/join'
import type { YardPiece } from '../../core/saves/state'
import { installer } from '../../core/units'
import { DATA, MANIFEST } from '../../data'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'
import { type FenceKind, maskOf } from './fence-sprites'
import { indexThings } from './layout'

const SIZE = 32
/** How much rice goes into the mill at a time; the finer sort comes last. */
const GRIST = 6
const RICE = ['rice', 'rice_q'] as const

/**
 * The neighbour test for maskOf. It compares ids, so a fence doesn't join a stone fence beside it.
 */
const same =
  (id: string) =>
  (tx: number, ty: number): boolean =>
    G.yardLayout.pieceAt(tx, ty)?.id === id

/** Only the first of a fence's boxes shows; the others just stand in the way. */
function addFence(piece: YardPiece): void {
  const { id, tx, ty, ori } = piece
  const { name, boxes } = G.yardLayout.fenceSprite(id as FenceKind, maskOf(tx, ty, same(id)), ori)
  for (const [i, box] of boxes.entries())
    G.world.addObj(name, tx * SIZE + 16, (ty + 1) * SIZE, { box, v192: piece, hidden: i > 0 })
}
function addFlowerbed(piece: YardPiece): void {
  for (const [x, y] of G.yardLayout.cellsOfPiece(piece))
    G.world.addObj(`flowerbed206_${maskOf(x, y, same(piece.id))}`, x * SIZE + 16, (y + 1) * SIZE, {
      v192: piece,
    })
}
/** Its pictures are named by the way the cat walks over it. */
function addBridge(piece: YardPiece): void {
  const { tx, ty, ori } = piece
  // The object is anchored at its bottom middle: under the second tile for a bridge running down,
  // on the seam of its two tiles for one running across.
  if (ori === 'v') G.world.addObj('canal_bridge_h', tx * SIZE + 16, (ty + 2) * SIZE, { v192: piece })
  else G.world.addObj('canal_bridge_v', (tx + 1) * SIZE, (ty + 1) * SIZE, { v192: piece })
}
function addStanding(piece: YardPiece): void {
  const { id, open, ori } = piece
  const upright = id === 'crate' ? (open ? 'crate_open' : 'crate_closed') : id
  const turned = `${upright}_v`
  const cells = G.yardLayout.cellsOfPiece(piece)
  const [x0] = cells[0]!
  const [x1, y1] = cells.at(-1)!
  const { act } = DATA.v192.pieces[id]!
  // Centred over all its cells: columns 10 and 11 give (10 + 11 + 1) / 2 * 32 = 352. A turned
  // picture is used only where the manifest has one.
  G.world.addObj(
    ori === 'v' && MANIFEST.objects[turned] ? turned : upright,
    ((x0 + x1 + 1) / 2) * SIZE,
    y1 * SIZE + 30,
    { v192: piece, ...(act && { act }) },
  )
}
const ADD: Record<string, (piece: YardPiece) => void> = {
  fence: addFence,
  fence_stone: addFence,
  flowerbed: addFlowerbed,
  bridge: addBridge,
}

function mill(e: Entity): void {
  const carried = (): number => RICE.reduce((n, id) => n + G.inv.count(id), 0)
  if (!carried()) return G.ui.toast('没有稻谷可磨。稻子要种在水田里。', 2)
  G.player.startAction('work', 0.7, () => {
    // what the bag holds at the stroke counts, not what it held at the press
    const n = Math.min(GRIST, carried())
    if (!n) return
    // With 3 rice and 5 rice_q, n is 6: all 3 plain go, then 3 of the finer, and 2 of those stay.
    const plain = Math.min(n, G.inv.count('rice'))
    if (plain) G.inv.takeId('rice', plain)
    if (n > plain) G.inv.takeId('rice_q', n - plain)
    // The grain is taken out first, so that a slot it empties can hold the white rice even in a
    // full bag.
    G.inv.hold182('rice_clean', n)
    G.inv.spend(1)
    G.audio.sfx('clear')
    G.ui.floatText(e.x, e.y - 40, `磨出 ${n} 份白米`)
    G.ui.hotbar()
  })
}

export const installers = [
  installer(
    'v192_build',
    (u) => {
      join('yardLayout', {
        addPieces: () => {
          const W = G.world
          if (W.id !== 'farm' || !G.S) return
          // Has to come before the builders, which ask the layout for neighbours and cells.
          G.yardLayout.invalidatePieces()
          // Without this a second call would put every piece there twice.
          W.ents = W.ents.filter((e) => !e.v192)
          for (const piece of G.yard.st()!.pieces)
            if (DATA.v192.pieces[piece.id]) (ADD[piece.id] ?? addStanding)(piece)
          indexThings()
        },
      })
      loadStep(u, 'farm', "the yard's pieces", () => G.yardLayout.addPieces())
      things(u, {
        crate192: { label: '开木箱', use: (e) => G.fieldStores.openCrate(e.v192) },
        mill192: { label: '磨米', use: mill },
      })
    },
    1,
  ),
]
