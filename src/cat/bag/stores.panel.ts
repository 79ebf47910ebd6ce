/*
 * Draws the panels where goods move between the bag and a store, and the tea hut's panel for
 * resting and drying wood. Shed and granary each describe themselves as a view: goods, labels and
 * the moves that answer how many pieces went over. One shared transfer panel draws that view,
 * turns clicks into moves, then asks the view to rebuild itself and draws again. The chosen item
 * travels along as an argument from one drawing to the next.
 */
import type { SoundName } from '../../data/sound/names'
import { join } from '../../core/join'
import { NEAR_BED, tooLateFor } from '../../core/time/bedtime'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { html } from '../../interface/kernel/html'
import { from } from '../../interface/kernel/page'
import { teaEnergy } from '../../build/yard-things'
import type { StoreChoice, BagPanels, StoreView } from '../cat.types'
import { byWorth } from './sorting'
import { shedGoods } from './stores'

const CELLS = 8
/**
 * More than is asked for in earnest: the store's `take` cuts it down to what lies there and what
 * the cat can carry.
 */
const ALL = 999
const nameOf = (id: string): string => DATA.items[id]?.name ?? id

type Panels = Pick<BagPanels, 'transfer' | 'shedPanel' | 'teaPanel'>
const storePanels = (): Panels => {
  const sfx = (name: SoundName): void => G.audio.sfx(name)

  const transfer = (view: StoreView, choice: StoreChoice = null): void => {
    const V = G.bagPanels
    const goods = view.store.filter(([, n]) => n > 0).map(([id, n]) => ({ id, n }))
    goods.sort(byWorth)
    // A choice whose goods have run out finds nothing here, and the bar falls back to its hint.
    const stored = choice && 'store' in choice ? goods.find((s) => s.id === choice.store) : undefined
    // -1 means that no bag slot is chosen; reading the bag at -1 gives undefined, so `held` stays
    // empty.
    const slot = choice && 'bag' in choice ? choice.bag : -1
    const held = G.S.inv[slot]
    const picked = stored?.id ?? held?.id

    const cells = goods.map((s) => V.slot(s, html`data-store="${s.id}"`, s === stored ? 'sel' : ''))
    // Three kinds of goods are followed by five empty cells; from eight kinds on, nothing is
    // added.
    while (cells.length < CELLS) cells.push(V.slot(null))
    const bag = G.S.inv.map((s, i) => {
      // Goods that the store refuses are dimmed and get no `data-bag`, so a click on them finds
      // nothing to act on.
      if (!s || !view.accepts(s.id)) return V.slot(s, null, s ? 'dim' : '')
      return V.slot(s, html`data-bag="${i}"`, i === slot ? 'sel' : '')
    })
    const bar = picked
      ? html`${G.ui.icon(picked)}<span class="grow"><b>${nameOf(picked)}</b> ${
          stored ? `${view.storeLabel} ${stored.n}` : `身上 ${G.inv.count(picked)}`
        }</span>${
          stored
            ? html`<button class="btn" data-take="1">取一件</button><button class="btn pri" data-take="${ALL}">取出来</button>`
            : html`<button class="btn" data-put="1">放一件</button><button class="btn pri" data-put="0">全放进去</button>`
        }`
      : html`<span class="grow">点一样东西，再选放进或取出。</span>`
    const old = document.querySelector('#panel .panes')
    // Read before the new panel is drawn, so that both panes can return to where they were. Coming
    // from a panel of another name they start at the top.
    const scroll = G.ui.panelName === view.name ? [...(old?.children ?? [])].map((e) => e.scrollTop) : []
    const panel = from(
      G.scrolls.scroll(
        view.title,
        view.sub,
        html`${view.top}
          <div class="panes">
            <div><div class="cap">${view.storeLabel}<span>${view.note}</span></div><div class="grid">${cells}</div></div>
            <div><div class="cap">${view.bagLabel}<span>${V.bagNote()}</span></div><div class="grid">${bag}</div></div>
          </div>
          <div class="store-bar">${bar}</div>${view.foot}`,
        view.name,
        view.art,
      ),
      'cat/bag/stores',
    )
    panel.querySelectorAll('.panes > div').forEach((e, i) => {
      e.scrollTop = scroll[i] ?? 0
    })

    const redraw = (next: StoreChoice): void => V.transfer(view.rebuild(), next)
    const afterMove = (moved: number, next: StoreChoice): void => {
      if (moved > 0) sfx('pickup')
      G.ui.hotbar()
      redraw(next)
    }
    const take = (n: number): void => {
      const id = stored!.id
      const moved = view.take(id, n)
      // The view is rebuilt to see what the move left behind. While some remains, the same goods
      // stay chosen for the next click; once the last piece is out, the choice is dropped.
      afterMove(moved, view.rebuild().store.some(([s, k]) => s === id && k > 0) ? { store: id } : null)
    }
    const put = (n: number): void => {
      const id = G.S.inv[slot]?.id
      // The slot was chosen when the panel was drawn. If it has since been emptied or holds
      // something else, nothing is moved and the panel is just drawn afresh.
      if (!id || id !== picked) return redraw(null)
      // Zero stands for all: the count over the whole bag, not just that of the chosen slot.
      const moved = view.put(id, n || G.inv.count(id))
      // The chosen slot may be empty now while another still holds the same goods, so the choice
      // moves to the first slot that has them.
      const left = G.S.inv.findIndex((s) => s?.id === id)
      afterMove(moved, left < 0 ? null : { bag: left })
    }
    panel.querySelector<HTMLElement>('.pbody')!.onclick = (e) => {
      const at = (e.target as Element).closest<HTMLElement>(
        '[data-store],[data-bag],[data-take],[data-put],[data-put-all],[data-tab]',
      )?.dataset
      if (!at) return
      if (at['take']) return take(Number(at['take']))
      // The attribute is text, and the text '0' counts as true, so the button for everything gets
      // through this test too.
      if (at['put']) return put(Number(at['put']))
      if (at['tab']) return G.scrolls.granary(at['tab'])
      if (at['putAll']) {
        view.putAll?.()
        // `putAll` gives no count; the 1 is there to bring the pickup sound.
        return afterMove(1, null)
      }
      sfx('ui')
      redraw(at['store'] ? { store: at['store'] } : { bag: Number(at['bag']) })
    }
    G.sorting.attachSort(panel, view.sort, () => redraw(null))
  }

  const shedView = (): StoreView => {
    const shed = G.wood.shed()
    const wet = G.inv.count('wood_wet') ? '湿柴放进来，晾一夜就干。' : ''
    return {
      name: 'shed',
      title: '木料棚',
      sub: `棚里 ${G.wood.shedCount()}/${G.wood.shedCap()}`,
      art: 'ink_tools',
      top: html`<div class="store-top"><p>木头码在棚里淋不着雨；铁匠台、木工台、篾匠凳和营造都直接从这里取料。${wet}</p><button class="btn" data-put-all="1">身上的木头全放进来</button></div>`,
      store: DATA.v113.shedTakes.map((id) => [id, shed[id] ?? 0] as const),
      storeLabel: '棚里',
      bagLabel: '身上',
      note: shed['wood_wet'] ? '湿柴放一夜就晾干' : '雨淋不着',
      ...shedGoods(),
      // Sorts the shed's own record, the one that `rebuild` reads again for the next drawing.
      sort: () => G.sorting.sortObject(shed),
      rebuild: shedView,
    }
  }

  const drying = (): void => {
    if (tooLateFor(DATA.v113.teaDry.minutes, NEAR_BED)) return
    // Fixed once, before the panel closes, so that the task and the closing message speak of the
    // same number.
    const k = Math.min(G.inv.count('wood_wet'), DATA.v113.teaDry.max)
    G.ui.closePanel()
    const task = (): void => {
      G.S.minutes += DATA.v113.teaDry.minutes
      // The wet wood leaves first, which can free slots for the dry. `addRaw` then skips the
      // carrying limit, as the cat bore these pieces already.
      G.inv.takeId('wood_wet', k)
      const left = G.wood.addRaw('wood', k, true)
      // the dry wood that finds no slot waits with everything else the bag couldn't take
      G.safeStore.keep('wood', left)
      G.ui.hud()
      G.ui.hotbar()
    }
    const done = (): void => {
      sfx('forge')
      G.ui.toast(`湿柴烘干了 ${k} 根。`, 1.8)
    }
    G.transition.run(task, { time: 0.5, hold: 400, done })
  }

  return {
    transfer,
    shedPanel: (choice) => G.bagPanels.transfer(shedView(), choice),
    teaPanel: () => {
      const rested = G.S.farm.teaDay === G.hooks.dayKey()
      const { max } = DATA.v113.teaDry
      // At zero the button is disabled and says why; otherwise it names the number that one drying
      // will take.
      const wet = Math.min(G.inv.count('wood_wet'), max)
      const panel = from(
        G.scrolls.scroll(
          '茶歇小屋',
          '',
          html`<div class="tea-cards">
            <div class="tea-card"><b>一盏热茶</b><p>${G.S.v117.up.stove ? '灶上的铁锅咕嘟着，' : ''}坐下歇一会儿，恢复 ${teaEnergy()} 点体力。每天一次。</p><button class="btn pri" data-tea="rest" ${
              rested && html`disabled`
            }>${rested ? '今天歇过了' : '喝茶休息'}</button></div>
            <div class="tea-card"><b>炉边烘柴</b><p>把身上的湿柴摊在茶炉边烤干，一次最多 ${max} 根，要半小时。</p><button class="btn" data-tea="dry" ${
              !wet && html`disabled`
            }>${wet ? `烘干 ${wet} 根湿柴` : '身上没有湿柴'}</button></div>
          </div>`,
          'tea',
          'ink_tools',
        ),
        'cat/bag/stores',
      )
      panel.querySelector<HTMLElement>('[data-tea=rest]')!.onclick = () => {
        if (G.build.rest()) G.bagPanels.teaPanel()
      }
      panel.querySelector<HTMLElement>('[data-tea=dry]')!.onclick = drying
    },
  }
}

/**
 * The outer call makes the function that opens the panel. Tabs are worked out once for each
 * opening and kept through its redraws, while the view reads the granary's numbers anew each time.
 */
const granary = () => (): void => {
  const tabs =
    G.market.canConsign() &&
    html`<div class="tabs store-tabs"><button class="on" data-tab="store">存取</button><button data-tab="consign">托周婶带卖</button></div>`
  const accepts = (id: string): boolean => G.load.bulk(id) || DATA.items[id]?.type === 'fert'
  const view = (): StoreView => ({
    name: 'granary',
    title: '粮囤',
    sub: `囤里 ${G.granary.granaryCount()}/${G.granary.granaryCap}`,
    art: 'ink_rice',
    top: html`${tabs}<div class="store-top"><p>菜、粮、肥料都能存，最多 ${G.granary.granaryCap} 件。</p><button class="btn" data-put-all="1">身上的菜粮肥料全存进去</button></div>`,
    store: Object.entries(G.S.farm.granary),
    storeLabel: '囤里',
    bagLabel: '身上',
    note: '菜要亲自挑去村里卖',
    accepts,
    put: (id, n) => G.granary.store(id, n),
    take: (id, n) => G.granary.fetch(id, n),
    putAll: () => {
      // Kinds are gathered before anything moves, since storing changes the bag. Goods that fill
      // three slots appear once here and are stored by their full count.
      const kinds = new Set(G.S.inv.flatMap((s) => (s && accepts(s.id) ? s.id : [])))
      for (const id of kinds) G.granary.store(id, G.inv.count(id))
    },
    sort: () => G.sorting.sortObject(G.S.farm.granary),
    rebuild: view,
  })
  G.bagPanels.transfer(view())
}

export const installers = [
  installer(
    'v113',
    () => {
      join('bagPanels', storePanels())
      join('scrolls', { granary: granary() })
      join('ui', {
        buildSite: (site) => {
          G.audio.sfx('open')
          // Any site other than the storage opens the tea panel.
          if (site === 'storage') G.bagPanels.shedPanel()
          else G.bagPanels.teaPanel()
        },
      })
    },
    1,
  ),
]
