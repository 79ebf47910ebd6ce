import { absDay } from '../calendar/days'
import type { Ctx } from '../core/core.types'
import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA, MANIFEST } from '../data'
import { G } from '../game'
import type { Line } from '../interface/interface.types'
import { thingsWhere } from '../world/things'
import { onMountain } from './module'
import { places } from './mountain.state'

/** Of `mountain`: from a faint or a night out to the next morning; also the mine's. */
export interface Rescue {
  /** The coming day summary follows a faint. */
  faint: boolean
  /** What stayed behind. */
  dropped: { id: string; n: number }[]
  rescuer: string
  /** The last sleep was without a bed: the morning brings less. */
  restSlept: boolean
  /** The cat lies down in the rest shed. */
  shedSleep: boolean
  /** Out of strength on the mountain. */
  mtnFaint: () => void
  /** Builds the rest shed, or sleeps in it. */
  restAct: (site: import('../world/world.types').Entity) => void
}

/** The cliff between the foot of the mountain and its upper woods, in tiles: each part has its own rescuer. */
const CLIFF = 38
const CAME_TO = 1200
const AGAIN = 300

/** Where the cat fell, by what stands nearest. */
const LANDMARKS: readonly (readonly [name: string, x: number, y: number])[] = [
  ['山口界碑', 40, 56],
  ['猎户木屋', 20, 47],
  ['独木桥', 63, 51],
  ['野茶坡', 70, 47],
  ['瀑布', 61, 42],
  ['长石阶', 40, 37],
  ['碎石坡', 20, 31],
  ['松林', 18, 21],
  ['旧矿洞口', 19, 9],
  ['平石台', 46, 15],
  ['采药草棚', 61, 17],
  ['东边山梁', 73, 14],
]
function landmark(x: number, y: number): string {
  const far = ([, tx, ty]: (typeof LANDMARKS)[number]): number => Math.hypot(tx - x / 32, ty - y / 32)
  return LANDMARKS.reduce((best, one) => (far(one) < far(best) ? one : best))[0]
}

/** Of each stack of mountain goods a share stays where the cat fell. */
function leaveGoods(): void {
  const M = G.mountain
  const { x, y } = G.player
  const left = new Map<string, number>()
  for (const slot of G.S.inv) {
    if (!slot || !DATA.v116.goods.includes(slot.id)) continue
    const share = slot.n * DATA.v116.faint.drop
    const n = Math.floor(share) + (G.util.rnd(0, 1) < share % 1 ? 1 : 0)
    if (n) left.set(slot.id, (left.get(slot.id) ?? 0) + n)
  }
  const items = [...left].map(([id, n]) => ({ id, n }))
  for (const { id, n } of items) G.inv.takeId(id, n)
  if (items.length)
    places().drops.push({
      x: Math.round(x),
      y: Math.round(y),
      day: absDay() + 1,
      items: structuredClone(items),
    })
  Object.assign(M, { faint: true, dropped: items, rescuer: y > CLIFF * 32 ? 'yuelaosan' : 'weierniang' })
}

/** In the morning whoever carried the cat home says so. */
function account(): void {
  const { dropped, rescuer } = G.mountain
  const name = DATA.v116.npcs[rescuer || 'yuelaosan']!.name
  const drop = places().drops.at(-1)
  const lost = dropped.map(({ id, n }) => `${DATA.items[id]!.name} ×${n}`).join('、')
  const lines: Line[] = [
    [name, '醒啦？你昨天倒在山里，我路过把你背下来的。'],
    [name, '下回天黑前下山，身上不舒服就别硬撑。'],
  ]
  if (lost && drop)
    lines.push([
      'cat',
      '喵……',
      `【背下山时掉了些东西在${landmark(drop.x, drop.y)}附近：${lost}。回去找找，也许还在。】`,
    ])
  const tell = (): void => {
    if (G.ui.blocking() || G.transition.busy) setTimeout(tell, AGAIN)
    else G.ui.dialog(lines)
  }
  setTimeout(tell, CAME_TO)
}

/** The full map rings the places, as it does those of other errands. */
function ringDrops(): void {
  const { base, k } = G.bigmap
  const ctx = base?.getContext('2d')
  if (!ctx) return
  ctx.setTransform(k, 0, 0, k, 0, 0)
  ctx.strokeStyle = '#a8392b'
  ctx.lineWidth = 6
  for (const { x, y } of places().drops) {
    ctx.beginPath()
    ctx.arc(x, y - 8, 26, 0, 2 * Math.PI)
    ctx.stroke()
  }
}

const lying = thingsWhere((e) => !!e.drop)
/** What was left behind lies there to be seen, and glints. */
function drawDrops(ctx: Ctx): void {
  const { sheet, index } = MANIFEST.items
  const icons = G.assets.img[sheet]
  for (const { x, y, drop } of lying()) {
    const cell = index[drop!.items[0]?.id ?? '']
    if (icons && cell) ctx.drawImage(icons, ...cell, 24, 24, x - 12, y - 20, 24, 24)
    const k = (Math.sin(5 * G.world.time + x) + 1) / 2
    ctx.fillStyle = `rgba(255,246,210,${0.5 + 0.5 * k})`
    ctx.fillRect(x + 7, y - 22 - Math.round(2 * k), 2, 2)
    ctx.fillRect(x - 10, y - 12, 1, 1)
  }
}

export const installers = [
  installer(
    'v116_mtn',
    (u) => {
      join('mountain', {
        ...{ faint: false, dropped: [], rescuer: '', restSlept: false },
        mtnFaint: () => G.day.passOut(),
      })
      u.extend('day', 'sleep', (prev) => (passedOut) => {
        // a night that is refused takes nothing
        if (passedOut && onMountain() && !G.transition.busy) leaveGoods()
        prev(passedOut)
      })
      u.extend('day', 'energyAfter', (prev) => (asleep, passedOut) => {
        const { faint, restShed } = DATA.v116
        const { maxEnergy } = G.S
        if (G.mountain.faint) return Math.round(maxEnergy * faint.energy)
        const energy = prev(asleep, passedOut)
        return G.mountain.restSlept ? Math.min(energy, Math.round(maxEnergy * restShed.energy)) : energy
      })
      u.extend('ui', 'summary', (prev) => (report, closed) => {
        const M = G.mountain
        const { faint: fainted } = M
        M.faint = M.restSlept = false
        prev(report, () => {
          closed()
          if (fainted) account()
        })
      })
      u.extend('hooks', 'drawGround', (prev) => (ctx, world, ...tiles) => {
        prev(ctx, world, ...tiles)
        if (onMountain()) drawDrops(ctx)
      })
      u.extend('bigmap', 'build', (prev) => () => {
        prev()
        if (onMountain()) ringDrops()
      })
    },
    10,
  ),
]
