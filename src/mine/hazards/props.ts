/*
 * Lets the cat set up wooden and iron props. `placeProp` asks `refusal` first and otherwise starts
 * a short work action, whose callback takes the prop from the bag and records it in the floor's
 * state, in `mine.props` and as objects in the world. These three have to agree, since the roof
 * reads and clears them all.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import type { MapObject } from '../../data/types'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'
import { K } from '../floor/floor.types'
import { inMine } from '../life/floor-now'

/** Of `mine`. */
export interface MineProps {
  /** Sets up a prop of the bag on a tile, or says why not. */
  placeProp: (tx: number, ty: number, iron?: boolean) => true
}
/** A frame of two posts: the cat goes through between them, so that no prop walls it in. */
export function propParts(tx: number, ty: number, iron: boolean): (MapObject & Partial<Entity>)[] {
  const foot = { x: Math.round((tx + 0.5) * 32), y: Math.round((ty + 0.95) * 32), supp: true, iron }
  return [
    { t: 'm7_prop_ok', ...foot },
    { t: 'blk', ...foot, box: [-16, -3, -11, 0] },
    { t: 'blk', ...foot, box: [11, -3, 16, 0] },
  ]
}

const MOST = 8
const ROOM = 26
const APART = 18

function refusal(tx: number, ty: number): readonly [why: string, seconds: number] | null {
  const { mine, player: P, world } = G
  const kind = mine.kindAt(tx, ty)
  if (!mine.passable(tx, ty) || kind === K.WATER || kind === K.SPRING)
    return ['木支护要架在干的空地上。', 1.6]
  const [x, y] = [(tx + 0.5) * 32, (ty + 0.95) * 32]
  const [left, top] = [tx * 32, ty * 32]
  // Things to use and other props need 26 px of distance from the new foot point.
  const used = (e: Entity): boolean => !!(e.act || e.supp) && Math.hypot(e.x - x, e.y - y) < ROOM
  if (world.rectBlocked([left + 6, top + 6, left + 26, top + 26]) || world.ents.some(used))
    return ['这儿放不下。', 1.4]
  if ((mine.st.props?.length ?? 0) >= MOST) return ['这一层的木支护已经不少了。', 1.6]
  // Too close, the posts would be set up on the cat itself.
  return Math.hypot(P.x - x, P.y - y) < APART ? ['先退一步再架。', 1.2] : null
}

function placeProp(tx: number, ty: number, iron = false): true {
  const why = refusal(tx, ty)
  if (why) {
    G.ui.toast(...why)
    return true
  }
  G.player.startAction('work', 0.5, () => {
    const { mine, world } = G
    // The bag is charged here and not at the start of the work; a refused prop costs nothing.
    G.inv.takeId(iron ? 'iron_prop' : 'mine_prop')
    ;(mine.st.props ??= []).push(iron ? [tx, ty, 1] : [tx, ty])
    mine.props.push({ x: tx, y: ty, iron })
    for (const { t, x, y, ...more } of propParts(tx, ty, iron)) world.addObj(t, x, y, more)
    // The new posts must enter the world's collision data.
    world.rebuild()
    G.audio.sfx('place')
    mine.burst((tx + 0.5) * 32, (ty + 0.95) * 32 - 6, '#8a6a48', 6)
    G.ui.hotbar()
  })
  return true
}

export const installers = [
  installer(
    'v117_hazard',
    (u) => {
      join('mine', { placeProp })
      // in hand it goes before the digging, but not before what the hint promises
      u.extend('player', 'smart', (prev) => () => {
        if (!inMine() || G.ui.blocking() || G.inv.sel()?.id !== 'iron_prop') return prev()
        G.player.faceAim()
        // Whatever the cat could use at the aimed spot goes first, so a prop in hand doesn't get
        // in its way.
        if (G.player.probe()) return prev()
        placeProp(...G.player.targetTile(), true)
      })
    },
    5,
  ),
]
