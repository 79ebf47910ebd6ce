import type { Ctx } from '../../core/core.types'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { tileKey } from '../../farm/tiles'
import { G } from '../../game'
import { free, freeSoon, surface } from '../../world/ground/surfaces'
import { thingsWhere } from '../../world/things'
import type { Entity, World } from '../../world/world.types'
import { drawBackdrop } from '../sky/backdrop'
import { drawSeason, followLand, freshLand, landAt, landReady } from './land'
import type { LandPiece } from './land-piece'
import { paintPiece, type Place } from './piece'
import { drawPuddles } from './puddles'
import { SIZE } from './scatter'

/**
 * The ground, held in pieces, so that a frame costs a handful of copies. What has changed is painted again a little
 * each frame; until its turn comes, a piece shows what it showed.
 */
interface Piece {
  cv: HTMLCanvasElement
  /** Sky, hour and quality that it was painted for. */
  look: number
  land: LandPiece
  /** What throws shade here, and the list in which that was last looked up. */
  things: string
  list: unknown
  /** The frame that looks it up again all the same: a thing's picture may have come later. */
  next: number
  /** Number of the frame that last asked for it. */
  frame: number
}
const BUDGET = 2
/** Whose things have changed is looked up for so many pieces a frame, and for each again after so many frames. */
const CHECKS = 4
const AGAIN = 240
/** Once all round the view is made, nothing is looked for there during so many frames. */
const REST = 6
let restUntil = 0
/** Indoors nothing on the ground ever moves: the room is one picture, unless it is vast. */
const LARGEST_ROOM = 1024
/**
 * Behind the hotbar the view reaches past the map's southern edge: the land goes on there, into the shade. It is held
 * as one more row of pieces, so high; so far down the shade is full.
 */
const BELOW = 128
const DUSK = 100

const pieces = new Map<string, Piece>()
let layers: readonly unknown[] = []

const shading = thingsWhere(
  (e) =>
    !e.flat &&
    !e.s.shaded &&
    !e.hidden &&
    !e.nb &&
    !e.critter &&
    !e.vq &&
    !(e.buildMarker && !built(e.buildMarker)),
)
const built = (site: string): boolean => Boolean(G.S.farm[site as keyof typeof G.S.farm])

/** Shadows reach far: what stands so far from a piece counts among its things. */
const REACH = 260
function around({ x0, y0, w, h }: Place): Entity[] {
  return shading().filter(
    (e) => e.x > x0 - REACH && e.x < x0 + w + REACH && e.y > y0 - REACH && e.sy < y0 + h + 60,
  )
}
const named = (things: readonly Entity[]): string =>
  things.map((e) => `${e.s.body && G.assets.img[e.s.body] ? e.t : ''}@${e.x},${e.y}`).join()

/** Sky, hour and quality as one number a look; the shadows follow the sun in steps of 20 minutes. */
let seen: readonly unknown[] = []
let looks = 0
function lookNow(W: World): number {
  const { fx, S } = G
  const { outdoor } = W.map!
  const sun = outdoor && W.sun() ? Math.round(S.minutes / 20) : null
  const now = [fx.gen, sun, outdoor && S.weather, fx.level() === 'low']
  if (now.some((v, i) => v !== seen[i])) {
    seen = now
    looks++
  }
  return looks
}

function dropAll(): void {
  for (const { cv } of pieces.values()) freeSoon(cv)
  pieces.clear()
  restUntil = 0
}

export const installers = [
  installer('fx', () => {
    join('fx', {
      landReady,
      drawSeason,
      freshLand,
      invalidateRect: (x0, y0, x1, y1) => {
        for (let ty = Math.floor(y0 / SIZE); ty <= Math.floor(y1 / SIZE); ty++)
          for (let tx = Math.floor(x0 / SIZE); tx <= Math.floor(x1 / SIZE); tx++) {
            const piece = pieces.get(tileKey(tx, ty))
            if (piece) piece.look = 0
          }
      },
      drawGround: (ctx, W, cx, cy, vw, vh) => {
        const { fx, frameNo } = G
        const map = W.map!
        if (fx.id !== W.id) return
        followLand()
        const now = [map, W.img, W.meadow]
        if (now.some((v, i) => v !== layers[i])) {
          // A better picture of the same ground comes piece by piece: all at once would hold up a frame.
          if (map === layers[0] && layers[1]) for (const piece of pieces.values()) piece.look = 0
          else dropAll()
          layers = now
        }
        const [width, height] = [map.w * 32, map.h * 32]
        const size = !map.outdoor && Math.max(width, height) <= LARGEST_ROOM ? LARGEST_ROOM : SIZE
        const columns = Math.ceil(width / size)
        const rows = Math.ceil(height / size)
        const look = lookNow(W)
        const list = shading()

        // a picture of the whole yard is taken once, and has to be right
        let budget = W.plain ? Infinity : BUDGET
        let checks = W.plain ? Infinity : CHECKS
        const refresh = (tx: number, ty: number, shown: boolean): Piece | undefined => {
          const key = tileKey(tx, ty)
          const piece = pieces.get(key)
          const row = Math.min(ty, rows - 1)
          const land = landAt(tx, row)
          const known = piece?.look === look && piece.land === land
          if (known && piece.list === list && frameNo < piece.next) return piece
          if (!piece ? !shown && budget <= 0 : checks-- <= 0) return piece
          const [x0, y0] = [tx * size, row * size]
          const from = { x0, y0, w: Math.min(size, width - x0), h: Math.min(size, height - y0) }
          const place = ty < rows ? from : { ...from, y0: height, h: BELOW }
          const things = around(place)
          const names = named(things)
          const next = frameNo + AGAIN + ((7 * tx + 11 * ty) % AGAIN)
          if (known && piece.things === names) {
            Object.assign(piece, { list, next })
            return piece
          }
          if (piece && budget <= 0) return piece
          budget--
          const cv = piece?.cv ?? surface(place.w, place.h)[0]
          paintPiece(cv.getContext('2d')!, place, from, land, fx.detail[row * columns + tx], things)
          const fresh = { cv, look, land, things: names, list, next, frame: frameNo }
          pieces.set(key, fresh)
          return fresh
        }

        const [x0, y0] = [Math.floor(cx / size), Math.floor(cy / size)]
        const x1 = Math.floor((cx + vw) / size)
        const last = map.outdoor ? rows : rows - 1
        const y1 = Math.min(last, cy + vh > height ? rows : Math.floor((cy + vh) / size))
        for (let ty = Math.max(0, y0); ty <= y1; ty++)
          for (let tx = Math.max(0, x0); tx <= Math.min(columns - 1, x1); tx++) {
            const piece = refresh(tx, ty, true)!
            piece.frame = frameNo
            ctx.drawImage(piece.cv, tx * size, Math.min(ty * size, height))
          }
        if (y1 === rows) drawDusk(ctx, cx, height, vw)
        // One piece beyond the view is made ahead a frame, so that walking seldom meets a missing one.
        if (!W.plain && budget > 0 && frameNo >= restUntil) {
          budget = 1
          for (let ty = Math.max(0, y0 - 1); ty <= Math.min(last, y1 + 1) && budget; ty++)
            for (let tx = Math.max(0, x0 - 1); tx <= Math.min(columns - 1, x1 + 1) && budget; tx++)
              if (ty < y0 || ty > y1 || tx < x0 || tx > x1) refresh(tx, ty, false)
          if (budget) restUntil = frameNo + REST
        }
        if (pieces.size > (x1 - x0 + 4) * (y1 - y0 + 4)) dropOldest()

        drawBackdrop(ctx, W, cx, cy, vw, vh)
        if (map.outdoor && G.S.weather === 'rain') drawPuddles(ctx, cx, cy, vw, vh)
      },
    })
  }),
]

let dusk: CanvasGradient | undefined
function drawDusk(ctx: Ctx, x: number, edge: number, w: number): void {
  if (!dusk) {
    dusk = ctx.createLinearGradient(0, 0, 0, DUSK)
    dusk.addColorStop(0, 'rgba(30,44,40,0)')
    dusk.addColorStop(1, 'rgba(30,44,40,.8)')
  }
  ctx.fillStyle = dusk
  ctx.translate(0, edge)
  ctx.fillRect(x, 0, w, BELOW)
  ctx.translate(0, -edge)
}

function dropOldest(): void {
  let oldest: [string, Piece] | undefined
  for (const entry of pieces) if (entry[1].frame < (oldest?.[1].frame ?? G.frameNo)) oldest = entry
  if (!oldest) return
  free(oldest[1].cv)
  pieces.delete(oldest[0])
}
