import { guard } from '../core/guard'
import { G } from '../game'

/** Why the game holds still, while something outside of it has the screen. */
export type Hold = 'privacy' | 'privacy-check' | 'advertisement' | 'visibility' | 'native-background'

export const holds = new Set<Hold>()
/** The sound ran when the game came to hold still. */
let resumeAudio = false

const turnAudio = (to: 'suspend' | 'resume'): void => void guard(`sound: ${to}`, () => G.audio.ctx?.[to]())

export const save = (): boolean => !G.run.underWay || !G.save || G.save.write('android-background')

export function hold(reason: Hold): void {
  if (holds.has(reason)) return
  const first = !holds.size
  holds.add(reason)
  G.input.clear()
  if (!first) return
  save()
  resumeAudio = G.audio.ctx?.state === 'running'
  if (resumeAudio) turnAudio('suspend')
}
export function release(reason: Hold): void {
  holds.delete(reason)
  G.input.clear()
  if (holds.size || !resumeAudio) return
  resumeAudio = false
  turnAudio('resume')
}
