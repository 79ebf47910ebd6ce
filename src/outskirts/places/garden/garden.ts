/*
 * Defines the garden as a space: its map, its acts, its exits, and what happens on entering, on
 * each tick and on leaving. An item goes from the plant into the mouth, from there into the
 * basket, and `haul` brings both along when the cat leaves for outside uncaught. `start` creates
 * the watchers in `about` and lays the day's record over the objects; `step` then runs noise,
 * pounces and watchers in that order, and `end` lets the watchers go. What must outlast a visit
 * lies in `record()`, while `scene` holds the noise and whether the cat is being thrown out.
 */
import { installer } from '../../../core/units'
import { SLANT, towards } from '../../../cat/steps/walk'
import type { Act } from '../../../data/acts'
import { DATA, MANIFEST } from '../../../data'
import {
  BASKETS,
  GATE,
  H,
  letters,
  LOOT,
  SCARECROWS,
  things,
  VEG,
  W,
  WOOD,
} from '../../../data/outskirts/places/garden'
import type { ItemId } from '../../../data/tables'
import type { Point, WarpTarget } from '../../../data/types'
import { GARDENER_WORDS } from '../../../data/outskirts/people/words'
import { G } from '../../../game'
import { remark } from '../../people/talk'
import { html, type Markup } from '../../../interface/kernel/html'
import { at } from '../../../world/spaces/spaces'
import type { Entity, Standing, World } from '../../../world/world.types'
import { gateOpen } from '../doors'
import { note, think } from '../rewards'
import { Dog, tame } from './dog'
import { OUTSIDE } from './eject'
import { atWork, Gardener } from './gardener'
import { hidden, makeNoise, record, scene } from './scene'
import type { Watcher } from './watcher'

const T = 32
const SIDE_GATE = at('jiaowai', [89.25, 45.7, 'down'])
/**
 * The dog is there from `start` to `end`; the gardener may be null during a visit as well. `hud`
 * counts down the seconds to the next redraw of the strip.
 */
export const about = { dog: null as Dog | null, sun: null as Gardener | null, hud: 0 }
export const watchers = (): Watcher[] => [about.dog, about.sun].filter((who) => who !== null)

const sfx: NonNullable<typeof G.audio>['sfx'] = (name, rate) => G.audio.sfx(name, rate) ?? false
const float = (text: string): void => G.ui.floatText(G.player.x, G.player.y - 50, text)
const nameOf = (id: string): string => DATA.items[id]?.name ?? '菜'
const find = (id: string): Entity | undefined => G.world.ents.find((e) => e.spid === id)

function status(): Markup | string {
  // Hiding is asked first, so the strip says so even while a chase is still on.
  if (hidden()) return html` <i>·</i> <span class="good">藏好了 · 看不见你</span>`
  const { dog, sun } = about
  const coming = dog?.alarm ? '老黄追来了！' : sun?.alarm && '老孙过来了！'
  if (coming) return html` <i>·</i> <span class="bad">${coming}</span>`
  if (!dog) return ''
  const word =
    dog.mode === 'sleep' || dog.mode === 'home'
      ? '老黄睡了'
      : tame()
        ? '老黄认你了'
        : watchers().some(({ sus }) => sus > 0.3)
          ? '被盯上了……'
          : ''
  return word && html` <i>·</i> <span class="${dog.awake ? 'bad' : 'good'}">${word}</span>`
}
function strip(): void {
  const taken = Object.keys(record().taken!).length
  const { carry } = scene
  G.spaces.spHud(
    html`<span class="where">苏府菜园 <i>·</i></span> 已叼 <s style="--fill:${(100 * taken) / VEG.length}%"></s> <b>${taken}</b>/${VEG.length}
      <i>·</i> 筐里 <b>${record().stash!.length}</b> 棵 <i>·</i>
      ${carry ? html`嘴里 <b>${nameOf(carry)}</b>（送去墙洞边的筐）` : '金光圈里的菜能叼'}${status()}`,
  )
}

function take(item: string, text: string): void {
  scene.carry = item
  sfx('pickup')
  float(text)
  strip()
}
/** Nothing is left to see or to press. */
function pull(e: Entity): void {
  e.hidden = true
  delete e.act
}
function takeVeg(e: Entity): void {
  // The number in the id is the index in `VEG`: `veg12` gives `VEG[12]`, whose third field picks
  // the item from `LOOT`. Reordering `VEG` changes what a plant yields, and which plants count as
  // taken.
  const id = e.spid!
  // who has been caught takes nothing more along
  if (record().taken![id] || scene.ejecting) return
  if (scene.carry) return think('喵。', '嘴里已经叼着一棵了。先放进墙洞边的破筐。')
  record().taken![id] = 1
  pull(e)
  // Pulling a plant makes a short noise where the cat stands, worth a look for 0.6 seconds.
  makeNoise(G.player.x, G.player.y, 0.6)
  const item = LOOT[VEG[Number(id.slice(3))]![2]]
  take(item, `叼起一棵${nameOf(item)}`)
}
function takeMelon(): void {
  if (scene.ejecting) return
  const today = G.outskirts.dayKey()
  // The melon keeps its own day instead of being cleared in `start`. It is marked only once it is
  // really taken, so a full mouth doesn't use up the day's melon.
  if (record().melon === today) return think('喵……', '低处的金瓜都摘过了。')
  if (scene.carry) return think('喵。', '嘴里已经叼着一棵菜了。')
  record().melon = today
  take('jingua', '叼起一只金瓜')
}
function dropIntoStash(): void {
  const r = record()
  const stash = r.stash!
  if (!scene.carry) return think('喵。', `破筐里藏着 ${stash.length} 棵菜。出墙洞的时候一起拖走。`)
  stash.push(scene.carry)
  scene.carry = null
  sfx('place')
  float('放进筐里')
  strip()
  // The hint comes once, at the fifth item; `start` doesn't reset it with the day.
  if (stash.length < 5 || r.tip5) return
  r.tip5 = 1
  G.ui.toast('筐快满了——出墙洞就能带走。', 2.6)
}
/** What the cat carries and all that waited in the basket come along; what the bag can't take is kept for the cat. */
function haul(): void {
  const r = record()
  // Has to be read before the mouth is emptied below.
  const how = scene.carry ? '从菜园里带出来' : '从藏菜筐里拖出来'
  if (scene.carry) r.stash!.push(scene.carry)
  scene.carry = null
  const counts = new Map<string, number>()
  // Equal items are counted together: baiyu, jingua, baiyu become baiyu×2 and jingua×1. An id that
  // the item table doesn't know is dropped, as the basket is emptied right after.
  for (const id of r.stash!) if (DATA.items[id]) counts.set(id, (counts.get(id) ?? 0) + 1)
  r.stash = []
  // Going out with nothing doesn't count as a haul.
  if (!counts.size) return
  r.total = (r.total ?? 0) + 1
  const list = [...counts].map(([id, n]) => {
    G.inv.hold182(id as ItemId, n)
    note('wuchan', id)
    return `${nameOf(id)}×${n}`
  })
  // The text is built from `how` and `list`, so it still holds when the timer fires, though mouth
  // and basket are empty by then.
  setTimeout(() => G.ui.toast(`${how}：${list.join('、')}`, 3.2), 700)
}

function feedDog(): void {
  const dog = about.dog!
  // A tame dog is asked about first, so no more fish is spent on him.
  if (tame()) {
    sfx('meow', 1.1)
    return G.ui.floatText(dog.x, dog.y - 44, '（摇尾巴）')
  }
  if (!G.inv.count('dried_fish'))
    return G.ui.say('老黄', dog.mode === 'sleep' ? '呼……噜……' : '呜——（老黄盯着你，喉咙里咕噜咕噜。）')
  const r = record()
  G.inv.takeId('dried_fish', 1)
  // Counted before `tame()` is asked again, so that the last fish needed brings the dialogue at
  // once instead of another count.
  r.dog = (r.dog ?? 0) + 1
  sfx('eat')
  G.ui.hotbar()
  dog.feed()
  if (tame()) {
    note('yequ', 'laohuang')
    G.ui.dialog([
      ['老黄', '汪～'],
      ['cat', '喵！', '【老黄舔了舔你的脑袋，尾巴摇成了风车。它认你了。】'],
    ])
  } else G.ui.floatText(dog.x, dog.y - 44, `老黄吃了小鱼干（${r.dog}/3）`)
  strip()
}

const near = ([x, y]: Point, [px, py]: readonly [number, number], r: number): boolean =>
  Math.hypot(x * T - px, y * T - py) < r
/** A pounce topples what stands in its way. */
function pounceProps(): void {
  // Asked on every tick; without a hit nothing below runs.
  const hit = G.spaces.pounceHit()
  if (!hit) return
  const r = record()
  const topple = (
    places: readonly Point[],
    kind: 'scare' | 'basket',
    sound: 'twig' | 'stone',
    text: string,
  ): void =>
    places.forEach((place, i) => {
      // `scare0`, `basket1` and so on: the ids of the objects on the map, and the keys under which
      // `start` finds them in the record.
      const id = kind + i
      // What already lies on the ground makes no second noise. Everything within 30 px of the hit
      // falls, not just the nearest.
      if (r[kind]![id] || !near(place, hit, 30)) return
      r[kind]![id] = 1
      find(id)!.frame = 1
      sfx(sound)
      // The noise comes from the thing that fell, so a pounce can lure a watcher away from the
      // cat's path. There is only one noise at a time, and a later one replaces it.
      makeNoise(place[0] * T, place[1] * T, 7)
      G.ui.floatText(place[0] * T, place[1] * T - 50, text)
    })
  topple(SCARECROWS, 'scare', 'twig', '稻草人倒了！')
  topple(BASKETS, 'basket', 'stone', '竹筐翻了！')
  // The cellar stays open for good: unlike scarecrows and baskets it isn't reset with the day.
  if (r.cellar || !near(WOOD, hit, 34)) return
  r.cellar = 1
  find('wood')!.frame = 1
  sfx('twig')
  makeNoise(WOOD[0] * T, WOOD[1] * T, 4)
  think('喵！', '柴禾散了一地——底下是一块木板盖着的地窖口！')
}

function leaveByGate(tell = false): void {
  // Both the act and the walk through the opening end up here; a warp under way must not be
  // started again.
  if (scene.ejecting || G.transition.busy) return
  G.warp(SIDE_GATE)
  if (tell) setTimeout(() => G.ui.toast('从角门溜出去了。', 2), 600)
}

function start(world: World): void {
  const r = record()
  const today = G.outskirts.dayKey()
  if (r.day !== today) {
    // Only these begin anew each day. The basket's contents, the dog's fish and the open cellar
    // stay.
    Object.assign(r, { day: today, taken: {}, scare: {}, basket: {} })
    scene.carry = null
  }
  // Without this reset a cat once caught could take nothing on its next visit, and `step` would
  // stop early.
  Object.assign(scene, { noise: null, ejecting: false })
  // The objects come from the data in their first state, so what was picked or toppled is put back
  // onto them here.
  for (const e of world.ents) {
    const id = e.spid
    if (!id) continue
    if (id.startsWith('veg') && r.taken![id]) pull(e)
    if (id.startsWith('scare') || id.startsWith('basket')) e.frame = r.scare![id] || r.basket![id] ? 1 : 0
    if (id === 'wood') e.frame = r.cellar ? 1 : 0
    if (id === 'door' && gateOpen()) e.s = MANIFEST.objects.jw_B36_open!
  }
  // An object without size or picture that blocks nobody; the watcher moves it along and gives it
  // the area that can be used.
  const touch = (act: Act): Entity => world.addObj('blk', 0, 0, { act, nb: true, box: [0, 0, 0, 0] })!
  about.dog = new Dog(touch('jw_sp:dog'), find('kennel'))
  // Decided once on entering: the gardener neither arrives nor goes home during a visit.
  about.sun = atWork() ? new Gardener(touch('jw_sp:sun')) : null
  strip()
  if (r.tip) return
  r.tip = 1
  G.ui.dialog([
    ['cat', '喵……', `【苏府的菜园。看园狗老黄在巡园，园丁老孙在浇水。】`],
    ['cat', '喵。', '【地上淡黄的一片是它们看得见的地方。躲进高草、瓜架底下，就看不见我。】'],
    ['cat', '喵！', '【叼一棵菜，放进墙洞边的破筐里，出去时一起带走。】'],
  ])
}
function step(dt: number): void {
  about.hud -= dt
  // The strip is redrawn about three times a second, also while the cat is being thrown out, as
  // this comes before the early return.
  if (about.hud <= 0) {
    about.hud = 0.3
    strip()
  }
  // nobody is caught who is already through the hole
  if (scene.ejecting || G.transition.busy) return
  // The old noise runs down before `pounceProps` can make a new one, so the watchers meet a new
  // noise with its full time.
  if (scene.noise && (scene.noise.t -= dt) <= 0) scene.noise = null
  pounceProps()
  about.dog?.step(dt)
  about.sun?.step(dt)
  const { x, y, held } = G.player
  // Within 22 px of the gate's middle, far enough up and pushing upwards. `held` keeps a cat that
  // came in with "up" pressed from leaving until the key has been let go.
  const through = Math.abs(x - GATE[0] * T) < 22 && y < 2.95 * T && towards('up') > SLANT && held !== 'up'
  if (through && gateOpen()) leaveByGate()
}
function end(to: WarpTarget): void {
  // Only the way outside brings the harvest along. Going down to the cellar leaves it where it is,
  // and being caught doesn't pay.
  if (to.map === 'jiaowai' && !scene.ejecting) haul()
  about.dog = about.sun = null
}

/** Where nothing stands, but something lies on the ground: always in view. */
export const ground: Standing = {
  get y() {
    return G.camera.y + 100
  },
  draw: () => {},
}

export const installers = [
  installer(
    'v190_space3',
    (u) => {
      // Who closes the game inside goes on before the wall: what was in the mouth lies in the basket.
      u.extend('hooks', 'migrate', (prev) => (old) => {
        // Has to be read before the earlier steps run, since they may move the save to another
        // map.
        const inside = old?.map === 'garden' || old?.map === 'cellar'
        const S = prev(old)
        const { garden } = S.v190.sp
        if (inside && garden.mouth) garden.stash!.push(garden.mouth)
        // Deleted in any case, so that migrating the same save again adds nothing.
        delete garden.mouth
        return S
      })
      G.spaces.defSpace('garden', {
        ...{ name: '苏府菜园', w: W, h: H, outdoor: true, ground: 'assets/maps/garden.webp' },
        floor: letters.map((row) => row.replaceAll('T', 'D')),
        // The two top rows and those below row 29 are solid, whatever their letters say.
        solid: (_, y) => y < 2 || y > 29,
        objs: things,
        enter: [5, 3.5, 'down'],
        exits: [{ rect: [4.25, 0, 5.75, 3.05], need: 'up', to: OUTSIDE }],
        back: OUTSIDE,
        labels: {
          hole: '墙洞',
          door: '角门',
          melon: '瓜架',
          stash: '藏菜筐',
          wood: '柴堆',
          dog: '老黄',
          sun: '老孙',
          veg: '叼一棵菜',
        },
        acts: {
          hole: () => think('喵。', '朝上走就钻出去了。'),
          door: () =>
            gateOpen() ? leaveByGate(true) : G.ui.say('角门', '门从这边闩着……闩得太高，猫够不着。'),
          melon: takeMelon,
          stash: dropIntoStash,
          wood: () =>
            record().cellar
              ? G.spaces.enterSpace('cellar')
              : think('喵？', '柴堆底下好像是空的……扑一下试试。'),
          veg: takeVeg,
          dog: feedDog,
          sun: () => {
            note('renwu', 'laosun')
            const { chat, dog } = GARDENER_WORDS
            // Once the dog has had a fish, one more remark joins the others, in a new array so
            // that the shared list stays as it is.
            const pool = record().dog ? [...chat, dog] : chat
            G.ui.say('老孙', about.sun?.mode === 'nap' ? '呼……呼……' : remark('laosun', pool))
          },
        },
        start,
        update: step,
        end,
        // Built anew on each call, because `about` changes as visits begin and end.
        creatures: () => [ground, ...[about.dog, about.sun].filter((who) => who !== null)],
      })
    },
    6,
  ),
]
