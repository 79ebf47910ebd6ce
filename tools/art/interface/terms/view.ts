/** What makes one of the 24 views, and the light and land they share. */
import type { Icon } from '../../kit/icon'
import type { RampName } from '../../kit/palette'
export const W = 80,
  H = 64
export type Fall = 'rain' | 'drizzle' | 'snow' | 'blizzard' | 'petals' | 'leaves'
export interface View {
  /** Top to horizon. */
  sky: string
  hills: readonly [RampName, number]
  ground: readonly [RampName, number]
  horizon?: number
  /** Sun or moon: place, radius, and its colours from rim to middle. */
  light?: readonly [x: number, y: number, radius: number, colours: string]
  /** Snow lies on this share of the ground. */
  snow?: number
  fall?: Fall
  things: (i: Icon) => void
}

export const MORNING = 'a9cbc8 c4dccb e2e8cf f6ebcd',
  NOON = '86bcd0 a3cdd2 c6dfd4 e6ecd2',
  GOLD = '9fc0c0 cfd3b4 f0dca8 fbd79a',
  GREY = '8d9fae a9b6ba c5cbc5 dcd9c9',
  COLD = 'a5b8c6 c0ced3 d9dfdb eeece0',
  NIGHT = '26304f 324568 456086 6a87a0'

export const SPRING = { hills: ['pine', 3], ground: ['grass', 3] } as const,
  SUMMER = { hills: ['leaf', 3], ground: ['grass', 2] } as const,
  AUTUMN = { hills: ['bark', 4], ground: ['straw', 2] } as const,
  WINTER = { hills: ['tile', 5], ground: ['bark', 4] } as const
