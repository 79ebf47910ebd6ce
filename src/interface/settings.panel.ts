/*
 * Builds the settings page out of small row elements that are grouped into cards and laid into one
 * pane per tab. `settings` opens the panel with empty panes, then runs the five builders, whose
 * cards find their pane by name in the open page; so the panel has to stand before a card is
 * added. A row shows the value it was given when built and hands changes to a callback, which
 * writes to the saved settings, the layout or the feature that owns the option.
 */
import { guard } from '../core/guard'
import { inHand } from '../core/input/button-words'
import { stickHalf } from '../core/input/stick.panel'
import { G } from '../game'
import { html, type Markup } from './kernel/html'
import { from, sound } from './kernel/page'
import { applyTipSize, tipSize } from './kernel/tip-size'
import type { LayoutConfig } from './layout'

type Row = HTMLElement
/**
 * Hands back the first element of the markup and drops any siblings, so a row needs a single root.
 */
const element = (markup: Markup): HTMLElement => {
  const holder = document.createElement('template')
  holder.innerHTML = markup.text.trim()
  return holder.content.firstElementChild as HTMLElement
}
const percent = (value: number): string => `${Math.round(value * 100)}%`
export const text = (line: string): Row => element(html`<p class="note">${line}</p>`)
export const button = (label: string, press: () => void): Row => {
  const row = element(html`<button class="btn">${label}</button>`)
  row.onclick = press
  return row
}

/**
 * Without `show` the value is printed as a percentage: 0.7 reads 70%.
 */
interface Range {
  from: number
  to: number
  step: number
  show?: (value: number) => string
}
/**
 * `change` runs on `input`, that is, repeatedly while the knob is dragged and not once on release,
 * so it should stay cheap and bear being called many times.
 */
function slider(label: string, value: number, range: Range, change: (value: number) => void): Row {
  const show = range.show ?? percent
  const row = element(html`<label class="set-row"><span>${label}</span
    ><input type="range" min="${range.from}" max="${range.to}" step="${range.step}" value="${value}"
    /><output>${show(value)}</output></label>`)
  const input = row.querySelector('input')!
  input.oninput = () => {
    row.querySelector('output')!.textContent = show(Number(input.value))
    change(Number(input.value))
  }
  return row
}
/**
 * The DOM turns option values into strings, so the options carry their index and `change` gets the
 * entry of `all` back in its own type: 30 stays a number. `all` must not be empty.
 */
function choice<V extends string | number>(
  label: string,
  now: V,
  all: [V, string][],
  change: (value: V) => void,
): Row {
  const row = element(
    html`<label class="set-row"><span>${label}</span><div class="pick"><select>${all.map(
      ([, name], i) => html`<option value="${i}">${name}</option>`,
    )}</select><div aria-hidden="true"></div></div></label>`,
  )
  const select = row.querySelector('select')!
  // a select's own text never breaks into lines, and Safari cuts it off in the middle of a word
  const show = (): void => {
    row.querySelector('.pick > div')!.textContent = all[select.selectedIndex]![1]
  }
  // A value that isn't in the list gives -1, which would leave nothing selected and break `show`.
  // It is raised to 0: the first entry is displayed, while the stored value stays as it was until
  // the player chooses.
  select.selectedIndex = Math.max(
    0,
    all.findIndex(([value]) => value === now),
  )
  show()
  select.onchange = () => {
    show()
    change(all[select.selectedIndex]![0])
  }
  return row
}
function toggle(label: string, hint: string, on: boolean, change: (on: boolean) => void): Row {
  const row = element(html`<label class="set-row"><span>${label}${hint && html`<small>${hint}</small>`}</span
    ><input type="checkbox" class="switch" role="switch" /></label>`)
  const input = row.querySelector('input')!
  // Set from code, `checked` fires no change event, so building the row doesn't call `change`.
  input.checked = on
  input.onchange = () => change(input.checked)
  return row
}

/**
 * `on` is a function because the state is read again at each drawing and at each press.
 */
interface Option {
  label: string
  note: string
  on: () => boolean
  set: (on: boolean) => void
}
/** Device options with an explanation each; a press flips one and draws the group anew. */
function options(id: string, rows: readonly Option[]): Row {
  const group = element(html`<div id="${id}" class="set-group"></div>`)
  // Writing `innerHTML` throws the old buttons away together with their handlers, so these are
  // attached again after each drawing. The group element itself stays, and with it its place in
  // the card.
  const draw = (): void => {
    group.innerHTML = html`${rows.map(
      ({ label, note, on }) => html`<div class="set-row"><span>${label}<small>${note}</small></span
        ><button class="btn flip ${on() && 'on'}" data-flip="${label}" aria-pressed="${String(on())}">${on() ? '开' : '关'}</button></div>`,
    )}`.text
    // A row makes exactly one button, which is why the button's index also finds its entry in
    // `rows`.
    group.querySelectorAll('button').forEach((flip, i) => {
      flip.onclick = () => {
        rows[i]!.set(!rows[i]!.on())
        sound('ui')
        draw()
      }
    })
  }
  draw()
  return group
}

/**
 * The order is that of the tabs, and a pane's index is also what `showPane` remembers. The names
 * serve as `data-pane` keys, so renaming one moves the cards of callers that use it.
 */
const PANES = ['声画', '操控', '界面', '提示', '其他'] as const
export type Pane = (typeof PANES)[number]

/** Adds a card to the open settings page; for features with settings of their own. */
export function addSettingsCard(pane: Pane, title: string, ...rows: Row[]): void {
  const page = document.querySelector(`#panel .set-pane[data-pane="${pane}"]`)
  // With the page closed, or with no rows to show, nothing is added and nothing is reported.
  if (!page || !rows.length) return
  const card = element(html`<section class="set-card"><h3>${title}</h3></section>`)
  card.append(...rows)
  page.append(card)
}

/**
 * Takes the key first and returns the handler a row expects: `setLayout('btn')` accepts numbers,
 * `setLayout('showFps')` booleans, as `LayoutConfig` has them.
 */
const setLayout =
  <K extends keyof LayoutConfig>(key: K) =>
  (value: LayoutConfig[K]): void =>
    G.layout.set(key, value)

/** Groups that other features contribute; one that fails is left out and the page still opens. */
function contributed(make: () => Row | false | undefined): Row[] {
  // Stays undefined when `make` throws inside the guard. That and `false` both become an empty
  // list, which adds nothing when spread among the rows.
  let row: Row | false | undefined
  guard('settings', () => {
    row = make()
  })
  return row ? [row] : []
}

function soundAndPicture(): void {
  const { settings } = G.S
  const volume =
    (key: 'music' | 'sfx') =>
    (value: number): void => {
      // The setting is stored first, because the pair handed to the audio is read back from both
      // settings.
      settings[key] = value
      G.audio.vol = { music: settings.music, sfx: settings.sfx }
      G.audio.applyVolume()
    }
  const part = { from: 0, to: 1, step: 0.05 }
  addSettingsCard(
    '声画',
    '声音',
    slider('音乐', settings.music, part, volume('music')),
    slider('音效', settings.sfx, part, volume('sfx')),
  )
  addSettingsCard(
    '声画',
    '画面',
    choice(
      '画质',
      settings.fx ?? 'auto',
      [
        ['auto', '自动（保持流畅，推荐）'],
        ['high', '高（倒影波纹、草丛摆动、调色、柔光）'],
        ['mid', '中（去掉倒影波纹与柔化）'],
        ['low', '低（只保留基础光影）'],
      ],
      (value) => {
        settings.fx = value
      },
    ),
    choice(
      '帧率',
      settings.fps || (settings.lowPerf ? 30 : 60),
      [
        [30, '30 帧（省电，机身不烫）'],
        [60, '60 帧（推荐，流畅稳定）'],
        [90, '90 帧（高刷屏）'],
        [120, '120 帧（高刷屏，更费电）'],
      ],
      (value) => {
        // `lowPerf` follows the choice: 30 sets it, while 60, 90 and 120 clear it. It also decides
        // what is shown as long as `fps` is unset: 30 with it, 60 without.
        settings.fps = value
        settings.lowPerf = value <= 30
      },
    ),
  )
}

function controls(): void {
  const {
    layout,
    S: { settings },
  } = G
  addSettingsCard(
    '操控',
    '移动',
    slider('摇杆大小', settings.stickR || 56, { from: 36, to: 96, step: 4, show: String }, (value) => {
      // A missing or zero size opens the slider at 56. `String` prints that number as it is; the
      // default `percent` would read 5600%.
      settings.stickR = value
      G.stickSettings.apply()
    }),
    ...contributed(() => G.stickSettings.group()),
  )
  addSettingsCard(
    '操控',
    '按键',
    slider('按键大小', layout.cfg.btn, { from: 0.7, to: 1.5, step: 0.05 }, setLayout('btn')),
    toggle('左手模式', '摇杆在右，动作键在左', layout.cfg.lefty, (on) => {
      layout.set('lefty', on)
      // The help card on the last pane was written when the page was built, so its words for the
      // stick's side are replaced here, after the layout has changed.
      for (const half of document.querySelectorAll('[data-half]')) half.textContent = stickHalf()
    }),
    toggle('触屏震动反馈', '安卓手机', settings.vibrate !== false, (on) => {
      // A missing `vibrate` counts as on, since it is compared with `false`; a missing `lazyMode`
      // below counts as off.
      settings.vibrate = on
    }),
    toggle('懒人模式', '互动自动换工具、按住连续劳作', settings.lazyMode === true, (on) => {
      settings.lazyMode = on
      // Both fields are cleared on a switch in either direction, so that nothing held over from
      // the former mode goes on in the new one.
      G.player.canRepeat = false
      G.player.buffer = 0
    }),
    text(`默认关闭。手动模式下先选好工具再按「互动」${G.input.touch ? '；按住它拖动，可选周围八格' : ''}。`),
  )
  addSettingsCard(
    '操控',
    '按键位置',
    button('自由摆放按键', () => layout.edit()),
    button('恢复默认', () => {
      // The default layout has to be back before the minimap takes its shape from it. The menu is
      // called last, as the rows on the open page still show the old values.
      layout.reset()
      G.minimap.applyShape()
      G.ui.toast('已恢复默认布局', 1.2)
      G.ui.menu('set')
    }),
  )
}

function display(): void {
  const { cfg } = G.layout
  addSettingsCard(
    '界面',
    '版面',
    slider('界面大小', cfg.scale, { from: 0.7, to: 1.4, step: 0.05 }, setLayout('scale')),
    slider('不透明度', cfg.alpha, { from: 0.4, to: 1, step: 0.05 }, setLayout('alpha')),
    toggle('显示帧率', '屏幕顶部', cfg.showFps, setLayout('showFps')),
  )
  addSettingsCard(
    '界面',
    '小地图',
    toggle('显示小地图', '', cfg.minimap, setLayout('minimap')),
    choice(
      '地图形状',
      cfg.mmShape ?? 'round',
      [
        ['round', '圆形'],
        ['rect', '方形'],
      ],
      (shape) => G.minimap.setShape(shape),
    ),
  )
  addSettingsCard(
    '界面',
    '提示文字',
    slider('文字大小', tipSize(), { from: 0.8, to: 1.6, step: 0.05 }, (value) => {
      // `applyTipSize` takes no argument, so the new size must be stored before the call. The
      // sample toast in the next row lets the player judge it.
      G.S.settings.tipScale = value
      applyTipSize()
    }),
    element(html`<div class="tip-sample"><div class="toast">提示文字就是这么大。</div></div>`),
  )
}

/**
 * These options live in `G.options` and `G.fieldCare`, not in the saved settings object, and are
 * changed through the setters there.
 */
function hints(): void {
  addSettingsCard(
    '提示',
    '地图上的标记',
    options('fw182_opt', [
      {
        label: '委托地点提示',
        note: '委托要找的东西、水槽里的堵塞，用圈和小牌子标出来。',
        on: () => G.options.mark,
        set: (on) => G.options.set('mark', on),
      },
      {
        label: '树木、草丛随风摆动',
        note: '关掉以后树冠、竹林、草丛都不再晃动，画面更安静，也更省眼睛。',
        on: () => G.options.sway,
        set: (on) => G.options.set('sway', on),
      },
    ]),
  )
  const field = G.fieldCare
  addSettingsCard(
    '提示',
    '田里与清晨',
    options('fw191_opt', [
      {
        label: '作物成熟天数',
        note: '走近了，作物头上就挂一块小牌：还有几天成熟，熟了写「可收」，缺水有小水珠，枯了写「枯」。',
        on: () => field.opt.days,
        set: (on) => field.setOpt('days', on),
      },
      {
        label: '清晨小记',
        note: '每天清晨最多提醒一次：今天有没有集日、节庆、作物成熟、委托到期。没事就不打扰。',
        on: () => field.opt.remind,
        set: (on) => field.setOpt('remind', on),
      },
    ]),
  )
}

function other(): void {
  addSettingsCard(
    '其他',
    '说明',
    button('玩法指南', () => {
      sound('open')
      // The settings close first; closing after the guide has opened could take the guide away
      // too.
      G.ui.closePanel()
      G.guideBook.open()
    }),
  )
  // The three texts are for touch, keyboard and gamepad. The first is markup because it carries
  // the `data-half` word that the left-hand switch rewrites.
  addSettingsCard(
    '其他',
    '操作说明',
    element(
      html`<div><h4>操作</h4><p>${inHand<Markup | string>(
        html`<span data-half>${stickHalf()}</span>拖动摇杆移动；「互动」短按操作当前工具，按住就在面前一格接着干，拖动选周围八格；懒人模式开启后自动换工具；钓鱼先选中钓竿。`,
        '方向键或 WASD 移动，按住 Shift 跑；E 键互动、用手上的工具，按住接着干，K 键扑；数字键 1 到 8 选手上的东西；面前空着时，回车键挑屏幕边上的按钮；懒人模式开启后自动换工具；钓鱼先选中钓竿。',
        '左摇杆或十字键移动，推到底就跑；A 键互动、用手上的工具，按住接着干，X 键扑；LB、RB 换手上的东西；LT 键挑屏幕边上的按钮；懒人模式开启后自动换工具；钓鱼先选中钓竿。',
      )}</p></div>`,
    ),
  )
}

function showPane(index: number): void {
  const panel = document.getElementById('panel')!
  // Kept on `G.ui`, outside the page, so the next opening returns to the same tab.
  G.ui.setPane191 = index
  panel.querySelectorAll<HTMLElement>('.set-pane').forEach((pane, i) => {
    pane.hidden = i !== index
  })
  panel.querySelectorAll('.set-tabs button').forEach((tab, i) => {
    tab.classList.toggle('on', i === index)
    tab.setAttribute('aria-selected', String(i === index))
  })
  // The panes share one scrolling body; without this a new pane would open as far down as the last
  // one was scrolled.
  panel.querySelector('.pbody')!.scrollTop = 0
}

/** The page is built afresh from the current values every time it opens. */
export function settings(): void {
  const panel = G.ui.panel(
    html`<div class="ink-head"><h2 class="brush">游戏设置</h2><div class="tabs set-tabs" role="tablist">${PANES.map(
      (name) => html`<button role="tab">${name}</button>`,
    )}</div></div><div class="pbody">${PANES.map(
      (name) => html`<div class="set-pane" data-pane="${name}"></div>`,
    )}</div>`,
    'settings',
  )
  from(panel, 'interface/settings')
  panel.querySelector('.pbox')!.classList.add('inkbox')
  // The builders look their panes up in the document, so they run after the panel is made.
  for (const build of [soundAndPicture, controls, display, hints, other]) build()
  panel.querySelectorAll<HTMLElement>('.set-tabs button').forEach((tab, i) => {
    tab.onclick = () => {
      sound('ui')
      showPane(i)
    }
  })
  // Until this call no pane is hidden. The remembered index is cut to the last pane: 7 would show
  // pane 4 of 0 to 4.
  showPane(Math.min(G.ui.setPane191, PANES.length - 1))
}
