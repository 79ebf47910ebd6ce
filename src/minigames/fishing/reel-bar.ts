import { G } from '../../game'
import { html } from '../../interface/kernel/html'
import { byId, fill } from '../../interface/kernel/page'

/** The bamboo reel of the fight, beside the thumb; elsewhere beside the bobber. */
const [W, H] = [46, 236]
const WATER = 220
/** Its picture's pixels beyond the reel: the column of the catch. */
const COLUMN = 18
const GAP = 20
const ASIDE = 36
/** Degrees that the fish leans toward where it is heading, and how fast it rights itself. */
const NOSE = 32
const RIGHTING = 1.5

let parts: Record<'box' | 'frame' | 'fish' | 'prog', HTMLElement> | undefined
let lean = 0
let aim = 0

function made(): NonNullable<typeof parts> {
  if (parts) return parts
  const box = Object.assign(document.createElement('div'), { id: 'fishgame' })
  fill(
    box,
    html`<div class="water"><i class="bar"></i><span class="fishicon"></span></div>
      <div class="prog"><u></u></div>
      <p></p>`,
  )
  byId('hud').append(box)
  const part = (css: string): HTMLElement => box.querySelector<HTMLElement>(css)!
  return (parts = { box, frame: part('.bar'), fish: part('.fishicon'), prog: part('u') })
}

/** In the same glance as the bobber, and never under the thumb. */
function place(box: HTMLElement): void {
  const { view, camera, fishing, input } = G
  const z = view.scale
  const wide = (W + COLUMN) * z
  const act = input.touch ? byId('btn-act').getBoundingClientRect() : null
  const bob = fishing.bob!
  const at = (bob.x - camera.x) * z
  const left = act
    ? act.left > innerWidth / 2
      ? act.left - GAP * z - W * z
      : act.right + GAP * z + COLUMN * z
    : bob.x < G.player.x - 8
      ? at - ASIDE * z - W * z
      : at + ASIDE * z + COLUMN * z
  const x = G.util.clamp(left, COLUMN * z + 8, innerWidth - wide)
  const wanted = act ? act.bottom - H * z - 40 * z : (bob.y - camera.y) * z - (H / 2) * z
  const lowest = byId('hotbar-wrap').getBoundingClientRect().top - H * z - 4
  const y = Math.max(8, Math.min(wanted, lowest))
  box.style.cssText = `--px:${z}px;left:${Math.round(x)}px;top:${Math.round(y)}px`
}

const pageIs = (mark: string, on: boolean): void => {
  if (typeof document !== 'undefined') document.body.classList.toggle(mark, on)
}
/** The button itself calls for the press. */
export const callThumb = (on: boolean): void => pageIs('biting', on)

export function showReel(): void {
  if (typeof document === 'undefined') return
  const { box, frame, fish } = made()
  const { game, fish: kind } = G.fishing
  fill(fish, G.ui.icon(kind!.id))
  // keys and pads have no such button
  const hold = G.input.touch ? '按住「互动」' : '按住不放'
  fill(box.querySelector('p')!, html`${hold}<br />让竹框罩住鱼`)
  frame.style.height = `calc(${Math.round(game!.size * WATER)} * var(--px))`
  lean = 0
  aim = game!.target
  place(box)
  box.classList.add('on')
  pageIs('reeling', true)
  drawReel()
}
export function hideReel(): void {
  parts?.box.classList.remove('on')
  pageIs('reeling', false)
  callThumb(false)
}

export function drawReel(): void {
  const { game } = G.fishing
  if (!parts || !game) return
  const { clamp } = G.util
  const px = G.view.scale
  if (game.target !== aim) {
    aim = game.target
    lean = clamp(3 * (game.target - game.fish), -1, 1)
  }
  lean *= 1 - Math.min(1, (G.dtFrame || 0.016) * RIGHTING)
  const up = (share: number): string => (-share * WATER * px).toFixed(1)
  parts.frame.style.transform = `translateY(${up(game.bar)}px)`
  parts.frame.classList.toggle('hit', game.inside)
  // it looks to the left: leaning to the right lifts its nose
  parts.fish.style.transform = `translateY(${up(game.fish)}px) rotate(${(lean * NOSE).toFixed(1)}deg)`
  parts.prog.style.transform = `scaleY(${clamp(game.prog, 0, 1).toFixed(3)})`
}
