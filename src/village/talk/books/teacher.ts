/*
 * Trades three fish for the teacher's two books. One talk turn lets the boy hint at the books, the
 * other offers to hand over fish and leads into `give`. Both work on the same saved record,
 * `v182`, and once its `shen` is 1 neither takes a talk any more.
 */
import { isMap } from '../../../core/is-map'
import { installer } from '../../../core/units'
import { random } from '../../../core/random'
import { DATA } from '../../../data'
import { G } from '../../../game'
import type { Person } from '../../people/people.types'
import { talkTurn } from '../turns'
import { nameOf } from '../words'

interface BookState {
  /** The boy has told of the books. */
  hint: 0 | 1
  /** The teacher has given them away. */
  shen: 0 | 1
  /** The day of the boy's last reminder. */
  remind: number
}
declare module '../../../core/saves/state' {
  interface State {
    v182?: Partial<BookState>
  }
}
/** What the teacher gives for a pot of fish soup. */
export interface TeachersGift {
  FISH_NEED: number
  state: () => BookState
  give: (p: Person) => void
}

const FISH_NEED = 3
/**
 * A draw below this brings the reminder, so about three talks in ten do until one has succeeded
 * that day.
 */
const REMINDS = 0.3

function state(): BookState {
  // Missing fields are filled in on the saved object itself, so a write such as `state().shen = 1`
  // goes straight into the save.
  const known = isMap(G.S.v182) ? G.S.v182 : (G.S.v182 = {})
  known.hint ??= 0
  known.shen ??= 0
  known.remind ??= -1
  return known as BookState
}
/** The kinds of fish in the bag, the cheapest first. */
const fish = (): string[] =>
  Object.keys(DATA.items)
    .filter((id) => DATA.items[id]!.type === 'fish' && G.inv.count(id) > 0)
    .sort((a, b) => (DATA.items[a]!.sell ?? 0) - (DATA.items[b]!.sell ?? 0))
const fishCount = (): number => fish().reduce((n, id) => n + G.inv.count(id), 0)

function give(p: Person): void {
  const name = nameOf(p)
  const n = fishCount()
  if (n < FISH_NEED)
    return G.ui.dialog([
      [name, `嗯？${n} 条小鱼……`],
      ['', '先生只是看了看，笑着摆手：「这点儿不够熬一锅汤，留着自己吃。多攒几条，再来。」'],
      ['cat', '喵。', '【三四条才行。再去钓几条。】'],
    ])
  // The check above guarantees that `left` gets down to 0. With 2 of the cheapest kind and 4 of
  // the next, the loop takes 2, then 1; further kinds get a part of 0 and are skipped.
  let left = FISH_NEED
  for (const id of fish()) {
    const part = Math.min(left, G.inv.count(id))
    if (part) G.inv.takeId(id, part)
    left -= part
  }
  // Set before the save is written, so that a reloaded game can't hand out the books twice.
  state().shen = 1
  G.rewards.reward('village_book', 1)
  G.rewards.reward('people_book', 1)
  G.audio.sfx('success')
  G.ui.toast('沈先生给了你村史册和人物册。', 3)
  G.save.write('shen-books')
  G.ui.hotbar()
  G.ui.dialog([
    [name, '倒还活蹦乱跳的。放下便是，水我已经烧上了……并非在等谁。'],
    [name, '是小满说的吧。这孩子背书记不住，这种事倒一字不落。'],
    [name, '箱底这两册，搁了好些年。你索性拿去，翻的时候，爪子收一收。'],
    ['', '获得：村史册、人物册', '在行囊里选中，点「翻看」。村史册末页还空着，沈先生说要慢慢续。'],
  ])
}

/** The boy can't keep the teacher's secret. */
function hint(p: Person): boolean {
  const told = state()
  const name = nameOf(p)
  if (!told.hint) {
    // Telling the secret leaves `remind` alone, so a second talk on the same day may already bring
    // a reminder.
    told.hint = 1
    G.ui.dialog([
      [name, '我跟你说，先生书箱底下压着两本旧册子，一本写咱们村从前的事，一本写村里的人！'],
      [name, '我偷看让他逮着了，正要罚抄，他闻见我手里拎着鱼，就……就让我走了！'],
      [name, '先生最爱喝鱼汤，就是不肯说，谁家炖鱼他散步就散到谁家！'],
      [name, '你会钓鱼，给他送几条去，别说是我讲的，你就说是鱼讲的！'],
      ['cat', '喵。', '【先生爱鱼，册子在书箱里……记下了。】'],
    ])
    return true
  }
  const today = G.hooks.dayKey()
  // A failed draw changes nothing, and the next talk that day draws again.
  if (told.remind === today || random() >= REMINDS) return false
  told.remind = today
  G.ui.say(name, '对了对了，沈先生那边……鱼别太少，三四条才够他熬一锅汤，嘿嘿。')
  return true
}

export const installers = [
  installer(
    'v182_people',
    () => {
      G.teacher = { FISH_NEED, state, give }
      talkTurn('old books', ({ p, first }) => {
        const open = p.id === 'xiaoman' && !first && G.village.q('dragonfly')?.done && !state().shen
        return !!open && hint(p)
      })
      talkTurn('fish soup', ({ p }) => {
        // One fish is enough for the offer to appear. With fewer than three, `give` only names the
        // count and takes none.
        if (p.id !== 'shen' || state().shen || !fishCount()) return false
        G.ui.choice(nameOf(p), [
          ['把鱼递给先生', () => give(p)],
          ['没什么事，随便坐坐', null],
        ])
        return true
      })
    },
    1,
  ),
]
