/** What lives and moves on the river: a drake, and water thrown up by a paw. */
import { hash } from '../../kit/noise'
import { job } from '../../kit/job'
import { Picture, stamp, tone } from '../../kit/picture'
import { sheet } from '../../kit/sheet'

const KEY = {
  g: tone('leaf', 1),
  G: tone('leaf', 3),
  h: tone('leaf', 5),
  e: tone('dark', 0),
  y: tone('gold', 4),
  o: tone('orange', 3),
  c: tone('cream', 5),
  b: tone('wood', 2),
  B: tone('wood', 3),
  s: tone('cream', 3),
  S: tone('cream', 4),
  m: tone('cream', 2),
  d: tone('dark', 1),
  k: tone('iron', 1),
  v: tone('water', 5),
}
const HEAD =
  '.............gGGg/............gGhGGg/............gGGeGyy/............gGGGGoo/.............gGGg/.............cccc'
const BODY =
  '.kk..........bBBb/kkSS..sSSSSSSbBBBb/.kSSSSSSsssSSsBBBb/..mSSSSmmmsSSSsBb/...dmmmmmmmmmmmd/....vddddddddv'
const TUCKED =
  '............gGGg/...........gGhGGg/...........gGGeGyy/...........gGGGGoo/............gGGg/............cccc'
/** It swims to the right: the neck nods, and the ring it draws on the water opens. */
const drake = () =>
  sheet(
    [0, 1, 2, 3].map((i) => {
      const p = new Picture(24, 28),
        low = i % 2
      stamp(p, 1, 9 + low, i === 1 || i === 2 ? TUCKED : HEAD, KEY)
      stamp(p, 1, 15 + low, BODY, KEY)
      for (const side of [0, 1]) {
        const x = side ? 17 + (i >> 1) : 4 - i
        p.rect(Math.max(0, x), 21 + low, 4, 1, KEY.v)
      }
      return p
    }),
    4,
  )

/** Drops fly up and out, fall back, and leave a ring. */
const splash = () =>
  sheet(
    [0, 1, 2, 3].map((i) => {
      const p = new Picture(32, 32),
        light = tone('water', 6),
        pale = tone('cream', 5)
      // the ring runs out in broken arcs
      const r = 4 + i * 3.4
      for (let a = 0; a < 6.28; a += 0.07)
        if (Math.sin(a * 3 + 1) > i * 0.45 - 1.1)
          p.put(
            Math.round(16 + Math.cos(a) * r),
            Math.round(25 + Math.sin(a) * r * 0.42),
            i < 2 ? pale : light,
            255 - i * 40,
          )
      // a ragged crown first, drops afterwards
      for (let k = 0; k < 13; k++) {
        const way = (hash(k, 1, 41) - 0.5) * 2,
          force = 9 + hash(k, 2, 41) * 12,
          t = (i + 0.8) / 4.4,
          x = Math.round(16 + way * (3 + t * 13)),
          y = Math.round(24 - force * 4 * t * (1 - t))
        if (i === 0) p.rect(x, y, 2, 24 - y, k & 1 ? light : pale)
        else if (i === 1) p.rect(x, y, 2, 2 + (k % 3), k & 1 ? light : pale)
        else if (k % i) p.rect(x, y, k & 1 ? 2 : 1, 2, k & 1 ? light : pale)
      }
      return p
    }),
    4,
  )

export default job('town river', () => ({ 'v222/duck.png': drake(), 'v222/splash.png': splash() }))
