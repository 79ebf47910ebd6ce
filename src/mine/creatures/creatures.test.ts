/*
 * Plays single creatures against the cat in real ticks and checks their signs, harm, flight and
 * reaction to light. `meet` sets up the floor and one creature, and `pass` lets time run at 60
 * ticks a second, so each wait below is measured against the creatures' own timers.
 */
import { expect, test } from 'vitest'
import { game, type GameTest } from '../../../tests/support/game'
import { G } from '../../game'
import type { Creature } from '../floor/floor.types'
import { creature, type MineCreature } from './creature'

/** The camp's plank floor, with one creature on it so far from the cat. */
function meet(k: Creature, dx: number, items: string[] = []): { t: GameTest; c: MineCreature } {
  const t = game('houshan')
  G.mine.buildMap(1)
  G.world.load('mine')
  for (const id of items) t.bag[id] = 1
  t.at(300, 560, 'right')
  // At the height the creatures aim for, 3 above the cat's 560, so `dx` is the true distance.
  const c = creature(k, 300 + dx, 557, -1)
  G.mine.cr = [c]
  G.S.v117.first = { enter: 1 }
  t.said.length = 0
  return { t, c }
}
const pass = (seconds: number): void => {
  for (let i = 0; i < seconds * 60; i++) G.mine.tick(1 / 60)
}

test.each<[Creature, number, string, number]>([
  ['scorpion', 60, '！', 4],
  ['snake', 28, '嘶——', 4],
  ['spider', 90, '沙沙……', 3],
])('a %s gives a sign before it reaches the cat, and the first harm is half', (k, far, sign, harm) => {
  const { t, c } = meet(k, far)
  const energy = G.S.energy
  pass(0.1)
  expect(t.said).toContain(sign)
  // At 0.6 seconds the scorpion and the snake are still warning, and the spider has not yet
  // covered its 90 pixels.
  pass(0.5)
  expect(G.S.energy).toBe(energy)
  pass(2)
  expect(G.S.energy).toBe(energy - harm)
  expect(c.st).toMatch(/rest|flee|back|idle/)
})

test('who steps aside is missed by a scorpion, and an open panel stops it', () => {
  const { t } = meet('scorpion', 60)
  const { blocking } = G.ui
  pass(0.1)
  G.ui.blocking = () => true
  pass(3)
  expect(G.S.energy).toBe(G.S.maxEnergy)
  G.ui.blocking = blocking
  // The scorpion fixed its target when it began to warn, so after the pause it lunges at the place
  // the cat has left.
  t.at(300, 500)
  pass(3)
  expect(G.S.energy).toBe(G.S.maxEnergy)
})

test('a light keeps spiders off; a bat puts out a torch but no lamp', () => {
  const { c, t } = meet('spider', 90, ['oil_lamp'])
  G.mine.Q().oil = 100
  // With a light a spider wakes only within 52 pixels, and this one is 90 away.
  pass(1)
  expect(c.st).toBe('idle')
  const bat = (G.mine.cr[0] = creature('bat', 320, 540, -1))
  G.mine.Q().oil = 100
  for (let i = 0; i < 12; i++) {
    // Without this the bat would wait out its pause between tries; the torch goes out by chance,
    // so it gets many.
    bat.cd = 0
    pass(1)
  }
  expect(G.mine.Q().torchOut).toBe(false)
  t.slots({ id: 'pine_torch', n: 1 })
  for (let i = 0; i < 12; i++) {
    bat.cd = 0
    pass(1)
  }
  expect(G.mine.Q().torchOut).toBe(true)
})

test('a machete drives off what the cat faces; what has fled far stays away from this floor', () => {
  const { t, c } = meet('snake', 40, ['iron_machete'])
  const behind = creature('snake', 260, 557, 3)
  G.mine.cr.push(behind)
  G.hooks.useItem({ id: 'iron_machete', n: 1 }, 0, 0)
  expect([c.st, behind.st]).toEqual(['flee', 'idle'])
  expect(t.said).toContain('赶走了')
  behind.st = 'flee'
  behind.tt = 9
  // 400 pixels off is beyond the 300 at which a fleeing snake is gone for good.
  behind.x = 700
  pass(0.1)
  expect(G.mine.st.gone).toEqual([3])
  expect(G.mine.cr).toEqual([c])
})

test('a boar charges only from the second year on, and a gong dazes it', () => {
  const { c } = meet('boar', 120)
  // A rooting boar does not look for the cat; a wandering one does.
  c.st = 'wander'
  c.tt = 3
  pass(0.1)
  expect(c.st).toBe('wander')
  G.S.year = 2
  pass(0.1)
  expect(c.st).toBe('warn')
  G.mine.shoo(320, true)
  expect(c.st).toBe('daze')
})
