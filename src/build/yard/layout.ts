import { join } from '../../core/join'
import type { YardPiece } from '../../core/saves/state'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { tileKey, tilesChanged } from '../../farm/tiles'
import { G } from '../../game'
import type { Point2 } from '../../world/world.types'

export type Ori = 'h' | 'v'
export type Tile = readonly [tx: number, ty: number]

/** Of `yardLayout`: paths and pieces laid in the yard. */
export interface YardLayout {
  /** Set while a piece is tried or laid that must lie so; otherwise the cat's facing decides. */
  orientation?: Ori | undefined
  orient: () => Ori
  pathAt: (tx: number, ty: number) => string | null
  /** The piece that covers a tile, with any of its cells. */
  pieceAt: (tx: number, ty: number) => YardPiece | null
  /** For whoever changes a piece in the list itself. */
  invalidatePieces: () => void
  cellsOfPiece: (piece: YardPiece) => Tile[]
  /** The tiles that a new one would take. */
  cellsOf: (id: string, tx: number, ty: number) => Tile[]
  /** Why one can't lie here, in the player's words; empty when it can. */
  why: (id: string, tx: number, ty: number) => string
  /** Lays one from the bag; answers like `why`. */
  place: (id: string, tx: number, ty: number) => string
  /** Gives what lies on the tile back to the cat; false when there is nothing, or a crate with goods in it. */
  take: (tx: number, ty: number) => boolean
  /** Puts the pieces' things into the yard anew. */
  addPieces: () => void
}

/** A row of changes is saved once, so long after the last one. */
const SAVE_AFTER = 1500
const SIZE = 32

/** Tiles in a row from the first one on. */
export const along = (tx: number, ty: number, ori: Ori, n: number): Tile[] =>
  Array.from({ length: n }, (_, i) => (ori === 'v' ? [tx, ty + i] : [tx + i, ty]))
const lengthOf = (id: string): number => (DATA.v192.pieces[id]?.long ? 2 : 1)

// --- what lies where

let covered = new Map<string, YardPiece>()
let list: YardPiece[] | null = null
let length = 0

function pieceAt(tx: number, ty: number): YardPiece | null {
  const pieces = G.S?.v192?.pieces
  if (!pieces) return null
  if (pieces !== list || pieces.length !== length) {
    covered = new Map()
    for (const piece of pieces) for (const [x, y] of cellsOfPiece(piece)) covered.set(tileKey(x, y), piece)
    list = pieces
    length = pieces.length
  }
  return covered.get(tileKey(tx, ty)) ?? null
}
/** A bridge of an early save has no direction and lies on one tile. */
const cellsOfPiece = ({ id, tx, ty, ori }: YardPiece): Tile[] =>
  along(tx, ty, ori ?? 'h', id === 'bridge' && !ori ? 1 : lengthOf(id))

// --- whether it may lie there

const onCat = (tx: number, ty: number): boolean =>
  Math.abs(G.player.x - (tx * SIZE + 16)) < 16 && Math.abs(G.player.y - 4 - (ty * SIZE + 16)) < 16

/** A pile of wood or a vehicle that waits there blocks nobody, yet nothing is set on it. */
function waitsOn(tx: number, ty: number): boolean {
  const inner = [tx * SIZE + 4, ty * SIZE + 4, tx * SIZE + 28, ty * SIZE + 28] as const
  const on = ({ x, y }: Point2): boolean => G.util.rectHit(inner, [x - 12, y - 10, x + 12, y + 2])
  return G.S.farm.piles.some(on) || G.vehicles.waiting().some(on)
}

function refusal(id: string, tx: number, ty: number): string {
  const { world: W, canals, farm, yardLayout } = G
  const { path, fence } = DATA.v192.pieces[id]!
  const bridge = id === 'bridge'
  const canal = canals.canalAt(tx, ty)
  const laid = yardLayout.pathAt(tx, ty)
  if (!W.inBounds(tx, ty) || !farm.owned(tx, ty) || W.isWater(tx, ty) || W.tileSolid(tx, ty))
    return '这里不能摆。'
  if (farm.soilAt(tx, ty)) return '这是耕地，先别摆。'
  if (canal && !bridge) return '渠上只能搭桥。'
  if (canal?.gate) return '闸口上不能搭桥。'
  if (yardLayout.pieceAt(tx, ty)) return '这格已经有东西了。'
  if (path && laid === id) return '已经铺过了。'
  if (!path && !bridge && laid) return '这格铺了路，先把路收起来。'
  if (W.entAtTile(tx, ty)) return '先把杂物清掉。'
  if (path || bridge) return ''
  if (W.tileHasBlocker(tx, ty) || G.yardObjects.flatAt(tx, ty) || waitsOn(tx, ty)) return '有东西挡着。'
  return !fence && onCat(tx, ty) ? '猫站在这儿呢，让一让。' : ''
}

function why(id: string, tx: number, ty: number): string {
  if (!DATA.v192.pieces[id]) return '这件物品还不能摆放。'
  if (G.world.id !== 'farm') return '回小院里再布置。'
  const cells = G.yardLayout.cellsOf(id, tx, ty)
  if (id === 'bridge') {
    if (!G.canals.canalAt(tx, ty)) return '渠桥只能搭在渠上。'
    if (!cells.every(([x, y]) => G.canals.canalAt(x, y))) return '渠桥两格宽，这一段渠不够长。'
  }
  for (const [x, y] of cells) {
    const no = refusal(id, x, y)
    if (no) return no
  }
  return ''
}

// --- laying and taking up

let timer: ReturnType<typeof setTimeout> | undefined
export function saveSoon(reason: string): void {
  clearTimeout(timer)
  const { S } = G
  timer = setTimeout(() => {
    // another game may have been opened meanwhile
    if (G.S === S) G.save.write(reason)
  }, SAVE_AFTER)
}

/** Indexes the yard's things anew and leaves its painted ground as it is. */
export function indexThings(): void {
  G.world.lite = true
  try {
    G.world.rebuild()
  } finally {
    G.world.lite = false
  }
}
/** After something was put down or taken up: only the ground near it is painted anew. */
export function thingsChangedAt(tx: number, ty: number): void {
  const [x, y] = [tx * SIZE, ty * SIZE]
  G.fx.invalidateRect(x - 96, y - 110, x + 192, y + 128)
  // the box of what was put down may reach over the edge of the cat's own tile
  G.player.unstick()
}

function changed(id: string, tx: number, ty: number): void {
  tilesChanged()
  if (!DATA.v192.pieces[id]?.path) {
    G.yardLayout.addPieces()
    thingsChangedAt(tx, ty)
    if (id === 'bridge' || id === 'well_stone') {
      G.wetGround.quietWet = true
      try {
        G.canals.canalChanged()
      } finally {
        G.wetGround.quietWet = false
      }
    }
  }
  saveSoon('lay192')
}

/** The crafted item, or the copper for a piece that was never one; says which where it was a matter of copper. */
function giveBack(id: string, crafted: boolean): string {
  const def = DATA.v192.pieces[id]
  if (crafted) {
    G.inv.hold182(`pc_${id}`, 1, true)
    return ''
  }
  G.S.copper += def?.price ?? 0
  return `+${def?.price ?? 0} 文`
}
function liftPath(key: string): { id: string; paid: string } {
  const { paths, pcp } = G.yard.st()!
  const id = paths[key]!
  const crafted = Boolean(pcp?.[key])
  delete paths[key]
  if (pcp) delete pcp[key]
  return { id, paid: giveBack(id, crafted) }
}

function place(id: string, tx: number, ty: number): string {
  G.yard.landDirty(tx, ty)
  const no = why(id, tx, ty)
  if (no) return no
  const yard = G.yard.st()!
  const key = tileKey(tx, ty)
  const { path } = DATA.v192.pieces[id]!
  G.inv.takeId(`pc_${id}`, 1)
  if (path) {
    if (yard.paths[key]) liftPath(key)
    yard.paths[key] = id
    ;(yard.pcp ??= {})[key] = 1
  } else yard.pieces.push({ id, tx, ty, ori: G.yardLayout.orient(), pc: 1 })
  // silt that lay there could no longer be reached
  if (id === 'bridge')
    for (const cell of G.yardLayout.cellsOf(id, tx, ty)) G.canals.canalAt(...cell)!.silt = 0
  changed(id, tx, ty)
  G.audio.sfx(path ? 'potplace' : 'place')
  G.world.burst(tx * SIZE + 16, ty * SIZE + 24, 'dirt', 4)
  return ''
}

function take(tx: number, ty: number): boolean {
  G.yard.landDirty(tx, ty)
  const yard = G.yard.st()!
  const key = tileKey(tx, ty)
  const piece = G.yardLayout.pieceAt(tx, ty)
  let told: string
  let id: string
  if (yard.paths[key]) {
    const path = liftPath(key)
    id = path.id
    told = path.paid
  } else if (piece) {
    if (Object.keys(piece.inv ?? {}).length) {
      G.ui.toast('箱子里还有东西，先取出来。', 2)
      return false
    }
    id = piece.id
    yard.pieces.splice(yard.pieces.indexOf(piece), 1)
    told = giveBack(id, Boolean(piece.pc)) || `收回「${DATA.v192.pieces[id]?.name ?? id}」`
  } else return false
  if (told) G.ui.floatText(tx * SIZE + 16, ty * SIZE, told)
  G.ui.hud()
  G.ui.hotbar()
  changed(id, tx, ty)
  return true
}

export const installers = [
  installer('v192_build', () => {
    join('yardLayout', {
      orient: () =>
        G.yardLayout.orientation ?? (G.player.dir === 'up' || G.player.dir === 'down' ? 'h' : 'v'),
      pathAt: (tx, ty) => G.S?.v192?.paths?.[tileKey(tx, ty)] ?? null,
      pieceAt,
      invalidatePieces: () => {
        list = null
      },
      cellsOfPiece,
      cellsOf: (id, tx, ty) => along(tx, ty, G.yardLayout.orient(), lengthOf(id)),
      why,
      place,
      take,
    })
  }),
]
