/** Wells, gates and the mill wheel. */
import { job, spriteOutputs } from '../../kit/job'
import { board, boards, disc, growth } from '../../kit/joinery'
import { pole, tub, wellRing } from '../../kit/vessels'
import { hash, noise } from '../../kit/noise'
import { Picture, tone, pic } from '../../kit/picture'
import { sheet } from '../../kit/sheet'

const bucket = (p: Picture, x: number, y: number) => tub(p, x, y, 4.6, 5, { inside: 'water', hoop: 'dark' })
/** The village well, under its little roof. */
const well = () =>
  pic(64, 74, (p) => {
    for (const x of [9, 50]) board(p, x, 12, 5, 40, 'wood', 3.1, x)
    // Covers the feet of the posts, so it must follow them.
    wellRing(p, 32, 47, 26, 13)
    board(p, 11, 22, 42, 5, 'wood', 4, 4)
    for (let k = 0; k < 5; k++) board(p, 24 + k * 3, 21, 3, 7, 'straw', 3 + (k & 1), k)
    pole(p, 54, 24, 59, 24, 2, 'iron', 3)
    pole(p, 59, 24, 59, 30, 2, 'iron', 4)
    for (let y = 28; y < 39; y++) p.put(32 + (y & 1), y, tone('straw', 4))
    bucket(p, 33, 41)
    for (let y = 0; y < 16; y++)
      for (let x = 1; x < 63; x++) {
        // The thatch widens downward: at y = 0 it covers columns 8 to 56, at y = 15 columns 1 to
        // 62. The ridge board drawn afterwards hides its top two rows.
        const from = 7 - y * 0.42
        if (x > from && x < 64 - from)
          p.put(
            x,
            y + 2,
            tone(
              'straw',
              y > 13
                ? 1
                : (y < 2 ? 4.8 : 3.7) -
                    (x / 64) * 0.9 +
                    (noise(x * 3, y * 0.6, 5, 8) - 0.5) * 1.9 -
                    (y % 6 === 5 ? 1.1 : 0),
            ),
          )
      }
    board(p, 5, 0, 54, 4, 'wood', 4, 9)
    growth(p, 8, 58, 73, 502, 0.35)
  })
/** The yard's well with its sweep: eight cells from the bucket under water to the bucket over the rim. */
const sweepWell = () =>
  sheet(
    Array.from({ length: 8 }, (_, f) =>
      pic(104, 96, (p) => {
        // One full cosine turn over eight cells: 0 at f = 0, 0.5 at 2, 1 at 4 and back to about
        // 0.15 at 7, so the last cell leads into the first without a jump.
        const up = (1 - Math.cos((f / 8) * 6.283)) / 2,
          // the beam turns on its post; its right end holds the rod and bucket, its left end a stone
          rise = 9 - up * 20,
          beam = (x: number) => 25 + ((x - 28) / 50) * rise
        for (const d of [-4, 4]) pole(p, 26 + d * 2.6, 91, 27 + d * 0.4, 22, 4, 'wood', d < 0 ? 3.6 : 2.7)
        board(p, 20, 60, 17, 4, 'wood', 3.8, 3)
        wellRing(p, 66, 66, 25, 12)
        // The beam is a straight line through (28, 25), a point that stays put for any rise. At
        // the rod it goes from y = 32 with the bucket down to 16 with it up, while the stone's end
        // moves the other way.
        const rodX = 68,
          rodY = Math.round(beam(rodX)),
          wet = up < 0.35
        for (let y = rodY; y < rodY + 34; y++)
          if (y < 68) p.rect(rodX, y, 2, 1, tone('bamboo', 3.6 + (y % 9 === 0 ? 1.4 : 0)))
        // In cells 0, 1 and 7 up is below 0.35 and the bucket counts as under water, so it is left
        // out there.
        if (!wet) bucket(p, rodX + 0.5, rodY + 33)
        pole(p, 2, beam(2), 79, beam(79), 4, 'wood', 4)
        disc(p, 8, beam(8) + 5, 7, 6, 'stone', (u, v) => 3.5 - u - v)
        for (const x of [5, 10]) p.rect(x, Math.round(beam(x)) - 1, 2, 6, tone('straw', 4))
        // Covers the pivot, so this lashing can keep fixed numbers while the rod, the stone and
        // its ties follow the beam.
        p.rect(27, 23, 5, 5, tone('straw', 3))
        p.rect(27, 23, 5, 1, tone('straw', 5))
      }),
    ),
    8,
  )
/** Wet flagstones around a well. */
const wellApron = () => {
  const p = new Picture(84, 44)
  for (const [x, y, w, h] of [
    [9, 5, 20, 10],
    [31, 2, 22, 11],
    [55, 5, 19, 10],
    [3, 17, 19, 11],
    [24, 15, 20, 12],
    [46, 15, 17, 12],
    [65, 17, 16, 11],
    [11, 30, 19, 10],
    [32, 29, 21, 12],
    [55, 30, 18, 9],
  ] as const)
    for (let j = 0; j < h; j++)
      for (let i = 0; i < w; i++) {
        const corner = (i < 2 || i > w - 3) && (j === 0 || j === h - 1)
        if (corner) continue
        // Sampled by place in the picture and not within the stone, so a damp patch can run on
        // across a joint. The hash below uses the stone's own corner, giving each stone a single
        // shade.
        const wet = noise(x + i, y + j, 14, 3) > 0.52
        p.put(
          x + i,
          y + j,
          tone(
            'stone',
            (j > h - 3 ? 2.4 : j === 0 || i === 0 ? 5.2 : 4.5 + (hash(x, y) - 0.5) * 0.9) - (wet ? 0.7 : 0),
          ),
        )
      }
  for (const [x, y] of [
    [29, 14],
    [53, 13],
    [22, 28],
    [63, 28],
    [44, 28],
  ] as const)
    for (let k = 0; k < 4; k++) p.put(x + (k & 1), y + 1 - k, tone('leaf', 2 + k * 0.6))
  return p.rim(0.8, 0.96)
}
/** A sluice across a canal, open and shut. `v`: the water runs toward us, so we see the whole board. */
const sluice = (across: 'h' | 'v') =>
  sheet(
    [true, false].map((open) =>
      pic(32, 40, (p) => {
        if (across === 'v') {
          // Shut, the board stands at y = 19 to 35 with iron rods reaching down to it; open, it
          // hangs at 6 to 17 and the rods stick up past the beam. The posts come later and cover
          // its two side edges.
          if (!open) {
            boards(p, 7, 19, 18, 17, 'wood', 3.6, 6, 7)
            for (let x = 7; x < 25; x++) p.put(x, 34, tone('water', 5))
          } else boards(p, 7, 6, 18, 12, 'wood', 3.9, 6, 7)
          for (const x of [3, 24]) board(p, x, 7, 5, 30, 'stone', 3.4, x)
          board(p, 1, 3, 30, 5, 'wood', 4.5, 2)
          for (const x of [11, 19]) p.rect(x, open ? 0 : 6, 2, open ? 7 : 14, tone('iron', 4))
        } else {
          // seen from its end: a post on either bank, the board's upper edge between them
          board(p, 10, 3, 12, 12, 'stone', 3.3, 1)
          // Far post first, board next, near post last, so the near one covers the foot of the
          // shut board at y = 22 to 26.
          board(p, 9, 1, 14, 5, 'stone', 4.8, 2)
          if (open) {
            // hauled up beside the far post, the way is free
            boards(p, 20, 0, 9, 17, 'wood', 4, 5, 3)
            for (const x of [12, 18]) for (let y = 13; y < 24; y++) p.put(x, y, tone('iron', 3))
          } else {
            for (let y = 12; y < 27; y++) {
              for (let k = 0; k < 8; k++)
                p.put(12 + k, y, tone('wood', [2, 5.6, 5, 4.6, 4, 3, 1.4, 0.4][k]! - (y % 6 === 5 ? 1 : 0)))
              for (const x of [9, 10, 22]) if ((y + x) % 3) p.put(x, y, tone('water', x === 22 ? 4 : 5))
            }
          }
          board(p, 10, 25, 12, 13, 'stone', 3.6, 5)
          board(p, 9, 22, 14, 5, 'stone', 5, 6)
        }
      }),
    ),
    2,
  )

/**
 * In both sluice sheets the open cell comes first and the shut one second, so the same cell number
 * means the same state for either direction.
 */
export default job('waterworks', () => ({
  ...spriteOutputs('tiles/building', { well: well() }),
  ...spriteOutputs('tiles/v110', { f_jiegao: sweepWell(), g_gate_h: sluice('h'), g_gate_v: sluice('v') }),
  ...spriteOutputs('tiles/v182', { f_jiegao_apron: wellApron() }),
}))
