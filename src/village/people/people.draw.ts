import type { Ctx } from '../../core/core.types'
import { MANIFEST } from '../../data'
import { G } from '../../game'
import { thingsWhere } from '../../world/things'
import type { Folk, Person } from './people.types'

const TILE = 32

/** A person on its feet, from the sheet of its own or, for a stall keeper, of its double among the passers-by. */
export function drawPerson(ctx: Ctx, p: Person): void {
  const sheet = MANIFEST.npc[p.id]
  const picture = sheet && G.assets.img[sheet.sheet]
  if (!picture) return
  const { frame = 0, moving, t = 0 } = p as Partial<Folk>
  const { fw, fh, foot } = sheet
  const x = Math.round(p.x * TILE)
  const y = Math.round(p.y * TILE) - (moving && Math.floor(t * 8) % 2 ? 1 : 0)
  const left = (p.dirX ?? 1) < 0
  if (left) {
    ctx.save()
    ctx.translate(2 * x, 0)
    ctx.scale(-1, 1)
  }
  ctx.drawImage(picture, frame * fw, 0, fw, fh, x - foot[0], y - foot[1], fw, fh)
  if (left) ctx.restore()
}

export function drawPersonShadow(ctx: Ctx, p: Person): void {
  ctx.fillStyle = 'rgba(52,64,84,0.28)'
  ctx.beginPath()
  ctx.ellipse(Math.round(p.x * TILE), Math.round(p.y * TILE) - 1, 10, 3.5, 0, 0, 2 * Math.PI)
  ctx.fill()
}

const finds = thingsWhere((e) => !!e.vq && e.vq !== 'mill')
/** What lies about to be found twinkles. */
export function drawTwinkles(ctx: Ctx): void {
  const t = G.world.time
  for (const e of finds()) {
    if (e.vq === 'forage' && t % 3 > 1.5) continue
    const k = (Math.sin(5 * t + e.x) + 1) / 2
    const [x, y] = [Math.round(e.x), Math.round(e.y)]
    ctx.fillStyle = `rgba(255,246,210,${0.5 + 0.5 * k})`
    ctx.fillRect(x - 1, y - 22 - Math.round(2 * k), 2, 2)
    ctx.fillRect(x + 7, y - 14, 1, 1)
  }
}

/** A paper tag over the head of whoever has something to tell. */
export function drawTag(ctx: Ctx, p: Person): void {
  const x = Math.round(p.x * TILE)
  const y = Math.round(p.y * TILE) - 64 - Math.round(1.5 * Math.sin(3 * G.world.time))
  ctx.fillStyle = '#f2ead6'
  ctx.fillRect(x - 4, y, 9, 11)
  ctx.fillStyle = '#a8392b'
  ctx.fillRect(x - 1, y + 2, 3, 5)
  ctx.fillRect(x - 1, y + 8, 3, 2)
}
