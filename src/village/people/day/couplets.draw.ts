import type { Ctx } from '../../../core/core.types'
import { standing } from '../../../core/declare'
import { installer } from '../../../core/units'
import { MANIFEST } from '../../../data'
import { SPRING, WINTER } from '../../../data/seasons'
import { G } from '../../../game'
import { thingsWhere } from '../../../world/things'
import type { Entity, Standing } from '../../../world/world.types'
import { inVillage } from '../people'

const NEW_YEAR = 15
const SCROLL = { w: 10, h: 40 }
/** Half the width of a door, and how high above the foot its scrolls begin. */
const DOOR: Record<string, readonly [half: number, up: number]> = {
  house: [22, 70],
  vh_school: [26, 62],
  // beside the open front, clear of sign and shelves
  v_wine: [38, 62],
  v_shop_afu: [67, 74],
}

/** They hang from the winter solstice to the middle of spring. */
const hung = (): boolean => {
  const { year, season, day } = G.S
  return season === WINTER ? day >= NEW_YEAR : season === SPRING && day <= NEW_YEAR && year > 1
}
const homes = thingsWhere((e) => /^(house$|vh_|v_wine$|v_shop_afu$)/.test(e.t) && e.id !== 'mill')

function drawCouplet(ctx: Ctx, e: Entity, k: number): void {
  const picture = G.assets.img[MANIFEST.v115.couplets[k]!]
  if (!picture) return
  const [half, up] = DOOR[e.t] ?? [20, 62]
  const { w, h } = SCROLL
  const y = Math.round(e.y) - up
  ctx.drawImage(picture, 0, 0, w, h, Math.round(e.x - half - w), y, w, h)
  ctx.drawImage(picture, w, 0, w, h, Math.round(e.x + half), y, w, h)
}

const couplets = (): Standing[] =>
  homes().map((e) => {
    const k = e.t === 'house' ? 0 : Math.floor(e.x) % 3
    // just after its house
    return { x: e.x, y: e.y + 1, draw: (ctx) => drawCouplet(ctx, e, k) }
  })

export const installers = [
  installer(
    'v115',
    (u) => {
      standing(u, 'couplets', () =>
        hung() && (inVillage() || (G.world.id === 'farm' && G.S.v115.couplet)) ? couplets() : [],
      )
    },
    4,
  ),
]
