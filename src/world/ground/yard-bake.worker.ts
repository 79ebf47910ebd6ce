import { bakeYard, type YardPlan } from './yard-bake'

/** Bakes the yard beside the game. The main program gathers every file, so only a worker listens. */
if ('WorkerGlobalScope' in globalThis)
  globalThis.onmessage = ({ data }: MessageEvent<YardPlan>) => {
    const { ground, meadow, patches } = bakeYard(data)
    const pictures = [ground, meadow].map((pic) =>
      pic instanceof OffscreenCanvas ? pic.transferToImageBitmap() : (pic as ImageBitmap | null),
    )
    const moved = pictures.filter((pic) => pic !== null)
    globalThis.postMessage({ ground: pictures[0], meadow: pictures[1], patches }, { transfer: moved })
  }
