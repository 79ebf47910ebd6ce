/** Paints every picture of the game into public/assets: `npm run art [-- part of a job's name] [--force]`. */
import { type ChildProcess, fork } from 'node:child_process'
import { existsSync, rmSync, statSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { join } from 'node:path'
import { ASSETS, HERE, jobFiles, jobsOf, ROOT } from './jobs'
import { type Memory, recall, remember } from './memory'
import type { Answer, Order, Painted } from './painter'
import { contentOf } from './sources'

/**
 * `content` is what gets written down once the job is painted. `memory` is one object shared by
 * all tasks of a file, so their results gather in the same record.
 */
interface Task extends Order {
  content: string
  memory: Memory
}

const PAINTER = join(HERE, 'painter.ts')
const args = process.argv.slice(2),
  force = args.includes('--force'),
  filter = args.find((a) => !a.startsWith('--')) ?? ''
/**
 * Gathered instead of thrown, so one bad job doesn't stop the others; they are printed at the end
 * and set the exit code.
 */
const faults: string[] = []
/** What a job no longer paints; another may have taken it over. */
const left = new Set<string>()
const start = performance.now()

/**
 * Checks that each file exists with the size noted, not what is in it: a picture changed to the
 * same number of bytes still stands.
 */
const stands = (outputs: Painted['outputs']) =>
  Object.entries(outputs).every(([path, size]) => {
    const file = join(ASSETS, path)
    return existsSync(file) && statSync(file).size === size
  })

/** The file's jobs that are not painted yet in their present content. */
async function tasksOf(file: string): Promise<{ tasks: Task[]; memory: Memory }> {
  const memory = recall(file),
    content = contentOf([join(HERE, file), PAINTER])
  // Jobs are listed anew only when their file or the painter has changed; otherwise the names and
  // inputs of last time serve.
  if (memory.content !== content) {
    memory.jobs = (await jobsOf(file)).map(({ name, inputs }) => ({ name, inputs }))
    memory.content = content
  }
  // A changed input repaints just the jobs that list it, while a change in the file or the painter
  // repaints all jobs of the file.
  const tasks = memory.jobs.map(({ name, inputs = [] }) => ({
    file,
    name,
    memory,
    content: inputs.length ? content + contentOf(inputs.map((path) => join(ROOT, path))) : content,
  }))
  const due = tasks.filter(({ name, content }) => {
    const last = memory.painted[name]
    // A job without a record already differs in content, so `stands` is reached only when `last`
    // exists.
    return name.includes(filter) && (force || last?.content !== content || !stands(last.outputs))
  })
  return { tasks: due, memory }
}

function ask(painter: ChildProcess, { file, name }: Order): Promise<Answer> {
  // Settled by the answer or by the end of the process, whichever comes first, and never rejected.
  // The exit listener is taken off after an answer because the same painter is asked again and
  // listeners would pile up.
  return new Promise((resolve) => {
    const ended = () => resolve({ fault: 'the painting process ended' })
    painter.once('exit', ended)
    painter.once('message', (answer) => {
      painter.off('exit', ended)
      resolve(answer as Answer)
    })
    painter.send({ file, name })
  })
}
/**
 * Several of these run at once on one array. `shift` is synchronous, so no task is handed out
 * twice.
 */
async function work(queue: Task[]) {
  let painter: ChildProcess | undefined
  for (let task = queue.shift(); task; task = queue.shift()) {
    // Forks for the first task and again after a painter has died.
    if (!painter?.connected) painter = fork(PAINTER)
    const { painted, fault } = await ask(painter, task),
      { name, memory, content, file } = task
    if (painted) {
      const size = Object.values(painted.outputs).reduce((sum, n) => sum + n, 0)
      console.log(
        `${name.padEnd(24)} ${String(painted.ms).padStart(6)} ms ${String(Math.ceil(size / 1024)).padStart(6)} KB`,
      )
      // Must come before the record is replaced below, as it compares the old outputs with the
      // new.
      for (const path of Object.keys(memory.painted[name]?.outputs ?? {}))
        if (!(path in painted.outputs)) left.add(path)
      memory.painted[name] = { content, outputs: painted.outputs }
      // Noted after each job, so a run that is broken off keeps what it has finished.
      remember(file, memory)
    } else faults.push(`${name} (${file}): ${fault}`)
  }
  painter?.disconnect()
}

const queue: Task[] = [],
  memories: { file: string; memory: Memory }[] = []
for (const file of jobFiles()) {
  try {
    const { tasks, memory } = await tasksOf(file)
    queue.push(...tasks)
    memories.push({ file, memory })
  } catch (error) {
    faults.push(`${file}: ${error instanceof Error ? error.stack : error}`)
  }
}
/**
 * Taken now because the workers empty the queue.
 */
const count = queue.length
// grounds take longest: started last, one of them would hold up the end
queue.sort((a, b) => Number(b.name.includes('ground')) - Number(a.name.includes('ground')))
await Promise.all(Array.from({ length: Math.min(count, availableParallelism()) }, () => work(queue)))

/**
 * Filled after the painting and from all jobs in the memories, also those that weren't due. Files
 * are removed below only when their path has no owner here.
 */
const owners = new Map<string, string>()
for (const { memory } of memories) {
  const { jobs, painted } = memory
  for (const { name } of jobs) {
    for (const path of Object.keys(painted[name]?.outputs ?? {})) {
      if (owners.has(path)) faults.push(`${path} is painted by both "${owners.get(path)}" and "${name}"`)
      owners.set(path, name)
    }
  }
}
for (const path of left) if (!owners.has(path)) rmSync(join(ASSETS, path), { force: true })
// pictures of jobs that were renamed or taken out of their file
for (const { file, memory } of memories) {
  const gone = Object.keys(memory.painted).filter((name) => !memory.jobs.some((job) => job.name === name))
  for (const name of gone) {
    for (const path of Object.keys(memory.painted[name]!.outputs)) {
      if (!owners.has(path)) rmSync(join(ASSETS, path), { force: true })
    }
    delete memory.painted[name]
  }
  if (gone.length) remember(file, memory)
}
for (const fault of faults) console.error(`\nFAILED ${fault}`)
console.log(
  `${count} to paint, ${faults.length} failed, ${owners.size} files stand, ${((performance.now() - start) / 1000).toFixed(1)} s`,
)
if (faults.length) process.exitCode = 1
