/** One meal on the fire: what goes in, how the fire burns, when it is served. */
export const HOT = [0.4, 0.75] as const
export const READY = [0.34, 0.7] as const
/** Seconds over the fire, and how many of them in the good heat earn a star. */
export const [FIRE, GOOD] = [7, 2.4]
const COOLS = 0.22
const LOG = 0.17
const SWING = 0.7
/** A last log that comes late must not serve the meal. */
const LATE = 0.4

export class Pot {
  step: 'add' | 'heat' | 'serve' | 'done' = 'add'
  /** How many of the ingredients are in. */
  added = 0
  heat = 0.5
  /** Seconds over the fire, and those in the good heat. */
  t = 0
  good = 0
  /** The pointer by which the meal is served, from 0 to 1 and back. */
  at = 0
  private way = 1
  private serving = 0
  /** Served in time. */
  hit = false

  constructor(readonly units: readonly string[]) {}

  /** The one button. */
  press(): void {
    if (this.step === 'add') {
      if (++this.added === this.units.length) this.step = 'heat'
    } else if (this.step === 'heat') this.heat = Math.min(1, this.heat + LOG)
    else if (this.step === 'serve' && this.serving >= LATE) {
      this.hit = this.at > READY[0] && this.at < READY[1]
      this.step = 'done'
    }
  }

  run(dt: number): void {
    if (this.step === 'heat') {
      this.t += dt
      this.heat = Math.max(0, this.heat - COOLS * dt)
      if (this.heat > HOT[0] && this.heat < HOT[1]) this.good += dt
      if (this.t >= FIRE) this.step = 'serve'
    } else if (this.step === 'serve') {
      this.serving += dt
      this.at += this.way * SWING * dt
      if (this.at >= 1 || this.at <= 0) {
        this.at = this.at >= 1 ? 1 : 0
        this.way = -this.way
      }
    }
  }

  /** Fire and serving earn one each. */
  get stars(): number {
    return Number(this.good >= GOOD) + Number(this.hit)
  }
}
