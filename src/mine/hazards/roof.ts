/*
 * Decides when a hollowed roof gives way and carries out its fall. `onDug` opens a warning for a
 * block once `stressOf` finds it hollow enough; `roofTick` ages the warnings, withdraws them when
 * props bring the stress down, and calls `collapse` when time is up. The warnings live in
 * `mine.blkState` and go with the creatures' respawn, while dug tiles, fallen tiles and props are
 * kept in `mine.st`.
 */
import { lose } from '../../cat/strength'
import { join } from '../../core/join'
import { random } from '../../core/random'
import { installer } from '../../core/units'
import { DATA, MANIFEST } from '../../data'
import { G } from '../../game'
import { chance } from '../../world/beasts/beast'
import { thingsWhere } from '../../world/things'
import type { Entity } from '../../world/world.types'
import { openTiles } from '../air/roof'
import { footOf } from '../digging/picks'
import { isRest, K, passable, W } from '../floor/floor.types'
import { tipOnce } from '../tips'

interface Warning {
  /** Seconds for which it has cracked, and after how many it falls. */
  warn: number
  limit: number
  /** The open tiles below it. */
  tiles: readonly number[]
}
/** Of `mine`: the roof, in blocks of 8 × 8 tiles. */
export interface MineRoof {
  /** The blocks that are about to come down. */
  blkState: Map<number, Warning>
  warnNow: boolean
  blockOf: (tx: number, ty: number) => number
  /** How hollow a block is, less what props hold up. */
  stressOf: (block: number) => number
  onDug: (tx: number, ty: number) => void
  collapse: (block: number) => void
  /** A loud noise brings what is loose nearer to its fall. */
  collapseShock: () => void
  dustBlock: (block: number, n: number) => void
}

const { block: SIZE, limitWarn, limit, prop, propRadius, warn: LONG, hurt, firstHurt } = DATA.v117.collapse
const ACROSS = W / SIZE
const HURRIES = 0.4
const STEP = 0.4
const SHOCK = 6
const MOST_HELD = 3
const IRON = 1.5

const say = (up: number, text: string): void => G.ui.floatText(G.player.x, G.player.y - up, text)
const at = (i: number): readonly [tx: number, ty: number] => [i % W, Math.floor(i / W)]
const blockAt = (i: number): number => G.mine.blockOf(...at(i))
/**
 * The inverse of `blockOf`, giving the block's top left tile.
 */
const corner = (block: number): [tx: number, ty: number] => [
  (block % ACROSS) * SIZE,
  Math.floor(block / ACROSS) * SIZE,
]
/**
 * Taken 4 px above the foot point, so a cat at the lower edge of a tile still counts as on it.
 */
const catTile = (): [tx: number, ty: number] => [
  Math.floor(G.player.x / 32),
  Math.floor((G.player.y - 4) / 32),
]

/**
 * Counts the dug entries of the block and subtracts what nearby props hold. Two wooden props and
 * an iron one make 3.5, but at most 3 count, so no number of props holds up an endless hollow.
 * Props in a neighbouring block help too if they are close enough to this one's centre.
 */
function stressOf(block: number): number {
  const { dug = [], props = [] } = G.mine.st
  const [x0, y0] = corner(block)
  const [cx, cy] = [x0 + SIZE / 2, y0 + SIZE / 2]
  let held = 0
  for (const [x, y, iron] of props) if (Math.hypot(x - cx, y - cy) <= propRadius) held += iron ? IRON : 1
  return dug.filter((i) => blockAt(i) === block).length - Math.min(MOST_HELD, held) * prop
}

function onDug(tx: number, ty: number): void {
  const { mine } = G
  const block = mine.blockOf(tx, ty)
  const known = mine.blkState.get(block)
  // `openTiles` wants the block's column and row, so the tile corner is divided by the block size.
  // A block already warning only gets its list of tiles renewed; its time runs on.
  if (known) known.tiles = openTiles(mine.T, ...(corner(block).map((v) => v / SIZE) as [number, number]))
  // Rest floors never start a warning, and a block below the warning stress stays quiet.
  if (known || isRest(mine.floor) || stressOf(block) < limitWarn) return
  const [bx, by] = corner(block)
  mine.blkState.set(block, { warn: 0, limit: LONG, tiles: openTiles(mine.T, bx / SIZE, by / SIZE) })
  mine.snd('creak')
  G.camera.shake(0.25, 2)
  say(60, '岩顶在响……')
  mine.dustBlock(block, 6)
  tipOnce(
    'collapse',
    '岩顶在掉土：这一带挖得太空了。趁还没塌，架几根木支护（选中木支护，对着空地按一下），或者离开这一带。',
  )
}

/** What lies under the roof that comes down; round the ladders it always holds, and so does an iron prop. */
function falling(block: number): number[] {
  const { gen, st } = G.mine
  const { spawn, down } = gen!
  const iron = new Set((st.props ?? []).flatMap(([x, y, hoops]) => (hoops ? [y * W + x] : [])))
  // Only tiles that were dug can fill up again; floor that was open from the start isn't in this
  // list. An iron prop saves just its own tile.
  return (st.dug ?? []).filter((i) => {
    const [x, y] = at(i)
    return (
      blockAt(i) === block &&
      !iron.has(i) &&
      !(Math.abs(x - spawn.x) <= 1 && Math.abs(y - spawn.y) <= 2) &&
      !(Math.abs(x - down.x) <= 1 && Math.abs(y - down.y) <= 1)
    )
  })
}
const supports = thingsWhere((e) => !!e.supp)
const blockUnder = ({ x, y }: { x: number; y: number }): number =>
  G.mine.blockOf(Math.floor(x / 32), Math.floor((y - 4) / 32))

const piles = thingsWhere((e) => !!e.spill)
const tileOf = (e: Entity): number => G.mine.idx(...footOf(e))

/** Wood gives way, and nothing lies on top of the earth that comes down on it. */
function breakThings(block: number, buried: ReadonlySet<number>): void {
  const { mine, world } = G
  // Walks a copy, because removing an entity may change the list that is being read.
  for (const e of [...piles()]) if (buried.has(tileOf(e))) world.removeEnt(e)
  for (const e of [...supports()]) {
    // The post blocks carry the same marks as the frame, so they go with it; iron stays.
    if (e.iron || blockUnder(e) !== block) continue
    world.removeEnt(e)
    // One broken frame is left per prop, and none where earth now lies.
    if (!e.hidden && !buried.has(tileOf(e))) world.addObj('m7_prop_broken', e.x, e.y, { deco: true })
  }
  const stays = (x: number, y: number, iron: unknown): boolean => !!iron || mine.blockOf(x, y) !== block
  // The stored list and the live one are filtered by the same rule, or a prop that broke would
  // still hold the roof.
  mine.st.props = mine.st.props?.filter(([x, y, iron]) => stays(x, y, iron))
  mine.props = mine.props.filter(({ x, y, iron }) => stays(x, y, iron))
}

function bury(i: number): void {
  const { mine, world } = G
  const [x, y] = at(i)
  mine.T[i] = K.DIRT
  mine.V[i] = -1
  // Tile kind and solidity have to change together, or the cat could walk into the earth.
  world.solid[y]![x] = true
  mine.dirty(x, y)
  mine.burst((x + 0.5) * 32, (y + 0.5) * 32, '#7a5c40', 8, true)
  mine.dust((x + 0.5) * 32, (y + 0.8) * 32)
  const spr = `collapse_${i % 4}`
  mine.fx.push({ x: (x + 0.5) * 32, y: (y + 0.9) * 32, t: 0, life: 0.9, spr })
}

function struck(): void {
  const Q = G.mine.Q()
  // The mark is kept in the mine's own state, so the milder first blow is given once and not once
  // per floor.
  const first = !Q['hurt_collapse']
  Q['hurt_collapse'] = 1
  lose(first ? firstHurt : hurt, 76)
  // An action under way isn't cut short by the fright.
  if (G.player.state === 'move') G.player.startAction('scared', 0.6)
  G.ui.hud()
  G.ui.toast(
    first ? '被落下来的碎石砸了一下，还好只是擦过。以后挖空一片，先架木支护。' : '岩顶塌下来，砸得眼冒金星。',
    3,
  )
}

/**
 * Brings a block down in a fixed order: choose the tiles, find the cat a way out, break what stood
 * there, move the tiles from `dug` to `fell`, bury them, rebuild the world, and only then move the
 * cat. The search for open ground has to know the doomed tiles, or the cat could be pushed onto
 * one of them.
 */
function collapse(block: number): void {
  const { mine, player: P, world } = G
  mine.blkState.delete(block)
  const tiles = new Set(falling(block))
  // With no tile to fill, the wooden props still break, but nobody is hurt.
  if (!tiles.size) {
    breakThings(block, tiles)
    return world.rebuild()
  }
  const [cx, cy] = catTile()
  // Measured before the cat's own tile may be spared: standing on a falling tile or next to one,
  // diagonals included, counts as hit.
  const hit = [...tiles].some((i) => Math.abs(at(i)[0] - cx) <= 1 && Math.abs(at(i)[1] - cy) <= 1)
  mine.snd('rumble')
  mine.snd('crumble')
  G.camera.shake(0.6, 6)
  const free = (x: number, y: number): boolean => mine.passable(x, y) && !tiles.has(y * W + x)
  const own = cy * W + cx
  // with no open ground near, the cat keeps the hollow that it stands in
  const near = mine.freeNear(cx, cy, free)
  if (tiles.has(own) && !free(...near)) tiles.delete(own)
  breakThings(block, tiles)
  mine.st.dug = mine.st.dug!.filter((i) => !tiles.has(i))
  // A tile that falls, is dug out and falls again is listed once.
  mine.st.fell = [...new Set([...(mine.st.fell ?? []), ...tiles])]
  for (const i of tiles) bury(i)
  world.rebuild()
  if (tiles.has(own)) P.place((near[0] + 0.5) * 32, (near[1] + 0.9) * 32, P.dir)
  // whoever lives there has run
  mine.cr = mine.cr.filter((c) => passable(mine.kindAt(Math.floor(c.x / 32), Math.floor(c.y / 32))))
  say(60, '轰——塌了一片')
  if (hit) struck()
  else G.ui.toast('身后传来一声闷响——那一片塌了，土又填了回去（还能重新挖开）。', 3)
}

/** Props show where the roof weighs on them. */
function strain(): void {
  for (const e of supports()) {
    // Recomputed from the warnings each time, so a cracked prop looks whole again once its block
    // is steady.
    const t = G.mine.blkState.has(blockUnder(e)) ? 'm7_prop_cracked' : 'm7_prop_ok'
    if (!e.hidden && e.t !== t) Object.assign(e, { t, s: MANIFEST.objects[t] })
  }
}
let since = 0
export function roofTick(dt: number): void {
  const { mine } = G
  mine.warnNow = mine.blkState.size > 0
  since += dt
  if (since < STEP) return
  // The remainder is kept, so uneven frames don't slow the warning.
  since -= STEP
  strain()
  // Blocks may leave the map during this loop, by steadying or falling; a Map allows that while it
  // is walked.
  for (const [block, state] of mine.blkState) {
    const stress = stressOf(block)
    if (stress < limitWarn) {
      mine.blkState.delete(block)
      mine.snd('thud')
      say(60, '顶稳住了')
      continue
    }
    state.warn += STEP
    // Judged afresh at each step. A badly hollowed block gets 0.4 of the time, 8 seconds instead
    // of 20, and if it has already warned longer than that it falls in this step.
    state.limit = stress >= limit ? LONG * HURRIES : LONG
    if (chance(0.5)) mine.dustBlock(block, 1)
    if (Math.abs(Math.sin(1.7 * state.warn)) > 0.97) mine.snd('creak')
    // The small tolerance makes up for rounding when many steps of 0.4 are added.
    if (state.warn >= state.limit - 1e-6) collapse(block)
  }
}

export const installers = [
  installer(
    'v117_hazard',
    (u) => {
      join('mine', {
        blkState: new Map(),
        warnNow: false,
        // Blocks are numbered row by row. With a map 40 tiles wide there are 5 in a row, so tile
        // (27, 15) gives 1 × 5 + 3 = 8.
        blockOf: (tx, ty) => Math.floor(ty / SIZE) * ACROSS + Math.floor(tx / SIZE),
        ...{ stressOf, onDug, collapse },
        collapseShock: () => {
          // Only adds 6 seconds; the fall itself is left to the next step of `roofTick`.
          for (const state of G.mine.blkState.values()) state.warn += SHOCK
        },
        dustBlock: (block, n) => {
          const [x, y] = corner(block)
          for (let i = 0; i < n; i++)
            G.mine.burst((x + SIZE * random()) * 32, (y + SIZE * random()) * 32 - 20, '#6c5a48', 3)
        },
      })
      u.extend('mine', 'spawnCreatures', (prev) => () => {
        prev()
        // Block numbers repeat on each floor, so a warning left over would threaten the wrong
        // roof.
        Object.assign(G.mine, { blkState: new Map(), warnNow: false })
      })
    },
    4,
  ),
]
