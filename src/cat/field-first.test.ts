/*
 * Checks that bubble, frame and button agree on the farm. The cat is set beside each kind of thing
 * with different items in hand, the hints are read first, and then `smart` is pressed. The deeds
 * are replaced by recorders, so the field stays the same from case to case and the first recorded
 * name tells what the button chose.
 */
import { expect, test } from 'vitest'
import { game } from '../../tests/support/game'
import type { Ctx } from '../core/core.types'
import { clock } from '../core/time/now'
import type { Dir } from '../data/types'
import { G } from '../game'
import { FACING } from './steps/walk'

/** A picture that only counts the bold frames drawn on it. */
function frames(): { ctx: Ctx; count: () => number } {
  let n = 0
  const strokeRect = (): void => {
    if (pen.lineWidth === 2) n++
  }
  const pen: Record<string, unknown> = { strokeRect }
  // Methods the pen lacks become empty functions, while assignments land on `pen` itself, which is
  // how `strokeRect` sees the current line width.
  const ctx = new Proxy(pen, { get: (_, key: string) => pen[key] ?? (() => {}) }) as unknown as Ctx
  return { ctx, count: () => n }
}

test.each([false, true])(
  'beside trees, bamboo, mud, gates and boxes the button does what frame and bubble promise (lazy: %s)',
  (lazy) => {
    const c = game('farm')
    G.S.settings.lazyMode = lazy
    let now = 1e6
    clock.tick = () => now
    const ripe = ['39,28', '25,31']
    c.till(39, 28, { crop: { id: 'cucumber', days: 20, stage: 3 } })
    c.till(39, 27)
    c.till(25, 31, { crop: { id: 'cucumber', days: 20, stage: 3 } })
    c.canal(24, 26, 30)
    G.S.farm.canal['25,30']!.gate = 'open'
    G.canals.canalChanged()
    const things = ['mud', 'bamboo', 'tree181', 'v18', 'mailbox', 'gate'].map(
      (act) => G.world.ents.find((e) => e.act === act)!,
    )
    const deeds: string[] = []
    const deed =
      <T>(name: string, answer: T) =>
      (): T => {
        deeds.push(name)
        return answer
      }
    Object.assign(G.farm, {
      till: deed('till', undefined),
      plant: deed('seed', 'season'),
      water: deed('water', true),
      harvest: deed('harvest', false),
    })
    G.player.clearDebris = deed('clear', undefined)
    G.boulders.hitRock = deed('rock', undefined)
    G.canals.fill = deed('fill', undefined)
    G.acts.run = deed('thing', undefined)

    const wrong: string[] = []
    const reaped = new Set<string>()
    for (const item of ['hoe', 'can', 'seed_radish', 'iron_spade', 'stone'])
      for (const e of things)
        for (let i = 0; i < 16; i++)
          for (const dir of Object.keys(FACING) as Dir[]) {
            // Sixteen target tiles around the thing, from two before it to one past it in both
            // directions.
            const [tx, ty] = [Math.round(e.x / 32) - 2 + (i % 4), Math.floor(e.y / 32) - 2 + (i >> 2)]
            // The cat stands one tile back from the target, facing it; the foot at 20 puts the
            // point 4 above it in the tile's middle.
            const [x, y] = [(tx - FACING[dir][0]) * 32 + 16, (ty - FACING[dir][1]) * 32 + 20]
            if (G.world.rectBlocked(G.player.collider(x, y))) continue
            c.slots({ id: item, n: 1 }, lazy ? { id: 'hoe', n: 1 } : null)
            c.at(x, y, dir)
            now += 1000
            G.frameNo += 2
            const thing = G.player.probe()
            const plan = G.player.smartPreview()
            const frame = frames()
            G.player.drawCursor(frame.ctx)
            // Drops anything recorded while the hints were read, so only the press counts.
            deeds.length = 0
            G.player.smart()
            const paws = { 收获: 'harvest', 清理: 'harvest', 拔草: 'clear' }[thing?.label ?? '']
            // A thing goes before the plan; with neither, undefined means that the button must do
            // nothing.
            const promised = thing
              ? (paws ?? 'thing')
              : plan?.ok && plan.kind !== 'untill'
                ? plan.kind
                : undefined
            // With a thing in reach only a weed is framed; otherwise any plan is, even one that
            // can't be carried out.
            const framed = thing ? paws === 'clear' && plan?.kind === 'clear' : Boolean(plan)
            if (deeds[0] !== promised || frame.count() > 0 !== framed)
              wrong.push(`${item} ${tx},${ty} ${dir}: ${promised}, but ${deeds[0]}`)
            // A set, because the same tile can come up around more than one thing.
            if (ripe.includes(`${tx},${ty}`) && deeds[0] === 'harvest') reaped.add(`${item} ${tx} ${dir}`)
          }
    expect(wrong).toEqual([])
    // Five items, two ripe cucumbers and four directions make 40.
    expect(reaped.size, 'the cucumbers beside the mud and the gate, from all sides').toBe(40)
  },
)
