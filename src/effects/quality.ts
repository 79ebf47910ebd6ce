import { join } from '../core/join'
import { clock } from '../core/time/now'
import { installer } from '../core/units'
import { G } from '../game'

const LEVELS = ['low', 'mid', 'high'] as const
export type Level = (typeof LEVELS)[number]

/** A stretch of frames by which the level is judged. */
interface Window {
  /** Seconds of frames so far; those before 0 don't count. */
  t: number
  /** Frames, milliseconds between them and milliseconds of work, summed. */
  n: number
  sum: number
  work: number
  /** The last interval, and how many differed from the one before. */
  last: number
  jumps: number
  /** Seconds of good stretches in a row. */
  good: number
}
/** How much the device can bear. */
export interface Quality {
  /** What every effect goes by in this frame. */
  level: () => Level
  autoTune: (frameMs: number, workMs: number) => void
  /** The tuner's choice for the setting "auto". */
  autoLevel?: Level
  at: Window
  /** When the tuner last stepped down from a level. */
  failed: Partial<Record<Level, number>>
}

const LENGTH = 2
/** Frames right after a map's load tell nothing. */
const SETTLING = 1.5
const CLIMB = 40
const FORGIVEN = 300_000

const freshWindow = (good = 0, t = 0): Window => ({
  ...{ t, n: 0, sum: 0, work: 0, last: 0, jumps: 0 },
  good,
})
/** What went well on the map before counts on. */
export const afterLoad = (): Window => freshWindow(G.fx.at.good, -SETTLING)

interface Device {
  hardwareConcurrency?: number
  deviceMemory?: number
  vendor?: string
}
function startLevel(): Level {
  const device: Device = globalThis.navigator ?? {}
  // Apple's browsers name a few cores, however many there are
  const told = device.vendor?.startsWith('Apple') ? undefined : device.hardwareConcurrency
  const { deviceMemory: memory = 4 } = device
  const cores = told ?? 8
  if (cores <= 4 || memory <= 2) return 'low'
  return cores <= 6 || memory <= 3 ? 'mid' : 'high'
}

const automatic = (): boolean => (G.S?.settings?.fx ?? 'auto') === 'auto'

function autoTune(frameMs: number, workMs: number): void {
  const fx = G.fx
  if (!G.S?.settings || !automatic()) return
  const { at } = fx
  at.t += frameMs / 1000
  if (at.t < 0) return
  at.n++
  at.sum += frameMs
  at.work += workMs || 0
  if (at.last && Math.abs(frameMs - at.last) > 3) at.jumps++
  at.last = frameMs
  if (at.t < LENGTH) return

  const frame = at.sum / at.n
  const work = at.work / at.n
  // A slow display or a saving mode: the frames come late, but they come as steadily as a clock.
  const steady = work < 6 && at.jumps <= 0.1 * at.n
  const i = LEVELS.indexOf(fx.autoLevel ?? 'high')
  const step = (by: 1 | -1): void => {
    fx.autoLevel = LEVELS[i + by]
    fx.gen++
    fx.at = freshWindow()
  }
  if (((frame > 19.5 && !steady) || work > 9) && i > 0) {
    fx.failed[LEVELS[i]!] = clock.tick()
    return step(-1)
  }
  const above = LEVELS[i + 1]
  const left = above && fx.failed[above]
  const open = above && (left === undefined || clock.tick() - left > FORGIVEN)
  const good = open && work < 6 && (frame < 17.4 || steady) ? at.good + at.t : 0
  if (good > CLIMB) return step(1)
  fx.at = freshWindow(good)
}

export const installers = [
  installer('fx', () => {
    join('fx', {
      level: () => {
        const settings = G.S?.settings
        if (!settings) return 'high'
        if (settings.lowPerf) return 'low'
        const chosen = settings.fx ?? 'auto'
        return chosen === 'auto' ? (G.fx.autoLevel ?? 'high') : chosen
      },
      autoTune,
      autoLevel: startLevel(),
      at: freshWindow(),
      failed: {},
    })
  }),
]
