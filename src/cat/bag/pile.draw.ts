import { MANIFEST } from '../../data'
import { G } from '../../game'

/** Where the firewood icon stands in a pile's picture. */
const BIG = [
  [10, 0],
  [1, 6],
  [15, 6],
] as const
const SMALL = [
  [3, 0],
  [13, 0],
] as const
const W = 40

/** Paints the four piles once, from the firewood icon; until the icons are loaded there are none. */
export function pileSprites(): void {
  const { objects, items } = MANIFEST
  const cell = items.index['wood']
  const icons = G.assets.img[items.sheet]
  if (objects['woodpile'] || !cell || !icons || typeof document === 'undefined') return
  for (const [size, h, spots] of [
    ['', 30, BIG],
    ['_s', 24, SMALL],
  ] as const)
    for (const wet of ['', '_wet']) {
      const key = `woodpile${size}${wet}`
      const cv = document.createElement('canvas')
      cv.width = W
      cv.height = h
      const ctx = cv.getContext('2d')!
      ctx.imageSmoothingEnabled = false
      for (const [x, y] of spots) ctx.drawImage(icons, cell[0], cell[1], 24, 24, x, y, 24, 24)
      if (wet) {
        ctx.globalCompositeOperation = 'source-atop'
        ctx.fillStyle = 'rgba(40,70,96,0.38)'
        ctx.fillRect(0, 0, W, h)
      }
      G.assets.img[`gen:${key}`] = cv
      objects[key] = { body: `gen:${key}`, w: W, h, foot: [20, h - 2] }
    }
}
