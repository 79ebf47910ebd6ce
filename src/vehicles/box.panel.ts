import { goodsPanel } from '../cat/bag/goods-box'
import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA } from '../data'
import { VEHICLES, type VehicleKey } from '../data/vehicles/vehicles'
import { picture } from '../data/vehicles/views'
import { G } from '../game'
import { html, type Markup } from '../interface/kernel/html'
import { expire } from '../outskirts/trade/haul'
import { accepts, goodsOf, roomFor } from './cargo'

/** Of `vehicles`: the screen of a cart's bed or a vehicle's box. */
export interface Box {
  /** Without a key, the one shown last; `fresh` begins with the bag and nothing chosen. */
  openBox: (key?: VehicleKey, fresh?: boolean) => void
}

const ROW = 8
export const icon = (key: VehicleKey): Markup =>
  html`<img class="veh-icon" src="${picture(`icon_${key}`)}" alt="" />`
/** One mark for each item that the bed can hold. */
const meter = (used: number, cap: number): Markup =>
  html`<div class="veh-meter">${Array.from({ length: cap }, (_, i) => html`<i class="${i < used && 'on'}"></i>`)}</div>`

export const installers = [
  installer(
    'v190_veh',
    () => {
      let shown: VehicleKey = 'cart'
      const panel = goodsPanel(() => {
        const t = VEHICLES[shown]
        const goods = goodsOf(shown)
        const bed = t.kind === 'push'
        const [cap, unit, place] = bed ? [t.cap, '件', '车斗'] : [t.slots, '格', '车厢']
        const kinds = Object.keys(goods).length
        const used = bed ? G.vehicles.cargoN() : kinds
        return {
          ...{ name: 'veh190', source: 'vehicles/box', saveAs: 'veh' },
          title: `${t.n} · ${place}`,
          sub: bed ? `最多 ${cap} 件 · 货运委托从这里取货` : `车厢 ${cap} 格 · 每格一种东西，最多 99 个`,
          ...{ goods, verb: '装', all: '全装上车', inside: '车里', tab: `${place} ${used}/${cap} ${unit}` },
          none: ['身上没有能装的东西。', ''],
          cells: bed ? Math.max(ROW, Math.ceil(kinds / ROW) * ROW) : cap,
          head: html`<div class="veh-head">${icon(shown)}<b>${place}</b>　已装 ${used} / ${cap} ${unit}</div>`,
          foot: bed ? meter(used, cap) : undefined,
          bound: (id) => !!DATA.items[id]?.cargo && '这是委托的货，送到铺子门口再卸。',
          accepts: (id) => accepts(shown, id),
          room: (id) => roomFor(shown, id),
        }
      })
      join('vehicles', {
        openBox: (key, fresh) => {
          if (key) shown = key
          // yesterday's load is nobody's to deliver any more, and takes up the bed
          expire()
          panel.open(fresh)
        },
      })
    },
    4,
  ),
]
