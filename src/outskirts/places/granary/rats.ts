import type { Ctx } from '../../../core/core.types'
import { random } from '../../../core/random'
import { G } from '../../../game'
import { pool, type Sheet, sheetDraw } from '../../../world/spaces/sheet'
import type { Standing } from '../../../world/world.types'

/** Speeds in pixels a second, distances in pixels. */
interface RatKind extends Sheet {
  name: string
  pay: number
  /** How much less of a plague there is without it. */
  pest: number
  walk: number
  flee: number
  /** A fast cat this near makes it run. */
  fear: number
  /** How far from the strike it is still caught. */
  hit: number
  page: string
}
const sheet = (key: string, w: number, h: number): Sheet => ({ picture: `assets/v190/sp/${key}.webp`, w, h })
export const KIND = {
  A01: {
    ...{ name: '灰鼠', pay: 4, pest: 3, walk: 58, flee: 118, fear: 82, hit: 9, page: 'mouse_gray' },
    ...sheet('A01', 24, 20),
  },
  A02: {
    ...{ name: '仓鼠', pay: 7, pest: 4, walk: 72, flee: 132, fear: 92, hit: 8, page: 'mouse_hamster' },
    ...sheet('A02', 24, 20),
  },
  A03: {
    ...{ name: '大黄鼠', pay: 18, pest: 8, walk: 50, flee: 150, fear: 70, hit: 11, page: 'mouse_big' },
    ...sheet('A03', 28, 22),
  },
} satisfies Record<string, RatKind>
export type Kind = keyof typeof KIND

/** Rows of the sheet: which, how many frames, and how many a second. */
const ROW = {
  down: [0, 4, 10],
  side: [1, 4, 10],
  up: [2, 4, 10],
  sniff: [3, 4, 10],
  alert: [4, 2, 4],
  flee: [5, 4, 10],
  caught: [6, 2, 6],
} as const

/** A cat faster than this is heard. */
const FAST = 40
/** Nobody who only walks by is noticed farther off than this share of the fear. */
const WARY = 1.4
const LIES = 0.55
const T = 32

const between = (a: number, b: number): number => a + random() * (b - a)

export class Rat implements Standing {
  dir = between(0, 6.28)
  t = random()
  anim = between(0, 9)
  mode: 'walk' | 'sniff' | 'alert' | 'flee' = 'walk'
  face: 1 | -1 = 1
  row: 'down' | 'side' | 'up' = 'side'
  sp = 0
  /** Seconds that a caught one still lies there. */
  ct = 0
  caught = false
  constructor(
    readonly kind: Kind,
    public x: number,
    public y: number,
  ) {}

  static fits = (x: number, y: number): boolean => !G.world.rectBlocked([x - 7, y - 6, x + 7, y + 1])

  catch(): void {
    this.caught = true
    this.ct = LIES
    this.anim = 0
  }

  /** False once it is gone. */
  step(dt: number): boolean {
    this.anim += dt
    if (this.caught) return (this.ct -= dt) > 0
    this.listen(dt)
    const { walk, flee } = KIND[this.kind]
    this.t -= dt
    this.sp = this.mode === 'flee' ? flee : this.mode === 'walk' ? walk : 0
    if (this.t <= 0) this.change()
    if (this.sp) this.run(dt)
    return true
  }

  private listen(dt: number): void {
    const { x, y, vx, vy, state } = G.player
    const [dx, dy] = [this.x - x, this.y - y]
    const d = Math.hypot(dx, dy)
    const { fear } = KIND[this.kind]
    if (d < fear && (state === 'pounce' || Math.abs(vx) + Math.abs(vy) > FAST)) {
      this.mode = 'flee'
      this.dir = Math.atan2(dy, dx) + between(-0.3, 0.3)
      this.t = 0.5
    } else if (d < WARY * fear && this.mode === 'walk' && random() < 1.5 * dt) {
      this.mode = 'alert'
      this.t = 0.6
    }
  }
  private change(): void {
    if (this.mode !== 'walk') {
      this.mode = 'walk'
      return
    }
    this.dir += between(-1.2, 1.2)
    this.t = between(0.6, 2)
    if (random() >= 0.3) return
    this.mode = 'sniff'
    this.t = between(0.8, 1.8)
  }
  private run(dt: number): void {
    const [cos, sin] = [Math.cos(this.dir), Math.sin(this.dir)]
    const x = this.x + cos * this.sp * dt
    const y = this.y + sin * this.sp * dt
    const onLoft = x > 28 * T && y < 7.4 * T
    if (Rat.fits(x, y) && y > 4 * T && y < 28.8 * T && !onLoft) {
      this.x = x
      this.y = y
    } else {
      this.dir += Math.PI * (0.5 + random())
      this.t = 0.25
    }
    this.face = cos >= 0 ? 1 : -1
    this.row = Math.abs(cos) > Math.abs(sin) ? 'side' : sin > 0 ? 'down' : 'up'
  }

  shadow = (ctx: Ctx): void => pool(ctx, this.x, this.y, 8, 2.6)
  draw = (ctx: Ctx): void => {
    const { mode, row, face, caught } = this
    const look = caught ? 'caught' : mode === 'walk' ? row : mode
    const [line, frames, fps] = ROW[look]
    const still = mode === 'walk' && !this.sp && !caught
    const turned = face < 0 && (look === 'side' || look === 'flee')
    const frame = still ? 0 : Math.floor(this.anim * fps) % frames
    sheetDraw(ctx, KIND[this.kind], frame, line, this.x, this.y + 1, turned)
  }
}
