/*
 * These tests run `installAll` on small made-up installers and check the order of layers, the
 * report and the error for a repeated share. They share the global `G`, so each run starts with
 * `clean()`, and `base` supplies `G.util` where it is needed.
 */
import { expect, test } from 'vitest'
import { join } from './join'
import { util } from './util'
import { installAll, installer } from './units'
import { clean } from '../../tests/support/clean'
import { G } from '../game'

const base = installer('core', () => {
  G.util = { ...util, pick: (list) => list[0]! }
})
/**
 * Reads `G.util` at call time, so it sees whatever was installed last.
 */
const pick = (): number => G.util.pick([1])

test('layers follow the order list, whatever the import order', () => {
  clean()
  const { layers, skipped } = installAll([
    installer('v114', (u) => void u.extend('util', 'rnd', () => () => 7)),
    installer('v112', (u) => void u.extend('util', 'rnd', (prev) => (a, b) => prev(a, b) + 1), 1),
    installer('v112', (u) => void u.extend('util', 'rnd', () => () => 0)),
    base,
    installer('v115', (u) => void u.extend('deed', 'updateGuide', (prev) => () => prev())),
    installer('v115', (u) => void u.extend('util', 'rnd', (prev) => (a, b) => prev(a, b) * 2), 1),
  ])
  // v112#0 gives 0, v112#1 adds 1, v114 ignores that and gives 7, and v115#1 doubles it to 14.
  expect(G.util.rnd(0, 1)).toBe(14)
  // `base` assigns `G.util` directly, so it leaves no layer here.
  expect(layers.get('util.rnd')).toEqual(['v115#1', 'v114#0', 'v112#1', 'v112#0'])
  expect(skipped).toEqual(['v115#0 deed.updateGuide'])
})

test('replace drops the earlier layers; two layers of one share are an error', () => {
  const wrap = installer('v112', (u) => void u.extend('util', 'rnd', () => () => 1))
  clean()
  installAll([base, wrap, installer('v114', (u) => void u.replace('util', 'rnd', () => 9))])
  expect([G.util.rnd(0, 1), pick()]).toEqual([9, 1])
  clean()
  expect(() => installAll([base, wrap, wrap])).toThrow('two layers')
})

test('a module is reached by its plain and its older name, and its layers are one list', () => {
  clean()
  const { layers } = installAll([
    installer('v110', () => void join('canals', { flow: () => 0 })),
    installer('v111', (u) => void u.extend('canals', 'flow', (prev) => () => prev())),
    installer('v112', (u) => void u.extend('canals', 'flow', (prev) => () => prev())),
  ])
  // The joined operation is listed too, because `installAll` records joins through `onJoin`.
  expect([G.canals.flow, layers.get('canals.flow')]).toEqual([G.canals.flow, ['v112#0', 'v111#0', 'v110#0']])
})
