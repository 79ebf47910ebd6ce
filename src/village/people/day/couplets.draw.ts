import type { Ctx } from '../../../core/core.types'
import { installer } from '../../../core/units'
import { MANIFEST } from '../../../data'
import { SPRING, WINTER } from '../../../data/seasons'
import { G } from '../../../game'
import { thingsWhere } from '../../../world/things'
import { inVillage } from '../people'
import type { Person } from '../people.types'

const NEW_YEAR = 15
const SCROLL = { w: 10, h: 40 }
/** Half the width of a door, and how high above the foot its scrolls begin. */
const DOOR: Record<string, readonly [half: number, up: number]> = { house: [22, 70], vh_school: [26, 62] }

/** They hang from the winter solstice to the middle of spring. */
const hung = (): boolean => {
  const { year, season, day } = G.S
  return season === WINTER ? day >= NEW_YEAR : season === SPRING && day <= NEW_YEAR && year > 1
}
const homes = thingsWhere((e) => /^(house$|vh_|v_wine$|v_shop_afu$)/.test(e.t) && e.id !== 'mill')
const couplets = (): Person[] =>
  homes().map((e) => {
    const k = e.t === 'house' ? 0 : Math.floor(e.x) % 3
    // just after its house
    return { id: 'couplet', ov: 'couplet', overlay: true, e, k, x: e.x / 32, y: (e.y + 1) / 32 }
  })

function drawCouplet(ctx: Ctx, { e, k = 0 }: Person): void {
  const picture = G.assets.img[MANIFEST.v115.couplets[k]!]
  if (!e || !picture) return
  const [half, up] = DOOR[e.t] ?? [20, 62]
  const { w, h } = SCROLL
  const y = Math.round(e.y) - up
  ctx.drawImage(picture, 0, 0, w, h, Math.round(e.x - half - w), y, w, h)
  ctx.drawImage(picture, w, 0, w, h, Math.round(e.x + half), y, w, h)
}

export const installers = [
  installer(
    'v115',
    (u) => {
      u.extend(
        'village',
        'visible',
        (prev) => () =>
          hung() && (inVillage() || (G.world.id === 'farm' && G.S.v115.couplet))
            ? [...prev(), ...couplets()]
            : prev(),
      )
      u.extend(
        'village',
        'draw',
        (prev) => (ctx, p) => (p.ov === 'couplet' ? drawCouplet(ctx, p) : prev(ctx, p)),
      )
    },
    4,
  ),
]
