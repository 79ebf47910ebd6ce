/** What gives a yard its shape: wall and gate, a pond with carp, a pavilion. `_v`: laid crosswise, seen end on. */
import { job, spriteOutputs } from '../../kit/job'
import { adobe, board, boards, disc, drum, eaveShade, growth, roof } from '../../kit/joinery'
import { hash, noise } from '../../kit/noise'
import { Picture, pic, stamp, tone } from '../../kit/picture'
import { frames } from '../../kit/sheet'
import { jar } from '../../kit/vessels'

/** Tamped earth under a cap of tiles; gate and wall have the same. */
const WALL = { cap: 7, tall: 31 } as const
/**
 * The wall is 35 px tall: 7 of tiles, 24 of earth and 4 of stone. Both callers place it to end one
 * row above the bottom of their picture, `yardWall` at 4 + 35 of 40 and `gate` at 36 + 35 of 72.
 * Keep the two offsets in step, or wall and gate no longer line up.
 */
const earthWall = (p: Picture, x: number, y: number, w: number) => {
  adobe(p, x, y + WALL.cap, w, WALL.tall - WALL.cap, 761)
  // These two rows are the shadow under the cap. `mul` scales what is already there, so the earth
  // has to be painted first.
  for (let i = 0; i < w; i++) p.mul(x + i, y + WALL.cap, 0.62)
  for (let i = 0; i < w; i++) p.mul(x + i, y + WALL.cap + 1, 0.78)
  for (let i = 0; i < w; i++)
    for (let j = 0; j < WALL.cap; j++) {
      // One tile is 8 px wide: a dark joint, two light columns, two middle ones and three in
      // shade. Column 10 gives f = 2 and tone 4. Both pictures are a multiple of 8 wide (32 and
      // 128), so the rhythm carries on from one to the next.
      const f = (x + i) % 8
      p.put(
        x + i,
        y + j,
        tone(
          'tile',
          j === 0
            ? 5
            : j === 1
              ? 4
              : j === WALL.cap - 1
                ? f < 5
                  ? 1
                  : 0
                : f < 1
                  ? 1.4
                  : f < 3
                    ? 4
                    : f < 5
                      ? 3
                      : 1.6,
        ),
      )
    }
  for (let i = 0; i < w; i++) {
    // The shift by 3 gives all eight columns of a stone the same hash and so one shade. The eighth
    // column is the dark joint.
    const t = hash((x + i) >> 3, 4, 762)
    p.rect(x + i, y + WALL.tall, 1, 4, tone('stone', (x + i) % 8 === 7 ? 1 : 2.8 + t))
    p.put(x + i, y + WALL.tall + 3, tone('stone', 0.6))
  }
}
const yardWall = () => {
  const p = new Picture(32, 40)
  earthWall(p, 0, 4, 32)
  growth(p, 2, 30, 38, 763, 0.3)
  return p
}
const gate = () => {
  const p = new Picture(128, 72)
  earthWall(p, 0, 36, 128)
  // the gate itself, one leaf ajar
  p.rect(38, 26, 52, 45, tone('dark', 0))
  // The garden seen through the gap, green down to y = 60 and earth below, darker near the lintel.
  // It is painted before the leaves of the gate because the left leaf ends on column 58 and covers
  // its first column.
  for (let y = 34; y < 71; y++)
    for (let x = 58; x < 72; x++)
      p.put(
        x,
        y,
        tone(
          y > 60 ? 'earth' : 'leaf',
          y > 60 ? 3.4 : 2.4 + (noise(x, y, 5, 4) > 0.55 ? 1 : 0) - (y < 40 ? 1 : 0),
        ),
      )
  boards(p, 42, 32, 17, 38, 'wood', 3, 6, 764)
  for (const y of [37, 60]) board(p, 42, y, 17, 3, 'wood', 3.8, y)
  // The open leaf is drawn in perspective: over 13 columns its top edge drops from 32 to 35 and
  // its lower end from 69 to 70. Every fifth column is a dark seam between planks.
  for (let x = 0; x < 13; x++) {
    const y0 = 32 + Math.round(x * 0.25),
      y1 = 70 - Math.round((12 - x) * 0.1)
    for (let y = y0; y < y1; y++)
      p.put(73 + x, y, tone('wood', (x % 5 === 4 ? 1 : 2.4) + (y === y0 ? 0.8 : 0)))
  }
  disc(p, 55, 51, 2, 2, 'gold', (u, v) => 3.4 - u - v)
  disc(p, 76, 51, 1.6, 2, 'gold', (u) => 2.6 - u)
  // The posts cover the raw sides of the dark opening, the lintel then covers their tops, and the
  // name board with its signs comes last.
  for (const x of [36, 86]) board(p, x, 24, 6, 47, 'wood', 2.7, x)
  board(p, 36, 26, 56, 7, 'wood', 2.4, 5)
  board(p, 52, 26, 24, 7, 'wood', 4, 6)
  stamp(p, 56, 28, 'a.aa.aa..a.a.aaa/aa.a..aa.aa.a.a', { a: tone('ink', 0) })
  board(p, 34, 68, 60, 3, 'stone', 4, 7)
  // The roof has a layer of its own, so `rim` and the eave shadow work on it alone. It is laid on
  // after the plants and so covers everything under the eaves.
  const top = roof(new Picture(128, 72), {
    cx: 64,
    ridge: 7,
    eave: 26,
    top: 30,
    bottom: 40,
    lift: 5,
    seed: 765,
    ridgeTall: 4,
  })
  eaveShade(top.rim(0.62, 0.9), 36, 27, 56, 4, 2)
  growth(p, 4, 34, 71, 766, 0.3)
  growth(p, 96, 124, 71, 767, 0.3)
  // no outline round the whole: walls join on both sides
  return p.blit(top, 0, 0)
}
/** The same gate from its side: the wall runs away from us, the ridge with it. */
const gateAlong = () => {
  const p = new Picture(64, 144)
  /** Tiles on both sides of a ridge; its end toward us falls off by `fall` px a px. */
  const cap = (y0: number, y1: number, half: number, fall = 0) => {
    for (let x = 32 - half; x < 32 + half; x++) {
      // The half pixel makes both slopes mirror each other, as no column sits exactly on the
      // ridge. `low` moves a whole column down: with fall 0.5 the outermost column of a half width
      // of 27 has a = 26.5 and drops 13 px.
      const d = x + 0.5 - 32,
        a = Math.abs(d),
        low = Math.round(a * fall)
      for (let y = y0 + low; y < y1 + low; y++) {
        // Taking `low` off again lets the rows of tiles slant with the slope instead of staying
        // level.
        const f = (y - low + 64) % 8,
          tile = f < 1 ? 1.4 : f < 3 ? 4 : f < 5 ? 3.2 : 1.8,
          end = y1 + low - y
        // The right slope lies in shade, and bands 7 px wide alternate slightly to break up the
        // surface.
        let s = tile - (d > 0 ? 0.9 : 0) + (Math.floor(a / 7) & 1 ? -0.3 : 0.2)
        // The order of these cases matters: the four ridge columns win over the outermost column,
        // and both win over the trim at the near end. `end` is 1 on the last row, so below 4 it
        // always finds one of the three trim tones. Without a fall there is no trim.
        if (a < 2.5) s = d < -1 ? 5 : d < 1 ? 4 : 2
        else if (half - a < 1.5) s = 0.6
        else if (fall && end < 4) s = [0.6, 2.4, 4.4][end - 1]!
        p.put(x, y, tone('tile', s))
      }
    }
  }
  adobe(p, 24, 110, 16, 28, 768)
  for (let x = 24; x < 40; x++) p.rect(x, 138, 1, 4, tone('stone', x % 8 === 7 ? 1 : 3))
  cap(4, 113, 11)
  // The shadow falls on the earth just below the cap, which ends at row 112. Each entry gives a
  // row offset and its factor.
  for (let x = 24; x < 40; x++) for (const [k, s] of [0.6, 0.78].entries()) p.mul(x, 113 + k, s)
  // the gate's gable and posts stand before the wall behind it
  for (const x of [11, 48]) board(p, x, 76, 5, 30, 'wood', 2.7, x)
  boards(p, 12, 58, 40, 20, 'wood', 2.6, 6, 3)
  board(p, 10, 77, 44, 5, 'wood', 3.2, 5)
  // The beam throws a shadow that fades over three rows. Columns 21 to 42 are exactly the width of
  // the wall's cap, so nothing beside it is touched.
  for (let x = 21; x < 43; x++) for (const [k, s] of [0.55, 0.7, 0.85].entries()) p.mul(x, 82 + k, s)
  // The gate's own roof comes last, since it must lie over the top of the gable and over the ridge
  // of the wall behind.
  cap(18, 60, 27, 0.5)
  growth(p, 22, 42, 142, 769, 0.4)
  return p.rim(0.6, 0.9)
}

/** Two carp circle between stones and lilies. */
const pond = (w: number, h: number) =>
  frames(4, (f) =>
    pic(w, h, (p) => {
      const cx = w / 2,
        cy = h / 2 + 1,
        [rx, ry] = [w / 2 - 8, h / 2 - 7]
      // A rounded box between ellipse and rectangle, 1 on the water's edge. The closing power
      // 0.385 is 1 / 2.6 and turns the sum back into a plain ratio. For 96 by 64 the edge on the
      // long axis is 43 px from the centre.
      const inside = (x: number, y: number) =>
        (Math.abs((x + 0.5 - cx) / (rx + 3)) ** 2.6 + Math.abs((y + 0.5 - cy) / (ry + 3)) ** 2.6) ** 0.385
      for (let y = 0; y < h; y++)
        for (let x = 0; x < w; x++) {
          const d = inside(x, y)
          if (d > 1) continue
          // Rows close to the far bank lie in its shadow and get no glints. Stretching y in the
          // noise makes the glints flat and wide, and the frame number shifts them sideways.
          const far = y - (cy - ry) < 6,
            glint = noise(x * 0.5 + f * 0.9, y * 2.4, 6, 771) > 0.7
          p.put(
            x,
            y,
            tone('water', far ? 0.6 : 1.7 + (noise(x, y, 14, 772) > 0.55 ? 0.5 : 0) + (glint ? 1.1 : 0)),
          )
        }
      // The two fish start half a turn apart. Sway and position each go through one full wave in
      // four cells, with sine values 0, 1, 0 and -1, so the last cell leads back into the first.
      for (const [k, ramp] of (['orange', 'rice'] as const).entries()) {
        // a cell is a sixteenth of the way round; the fish look alike after a quarter, so nothing jumps
        const a = Math.PI * k + 0.5 + Math.sin((f / 4) * 6.283) * 0.22,
          sway = Math.cos((f / 4) * 6.283) * 0.35,
          x = cx + Math.cos(a) * rx * 0.5,
          y = cy + 2 + Math.sin(a) * ry * 0.42,
          dir = a + Math.PI / 2
        // t runs from the head at -7 to the tail at 7.5. Only the part behind t = 2 bends. The
        // body is thickest at t = -2.5 with a half width of 2.5, thins to 0.6 at least, and flares
        // again past 5 for the tail fin. Half steps keep rounding from leaving holes.
        for (let t = -7; t < 8; t += 0.5) {
          const bend = dir + (t > 2 ? sway * (t - 2) * 0.16 : 0),
            X = x - Math.cos(bend) * t,
            Y = y - Math.sin(bend) * t * 0.8,
            half = t > 5 ? (t - 4.4) * 0.9 : Math.max(0.6, 2.5 - (t + 2.5) ** 2 * 0.055)
          for (let q = -half; q <= half; q += 0.5) {
            const px = Math.round(X - Math.sin(bend) * q),
              py = Math.round(Y + Math.cos(bend) * q),
              patch = ramp === 'rice' ? (t > -5 && t < -2) || (t > 1 && t < 4) : t > -2 && t < 0.6
            p.put(
              px,
              py,
              patch
                ? tone(ramp === 'rice' ? 'red' : 'rice', ramp === 'rice' ? 3.6 : 5)
                : tone(ramp, ramp === 'rice' ? 4.6 : 3.6),
            )
          }
        }
      }
      for (const [u, v, r] of [
        [-0.62, -0.42, 6],
        [-0.4, -0.62, 4.4],
        [0.62, 0.5, 6],
      ] as const) {
        // Pads are placed by fractions of the radii, so the same list serves the pond in both
        // directions.
        const x = cx + u * rx,
          y = cy + v * ry
        disc(p, x, y + 1, r, r * 0.56, 'leaf', () => 0.5)
        disc(p, x, y, r, r * 0.56, 'bamboo', (a, b) =>
          a > 0.1 && Math.abs(b) < 0.16 ? 0 : 3.5 - a * 0.8 - b * 0.5,
        )
      }
      // The blossom uses the fractions of the first pad and has to move with it.
      stamp(p, Math.round(cx - 0.62 * rx) - 2, Math.round(cy - 0.42 * ry) - 4, '..6/5.6.5/45654/.333', {
        6: tone('blossom', 6),
        5: tone('blossom', 5),
        4: tone('blossom', 4),
        3: tone('blossom', 2),
      })
      // Both pond sizes add up to 160, so each gets 33 stones, with four more on the axes.
      const n = Math.round((w + h) / 4.9)
      const stones = Array.from({ length: n + 4 }, (_, k) => {
        // the last four close the gaps on the axes
        const a = k < n ? ((k + 0.5) / n) * 6.283 : (k - n) * 1.5708,
          [c, s] = [Math.cos(a), Math.sin(a)]
        // The power 0.77 is about 2 / 2.6, so the stones follow the same curve as the water. The
        // sign is taken apart because a negative number to a broken power is NaN. Size and shade
        // hang on k alone, so no stone flickers between cells.
        return {
          x: cx + Math.sign(c) * Math.abs(c) ** 0.77 * (rx + 2.6),
          y: cy + Math.sign(s) * Math.abs(s) ** 0.77 * (ry + 2),
          r: 4.4 + hash(k, 3, 773) * 1.3,
          t: hash(k, 4, 773),
        }
      }).sort((a, b) => a.y - b.y)
      // Sorted by y, the nearer stones overlap the farther ones.
      for (const { x, y, r, t } of stones) {
        disc(p, x, y + 1.5, r, r * 0.74, 'stone', () => 0.8)
        disc(p, x, y, r, r * 0.74, 'stone', (u, v) => 3.5 - u * 0.9 - v + t)
      }
    }),
  )

/** A square roof drawn up to one point, on four red posts. */
const pavilion = () => {
  const p = pic(96, 112, (p) => {
    // Slabs are 16 by 8 px, and every other row is shifted by 8. The joint test and the hash use
    // the same shift; if only one changed, the shades would no longer end at the joints.
    for (let y = 82; y < 106; y++)
      for (let x = 4; x < 92; x++)
        p.put(
          x,
          y,
          tone(
            'stone',
            (y - 82) % 8 === 7 || (x + (Math.floor((y - 82) / 8) & 1 ? 8 : 0)) % 16 === 15
              ? 2.6
              : 4 + hash((x + (Math.floor((y - 82) / 8) & 1 ? 8 : 0)) >> 4, (y - 82) >> 3, 781) * 0.9,
          ),
        )
    board(p, 3, 105, 90, 6, 'stone', 2.6, 3)
    // The rear posts are darker and shorter and come before railing and table. The front pair
    // follows after the table, so that it stands before everything on the terrace.
    for (const x of [18, 73]) board(p, x, 44, 5, 44, 'red', 1.8, x)
    board(p, 20, 76, 56, 3, 'red', 2, 5)
    for (let x = 24; x < 73; x += 5) p.rect(x, 78, 2, 8, tone('red', 2))
    drum(p, 48, 90, 4, 2, 10, 'stone', (u) => 2.4 - u)
    drum(p, 48, 87, 12, 4.6, 3, 'stone', (u) => 2.6 - u)
    disc(p, 48, 87, 12, 4.8, 'stone', (u) => 5 - u * 0.6)
    jar(p, 45, 81, 3, 6, 'blue', 3.4)
    for (const x of [51, 55]) p.rect(x, 86, 3, 2, tone('rice', 5))
    for (const x of [6, 84]) {
      board(p, x, 44, 6, 62, 'red', 2.9, x)
      board(p, x - 1, 102, 8, 5, 'stone', 4, x)
    }
    board(p, 6, 46, 84, 6, 'red', 2.4, 6)
    for (let x = 12; x < 84; x++) {
      // The carving repeats every 12 px: nine pixels of strip with a 5 px drop at both ends, then
      // a gap of three.
      const k = x % 12
      if (k < 9) p.rect(x, 52, 1, k === 0 || k === 8 ? 5 : 2, tone('leaf', k < 4 ? 3 : 2))
    }
  })
  const top = roof(new Picture(96, 112), {
    cx: 48,
    ridge: 12,
    eave: 46,
    top: 5,
    bottom: 47,
    lift: 8,
    seed: 782,
    ridgeTall: 3,
  })
  // one knob in place of a ridge
  for (let y = 0; y < 11; y++) for (let x = 0; x < 96; x++) top.clear(x, y)
  // The knob must follow the clearing of the top rows, which would erase it, and precede `rim`, so
  // that it gets the same outline as the roof.
  jar(top, 48, 4, 4.4, 9, 'gold', 3)
  disc(top, 48, 2.4, 2.4, 2.4, 'gold', (u, v) => 4.4 - u - v)
  eaveShade(top.rim(0.62, 0.9), 6, 46, 84, 6, 3)
  return p.blit(top, 0, 0)
}

export default job('yard structures', () => ({
  ...spriteOutputs('v119/furn', {
    furn_yard_gate: gate(),
    furn_yard_wall: yardWall(),
    furn_koi_pond: pond(96, 64),
    furn_pavilion: pavilion(),
  }),
  ...spriteOutputs('v193', {
    furn_yard_gate_v: gateAlong(),
    furn_koi_pond_v: new Picture(64, 96).blit(pond(64, 96), 0, 0),
  }),
}))
