/**
 * Key-value text on the device. A refusal (private window, no room) never throws: reading gives null, writing false.
 * Without a device store, in tests, the texts live in memory.
 */
const memory = new Map<string, string>()
const device = (): Storage | undefined => {
  try {
    return typeof window === 'undefined' ? undefined : window.localStorage
  } catch {
    return undefined
  }
}

/** Switches as stored, laid over their defaults; an unreadable text counts as none. */
export function readSwitches<K extends string>(
  text: string | null,
  defaults: Record<K, boolean>,
): Record<K, boolean> {
  const switches = { ...defaults }
  try {
    const stored = JSON.parse(text ?? 'null')
    for (const key of Object.keys(defaults) as K[])
      if (typeof stored?.[key] === 'boolean') switches[key] = stored[key]
  } catch {
    // keeps the defaults
  }
  return switches
}

export const storage = {
  get(key: string): string | null {
    try {
      const store = device()
      return store ? store.getItem(key) : (memory.get(key) ?? null)
    } catch {
      return null
    }
  },
  set(key: string, text: string): boolean {
    try {
      const store = device()
      if (store) store.setItem(key, text)
      else memory.set(key, text)
      return true
    } catch {
      return false
    }
  },
  remove(key: string): void {
    try {
      device()?.removeItem(key)
      memory.delete(key)
    } catch {
      // nothing was stored, then
    }
  },
}
