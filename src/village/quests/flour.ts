import { owns } from '../../cat/bag/owned'
import { DATA } from '../../data'
import { G } from '../../game'
import { carried } from '../trade/market/merchant'

/** The mill's first three bags are all the flour there ever is: whether one is still to be had, or lies anywhere. */
export const flourLeft = (): boolean => !G.village.q('mill')?.done || owns('flour')
/** Nothing for the grain merchant, and no more flour to fetch: the road to the town must not hang on that. */
export const emptyHanded = (): boolean => !flourLeft() && !DATA.v110.merchant.buys.some(carried)
