import type { Ctx, Picture } from '../../../core/core.types'
import { installer } from '../../../core/units'
import { ALLEYS, EAVE, LEFT, LINE, SEGMENT, STRIP, TALL, TOP } from '../../../data/outskirts/places/roof'
import { G } from '../../../game'
import { falling } from './roof'
import { running } from './run'
import { drawDanger } from './run.draw'
import { type Hour, inLight, weathered } from './weather.draw'

const onRoof = (): boolean => G.world.id === 'roof'
/** How fast the hills and the three rows of roofs turn by, as shares of the cat's way. */
const SPEED = { hills: 0.01, town0: 0.03, town1: 0.07, town2: 0.16 }
/** Minutes over which one light passes into the next. */
const FADE = 25
/** The light now and the one that is coming, and how far it has come. */
function light(): readonly [now: Hour, next: Hour, share: number] {
  const { rise, set } = G.time.sunTimes()
  const now = G.S.minutes
  const turns: readonly (readonly [at: number, from: Hour, to: Hour])[] = [
    [rise * 60 - 40, 'night', 'dusk'],
    [rise * 60 + 70, 'dusk', 'day'],
    [set * 60 - 75, 'day', 'dusk'],
    [set * 60 + 50, 'dusk', 'night'],
  ]
  for (const [at, from, to] of turns) if (now < at + FADE) return [from, to, Math.max(0, (now - at) / FADE)]
  return ['night', 'night', 0]
}

/** Everything behind and below the cat; `scroll` is how far the view has come in all. */
function drawHour(ctx: Ctx, hour: Hour, cx: number, vw: number, ahead = false): void {
  const picture = (name: string): Picture | undefined => {
    const pic = G.assets.img[`assets/v190/roof/${hour}/${name}.webp`]
    return pic?.width ? weathered(pic, hour, name, ahead) : undefined
  }
  const scroll = cx + running.turns * SEGMENT
  const sky = picture('sky')
  if (sky) for (let x = cx; x < cx + vw; x += STRIP) ctx.drawImage(sky, x, 0)
  for (const [name, speed] of Object.entries(SPEED)) {
    const strip = picture(name)
    if (!strip) continue
    for (let x = cx - (Math.floor(scroll * speed) % STRIP); x < cx + vw; x += STRIP)
      ctx.drawImage(strip, x, 0)
  }
  const deck = picture('deck')
  if (deck && cx < LEFT) ctx.drawImage(deck, SEGMENT - LEFT, 0, LEFT, TALL, 0, 0, LEFT, TALL)
  const segment = picture('segment')
  if (segment)
    for (let x = LEFT; x < cx + vw; x += SEGMENT) if (x + SEGMENT > cx) ctx.drawImage(segment, x, 0)
}
/** The border of the tabby's land. */
function drawLine(ctx: Ctx): void {
  const x = LINE * 32
  ctx.fillStyle = '#a8322a'
  ctx.fillRect(x, TOP, 4, EAVE - TOP)
  ctx.fillStyle = '#f4d9b0'
  for (let y = TOP + 2; y < EAVE - 4; y += 8) ctx.fillRect(x, y, 4, 4)
}
/** Seconds before the take-off from which an alley's edge shines, brighter and brighter. */
const SHINE = 0.55
function drawEdges(ctx: Ctx): void {
  const r = running.chase
  if (!r || r.over) return
  for (const alley of ALLEYS) {
    const left = (alley * 32 - r.x) / r.v
    if (left <= 0 || left >= SHINE) continue
    ctx.fillStyle = `rgba(255,240,170,${0.35 + 0.65 * (1 - left / SHINE)})`
    ctx.fillRect(alley * 32 - 5, TOP, 4, EAVE - TOP)
  }
}

export const installers = [
  installer(
    'v190_space3',
    (u) => {
      u.extend('fx', 'drawGround', (prev) => (ctx, W, cx, cy, vw, vh) => {
        if (!onRoof()) return prev(ctx, W, cx, cy, vw, vh)
        const [now, next, share] = light()
        drawHour(ctx, now, cx, vw)
        if (share > 0 && next !== now) {
          ctx.globalAlpha = Math.min(1, share)
          drawHour(ctx, next, cx, vw, true)
          ctx.globalAlpha = 1
        }
        if (!running.turns) drawLine(ctx)
        drawEdges(ctx)
      })
      u.extend('fx', 'lit', (prev) => (path) => {
        const pic = prev(path)
        if (!pic?.width || !onRoof()) return pic
        const [now, next, share] = light()
        const hour = share < 0.5 ? now : next
        return hour === 'day' ? pic : inLight(G.assets.img[path]!, hour, path)
      })
      // the hour is in the pictures already
      for (const pass of ['drawCloudShadows', 'drawLight'] as const)
        u.extend('world', pass, (prev) => (ctx, vw, vh, cx, cy) => {
          if (!onRoof()) prev(ctx, vw, vh, cx, cy)
        })
      u.extend('world', 'draw', (prev) => (ctx, cam, vw, vh) => {
        prev(ctx, cam, vw, vh)
        if (onRoof()) drawDanger(ctx, vw, vh)
      })
      u.extend('player', 'draw', (prev) => (ctx) => {
        if (!onRoof() || !falling()) prev(ctx)
      })
    },
    5,
  ),
  // camera and map come last of all
  installer('v200_fix', (u) => {
    // seen from the side, a roof has no map
    u.extend('bigmap', 'show', (prev) => () => {
      if (onRoof()) G.ui.toast('站在屋顶上，一眼就望到头。', 1.6)
      else prev()
    })
    u.extend('camera', 'target', (prev) => () => {
      if (!onRoof()) return prev()
      const { clamp } = G.util
      const { w, h } = G.view
      // a runner sees far ahead, and the roof stays in the middle of the picture
      const r = running.chase
      const lead = r ? 0.5 - 0.2 * clamp(r.t / 0.8, 0, 1) : 0.5
      const x = G.player.x + G.camera.lx - lead * w
      return [clamp(x, 0, G.world.map!.w * 32 - w), Math.max(0, Math.round(5.5 * 32 - h / 2 + 6))]
    })
  }),
]
