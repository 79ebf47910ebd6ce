import type { CommissionId } from '../quests/commissions'

/** What one villager has to say: plain lines by occasion; their ids follow from their places. */
export interface Voice {
  /** All of its lines are written: from then on their numbers and lengths are checked. */
  complete?: true
  name: string
  /** Occupation as the village's history book prints it. */
  title: string
  profile: Record<'居处' | '家庭' | '经历' | '愿望' | '内心冲突' | '关系', string>
  daily: readonly string[]
  morning: readonly string[]
  rain: readonly string[]
  /** Confidences for a friend. */
  close: readonly string[]
  /** Spring, summer, autumn, winter. */
  season: readonly [readonly string[], readonly string[], readonly string[], readonly string[]]
  /**
   * Questions that come up once in a lifetime, each with three answers and what they bring back; one about the
   * trouble of a commission only until the cat has seen to it.
   */
  topics: readonly {
    q: string
    about?: CommissionId
    opts: readonly (readonly [answer: string, reply: string])[]
  }[]
}
