/*
 * Lets the player fell or dig up the farm's trees for wood and saplings. When the farm loads,
 * trees recorded as gone are dropped, the remaining map trees get an action and the planted ones
 * are added. Using a tree opens a menu whose choices lead to one shared routine, which checks
 * tool, room and strength, plays the work and then updates the record, the map and the bag. That
 * record is what the next load reads.
 */
import { random } from '../../core/random'
import { loadStep, things } from '../../core/declare'
import { installer } from '../../core/units'
import { util } from '../../core/util'
import { SAPLINGS, type SaplingKind } from '../../data/farm/saplings'
import { G } from '../../game'
import type { Option } from '../../interface/interface.types'
import type { Entity, World } from '../../world/world.types'
import { canFell, FELLING_ENERGY, hasStrength, times, treeFalls } from './felling'
import { fruitTree, pickFruit } from './orchard'
import { placePlant, treeRecord, type YardTree } from './saplings'

declare module '../../world/world.types' {
  interface Entity {
    /** Kind of a tree that can be felled. */
    tk?: SaplingKind
    plant?: YardTree
  }
}

const DIGGING_ENERGY = 10
const SAPLING_CHANCE = 0.45
/**
 * Applies only once a sapling has dropped: 0.45 × 0.55 gives about 25% for the tree's own kind,
 * and the other 20% is shared by the four fruit kinds, whichever tree was felled.
 */
const OWN_KIND_CHANCE = 0.55
const FRUIT_KINDS = ['peach', 'apricot', 'persimmon', 'jujube'] as const
const MAP_TREES: Record<string, SaplingKind> = { tree_big: 'big', tree_peach: 'blossom', tree_osm: 'osm' }

/**
 * These keys are stored in `gone`, for example `tree_big@230,394`, so a changed format would bring
 * felled trees back.
 */
const treeId = (e: Entity): string => {
  const fruit = fruitTree(e)
  return fruit ? `v18:${fruit.id}` : `${e.t}@${Math.round(e.x)},${Math.round(e.y)}`
}
/**
 * Taking off 4 pixels counts a foot right on a tile border to the tile above: y 480 gives row 14,
 * not 15.
 */
const inYard = (e: Entity): boolean =>
  util.inRect(Math.floor(e.x / 32), Math.floor((e.y - 4) / 32), [2, 2, 42, 43])

/** Takes the felled trees out of a yard that has just loaded, marks the others and adds the planted ones. */
function tagTrees(world: World): void {
  const { gone, trees } = treeRecord()
  world.ents = world.ents.filter((e) => !(gone[treeId(e)] && (MAP_TREES[e.t] || fruitTree(e))))
  for (const e of world.ents) {
    const kind = MAP_TREES[e.t]
    // a tree in bloom already offers its flowers
    if (kind && !e.deco && !e.act && e.rect && inYard(e)) Object.assign(e, { act: 'tree181', tk: kind })
  }
  // Planted trees come after the filter and the marking, and `rebuild` last, when the list of
  // entities is final.
  for (const plant of trees) placePlant(world, plant)
  world.rebuild()
}

function cut(e: Entity, kind: SaplingKind, dig: boolean): void {
  const { item, wood } = SAPLINGS[kind]
  const n = wood[dig ? 1 : 0]
  const energy = dig ? DIGGING_ENERGY : FELLING_ENERGY
  // Holds only what is certain; a sapling that may drop from felling is not part of the room
  // check.
  const gains = [['wood', n], ...(dig ? [[item, 1] as const] : [])] as const
  const noRoom = (message: string, seconds: number): boolean => {
    if (G.safeStore.fits(gains)) return false
    G.ui.toast(message, seconds)
    return true
  }
  if (!dig && !canFell('挖起来倒是用锄头就行。')) return
  if (noRoom('行囊里没有空格放树苗了，腾出一格再来。树先留着。', 2.6)) {
    G.audio.sfx('fail')
    return
  }
  if (!hasStrength(energy)) return
  G.player.startAction('work', 0.9, () => {
    // The work takes 0.9 seconds, in which the tree may vanish or the bag fill up, so both are
    // asked again before anything is spent.
    if (!G.world.ents.includes(e) || noRoom('行囊里的东西变了，放不下了。树先留着。', 2.4)) return
    G.inv.spend(energy)
    const yard = treeRecord()
    // A planted tree exists only through its entry, while a map tree returns with each load unless
    // it is noted as gone.
    if (e.plant) yard.trees = yard.trees.filter((plant) => plant !== e.plant)
    else yard.gone[treeId(e)] = 1
    G.world.removeEnt(e)
    treeFalls(e, dig ? 'hoe' : 'twig')

    // Returns the part that did not fit: of 8 wood with 3 left over, the message names 5 and says
    // that 3 are being kept.
    const left = G.inv.hold182('wood', n, true)
    const got = [times('wood', n - left)]
    const takeSapling = (id: string): void => {
      const kept = G.inv.hold182(id, 1, true)
      got.push(times(id, 1) + (kept ? '（先替你收着）' : ''))
    }
    if (dig) takeSapling(item)
    else if (random() < SAPLING_CHANCE)
      takeSapling(random() < OWN_KIND_CHANCE ? item : SAPLINGS[util.pick(FRUIT_KINDS)].item)
    const piled = left ? `（${left} 根木柴先替你收着）` : ''
    G.ui.toast(`${dig ? '挖起' : '砍倒'}了这棵树：${got.join('、')}${piled}`, 3)
    G.ui.hud()
    G.ui.hotbar()
    G.save.write('tree')
  })
}

function treeMenu(e: Entity): boolean {
  const fruit = fruitTree(e)
  const kind = fruit?.kind ?? e.tk
  // False tells the caller that this entity is no tree that can be felled.
  if (!kind) return false
  const { name, tree, wood } = SAPLINGS[kind]
  const pick: Option[] = fruit
    ? [[G.creation.orchard.ripe(fruit.kind, fruit.id) ? '摘果子' : '看看', () => pickFruit(e)]]
    : []
  G.ui.choice(`这棵${tree}……`, [
    ...pick,
    [`砍倒（得木柴 ${wood[0]}）`, () => cut(e, kind, false)],
    [`挖起来（得木柴 ${wood[1]} 和一棵${name}）`, () => cut(e, kind, true)],
    ['算了'],
  ])
  return true
}

export const installers = [
  installer('v181_farm', (u) => {
    loadStep(u, 'farm', 'yard trees', (world) => {
      // The farm can load before a game has begun, and then there is no record to read.
      if (G.S) tagTrees(world)
    })
    things(u, {
      tree181: { label: '树', use: treeMenu },
      v18: { use: (e) => G.world.id === 'farm' && treeMenu(e) },
    })
  }),
]
