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
  /** What was kept aside here and can be read by now. */
  aside: () => Spare[]
  /** Every save that stands beside the slot's own, the latest first. */
  spares: () => Spare[]
  /** Puts one of them into the slot and keeps aside what stood there. False where the device has no room for that. */
  takeBack: (spare: Spare) => boolean
}

export interface Envelope {
  kind: string
  at: number
  S: State
}

export interface Spare {
  key: string
  save: Envelope
}

const PREFIX = 'fenno_save'
const BACKUP = '__bak'
/** Where a restore keeps what it replaced. */
export const REPLACED = '_before_cloud_restore'
/** The places for what is kept aside. */
const ASIDE = ['_newer', ...[2, 3, 4, 5, 6, 7, 8, 9].map((n) => `_newer${n}`)]
const VERSION = 1
export const NO_ROOM_ASIDE = '设备存满了，原来的存档没有地方另外留着。它还在原处，没有改动。'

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

/** Never in the place of another one that was kept before. Answers where, or nothing when there is no room. */
function keepAside(save: Envelope): string | undefined {
  const key = ASIDE.map((end) => G.save.KEY + end).find((place) => storage.get(place) === null)
  return key && storage.set(key, JSON.stringify(save)) ? key : undefined
}

const readable = (ends: readonly string[]): Spare[] =>
  ends.flatMap((end) => {
    const key = G.save.KEY + end
    const save = parse(storage.get(key))
    if (save?.S.v !== VERSION) return []
    mend(save.S)
    return [{ key, save }]
  })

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
  aside: () => readable(ASIDE),
  spares: () => readable([BACKUP, REPLACED, ...ASIDE]).sort((a, b) => b.save.at - a.save.at),
  takeBack({ key }) {
    const { KEY } = G.save
    const text = storage.get(key)
    if (text === null) return false
    const now = recallSave(KEY)
    const place = now ? keepAside(now) : undefined
    if (now && !place) return false
    if (!storage.set(KEY, text)) {
      if (place) storage.remove(place)
      return false
    }
    if (key !== KEY + BACKUP) storage.remove(key)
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
