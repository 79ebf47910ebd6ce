/*
 * Shows income as coins that fly to the displayed amount while that amount counts up. A click
 * listener remembers the last button pressed, and the wrapped `earn` waits for the next frame,
 * finds the amount on the page, launches the coins and starts the count. The press and the running
 * count are shared state, so several earnings in a row feed a single count.
 */
import { guard } from '../core/guard'
import { installer } from '../core/units'
import { G } from '../game'
import { html } from './kernel/html'
import { byId, fill } from './kernel/page'

/** Money that comes in flies to where the player's money stands, and is counted there. */

const COINS = 5
const FLIGHT = 520
/**
 * Milliseconds between coins: the fifth starts at 220 and lands at 740.
 */
const APART = 55
const COUNT = 600
/** A button pressed no longer ago than this brought the money in. */
const BY_PRESS = 700

interface Press {
  x: number
  y: number
  at: number
}
let press: Press | null = null
/** Runs from one amount to the present one; `now` is what the display shows. */
let counting: { from: number; now: number; start: number } | null = null

/** The writing that names the player's money: the open screen's, else the one beside the map. */
function writing(): Text | null {
  // The place is found by its text, so it matches only while the page shows the present amount in
  // the same format.
  const money = G.util.money(G.S.copper)
  for (const place of [document.querySelector('#panel.on .pbox'), byId('hud-copper')]) {
    const texts = place && document.createTreeWalker(place, NodeFilter.SHOW_TEXT)
    while (texts?.nextNode()) {
      const node = texts.currentNode as Text
      if (node.data.startsWith(money)) return node
    }
  }
  return null
}
/**
 * Measures the amount alone, without any words after it in the same text.
 */
function boxOf(text: Text): DOMRect {
  const range = document.createRange()
  range.setStart(text, 0)
  range.setEnd(text, G.util.money(G.S.copper).length)
  return range.getBoundingClientRect()
}

function source(now: number): readonly [x: number, y: number] {
  if (press && now - press.at < BY_PRESS) return [press.x, press.y]
  const { camera, player, view } = G
  // With no recent press the coins rise from the cat, 30 world pixels above its position.
  return [(player.x - camera.x) * view.scale, (player.y - 30 - camera.y) * view.scale]
}
function fly(to: DOMRect, now: number): void {
  const [x0, y0] = source(now)
  const [dx, dy] = [to.left + 6 - x0, to.top + to.height / 2 - y0]
  for (let i = 0; i < COINS; i++) {
    const coin = document.createElement('i')
    coin.className = 'coin-flying'
    fill(coin, html`${G.ui.uiIcon('coin')}`)
    Object.assign(coin.style, { left: `${x0 - 10}px`, top: `${y0 - 10}px` })
    document.body.append(coin)
    // Spreads the coins evenly around the middle one: -28, -14, 0, 14 and 28 pixels.
    const aside = (i - (COINS - 1) / 2) * 14
    const flight = coin.animate(
      [
        { transform: 'translate(0, 0) scale(0.7)', opacity: 0 },
        { transform: `translate(${aside}px, -26px) scale(1)`, opacity: 1, offset: 0.3, easing: 'ease-in' },
        { transform: `translate(${dx}px, ${dy}px) scale(0.8)`, opacity: 1 },
      ],
      { duration: FLIGHT, delay: i * APART, fill: 'both', easing: 'ease-out' },
    )
    // The fill mode would hold a landed coin in place, so it has to be removed.
    flight.onfinish = () => coin.remove()
  }
}

function count(before: number, start: number): void {
  const going = counting
  counting = { from: going?.now ?? before, now: before, start }
  // A loop already running picks up the new start and goes on from the number shown; a second loop
  // would write to the same text.
  if (going) return
  let text: Text | null = null
  let rest = ''
  const step = (now: number): void => {
    const { copper } = G.S
    const { from, start: began } = counting!
    // Stays 0 for the first 260 ms, while the coins fly, and reaches 1 at 860 ms.
    const share = G.util.clamp((now - began - FLIGHT / 2) / COUNT, 0, 1)
    // A redrawn screen discards the old text, so the place is sought again, along with the words
    // behind the amount.
    if (!text?.isConnected) {
      text = writing()
      rest = text?.data.slice(G.util.money(copper).length) ?? ''
    }
    counting!.now = Math.round(from + (copper - from) * share)
    if (text) text.data = G.util.money(counting!.now) + rest
    // Without a place to write, the count ends early and frees `counting` for the next earning.
    if (share < 1 && text) requestAnimationFrame(step)
    else counting = null
  }
  requestAnimationFrame(step)
}

export const installers = [
  installer('v191_feel', (u) => {
    if (typeof document === 'undefined') return
    // Listens in the capture phase, so the press is noted before the button's own handler can earn
    // money or replace the button.
    document.addEventListener(
      'click',
      ({ target }) => {
        const box = (target as Element).closest('button')?.getBoundingClientRect()
        if (box) press = { x: box.left + box.width / 2, y: box.top, at: performance.now() }
      },
      true,
    )
    u.extend('inv', 'earn', (prev) => (copper, why) => {
      const before = G.S.copper
      prev(copper, why)
      if (!G.run.playing || G.transition.busy || G.S.copper <= before) return
      // whoever sells shows its screen anew first
      requestAnimationFrame((now) =>
        guard('coins', () => {
          const text = writing()
          if (!text) return
          fly(boxOf(text), now)
          count(before, now)
        }),
      )
    })
  }),
]
