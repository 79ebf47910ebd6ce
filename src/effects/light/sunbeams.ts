/*
 * Paints sunlight falling through the back windows of certain rooms: for each pane a fading beam
 * and a round pool of light on the floor. The map's id picks the panes from a table, and a map
 * without an entry gets nothing. The clock sets strength, colour and slant; clouds dim the light,
 * rain and snow stop it. The canvas is changed only between save and restore, so the caller gets
 * it back as it was.
 */
import type { Ctx } from '../../core/core.types'
import type { MapId } from '../../data/maps'
import type { Point } from '../../data/types'
import { G } from '../../game'

/** A room: its side walls' depth in the picture, and where the sun comes through the back wall, half a window each. */
interface Room {
  side: number
  panes: readonly Point[]
}
const ROOMS: Partial<Record<MapId, Room>> = {
  house: {
    side: 0,
    panes: [
      [54, 24],
      [72, 24],
      [198, 24],
      [216, 24],
    ],
  },
  toolroom193: {
    side: 32,
    panes: [
      [204, 27],
      [236, 27],
    ],
  },
  garage220: {
    side: 32,
    panes: [
      [90, 29],
      [106, 29],
      [342, 29],
      [358, 29],
    ],
  },
}
const FLOOR = 214
const GOLD = '255,211,135'
const NOON = '255,242,198'

/** From the window onto the floor: leaning right in the morning, left in the evening. */
export function drawSunbeams(ctx: Ctx, cx: number, cy: number): void {
  const room = ROOMS[G.world.id!]
  if (!room) return
  const { weather, minutes } = G.S
  const h = minutes / 60
  const { clamp } = G.util
  const rise = clamp((h - 5.7) / 1.6, 0, 1)
  const set = clamp((18.7 - h) / 1.6, 0, 1)
  // The lower of two ramps counts: light grows from 5:42 to 7:18, stays full until 17:06 and is
  // gone by 18:42.
  const strength = Math.min(rise, set) * (weather === 'cloud' ? 0.4 : 1)
  if (strength <= 0 || weather === 'rain' || weather === 'snow') return
  const ink = h < 9 || h > 16 ? GOLD : NOON
  const { w, h: rows } = G.world.map!
  // At 6:00 the clamp gives 0 and the lean is 1.5 * 42 = 63 pixels to the right; it is 0 at 15:00
  // and -21 from 18:00 on.
  const lean = (0.5 - (clamp((h - 6) / 12, 0, 1) * 2 - 1)) * 42
  ctx.save()
  ctx.translate(-cx, -cy)
  ctx.beginPath()
  ctx.rect(room.side, 0, w * 32 - 2 * room.side, rows * 32)
  ctx.clip()
  ctx.globalCompositeOperation = 'screen'
  for (const [x, y] of room.panes) {
    const end = x + lean
    const beam = ctx.createLinearGradient(x, y, end, FLOOR - 2)
    beam.addColorStop(0, `rgba(${ink},${0.3 * strength})`)
    beam.addColorStop(1, `rgba(${ink},0)`)
    ctx.fillStyle = beam
    ctx.beginPath()
    ctx.moveTo(x - 7, y)
    ctx.lineTo(x + 7, y)
    ctx.lineTo(end + 24, FLOOR)
    ctx.lineTo(end - 24, FLOOR)
    ctx.fill()
    const pool = ctx.createRadialGradient(end, 196, 4, end, 196, 40)
    pool.addColorStop(0, `rgba(${ink},${0.24 * strength})`)
    pool.addColorStop(1, `rgba(${ink},0)`)
    ctx.fillStyle = pool
    ctx.fillRect(end - 40, 156, 80, 80)
  }
  ctx.restore()
}
