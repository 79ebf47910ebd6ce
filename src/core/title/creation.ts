/*
 * Holds the rules for save slots and for a cat's name and looks. The save module works on one KEY
 * at a time, so questions about a slot that isn't chosen go through ask, which lends it that
 * slot's key, while chooseSlot changes the key for good. The installer makes a new state take the
 * cat waiting in G.creation.pending, and gives a state without a cat the default one before it is
 * written.
 */
import { COATS } from '../../data/core/coats'
import { G } from '../../game'
import type { CatChoice } from '../saves/state'
import { DEFAULT_COAT } from './coats'
import { join } from '../join'
import { installer } from '../units'
import type { Envelope, Spare } from '../saves/saves'
import { canOpen } from '../saves/start-game'

export type Slot = 1 | 2
export const SLOTS: readonly Slot[] = [1, 2]
const KEYS: Record<Slot, string> = { 1: 'fenno_save_v111', 2: 'fenno_save_v111_s2' }

export const LONGEST_NAME = 6
export const DEFAULT_NAME = '小橘'
export const DEFAULT_CAT: Readonly<CatChoice> = {
  name: DEFAULT_NAME,
  coat: DEFAULT_COAT,
  pattern: '',
  eye: 0,
}

/** What a player typed, as a cat's name: never longer than fits, never cut through a character. */
export function catName(typed: string): string {
  const text = typed.trim()
  const characters =
    'Segmenter' in Intl ? [...new Intl.Segmenter('zh').segment(text)].map((s) => s.segment) : [...text]
  let name = ''
  for (const character of characters) {
    // Length counts UTF-16 units, and a character goes in whole or ends the name. A family emoji
    // of 11 units doesn't fit even alone, so the name stays empty and the default takes its place.
    if (name.length + character.length > LONGEST_NAME) break
    name += character
  }
  return name.trim() || DEFAULT_NAME
}

export const makeCat = (name: string, coat: string): CatChoice => ({
  name,
  coat,
  pattern: coat === 'cow' ? 'cow' : '',
  eye: 0,
})

export function chooseSlot(slot: Slot): void {
  G.save.slot = slot
  G.save.KEY = KEYS[slot]
}

/** What the save module answers for a slot that isn't chosen. */
function ask<T>(slot: Slot, question: () => T): T {
  const { KEY } = G.save
  G.save.KEY = KEYS[slot]
  try {
    return question()
  } finally {
    // Given back even when the question throws, or later saves would go to the wrong slot. The
    // question has to be synchronous, since the key changes back as soon as it returns.
    G.save.KEY = KEY
  }
}
export const readSlot = (slot: Slot): Envelope | null => ask(slot, () => G.save.read())
/** What was kept aside when a slot was taken over, and can be opened by now. */
export const asideOf = (slot: Slot): Spare[] =>
  ask(slot, () => G.save.aside().filter(({ save }) => canOpen(save)))
export const takeBack = (slot: Slot, spare: Spare): boolean => ask(slot, () => G.save.takeBack(spare))
export const newerSlot = (slot: Slot): boolean => ask(slot, () => G.save.newer())

export const installers = [
  installer(
    'v180_create',
    (u) => {
      join('creation', {
        create: { COATS, read: (slot) => readSlot(slot) },
        img: (path) => G.assets.img[path],
      })
      const newState = G.newState
      G.newState = () => {
        const S = newState()
        // A copy, so that changes to this game's cat don't reach DEFAULT_CAT or the pending
        // choice.
        S.cat = { ...(G.creation.pending ?? S.cat ?? DEFAULT_CAT) }
        return S
      }
      u.extend('save', 'write', (prev) => (reason) => {
        G.S.cat ??= { ...DEFAULT_CAT }
        return prev(reason)
      })
    },
    1,
  ),
]
