/** A process of its own that renders what it is sent, so that all cores share the work. */
import { mkdirSync, renameSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { encode } from './kit/encode'
import { type Report, report } from './kit/measure'
import { FAMILIES, keyOf } from './kit/recording'
import { OUT, recordingsOf, render } from './sources'

export interface Order {
  file: string
  name: string
  variant: number
}
export interface Answer {
  report?: Report
  ms?: number
  fault?: string
}

async function make({ file, name, variant }: Order): Promise<Answer> {
  const start = performance.now(),
    one = (await recordingsOf(file)).find((r) => r.name === name)!,
    loop = !!one.loop,
    sound = render(one, variant),
    data = await encode(sound, FAMILIES[one.family].quality, loop),
    target = join(OUT, `${keyOf(one, variant)}.ogg`)
  mkdirSync(dirname(target), { recursive: true })
  // renamed into place, so that nobody ever reads half a recording
  writeFileSync(`${target}.${process.pid}`, data)
  renameSync(`${target}.${process.pid}`, target)
  return { report: report(sound, data.length, loop), ms: Math.round(performance.now() - start) }
}

process.on('message', async (order: Order) => {
  try {
    process.send!(await make(order))
  } catch (error) {
    process.send!({ fault: error instanceof Error ? error.stack : String(error) })
  }
})
