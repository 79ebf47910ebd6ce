/*
 * Builds the right pane of the bag screen as markup and hands it to the shared bagPanels as
 * detailHTML. Each call reads the selection state in G.bagPanels.inv and the live game state
 * afresh and stores nothing, so the pane is right only if it is drawn again after a change. The
 * worn gear comes first; below it stands the card of the chosen thing, or the cat's condition and
 * a hint when nothing is chosen. The buttons carry no handlers: their data-act keys are read by
 * the pane's click handler and passed to bagAct.
 */
import { inHand } from '../../core/input/button-words'
import { join } from '../../core/join'
import type { BagSlot } from '../../core/saves/state'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { MACHETES } from '../../data/mountain/tuning'
import { G } from '../../game'
import { BAG } from '../../interface/kernel/glyphs'
import { html, type Markup } from '../../interface/kernel/html'
import { nameOf } from './bag.moves'
import { roomHere } from '../../build/home/placing'
import { recyclable } from '../../build/home/recycling'
import type { BagPanels } from '../cat.types'
import type { BodySlot } from './worn'

const BODY: readonly BodySlot[] = ['back', 'coat']
/**
 * Ids that mayDrop refuses whatever their item type is.
 */
const KEPT = new Set([
  ...['hoe', 'can', 'rod', 'iron_spade', 'basket', 'iron_hoe'],
  // without one the way up the mountain would stay shut for ever
  ...MACHETES,
])
/**
 * The key must be one that bagAct knows, otherwise pressing the button does nothing.
 */
type Button = readonly [key: string, label: string]
const DROP: Button = ['drop181', '丢弃']
/**
 * An id without an entry in the data counts as having an empty type, so it passes the type test
 * and can be thrown away.
 */
const mayDrop = (id: string): boolean =>
  !KEPT.has(id) &&
  !['quest', 'book', 'key'].includes(DATA.items[id]?.type ?? '') &&
  DATA.v119.furnById[id]?.cat !== 'reward'

const moving = (): string =>
  inHand(
    '点它，再点「移动」，就能换个格子。',
    '按住物品拖到别的格子，就能挪位置。',
    '选中它，再选「移动」，就能换个格子。',
  )

/** The right side of the bag screen: what the cat wears, how it fares, and the chosen thing with its actions. */
export const card = (): Pick<BagPanels, 'detailHTML'> => {
  const tagged = (icon: Markup, name: string, tag: string, rest: Markup): Markup =>
    html`<div class="card"><div class="card-h">${icon}<div><b>${name}</b><span>${tag}</span></div></div>${rest}</div>`
  // The index in primary gets the highlighted style; -1 matches no button and leaves them all
  // plain.
  const acts = (buttons: readonly Button[], primary = 0): Markup =>
    html`<div class="acts">${buttons.map(
      ([key, label], i) =>
        html`<button class="btn${i === primary ? ' pri' : ''}" data-act="${key}">${label}</button>`,
    )}</div>`
  const big = (id: string): Markup => G.ui.icon(id, 'big')

  const equipment = (): Markup => {
    const wearing = G.equip.st()
    // BODY fixes the order of the cells. Each carries data-eq, by which a click selects the body
    // slot instead of a bag slot.
    const cells = BODY.map((body) => {
      const id = wearing[body]
      const sel = G.bagPanels.inv.selEq === body ? 'sel' : ''
      const cell = G.bagPanels.slot(
        id ? { id, n: 1 } : null,
        html`data-eq="${body}" title="${id ? nameOf(id) : ''}"`,
        sel,
      )
      return html`<div>${cell}${G.equip.slots[body]}${!id && ' · 空'}</div>`
    })
    return html`<div class="cap">装备<span>穿在身上才生效</span></div><div class="equip">${cells}</div>`
  }

  const live = (): Markup => {
    const { back, coat } = G.equip.st()
    const row = (name: string, value: string): Markup => html`<div><span>${name}</span><b>${value}</b></div>`
    return html`<div class="card live"><div class="cap">此刻的小猫<span>穿戴即生效</span></div>${[
      row('体力', `${Math.round(G.S.energy)} / ${G.S.maxEnergy}`),
      row('菜粮负重', `${G.load.load()} / ${G.load.cap()}`),
      row('背上', back ? `${nameOf(back)} · 容量已提升` : '空 · 只能手抱'),
      row('身上', coat ? `${nameOf(coat)} · 遮雨` : '空 · 雨天会淋湿'),
    ]}</div>`
  }

  const facts = (s: BagSlot): Markup => {
    const item = DATA.items[s.id]
    const max = item?.maxDur
    // A slot without its own dur counts as unworn: with a maximum of 320 it shows 320/320. Below
    // zero is shown as 0, and 0 adds the mark for broken.
    const dur = Math.max(0, s.dur ?? max ?? 0)
    const load = DATA.v113.wood.includes(s.id) && `${G.load.load()}/${G.load.cap()}`
    // Each value is either text or something falsy, and the falsy ones are left out when the list
    // is drawn. A new fact therefore needs a condition in front, not an if around it.
    const list: (readonly [string, string | number | false | undefined])[] = [
      ['水', s.id === 'can' && `${G.S.water}/${DATA.cfg.canCapacity}`],
      ['耐久', max && `${dur}/${max}${dur ? '' : '（坏了）'}`],
      ['吃了', item?.energy && `体力 +${item.energy}`],
      ['施肥', item?.fert && `地力 +${item.fert}`],
      ['负重', item?.cap && `${item.cap}（菜粮、矿、木头合计）`],
      ['扛着木头', load],
      ['参考价', item?.sell && `${item.sell} 文`],
    ]
    return html`<div class="facts">${list.map(([name, v]) => v && html`<span>${name} <b>${v}</b></span>`)}</div>`
  }

  // The order of the pushes matters, because the first entry may become the highlighted button.
  // What is pushed after primary is worked out can never be highlighted by being first.
  const buttons = (s: BagSlot, i: number): Markup => {
    const item = DATA.items[s.id]
    const body = G.equip.slotOf(s.id)
    const list: Button[] = []
    if (s.id === 'deed' && !G.S.flags['deedSigned']) list.push(['deedsign', '展开地契 · 按下爪印'])
    else if (s.id === 'deed') list.push(['deedbook', '翻开营造册'])
    if (item?.type === 'furniture' && roomHere()) list.push(['furn181', '摆放'])
    if (item?.type === 'book') list.push(['read182', '翻看'])
    if (body) list.push(['wear', G.equip.verb[body]])
    if (item?.energy) list.push(['eat', '吃掉'])
    // Slots 0 to 7 are the quick bar. Both labels send the same key, and equip looks at the index
    // again to decide what to do; the slot already in hand gets neither.
    if (i >= 8) list.push(['equip', '放到快捷栏'])
    else if (i !== G.S.sel) list.push(['equip', '拿在手上'])
    // eating, moving and throwing away are never what a slip of the thumb should do
    const primary = list.length && list[0]![0] !== 'eat' ? 0 : -1
    list.push(['hold', '移动'])
    if (s.n > 1) list.push(['split', '拆一半'])
    if (recyclable(s.id)) list.push(['recycle191', `回收 · ${G.market.afuPrice(s.id)} 文`])
    if (mayDrop(s.id)) list.push(DROP)
    return acts(list, primary)
  }

  // Tries the worn piece first, then the lifted stack, then the selected slot. A lifted stack
  // hides the worn piece, since the next tap will put it down.
  const chosen = (): Markup | null => {
    const { sel, hold, selEq } = G.bagPanels.inv
    const worn = selEq && G.equip.st()[selEq]
    if (worn && !hold)
      return tagged(
        big(worn),
        nameOf(worn),
        `${G.equip.slots[selEq]}位 · 穿在身上`,
        html`<p>${DATA.items[worn]?.desc}</p>${acts([['unwear', '卸下']])}`,
      )
    // Lifting takes nothing out of the bag: hold keeps just the slot index and a count, so the
    // thing itself is still read from its slot.
    const lifted = hold && G.S.inv[hold.from]
    if (lifted)
      return tagged(
        big(lifted.id),
        nameOf(lifted.id),
        `拿起了 ${hold.n} 件`,
        html`<p>点一个格子放下：空着的格子直接放，同样的东西叠在一起，不同的东西互换位置。</p>${acts([
          ['unhold', '放回原处'],
          ...(mayDrop(lifted.id) ? [DROP] : []),
        ])}`,
      )
    const s = sel === null ? null : G.S.inv[sel]
    // Slot 0 is a valid choice, so sel is compared with null and not tested for truth.
    if (!s || sel === null) return null
    const type = DATA.items[s.id]?.type
    const tag = [
      type ? DATA.v113.types[type] : '物件',
      s.n > 1 ? `×${s.n}` : '1 件',
      ...(sel < 8 ? [`快捷栏 ${sel + 1}`] : []),
      ...(sel === G.S.sel ? ['手上'] : []),
    ].join(' · ')
    return tagged(
      big(s.id),
      nameOf(s.id),
      tag,
      html`<p>${DATA.items[s.id]?.desc}</p>${facts(s)}${buttons(s, sel)}`,
    )
  }

  return {
    detailHTML: () => {
      // With a thing chosen, neither the cat's condition nor the button for the pending store is
      // drawn.
      const thing = chosen()
      if (thing) return html`${equipment()}${thing}`
      // keys and gamepads come by here sooner than by the button beside the map
      const kept = G.safeStore.pendN() > 0 && acts([['pend', '查看暂存物品']], -1)
      return html`${equipment()}${live()}<div class="card none">${BAG}<p>点一下物品，看看它是什么。</p><p>${moving()}</p></div>${kept}`
    },
  }
}

export const installers = [installer('v113', () => void join('bagPanels', card()), 3)]
