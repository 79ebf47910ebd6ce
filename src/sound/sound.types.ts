import type { SoundName } from '../data/sound/names'

type Voice = (what: number, seconds?: number, ...rest: never[]) => void
export interface AudioModule {
  /** `how` is a playback rate, or the surface of a "step". */
  sfx: (name: SoundName, how?: number | string) => void
  unlock: () => void
  vol: { music: number; sfx: number }
  /** Puts `vol` into force. */
  applyVolume: () => void
  update: (elapsed: number, env: unknown) => void
  /** Synthesised voices: what, for how many seconds, and whatever else the voice needs. */
  tone: Voice
  burst: Voice
  pluck: Voice
  /** The page's sound output; absent before the first gesture. */
  ctx?: AudioContext
}
