import { absDay } from '../../calendar/days'
import { itemUses, things, type Use } from '../../core/declare'
import { installer } from '../../core/units'
import { SAPLINGS, type SaplingKind } from '../../data/farm/saplings'
import { type FruitKind, ORCHARD } from '../../data/farm/orchard'
import { G } from '../../game'
import type { Entity, World } from '../../world/world.types'
import { addFruitTree } from './orchard'

/** A planted sapling, and later the tree that it has become. */
export interface YardTree {
  k: SaplingKind
  tx: number
  ty: number
  /** Day of planting. */
  d: number
}

declare module '../../core/saves/state' {
  interface CabinState {
    /** Trees of the map that the cat has taken away for good. */
    gone?: Record<string, 1>
    /** Saplings that it has planted; they stay in this list as trees. */
    trees?: YardTree[]
  }
}

/** The yard's trees in the state, made on first use. */
export function treeRecord(): { gone: Record<string, 1>; trees: YardTree[] } {
  const record = (G.S.v181 ??= {})
  return Object.assign(record, { gone: record.gone ?? {}, trees: record.trees ?? [] })
}

const GROW_DAYS = 6
/** Tiles between two planted trees, on at least one axis. */
const APART = 3

const grown = ({ d }: YardTree): boolean => absDay() - d >= GROW_DAYS
/** Whether a fruit tree of the kind stands in the yard: the one that was there, or a planted one that has grown. */
export function yardBears(kind: FruitKind): boolean {
  const { gone, trees } = treeRecord()
  const first = ORCHARD['farm']!.some((tree) => tree.kind === kind) && !gone[`v18:farm:${kind}`]
  return first || trees.some((tree) => tree.k === kind && grown(tree))
}

/** Puts a planted tree where it stands, as old as it is today. */
export function placePlant(world: World, plant: YardTree): void {
  const { k, tx, ty } = plant
  const kind = SAPLINGS[k]
  if (!kind) return
  const x = tx * 32 + 16
  const y = ty * 32 + 30
  if (!grown(plant))
    world.addObj(kind.sprite ? 'sapling181' : 'sapling181f', x, y, { act: 'sapling181', plant })
  else if (kind.sprite) world.addObj(kind.sprite, x, y, { act: 'tree181', tk: k, plant })
  else {
    const tree = addFruitTree(world, k as FruitKind, `farm:${k}@${tx},${ty}`, x, y)
    if (tree) tree.plant = plant
  }
}

/** Why no sapling can be planted on a tile; empty when it can. */
function spotRefusal(tx: number, ty: number): string {
  const { world } = G
  if (world.id !== 'farm' || tx < 2 || tx > 41 || ty < 2 || ty > 41) return '树苗只能种在自家院子的草地上。'
  if (world.map!.types[ty]?.[tx] !== 'G' || world.isWater(tx, ty) || world.tileSolid(tx, ty))
    return '这里种不了树。'
  if (G.farm.soilAt(tx, ty) || G.canals.canalAt(tx, ty)) return '耕地和水渠上不能种树。'
  for (let y = ty - 1; y <= ty + 1; y++)
    for (let x = tx - 1; x <= tx + 1; x++)
      if (world.tileHasBlocker(x, y) || world.entAtTile(x, y) || G.yardObjects.flatAt(x, y))
        return '四周得空出一圈，树才长得开。'
  const near = treeRecord().trees.some((t) => Math.abs(t.tx - tx) < APART && Math.abs(t.ty - ty) < APART)
  return near ? '离别的树苗太近了。' : ''
}

function plantSapling(item: string, kind: SaplingKind, tx: number, ty: number): void {
  G.player.startAction('work', 0.5, () => {
    if (spotRefusal(tx, ty) || !G.inv.count(item)) return
    G.inv.takeId(item)
    const plant: YardTree = { k: kind, tx, ty, d: absDay() }
    treeRecord().trees.push(plant)
    placePlant(G.world, plant)
    G.world.rebuild()
    G.world.burst(tx * 32 + 16, ty * 32 + 24, 'dirt', 6)
    G.audio.sfx('plant')
    G.ui.toast(`种下了${SAPLINGS[kind].name}，${GROW_DAYS} 天后长成。`, 2.2)
    G.ui.hotbar()
    G.save.write('sapling')
  })
}

const planting = (item: string, kind: SaplingKind): Use => ({
  plan: (tx, ty) => {
    const refusal = spotRefusal(tx, ty)
    return { ok: !refusal, kind: 'plant181', label: refusal || '种下树苗' }
  },
  act: (tx, ty) => plantSapling(item, kind, tx, ty),
})

function takeBack(e: Entity, { k }: YardTree): void {
  G.player.startAction('work', 0.5, () => {
    if (!G.world.ents.includes(e)) return
    if (G.inv.add(SAPLINGS[k].item)) return G.ui.toast('行囊满了。', 1.6)
    const yard = treeRecord()
    yard.trees = yard.trees.filter((plant) => plant !== e.plant)
    G.world.removeEnt(e)
    G.audio.sfx('pickup')
    G.ui.hotbar()
    G.save.write('sapling')
  })
}

function saplingMenu(e: Entity): boolean {
  const { plant } = e
  if (!plant) return false
  const days = Math.max(1, GROW_DAYS - (absDay() - plant.d))
  G.ui.choice(`这棵${SAPLINGS[plant.k].name}还要 ${days} 天长成。`, [
    ['挖起来收回', () => takeBack(e, plant)],
    ['让它长着'],
  ])
  return true
}

export const installers = [
  installer(
    'v181_farm',
    (u) => {
      things(u, { sapling181: { label: '树苗', use: saplingMenu } })
      const uses = Object.entries(SAPLINGS).map(([kind, { item }]) => [
        item,
        planting(item, kind as SaplingKind),
      ])
      itemUses(u, Object.fromEntries(uses))
    },
    1,
  ),
]
