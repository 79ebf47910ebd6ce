/** Time sources: `tick` never jumps back, `wall` is the calendar's. A test may replace both. */
export const clock = {
  tick: (): number => performance.now(),
  wall: (): number => Date.now(),
}
