import { createOggEncoder } from 'wasm-media-encoders'
import { LOOP_LEAD } from '../../../src/data/sound/levels'
import { RATE, type Wave } from './wave'

/** A loop goes on for a moment before its beginning and after its end: where the player turns back, both sides meet. */
const wound = (channel: Wave): Wave => {
  const n = channel.length,
    lead = Math.round(LOOP_LEAD * RATE)
  return Float32Array.from({ length: n + 2 * lead }, (_, i) => channel[(i - lead + n) % n]!)
}

/** As Ogg Vorbis; `quality` runs from -1 (smallest) to 10. */
export async function encode(channels: readonly Wave[], quality: number, loop: boolean): Promise<Buffer> {
  const encoder = await createOggEncoder()
  encoder.configure({
    channels: channels.length as 1 | 2,
    sampleRate: RATE,
    vbrQuality: quality,
    // a set serial number, or the same sound would make another file every time
    oggSerialNo: 1,
  })
  const sound = loop ? channels.map(wound) : [...channels]
  // the encoder's answer is its own memory, which the next call fills anew
  return Buffer.concat([Buffer.from(encoder.encode(sound)), Buffer.from(encoder.finalize())])
}
