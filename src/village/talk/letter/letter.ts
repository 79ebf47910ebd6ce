import { installer } from '../../../core/units'
import { G } from '../../../game'
import type { Person } from '../../people/people.types'
import { firstLight, nightCut } from '../../people/night'
import { TRAIL } from '../news'
import { tellStory } from '../../quests/stories'
import { talkTurn } from '../turns'
import { nameOf, villager } from '../words'

declare module '../../quests/quests.types' {
  interface CommissionState {
    /** The letter's reward was paid. */
    rewarded1179?: boolean
    /** An interrupted reward waits again. */
    recovery1179?: boolean
  }
}

/** Whom the letter has to be taken to next, while it is on its way. */
export function addressee(): string | undefined {
  const letter = G.village.q('letter')
  return letter && !letter.done ? TRAIL[letter.step] : undefined
}

/**
 * Whoever holds the trail speaks of nothing else; false for all others. Whoever held it points on first,
 * and then has their day, their shop and their own commission as ever: `talk` goes on.
 */
function followTrail(p: Person, talk: () => void): boolean {
  const next = addressee()
  if (!next) return false
  if (p.id === next) {
    G.village.talkWith = p.id
    G.people.meet(p.id)
    return tellStory({ p, first: false })
  }
  const asked = TRAIL.indexOf(p.id)
  if (asked < 0 || asked > TRAIL.indexOf(next)) return false
  const { name, home } = villager(next)!
  G.village.talkWith = p.id
  G.ui.say(
    nameOf(p),
    `家书的事接着去找${name}，${home}那边。「委托」里也记着，没看清可以再来问我。`,
    undefined,
    talk,
  )
  return true
}

/** Who waits for the cat, by commission. */
const WAITS: Record<string, string> = {
  tea: 'liuqing',
  mill: 'tianshu',
  label: 'xusilang',
  bridge: 'linermu',
  herbs: 'popo',
  cloth: 'chenshen',
  dragonfly: 'xiaoman',
}
function waiting(quest: string): string | undefined {
  if (quest === 'letter') return addressee()
  return quest === 'tea' && G.village.q('tea')?.step === 0 ? 'tianshu' : WAITS[quest]
}
/** "夜里19:10至次日05:00休息。" */
function rest(): string {
  const { fmtTime } = G.util
  return `夜里${fmtTime(60 * nightCut())}至次日${fmtTime(60 * firstLight() + 9)}休息。`
}

export const installers = [
  installer('release1179', (u) => {
    u.extend('village', 'st', (prev) => () => {
      const S = prev()
      const letter = G.village.q('letter')
      // done, but the game was left before the reward came
      if (letter?.done && !letter.rewarded1179 && !S.vflags['villageMap'])
        Object.assign(letter, { done: false, step: 3, recovery1179: true })
      return S
    })
    talkTurn('letter', ({ p }, goOn) => followTrail(p, goOn))
    u.extend(
      'village',
      'questRows',
      (prev) => () =>
        prev().map((row) => {
          const who = !row.done && villager(waiting(row.quest ?? '') ?? '')
          return who
            ? { ...row, desc: `${row.desc} 找谁：${who.name}；在哪：${who.about ?? who.home}。${rest()}` }
            : row
        }),
    )
  }),
]
