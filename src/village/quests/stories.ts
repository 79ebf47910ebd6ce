/*
 * Drives the commissions that are told through villagers' talk. The table holds each villager's
 * turns; due compares a turn with the commission's record, and tellStory plays the first one that
 * fits. It checks the bag, takes the materials, builds the lines and hands them to start, step or
 * finish of the village, which change the record. This code keeps no progress of its own, so a
 * talk depends on the record, the bag and whether the world is frozen.
 */
import { installer } from '../../core/units'
import { G } from '../../game'
import { type Conversation, talkTurn } from '../talk/turns'
import { nameOf, spoken, type Words } from '../talk/words'

/** One turn of a commission in a villager's talk: when it comes up, and what is told then. */
interface Turn {
  /**
   * Key of the commission's record, and what the turn is passed on under to start, step or finish.
   */
  quest: string
  /** The step it belongs to; none while the commission wasn't asked yet. */
  at?: number
  /** Checks the bag: what it still lacks is said in the place of the turn. */
  lacks?: () => string | false
  /**
   * Removed from the bag just before the words are told. Nothing checks the amounts at that point,
   * so a turn that takes something needs a lacks check for at least the same amounts.
   */
  takes?: readonly (readonly [item: string, n: number])[]
  words: Words
  /** Told in their place while the mill wheel stands in the ice. */
  frozen?: Words
  /** What the cat receives beside the reward's goods, and what it is good for. */
  gift?: readonly [got: string, use: string]
  /** Settles the commission. */
  last?: true
}

/**
 * Gives false when nothing is missing, otherwise the sentence to say. With 3 wood and 1 stone it
 * reads 3/3 and 1/2; counts aren't capped, so 5 wood shows as 5/3. The limits must match what the
 * bridge turn takes.
 */
const bridgeLacks = (): string | false => {
  const [wood, stone] = [G.inv.count('wood'), G.inv.count('stone')]
  return (
    (wood < 3 || stone < 2) &&
    `还差点料：木柴 ${wood}/3，石子 ${stone}/2。小院里清杂物能攒到，阿福那儿也有卖。`
  )
}
/**
 * The strips of cloth need no check here, since the turn comes up at step 1, which the last strip
 * sets. Just the two ropes are counted.
 */
const clothLacks = (): string | false => {
  const ropes = G.inv.count('fiber')
  return ropes < 2 && `布条齐了，还差草绳：${ropes}/2。去阿福的杂货铺可以买到。`
}

/** By villager; the first turn that is due takes the talk. */
const STORIES: Record<string, readonly Turn[]> = {
  liuqing: [
    {
      quest: 'tea',
      words: [
        '这壶是田叔的，浓的。溪边水磨，劳你送一趟。',
        '炉上还坐着一壶，我走不开。壶嘴朝前拎，洒得少。',
        ['喵。', '【一壶热茶，送去水磨。烫爪子，走快些。】'],
      ],
    },
    {
      quest: 'tea',
      at: 1,
      last: true,
      words: [
        '送到了？你胡子上沾着茶叶，我看见了。',
        '坐。往后茶棚有你的座，头一碗我来倒。',
        ['喵～', '【两包粗茶，还有一张矮凳。】'],
      ],
    },
  ],
  tianshu: [
    {
      quest: 'tea',
      at: 0,
      words: [
        '你听，壶盖一路磕过来的。是柳青的茶。',
        '还烫着，正好。跟她说一声送到了，壶我喝空了再还。',
        ['喵。', '【茶送到了。跟柳青说一声。】'],
      ],
    },
    {
      quest: 'mill',
      words: [
        '你听，什么声儿也没有。轮子不转了。',
        '北边水槽叫树枝堵了三处，我这老腰弯不下去。你身子低，正好。',
        ['喵！', '【三处树枝，清掉就转。】'],
      ],
    },
    {
      quest: 'mill',
      at: 1,
      last: true,
      words: [
        '你听，吱呀，吱呀。没了这声儿，我坐也不是，站也不是。',
        '头一磨的面，三袋，归你。袋口扎紧就行。',
        ['喵～', '【面粉还是温的。】'],
      ],
      frozen: [
        '你听，水槽通了，冰底下咕噜咕噜的。开了冻，轮子就有声儿。',
        '上冻前磨的面，三袋，归你。袋口扎紧就行。',
        ['喵～', '【三袋面粉，抱着沉甸甸的。】'],
      ],
    },
  ],
  xusilang: [
    {
      quest: 'letter',
      at: 1,
      words: [
        '往来行商的字，我认得一半。这封……落款是“林大木”。',
        '就是木匠院二木他哥。你快拿给二木，就说信是你先看见的，我没拆。',
        ['喵。', '【落款林大木。去找林二木。】'],
      ],
    },
    {
      quest: 'label',
      words: [
        '我给新酒起名叫“清风自来”。签刚贴上，清风真来了，签没了。',
        '往井台那边飞的。我得守着坛子，没名字的酒，客人当醋尝。',
        ['喵。', '【去井台边，找一张会飞的酒签。】'],
      ],
    },
    {
      quest: 'label',
      at: 1,
      last: true,
      words: [
        '是它。背面多了个爪印，比我的落款还稳。',
        '茶叶蛋两个，米酒一壶，小东家别推。名字我改好了，叫“清风别来”。',
        ['喵～', '【茶叶蛋是热的。】'],
      ],
    },
  ],
  linermu: [
    {
      quest: 'letter',
      at: 2,
      words: [
        '嗯。是我哥的字。横画，比尺子直。',
        '就三行。说墨斗是留给我的，不是落下的。',
        '替我谢谢先生。信，我收着。',
        ['喵……', '【他把信折了三折，量过似的。】'],
      ],
    },
    {
      quest: 'bridge',
      words: [
        '云溪桥，松了两块板。',
        '差木柴三根，石子两块。胶刚熬上，我走不开。',
        ['喵。', '【三根木柴，两块石子。】'],
      ],
    },
    {
      quest: 'bridge',
      at: 0,
      lacks: bridgeLacks,
      takes: [
        ['wood', 3],
        ['stone', 2],
      ],
      last: true,
      words: [
        '三根，两块。够了。',
        '板缝留了三分。你一步四寸，踩不空。',
        '过了桥，浅滩上有笋，有野菌。量桥墩的时候看见的。',
      ],
    },
  ],
  popo: [
    {
      quest: 'herbs',
      words: [
        '南边田埂上有三个老相识，好些天没去看了。',
        '猫儿，你去闻一闻，认认是谁。别拔，人家站得好好的。',
        ['喵。', '【三棵草，一棵一棵闻过去。】'],
      ],
    },
    {
      quest: 'herbs',
      at: 1,
      last: true,
      words: [
        '你身上有薄荷，有车前草，还有艾草。都在，那就好。',
        '闻着认的，忘不了。两包药草茶拿去，别急着喝，晾一晾。',
        ['喵～', '【原来婆婆也是用闻的。】'],
      ],
    },
  ],
  shen: [
    {
      quest: 'letter',
      words: [
        '今日理书，箱底翻出一封没寄出的家书，名字叫水洇了。',
        '我若挨家去问，便要挨家留饭，实在误课。你先替我问问织补屋的陈婶。',
        ['喵。', '【一封没寄出的信。先找陈婶。】'],
      ],
    },
    {
      quest: 'letter',
      at: 3,
      last: true,
      words: [
        '原来是大木的。他托我转交，我倒替他收了这些年。',
        '二木只说了个“谢”字？那便很长了。',
        '这张寻路图是我手绘的，你索性拿去。桥画歪了半寸，二木量过。',
      ],
      gift: ['获得：手绘寻路图', '往后找人，翻翻地图。'],
    },
  ],
  chenshen: [
    {
      quest: 'letter',
      at: 0,
      words: [
        '哪儿来的信？你瞧瞧，信封缝里还夹着木屑！',
        '针脚我认得，字可认不得几个！去问酒铺的四郎，往来行商他都熟！',
        ['喵。', '【信里有木屑。去找许四郎。】'],
      ],
    },
    {
      quest: 'cloth',
      words: [
        '你瞧瞧，一阵风，三条布条全跑了！茶棚那头一条，竹编摊一条，还有一条往南！',
        '我追？我这膝盖还等着补呢！捡回来，再捎两根草绳，布包赶集要用！',
        ['喵！', '【三条布条，两根草绳。】'],
      ],
    },
    {
      quest: 'cloth',
      at: 1,
      lacks: clothLacks,
      takes: [['fiber', 2]],
      last: true,
      words: [
        '三条都在？这条怎么还多了一撮毛？我一块儿缝进去！',
        '草绳做提手，碎布做面子。小祖宗，这只归你，还能归谁？',
        ['喵～', '【布包上有我的毛。】'],
      ],
    },
  ],
  xiaoman: [
    {
      quest: 'dragonfly',
      words: [
        '竹蜻蜓飞了！往北巷飞的，我追了三条街，村里就两条，反正我追了！',
        '再出学堂先生要罚抄，你替我去周家屋外的竹林边找，咱俩是一伙的！',
        ['喵！', '【竹林边的竹蜻蜓，交给我！】'],
      ],
    },
    {
      quest: 'dragonfly',
      at: 1,
      last: true,
      words: [
        '就是它！翅膀磕了个口，不算，磕了口的飞得更歪，更好玩！',
        '这只给你，我回去再削，我跟你说，竹林边上有条近道，低头就钻过去，你连头都不用低！',
        ['喵～', '【搓一下，呼——】'],
      ],
    },
  ],
}

/**
 * A turn without a step is due while there is no record at all, so an offer doesn't come up again
 * once the commission has begun. A turn with a step needs an unsettled record at exactly that
 * step: the mill's last turn fits step 1, but not once done is set, and so it can't be paid again.
 */
function due({ quest, at }: Turn): boolean {
  const state = G.village.q(quest)
  return at === undefined ? !state : !!state && !state.done && state.step === at
}

/** True when a commission took over the talk; whoever still waits for something says so and talks on. */
export function tellStory({ p, first }: Conversation, goOn?: () => void): boolean {
  // The order in the table decides between several due turns. With the letter at step 2 and the
  // bridge not yet asked for, the carpenter speaks of the letter, because that turn stands first.
  const turn = STORIES[p.id]?.find(due)
  if (!turn) return false
  const { quest, at, lacks, takes = [], frozen, gift, last } = turn
  // Turns without words for the frozen world keep their usual ones.
  const words = (G.world.frozen && frozen) || turn.words
  // This has to come before anything is taken, so a cat with 3 wood and 1 stone keeps both. The
  // turn stays due and is tried again at the next talk.
  const missing = lacks?.()
  if (missing) {
    G.ui.say(nameOf(p), missing, undefined, goOn)
    // The talk counts as taken over even though the commission didn't move; goOn lets it continue
    // after the sentence.
    return true
  }
  for (const [item, n] of takes) G.inv.takeId(item, n)
  // The flag passed to spoken is true just for an offer made at the first meeting. A gift is added
  // as a last line without a speaker.
  const lines = [...spoken(p, words, first && at === undefined), ...(gift ? [['', ...gift] as const] : [])]
  // Read at the moment of the talk, so functions joined or replaced during installation are the
  // ones used. No step means start, a last turn means finish, anything else step: the letter at
  // step 1 is moved on, at step 3 it is settled.
  const { start, step, finish } = G.village
  ;(at === undefined ? start : last ? finish : step)(quest, lines)
  return true
}

export const installers = [installer('village', () => talkTurn('stories', tellStory), 6)]
