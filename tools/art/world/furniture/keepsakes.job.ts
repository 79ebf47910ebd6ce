/** What hidden places hold for the cabin: old, worn, and each with a story. */
import { job, spriteOutputs } from '../../kit/job'
import { board, disc, drum } from '../../kit/joinery'
import { pic, stamp, tone } from '../../kit/picture'
import { sheet } from '../../kit/sheet'
import { flames } from '../../kit/flames'

/** Copper bells one below the other; the draught moves their paper strips. */
const chimes = () =>
  sheet(
    [0, 1].map((sway) =>
      pic(16, 48, (p) => {
        board(p, 3, 1, 10, 2, 'wood', 3)
        for (let y = 3; y < 40; y++) p.put(8, y, tone('straw', 2))
        for (const [x, y] of [
          [5, 6],
          [9, 17],
          [5, 28],
        ] as const) {
          for (let j = 0; j < 7; j++) {
            const half = j < 2 ? 1 : j < 5 ? 2 : 3
            for (let i = -half; i < half; i++)
              p.put(x + 1 + i, y + j, tone('gold', j === 6 ? 1.2 : 3.4 - i * 0.6))
          }
          p.rect(x + sway, y + 8, 2, 3, tone('blue', 3))
        }
        p.rect(7 + sway, 40, 2, 6, tone('red', 3))
      }),
    ),
    2,
  )
const carving = () => {
  const p = pic(24, 24, (p) => {
    disc(p, 12, 16.5, 6.6, 6, 'wood', (u, v) => 4.2 - u - v * 0.9)
    for (const [x, d] of [
      [6, 1],
      [17, -1],
    ] as const)
      for (let k = 0; k < 5; k++) p.rect(d > 0 ? x : x - k, 2 + k, 1 + k, 1, tone('wood', 4 - k * 0.2))
    disc(p, 12, 9, 6.4, 5, 'wood', (u, v) => 4.8 - u - v * 0.8)
    board(p, 4, 20, 16, 3, 'dark', 3)
  })
  stamp(p, 8, 8, 'a.....a/...b...', { a: tone('wood', 0), b: tone('wood', 1) })
  p.rect(11, 15, 1, 5, tone('wood', 2))
  return p
}
const dovecote = () =>
  pic(40, 48, (p) => {
    for (const x of [8, 29]) board(p, x, 38, 3, 9, 'bamboo', 2.4, x)
    for (let y = 14; y < 40; y++)
      for (let x = 6; x < 34; x++)
        p.put(x, y, tone('straw', 3.8 - (x - 6) / 16 - (((x >> 1) + (y >> 1)) % 2) * 0.9))
    disc(p, 18, 27, 7, 8, 'ink', () => 0.6)
    board(p, 11, 35, 14, 2, 'wood', 4)
    // the little door stands open
    for (let y = 21; y < 35; y++) for (let x = 26; x < 32; x++) p.put(x, y, tone('bamboo', x % 2 ? 4 : 2.4))
    for (let y = 2; y < 16; y++) {
      const half = 3 + (y - 2) * 1.25
      for (let x = Math.round(20 - half); x < 20 + half; x++)
        p.put(x, y, tone('bamboo', (y % 4 === 1 ? 1.6 : 3.6) - (x - 20) / 22))
    }
    board(p, 5, 38, 30, 2, 'wood', 3)
  })
/** A paper swallow, yellowed, with a patch. */
const kite = () =>
  pic(48, 40, (p) => {
    for (const d of [-1, 1])
      for (let i = 0; i < 22; i++) {
        const top = 12 - Math.round(Math.sin((i / 22) * 2.2) * 8)
        const deep = Math.round(12 * (1 - i / 24))
        for (let j = 0; j < deep; j++)
          p.put(
            d > 0 ? 24 + i : 23 - i,
            top + j,
            j < 3 || i % 7 === 6 ? tone('ink', 2) : tone('straw', 4.4 - (d > 0 ? 0.7 : 0) - j * 0.05),
          )
        if (i < 15)
          for (let k = 0; k < 4; k++)
            p.put(
              Math.round(23.5 + d * (1 + i * 0.6)) - (k >> 1),
              23 + i,
              tone(k ? 'ink' : 'straw', k ? 2 : 4),
            )
      }
    disc(p, 24, 17, 4.6, 9, 'straw', (u, v) => 4.6 - u - v * 0.4)
    disc(p, 24, 8, 4.4, 4, 'ink', (u) => 2.4 - u * 0.6)
    p.rect(21, 7, 2, 2, tone('rice', 4)).rect(25, 7, 2, 2, tone('rice', 4))
    p.rect(22, 15, 4, 4, tone('red', 3))
  })
const nest = () =>
  pic(48, 32, (p) => {
    const weave = (u: number, v: number): number =>
      3.6 - u * 0.8 - ((Math.floor(u * 12 + 30) + Math.floor(v * 4)) % 2) * 1.1
    drum(p, 24, 14, 22, 8, 9, 'straw', weave)
    disc(p, 24, 14, 22, 9, 'straw', (u, v) => 4.4 - u * 0.5 - (Math.floor(Math.atan2(v, u) * 9) & 1) * 0.8)
    disc(p, 25, 14, 16, 5.6, 'earth', (u, v) => 1.4 + v * 1.2 + u * 0.4)
    disc(p, 22, 16, 9, 2.6, 'cream', (u) => 2.4 - u * 0.6)
    for (const [x, y] of [
      [3, 11],
      [43, 20],
      [9, 25],
    ] as const)
      p.rect(x, y, 3, 1, tone('straw', 5))
  })
const lamp = () =>
  sheet(
    [0, 1].map((t) => {
      const p = pic(16, 40, (p) => {
        disc(p, 8, 36, 6, 2.6, 'iron', (u, v) => 2.6 - u - v)
        board(p, 7, 18, 3, 18, 'iron', 2)
        drum(p, 8, 16, 6, 1.8, 3, 'gold', (u) => 1.8 - u)
        disc(p, 8, 16, 6, 2, 'gold', (u) => 3 - u)
      })
      flames(p, 5, 15, 6, 9, t * 0.5)
      return p
    }),
    2,
  )

export default job('keepsake furniture', () =>
  spriteOutputs('v190/home', {
    furn_chime_string: chimes(),
    furn_cat_carving: carving(),
    furn_dovecote: dovecote(),
    furn_old_kite: kite(),
    furn_old_nest: nest(),
    furn_roof_lamp: lamp(),
  }),
)
