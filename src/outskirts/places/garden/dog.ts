/*
 * Runs the garden's dog as a set of modes with a shared timer. Each step first lets night or
 * morning change the mode, then acts it out, and then weighs suspicion, which can end in a bark, a
 * chase and the cat being put out. A tame dog skips all that and keeps near the cat. Walking and
 * seeing come from `Watcher`; noises and the count of friendship come from the garden's shared
 * state.
 */
import type { Ctx } from '../../../core/core.types'
import { random } from '../../../core/random'
import { BED_OF_DOG, PATROL } from '../../../data/outskirts/places/garden'
import { G } from '../../../game'
import { pool, type Sheet, sheetDraw } from '../../../world/spaces/sheet'
import type { Entity, Standing } from '../../../world/world.types'
import { hourNow } from '../../outskirts'
import { note } from '../rewards'
import { eject } from './eject'
import { record, scene } from './scene'
import { ALL_ROUND, type Sight, Watcher } from './watcher'
import { drawDoubt } from './watcher.draw'

const T = 32
const SHEET: Sheet = { picture: 'assets/v190/sp/A04.webp', w: 48, h: 40 }
/**
 * Once chasing, he sees further and to all sides, so slipping behind him no longer helps.
 */
const CHASE: Sight = { range: 8, half: ALL_ROUND }
const FRIEND = 3
/** Row, frames and frames a second. */
const LOOK = {
  sleep: [6, 2, 1.5],
  bark: [4, 4, 10],
  sniff: [3, 4, 6],
  wag: [7, 4, 8],
  eat: [7, 4, 8],
  chase: [5, 4, 12],
}
/**
 * Left and right share a row; `draw` mirrors it for left.
 */
const WALK = { down: 0, left: 1, right: 1, up: 2 }

type Mode = 'patrol' | 'sniff' | 'noise' | 'bark' | 'chase' | 'home' | 'sleep' | 'eat' | 'wag' | 'follow'
export const tame = (): boolean => (record().dog ?? 0) >= FRIEND
/**
 * The span crosses midnight, hence the "or": 23 and 3 are night, 12 is not.
 */
const night = (): boolean => hourNow() >= 20 || hourNow() < 6

export class Dog extends Watcher implements Standing {
  mode: Mode
  /**
   * The next point of the round; he starts on point 0, so it begins at 1.
   */
  private wp = 1
  readonly sight: Sight = { range: 6, half: 0.7 }
  readonly smell = 2.6
  constructor(
    touch: Entity,
    private readonly kennel: Entity | undefined,
  ) {
    const [x, y] = night() ? BED_OF_DOG : PATROL[0]!
    super(x * T, y * T, touch, [-22, -26, 22, 4])
    this.mode = night() ? 'sleep' : 'patrol'
    this.face = 'right'
    this.follow()
  }
  /**
   * Whether he can grow suspicious. On his way to bed or at his bowl he doesn't, and a tame dog
   * doesn't in any mode.
   */
  get awake(): boolean {
    return !['sleep', 'home', 'eat'].includes(this.mode) && !tame()
  }
  get alarm(): boolean {
    return this.mode === 'chase' || this.mode === 'bark'
  }
  get watched(): Sight {
    return this.mode === 'chase' ? CHASE : this.sight
  }
  /**
   * Sets the timer along with the mode, so that no time left from the last one carries over.
   */
  private be(mode: Mode, t = 0): void {
    this.mode = mode
    this.t = t
  }

  step(dt: number): void {
    this.anim += dt
    this.t -= dt
    // A chase is finished first; once it turns into sniffing, the next step sends him home.
    if (night() && this.mode !== 'sleep' && this.mode !== 'chase') this.mode = 'home'
    if (!night() && this.mode === 'sleep') this.mode = 'patrol'
    this.act(dt)
    // Weighed after acting, so it goes by the mode just reached. During an alarm suspicion isn't
    // added, or he would bark again in mid-chase.
    if (!this.awake) this.sus = 0
    else if (!this.alarm && this.suspect(dt)) this.bark()
    this.follow()
  }
  private bark(): void {
    // The bark gives the cat 0.7 seconds before the chase begins.
    this.be('bark', 0.7)
    this.sus = 0
    G.audio.sfx('fail')
    this.say('汪！', 44)
    note('yequ', 'laohuang')
  }
  feed(): void {
    this.be('eat', 2.2)
  }

  private act(dt: number): void {
    const { x, y } = G.player
    // Meals and sleep are settled before tameness is asked about, so a tame dog still finishes
    // eating and goes to bed.
    switch (this.mode) {
      case 'eat':
        if (this.t <= 0) this.be(tame() ? 'wag' : 'patrol')
        return
      case 'home':
        // his own house doesn't keep him from his bed
        if (this.goTo(BED_OF_DOG, 70, dt, this.kennel)) this.be('sleep')
        return
      case 'sleep':
        return
    }
    if (tame()) {
      // He sets off beyond 90 pixels and aims about 41 from the cat, so he stops beside it and
      // doesn't start again at its smallest move.
      if (this.far() > 90) {
        this.mode = 'follow'
        this.walkTo(x - 40, y + 10, 90, dt)
      } else this.mode = 'wag'
      return
    }
    switch (this.mode) {
      case 'bark':
        if (this.t <= 0) this.be('chase', 7)
        return
      case 'chase':
        return this.chase(dt)
      case 'sniff':
        // After a noise he sniffs for 2.5 seconds, so he holds still for the first tenth before
        // looking round.
        if (this.t <= 0) this.be('patrol')
        else if (this.t < 2.4) this.lookRound(1.6)
        return
      case 'noise': {
        const at = scene.noise
        if (!at) this.be('patrol')
        else if (this.walkTo(at.x, at.y + 20, 110, dt)) this.be('sniff', 2.5)
        return
      }
      default:
        return this.patrol(dt)
    }
  }
  private chase(dt: number): void {
    const seen = this.sees(CHASE)
    // Out of sight, he runs to where he last saw the cat, and more slowly.
    const to = seen || !this.last ? G.player : this.last
    const there = this.walkTo(to.x, to.y, seen ? 150 : 120, dt)
    if (this.far() < 22) return eject('dog')
    // Counts unbroken time out of sight; one glimpse sets it back to zero.
    this.lost = seen ? 0 : this.lost + dt
    // He gives up on reaching that place or after 2.4 seconds without a glimpse. The timer of 7
    // seconds ends a chase even in full view.
    if (!seen && (there || this.lost > 2.4)) {
      this.be('sniff', 2.4)
      this.lost = this.sus = 0
      this.say('嗯？', 44)
    } else if (this.t <= 0) this.be('sniff', 2)
  }
  private patrol(dt: number): void {
    if (this.goTo(PATROL[this.wp]!, 62, dt)) {
      this.wp = (this.wp + 1) % PATROL.length
      if (random() < 0.35) this.be('sniff', 1.4)
    }
    // Asked last, so a noise within 12 tiles wins over a sniff begun just above.
    const at = scene.noise
    if (at && Math.hypot(at.x - this.x, at.y - this.y) < 12 * T) this.mode = 'noise'
  }

  draw = (ctx: Ctx): void => {
    const { x, y, mode, face, anim } = this
    pool(ctx, x, y, 15, 4)
    // Modes without a row of their own, such as patrol and home, use the walking rows by
    // direction.
    const look = mode in LOOK ? LOOK[mode as keyof typeof LOOK] : [WALK[face], 6, 9]
    const [row, frames, fps] = look as [number, number, number]
    const toCat = mode === 'bark' || mode === 'wag' || mode === 'eat'
    const left = toCat ? G.player.x < x : face === 'left' && mode !== 'sleep'
    sheetDraw(ctx, SHEET, Math.floor(anim * fps) % frames, row, x, y + 2, left)
    if (mode === 'sleep') {
      ctx.fillStyle = 'rgba(250,246,232,0.85)'
      // The little z climbs in three steps over two seconds, each 2 pixels right and 4 up.
      const up = Math.floor(anim * 1.5) % 3
      for (const [dx, dy, w, h] of [
        [0, 0, 5, 1],
        [3, 1, 1, 1],
        [2, 2, 1, 1],
        [1, 3, 1, 1],
        [0, 4, 5, 1],
      ] as const)
        ctx.fillRect(Math.round(x) + 18 + 2 * up + dx, Math.round(y) - 20 - 4 * up + dy, w, h)
    }
    if (!this.alarm) drawDoubt(ctx, x, y - 46, this.sus)
  }
}
