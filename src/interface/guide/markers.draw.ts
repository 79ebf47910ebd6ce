/*
 * Draws pointers, name slips and rings over the village things that commissions send the cat to
 * find. `targets` picks them afresh for each painting, and `paint` draws the shared ring of the
 * mill first, then the single marks that lie in view. It hangs on the player's overhead drawing
 * and runs after what was there before, so the marks lie on top. World coordinates are used
 * throughout.
 */
import { guard } from '../../core/guard'
import { installer } from '../../core/units'
import type { Ctx } from '../../core/core.types'
import { G } from '../../game'
import { once } from '../../effects/light/glow'
import { MIDDLE, pixelWriter } from '../kernel/pixel-text'
import { thingAhead } from '../../cat/ahead'
import { surface } from '../../world/ground/surfaces'
import { thingsWhere } from '../../world/things'

interface Target {
  x: number
  /** The foot's height, and that from which the pointer hangs. */
  fy: number
  y: number
  label: string
  q: string
}
/** Marks in the village what a commission asks the cat to find. */
export interface Markers {
  targets: () => Target[]
}

/**
 * Keyed by a thing's `vq`; things with another `vq` get no mark. A new kind needs its label here.
 */
const TAGS: Record<string, string> = {
  label: '酒签',
  dragonfly: '竹蜻蜓',
  cloth: '布条',
  herbs: '草药',
  mill: '堵塞',
}
const MARGIN = 12
const RED = '#a8322a'
const DARK_RED = '#7c211f'
const BLUE = '#234a66'
const inRed = pixelWriter(DARK_RED)
const inBlue = pixelWriter(BLUE)

const tagged = thingsWhere((e) => !!e.vq && !!TAGS[e.vq])
function targets(): Target[] {
  if (G.world.id !== 'yunxi') return []
  return tagged().flatMap((e) => {
    const label = e.vq && TAGS[e.vq]
    // Mill branches are marked only while `G.village.q('mill')` gives something; the other kinds
    // have no such condition here.
    if (!label || (e.vq === 'mill' && !G.village.q('mill'))) return []
    // Half the thing's height, at most 22: a height of 30 lifts the pointer by 15, one of 60 by
    // 22. Without a height it is 14.
    const up = e.s.h ? Math.min(22, e.s.h / 2) : 14
    return [{ x: e.x, fy: e.y, y: e.y - up, label, q: e.vq! }]
  })
}

/**
 * The margin keeps a mark whose anchor is just outside the view, so it doesn't vanish while part
 * of it still shows.
 */
const inView = (x: number, y: number): boolean => {
  const { camera, view } = G
  const [dx, dy] = [x - camera.x, y - camera.y]
  return dx >= -MARGIN && dy >= -MARGIN && dx <= view.w + MARGIN && dy <= view.h + MARGIN
}

/** A slip of paper with clipped corners and a little shade. */
function tag(ctx: Ctx, text: HTMLCanvasElement, x: number, y: number, color: string): void {
  const w = text.width + 8
  const [left, top] = [Math.round(x - w / 2), Math.round(y - 9)]
  // Two overlapping rectangles, one narrower and one shorter by two pixels, leave the four corner
  // pixels bare. `inset` shrinks the slip on all sides.
  const slip = (inset: number, down: number, fill: string): void => {
    ctx.fillStyle = fill
    ctx.fillRect(left + inset + 1, top + inset + down, w - 2 * inset - 2, 17 - 2 * inset)
    ctx.fillRect(left + inset, top + inset + 1 + down, w - 2 * inset, 15 - 2 * inset)
  }
  // The order matters: shade two pixels lower, then the coloured slip, then paper one pixel
  // further in, which leaves the colour as a rim.
  slip(0, 2, 'rgba(40, 30, 50, 0.3)')
  slip(0, 0, color)
  slip(1, 0, '#fbf3df')
  ctx.drawImage(text, left + 4, top + 8 - MIDDLE)
}

/** A ring of short strokes in whole pixels, drifting round like something on water. */
function ring(ctx: Ctx, x: number, y: number, rx: number, ry: number, colour: string, t: number): void {
  // Longer rings get more strokes, never fewer than 10: radii 13 and 7 give 4, raised to 10, while
  // 80 and 30 give 22.
  const strokes = Math.max(10, Math.round((rx + ry) / 5))
  for (const [down, fill] of [
    [1, 'rgba(40, 30, 50, 0.28)'],
    [0, colour],
  ] as const) {
    ctx.fillStyle = fill
    for (let i = 0; i < strokes; i++)
      for (let k = 0; k < 4; k++) {
        // Four dots make a stroke. They lie 0.15 of a step apart, so a stroke covers about half
        // its step and a gap follows. Time turns the whole ring by a quarter radian a second.
        const a = ((i + k * 0.15) / strokes) * 2 * Math.PI + 0.25 * t
        ctx.fillRect(Math.round(x + rx * Math.cos(a)) - 1, Math.round(y + ry * Math.sin(a)) + down, 2, 2)
      }
  }
}

/** The cat's own pointer: a drop of paper with its paw on it. */
const PIN = [
  '...rrrrrrr...',
  '..rwwwwwwwr..',
  '.rwwpwwwpwwr.',
  'rwwwpwpwpwwwr',
  'rwpwwwpwwwpwr',
  'rwpwwpppwwpwr',
  'rwwwpppppwwwr',
  'rwwwpppppwwwr',
  '.rwwwpwpwwwr.',
  '..rwwwwwwwr..',
  '...rrwwwrr...',
  '.....rwr.....',
  '......r......',
]
const INKS: Record<string, string> = { r: DARK_RED, w: '#fbf3df', p: RED }
/**
 * Painted on first use and kept, as the picture never changes. Dots in `PIN` have no ink and stay
 * clear.
 */
const pin = once(() => {
  const [cv, ctx] = surface(13, 13)
  PIN.forEach((row, y) => {
    ;[...row].forEach((ink, x) => {
      if (!INKS[ink]) return
      ctx.fillStyle = INKS[ink]
      ctx.fillRect(x, y, 1, 1)
    })
  })
  return cv
})

/** The blocked channel is one place, however many branches lie in it. */
function drawMill(ctx: Ctx, all: readonly Target[], t: number): void {
  // `all` must not be empty, or the bounds become infinite; `paint` sees to that. The box is
  // widened around the branches so the ring goes round them with room to spare.
  const xs = all.map(({ x }) => x)
  const ys = all.map(({ fy }) => fy)
  const [x0, x1] = [Math.min(...xs) - 26, Math.max(...xs) + 26]
  const [y0, y1] = [Math.min(...ys) - 40, Math.max(...ys) + 14]
  const middle = (x0 + x1) / 2
  // Skipped when the middle and both of these corners are out of view.
  if (!inView(middle, (y0 + y1) / 2) && !inView(x0, y0) && !inView(x1, y1)) return
  const p = 0.5 + 0.5 * Math.sin(2.4 * t)
  const y = (y0 + y1) / 2 + 8
  ring(ctx, middle, y, (x1 - x0) / 2, (y1 - y0) / 2 - 6, `rgba(214, 240, 244, ${0.7 + 0.3 * p})`, t)
  tag(ctx, inBlue(`水槽堵塞处 · ${all.length} 处`), middle, y1 + 15, BLUE)
}

function drawTarget(ctx: Ctx, { x, fy, y, label, q }: Target, t: number): void {
  // The place goes into the phase, so neighbouring marks don't swell in step.
  const p = 0.5 + 0.5 * Math.sin(3 * t + 0.05 * x)
  // Mill branches get a pin but no ring or slip of their own, since `drawMill` has drawn one for
  // them all.
  if (q !== 'mill') ring(ctx, x, fy - 2, 13 + 2 * p, 7 + p, '#ffe7a6', t)
  // The pin bobs between 0 and 3 pixels above its rest, rounded to keep its pixels whole.
  const b = Math.round(y - 22 - 3 * Math.abs(Math.sin(2.4 * t + x)))
  // right before it the cat's own hint takes that place
  if (q !== 'mill' && thingAhead()?.x !== x) tag(ctx, inRed(label), x, b - 9, DARK_RED)
  ctx.drawImage(pin(), Math.round(x) - 6, b + 1)
}

function paint(ctx: Ctx): void {
  const all = G.markers.targets()
  if (!all.length) return
  // A world time of 0 falls back to the page's clock, in seconds as well, so the marks still move.
  const t = G.world.time || performance.now() / 1000
  const mill = all.filter(({ q }) => q === 'mill')
  if (mill.length) drawMill(ctx, mill, t)
  for (const target of all) if (inView(target.x, target.y)) drawTarget(ctx, target, t)
}

export const installers = [
  installer(
    'v182_mark',
    (u) => {
      G.markers = { targets }
      u.extend('player', 'drawOverhead', (prev) => (ctx) => {
        prev(ctx)
        // Checked at each drawing, so switching the option takes effect at once.
        if (!G.options.mark || !G.S) return
        ctx.save()
        guard('markers', () => paint(ctx))
        ctx.restore()
      })
    },
    1,
  ),
]
