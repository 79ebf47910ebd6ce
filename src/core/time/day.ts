import { guard } from '../guard'
import { DATA, MAPS } from '../../data'
import type { WarpTarget } from '../../data/types'
import { G } from '../../game'
import type { NightReport } from '../../interface/interface.types'
import { installer } from '../units'

export interface Day {
  /** What the cat wakes with. */
  energyAfter: (asleep: number, passedOut: boolean) => number
  sleep: (passedOut?: boolean) => void
  passOut: () => void
}

const MIDNIGHT = 1440
const MOST_LOST = 1000

/** Where the cat wakes, and where it is brought when its map can't be entered. */
export function bedside(): WarpTarget {
  const { x, y } = G.furnisher.bedSpot() ?? MAPS.house!.bedSpot!
  return { map: 'house', x, y: y + 18, dir: 'down' }
}

/** Loads a map and puts the cat there. A map or place that is unknown or fails to load leads home. */
export function enter(to: WarpTarget): void {
  const there = guard(`enter ${to.map}`, () => {
    if (!Number.isFinite(to.x) || !Number.isFinite(to.y)) throw new Error(`no place ${to.x},${to.y}`)
    G.world.load(to.map)
    G.player.place(to.x, to.y, to.dir)
  })
  if (!there) {
    const home = bedside()
    G.world.load(home.map)
    G.player.place(home.x, home.y, home.dir)
  }
  G.camera.snap()
}

function payOut(report: NightReport): void {
  const goods = G.S.shipped
  G.S.shipped = []
  for (const { id, n, p } of goods) {
    const item = DATA.items[id]
    const worth = n * (p ?? item?.sell ?? 0)
    report.lines.push({ name: item?.name ?? id, n, p: worth })
    report.total += worth
  }
  if (report.total > 0) G.inv.earn(report.total)
}

function turnPage(): void {
  const { S } = G
  if (++S.day <= DATA.cfg.seasonDays) return
  S.day = 1
  S.season = (S.season + 1) % 4
  if (S.season === 0) S.year++
}

/** How much of its energy the cat gets back, by the hour at which it fell asleep. */
export function rested(asleep: number, passedOut: boolean): number {
  if (passedOut) return 0.5
  return asleep < MIDNIGHT ? 1 : asleep < MIDNIGHT + 60 ? 0.75 : 0.5
}

async function night(passedOut: boolean): Promise<void> {
  const { S } = G
  const asleep = G.time.outside()
  const atHome = G.world.id === 'house'
  const report: NightReport = { lines: [], total: 0, lost: 0, passedOut, atHome, saved: false }
  // One failure costs its own step: date, energy, save and summary always come.
  const step = (name: string, work: () => void): unknown => guard(`night: ${name}`, work)
  step('pay', () => payOut(report))
  if (passedOut && !atHome) {
    report.lost = Math.min(MOST_LOST, Math.floor(S.copper * 0.1))
    S.copper -= report.lost
  }
  turnPage()
  S.weather = S.tomorrow
  step('weather', () => {
    S.tomorrow = G.time.rollWeather(S.day + 1)
  })
  step('farm', () => G.farm.nightly(S.weather === 'rain'))
  S.energy = G.day.energyAfter(asleep, passedOut)
  S.minutes = DATA.cfg.dayStart
  step('home', () => enter(bedside()))
  step('save', () => {
    report.saved = G.save.write('sleep')
  })
  await new Promise<void>((closed) => {
    if (!guard('night: summary', () => G.ui.summary(report, closed))) return closed()
    if (G.ui.panelName !== 'summary') return
    // Another panel that takes its place forgets whom to tell.
    const watch = setInterval(() => {
      if (G.ui.panelName === 'summary') return
      clearInterval(watch)
      closed()
    }, 1000)
  })
  // The new date and hour stand there before the screen grows light.
  step('hud', () => G.ui.hud())
}

const makeDay = (): Day => ({
  energyAfter(asleep, passedOut) {
    const { energy, maxEnergy } = G.S
    return Math.max(energy, Math.round(maxEnergy * rested(asleep, passedOut)))
  },
  sleep(passedOut = false) {
    if (G.transition.busy) return
    G.audio.sfx('sleep')
    G.time.paused++
    G.transition.run(() => night(passedOut), {
      time: 0.8,
      hold: 300,
      done: () => {
        G.time.paused = Math.max(0, G.time.paused - 1)
        G.player.wake()
        G.ui.dateCard()
        G.audio.sfx('chime')
        G.ui.hud()
      },
    })
  },
  passOut() {
    if (G.transition.busy) return
    G.occupation.stop()
    G.ui.closeAll()
    G.ui.toast('小猫困得睁不开眼……')
    G.day.sleep(true)
  },
})

export const installers = [
  installer('systems', () => {
    G.day = makeDay()
  }),
]
