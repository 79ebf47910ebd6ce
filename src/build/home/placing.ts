import { FACING } from '../../cat/steps/walk'
import type { Tile } from '../../cat/cat.types'
import { beforeLoad, refuse } from '../../core/declare'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import type { Rect } from '../../core/util'
import { DATA } from '../../data'
import type { FurnDef } from '../../data/build/furniture'
import type { MapId } from '../../data/maps'
import { G } from '../../game'
import type { Point2 } from '../../world/world.types'
import { showBar } from './placing-bar.panel'

/** Putting furniture into a room, on the tile that the player taps. */

/** Out of the bag, or from its place in the room: by number, where a piece may stand there several times. */
export type From = 'bag' | 'move' | number
/** A room that can be furnished. */
export interface Room {
  /** Tiles that may take a piece; the ends don't belong to it. */
  tiles: Rect
  /** Where the foot of a piece comes to stand on a tile; null when it can't stand there. */
  spot: (piece: FurnDef, tx: number, ty: number, from: From) => Point2 | null
  /** Pictures and rugs have their own place there, and nobody is asked where. */
  ownPlaces?: true
  /** What a press on a tile that isn't free says. */
  no: string
  /** What the bar says while a piece for the wall or the floor looks for its tile, and its way out. */
  bar: Record<'wall' | 'floor' | 'stop', string>
  /** Deals with a piece from the bag for which the room has no use; false when there is one. */
  taken: (piece: FurnDef) => boolean
  /** Notes where a piece stands now and takes it from where it was; false, with a word, when it can't. */
  put: (piece: FurnDef, from: From, at?: Point2) => boolean
  /** Shows the room as it is furnished now. */
  refresh: () => void
}
export const rooms: Partial<Record<MapId, Room>> = {}
export const roomHere = (): Room | undefined => rooms[G.world.id!]

export interface Furnisher {
  startPlace: (id: string, from: From) => void
  stopPlace: () => void
  /** Where the cat sleeps, when the player has moved its bed. */
  bedSpot: () => Point2 | undefined
}

let job: { piece: FurnDef; from: From } | null = null
export const placing = (): boolean => !!job

export const within = ([x0, y0, x1, y1]: Rect, x: number, y: number): boolean =>
  x >= x0 && x < x1 && y >= y0 && y < y1
export const footOn = (tx: number, ty: number): Point2 => ({ x: tx * 32 + 16, y: ty * 32 + 28 })

/** Where the piece in question would stand on a tile. */
export function spotOn(tx: number, ty: number): Point2 | null {
  const room = roomHere()
  return job && room && within(room.tiles, tx, ty) ? room.spot(job.piece, tx, ty, job.from) : null
}

/** Whether that piece can stand there. */
export const tileFree = (tx: number, ty: number): boolean => !!spotOn(tx, ty)

/**
 * The tile that keys mean: ahead of the cat, or the first free one beyond, since a wide piece finds no room right
 * before its paws.
 */
export function tileAhead(): Tile {
  const near = G.player.targetTile()
  const [dx, dy] = FACING[G.player.dir]
  const steps = G.player.mouseTile() ? [0] : [0, 1, 2, 3]
  return (
    steps.map((n): Tile => [near[0] + n * dx, near[1] + n * dy]).find((tile) => tileFree(...tile)) ?? near
  )
}

function done(room: Room, word?: string): void {
  G.audio.sfx(word ? 'place' : 'potplace')
  if (word) G.ui.toast(word, 1.8)
  G.ui.hotbar()
  G.save.write('furn')
  room.refresh()
}

/** A tap on a tile of the room. */
export function placeOn(tx: number, ty: number): void {
  const room = roomHere()
  if (!job || !room) return
  const at = spotOn(tx, ty)
  if (!at) return void refuse(room.no, 1.6)
  const { piece, from } = job
  if (from === 'bag' && !G.inv.count(piece.id)) return stop()
  if (!room.put(piece, from, at)) return
  stop()
  done(room)
  G.world.burst(at.x, at.y - 6, 'spark', 6)
}

function start(id: string, from: From): void {
  const piece = DATA.v119.furnById[id]
  if (!piece || piece.yard) return
  const room = roomHere()
  if (!room) return G.ui.toast('家具要摆进小木屋里。', 1.8)
  if (from === 'bag' && (!G.inv.count(id) || room.taken(piece))) return
  if (room.ownPlaces && (piece.layer === 'wall' || piece.layer === 'rug')) {
    if (room.put(piece, from)) done(room, `${piece.layer === 'wall' ? '挂好了' : '铺好了'}：${piece.name}`)
    return
  }
  job = { piece, from }
  showBar(piece, room.bar)
}
function stop(): void {
  if (!job) return
  job = null
  showBar(null)
}

const holdsPiece = (): FurnDef | undefined => {
  const piece = DATA.v119.furnById[G.inv.sel()?.id ?? '']
  return piece && !piece.yard ? piece : undefined
}

export const installers = [
  installer('v181_build', (u) => {
    join('furnisher', { startPlace: start, stopPlace: stop })
    beforeLoad(u, '*', 'furniture in hand', stop)
    u.extend('hooks', 'preview', (prev) => (item, tx, ty) => {
      const piece = DATA.v119.furnById[item]
      if (!piece || piece.yard) return prev(item, tx, ty)
      if (job) return null
      const words = { wall: '挂到墙上', rug: '铺地毯' } as Record<string, string>
      const room = roomHere()
      const ok = !!room
      const here = room?.ownPlaces ? (words[piece.layer!] ?? '选一格摆放') : '选格摆放'
      const label = room ? here : '回小木屋里摆'
      return { tx, ty, item, kind: 'furn181', ok, label }
    })
    u.extend('hooks', 'useItem', (prev) => (slot, tx, ty) => {
      const piece = DATA.v119.furnById[slot.id]
      if (!piece || piece.yard) return prev(slot, tx, ty)
      G.furnisher.startPlace(slot.id, 'bag')
      return true
    })
    // In a furnished room something always stands near: it keeps quiet while the cat brings one more piece.
    u.extend('player', 'probe', (prev) => () => {
      const near = G.world.actAt(...G.player.sensor())
      return near?.furn && roomHere() && holdsPiece() ? null : prev()
    })
  }),
]
