/** The place around a sound. */
import { Dice } from './dice'
import { fft } from './fft'
import { bandpass, highpass, lowpass } from './filter'
import { white } from './noise'
import { lay, type Stereo, silence, sum, times, type Wave } from './wave'

export interface Room {
  /** Until the echo has fallen by 60 dB. */
  seconds: number
  /** How long until the first echo: the size of the place. */
  delay: number
  /** Above this many hertz the echo dies twice as fast. */
  bright: number
}
export const YARD: Room = { seconds: 0.32, delay: 0.005, bright: 3500 }
export const PARLOUR: Room = { seconds: 0.45, delay: 0.003, bright: 4000 }
export const HALL: Room = { seconds: 2.6, delay: 0.018, bright: 3000 }
export const VALLEY: Room = { seconds: 1.3, delay: 0.05, bright: 1600 }

/** What the place answers to a clap: noise that grows darker as it fades. */
function answer({ seconds, delay, bright }: Room, dice: Dice): Wave {
  const fading = (part: number) => (t: number) =>
    10 ** ((-3 * t) / (seconds * part)) * Math.min(1, t / (delay + 0.002))
  const clap = white(seconds, dice)
  const tail = sum(
    times(lowpass(clap, bright / 4), fading(1.1)),
    times(bandpass(clap, bright / 1.6, 0.6), fading(0.8)),
    times(highpass(clap, bright * 1.6), fading(0.45)),
  )
  const power = Math.sqrt(tail.reduce((s, x) => s + x * x, 0))
  return lay(silence(seconds + delay), tail, delay, 1 / power)
}

/** The echo of one wave, left and right. It is longer than the wave by the length of the room. */
function echo(input: Wave, room: Room): Stereo {
  const left = answer(room, new Dice('left')),
    right = answer(room, new Dice('right')),
    size = 2 ** Math.ceil(Math.log2(left.length * 3)),
    step = size - left.length
  // one complex transform carries both ears
  const earL = new Float64Array(size),
    earR = new Float64Array(size)
  earL.set(left)
  earR.set(right)
  fft(earL, earR)
  const out: Stereo = [
    new Float32Array(input.length + left.length),
    new Float32Array(input.length + left.length),
  ]
  const re = new Float64Array(size),
    im = new Float64Array(size)
  for (let start = 0; start < input.length; start += step) {
    re.fill(0).set(input.subarray(start, start + step))
    im.fill(0)
    fft(re, im)
    for (let i = 0; i < size; i++) {
      const x = re[i]! * earL[i]! - im[i]! * earR[i]!
      im[i] = re[i]! * earR[i]! + im[i]! * earL[i]!
      re[i] = x
    }
    fft(re, im, true)
    for (let i = 0, end = Math.min(size, out[0].length - start); i < end; i++) {
      out[0][start + i]! += re[i]!
      out[1][start + i]! += im[i]!
    }
  }
  return out
}

/** One effect with a little of its place around it: without, it seems to come from nowhere. */
export const placed = (input: Wave, room: Room = YARD, part = 0.2): Wave =>
  lay(times(echo(input, room)[0], part), input)

export interface Seat {
  gain?: number
  /** -1 left to 1 right. */
  pan?: number
  /** How much of it the room hears. */
  room?: number
}

/** Where sounds are set in time and space. On a `loop`, whatever rings past the end goes on at the beginning. */
export class Stage {
  private readonly left: Wave
  private readonly right: Wave
  private readonly heard: Wave
  constructor(
    readonly seconds: number,
    private readonly room: Room,
    readonly loop = false,
  ) {
    this.left = silence(seconds)
    this.right = silence(seconds)
    this.heard = silence(seconds)
  }
  add(what: Wave, time = 0, { gain = 1, pan = 0, room = 0.2 }: Seat = {}): this {
    const angle = ((pan + 1) * Math.PI) / 4
    lay(this.left, what, time, gain * Math.cos(angle) * Math.SQRT2, this.loop)
    lay(this.right, what, time, gain * Math.sin(angle) * Math.SQRT2, this.loop)
    lay(this.heard, what, time, gain * room, this.loop)
    return this
  }
  /** A bed that is already as wide as the stage. */
  spread([left, right]: Stereo, gain = 1): this {
    lay(this.left, left, 0, gain, this.loop)
    lay(this.right, right, 0, gain, this.loop)
    return this
  }
  mix(): Stereo {
    const [left, right] = echo(this.heard, this.room)
    return [lay(this.left, left, 0, 1, this.loop), lay(this.right, right, 0, 1, this.loop)]
  }
}
