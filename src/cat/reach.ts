import { join } from '../core/join'
import { clock } from '../core/time/now'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import type { Player, Tile } from './cat.types'
import { FACING } from './steps/walk'

/** Memory of the hands: held work, the tile last aimed at, fences told to keep quiet. */
export interface HandFeel {
  /** Until then no press digs up a bed. */
  calm: number
  /** End of the hold-to-work window, 0 while closed. */
  until: number
  last: { item: string; tx: number; ty: number; at: number } | null
  noFence: Record<string, number>
}

const MOUSE_REST = 6000
/** How long a side tile, once chosen, stays the target. */
const STICKY = 600
/** A cat stands at most this far from what stops it. */
const NUDGE = 4

/** Where the cat's paws reach: the aim, the sensor point ahead and the tile that a tool would work. */
export const reach = (): Partial<Player> => {
  const tileOf = (x: number, y: number): Tile => [Math.floor(x / 32), Math.floor(y / 32)]
  const ownTile = (): Tile => tileOf(G.player.x, G.player.y - 4)
  const byMouse = (): boolean => !G.input.touch && G.input.mouse.in

  const baseTile = (): Tile => {
    const P = G.player
    const [tx, ty] = ownTile()
    const aim = P.aimVec()
    if (aim) return [tx + aim[0], ty + aim[1]]
    const [vx, vy] = FACING[P.dir]
    return P.mouseTile() ?? (vx ? tileOf(P.x + vx * DATA.cfg.sensorDist, P.y - 4) : [tx, ty + vy])
  }

  const usable = (item: string, seed: boolean, [tx, ty]: Tile): boolean => {
    const soil = G.farm.soilAt(tx, ty)
    if (item === 'hoe')
      return Boolean(G.world.entAtTile(tx, ty) || G.farm.canTill(tx, ty) || soil?.crop?.dead)
    if (item === 'can') return Boolean(soil) && G.S.water > 0
    return seed && Boolean(soil) && !soil?.crop
  }

  /** In the yard an off-centre cat works the neighbour of the tile ahead when only that one has work. */
  const fieldTile = (): Tile => {
    const P = G.player
    const [vx, vy] = FACING[P.dir]
    const [tx, ty] = ownTile()
    const front: Tile = [tx + vx, ty + vy]
    const item = G.inv.sel()?.id
    const seed = item !== undefined && DATA.items[item]?.type === 'seed'
    if (!item || !(item === 'hoe' || item === 'can' || seed)) return front
    const along = (vx ? P.y - 4 : P.x) / 32
    const part = along - Math.floor(along)
    const lean = part < 0.32 ? -1 : part > 0.68 ? 1 : 0
    const side: Tile | null = lean ? (vx ? [front[0], front[1] + lean] : [front[0] + lean, front[1]]) : null

    const feel = G.handFeel
    const now = clock.tick()
    const choose = (tile: Tile): Tile => {
      feel.last = { item, tx: tile[0], ty: tile[1], at: now }
      return tile
    }
    if (!side) return choose(front)
    const { last } = feel
    const held = last?.item === item && now - last.at < STICKY && last.tx === side[0] && last.ty === side[1]
    if (held && usable(item, seed, side)) return choose(side)
    if (usable(item, seed, front)) return choose(front)
    return choose(usable(item, seed, side) ? side : front)
  }

  /** A boulder that reaches into the cat's own tile hides the tile behind it. */
  const beforeStone = ([tx, ty]: Tile): Tile => {
    const own = ownTile()
    const rock = !G.boulders.rockAt(tx, ty) && G.boulders.rockAt(...own)
    if (!rock) return [tx, ty]
    const { x, y, collider } = G.player
    const ahead = collider(x + NUDGE * (tx - own[0]), y + NUDGE * (ty - own[1]))
    return G.util.rectHit(rock.rect!, ahead) ? own : [tx, ty]
  }

  return {
    aimVec: () => G.input.aim ?? G.input.aimFire,

    faceAim: () => {
      const P = G.player
      const [ax, ay] = P.aimVec() ?? [0, 0]
      if (ax && Math.abs(ax) >= Math.abs(ay)) P.dir = P.lastH = ax < 0 ? 'left' : 'right'
      else if (ay) P.dir = ay < 0 ? 'up' : 'down'
    },

    sensor: () => {
      const P = G.player
      const aim = P.aimVec()
      if (aim) {
        const [tx, ty] = ownTile()
        return [(tx + aim[0]) * 32 + 16, (ty + aim[1]) * 32 + 16]
      }
      const [vx, vy] = FACING[P.dir]
      const ahead = DATA.cfg.sensorDist
      return [P.x + vx * ahead, P.y - 4 + vy * ahead]
    },

    mouseTile: () => {
      const { mouse } = G.input
      if (!byMouse() || clock.tick() - mouse.t > MOUSE_REST) return null
      const { camera, view } = G
      const [tx, ty] = tileOf(camera.x + mouse.x / view.scale, camera.y + mouse.y / view.scale)
      const [cx, cy] = ownTile()
      return Math.abs(tx - cx) <= 1 && Math.abs(ty - cy) <= 1 ? [tx, ty] : null
    },

    targetTile: () =>
      beforeStone(G.world.id === 'farm' && !G.player.aimVec() && !byMouse() ? fieldTile() : baseTile()),
  }
}

export const installers = [
  installer('player', () => {
    G.handFeel = { until: 0, last: null, noFence: {}, calm: 0 }
    join('player', reach())
  }),
]
