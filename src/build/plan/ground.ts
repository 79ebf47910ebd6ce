import type { Rect } from '../../core/util'
import { DATA, MANIFEST } from '../../data'
import { OPEN, room } from '../../cat/steps/rescue'
import { tileKey } from '../../farm/tiles'
import { G } from '../../game'
import type { Entity, Point2 } from '../../world/world.types'
import { flatBox, siteBuilt, siteFoot } from '../sites'

/** The ground a building would stand on: its foot point, and the rectangle that must be free. */
export interface Footprint {
  x: number
  y: number
  r: Rect
}
type Tile = [tx: number, ty: number]

/** A standing building covers at least so much ground behind its foot, and its picture's lower part up to a limit. */
const DEPTH = 34
const TALL = 60
/** Buildings stand west of the stream; wells anywhere in the yard, on its roads too. */
const WEST = [2, 3, 42, 41] as const

/** The footprint of a site on its anchor: the tile in the middle of its last row. */
export function footprint(tx: number, ty: number, key: string): Footprint | null {
  const site = DATA.sites[key]
  const s = site && MANIFEST.objects[site.type]
  if (!s) return null
  const x = 32 * tx + 16
  if (site.square) {
    const y = 32 * (ty + 1)
    return { x, y, r: [x - 48, y - 64, x + 48, y] }
  }
  const y = 32 * ty + 30
  // a bed under a pit's upper edge would be lost as well
  if (site.flat) return { x, y, r: flatBox({ x, y }) }
  const [left, top, right, bottom] = s.collide ?? [3 - s.w / 2, -Math.min(s.h / 3, 35), s.w / 2 - 3, 0]
  const depth = Math.max(-top, Math.min(0.42 * s.h, TALL), DEPTH)
  return { x, y, r: [x + left, y - depth, x + right, y + bottom] }
}

export function tilesOf(tx: number, ty: number, key: string): Tile[] {
  const print = footprint(tx, ty, key)
  if (!print) return []
  const [x0, y0, x1, y1] = print.r.map((v, i) => Math.floor((i < 2 ? v : v - 1) / 32)) as unknown as Rect
  const tiles: Tile[] = []
  for (let y = y0; y <= y1; y++) for (let x = x0; x <= x1; x++) tiles.push([x, y])
  return tiles
}

const nameOf = (e: Entity): string => (e.kind === 'debris' ? '杂物' : G.inkYard.objName(e))

/** The pit on a tile. It blocks nobody, yet a building put over it would bury it. */
function pitOn(tile: Rect, key: string): string | undefined {
  return Object.keys(DATA.sites).find((other) => {
    if (!DATA.sites[other]!.flat || other === key || !siteBuilt(other)) return false
    return G.util.rectHit(flatBox(siteFoot(other)), tile)
  })
}

/** What keeps a building off a tile, in a word; nothing when it may stand there. */
export function obstacle(tx: number, ty: number, key: string): string | null {
  const W = G.world
  const { w, h, types } = W.map!
  const well = key === 'jiegao'
  const [x0, y0, x1, y1] = well ? [1, 1, w - 1, h - 1] : WEST
  if (tx < x0 || ty < y0 || tx >= x1 || ty >= y1) return '院子边上'
  if (W.isWater(tx, ty)) return '溪水'
  const letter = types[ty]![tx]!
  if (letter !== 'G' && !(well && letter === 'D')) return letter === 'F' ? '林地' : '路面'
  if (W.tileSolid(tx, ty)) return '围挡'
  if (G.farm.soilAt(tx, ty)) return '田地'
  if (G.canals.canalAt(tx, ty)) return '水渠'
  if (W.entAtTile(tx, ty)) return '杂物'
  const inner: Rect = [32 * tx + 4, 32 * ty + 4, 32 * tx + 28, 32 * ty + 28]
  const pit = pitOn(inner, key)
  if (pit) return DATA.sites[pit]!.name
  const flat = G.yardObjects.flatAt(tx, ty)
  if (flat?.mudBank !== undefined) return nameOf(flat)
  return W.tileHasBlocker(tx, ty) ? blocker(tx, ty, inner) : null
}

/** The thing whose box reaches into a rectangle, among those of a tile. */
function blocker(tx: number, ty: number, r: Rect, but?: Entity): string | null {
  const e = G.world.buckets[tileKey(tx, ty)]?.find((one) => one !== but && G.util.rectHit(one.rect!, r))
  return e ? nameOf(e) : null
}

/** What nothing is built over: the cat, a vehicle that waits there, or a pile of wood, which would answer in a door's place. */
function under(r: Rect): string | null {
  const there = ({ x, y }: Point2): boolean => G.util.rectHit(r, [x - 12, y - 10, x + 12, y + 2])
  if (there(G.player)) return '小猫'
  return G.vehicles.waiting().find(there)?.name ?? (G.S.farm.piles.some(there) ? '柴堆' : null)
}

/** What is in the way of a whole building on one of its tiles: also a thing that only its edge would touch. */
export function inTheWay(tx: number, ty: number, key: string, r: Rect): string | null {
  const [x, y] = [32 * tx, 32 * ty]
  const share: Rect = [Math.max(r[0], x), Math.max(r[1], y), Math.min(r[2], x + 32), Math.min(r[3], y + 32)]
  return obstacle(tx, ty, key) ?? blocker(tx, ty, r) ?? under(share)
}

export function valid(tx: number, ty: number, key: string): boolean {
  const print = footprint(tx, ty, key)
  return !!print && tilesOf(tx, ty, key).every(([x, y]) => !inTheWay(x, y, key, print.r))
}

/** What keeps the cat from the door of a building that would stand there, in a word; nothing when it can come and go. */
export function beforeDoor({ x, y, r }: Footprint, key: string): string | null {
  if (!DATA.sites[key]!.door) return null
  // one that is moved no longer stands where it does now
  const old = G.world.ents.find((e) => e.buildMarker === key || e.fixed226 === key)
  const free = (px: number, py: number): boolean => {
    const cat = G.player.collider(px, py)
    return !G.world.rectBlocked(cat, old) && !G.util.rectHit(cat, r)
  }
  if (room(free, x, y + 20, OPEN) >= OPEN) return null
  const [tx, ty] = [Math.floor(x / 32), Math.floor(y / 32)]
  return blocker(tx, ty, [x - 10, y, x + 10, y + 32], old) ?? '围挡'
}

/** The free anchor next to a tile, looked for in growing squares; the tile itself when there is none near. */
export function findFree(tx: number, ty: number, key: string): Tile {
  for (let r = 0; r <= 13; r++)
    for (let dy = -r; dy <= r; dy++)
      for (let dx = -r; dx <= r; dx++)
        if (
          Math.max(Math.abs(dx), Math.abs(dy)) === r &&
          valid(tx + dx, ty + dy, key) &&
          !beforeDoor(footprint(tx + dx, ty + dy, key)!, key)
        )
          return [tx + dx, ty + dy]
  return [tx, ty]
}
