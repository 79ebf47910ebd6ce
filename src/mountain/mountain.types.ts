import type { Hurt } from '../data/mountain/mountain.types'
import type { Person } from '../village/people/people.types'

/** Of `mountain`: the ways of the present day, and the fire in the cat's paw. */
export interface MountainDay {
  /** The stream is in spate: the log bridge is under water. */
  flood: boolean
  /** The long steps are snowed up. */
  snow: boolean
  holdingTorch: () => boolean
  /** A torch is held, outdoors and in the dark. */
  torchLit: () => boolean
}
/** Of `mountain`: the mountain's business with the smith. */
export interface MacheteTalk {
  /** True when it took up the talk. */
  smithTalk0180: (person: Person) => boolean
}
/** Of `mountain`: what the wild leaves behind. Works on every map, also underground. */
export interface Injuries {
  hurt: (kind: Hurt) => void
  /** Seconds left of a sting's blur. */
  swollenEye: number
  /** Shows the seals of what ails the cat. */
  hudSeals: () => void
}
/** Of `mountain`: the animals of the loaded map. */
export interface WildLife {
  /** Drives off what is near; a gong and a whistle each have their own effect. */
  scare: (x: number, y: number, r: number, by?: 'gong' | 'whistle') => void
  /** A machete swung in front of the cat, and a sweep of the staff. */
  swingHit: (reach: number) => void
  staffHit: () => void
  /** A centipede comes out from under a stone. */
  crawlOut: (x: number, y: number) => void
  /** The swarm of a nest that was smoked out is gone. */
  smokedOut: (nest: string) => void
}
/** Of `mountain`: the two who live up there. */
export interface MountainFolk {
  /** Talks with the one who lives in a house, if near it; false when nobody is. */
  callOn: (id: 'yuelaosan' | 'weierniang', x: number, y: number) => boolean
  trade: (id: 'yuelaosan' | 'weierniang') => void
}
/** Of `mountain`: from a faint or a night out to the next morning; also the mine's. */
export interface Rescue {
  /** The coming day summary follows a faint. */
  faint: boolean
  /** What stayed behind. */
  dropped: { id: string; n: number }[]
  rescuer: string
  /** The last sleep was without a bed: the morning brings less. */
  restSlept: boolean
  /** The cat lies down in the rest shed. */
  shedSleep: boolean
  /** Out of strength on the mountain. */
  mtnFaint: () => void
  /** Builds the rest shed, or sleeps in it. */
  restAct: (site: import('../world/world.types').Entity) => void
}
