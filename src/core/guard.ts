import { G } from '../game'

const seen = new Map<string, number>()

/** Tells the console and the record; what fails again and again is told three times, then now and then. */
function tell(name: string, error: unknown): void {
  const key = `${name} ${error instanceof Error ? error.message : error}`
  const times = (seen.get(key) ?? 0) + 1
  seen.set(key, times)
  if (times > 3 && times % 500) return
  console.error(name, error)
  G.errors?.record('E', String(error), name, error instanceof Error ? error.stack : undefined)
}

type Went<T> = T extends PromiseLike<unknown> ? Promise<boolean> : boolean

/**
 * Runs a feature's work: a failure costs that work only and is told under its name. Answers whether it went well,
 * for asynchronous work as a promise. Never call an earlier layer in here: its failures have names of their own.
 */
export function guard<T>(name: string, work: () => T): Went<T> {
  const failed = (error: unknown): boolean => {
    tell(name, error)
    return false
  }
  try {
    const result = work()
    return (result instanceof Promise ? result.then(() => true, failed) : true) as Went<T>
  } catch (error) {
    return failed(error) as Went<T>
  }
}
