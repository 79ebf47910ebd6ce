import { join } from '../../core/join'
import type { PlacedDecor } from '../../core/saves/state'
import { installer } from '../../core/units'
import type { Rect } from '../../core/util'
import { DATA, MANIFEST } from '../../data'
import { tileKey } from '../../farm/tiles'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'
import { type FenceKind, maskOf } from './fence-sprites'
import { indexThings, type Ori, saveSoon, thingsChangedAt, type Tile } from './layout'

declare module '../../world/world.types' {
  interface Entity {
    /** The record of a fence panel, lantern or ornament that the cat has placed. */
    pref?: PlacedDecor
  }
}
/** Of `yardDecor`: fence panels, lanterns and ornaments on the yard's grass. */
export interface YardDecor {
  /** Whether all its tiles are free of other decor; `tx`, `ty` is the left one of the lowest. */
  canPlace: (id: string, tx: number, ty: number) => boolean
  /** Puts one from the bag there; false when there is none or no room. */
  place: (id: string, tx: number, ty: number) => boolean
}
/** Of `yardLayout`. */
export interface DecorRecords {
  /** The tiles that a record takes. */
  legacyCells: (decor: PlacedDecor) => Tile[]
}

const SIZE = 32
/** Items whose sprite goes by another name. */
const SPRITES: Record<string, string> = { fence_panel: 'fence_h', lantern_kit: 'lantern' }
/** The item that a placed thing was and becomes again. */
export const itemOf = (t: string): string => Object.keys(SPRITES).find((id) => SPRITES[id] === t) ?? t
export const isDecor = (id: string): boolean =>
  Object.hasOwn(SPRITES, id) || Boolean(DATA.v119.furnById[id]?.yard)

/** Columns and rows of a piece of decor as it lies. */
export function sizeOf(t: string, ori: Ori = 'h'): readonly [w: number, h: number] {
  const [w, h] = DATA.v119.furnById[t]?.tiles ?? [1, 1]
  return ori === 'v' ? [h, w] : [w, h]
}
function legacyCells({ t, tx, ty, ori }: PlacedDecor): Tile[] {
  const [w, h] = sizeOf(t, ori)
  return Array.from({ length: w * h }, (_, i) => [tx + (i % w), ty - h + 1 + Math.floor(i / w)])
}

// --- how it stands

const JOINS: Record<string, FenceKind> = { fence_h: 'fence', furn_yard_wall: 'fence_stone' }

function stand(e: Entity, at: PlacedDecor, among: ReadonlyMap<string, PlacedDecor>): void {
  const { t, tx, ty, ori = 'h' } = at
  const plain = MANIFEST.objects[t]!
  const kind = JOINS[t]
  const turned = ori === 'v' ? MANIFEST.objects[`${t}_v193`] : undefined
  const [x, y] = [tx * SIZE, (ty + 1) * SIZE]
  e.flip = false
  e.anim = false
  if (kind) {
    const mask = maskOf(tx, ty, (cx, cy) => among.get(tileKey(cx, cy))?.t === t)
    e.s = MANIFEST.objects[G.yardLayout.fenceSprite(kind, mask, ori).name]!
    Object.assign(e, { x: x + SIZE / 2, y, rect: [x + 1, y - SIZE + 1, x + SIZE - 1, y - 1] satisfies Rect })
  } else if (turned) {
    const [w, h] = sizeOf(t, ori)
    const rect: Rect = [x + 2, y - h * SIZE + 2, x + w * SIZE - 2, y - 2]
    Object.assign(e, { s: turned, x: x + (w * SIZE) / 2, y: y - 2, rect })
    // without a picture of its own it is the usual one, seen from the other side
    e.flip = turned.body === plain.body
  } else {
    e.flip = ori === 'v'
    e.anim = Boolean(plain.frames)
    e.fps = 4
  }
  e.sx = e.x - e.s.foot[0]
  e.sy = e.y - e.s.foot[1]
  // while a map is loaded, all are dressed at its end
  if (G.fx.id === G.world.id) G.calendar.dress(e, G.world)
}
/** Fences join and part as their neighbours come and go. */
function standAll(): void {
  const { placed } = G.S.farm
  if (!placed.length) return
  const among = new Map(placed.map((decor) => [tileKey(decor.tx, decor.ty), decor]))
  for (const e of G.world.ents) if (e.pref) stand(e, e.pref, among)
}

// --- putting it there

function canPlace(id: string, tx: number, ty: number): boolean {
  const taken = new Set(G.S.farm.placed.flatMap(legacyCells).map(([x, y]) => tileKey(x, y)))
  const cells = legacyCells({ t: SPRITES[id] ?? id, tx, ty, ori: G.yardLayout.orient() })
  return cells.every(([x, y]) => !taken.has(tileKey(x, y)) && !G.yardLayout.why('crate', x, y))
}
function place(id: string, tx: number, ty: number): boolean {
  if (!isDecor(id) || !G.inv.count(id) || !G.yardDecor.canPlace(id, tx, ty)) return false
  G.inv.takeId(id, 1)
  const decor: PlacedDecor = { t: SPRITES[id] ?? id, tx, ty, ori: G.yardLayout.orient() }
  G.S.farm.placed.push(decor)
  G.world.addObj(decor.t, tx * SIZE + 16, ty * SIZE + 30, { act: 'placedobj', pref: decor })
  indexThings()
  thingsChangedAt(tx, ty)
  G.audio.sfx(SPRITES[id] ? 'place' : 'potplace')
  G.world.burst(tx * SIZE + 16, ty * SIZE + 26, 'spark', 6)
  saveSoon('placed')
  return true
}

export const installers = [
  installer('v119_home', () => void join('yardDecor', { canPlace, place }), 1),
  installer('v193_legacy', (u) => {
    join('yardLayout', { legacyCells })
    u.extend('world', 'rebuild', (prev) => () => {
      if (G.world.id === 'farm' && G.S) standAll()
      prev()
    })
  }),
]
