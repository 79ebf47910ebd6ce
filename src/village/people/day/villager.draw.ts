import type { Ctx } from '../../../core/core.types'
import { MANIFEST } from '../../../data'
import { type Prop, PROPS } from '../../../data/village/people/routines'
import { G } from '../../../game'
import type { Folk, Person } from '../people.types'
import type { PlannedTask } from './plans'

const TILE = 32
const CELL = 24
const STEPS = 7
const WALK_ROW = { down: 0, right: 1, up: 2 }
/** Further down on the sheet of walks: walking with a hand out for a load, and standing so. */
const LADEN = 3
const HOLDING = 6
/** Borne on the back or across the shoulders. */
const ON_BACK: readonly Prop[] = ['plank', 'herbbasket']
/** So much lower a child's hands are. */
const SMALL = 5

type Offset = readonly [dx: number, dy: number]
/** Where a thing is held, from the foot point: seen from the front and from the side. */
const HOLD: Record<Prop, readonly [Offset, Offset]> = {
  bucket: [
    [6, -24],
    [8, -22],
  ],
  teatray: [
    [0, -28],
    [7, -28],
  ],
  teapot: [
    [7, -26],
    [9, -26],
  ],
  jar: [
    [0, -28],
    [6, -28],
  ],
  plank: [
    [0, -34],
    [2, -34],
  ],
  herbbasket: [
    [-8, -26],
    [-7, -26],
  ],
  clothbag: [
    [8, -24],
    [9, -24],
  ],
  tongs: [
    [8, -26],
    [10, -26],
  ],
  bamboobasket: [
    [7, -24],
    [9, -24],
  ],
  ledger: [
    [0, -28],
    [7, -28],
  ],
  scroll: [
    [7, -26],
    [8, -27],
  ],
  kite: [
    [9, -40],
    [11, -40],
  ],
  flourbag: [
    [0, -40],
    [2, -40],
  ],
  broom: [
    [10, -26],
    [12, -26],
  ],
  ash: [
    [7, -24],
    [9, -24],
  ],
}

/** Draws what `inside` paints, mirrored about `x`. */
function mirrored(ctx: Ctx, x: number, left: boolean, paint: () => void): void {
  if (!left) return paint()
  ctx.save()
  ctx.translate(2 * x, 0)
  ctx.scale(-1, 1)
  paint()
  ctx.restore()
}

export function drawProp(ctx: Ctx, prop: Prop, x: number, y: number, side = false, frame = 0): void {
  const sheet = G.assets.img[MANIFEST.v115.props]
  if (!sheet) return
  const [dx, dy] = HOLD[prop][side ? 1 : 0]
  const left = Math.round(x + dx - CELL / 2)
  const top = Math.round(y + dy + (frame % 2) - CELL / 2)
  ctx.drawImage(sheet, side ? CELL : 0, PROPS.indexOf(prop) * CELL, CELL, CELL, left, top, CELL, CELL)
}

/** The row of the villager's sheet of work that shows now; −1 while it doesn't work. */
export function workRow(p: Person, task: PlannedTask | null): number {
  const { arr, moving } = p as Folk
  if (!task || !arr || moving || p.inside || !/^a\d$/.test(task.do) || G.village.talking(p)) return -1
  return Number(task.do[1])
}

const handsOf = (p: Person): number => (p.n?.child ? SMALL : 0)

/** Stands about with something in hand. */
function drawHolding(ctx: Ctx, p: Person, prop: Prop): boolean {
  const picture = G.assets.img[MANIFEST.v115.npc[p.id]!.walk]
  if (!picture) return false
  const { w, h, foot } = MANIFEST.v115.walk
  const x = Math.round(p.x * TILE)
  const y = Math.round(p.y * TILE)
  const body = (): void =>
    ctx.drawImage(picture, (p as Folk).frame * w, HOLDING * h, w, h, x - foot[0], y - foot[1], w, h)
  const behind = ON_BACK.includes(prop)
  if (!behind) body()
  drawProp(ctx, prop, x, y + handsOf(p))
  if (behind) body()
  return true
}

/** Whoever walks, works or holds something; false for one who just stands, drawn from the sheet of its own. */
export function drawVillager(ctx: Ctx, p: Person, task: PlannedTask | null): boolean {
  const sheets = MANIFEST.v115.npc[p.id]
  if (!sheets) return false
  const { moving, arr, dir = 'down', t, dirX } = p as Folk
  const x = Math.round(p.x * TILE)
  const y = Math.round(p.y * TILE)
  if (moving) {
    const picture = G.assets.img[sheets.walk]
    if (!picture) return false
    const { w, h, foot } = MANIFEST.v115.walk
    const row = WALK_ROW[dir]
    const frame = Math.floor(t * STEPS) % 4
    const prop = task?.fest ? undefined : task?.prop
    const hidden = !!prop && (dir === 'up') !== ON_BACK.includes(prop)
    const load = (): void => {
      if (prop) drawProp(ctx, prop, x, y + handsOf(p), dir === 'right', frame)
    }
    mirrored(ctx, x, dir === 'right' && dirX < 0, () => {
      if (hidden) load()
      const top = (row + (prop ? LADEN : 0)) * h
      ctx.drawImage(picture, frame * w, top, w, h, x - foot[0], y - foot[1], w, h)
      if (!hidden) load()
    })
    return true
  }
  if (task?.do === 'idle' && task.prop && arr && !G.village.talking(p)) return drawHolding(ctx, p, task.prop)
  const row = workRow(p, task)
  const picture = row >= 0 && sheets.act && G.assets.img[sheets.act]
  if (!picture) return false
  const { w, h, foot } = MANIFEST.v115.act
  const frames = sheets.rows[row]!
  const frame = Math.floor(t * (frames >= 6 ? 7 : 4.5)) % frames
  mirrored(ctx, x, task!.face === 'L' && !sheets.front.includes(row), () =>
    ctx.drawImage(picture, frame * w, row * h, w, h, x - foot[0], y - foot[1], w, h),
  )
  return true
}
