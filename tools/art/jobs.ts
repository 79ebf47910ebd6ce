import { readdirSync } from 'node:fs'
import { basename, dirname, join } from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'
import type { Job } from './kit/job'

export const HERE = dirname(fileURLToPath(import.meta.url))
export const ROOT = join(HERE, '../..')
export const ASSETS = join(ROOT, 'public/assets')

/** Every file named `*.job.ts` in this folder is built: a new job needs no list. */
export const jobFiles = () =>
  readdirSync(HERE, { recursive: true })
    .map(String)
    .filter((file) => file.endsWith('.job.ts'))
    .sort()

/** A job file exports one job or several as its default. */
export async function jobsOf(file: string): Promise<Job[]> {
  const { default: found } = await import(pathToFileURL(join(HERE, file)).href)
  const jobs: Job[] = [found].flat()
  if (!jobs.every((job) => job?.name && job.paint))
    throw new Error(`${basename(file)} has no job as its default export`)
  return jobs
}
