import type { Ctx, Picture } from '../../core/core.types'
import { free, surface } from '../../world/ground/surfaces'
import type { LightSource } from '../../world/world.types'

type Kind = 'lamp' | 'win' | 'torch'
/** Inside, half way out, at the rim. */
const INKS: Record<Kind, readonly [string, string, string]> = {
  lamp: ['255,208,146', '255,172,98', '255,150,80'],
  win: ['255,234,182', '255,208,136', '255,192,112'],
  torch: ['255,226,170', '255,202,134', '244,178,112'],
}
const FALL = [
  [0, 1],
  [0.1, 0.92],
  [0.2, 0.78],
  [0.4, 0.52],
  [0.6, 0.31],
  [0.8, 0.13],
  [0.92, 0.04],
  [1, 0],
] as const

/** Made when first asked for, then kept for the run. */
export function once<T>(make: () => T): () => T {
  let made: T | undefined
  return () => (made ??= make())
}

/** A picture that covers the view: kept until another size is asked for. */
export function onceASize(make: (w: number, h: number) => HTMLCanvasElement) {
  let made: HTMLCanvasElement | undefined
  let size = ''
  return (w: number, h: number): HTMLCanvasElement => {
    if (made && size === `${w},${h}`) return made
    if (made) free(made)
    size = `${w},${h}`
    return (made = make(w, h))
  }
}

/** A round light, or a flat one. */
export function disc(
  size: number,
  stops: readonly (readonly [at: number, colour: string])[],
  height = size,
): Picture {
  const [cv, ctx] = surface(size, height)
  const r = size / 2
  ctx.scale(1, height / size)
  const g = ctx.createRadialGradient(r, r, 0, r, r, r)
  for (const [at, colour] of stops) g.addColorStop(at, colour)
  ctx.fillStyle = g
  ctx.fillRect(0, 0, size, size)
  return cv
}

const glow = (kind: Kind): (() => Picture) =>
  once(() => {
    const inks = INKS[kind]
    const ink = (at: number): string => inks[at < 0.3 ? 0 : at < 0.6 ? 1 : 2]
    return disc(
      96,
      FALL.map(([at, alpha]) => [at, `rgba(${ink(at)},${alpha})`]),
    )
  })
const glows = { lamp: glow('lamp'), win: glow('win'), torch: glow('torch') }
const kindOf = ({ torch, win }: LightSource): Kind => (torch ? 'torch' : win ? 'win' : 'lamp')

/** How a flame breathes: a factor near 1, each source at its own beat. */
export function flicker({ x, y, win, torch }: LightSource, t: number): number {
  const ph = 0.37 * x + 0.11 * y
  const wave = (speed: number, shift = 1): number => Math.sin(speed * t + shift * ph)
  if (torch) {
    const gust = Math.max(0, wave(0.9)) ** 6
    return 0.96 + 0.045 * wave(9.1) + 0.03 * wave(14.7, 1.7) + 0.018 * wave(23.3, 0.6) - 0.05 * gust
  }
  if (win) return 0.97 + 0.008 * wave(1.7)
  return 0.955 + 0.024 * wave(3.1) + 0.014 * wave(7.3, 2.1) + 0.008 * wave(12.9, 0.5)
}

/** By their radius. */
const sized: Record<Kind, (Picture | undefined)[]> = { lamp: [], win: [], torch: [] }
/** Larger ones would take too much memory in every size that a flame passes through. */
const LARGEST = 64

/** Lays a source's glow down by its middle, in whole pixels: scaling it anew takes five times as long. */
export function shine(ctx: Ctx, source: LightSource, x: number, y: number, radius: number): void {
  const kind = kindOf(source)
  const r = Math.round(radius)
  if (r > LARGEST) return stamp(ctx, glows[kind](), x, y, radius)
  let pic = sized[kind][r]
  if (!pic) {
    const [cv, c] = surface(2 * r, 2 * r)
    stamp(c, glows[kind](), r, r, r)
    sized[kind][r] = pic = cv
  }
  ctx.drawImage(pic, Math.round(x) - r, Math.round(y) - r)
}

/** Lays a light down by its middle. */
export function stamp(ctx: Ctx, pic: Picture, x: number, y: number, rx: number, ry = rx): void {
  ctx.drawImage(pic, x - rx, y - ry, 2 * rx, 2 * ry)
}
