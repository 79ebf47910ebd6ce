import { DATA } from '../../data'
import type { VillagerDef } from '../../data/types'
import { G } from '../../game'
import { peopleAbout } from '../people/about'
import { isDark } from '../people/night'
import { relationOf } from './relations'

declare module '../../core/saves/state' {
  interface V180State {
    /** Who has shown their face, and on which day. */
    people?: Record<string, number>
  }
}
export interface Whereabouts {
  /** Where the person belongs; empty when unknown. */
  place: string
  text: string
  now: string
  /** Only while the cat could see the person. */
  x: number | undefined
  y: number | undefined
  /** Everybody sleeps. */
  inside: boolean
}
/** Faces and places of the people whom the cat meets. */
export interface Acquaintances {
  meet: (person: string) => void
  where: (person: string) => Whereabouts
  renderBook: () => void
}

/** Everyone who has a portrait, as the book shows them. */
export const FACES = [
  ...['afu', 'liuqing', 'xusilang', 'linermu', 'popo', 'shen', 'tianshu', 'chenshen', 'zhoushen'],
  ...['qintiejiang', 'qinxiao', 'qianzhanggui', 'xiaoman', 'yuelaosan', 'weierniang'],
]
type Known = Pick<VillagerDef, 'name' | 'title' | 'home' | 'about'>
export const personOf = (id: string): Known | undefined => DATA.village.npcs[id] ?? DATA.v116.npcs[id]

const faces = (): Record<string, number> => ((G.S.v180 ??= {}).people ??= {})
export const hasMet = (id: string): boolean => id in faces() || !!G.S.vrel[id]?.met

function nowOf(id: string, { home, about }: Partial<Known>, here: boolean): string {
  if (DATA.village.npcs[id]?.merchant && !G.market.merchantHere()) return '眼下不在村里，等县里来收粮的日子'
  if (isDark()) return '夜里已歇下，天亮再来'
  if (here) return '此刻就在村里'
  return `此刻不在眼前，${about ?? `去${home || '村里'}找找`}`
}

export const whereabouts: Pick<Acquaintances, 'meet' | 'where'> = {
  meet: (id) => {
    faces()[id] = G.S.day
    relationOf(id).met = true
  },
  where: (id) => {
    const person = personOf(id) ?? {}
    const { home: place = '', about }: Partial<Known> = person
    const seen = G.world.id === 'yunxi' ? peopleAbout().find((p) => p.id === id && !p.walker) : undefined
    return {
      place,
      text: about ?? `平日多在${place || '村里'}一带`,
      now: nowOf(id, person, !!seen),
      x: seen && seen.x * 32,
      y: seen && seen.y * 32,
      inside: isDark(),
    }
  },
}
