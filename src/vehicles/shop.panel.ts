/*
 * Sells vehicles to the cat. Talking to the carpenter leads to the list, a button there to buy,
 * which asks for a yes, and that yes to build, which takes the payment and parks the new vehicle.
 * Ownership and place are written to the shared vehicle record, and only then does sync show them
 * on the map.
 */
import { refuse } from '../core/declare'
import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA } from '../data'
import { ORDER, VEHICLES, type VehicleKey } from '../data/vehicles/vehicles'
import { G } from '../game'
import { html } from '../interface/kernel/html'
import { from } from '../interface/kernel/page'
import { icon } from './box.panel'
import { free } from './vehicles'

/** Of `vehicles`: what the carpenter builds. */
export interface CarpentersShop {
  shop: () => void
  buy: (key: VehicleKey) => void
}

const BUILDER = '林二木'
/**
 * In order of preference, as the first that fits is taken: towards the viewer, right, left, away.
 */
const BESIDE = [
  [0, 44],
  [44, 0],
  [-44, 0],
  [0, -44],
] as const
/**
 * Less than the 44 of the offsets, so neighbouring spots, about 62 pixels from one another, count
 * as apart while a taken one does not.
 */
const APART = 40

function price(key: VehicleKey): string {
  const { copper, items } = VEHICLES[key].cost
  const goods = Object.entries(items).map(([id, n]) => `${DATA.items[id]!.name} ${n}`)
  return `${goods.join('、')} · ${copper} 文`
}
const affords = (key: VehicleKey): boolean => {
  const { copper, items } = VEHICLES[key].cost
  return G.S.copper >= copper && Object.entries(items).every(([id, n]) => G.inv.count(id) >= n)
}
const poor = (key: VehicleKey): false => refuse(`钱或料不够。要的是：${price(key)}`, 3)

function build(key: VehicleKey): void {
  const V = G.vehicles
  if (V.has(key)) return
  // Checked again although buy did so, because the player's answer comes in between; nothing has
  // been taken up to here.
  if (!affords(key)) return void poor(key)
  const { cost, maps } = VEHICLES[key]
  for (const [id, n] of Object.entries(cost.items)) G.inv.takeId(id, n)
  G.S.copper -= cost.copper
  G.ui.hud()
  G.ui.hotbar()
  const { x, y } = G.player
  const map = maps.includes(G.world.id!) ? G.world.id! : 'yunxi'
  const spots = map === 'yunxi' && !V.mounted() ? BESIDE.filter(([a, b]) => free(x + a, y + b)) : []
  const parked = Object.values(V.state().park).filter((at) => at.map === map)
  const clear = spots.find(([a, b]) => parked.every((at) => Math.hypot(at.x - x - a, at.y - y - b) >= APART))
  // First a free spot with room to other vehicles, then merely a free one, then the cat's own
  // place.
  const [dx, dy] = clear ?? spots[0] ?? [0, 0]
  V.state().own[key] = 1
  V.state().park[key] = { map, x: Math.round(x) + dx, y: Math.round(y) + dy, dir: 'down' }
  void G.assets.load(G.assets.of('vehicles'))
  // Has to follow the two entries above, since it rebuilds the list of parked vehicles from them.
  V.sync()
  G.audio.sfx('coin')
  G.save.write('veh')
  if (G.ui.panelName === 'veh190') G.ui.closePanel()
  const how = key === 'cart' ? '‘推车’就能上手' : '‘上车’'
  G.ui.say(BUILDER, `成了。车停在你脚边，走近点${how}。`)
}

function buy(key: VehicleKey): void {
  if (G.vehicles.has(key)) return
  if (!affords(key)) return void poor(key)
  G.ui.choice(`${VEHICLES[key].n}：${price(key)}。就这么办？`, [
    ['就这么办', () => build(key)],
    ['再想想', null],
  ])
}

function shop(): void {
  void G.assets.load(G.assets.of('vehicles'))
  const rows = ORDER.map((key) => {
    const t = VEHICLES[key]
    const has = G.vehicles.has(key)
    // A factor of 1.25 is shown as 25% faster; rounding removes the leftovers of the subtraction.
    const figures =
      t.kind === 'push'
        ? `车斗 ${t.cap} 件 · 货运`
        : `走得快 ${Math.round((t.mul - 1) * 100)}% · 车厢 ${t.slots} 格`
    return html`<div class="irow">${icon(key)}<div class="irow-t"><b>${t.n} · ${figures}</b><span>${t.line}</span></div>
      <div class="irow-r"><span class="price">${has ? '已有' : price(key)}</span><button class="btn ${!has && 'pri'}" data-buy="${key}" ${
        has && html`disabled`
      }>${has ? '已有' : '订造'}</button></div></div>`
  })
  const panel = from(
    G.scrolls.scroll(
      `${BUILDER}的车铺`,
      '车可在小院、村里、郊外和车棚使用 · 进其他屋子、上山会自动停车',
      html`<div class="hub-list">${rows}</div>`,
      'veh190',
    ),
    'vehicles/shop',
  )
  // One handler serves the whole list: closest finds the button even from an element inside it,
  // and a click elsewhere yields no key.
  panel.querySelector<HTMLElement>('.pbody')!.onclick = (e) => {
    const key = (e.target as Element).closest<HTMLElement>('[data-buy]')?.dataset['buy']
    if (key) G.vehicles.buy(key as VehicleKey)
  }
}

export const installers = [
  installer(
    'v190_veh',
    (u) => {
      join('vehicles', { shop, buy })
      u.extend('errands', 'services', (prev) => (person) => {
        // Other people, and the carpenter before the bridge is mended, keep the services they had.
        if (person.id !== 'linermu' || !G.village.flag('bridgeFixed')) return prev(person)
        G.ui.choice(`${BUILDER}的木匠院`, [
          ['看看车（手推车 · 踏车 · 机关车）', () => G.vehicles.shop()],
          ['不用了', null],
        ])
        return true
      })
    },
    5,
  ),
]
