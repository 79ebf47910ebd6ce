import { G } from '../../game'
import { clock } from '../time/now'
import { storage } from './storage'
import { installer } from '../units'
import { mend } from './mend'
import type { State } from './state'

export interface SaveModule {
  KEY: string
  slot: 1 | 2
  write: (reason: string) => boolean
  read: () => Envelope | null
  /** Whether a newer version of the game has saved here, which this one can't read. */
  newer: () => boolean
  /**
   * Makes room for a new game; a newer version's save is kept under a key beside it. False where the device has no
   * room for that: everything then stays as it was.
   */
  clear: () => boolean
}

export interface Envelope {
  kind: string
  at: number
  S: State
}

const PREFIX = 'fenno_save'
const BACKUP = '__bak'
const ASIDE = '_newer'
const VERSION = 1

function parse(text: string | null): Envelope | null {
  if (!text) return null
  try {
    const value = JSON.parse(text) as Envelope | null
    return Number.isFinite(value?.S?.v) ? value : null
  } catch {
    return null
  }
}
const kept = (key: string): boolean => key.startsWith(PREFIX) && !key.endsWith(BACKUP)

/** The good save that this page last read or wrote under a key: it needs no second reading, and another one is news. */
const known = new Map<string, string>()

/** Stores a text under a save key; the good save that was there becomes its backup. */
function keepSave(key: string, text: string): boolean {
  const old = storage.get(key)
  const good = !!old && kept(key) && (known.get(key) === old || !!parse(old))
  if (good) storage.set(key + BACKUP, old)
  let done = storage.set(key, text)
  if (!done && good) {
    // No room for both: the old save still stands under its key, so its copy can make way.
    storage.remove(key + BACKUP)
    done = storage.set(key, text)
  }
  if (done) known.set(key, text)
  return done
}

/** The save under a key, or its backup when it was damaged; a missing one stays missing. */
function recallSave(key: string): Envelope | null {
  const text = storage.get(key)
  if (text === null) return null
  const save = parse(text)
  // Whoever only looks at it while playing doesn't go on from it.
  if (save && !G.run?.underWay) known.set(key, text)
  return save ?? (kept(key) ? parse(storage.get(key + BACKUP)) : null)
}

/** Whether a game in another window has saved under the key since this page last looked. */
function overtaken(key: string): boolean {
  const text = storage.get(key)
  return text !== null && text !== known.get(key) && !!parse(text)
}

const ASK_LATER = 1000
let later: ReturnType<typeof setTimeout> | undefined

/** Two windows play one slot: neither may quietly undo what the other has saved. */
function askWhich(): void {
  // nobody answers a question that lies in the dark or takes another one's place
  if (G.transition.busy || G.ui.modals.includes('choice')) {
    clearTimeout(later)
    later = setTimeout(lookOver, ASK_LATER)
    return
  }
  G.ui.choice(
    '这个存档在另一个窗口里也玩过。接着玩哪一边？',
    [
      ['那一边（回到标题）', () => location.reload()],
      [
        '这一边',
        () => {
          known.set(G.save.KEY, storage.get(G.save.KEY) ?? '')
          if (G.save.write('manual')) G.ui.toast('已存档')
        },
      ],
    ],
    true,
  )
}

/** Asked as soon as it happens: the page may be closed before the next save. */
function lookOver(): void {
  if (G.run.underWay && overtaken(G.save.KEY)) askWhich()
}

function newerSave(): Envelope | null {
  const save = recallSave(G.save.KEY)
  return save?.S.v === VERSION ? null : save
}

/** Never in the place of another one that was kept before. */
function keepAside(save: Envelope): boolean {
  let key = G.save.KEY + ASIDE
  for (let n = 2; storage.get(key) !== null; n++) key = `${G.save.KEY}${ASIDE}${n}`
  return storage.set(key, JSON.stringify(save))
}

const makeSaves = (): SaveModule => ({
  KEY: 'fenno_save_v1',
  slot: 1,
  write(reason) {
    if (G.debug.active || !G.run.underWay) return false
    try {
      if (overtaken(G.save.KEY)) {
        askWhich()
        return false
      }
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
    if (save?.S.v !== VERSION) return null
    mend(save.S)
    return save
  },
  newer: () => !!newerSave(),
  clear() {
    const newer = newerSave()
    if (newer && !keepAside(newer)) return false
    storage.remove(G.save.KEY)
    return true
  },
})

export const installers = [
  installer('systems', () => {
    G.save = makeSaves()
    if (typeof window === 'undefined') return
    addEventListener('storage', lookOver)
    // A page that comes back by the browser's own buttons has heard nothing meanwhile.
    addEventListener('pageshow', ({ persisted }) => persisted && lookOver())
  }),
]
