import type { Picture } from '../../core/core.types'
import { type LandPlan, paintLand, type Plot } from '../../effects/ground/land-piece'
import { bakeTerrain, type TerrainPlan } from './terrain-bake'
import { type BakedYard, bakeYard, type YardPlan } from './yard-bake'

/** A yard's pictures come as their files, or opened already. */
interface Yard extends Omit<YardPlan, 'ground' | 'meadow'> {
  ground: Blob | ImageBitmap
  meadow: Blob | ImageBitmap | null
}
/** What the game has painted in the background. A land's pieces come after it. */
export type GroundTask = { yard: Yard } | { terrain: TerrainPlan } | { land: LandPlan } | { plot: Plot }

const sent = (pic: Picture | null): ImageBitmap | null =>
  pic instanceof OffscreenCanvas ? pic.transferToImageBitmap() : (pic as ImageBitmap | null)

const opened = async (pic: Blob | ImageBitmap): Promise<ImageBitmap> =>
  pic instanceof Blob ? createImageBitmap(pic) : pic
async function paintYard({ ground, meadow, ...plan }: Yard): Promise<BakedYard> {
  return bakeYard({ ...plan, ground: await opened(ground), meadow: meadow && (await opened(meadow)) })
}
let land: LandPlan | undefined

/** The main program gathers every file, so only a worker listens. */
if ('WorkerGlobalScope' in globalThis)
  globalThis.onmessage = ({ data }: MessageEvent<GroundTask>) => {
    const answer = (message: object, pictures: (ImageBitmap | null)[]): void =>
      globalThis.postMessage(message, { transfer: pictures.filter((pic) => pic !== null) })
    if ('yard' in data) {
      paintYard(data.yard).then(({ patches, ...baked }) => {
        const [ground, meadow] = [sent(baked.ground), sent(baked.meadow)]
        answer({ ground, meadow, patches }, [ground, meadow])
      }, reportError)
      return
    }
    if ('terrain' in data) {
      const ground = sent(bakeTerrain(data.terrain))!
      return globalThis.postMessage(ground, { transfer: [ground] })
    }
    if ('land' in data) {
      land = data.land
      return
    }
    const { plot } = data
    const piece = paintLand(land!, plot)
    for (const pic of [plot.ground, plot.meadow]) if (pic && 'close' in pic) pic.close()
    const [season, water] = [sent(piece.season), sent(piece.water)]
    answer({ tx: plot.tx, ty: plot.ty, season, water }, [season, water])
  }
