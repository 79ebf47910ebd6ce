/*
 * Simulates the run over the roofs, with no drawing or saving of its own. step moves the cat,
 * narrows or widens the gap to the pursuer, tests alleys and obstacles and lays out new ones
 * ahead; what happens is reported through the tell callback. setLane and leap only note a wish
 * that later steps carry out. Once over is set the caller has to go on with settle, because step
 * does not look at over and would report the end again.
 */
import { random } from '../../../core/random'
import { ALLEYS, SEGMENT } from '../../../data/outskirts/places/roof'

/** One minute over the roofs, free of any page. Lengths in px, times in s, x grows to the right. */
export const LANES = [145.6, 235.2] as const
export const RUN_DUR = 60
export const GAPMAX = 160
/** Beyond this everything moves back by one segment. */
export const WRAP_X = 2112
const CAUGHT = 16
const POINTS = { chime: 10, gold: 30 }
/**
 * The arc is above 9 px from about 0.06 s to 0.46 s of the 0.52 s, and only then does it clear a
 * lamp.
 */
const JUMP = { time: 0.52, height: 26, clears: 9 }
/** A jump pressed this shortly before the landing counts at the landing. */
const KEEP = 0.12

export type Lane = 0 | 1
export interface Obstacle {
  k: 'lamp' | 'chim' | 'bird' | 'chime'
  lane: Lane
  x: number
  /** Its own clock. */
  ph: number
  gold: boolean
  /**
   * Set once it is taken or hit, so it counts one time though it stays in the list until 380 px
   * behind.
   */
  done?: boolean
}
/** How near the cat's foot touches each. */
const TOUCH = { chime: 18, lamp: 10, chim: 14, bird: 14 } as const
export type Happening =
  'lane' | 'jump' | 'land' | 'alley' | 'hit' | 'chime' | 'birds' | 'wrap' | 'win' | 'lose'

export class Chase {
  t = 0
  /** From the pursuer to the cat. */
  gap = 130
  lane: Lane
  ly: number
  /**
   * Heads for the same lane as ly, but at a rate of 5 instead of 14, so it arrives later.
   */
  tly: number
  jump = false
  jt = 0
  jh = 0
  private wish = 0
  stun = 0
  obs: Obstacle[] = []
  nextX: number
  /**
   * The last obstacle that is no chime; distances between obstacles are measured from it.
   */
  lastBlock?: { x: number; lane: Lane }
  pendLane: Lane = 0
  hits = 0
  chimes = 0
  score = 0
  over?: 'win' | 'lose' | 'quit'
  overT = 0
  v = 0
  /**
   * The alley column last stumbled into, not a distance. It starts at a column that cannot occur.
   */
  lastGap = -99
  private said = false

  constructor(
    public x: number,
    y: number,
    private readonly tell: (what: Happening, at?: Obstacle) => void,
  ) {
    this.lane = y < 192 ? 0 : 1
    this.ly = y
    this.tly = LANES[this.lane]
    this.nextX = x + 460
  }

  setLane(lane: Lane): void {
    if (lane === this.lane) return
    this.lane = lane
    this.tell('lane')
  }
  leap(): void {
    this.wish = KEEP
  }

  step(dt: number): void {
    this.t += dt
    const base = 150 + 2.2 * this.t
    this.v = base
    if (this.stun > 0) {
      this.stun -= dt
      this.v = 0.7 * base
    }
    // After the first 1.2 s the gap shrinks slowly by itself, and by all the speed lost in a
    // stumble. At 20 s that is 1.7 px a second, but 59.9 while stunned.
    if (this.t > 1.2) this.gap -= (1 + 0.035 * this.t + base - this.v) * dt
    this.gap = Math.min(GAPMAX, this.gap)
    this.x += this.v * dt
    // The cap at 1 keeps a long frame from overshooting the lane.
    this.ly += (LANES[this.lane] - this.ly) * Math.min(1, 14 * dt)
    this.tly += (LANES[this.lane] - this.tly) * Math.min(1, 5 * dt)
    this.fly(dt)
    this.cross()
    for (const o of this.obs) this.meet(o, dt)
    this.obs = this.obs.filter((o) => o.x > this.x - 380)
    while (this.nextX < this.x + 760) this.spawn()
    if (this.x > WRAP_X) this.wrap()
    // Tested before the time, so being caught in the very last step is a loss.
    if (this.gap <= CAUGHT) this.finish('lose')
    else if (this.t >= RUN_DUR) this.finish('win')
  }
  private finish(how: 'win' | 'lose'): void {
    this.over = how
    this.tell(how)
  }
  /** After the end the winner runs out, and the loser is caught up with. */
  settle(dt: number): void {
    this.overT += dt
    this.jump = false
    this.jh = 0
    this.v = this.over === 'win' ? Math.max(0, this.v - 300 * dt) : 0
    this.x += this.v * dt
    if (this.over === 'lose') this.gap = Math.max(0, this.gap - 120 * dt)
  }

  private fly(dt: number): void {
    // A wish made in the air waits here and counts down; if some is left after the landing, the
    // next step jumps again.
    if (this.wish > 0 && !this.jump) {
      this.wish = 0
      this.jump = true
      this.jt = 0
      this.tell('jump')
    }
    this.wish -= dt
    if (!this.jump) return
    this.jt += dt
    this.jh = JUMP.height * Math.sin((Math.PI * this.jt) / JUMP.time)
    if (this.jt < JUMP.time) return
    this.jump = false
    this.jh = 0
    this.tell('land')
  }
  private stumble(what: 'alley' | 'hit', at?: Obstacle): void {
    this.hits++
    this.gap -= 18
    this.stun = 0.3
    this.tell(what, at)
  }
  private cross(): void {
    const column = Math.floor(this.x / 32)
    if (!ALLEYS.includes(column) || this.jump || column === this.lastGap) return
    this.lastGap = column
    // Puts the cat 6 px past the alley, so it does not fall into the same one again. Column 10
    // leads to x 358.
    this.x = (column + 1) * 32 + 6
    this.stumble('alley')
  }
  private meet(o: Obstacle, dt: number): void {
    o.ph += dt
    if (o.k === 'bird') o.x -= 20 * dt
    if (o.done) return
    const ahead = o.x - this.x
    if (o.k === 'bird' && !this.said && ahead < 420) {
      this.said = true
      this.tell('birds', o)
    }
    // Goes by the drawn height ly, not by lane. The lanes are 89.6 px apart, so halfway through a
    // change the cat touches neither.
    if (Math.abs(this.ly - LANES[o.lane]) > 24 || Math.abs(ahead) > TOUCH[o.k]) return
    if (o.k === 'chime') {
      o.done = true
      this.gap = Math.min(GAPMAX, this.gap + 8)
      this.chimes++
      this.score += POINTS[o.gold ? 'gold' : 'chime']
      // Only a lamp can be jumped. One that is cleared is not marked done, so landing while still
      // within 10 px of it is a hit.
      this.tell('chime', o)
    } else if (o.k !== 'lamp' || this.jh <= JUMP.clears) {
      o.done = true
      this.stumble('hit', o)
    }
  }

  private wrap(): void {
    this.x -= SEGMENT
    this.nextX -= SEGMENT
    if (this.lastBlock) this.lastBlock.x -= SEGMENT
    for (const o of this.obs) o.x -= SEGMENT
    // Counted in columns, so it moves by SEGMENT / 32 to stay in step with the pixels.
    this.lastGap -= SEGMENT / 32
    this.tell('wrap')
  }
  private spawn(): void {
    // Spacing grows with the speed, from 1 at the start to 1.33 at 60 s. The 150 px then become
    // about 200, and the 240 for a change of lane about 319.
    const wide = 1 + (2.2 * this.t) / 400
    const after = (lane: Lane): number =>
      this.lastBlock!.x + (this.lastBlock!.lane === lane ? 150 : 240) * wide
    let x = this.nextX
    if (this.lastBlock) x = Math.max(x, after(this.pendLane))
    x = clearOfAlleys(x)
    const lane: Lane = random() < 0.5 ? 0 : 1
    const r = random()
    this.pendLane = lane
    if (this.lastBlock && x - this.lastBlock.x < 150 * wide) x = clearOfAlleys(after(lane))
    const put = (k: Obstacle['k'], at: number, l: Lane, gold = false): void =>
      void this.obs.push({ k, lane: l, x: at, gold, ph: 6 * random() })
    // During the first 3 s the birds' share falls to the chimes, which makes 38 of 100 instead of
    // 14.
    const kind = r < 0.34 ? 'lamp' : r < 0.62 ? 'chim' : r < 0.86 && this.t > 3 ? 'bird' : 'chime'
    if (kind === 'chime') {
      // One gold chime or three plain ones: 30 points either way.
      if (random() < 0.18) put('chime', x + 34, lane, true)
      else for (const d of [0, 34, 68]) put('chime', x + d, lane)
      this.nextX = x + 130
      return
    }
    put(kind, x, lane)
    this.lastBlock = { x, lane }
    if (random() < 0.4) put('chime', x + 8, lane ? 0 : 1, random() < 0.12)
    this.nextX = x + 110
  }
}
function clearOfAlleys(x: number): number {
  // Shifts x by whole columns until it is clear of every alley. With one at column 10, x 256 moves
  // on to 448, column 14.
  for (let n = 0; n < 40 && ALLEYS.some((a) => x / 32 > a - 3.4 && x / 32 < a + 3.6); n++) x += 32
  return x
}
