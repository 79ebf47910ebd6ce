import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { clean } from '../../../tests/support/clean'
import { G, type Game } from '../../game'
import { ActionPress } from './action-button'
import { makeInput } from './input'
import { keyName } from './keys'
import { clock } from '../time/now'
import { stickCenter } from './stick'
import { readControls } from './stick.panel'
import { util } from '../util'

let blocking = false
beforeEach(() => {
  vi.useFakeTimers()
  clock.tick = () => Date.now()
  blocking = false
  clean({ util, ui: { blocking: () => blocking } })
  G.input = makeInput()
})
afterEach(() => vi.useRealTimers())

test.each([
  [{ key: 'W', code: 'KeyW' }, 'w'],
  [{ key: 'ArrowUp', code: 'ArrowUp' }, 'ArrowUp'],
  // Shift turns numbers into signs; letters keep their name, and so does a number that some keyboards write with it
  [{ key: '$', code: 'Digit4', shiftKey: true }, '4'],
  [{ key: '￥', code: 'Digit4', shiftKey: true }, '4'],
  [{ key: '4', code: 'Digit4', shiftKey: true }, '4'],
  [{ key: '4', code: 'Numpad4', shiftKey: false }, '4'],
  [{ key: 'W', code: 'KeyW', shiftKey: true }, 'w'],
  [{ key: '+', code: 'Equal', shiftKey: true }, '+'],
  [{ key: '-', code: 'Digit6', shiftKey: false }, '-'],
  // a Chinese input method is on: it keeps the letter, the key still steers
  [{ key: 'Process', code: 'KeyW' }, 'w'],
  [{ key: 'Process', code: 'Digit3' }, '3'],
  [{ key: 'Process', code: 'Space' }, ' '],
  [{ key: 'Process', code: 'ShiftLeft' }, 'Shift'],
])('%j is named %j', (key, name) => {
  expect(keyName(key)).toBe(name)
})

const held = (...names: string[]) => ({ keys: Object.fromEntries(names.map((n) => [n, true])) })
const stick = (x: number, y: number) => ({ stick: { id: null, mag: Math.hypot(x, y), x, y, ox: 0, oy: 0 } })
test.each([
  ['two keys of one direction', held('w', 'ArrowUp'), 0, -1, false],
  ['opposite keys', held('a', 'd'), 0, 0, false],
  ['a diagonal', held('w', 'd', 'Shift'), Math.SQRT1_2, -Math.SQRT1_2, true],
  ['a resting pad', { ...held('d'), pad: null }, 1, 0, false],
  ['a pad pushed a little', { ...held('d'), pad: { x: 0, y: 0.3, mag: 0.3 } }, 0, 0.73, false],
  ['a pad pushed home', { pad: { x: -1, y: 0, mag: 1 } }, -1, 0, true],
  ['a stick without a finger', { ...held('s'), ...stick(1, 0) }, 0, 1, false],
])('%s', (_, state, x, y, run) => {
  Object.assign(G.input, state)
  G.input.update()
  expect(G.input.move.x).toBeCloseTo(x)
  expect(G.input.move.y).toBeCloseTo(y)
  expect(G.input.move.run).toBe(run)
})

/** Presses the action button, moves through the points, and lets go: how often it fired by then, and with what aim. */
function press(ms: number, ...moves: [at: number, x: number, y: number][]) {
  const { input } = G
  const button = new ActionPress(() => {})
  const fired: number[] = []
  const look = (at: number): void => {
    if (input.hit('btn_smart')) fired.push(at)
    input.endFrame()
  }
  button.down(1, 100, 100)
  for (let at = 0; at < ms; at += 10) {
    const move = moves.find(([when]) => when === at)
    if (move) button.move(1, 100 + move[1], 100 + move[2])
    vi.advanceTimersByTime(10)
    look(at + 10)
  }
  const working = input.holdUse()
  button.up(1)
  look(ms)
  expect(input.holdUse()).toBe(false)
  return { fired, working, aim: input.aimFire }
}

test('the action button: tap, hold, aim', () => {
  expect(press(150)).toEqual({ fired: [150], working: true, aim: null })
  expect(press(600)).toEqual({ fired: [200], working: true, aim: null })
  expect(press(300, [50, 22, -21])).toEqual({ fired: [300], working: true, aim: [1, -1] })
  expect(press(400, [50, 30, 0], [300, 5, 5])).toEqual({ fired: [400], working: true, aim: [0, 0] })
})

test('a press that began over a dialog turns its page and does nothing in the world', () => {
  blocking = true
  expect(press(100).fired).toEqual([])
})

test('a gamepad that is gone lets go of its buttons, once', () => {
  const on = { a: (): void => {} }
  const pad = { connected: true, axes: [], buttons: [{ pressed: true }] }
  const pads = [pad]
  vi.stubGlobal('navigator', { getGamepads: () => pads })
  vi.stubGlobal('addEventListener', (name: string, run: () => void) => {
    if (name === 'gamepadconnected') on.a = run
  })
  vi.stubGlobal('matchMedia', () => ({ matches: false }))
  G.input.init()
  on.a()
  G.input.update()
  expect(G.input.holdUse()).toBe(true)
  pads.length = 0
  G.input.update()
  expect(G.input.holdUse()).toBe(false)
  G.input.keys.e = true
  G.input.update()
  expect(G.input.holdUse()).toBe(true)
  vi.unstubAllGlobals()
})

test('a screen that opens under the finger stops the work for good', () => {
  const button = new ActionPress(() => {})
  button.down(1, 0, 0)
  button.forget()
  vi.advanceTimersByTime(500)
  button.up(1)
  expect([G.input.holdUse(), G.input.hit('btn_smart')]).toEqual([false, false])
})

test.each([
  [null, { mode: 'free', x: null, y: null, op: 0.75 }],
  ['{"mode":', { mode: 'free', x: null, y: null, op: 0.75 }],
  ['{"mode":"fixed","x":0,"y":1,"op":0.5}', { mode: 'fixed', x: 0, y: 1, op: 0.5 }],
  ['{"mode":"odd","x":"1","y":7,"op":0}', { mode: 'free', x: null, y: null, op: 0.3 }],
])('stored stick settings %j', (text, controls) => {
  expect(readControls(text)).toEqual(controls)
})

test('the stick rests in its corner, a fixed one where it was put, always whole on the screen', () => {
  const at = (lefty = false) => stickCenter(844, 390, lefty)
  G.stickSettings = readControls(null) as Game['stickSettings']
  expect([at(), at(true)]).toEqual([
    [126, 276],
    [718, 276],
  ])
  Object.assign(G.stickSettings, { mode: 'fixed', x: 0, y: 1 })
  expect(at()).toEqual([68, 322])
})
