/*
 * Has the boy GUIDE offer the cat a walk to the stops of ROUTE and lead it there. Accepting puts a
 * tour into the saved state. Each village update then takes him over while he may lead, moves him
 * towards the current stop, holds him when the cat falls behind and lets him speak on arrival.
 * Progress and his position are in the tour record, while `led` and `toStop` are kept in memory
 * alone and tell whether he must be taken over or sent on a new way.
 */
import { installer } from '../../../core/units'
import { G } from '../../../game'
import { planOf, targetOf } from '../../people/day/plans'
import { isDark } from '../../people/night'
import { stepAlong } from '../../people/passers-by'
import type { Folk, Person } from '../../people/people.types'
import { decline, declinedToday } from '../../quests/offers'
import { talkTurn } from '../turns'
import { nameOf } from '../words'

type Stop = readonly [x: number, y: number, place: string, line: string]
/** A walk through the village behind a boy who knows it. */
interface Tour {
  /** The next stop. */
  index: number
  /**
   * A walk already begun goes by this list, not by ROUTE.
   */
  route: readonly Stop[]
  /** Where the guide stands, in tiles. */
  x: number
  y: number
  /**
   * The finished record stays, and with it no second walk is offered.
   */
  done?: boolean
}
declare module '../../../core/saves/state' {
  interface State {
    v1179?: V1179State
  }
  interface V1179State {
    tour?: Tour
  }
}

const GUIDE = 'xiaoman'
const ROUTE: readonly Stop[] = [
  [37, 27, '许家酒铺', '许四郎认识往来的行商，家书的线索可以问他。'],
  [40, 11, '沈家私塾', '沈先生在这儿教书，家书查明后记得回来告诉他。'],
  [29.5, 38, '木匠院', '林二木在这里做木活，修桥和家书的事都能找他。'],
]
const PACE = 2.1
const TOUR = 'tour'
/** The guide waits for a cat that is further behind, in pixels. */
const BEHIND = 135

/** Who leads right now, and to which stop a way is laid. */
let led: Folk | null = null
/**
 * -1 matches no stop, so the next step lays a way afresh.
 */
let toStop = -1

/** In the light, and at hours when he would be out anyway. */
function mayLead(p: Folk): boolean {
  const plan = planOf(p.id)
  const task = plan ? targetOf(plan) : -1
  return !isDark() && !!plan && task >= 0 && task < plan.tasks.length
}

/**
 * The index moves on in the callback of his words, so a game saved before that still holds this
 * stop. With three stops, the step from 2 to 3 ends the walk.
 */
function arrive(tour: Tour): void {
  const [, , place, line] = tour.route[tour.index]!
  G.village.talkWith = GUIDE
  G.ui.say(nameOf({ id: GUIDE }), `到${place}啦！${line}`, undefined, () => {
    if (++tour.index >= tour.route.length) {
      tour.done = true
      G.ui.toast('村里的路已经认过了，大地图也能帮你找人。', 3)
    }
    G.save.write('tour-stop')
  })
}

function lead(p: Folk, tour: Tour, dt: number): void {
  // Standing is the default; a frame that really takes a step sets it back below.
  p.moving = false
  if (G.ui.blocking() || G.occupation.now) return
  if (toStop !== tour.index) {
    toStop = tour.index
    const [x, y] = tour.route[toStop]!
    G.villageLife.life.go(p, x, y)
  }
  // The player is measured in pixels, the guide in tiles of 32, so 135 pixels are a little over
  // four tiles.
  const [dx, dy] = [G.player.x - p.x * 32, G.player.y - p.y * 32]
  if (Math.hypot(dx, dy) >= BEHIND) {
    p.dirX = dx
    return
  }
  // An empty path counts as arrival. As `escort` empties it on taking over, the way must be laid
  // above first, or he would announce a place he has not reached.
  if (!p.path.length) return arrive(tour)
  p.moving = true
  // However long the frame, one step is at most 2.1 * 0.05 = 0.105.
  stepAlong(p, PACE * Math.min(dt, 0.05))
  // The next time he is taken over he goes on from here, not from where his day has put him.
  Object.assign(tour, { x: p.x, y: p.y })
}

/** Lets the boy lead, or gives him back to his own day. */
function escort(dt: number): void {
  const tour = G.S.v1179?.tour
  const guide = G.village.people.find(({ id }) => id === GUIDE)
  const leads = tour && !tour.done && tour.route?.[tour.index] && guide && mayLead(guide)
  // The person led before is let go first, also when the village now holds another object for the
  // same id.
  if (led && (!leads || led !== guide)) {
    Object.assign(led, { busy: false, ti: undefined })
    led = null
  }
  if (!leads) return
  if (!led) {
    led = guide
    toStop = -1
    Object.assign(guide, { busy: true, inside: false, x: tour.x, y: tour.y, path: [] })
  }
  lead(guide, tour, dt)
}

function offer(p: Person, otherwise: () => void): void {
  const start = (): void => {
    ;(G.S.v1179 ??= {}).tour = { index: 0, route: ROUTE, x: p.x, y: p.y }
    G.save.write('tour-start')
    G.ui.say(nameOf(p), '跟着我走！你落远了我会等你。夜里先歇下，天亮还能接着走。')
  }
  G.ui.choice('小满：要我带你认认路吗？', [
    ['带我看看酒铺、私塾和木匠院', start],
    [
      '先聊别的',
      () => {
        // Noted before the talk goes on, so the offer does not come back today.
        decline(TOUR)
        otherwise()
      },
    ],
  ])
}

export const installers = [
  installer(
    'release1179',
    (u) => {
      talkTurn('village tour', ({ p }, goOn) => {
        // At step 1 the dragonfly can be handed in, and that goes before the walk.
        const toy = p.id === GUIDE && !G.S.v1179?.tour && G.village.q('dragonfly')
        if (!toy || (!toy.done && toy.step === 1) || declinedToday(TOUR)) return false
        offer(p, goOn)
        return true
      })
      u.extend('village', 'update', (prev) => (dt) => {
        // He is led before the village's own update, which then finds `busy` already set.
        if (G.world.id === 'yunxi') escort(dt)
        prev(dt)
      })
    },
    -1,
  ),
]
