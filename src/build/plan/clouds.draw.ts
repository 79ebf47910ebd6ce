import type { Ctx } from '../../core/core.types'
import { free, surface } from '../../world/ground/surfaces'

/** Ink clouds round the plan of the yard. Fixed seeds: they are the same on every device and every day. */

const { PI, sin, cos, floor } = Math
const INK = '38, 38, 34'
/** Room round a cloud for its soft shadow. */
const SOFT = 26

/** Numbers in [0, 1) from a seed. */
function series(seed: number): () => number {
  let state = seed >>> 0
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0
    return state / 4294967296
  }
}

interface Lobe {
  x: number
  y: number
  r: number
}

function gradient(c: Ctx, y0: number, y1: number, stops: readonly (readonly [at: number, colour: string])[]) {
  const g = c.createLinearGradient(0, y0, 0, y1)
  for (const [at, colour] of stops) g.addColorStop(at, colour)
  return g
}

function curl(c: Ctx, { x, y, r }: Lobe, way: 1 | -1): void {
  c.beginPath()
  for (let a = 0; a <= 1.9 * PI; a += 0.07) {
    const q = 0.55 * r * (1 - a / (2.4 * PI))
    c.lineTo(x + way * cos(a) * q, y + 0.1 * r - sin(a) * q)
  }
  c.stroke()
}

/** One cloud: soft shadow, dry-brush contour, a paper-white body that fades into mist at its foot, and curls. */
function cloud(w: number, h: number, seed: number): HTMLCanvasElement {
  const random = series(seed)
  const [cv, c] = surface(w + 2 * SOFT, h + 2 * SOFT)
  c.translate(SOFT, SOFT)
  const n = 4 + floor(random() * 3)
  const lobes = Array.from({ length: n }, (_, i): Lobe => {
    const f = i / (n - 1)
    const r = h * (0.2 + 0.26 * sin(f * PI)) * (0.85 + random() * 0.3)
    return { x: w * (0.14 + 0.72 * f) + (random() - 0.5) * 10, y: 0.8 * h - 0.92 * r, r }
  })
  const outline = (dy = 0): void => {
    c.beginPath()
    for (const { x, y, r } of lobes) {
      c.moveTo(x + r, y + dy)
      c.arc(x, y + dy, r, 0, 2 * PI)
    }
    c.moveTo(0.93 * w, 0.8 * h + dy)
    c.ellipse(0.5 * w, 0.8 * h + dy, 0.43 * w, 0.12 * h, 0, 0, 2 * PI)
  }

  // only the shadow of a shape beyond the picture's edge: Safari has no other blur
  c.save()
  const away = 2 * w + 4 * SOFT
  c.translate(-away, 0)
  Object.assign(c, { shadowColor: 'rgba(88, 92, 86, 0.3)', shadowBlur: 18, shadowOffsetX: away })
  outline(7)
  c.fill()
  c.restore()

  c.lineCap = 'round'
  c.strokeStyle = `rgba(${INK}, 0.6)`
  for (const { x, y, r } of lobes)
    for (const k of [0, 1, 2]) {
      c.lineWidth = 3.4 - 0.7 * k
      c.beginPath()
      c.arc(x, y, r + 0.5, PI * (1.02 + 0.32 * k), PI * (1.36 + 0.32 * k))
      c.stroke()
    }

  c.fillStyle = gradient(c, 0, h, [
    [0, '#fcfaf2'],
    [0.55, '#f0ebdd'],
    [0.85, '#ddd7c7'],
    [1, '#cfc9b8'],
  ])
  outline()
  c.fill()

  c.globalCompositeOperation = 'destination-out'
  c.fillStyle = gradient(c, 0.72 * h, 0.96 * h, [
    [0, 'rgba(0, 0, 0, 0)'],
    [1, 'rgba(0, 0, 0, 0.9)'],
  ])
  c.fillRect(-SOFT, 0.72 * h, w + 2 * SOFT, 0.4 * h)
  c.globalCompositeOperation = 'source-over'

  c.lineWidth = 1.3
  c.strokeStyle = `rgba(${INK}, 0.3)`
  for (const { x, y, r } of lobes.slice(1, -1)) {
    c.beginPath()
    c.arc(x, y + 0.15 * r, 0.62 * r, 1.15 * PI, 1.7 * PI)
    c.stroke()
  }
  c.lineWidth = 1.8
  c.strokeStyle = `rgba(${INK}, 0.5)`
  curl(c, lobes[0]!, 1)
  curl(c, lobes[n - 1]!, -1)
  return cv
}

const KINDS = 8
let kinds: HTMLCanvasElement[] = []
const pictures = (): HTMLCanvasElement[] => {
  while (kinds.length < KINDS) paintKind()
  return kinds
}
function paintKind(): void {
  const i = kinds.length
  kinds.push(cloud(230 + (i % 4) * 34, 96 + (i % 3) * 22, 911 + 131 * i))
}

/** The sea of paper, mist and clouds behind the plan. */
function paintSea(c: Ctx, w: number, h: number): void {
  c.fillStyle = gradient(c, 0, h, [
    [0, '#dcd6c6'],
    [0.5, '#e8e1d0'],
    [1, '#d3ccb9'],
  ])
  c.fillRect(0, 0, w, h)
  for (const [x, y, r] of [
    [0.12, 0.3, 0.5],
    [0.85, 0.72, 0.55],
    [0.5, 1.05, 0.6],
    [0.9, 0.1, 0.4],
  ] as const) {
    const mist = c.createRadialGradient(x * w, y * h, 0, x * w, y * h, r * w)
    mist.addColorStop(0, 'rgba(70, 74, 70, 0.16)')
    mist.addColorStop(1, 'rgba(70, 74, 70, 0)')
    c.fillStyle = mist
    c.fillRect(0, 0, w, h)
  }
  const random = series(4242)
  const round = w + 240
  for (const { n, low, scale, spread, alpha } of [
    { n: 22, low: 30, scale: 0.36, spread: 0.2, alpha: 0.5 },
    { n: 14, low: 20, scale: 0.55, spread: 0.35, alpha: 0.96 },
  ])
    for (let i = 0; i < n; i++) {
      const x = random() * (w + 200) - 100
      const y = random() * h - low
      const k = scale + random() * spread
      const kind = floor(random() * KINDS)
      random() // once the speed of a drifting cloud: without it the others would lie elsewhere
      const pic = pictures()[kind]!
      c.globalAlpha = alpha
      const left = (((x % round) + round) % round) - 160
      c.drawImage(pic, left, y + 2 * sin(kind), pic.width * k, pic.height * k)
    }
  c.globalAlpha = 1
}

/** Mist over the yard's edges, so that no straight line shows between the clouds. */
function paintMist(c: Ctx, w: number, h: number): void {
  const band = (
    x: number,
    y: number,
    x1: number,
    y1: number,
    rect: readonly [number, number, number, number],
  ) => {
    const g = c.createLinearGradient(x, y, x1, y1)
    g.addColorStop(0, 'rgba(226, 219, 203, 0)')
    g.addColorStop(0.4, 'rgba(226, 219, 203, 1)')
    g.addColorStop(1, 'rgba(226, 219, 203, 0)')
    c.fillStyle = g
    c.fillRect(...rect)
  }
  const [out, inside] = [56, 84]
  const all = out + inside
  band(-out, 0, inside, 0, [-out, -out, all, h + 2 * out])
  band(w + out, 0, w - inside, 0, [w - inside, -out, all, h + 2 * out])
  band(0, -out, 0, inside, [-out, -out, w + 2 * out, all])
  band(0, h + out, 0, h - inside, [-out, h - inside, w + 2 * out, all])
}

/** The ring of clouds that laps over the yard's edges, in yard pixels; the inner band lies on top. */
function* paintRing(c: Ctx, w: number, h: number): Generator<void> {
  const random = series(777)
  const put = (kind: number, x: number, y: number, k: number): void => {
    const pic = pictures()[kind % KINDS]!
    c.drawImage(
      pic,
      x - (pic.width * k) / 2 + 7 * sin(kind),
      y - (pic.height * k) / 2,
      pic.width * k,
      pic.height * k,
    )
  }
  for (const [offset, k0, k1] of [
    [520, 1.9, 2.4],
    [300, 1.4, 1.9],
    [80, 0.85, 1.3],
  ] as const) {
    const along = function* (
      length: number,
      two: (d: number, k: number, kind: number, jitter: number) => void,
    ): Generator<void> {
      for (let d = -offset - 120; d < length + offset + 120; d += (95 + random() * 80) * (k0 + 0.2)) {
        const k = k0 + random() * (k1 - k0)
        const kind = floor(random() * KINDS)
        two(d, k, kind, (random() - 0.5) * 40)
        yield
      }
    }
    yield* along(w, (d, k, kind, jitter) => {
      put(kind, d, -0.6 * offset + jitter, k)
      put(kind + 3, d + 40, h + 0.6 * offset + jitter, k)
    })
    yield* along(h, (d, k, kind, jitter) => {
      put(kind + 1, -offset + jitter, d, k)
      put(kind + 5, w + offset + jitter, d + 30, k)
    })
  }
}

/** The ring ends softly at both sides: a wide view reaches past it. */
function softenSides(c: Ctx, w: number, h: number): void {
  c.globalCompositeOperation = 'destination-out'
  for (const [from, way] of [
    [-MARGIN, 1],
    [w + MARGIN, -1],
  ] as const) {
    const to = from + way * SOFT_SIDE
    const g = c.createLinearGradient(from, 0, to, 0)
    g.addColorStop(0, 'rgba(0, 0, 0, 1)')
    g.addColorStop(1, 'rgba(0, 0, 0, 0)')
    c.fillStyle = g
    c.fillRect(Math.min(from, to), -MARGIN, SOFT_SIDE, h + 2 * MARGIN)
  }
}

export const MARGIN = 760
const SOFT_SIDE = 240
const SMALL = 0.5
let sea: HTMLCanvasElement | undefined
let ring: HTMLCanvasElement | undefined

/** Painted once a size of the view. */
export function cloudSea(w: number, h: number): HTMLCanvasElement {
  if (sea?.width === w && sea.height === h) return sea
  const [cv, c] = surface(w, h)
  paintSea(c, w, h)
  sea = cv
  return cv
}
function* painting(w: number, h: number): Generator<void> {
  const [cv, c] = surface(Math.ceil((w + 2 * MARGIN) * SMALL), Math.ceil((h + 2 * MARGIN) * SMALL))
  c.scale(SMALL, SMALL)
  c.translate(MARGIN, MARGIN)
  paintMist(c, w, h)
  yield
  yield* paintRing(c, w, h)
  softenSides(c, w, h)
  ring = cv
}
/** Half as large as the yard with its margin. */
export function cloudRing(w: number, h: number): HTMLCanvasElement {
  if (!ring) for (const _ of painting(w, h));
  return ring!
}
/** The same in small steps, with all else that a view of this size shows. */
export function* paintClouds(w: number, h: number, vw: number, vh: number): Generator<void> {
  while (kinds.length < KINDS) yield paintKind()
  yield void cloudSea(vw, vh)
  if (!ring) yield* painting(w, h)
}
/** The ring alone takes 12 MB. */
export function dropClouds(): void {
  for (const cv of [sea, ring, ...kinds]) if (cv) free(cv)
  sea = ring = undefined
  kinds = []
}
