/**
 * Key-value text on the device. A refusal (private window, no room) never throws: reading gives null, writing false.
 * Without a device store, in tests, the texts live in memory.
 */
const memory = new Map<string, string>()
const inMemory = {
  getItem: (key: string) => memory.get(key) ?? null,
  setItem: (key: string, text: string) => void memory.set(key, text),
  removeItem: (key: string) => void memory.delete(key),
}
const device = (): Pick<Storage, 'getItem' | 'setItem' | 'removeItem'> =>
  typeof window === 'undefined' ? inMemory : window.localStorage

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
      return device().getItem(key)
    } catch {
      return null
    }
  },
  set(key: string, text: string): boolean {
    try {
      device().setItem(key, text)
      return true
    } catch {
      return false
    }
  },
  /**
   * Whether a text can be kept under a key: some private windows and settings forbid it. On a full device it still takes
   * the place of the one that is there.
   */
  takes(key: string): boolean {
    const other = 'fenno_try'
    const done = storage.set(other, '1')
    storage.remove(other)
    return done || storage.get(key) !== null
  },
  remove(key: string): void {
    try {
      device().removeItem(key)
    } catch {
      // nothing was stored, then
    }
  },
}
