import type { Picture } from '../../core/core.types'
import { type LandPlan, paintLand } from '../../effects/ground/land-piece'
import { bakeTerrain, type TerrainPlan } from './terrain-bake'
import { bakeYard, type YardPlan } from './yard-bake'

/** What the game has painted in the background. */
export type GroundTask =
  { yard: YardPlan } | { terrain: TerrainPlan } | { land: LandPlan; order: [tx: number, ty: number][] }

const sent = (pic: Picture | null): ImageBitmap | null =>
  pic instanceof OffscreenCanvas ? pic.transferToImageBitmap() : (pic as ImageBitmap | null)

/** The main program gathers every file, so only a worker listens. */
if ('WorkerGlobalScope' in globalThis)
  globalThis.onmessage = ({ data }: MessageEvent<GroundTask>) => {
    const answer = (message: object, pictures: (ImageBitmap | null)[]): void =>
      globalThis.postMessage(message, { transfer: pictures.filter((pic) => pic !== null) })
    if ('yard' in data) {
      const { patches, ...baked } = bakeYard(data.yard)
      const [ground, meadow] = [sent(baked.ground), sent(baked.meadow)]
      return answer({ ground, meadow, patches }, [ground, meadow])
    }
    if ('terrain' in data) {
      const ground = sent(bakeTerrain(data.terrain))!
      return globalThis.postMessage(ground, { transfer: [ground] })
    }
    for (const [tx, ty] of data.order) {
      const piece = paintLand(data.land, tx, ty)
      const [season, water] = [sent(piece.season), sent(piece.water)]
      answer({ tx, ty, season, water }, [season, water])
    }
  }
