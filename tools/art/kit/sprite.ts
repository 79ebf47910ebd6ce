import type { Picture } from './picture'
/** A thing that stands in a map. */
export interface Sprite {
  w: number
  h: number
  /** The point that stands on the ground, from the picture's upper left. */
  foot: [number, number]
  body: Picture
  /** Drawn over `body` (roof, crown) and faded while the cat is behind it. */
  top?: Picture
  /** Lamps, from the foot point. */
  light?: [number, number][]
  /** Lies on the ground: no shadow, always below the cat. */
  flat?: boolean
  /** Cells side by side in `body`; `w` is one cell. */
  frames?: number
  /** What touches the ground, from the foot point: decides the shadow in previews. */
  base?: [number, number, number, number]
}
