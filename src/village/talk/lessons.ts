/*
 * Decides which errand or lesson a villager brings up before ordinary talk. `ERRANDS` lists them
 * by villager in order of precedence, and `dueOf` finds the first whose `due` holds. The talk turn
 * then runs it with three helpers: one turns words into spoken lines, one opens the villager's
 * services, one goes on to small talk. The same search, in a stricter form, tells whether a
 * villager has news. Progress isn't kept here but read from commissions, skills and flags, so an
 * errand ends when its own effects make `due` false.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import type { Line } from '../../interface/interface.types'
import { smithTeaches } from '../quests/bellows'
import { emptyHanded } from '../quests/flour'
import { held, smallTalk } from '../quests/offers'
import { shoots, SHOOTS_NEEDED, takeShoots } from '../quests/shoots'
import { talkTurn } from './turns'
import { nameOf, spoken, type Words } from './words'

/** What a villager settles or teaches before any other talk; `lines` adds the introduction at a first meeting. */
interface Errand {
  due: () => boolean
  /**
   * Each errand calls only the callbacks it needs; one that calls neither `services` nor `chat`
   * ends the talk with its own words.
   */
  run: (lines: (words: Words) => Line[], services: () => void, chat: () => void) => void
  /** No paper tag tells of it. */
  quiet?: true
  /** The commission that it offers: no tag tells of it while the villager keeps it back. */
  offers?: string
  /** Waits until a feast is over. */
  lesson?: true
}

const quest = (id: string) => G.village.q(id)
const asks = (id: string, words: Words): Errand => ({
  offers: id,
  // Any record of the commission, even at step 0, ends the offer.
  due: () => !quest(id),
  run: (lines) => G.village.start(id, lines(words)),
})
const untaught = (craft: string): boolean => !G.skills.knows(craft)
const teach = (craft: string): void => void G.skills.learn(craft)
const refresh = (): void => G.village.refresh()

const WOOD_FEE = 80
function learnWood(chat: () => void): void {
  const name = nameOf({ id: 'linermu' })
  // Exactly 80 coins are enough. With fewer, nothing is taken and the talk goes on to small talk.
  if (G.S.copper < WOOD_FEE) return G.ui.say(name, '钱不够就先攒着，我不急。', undefined, chat)
  // Keeps a craft that is already known from being paid for again.
  if (!untaught('wood')) return
  G.S.copper -= WOOD_FEE
  teach('wood')
  // Saved once both the coins and the craft have changed, so the save can't hold one without the
  // other.
  G.save.write('wood-lesson')
  G.audio.sfx('coin')
  G.ui.hud()
  G.ui.say(name, '头一块别刨好的。三根木柴，练手。', undefined, refresh)
}

/** Whoever doesn't learn it now can still have a word with him. */
function askWood(chat: () => void): void {
  G.ui.choice(`跟林二木学木工入门（${WOOD_FEE} 文）`, [
    ['学！', () => learnWood(chat)],
    ['再想想', chat],
  ])
}
const orderOpen = (): boolean => !!G.S.order && !G.S.order.done

/** By villager; the first one that is due takes the talk. */
const ERRANDS: Record<string, readonly Errand[]> = {
  afu: [
    {
      // First in the list, so the introduction comes before a ripe radish; that waits for a later
      // talk.
      due: () => !G.S.flags['afuMet110'],
      quiet: true,
      run: (lines, services) => {
        G.S.flags['afuMet110'] = true
        const words: Words = [
          '铺子原先挨着你那小院，如今搬进村里了。门板还是那十二块。',
          '菜、鱼、山里捡的，我天天收，当场给钱。逢五集上价高些，粮食等钱掌柜来。先说清楚。',
          ['喵。', '【急着卖，找阿福。能等，就等赶集。记下了。】'],
        ]
        G.ui.dialog(lines(words), services)
      },
    },
    {
      due: () => G.S.quests['radish'] === 'ready',
      run: (lines, services) =>
        G.ui.dialog(
          lines(['萝卜我看看。带泥的，好，洗过的压秤。', '说好请你吃饭团。两个，记在我账上。']),
          () => {
            // The quest is finished only after the last word, and the services open after it.
            G.quest.finish('radish')
            services()
          },
        ),
    },
  ],
  zhoushen: [
    asks('basket', [
      '抱着菜走不快。想要背篓，先拿三棵竹笋来，我教你编。',
      '小院西边竹丛底下就有。先看尖，再动手。',
      ['喵！', '【三棵竹笋，换一只背篓的手艺。】'],
    ]),
    {
      lesson: true,
      due: () => {
        const basket = quest('basket')
        // At step 0 the shoots must be in the bag; at a later step they were already handed over
        // and are not asked for again.
        return !!basket && untaught('mie') && (basket.step > 0 || shoots() >= SHOOTS_NEEDED)
      },
      run: (lines) => {
        const basket = quest('basket')!
        // The shoots are taken at step 0 only, and moving on to step 1 keeps them from being taken
        // twice.
        if (basket.step === 0) {
          takeShoots()
          basket.step = 1
        }
        // Craft, strips and save all come before the dialog, so the lesson holds even if its words
        // are cut short.
        teach('mie')
        G.rewards.reward('bamboo_strip', 8)
        G.save.write('basket-lesson')
        const words: Words = [
          '笋够了。先劈竹，再刮篾，手别往刀口送。',
          '底要密，口要紧。一圈压一圈，急了就散。',
          '这八根篾片先拿去。小院里搭个篾匠凳，头一只背篓自己编。',
        ]
        G.ui.dialog(lines(words), refresh)
      },
    },
    {
      lesson: true,
      // The cape builds on the basket craft and also needs three hearts.
      due: () => G.skills.knows('mie') && untaught('cape') && G.errands.hearts('zhoushen') >= 3,
      // Here the craft is learnt at the last word; until then the lesson stays due and would be
      // told again.
      run: (lines) =>
        G.ui.dialog(
          lines(['下雨还往外跑。过来，教你编件蓑衣。', '篾片打底，草绳往下搭。先领口，再肩，水就顺着走了。']),
          () => teach('cape'),
        ),
    },
  ],
  qintiejiang: [
    asks('bellows', [
      '想学打锹。先拉风箱。两天。',
      '一天一回。拉稳。火不许跳。',
      ['喵！', '【拉两天风箱，就能学打铁锹！】'],
    ]),
    {
      // Stands before the spade lesson, so a day's work at the bellows that is due comes first.
      due: () => G.errands.bellowsDue(),
      run: (lines, services) =>
        G.ui.dialog(lines(['炉子正等风。来，拉稳。']), () => G.errands.bellows(services)),
    },
    {
      due: () => {
        const bellows = quest('bellows')
        // Stays due for a finished commission if the spade is still unknown; once `run` has set
        // both, it no longer holds.
        return !!bellows && bellows.step > 0 && (!bellows.done || untaught('spade')) && smithTeaches()
      },
      run: (lines) => {
        // Finished before the save is written, together with the craft and the ingot.
        quest('bellows')!.done = true
        teach('spade')
        G.rewards.reward('iron_ingot', 1)
        G.save.write('smith-lesson')
        const words: Words = [
          '看火。暗红不打。亮红才打。',
          '锹面要薄。锹口要硬。最后一锤轻。',
          '这块铁拿去。打坏了再来。',
          ['喵！', '【亮红才打，最后一锤轻。】'],
        ]
        G.ui.dialog(lines(words), () => {
          // Looked up when the dialog closes, to send the cat either to its forge or to building
          // one first.
          const next = G.S.farm.forge
            ? '去小院铁匠台打一把铁锹吧。'
            : '小院还没有铁匠台：备好木柴、石子和铁锭先把它建起来。'
          G.ui.toast(next, 3.2)
          refresh()
        })
      },
    },
  ],
  tianshu: [
    {
      lesson: true,
      due: () => G.village.flag('millFixed') && untaught('canal'),
      run: (lines) => {
        const words: Words = [
          `你听，${G.world.frozen ? '冰底下还有水声儿' : '轮子又有声儿了'}。水听得懂人话，就是得给它指条路。`,
          '从溪边起头，一锹挨一锹往地里挖。断一格，水就停在那儿。',
          '渠边两格的地，自己会湿。老腰不用弯，水壶也不用提。',
          '不想让它过去，就插块闸板。水声儿一闷，那就是关严实了。',
          '离溪远的地打口井。井里咕咚一声，水就接上了，一样的。',
        ]
        G.ui.dialog(lines(words), () => teach('canal'))
      },
    },
  ],
  linermu: [
    {
      lesson: true,
      due: () => G.village.flag('bridgeFixed') && untaught('wood'),
      // These words teach nothing yet. The craft is bought in the choice that follows, so the
      // lesson stays due, and returns at later talks, until the fee is paid.
      run: (lines, _, chat) =>
        G.ui.dialog(lines(['桥我走过了。木头挑得不差。', '想学，从刨料学起。八十文，料自备。']), () =>
          askWood(chat),
        ),
    },
  ],
  popo: [
    {
      lesson: true,
      due: () => !!quest('herbs')?.done && untaught('compost'),
      run: (lines) => {
        const words: Words = [
          '草认得你了，该去认认土。土也会饿，饿了长不动。',
          '拔下来的草别扔。捆好，埋进坑里，由它睡七天。',
          '枯枝晒干了烧成灰。灰轻，人家土喜欢，撒薄些。',
          '早年溪底的泥也挑来养地。猫儿，别弄得满脚都是。',
        ]
        G.ui.dialog(lines(words), () => {
          teach('compost')
          G.ui.toast('营造册里能挖沤肥坑了，院里的烧荒堆也能用了。', 3)
        })
      },
    },
  ],
  qianzhanggui: [
    {
      // Must stand before the next entry, which is due at any time and would hide it.
      due: () => !G.outskirts.opened() && emptyHanded(),
      quiet: true,
      run: (lines) =>
        G.ui.dialog(lines(['没带粮？按说得先过秤。不过车横在路口，挡了您的道，是我理亏。']), () => {
          // The way is opened before the merchant's sheet appears.
          G.outskirts.unlock(true)
          G.scrolls.merchant()
        }),
    },
    {
      // Catches whatever the entry above leaves, so one put after it would never be reached. It is
      // quiet because a tag would otherwise hang on him all the time.
      due: () => true,
      quiet: true,
      run: (lines) => {
        const words = orderOpen()
          ? '县里催得紧，单子上的数你看看。'
          : '黄豆、面粉，有多少收多少，集上不收粮，我这儿收。'
        G.ui.dialog(lines([words]), () => G.scrolls.merchant())
      },
    },
  ],
}

/**
 * `tagged` asks on behalf of the paper tags and passes over quiet errands and offers held back; a
 * talk still gets both. Before Afu is met, `dueOf('afu')` finds his introduction, while
 * `dueOf('afu', true)` looks on to the radish. During a feast lessons are passed over in both
 * cases, and an errand further down may take their place.
 */
const dueOf = (id: string, tagged = false): Errand | undefined =>
  ERRANDS[id]?.find(
    ({ quiet, offers, lesson, due }) =>
      !(tagged && (quiet || (offers && held(offers)))) && due() && !(lesson && G.villageLife.life.festOn()),
  )

export const installers = [
  installer(
    'v110',
    () => {
      talkTurn('errands', ({ p, first }) => {
        const errand = dueOf(p.id)
        // With nothing due the talk is left to the other turns.
        if (!errand) return false
        const services = (): void => G.village.services(p)
        errand.run(
          (words) => spoken(p, words, first),
          services,
          () => smallTalk(p, false, services),
        )
        return true
      })
      join('errands', {
        // The merchant's standing errand is quiet, so an open order is asked about separately.
        hasNews: (id) => !!dueOf(id, true) || (id === 'qianzhanggui' && orderOpen()),
      })
    },
    3,
  ),
]
