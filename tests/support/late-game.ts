import type { Inside } from './browser'

/**
 * Runs in the page: a record as it looks after years of play, on a yard that is sown to its last tile, ready to
 * be continued with `GamePage.play`.
 */
export function lateGame({ G, DATA, MAPS }: Inside) {
  const S = G.newState()
  const crops = Object.keys(DATA.crops)
  const map = MAPS.farm!
  let count = 0
  for (let ty = 0; ty < map.h; ty++) {
    for (let tx = 0; tx < map.w; tx++) {
      if (!G.farm.owned(tx, ty) || map.solid[ty]![tx] === '1') continue
      const crop = { id: crops[count++ % crops.length]!, days: 2, stage: count % 4 }
      S.farm.soil[`${tx},${ty}`] = { wet: count % 2 === 0, crop, fert: 60 }
    }
  }
  const items = Object.keys(DATA.items)
  S.inv = S.inv.map((slot, i) => slot ?? { id: items[(i * 7) % items.length]!, n: 1 })
  S.flags.v110Intro = true
  Object.assign(S, { year: 4, season: 1, day: 12, minutes: 720, map: 'farm', x: 640, y: 560 })
  return S
}
