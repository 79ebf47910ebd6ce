/** Chance that falls the same way on every run: the seed is the recording's name. */
export class Dice {
  private state: number
  constructor(seed: string) {
    let h = 2166136261
    for (const c of seed) h = Math.imul(h ^ c.codePointAt(0)!, 16777619)
    this.state = h
  }
  /** 0 to 1. */
  roll(): number {
    this.state = (this.state + 0x6d2b79f5) | 0
    let t = Math.imul(this.state ^ (this.state >>> 15), 1 | this.state)
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296
  }
  between(low: number, high: number): number {
    return low + (high - low) * this.roll()
  }
  /** Evenly spread over octaves instead of hertz: for pitches, sizes and gains. */
  scale(low: number, high: number): number {
    return low * (high / low) ** this.roll()
  }
  /** Around 1, mostly within a `part` of it. */
  about(part: number): number {
    return 1 + part * (this.roll() + this.roll() - 1)
  }
  pick<T>(all: readonly T[]): T {
    return all[Math.floor(this.roll() * all.length)]!
  }
}
