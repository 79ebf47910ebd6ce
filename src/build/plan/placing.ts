/*
 * Runs the plan of the yard from opening to closing and carries out what was chosen there. A job
 * goes through the phases shut, opening, open and closing, all kept in the shared plan object, and
 * each step first checks the phase, so late timers and repeated presses do nothing. Building,
 * digging a further well and moving differ in the job they hand to open() and meet again in
 * confirm(). A move lifts the building's entities out of the world into job.hidden; they must be
 * put back or dropped exactly once before the plan is shut.
 */
import { beforeLoad, refuse } from '../../core/declare'
import { guard } from '../../core/guard'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Point2 } from '../../world/world.types'
import { nameWithSide, putSite, siteBuilt, siteFoot, standAt } from '../sites'
import { drawPlan, dropPictures, takePicture } from './plan.draw'
import { findFree, footprint, valid } from './ground'
import { planKeys } from './keys'
import { ink, relabel, showLayer } from './plan.panel'
import { centre, defaultZoom, findAgain, type Job, plan, toScreen } from './view'

/** Of `deed`: choosing a building's place in the yard. */
export interface BuildingPlan {
  /** While true the plan is drawn in the world's place. */
  placing: boolean
  draw: typeof drawPlan
  /** Opens the plan for a site that isn't built yet. */
  begin: (key: string) => void
  /**
   * Digs a further well, for the same materials as the first.
   */
  beginExtra: () => void
  /** Opens it for a building that stands; `index` tells the wells apart. */
  move181: (key: string, index?: number) => void
  confirm: () => void
  end: () => void
  /** Closes it without building, back to the book. */
  leave: () => void
}

/** How long the ink takes to cover the screen. */
const COVERED = 520
/** How soon it has set out. */
const STARTED = 60
/**
 * Counted from the start of closing. The ink covers for 520 ms and runs off for 900, so at 1500 it
 * is gone.
 */
const RELEASE = 1500
/** Seconds for which the yard then shows what was built, the ink's way included. */
const SHOWN = 3
const MODAL = 'deedplace'

const nameOf = (key: string): string => DATA.sites[key]!.name
const shortOf = (key: string): string => DATA.sites[key]!.short ?? nameOf(key)
const near = (a: Point2, b: Point2): boolean => Math.abs(a.x - b.x) <= 2 && Math.abs(a.y - b.y) <= 2

function open(job: Job): void {
  if (plan.phase !== 'shut') return
  // Clearing print makes the first frame work out anew what lies before the door.
  Object.assign(plan, { phase: 'opening', job, print: null })
  G.ui.open(MODAL)
  G.audio.sfx('open')
  const { camera, player } = G
  ink('in', player.x - camera.x, player.y - camera.y - 20)
  const { w, h } = G.world.map!
  plan.mw = 32 * w
  plan.mh = 32 * h
  let there = false
  // Two things must be finished, the picture and the ink's cover; whichever comes second opens the
  // plan.
  let left = 2
  const show = (): void => {
    if (--left) return
    const went =
      there &&
      plan.job === job &&
      guard('plan of the yard', () => {
        // The search starts three rows below the cat, so that the building isn't proposed on top
        // of it.
        const [tx, ty] = findFree(Math.floor(player.x / 32), Math.floor(player.y / 32) + 3, job.key)
        Object.assign(plan, { pos: { tx, ty }, t: 0, z: 1, zTarget: defaultZoom() })
        centre()
        // The ghost glides towards the place from here; without this it would come from wherever
        // the last plan left it.
        plan.ghost = { x: 32 * tx + 16, y: 32 * ty }
        plan.phase = 'open'
        G.deed.placing = true
        relabel(job)
        showLayer(true)
      })
    ink('out')
    // When the job has changed, a map change has shut this plan meanwhile, and a newer one must
    // not be shut in its stead.
    if (!went && plan.job === job) shut()
  }
  // the ink runs on by itself meanwhile
  setTimeout(
    () =>
      takePicture((went) => {
        there = went
        show()
      }),
    STARTED,
  )
  setTimeout(show, COVERED)
}

/** Puts back what a move took away. */
function putBack(): void {
  // splice empties the list while reading it, so the second call, from shut() after end(), adds
  // nothing twice.
  const hidden = plan.job?.hidden.splice(0) ?? []
  if (!hidden.length) return
  G.world.ents.push(...hidden)
  G.world.rebuild()
}

function shut(): void {
  guard('plan of the yard, put away', putBack)
  Object.assign(plan, { phase: 'shut', job: null, pos: null })
  G.deed.placing = false
  showLayer(false)
  G.ui.close(MODAL)
  G.camera.snap()
}

/** What a move took away comes back by itself when a map is built anew. */
function forget(): void {
  if (!plan.job) return
  // Must come before shut(), whose putBack() would add the old entities to the world again.
  plan.job.hidden.length = 0
  shut()
}

/** Closes the plan; `then` runs once the ink covers it. */
function end(then?: () => void): void {
  // Closing starts just once, so a second press can't set the timers again.
  if (plan.phase !== 'open') return
  plan.phase = 'closing'
  // Done now, not under full ink. After a confirm the list is already empty and this changes
  // nothing.
  putBack()
  const { pos } = plan
  ink('in', ...(pos ? toScreen(32 * pos.tx + 16, 32 * pos.ty + 16) : ([G.view.w / 2, G.view.h / 2] as const)))
  setTimeout(() => {
    shut()
    // Runs after shut(), so that the book opens when the plan's own modal is closed.
    then?.()
    ink('out')
  }, COVERED)
  setTimeout(() => {
    // A plan opened again in the meantime still needs its pictures.
    if (plan.phase === 'shut') dropPictures()
  }, RELEASE)
}

/** The new building rises out of an ink ripple. */
function rise({ x, y }: Point2, born: boolean): void {
  const W = G.world
  // 0.6 s of world time is a little more than the 520 ms of closing ink. Flat parts don't rise.
  if (born) for (const e of W.ents) if (!e.flat && near(e, { x, y })) e.bornAt = W.time + 0.6
  G.inkYard.ring(x, y - 4, 70, 1.6)
  G.audio.sfx('place')
}

function putDown({ key, does, index, hidden }: Job, foot: Point2): void {
  const { farm } = G.S
  const { need } = DATA.sites[key]!
  // Digging is asked first: its index is 0 too, and would otherwise count as moving the first
  // well. Index 1 is wells[0].
  if (does === 'dig') (farm.wells ??= []).push({ x: foot.x, y: foot.y })
  else if (index) farm.wells![index - 1] = { x: foot.x, y: foot.y }
  else putSite(key, foot)
  // Sites without a price keep their own entities, which are shifted to the new foot and returned
  // to the world.
  if (!need) {
    for (const e of hidden) standAt(e, foot)
    return putBack()
  }
  // The refresh below makes new entities; the lifted ones must not come back beside them when
  // end() runs.
  hidden.length = 0
  if (key === 'granary') G.yardObjects.refreshGranary()
  else G.world.refreshSites()
  if (key === 'jiegao') G.canals.canalChanged()
}

function confirm(): void {
  const { phase, job, pos } = plan
  // findAgain() answers true when it had to bring the place back into view; that press builds
  // nothing.
  if (phase !== 'open' || !job || findAgain()) return
  const { key, does } = job
  if (!pos || !valid(pos.tx, pos.ty, key)) return void G.audio.sfx('fail')
  const foot = footprint(pos.tx, pos.ty, key)!
  const need = DATA.sites[key]!.need ?? {}
  // A move is free. The price is checked again here and taken before anything is put down, so a
  // refusal changes nothing.
  if (does !== 'move') {
    if (!G.build.has(need)) return void refuse(`材料不够：${G.build.text(need)}`, 2.4)
    G.build.consume(need)
  }
  putDown(job, foot)
  rise(foot, does !== 'move')
  G.camera.look(foot.x, foot.y, SHOWN)
  const whole = key === 'jiegao' || !DATA.sites[key]!.need
  const reason = {
    build: 'deed-build',
    dig: 'extra-well',
    move: whole ? 'move-building226' : 'move-building',
  }
  const message = {
    build: `${shortOf(key)}建成了。`,
    dig: '又打了一口水井。',
    move: whole
      ? `${nameOf(key)}已移动，原有物品和进度保留。`
      : `${DATA.sites[key]!.short ?? nameWithSide(key)}挪好了。`,
  }
  // Saved after paying and putting down, so the save holds both or neither.
  G.save.write(reason[does])
  G.ui.hud()
  G.ui.hotbar()
  G.input.haptic(20)
  end()
  if (does !== 'move') setTimeout(() => G.audio.sfx('craft'), 650)
  setTimeout(() => G.ui.toast(message[does], 2), 900)
}

/** The cat is elsewhere, or on its way. */
const away = (): boolean => G.world.id !== 'farm' || G.transition.busy

function begin(key: string): void {
  if (away()) return G.ui.toast('请回小院规划建造。', 2)
  const need = DATA.sites[key]?.need
  if (!need || !G.build.has(need)) return
  open({ key, does: 'build', index: 0, hidden: [], title: nameWithSide(key), go: '建在这里' })
}

function beginExtra(): void {
  const need = DATA.sites.jiegao!.need!
  if (away()) return G.ui.toast('回到小院里再建。', 1.8)
  if (!G.build.has(need)) return G.ui.toast(`材料不够：${G.build.text(need)}`, 2.4)
  open({ key: 'jiegao', does: 'dig', index: 0, hidden: [], title: '再打一口 · 水井', go: '建在这里' })
}

function move(key: string, index = 0): void {
  const W = G.world
  const whole = key === 'jiegao' || !DATA.sites[key]?.need
  if (away()) return G.ui.toast(whole ? '回到小院里再移动。' : '回到小院里再挪。', 1.8)
  const foot = index ? G.S.farm.wells?.[index - 1] : DATA.sites[key] && siteFoot(key)
  // The phase is checked before anything is lifted: open() would refuse silently, and the lifted
  // entities would be lost.
  if (!foot || !siteBuilt(key) || plan.phase !== 'shut') return
  const hidden = W.ents.filter(
    (e) =>
      (key === 'granary' ? e.granary : e.fixed226 === key || e.buildMarker === key) &&
      (key !== 'jiegao' || near(e, foot)),
  )
  // With the building out of the world its own ground counts as free, and the picture shows the
  // yard without it.
  W.ents = W.ents.filter((e) => !hidden.includes(e))
  W.rebuild()
  const go = whole ? '移到这里' : '挪到这里'
  open({ key, does: 'move', index, hidden, title: `移动 · ${nameOf(key)}`, go })
}

export const installers = [
  installer('v111', (u) => {
    join('deed', {
      placing: false,
      draw: drawPlan,
      begin,
      beginExtra,
      move181: move,
      confirm,
      // Wrapped, so that an argument from a caller can't be taken for the callback.
      end: () => end(),
      leave: () => {
        // Read now, because shut() clears the job before the callback runs.
        const key = plan.job?.key
        end(() => G.deed.catalog(key))
      },
    })
    beforeLoad(u, '*', 'plan of the yard', forget)
    // Until the plan is shut again, also under the ink, keys go to planKeys and not to the handler
    // before it.
    u.extend('ui', 'keys', (prev) => () => (plan.phase === 'shut' ? prev() : planKeys()))
  }),
]
