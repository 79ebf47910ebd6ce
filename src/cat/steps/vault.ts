/*
 * Carries a pounce over a low wall one tile thick. The wrapped `pounce` asks `plan` for a way
 * across and, if there is one, stores it in `P.pz.vault193`; the pounce step then passes each
 * share of the flight to `fly`. Both test for collisions inside `crossing`, which names the
 * entities that `rectBlocked` overlooks for that moment. `plan` checks the whole way at take-off,
 * and `fly` checks it again as the cat moves, because something may have been put there since.
 */
import type { YardPiece } from '../../core/saves/state'
import { installer } from '../../core/units'
import type { Rect } from '../../core/util'
import type { Entity } from '../../world/world.types'
import type { Vec } from '../cat.types'
import { G } from '../../game'
import type { MapDef } from '../../data/types'

declare module '../../world/world.types' {
  interface Entity {
    /** The yard piece that the entity belongs to; a piece may consist of several. */
    v192?: YardPiece
  }
}

export interface Vault {
  plan: (v: Vec) => VaultPlan | null
  /**
   * Entities in `permit` don't count as taking the tile.
   */
  emptyCell: (tx: number, ty: number, permit?: ReadonlySet<Entity>) => boolean
  low: (e: Entity) => boolean
  /** Carries the cat to the share `f` of a planned leap; false when something is in the way. */
  fly: (plan: VaultPlan, f: number) => boolean
}

/**
 * Fixed at take-off and kept for the whole flight. `start` and `end` are positions of the cat in
 * pixels, not tiles.
 */
export interface VaultPlan {
  start: Vec
  end: Vec
  /** The wall that the leap passes through. */
  permit: ReadonlySet<Entity>
  /**
   * Compared by identity in `fly`, so a change of map ends the flight.
   */
  map: MapDef
}

const LOW = new Set(['swall', 'fence_stone_h', 'fence_stone_v', 'furn_yard_wall'])
const LOOK = 42
/** A leap further off an axis than this stays an ordinary one. */
const DIAGONAL = 0.48
const NOTHING: ReadonlySet<Entity> = new Set()

const tileOf = (x: number, y: number): [number, number] => [Math.floor(x / 32), Math.floor(y / 32)]

/** Leaps across a wall one tile thick, onto a tile that was found free at take-off. */
export const installers = [
  installer('v192_jump', (u) => {
    /** The wall being crossed: filled only while one plan or one step of a flight is worked out. */
    let permit = NOTHING
    // `finally` closes the wall again even if `work` throws; otherwise everything could walk
    // through it from then on. Calls must not be nested, since the inner one would clear the outer
    // one's wall.
    const crossing = <T>(wall: ReadonlySet<Entity>, work: () => T): T => {
      permit = wall
      try {
        return work()
      } finally {
        permit = NOTHING
      }
    }

    u.extend('world', 'rectBlocked', (prev) => (r, ignore) => {
      // With no wall named, the ordinary test applies. Otherwise tiles and entities are tested
      // here, as `prev` knows nothing of `permit`.
      if (!permit.size) return prev(r, ignore)
      const W = G.world
      // The 0.01 keeps an edge that lies exactly on a border out of the next tile: 384 still
      // belongs to tile 11, not 12.
      for (let ty = Math.floor(r[1] / 32); ty <= Math.floor((r[3] - 0.01) / 32); ty++)
        for (let tx = Math.floor(r[0] / 32); tx <= Math.floor((r[2] - 0.01) / 32); tx++) {
          if (W.tileSolid(tx, ty)) return true
          for (const e of W.buckets[G.util.key(tx, ty)] ?? [])
            if (e !== ignore && !permit.has(e) && e.rect && G.util.rectHit(e.rect, r)) return true
        }
      return false
    })

    const free = (x: number, y: number): boolean => !G.world.rectBlocked(G.player.collider(x, y))
    const touching = (r: Rect): Entity[] =>
      G.world.ents.filter((e) => e.rect && !e.nb && G.util.rectHit(e.rect, r))

    const wallAhead = (ax: number, ay: number): Entity | null => {
      const { x, y } = G.player
      for (let d = 2; d <= LOOK; d += 2) {
        const box = G.player.collider(x + ax * d, y + ay * d)
        if (!G.world.rectBlocked(box)) continue
        const found = touching(box)
        // Nothing found means that the ground itself blocks. One entity that isn't low among
        // several is enough to refuse.
        return found.length && found.every(G.vault.low) ? found[0]! : null
      }
      return null
    }

    const standsOn = (e: Entity, tx: number, ty: number): boolean => {
      // Six pixels up, so that an entity whose foot is on its tile's lower edge counts for that
      // tile: y = 352 gives row 10.
      const [x, y] = tileOf(e.x, e.y - 6)
      return x === tx && y === ty
    }

    G.vault = {
      low: (e) => LOW.has(e.t) || e.v192?.id === 'fence_stone',

      emptyCell: (tx, ty, wall = NOTHING) => {
        const W = G.world
        if (W.tileSolid(tx, ty) || W.isWater(tx, ty)) return false
        if (W.id === 'farm') {
          if (G.canals.canalAt(tx, ty) || G.farm.soilAt(tx, ty)?.crop) return false
          const piece = G.yardLayout.pieceAt(tx, ty)
          // A yard piece may be there only if it is the wall being crossed.
          if (piece && ![...wall].some((e) => e.v192 === piece)) return false
        }
        // Drawn in by 0.1 on each side, so a neighbor that merely touches the border doesn't take
        // the tile.
        const inner: Rect = [tx * 32 + 0.1, ty * 32 + 0.1, tx * 32 + 31.9, ty * 32 + 31.9]
        const taken = W.ents.some(
          (e) =>
            !wall.has(e) &&
            !e.hidden &&
            !e.nb &&
            ((e.rect && G.util.rectHit(e.rect, inner)) || (e.kind === 'debris' && standsOn(e, tx, ty))),
        )
        if (taken) return false
        return !W.npcs.some((n) => {
          const [x, y] = tileOf(Number(n['x']), Number(n['y']))
          return x === tx && y === ty
        })
      },

      plan: (v) => {
        const P = G.player
        const { map } = G.world
        const [sideways, upright] = [Math.abs(v[0]), Math.abs(v[1])]
        if (!map || (sideways > DIAGONAL && upright > DIAGONAL)) return null
        // From here on the leap is judged along one axis, the one with the stronger push.
        const [ax, ay] = sideways >= upright ? [Math.sign(v[0]), 0] : [0, Math.sign(v[1])]
        const wall = wallAhead(ax!, ay!)
        if (!wall) return null
        const { v192: piece } = wall
        // A piece has its own tile; the entities that make it up may stand elsewhere.
        const [wx, wy] = piece ? [piece.tx, piece.ty] : tileOf(wall.x, wall.y - 6)
        const [cx, cy] = tileOf(P.x, P.y - 3)
        // a wall along the far edge of its tile leaves room on it for the cat that walked right up to it
        const against = cx === wx && cy === wy
        // Otherwise the cat must be on the tile right before the wall: for a wall on (11, 10) and
        // a leap to the right, (10, 10).
        if (!against && (cx !== wx! - ax! || cy !== wy! - ay!)) return null
        const through = new Set(
          piece ? G.world.ents.filter((e) => e.v192 === piece && G.vault.low(e)) : [wall],
        )
        const [lx, ly] = [wx! + ax!, wy! + ay!]
        const { emptyCell } = G.vault
        // Standing against the wall, the cat is on the wall's own tile, which the next line checks
        // with the wall permitted.
        if (!against && !emptyCell(cx!, cy!)) return null
        if (!emptyCell(lx, ly) || !emptyCell(wx!, wy!, through)) return null

        const start: Vec = [P.x, P.y]
        // Tile (12, 10) gives [400, 339].
        const end: Vec = [lx * 32 + 16, ly * 32 + 19]
        const way = Math.hypot(end[0] - start[0], end[1] - start[1])
        const open = crossing(through, () => {
          for (let d = 0; d <= Math.ceil(way); d += 2) {
            const f = Math.min(1, d / way)
            if (!free(start[0] + (end[0] - start[0]) * f, start[1] + (end[1] - start[1]) * f)) return false
          }
          return true
        })
        // The steps of 2 can end just short of `end`, so it is tested by itself, and outside
        // `crossing`: the cat may not land touching the wall.
        return open && free(...end) ? { start, end, permit: through, map } : null
      },

      fly: ({ start, end, permit: wall, map }, f) => {
        if (map !== G.world.map) return false
        const P = G.player
        const [x0, y0] = [P.x, P.y]
        // Measured from the start of the leap rather than added up step by step, so rounding
        // doesn't build up.
        const dx = start[0] + (end[0] - start[0]) * f - x0
        const dy = start[1] + (end[1] - start[1]) * f - y0
        const parts = Math.max(1, Math.ceil(Math.hypot(dx, dy) / 2))
        return crossing(wall, () => {
          for (let i = 1; i <= parts; i++) {
            const next: Vec = [x0 + (dx * i) / parts, y0 + (dy * i) / parts]
            // The cat stays at the last free point, perhaps within the wall; the caller has to put
            // it back.
            if (!free(...next)) return false
            ;[P.x, P.y] = next
          }
          return true
        })
      },
    } satisfies Vault

    u.extend('player', 'pounce', (prev) => () => {
      const P = G.player
      const plan = G.vault.plan(P.pounceVec())
      prev()
      // a rider's pounce is refused underneath
      if (!plan || P.state !== 'pounce' || !P.pz) return
      const [dx, dy] = [plan.end[0] - plan.start[0], plan.end[1] - plan.start[1]]
      const way = Math.hypot(dx, dy)
      P.pz.vault193 = plan
      // Points at the landing spot instead of where the stick did, and so sets the direction of
      // the speed left after landing.
      P.pz.v = [dx / way, dy / way]
    })
  }),
]
