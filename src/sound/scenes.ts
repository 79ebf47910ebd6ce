/*
 * Turns the player's place, the hour and the vehicle ridden into a wanted level for each
 * recording, and keeps the running loops in line with those levels. `scenesNow` only computes;
 * `tick`, run before each `listen`, starts, aims and stops the loops held in `playing`. A scene
 * missing from the levels is one to be stopped. The street is the only scene whose recording
 * changes, so `street` remembers whose turn it is and when the next tune may begin.
 */
import { guard } from '../core/guard'
import { random } from '../core/random'
import { installer } from '../core/units'
import { DATA, MAPS } from '../data'
import { LOOP_LEAD } from '../data/sound/levels'
import type { scenes } from '../data/sound/recordings'
import type { MapDef } from '../data/types'
import { G } from '../game'
import { Loop } from './loops'

type Scene = (typeof scenes)[number]
/**
 * Besides the levels, membership here tells `tick` which loops belong on the effects' bus and
 * follow the speed of travel.
 */
const VEHICLES: Partial<Record<string, number>> = { cart: 0.19, trike: 0.15, mech: 0.18 }

/**
 * Distances are in tiles of 32 pixels. The river is a column, so only the way across counts; the
 * market is a point.
 */
function streets({ river, market }: NonNullable<MapDef['town']>): Partial<Record<Scene, number>> {
  const { vol } = G.audio
  const { minutes, day } = G.S
  const x = G.player.x / 32
  const y = G.player.y / 32
  const hour = minutes / 60
  const levels: Partial<Record<Scene, number>> = {}
  // The volumes serve only as switches here: at zero the scene is left out, otherwise the level
  // stays the same.
  if (vol.music) levels.street = 0.32
  if (!vol.sfx) return levels
  // Falls evenly to nothing at 12 tiles: 6 tiles away gives 0.055 * 0.5 = 0.0275.
  const near = 1 - Math.abs(x - river) / 12
  if (near > 0) levels.river222 = 0.055 * near
  if (hour >= 6 && hour < 20) {
    const fair = DATA.v190.fair
    const busy = fair.days.includes(day) && hour >= fair.from && hour < fair.to
    const away = Math.hypot(x - market[0], y - market[1])
    // Distance never silences the market by day: from 33.6 tiles on it stays at a fifth, 0.007 on
    // an ordinary day.
    levels.market = (busy ? 0.075 : 0.035) * Math.max(0.2, 1 - away / 42)
  }
  return levels
}

/** What the street's musicians play: they take turns, and have something quieter for the evening. */
const TUNES = {
  day: ['street', 'street_noon'],
  evening: ['street_evening', 'street'],
} as const satisfies Record<string, readonly Scene[]>
/**
 * The installer asks at once, when there may be no `G.S` yet; noon stands in then. The remainder
 * folds hours past midnight, so minute 1500 is one o'clock and still evening.
 */
function tuneAt(turn: number): Scene {
  const hour = ((G.S?.minutes ?? 720) / 60) % 24
  return TUNES[hour >= 18 || hour < 6 ? 'evening' : 'day'][turn % 2]!
}

/** What a town and the vehicles sound like now. */
export function scenesNow(): Partial<Record<Scene, number>> {
  // An empty answer makes `tick` fade out whatever still plays.
  if (!G.run.playing || G.transition.busy) return {}
  const town = G.world.map?.town
  const levels = town ? streets(town) : {}
  const vehicle = G.vehicles.mounted()
  const level = vehicle && VEHICLES[vehicle]
  if (level && G.audio.vol.sfx && !G.ui.blocking() && speed() > 8) levels[vehicle as Scene] = level
  return levels
}
const speed = (): number => Math.hypot(G.player.vx, G.player.vy)

export const installers = [
  installer('v194_audio', (u) => {
    const playing = new Map<Scene, Loop>()
    // `ends` and `from` are seconds on the audio context's clock, not the game's.
    const street = { tune: tuneAt(0), heard: 0, ends: 0, from: 0 }
    /** Between two tunes the street has its own voice. */
    const nextTune = (rest: number): void => {
      // Must come before the turn moves on, while `street.tune` still names the tune that was
      // playing.
      G.audio.release(street.tune)
      street.tune = tuneAt(++street.heard)
      street.from = G.audio.ctx!.currentTime + rest
    }

    const tick = (): void => {
      const audio = G.audio
      const wanted = scenesNow()
      const now = audio.ctx!.currentTime
      for (const [scene, loop] of playing) {
        // Only the street has an end; other scenes loop for as long as they are wanted.
        const over = scene === 'street' && now > street.ends
        if (wanted[scene] && !over) continue
        loop.stop(0.35)
        playing.delete(scene)
        if (scene === 'street') {
          audio.nextNote = now + 0.6
          // A tune that ran out is followed by a rest of 8 seconds or more; one cut off by leaving
          // lets the next begin as soon as the street is wanted again.
          nextTune(over ? 8 + 14 * random() : 0)
        }
      }
      for (const key in wanted) {
        const scene = key as Scene
        if (scene === 'street' && now < street.from) continue
        const file = scene === 'street' ? street.tune : scene
        const recording = audio.opened(file)
        let loop = playing.get(scene)
        // Nothing waits for the decoding: the scene is passed over, and a later tick starts it
        // once the recording is open.
        if (!loop && !recording) {
          void audio.decode(file)
          continue
        }
        if (!loop) {
          const bus = scene === 'street' ? audio.musicBus : VEHICLES[scene] ? audio.sfxBus : audio.ambBus
          playing.set(scene, (loop = new Loop(recording!, bus, { anywhere: false })))
          // The tune counts as over a little before its full length has passed.
          if (scene === 'street') street.ends = now + recording!.duration - 2 * LOOP_LEAD - 0.1
        }
        loop.aim(wanted[scene]!, 0.3)
        // A speed of 65 plays as recorded; 40 would give 0.62 and is held at 0.8.
        if (VEHICLES[scene]) loop.speed(G.util.clamp(speed() / 65, 0.8, 1.35))
      }
      // The rest between two tunes counts too, so `nextNote` stays five seconds ahead through the
      // pause.
      if (playing.has('street') || (wanted.street && now < street.from)) audio.nextNote = now + 5
    }
    u.extend('audio', 'listen', (prev) => (elapsed, around) => {
      guard('ambience', tick)
      prev(elapsed, around)
    })
    // What a recording's arrival takes of a weak phone, a second for a whole tune, passes in the dark.
    u.extend('mapPictures', 'ready', (prev) => (map) => {
      const town = MAPS[map]?.town
      // Asks `streets` directly, because `scenesNow` knows only the map already in `G.world`.
      const wanted = town ? streets(town) : {}
      for (const scene in wanted) void G.audio.decode(scene === 'street' ? street.tune : (scene as Scene))
      return prev(map)
    })
    u.extend('audio', 'pluck', (prev) => (hz, volume, bus) => {
      if (bus || !playing.has('street')) prev(hz, volume, bus)
    })
  }),
]
