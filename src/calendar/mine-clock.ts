import { installer } from '../core/units'
import type { YardState } from '../core/saves/state'
import { G } from '../game'
import { beforeLoad, loadStep } from '../core/declare'
import { yardOf } from '../farm/farm.state'

declare module '../core/saves/state' {
  interface YardState {
    /** When the cat went into the mine: the day of the season and the clock's minutes. */
    mineT?: { day: number; min: number } | null
  }
}

const MINE = 'mine'
/** The clock inside is turned back by as much before it could send the cat to bed. */
const BACK = 120
const LATE = 1520
const LATEST = 1555

const record = (): YardState => yardOf(G.S)
const entry = () => (G.world.id === MINE && G.S.v192?.mineT) || null

function setBack(): void {
  const since = record().mineT
  if (since?.day === G.S.day) G.S.minutes = since.min
}
/** Time in the mine doesn't count outside: the clock goes on from the minute at which the cat went in. */
function pass(): void {
  const at = record()
  const { day, minutes } = G.S
  const since = at.mineT
  if (G.world.id === MINE) {
    if (since?.day === day) return
    // a night spent below ends with a morning of its own
    at.mineT = { day, min: minutes }
    if (!since) G.ui.toast('洞里的时辰不走，放心挖。', 2.4)
  } else if (since) {
    setBack()
    at.mineT = null
    if (since.day === day) G.ui.hud()
  }
}
const turnBack = (from: number): void => {
  if (G.S.minutes >= from) G.S.minutes -= BACK
}

export const installers = [
  installer('v192_time', (u) => {
    // people and animals come by the hour outside
    beforeLoad(u, '*', 'clock outside the mine', (id) => {
      if (G.S && id !== MINE) setBack()
    })
    loadStep(u, '*', 'clock of the mine', () => G.S && pass())
    u.extend('time', 'outside', (prev) => () => entry()?.min ?? prev())
    u.extend('time', 'update', (prev) => (dt) => {
      if (!entry()) return prev(dt)
      turnBack(LATE)
      prev(dt)
      turnBack(LATEST)
    })
    u.extend('ui', 'hud', (prev) => () => {
      const since = entry()
      if (!since) return prev()
      const { S } = G
      const inside = S.minutes
      S.minutes = since.min
      try {
        prev()
      } finally {
        S.minutes = inside
      }
    })
  }),
]
