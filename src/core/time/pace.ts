const MAX_STEPS = 3
/** A frame that took longer than this tells nothing about the display. */
const HICCUP = 0.06
const DISPLAY_SHARE = 0.97

/** Decides how many simulation steps a frame runs, and how long each is. All times in seconds. */
export class Pace {
  /** Simulation time owed. */
  owed = 0
  /** Smoothed interval between display refreshes. */
  refresh = 1 / 60
  /** Length of each of this frame's steps. */
  step = 1 / 60

  /**
   * @param raw time since the last frame
   * @param rate chosen steps a second
   * @param lock whether steps may follow a display that is slower than the chosen rate
   */
  steps(raw: number, rate: number, lock: boolean): number {
    this.owed += Math.min(raw, 0.05)
    if (raw < HICCUP) this.refresh += (raw - this.refresh) * 0.05
    const display = DISPLAY_SHARE * this.refresh
    this.step = Math.max(1 / rate, Math.min(display, 1 / 30))
    if (lock && 1 / rate <= display && display <= 1 / 30 && raw < HICCUP) {
      // One step a frame, as long as the frame: no double step now and then.
      const steady = Math.abs(raw - this.refresh) < 0.3 * this.refresh
      this.step = steady ? this.refresh : Math.min(raw, 0.05)
      this.owed = 0
      return 1
    }
    let steps = 0
    while (steps < MAX_STEPS && this.owed >= this.step - 0.002) {
      this.owed -= this.step
      steps++
    }
    // A slow stretch is never caught up in a burst.
    if (steps === MAX_STEPS) this.owed = Math.min(this.owed, this.step)
    return steps
  }
}
