/*
 * Shows a chip near the farm's fields that sums up what the soil needs, and gives other code the
 * state of a single tile. `tagOf` sorts a tile into one tag, and both `soilState` and the counts
 * build on it. `updateHint` leads to `update`, which touches the page only when visibility or text
 * has changed. The button turns the summary on and off, and that choice is stored.
 */
import { clock } from '../core/time/now'
import { storage } from '../core/saves/storage'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import type { Soil } from '../core/saves/state'
import { html } from '../interface/kernel/html'
import { byId, fill, sound, write } from '../interface/kernel/page'
import { tilesChanged } from './tiles'

/** The soil status chip. */
export interface SoilChip {
  soil: boolean
  soilState: (soil: Soil) => SoilStatus
  soilCounts: () => { n: number; dry: number; poor: number; ready: number; dead: number } | null
  update: (force?: boolean) => void
}

export interface SoilStatus {
  tag: string
  color: string
  fert: number
}

const KEY = 'fw182_soil'
const REACH = 4
const NEAR_MS = 250

/** What a tile may need, with the colour it is told in; the first answers for a tile that needs nothing. */
export const TAGS = [
  ['', ''],
  ['枯', '#6f6a5a'],
  ['可收', '#b8860b'],
  ['缺水', '#b4492b'],
  ['缺肥', '#9a6a2a'],
  ['瘦', '#9a6a2a'],
] as const
/**
 * Positions in `TAGS`, so the two lists must keep the same order.
 */
const [FINE, DEAD, RIPE, DRY, HUNGRY, POOR] = [0, 1, 2, 3, 4, 5] as const

export const fertOf = (soil: Soil): number => soil.fert ?? DATA.v110.fert.start
/** Which of the tags a tile wears. */
export function tagOf(soil: Soil): 0 | 1 | 2 | 3 | 4 | 5 {
  const { crop } = soil
  // The first match wins, so each tile wears one tag: a ripe crop on dry soil counts as ripe, not
  // as short of water.
  if (crop?.dead) return DEAD
  if (crop && crop.stage >= 3) return RIPE
  if (crop && !soil.wet) return DRY
  if (fertOf(soil) >= DATA.v110.fert.poor) return FINE
  return crop ? HUNGRY : POOR
}

export function soilState(soil: Soil): SoilStatus {
  const [tag, color] = TAGS[tagOf(soil)]
  return { tag, color, fert: fertOf(soil) }
}

function soilCounts(): ReturnType<SoilChip['soilCounts']> {
  if (!G.S) return null
  const counts = { n: 0, dry: 0, poor: 0, ready: 0, dead: 0 }
  // Indexed by tag: a fine tile adds to `n` alone, and low soil counts as `poor` with or without a
  // crop.
  const kinds = [null, 'dead', 'ready', 'dry', 'poor', 'poor'] as const
  for (const soil of Object.values(G.S.farm.soil)) {
    counts.n++
    const kind = kinds[tagOf(soil)]
    if (kind) counts[kind]++
  }
  return counts
}

export function summary(): string {
  const counts = soilCounts()
  if (!counts?.n) return '还没有翻过的地'
  const parts = [
    ['缺水', counts.dry],
    ['缺肥', counts.poor],
    ['可收', counts.ready],
    ['枯', counts.dead],
  ] as const
  // Two dry tiles and a ripe one give '缺水 2 · 可收 1'; kinds with no tiles are left out.
  const text = parts
    .filter(([, n]) => n > 0)
    .map(([name, n]) => `${name} ${n}`)
    .join(' · ')
  return text || '地里都好好的'
}

function besideField(): boolean {
  if (G.world.id !== 'farm' || !G.S?.flags.deedSigned) return false
  const px = Math.floor(G.player.x / 32)
  const py = Math.floor(G.player.y / 32)
  // Up to 81 tiles, four to each side of the player's own; the first owned or tilled one ends the
  // search.
  for (let ty = py - REACH; ty <= py + REACH; ty++)
    for (let tx = px - REACH; tx <= px + REACH; tx++)
      if (G.farm.owned(tx, ty) || G.farm.soilAt(tx, ty)) return true
  return false
}
/**
 * Remembers the last answer for 250 ms, so the search does not run at each update. The infinite
 * age at the start forces a first one.
 */
const near = { answer: false, at: Number.NEGATIVE_INFINITY }
function nearField(): boolean {
  if (clock.tick() - near.at >= NEAR_MS) Object.assign(near, { answer: besideField(), at: clock.tick() })
  return near.answer
}

/**
 * What the page shows now; null differs from any text, so the first one is always written, even an
 * empty one.
 */
const shown = { chip: false, text: null as string | null }
export const chipShown = (): boolean => shown.chip

function update(force = false): void {
  const chip = document.getElementById('soil182')
  if (!chip) return
  const on = G.world.id === 'farm' && nearField() && !G.ui.blocking() && G.run.playing
  if (on !== shown.chip || force) {
    shown.chip = on
    chip.hidden = !on
    byId('soil182-btn').classList.toggle('on', G.soilChip.soil)
  }
  // A hidden chip stops here, which saves counting the soil for nobody.
  if (!on) return
  const text = G.soilChip.soil ? summary() : ''
  if (text === shown.text && !force) return
  shown.text = text
  const line = byId('soil182-sum')
  write(line, text)
  line.hidden = !text
}

function build(): void {
  const chip = document.createElement('div')
  chip.id = 'soil182'
  chip.hidden = true
  fill(
    chip,
    html`<button id="soil182-btn" title="看每块耕地的状态"><i></i>田况</button><span id="soil182-sum"></span>`,
  )
  byId('hud-side').append(chip)
  const button = byId('soil182-btn')
  // the world must not take the press for a use of the tool in hand
  for (const kind of ['pointerdown', 'mousedown', 'touchstart'])
    button.addEventListener(kind, (event) => event.stopPropagation(), { passive: true })
  button.addEventListener('click', (event) => {
    event.stopPropagation()
    // else the space bar would press it again
    button.blur()
    G.soilChip.soil = !G.soilChip.soil
    tilesChanged()
    storage.set(KEY, JSON.stringify(G.soilChip.soil))
    sound('ui')
    // Forced, because the chip stays visible while its button and text must change.
    update(true)
  })
}

export const installers = [
  installer('v182_farm', (u) => {
    // Only a stored 'true' turns the summary on; a missing entry leaves it off.
    G.soilChip = { soil: storage.get(KEY)?.trim() === 'true', soilState, soilCounts, update }
    u.extend('ui', 'init', (prev) => () => {
      prev()
      build()
    })
    u.extend('ui', 'updateHint', (prev) => () => {
      prev()
      G.soilChip.update()
    })
  }),
]
