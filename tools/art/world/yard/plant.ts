import { Icon } from '../../kit/icon'
import type { RampName } from '../../kit/palette'
import { Picture } from '../../kit/picture'

export const CELL = [32, 40] as const
/** Column and row where a plant comes out of the soil. */
const [X, Y] = [16, 33]

/** What green turns to when a plant has died. */
const WILT: Partial<Record<RampName, readonly [RampName, number]>> = {
  leaf: ['bark', 0],
  tea: ['bark', 0],
  osm: ['bark', 0],
  sprout: ['bark', 0],
  bamboo: ['bark', 0],
  rice: ['bark', -1],
  plum: ['bark', -1],
  red: ['bark', -1],
}

/** One plant in its bed. Places are told as steps to the right of its middle and up from the soil. */
export class Plant {
  private readonly icon = new Icon(...CELL)
  constructor(private readonly dead = false) {}

  private on(ramp: RampName, tone: number) {
    const wilt = this.dead && WILT[ramp]
    if (wilt) this.icon.on(wilt[0], Math.max(1, tone + wilt[1]))
    else this.icon.on(ramp, tone)
    return this.icon
  }
  /** Withered things hang. */
  private tip(from: number, to: number, along: number) {
    return this.dead ? Math.max(1, from + (to - from) * 0.5 - Math.abs(along) * 0.3) : to
  }
  leaf(x: number, up: number, toX: number, toUp: number, wide: number, ramp: RampName = 'leaf', tone = 3) {
    const end = this.tip(up, toUp, toX - x)
    this.on(ramp, tone).leaf(X + x, Y - up, X + toX, Y - end, this.dead ? wide * 0.62 : wide)
    return this
  }
  /** A stalk, blade or pod through points [x, up, radius]. */
  stalk(
    ramp: RampName,
    tone: number,
    r: number,
    ...points: (readonly [x: number, up: number, r?: number])[]
  ) {
    const [[, foot]] = points as [readonly [number, number]]
    this.on(ramp, tone).tube(
      points.map(([x, up, own = r], n) => [
        X + x,
        Y - (n ? this.tip(foot, up, 0) * (this.dead ? 1.25 : 1) : up),
        own,
      ]),
    )
    return this
  }
  /** A fruit or flower head; the dead bear none. */
  ball(x: number, up: number, rx: number, ry: number, ramp: RampName, tone = 3, turn = 0) {
    if (!this.dead) this.icon.on(ramp, tone).blob(X + x, Y - up, rx, ry, turn)
    return this
  }
  /** Single pixels of a fruit or flower. */
  dots(ramp: RampName, tone: number, ...at: (readonly [x: number, up: number])[]) {
    if (!this.dead)
      this.icon
        .on(ramp, tone)
        .dot(tone, ...at.map(([x, up]) => [Math.round(X + x), Math.round(Y - up)] as const))
    return this
  }
  /** A heart-shaped leaf that hangs from the end of its stalk. */
  heart(x: number, up: number, w: number, ramp: RampName, tone: number) {
    const k = this.dead ? 0.55 : 1,
      at = (dx: number, dy: number) => [X + x + dx * w * k, Y - up + dy * w] as const
    this.on(ramp, tone).poly([
      at(0, -0.35),
      at(-0.3, -0.75),
      at(-0.75, -0.7),
      at(-1, -0.2),
      at(-0.8, 0.4),
      at(0, 1.25),
      at(0.8, 0.4),
      at(1, -0.2),
      at(0.75, -0.7),
      at(0.3, -0.75),
    ])
    if (!this.dead)
      this.icon.line(
        [
          [Math.floor(X + x), Math.round(Y - up - w * 0.3)],
          [Math.floor(X + x), Math.round(Y - up + w * 0.8)],
        ],
        tone + 2,
      )
    return this
  }
  /** What no weather changes: poles, for instance. */
  pole(x: number, up: number, toX: number, toUp: number) {
    this.icon.on('straw', 3).tube(
      [
        [X + x, Y - up],
        [X + toX, Y - toUp],
      ],
      0.8,
    )
    return this
  }

  /** The plant on its patch of shade, with whatever reaches below the soil cut off. */
  paint(): Picture {
    const body = this.icon.render(),
      out = new Picture(...CELL)
    for (let y = Y + 1; y < CELL[1]; y++) for (let x = 0; x < CELL[0]; x++) body.clear(x, y)
    let [from, to] = [CELL[0] as number, 0]
    for (let x = 0; x < CELL[0]; x++)
      if ([0, 1, 2, 3].some((k) => body.has(x, Y - k))) {
        from = Math.min(from, x)
        to = Math.max(to, x)
      }
    const half = (to - from) / 2 + 2,
      mid = (from + to) / 2
    for (let y = -2; y <= 2; y++)
      for (let x = 0; x < CELL[0]; x++)
        if (((x - mid) / half) ** 2 + (y / 2.6) ** 2 < 1) out.blend(x, Y + y, [30, 24, 34], 0.34)
    return out.blit(body, 0, 0)
  }
}
