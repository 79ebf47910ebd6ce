import type { MapDef } from '../../data/types'

/** Steps from every cell to the nearest chosen one, by four neighbours; 99 where none is reached. */
export function steps(w: number, h: number, chosen: (x: number, y: number) => boolean): Uint8Array {
  const far = new Uint8Array(w * h).fill(99)
  const queue = new Int32Array(w * h)
  let end = 0
  for (let y = 0; y < h; y++)
    for (let x = 0; x < w; x++)
      if (chosen(x, y)) {
        far[y * w + x] = 0
        queue[end++] = y * w + x
      }
  for (let i = 0; i < end; i++) {
    const at = queue[i]!
    const next = far[at]! + 1
    if (next >= 99) break
    const x = at % w
    const reach = (to: number): void => {
      if (far[to] !== 99) return
      far[to] = next
      queue[end++] = to
    }
    if (x > 0) reach(at - 1)
    if (x < w - 1) reach(at + 1)
    if (at >= w) reach(at - w)
    if (at < w * (h - 1)) reach(at + w)
  }
  return far
}

/** The terrain letters of a map, asked by world pixels. */
export class Letters {
  constructor(readonly map: Pick<MapDef, 'w' | 'h' | 'types'>) {}

  tile(tx: number, ty: number): string {
    return this.map.types[ty]?.[tx] ?? 'F'
  }
  at(px: number, py: number): string {
    return this.tile(Math.floor(px / 32), Math.floor(py / 32))
  }
  /** How many tiles a point is from the nearest tile with one of the letters. */
  distance(letters: string): (px: number, py: number) => number {
    const { w, h } = this.map
    const far = steps(w, h, (x, y) => letters.includes(this.tile(x, y)))
    const clamp = (v: number, top: number): number => Math.min(top, Math.max(0, Math.floor(v / 32)))
    return (px, py) => far[clamp(py, h - 1) * w + clamp(px, w - 1)]!
  }
}
