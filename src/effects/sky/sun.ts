import { join } from '../../core/join'
import { installer } from '../../core/units'
import { WINTER } from '../../data/seasons'
import { G } from '../../game'
import type { Sun } from '../effects.types'

export type Rgb = readonly [red: number, green: number, blue: number]
/** Of `time`: the colour of the hour. */
export interface DayColour {
  /** What the light multiplies over everything, each channel a whole number up to 255. */
  ambient: (outdoor: boolean) => Rgb
}

const NIGHT: Rgb = [74, 88, 130]
const ROOM_NIGHT: Rgb = [110, 100, 116]
const ROOM_DAY: Rgb = [240, 232, 218]
const COLD: Rgb = [236, 244, 252]
const SKY: Partial<Record<string, Rgb>> = {
  rain: [198, 206, 216],
  snow: [226, 232, 240],
  cloud: [226, 228, 232],
}
/** Hours after sunrise and after sunset. */
const MORNING: readonly (readonly [hours: number, colour: Rgb])[] = [
  [-1.3, NIGHT],
  [-0.5, [116, 114, 158]],
  [0.25, [255, 220, 194]],
  [1.4, [255, 242, 222]],
  [3, [252, 252, 245]],
]
const EVENING: typeof MORNING = [
  [-3.2, [255, 252, 244]],
  [-1.5, [255, 240, 214]],
  [-0.5, [255, 228, 186]],
  [0.3, [244, 192, 158]],
  [1, [132, 118, 168]],
  [1.9, [78, 90, 132]],
]

export const mix = (a: Rgb, b: Rgb, t: number): Rgb => [
  a[0] + (b[0] - a[0]) * t,
  a[1] + (b[1] - a[1]) * t,
  a[2] + (b[2] - a[2]) * t,
]
export const whole = ([r, g, b]: Rgb): Rgb => [Math.round(r), Math.round(g), Math.round(b)]
export const brightness = ([r, g, b]: Rgb): number => (r + g + b) / 765

function dayColour(h: number): Rgb {
  const { rise, set } = G.time.sunTimes()
  let [from, a]: (typeof MORNING)[number] = [rise + MORNING[0]![0], NIGHT]
  if (h <= from) return NIGHT
  for (const [sun, stops] of [
    [rise, MORNING],
    [set, EVENING],
  ] as const)
    for (const [hours, b] of stops) {
      const to = sun + hours
      if (h < to) {
        const x = (h - from) / (to - from)
        return mix(a, b, x * x * (3 - 2 * x))
      }
      from = to
      a = b
    }
  return NIGHT
}

function ambient(outdoor: boolean): Rgb {
  if (!outdoor) return whole(mix(ROOM_NIGHT, ROOM_DAY, G.time.daylight()))
  const { minutes, season, weather } = G.S
  let colour = dayColour(minutes / 60)
  // Bright day turns cold in winter, the night hardly.
  if (season === WINTER) colour = mix(colour, COLD, 0.42 * brightness(colour) ** 2)
  const tint = SKY[weather]
  if (!tint) return whole(colour)
  return whole([(colour[0] * tint[0]) / 255, (colour[1] * tint[1]) / 255, (colour[2] * tint[2]) / 255])
}

/** How far the evening's and the morning's own tone lies over the land, 0 to 1. */
export function grading(): { dusk: number; dawn: number } {
  const h = (G.S.minutes / 60) % 24
  const bell = (centre: number, width: number): number => Math.max(0, 1 - Math.abs(h - centre) / width)
  return { dusk: bell(G.time.duskC(), 1.9), dawn: bell(G.time.dawnC(), 2.2) }
}

/** After midnight the hours run on past 24, so that the night never meets the morning's sun. */
function sun(): Sun | null {
  const { S, world, util } = G
  const cloudy = S.weather === 'cloud'
  if (!world.map?.outdoor || (S.weather !== 'sun' && !cloudy)) return null
  const times = G.time.sunTimes()
  const rise = times.rise + 0.1
  const set = times.set - 0.1
  const h = S.minutes / 60
  if (h <= rise || h >= set) return null
  const edge = util.clamp(Math.min(h - rise, set - h) / 0.9, 0, 1)
  const alpha = 0.34 * edge * (cloudy ? 0.32 : 1) * (S.season === WINTER ? 0.85 : 1)
  if (alpha < 0.01) return null
  const s = (2 * (h - rise)) / (set - rise) - 1
  const low = Math.abs(s)
  /** It stands lower in winter and higher in summer. */
  const lift = [0, -0.05, 0, 0.12][S.season]!
  return {
    s,
    alpha,
    kx: -1.35 * s,
    ky: -(0.3 + lift + 0.32 * low * low),
    golden: util.clamp((low - 0.55) / 0.45, 0, 1) * edge * (cloudy ? 0.35 : 1),
  }
}

export const installers = [
  installer('fx', () => {
    join('time', { ambient })
    join('world', { sun })
  }),
]
