/*
 * Holds each villager's working day as data: when they come out and go in, and a list of timed
 * tasks with place, action, remark and things carried. Tasks also write into a shared SceneState,
 * whose values the scene table turns into sprites, so a task can change how the village looks
 * until a later one sets the same key again. The variants then swap, add or reword tasks for rain,
 * fair days, solar terms and seasons. The start time links the two: a variant takes a task's place
 * only where both begin at the same hour.
 */
import type { Point } from '../../types'
import type { VillagerId } from './villagers'

/**
 * The imports make this file a module, so the block adds to the RiskTables of the types module
 * instead of declaring a new one. The homes and the scene join the same interface in this way.
 */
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
  /**
   * Two things in the scene hang on this one value: the fire and the steam both show only at
   * 'fire'.
   */
  teastove: 'fire' | 'off'
  teacups: 'empty' | 'half' | 'full'
  jars: 'full' | 'half' | 'low'
  herbbed: 'empty' | 'half' | 'full'
  /**
   * The value becomes the end of a sprite's name: 'one' gives state_clothrack_one. A value added
   * or renamed here needs a row of that name among the scene's sprites.
   */
  cloth: 'zero' | 'one' | 'two' | 'three'
  shelf: 'full' | 'missing'
  anvil: 'empty' | 'hot' | 'finished'
  /**
   * Only mouth and bags have a sprite; null stands for no flour to show.
   */
  flour: null | 'mouth' | 'bags'
  planks: 'rough' | 'planed'
  baskets: 'empty' | 'full'
  desk: 'closed' | 'open'
  judge: null | 'grain'
  /** 柳青 has brought tea to the mill. */
  millTea: boolean
  /**
   * Has no stem in the scene, just one picture that shows while this is true.
   */
  millice: boolean
}
/**
 * A key left out of set stays as earlier tasks left it. The anvil made hot at 0.8 is still hot at
 * 3.5, where the smith's task sets nothing, and turns finished at 7.
 */
export interface Task {
  /** Hours after the villager came out. */
  t: number
  /**
   * In tiles, on the same map as the things it belongs to. The smith works at 67.9, 43.55, one
   * tile left of the anvil at 68.9, 43.35; if the anvil moves in the market places or the scene,
   * this has to move along.
   */
  at: Point
  /**
   * A row must also have its frame count in the work sheets: tianshu's [6, 4, 4] gives a0 six
   * frames and a1 four.
   */
  do: Doing
  /**
   * Left out wherever the work sheets list the kind as front, since those rows are never mirrored:
   * shen's a0, for instance, or liuqing's a2.
   */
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
/**
 * Task times count from wake, not from sunrise. With chenshen's wake of -0.4 she comes out before
 * the sun, and her task at 1 begins 0.6 hours after sunrise.
 */
interface Routine {
  /** Hours after sunrise and after sunset. */
  wake: number
  /**
   * Counted from sunset, so the length of the day between wake and end changes with the sun while
   * the task times stay fixed.
   */
  end: number
  /**
   * Each list below starts at 0 and rises from there; a new task belongs at its place in time.
   */
  tasks: readonly Task[]
}
/**
 * Each entry below names one condition, and brings either a task or a remark. Several entries can
 * hold on one day, so their order matters: on a rainy day in terms 20 to 23 both tasks for tianshu
 * at 0 apply, and the later one, with the frozen wheel, stays.
 */
interface DayVariant {
  rain?: true
  fair?: true
  /** Indexes of solar terms. */
  terms?: readonly number[]
  /**
   * Counted from 0: the remarks below speak of spring sowing at 0, of heat at 1 and of winter at
   * 3.
   */
  season?: number
  /**
   * Must be a key of routines. The type is a plain string, so the compiler does not catch a
   * misspelt id.
   */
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
/**
 * Derived from the list, so a new thing is entered there alone. Its index is its row, bucket 0 and
 * broom 13, so inserting one in the middle shifts the rows of all that follow.
 */
export type Prop = (typeof PROPS)[number]

/**
 * An empty remark leaves the key say out altogether instead of storing an empty string, because
 * spreading '' adds nothing. The extras are spread last and would win over the arguments before
 * them.
 */
const task = (t: number, x: number, y: number, doing: Doing, say = '', more: Partial<Task> = {}): Task => ({
  t,
  at: [x, y],
  do: doing,
  ...(say && { say }),
  ...more,
})
/**
 * Without as const the face would widen to string and no longer fit a Task. Both constants serve
 * either whole, as the last argument, or spread among other extras.
 */
const R = { face: 'R' } as const
const L = { face: 'L' } as const

/**
 * Typed by VillagerId, so a villager without a day does not compile. The keys keep the order in
 * which they are written, which differs from that of VILLAGERS; moving an entry changes lanes and
 * festival places.
 */
const routines: Record<VillagerId, Routine> = {
  tianshu: {
    wake: -0.6,
    end: 1.3,
    tasks: [
      task(0, 65.9, 43.85, 'a0', '槽里哗啦响，是叶子堵了。扫到它咕噜咕噜，就行。', { ...R, prop: 'broom' }),
      task(1.5, 66.5, 50.7, 'a0', '扫帚底下沙沙响，是面。嚓嚓响，是沙子，先扫它。', { ...L, prop: 'broom' }),
      task(3, 64.6, 50, 'a1', '磨嘴里还含着一把，先别喂。等它嚼出细声儿。', {
        ...L,
        set: { flour: 'mouth' },
      }),
      task(6.5, 62.2, 50.4, 'a2', '坐会儿。等老腰不响了，再起来。'),
      task(7.5, 64.6, 50, 'a1', '这袋拍着是实的，扎口。那袋还空着一口气。', { ...L, set: { flour: 'bags' } }),
      task(10.5, 11.9, 46.4, 'a2', '你听，袋子落地，噗一声。仓底是干的，放心搁。', { prop: 'flourbag' }),
      task(12.5, 53.4, 25, 'idle', '面都送完了。来井边站站，换个声儿听。'),
    ],
  },
  liuqing: {
    wake: -0.8,
    end: 1.6,
    tasks: [
      task(0, 47.6, 23.3, 'idle', '头一桶泡茶，第二桶洗碗。桶沿别蹭，刚擦过。', { prop: 'bucket' }),
      task(0.5, 22.7, 28.95, 'a0', '火压小一点。锅盖不跳，茶才不涩。', {
        ...R,
        prop: 'bucket',
        set: { teastove: 'fire', teacups: 'full' },
      }),
      task(1.5, 23.1, 29.4, 'a2', '头一碗晾在边上，给赶路的。你那碗在它后头。'),
      task(4, 23.2, 28.55, 'a1', '抹布往外擦，碗往里收。你那排爪印，我绕过去了。', {
        ...R,
        hide: 'v_table',
        set: { teacups: 'half' },
      }),
      task(5, 23.1, 29.4, 'a2', '这会儿人多，碗不够。四郎那只酒盅，先借来使。', { set: { teacups: 'full' } }),
      task(7.5, 65.2, 50.3, 'idle', '这壶送去水磨。田叔从不说渴，壶倒回回空着回来。', {
        prop: 'teapot',
        set: { millTea: true },
      }),
      task(8.5, 22.7, 28.95, 'a0', '再添根细柴。收工的还有一拨，水得开在他们前头。', {
        ...R,
        set: { teacups: 'half' },
      }),
      task(10.5, 23.2, 28.55, 'a1', '碗一收，桌上剩一圈一圈的印。哪圈是谁的，我认得。', {
        ...R,
        hide: 'v_table',
        set: { teacups: 'empty' },
      }),
      task(11.8, 23.1, 29.4, 'idle', '炉子封了。盘里这几只碗，还得再走一趟井台。', {
        prop: 'teatray',
        set: { teastove: 'off' },
      }),
    ],
  },
  qintiejiang: {
    wake: -0.7,
    end: 1.2,
    tasks: [
      task(0, 63.9, 43.8, 'idle', '挑料。长的打锄。短的打钉。剩的归那小子。'),
      task(0.8, 67.9, 43.55, 'a0', '铁红着。手不停。话等它黑了再说。', {
        ...R,
        hide: 's_anvil',
        set: { anvil: 'hot' },
      }),
      task(3.5, 69.3, 42.8, 'a1', '暗红。等。亮红。下水。别眨眼。', { ...R, hide: 's_quench' }),
      task(4.5, 67.9, 43.55, 'a0', '', { ...R, hide: 's_anvil', set: { anvil: 'hot' } }),
      task(7, 67, 43.6, 'a2', '看刃口。有个白点。就一个。重来。', { set: { anvil: 'finished' } }),
      task(8, 67.9, 43.55, 'a0', '', { ...R, hide: 's_anvil', set: { anvil: 'hot' } }),
      task(10.5, 69.3, 42.8, 'a1', '', { ...R, hide: 's_quench' }),
      task(11.5, 67, 43.6, 'idle', '钳子最后放。手松开了。还是弯的。', {
        prop: 'tongs',
        set: { anvil: 'finished' },
      }),
    ],
  },
  qinxiao: {
    wake: -0.5,
    end: 1,
    tasks: [
      task(0, 62, 43.3, 'a1', '叔说铲四十铲就够。我多铲了一铲，他又铲回去了……', R),
      task(1, 62.4, 43.9, 'a0', '拉风箱不看火，看叔的后脑勺。他一点头，我就快点……', {
        ...R,
        hide: 's_bellows',
      }),
      task(5.5, 61.8, 43.9, 'a2', '铁锭码齐了。你从那头看看，别站近，它齐得不太稳……', R),
      task(6.5, 62.4, 43.9, 'a0', '', { ...R, hide: 's_bellows' }),
      task(10, 44.5, 32, 'wander', '叔让我出来走走，我忘了放钳子。那就……顺便夹点什么回去？', {
        prop: 'tongs',
      }),
      task(11, 62.4, 43.9, 'a0', '', { ...R, hide: 's_bellows' }),
    ],
  },
  xusilang: {
    wake: -0.2,
    end: 3,
    tasks: [
      task(0, 33.2, 29.2, 'a0', '灌酒只灌到坛肩，留一指给酒喘气。多出来这勺……我闻闻。', {
        ...R,
        set: { jars: 'full' },
      }),
      task(1.5, 36.2, 29.5, 'a1', '写签要一口气。你别盯着，一盯，我就想起上回那个错字。', L),
      task(3, 38.2, 29.8, 'idle', '坛子摆好了，我站这儿招客。你往左点，挡着“许”字了。'),
      task(6, 38.9, 29.4, 'a2', '小东家先闻这碗。点头是酒好，摇头是胡子痒。', { set: { jars: 'half' } }),
      task(7.5, 33.2, 29.2, 'a0', '坛子空得快，可见名字起得好。……哦，是漏了一坛。', R),
      task(9, 38.2, 29.8, 'idle', '这会儿客人多。听来三个消息，两个说的是我的酒价。', {
        set: { jars: 'low' },
      }),
    ],
  },
  linermu: {
    wake: -0.3,
    end: 1.2,
    tasks: [
      task(0, 28.8, 46, 'a0', '刨花薄了。隔着它，看得见你。', {
        ...R,
        hide: 'v_sawhorse',
        set: { planks: 'rough' },
      }),
      task(3, 33.5, 46.9, 'a1', '锯到线边，留半分。线不锯。', R),
      task(5, 28.8, 46, 'a0', '', { ...R, hide: 'v_sawhorse', set: { planks: 'planed' } }),
      task(7, 70.6, 31, 'a2', '这块板，底下空了二分。垫一片。', { ...L, prop: 'plank' }),
      task(9, 28.8, 46, 'a0', '', { ...R, hide: 'v_sawhorse' }),
      task(11, 35.8, 30.2, 'idle', '收工了，站一会儿。不喝酒，也不喝茶。'),
    ],
  },
  popo: {
    wake: -0.8,
    end: 0.6,
    tasks: [
      task(0, 50.2, 42.9, 'a0', '锄浅些。底下那几条根，正拉着手呢。', { ...R, prop: 'herbbasket' }),
      task(2, 53.4, 43, 'a1', '掐尖不掐根。人家让你一寸，别要两寸。', { ...R, set: { herbbed: 'half' } }),
      task(4, 56.2, 43, 'a1', '', { ...R, set: { herbbed: 'full' } }),
      task(5.5, 45.8, 25.4, 'idle', '我不是歇脚。这丛草站得歪，我陪它站会儿。'),
      task(8.5, 53.4, 41.2, 'a2', '叶子归叶子，梗归梗。这根自己爬过去两回了。'),
      task(10.5, 53.4, 43, 'a1', '再收这一把。剩下的要合叶子了，别碰它。', {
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
      task(0, 40.1, 15.9, 'a0', '书念到第三遍，檐下那只雀也跟得上了。学生倒还差一句。', {
        set: { desk: 'open' },
      }),
      task(2.5, 40.1, 15.9, 'a0', '方才讲“粟”字。台下种过粟的两个，倒都在摇头。'),
      task(5.5, 44.4, 16.4, 'a2', '我每日绕这一段，是为消食。与谁家炖什么并无干系。'),
      task(7, 41.1, 16.3, 'a1', '替人写家书，他说没什么事。我便写了一页没什么事。', R),
      task(9.5, 63, 14.6, 'a2', '在土地祠前背书，背错了也没有人更正。我便多背了两句。', { prop: 'scroll' }),
      task(11.5, 44.4, 26.9, 'idle', '书合上了，便来井边听听。今日这一章，讲的是谁家的桶。', {
        set: { desk: 'closed' },
      }),
    ],
  },
  xiaoman: {
    wake: 0.2,
    end: 0.6,
    tasks: [
      task(0, 43.3, 15.8, 'idle', '先生点到我了，我在外头答的“到”，比里头的都响！', { prop: 'scroll' }),
      task(5, 28.5, 51.6, 'a0', '麻雀吃一粒我喊一声，它们现在等我喊完了再吃！', R),
      task(6.5, 30.5, 49.9, 'a1', '跳格子不能踩线，刚才那下不算，是线自己过来的！', L),
      task(8, 40, 15.6, 'wander', '陈婶叫我把布送给……姓一个字的！别笑，我跑到就想起来了。'),
      task(10, 45.3, 24.9, 'a2', '搓三下再松手！你看，它比井台的树还……哎，下来了！'),
    ],
  },
  chenshen: {
    wake: -0.4,
    end: 1.1,
    tasks: [
      task(0, 13.3, 24.9, 'a1', '晾布先抖三下！抖出什么来了？一根针，两根猫毛！', {
        ...R,
        set: { cloth: 'one' },
      }),
      task(1, 13.3, 24.9, 'a1', '', { ...R, set: { cloth: 'three' } }),
      task(2, 8.6, 23.1, 'a0', '梭子左边来右边去，你脑袋跟着转什么？转晕了别倒我布上！'),
      task(6, 11, 26.9, 'a2', '穿针别喘气！你那胡子离远点，它也想穿过去呀？'),
      task(7, 8.6, 23.1, 'a0'),
      task(9, 49.2, 23.9, 'idle', '包里谁的裤子？不能说。膝盖朝外破，天天蹲着看火，你猜去！', {
        prop: 'clothbag',
      }),
      task(10, 13.3, 24.9, 'a1', '收布也得赶时候！早一刻潮，晚一刻呢？串门就上去睡了！', {
        ...R,
        set: { cloth: 'zero' },
      }),
    ],
  },
  afu: {
    wake: -0.5,
    end: 1.4,
    tasks: [
      task(0, 65.3, 20.12, 'a0', '上货呢。小鱼干摆最底下一格，个头矮的主顾不好意思开口。', {
        ...R,
        set: { shelf: 'full' },
      }),
      task(1.5, 66, 20.12, 'a1', '正算到七十四。主顾先别报数，一报，我就接着你的往下算了。'),
      task(4, 66, 20.12, 'a2', '中间这格卖得慢。主顾替我看两眼，有人看，就有人问。'),
      task(6, 66.8, 20.12, 'a0', '', R),
      task(8, 66, 20.12, 'a1'),
      task(10.5, 66, 20.12, 'a2'),
    ],
  },
  zhoushen: {
    wake: -0.6,
    end: 0.8,
    tasks: [
      task(0, 53.3, 29.8, 'a1', '先摆大的，再摆小的。边上空着的那块，你坐。', R),
      task(1.5, 53.3, 29.8, 'a0', '篾要一般宽。宽的那根先别扔，抽出来，捆柴。', {
        ...R,
        set: { baskets: 'full' },
      }),
      task(5, 52.4, 30.2, 'a2', '装菜，拿这只。装鸡，拿带盖的。装话，去找陈姐。'),
      task(7, 53.3, 29.8, 'a0', '', R),
      task(10, 52.4, 30.2, 'a2', '收摊。大的套小的，小的套你。出来，数不对了。', {
        set: { baskets: 'empty' },
      }),
    ],
  },
  qianzhanggui: {
    wake: 0,
    end: 0,
    tasks: [
      task(0, 8.2, 29, 'a0', '手插到袋底，干的足价，潮的七折。袋口那层不作数。', {
        ...R,
        set: { judge: 'grain' },
      }),
      task(2, 8.2, 29, 'a1', '账要当场记。一则清楚，二则您看着，我不敢写连笔。', R),
      task(4, 8.2, 29, 'a2', '这把粮我掂了两回。头一回是验，二回是舍不得放下。'),
    ],
  },
}

/**
 * Whether a task replaces or joins depends on its hour alone. Rain at 0.9 matches none of
 * liuqing's hours, so it joins between 0.5 and 1.5 and empties the cups filled at 0.5; they stay
 * empty until 4. Rain at 0 replaces linermu's first task together with its set, so the planks are
 * not made rough that day. Changing an hour in routines therefore means changing it here too, or
 * the villager gets both tasks.
 */
const variants: DayVariant[] = [
  {
    rain: true,
    villager: 'liuqing',
    task: task(0.9, 23.2, 28.55, 'a1', '桌子擦干了。往里坐，那头没有风。', {
      ...R,
      hide: 'v_table',
      set: { teacups: 'empty' },
    }),
  },
  {
    rain: true,
    villager: 'tianshu',
    task: task(0, 65.9, 43.85, 'a0', '槽口又堵了。你听，水在那儿憋着气。', { ...R, prop: 'broom' }),
  },
  {
    rain: true,
    villager: 'chenshen',
    task: task(0, 8.6, 23.1, 'a0', '这天还晾什么布？檐底下织！你瞧瞧，织一尺，飘湿半尺！', {
      set: { cloth: 'zero' },
    }),
  },
  // neither hung out nor taken in
  { rain: true, villager: 'chenshen', task: task(1, 8.6, 23.1, 'a0') },
  { rain: true, villager: 'chenshen', task: task(10, 8.6, 23.1, 'a0') },
  {
    rain: true,
    villager: 'popo',
    task: task(0, 53.4, 41.2, 'a2', '湿的别挨着干的。一个哭，一匾都跟着哭。', { set: { herbbed: 'empty' } }),
  },
  {
    terms: [4],
    villager: 'liuqing',
    task: task(2.5, 23.1, 29.4, 'idle', '雨前的芽，掐一篮，炒一把。别对着它打喷嚏。', { prop: 'herbbasket' }),
  },
  { season: 1, villager: 'liuqing', say: '天热，煮好的茶吊在井里。打水轻些，底下有壶。' },
  {
    terms: [8, 9],
    villager: 'tianshu',
    task: task(5, 65.9, 43.85, 'a0', '这阵子水大。槽口扫干净了，声儿还是粗的。', { ...R, prop: 'broom' }),
  },
  { terms: [0, 1], villager: 'qintiejiang', say: '开春。先打锄头。门环往后排。' },
  { season: 3, villager: 'qintiejiang', say: '冬天。小锄头。铁锹。修了收八成。那两成。抵你们跑一趟。' },
  {
    terms: [20, 21, 22, 23],
    villager: 'tianshu',
    task: task(0, 62.2, 50.4, 'a2', '轮子冻住了，没声儿。我坐这儿，耳朵还侧着。'),
  },
  // nothing to grind then: he sweeps
  {
    terms: [20, 21, 22, 23],
    villager: 'tianshu',
    task: task(3, 65.9, 43.85, 'a0', '冰先别敲。扫开了听听，底下那点水声儿还在。', { ...R, prop: 'broom' }),
  },
  {
    terms: [20, 21, 22, 23],
    villager: 'tianshu',
    task: task(7.5, 66.5, 50.7, 'a0', '', { ...L, prop: 'broom' }),
  },
  {
    terms: [14, 15],
    villager: 'xusilang',
    task: task(2, 33.2, 29.2, 'a0', '桂花下坛，一层花，一层米。签先空着，等它香了自己报名。', R),
  },
  {
    terms: [5],
    villager: 'xusilang',
    task: task(2, 33.2, 29.2, 'a0', '这坛是菜籽，送去榨油的。签我照写了，叫“一路滑”。', R),
  },
  {
    rain: true,
    villager: 'linermu',
    task: task(0, 28.6, 24.9, 'a2', '柳家的瓦，裂了一寸。还有三片要看。不急。', { ...R, prop: 'plank' }),
  },
  { season: 3, villager: 'chenshen', say: '棉衣晾透了再絮！小满那件多厚？连跑带蹦都算进去了！' },
  {
    fair: true,
    villager: 'zhoushen',
    task: task(0.5, 55.5, 34.9, 'a2', '今天逢集。先卖背篓，再卖篮子。扁担不卖，要挑回去。', {
      prop: 'bamboobasket',
    }),
  },
  {
    terms: [4],
    villager: 'xiaoman',
    task: task(5, 29.4, 50.2, 'a2', '线放完了，风筝还要走，我就跟着它跑，娘问起来怪它！', { prop: 'kite' }),
  },
  { season: 3, villager: 'xiaoman', say: '我要堆雪人，胡子都备好了，雪归天管，我就等先生放学！' },
  { season: 0, villager: 'afu', say: '春种上架，新到六样。我先试过四样，那两样，主顾等等。' },
]

/**
 * Placed under v115 like the homes and the scene, the other tables of RiskTables.
 */
export const villageRoutines = { v115: { routines, variants } }
