import { installer } from '../../core/units'
import { G } from '../../game'
import { free, surface } from '../../world/ground/surfaces'
import { eachStep, onMountain } from '../module'

/** Side of a block in tiles: as much as the full map uncovers at once. */
const BLOCK = 4
const COLS = 80 / BLOCK
const ROWS = 60 / BLOCK
/** Blocks seen to each side of the cat. */
const SEES = { x: 3, y: 2 }

const PEAKS = 'assets/ui/ink/mountains.webp'
/** Where the peaks stand and how wide, as shares of the map. */
const RANGES = [
  [0.04, 0.08, 0.5],
  [0.5, 0.02, 0.42],
  [0.28, 0.36, 0.46],
  [0.66, 0.5, 0.34],
  [-0.04, 0.62, 0.36],
] as const

const seen = (): string => {
  const text = G.S.v116.fog['houshan']
  return typeof text === 'string' && text.length === COLS * ROWS ? text : '0'.repeat(COLS * ROWS)
}

function look(): void {
  const bx = Math.floor(G.player.x / 32 / BLOCK)
  const by = Math.floor(G.player.y / 32 / BLOCK)
  const old = seen()
  let now = old
  for (let y = Math.max(0, by - SEES.y); y <= Math.min(ROWS - 1, by + SEES.y); y++) {
    const from = y * COLS + Math.max(0, bx - SEES.x)
    const to = y * COLS + Math.min(COLS, bx + SEES.x + 1)
    if (to > from && now.slice(from, to).includes('0'))
      now = now.slice(0, from) + '1'.repeat(to - from) + now.slice(to)
  }
  if (now !== old) G.S.v116.fog['houshan'] = now
}

function cloud(side: number): HTMLCanvasElement {
  const [cv, ctx] = surface(2 * side, 2 * side)
  const puff = ctx.createRadialGradient(side, side, 0.66 * side, side, side, 0.95 * side)
  puff.addColorStop(0, '#000')
  puff.addColorStop(1, 'transparent')
  ctx.fillStyle = puff
  ctx.fillRect(0, 0, 2 * side, 2 * side)
  return cv
}

/** A range of peaks in pale ink, its foot and both ends lost in the paper. */
function range(): HTMLCanvasElement | undefined {
  const peaks = G.assets.img[PEAKS]
  if (!peaks) return
  const [cv, ctx] = surface(peaks.width, peaks.height)
  ctx.drawImage(peaks, 0, 0)
  ctx.globalCompositeOperation = 'destination-in'
  for (const [x, y, stops] of [
    [0, cv.height, [0.55, 1]],
    [cv.width, 0, [0.8, 1]],
    [-cv.width, 0, [0.8, 1]],
  ] as const) {
    const fade = ctx.createLinearGradient(x < 0 ? cv.width : 0, 0, Math.max(0, x), y)
    fade.addColorStop(stops[0], '#000')
    fade.addColorStop(stops[1], 'transparent')
    ctx.fillStyle = fade
    ctx.fillRect(0, 0, cv.width, cv.height)
  }
  return cv
}

/** What the cat hasn't seen yet is still bare paper, with a few peaks in pale ink. */
function cover(): void {
  const { base, k } = G.bigmap
  const ctx = base?.getContext('2d')
  if (!ctx) return
  const side = BLOCK * 32 * k
  const puff = cloud(Math.round(side))
  const [paper, c] = surface(base!.width, base!.height)
  for (const [i, block] of [...seen()].entries())
    if (block === '0')
      c.drawImage(puff, ((i % COLS) - 0.5) * side, (Math.floor(i / COLS) - 0.5) * side, 2 * side, 2 * side)
  c.globalCompositeOperation = 'source-atop'
  c.fillStyle = '#e9e0c8'
  c.fillRect(0, 0, paper.width, paper.height)
  const peaks = range()
  if (peaks) {
    c.globalAlpha = 0.35
    for (const [x, y, size] of RANGES) {
      const w = size * paper.width
      c.drawImage(peaks, x * paper.width, y * paper.height, w, (w * peaks.height) / peaks.width)
    }
    free(peaks)
  }
  ctx.setTransform(1, 0, 0, 1, 0, 0)
  ctx.drawImage(paper, 0, 0)
  free(paper)
  free(puff)
}

export const installers = [
  installer(
    'v116_mtn',
    (u) => {
      eachStep(u, 'what was seen', look)
      u.extend('bigmap', 'build', (prev) => () => {
        prev()
        if (onMountain()) cover()
      })
    },
    9,
  ),
]
