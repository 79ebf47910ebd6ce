import { random } from '../core/random'
import { LOOP_LEAD } from '../data/sound/levels'
import { G } from '../game'

/** A recording or a noise that goes round until it is stopped. It begins silent. */
export class Loop {
  /** Seconds since it was last wanted. */
  idle = 0
  private level = 0
  private readonly gain: GainNode
  private readonly source: AudioBufferSourceNode

  /** A filter shapes plain noise; a recording has its seam inside, where both sides meet. */
  constructor(buffer: AudioBuffer, bus: AudioNode, { filter, anywhere = true }: LoopOptions = {}) {
    const ctx = G.audio.ctx!
    const from = filter ? 0 : LOOP_LEAD
    const to = buffer.duration - from
    this.gain = new GainNode(ctx, { gain: 0 })
    this.source = new AudioBufferSourceNode(ctx, { buffer, loop: true, loopStart: from, loopEnd: to })
    const shaped = filter ? this.source.connect(new BiquadFilterNode(ctx, filter)) : this.source
    shaped.connect(this.gain).connect(bus)
    this.source.start(0, anywhere ? from + random() * (to - from) : from)
  }

  /** Moves to a level, most of the way within `seconds`. */
  aim(level: number, seconds: number): void {
    if (Math.abs(level - this.level) < 0.0005 && (level || !this.level)) return
    this.level = level
    this.gain.gain.setTargetAtTime(level, G.audio.ctx!.currentTime, seconds)
  }
  speed(rate: number): void {
    this.source.playbackRate.setTargetAtTime(rate, G.audio.ctx!.currentTime, 0.2)
  }
  stop(fade = 0.03): void {
    const t = G.audio.ctx!.currentTime
    const { gain } = this.gain
    const now = gain.value
    gain.cancelScheduledValues(t)
    gain.setValueAtTime(now, t)
    gain.linearRampToValueAtTime(0, t + fade)
    this.source.stop(t + fade + 0.05)
    this.source.onended = () => this.gain.disconnect()
  }
}
interface LoopOptions {
  filter?: BiquadFilterOptions
  /** Begins at any point of the recording instead of its beginning. */
  anywhere?: boolean
}
