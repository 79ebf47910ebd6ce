/** Everything that runs in sections: each period divides 32, so that neighbours join, and each end is finished. */
import { lantern } from '../../kit/building-parts'
import { job, spriteOutputs } from '../../kit/job'
import { board, eaveShade, plaster, plinth, roof, TILE, mirrored } from '../../kit/joinery'
import { hash, noise } from '../../kit/noise'
import { Picture, tone } from '../../kit/picture'
import type { Layers } from '../../kit/sprite'

/** The tiled ridge of a wall: rows from its top edge to the shade below its eave. */
const COPING = 16
function coping(p: Picture, w = p.w) {
  for (let x = 0; x < w; x++)
    for (let y = 0; y < COPING; y++) {
      const f = (x & 7) / 8
      let s = f < 0.13 ? 3 : f < 0.4 ? 4.1 : f < 0.65 ? 3.2 : f < 0.8 ? 2.2 : 0.9
      if (y < 5) s = y === 0 ? 5.2 : y === 1 ? 4.2 : y === 4 ? 0.6 : (x & 15) === 15 ? 1.6 : 3 - (y - 2) * 0.4
      else if (y === 5) s += 0.4
      else if (y === 10) s -= 1
      else if (y > 13) s = f < 0.8 ? (y === 15 ? 1 : 4.6) : 0.2
      p.put(x, y, tone('tile', s))
    }
  return p
}
/** Plain, with a tile window, or old: bare bricks and ivy. */
function wallH(kind: 0 | 1 | 2): Layers {
  const p = new Picture(TILE, 46)
  for (let y = 8; y < 40; y++)
    for (let x = 0; x < TILE; x++) {
      const stain = noise(mirrored(x), y * 0.6, 9, 3 + kind) - 0.5
      p.put(x, y, tone('plaster', 4.45 + stain * 1.1 - (y > 35 ? 0.9 : y > 32 && stain < 0 ? 0.8 : 0)))
    }
  for (let y = 39; y < 46; y++)
    for (let x = 0; x < TILE; x++) {
      const low = y > 42,
        joint = (x + (low ? 8 : 0)) % 16 === 15
      p.put(
        x,
        y,
        tone(
          'stone',
          joint || y === 45
            ? 1.1
            : y === 42
              ? 1.8
              : y === 39 || y === 43
                ? 3.9
                : 2.9 + hash((x + (low ? 8 : 0)) >> 4, y > 42 ? 1 : 0, 5) * 0.6,
        ),
      )
    }
  if (kind === 1) {
    // an eight-sided opening filled with curved tiles
    for (let y = 0; y < 15; y++)
      for (let x = 0; x < 20; x++) {
        const e = Math.min(
          x,
          19 - x,
          y,
          14 - y,
          (x + y) / 1.4 - 2,
          (19 - x + y) / 1.4 - 2,
          (x + 14 - y) / 1.4 - 2,
          (33 - x - y) / 1.4 - 2,
        )
        if (e < -0.2) continue
        const a = (x + 1) % 6,
          b = y % 6,
          tiles = Math.abs(Math.hypot(a - 2.5, b - 2.5) - 2.6) < 0.75
        p.put(
          6 + x,
          20 + y,
          e < 1 ? tone('stone', y > 9 || x > 14 ? 4.6 : 2.4) : tiles ? tone('tile', 4) : tone('leaf', 0),
        )
      }
  }
  if (kind === 2) {
    // plaster has fallen off the bricks
    for (let y = 25; y < 39; y++)
      for (let x = 1; x < 17; x++) {
        const edge = Math.hypot((x - 8) / 8, (y - 36) / 11) + (noise(x, y, 4, 77) - 0.5) * 0.7
        if (edge > 0.95) continue
        const row = (y + 1) >> 2,
          brick = (x + (row & 1) * 4) >> 3,
          joint = (y + 1) % 4 === 3 || (x + (row & 1) * 4) % 8 === 7
        p.put(
          x,
          y,
          edge > 0.8
            ? tone('plaster', 1.6)
            : joint
              ? tone('stone', 1.4)
              : tone('stone', 2.7 + hash(brick, row, 8) * 1.3),
        )
      }
    // ivy from over the top
    for (let y = COPING; y < 37; y += 2)
      for (let x = 17; x < 30; x += 2) {
        const X = x + (y & 2 ? 1 : 0)
        if (y - COPING > [3, 9, 17, 12, 7, 14, 5][(x - 17) >> 1]! || hash(x, y, 7) < 0.12) continue
        const t = 3.5 - (X - 17) * 0.09 - (y - COPING) * 0.03 + hash(x, y, 6) - 0.5
        p.put(X, y + 2, tone('leaf', t - 2))
        p.put(X + 1, y + 1, tone('leaf', t - 1.4))
        p.put(X, y + 1, tone('leaf', t))
        p.put(X, y, tone('leaf', t + 0.8))
        p.put(X + 1, y, tone('leaf', t))
      }
  }
  for (let x = 0; x < TILE; x++) {
    // shade of the eave
    for (let y = COPING; y < COPING + 3; y++) p.mul(x, y, 0.66)
    p.mul(x, COPING + 3, 0.84)
  }
  for (let y = COPING; y < 46; y++) {
    // the corners of a wall that ends here; inside a run, a joint in the plaster
    p.mul(31, y, y < 39 ? 0.9 : 0.8)
  }
  return { body: p, top: coping(new Picture(TILE, 46)) }
}
/** A piece of the wall beside a gate, cut from where the section starts or ends. */
function wallGap(kind: 0 | 1 | 2, side: 'L' | 'R'): Picture {
  const { body, top } = wallH(kind === 1 ? 0 : kind)
  return new Picture(12, 46).blit(body.blit(top!, 0, 0), side === 'L' ? 0 : -20, 0)
}
/** A wall running away from us: only its tiled ridge is seen, lit on the left. */
function wallV(): Picture {
  const p = new Picture(16, TILE)
  for (let y = 0; y < TILE; y++)
    for (let x = 0; x < 16; x++) {
      const f = (y & 7) / 8,
        left = x < 8
      let s = f < 0.13 ? 4.6 : f < 0.5 ? 3.9 : f < 0.75 ? 3 : f < 0.88 ? 2 : 0.8
      s -= left ? 0 : 1.1
      if (x > 5 && x < 10) s = x === 6 ? 5.2 : x === 7 ? 4 : x === 9 ? 1.2 : (y & 15) === 15 ? 1.5 : 3
      else if (x === 5 || x === 10) s -= 0.9
      else if (x === 0) s = f < 0.8 ? 4.8 : 0.6
      else if (x === 15) s = f < 0.8 ? 1 : 0
      p.put(x, y, tone('tile', s))
    }
  return p
}
function gate(): Layers {
  const w = 96,
    h = 109,
    p = new Picture(w, h)
  for (const x of [6, 74]) {
    plaster(p, x, 38, 16, 62, x)
    plinth(p, x - 1, 97, 18, 10)
    board(p, x === 6 ? 21 : 71, 38, 4, 67, 'dark', 3, x)
  }
  board(p, 20, 40, 56, 12, 'dark', 3.2, 4)
  board(p, 33, 42, 30, 8, 'wood', 5, 5)
  for (let i = 0; i < 4; i++) p.rect(37 + i * 6, 44, 3, 4, tone('dark', 1))
  // a carved hanging board between the posts
  for (let x = 25; x < 71; x++) {
    const d = Math.min(x - 25, 70 - x)
    for (let y = 52; y < 52 + Math.max(2, 8 - d); y++) p.put(x, y, tone('wood', y === 52 ? 2 : 3.4))
  }
  board(p, 21, 103, 54, 4, 'stone', 3.6, 6)
  for (const x of [20, 76]) lantern(p, x, 51)
  const top = roof(new Picture(w, h), {
    cx: 48,
    ridge: 12,
    eave: 38,
    top: 42,
    bottom: 47,
    lift: 6,
    seed: 24,
    ridgeTall: 5,
  })
  return { body: p.rim(0.6, 0.85), top: eaveShade(top.rim(0.6, 0.9), 6, 36, 84, 7, 3) }
}
/** Dry stone, cat-high: two courses under flat cap stones. */
function lowWall(): Picture {
  const p = new Picture(TILE, 28)
  // where each stone of a course begins; the last one runs on into the next section
  const course = (y0: number, y1: number, starts: number[], bright: number, seed: number) => {
    for (let x = 0; x < TILE; x++) {
      let k = starts.filter((a) => a <= x).length - 1
      const from = k < 0 ? starts.at(-1)! - TILE : starts[k]!,
        to = k + 1 < starts.length ? starts[k + 1]! : starts[0]! + TILE
      if (k < 0) k = starts.length - 1
      const t = hash(k, seed, 3),
        up = y0 + (y0 ? Math.round(t * 1.4) : 0)
      for (let y = y0; y < y1; y++) {
        const gap = x === to - 1 || y === y1 - 1,
          corner = (x === from || x >= to - 2) && (y <= up || y >= y1 - 2)
        let s =
          bright +
          t * 0.9 +
          (y <= up + 1 ? 1 : 0) +
          (x === from ? 0.6 : 0) -
          (x > to - 4 ? 0.6 : 0) -
          (y > y1 - 4 ? 0.6 : 0)
        if (noise(x * 1.2, y, 5, seed) > 0.74) s -= 0.5
        p.put(x, y, tone('stone', gap || corner ? 0.8 : s))
      }
    }
  }
  course(8, 18, [3, 12, 24], 2.5, 11)
  course(17, 27, [0, 8, 19, 27], 2.2, 12)
  course(0, 9, [4, 20], 4.4, 13)
  for (let x = 0; x < TILE; x++) {
    p.put(x, 27, tone('stone', 0))
    p.put(x, 0, tone('stone', 6))
    p.mul(x, 9, 0.72)
    if (noise(mirrored(x), 4, 5, 9) > 0.62) {
      p.put(x, 25, tone('leaf', 2))
      p.put(x, 26, tone('leaf', 1))
      if (hash(mirrored(x), 2) > 0.4) p.put(x, 24, tone('leaf', 3.5))
    }
    if (noise(mirrored(x), 9, 6, 21) > 0.7) p.put(x, 1, tone('leaf', 4)) // moss on the caps
  }
  return p
}

export default job('walls', () => ({
  ...spriteOutputs('tiles/village', {
    wall_h: wallH(0),
    wall_h2: wallH(1),
    wall_h3: wallH(2),
    wall_v: wallV(),
    gate: gate(),
    swall: lowWall(),
  }),
  ...spriteOutputs(
    'tiles/v116',
    Object.fromEntries(
      ([0, 1, 2] as const).flatMap((kind) =>
        (['L', 'R'] as const).map((side) => [
          `wall_h${kind ? kind + 1 : ''}_gap${side}`,
          wallGap(kind, side),
        ]),
      ),
    ),
  ),
}))
