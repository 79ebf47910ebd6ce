import type { Picture } from '../../../core/core.types'
import { beforeLoad } from '../../../core/declare'
import { installer } from '../../../core/units'
import { EAVE, RIDGE, TOP } from '../../../data/outskirts/places/roof'
import { settle } from '../../../effects/winter/recolour'
import { snowDepth } from '../../../effects/winter/snow'
import { G } from '../../../game'
import { free, surface } from '../../../world/ground/surfaces'

/** The light of a picture of the roofs. */
export type Hour = 'day' | 'dusk' | 'night'

/** A covered sky, and snow in its shade and in the light. */
const TONES = {
  day: {
    cloud: 'rgba(170,180,186,.72)',
    snow: [
      [188, 202, 220],
      [240, 245, 250],
    ],
  },
  dusk: {
    cloud: 'rgba(150,136,148,.55)',
    snow: [
      [146, 132, 160],
      [232, 200, 196],
    ],
  },
  night: {
    cloud: 'rgba(44,50,70,.6)',
    snow: [
      [52, 64, 98],
      [104, 122, 162],
    ],
  },
} as const
/** Both slopes of the roofs underfoot, from row to row; what stands far off is snowy all over. */
const SLOPES = [
  [TOP, RIDGE],
  [RIDGE, EAVE],
] as const
const UNDERFOOT = new Set(['deck', 'segment'])

/** Nothing of the sky's picture is left of a fair day but a glimpse. */
function clouded(of: Picture, hour: Hour): HTMLCanvasElement {
  const [cv, ctx] = surface(of.width, of.height)
  ctx.drawImage(of, 0, 0)
  ctx.fillStyle = TONES[hour].cloud
  ctx.fillRect(0, 0, of.width, of.height)
  return cv
}
function snowy(of: Picture, hour: Hour, name: string, share: number): HTMLCanvasElement {
  const [cv, ctx] = surface(of.width, of.height)
  ctx.drawImage(of, 0, 0)
  for (const [from, to] of UNDERFOOT.has(name) ? SLOPES : [[0, of.height] as const]) {
    const [slope, at] = surface(of.width, to - from, { willReadFrequently: true })
    at.drawImage(of, 0, -from)
    settle(at, share, null, TONES[hour].snow)
    ctx.drawImage(slope, 0, from)
    free(slope)
  }
  return cv
}

const made = new Map<string, HTMLCanvasElement>()
let lastMade = -1

/**
 * A picture of the roofs as today's weather leaves it. While one hour passes into the next, `ahead` is its faint
 * beginning: a frame then makes one picture at most, and nobody misses the others yet.
 */
export function weathered(of: Picture, hour: Hour, name: string, ahead: boolean): Picture | undefined {
  const snow = snowDepth()
  const share = snow > 0.6 ? 0.72 : snow > 0.15 ? 0.4 : 0
  if (name === 'sky' ? G.S.weather === 'sun' : !share) return of
  const key = `${hour} ${name}`
  let pic = made.get(key)
  if (pic) return pic
  if (ahead && lastMade === G.frameNo) return undefined
  lastMade = G.frameNo
  pic = name === 'sky' ? clouded(of, hour) : snowy(of, hour, name, share)
  made.set(key, pic)
  return pic
}

/** What stands on the roofs is painted by day; its pictures take on the light of the others. */
const SHADE = { dusk: '#dcc0cc', night: '#7482b4' } as const
export function inLight(of: Picture, hour: keyof typeof SHADE, path: string): Picture {
  const key = `${hour} ${path}`
  const known = made.get(key)
  if (known) return known
  const [cv, ctx] = surface(of.width, of.height)
  ctx.drawImage(of, 0, 0)
  ctx.globalCompositeOperation = 'multiply'
  ctx.fillStyle = SHADE[hour]
  ctx.fillRect(0, 0, of.width, of.height)
  ctx.globalCompositeOperation = 'destination-in'
  ctx.drawImage(of, 0, 0)
  made.set(key, cv)
  return cv
}

export const installers = [
  installer('v190_space3', (u) =>
    beforeLoad(u, '*', "the roofs' weather", () => {
      made.forEach(free)
      made.clear()
    }),
  ),
]
