import { guard } from '../guard'
import { DATA } from '../../data'
import { installer } from '../units'
import { G } from '../../game'

export interface Transition {
  busy: boolean
  /** Fades out, runs the task fully covered, fades in. Ignored while another fade runs. */
  run: (task: () => void | Promise<void>, options?: FadeOptions) => void
}

export interface FadeOptions {
  time?: number
  hold?: number
  done?: () => void
}

const HOLD = 160
export const wait = (ms: number): Promise<void> => new Promise((done) => setTimeout(done, ms))
/** Settles when no fade runs: work that can wait leaves the dark to the next scene. */
export async function light(): Promise<void> {
  while (G.transition.busy) await wait(100)
}

function cover(opacity: 0 | 1, seconds: number): void {
  if (typeof document === 'undefined') return
  const fade = document.getElementById('fade')
  if (!fade) return
  fade.style.transition = `opacity ${seconds}s ease-in-out`
  fade.style.opacity = String(opacity)
}

/** Whatever goes wrong inside: the cover lifts again, the game runs on and `done` is called. */
function makeFade(): Transition {
  const fade: Transition = {
    busy: false,
    run(task, { time = DATA.cfg.fadeTime, hold = HOLD, done } = {}) {
      if (fade.busy) return
      fade.busy = true
      cover(1, time)
      void (async () => {
        await wait(time * 1000)
        await guard('behind the fade', task)
        await wait(hold)
        cover(0, time)
        await wait(time * 1000)
        fade.busy = false
        if (done) await guard('after the fade', done)
      })()
    },
  }
  return fade
}

export const installers = [
  installer('systems', () => {
    G.transition = makeFade()
  }),
]
