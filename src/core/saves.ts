import type { Game } from '../game'
import type { Envelope, SaveModule } from './core.types'
import { clock } from './now'
import { storage } from './storage'
import { installer } from './units'

const PREFIX = 'fenno_save'
const BACKUP = '__bak'

function parse(text: string | null): Envelope | null {
  if (!text) return null
  try {
    const value = JSON.parse(text) as Envelope | null
    return value?.S ? value : null
  } catch {
    return null
  }
}
const kept = (key: string): boolean => key.startsWith(PREFIX) && !key.endsWith(BACKUP)

/** The text last written under a key is known to be whole: no need to read through it again. */
const whole = new Map<string, string>()

/** Stores a text under a save key; the good save that was there becomes its backup. */
export function keepSave(key: string, text: string): boolean {
  const old = storage.get(key)
  if (old && kept(key) && (whole.get(key) === old || parse(old))) storage.set(key + BACKUP, old)
  const done = storage.set(key, text)
  if (done) whole.set(key, text)
  else whole.delete(key)
  return done
}

/** The save under a key, or its backup when it was damaged; a missing one stays missing. */
export function recallSave(key: string): Envelope | null {
  const text = storage.get(key)
  if (text === null) return null
  return parse(text) ?? (kept(key) ? parse(storage.get(key + BACKUP)) : null)
}

export const makeSaves = (G: Game): SaveModule => ({
  KEY: 'fenno_save_v1',
  slot: 1,
  write(reason) {
    if (G.debug.active) return false
    try {
      const { S, world, player } = G
      Object.assign(S, { map: world.id, x: player.x, y: player.y, dir: player.dir })
      const envelope: Envelope = { kind: reason, at: clock.wall(), S }
      if (keepSave(G.save.KEY, JSON.stringify(envelope))) return true
      console.warn('save failed')
    } catch (error) {
      console.warn('save failed', error)
    }
    return false
  },
  read() {
    const save = recallSave(G.save.KEY)
    return save?.S.v === 1 ? save : null
  },
  clear() {
    storage.remove(G.save.KEY)
  },
})

export const installers = [
  installer('systems', ({ G }) => {
    G.save = makeSaves(G)
  }),
]
