/*
 * Hooks both the prompt and the act with the same `silent` test, so what the button shows and what
 * it does stay in step. For a quiet fence both go to the paws' work instead.
 */
import { clock } from '../core/time/now'
import { installer } from '../core/units'
import { G } from '../game'
import type { Entity } from '../world/world.types'
import { isNarrow } from '../world/queries'
import { holdsFieldTool } from './field-tools'
import { pawWork } from './interact'

const SILENCE = 90_000

/**
 * Built from kind and rounded place, not the object, so a fence created anew on the same spot
 * keeps its silence.
 */
const fenceKey = (e: Entity): string => `${e.t}:${Math.round(e.x)}:${Math.round(e.y)}`

/** A fence keeps quiet while the cat works the field behind it, and for a while after it was waved off. */
export const installers = [
  installer('v120_feel', (u) => {
    const paws = pawWork()
    const silent = (e: Entity): boolean =>
      isNarrow(e) && (holdsFieldTool() || (G.handFeel.noFence[fenceKey(e)] ?? 0) > clock.tick())

    u.extend('player', 'probe', (prev) => () => {
      const e = G.world.actAt(...G.player.sensor())
      return e && silent(e) ? paws.prompt() : prev()
    })

    u.extend('hooks', 'act', (prev) => (e) => {
      if (silent(e)) {
        paws.run()
        return true
      }
      if (e.act !== 'placedobj') return prev(e)
      const { choice } = G.ui
      const quiet = (): void => {
        // Waved off at tick 10,000, it speaks again from 100,000.
        G.handFeel.noFence[fenceKey(e)] = clock.tick() + SILENCE
      }
      // Options without a handler get `quiet`, but only in a choice opened while `prev` runs;
      // `finally` puts the real function back even if it throws.
      G.ui.choice = (title, options) =>
        choice(
          title,
          options.map((o) => (o[1] ? o : ([o[0], quiet] as const))),
        )
      try {
        return prev(e)
      } finally {
        G.ui.choice = choice
      }
    })
  }),
]
