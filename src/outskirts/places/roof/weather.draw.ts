import type { Ctx, Picture } from '../../../core/core.types'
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
/** Where snow lies in a picture, from row to row; on all of it when absent. */
const SLOPES: Record<string, readonly (readonly [from: number, to: number])[]> = {
  deck: [
    [TOP, RIDGE],
    [RIDGE, EAVE],
  ],
  segment: [
    [TOP, RIDGE],
    [RIDGE, EAVE],
  ],
}

function cover(ctx: Ctx, style: string, blend: GlobalCompositeOperation): void {
  ctx.globalCompositeOperation = blend
  ctx.fillStyle = style
  ctx.fillRect(0, 0, ctx.canvas.width, ctx.canvas.height)
  ctx.globalCompositeOperation = 'source-over'
}

function paint(of: Picture, hour: Hour, name: string, share: number, grey: boolean): HTMLCanvasElement {
  const { width: w, height: h } = of
  const [cv, ctx] = surface(w, h)
  ctx.drawImage(of, 0, 0)
  const { cloud, snow } = TONES[hour]
  if (name === 'sky') {
    if (grey) cover(ctx, cloud, 'source-atop')
    return cv
  }
  for (const [from, to] of share ? (SLOPES[name] ?? [[0, h]]) : []) {
    const [slope, at] = surface(w, to - from, { willReadFrequently: true })
    at.drawImage(of, 0, -from)
    settle(at, share, null, snow)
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
  const grey = G.S.weather !== 'sun'
  if (name === 'sky' ? !grey : !share) return of
  const key = `${hour} ${name}`
  let pic = made.get(key)
  if (pic) return pic
  if (ahead && lastMade === G.frameNo) return undefined
  lastMade = G.frameNo
  pic = paint(of, hour, name, share, grey)
  made.set(key, pic)
  return pic
}

export const installers = [
  installer('v190_space3', (u) =>
    beforeLoad(u, '*', "the roofs' weather", () => {
      made.forEach(free)
      made.clear()
    }),
  ),
]
