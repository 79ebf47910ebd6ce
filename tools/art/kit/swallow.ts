import { disc } from './joinery'
import type { RampName } from './palette'
import { type Picture, tone } from './picture'

/** A kite of paper and bamboo, 48 wide: a swallow with sickle wings and a forked tail. `y` is that of its beak's root. */
export function swallow(
  p: Picture,
  y: number,
  sway = 0,
  { wing, bar, ink, belly }: Record<'wing' | 'bar' | 'ink' | 'belly', RampName> = {
    ...{ wing: 'red', bar: 'gold', ink: 'ink', belly: 'rice' },
  },
) {
  for (const side of [-1, 1]) {
    for (let i = 0; i < 22; i++) {
      const top = y + 3 - Math.round(Math.sin((i / 21) * 2.4) * 6) + side * sway,
        deep = Math.round(9 * Math.cos((i / 22) * 1.5) ** 0.7) + 1
      for (let k = 0; k < deep; k++)
        p.put(
          24 + side * i - (side < 0 ? 1 : 0),
          top + k,
          i > 16 || k > deep - 3
            ? tone(ink, k ? 1 : 2)
            : i > 6 && i < 10 && k > 1
              ? tone(bar, 4)
              : tone(wing, k ? 3 : 4),
        )
    }
    // the fork of the tail
    for (let k = 0; k < 11; k++)
      for (let q = 0; q < 4 - (k >> 2); q++)
        p.put(23.5 + side * (1 + k * 0.95 + q) + sway * (k / 9), y + 15 + k, tone(ink, q ? 1 : 2))
  }
  disc(p, 24, y + 9, 3.4, 8, belly, (u) => 4.6 - u)
  for (const k of [0, 3, 6]) p.rect(23, y + 8 + k, 2, 1, tone('red', 3))
  disc(p, 24, y + 1.5, 3.2, 3.4, ink, () => 1)
  p.rect(23, y - 2, 2, 2, tone('gold', 4))
}
