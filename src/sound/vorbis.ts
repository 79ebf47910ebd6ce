/** The decoder's script, which `tools/sound` puts beside the recordings. */
const SCRIPT = 'assets/decoder/vorbis.js'

interface Decoded {
  channelData: Float32Array<ArrayBuffer>[]
  samplesDecoded: number
  sampleRate: number
}
interface Decoder {
  ready: Promise<void>
  decodeFile: (data: Uint8Array) => Promise<Decoded>
  reset: () => Promise<void>
}
declare global {
  interface Window {
    'ogg-vorbis-decoder'?: { OggVorbisDecoderWebWorker: new () => Decoder }
  }
}

async function load(): Promise<Decoder> {
  await new Promise((done, fail) => {
    const script = document.createElement('script')
    Object.assign(script, { src: SCRIPT, onload: done, onerror: () => fail(new Error('no decoder')) })
    document.head.append(script)
  })
  const decoder = new window['ogg-vorbis-decoder']!.OggVorbisDecoderWebWorker()
  await decoder.ready
  return decoder
}

let own: Promise<Decoder> | undefined
const decoderHere = (): Promise<Decoder> =>
  (own ??= load().catch((error) => {
    own = undefined // the next recording tries again
    throw error
  }))
/** Whether the browser has failed where the game's own decoder did not. */
let needed = false
let last: Promise<unknown> = Promise.resolve()

let prepared = false
/** Where the browser says that it can't read these files, the decoder comes before the first of them is wanted. */
export function prepareDecoder(): void {
  if (prepared || typeof document === 'undefined') return
  prepared = true
  if (!document.createElement('audio').canPlayType('audio/ogg; codecs=vorbis')) decoderHere().catch(() => {}) // the first recording asks again
}

/** One file at a time: the decoder keeps the state of the one it reads. */
function decodeHere(ctx: AudioContext, data: ArrayBuffer): Promise<AudioBuffer> {
  const turn = last.then(async () => {
    const decoder = await decoderHere()
    try {
      const { channelData, samplesDecoded, sampleRate } = await decoder.decodeFile(new Uint8Array(data))
      if (!samplesDecoded) throw new Error('not a recording')
      const buffer = ctx.createBuffer(channelData.length, samplesDecoded, sampleRate)
      for (const [i, samples] of channelData.entries()) buffer.copyToChannel(samples, i)
      return buffer
    } finally {
      await decoder.reset()
    }
  })
  last = turn.catch(() => {})
  return turn
}

/** Opens a recording, also on an iPhone before iOS 17.4, which can't read these files by itself. */
export async function decodeVorbis(ctx: AudioContext, data: ArrayBuffer): Promise<AudioBuffer> {
  if (needed) return decodeHere(ctx, data)
  try {
    return await ctx.decodeAudioData(data.slice(0))
  } catch {
    const buffer = await decodeHere(ctx, data)
    needed = true
    return buffer
  }
}
