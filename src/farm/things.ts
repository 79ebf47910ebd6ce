/*
 * Maps each interaction kind of the yard to a label and an action. Labels that depend on game
 * state are functions, so they are worked out when asked for, and the panels are likewise looked
 * up on G only at use.
 */
import type { Thing, Things } from '../core/declare'
import { G } from '../game'
import { burnAct, cutBamboo, digMud } from './objects'
import { canThirsty, useWell } from './water-works/wells'

const opens = (panel: () => void) => (): void => {
  G.audio.sfx('open')
  panel()
}
const compostPit = (key: string): Thing => ({
  label: () => G.yardObjects.pitLabel(key),
  use: () => G.yardObjects.pitAct(key),
})

/** What the yard's things offer, by their interaction kind. */
export const THINGS: Things = {
  granary: { label: '粮囤', use: opens(() => G.scrolls.granary()) },
  burn: {
    // The state is the index, so it must stay within 0 to 2: 1 gives 还在烧.
    label: () => ['烧荒堆', '还在烧', '收草木灰'][G.S.farm.burn.st]!,
    use: burnAct,
  },
  mud: { label: (e) => (G.S.farm.mud[e.mudBank ?? 0] === undefined ? '挖河泥' : '河泥挖过了'), use: digMud },
  bamboo: { label: '砍青竹', use: cutBamboo },
  wood: { label: '木工台', use: opens(() => G.scrolls.bench('wood')) },
  bamboo_bench: { label: '篾匠凳', use: opens(() => G.scrolls.bench('bamboo')) },
  jiegao: { label: () => (canThirsty() ? '打水' : '水井'), use: useWell },
  compost1: compostPit('compost1'),
  compost2: compostPit('compost2'),
}
