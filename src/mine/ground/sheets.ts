/** The painted ground of the floor, in pieces, so that a dug tile touches little. Another thread does the painting. */
import type { Ctx } from '../../core/core.types'
import { wait } from '../../core/time/fade'
import { MANIFEST } from '../../data'
import type { TextureName } from '../../data/mine/pictures'
import { G } from '../../game'
import { free, readPixels, surface } from '../../world/ground/surfaces'
import { H, W } from '../floor/floor.types'
import type { Texture, Textures } from './bake'
import type { Baked, BakeOrder, Rect } from './ground.worker'
import { TILE } from './shape'
import { drawVeins } from './veins'

const PIECE = 256
const [WIDE, HIGH] = [W * TILE, H * TILE]

interface Piece {
  x: number
  y: number
  cv: HTMLCanvasElement
  ctx: Ctx
}
let pieces: Piece[] = []
let worker: Worker | undefined
/** Counts the floors, so that late work for another one is dropped. */
let floor = 0
let waiting = 0
let settled: (() => void) | undefined

function textures(): Textures | undefined {
  const { img } = G.assets
  const { faces, tex } = MANIFEST.v117
  if ([faces.src, ...Object.values(tex)].some((path) => !img[path])) return undefined
  const px = (path: string): Texture => new Int32Array(readPixels(img[path]!).buffer)
  const of = (name: TextureName): Texture => px(tex[name])
  const all = (name: 'floor' | 'wall' | 'scree'): Texture[] =>
    ([1, 2, 3, 4] as const).map((depth) => of(`${name}${depth}`))
  const hard = of('hard3')
  return {
    ...{ floor: all('floor'), wall: all('wall'), scree: all('scree') },
    ...{ dirt: of('dirt'), plank: of('plank'), hard: [hard, hard, hard, of('hard4')] },
    ...{ river: of('river'), water: of('water'), spring: of('spring') },
    ...{ faces: px(faces.src), faceW: faces.w, faceH: faces.h },
  }
}

function show({ n, rect, pixels }: Baked): void {
  if (n !== floor) return
  const [x, y, w, h] = rect
  const image = new ImageData(new Uint8ClampedArray(pixels.buffer), w, h)
  const { T, V, spr } = G.mine
  for (const piece of pieces) {
    if (x >= piece.x + PIECE || y >= piece.y + PIECE || x + w <= piece.x || y + h <= piece.y) continue
    const { ctx } = piece
    ctx.putImageData(image, x - piece.x, y - piece.y)
    ctx.save()
    ctx.translate(-piece.x, -piece.y)
    ctx.beginPath()
    ctx.rect(x, y, w, h)
    ctx.clip()
    drawVeins(ctx, T, V, (ore, grade) => spr(`vein_${ore}_${grade}`), rect)
    ctx.restore()
  }
  if (--waiting <= 0) settled?.()
}

/** Has part of the ground painted anew, in px. */
export function order(rect: Rect): void {
  if (!worker) return
  waiting++
  worker.postMessage({ n: floor, T: G.mine.T, seg: G.mine.segIdx(), rect } satisfies BakeOrder)
}

/** The next floor begins with a fresh thread; nobody waits for this one any more. */
function stop(): void {
  worker?.terminate()
  worker = undefined
  waiting = 0
  settled?.()
}

/** Ms until the thread's script is asked for again after a broken line. */
const AGAIN = 2000

function open(textures: Textures): Worker {
  const thread = new Worker(new URL('./ground.worker.ts', import.meta.url), { type: 'module' })
  thread.onmessage = ({ data }: MessageEvent<Baked>) => show(data)
  thread.onerror = ({ message }) => {
    stop()
    // only a script that has come can say what went wrong in it
    if (message) console.error('ground of the mine', message)
    else paintAfter(wait(AGAIN))
  }
  thread.postMessage(textures)
  return thread
}
function paint(): void {
  if (!worker) {
    const tex = textures()
    if (tex) worker = open(tex)
  }
  for (const { x, y, cv } of pieces) order([x, y, cv.width, cv.height])
}
/** Paints the whole floor once more, unless the cat has left it by then. */
function paintAfter(something: Promise<void>): void {
  const here = floor
  void something.then(() => {
    if (here === floor) paint()
  })
}

/** Begins a floor. What the dark didn't wait for, textures as well as veins, is painted when it comes. */
export function begin(): void {
  floor++
  waiting = 0
  if (!pieces.length)
    for (let y = 0; y < HIGH; y += PIECE)
      for (let x = 0; x < WIDE; x += PIECE) {
        const [cv, ctx] = surface(PIECE, Math.min(PIECE, HIGH - y))
        pieces.push({ x, y, cv, ctx })
      }
  paint()
  const pictures = G.assets.of('mine')
  if (pictures.some((path) => !G.assets.img[path])) paintAfter(G.assets.load(pictures))
}
/** Settles when all that was ordered is painted. */
export const painted = (): Promise<void> =>
  new Promise((done) => {
    settled = done
    if (waiting <= 0 || !worker) done()
  })
export function end(): void {
  floor++
  stop()
  for (const { cv } of pieces) free(cv)
  pieces = []
}

export function drawSheets(ctx: Ctx, cx: number, cy: number, vw: number, vh: number): void {
  for (const { x, y, cv } of pieces)
    if (x < cx + vw && y < cy + vh && x + PIECE > cx && y + PIECE > cy) ctx.drawImage(cv, x, y)
}
/** The whole floor as one picture, for the large map. */
export function wholeFloor(): HTMLCanvasElement {
  const [cv, ctx] = surface(WIDE, HIGH)
  drawSheets(ctx, 0, 0, WIDE, HIGH)
  return cv
}
