import { BACK, towards } from '../cat/steps/walk'
import { guard } from '../core/guard'
import { enter } from '../core/time/day'
import { installer, type Unit } from '../core/units'
import type { SoundName } from '../data/sound/names'
import type { WarpTarget } from '../data/types'
import { G } from '../game'

type Place = Pick<WarpTarget, 'x' | 'y' | 'dir'>
/** A way through the dark, to another map or elsewhere on this one. Only the place must be given. */
export interface Journey extends WarpTarget {
  /** Heard as it gets dark: a door when absent, nothing when null. */
  sound?: SoundName | null
  /** Seconds in which it gets dark, and light again. */
  time?: number
  /**
   * In the dark, when the map's pictures are there and before it is loaded: builds a map that is made as the game
   * runs. May answer where on it the cat arrives.
   */
  prepare?: () => Partial<Place> | undefined | Promise<Partial<Place> | undefined>
  /** Still in the dark: the cat stands there, and the game is saved next. */
  arrived?: () => void
  /** It is light again. */
  done?: () => void
  /** Leaves the save as it was. */
  unsaved?: true
}

export interface Travel {
  /** What becomes of a journey that is about to begin; null: the cat stays. Features join in with `onJourney`. */
  way: (to: Journey) => Journey | null
}

/**
 * Asked before every journey, the latest feature first: answers `false` to refuse it, another journey to lead it
 * elsewhere, or nothing. What must be cleared up as the cat leaves belongs here too.
 */
export function onJourney(u: Unit, name: string, step: (to: Journey) => Journey | false | undefined): void {
  u.extend('travel', 'way', (prev) => (to) => {
    let next: Journey | false = to
    guard(`journey: ${name}`, () => {
      next = step(to) ?? to
    })
    return next && prev(next)
  })
}

const NOT_THERE = '那边的路还看不清，过一会儿再去吧。'

/** What is late by now shows when it comes: a slow connection or a busy device must not bar the way. */
async function pass(to: Journey, pictures: Promise<void>): Promise<void> {
  await pictures
  const place = await to.prepare?.()
  enter({ ...to, ...place })
  if (to.arrived) guard(`arrival in ${to.map}`, to.arrived)
  if (!to.unsaved) G.save.write('safe')
  G.ui.hud()
}

function warp(asked: Journey): void {
  if (G.transition.busy) return
  const to = G.travel.way(asked)
  if (!to) return
  if (to.sound !== null) G.audio.sfx(to.sound ?? 'door')
  const pictures = G.mapPictures.ready(to.map) // on their way while the screen still darkens
  let there = false
  G.transition.run(
    async () => {
      await pass(to, pictures)
      there = true
    },
    {
      ...(to.time !== undefined && { time: to.time }),
      done: () => {
        if (!there) return G.ui.toast(NOT_THERE, 2.6)
        // a direction that was held all the way must not take the cat straight back
        const back = BACK[G.player.dir]
        G.player.held = towards(back) > 0 ? back : null
        to.done?.()
      },
    },
  )
}

export const installers = [
  installer('systems', () => {
    G.travel = { way: (to) => to }
    G.warp = warp
  }),
]
