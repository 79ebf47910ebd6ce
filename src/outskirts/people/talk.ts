/*
 * Decides what the townspeople say and offer when the cat talks to them. The talk turn passes a
 * townsman to `address`, which sorts them by fair, id and boat and leaves the walkers for last.
 * Most small talk goes through `remark`, whose memory lives in the `last` map, while meetings,
 * talks and the cook's fish are kept in the town's record. Menus open from the callback of the
 * line before them.
 */
import { installer } from '../../core/units'
import { guard } from '../../core/guard'
import { DATA } from '../../data'
import type { BankId, ResidentId } from '../../data/outskirts/people/people'
import {
  BANK_WORDS,
  BEFORE_FAIR,
  BOATWOMAN_WORDS,
  COOK,
  GUARD_WORDS,
  LETTER,
  MERCHANT_WORDS,
  RESIDENT_WORDS,
  type Said,
  SPRING_RIVER,
  WALKER_NAMES,
  WALKER_WORDS,
} from '../../data/outskirts/people/words'
import type { ItemId } from '../../data/tables'
import { SPRING } from '../../data/seasons'
import type { Merchant } from '../../data/types'
import { G } from '../../game'
import type { Line, Option } from '../../interface/interface.types'
import { acquaint, face, nextRemark } from '../../village/talk/meeting'
import { talkTurn } from '../../village/talk/turns'
import { DOORS } from '../places/doors'
import { spst } from '../places/records'
import { isTownsman, townsmen, type Townsman } from './people'

/** What each said last, so that nobody says it twice in a row. */
const last = new Map<string, number>()
/**
 * `who` is a key, not always a person: all walkers share `ped`, so two of them don't repeat each
 * other in a row. The pool may change between calls but must not be empty.
 */
export function remark(who: string, pool: readonly string[]): string {
  const index = nextRemark(pool, last.get(who))
  last.set(who, index)
  return pool[index]!
}
/**
 * A plain string is spoken by `name`; an array becomes a line of the cat's.
 */
const lines = (name: string, words: readonly Said[]): Line[] =>
  words.map((one) => (typeof one === 'string' ? [name, one] : ['cat', ...one]))

/** Notes a first meeting, in the town's own record and in the illustrated book. */
function meet(key: string): boolean {
  // Asked for at each meeting; whether it is the first is told by `acquaint` alone.
  guard('a page of the book', () => G.outskirtsBook.note('renwu', key))
  return acquaint(G.outskirts.st().met, key)
}

const FAIR_SOON = 3
/**
 * The fair's own day doesn't count: for a fair on day 5 this holds on days 2, 3 and 4.
 */
const fairIsNear = (): boolean => {
  const { day } = G.S
  return DATA.v190.fair.days.some((fair) => fair > day && fair - day <= FAIR_SOON)
}
/**
 * The speaker's name is drawn anew each time. Afterwards the walker stands half a second before
 * going on.
 */
function passing(p: Townsman): void {
  const pool = fairIsNear() ? [...WALKER_WORDS, BEFORE_FAIR] : WALKER_WORDS
  G.ui.say(G.util.pick(WALKER_NAMES), remark('ped', pool), undefined, () => {
    if (p.pace) p.pace.wait = 0.5
  })
}
/**
 * At night the whole dialog is told each time, by day a single remark.
 */
function guardTalk({ n: { name } }: Townsman): void {
  if (G.outskirts.night()) G.ui.dialog(lines(name, GUARD_WORDS.night))
  else G.ui.say(name, remark('guard', GUARD_WORDS.day))
}

/** The boatmen sail; the first time they have a word to say as well. */
function bank({ n: { name } }: Townsman, id: BankId): void {
  // The dock is the tail of the id; for those on the bank who aren't boatmen it stays undefined.
  const dock = /^boatman222_(.*)/.exec(id)?.[1]
  // An entry in `last` doubles as a sign that this boatman has spoken, so later talks go straight
  // to the crossing. That memory isn't in the town's record.
  if (dock && last.has(id)) return G.town.offer(dock)
  const spring = id === 'fisher222' && G.S.season === SPRING
  G.ui.say(name, remark(id, spring ? [...BANK_WORDS[id], SPRING_RIVER] : BANK_WORDS[id]), undefined, () => {
    if (dock) G.town.offer(dock)
  })
}

const LEAVE: Option = ['走了', null]
function merchant({ n: { name } }: Townsman, fair: Merchant): void {
  meet(fair)
  // Both pools are joined before choosing, so the remembered index counts through the two
  // together.
  const line = remark(fair, [...DATA.v190.fair.lines[fair], ...MERCHANT_WORDS[fair]])
  G.ui.say(name, line, undefined, () =>
    G.ui.choice(name, [
      [fair === 'yaocai' ? '卖采集物' : '看看货', () => G.outskirts.trade(`fair:${fair}`)],
      LEAVE,
    ]),
  )
}

const LETTER_ITEM = 'letter_red'
/**
 * A letter waiting in the safe store counts as held, or a second one would be handed out.
 */
const hasLetter = (): boolean => G.inv.count(LETTER_ITEM) > 0 || !!G.safeStore.pend()[LETTER_ITEM]
/** The letter for the roof; who has lost it gets another. */
function giveLetter(): void {
  // 2 is delivered, nothing is not yet taken, and what remains is taken. Only in that last case
  // can the letter be lost; a truthy answer from `add` is treated as a full bag.
  const { letter } = spst().roof
  if (letter === 2) return G.ui.dialog([...LETTER.delivered])
  if (!letter) return G.outskirts.hooks.takeLetter()
  if (hasLetter()) return G.ui.dialog([...LETTER.carried])
  if (G.inv.add(LETTER_ITEM, 1, true)) return G.ui.dialog([...LETTER.full])
  G.audio.sfx('pickup')
  G.ui.dialog([...LETTER.lost])
}

/**
 * The order is the order of giving: dried fish goes before fresh.
 */
const FISH = ['dried_fish', 'fish_crucian', 'fish_carp'] as const satisfies readonly ItemId[]
/** So much fish opens the corner gate. */
const FRIEND = 2
function cook(name: string): Option[] {
  // Created at the first menu and kept in the town's record, so `give` below changes the stored
  // count.
  const chen = (G.outskirts.st().chen ??= { fish: 0, door: false })
  if (chen.door) return [['去菜园（东角门）', () => DOORS.garden2.use()]]
  // Without fish the cook has no offer of her own, and her menu keeps just the chat and the
  // leaving.
  const fish = FISH.find((id) => G.inv.count(id) > 0)
  if (!fish) return []
  // Takes the kind found when the menu was built. The first gift makes 1 and leaves the door shut;
  // the second makes 2 and opens it.
  const give = (): void => {
    G.inv.takeId(fish)
    chen.fish++
    chen.door = chen.fish >= FRIEND
    G.audio.sfx('eat')
    G.ui.dialog(lines(name, chen.door ? COOK.door : COOK.fish))
  }
  return [['悄悄递一条鱼（讨好）', give]]
}
/**
 * Functions rather than ready lists, so each menu shows the state of that moment, such as fish in
 * the bag or an open gate.
 */
const OFFERS: Record<ResidentId, (name: string) => Option[]> = {
  qianxiaozhang: () => [['看委托板', () => G.outskirts.hooks.board()]],
  zhoucangtou: () => [['进粮仓', () => DOORS.granary.use()]],
  chenerjie: cook,
  liudabo: () => [
    ['喝茶 / 点心', () => G.outskirts.hooks.shop('chalou')],
    ['瓦檐巷的竹梯', () => (spst().roof.letter ? giveLetter() : G.ui.dialog([...LETTER.asks], giveLetter))],
  ],
}

function resident({ n: { name } }: Townsman, id: ResidentId): void {
  const { talk } = G.outskirts.st()
  const { first, again, chat } = RESIDENT_WORDS[id]
  // `meet` records the meeting as it answers, so it may be called just once per talk. Later
  // greetings use the first `again` line if there is one, otherwise a remark from the chat.
  const words = meet(id) ? first : [again.length ? again[0]! : remark(id, chat)]
  talk[id] = (talk[id] ?? 0) + 1
  G.ui.dialog(lines(name, words), () =>
    G.ui.choice(name, [...OFFERS[id](name), ['聊两句', () => G.ui.say(name, remark(id, chat))], LEAVE]),
  )
}

/** Has a word with somebody of the town. */
export function address(p: Townsman): void {
  face(p)
  // The fair comes first, and `passing` is what remains when no id or mark fits.
  if (p.fair) merchant(p, p.fair)
  else if (p.id in RESIDENT_WORDS) resident(p, p.id as ResidentId)
  else if (p.id in BANK_WORDS) bank(p, p.id as BankId)
  else if (p.id === 'guard') guardTalk(p)
  else if (p.boat) G.ui.say(p.n.name, remark(p.id, BOATWOMAN_WORDS))
  else passing(p)
}
/** The tale in the tea house is told wherever its teller stands. */
export function callFor(id: ResidentId): void {
  // Searches people who are inside too, so the tale can be told outside the teller's hours. If
  // nobody has the id, nothing happens.
  const p = townsmen().find((one) => one.id === id)
  if (p) address(p)
}

export const installers = [
  installer(
    'v190_npc',
    () =>
      talkTurn('townspeople', ({ p }) => {
        // False leaves the turn to others; true says it has been dealt with.
        if (!isTownsman(p)) return false
        address(p)
        return true
      }),
    1,
  ),
]
