/*
 * Repaints the cat's further sheets in the coat it wears and puts the results back into
 * `G.assets.img`. One pass runs as a load step, one after each `cat.apply`, and, where there is a
 * document, one every 1.2 s, which catches pictures that turned up in between. `plain` keeps the
 * unpainted sources and `done` the last result per sheet, so a pass with nothing new does no
 * recoloring.
 */
import type { Picture } from '../../core/core.types'
import { loadStep } from '../../core/declare'
import { installer } from '../../core/units'
import { MANIFEST } from '../../data'
import { G } from '../../game'

const EVERY = 1200
const width = (p: Picture): number => ('naturalWidth' in p ? p.naturalWidth : p.width)

/** Keeps the cat's extra sheets in the coat it wears; they arrive late, with the places that need them. */
function coatSheets(): { paint: () => void; forget: () => void } {
  const plain: Record<string, Picture> = {}
  const done: Record<string, { coat: string; picture: Picture }> = {}
  return {
    forget: () => {
      // `plain` must survive this: the image table may hold painted copies by now, and the next
      // pass needs the sources.
      for (const key in done) delete done[key]
    },
    paint: () => {
      if (!G.cat.COATS) return
      const coat = G.cat.coat || 'orange'
      for (const row of [
        MANIFEST.v116.cat,
        MANIFEST.v117.anim.cat_mine,
        ...Object.values(MANIFEST.river.poses),
      ]) {
        const now = G.assets.img[row.sheet]
        if (!now || !width(now)) continue
        const last = done[row.sheet]
        if (last?.coat === coat && last.picture === now) continue
        // anything but our own copy was loaded anew
        if (last?.picture !== now && !painted.has(now)) plain[row.sheet] = now
        // Recoloring starts from the plain sheet, never from a painted one, so changing coats
        // twice doesn't mix them.
        const source = plain[row.sheet] ?? now
        const body = coat !== 'orange' && G.cat.COATS[coat]?.body
        const picture = body ? G.cat.recolor(source, coat, row.fw, row.fh, true) : source
        if (body) painted.add(picture)
        G.assets.img[row.sheet] = picture
        done[row.sheet] = { coat, picture }
      }
    },
  }
}
const painted = new WeakSet<Picture>()

export const installers = [
  installer(
    'v180_create',
    (u) => {
      const { paint, forget } = coatSheets()
      loadStep(u, '*', "the cat's sheets", paint)
      u.extend('cat', 'apply', (prev) => (coat) => {
        prev(coat)
        forget()
        paint()
      })
      if (typeof document !== 'undefined') setInterval(paint, EVERY)
    },
    1,
  ),
]
