import { refuse } from '../../core/declare'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { FACING } from '../../cat/steps/walk'
import { DATA } from '../../data'
import { G } from '../../game'
import { isDecor, sizeOf } from './decor'
import type { Ori, Tile } from './layout'

/** Where a thing would lie that is put down on a tile beside the cat. */
export interface TapPlan {
  item: string
  /** The yard piece, for one that is laid; decor has none. */
  piece?: string
  ori: Ori
  /** Where it is anchored: a piece at its first tile, decor at the left one of its lowest. */
  x: number
  y: number
  cells: Tile[]
}
/** Of `tapPlacement`: what is in hand is put into the yard by a tap on one of the eight tiles round the cat. */
export interface TapPlacement {
  isItem: (id: string) => boolean
  /** Whether a tap puts something down now. */
  active: () => boolean
  neighbours: () => Tile[]
  plan: (item: string, tx: number, ty: number) => TapPlan
  /** Why the plan can't be; empty when it can. */
  why: (plan: TapPlan) => string
  /** Puts the item in hand down on the tapped tile. */
  commit: (tx: number, ty: number) => boolean
  /** The press that may become a tap. */
  pending: () => Press | null
  clear: () => void
}
export interface Press {
  pointer: number
  item: string
  slot: number
  tile: Tile
  cat: Tile
  x: number
  y: number
  moved: boolean
}

export const catTile = (): Tile => [Math.floor(G.player.x / 32), Math.floor((G.player.y - 4) / 32)]
export const sameTile = (a: Tile, b: Tile): boolean => a[0] === b[0] && a[1] === b[1]
/** The tile that keys and gamepads mean, which can't tap: ahead of the cat, or where the mouse rests beside it. */
export function tileAhead(): Tile {
  const [cx, cy] = catTile()
  const [dx, dy] = FACING[G.player.dir]
  return G.player.mouseTile() ?? [cx + dx, cy + dy]
}
/** What is in hand, if it is put down by a tap. */
const held = (): string | null => {
  const id = G.inv.sel()?.id
  return id !== undefined && G.tapPlacement.isItem(id) ? id : null
}
const pieceOf = (item: string): string | undefined => (item.startsWith('pc_') ? item.slice(3) : undefined)

function neighbours(): Tile[] {
  const [cx, cy] = catTile()
  return [-1, 0, 1].flatMap((dy) =>
    [-1, 0, 1].flatMap((dx): Tile[] => (dx || dy ? [[cx + dx, cy + dy]] : [])),
  )
}

/** A bridge follows its canal, where that runs only one way. */
function bridgeWay(x: number, y: number, tapped: Ori): Ori {
  const { canalAt } = G.canals
  const upright = Boolean(canalAt(x, y - 1) || canalAt(x, y + 1))
  const across = Boolean(canalAt(x - 1, y) || canalAt(x + 1, y))
  return upright === across ? tapped : upright ? 'v' : 'h'
}

/** It grows away from the cat; across the way of a straight tap it lies in the middle. */
function plan(item: string, x: number, y: number): TapPlan {
  const [cx, cy] = catTile()
  const [dx, dy] = [x - cx, y - cy]
  const piece = pieceOf(item)
  let ori: Ori = dx ? 'h' : 'v'
  let w = 1
  let h = 1
  if (piece) {
    if (piece === 'bridge') ori = bridgeWay(x, y, ori)
    const n = G.yardLayout.cellsOf(piece, x, y).length
    ;[w, h] = ori === 'h' ? [n, 1] : [1, n]
  } else {
    // an ornament's long side points away from the cat
    const [wide, deep] = DATA.v119.furnById[item]?.tiles ?? []
    if (wide && deep) ori = (dx ? deep > wide : wide > deep) ? 'v' : 'h'
    ;[w, h] = sizeOf(item, ori)
  }
  const first = (at: number, way: number, size: number): number =>
    way < 0 ? at - size + 1 : way > 0 ? at : at - Math.floor((size - 1) / 2)
  const left = first(x, dx, w)
  const top = first(y, dy, h)
  const cells = Array.from({ length: w * h }, (_, i): Tile => [left + (i % w), top + Math.floor(i / w)])
  return { item, ...(piece && { piece }), ori, x: left, y: piece ? top : top + h - 1, cells }
}

/** Runs something while things lie as the plan wants them to. */
function lying<T>({ ori }: TapPlan, work: () => T): T {
  const { orientation } = G.yardLayout
  G.yardLayout.orientation = ori
  try {
    return work()
  } finally {
    G.yardLayout.orientation = orientation
  }
}

function why(to: TapPlan): string {
  const { item, piece, x, y, cells } = to
  return lying(to, () => {
    if (piece) return G.yardLayout.why(piece, x, y)
    for (const cell of cells) {
      const no = G.yardLayout.why('crate', ...cell)
      if (no) return no
    }
    return G.yardDecor.canPlace(item, x, y) ? '' : '这里放不下这件摆件，所需地块都要空出来。'
  })
}

function commit(tx: number, ty: number): boolean {
  const item = held()
  const tapped = neighbours().some((tile) => sameTile(tile, [tx, ty]))
  if (!item || !tapped || !G.tapPlacement.active()) return false
  const to = plan(item, tx, ty)
  const { piece, x, y } = to
  const no = why(to)
  if (no) return refuse(no, 1.8)
  lying(to, () => (piece ? G.yardLayout.place(piece, x, y) : G.yardDecor.place(item, x, y)))
  G.ui.hotbar()
  return true
}

function active(): boolean {
  const { state } = G.player
  return (
    G.run.playing &&
    G.world.id === 'farm' &&
    (state === 'move' || state === 'life') &&
    held() !== null &&
    !G.ui.blocking() &&
    !G.transition.busy &&
    !G.vehicles.mounted()
  )
}

export const installers = [
  installer('v207_tap', (u) => {
    join('tapPlacement', {
      isItem: (id) => id.startsWith('pc_') || isDecor(id),
      active,
      neighbours,
      plan,
      why,
      commit,
      pending: () => null,
      clear: () => {},
    })
    const inYard = (): boolean => G.world.id === 'farm' && held() !== null
    const elsewhere = (): void => G.ui.toast('摆件要放在自家院子里。', 1.6)

    // With such a thing in hand the button talks, opens and uses what stands ahead. A key or a gamepad also puts the
    // thing down there; a thumb, which taps the tile, doesn't do so by mistake, nor does a key held down.
    u.extend('player', 'smart', (prev) => () => {
      if (!held()) return prev()
      G.player.faceAim()
      if (G.player.probe()) G.player.interact()
      else if (!G.input.hit('e', 'j', 'f', ' ') || !G.tapPlacement.commit(...tileAhead())) G.player.useTool()
    })
    u.extend('player', 'useTool', (prev) => () => {
      if (!held()) prev()
      else if (!inYard()) elsewhere()
    })
    u.extend('player', 'toolPreview', (prev) => (item) => (inYard() ? null : prev(item)))
    u.extend('player', 'smartPreview', (prev) => () => (inYard() ? null : prev()))
  }),
]
