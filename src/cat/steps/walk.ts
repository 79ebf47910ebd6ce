import { join } from '../../core/join'
import { installer } from '../../core/units'
import type { Rect } from '../../core/util'
import { DATA } from '../../data'
import type { Dir } from '../../data/types'
import { G } from '../../game'
import type { Player } from '../cat.types'
import { idleLife, PRESS } from './idle-life'

/** A slide round a corner never exceeds this a move; longer steps are walked in parts of at most `PART`. */
const SLIDE = 1.5
const PART = 2.7
const SIDES = [2, -2, 4, -4, 6, -6]

export const FACING: Record<Dir, readonly [x: number, y: number]> = {
  up: [0, -1],
  down: [0, 1],
  left: [-1, 0],
  right: [1, 0],
}
export const BACK = { up: 'down', down: 'up', left: 'right', right: 'left' } as const

const LET_GO = 0.2
/** How far the player pushes in a direction, 0 to 1. */
export const towards = (dir: Dir): number => G.input.move.x * FACING[dir][0] + G.input.move.y * FACING[dir][1]

/** Where a way out reaches the map's edge, a slanting push leads out too: there is nothing else to walk to. */
export const SLANT = 0.4
function slants([x0, y0, x1, y1]: Rect, need: Dir): boolean {
  const { w, h } = G.world.map!
  const edge = { left: x0 <= 0, right: x1 >= w * 32, up: y0 <= 0, down: y1 >= h * 32 }
  return edge[need] && towards(need) > SLANT
}

/** Everything about the cat that isn't an operation, as it stands before the first game. */
const record = () => ({
  x: 0,
  y: 0,
  vx: 0,
  vy: 0,
  dir: 'down' as Dir,
  lastH: 'right' as const,
  state: 'move',
  anim: 'idle',
  animT: 0,
  life: null,
  lifeT: 0,
  idleT: 0,
  idleSit: 10,
  speedNow: 0,
  stepT: 0,
  sunT: 0,
  action: null,
  repeatT: 0,
  canRepeat: false,
  buffer: 0,
  pz: null,
  pounceLen: 54,
  held: null,
  popupId: null,
  popupAt: 0,
})

/** The cat's own step: poses, speed, movement through the world, facing, footsteps, buttons. */
export const walking = (): Partial<Player> => {
  const { pose, rest } = idleLife()
  const blocked = (): boolean => Boolean(G.ui.blocking() || G.transition.busy)
  const free = (x: number, y: number): boolean => !G.world.rectBlocked(G.player.collider(x, y))
  const face = (dir: Dir): void => {
    G.player.dir = dir
    if (dir === 'left' || dir === 'right') G.player.lastH = dir
  }

  /** Within a band round 45° the cat keeps its facing, so that a diagonal run doesn't flicker. */
  const turn = (x: number, y: number): void => {
    const P = G.player
    const ax = Math.abs(x)
    const ay = Math.abs(y)
    const across: Dir = x < 0 ? 'left' : 'right'
    const along: Dir = y < 0 ? 'up' : 'down'
    if (ax > 1.15 * ay) return face(across)
    if (ay > 1.15 * ax) return face(along)
    // it keeps the axis, not the side: nobody walks backwards
    const sideways = P.dir === 'left' || P.dir === 'right'
    face(((sideways ? ax : ay) > 0.2 ? sideways : ax > ay) ? across : along)
  }

  const footstep = (running: boolean, x: number, y: number): void => {
    const P = G.player
    const surface = G.world.surface(P.x, P.y)
    G.audio.sfx('step', surface)
    G.world.footstep(P.x, P.y, surface, running, [x, y])
  }

  const pace = (dt: number, x: number, y: number, running: boolean, speed: number): void => {
    const P = G.player
    P.idleT = 0
    turn(x, y)
    P.setAnim(running ? 'run' : 'walk')
    const fps = running ? 16 : 12 * Math.max(0.55, speed / DATA.cfg.walkSpeed)
    const before = Math.floor(P.animT * 10)
    P.animT += (dt * fps) / 10
    if (running) {
      // poses 3 and 7 of the eight touch the ground
      const after = Math.floor(P.animT * 10)
      if (Math.floor((after + 1) / 4) > Math.floor((before + 1) / 4)) footstep(true, x, y)
    } else if ((P.stepT += dt * fps) >= 4) {
      P.stepT -= 4
      footstep(false, x, y)
    }
    P.checkTriggers()
  }

  const stand = (dt: number, stuck: boolean): void => {
    const P = G.player
    P.setAnim('idle')
    P.animT += dt
    P.idleT += dt
    if (stuck || !G.world.map || P.idleT <= (P.idleSit ?? 7)) return
    P.state = 'life'
    pose('sit', true)
  }

  const buttons = (): void => {
    const P = G.player
    const I = G.input
    if (I.hit(...PRESS)) {
      P.canRepeat = false
      P.smart()
      I.aimFire = null
    } else if (I.holdUse() && P.repeatT <= 0 && P.repeatT > -0.5 && P.canRepeat) {
      P.canRepeat = false
      P.useTool()
    } else if (I.hit('k', 'btn_pounce')) P.pounce()
    if (!I.holdUse()) P.canRepeat = false
  }

  return {
    ...record(),

    collider: (x, y): Rect => {
      const [x0, y0, x1, y1] = DATA.cfg.footCollider
      return [x + x0, y + y0, x + x1, y + y1]
    },
    tired: () => G.S.energy <= 0,
    meow: () => G.audio.sfx('meow', 0.9 + G.util.rnd(0, 0.25)),

    update: (dt) => {
      const P = G.player
      if (P.held && towards(P.held) < LET_GO) P.held = null
      // an aim belongs to one press, also when the cat was too busy to follow it
      if (P.buffer <= 0 && !G.input.hit('btn_smart')) G.input.aimFire = null
      const { now: busy } = G.occupation
      const vaulting = P.state === 'pounce' && P.pz?.vault193
      if (!busy && !vaulting && P.x > -500 && G.world.map && !free(P.x, P.y)) P.unstick()
      const stuck = blocked()
      if (stuck) P.idleT = 0
      if (P.repeatT > -1) P.repeatT -= dt

      if (busy) {
        P.animT += dt
        busy.update?.(dt)
        return
      }
      if (P.state === 'action') return P.updateAction(dt)
      if (P.state === 'pounce') return P.updatePounce(dt)

      const { x, y, run } = stuck ? { x: 0, y: 0, run: false } : G.input.move
      const push = Math.hypot(x, y)
      const moving = push > 0.05
      if (P.state === 'life' && rest(dt, stuck, moving)) return

      const cfg = DATA.cfg
      const mayRun = run && G.load.canRun()
      const tired = P.tired()
      const base = (mayRun ? cfg.runSpeed : cfg.walkSpeed) * (tired ? cfg.tiredMul : 1) * G.load.speedMul()
      const tx = moving ? x * base : 0
      const ty = moving ? y * base : 0
      const rate = !moving ? 36 : tx * P.vx + ty * P.vy < 0 ? 46 : 32
      P.vx = G.util.damp(P.vx, tx, rate, dt)
      P.vy = G.util.damp(P.vy, ty, rate, dt)
      if (!moving && Math.hypot(P.vx, P.vy) < 6) P.vx = P.vy = 0
      if (P.vx || P.vy) travel(P, P.vx * dt, P.vy * dt)

      P.speedNow = moving ? base * push : 0
      if (moving) pace(dt, x, y, mayRun && !tired, P.speedNow)
      else stand(dt, stuck)
      if (!stuck) buttons()
    },

    moveBy: (dx, dy) => {
      const P = G.player
      if (dx) {
        if (free(P.x + dx, P.y)) P.x += dx
        else {
          const side = SIDES.find((o) => free(P.x + dx, P.y + o))
          const slide = side && Math.sign(side) * Math.min(Math.abs(dx), SLIDE)
          if (slide && free(P.x, P.y + slide)) P.y += slide
        }
      }
      if (dy) {
        if (free(P.x, P.y + dy)) P.y += dy
        else {
          const side = SIDES.find((o) => free(P.x + o, P.y + dy))
          const slide = side && Math.sign(side) * Math.min(Math.abs(dy), SLIDE)
          if (slide && free(P.x + slide, P.y)) P.x += slide
        }
      }
    },

    unstick: () => {
      const P = G.player
      if (!G.world.map || free(P.x, P.y)) return false
      for (let r = 4; r <= 192; r += 4) {
        const spot = ringSpot(P.x, P.y, r, Math.max(8, Math.round(r / 2)), free)
        if (!spot) continue
        ;[P.x, P.y] = spot
        P.vx = P.vy = 0
        return true
      }
      return false
    },

    place: (x, y, dir = 'down') => {
      const P = G.player
      face(dir)
      Object.assign(P, {
        x,
        y,
        vx: 0,
        vy: 0,
        state: 'move',
        action: null,
        buffer: 0,
        life: null,
        idleT: 0,
        anim: 'idle',
      })
    },

    wake: () => {
      G.player.state = 'move'
      G.player.startAction('stretch', 1, () => G.audio.sfx('meow', 0.85))
    },

    checkTriggers: () => {
      const P = G.player
      for (const t of G.world.map?.triggers ?? []) {
        if (!G.util.inRect(P.x, P.y, t.rect)) continue
        const need = t.need ?? (t.warp.map === 'house' ? 'up' : 'down')
        if (need === P.held || (P.dir !== need && !slants(t.rect, need))) continue
        // a way that fails isn't tried again and again
        P.held = need
        G.warp(t.warp)
        return
      }
    },
  }
}

/** A long way in short parts: a fast cat on a slow display stops at a wall, not short of it or behind it. */
export function travel(P: Player, dx: number, dy: number): void {
  const parts = Math.max(1, Math.ceil(Math.hypot(dx, dy) / PART))
  for (let i = 0; i < parts; i++) P.moveBy(dx / parts, dy / parts)
}

/** The first good point on a ring, starting straight below (the open side of buildings), then by the left. */
export function ringSpot(
  x: number,
  y: number,
  r: number,
  n: number,
  good: (x: number, y: number) => boolean,
): [number, number] | null {
  for (let i = 0; i < n; i++) {
    const a = Math.PI / 2 + (2 * Math.PI * i) / n
    const spot: [number, number] = [x + r * Math.cos(a), y + r * Math.sin(a)]
    if (good(...spot)) return spot
  }
  return null
}

export const installers = [installer('player', () => void join('player', walking()))]
