/*
 * Leads the player from the blocked road to the town and then through what can be done there. The
 * first list checks the state of the road itself; the second leaves out the question whether the
 * town was reached, because the export at the end wraps each of its texts in that check. A new
 * entry therefore belongs in the list whose gate it needs. Order counts as well, since the caller
 * rotates among the first three open wishes, and later ones wait until earlier ones are done.
 */
import { DATA } from '../../../data'
import { VEHICLES } from '../../../data/vehicles/vehicles'
import { G } from '../../../game'
import { emptyHanded } from '../../../village/quests/flour'
import { beenToTown, day, type Wish } from './wish'

/** Days on which the grain merchant arrives. */
export const arrivals = (): number[] => {
  // Keeps the first day of each run of consecutive days, so a visit of several days counts once.
  const { days } = DATA.v110.merchant
  return days.filter((one) => !days.includes(one - 1))
}
function nextVisit(): string {
  const { merchant } = DATA.v110
  if (G.market.merchantHere()) return '今天就在村口收粮'
  // True only on a merchant day before opening time. Today then still counts as the next visit;
  // after closing, the search starts with tomorrow. With days 5, 6 and 19, early on day 6 gives
  // today, and late on day 6 gives day 19.
  const today = G.market.merchantDay() && G.time.outside() < merchant.open
  const next = merchant.days.find((one) => (today ? one >= G.S.day : one > G.S.day))
  if (next === G.S.day) return '今天来村口收粮'
  // With no day left in this season, the first arrival of the next one is named.
  return next ? `${day(next)}那天在村口收粮` : `下一季${day(arrivals()[0]!)}来村口收粮`
}
/**
 * Until the story flag is set the road is not mentioned, even though it is closed.
 */
const roadShut = (): boolean => !!G.S.flags['storyMill'] && !G.outskirts.opened()
const owns = (): string[] => Object.keys(G.S.v190.veh.own)
/**
 * The highest level among the cats, so one close friend is enough to end the wish below.
 */
const bestFriend = (): number => Math.max(...DATA.v190.cats.map(({ id }) => G.outskirts.catLevel(id)))
/**
 * Sums, over all volumes, the total of pages less those already found.
 */
const missingPages = (): number =>
  DATA.v190.book.vols.reduce((n, { id }) => n + G.outskirtsBook.total(id) - G.outskirtsBook.have(id), 0)

const way: readonly Wish[] = [
  {
    id: 'road',
    text: () =>
      roadShut() &&
      `村东路口横着钱掌柜的粮车。他${nextVisit()}，${emptyHanded() ? '去跟他说一声' : '卖他一点面粉或黄豆'}，路就通了。`,
    from: ['afu', '村东那车粮是钱掌柜的。等他下乡来收粮，卖他一点，车就让开了。'],
  },
  {
    id: 'town',
    text: () => G.outskirts.opened() && !beenToTown() && '村东的路通了。一直往东走，就是云溪郊外。',
    from: ['liuqing', '往东的路通了。我茶棚走不开，你去看看，那边的茶卖几文。'],
  },
]
const there: readonly Wish[] = [
  {
    id: 'cart',
    // Any vehicle ends this wish, not just a cart. Before the bridge is repaired the text asks for
    // that first.
    text: () =>
      !owns().length &&
      (G.village.flag('bridgeFixed')
        ? '找林二木造一辆手推车，就能接郊外委托板上的货。'
        : '林二木会造手推车，能接郊外委托板上的货。先替他把桥板修好。'),
    from: ['linermu', '轮子车好了一对，一尺二。推车的人，还没有。'],
  },
  {
    id: 'granary rats',
    text: () =>
      !G.S.v190.sp.granary.day && '裕丰粮仓闹老鼠。白天从郊外粮仓的门进去，扑着一只，就有一只的赏钱。',
    from: ['xusilang', '裕丰粮仓的老鼠只挑新米，不瞒你说，比我识货。小东家，去会会它们？'],
  },
  {
    id: 'haul',
    // Meant for the first load only: a run under way or a count above zero closes it.
    text: () =>
      G.vehicles.has('cart') &&
      !G.outskirts.haul().count &&
      !G.outskirts.haul().active &&
      '手推车有了。去郊外的委托板接一单货，当天送到就结钱。',
  },
  {
    id: 'wild cats',
    text: () => !G.outskirtsBook.have('maoyou') && '郊外有几只野猫。带上小鱼干，慢慢走过去，兴许肯做朋友。',
    from: ['afu', '小鱼干十六文一条。郊外那几只野猫认这个，走慢些，别一下掏出来。'],
  },
  {
    id: 'roof',
    text: () => !G.S.v190.sp.roof.best && '瓦檐巷有架竹梯，通到屋顶上。不知道上头跑不跑得开。',
    from: ['linermu', '瓦檐巷那架梯子，我做的。十三级。上头的瓦，没量过。'],
  },
  {
    id: 'garden',
    text: () => !G.S.v190.sp.garden.day && '苏府菜园的墙上有个洞，正好钻得过一只猫。里头有条黄狗，得躲着走。',
    from: ['zhoushen', '苏府叫我编过篱笆补墙洞。补了两回，又开了。里头的菜倒好。'],
  },
  {
    id: 'ferry',
    text: () => !G.S.v190.jw.seen.ferry && '南岸码头有渡船，二十文坐到上游渡口。天黑以前，船夫都在。',
    from: ['xiaoman', '我跟你说，南岸码头有船，坐一趟二十文，我攒到七文了，你先坐，回来讲给我听！'],
  },
  {
    id: 'cat friend',
    text: () => bestFriend() < 3 && '野猫肯吃鱼干了。每只每天喂一条，处成好友，它会在窝里给你留东西。',
  },
  {
    id: 'roof run',
    text: () => !G.S.v190.sp.roof.won && '虎子还守着屋顶上那条红线。跑满一分钟，它就服气了。',
  },
  {
    id: 'loft',
    text: () => !G.S.v190.sp.granary.chest && '裕丰粮仓里有架断了两级的梯子。人上不去，猫扑一下，兴许能上。',
  },
  {
    id: 'dog',
    // The field may be absent before the dog was ever fed, which counts as zero.
    text: () => (G.S.v190.sp.garden.dog ?? 0) < 3 && '苏府菜园的老黄也爱吃小鱼干。喂上三条，它就不追了。',
  },
  {
    id: 'faster',
    // Shows once the cat has more than half the price: at a cost of 1000 copper it opens from 501.
    text: () =>
      !G.vehicles.has('mech') &&
      2 * G.S.copper > VEHICLES.mech.cost.copper &&
      `林二木会造机关车，跑得最快。要 ${G.util.money(VEHICLES.mech.cost.copper)}（${G.build.text(VEHICLES.mech.cost.items)}）。`,
  },
  {
    id: 'book',
    text: () => missingPages() > 0 && `《云溪图志》还空着 ${missingPages()} 页。走到哪，记到哪。`,
  },
]
/** The road east, and what there is at its end. */
export const town: readonly Wish[] = [
  ...way,
  ...there.map((wish) => ({ ...wish, text: () => beenToTown() && wish.text() })),
]
