import { DATA } from '../../data'
import { G } from '../../game'

/** The last hour before the cat falls asleep where it stands belongs to its way home. */
const WAY_HOME = 60

/** Where a bed is only a few steps away. */
export const NEAR_BED = 10

/** How many pieces of work that take so many minutes each end early enough for the cat to get to its bed. */
export const beforeBed = (minutes: number, wayHome = WAY_HOME): number =>
  Math.max(0, Math.floor((DATA.cfg.passOut - wayHome - G.S.minutes) / minutes))

/** Tells the cat when work of so many minutes would end past its bedtime. */
export function tooLateFor(minutes: number, wayHome?: number): boolean {
  if (beforeBed(minutes, wayHome)) return false
  G.ui.toast('太晚了，再耽搁就赶不上睡觉了。', 2.4)
  G.audio.sfx('fail')
  return true
}
