import { beforeLoad, refuse } from '../../core/declare'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import type { Rect } from '../../core/util'
import { DATA, MANIFEST } from '../../data'
import type { FurnDef } from '../../data/build/furniture'
import type { MapId } from '../../data/maps'
import { G } from '../../game'
import type { Point2 } from '../../world/world.types'
import { showBar } from './placing.panel'

/** Putting furniture into a room: pictures and rugs have their place, all else goes where the player taps. */

export type From = 'bag' | 'move'
/** A room that can be furnished. */
export interface Room {
  /** Tiles where pieces may stand, and those that stay free all the same; the ends belong to neither. */
  floor: Rect
  doorway: Rect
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

const within = ([x0, y0, x1, y1]: Rect, x: number, y: number): boolean =>
  x >= x0 && x < x1 && y >= y0 && y < y1
const footOn = (tx: number, ty: number): Point2 => ({ x: tx * 32 + 16, y: ty * 32 + 28 })

/** Whether the piece in question can stand on a tile. */
export function tileFree(tx: number, ty: number): boolean {
  const room = roomHere()
  if (!job || !room || !within(room.floor, tx, ty) || within(room.doorway, tx, ty)) return false
  if (G.world.tileSolid(tx, ty)) return false
  const { x, y } = footOn(tx, ty)
  const { player, util, world } = G
  if (Math.abs(player.x - x) < 18 && Math.abs(player.y - y + 4) < 18) return false
  const { id, keys } = job.piece
  const [x0, y0, x1, y1] = MANIFEST.objects[keys[0]!]?.collide ?? [0, 0, 0, 0]
  if (util.rectHit([x + x0, y + y0, x + x1, y + y1], player.collider(player.x, player.y))) return false
  const middle: Rect = [x - 10, y - 14, x + 10, y + 2]
  return !world.ents.some((e) => e.rect && !e.nb && !e.flat && e.furn !== id && util.rectHit(e.rect, middle))
}

function done(room: Room, word?: string): void {
  G.audio?.sfx(word ? 'place' : 'potplace')
  if (word) G.ui.toast(word, 1.8)
  G.ui.hotbar()
  G.save.write('furn')
  room.refresh()
}

/** A tap on a tile of the room. */
export function placeOn(tx: number, ty: number): void {
  const room = roomHere()
  if (!job || !room) return
  if (!tileFree(tx, ty)) return void refuse('这一格放不下，换一格。', 1.4)
  const { piece, from } = job
  if (from === 'bag' && !G.inv.count(piece.id)) return stop()
  const at = footOn(tx, ty)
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
  if (piece.layer === 'wall' || piece.layer === 'rug') {
    if (room.put(piece, from)) done(room, `${piece.layer === 'wall' ? '挂好了' : '铺好了'}：${piece.name}`)
    return
  }
  job = { piece, from }
  showBar(piece.name)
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
      const ok = !!roomHere()
      const label = ok ? (words[piece.layer!] ?? '选一格摆放') : '回小木屋里摆'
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
      return near?.act === 'furn181' && roomHere() && holdsPiece() ? null : prev()
    })
  }),
]
