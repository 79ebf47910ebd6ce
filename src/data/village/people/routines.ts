import type { Point } from '../../types'
import type { VillagerId } from './villagers'

declare module '../../types' {
  interface RiskTables {
    /** Every villager's day. The order decides the lanes in which they walk and their places at a festival. */
    routines: Record<string, Routine>
    /** What a day changes, applied in this order. */
    variants: readonly DayVariant[]
  }
}
/** Rows 0 to 2 of the villager's sheet of work, standing about, or strolling near the place. */
export type Doing = 'a0' | 'a1' | 'a2' | 'idle' | 'wander'
/** What a villager's work leaves to be seen; see the scene's state objects. */
export interface SceneState {
  teastove: 'fire' | 'off'
  teacups: 'empty' | 'half' | 'full'
  jars: 'full' | 'half' | 'low'
  herbbed: 'empty' | 'half' | 'full'
  cloth: 'zero' | 'one' | 'two' | 'three'
  shelf: 'full' | 'missing'
  anvil: 'empty' | 'hot' | 'finished'
  flour: null | 'mouth' | 'bags'
  planks: 'rough' | 'planed'
  baskets: 'empty' | 'full'
  desk: 'closed' | 'open'
  judge: null | 'grain'
  /** 柳青 has brought tea to the mill. */
  millTea: boolean
  millice: boolean
}
export interface Task {
  /** Hours after the villager came out. */
  t: number
  at: Point
  do: Doing
  face?: 'L' | 'R'
  /** Carried on the way, and held while standing about. */
  prop?: Prop
  /** From then on. */
  set?: Partial<SceneState>
  /** The thing that the picture of the work already shows. */
  hide?: 'v_table' | 's_anvil' | 's_quench' | 's_bellows' | 'v_sawhorse'
  /** A word about the work in hand. */
  say?: string
}
interface Routine {
  /** Hours after sunrise and after sunset. */
  wake: number
  end: number
  tasks: readonly Task[]
}
interface DayVariant {
  rain?: true
  fair?: true
  /** Indexes of solar terms. */
  terms?: readonly number[]
  season?: number
  villager: string
  /** Takes the place of the task that begins at the same time, or joins the others. */
  task?: Task
  /** Takes the place of the day's first remark. */
  say?: string
}

/** Things in hand, in the order of their sheet's rows. */
export const PROPS = [
  'bucket',
  'teatray',
  'teapot',
  'jar',
  'plank',
  'herbbasket',
  'clothbag',
  'tongs',
  'bamboobasket',
  'ledger',
  'scroll',
  'kite',
  'flourbag',
  'broom',
  'ash',
] as const
export type Prop = (typeof PROPS)[number]

const task = (t: number, x: number, y: number, doing: Doing, say = '', more: Partial<Task> = {}): Task => ({
  t,
  at: [x, y],
  do: doing,
  ...(say && { say }),
  ...more,
})
const R = { face: 'R' } as const
const L = { face: 'L' } as const

const routines: Record<VillagerId, Routine> = {
  tianshu: {
    wake: -0.6,
    end: 1.3,
    tasks: [
      task(0, 65.9, 43.85, 'a0', '先把水槽边的落叶扫净，水才走得顺。', { ...R, prop: 'broom' }),
      task(1.5, 66.5, 50.7, 'a0', '磨坊门口天天扫，面里才不进沙。', { ...L, prop: 'broom' }),
      task(3, 64.6, 50, 'a1', '麦子要一把一把地喂，急了磨不细。', { ...L, set: { flour: 'mouth' } }),
      task(6.5, 62.2, 50.4, 'a2', '坐一会儿。听轮子的声音，就知道水大水小。'),
      task(7.5, 64.6, 50, 'a1', '下午这一磨装袋，明早就有人来取。', { ...L, set: { flour: 'bags' } }),
      task(10.5, 11.9, 46.4, 'a2', '面送到谷仓了，歇歇腰。', { prop: 'flourbag' }),
      task(12.5, 53.4, 25, 'idle', '收了工，到井台边听听大伙儿说话。'),
    ],
  },
  liuqing: {
    wake: -0.8,
    end: 1.6,
    tasks: [
      task(0, 47.6, 23.3, 'idle', '泡茶的水要头一桶，没人搅过的。', { prop: 'bucket' }),
      task(0.5, 22.7, 28.95, 'a0', '火别太旺，水开得慢，茶才不涩。', {
        ...R,
        prop: 'bucket',
        set: { teastove: 'fire', teacups: 'full' },
      }),
      task(1.5, 23.1, 29.4, 'a2', '早上的头一碗茶，给赶路的人留着。'),
      task(4, 23.2, 28.55, 'a1', '桌子擦得亮，客人坐得住。', {
        ...R,
        hide: 'v_table',
        set: { teacups: 'half' },
      }),
      task(5, 23.1, 29.4, 'a2', '晌午人多，你要是渴了就自己端一碗。', { set: { teacups: 'full' } }),
      task(7.5, 65.2, 50.3, 'idle', '给田叔送壶茶。他一忙起来，水都忘了喝。', {
        prop: 'teapot',
        set: { millTea: true },
      }),
      task(8.5, 22.7, 28.95, 'a0', '再添一把柴，傍晚还有一拨客人。', { ...R, set: { teacups: 'half' } }),
      task(10.5, 23.2, 28.55, 'a1', '收碗、擦桌，一天就算过去了。', {
        ...R,
        hide: 'v_table',
        set: { teacups: 'empty' },
      }),
      task(11.8, 23.1, 29.4, 'idle', '炉子封上了。今天的茶钱，够买新茶碗。', {
        prop: 'teatray',
        set: { teastove: 'off' },
      }),
    ],
  },
  qintiejiang: {
    wake: -0.7,
    end: 1.2,
    tasks: [
      task(0, 63.9, 43.8, 'idle', '生火前先看看料。铁不好，力气全白费。'),
      task(0.8, 67.9, 43.55, 'a0', '站远些，火星子可不认猫。', {
        ...R,
        hide: 's_anvil',
        set: { anvil: 'hot' },
      }),
      task(3.5, 69.3, 42.8, 'a1', '淬火就一口气的工夫，早了脆，晚了软。', { ...R, hide: 's_quench' }),
      task(4.5, 67.9, 43.55, 'a0', '', { ...R, hide: 's_anvil', set: { anvil: 'hot' } }),
      task(7, 66.3, 44.6, 'a2', '对着光看刃口，有一点毛都得重来。', { set: { anvil: 'finished' } }),
      task(8, 67.9, 43.55, 'a0', '', { ...R, hide: 's_anvil', set: { anvil: 'hot' } }),
      task(10.5, 69.3, 42.8, 'a1', '', { ...R, hide: 's_quench' }),
      task(11.5, 66.3, 44.6, 'idle', '今天的活齐了。胳膊酸，心里踏实。', {
        prop: 'tongs',
        set: { anvil: 'finished' },
      }),
    ],
  },
  qinxiao: {
    wake: -0.5,
    end: 1,
    tasks: [
      task(0, 62, 43.3, 'a1', '师父说，铲炭也是手艺，要大块小块分开。', R),
      task(1, 62.4, 43.9, 'a0', '拉风箱要匀，我数着数呢，别跟我说话……算了，说吧。', {
        ...R,
        hide: 's_bellows',
      }),
      task(5.5, 61.8, 43.9, 'a2', '铁锭码齐了，师父一眼就能数清。', R),
      task(6.5, 62.4, 43.9, 'a0', '', { ...R, hide: 's_bellows' }),
      task(10, 44.5, 32, 'wander', '师父让我去送火钳，顺道逛一圈，别告诉他。', { prop: 'tongs' }),
      task(11, 62.4, 43.9, 'a0', '', { ...R, hide: 's_bellows' }),
    ],
  },
  xusilang: {
    wake: -0.2,
    end: 3,
    tasks: [
      task(0, 33.2, 29.2, 'a0', '酒要趁早灌，日头一高，香就跑了。', { ...R, set: { jars: 'full' } }),
      task(1.5, 36.2, 29.5, 'a1', '写酒签呢。上回贴错一张，醋当酒卖了出去。', L),
      task(3, 38.2, 29.8, 'idle', '上午没什么人，正好晒晒太阳。'),
      task(6, 38.9, 29.4, 'a2', '来的都是客，猫也给倒一碗——水。', { set: { jars: 'half' } }),
      task(7.5, 33.2, 29.2, 'a0', '坛子又空了两个，得补上。', R),
      task(9, 38.2, 29.8, 'idle', '傍晚最热闹，一碗酒能听三个故事。', { set: { jars: 'low' } }),
    ],
  },
  linermu: {
    wake: -0.3,
    end: 1.2,
    tasks: [
      task(0, 28.8, 46, 'a0', '刨花薄得透光，这一刀才算到家。', {
        ...R,
        hide: 'v_sawhorse',
        set: { planks: 'rough' },
      }),
      task(3, 33.5, 46.9, 'a1', '锯木头看线不看锯，心一歪，锯就歪。', R),
      task(5, 28.8, 46, 'a0', '', { ...R, hide: 'v_sawhorse', set: { planks: 'planed' } }),
      task(7, 70.6, 31, 'a2', '每天来桥上敲一敲，哪块板松了，声音不一样。', { ...L, prop: 'plank' }),
      task(9, 28.8, 46, 'a0', '', { ...R, hide: 'v_sawhorse' }),
      task(11, 35.8, 30.2, 'idle', '喝口水，看看街，手上的茧也歇歇。'),
    ],
  },
  popo: {
    wake: -0.8,
    end: 0.6,
    tasks: [
      task(0, 50.2, 42.9, 'a0', '草药地要浅锄，根伤了就没药性。', { ...R, prop: 'herbbasket' }),
      task(2, 53.4, 43, 'a1', '露水干了再采，这个时辰正好。', { ...R, set: { herbbed: 'half' } }),
      task(4, 56.2, 43, 'a1', '', { ...R, set: { herbbed: 'full' } }),
      task(5.5, 45.8, 25.4, 'idle', '晌午到井边坐坐，老骨头也要晒。'),
      task(8.5, 53.4, 41.2, 'a2', '好的一堆，坏的一堆，混了可要害人。'),
      task(10.5, 53.4, 43, 'a1', '天黑前再收一把，夜里怕潮。', {
        ...R,
        prop: 'herbbasket',
        set: { herbbed: 'empty' },
      }),
    ],
  },
  shen: {
    wake: -0.6,
    end: 1.4,
    tasks: [
      task(0, 40.1, 15.9, 'a0', '清早记性最好，先念一遍，再讲一遍。', { set: { desk: 'open' } }),
      task(2.5, 40.1, 15.9, 'a0', '今天讲的是“一粒粟”。你在地里，比他们懂。'),
      task(5.5, 44.4, 16.4, 'a2', '孩子们散学了，我走几步，腿上也要读书。'),
      task(7, 41.1, 16.3, 'a1', '替人写封家书。字少，意思要足。', R),
      task(9.5, 63, 14.6, 'a2', '土地祠前清静，适合背诗。', { prop: 'scroll' }),
      task(11.5, 44.4, 26.9, 'idle', '书合上了，听听乡亲们说些书上没有的。', { set: { desk: 'closed' } }),
    ],
  },
  xiaoman: {
    wake: 0.2,
    end: 0.6,
    tasks: [
      task(0, 43.3, 15.8, 'idle', '嘘——先生在点名，我站这儿算到了。', { prop: 'scroll' }),
      task(5, 28.5, 51.6, 'a0', '去！去！谷子是给人吃的！', R),
      task(6.5, 30.5, 49.9, 'a1', '跳格子，一脚都不能踩线！', L),
      task(8, 40, 15.6, 'wander', '我在送信呢，全村就我跑得最快。'),
      task(10, 45.3, 24.9, 'a2', '你看，飞得比井台的树还高！'),
    ],
  },
  chenshen: {
    wake: -0.4,
    end: 1.1,
    tasks: [
      task(0, 13.3, 24.9, 'a1', '趁早把布晾出去，占个好日头。', { ...R, set: { cloth: 'one' } }),
      task(1, 13.3, 24.9, 'a1', '', { ...R, set: { cloth: 'three' } }),
      task(2, 10.2, 24.6, 'a0', '织布没有窍门，一梭一梭，不断就好。'),
      task(6, 11, 26.9, 'a2', '谁家的袖口破了，我远远就看得见。'),
      task(7, 10.2, 24.6, 'a0'),
      task(9, 49.2, 23.9, 'idle', '给井台边的几家送补好的衣裳。', { prop: 'clothbag' }),
      task(10, 13.3, 24.9, 'a1', '布干透了，收回来还带着太阳味。', { ...R, set: { cloth: 'zero' } }),
    ],
  },
  afu: {
    wake: -0.5,
    end: 1.4,
    tasks: [
      task(0, 65.3, 20.12, 'a0', '货要摆得满，客人才肯多看两眼。', { ...R, set: { shelf: 'full' } }),
      task(1.5, 66, 20.12, 'a1', '算盘一响，黄金……黄铜万两。'),
      task(4, 66, 20.12, 'a2', '来来来，看看不要钱！'),
      task(6, 66.8, 20.12, 'a0', '', R),
      task(8, 66, 20.12, 'a1'),
      task(10.5, 66, 20.12, 'a2'),
    ],
  },
  zhoushen: {
    wake: -0.6,
    end: 0.8,
    tasks: [
      task(0, 53.3, 29.8, 'a1', '先把篮子摆出来，大的在后，小的在前。', R),
      task(1.5, 53.3, 29.8, 'a0', '篾要劈得匀，编出来才不扎手。', { ...R, set: { baskets: 'full' } }),
      task(5, 52.4, 30.2, 'a2', '自家编的，装十斤不掉底！'),
      task(7, 53.3, 29.8, 'a0', '', R),
      task(10, 52.4, 30.2, 'a2', '卖剩这两个，便宜些也让它们有个家。', { set: { baskets: 'empty' } }),
    ],
  },
  qianzhanggui: {
    wake: 0,
    end: 0,
    tasks: [
      task(0, 8.2, 29, 'a0', '粮食会说话，探子一插，干湿全知道。', { ...R, set: { judge: 'grain' } }),
      task(2, 8.2, 29, 'a1', '账要当场记，隔夜的账最糊涂。', R),
      task(4, 8.2, 29, 'a2', '掂一掂，咬一粒，比什么秤都准。'),
    ],
  },
}

const variants: DayVariant[] = [
  {
    rain: true,
    villager: 'liuqing',
    task: task(0.9, 23.2, 28.55, 'a1', '下雨天，桌子得擦三遍。进来躲躲吧。', {
      ...R,
      hide: 'v_table',
      set: { teacups: 'empty' },
    }),
  },
  {
    rain: true,
    villager: 'tianshu',
    task: task(0, 65.9, 43.85, 'a0', '雨水冲下来的枝叶最多，不扫就堵。', { ...R, prop: 'broom' }),
  },
  {
    rain: true,
    villager: 'chenshen',
    task: task(0, 10.2, 24.6, 'a0', '这天晾不了布，在屋檐下多织两尺。', { set: { cloth: 'zero' } }),
  },
  {
    rain: true,
    villager: 'popo',
    task: task(0, 53.4, 41.2, 'a2', '湿草药不能堆着，得一把一把摊开。', { set: { herbbed: 'empty' } }),
  },
  {
    terms: [4],
    villager: 'liuqing',
    task: task(2.5, 23.1, 29.4, 'idle', '明前的嫩芽，一年就这几天，闻闻。', { prop: 'herbbasket' }),
  },
  { season: 1, villager: 'liuqing', say: '天热了，今天煮的是凉茶，放井水里镇着。' },
  {
    terms: [8, 9],
    villager: 'tianshu',
    task: task(5, 65.9, 43.85, 'a0', '梅雨天水大，水槽一天得看两回。', { ...R, prop: 'broom' }),
  },
  { terms: [0, 1], villager: 'qintiejiang', say: '开春了，家家要锄头，这阵子专打农具。' },
  { season: 3, villager: 'qintiejiang', say: '冬天活儿少，修农具只收八成的钱。' },
  {
    terms: [20, 21, 22, 23],
    villager: 'tianshu',
    task: task(0, 62.2, 50.4, 'a2', '轮子冻住了。也好，它一年也该歇几天。'),
  },
  {
    terms: [14, 15],
    villager: 'xusilang',
    task: task(2, 33.2, 29.2, 'a0', '桂花下了坛，封到过年再开。', R),
  },
  {
    terms: [5],
    villager: 'xusilang',
    task: task(2, 33.2, 29.2, 'a0', '菜籽收了，拿坛子装好送去榨油。', R),
  },
  {
    rain: true,
    villager: 'linermu',
    task: task(0, 27, 25.6, 'a2', '柳青家屋顶漏雨，我来看看是哪片瓦。', { ...R, prop: 'plank' }),
  },
  { season: 3, villager: 'chenshen', say: '天冷了，赶着絮棉衣，村里孩子一人一件。' },
  {
    fair: true,
    villager: 'zhoushen',
    task: task(0.5, 55.5, 34.9, 'a2', '今天逢集，篮子都背到这儿来卖。', { prop: 'bamboobasket' }),
  },
  {
    terms: [4],
    villager: 'xiaoman',
    task: task(5, 29.4, 50.2, 'a2', '清明的风最好！线再放长点！', { prop: 'kite' }),
  },
  { season: 3, villager: 'xiaoman', say: '等雪再厚些，我要堆一只大雪猫！' },
  { season: 0, villager: 'afu', say: '新到的春种刚上架，先到先得。' },
]

export const villageRoutines = { v115: { routines, variants } }
