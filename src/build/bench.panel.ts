/*
 * Draws the panel of a bench, with tabs and tiles on the left and the card of one entry on the
 * right, and makes batches from it. Drawing asks `G.benches.benchRecipes` for the tab's entries,
 * picks one, fits the quantity to the materials and builds the markup. A click then crafts or
 * changes the choice, and draws again through `G.benches.bench`. Pick and quantity travel as
 * arguments of that call, while the open tab is kept in `lastTab`. Both functions are called
 * through `G`, so what other features join there takes part too.
 */
import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA } from '../data'
import type { BenchCraft, Materials } from '../data/build/build.types'
import { G } from '../game'
import { html, type Markup } from '../interface/kernel/html'
import { from, sound } from '../interface/kernel/page'
import { bagTakes, finishWork, make } from './crafts'

export type BenchId = 'forge' | 'wood' | 'bamboo'
/** One thing a bench can make. */
export interface BenchEntry {
  key: string
  out: string
  /** How many come of one batch. */
  n: number
  need: Materials
  /** Why it can't be made now: a word for its tile, one for its card, and a line. */
  locked?: readonly [tile: string, card: string, why: string] | false
  /** A line at the foot of its card. */
  note?: string
  /** Makes one batch; false when that failed. */
  run: () => boolean
}
/** Of `benches`. */
export interface Benches {
  bench: (bench: BenchId, pick?: string, quantity?: number) => void
  /** What a tab of a bench lists; features with things of their own extend it by their tabs. */
  benchRecipes: (bench: BenchId, tab: string) => BenchEntry[]
}
/** Of `scrolls`. */
export interface BenchScreens {
  bench: (bench: BenchId) => void
}
/** Of `ui`. */
export interface ForgeScreen {
  forge: () => void
}

/**
 * The first word goes to `benchRecipes`, the second is what the player reads.
 */
type Tabs = readonly (readonly [tab: string, name: string])[]
/**
 * Every bench needs a `make` tab: `show` opens it when no other was left open, and keeps it even
 * when it is empty.
 */
const BENCHES: Record<BenchId, { name: string; ink: string; verb: string; tabs: Tabs }> = {
  forge: {
    name: '铁匠台',
    ink: 'ink_forge',
    verb: '打制',
    tabs: [
      ['make', '打制'],
      ['farm', '田园'],
      ['home', '家什'],
    ],
  },
  wood: {
    name: '木工台',
    ink: 'ink_tools',
    verb: '做',
    tabs: [
      ['make', '做工'],
      ['farm', '田园'],
      ['in', '屋内'],
      ['cat', '猫用品'],
      ['yard', '院子'],
      ['season', '节令'],
    ],
  },
  bamboo: { name: '篾匠凳', ink: 'ink_bamboo', verb: '做', tabs: [['make', '做工']] },
}
/**
 * The most batches in one go. The 最多 button simply asks for this number, and `show` lowers it to
 * what the materials allow.
 */
const MOST = 20
const nameOf = (id: string): string => DATA.items[id]?.name ?? id

/**
 * The three texts of `locked`. A recipe without an entry is called by its id, and without a
 * teacher the last sentence is left out.
 */
function lesson(rec: string): readonly [string, string, string] {
  const { name = rec, teacher } = DATA.recipes?.[rec] ?? {}
  const who = teacher ? `「${name}」：${teacher}。` : ''
  return ['未学', '还没学会这门手艺', `手艺要先向村里懂行的人学。${who}`]
}
/** The rows of a craft table that belong to a bench. */
const entriesOf = (bench: BenchId, kind: string, table: Record<string, BenchCraft> = {}): BenchEntry[] =>
  Object.entries(table)
    .filter(([, row]) => row.bench === bench)
    .map(([key, row]) => ({
      key: `${kind}:${key}`,
      out: row.out,
      n: row.n ?? 1,
      need: row.need,
      locked: row.rec !== undefined && !G.skills.knows(row.rec) && lesson(row.rec),
      run: () => make(row),
    }))

/** How many batches the materials allow. */
function most(need: Materials): number {
  // The scarcest material decides: with 7 wood at 3 a batch and 2 stone at 2 a batch it is min(20,
  // 2, 1) = 1. A craft that needs nothing gives 20.
  const batches = Object.entries(need).map(([id, n]) => Math.floor(G.materials.avail(id) / n))
  return Math.min(MOST, ...batches)
}

/** What a craft was taught for comes first until the cat has its own, or its materials would go into something else. */
const learntFor = ({ out, locked }: BenchEntry): boolean =>
  !locked &&
  ['iron_spade', 'basket'].includes(out) &&
  !G.S.v191.codex?.got[out] &&
  !G.inv.count(out) &&
  !G.equip.has(out)

/**
 * Makes up to `quantity` batches and tells how it went. The materials are checked again before
 * each batch, because the one before has used some up. If a later batch fails, the earlier ones
 * stay made and are reported as a success.
 */
function makeAll(bench: BenchId, { out, n, need, run }: BenchEntry, quantity: number): void {
  let made = 0
  G.wood.benchMode = true
  try {
    while (made < quantity && G.build.has(need) && run()) made++
  } finally {
    // Reset even when a batch throws, or the mode would stay on after the work at the bench.
    G.wood.benchMode = false
  }
  if (made) {
    finishWork(bench)
    // Counts pieces, not batches: 3 batches of 2 are shown as ×6.
    G.ui.toast(`做好了 ${nameOf(out)} ×${made * n}`, 1.8)
    G.ui.hotbar()
    return
  }
  sound('fail')
  G.ui.toast(bagTakes(out) ? '材料不够。' : '行囊满了，腾一格再做。', 1.8)
}

/**
 * One entry in the list. Its `data-key` is what the click handler in `show` picks by. A locked
 * tile shows the short word from `locked` where the name would stand.
 */
const tile = (e: BenchEntry, picked: boolean): Markup => {
  const state = e.locked ? 'locked' : G.build.has(e.need) ? 'ready' : 'lacking'
  return html`<button class="tile ${state} ${picked && 'on'}" data-key="${e.key}">${G.ui.icon(e.out)}<span>${
    e.locked ? e.locked[0] : nameOf(e.out)
  }</span>${!e.locked && e.n > 1 && html`<i>×${e.n}</i>`}</button>`
}

/** A row a material: what there is of it, and what it takes. */
export const needRows = (need: Materials, times = 1): Markup[] =>
  Object.entries(need).map(([id, n]) => {
    // All there is, not cut to the need, so 7 wood for two batches of 3 reads 7/6.
    const have = G.materials.avail(id)
    return html`<div class="need ${have < n * times && 'short'}">${G.ui.icon(id)}<span>${nameOf(id)}</span><b>${have}/${n * times}</b></div>`
  })

function card(bench: BenchId, e: BenchEntry | undefined, quantity: number): Markup {
  if (!e) return html`<p class="empty">这里还没有能做的东西。</p>`
  // What is worn counts as one more: 3 in the bag and one put on read as 4.
  const tag = e.locked ? e.locked[1] : `一次出 ${e.n} 件 · 身上有 ${G.inv.count(e.out) + +G.equip.has(e.out)}`
  const head = html`<div class="card-head">${G.ui.icon(e.out, 'big')}<div><h3>${nameOf(e.out)}</h3><small>${tag}</small></div></div>
    <p>${DATA.items[e.out]?.desc}</p>`
  const note = e.note && html`<p class="quiet">${e.note}</p>`
  // Returns before the quantity and the make button, so a locked entry can't be made from its
  // card.
  if (e.locked) return html`<div class="card-text">${head}<p class="why">${e.locked[2]}</p>${note}</div>`
  // The quantity is at least 1 even when there is material for none; this is the case that
  // disables the button.
  const able = most(e.need) >= quantity
  return html`<div class="card-text">${head}${needRows(e.need, quantity)}${note}${
    G.S.farm.storage && html`<p class="quiet">木料棚里的料也算在内。</p>`
  }</div>
    <div class="card-acts"><button class="btn" data-q="${quantity - 1}" aria-label="少做一件">－</button><b>${quantity}</b><button
      class="btn" data-q="${quantity + 1}" aria-label="多做一件">＋</button><button class="btn" data-q="${MOST}">最多</button><button
      class="btn pri" id="bench-make" ${!able && html`disabled`}>${BENCHES[bench].verb} ×${quantity}</button></div>`
}

/** The tab each bench was left at. */
const lastTab: Partial<Record<BenchId, string>> = {}

/**
 * Draws the whole panel anew for each change. `pick` is an entry's key; one that the open tab
 * doesn't list falls through to the next choice.
 */
function show(bench: BenchId, pick?: string, wanted = 1): void {
  const { name, ink, tabs } = BENCHES[bench]
  // Tabs without entries are hidden, and with `make` alone there is no row of tabs.
  const filled = tabs.filter(([tab]) => tab === 'make' || G.benches.benchRecipes(bench, tab).length)
  const tab = lastTab[bench] ?? 'make'
  const entries = G.benches.benchRecipes(bench, tab)
  // In this order: what was asked for, what was just taught, what can be made now, what is learnt,
  // and last the first one even if locked.
  const chosen =
    entries.find((e) => e.key === pick) ??
    entries.find(learntFor) ??
    entries.find((e) => !e.locked && G.build.has(e.need)) ??
    entries.find((e) => !e.locked) ??
    entries[0]
  // Also catches the buttons' raw numbers: 0 from － becomes 1, and 20 from 最多 becomes 2 when there
  // are 7 wood at 3 a batch.
  const quantity = G.util.clamp(wanted, 1, Math.max(1, chosen ? most(chosen.need) : 1))
  // Read before the panel is drawn again and put back afterwards, or each click would throw the
  // list back to its top. The name holds the bench, so another bench starts at 0.
  const scrolled = document.querySelector(`#panel[data-name="bench_${bench}"] .tiles`)?.scrollTop ?? 0
  const panel = from(
    G.scrolls.scroll(
      name,
      '',
      html`<div class="shelf"><div class="shelf-l">${
        filled.length > 1 &&
        html`<div class="tabs">${filled.map(
          ([key, word]) => html`<button data-tab="${key}" class="${key === tab && 'on'}">${word}</button>`,
        )}</div>`
      }<div class="tiles">${entries.map((e) => tile(e, e === chosen))}</div></div>
        <div class="shelf-r">${card(bench, chosen, quantity)}</div></div>`,
      `bench_${bench}`,
      ink,
    ),
    'build/bench',
  )
  panel.querySelector('.tiles')!.scrollTop = scrolled
  // One handler for all buttons; what was clicked is told by its id and data attributes.
  panel.querySelector<HTMLElement>('.shelf')!.onclick = (event) => {
    const button = (event.target as Element).closest<HTMLButtonElement>('button')
    if (!button || button.disabled) return
    const { key, q, tab: other } = button.dataset
    if (button.id === 'bench-make') {
      makeAll(bench, chosen!, quantity)
      // Drawn again with the same entry but no quantity, so it goes back to 1 and the counts are
      // fresh.
      return G.benches.bench(bench, chosen!.key)
    }
    sound('ui')
    if (other) lastTab[bench] = other
    // A new tab drops the pick, since its entries are others. － and ＋ carry no key and keep the
    // chosen entry; a tile carries no quantity and starts at 1.
    G.benches.bench(bench, other ? undefined : (key ?? chosen?.key), Number(q ?? 1))
  }
}

export const installers = [
  installer('v113', () => {
    join('benches', {
      bench: show,
      // Gives rows for `make` and `farm` only; the other tabs are empty here. The prefixes `c` and
      // `p` keep equal keys of the two tables apart.
      benchRecipes: (bench, tab) =>
        tab === 'make'
          ? entriesOf(bench, 'c', DATA.crafts)
          : tab === 'farm'
            ? entriesOf(bench, 'p', DATA.pcCrafts)
            : [],
    })
    join('scrolls', { bench: (bench) => G.benches.bench(bench) })
    join('ui', { forge: () => G.benches.bench('forge') })
  }),
]
