/*
 * Offers small jobs at places in the village and pays for them. An entry of LABOURS holds the
 * texts, cost and reward of one job, and labour makes it into the use function of a prop, which
 * opens a choice. If the cat agrees, work checks the day's record and the energy, then settles
 * cost and reward in the callback of the player's action. The record from today() holds both the
 * places done and the good name earned, so the jobs share one daily limit.
 */
import { refuse } from '../../core/declare'
import { random } from '../../core/random'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Option } from '../../interface/interface.types'
import { html } from '../../interface/kernel/html'
import type { Entity } from '../../world/world.types'
import { nameOf } from '../talk/words'
import { regard } from './reputation'
import { coins, placeKey, today } from './today'

/** A hand lent in the village, once a day at each place. */
interface Labour {
  /**
   * A function, so that names and the state of the world are read when the choice opens.
   */
  title: () => string
  word: string
  /** What it brings, after its cost. */
  brings: () => string
  energy: number
  /** Said when the place is done for today. */
  done: string
  anim: 'work' | 'hop'
  seconds: number
  reward: (e: Entity) => void
  /** There is only one such place. */
  single?: true
  /** Other things to do here, before and after the work. */
  before?: Option
  after?: Option
}

/** So much good name can be worked for in a day. */
const MOST_FAME = 3
const LIKED = 5

const who = (id: string): string => nameOf({ id })
const likes = (id: string) => (): string => `${who(id)}好感 +${LIKED}`
/**
 * Needs nothing but a position, so the player serves as well as a prop.
 */
const above = (e: Pick<Entity, 'x' | 'y'>, text: string): void => G.ui.floatText(e.x, e.y - 30, text)
const think = (call: string, thought: string) => (): void => G.ui.say('cat', call, thought)

function praise(why: string): void {
  const record = today()
  // Sacks and mats draw on this one count. After the limit the work still costs energy and still
  // pays its coins, but good name stays as it is and regard says nothing.
  if (record.fame >= MOST_FAME) return
  record.fame++
  regard(1, why)
}
function rake(e: Entity, leaves: number): void {
  G.audio.sfx('clear')
  G.world.burst(e.x, e.y - 6, 'leaf', leaves)
}

/** How the autumn levy is paid, as the granary's ledger has it. */
function ledger(): void {
  const { due, amount, item, cashPer } = DATA.v110.tax
  const { name } = DATA.items[item]!
  const rule = `秋末（秋 ${due} 日前）每户交 ${amount} 斛${name}，也可折 ${amount * cashPer} 文。`
  G.ui.dialog([
    ['', '仓账', rule],
    ['', '仓账', '在小院信箱办理交粮，先备好豆子放进行囊或粮囤。'],
  ])
}

/**
 * satisfies checks the entries yet keeps their exact keys, so labour accepts no other kind.
 */
const LABOURS = {
  herb: {
    title: () => `${who('popo')}的药草圃，垄沟里长着车前草和金银花。`,
    word: '帮着松土拔草',
    brings: () => `${likes('popo')()} · 有时分到一把药草`,
    energy: 3,
    done: '这一垄今天已经理过了。',
    anim: 'work',
    seconds: 0.7,
    reward: (e) => {
      rake(e, 6)
      G.errands.addRel('popo', LIKED)
      // Six times in ten there is a herb; otherwise just a friendly call.
      if (random() >= 0.6) return G.ui.toast(`${who('popo')}远远喊了声：“慢点，别踩着苗。”`, 2)
      const herb = G.util.pick(['plantain', 'honeysuckle'])
      // With a full bag the herb is not lost but waits in G.safeStore.
      G.inv.hold182(herb, 1)
      above(e, `+1 ${DATA.items[herb]!.name}`)
      G.ui.hotbar()
    },
  },
  coop: {
    title: () => `鸡舍里咯咯叫。要帮${who('chenshen')}赶鸡进笼、捡蛋吗？`,
    word: '帮忙捡蛋',
    brings: () => `${likes('chenshen')()} · 得几文赏钱`,
    energy: 2,
    done: '今天的蛋已经捡过了。',
    anim: 'hop',
    seconds: 0.6,
    reward: (e) => {
      G.errands.addRel('chenshen', LIKED)
      coins(3)
      above(e, '+3 文')
      G.ui.toast(`${who('chenshen')}塞给你 3 文：“拿去买糖。”`, 2.2)
    },
  },
  mat: {
    title: () => '晒谷席上铺着一层金黄的谷子，得时不时翻一翻。',
    word: '帮着翻晒',
    brings: () => '乡里声望 +1（每天有上限）',
    energy: 3,
    done: '这一席今天翻过了。',
    anim: 'work',
    seconds: 0.7,
    reward: (e) => {
      rake(e, 5)
      praise('帮着翻晒谷子')
    },
  },
  granary: {
    title: () => '谷仓架在石头上，仓门半掩，里面是全村的公粮。',
    word: '帮着搬粮袋',
    // The good name is promised just as long as today's count leaves room for it.
    brings: () => `得 5 文${today().fame < MOST_FAME ? ' · 乡里声望 +1' : ''}`,
    energy: 4,
    done: '今天的粮袋已经搬完了。',
    anim: 'work',
    seconds: 0.8,
    single: true,
    before: [html`看看仓账<small>秋粮怎么交</small>`, ledger],
    reward: () => {
      coins(5)
      above(G.player, '+5 文')
      praise('帮着搬粮袋')
    },
  },
  wheel: {
    title: () => `${G.world.frozen ? '木轮冻在冰里，一动不动' : '木轮哗啦哗啦地转'}，轴上的木头有点干。`,
    word: '给轴承抹点油',
    brings: likes('tianshu'),
    energy: 2,
    done: '今天已经抹过油了。',
    anim: 'work',
    seconds: 0.6,
    single: true,
    after: [
      '听听水声',
      () => {
        const water = G.world.frozen ? '冰底下还有一点水声，细细的。' : '哗啦——哗啦——，听得人想打盹。'
        G.ui.say('cat', '喵。', `【${water}】`)
      },
    ],
    reward: () => {
      G.errands.addRel('tianshu', LIKED)
      G.ui.toast(G.world.frozen ? '开了冻，轮子能转得更顺。' : '轮子转得更顺了。', 1.8)
    },
  },
  basket: {
    title: () => '竹篮、草绳、竹筛，编得真细。',
    word: '帮着理竹篾',
    brings: likes('zhoushen'),
    energy: 2,
    done: '今天的竹篾理好了。',
    anim: 'work',
    seconds: 0.6,
    single: true,
    after: ['随便看看', think('喵～', '【竹篮、草绳、竹筛，编得真细。周婶说赶集那天这里最热闹。】')],
    reward: () => {
      G.errands.addRel('zhoushen', LIKED)
      G.ui.toast('周婶笑着点点头。', 1.8)
    },
  },
} satisfies Record<string, Labour>

function work(key: string, { energy, done, anim, seconds, reward }: Labour, e: Entity): void {
  if (today().done[key]) return G.ui.toast(done, 1.8)
  // Measured against the full cost, even when a favour will make the work lighter: with 2.9 a job
  // of 3 is refused.
  if (G.S.energy < energy) return void refuse('累了，明天再来吧。', 1.8)
  const hit = (): void => {
    // The 'eng' favour works through spend. At a share of 0.1 a cost of 3 becomes 2.7, which is
    // charged as 3 in seven cases of ten and as 2 in the others.
    G.inv.spend(energy)
    // Energy and the mark for today belong to the callback, so choosing the job alone uses up
    // nothing.
    today().done[key] = 1
    reward(e)
    G.ui.hud()
  }
  G.player.startAction(anim, seconds, hit, 0.55)
}

/** Asks whether the cat will lend a hand here. */
export const labour =
  (kind: keyof typeof LABOURS) =>
  (e: Entity): void => {
    // Widened to Labour, so that single, before and after can be read whichever entry it is.
    const it: Labour = LABOURS[kind]
    // A single place is marked by its kind; the others by their own key, so each mat can be turned
    // once a day.
    const key = it.single ? kind : placeKey(kind, e)
    // Jobs without a before or after leave undefined here, which the filter below takes out.
    const options: (Option | undefined)[] = [
      it.before,
      [html`${it.word}<small>体力 −${it.energy} · ${it.brings()}</small>`, () => work(key, it, e)],
      it.after,
      ['走开', null],
    ]
    G.ui.choice(
      it.title(),
      options.filter((option) => !!option),
    )
  }
