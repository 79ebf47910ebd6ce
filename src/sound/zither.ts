import { type NoteKey, noteKeys } from '../data/sound/recordings'
import { G } from '../game'

const strings = Object.entries(noteKeys) as [NoteKey, number][]
/** The recordings are softer than the bare tones for which the game's volumes were chosen. */
const LOUDER = 7

/** Plucks the string nearest to a pitch; a stronger pluck is brighter too. False when none is open yet. */
export function plucked(hz: number, volume: number, bus: AudioNode): boolean {
  const { ctx, opened, decode } = G.audio
  let nearest = strings[0]!
  for (const one of strings)
    if (Math.abs(Math.log(one[1] / hz)) < Math.abs(Math.log(nearest[1] / hz))) nearest = one
  const buffer = opened(nearest[0])
  if (!buffer) {
    void decode(nearest[0])
    return false
  }
  const source = new AudioBufferSourceNode(ctx!, { buffer, playbackRate: hz / nearest[1] })
  source
    .connect(new BiquadFilterNode(ctx!, { type: 'lowpass', frequency: hz * (3 + 60 * volume), Q: 0.5 }))
    .connect(new GainNode(ctx!, { gain: LOUDER * volume }))
    .connect(bus)
  source.start()
  return true
}
