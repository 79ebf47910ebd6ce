/** Crowns without their leaves. They lie over the same trunks as the green ones, and are as large. */
import { job, spriteOutputs } from '../../kit/job'
import { noise, rng } from '../../kit/noise'
import type { RampName } from '../../kit/palette'
import { Picture, tone } from '../../kit/picture'

/** Where a limb of the trunk ends: its place, how thick it is there, and where it heads (0 is up, 1 to the right). */
type Stump = readonly [x: number, y: number, thick: number, lean: number]
interface Crown {
  w: number
  h: number
  /** The room that the twigs fill: centre and half sizes. */
  room: readonly [cx: number, cy: number, rx: number, ry: number]
  from: readonly Stump[]
  seed: number
  ramp?: RampName
  /** So long hang the strings of a willow. */
  weeps?: number
}
interface Shoot {
  x: number
  y: number
  thick: number
  lean: number
}

/** All branches grow at once, the thick ones first, and a twig ends where another one is already. */
function crown({ w, h, room, from, seed, ramp = 'bark', weeps = 0 }: Crown): Picture {
  const p = new Picture(w, h),
    R = rng(seed),
    [cx, cy, rx, ry] = room,
    inside = (x: number, y: number): boolean =>
      ((x - cx) / rx) ** 2 + ((y - cy) / ry) ** 2 < 0.7 + 0.36 * noise(x, y, 13, seed)
  const dab = (x: number, y: number, thick: number): void => {
    const n = Math.max(1, Math.round(thick)),
      x0 = Math.round(x - n / 2)
    for (let i = 0; i < n; i++)
      p.put(
        x0 + i,
        Math.round(y),
        tone(
          ramp,
          n === 1 ? 2.5 + R() * 0.8 : 4.2 - (3 * i) / (n - 1) - (noise(x0 * 3, y, 7, 3) > 0.62 ? 0.8 : 0),
        ),
      )
  }
  const strings = new Set<number>()
  const hang = (x0: number, y0: number): void => {
    const column = Math.round(x0 / 3)
    if (strings.has(column)) return
    strings.add(column)
    const long = weeps * (0.62 + R() * 0.38),
      side = Math.sign(x0 - cx),
      light = R() * 1.5
    for (let k = 0, x = x0; k < long && y0 + k < h - 24; k++) {
      x += side * Math.max(0, 0.3 - k / 40)
      p.put(Math.round(x), Math.round(y0 + k), tone(ramp, 2.2 + light - (k % 8 > 5 ? 1 : 0)))
    }
  }
  const tips: [number, number][] = []
  let shoots: Shoot[] = from.map(([x, y, thick, lean]) => ({ x, y, thick, lean }))
  for (let round = 0; shoots.length && round < 18; round++) {
    const next: Shoot[] = []
    shoots.sort((a, b) => b.thick - a.thick)
    for (const one of shoots) {
      let { x, y, lean, thick } = one
      const long = 6 + R() * 6 + 1.2 * thick,
        bend = (R() - 0.5) * 0.06
      let free = true
      for (let k = 0; k < long && free; k += 0.7) {
        // towards the light, away from the trunk
        lean += bend + 0.035 * (Math.atan2(x - cx, cy + 1.1 * ry - y) - lean)
        const [dx, dy] = [Math.sin(lean), -Math.cos(lean)]
        // it leaves its parent before it looks for others
        if (k > 3 + thick && p.has(Math.round(x + 2.4 * dx), Math.round(y + 2.4 * dy))) free = false
        if (!inside(x, y)) free = false
        x += 0.7 * dx
        y += 0.7 * dy
        dab(x, y, thick * (1 - (0.2 * k) / long))
        if (thick < 3.4 && R() < 0.16) tips.push([x, y])
      }
      tips.push([x, y])
      if (!free) continue
      const fork = 0.45 + R() * 0.3,
        main = R() < 0.5 ? 1 : -1
      next.push({ x, y, thick: Math.max(0.7, thick * 0.76), lean: lean + main * fork * 0.5 })
      next.push({ x, y, thick: Math.max(0.7, thick * 0.58), lean: lean - main * fork * 1.1 })
    }
    shoots = next
  }
  // the highest first: a willow is a dome of strings, not a fringe
  if (weeps) for (const [x, y] of tips.sort((a, b) => a[1] - b[1])) hang(x, y)
  return p.rim(0.8, 1)
}

const bare: Record<string, Crown> = {
  tree_big: {
    ...{ w: 176, h: 208, room: [88, 78, 84, 74], seed: 6 },
    from: [
      [90, 114, 13, 0.06],
      [60, 120, 7, -0.7],
      [122, 114, 7, 0.72],
      [88, 104, 5, -0.45],
      [93, 102, 7, 0.75],
    ],
  },
  willow: {
    ...{ w: 144, h: 168, room: [72, 52, 62, 42], seed: 35, weeps: 84 },
    from: [
      [47, 80, 6, -0.6],
      [93, 74, 6, 0.6],
      [70, 68, 6, 0.05],
      [70, 72, 5, -0.6],
      [72, 72, 5, 0.6],
      [52, 88, 4, -0.9],
      [88, 84, 4, 0.9],
    ],
  },
  tree_peach: {
    ...{ w: 128, h: 136, room: [64, 54, 60, 46], seed: 34, ramp: 'dark' },
    from: [
      [70, 84, 7, 0.1],
      [35, 81, 4.6, -0.55],
      [95, 71, 4, 0.7],
      [66, 90, 4, -0.3],
    ],
  },
}

export default job('bare crowns', () =>
  spriteOutputs(
    'tiles/bare',
    Object.fromEntries(Object.entries(bare).map(([key, of]) => [`${key}_bare`, crown(of)])),
  ),
)
