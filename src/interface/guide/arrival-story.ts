/*
 * Plays the miller's opening scene once the deed is signed, then lets him pass on further news one
 * piece per talk, and adds two rows to the village's list of quests. A check that runs ahead of
 * each guide update starts the scene or, later, has him call the cat over; the scene itself goes
 * from narration through a transition to the dialog that starts the mill quest. Progress lives in
 * the saved flags: storyMill once the scene has begun, and millerTold, which is -1 until he has
 * been heard and then the index from which the next news is sought.
 */
import { VILLAGE } from '../../data/village-name'
import type { State } from '../../core/saves/state'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { AUTUMN, WINTER } from '../../data/seasons'
import { G } from '../../game'
import { heard } from '../../village/people/about'
import { isDark } from '../../village/people/night'
import { held } from '../../village/quests/offers'
import { talkTurn } from '../../village/talk/turns'
import { hasMet } from '../../village/talk/whereabouts'
import type { Line } from '../interface.types'
import { arrivals } from './wishes/town'

const MILLER = 'tianshu'
/**
 * In pixels, unlike MILLER_AT. At 32 pixels a tile this is 64.4 by 51.6, so the cat stands a
 * little below the miller and faces up to him.
 */
const MILL_YARD = [2060.8, 1651.2] as const
/** Before his door, in tiles: later in the day he is elsewhere in the village. */
const MILLER_AT = [64.9, 50.3] as const
/** How often the miller listens for the cat, in frames. */
const LISTEN = 30
/**
 * The frame of the last listening. It belongs to the running program and isn't saved.
 */
let listened = 0

const personName = (id: string): string => DATA.village.npcs[id]!.name
const festival = (): boolean => !!G.villageLife.life.festOn()
/**
 * The total follows from the data: 6 measures at 26 each make 156. Dialog and quest row both take
 * it from here, so they can't disagree.
 */
const levy = () => {
  const { due, amount, cashPer } = DATA.v110.tax
  return { due, amount, cashPer, sum: amount * cashPer, bean: DATA.items['soybean']!.name }
}

/**
 * The greeting depends on whether they had met before this scene, so the caller must find that out
 * before it introduces them.
 */
function scene(met: boolean): Line[] {
  const miller = personName(MILLER)
  return [
    [
      miller,
      met
        ? '小猫，桥板响了四下，我就知道是你。'
        : '哟，你就是西边小院的新主人吧？我姓田，看着村里这座水磨，叫我田叔就行。',
    ],
    [miller, '你听，轮子不转了。上头冲下来的树枝，把北边的水槽堵了三处。我这老腰弯不下去，正发愁呢。'],
    ['cat', '喵！', '【三处树枝？我去清掉！】'],
    [miller, '村里的事还多着呢。先把轮子弄转，往后碰上了，我一件一件讲给你听。'],
  ]
}

/** What he tells later, one thing at each talk; the commission book has it all from the first day on. */
const TOLD = 'millerTold'
/** His scene has begun, but the cat hasn't heard him out: the game may have been closed before his first word. */
const UNHEARD = -1
/**
 * The state object in which the scene was begun since launch. It is compared by identity: a loaded
 * game is another object, so UNHEARD there means the scene was cut short, while in the same object
 * it is merely still on its way.
 */
let playedIn: State | undefined
/**
 * Each entry pairs whether the matter is still open with what he says of it. The saved flag is an
 * index into this list, so putting an entry in between or changing the order shifts what running
 * games hear next. The texts are built anew at each call from season, skills and quests.
 */
const tales = (): [news: boolean, lines: Line[]][] => {
  const miller = personName(MILLER)
  const { due, amount, cashPer, sum, bean } = levy()
  const { S, skills, village } = G
  const soon = village.q('mill')?.done ? '' : '等轮子转起来，'
  const [smith, joiner] = [personName('qintiejiang'), personName('linermu')]
  const how =
    S.season === AUTUMN
      ? '去小院信箱就能交。'
      : S.day <= G.term.lastSow('soybean')
        ? '春夏里种上豆子，赶得上。'
        : '今年种豆来不及了，备好钱也行。'
  // These two add where to learn what is lacking and stay empty for a skill the cat has, so the
  // sentence closes without them.
  const spade = skills.knows('spade') ? '' : `，跟铁匠铺的${smith}学`
  const wood = skills.knows('wood')
    ? ''
    : village.flag('bridgeFixed')
      ? `，得先跟${joiner}学木工`
      : `，得先会木工——替${joiner}把云溪桥修好，他就肯教你`
  return [
    [
      S.tax?.y !== S.year && S.season < WINTER,
      [
        [
          miller,
          `有件事得先告诉你：秋天要交秋粮。秋${G.util.dayName(due)}以前，每户交${bean} ${amount} 斛；没有就折钱，一斛 ${cashPer} 文，一共 ${sum} 文。${how}`,
        ],
        ['cat', '喵。', '【秋粮，记下了。】'],
      ],
    ],
    [
      !skills.knows('canal'),
      [
        [
          miller,
          `光靠水壶浇地，累得很。${soon}我教你开渠；打口井也管用。开渠要铁锹${spade}；打井要木料${wood}。`,
        ],
        ['cat', '喵。', '【水渠，还有井。】'],
      ],
    ],
    [
      S.v116.thicket < DATA.v116.thicket.days,
      [
        [
          miller,
          `东河岸南头那片荆棘后面，是上后山的老矿道，十几年没人走了。${
            S.v116.order.machete
              ? `你的柴刀正好开路。洞口钉着木板，得用镐撬，也找${smith}打。`
              : `想去，就请${smith}打把柴刀开路。洞口钉着木板，得用镐撬，镐也是他打。`
          }`,
        ],
        ['cat', '喵呜……', '【后山……那边会有什么呢。】'],
      ],
    ],
    [
      !G.outskirts.opened(),
      [
        [
          miller,
          `你听，村东头静得很，没有车轴声。去云溪郊外的路口，横着钱掌柜一车粮。他每季${arrivals().map(G.util.dayName).join('、')}来村口，一收三天。卖他一点，面粉也行，他就叫人把车挪开。`,
        ],
        ['cat', '喵。', '【云溪郊外。先找钱掌柜。】'],
      ],
    ],
  ]
}
/**
 * Looks from the saved index on for the first matter still open, and returns true if he spoke.
 * With the canal already learned, the first talk gives entry 0 and saves 1, the second passes over
 * entry 1, gives entry 2 and saves 3. What was passed over doesn't come back, even if it opens
 * again.
 */
function tell(): boolean {
  const { flags } = G.S
  const told = flags[TOLD]
  if (typeof told !== 'number') return false
  const next = tales().findIndex(([news], i) => i >= told && news)
  if (next < 0) return false
  flags[TOLD] = next + 1
  G.ui.dialog(tales()[next]![1])
  return true
}

/** From now on the cat knows the thicket and the miller's account of the mountain. */
function remember(): void {
  G.S.flags['storyMill'] = true
  const { v116 } = G.S
  v116.saw = true
  v116.heard[MILLER] = true
}

/**
 * The flags are set before the first dialog, so a game saved halfway carries UNHEARD and can be
 * told from one in which he was heard.
 */
function play(): void {
  remember()
  playedIn = G.S
  G.S.flags[TOLD] = UNHEARD
  const miller = G.village.people.find((p) => p.id === MILLER)
  const begin = (): void => {
    if (miller) miller.busy = false
    // Must be asked before the introduction on the next line, or the greeting for a stranger would
    // be lost.
    const met = hasMet(MILLER)
    G.people.meet(MILLER) // he says his name
    // From here on the scene counts as heard, and his next talks start with the first entry.
    G.S.flags[TOLD] = 0
    // A mill quest that is already there is left as it is; only the words are shown.
    if (G.village.q('mill')) G.ui.dialog(scene(met))
    else G.village.start('mill', scene(met))
    // Saved last, so that the written game holds 0 and not UNHEARD.
    G.save.write('story-mill')
  }
  const toMill = (): void => {
    G.player.place(...MILL_YARD, 'up')
    G.player.unstick()
    G.camera.snap()
    if (miller) {
      G.villageLife.life.fetch(miller, MILLER_AT)
      miller.busy = true // he waits until it is light
    }
    // Makes the miller the one being talked with before the dialog opens.
    G.village.talkWith = MILLER
  }
  const narration = '【刚过桥，水磨那边的吱呀声越来越慢，停了。小猫循着声音走过去。】'
  G.ui.dialog([['', VILLAGE, narration]], () => {
    // The move happens inside the transition, and he speaks only when it is done. If that never
    // comes, the flag stays at UNHEARD.
    G.transition.run(toMill, { time: 0.5, hold: 300, done: begin })
  })
}

/** With the channel clear, the miller calls the cat over by himself. */
function report(): void {
  const mill = G.village.q('mill')
  // Only step 1 will do: at step 0 the work isn't finished, and a finished quest needs no report.
  if (!mill || mill.done || mill.step !== 1) return
  const miller = heard(MILLER)
  if (miller) G.village.talk(miller)
}

function tick(): void {
  const { S, deed, frameNo, occupation, run, transition, ui, village, world } = G
  if (!S || !run.playing || world.id !== 'yunxi') return
  // nobody is called away from a fish on the line
  if (ui.blocking() || transition.busy || occupation.now || deed.placing) return
  // In hours with fractions: 389 minutes are still too early, 390 make 6.5 and let the scene
  // begin. From 19 on it waits for the next day, and darkness or a festival holds it back as well.
  const hour = S.minutes / 60
  const unheard = S.flags[TOLD] === UNHEARD && playedIn !== S
  const ready = (!S.flags['storyMill'] || unheard) && S.flags['deedSigned']
  // A game that already has the mill quest is spared the scene and only gets the knowledge that
  // goes with it. A scene cut short is then marked as heard, so his news can start.
  if (ready && village.q('mill')) {
    remember()
    if (unheard) S.flags[TOLD] = 0
  } else if (ready && hour >= 6.5 && hour < 19 && !isDark() && !festival()) play()
  else if (frameNo - listened > LISTEN) {
    listened = frameNo
    if (S.flags['storyMill'] && !festival()) report()
  }
}

/** Where to look for a tool that the smith has handed out. */
const find = (tool: string): string =>
  G.safeStore.pend()[tool] ? '腾出一格行囊，点「暂存物品」领回来' : '翻翻箱子和工具房'
/** The smith needs the night. */
const TOMORROW = '隔天去取。'
/** What to do next for the old road to the mountain; empty once the mine's mouth is open. */
export function roadClue(): string {
  // Checked from the far end of the road backwards: open gate, then thicket, then pick. The first
  // obstacle still standing decides the clue.
  const { thicket, order } = G.S.v116
  if (G.S.v117?.gateOpen) return ''
  const timber = G.inv.has('timber')
  // How to come by timber, nearest way first: the shed, the cat's own workbench, then whoever
  // teaches the craft. It is added only to clues where timber is what's missing.
  const hint = G.S.farm.shed?.['timber']
    ? '小院的木料棚里就有，去取来。'
    : G.skills.knows('wood')
      ? `${G.S.farm.wood ? '' : '先点「营造」，在院里建一座木工台。'}到小院木工台上用木柴刨一块木料。`
      : G.village.flag('bridgeFixed')
        ? '桥补好了，再去找林二木，他教你刨木料。'
        : `先学木工：替林二木办好「桥板松了」，他就肯教你刨木料。${
            // he keeps it to himself as long as the cat has its paws full
            !G.village.q('bridge') && held('bridge') ? '眼下你手上事多，他还没开口。' : ''
          }`
  if (thicket < DATA.v116.thicket.days) {
    if (G.inv.has('copper_machete', 'iron_machete', 'steel_machete'))
      return '带着柴刀去东河岸南头的荆棘丛，分三天砍开，后面就是后山。'
    // Either unset, the day key of the order, or 'done' once handed over. Ordered at key 1001, the
    // machete is ready when the key is above 1001, not on the same day.
    const ordered = order.machete
    if (ordered === 'done') return `柴刀没带在身上。${find('copper_machete')}，带上它去东河岸南头的荆棘丛。`
    if (typeof ordered === 'number' && G.hooks.dayKey() > ordered)
      return '柴刀打好了，可以去领了，就在南边秦铁匠铺。'
    if (ordered !== undefined) return `柴刀已在秦铁匠的炉里，${TOMORROW}`
    if (!timber) return `要订柴刀得先有 1 块木料。${hint}`
    return '带 1 块木料、60 文去南边秦铁匠铺订一把柴刀，隔天来取。'
  }
  if (G.inv.has('copper_pick', 'iron_pick', 'steel_pick')) return '带着镐回后山洞口，撬开木板。'
  const pick = G.mine.Q().order['copper_pick']
  if (pick === 'done') return `镐没带在身上。${find('copper_pick')}，带上它回后山洞口。`
  if (pick)
    return G.hooks.dayKey() > pick.day
      ? '镐打好了，可以去领了，就在南边秦铁匠铺。'
      : `镐已在秦铁匠的炉里，${TOMORROW}`
  if (timber) return '去秦铁匠铺订一把镐（1 木料 + 150 文），隔天来取。'
  return `洞口木板要镐才撬得开，订镐要 1 块木料。${hint}`
}

export const installers = [
  installer('v120_story', (u) => {
    talkTurn('the miller tells', ({ p }) => p.id === MILLER && tell())
    u.extend('guide', 'update', (prev) => () => {
      try {
        tick()
      } finally {
        // The guide's own update runs even if the story throws; the error still travels on
        // afterwards.
        prev()
      }
    })
    u.extend('village', 'questRows', (prev) => () => {
      const rows = prev()
      const { S } = G
      if (!S.flags['storyMill']) return rows
      const { due, amount, sum, bean } = levy()
      // Settled by this year's entry in the tax record or by autumn being over. With the new year
      // both fall away and the row opens again.
      const settled = S.tax?.y === S.year || S.season > AUTUMN
      // One text steers the whole row: empty means done, and an ending in TOMORROW means waiting.
      // A clue that sends the cat away until the next day must therefore end with exactly that
      // constant.
      const clue = roadClue()
      const from = personName(MILLER)
      return [
        ...rows,
        {
          name: '秋粮',
          from,
          done: settled,
          desc: settled
            ? '已交清。'
            : `秋 ${due} 日前交 ${amount} 斛${bean}（或折 ${sum} 文）。${S.season < AUTUMN ? '备好豆子，入秋后' : ''}到小院信箱办理。`,
        },
        {
          name: '后山旧路',
          from,
          done: !clue,
          waits: clue.endsWith(TOMORROW),
          desc: clue || (G.S.v117?.gateOpen ? '洞口已经撬开。' : '旧路砍通了，从东河岸南头往南走就上山。'),
        },
      ]
    })
  }),
]
