/** The last hand on every recording: level, peaks, ends. */
import { highpass, around } from './filter'
import { loudness } from './measure'
import { clamp, db, peak, RATE, type Stereo, times, type Wave } from './wave'

/** Room for what the encoder adds: most of all to dense noise, which it lifts by 2 dB and more. */
const CEILING = db(-3)

export interface Finish {
  /** LUFS: over the whole length, or of the loudest 0.4 s. */
  level: number
  measure: 'whole' | 'loudest'
  /** Held back by so many dB at most: a sound of nothing but peaks stays softer. */
  press: number
  loop: boolean
}

export function master(sound: Wave | Stereo, { level, measure, press, loop }: Finish): Wave[] {
  const channels = sound instanceof Float32Array ? [sound] : [...sound]
  // what no phone can play only takes headroom
  const clean = (c: Wave) => highpass(c, 45)
  let out = channels.map((c) => (loop ? around(c, clean) : clean(c)))
  if (!loop) out = trimmed(out)
  // holding back peaks costs a little loudness, which further rounds give back
  const most = (CEILING * db(press)) / peak(...out)
  for (let go = 0, lifted = 1; go < 3; go++) {
    const lift = Math.min(db(level - loudness(out)[measure]), most / lifted)
    lifted *= lift
    out = out.map((c) => times(c, lift))
    if (peak(...out) <= CEILING) break
    out = limited(out, loop)
  }
  return out
}

/** Without the silence behind it, and with ends that meet zero. */
function trimmed(channels: Wave[]): Wave[] {
  const floor = peak(...channels) * db(-55)
  let end = channels[0]!.length
  while (end > 1 && channels.every((c) => Math.abs(c[end - 1]!) < floor)) end--
  end = Math.min(channels[0]!.length, end + Math.round(0.01 * RATE))
  const tail = Math.min(end >> 2, Math.round(0.03 * RATE)),
    head = Math.round(0.0005 * RATE)
  return channels.map((c) =>
    c
      .slice(0, end)
      .map((x, i) => x * clamp(i / head) * (0.5 - 0.5 * Math.cos(Math.PI * clamp((end - 1 - i) / tail)))),
  )
}

/** Holds peaks under the ceiling by turning down for some milliseconds around them. */
function limited(channels: Wave[], loop: boolean): Wave[] {
  const n = channels[0]!.length,
    reach = Math.round(0.004 * RATE),
    need = new Float32Array(n).fill(1)
  for (let i = 0; i < n; i++) {
    let top = 0
    for (const c of channels) top = Math.max(top, Math.abs(c[i]!))
    if (top <= CEILING) continue
    for (let k = i - reach; k <= i + reach; k++) {
      const j = loop ? (k + n) % n : k
      if (j >= 0 && j < n) need[j] = Math.min(need[j]!, CEILING / top)
    }
  }
  const gain = new Float32Array(n)
  let sum = 0
  const at = (k: number) => need[loop ? (k + n) % n : clamp(k, 0, n - 1)]
  for (let k = -reach; k <= reach; k++) sum += at(k)!
  for (let i = 0; i < n; i++) {
    gain[i] = sum / (2 * reach + 1)
    sum += at(i + reach + 1)! - at(i - reach)!
  }
  return channels.map((c) => c.map((x, i) => x * gain[i]!))
}
