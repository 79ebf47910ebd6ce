import type { Ctx } from '../core/core.types'
import { beforeLoad } from '../core/declare'
import { guard } from '../core/guard'
import { installer } from '../core/units'
import { G } from '../game'

/** Something that takes the cat up in place of its own steps: a cast line, the ferry, a chase, the stove. */
export interface Occupation {
  /** Clears everything up when it is broken off: the day ends, or the map goes. */
  end: () => void
  /** One step of the simulation; without it the cat just stands there. */
  update?: (dt: number) => void
  /** Once for every displayed frame, by real time: the camera follows at once, and each frame is drawn. */
  glide?: (elapsed: number) => void
  /** In the world, above everything that stands there. */
  draw?: (ctx: Ctx) => void
  /** A class the page wears meanwhile. */
  marker?: string
  /** What the pounce button says meanwhile. */
  pounce?: string
  /** Keys that it answers itself; the interface leaves them alone meanwhile. */
  keys?: readonly string[]
}

export interface OccupationModule {
  /** What the cat is busy with; one thing at a time. */
  now: Occupation | null
  /** Breaks off what the cat was busy with, if anything. */
  begin: (what: Occupation) => void
  /** It has ended by itself and cleared up; harmless when the cat is busy with something else. */
  done: (what: Occupation) => void
  /** Breaks it off, whatever it is. */
  stop: () => void
}

const mark = (what: Occupation, on: boolean): void => {
  if (what.marker && typeof document !== 'undefined') document.body.classList.toggle(what.marker, on)
}

const make = (): OccupationModule => ({
  now: null,
  begin(what) {
    if (G.occupation.now !== what) G.occupation.stop()
    G.occupation.now = what
    mark(what, true)
  },
  done(what) {
    if (G.occupation.now !== what) return
    G.occupation.now = null
    mark(what, false)
  },
  stop() {
    const what = G.occupation.now
    if (!what) return
    G.occupation.done(what)
    guard('end of an occupation', what.end)
  },
})

export const installers = [
  installer('player', (u) => {
    G.occupation = make()
    beforeLoad(u, '*', 'occupation', () => G.occupation.stop())
  }),
]
