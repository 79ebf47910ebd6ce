import type { Picture } from '../../core/core.types'
import { wait } from '../../core/time/fade'
import type { GroundTask, Part } from './ground.worker'
import { bakeTerrain, type TerrainPlan } from './terrain-bake'
import { type BakedYard, bakeYard, type YardPlan } from './yard-bake'

/** What a thread of its own answers to what `ask` sends it. */
async function inBackground<T>(ask: (worker: Worker) => void | Promise<void>): Promise<T> {
  const worker = new Worker(new URL('./ground.worker.ts', import.meta.url), { type: 'module' })
  try {
    return await new Promise((done, fail) => {
      worker.onmessage = ({ data }: MessageEvent<T>) => done(data)
      worker.onerror = fail
      Promise.resolve(ask(worker)).catch(fail)
    })
  } finally {
    worker.terminate()
  }
}
const send = (worker: Worker, task: GroundTask, moved: Transferable[] = []): void =>
  worker.postMessage(task, moved)

const PART = 256
/** Copied whole, a ground would hold up a weak phone for a second: it goes over in parts, a row of them at a time. */
async function handOver(worker: Worker, of: Part['of'], pic: Picture): Promise<void> {
  const { width: w, height: h } = pic
  for (let y = 0; y < h; y += PART) {
    for (let x = 0; x < w; x += PART) {
      const part = await createImageBitmap(pic, x, y, Math.min(PART, w - x), Math.min(PART, h - y))
      send(worker, { of, part, x, y, w, h }, [part])
    }
    await wait(0)
  }
}

/** Both paint in a thread of their own where the platform lets one draw; else at once. */
export async function yardGround(plan: YardPlan): Promise<BakedYard> {
  if (typeof OffscreenCanvas === 'undefined') return bakeYard(plan)
  const { ground, meadow, ...yard } = plan
  return inBackground(async (worker) => {
    await handOver(worker, 'ground', ground)
    if (meadow) await handOver(worker, 'meadow', meadow)
    send(worker, { yard })
  })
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
