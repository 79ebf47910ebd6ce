/*
 * Remembers which blocks of the mountain the cat has been near and hides the rest of the full map
 * under clouds. The memory is a string in the save, one character per block, row after row, with 1
 * for seen. `look` adds to it as the cat moves, and `cover` reads it whenever the map is built.
 */
import { installer } from '../core/units'
import { G } from '../game'
import { surface } from '../world/ground/surfaces'
import { eachStep, onMountain } from './module'

/** Side of a block in tiles: as much as the full map uncovers at once. */
const BLOCK = 4
const COLS = 80 / BLOCK
const ROWS = 60 / BLOCK
/** Blocks seen to each side of the cat. */
const SEES = { x: 3, y: 2 }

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
    // `to` is exclusive, hence the limit `COLS`. Without it the marks would run on into the next
    // row's blocks.
    const to = y * COLS + Math.min(COLS, bx + SEES.x + 1)
    if (to > from && now.slice(from, to).includes('0'))
      now = now.slice(0, from) + '1'.repeat(to - from) + now.slice(to)
  }
  if (now !== old) G.S.v116.fog['houshan'] = now
}

function cloud(side: number): HTMLCanvasElement {
  const [cv, ctx] = surface(2 * side, 2 * side)
  const paper = (alpha: number): string => `rgba(233,224,200,${alpha})`
  const puff = ctx.createRadialGradient(side, side, 0, side, side, 0.95 * side)
  puff.addColorStop(0, paper(0.97))
  puff.addColorStop(0.7, paper(0.9))
  puff.addColorStop(1, paper(0))
  ctx.fillStyle = puff
  ctx.fillRect(0, 0, 2 * side, 2 * side)
  return cv
}

/** Clouds over what the cat hasn't seen yet. */
function cover(): void {
  const { base, k } = G.bigmap
  const ctx = base?.getContext('2d')
  if (!ctx) return
  const side = BLOCK * 32 * k
  const puff = cloud(Math.round(side))
  ctx.setTransform(1, 0, 0, 1, 0, 0)
  // `side` already contains `k`, so the transform is reset above. A cloud is two blocks wide and
  // starts half a block early, which centres it and makes neighbours overlap without gaps.
  for (const [i, block] of [...seen()].entries())
    if (block === '0')
      ctx.drawImage(puff, ((i % COLS) - 0.5) * side, (Math.floor(i / COLS) - 0.5) * side, 2 * side, 2 * side)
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
