import type { Segment } from '../floor/floor.types'
import { bake, type Textures } from './bake'

export type Rect = readonly [x: number, y: number, w: number, h: number]
export interface BakeOrder {
  /** Which floor it is for. */
  n: number
  T: Uint8Array
  seg: Segment
  rect: Rect
}
export interface Baked {
  n: number
  rect: Rect
  pixels: Int32Array<ArrayBuffer>
}

let tex: Textures
/** The main program gathers every file, so only a worker listens. The textures come first, then orders. */
if ('WorkerGlobalScope' in globalThis)
  globalThis.onmessage = ({ data }: MessageEvent<Textures | BakeOrder>) => {
    if (!('rect' in data)) {
      tex = data
      return
    }
    const { n, T, seg, rect } = data
    const pixels = bake(T, seg, tex, ...rect) as Int32Array<ArrayBuffer>
    globalThis.postMessage({ n, rect, pixels } satisfies Baked, { transfer: [pixels.buffer] })
  }
