import type { MapId } from '../../data/maps'
import type { WarpTarget } from '../../data/types'
import { guard } from '../guard'
import { tileOf } from '../../farm/tiles'
import { DATA, MAPS } from '../../data'
import { G } from '../../game'
import { inkCard, inkNote } from '../../interface/kernel/confirm'
import { html } from '../../interface/kernel/html'
import type { Line } from '../../interface/interface.types'
import { bedside, enter } from '../time/day'
import { wait } from '../time/fade'
import type { State } from './state'
import { installer } from '../units'
import { storage } from './storage'
import { type Envelope, NO_ROOM_ASIDE } from './saves'

export type StartGame = (save?: Envelope | null) => void

/** Told once to a player whose game began before the yard worked this way. */
const NEWS: readonly Line[] = [
  [
    '',
    'v1.10.0 · 种田深化',
    '门口的出货箱换成了粮囤：菜和粮要亲自挑去村里卖——逢五赶集，县城粮行每季下乡两趟。',
  ],
  ['', '阿福搬进村里了', '杂货铺在村东北口，收菜、鱼、蛋和野货；铁锭改到村南秦家铁匠铺买。'],
  [
    '',
    '手艺要先学',
    '铁锹、背篓、木工、开渠、沤肥，先向村里人学，再回小院自己做。学会的写在「猫咪 · 手艺」里。',
  ],
]

/** The smallest plot that holds every tilled tile. */
function plotLevel(S: State): number {
  const tiles = Object.keys(S.farm.soil).map(tileOf)
  const level = G.farm.plots.findIndex(({ rect }) => tiles.every(([x, y]) => G.farm.inRect(x, y, rect)))
  return level < 0 ? 2 : level
}

/** A stored record in today's form: laid over a fresh one, with what older games lacked. */
function revive(stored: State): State {
  const fresh = G.newState()
  const S: State = { ...fresh, ...stored, settings: { ...fresh.settings, ...stored.settings } }
  const farm = S.farm
  for (const key of ['forge', 'storage', 'tea'] as const) farm[key] = Boolean(farm[key])
  farm.teaDay ??= -1
  farm.soil ??= fresh.farm.soil
  for (const key of ['placed', 'debris'] as const) if (!Array.isArray(farm[key])) farm[key] = []
  farm.level ??= plotLevel(S)
  S.inv = S.inv.map((slot) => (slot && DATA.items[slot.id] ? slot : null))
  for (const slot of S.inv) {
    const full = slot && DATA.items[slot.id]!.maxDur
    if (slot && full) slot.dur ??= full
  }
  return S
}

/** Whether a save from elsewhere can be brought into today's form; nothing of the running game changes. */
export const canOpen = (save: Envelope): boolean =>
  guard('a save from elsewhere', () => {
    const S = revive(structuredClone(save.S))
    G.hooks.migrate(S)
  })

function begin(save?: Envelope | null): void {
  if (save) {
    G.S = revive(save.S)
    G.S = G.hooks.migrate(G.S)
    if (!G.S.flags.v110Intro) G.S.flags.v110Old = true
  } else {
    G.S = G.newState()
    G.S.tomorrow = G.time.rollWeather(2)
  }
}

function applySound(): void {
  const { music, sfx } = G.S.settings
  Object.assign(G.audio.vol, { music, sfx })
  G.audio.applyVolume()
}

/** Shows the play controls, or the title again when a game could not be opened. */
function showPlay(on: boolean): void {
  if (typeof document === 'undefined') return
  document.getElementById('title')?.classList.toggle('off', on)
  document.body.classList.toggle('playing', on)
  waitInTheDark(on)
}
/** The controls lie ready under the dark, which takes every press until there is a game to answer it. */
function waitInTheDark(on: boolean): void {
  if (typeof document !== 'undefined') document.body.classList.toggle('opening', on)
}

function welcome(continued: boolean): void {
  const { flags } = G.S
  G.ui.dateCard()
  const news = continued && flags.v110Old && !flags.v110Intro
  flags.v110Intro = true
  if (news) setTimeout(() => G.ui.dialog(NEWS), 1300)
  if (!continued) G.player.wake()
  if (!storage.takes(G.save.KEY)) G.ui.toast('这个浏览器不让存档：关掉页面，进度就没了。', 8)
}

/** Back at the title: the save still stands as it was, and perhaps others beside it that open. */
function tellUnopened(spares = G.save.spares().filter(({ save }) => canOpen(save))): void {
  if (typeof document === 'undefined') return
  const [spare, ...more] = spares
  if (!spare) return inkNote('存档没能打开', '它还在原处，没有改动。')
  inkCard({
    title: '存档没能打开',
    body: html`<p>还留着一份能打开的进度：${G.cloudSaves!.describe(spare.save)}。要换回来吗？</p>`,
    buttons: ['先不换', '换回来'],
    answered: (accepted) => {
      if (!accepted) return more.length ? tellUnopened(more) : undefined
      if (G.save.takeBack(spare)) location.reload()
      else inkNote('没能换回来', NO_ROOM_ASIDE)
    },
  })
}

/** `enter` leads home from a map that is no more; beyond the edge of one the cat would never be found. */
function savedPlace({ map, x, y, dir }: State): WarpTarget {
  const { w, h } = MAPS[map as MapId] ?? { w: Infinity, h: Infinity }
  if (x >= 0 && y >= 0 && x <= w * 32 && y <= h * 32) return { map: map as MapId, x, y, dir }
  console.warn(`enter ${map}: no place ${x},${y}`)
  return bedside()
}

export function startGame(save?: Envelope | null): void {
  if (G.transition.busy) return
  G.debug.active = false
  showPlay(true)
  G.audio.unlock()
  // on their way while the screen still darkens
  void G.mapPictures.ready((save?.S.map ?? 'house') as MapId)
  const task = async (): Promise<void> => {
    begin(save)
    applySound()
    const to = save ? savedPlace(G.S) : bedside()
    await G.mapPictures.ready(to.map)
    await wait(0) // what has just been opened is enough for one turn of the loop
    enter(to)
    // From here on world and record belong together, and saves may be written.
    G.run.underWay = true
    G.run.playing = true
    waitInTheDark(false)
    G.ui.hud()
    G.ui.hotbar()
    setTimeout(() => G.layout.apply(), 50)
  }
  G.transition.run(
    async () => {
      const title = G.S
      if ((await guard('opening the game', task)) || G.run.underWay) return
      G.S = title
      showPlay(false)
    },
    {
      time: 0.6,
      done: () => {
        if (G.run.playing) welcome(!!save)
        else if (save) tellUnopened()
      },
    },
  )
}

export const installers = [
  installer('main', () => {
    G.startGame = (save) => startGame(save)
  }),
]
