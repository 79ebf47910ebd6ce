import { G } from '../../game'

/** What 周婶 wants before she teaches: shoots of spring or winter. */
const SHOOTS = ['bamboo_shoot', 'winter_shoot'] as const
export const SHOOTS_NEEDED = 3
export const shoots = (): number => SHOOTS.reduce((n, id) => n + G.inv.count(id), 0)
export function takeShoots(): void {
  let left = SHOOTS_NEEDED
  for (const id of SHOOTS) {
    const part = Math.min(left, G.inv.count(id))
    if (part) G.inv.takeId(id, part)
    left -= part
  }
}
