import { G } from '../../game'

const LEAST = -20

/** The village speaks better or worse of the cat. */
export function regard(n: number, why: string): void {
  const { v115 } = G.S
  v115.fame = Math.max(LEAST, v115.fame + n)
  G.ui.toast(`乡里声望 ${n > 0 ? '+' : ''}${n}（${why}）`, 2.4)
}
