import { house } from '../../../../src/data/maps/house'
import { job } from '../../kit/job'
import { hash } from '../../kit/noise'
import { board, lattice, plaster } from '../../kit/joinery'
import { type Picture, stamp, tone } from '../../kit/picture'
import { plankFloor } from './floor'

/** Windows and posts leave room for what the cat hangs up: a blind, a scroll, a lantern, couplets at a window's sides. */
const WINDOWS = [48, 192]
const POSTS = [0, 34, 94, 178, 238, 298]

/** A hanging scroll: bamboo in ink, and a red seal. */
function scroll(p: Picture, x: number, y: number) {
  for (let k = 0; k < 8; k++) p.put(x + 4 + k * 1.5, y + Math.abs(4 - k) - 1, tone('dark', 1))
  p.rect(x, y + 3, 20, 31, tone('blue', 4))
  p.rect(x, y + 3, 20, 1, tone('blue', 5))
  p.rect(x + 2, y + 7, 16, 23, tone('plaster', 5))
  for (const rod of [y + 2, y + 33]) board(p, x - 2, rod, 24, 3, 'wood', 3, 4)
  stamp(
    p,
    x + 3,
    y + 8,
    '....aa...bb../....aa..bbb../....aa.bb.b../....ccbb...../....aa......./..b.aa..bb.../.bbbaa.bbbb../.b.baabb..b../....cc......./.bb.aa......./bbbbaa......./b..baa.bb..../....aabbbb.../....cc...b.../....aa......./.b..aa....rr./bbb.aa....rr./b.bbaa......./....cc......./....aa.......',
    { a: tone('ink', 3), b: tone('ink', 1), c: tone('ink', 4), r: tone('red', 3) },
  )
  for (let k = 0; k < 32; k++) p.mul(x + 20, y + 5 + k, 0.8)
}

/** A room: boards on the floor, a panelled wall (X) above it, shade below the wall and soft window light. */
function paintRoom(grid: string[]): Picture {
  const w = grid[0]!.length * 32,
    h = grid.length * 32,
    wall = grid.findIndex((r) => r.includes('I')) * 32
  const p = plankFloor(w, h, wall)
  plaster(p, 0, 0, w, wall, 7)
  for (const x of POSTS) board(p, x - 4, 8, 8, wall - 8, 'dark', 3.2, x)
  board(p, 0, 0, w, 9, 'dark', 3.4, 2)
  board(p, 0, wall - 18, w, 4, 'wood', 4, 3)
  for (let x = 0; x < w; x += 10) board(p, x, wall - 14, 10, 11, 'wood', 2.9 + hash(x, 1) * 0.6, x)
  board(p, 0, wall - 4, w, 4, 'dark', 2.2, 5)
  for (const x of WINDOWS) lattice(p, x, 17, 32, 20)
  scroll(p, 110, 12)
  // the beam's shade: deep at first, then thin
  for (let y = 9; y < 13; y++) for (let x = 0; x < w; x++) p.blend(x, y, [96, 66, 78], y < 11 ? 0.42 : 0.18)
  // window light on the floor: two slanted patches, one step only
  for (const x0 of WINDOWS.map((x) => x + 12))
    for (let y = wall + 16; y < wall + 58; y++)
      for (let x = 0; x < 34; x++) {
        const X = x0 + x + ((y - wall) >> 1),
          i = (y * w + X) * 4
        if (x % 11 < 9 && (y - wall) % 14 < 12 && X < w) {
          p.px[i]! *= 1.1
          p.px[i + 1]! *= 1.08
          p.px[i + 2]! *= 1.02
        }
      }
  // the doorway in the bottom wall
  const mid = w / 2
  board(p, mid - 34, h - 6, 68, 6, 'stone', 4, 8)
  board(p, 0, h - 5, mid - 34, 5, 'dark', 2, 9)
  board(p, mid + 34, h - 5, w - mid - 34, 5, 'dark', 2, 9)
  for (let y = h - 22; y < h - 7; y++)
    for (let x = mid - 26; x < mid + 26; x++)
      p.put(
        x,
        y,
        tone('straw', (y === h - 22 || y === h - 8 ? 1.6 : 2.8) + (((x >> 1) + (y >> 1)) % 2) * 0.7),
      )
  return p
}

export default job('house ground', () => ({ 'maps/house_ground.webp': paintRoom(house.types) }))
