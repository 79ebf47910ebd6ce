import type { Picture } from '../../core/core.types'
import { fileOf } from '../../core/screen/pictures'
import type { GroundTask } from './ground.worker'
import { bakeTerrain, type TerrainPlan } from './terrain-bake'
import { type BakedYard, bakeYard, type YardPlan } from './yard-bake'

/** What a thread of its own answers to what `ask` sends it. */
async function inBackground<T>(ask: (worker: Worker) => void): Promise<T> {
  const worker = new Worker(new URL('./ground.worker.ts', import.meta.url), { type: 'module' })
  try {
    return await new Promise((done, fail) => {
      worker.onmessage = ({ data }: MessageEvent<T>) => done(data)
      worker.onerror = fail
      ask(worker)
    })
  } finally {
    worker.terminate()
  }
}
const send = (worker: Worker, task: GroundTask, moved: Transferable[] = []): void =>
  worker.postMessage(task, moved)

/** As its file, where it has one: copied whole, a ground holds up a weak phone for a second. */
const handOver = async (pic: Picture): Promise<Blob | ImageBitmap> => fileOf(pic) ?? createImageBitmap(pic)

/** Both paint in a thread of their own where the platform lets one draw; else at once. */
export async function yardGround(plan: YardPlan): Promise<BakedYard> {
  if (typeof OffscreenCanvas === 'undefined') return bakeYard(plan)
  const ground = await handOver(plan.ground)
  const meadow = plan.meadow && (await handOver(plan.meadow))
  return inBackground((worker) => send(worker, { yard: { ...plan, ground, meadow } }))
}
export async function terrainGround(plan: TerrainPlan): Promise<Picture> {
  if (typeof OffscreenCanvas === 'undefined') return bakeTerrain(plan)
  const textures = await Promise.all(plan.textures.map((pic) => pic && createImageBitmap(pic)))
  return inBackground((worker) =>
    send(
      worker,
      { terrain: { ...plan, textures } },
      textures.filter((pic) => pic !== null),
    ),
  )
}
