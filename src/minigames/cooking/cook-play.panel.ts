/*
 * Runs the cooking game in a panel: putting things in, keeping the fire, then serving at the right
 * moment. The rules live in `Pot`; here presses and frames are passed to it, and its state is
 * shown as gauge, lamps and drawing. One `meal` at a time is shared by all the functions, and
 * clearing it ends the frame loop. Goods are settled in `finish` when the dish is served, and the
 * result opens under the same panel name.
 */
import { clock } from '../../core/time/now'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { type Needs, STOVE } from '../../data/minigames/cooking'
import { G } from '../../game'
import { html, type Markup } from '../../interface/kernel/html'
import { from, sound, write } from '../../interface/kernel/page'
import { burn, finish, units } from './cooking'
import { GOOD, HOT, Pot, READY } from './pot'
import { drawStove, type Moments } from './stove.draw'

const NAME = 'cook-play'
const SOURCE = 'minigames/cooking/cook-play'
const LAMPS = 7
/**
 * The longest step in seconds that one frame may pass to the pot.
 */
const SLOWEST = 0.05
const STEPS = {
  add: { name: '下料', button: '下料', tip: '下料：一样一样放进锅里。', zone: null },
  heat: { name: '火候', button: '添柴', tip: '火候：火别灭、别太旺，点“添柴”保持在红区。', zone: HOT },
  serve: { name: '盛起', button: '盛起', tip: '盛起：指针到红区时点“盛起”。', zone: READY },
} as const
type Shown = keyof typeof STEPS

interface Meal {
  dish: string
  needs: Needs
  pot: Pot
  moments: Moments
  panel: HTMLElement
}
/** What cooks now. */
let meal: Meal | null = null

/**
 * Needs a meal that is set, and a selector that is present in its panel.
 */
const part = (css: string): HTMLElement => meal!.panel.querySelector<HTMLElement>(css)!
const percent = (share: number): string => `${(100 * share).toFixed(1)}%`

function showStep(step: Shown): void {
  const { button, tip, zone } = STEPS[step]
  meal!.panel.querySelector<HTMLElement>('.kitchen')!.dataset.step = step
  write(part('.cook-tip'), tip)
  write(part('.cook-go b'), button)
  for (const [i, one] of part('.cook-steps').querySelectorAll('i').entries())
    one.className = i === Object.keys(STEPS).indexOf(step) ? 'now' : ''
  // Adding has no zone, so the red band keeps its place. A zone from 0.5 to 0.75 would give left
  // 50.0% and width 25.0%.
  if (!zone) return
  const red = part('.gauge i')
  red.style.left = percent(zone[0])
  red.style.width = percent(zone[1] - zone[0])
}

function press(): void {
  const { pot, moments } = meal!
  // The step is kept from before the press, since `pot.press` may change it and the sounds belong
  // to the old one.
  const { step } = pot
  sound('ui')
  if (step === 'add') {
    moments.dropped.push(moments.now)
    sound('splash', 1.3 + 0.13 * pot.added)
    // `added` still counts the things before this one, and `nth-child` starts at 1: with 2 in, the
    // third icon is marked.
    part(`.waiting > i:nth-child(${pot.added + 1})`).className = 'in'
  } else if (step === 'heat') {
    moments.fed = moments.now
    sound('twig')
  }
  pot.press()
  // 'done' has no entry in `STEPS`, so it must go to `serve` and never to `showStep`.
  if (pot.step === 'done') serve()
  else if (pot.step !== step) showStep(pot.step)
}

function stop(): void {
  meal = null
  burn(false)
}
function serve(): void {
  // Taken out first, because `stop` clears `meal` before they are used again.
  const { dish, needs, pot } = meal!
  const got = finish(dish, needs, pot.stars)
  stop()
  if (got) return result(dish, pot.stars, got)
  G.ui.closePanel()
  G.ui.toast('材料不够了，这一锅作罢。', 2)
}

/**
 * Indexed by the stars, from 0 to 2.
 */
const WORDS = ['火候差了点，勉强能吃。', '还不错，出锅了。', '火候正好，多得一份！']
function result(dish: string, stars: number, { n, aside }: { n: number; aside: number }): void {
  const { name } = DATA.items[dish]!
  const panel = from(
    G.scrolls.scroll(
      name,
      '',
      html`<div class="served">
        <div class="served-dish">${G.ui.icon(dish, 'big')}${stars > 0 && html`<span class="seal">成</span>`}</div>
        <p>${WORDS[stars]}　得 ${name} ×${n}</p>
        ${n === 1 && html`<p class="quiet">火候稳、盛得准，就能多得一份。</p>`}
        ${aside > 0 && html`<p class="quiet">行囊已满，${name}×${aside}已暂存</p>`}
        <div class="served-acts">
          ${aside > 0 && html`<button class="btn" data-act="pend">查看暂存物品</button>`}
          <button class="btn pri" data-act="ok">好</button>
        </div>
      </div>`,
      NAME,
    ),
    SOURCE,
  )
  for (const button of panel.querySelectorAll<HTMLElement>('[data-act]'))
    button.onclick = () => {
      G.ui.closePanel()
      // Follows the closing of this panel, so that the list it opens is not the one closed.
      if (button.dataset.act === 'pend') G.safeStore.showList()
    }
}

const body = (things: readonly string[]): Markup => html`<div class="kitchen">
  <canvas width="${STOVE.w}" height="${STOVE.h}"></canvas>
  <div class="cook-side">
    <p class="cook-steps">${Object.values(STEPS).map(({ name }) => html`<i>${name}</i>`)}</p>
    <p class="cook-tip"></p>
    <p class="waiting">${things.map((id) => html`<i>${G.ui.icon(id)}<b>${DATA.items[id]!.name}</b></i>`)}</p>
    <div class="gauge"><i></i><u></u></div>
    <p class="lamps"><span>好火候</span>${Array.from({ length: LAMPS }, () => html`<i></i>`)}</p>
    <button class="btn pri cook-go"><b></b></button>
  </div>
</div>`

/** One frame after the other while the panel is there; whatever took its place ends the meal. */
function watch(mine: Meal): void {
  const { pot, moments, panel } = mine
  const canvas = panel.querySelector('canvas')!
  const ctx = canvas.getContext('2d')!
  const lamps = [...panel.querySelectorAll('.lamps i')]
  const needle = panel.querySelector<HTMLElement>('.gauge u')!
  let last = clock.tick()
  const frame = (): void => {
    if (meal !== mine) return
    // The result uses the same panel name, so the name alone does not prove that the kitchen is
    // still there; the canvas must be in the page too.
    if (G.ui.panelName !== NAME || !canvas.isConnected) return stop()
    // Asked for ahead of the return below, or a pause would end the loop for good.
    requestAnimationFrame(frame)
    const now = clock.tick()
    // After a stall of 2 seconds the pot moves on by 0.05, so the fire can't burn out unseen in
    // one leap.
    const dt = Math.min(SLOWEST, (now - last) / 1000)
    // Set even while paused, so that the pause is not counted afterwards.
    last = now
    if (G.FennoAndroid?.paused) return
    moments.now += dt
    const { step } = pot
    pot.run(dt)
    if (pot.step !== step) showStep(pot.step as Shown)
    drawStove(ctx, pot, moments)
    needle.style.left = percent(pot.step === 'serve' ? pot.at : pot.heat)
    // The last of the 7 lamps lights at the full `GOOD`; at half of it 3 are lit, as 3/7 is below
    // a half and 4/7 above.
    lamps.forEach((lamp, i) => lamp.classList.toggle('on', pot.good >= ((i + 1) / LAMPS) * GOOD))
  }
  frame()
}

/** Cooks a dish; nothing is taken before it is served. */
export function cookMeal(dish: string, needs: Needs): void {
  const things = units(needs)
  const panel = from(G.scrolls.scroll(DATA.items[dish]!.name, '', body(things), NAME, null, stop), SOURCE)
  panel.style.setProperty('--px', `${G.view.scale}px`)
  // Must come before `showStep` and `part`, which read `meal`. `fed` lies 9 seconds before the
  // start, so the fire does not count as just fed.
  meal = { dish, needs, panel, pot: new Pot(things), moments: { now: 0, dropped: [], fed: -9 } }
  burn(true)
  showStep('add')
  // Acts as the finger goes down, not on release, because serving depends on the moment.
  part('.cook-go').onpointerdown = press
  watch(meal)
}

const KEYS = ['e', 'j', 'f', ' ', 'Enter']
export const installers = [
  installer('v180_cook', (u) => {
    // Takes the keys while this panel is up and clears them, so the handler called afterwards
    // doesn't act on them as well. Without a meal the result is showing, and the same keys press
    // its button.
    u.extend('ui', 'keys', (prev) => () => {
      const ours = G.ui.panelName === NAME ? KEYS.filter((key) => G.input.pressed[key]) : []
      if (ours.length) {
        for (const key of ours) G.input.pressed[key] = false
        if (meal) press()
        else document.querySelector<HTMLElement>('.served [data-act="ok"]')?.click()
      }
      prev()
    })
  }),
]
