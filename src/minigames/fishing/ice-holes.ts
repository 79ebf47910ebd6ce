/*
 * Lets frozen water be opened one tile at a time. Holes are kept per map in G.S.v114.holes: cut
 * adds to the list and holeAt reads it. Ice goes on counting as water until throughHoles raises
 * G.calendar.holeOnly; then the extended isWater accepts just the tiles with a hole. The fishing,
 * facing and can calls run inside that wrapper, while iceAt and iceAhead need the flag down to see
 * closed ice at all.
 */
import { itemUses, refuse } from '../../core/declare'
import { installer } from '../../core/units'
import { FACING } from '../../cat/steps/walk'
import { G } from '../../game'

declare module '../../calendar/calendar.types' {
  interface Calendar {
    /** While it is set, ice doesn't count as water: only its holes do. */
    holeOnly?: boolean
  }
}

const ENERGY = 5

export const holeAt = (tx: number, ty: number): boolean =>
  G.S.v114.holes.some((hole) => hole.tx === tx && hole.ty === ty && hole.m === G.world.id)

/** Lets something find water only where the ice is open. */
function throughHoles<T>(run: () => T): T {
  const { calendar } = G
  // Calls can nest. The inner one must leave the flag alone, or its finally would clear it while
  // the outer one still runs.
  if (!G.world.frozen || calendar.holeOnly) return run()
  calendar.holeOnly = true
  // The flag falls even when run throws; left up, it would stop ice from counting as water for
  // every later caller.
  try {
    return run()
  } finally {
    calendar.holeOnly = false
  }
}

function cut(tx: number, ty: number): void {
  if (G.inv.broken('iron_spade')) return void refuse('铁锹坏了，去秦家铁匠铺修。')
  G.player.startAction('work', 0.6, () => {
    // Tested when the action fires, before energy and wear are spent, so a tile is never paid for
    // or listed twice.
    if (holeAt(tx, ty)) return
    G.inv.spend(ENERGY)
    G.inv.wear('iron_spade')
    G.S.v114.holes.push({ m: G.world.id!, tx, ty })
    const [x, y] = [tx * 32 + 16, ty * 32 + 17]
    G.audio.sfx('hoe')
    G.world.burst(x, y, 'water', 8)
    G.world.ripples.push({ x, y, t: 0 })
    G.ui.toast('凿开一个冰洞。拿竹钓竿对着它抛竿；水壶也能在这儿打水。', 2.6)
  })
}

/** The tile ahead is closed ice. */
function iceAt(tx: number, ty: number): boolean {
  return G.world.frozen && G.world.isWater(tx, ty) && !holeAt(tx, ty)
}
/** There is ice where the rod would reach. */
function iceAhead(): boolean {
  // Tries one to four tiles ahead. From x 1584 facing right, the first try is 1616, which is tile
  // 50.
  const { x, y, dir } = G.player
  const [dx, dy] = FACING[dir]
  return [1, 2, 3, 4].some((d) =>
    G.world.isWater(Math.floor((x + dx * 32 * d) / 32), Math.floor((y - 6 + dy * 32 * d) / 32)),
  )
}

export const installers = [
  installer('v114', (u) => {
    u.extend(
      'world',
      'isWater',
      (prev) => (tx, ty) => prev(tx, ty) && (!G.calendar.holeOnly || holeAt(tx, ty)),
    )
    u.extend('fishing', 'begin', (prev) => () => throughHoles(prev))
    u.extend('fishing', 'update', (prev) => (dt) => throughHoles(() => prev(dt)))
    u.extend('player', 'facingWater', (prev) => () => throughHoles(prev))
    u.extend('player', 'toolPreview', (prev) => (item) => {
      const can = (item ?? G.inv.sel()?.id) === 'can'
      if (!can) return prev(item)
      const plan = throughHoles(() => prev(item))
      // Asked after throughHoles has returned: under the flag, isWater denies closed ice and iceAt
      // would be false.
      return plan && !plan.ok && iceAt(plan.tx, plan.ty) ? { ...plan, label: '先凿个冰洞' } : plan
    })
    u.extend('player', 'useTool', (prev) => () => (G.inv.sel()?.id === 'can' ? throughHoles(prev) : prev()))
    u.extend('player', 'smart', (prev) => () => {
      const P = G.player
      // Without frost this is false, so each special case below is skipped and prev runs.
      const item = G.world.frozen && G.inv.sel()?.id
      if (item === 'can') {
        // The cat turns first, because the target tile is read afterwards.
        P.faceAim()
        if (!P.probe() && iceAt(...P.targetTile()))
          return void refuse('溪面结了冰。用铁锹凿个冰洞，才能打水。', 2.2)
        return throughHoles(prev)
      }
      // Over a finished hole the spade goes straight to useTool, which tells the player why there
      // is nothing to cut.
      if (item === 'iron_spade' && !P.probe() && holeAt(...P.targetTile())) return P.useTool()
      if (item === 'rod') {
        P.faceAim()
        if (!P.probe() && !P.facingWater() && iceAhead())
          return void refuse('溪面结了冰。用铁锹凿个冰洞，才能冰钓。', 2.2)
      }
      prev()
    })
    itemUses(u, {
      iron_spade: {
        plan: (tx, ty) => {
          if (!G.world.frozen || !G.world.isWater(tx, ty)) return null
          return holeAt(tx, ty)
            ? {
                kind: 'icehole',
                ok: false,
                label: '冰洞凿好了',
                why: '冰洞已经凿好了，换上竹钓竿对着它抛竿。',
              }
            : { kind: 'icehole', ok: true, label: '凿冰洞' }
        },
        act: cut,
      },
    })
  }),
]
