/*
 * Checks that bubble and deed agree while the mouse lies over something near the cat. World points
 * are turned into mouse positions through camera and view scale, and stubs record which deed was
 * done.
 */
import { expect, test } from 'vitest'
import { game } from '../../tests/support/game'
import { clock } from '../core/time/now'
import { G } from '../game'

test('a click means whoever or whatever it hits, as long as the cat need only turn', () => {
  const c = game('meadow', { live: true })
  const answered: unknown[] = []
  const about = { liuqing: [786, 1004], tianshu: [830, 1010], afu: [900, 1000] } as const
  G.village.visible = () => Object.entries(about).map(([id, [x, y]]) => ({ id, x: x / 32, y: y / 32 }))
  G.village.talk = (p) => void answered.push(p.id)
  G.acts.run = (e) => void answered.push(e.act)
  c.put('sign', 800, 1040, { act: 'sign' })
  // The bubble is read before the press; the result pairs the last recorded answer with the
  // bubble's x.
  const click = (x: number, y: number): unknown => {
    const { camera, input, view } = G
    const at = { x: (x - camera.x) * view.scale, y: (y - camera.y) * view.scale }
    Object.assign(input.mouse, { in: true, t: clock.tick(), ...at })
    const { x: over } = G.player.probe()!
    c.press('mouseL')
    c.run(0.1)
    return [answered.pop(), Math.round(over)]
  }
  c.at(804, 1004, 'left')
  // At y 900 the mouse is above every body, since the highest begins at 1004 - 56 = 948, so the
  // cat's look to the left decides.
  expect(click(820, 900), 'nobody there').toEqual(['liuqing', 786])
  expect(click(832, 980)).toEqual(['tianshu', 830])
  expect(G.player.dir).toBe('right')
  expect(click(800, 1036)).toEqual(['sign', 801])
  c.at(804, 1004, 'left')
  // The click does hit afu, 96 px to the side, but the paw ends too far from him and the look
  // decides again.
  expect(click(900, 980), 'too far away').toEqual(['liuqing', 786])
})

test.each([
  ['a bank', 'farm', 'hoe', [1250, 939, 'left'], [1208, 890], 'mud'],
  ['a bare bush', 'houshan', 'rod', [1908, 808, 'right'], [1852, 801], 'fish'],
] as const)(
  'a key does what the bubble says while the mouse lies over %s beside the cat',
  (_, map, id, [catX, catY, dir], [x, y], deed) => {
    const c = game(map)
    c.slots({ id, n: 1 })
    const done: unknown[] = []
    G.acts.run = (e) => void done.push(e.act)
    G.farm.till = () => void done.push('till')
    G.fishing.begin = () => void done.push('fish')
    c.at(catX, catY, dir)
    const { camera, input, view } = G
    const at = { x: (x - camera.x) * view.scale, y: (y - camera.y) * view.scale }
    Object.assign(input.mouse, { in: true, t: clock.tick(), ...at })
    const thing = G.player.probe()
    // A find by probe stands for the entity's act; otherwise the preview names the deed.
    expect(thing ? 'mud' : G.player.smartPreview()?.kind).toBe(deed)
    G.player.smart()
    expect(done).toEqual([deed])
  },
)
