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
  expect(click(820, 900), 'nobody there').toEqual(['liuqing', 786])
  expect(click(832, 980)).toEqual(['tianshu', 830])
  expect(G.player.dir).toBe('right')
  expect(click(800, 1036)).toEqual(['sign', 801])
  c.at(804, 1004, 'left')
  expect(click(900, 980), 'too far away').toEqual(['liuqing', 786])
})
