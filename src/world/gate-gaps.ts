/*
 * Closes the gaps between a gatehouse and the wall sections beside it. The installer first enters
 * a left and a right piece for each wall kind in the manifest, then registers a load step that
 * places them by those same names.
 */
import { loadStep } from '../core/declare'
import { installer } from '../core/units'
import { MANIFEST } from '../data'
import { G } from '../game'

/** A gatehouse is narrower than the three wall sections it replaces: short pieces of the same wall fill the rest. */
const WALLS = ['wall_h', 'wall_h2', 'wall_h3']

function fillGaps(): void {
  const W = G.world
  const near = (a: number, b: number): boolean => Math.abs(a - b) < 2
  let added = false
  for (const gate of W.ents.filter((e) => e.t === 'gate')) {
    for (const [side, wallX, pieceX] of [
      ['L', -64, -42],
      ['R', 64, 42],
    ] as const) {
      const wall = W.ents.find((e) => WALLS.includes(e.t) && near(e.x, gate.x + wallX) && near(e.y, gate.y))
      // `addObj` stands before `|| added`, or the first piece placed would keep all later ones
      // from being added.
      if (wall) added = !!W.addObj(`${wall.t}_gap${side}`, gate.x + pieceX, gate.y) || added
    }
  }
  if (added) W.rebuild()
}

export const installers = [
  installer('v116_fix', (u) => {
    for (const wall of WALLS)
      for (const side of ['L', 'R'])
        MANIFEST.objects[`${wall}_gap${side}`] = {
          body: `assets/tiles/v116/${wall}_gap${side}.webp`,
          w: 12,
          h: 46,
          foot: [6, 45],
          fade: true,
          collide: [-6, -10, 6, 0],
        }
    loadStep(u, 'yunxi', 'gatehouses', fillGaps)
  }),
]
