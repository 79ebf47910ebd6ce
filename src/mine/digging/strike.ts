import { join } from '../../core/join'
import { random } from '../../core/random'
import { clock } from '../../core/time/now'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'
import { K, ORES } from '../floor/floor.types'
import type { Pick } from './picks'

/** Of `mine`: the pick's work. */
export interface Striking {
  /** True when the press was dealt with; false without a pick in hand. */
  swing: () => boolean
  /** Swings at a tile, or at the heap of stones on it. */
  strikeAt: (tx: number, ty: number, pick: Pick, heap?: Entity) => void
  /** What such a swing does when it lands. */
  hit: (tx: number, ty: number, pick: Pick, heap?: Entity) => void
  breakTile: (tx: number, ty: number) => void
}

const EARTH = '#7a5c40'
const STONE = '#8a8278'
const HEAP = '#8c847a'
/** The strike lands at this share of a swing. */
const LANDS = 0.55
/** So far from the cat's chest the middle of a struck tile may lie. */
const REACH = 62.4
const TOO_HARD_EVERY = 2200
let toldHard = Number.NEGATIVE_INFINITY

/** The colour of the ore in a tile, if there is any. */
const oreIn = (i: number): string | undefined => {
  const vein = G.mine.V[i]!
  return vein < 0 ? undefined : DATA.v117.oreChip[ORES[vein >> 2]!]
}

/** A blow that bounces off. */
function bounce(tx: number, ty: number): void {
  const { mine, player, ui } = G
  if (clock.tick() - toldHard > TOO_HARD_EVERY) {
    toldHard = clock.tick()
    ui.toast('这块岩太硬了，铜镐敲不动。得换把铁镐。', 2.6)
  }
  player.startAction(
    'mine',
    0.34,
    () => {
      mine.snd('hard')
      mine.burst((tx + 0.5) * 32, (ty + 0.7) * 32, '#9a948c', 3)
      G.camera.shake(0.06, 1)
    },
    0.5,
  )
}

function swing(): boolean {
  const { mine, player: P, ui, world } = G
  const pick = mine.pickHeld()
  if (!pick) return false
  P.faceAim()
  const [tx, ty] = P.targetTile()
  const ahead = world.actAt(...P.sensor())
  const heap = mine.entAt(tx, ty, 'm7_rubble') ?? (ahead?.act === 'm7_rubble' ? ahead : undefined)
  const kind = mine.kindAt(tx, ty)
  if (!heap && !mine.canDig(tx, ty)) {
    if (kind === K.DEEP) ui.toast('水太深，过不去。', 1.6)
    else if (kind === K.BEDROCK) ui.toast('这是最里头的整块岩，敲不动。', 1.6)
    else P.meow()
  } else if (!heap && kind === K.HARD && !DATA.v117.pick[pick]!.canHard && !mine.onlyWay(tx, ty))
    bounce(tx, ty)
  else mine.strikeAt(tx, ty, pick, heap)
  return true
}

/** Takes a blow's share off what is left; true when nothing is. */
function wound(key: number | string, hp: number, pick: Pick, ent?: true): boolean {
  const { dmg } = G.mine
  const now = dmg.get(key) ?? { hp, max: hp, ...(ent && { ent }) }
  now.hp -= DATA.v117.pick[pick]!.dmg
  if (now.hp > 0) dmg.set(key, now)
  else dmg.delete(key)
  return now.hp <= 0
}

function hit(tx: number, ty: number, pick: Pick, heap?: Entity): void {
  const { mine } = G
  G.inv.spend(DATA.v117.pick[pick]!.cost)
  G.camera.shake(0.08, 1)
  G.input.haptic(12)
  const i = mine.idx(tx, ty)
  const [x, y] = [(tx + 0.5) * 32, (ty + 0.62) * 32]
  if (heap) {
    mine.snd('rock')
    mine.burst(x, y, HEAP, 5, true)
    if (wound(`e${i}`, DATA.v117.hard.rubble, pick, true)) mine.openRubble(heap)
    return
  }
  // It may have been dug or have fallen since the swing began.
  if (!mine.canDig(tx, ty)) return
  const kind = mine.kindAt(tx, ty)
  const ore = oreIn(i)
  mine.snd(kind === K.DIRT ? 'dirt' : kind === K.HARD ? 'hard' : 'rock')
  mine.burst(x, y + 6, ore ?? (kind === K.DIRT ? EARTH : STONE), 6, true)
  if (ore && random() < 0.5) mine.burst(x, y, ore, 3)
  if (wound(i, mine.hardOf(tx, ty), pick)) mine.breakTile(tx, ty)
}

/** How much ore a tile of a vein gives, by its grade. */
function yieldOf(ore: string, grade: number): number {
  const n = [1, random() < 0.4 ? 2 : 1, 2, random() < 0.5 ? 3 : 2][grade]!
  return ore === 'jade' || ore === 'gold' ? Math.min(2, n) : n
}

function breakTile(tx: number, ty: number): void {
  const { mine, world } = G
  const i = mine.idx(tx, ty)
  const soft = mine.kindAt(tx, ty) === K.DIRT
  const vein = mine.V[i]!
  mine.T[i] = K.FLOOR
  mine.V[i] = -1
  world.solid[ty]![tx] = false
  ;(mine.st.dug ??= []).push(i)
  mine.dirty(tx, ty)
  mine.unearth(tx, ty)
  const [x, y] = [(tx + 0.5) * 32, (ty + 0.7) * 32]
  mine.burst(x, y, soft ? EARTH : STONE, 12, true)
  mine.dust(x, y)
  if (vein >= 0) {
    const ore = ORES[vein >> 2]!
    const n = yieldOf(ore, vein & 3)
    mine.snd('ore')
    G.audio.sfx('pickup')
    const got = mine.gainOre(DATA.v117.oreItem[ore], n, x, y)
    if (got < n) mine.dropOre(ore, vein & 3, tx, ty, n - got)
    mine.Q().seen[ore] = 1
  } else if (!soft && random() < 0.07) mine.gain('stone', 1, x, y, true)
  mine.onDug(tx, ty)
  G.ui.hud()
}

export const installers = [
  installer(
    'v117_dig',
    () => {
      join('mine', {
        ...{ swing, hit, breakTile },
        strikeAt: (tx, ty, pick, heap) =>
          G.player.startAction(
            'mine',
            DATA.v117.pick[pick]!.dur,
            () => G.mine.hit(tx, ty, pick, heap),
            LANDS,
          ),
      })
    },
    2,
  ),
  // In front of whatever counts the pick's wear: a blow that lands nowhere costs nothing.
  installer(
    'v117v',
    (u) => {
      u.extend('mine', 'hit', (prev) => (tx, ty, pick, heap) => {
        const { mine, player: P } = G
        const [dx, dy] = [(tx + 0.5) * 32 - P.x, (ty + 0.5) * 32 - (P.y - 4)]
        if (dx * dx + dy * dy <= REACH * REACH) return prev(tx, ty, pick, heap)
        mine.snd('dirt')
        mine.burst(P.x + (P.dir === 'left' ? -14 : 14), P.y - 8, '#a89c8c', 3, true)
      })
    },
    20,
  ),
]
