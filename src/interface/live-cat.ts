/*
 * Draws the cat on a panel's canvas and lets the player turn and pose it. bindLiveCat resets the
 * shared record live, ties buttons and pointer to it and starts a loop; each frame advances the
 * time, and draw shows the picture that cell picks. Handlers don't draw, they change live and the
 * next frame shows it. As there is one record, binding again cancels the frame still waiting.
 */
import { clock } from '../core/time/now'
import type { Ctx } from '../core/core.types'
import { CAT_SHEET } from '../data/cat/sheet'
import type { Dir } from '../data/types'
import { G } from '../game'
import { sound } from './kernel/page'

/** The cat on its own page: it can be turned, and takes a pose. */
const TURNS: readonly Dir[] = ['down', 'right', 'up', 'left']
/**
 * The label of the pose's button, and how many pictures it runs through in a second.
 */
export const POSES = { idle: ['站', 3], sit: ['坐', 4], walk: ['走', 10], groom: ['理', 7] } as const
type Pose = keyof typeof POSES

const DRAG_STEP = 28
const AUTO_TURN = 1.1
const ZOOM = 3

const live = {
  facing: 'down' as Dir,
  pose: 'idle' as Pose,
  auto: false,
  t: 0,
  turnedAt: 0,
  dragFrom: null as number | null,
  frame: 0,
}
const turn = (steps: number): void => {
  // The added length keeps the index from going negative: one step back from "down" gives (0 - 1 +
  // 4) % 4 = 3, "left". This holds for steps down to -4, so larger ones must be reduced first.
  live.facing = TURNS[(TURNS.indexOf(live.facing) + steps + TURNS.length) % TURNS.length]!
}

function cell(): number {
  const { anims } = CAT_SHEET
  // A pose without pictures for this direction borrows the idle ones, at worst those facing down,
  // but keeps its own speed.
  const cells = anims[live.pose]?.[live.facing] ?? anims['idle']![live.facing] ?? anims['idle']!.down!
  // Walking at t = 0.75 gives 7; with four pictures that is number 3.
  return cells[Math.floor(live.t * POSES[live.pose][1]) % cells.length]!
}

function draw(ctx: Ctx, w: number, h: number): void {
  ctx.clearRect(0, 0, w, h)
  ctx.imageSmoothingEnabled = false
  ctx.strokeStyle = 'rgba(47, 42, 43, 0.18)'
  ctx.lineWidth = 2
  ctx.beginPath()
  ctx.arc(w / 2, h / 2 + 4, 62, 0.35, 2 * Math.PI)
  ctx.stroke()
  const [x, y] = [w / 2, h - 36]
  ctx.fillStyle = 'rgba(57, 46, 38, 0.22)'
  ctx.beginPath()
  ctx.ellipse(x, y, 30, 8, 0, 0, 2 * Math.PI)
  ctx.fill()

  const picture = G.assets.img[CAT_SHEET.picture]
  if (!picture) return
  const { frames, frameW, frameH, foot } = CAT_SHEET
  const shown = cell()
  const [sx, sy] = frames[shown]!
  // Carries the same picture number as the cat, so that drawCarry can match it. What is drawn
  // before the cat lies under it, what is drawn after lies over it.
  const stand = { x: 0, y: 0, dir: live.facing, anim: live.pose, state: 'move', curFrame: () => shown }
  ctx.save()
  ctx.translate(x, y)
  ctx.scale(ZOOM, ZOOM)
  G.load.drawCarry(ctx, stand, false)
  ctx.drawImage(picture, sx, sy, frameW, frameH, -foot[0], -foot[1], frameW, frameH)
  G.load.drawCarry(ctx, stand, true)
  ctx.restore()
}

/** Brings the page's picture to life until it leaves the screen. */
export function bindLiveCat(panel: HTMLElement, tired: boolean): void {
  const canvas = panel.querySelector<HTMLCanvasElement>('canvas.live-cat')
  const ctx = canvas?.getContext('2d')
  // Comes before the check for a canvas, so a panel without one also stops the old loop.
  cancelAnimationFrame(live.frame)
  if (!canvas || !ctx) return
  const { dir } = G.player
  Object.assign(live, {
    facing: TURNS.includes(dir) ? dir : 'down',
    pose: tired ? 'sit' : 'idle',
    ...{ auto: false, t: 0, turnedAt: 0, dragFrom: null },
  })

  const poses = panel.querySelectorAll<HTMLElement>('[data-pose]')
  const auto = panel.querySelector<HTMLElement>('[data-turn="0"]')!
  const mark = (): void => {
    for (const button of poses) button.classList.toggle('on', button.dataset['pose'] === live.pose)
    auto.classList.toggle('on', live.auto)
  }
  mark()
  for (const button of poses)
    button.onclick = () => {
      live.pose = button.dataset['pose'] as Pose
      sound('ui')
      mark()
    }
  for (const button of panel.querySelectorAll<HTMLElement>('[data-turn]'))
    button.onclick = () => {
      const steps = Number(button.dataset['turn'])
      // Zero is no turn but the switch for turning by itself.
      if (steps) turn(steps)
      else live.auto = !live.auto
      sound('ui')
      mark()
    }
  canvas.onpointerdown = (e) => {
    canvas.setPointerCapture(e.pointerId)
    live.dragFrom = e.clientX
    live.auto = false
    mark()
  }
  canvas.onpointermove = (e) => {
    if (live.dragFrom === null) return
    // Whole steps are used up and the rest is kept: from 100 to 165 makes two steps, the start
    // moves to 156, and 9 pixels count towards the next.
    const steps = Math.trunc((e.clientX - live.dragFrom) / DRAG_STEP)
    turn(steps % TURNS.length)
    live.dragFrom += steps * DRAG_STEP
  }
  canvas.onpointerup = canvas.onpointercancel = () => {
    live.dragFrom = null
  }

  let last = clock.tick()
  const frame = (): void => {
    // Ends the loop by asking for no further frame. The panel must already be on when bindLiveCat
    // runs, or the first call stops here.
    if (!canvas.isConnected || !canvas.closest('#panel.on')) return
    live.frame = requestAnimationFrame(frame)
    const now = clock.tick()
    // After a long gap between frames the cat moves on by a tenth of a second at most, instead of
    // jumping.
    live.t += Math.min(0.1, (now - last) / 1000)
    last = now
    if (live.auto && live.t - live.turnedAt >= AUTO_TURN) {
      live.turnedAt = live.t
      turn(1)
    }
    draw(ctx, canvas.width, canvas.height)
  }
  frame()
}
