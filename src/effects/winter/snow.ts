import { WINTER } from '../../data/seasons'
import { G } from '../../game'

export const isWinter = (): boolean => G.S?.season === WINTER
/** How deep the snow lies, 0 to 1; what is left of it in spring doesn't show. */
export const snowDepth = (): number => (isWinter() ? (G.S.v114?.snow ?? 0) : 0)
