/*
 * Writes the state of the game into the corner displays and wires their buttons. init runs once,
 * builds the hotbar and attaches the listeners; hud may then be called as often as the state
 * changes, and does nothing until a game is loaded. The buttons share one pattern: a second click
 * closes the panel, while opening it needs the consent of mayOpen.
 */
import type { SoundName } from '../data/sound/names'
import { DATA } from '../data'
import type { WeatherCode } from '../data/types'
import { G } from '../game'
import { GEAR, SCROLL } from './kernel/glyphs'
import { html } from './kernel/html'
import type { Ui } from './interface.types'
import { mayOpen } from './kernel/modals'
import { byId, fill, sound, write } from './kernel/page'
import { applyTipSize } from './kernel/tip-size'

const LOW_ENERGY = 0.2

function weather(code: WeatherCode, minutes: number): { icon: string; name: string } {
  // Minutes can run past midnight: 1500 is hour 25, which becomes 1 and counts as night.
  const hour = Math.floor(minutes / 60) % 24
  const night = hour >= 19 || hour < 5
  // Snow borrows the cloud picture, and a clear sky at night shows the moon. Only the picture
  // changes; the name still follows the weather code.
  const icon = code === 'snow' ? 'cloud' : code === 'sun' && night ? 'moon' : code
  return { icon, name: { sun: '晴', cloud: '阴', rain: '雨', snow: '雪' }[code] }
}

function hud(): void {
  const { S, time, ui, util } = G
  if (!S) return
  write(byId('hud-week'), `周${time.weekday()}`)
  write(byId('hud-term'), time.solarTerm().name)
  write(byId('hud-time'), util.fmtTime(S.minutes))
  write(byId('hud-phase'), time.phase())
  const wx = weather(S.weather, S.minutes)
  const sky = byId('hud-wx')
  // Remembers picture and name together, so the icon is rebuilt only when one changes, such as sun
  // to moon at 19:00.
  const now = `${wx.icon} ${wx.name}`
  if (sky.dataset.now !== now) {
    sky.dataset.now = now
    fill(sky, html`${ui.uiIcon(wx.icon)} ${wx.name}`)
  }
  fill(byId('hud-copper'), html`${ui.uiIcon('coin')}${util.money(S.copper)}`)

  const share = S.energy / S.maxEnergy
  const bar = byId('hud-energy').querySelector('b')!
  bar.style.width = `${share * 100}%`
  // Exactly a fifth of the energy is not yet low.
  bar.classList.toggle('low', share < LOW_ENERGY)

  const season = DATA.seasons[S.season]!
  write(byId('hud-season'), season)
  write(byId('hud-season2'), season)
  // This element shows the cat's name, and the fallback also covers a name made of spaces.
  write(byId('hud-date'), S.cat?.name?.trim() || '小橘')
  write(byId('hud-place'), `${G.world.map?.name ?? ''} · v2.0.2`)
  byId('btn-deed').classList.toggle('shown', !!S.flags['deedSigned'])
  applyTipSize()
  G.pauseButtons.dock()
}

/** Opens a screen, or closes it when it is the open one. */
const toggle = (id: string, panel: string, tab: string, name: SoundName): void => {
  // Closing is tried before mayOpen, so the button's own open panel cannot stand in the way of
  // closing it.
  byId(id).addEventListener('click', (e) => {
    e.stopPropagation()
    if (G.ui.panelName === panel) return G.ui.closePanel()
    if (!mayOpen()) return
    sound(name)
    G.ui.menu(tab)
  })
}

function init(): void {
  const { ui } = G
  fill(byId('btn-set'), GEAR)
  fill(byId('btn-book'), html`${SCROLL}委托`)
  // Must come before the toggles: it creates btn-menu, which the first of them looks up.
  ui.buildHotbar()
  toggle('btn-menu', 'menu', 'bag', 'bag')
  toggle('btn-book', 'book', 'quest', 'open')
  toggle('btn-set', 'settings', 'set', 'open')
  byId('hud-term').addEventListener('click', (e) => {
    // Returns before stopping the event, so the layout editor can still receive the click.
    if (G.layout.editing) return
    e.stopPropagation()
    if (!mayOpen()) return
    sound('open')
    ui.menu('calendar')
  })
  byId('dialog').addEventListener('pointerdown', (e) => {
    e.preventDefault()
    ui.advance()
  })
  // a button that kept the focus would answer the keys of play
  byId('hud').addEventListener('mousedown', (e) => e.preventDefault())
}

export const headUp: Pick<Ui, 'init' | 'hud'> = { init, hud }
