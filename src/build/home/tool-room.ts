/*
 * Makes the room behind the shed's door a place that can be walked into and furnished. The saved
 * list from pieces() is the one source: spot answers whether and where a piece may stand, put and
 * takeBack change the list, and refresh drops the furniture's entities and makes them anew from
 * it. An entity knows its piece by nth, its index in that list, so a change to the list has to be
 * followed by refresh before a menu is used again.
 */
import { siteFoot } from '../sites'
import { front } from '../../cat/front'
import { things } from '../../core/declare'
import { installer } from '../../core/units'
import type { Rect } from '../../core/util'
import { DATA, MANIFEST } from '../../data'
import type { FurnDef } from '../../data/build/furniture'
import { G } from '../../game'
import type { Entity, World } from '../../world/world.types'
import { put, spriteOf } from './furnishing'
import { footOn, type Room, rooms, within } from './placing'
import { pieces } from './tool-room.state'

declare module '../../world/world.types' {
  interface Entity {
    /** Which of the tool room's pieces it is. */
    nth?: number
  }
}

/** The room behind the tool shed's door: its three bins, and whatever the cat puts there. */

const ROOM = 'toolroom193'
/**
 * The index serves as the bin's number in the field stores, so the order must match theirs.
 */
const BINS = ['shedrack193', 'shedcab193', 'shedcube193'] as const
const [BIN_Y, BIN_STEP] = [3.7, 4]
/** Floor pieces begin before the bins; what hangs takes the wall's lower tiles beside the window and its lanterns. */
const FLOOR: Rect = [1, 4, 13, 9]
const WALL: Rect = [1, 1, 13, 2]
const WINDOW: Rect = [5, 1, 9, 2]
const LANTERNS = [5.5, 8.5]
const INSIDE: Rect = [32, 64, 416, 288]
/**
 * In pixels, like INSIDE, while the areas above are in tiles: the exit's columns 6 and 7 with two
 * pixels to spare at each side.
 */
const DOORWAY: Rect = [190, 232, 258, 320]

/**
 * Without collision data the box has the picture's full width, from 12 above the foot to 3 below;
 * an unknown key counts as 32 wide.
 */
function boxOf(key: string, x: number, y: number): Rect {
  const sprite = MANIFEST.objects[key]
  const half = (sprite?.w ?? 32) / 2
  const [x0, y0, x1, y1] = sprite?.collide ?? [-half, -12, half, 3]
  return [x + x0, y + y0, x + x1, y + y1]
}
/** A pair hangs to either side of its place. */
function partsOf(piece: FurnDef, x: number): [key: string, x: number][] {
  const { id, pieces: parts } = piece
  if (!parts) return [[spriteOf(piece), x]]
  // Only the distance between the halves matters: offsets of 40 and 80 have their middle at 60, so
  // they hang at x - 20 and x + 20.
  const middle = parts.reduce((sum, [, at]) => sum + at[0], 0) / parts.length
  return parts.map(([suffix, at]) => [`${id}_${suffix}`, x + at[0] - middle])
}
const boxesOf = (piece: FurnDef, x: number, y: number): Rect[] =>
  partsOf(piece, x).map(([key, at]) => boxOf(key, at, y))

/**
 * Gives the foot for a piece on a tile, or null where it may not stand. A piece being moved is
 * left out by its index, or it would block its own place.
 */
const spot: Room['spot'] = (piece, tx, ty, from) => {
  const { player, util, world } = G
  const others = pieces().filter((_, i) => i !== from)
  if (piece.layer === 'wall') {
    if (!within(WALL, tx, ty) || within(WINDOW, tx, ty)) return null
    const at = { x: footOn(tx, ty).x, y: piece.slot![1] }
    const taken = others.flatMap(({ id, x, y }) => {
      const other = DATA.v119.furnById[id]
      return other?.layer === 'wall' ? boxesOf(other, x, y) : []
    })
    // Each half is tested by its span along the wall; touching edges are allowed. The sum of both
    // edges over 64 is its middle in tiles: 280 and 296 give 9, just past the window.
    const free = boxesOf(piece, at.x, at.y).every(
      ([left, , right]) =>
        left >= INSIDE[0] &&
        right <= INSIDE[2] &&
        !within(WINDOW, (left + right) / 64, ty) &&
        !taken.some((box) => box[0] < right && box[2] > left),
    )
    return free ? at : null
  }
  if (!within(FLOOR, tx, ty) || world.tileSolid(tx, ty)) return null
  const at = footOn(tx, ty)
  const box = boxOf(piece.keys[0]!, at.x, at.y)
  const outside = box[0] < INSIDE[0] || box[1] < INSIDE[1] || box[2] > INSIDE[2] || box[3] > INSIDE[3]
  if (outside || util.rectHit(box, DOORWAY)) return null
  // one walks over it, and other pieces may stand on it
  if (MANIFEST.objects[piece.keys[0]!]?.flat) return at
  if (util.rectHit(box, player.collider(player.x, player.y))) return null
  const taken = (e: Entity): boolean =>
    !!e.rect && !e.flat && !(e.act === 'shedfurn194' && e.nth === from) && util.rectHit(e.rect, box)
  return world.ents.some(taken) ? null : at
}

function refresh(world: World = G.world): void {
  world.ents = world.ents.filter((e) => e.act !== 'shedfurn194')
  // first the rugs: a toy shows on them, whichever came first
  for (const rugs of [true, false])
    pieces().forEach(({ id, x, y }, nth) => {
      // A piece with an unknown id is not shown but stays in the list, and nth still counts it.
      const row = DATA.v119.furnById[id]
      if (!row || (row.layer === 'rug') !== rugs) return
      const own = { act: 'shedfurn194' as const, nth }
      for (const [key, at] of partsOf(row, x)) put(world, row, key, [at, y], own)
    })
  world.rebuild()
}

function takeBack(nth: number): void {
  const { id } = pieces()[nth]!
  // A truthy answer means it did not fit, so the piece leaves the list only after this.
  if (G.inv.add(id, 1, true)) return G.ui.toast('行囊满了。')
  pieces().splice(nth, 1)
  refresh()
  G.audio.sfx('pickup')
  G.ui.hotbar()
  G.save.write('shed-furn-take')
}
function menu({ nth, furn }: Entity): void {
  const piece = DATA.v119.furnById[furn ?? '']
  if (!piece || nth === undefined) return
  G.ui.choice(`这件「${piece.name}」……`, [
    ['挪个位置', () => G.furnisher.startPlace(piece.id, nth)],
    ['收进行囊', () => takeBack(nth)],
    ['算了'],
  ])
}

export const installers = [
  installer(
    'v194_shed',
    (u) => {
      G.spaces.defSpace(ROOM, {
        ...{ name: '工具房', w: 14, h: 10, ground: 'assets/v194/toolroom_ground.webp', peaceful: true },
        solid: (x, y) => x < 1 || x > 12 || y < 2 || (y > 8 && x !== 6 && x !== 7),
        objs: [
          ...LANTERNS.map((x) => ({ t: 'furn_red_lantern', x, y: 1.65 })),
          ...BINS.map((t, nth) => ({
            t,
            x: 3 + nth * BIN_STEP,
            y: BIN_Y,
            act: 'shedbin193',
            id: String(nth),
          })),
        ],
        enter: [7, 7.6, 'up'],
        exits: [{ rect: [6, 8.6, 8, 10], to: { map: 'farm', x: 688, y: 482, dir: 'down' } }],
        // The shed can be moved, so the exit's written target is replaced by a spot 36 pixels
        // below its present foot.
        start: (world) => {
          const { x, y } = siteFoot('tool226')
          world.map!.triggers[0]!.warp = { map: 'farm', x, y: y + 36, dir: 'down' }
          refresh(world)
        },
      })
      rooms[ROOM] = {
        tiles: [1, 1, 13, 9],
        spot,
        no: '这里放不下，请留出门口与柜架。',
        bar: { wall: '点后墙亮格 · 门口留空', floor: '点地上亮格 · 门口留空', stop: '取消' },
        taken: () => false,
        // A moved piece keeps its index; one from the bag is taken out of it only here, so a
        // refused place costs nothing.
        put: ({ id }, from, at) => {
          const list = pieces()
          if (!at) return false
          if (typeof from === 'number') list[from] = { id, ...at }
          else {
            G.inv.takeId(id, 1)
            list.push({ id, ...at })
          }
          return true
        },
        refresh,
      }
      front(u, 'shed192', 23)
      things(u, {
        shed192: {
          label: '进工具房',
          leads: true,
          use: () => G.spaces.enterSpace(ROOM),
        },
        shedbin193: {
          label: ({ spid }) => {
            const nth = Number(spid)
            const { titles, caps, bin } = G.fieldStores.shed
            return `${titles[nth]} · ${bin(nth).length}/${caps[nth]}格`
          },
          leads: true,
          use: ({ spid }) => {
            G.audio.sfx('open')
            G.fieldStores.shed.open(Number(spid))
          },
        },
        shedfurn194: { label: ({ furn }) => DATA.v119.furnById[furn ?? '']?.name ?? null, use: menu },
      })
    },
    1,
  ),
]
