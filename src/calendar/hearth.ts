import { WINTER } from '../data/seasons'
import { absDay } from './days'
import { tellLater } from './later'
import type { Ctx } from '../core/core.types'
import { join } from '../core/join'
import type { Hearth } from '../core/saves/state'
import { installer } from '../core/units'
import type { Rect } from '../core/util'
import { refurnish } from '../build/home/furnishing'
import { cabin, remove } from '../build/home/home.state'
import { DATA, MANIFEST } from '../data'
import { beforeLoad, loadStep, things } from '../core/declare'
import { G } from '../game'
import { oval } from '../effects/ground/shade'
import type { Entity } from '../world/world.types'
import { hearth, keep, NIGHTLY } from './hearth.state'
import { hearthPanel } from './hearth.panel'
import { riskRecord } from './risks/risk.state'

export interface Heating {
  build: () => boolean
  /** Decides the night, once; true when the cat sleeps warm. */
  settle: () => boolean
  panel: () => void
}

export const NEED = { stone: 8, wood: 4, fiber: 2 }
const FOOT = [131, 96] as const

const burning = ({ built, lit, wood }: Hearth): boolean => built && lit && wood >= NIGHTLY

/** The night ahead is a cold one, and nothing burns against it. */
export const shivers = (): boolean => DATA.v115.risk.night.terms.includes(G.term.idx()) && !burning(hearth())

/** What the player has put where the fireplace stands goes back to the cat: built into the wall, it stays. */
function makeRoom(): void {
  if (!hearth().built) return
  const ground = MANIFEST.objects.hearth225!.collide!.map((v, i) => v + FOOT[i % 2]!) as unknown as Rect
  const names: string[] = []
  for (const { id, name, layer, keys } of DATA.v119.furn) {
    const at = cabin().pos181[id]
    if (!at || layer === 'wall' || layer === 'rug') continue
    const [x0, y0, x1, y1] = MANIFEST.objects[keys[0]!]?.collide ?? [-14, -10, 14, 6]
    if (!G.util.rectHit(ground, [at.x + x0, at.y + y0, at.x + x1, at.y + y1])) continue
    remove(id)
    G.inv.hold182(id, 1, true)
    names.push(name)
  }
  if (names.length) tellLater(`「${names.join('、')}」给壁炉腾出地方，收回行囊了。`)
}

function place(): void {
  const W = G.world
  if (W.id !== 'house') return
  const old = W.ents.findIndex((e) => e.t === 'hearth225')
  if (old >= 0) W.ents.splice(old, 1)
  if (hearth().built) W.addObj('hearth225', ...FOOT, { act: 'hearth225' })
  W.rebuild()
}

function build(): boolean {
  const H = hearth()
  if (H.built) return false
  if (!G.build.has(NEED)) {
    G.ui.toast('安装壁炉需要石子8、木柴4、草绳2。')
    return false
  }
  G.build.consume(NEED)
  H.built = true
  if (G.world.id === 'house') refurnish()
  keep()
  G.ui.toast('壁炉已装在小木屋，进去添柴并点火即可取暖。', 4)
  return true
}

function settle(): boolean {
  const H = hearth()
  const night = absDay()
  if (H.settled === night) return Boolean(H.warm)
  H.settled = night
  H.warm = burning(H)
  if (H.warm) H.wood -= NIGHTLY
  else if (H.wood < NIGHTLY) H.lit = false
  return H.warm
}

const flicker = (e: Entity): void => {
  e.frame = burning(hearth()) ? 1 + (Math.floor(G.world.time * 6) % 3) : 0
}

/** The flue goes on up to the beam: its topmost rows once more, a whole number of courses. */
const COURSES = 16
function raiseFlue(ctx: Ctx, e: Entity): void {
  const pic = e.s.body && G.assets.img[e.s.body]
  const { img, ents } = G.world
  // the painted scroll makes way: plaster from beside it, unless the player has hung something there
  if (img && !ents.some(({ furn, x, y }) => furn && y < 70 && Math.abs(x - 120) < 20))
    ctx.drawImage(img, 147, 10, 26, 36, 107, 10, 26, 36)
  if (pic) ctx.drawImage(pic, 0, 1, e.s.w, COURSES, e.sx, e.sy + 1 - COURSES, e.s.w, COURSES)
}

/** The fire is the room's second lamp, and its light dances on the boards before it. */
const GLOW = [
  [42, 15, 0.1],
  [30, 10, 0.13],
  [17, 6, 0.16],
] as const
function shine(ctx: Ctx): void {
  const W = G.world
  if (W.id !== 'house') return
  const fire = W.lights.find(({ torch }) => torch)
  if (burning(hearth()) !== !!fire)
    W.lights = fire
      ? W.lights.filter((one) => one !== fire)
      : [...W.lights, { x: FOOT[0], y: FOOT[1] - 14, r: 58, win: false, torch: true }]
  if (!fire) return
  const beat = Math.floor(6 * W.time) % 3
  for (const [rx, ry, alpha] of GLOW) {
    ctx.fillStyle = `rgba(255,150,62,${alpha})`
    oval(ctx, FOOT[0], FOOT[1] + 8, rx + beat, ry)
  }
}

/** Set between a cold night's summary and the cat's waking. */
let shivered = false

export const installers = [
  // The mountain's rules for the morning's energy run before this one.
  installer('v115', (u) => {
    u.extend('ui', 'summary', (prev) => (report, closed) => {
      const record = riskRecord()
      if (record.coldNight) {
        record.coldNight = false
        const most = Math.round(G.S.maxEnergy * DATA.v115.risk.night.energy)
        // who wakes with less has something else to blame for it
        shivered = G.S.energy >= most
        G.S.energy = Math.min(G.S.energy, most)
      }
      prev(report, closed)
    })
  }),
  installer('v225_feedback', (u) => {
    join('heating', { build, settle, panel: hearthPanel })
    beforeLoad(u, 'house', 'room for the hearth', makeRoom)
    loadStep(u, 'house', 'hearth', place)
    u.extend('world', 'drawBody', (prev) => (ctx, e, raw) => {
      if (e.t === 'hearth225') {
        flicker(e)
        raiseFlue(ctx, e)
      }
      prev(ctx, e, raw)
    })
    u.extend('world', 'drawGroundLight', (prev) => (ctx, ...view) => {
      prev?.(ctx, ...view)
      shine(ctx)
    })
    things(u, {
      hearth225: {
        label: '柴火壁炉 · 添柴取暖',
        use: () => {
          G.audio.sfx('open')
          G.heating.panel()
        },
      },
    })
    u.extend('acts', 'run', (prev) => (e) => {
      if (e.act === 'bed' && G.S.season === WINTER && !burning(hearth()))
        G.ui.toast(
          `寒夜提醒：壁炉需点火且炉内至少有 2 根干柴${hearth().built ? '' : '，营造册可以安装'}。`,
          5,
        )
      prev(e)
    })
    u.extend('player', 'wake', (prev) => () => {
      prev()
      if (!shivered) return
      shivered = false
      G.ui.hud()
      setTimeout(
        () =>
          G.ui.toast(
            `寒夜没能取暖，体力仅恢复至七成半。${hearth().built ? '给壁炉' : '营造册安装壁炉，'}添入 2 根干柴并点火后再睡。`,
            3,
          ),
        900,
      )
    })
  }),
]
