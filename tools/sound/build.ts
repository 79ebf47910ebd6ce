/** Renders every recording that changed into public/assets/sound and reads the meters: `npm run sound [-- part of a name] [--force]`. */
import { type ChildProcess, fork } from 'node:child_process'
import {
  cpSync,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  writeFileSync,
} from 'node:fs'
import { availableParallelism } from 'node:os'
import { dirname, join } from 'node:path'
import { contentOf } from '../art/sources'
import type { Report } from './kit/measure'
import { keyOf, type Recording } from './kit/recording'
import type { Answer, Order } from './renderer'
import { HERE, levelOf, MEMORY, type Memory, OUT, recordingsOf, soundFiles } from './sources'

const args = process.argv.slice(2),
  force = args.includes('--force'),
  part = args.find((a) => !a.startsWith('--')) ?? '',
  start = performance.now()

/**
 * An entry counts only while its content matches and its .ogg still lies in OUT; without the
 * memory file every recording is due.
 */
const memory: Memory = existsSync(MEMORY) ? JSON.parse(readFileSync(MEMORY, 'utf8')) : {}
interface Task extends Order {
  key: string
  content: string
  family: Recording['family']
  goal: number
  weight: number
}
const due: Task[] = [],
  all = new Set<string>(),
  faults: string[] = []
/**
 * Rough cost of one variant, used just for the order of the queue.
 */
const WEIGHT = { music: 60, ambience: 30, scene: 40, effect: 1, step: 0.5, touch: 0.5 }
for (const file of soundFiles()) {
  // The renderer goes into the content too, and all recordings of one file share it, so they
  // become due together.
  const content = contentOf([join(HERE, file), join(HERE, 'renderer.ts')])
  for (const one of await recordingsOf(file)) {
    for (let variant = 1; variant <= (one.variants ?? 1); variant++) {
      const key = keyOf(one, variant),
        stands = memory[key]?.content === content && existsSync(join(OUT, `${key}.ogg`))
      // The key names both the memory entry and the .ogg, so a second recording under it would
      // replace the first; the repeat ends in exit code 1.
      if (all.has(key)) faults.push(`${key} is made twice`)
      // Noted before the filter by name, or a run for one part would delete all the other
      // recordings in the cleanup.
      all.add(key)
      // With no part given, the empty string is found in every key. --force skips the check for
      // changes but still respects the part.
      if (key.includes(part) && (force || !stands))
        due.push({
          file,
          name: one.name,
          variant,
          key,
          content,
          family: one.family,
          goal: levelOf(one, key),
          weight: WEIGHT[one.family],
        })
    }
  }
}
// the long ones first: started last, one of them would hold up the end
due.sort((a, b) => b.weight - a.weight)
/**
 * Taken now, because the workers empty the queue.
 */
const count = due.length

/**
 * Settles on the first message or on the exit, whichever comes first, and never rejects, so a dead
 * renderer costs one task and not the build. An answer isn't matched to its order, so a worker may
 * have only one order open.
 */
const ask = (worker: ChildProcess, { file, name, variant }: Order) =>
  new Promise<Answer>((resolve) => {
    const ended = () => resolve({ fault: 'the renderer ended' })
    worker.once('exit', ended)
    worker.once('message', (answer) => {
      // The worker is used again; without this each answered order would leave a listener behind.
      worker.off('exit', ended)
      resolve(answer as Answer)
    })
    worker.send({ file, name, variant })
  })
const show = (key: string, r: Report, ms = 0) =>
  console.log(
    [
      key.padEnd(24),
      `${r.seconds.toFixed(2)} s`.padStart(8),
      `${(r.bytes / 1024).toFixed(1)} KB`.padStart(9),
      `${r.whole.toFixed(1)} / ${r.loudest.toFixed(1)} LUFS`.padStart(19),
      `${r.peak.toFixed(1)} dB`.padStart(8),
      `${Math.round(r.low)} ${Math.round(r.centre)} ${Math.round(r.high)} Hz`.padStart(18),
      `phone -${r.phone.toFixed(1)}`.padStart(11),
      r.seam === undefined ? '         ' : `seam ${r.seam.toFixed(1)}`.padStart(9),
      `${ms} ms`.padStart(9),
    ].join(' '),
  )
/** After each recording, so that a build that is cut short goes on where it stopped. */
function remember() {
  mkdirSync(dirname(MEMORY), { recursive: true })
  // Written aside and then renamed, so that a build cut short here leaves the old memory whole.
  writeFileSync(`${MEMORY}.${process.pid}`, JSON.stringify(memory))
  renameSync(`${MEMORY}.${process.pid}`, MEMORY)
}
async function work() {
  let worker: ChildProcess | undefined
  // All the loops share one queue; shift runs without a pause, so no task is taken twice.
  for (let task = due.shift(); task; task = due.shift()) {
    // Forked on the first task, and again if the last one has gone.
    if (!worker?.connected) worker = fork(join(HERE, 'renderer.ts'))
    const { key, content, family, goal } = task,
      { report, ms, fault } = await ask(worker, task)
    // A failure leaves the memory as it was, so a recording with changed content is due again next
    // time.
    if (report) {
      memory[key] = { content, family, goal, report }
      remember()
      show(key, report, ms)
    } else faults.push(`${key}: ${fault}`)
  }
  // An open channel would keep the build from ending.
  worker?.disconnect()
}
await Promise.all(Array.from({ length: Math.min(availableParallelism(), count) }, work))

// Forgets recordings that no sound file makes any more; their files go next.
for (const key of Object.keys(memory)) if (!all.has(key)) delete memory[key]
if (existsSync(OUT))
  for (const file of readdirSync(OUT)) if (!all.has(file.replace(/\.ogg$/, ''))) rmSync(join(OUT, file))
// The loops save only after a success, so without this the entries just dropped would come back
// when nothing was due.
remember()

// what reads the recordings where the browser can't
const decoder = join(
  HERE,
  '../../node_modules/@wasm-audio-decoders/ogg-vorbis/dist/ogg-vorbis-decoder.min.js',
)
cpSync(decoder, join(OUT, '../decoder/vorbis.js'))

const size = Object.values(memory).reduce((sum, { report }) => sum + report.bytes, 0) / 1024
for (const fault of faults) console.error(`FAILED ${fault}`)
console.log(
  `${count} recordings made, ${faults.length} failed, ${all.size} stand, ${Math.round(size)} KB, ${((performance.now() - start) / 1000).toFixed(1)} s`,
)
if (faults.length) process.exitCode = 1
