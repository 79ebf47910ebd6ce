/*
 * Keeps a pigeon pecking and standing by turns until the cat comes near, then lets it fly off over
 * the top of the map. step drives this and returns false when the bird can be dropped; shadow and
 * draw read the state it leaves. The true height is at, while y is raised in flight for the
 * drawing order.
 */
import type { Ctx } from '../../../core/core.types'
import { random } from '../../../core/random'
import { G } from '../../../game'
import { pool, type Sheet, sheetDraw } from '../../../world/spaces/sheet'
import type { Standing } from '../../../world/world.types'
import { note } from '../rewards'

export const PIGEONS: Sheet = { picture: 'assets/v190/sp/A05.webp', w: 24, h: 24 }
/** Row, frames and frames a second. */
const LOOK = { peck: [0, 4, 6], stand: [1, 2, 2], fly: [3, 4, 12] } as const
const SHY = 2.4 * 32

export class Pigeon implements Standing {
  st: keyof typeof LOOK = 'peck'
  private t = 3 * random()
  private anim = 3 * random()
  private fx = 0
  private fy = 0
  constructor(
    public x: number,
    private at: number,
    private face: 1 | -1,
  ) {}
  /** In the air it is drawn over everything. */
  get y(): number {
    return this.at + (this.st === 'fly' ? 9000 : 0)
  }

  /** False once it is gone; it comes back with the next visit. */
  step(dt: number): boolean {
    this.anim += dt
    const [dx, dy] = [this.x - G.player.x, this.at - G.player.y]
    // The 1 stands in when the cat is exactly on the spot, so dx / d does not divide by zero.
    const d = Math.hypot(dx, dy) || 1
    if (this.st !== 'fly' && d < SHY) this.takeOff(dx / d)
    if (this.st === 'fly') {
      this.x += this.fx * dt
      this.at += this.fy * dt
      // Gone once it is 64 px above the top edge.
      return this.at > -64
    }
    if ((this.t -= dt) > 0) return true
    this.st = this.st === 'peck' ? 'stand' : 'peck'
    this.t = 1 + 2.5 * random()
    if (random() < 0.3) this.face = this.face > 0 ? -1 : 1
    return true
  }
  private takeOff(away: number): void {
    this.st = 'fly'
    // away runs from -1 to 1, so a cat straight to the left sends it right at 100 to 140 px a
    // second.
    this.fx = 120 * away + G.util.rnd(-20, 20)
    this.fy = -110 - 40 * random()
    this.face = this.fx > 0 ? 1 : -1
    G.audio.sfx('twig')
    note('yequ', 'pigeon')
  }

  shadow = (ctx: Ctx): void => {
    if (this.st !== 'fly') pool(ctx, this.x, this.at, 7, 2)
  }
  draw = (ctx: Ctx): void => {
    const [row, frames, fps] = LOOK[this.st]
    // painted looking to the left
    sheetDraw(ctx, PIGEONS, Math.floor(this.anim * fps) % frames, row, this.x, this.at + 1, this.face > 0)
  }
}
