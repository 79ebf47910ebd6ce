/** A process of its own that paints the jobs it is sent, so that all cores share the work. */
import { mkdirSync, renameSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { ASSETS, jobsOf } from './jobs'
import { encode } from './kit/encode'
import { Picture } from './kit/picture'

export interface Order {
  file: string
  name: string
}
export interface Painted {
  outputs: Record<string, number>
  ms: number
}
export interface Answer {
  painted?: Painted
  fault?: string
}

async function paint({ file, name }: Order): Promise<Painted> {
  const start = performance.now(),
    outputs: Record<string, number> = {}
  const job = (await jobsOf(file)).find((j) => j.name === name)!
  for (const [path, output] of Object.entries(job.paint())) {
    if (!(output instanceof Picture) && !path.endsWith('.json'))
      throw new Error(`${path} is neither a picture nor .json`)
    const data = output instanceof Picture ? await encode(path, output) : Buffer.from(JSON.stringify(output))
    const target = join(ASSETS, path),
      fresh = `${target}.${process.pid}`
    mkdirSync(dirname(target), { recursive: true })
    // renamed into place, so that nobody ever reads half a picture
    writeFileSync(fresh, data)
    renameSync(fresh, target)
    outputs[path] = data.length
  }
  return { outputs, ms: Math.round(performance.now() - start) }
}

process.on('message', async (order: Order) => {
  let answer: Answer
  try {
    answer = { painted: await paint(order) }
  } catch (error) {
    answer = { fault: error instanceof Error ? (error.stack ?? error.message) : String(error) }
  }
  process.send!(answer)
})
