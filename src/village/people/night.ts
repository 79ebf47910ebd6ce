import { G } from '../../game'

/** Hours of the clock; they run on past 24 after midnight. */
export const hourNow = (): number => G.time.outside() / 60

/** From this hour on nobody is out. */
export const nightCut = (): number => G.util.clamp(G.time.sunTimes().set + 0.6, 18, 19.4)

/** People come out in the last of the night, before the sun. */
const BEFORE_SUNRISE = 0.7
const FADE = 0.3

/** From this hour on people are out again. */
export const firstLight = (): number => G.time.sunTimes().rise - BEFORE_SUNRISE
/** Nobody is about. */
export function isDark(): boolean {
  const h = hourNow()
  return h >= nightCut() || h < firstLight()
}
/** How much is to be seen of people, 0 to 1: they come out of the last of the night and go into the next. */
export function inDusk(): number {
  const h = hourNow()
  return G.util.clamp(Math.min(nightCut() - h, h - firstLight()) / FADE, 0, 1)
}
