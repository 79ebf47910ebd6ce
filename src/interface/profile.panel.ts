/*
 * Builds the pages about the cat and the one about the neighbours, and puts them in front of the
 * menu. The installer wraps ui.menu: it takes three tab ids itself and hands others to the menu
 * before it. profile picks a body from TABS, fills the panel and binds its buttons, and a click on
 * a tab runs it again. Figures are read from the game's state when a page is built, so they stand
 * still until the next build.
 */
import { VILLAGE } from '../data/village-name'
import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA, MAPS } from '../data'
import { G } from '../game'
import { html, type Markup } from './kernel/html'
import { bindLiveCat, POSES } from './live-cat'
import { from, sound } from './kernel/page'

export interface ProfileParts {
  /** The profile's first page, and what makes its controls and its cat move. */
  statusBody: () => Markup
  bindProfile: (panel: HTMLElement) => void
  /** Draws the cat's head in the corner; `ms` runs on steadily. */
  drawAvatar: (ms: number) => void
}

/**
 * With a maximum of 100, 19 is tired and 20 is not. It decides both the note on the page and
 * whether the cat starts out sitting.
 */
export const isTired = (): boolean => G.S.energy < 0.2 * G.S.maxEnergy
const recipesKnown = (): number => Object.keys(DATA.recipes ?? {}).filter((key) => G.skills.knows(key)).length

/** The beds that came with the yard were somebody else's work. */
function tilled(): boolean {
  // The keys must be written like those of the soil, "x,y". If "3,4" came with the yard, soil
  // there alone doesn't count, but a further "5,4" does.
  const found = new Set(MAPS['farm']!.preTilled.map(([tx, ty]) => `${tx},${ty}`))
  return Object.keys(G.S.farm.soil).some((tile) => !found.has(tile))
}

/** First times worth keeping: name, whether it came, and how it comes. */
const ACHIEVEMENTS: readonly [name: string, earned: () => boolean, hint: string][] = [
  ['新家落成', () => !!G.S.flags['deedSigned'], '在地契上按下爪印'],
  ['第一锄', tilled, '开垦一格土地'],
  ['第一筐', () => (G.S.stats['harvest'] ?? 0) > 0, '收获第一批庄稼'],
  ['溪边垂钓', () => G.S.stats.fish > 0, '钓起第一条鱼'],
  ['远亲近邻', () => G.village.relRows().some(({ h }) => h >= 2), '与一位乡邻交到两心'],
  ['巧手识艺', () => recipesKnown() > 0, '学会一门手艺'],
]

function statusBody(): Markup {
  const { S, time, world } = G
  // Counters that don't exist yet show as 0. Energy is rounded for display only.
  const counters: [string, string][] = [
    ['体力', `${Math.round(S.energy)} / ${S.maxEnergy}`],
    ['乡里声望', String(S.v115?.fame ?? 0)],
    ['收获', `${S.stats['harvest'] ?? 0} 回`],
    ['所学手艺', `${recipesKnown()} 门`],
  ]
  const poses = Object.entries(POSES).map(
    ([pose, [name]]) => html`<button class="btn" data-pose="${pose}">${name}</button>`,
  )
  // bindLiveCat finds its parts by this markup: the canvas by its class, the buttons by data-turn
  // and data-pose. The button with data-turn 0 must be there, and draw takes its measures from the
  // canvas's width and height.
  return html`<div class="prof"><div class="prof-cat">
      <canvas class="live-cat" width="150" height="160" title="按住左右拖动，转一转小猫"></canvas>
      <div class="prof-turn"><button class="btn" data-turn="-1" title="向左转">◀</button><button class="btn" data-turn="0"
        title="自动转圈">转</button><button class="btn" data-turn="1" title="向右转">▶</button></div>
      <div class="prof-pose">${poses}</div></div>
    <div class="prof-now"><div class="prof-head"><h3>小猫近况</h3>${G.ads?.dailyButton()}</div>
      <p>在 ${world.map?.name ?? '自家小院'} · ${time.dateText()}${isTired() && ' · 有些乏了'}</p>
      <dl>${counters.map(([name, value]) => html`<div><dt>${name}</dt><dd>${value}</dd></div>`)}</dl>
      <p class="quiet">身上的装备与随身物品请在「行囊」查看。</p></div></div>`
}
const achievementsBody = (): Markup => {
  const seals = ACHIEVEMENTS.map(([name, earned, hint]) => {
    // Worked out anew at each build and recorded nowhere, so a seal shows what the game's state
    // says now.
    const got = earned()
    return html`<div class="craft ${!got && 'off'}"><i class="seal">${got ? '得' : '·'}</i><div><b>${name}</b><span>${hint}</span></div></div>`
  })
  return html`<div class="rows">${seals}</div>`
}
/**
 * The bodies are functions, so G is asked when a page is drawn and not while the modules load.
 * Their order is that of the tabs.
 */
const TABS: [tab: string, name: string, body: () => Markup][] = [
  ['profile', '近况', () => G.profile.statusBody()],
  ['deeds', '成就', achievementsBody],
  ['craft', '手艺', () => G.bagPanels.craftBody()],
]
function profile(tab: string): void {
  const { ui } = G
  // Another panel is closed first; the page's own stays open, so changing tabs only fills it anew.
  if (ui.panelName !== 'profile') ui.closePanel()
  // The id must be one of those in TABS, as the result is not checked.
  const [, , body] = TABS.find(([id]) => id === tab)!
  const panel = from(
    ui.panel(
      html`<div class="ink-head"><h2 class="brush">猫咪</h2><div class="tabs set-tabs" role="tablist">${TABS.map(
        ([id, name]) =>
          html`<button role="tab" data-tab="${id}" class="${id === tab && 'on'}" aria-selected="${String(id === tab)}">${name}</button>`,
      )}</div></div><div class="pbody">${body()}</div>`,
      'profile',
    ),
    'interface/profile',
  )
  panel.querySelector('.pbox')!.classList.add('inkbox')
  for (const button of panel.querySelectorAll<HTMLElement>('[data-tab]'))
    button.onclick = () => {
      sound('ui')
      profile(button.dataset['tab']!)
    }
  // Comes last because it looks up the canvas and buttons in the finished panel; the other tabs
  // have no cat to move.
  if (tab === 'profile') G.profile.bindProfile(panel)
}

function neighbours(): void {
  const { relationPage, ui } = G
  // As in profile, an open page of the same name is filled again without being closed.
  if (ui.panelName !== 'neighbours') ui.closePanel()
  const panel = from(
    ui.panel(
      html`<div class="ink-head"><h2 class="brush">乡邻</h2><span class="sub">${VILLAGE}相识的人</span></div>
      <div class="pbody"><p class="quiet">见面聊聊、帮忙办事，慢慢熟络起来。</p>${relationPage.relBody()}</div>`,
      'neighbours',
    ),
    'interface/profile',
  )
  panel.querySelector('.pbox')!.classList.add('inkbox')
}

export const installers = [
  installer(
    'v180_menu',
    (u) => {
      // Tiredness is asked when the page is bound, so the starting pose fits that moment.
      join('profile', { statusBody, bindProfile: (panel) => bindLiveCat(panel, isTired()) })
      u.extend('ui', 'menu', (prev) => (tab, refresh) => {
        // "deeds" is not taken here: that page is reached through the tabs of the profile itself.
        if (tab === 'profile' || tab === 'craft') profile(tab)
        else if (tab === 'neighbours') neighbours()
        else prev(tab, refresh)
      })
    },
    1,
  ),
]
