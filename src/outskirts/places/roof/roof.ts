/*
 * Makes the roof a place to walk on, fall from and be chased over. step() is the space's update:
 * it moves the pigeons, hands the rest to the run while there is one, and otherwise checks the
 * tile beneath the cat, counting down a fall or starting a chase past the red line. scene carries
 * the fall and the last firm footing from step to step, and start() renews both on entry.
 */
import { installer } from '../../../core/units'
import { H, LINE, things, W, walkable } from '../../../data/outskirts/places/roof'
import { G } from '../../../game'
import type { Occupation } from '../../../minigames/occupation'
import { at } from '../../../world/spaces/spaces'
import type { Point2 } from '../../../world/world.types'
import { spst } from '../records'
import { note, think } from '../rewards'
import { chimesDue, giveChimes, roofStrip, visitDeck, visitHut } from './errands'
import { Pigeon } from './pigeons'
import { running, startChase, stepRun, stopChase } from './run'
import { runners } from './run.draw'

const T = 32
const DOWN = at('jiaowai', [77.5, 20.7, 'down'])
const TOP_OF_LADDER: Point2 = { x: 3 * T, y: 7.2 * T }
/** A run begins a little beyond the red line. */
const BEGIN = (LINE + 0.7) * T
const FALL = 0.7
/** Over the roofs a pounce reaches across an alley. */
const REACH = 84

/**
 * falling and hud count down in seconds; safe is the last spot with roof beneath it, where a fall
 * ends.
 */
const scene = { falling: 0, safe: TOP_OF_LADDER, pigeons: [] as Pigeon[], hud: 0 }
export const falling = (): boolean => scene.falling > 0

const underfoot = (): boolean => walkable(Math.floor(G.player.x / T), Math.floor(G.player.y / T))

/** Nobody walks on air. */
const IN_THE_AIR: Occupation = {
  // When the occupation is ended from elsewhere, the count is dropped and climbBack() is not
  // reached, so that fall is not recorded.
  end: () => {
    scene.falling = 0
  },
}
function fall(): void {
  const P = G.player
  scene.falling = FALL
  G.occupation.begin(IN_THE_AIR)
  P.state = 'move'
  P.pz = null
  G.audio.sfx('fail')
  G.ui.floatText(P.x, P.y - 40, '啊——')
}
function climbBack(): void {
  G.occupation.done(IN_THE_AIR)
  G.player.place(scene.safe.x, scene.safe.y, 'down')
  G.camera.snap()
  G.ui.toast('脚下一滑……回到了晒台。', 2)
  const record = spst().roof
  record.falls = (record.falls ?? 0) + 1
}

function step(dt: number): void {
  scene.pigeons = scene.pigeons.filter((pigeon) => pigeon.step(dt))
  // A run leaves before the footing check, which would otherwise take an alley for a fall.
  if (running.chase) return stepRun(dt)
  const P = G.player
  if (scene.falling > 0) {
    scene.falling -= dt
    if (scene.falling <= 0) climbBack()
  } else if (P.state !== 'pounce') {
    // Nothing is judged in mid-pounce, so safe keeps the take-off spot until the landing decides:
    // roof renews it, air starts the fall.
    if (underfoot()) scene.safe = { x: P.x, y: P.y }
    else fall()
  }
  running.cool = Math.max(0, running.cool - dt)
  // Returning here keeps roofStrip() from writing over the strip that startChase() has just shown.
  if (!running.cool && !falling() && P.x > BEGIN && P.y < 8 * T) return startChase()
  scene.hud -= dt
  if (scene.hud > 0) return
  scene.hud = 0.2
  roofStrip()
}

function start(): void {
  const { x, y } = G.player
  stopChase()
  Object.assign(scene, { falling: 0, safe: underfoot() ? { x, y } : TOP_OF_LADDER })
  // They start at tiles 4.2, 5.7, 7.2 and 8.7, in alternating rows and directions.
  scene.pigeons = [0, 1, 2, 3].map(
    (i) => new Pigeon((4.2 + 1.5 * i) * T, (i % 2 ? 5.9 : 5.2) * T, i % 2 ? 1 : -1),
  )
  roofStrip()
  const record = spst().roof
  if (!record.tip2) {
    record.tip2 = 1
    G.ui.dialog([
      ['cat', '喵！', '【屋顶上风大。晒台、鸽舍都在这块屋顶上，往右有一道红线。】'],
      ['cat', '喵。', '【听说瓦檐巷的屋顶是虎子的地盘——跑过红线，它就会追上来。】'],
    ])
  } else if (chimesDue()) giveChimes()
}

export const installers = [
  installer(
    'v190_space3',
    (u) => {
      // Read once, before load() is extended, so that leaving the roof can restore it.
      const usual = G.player.pounceLen
      // In a pounce only the bounds of the map stop the cat; alleys let it through, and step()
      // judges the landing.
      u.extend(
        'world',
        'tileSolid',
        (prev) => (tx, ty) =>
          G.world.id === 'roof' && G.player.state === 'pounce' ? !G.world.inBounds(tx, ty) : prev(tx, ty),
      )
      u.extend('world', 'load', (prev) => (id) => {
        G.player.pounceLen = id === 'roof' ? REACH : usual
        prev(id)
      })
      // whoever leapt off the roof must be seen falling, not put back by the rescue of a stuck cat; that is for one
      // that landed on the very edge
      u.extend('player', 'unstick', (prev) => () => (G.world.id !== 'roof' || underfoot()) && prev())
      G.spaces.defSpace('roof', {
        ...{ name: '瓦檐巷屋顶', w: W, h: H, floor: 'S', outdoor: true },
        ground: 'assets/v190/roof/day/segment.webp',
        solid: (tx, ty) => !walkable(tx, ty),
        objs: things,
        enter: [3, 7.2, 'up'],
        exits: [{ rect: [2, 8.45, 4, H], to: DOWN }],
        back: DOWN,
        labels: { ladder: '竹梯', deck: '屋顶晒台', hut: '秘密小屋', cote: '鸽舍' },
        acts: {
          ladder: () => G.warp(DOWN),
          deck: visitDeck,
          hut: visitHut,
          cote: () => {
            note('mijing', 'roof_cote')
            note('yequ', 'pigeon')
            think('喵……', '竹编的鸽舍，咕咕咕地响。一根灰羽毛飘下来。')
          },
        },
        start,
        update: step,
        end: stopChase,
        // Put together on each call, because step() replaces the pigeon array and the runners come
        // and go.
        creatures: () => [...scene.pigeons, ...runners()],
      })
    },
    3,
  ),
]
