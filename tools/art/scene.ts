/*
 * Puts sprites together into a scene and can turn a finished scene into dusk. `compose` draws the
 * ground, the flat sprites, one layer from `shadows` and then the upright sprites sorted by their
 * foot, while `dusk` takes any canvas and returns a new one. Placed things are in world pixels and
 * `cam` is the world point at the canvas's top left corner. `dusk` knows no camera, so its lights
 * are in canvas pixels.
 */
import { type Canvas, createCanvas } from '@napi-rs/canvas'
import { noise } from './kit/noise'
import { Picture } from './kit/picture'
import type { Sprite } from './kit/sprite'

/**
 * `t` is the sprite's key in `all`, and x, y is the world point where its foot stands.
 */
export interface Placed {
  t: string
  x: number
  y: number
}
/** Two shadows per thing, gathered in ONE mask so that overlaps never double: a dark contact line at the foot,
 *  and the silhouette laid on the ground toward the lower right. */
export function shadows(
  w: number,
  h: number,
  cam: [number, number],
  list: Placed[],
  all: Record<string, Sprite>,
): Picture {
  const out = new Picture(w, h),
    near = new Uint8Array(w * h),
    far = new Uint8Array(w * h)
  // Takes world pixels, rounds them to the mask and drops what lies outside. With `cam` x 100,
  // world x 105.4 marks column 5.
  const mark = (m: Uint8Array, x: number, y: number) => {
    x = Math.round(x - cam[0])
    y = Math.round(y - cam[1])
    if (x >= 0 && y >= 0 && x < w && y < h) m[y * w + x] = 1
  }
  for (const o of list) {
    const s = all[o.t]
    if (!s || s.flat || !s.base) continue
    // The base is measured from the foot point. One from x -10 to 10 gives rx 12, and ry is at
    // least 2, so a base without height still gets a contact line.
    const [x0, y0, x1, y1] = s.base,
      cx = o.x + (x0 + x1) / 2,
      cy = o.y + (y0 + y1) / 2,
      rx = (x1 - x0) / 2 + 2,
      ry = Math.max(2, (y1 - y0) / 2 + 1)
    if (o.t === 'house' || o.t.startsWith('vh_')) {
      // a building: its footprint pushed toward the lower right
      for (let k = 0; k < 13; k++)
        for (let y = y0 + 16; y < y1; y++)
          for (let x = x1 - 4; x < x1 + 1; x++) mark(far, o.x + x + k, o.y + y + k)
      // Each of the six rows along the front moves one pixel right, so the shadow slants. The
      // first three are dark, the rest light.
      for (let x = x0 - 3; x < x1 + 4; x++)
        for (let k = 0; k < 6; k++) mark(k < 3 ? near : far, o.x + x + k, o.y + y1 + k)
      continue
    }
    for (let y = -ry; y <= ry; y++)
      for (let x = -rx; x <= rx; x++)
        if ((x / rx) ** 2 + (y / ry) ** 2 <= 1) mark(near, cx + x + 1, cy + y + 1)
    if (s.top && s.w > 90 && o.t !== 'gate') {
      // a crown: one leafy pool on the ground, broken by light
      const X = o.x + s.w * 0.1,
        Y = o.y + 2,
        a = s.w * 0.46,
        b = s.w * 0.17
      for (let y = -b; y <= b; y++)
        for (let x = -a; x <= a; x++) {
          // The noise frays the edge of the ellipse. Holes of light open only where q is above
          // 0.25, so the middle stays closed.
          const q = (x / a) ** 2 + (y / b) ** 2 + (noise(X + x, (Y + y) * 1.6, 9, 5) - 0.5) * 0.5
          if (q < 0.86 && !(q > 0.25 && noise(X + x, (Y + y) * 1.7, 6, 6) > 0.8)) mark(far, X + x, Y + y)
        }
    } else
      for (let y = 0; y < s.h; y++)
        for (let x = 0; x < s.w; x++)
          if (s.body.has(x, y)) {
            // A pixel 50 above the foot falls 17 to the right and 6.5 below the foot point. Rows
            // at or under the foot cast nothing here, and only the body is used, not the top.
            const up = s.foot[1] - y
            if (up > 0) {
              const X = o.x + x - s.foot[0] + up * 0.34,
                Y = o.y - 1 + up * 0.15
              mark(far, X, Y)
              mark(far, X, Y + 1)
            }
          }
  }
  for (let i = 0; i < near.length; i++)
    if (near[i] || far[i]) out.put(i % w, (i / w) | 0, [34, 44, 84], near[i] ? 104 : 62)
  return out
}
/** Ground, flat things, shadows, then everything by its foot. */
export function compose(
  ground: Canvas,
  cam: [number, number],
  w: number,
  h: number,
  list: Placed[],
  all: Record<string, Sprite>,
  under?: (g: ReturnType<Canvas['getContext']>) => void,
  extra: { y: number; draw: (g: any) => void }[] = [],
): Canvas {
  const c = createCanvas(w, h),
    g = c.getContext('2d'),
    pics = new Map<Picture, Canvas>(),
    pic = (p: Picture) => {
      let q = pics.get(p)
      if (!q) pics.set(p, (q = p.canvas()))
      return q
    }
  // From here on everything is drawn in world pixels, `under` and `extra` included.
  g.translate(-cam[0], -cam[1])
  g.drawImage(ground, 0, 0)
  under?.(g)
  const put = (o: Placed, p?: Picture) => {
    const s = all[o.t]!
    if (p)
      g.drawImage(pic(p), 0, 0, s.w, s.h, Math.round(o.x - s.foot[0]), Math.round(o.y - s.foot[1]), s.w, s.h)
  }
  // Things without a sprite are left out here, which is what lets the code below use `all[o.t]!`.
  const known = list.filter((o) => all[o.t])
  known
    .filter((o) => all[o.t]!.flat)
    .forEach((o) => {
      put(o, all[o.t]!.body)
    })
  // The shadow layer is already cut to the view, so it is put at `cam` to cancel the shift above.
  // It lies over flat things and under upright ones.
  g.drawImage(shadows(w, h, cam, known, all).canvas(), cam[0], cam[1])
  const items = [
    ...known
      .filter((o) => !all[o.t]!.flat)
      .map((o) => ({
        y: o.y,
        draw: () => {
          put(o, all[o.t]!.body)
          put(o, all[o.t]!.top)
        },
      })),
    ...extra,
  ]
  // What stands lower on the canvas is drawn later and covers what is behind. With equal y the
  // list order holds and `extra` comes last.
  items
    .sort((a, b) => a.y - b.y)
    .forEach((i) => {
      i.draw(g)
    })
  return c
}
export interface Light {
  x: number
  y: number
  r: number /** px from the lamp down to the ground it lights */
  drop: number
}
/** Dusk: the night colour with warm pools cut into it is multiplied over the day; then the lamps themselves glow with `lighter`. */
export function dusk(day: Canvas, lights: Light[]): Canvas {
  const { width: w, height: h } = day,
    c = createCanvas(w, h),
    g = c.getContext('2d'),
    m = createCanvas(w, h),
    n = m.getContext('2d')
  // A canvas gradient is round, so the y axis is squashed: rx 50 and ry 28 scale it by 0.56. The
  // last stop must be fully transparent, or the filled square would show its corners.
  const pool = (q: typeof g, x: number, y: number, rx: number, ry: number, stops: [number, string][]) => {
    q.save()
    q.translate(x, y)
    q.scale(1, ry / rx)
    const f = q.createRadialGradient(0, 0, 0, 0, 0, rx)
    for (const [t, s] of stops) f.addColorStop(t, s)
    q.fillStyle = f
    q.fillRect(-rx, -rx, rx * 2, rx * 2)
    q.restore()
  }
  // Multiplying by this colour leaves unlit ground about 45% of its red, 49% of its green and 68%
  // of its blue.
  n.fillStyle = '#747eae'
  n.fillRect(0, 0, w, h)
  // Lamps add to the night colour, so pools that overlap get brighter, up to 255, where the
  // multiplication leaves the day unchanged.
  n.globalCompositeOperation = 'lighter'
  for (const l of lights) {
    pool(n, l.x, l.y + l.drop, l.r * 1.25, l.r * 0.7, [
      [0, 'rgba(205,135,58,.85)'],
      [0.45, 'rgba(175,102,40,.42)'],
      [1, 'rgba(150,80,30,0)'],
    ])
    pool(n, l.x, l.y, l.r * 0.7, l.r * 0.62, [
      [0, 'rgba(180,130,60,.9)'],
      [0.5, 'rgba(150,90,36,.35)'],
      [1, 'rgba(150,80,30,0)'],
    ])
  }
  g.drawImage(day, 0, 0)
  g.globalCompositeOperation = 'multiply'
  g.drawImage(m, 0, 0)
  g.globalCompositeOperation = 'lighter'
  for (const l of lights)
    pool(g, l.x, l.y, l.r * 0.62, l.r * 0.55, [
      [0, 'rgba(255,166,74,.5)'],
      [0.35, 'rgba(255,140,60,.16)'],
      [1, 'rgba(255,120,50,0)'],
    ])
  return c
}
