/*
 * Puts the strays into the town and lets the player deal with them. Loading the town builds one
 * Stray for each entry in the data; each tick that isn't blocked moves it through live and copies
 * its position to its entity, which actAt returns to a player pawing nearby. That entity's act
 * leads to greet, which works on the saved record and may put the cat into a new state. The strays
 * array outlives a visit, so the standing list and actAt check the map first.
 */
import { standing, things } from '../../core/declare'
import { guard } from '../../core/guard'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import type { Point, SpriteDef, WildCat } from '../../data/types'
import { G } from '../../game'
import type { Entity, World } from '../../world/world.types'
import { drawCatShadow, drawStray } from './cats.draw'
import { enter, live } from './life'
import { FAMILIAR, FRIEND, isAwake, levelName, levelOf, recordOf, type Stray } from './wild-cat'

/** Of `outskirts`. */
export interface WildCats {
  /** Those of the loaded town. */
  cats: () => readonly Stray[]
  /** 0 to 3. */
  catLevel: (id: string) => number
}

const TILE = 32
const REACH = 34
const LOOK: SpriteDef = { body: '', w: 40, h: 48, foot: [20, 46] }
/** No cat crosses the town for its bed. */
const BED_NEAR = 14

let strays: Stray[] = []

/** Beside its nest, each on a side of its own, or where it lives when that is too far away. */
function bedOf(world: World, d: WildCat): Point {
  const [x, y] = d.home.map((v) => v * TILE) as [number, number]
  const nest = world.ents.find(({ act }) => act === `jw_nest:${d.nest}`)
  if (!nest || Math.hypot(nest.x - x, nest.y - y) > BED_NEAR * TILE) return [x, y]
  // The first cat of a nest lies 0.6 * 32 = 19.2 pixels to its right, another one as far to its
  // left, so a pair lies apart.
  const first = DATA.v190.cats.find((cat) => cat.nest === d.nest) === d
  return [nest.x + (first ? 0.6 : -0.6) * TILE, nest.y + 0.1 * TILE]
}
function stray(world: World, d: WildCat): Stray {
  const bed = bedOf(world, d)
  const awake = isAwake(d)
  // One that sleeps at loading starts in its bed, with no walk home.
  const [x, y] = awake ? [d.home[0] * TILE, d.home[1] * TILE] : bed
  const e: Entity = { kind: 'cat', t: '', s: LOOK, act: `jw_cat:${d.id}`, fade: 1, x, y, sx: 0, sy: 0 }
  const cat: Stray = {
    ...{ d, x, y, bed, e, to: null, face: 'D', flip: G.util.rnd(0, 1) < 0.5 },
    ...{ st: awake ? 'idle' : 'sleep', t: G.util.rnd(0, 3), anim: G.util.rnd(0, 5) },
    draw: (ctx) => drawStray(ctx, cat),
    shadow: (ctx) => drawCatShadow(ctx, cat),
  }
  return cat
}

const FISH = 'dried_fish'
const say = (cry: string, thought: string): void => G.ui.say('cat', cry, `【${thought}】`)
const WORDS: Record<number, string> = { [FAMILIAR]: '它不再躲你了。', [FRIEND]: '它会在窝里给你留点小东西。' }

/** The cat holds out a fish, or just its nose. */
function greet(id: string): void {
  const cat = strays.find(({ d }) => d.id === id)
  if (!cat) return
  const { name } = cat.d
  const record = recordOf(id)
  // Read before the meal is recorded; the comparison further down tells a rise in level from an
  // ordinary meal.
  const before = levelOf(id)
  const today = G.hooks.dayKey()
  const float = (text: string): void => G.ui.floatText(cat.x, cat.y - 50, text)
  const nuzzle = (): void => {
    enter(cat, 'rub', 2)
    float('（蹭蹭）')
  }
  // The order of these checks protects the fish: a sleeping cat, or one already fed today, returns
  // before any is taken.
  if (cat.st === 'sleep') return say('喵……', `${name}缩成一团睡着了，呼噜呼噜。`)
  if (record.last === today) {
    G.audio.sfx('meow', 1.25)
    if (before >= FAMILIAR) return nuzzle()
    enter(cat, 'lick', 2)
    return float('（舔爪子）')
  }
  if (!G.inv.count(FISH)) {
    if (before >= FAMILIAR) return nuzzle()
    return say('喵？', `${name}盯着你看。……要是带着小鱼干就好了。`)
  }
  G.inv.takeId(FISH)
  Object.assign(record, { fed: record.fed + 1, last: today, met: 1 })
  enter(cat, 'eat', 2.4)
  cat.anim = 0
  G.audio.sfx('eat')
  // Counts the fish just recorded. A gift day already set is kept below, because the nest gives
  // only what was laid aside before today; a new date at each meal would keep putting the gift
  // off.
  const level = levelOf(id)
  // one that waits in the nest stays there
  if (level >= FRIEND) record.gift ||= today
  if (level > before) say('喵～', `${name}和你${levelName(id)}了。${WORDS[level] ?? ''}`)
  else float(`${name} 吃了小鱼干`)
  guard('a page of the book', () => G.outskirtsBook.note('maoyou', id))
}

/**
 * The nearest cat less than 34 pixels away; of two equally near ones the earlier in the list wins.
 */
const near = (px: number, py: number): Stray | undefined => {
  let best: Stray | undefined
  let least = REACH
  for (const cat of strays) {
    const far = Math.hypot(cat.x - px, cat.y - py)
    if (far < least) [best, least] = [cat, far]
  }
  return best
}

export const installers = [
  installer(
    'v190_cats',
    (u) => {
      // A function rather than the array itself, because each load replaces strays.
      join('outskirts', { cats: () => strays, catLevel: levelOf })
      // whose friend the cat is shows before it comes closer
      things(
        u,
        Object.fromEntries(
          DATA.v190.cats.map(({ id, name }) => [
            `jw_cat:${id}`,
            { label: () => `${name}（${levelName(id)}）`, leads: true as const, use: () => greet(id) },
          ]),
        ),
      )
      u.extend('outskirts', 'onLoad', (prev) => (world) => {
        prev(world)
        strays = DATA.v190.cats.map((d) => stray(world, d))
      })
      u.extend('outskirts', 'tick', (prev) => (dt) => {
        prev(dt)
        // While the interface blocks, the cats' clocks stop as well as their steps.
        if (G.ui.blocking()) return
        for (const cat of strays) {
          live(cat, dt)
          cat.e.x = cat.x
          cat.e.y = cat.y
        }
      })
      standing(u, 'wild cats', () => (G.world.id === 'jiaowai' ? strays : []))
      u.extend('world', 'actAt', (prev) => (px, py) => {
        // Outside the town this is false and the earlier answer stands; inside, a cat in reach
        // goes before anything but a nest it sleeps by.
        const cat = G.world.id === 'jiaowai' && near(px, py)
        const other = prev(px, py)
        // who sleeps beside the nest doesn't keep others from it
        return !cat || (cat.st === 'sleep' && other?.act?.startsWith('jw_nest')) ? other : cat.e
      })
    },
    1,
  ),
]
