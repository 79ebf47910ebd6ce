/*
 * Shows the cabin's chest beside the bag and moves a whole slot across on a click. `contents`
 * hands out the saved array itself and `pour` changes chest and bag in place, so a successful move
 * only has to save and open the panel anew to show the result. The player's interact action opens
 * it in the house once the `gift` flag is set.
 */
import type { SoundName } from '../../data/sound/names'
import type { BagSlot } from '../../core/saves/state'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { html, type Markup } from '../../interface/kernel/html'
import { from } from '../../interface/kernel/page'
import { nameOf } from './bag.moves'

const SLOTS = 24
type Slots = (BagSlot | null)[]

const contents = (): Slots => {
  const cabin = (G.S.v181 ??= {})
  // A save without a chest gets 24 empty cells on first use; later calls return that same array.
  if (!Array.isArray(cabin.chest)) cabin.chest = Array.from({ length: SLOTS }, () => null)
  return cabin.chest
}

/** Whole slots move: onto the same goods, else into the first empty cell of the given order. */
function pour(source: Slots, i: number, target: Slots, order: readonly number[]): boolean {
  const s = source[i]!
  // A slot with its own wear never merges, as its `dur` would be lost. A matching stack wins over
  // `order` and works even when the target is full: 5 onto 3 makes 8.
  const stack = G.bagPanels.stackable(s) && s.dur === undefined && target.find((t) => t?.id === s.id)
  if (stack) stack.n += s.n
  else {
    const free = order.find((j) => !target[j])
    // Nothing has changed yet, so the goods stay where they were.
    if (free === undefined) return false
    target[free] = s
  }
  source[i] = null
  return true
}

/** The wooden chest in the cabin. */
const chestPanel = () => (): void => {
  const chest = contents()
  const bag = G.S.inv
  const cell = (s: BagSlot | null, where: string, i: number, key?: number): Markup =>
    G.bagPanels.slot(s, html`data-${where}="${i}" title="${s ? nameOf(s.id) : ''}"`, '', key)
  // The hotbar is shown last and filled last, but its cells keep their real bag indices, 0 to 7.
  const proper = bag.map((_, i) => i).slice(8)
  const bar = bag.map((_, i) => i).slice(0, 8)
  const panel = from(
    G.scrolls.scroll(
      '木箱',
      '点一下格子：箱里的拿进行囊，行囊里的放进箱子（整格一起）',
      html`<div class="panes six">
        <div><div class="cap">箱子里<span>${chest.filter(Boolean).length}/${chest.length} 格</span></div>
          <div class="grid">${chest.map((s, i) => cell(s, 'chest', i))}</div></div>
        <div><div class="cap">行囊<span>最后八格是快捷栏</span></div>
          <div class="grid">${proper.map((i) => cell(bag[i]!, 'bag', i))}${bar.map((i) => cell(bag[i]!, 'bag', i, i + 1))}</div></div>
      </div>`,
      'chest181',
    ),
    'cat/bag/chest',
  )

  const moved = (sound: SoundName): void => {
    G.audio.sfx(sound)
    G.ui.hotbar()
    G.save.write('chest')
    G.openChest()
  }
  panel.querySelector<HTMLElement>('.panes')!.onclick = (e) => {
    const at = (e.target as Element).closest<HTMLElement>('.slot')?.dataset
    if (!at) return
    // Dataset values are strings, so cell "0" still counts as true here.
    if (at['chest']) {
      const i = Number(at['chest'])
      if (!chest[i]) return
      if (!pour(chest, i, bag, [...proper, ...bar])) return G.ui.toast('行囊满了。', 1.4)
      return moved('pickup')
    }
    const i = Number(at['bag'])
    const s = bag[i]
    if (!s) return
    // Key items stay in the bag; tools may be put away.
    if (DATA.items[s.id]?.type === 'key') return G.ui.toast(`${nameOf(s.id)}还是随身带着吧。`, 1.6)
    if (
      !pour(
        bag,
        i,
        chest,
        chest.map((_, j) => j),
      )
    )
      return G.ui.toast('箱子装满了。', 1.4)
    moved('ui')
  }
  G.sorting.attachSort(
    panel,
    () => G.sorting.sortArray(chest, true),
    () => G.openChest(),
  )
}

export const installers = [
  installer('v181_farm', (u) => {
    G.openChest = chestPanel()
    u.extend('player', 'interact', (prev) => () => {
      const mine = G.world.id === 'house' && G.S.flags['gift']
      // Anywhere else, or before the flag is set, the earlier interact handlers take over.
      if (!mine || G.world.actAt(...G.player.sensor())?.act !== 'chest') return prev()
      G.audio.sfx('chest')
      G.openChest()
    })
  }),
]
