import type { Picture } from '../../core/core.types'
import type { GroundTask } from './ground.worker'
import { bakeTerrain, type TerrainPlan } from './terrain-bake'
import { type BakedYard, bakeYard, type YardPlan } from './yard-bake'

/** The answer of a thread that takes this one task. */
async function inBackground<T>(task: GroundTask, moved: (ImageBitmap | null)[]): Promise<T> {
  const worker = new Worker(new URL('./ground.worker.ts', import.meta.url), { type: 'module' })
  try {
    return await new Promise((done, fail) => {
      worker.onmessage = ({ data }: MessageEvent<T>) => done(data)
      worker.onerror = fail
      worker.postMessage(
        task,
        moved.filter((pic) => pic !== null),
      )
    })
  } finally {
    worker.terminate()
  }
}
/** The other thread gets copies of the pictures; the rest of a plan is plain data. */
const copies = (...pictures: (Picture | null)[]): Promise<(ImageBitmap | null)[]> =>
  Promise.all(pictures.map((pic) => pic && createImageBitmap(pic)))

/** Both paint in a thread of their own where the platform lets one draw; else at once. */
export async function yardGround(plan: YardPlan): Promise<BakedYard> {
  if (typeof OffscreenCanvas === 'undefined') return bakeYard(plan)
  const [ground, meadow] = await copies(plan.ground, plan.meadow)
  return inBackground({ yard: { ...plan, ground: ground!, meadow: meadow! } }, [ground!, meadow!])
}
export async function terrainGround(plan: TerrainPlan): Promise<Picture> {
  if (typeof OffscreenCanvas === 'undefined') return bakeTerrain(plan)
  const textures = await copies(...plan.textures)
  return inBackground({ terrain: { ...plan, textures } }, textures)
}
