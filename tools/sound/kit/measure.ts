/** The ears: what a mastering engineer would read off the meters. */
import { fft } from './fft'
import { highpass } from './filter'
import { peak, RATE, type Wave } from './wave'

/** Weighs frequencies as an ear does (ITU-R BS.1770): a shelf for the head, a cut of the lows. */
function weighted(input: Wave, rate = RATE): Float64Array {
  const shelf = () => {
    const k = Math.tan((Math.PI * 1681.974450955533) / rate),
      q = 0.7071752369554196,
      vh = 10 ** (3.999843853973347 / 20),
      vb = vh ** 0.4996667741545416,
      a0 = 1 + k / q + k * k
    return [
      (vh + (vb * k) / q + k * k) / a0,
      (2 * (k * k - vh)) / a0,
      (vh - (vb * k) / q + k * k) / a0,
      (2 * (k * k - 1)) / a0,
      (1 - k / q + k * k) / a0,
    ]
  }
  const cut = () => {
    const k = Math.tan((Math.PI * 38.13547087602444) / rate),
      q = 0.5003270373238773,
      a0 = 1 + k / q + k * k
    return [1, -2, 1, (2 * (k * k - 1)) / a0, (1 - k / q + k * k) / a0]
  }
  const out = Float64Array.from(input)
  for (const [b0, b1, b2, a1, a2] of [shelf(), cut()] as [number, number, number, number, number][]) {
    let [x1, x2, y1, y2] = [0, 0, 0, 0]
    for (let i = 0; i < out.length; i++) {
      const x = out[i]!,
        y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2
      x2 = x1
      x1 = x
      y2 = y1
      out[i] = y1 = y
    }
  }
  return out
}

/** Loudness in LUFS: `whole` over the length with pauses left out, `loudest` of any 0.4 s. */
export function loudness(channels: readonly Wave[], rate = RATE): { whole: number; loudest: number } {
  const hop = Math.round(rate / 10),
    size = 4 * hop,
    length = Math.max(size, channels[0]!.length),
    power: number[] = []
  const squares = channels.map((c) => weighted(c, rate))
  for (let start = 0; start + size <= length + hop - 1; start += hop) {
    let sum = 0
    for (const s of squares)
      for (let i = start, end = Math.min(s.length, start + size); i < end; i++) sum += s[i]! * s[i]!
    power.push(sum / size)
  }
  const lufs = (p: number) => -0.691 + 10 * Math.log10(p + 1e-12),
    mean = (all: number[]) => all.reduce((a, b) => a + b, 0) / (all.length || 1)
  const heard = power.filter((p) => lufs(p) > -70),
    gate = lufs(mean(heard)) - 10
  return { whole: lufs(mean(heard.filter((p) => lufs(p) > gate))), loudest: lufs(Math.max(...power)) }
}

/** Power per frequency bin, one row for each step through the wave. */
export function spectrogram(input: Wave, size = 2048, hop = size / 4): Float32Array[] {
  const rows: Float32Array[] = [],
    window = Float64Array.from({ length: size }, (_, i) => 0.5 - 0.5 * Math.cos((2 * Math.PI * i) / size)),
    re = new Float64Array(size),
    im = new Float64Array(size)
  for (let start = -size / 2; start < input.length - size / 2 || !rows.length; start += hop) {
    im.fill(0)
    for (let i = 0; i < size; i++) re[i] = (input[start + i] ?? 0) * window[i]!
    fft(re, im)
    rows.push(
      Float32Array.from({ length: size / 2 }, (_, k) => ((re[k]! ** 2 + im[k]! ** 2) * 16) / size ** 2),
    )
  }
  return rows
}

/** Where the sound's weight lies, in hertz, and below which its lowest tenth and nine tenths lie. */
export function colour(input: Wave, rate = RATE): { centre: number; low: number; high: number } {
  const rows = spectrogram(input),
    bin = rate / 2 / rows[0]!.length,
    total = rows[0]!.map((_, k) => rows.reduce((s, row) => s + row[k]!, 0)),
    all = total.reduce((a, b) => a + b, 0)
  const below = (part: number) => {
    let sum = 0
    return total.findIndex((p) => (sum += p) >= all * part) * bin
  }
  return { centre: total.reduce((s, p, k) => s + p * k * bin, 0) / all, low: below(0.1), high: below(0.9) }
}

/** Level every 10 ms, in dBFS. */
export function levels(input: Wave, rate = RATE): number[] {
  const size = Math.round(rate / 100)
  return Array.from({ length: Math.ceil(input.length / size) }, (_, k) => {
    const part = input.subarray(k * size, (k + 1) * size)
    return 10 * Math.log10(part.reduce((s, x) => s + x * x, 0) / part.length + 1e-12)
  })
}

/** How a loop's seam stands out: the bend across it against the usual bend around it. 1 is unnoticeable, 10 a click. */
export function seam(input: Wave): number {
  const n = input.length,
    bend = (i: number) => {
      const x = (k: number) => input[(((i + k) % n) + n) % n]
      return Math.abs(x(-2)! - 3 * x(-1)! + 3 * x(0)! - x(1)!)
    }
  let usual = 0
  for (let i = -2000; i < 2000; i++) usual += bend(i) ** 2
  let worst = 0
  for (let i = -1; i <= 2; i++) worst = Math.max(worst, bend(i))
  return worst / Math.sqrt(usual / 4000 + 1e-14)
}

export interface Report {
  seconds: number
  bytes: number
  whole: number
  loudest: number
  /** dBFS. */
  peak: number
  /** Hertz. */
  low: number
  centre: number
  high: number
  /** Decibels that get lost on a phone, whose speaker plays little below 400 Hz. */
  phone: number
  /** Of a loop only. */
  seam?: number
}
export function report(channels: readonly Wave[], bytes: number, loop: boolean): Report {
  const all = loudness(channels),
    small = loudness(channels.map((c) => highpass(highpass(c, 400), 400)))
  return {
    seconds: channels[0]!.length / RATE,
    bytes,
    ...all,
    phone: all.loudest - small.loudest,
    peak: 20 * Math.log10(peak(...channels)),
    ...colour(channels[0]!),
    seam: loop ? Math.max(...channels.map(seam)) : undefined,
  }
}
