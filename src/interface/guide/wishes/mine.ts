import { DATA } from '../../../data'
import { G } from '../../../game'
import { had, type Wish } from './wish'

/** The first floor with a platform to rest on. */
const REST = 5
const deepest = (): number => G.mine.Q().best
/** What the smith is to make: what for, and once it is done, that it waits for the cat. */
function order(id: string, why: string): string | false {
  const asked = G.mine.Q().order[id]
  const { name } = DATA.items[id]!
  if (had(id) || asked === 'done') return false
  if (!asked) return `${why}（${G.build.text(DATA.v117.orders[id]!.need)}）。`
  return G.hooks.dayKey() > asked.day && `${name}打好了，可以去领了，就在秦铁匠铺。`
}

const below: readonly Wish[] = [
  {
    id: 'mine',
    text: () =>
      deepest() < 1 && '旧矿洞的木板撬开了。带上火把、木支护和吃的，再跟猎户岳老三买个火折子，下去看看。',
  },
  {
    id: 'platform',
    text: () =>
      deepest() > 0 && deepest() < REST && `旧矿洞下到第 ${deepest()} 层了。再往下走走，兴许有能歇脚的地方。`,
    from: ['qinxiao', '叔说矿里下五层，有块平的能歇脚。我没下去过，我数过台阶，数到门口……'],
  },
  {
    id: 'lamp',
    text: () => deepest() > 0 && order('oil_lamp', '矿洞里的蝙蝠会扑灭火把。请秦铁匠打一盏油灯'),
  },
  {
    id: 'hoist',
    text: () => {
      const { hoist } = DATA.v117.gate
      return (
        deepest() >= REST &&
        !G.mine.Q().hoist &&
        `在矿洞口装一架辘轳，坐吊篮就能直接下到歇脚台（${G.build.text(hoist)}）。`
      )
    },
  },
  {
    id: 'iron pick',
    text: () =>
      deepest() >= REST &&
      G.inv.has('copper_pick') &&
      order('iron_pick', '铜镐啃不动硬石头。带着它，请秦铁匠换一把铁镐'),
    from: ['qinxiao', '叔看了一眼你的镐，说铜的软。他没说换，我说了，你当是他说的……'],
  },
  {
    id: 'depths',
    text: () => {
      const { floors, seg } = DATA.v117
      const best = deepest()
      if (best < REST) return false
      const next = seg.find(({ from }) => from > best)
      if (next) return `旧矿洞下到第 ${best} 层了。到第 ${next.from} 层，就是${next.name}。`
      return best < floors && `旧矿洞下到第 ${best} 层了，离洞底还有 ${floors - best} 层。`
    },
  },
]
/** All that lies behind the boards; the way there is a commission's matter. */
export const mine: readonly Wish[] = below.map((wish) => ({
  ...wish,
  text: () => G.S.v117.gateOpen && wish.text(),
}))
