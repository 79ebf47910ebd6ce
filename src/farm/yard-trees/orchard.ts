import { treeDay } from '../../calendar/days'
import { loadStep, things } from '../../core/declare'
import { join } from '../../core/join'
import { random } from '../../core/random'
import { installer } from '../../core/units'
import { DATA, MANIFEST } from '../../data'
import { FRUIT, type FruitKind, LITTER, ORCHARD } from '../../data/farm/orchard'
import { G } from '../../game'
import { splitTop } from '../../world/split-top'
import type { Entity, World } from '../../world/world.types'

declare module '../../core/core.types' {
  interface Creation {
    orchard: Orchard
  }
}
declare module '../../core/saves/state' {
  interface V180State {
    /** By tree: the day of its last pick. */
    orch?: Record<string, number>
  }
}
declare module '../../world/world.types' {
  interface Entity {
    /** What a thing of the kind "v18" is: a fruit tree, the stove. */
    v18?: { kind: string; label: string; k?: FruitKind; id?: string }
  }
}
interface Orchard {
  FRUIT: typeof FRUIT
  CFG: typeof LITTER
  /** Whether the tree can be picked today. */
  ripe: (kind: FruitKind, id: string) => boolean
}

/** Gives an entity another picture; its foot point and its box stay. */
export function wear(e: Entity, sprite: string, s = MANIFEST.objects[sprite]): void {
  if (!s || e.s === s) return
  e.s = s
  e.sx = e.x - s.foot[0]
  e.sy = e.y - s.foot[1]
}

const picked = (): Record<string, number> => ((G.S.v180 ??= {}).orch ??= {})

const ripe: Orchard['ripe'] = (kind, id) => {
  const { season, days } = FRUIT[kind]
  const [first, last] = days
  if (G.S.season !== season || G.S.day < first || G.S.day > last) return false
  const opened = G.S.year * 112 + season * 28 + first
  return (picked()[id] ?? Number.NEGATIVE_INFINITY) < opened
}

/** Where the leaves end, as a part of the picture's height. */
const CROWN = 0.66
/** Shows whether the tree bears; its crown gives way to a cat behind it. */
function dress(tree: Entity, kind: FruitKind, id: string): void {
  const look = `v18_tree_${kind}_${G.creation.orchard.ripe(kind, id) ? 'ripe' : 'bare'}`
  wear(tree, look, splitTop(look, CROWN) ?? undefined)
  G.calendar.dress(tree, G.world)
}

export function addFruitTree(world: World, kind: FruitKind, id: string, x: number, y: number): Entity | null {
  const tree = world.addObj(`v18_tree_${kind}_bare`, x, y, { act: 'v18', box: [-14, -12, 14, 2] })
  if (!tree) return null
  tree.v18 = { kind: 'tree', label: '摘果', k: kind, id }
  dress(tree, kind, id)
  return tree
}

/** The kind and id of a fruit tree, null for anything else. */
export function fruitTree(e: Entity): { kind: FruitKind; id: string } | null {
  const { kind, k, id } = e.v18 ?? {}
  return kind === 'tree' && k && id ? { kind: k, id } : null
}

/** Picks a ripe tree; a bare one tells that it is too early. */
export function pickFruit(e: Entity): void {
  const tree = fruitTree(e)
  if (!tree) return
  const { kind, id } = tree
  const { name, n: range } = FRUIT[kind]
  if (!G.creation.orchard.ripe(kind, id)) return G.ui.say('cat', '喵。', `【${name}上这会儿没有果子。】`)
  if (G.S.energy < 2) return G.ui.toast('累了，明天再来吧。', 1.8)
  const take = (): void => {
    const n = range[0] + Math.floor(random() * (range[1] - range[0] + 1))
    picked()[id] = treeDay()
    dress(e, kind, id)
    G.S.energy = Math.max(0, G.S.energy - 2)
    const left = G.inv.hold182(kind, n, true)
    G.audio.sfx('harvest')
    const full = left ? `（行囊满了，${left} 个先替你收着）` : ''
    G.ui.toast(`摘到 ${DATA.items[kind]!.name} ×${n}${full}`, 2.4)
    G.ui.hud()
    G.ui.hotbar()
    G.world.burst(e.x, e.y - 90, 'leaf', 10)
  }
  G.player.startAction('hop', 0.42, take, 0.55)
}

/** An ornamental tree of the village gives its place up to the jujube. */
function clearFor(world: World, x: number, y: number): void {
  const place = [x - 72, y - 160, x + 72, y + 12] as const
  world.ents = world.ents.filter(
    (e) =>
      e.act || !e.t.startsWith('tree') || !G.util.rectHit([e.sx, e.sy, e.sx + e.s.w, e.sy + e.s.h], place),
  )
}

export const installers = [
  installer('v180_orchard', (u) => {
    join('creation', { orchard: { FRUIT, CFG: LITTER, ripe } })
    loadStep(u, '*', 'orchard', (world) => {
      const trees = ORCHARD[world.id!]
      if (!trees) return
      for (const { kind, x, y } of trees) {
        if (kind === 'jujube') clearFor(world, x, y)
        addFruitTree(world, kind, `${world.id}:${kind}`, x, y)
      }
      world.rebuild()
    })
    things(u, {
      v18: {
        label: (e) => e.v18?.label ?? null,
        use: (e) => (fruitTree(e) ? pickFruit(e) : false),
      },
    })
  }),
]
