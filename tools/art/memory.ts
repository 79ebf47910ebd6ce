/** What was painted last, kept between runs. */
import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { jobFiles, ROOT } from './jobs'
import type { Painted } from './painter'

const CACHE = join(ROOT, 'node_modules/.cache/fennowick-art')
/** What is remembered of a job file: the jobs it held for this content, and what each last painted. */
export interface Memory {
  content: string
  jobs: { name: string; inputs?: readonly string[] }[]
  painted: Record<string, { content: string; outputs: Painted['outputs'] }>
}
const memoryFile = (file: string) => join(CACHE, `${file.replaceAll(/[\\/]/g, '-')}.json`)
export function recall(file: string): Memory {
  try {
    return JSON.parse(readFileSync(memoryFile(file), 'utf8'))
  } catch {
    return { content: '', jobs: [], painted: {} }
  }
}
export function remember(file: string, memory: Memory) {
  mkdirSync(CACHE, { recursive: true })
  const target = memoryFile(file),
    fresh = `${target}.${process.pid}`
  writeFileSync(fresh, JSON.stringify(memory))
  renameSync(fresh, target)
}
/** The pictures of the families with this name. */
export const paintedBy = (name: string): string[] =>
  jobFiles().flatMap((file) => Object.keys(recall(file).painted[name]?.outputs ?? {}))
