const SIDE = 64
const KEYS: string[] = new Array(SIDE * SIDE)
/** A tile's key; kept for the yard's tiles, since drawing asks for hundreds of them a frame. */
export const tileKey = (tx: number, ty: number): string =>
  tx >= 0 && ty >= 0 && tx < SIDE && ty < SIDE ? (KEYS[ty * SIDE + tx] ??= `${tx},${ty}`) : `${tx},${ty}`

export const tileOf = (key: string): [tx: number, ty: number] => {
  const comma = key.indexOf(',')
  return [Number(key.slice(0, comma)), Number(key.slice(comma + 1))]
}

let changes = 0
/** Says that tiles have changed and must show it on the next frame, also far from the cat. */
export const tilesChanged = (): void => void changes++
/** How often that was said. */
export const tileChanges = (): number => changes
