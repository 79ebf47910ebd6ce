/*
 * Lets the spade and the hoe break the farm's boulders blow by blow. A plan finds the boulder on
 * the tile and tells whether the tool can break it; the act then starts a blow, whose effects come
 * in the action's callback. Blows are counted in the save under a key made of type and position,
 * and the last one moves that key to the list of broken boulders, which is read again whenever the
 * farm loads.
 */
import { itemUses, refuse, type Use } from '../../core/declare'
import { join } from '../../core/join'
import { random } from '../../core/random'
import { installer } from '../../core/units'
import { util } from '../../core/util'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'
import { keepBeds } from '../item-use'
import { tileKey } from '../tiles'

export interface Boulders {
  /** The boulder on a tile of the yard. */
  rockAt: (tx: number, ty: number) => Entity | null
  /** Blows that a boulder takes from a tool; 0 when the tool can't break it. */
  rockMax: (rock: Entity, tool: string) => number
  /** One blow. */
  hitRock: (rock: Entity, tool: string) => void
}
declare module '../../core/saves/state' {
  interface FarmState {
    /** Broken boulders, and the blows on cracked ones. */
    rocks: { gone: string[]; hits: Record<string, number> }
  }
}
declare module '../../world/world.types' {
  interface Entity {
    /** World time of the last blow. */
    hitAt?: number
  }
}

const WOBBLE = 0.22
/** For so long taps still belong to a boulder that has just burst, in milliseconds. */
const TAPS_ON = 1500
/**
 * Doubles as the test for a boulder: it gives undefined for litter and for types without an entry
 * in the rock data.
 */
const kindOf = (e: Entity) => (e.kind === 'debris' ? undefined : DATA.v113.rocks[e.t])
/**
 * Saves hold these keys, so another format or a moved boulder would lose its blows and bring
 * broken ones back.
 */
const rockKey = (e: Entity): string => `${e.t}@${Math.round(e.x)},${Math.round(e.y)}`

function rockAt(tx: number, ty: number): Entity | null {
  if (G.world.id !== 'farm') return null
  // The tile is drawn in by 2 pixels, so a boulder that barely touches its edge doesn't count:
  // tile 3 runs from 98 to 126.
  const inner = [tx * 32 + 2, ty * 32 + 2, tx * 32 + 30, ty * 32 + 30] as const
  const near = G.world.buckets[tileKey(tx, ty)]
  return near?.find((e) => kindOf(e) && e.rect && util.rectHit(e.rect, inner)) ?? null
}

function rockMax(rock: Entity, tool: string): number {
  const kind = kindOf(rock)
  // The hoe has a number of its own; other tools go by the boulder's hp.
  return (tool === 'hoe' ? kind?.hoe : kind?.hp) ?? 0
}

function hitRock(rock: Entity, tool: string): void {
  const key = rockKey(rock)
  const need = G.boulders.rockMax(rock, tool)
  const { x, y } = rock
  G.player.startAction(
    'work',
    0.5,
    () => {
      const { gone, hits } = G.S.farm.rocks
      // A blow that lands after the boulder has gone costs no energy and no wear.
      if (gone.includes(key)) return
      G.inv.spend(tool === 'hoe' ? 3 : 4)
      G.inv.wear(tool)
      const blows = (hits[key] ?? 0) + 1
      hits[key] = blows
      rock.hitAt = G.world.time
      G.world.burst(x, y - 10, 'stone', 7)
      G.audio.sfx('stone')
      G.camera.shake(0.12, 2)
      G.input.haptic(18)
      // One dot for each blow still needed: with 4 needed, the second blow shows two.
      if (blows < need) return G.ui.floatText(x, rock.sy + 4, `咔${'·'.repeat(need - blows)}`)

      const [least, most] = kindOf(rock)!.drop
      // Both ends can come up: for a drop of 2 to 4, a random 0.5 gives 2 + floor(1.5) = 3.
      const n = least + Math.floor(random() * (most - least + 1))
      gone.push(key)
      delete hits[key]
      // Without this, the next tap of a quick series would be taken as work on the bare ground.
      keepBeds(TAPS_ON)
      G.world.burst(x, y - 14, 'stone', 16)
      G.world.burst(x, y - 6, 'dirt', 8)
      G.world.removeEnt(rock)
      G.inv.hold182('stone', n)
      G.ui.floatText(x, y - 30, `+${n} ${DATA.items.stone!.name}`)
      G.save.write('rock')
    },
    0.55,
  )
}

export const installers = [
  installer(
    'v113',
    (u) => {
      join('boulders', { rockAt, rockMax, hitRock })
      u.extend('hooks', 'migrate', (prev) => (old) => {
        const S = prev(old)
        if (!Array.isArray(S.farm.rocks?.gone)) S.farm.rocks = { gone: [], hits: {} }
        // A save may have the list of broken boulders but no count of blows yet.
        S.farm.rocks.hits ??= {}
        return S
      })
      u.extend('hooks', 'onLoad', (prev) => (world) => {
        prev(world)
        if (world.id !== 'farm') return
        const { gone } = G.S.farm.rocks
        // The map brings its boulders along at each load, so the broken ones are taken out again
        // here.
        world.ents = world.ents.filter((e) => !kindOf(e) || !gone.includes(rockKey(e)))
      })
      const blow = (item: string): Use => ({
        plan: (tx, ty) => {
          const rock = rockAt(tx, ty)
          if (!rock) return null
          const need = rockMax(rock, item)
          if (!need)
            return {
              ok: false,
              kind: 'rock',
              label: '锄头凿不动 · 要铁锹',
              why: '这块大石头太硬，锄头凿不动。要一把铁锹。',
            }
          const blows = G.S.farm.rocks.hits[rockKey(rock)]
          const label = rock.t === 'rock_big' ? '凿大石头' : '敲碎石头'
          return { ok: true, kind: 'rock', label: blows ? `${label}（${blows}/${need}）` : label }
        },
        act: (tx, ty) => {
          // The boulder is looked up again without a check for null: act counts on a plan that has
          // just found one.
          if (G.inv.broken(item)) refuse(`「${DATA.items[G.inv.realId(item)]!.name}」坏了，先去修一修。`)
          else G.boulders.hitRock(rockAt(tx, ty)!, item)
        },
      })
      itemUses(u, { iron_spade: blow('iron_spade'), hoe: blow('hoe') })
      u.extend('world', 'drawBody', (prev) => (ctx, e, raw) => {
        // A boulder that was never hit counts as one whose wobble is over.
        const since = e.hitAt === undefined ? WOBBLE : G.world.time - e.hitAt
        if (since >= WOBBLE) return prev(ctx, e, raw)
        const { time } = G.world
        ctx.save()
        // The swing fades from 2 pixels to none: halfway, at 0.11, it is at most 1. Only the
        // drawing shifts, not the boulder's place.
        ctx.translate(Math.round(Math.sin(time * 90) * 2 * (1 - since / WOBBLE)), 0)
        prev(ctx, e, raw)
        ctx.restore()
      })
    },
    5,
  ),
]
