/*
 * Lets the player choose a save slot on the title, go on with a game there, or make a cat for a
 * new one. pickSlot draws the slots and leads either to goOn, which starts from a save, or to
 * createCat, which starts without one once name and coat are confirmed. Both layers go through
 * showLayer, which keeps one open at a time. Slots are read again at the click and at the last
 * confirmation, not taken from what was drawn. chooseSlot comes before clearing or starting,
 * because the save module works on the chosen slot's key.
 */
import { DATA } from '../../data'
import { CAT_SHEET } from '../../data/cat/sheet'
import { COATS } from '../../data/core/coats'
import type { Dir } from '../../data/types'
import { G } from '../../game'
import { inkNote } from '../../interface/kernel/confirm'
import { html, type Markup } from '../../interface/kernel/html'
import { putInFront } from '../../interface/kernel/layers'
import { DEFAULT_COAT } from './coats'
import {
  asideOf,
  catName,
  chooseSlot,
  DEFAULT_CAT,
  DEFAULT_NAME,
  LONGEST_NAME,
  makeCat,
  newerSlot,
  readSlot,
  SLOTS,
  type Slot,
  takeBack,
} from './creation'
import { random } from '../random'
import { type Envelope, NO_ROOM_ASIDE } from '../saves/saves'

const NUMERALS: Record<Slot, string> = { 1: '壹', 2: '贰' }
const TURNS: readonly Dir[] = ['down', 'right', 'up', 'left']
/**
 * Sideways travel in CSS pixels beyond which a press on the preview changes the coat instead of
 * turning the cat.
 */
const SWIPE = 30
const PREVIEW = 160
/** Where the cat stands in the preview. */
const FEET = [80, 138] as const

let openLayer: { element: HTMLElement; close: () => void } | null = null

/** One layer over the title at a time; Escape leaves it like its 返回 button. */
function showLayer(cls: string, content: ReturnType<typeof html>): { layer: HTMLElement; close: () => void } {
  // Must come before openLayer is set below: closing the earlier layer sets it to null.
  openLayer?.close()
  const layer = document.createElement('div')
  layer.className = `layer ${cls}`
  layer.dataset.source = 'core/title/creation'
  layer.innerHTML = content.text
  // Uses `gone`, which is assigned only below; that works as long as putInFront doesn't call back
  // before it returns.
  const close = (): void => {
    layer.remove()
    gone()
    document.getElementById('title')?.classList.remove('making')
    openLayer = null
  }
  const gone = putInFront(layer, () => close())
  document.body.append(layer)
  openLayer = { element: layer, close }
  return { layer, close }
}

/**
 * The newer version is checked before the empty case, so that a slot holding such a save isn't
 * shown as free when `save` is null. Both kinds can be pressed for a new game but not for loading.
 */
function slotButton(slot: Slot, save: Envelope | null, mode: 'new' | 'load') {
  if (newerSlot(slot))
    return html`<button class="save" data-slot="${slot}" ${mode === 'load' && 'disabled'}><i class="face"></i>
      <div><b>${NUMERALS[slot]}</b><span>存档来自新版本</span><span>更新游戏后可以继续</span></div></button>`
  if (!save)
    return html`<button class="save empty" data-slot="${slot}" ${mode === 'load' && 'disabled'}><i class="face"></i>
      <div><b>${NUMERALS[slot]}</b><span>空位</span></div></button>`
  return html`<button class="save" data-slot="${slot}">${summary(save, coatName(save))}</button>`
}
/**
 * A save without a cat, or with a coat that COATS doesn't have, gets the default coat's name.
 */
const coatName = ({ S }: Envelope): string =>
  (COATS[S.cat?.coat ?? DEFAULT_COAT] ?? COATS[DEFAULT_COAT]!).name

/** Who waits in a save, when, and a last line. */
function summary({ S }: Envelope, last: string): Markup {
  const { name, coat } = S.cat ?? DEFAULT_CAT
  const date = [DATA.seasons[S.season], G.util.dayName(S.day), G.util.money(S.copper)].join(' · ')
  return html`<i class="face" style="background-image: url(${G.cat.face(coat)})"></i>
    <div><b>${name}</b><span>${date}</span><span>${last}</span></div>`
}
/** Games that gave up their place to another one while this version couldn't open them yet. */
const asideButtons = (slot: Slot): Markup[] =>
  asideOf(slot).map(
    ({ key, save }) =>
      html`<button class="save" data-slot="${slot}" data-aside="${key}">${summary(save, '另外留着的存档')}</button>`,
  )

function askOver(yes: () => void): void {
  G.inkConfirm('这个位置已有存档，开始新游戏会覆盖它，确定吗？', yes, {
    title: '覆盖存档',
    yes: '覆盖并开始',
    no: '再想想',
  })
}

export function pickSlot(mode: 'new' | 'load'): void {
  const { layer, close } = showLayer(
    'slots',
    html`<div class="sheet" role="dialog"><h2 class="brush">${mode === 'new' ? '选一个位置开始' : '选一个存档'}</h2>
      ${SLOTS.map((slot) => [slotButton(slot, readSlot(slot), mode), ...(mode === 'load' ? asideButtons(slot) : [])])}
      <button class="btn" data-do="back">返回</button></div>`,
  )
  // Two slots alone never reach this; it takes at least two games kept aside, which makes four
  // entries.
  layer.querySelector('.sheet')!.classList.toggle('long', layer.querySelectorAll('.save').length > 3)
  // For a new game the focus goes to an empty slot first, so that Return doesn't land on an
  // existing save. With none empty, or when loading, it goes to the first button that is enabled.
  const free = mode === 'new' && layer.querySelector<HTMLElement>('.save.empty')
  ;(free || layer.querySelector<HTMLElement>('.save:enabled'))?.focus()
  // Reads the slot afresh, also because takeBack may just have changed it. If nothing can be read,
  // the layer stays open and no slot is chosen.
  const goOn = (slot: Slot): void => {
    const save = readSlot(slot)
    if (!save) return
    close()
    chooseSlot(slot)
    G.cat.apply(save.S.cat?.coat)
    G.startGame(save)
  }
  layer.addEventListener('click', (e) => {
    const button = (e.target as HTMLElement).closest('button')
    if (!button) return
    G.audio.sfx('ui')
    // The back button has no data-slot, so this gives NaN, which the next line takes as leaving.
    const slot = Number(button.dataset.slot) as Slot
    if (!slot) return close()
    const spare = asideOf(slot).find(({ key }) => key === button.dataset.aside)
    // another window may have played here since the list was drawn
    const save = readSlot(slot)
    // The order of these cases matters: a game kept aside carries its slot's number too, so it has
    // to be caught before the slot's own save. The newer version is asked about only when nothing
    // readable is there, and just the last case starts without a question.
    if (spare)
      G.inkConfirm(
        `接着玩这份进度吗？${save ? '现在的那份会另外留着。' : ''}`,
        () => (takeBack(slot, spare) ? goOn(slot) : inkNote('没能换回来', NO_ROOM_ASIDE)),
        { title: '换回存档', yes: '换回来', no: '先不换' },
      )
    else if (mode === 'load') goOn(slot)
    else if (save) askOver(() => createCat(slot, save))
    else if (newerSlot(slot))
      G.inkConfirm(
        '这里的存档要更新游戏才能打开。现在开始新游戏会占用这个位置，原来的存档另外留着，确定吗？',
        () => createCat(slot),
        { title: '存档来自新版本', yes: '开始新游戏', no: '再想想' },
      )
    else createCat(slot)
  })
}

/**
 * The shadow is painted first so that the cat stands on it. Without a sheet the shadow alone is
 * left.
 */
function drawPreview(canvas: HTMLCanvasElement, coat: string, facing: Dir): void {
  const ctx = canvas.getContext('2d')!
  ctx.clearRect(0, 0, PREVIEW, PREVIEW)
  ctx.fillStyle = 'rgba(57, 46, 38, 0.25)'
  ctx.beginPath()
  ctx.ellipse(...FEET, 36, 9, 0, 0, 2 * Math.PI)
  ctx.fill()
  const sheet = G.cat.sheet(coat)
  if (!sheet) return
  const { frames, anims, frameW, frameH, foot } = CAT_SHEET
  const idle = anims['idle']!
  const [x, y] = frames[(idle[facing] ?? idle.down!)[0]!]!
  ctx.imageSmoothingEnabled = false
  // Puts the cat's foot point on FEET at three times its size: a foot at [20, 40] would give a
  // corner at 80 - 60 = 20 and 138 - 120 = 18.
  const [left, top] = [FEET[0] - 3 * foot[0], FEET[1] - 3 * foot[1]]
  ctx.drawImage(sheet, x, y, frameW, frameH, left, top, 3 * frameW, 3 * frameH)
}

/**
 * With spots the dot has two flat halves: a gradient stop at 0 after one at 52% is moved up to
 * 52%, which makes a hard edge. A coat without its own body colours gets the fixed orange.
 */
const dotColor = (coat: string): string => {
  const { body, spots } = COATS[coat]!
  const fur = body?.[1] ?? '#e6923c'
  return spots ? `linear-gradient(120deg, ${fur} 52%, ${spots[1]} 0)` : fur
}
const arrow = (name: string, step: number, path: string) =>
  html`<button class="round arrow" data-step="${step}" title="${name}"><svg viewBox="0 0 16 16"><path d="${path}" /></svg></button>`

/** `over` is the save that the player has agreed to lose. */
function createCat(slot: Slot, over?: Envelope): void {
  const { order } = G.cat
  let coat = DEFAULT_COAT
  let facing: Dir = 'down'
  const { layer, close } = showLayer(
    'make',
    html`<button class="btn back" data-do="back">返回</button>
      <div class="nameplate"><label for="cat-name">名字</label><input id="cat-name" maxlength="${LONGEST_NAME}"
        value="${DEFAULT_NAME}" autocomplete="off" spellcheck="false" enterkeyhint="done" /></div>
      <div class="stage">${arrow('上一款', -1, 'M10 3L5 8l5 5')}<canvas width="${PREVIEW}" height="${PREVIEW}"></canvas
        >${arrow('下一款', 1, 'M6 3l5 5-5 5')}</div>
      <div class="coat" aria-live="polite"></div>
      <div class="dots">${order.map((key) => html`<i data-coat="${key}" style="background: ${dotColor(key)}"></i>`)}</div>
      <div class="make-row"><button class="btn" data-do="random">随机</button><button class="seal stamp" data-do="done">定</button></div>`,
  )
  // Set after showLayer, because closing the slot list in there takes this class away.
  document.getElementById('title')?.classList.add('making')
  const canvas = layer.querySelector('canvas')!
  const input = layer.querySelector('input')!
  const stamp = layer.querySelector<HTMLElement>('.stamp')!
  const dots = [...layer.querySelectorAll('.dots i')]

  const draw = (): void => {
    drawPreview(canvas, coat, facing)
    layer.querySelector('.coat')!.textContent = COATS[coat]!.name
    for (const [i, dot] of dots.entries()) dot.classList.toggle('on', order[i] === coat)
  }
  // Wraps round at both ends: with five coats, -1 gives the last one, 4, and 5 gives 0. Adding the
  // length once covers a single step below zero, which is as far as the arrows go.
  const wear = (index: number): void => {
    coat = order[(index + order.length) % order.length]!
    G.audio.sfx('ui')
    draw()
  }
  const step = (by: number): void => wear(order.indexOf(coat) + by)
  // The slot is chosen first, so that clear works on its key and not on another slot's. If clear
  // fails, the layer stays open with name and coat as they were, and no game starts.
  const begin = (name: string): void => {
    chooseSlot(slot)
    if (!G.save.clear()) return inkNote('没能开始', NO_ROOM_ASIDE)
    close()
    // Has to stand here before G.newState runs, which copies it into the new game's state.
    G.creation.pending = makeCat(name, coat)
    G.cat.apply(coat)
    G.startGame()
  }
  const confirm = (): void => {
    const name = catName(input.value)
    G.inkConfirm(
      `「${name}」，${COATS[coat]!.name}。名字与毛色定下后不能再改。`,
      () => {
        // while the cat was being made, another window may have played here
        const now = readSlot(slot)
        // `at` tells whether this is still the save the player agreed to lose. For a slot that was
        // empty `over` is undefined, so any save found now leads to the question.
        if (now && now.at !== over?.at) askOver(() => begin(name))
        else begin(name)
      },
      { title: '定下了吗', yes: '定', no: '再想想' },
    )
  }

  layer.addEventListener('click', (e) => {
    const target = e.target as HTMLElement
    // The dots are plain elements, not buttons, so they have to be caught before the search for a
    // button gives up.
    if (target.dataset.coat) return wear(order.indexOf(target.dataset.coat))
    const button = target.closest('button')
    if (!button) return
    if (button.dataset.step) step(Number(button.dataset.step))
    else if (button.dataset.do === 'random') wear(Math.floor(random() * order.length))
    else if (button.dataset.do === 'done') confirm()
    else close()
  })
  // Return closes the keyboard of a phone, shows the cat again and leads on to the seal.
  input.addEventListener('keydown', (e) => {
    // While an input method is composing, Enter belongs to it and only accepts the text.
    if (e.key !== 'Enter' || e.isComposing) return
    e.preventDefault() // the seal must not be pressed by the same key
    stamp.focus()
  })
  // The first name typed takes the place of the one that stands there.
  for (const event of ['focus', 'click'])
    input.addEventListener(event, () => {
      // Any other name is left unselected, so that a tap to correct it doesn't make the next key
      // wipe it.
      if (input.value === DEFAULT_NAME) input.select()
    })
  let pressedAt: number | null = null
  canvas.addEventListener('pointerdown', (e) => {
    pressedAt = e.clientX
    // With the capture, the canvas gets the pointerup even when a swipe ends outside it.
    canvas.setPointerCapture(e.pointerId)
  })
  canvas.addEventListener('pointerup', (e) => {
    if (pressedAt === null) return
    const moved = e.clientX - pressedAt
    pressedAt = null
    // A swipe of 40 to the left gives -40 and brings the next coat, one to the right the one
    // before. Exactly 30 still counts as a tap, which turns the cat through TURNS and from 'left'
    // back to 'down'.
    if (Math.abs(moved) > SWIPE) return step(moved < 0 ? 1 : -1)
    facing = TURNS[(TURNS.indexOf(facing) + 1) % TURNS.length]!
    draw()
  })
  layer.querySelector<HTMLElement>('[data-step="1"]')!.focus()
  const press = (down: boolean) => () => stamp.classList.toggle('down', down)
  stamp.addEventListener('pointerdown', press(true))
  // A finger that slides off or is interrupted sends no pointerup here, and the seal would go on
  // looking pressed.
  for (const event of ['pointerup', 'pointercancel', 'pointerleave'])
    stamp.addEventListener(event, press(false))
  // The markup leaves the canvas and the coat's name empty, so the first drawing is needed here.
  draw()
}
