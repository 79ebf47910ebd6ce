/*
 * Casts the moving shadows of the cat, the people and the animals in view. `silhouette` turns a
 * whole sheet dark once and keeps it in `silCache`; the frame shown now is then cut from that dark
 * sheet. `layDown` sets the slant for one figure at a time, so it comes before each drawing, and
 * before `mirror`, which builds on its matrix.
 */
import type { Ctx, Picture } from '../../core/core.types'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { MANIFEST } from '../../data'
import { CAT_SHEET } from '../../data/cat/sheet'
import { G } from '../../game'
import { peopleAbout } from '../../village/people/about'
import type { Folk } from '../../village/people/people.types'
import { thingsNear } from '../../world/things'
import type { Sun } from '../effects.types'
import { copy } from './copies'

export const SHADOW = 'rgb(36,50,60)'

/** A picture's outline filled with shadow. */
export function silhouette(path: string | undefined): Picture | undefined {
  const pic = path ? G.assets.img[path] : undefined
  if (!path || !pic) return undefined
  const { silCache } = G.fx
  const known = silCache[path]
  if (known?.of === pic) return known.pic
  // A picture without width is not kept, so a later call tries again.
  if (!pic.width) return undefined
  const ctx = copy(silCache, path, pic)
  // `copy` leaves the mode at 'copy', under which the fill would give a solid box; 'source-in'
  // colours only where the picture is.
  ctx.globalCompositeOperation = 'source-in'
  ctx.fillStyle = SHADOW
  ctx.fillRect(0, 0, pic.width, pic.height)
  return silCache[path]!.pic
}

/** Lays what is drawn next on the ground, away from the sun, round a foot at this height. */
export function layDown(ctx: Ctx, { kx, ky }: Sun, footY: number, camX: number, camY: number): void {
  // The foot's row stays put and the rest shears from it: with kx 1 and ky -0.3, a point 40 above
  // the foot lands 40 to the left and 12 below it. The whole matrix is replaced, so the last
  // figure's mirroring is gone too.
  ctx.setTransform(1, 0, kx, ky, -kx * footY - camX, footY - ky * footY - camY)
}

const animals = thingsNear((e) => !!e.critter && !e.hidden)

export const installers = [
  installer('fx', () => {
    join('fx', {
      silCache: {},
      drawDynamicShadows: (ctx, W, cx, cy, vw, vh) => {
        const sun = W.map!.outdoor && W.sun()
        if (!sun) return
        const inView = (x: number, y: number): boolean =>
          x > cx - 120 && x < cx + vw + 120 && y > cy - 20 && y < cy + vh + 140
        const mirror = (x: number): void => {
          ctx.translate(2 * Math.round(x), 0)
          ctx.scale(-1, 1)
        }
        ctx.save()
        ctx.globalAlpha = sun.alpha

        const { player: P } = G
        const cat = silhouette(CAT_SHEET.picture)
        if (cat && P.state !== 'ferry222' && !G.vehicles.riding() && P.x > -500 && inView(P.x, P.y)) {
          const { frames, frameW, frameH, foot } = CAT_SHEET
          const lift = G.outskirts.liftPx(P.x / 32, P.y / 32)
          const [left, top] = frames[P.curFrame()]!
          // Slant and picture use the same lifted foot, or the shadow would part from the paws.
          layDown(ctx, sun, P.y - lift, cx, cy)
          const [x, y] = [Math.round(P.x - foot[0]), Math.round(P.y - lift - foot[1])]
          ctx.drawImage(cat, left, top, frameW, frameH, x, y, frameW, frameH)
        }
        for (const p of peopleAbout()) {
          const [x, y] = [32 * p.x, 32 * p.y]
          const sheet = MANIFEST.npc[p.id]
          // The silhouette is asked for last, so no sheet is darkened for someone indoors or out
          // of view.
          const shape = sheet && !p.inside && inView(x, y) && silhouette(sheet.sheet)
          if (!shape) continue
          const { fw, fh, foot } = sheet
          layDown(ctx, sun, y, cx, cy)
          if ((p.dirX ?? 1) < 0) mirror(x)
          const at = [Math.round(x - foot[0]), Math.round(y - foot[1])] as const
          ctx.drawImage(shape, ((p as Partial<Folk>).frame ?? 0) * fw, 0, fw, fh, ...at, fw, fh)
        }
        for (const e of animals(cx, cy, vw, vh)) {
          const shape = inView(e.x, e.y) && silhouette(e.s.body)
          if (!shape) continue
          const { w, h, frames = 1 } = e.s
          layDown(ctx, sun, e.y, cx, cy)
          if (e.flip) mirror(e.x)
          // A frame set on the animal wins; otherwise time picks it: 1.5 seconds at 7 a second is
          // step 10, which is cell 2 of 4.
          const cell = e.frame ?? (e.anim ? Math.floor(W.time * (e.fps ?? 7)) % frames : 0)
          ctx.drawImage(shape, cell * w, 0, w, h, Math.round(e.sx), Math.round(e.sy), w, h)
        }
        ctx.restore()
      },
    })
  }),
]
