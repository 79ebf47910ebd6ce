import type { Ctx, Picture } from '../../core/core.types'
import { type LandPlan, paintLand, type Plot } from '../../effects/ground/land-piece'
import { surface } from './surfaces'
import { bakeTerrain, type TerrainPlan } from './terrain-bake'
import { bakeYard, type YardPlan } from './yard-bake'

/** A part of a picture that is too large to be copied at once, and the size of the whole. */
export interface Part {
  of: 'ground' | 'meadow'
  part: ImageBitmap
  x: number
  y: number
  w: number
  h: number
}
/** What the game has painted in the background. A yard's pictures come before it in parts, a land's pieces after it. */
export type GroundTask =
  Part | { yard: Omit<YardPlan, Part['of']> } | { terrain: TerrainPlan } | { land: LandPlan } | { plot: Plot }

const sent = (pic: Picture | null): ImageBitmap | null =>
  pic instanceof OffscreenCanvas ? pic.transferToImageBitmap() : (pic as ImageBitmap | null)

const wholes: Partial<Record<Part['of'], [HTMLCanvasElement, Ctx]>> = {}
let land: LandPlan | undefined

/** The main program gathers every file, so only a worker listens. */
if ('WorkerGlobalScope' in globalThis)
  globalThis.onmessage = ({ data }: MessageEvent<GroundTask>) => {
    const answer = (message: object, pictures: (ImageBitmap | null)[]): void =>
      globalThis.postMessage(message, { transfer: pictures.filter((pic) => pic !== null) })
    if ('part' in data) {
      const { of, part, x, y, w, h } = data
      const [, ctx] = (wholes[of] ??= surface(w, h))
      ctx.drawImage(part, x, y)
      return part.close()
    }
    if ('yard' in data) {
      const { ground: bare, meadow: grass } = wholes
      const { patches, ...baked } = bakeYard({ ...data.yard, ground: bare![0], meadow: grass?.[0] ?? null })
      const [ground, meadow] = [sent(baked.ground), sent(baked.meadow)]
      return answer({ ground, meadow, patches }, [ground, meadow])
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
