/*
 * Runs the gardener's day as a set of modes: he goes from bed to bed and waters, sometimes looks
 * round, sleeps in his chair at noon, and comes after a cat he is sure of. Each `step` first moves
 * him by his mode, then weighs his suspicion, and last pulls his touch area along. The sight, the
 * doubt and the walking come from `Watcher`; catching the cat is handed to `eject`.
 */
import type { Ctx } from '../../../core/core.types'
import { random } from '../../../core/random'
import { CHAIR, ROUND, WATERING } from '../../../data/outskirts/places/garden'
import type { Point } from '../../../data/types'
import { G } from '../../../game'
import { pool, type Sheet, sheetDraw } from '../../../world/spaces/sheet'
import type { Entity, Standing } from '../../../world/world.types'
import { hourNow } from '../../outskirts'
import { eject } from './eject'
import { ALL_ROUND, type Sight, Watcher } from './watcher'
import { drawDoubt } from './watcher.draw'

const T = 32
const WALKS: Sheet = { picture: 'assets/v190/chars/N05_walk.webp', w: 40, h: 56 }
const WORKS: Sheet = { picture: 'assets/v190/chars/N05_act.webp', w: 96, h: 72 }
const SEARCH: Sight = { range: 6, half: ALL_ROUND }
/**
 * Rows of the work sheet. A mode that is missing here is drawn from the walking sheet.
 */
const WORK: Partial<Record<Mode, number>> = { nap: 0, water: 1, look: 2 }
/**
 * Left and right share a row; `draw` mirrors it for left.
 */
const ROW = { down: 0, left: 1, right: 1, up: 2 }
type Mode = 'walk' | 'water' | 'look' | 'come' | 'tonap' | 'nap'

/**
 * From half past six, up to but not including six in the evening.
 */
export const atWork = (): boolean => hourNow() >= 6.5 && hourNow() < 18
const noon = (): boolean => hourNow() >= 12 && hourNow() < 14

export class Gardener extends Watcher implements Standing {
  mode: Mode = 'walk'
  private i = 0
  /** To his chair and back he goes round the arbour: straight on he would stick behind it. */
  private via: Point | null = null
  readonly sight: Sight = { range: 4.2, half: 0.85 }
  readonly smell = 1.8
  constructor(touch: Entity) {
    const [x, y] = WATERING[0]!
    super(x * T, y * T, touch, [-16, -40, 16, 4])
    this.follow()
  }
  get awake(): boolean {
    return this.mode !== 'nap'
  }
  get alarm(): boolean {
    return this.mode === 'come'
  }
  get watched(): Sight {
    return this.alarm ? SEARCH : this.sight
  }
  private be(mode: Mode, t = 0): void {
    this.mode = mode
    this.t = t
  }

  step(dt: number): void {
    this.anim += dt
    this.t -= dt
    // Noon interrupts work but not a chase. If he loses the cat at noon he falls to `look`, and
    // the next step sends him to his chair.
    if (noon() && !['nap', 'come', 'tonap'].includes(this.mode)) {
      this.mode = 'tonap'
      this.via = ROUND
    }
    // The detour comes before the mode's own goal, and `act` waits until it is done.
    if (this.via && (this.mode === 'tonap' || this.mode === 'walk')) {
      if (this.goTo(this.via, 46, dt)) this.via = null
    } else this.act(dt)
    if (!this.awake) this.sus = 0
    else if (!this.alarm && this.suspect(dt)) {
      this.be('come')
      // Doubt starts again from nothing, so that he must grow sure anew after losing the cat.
      this.sus = this.lost = 0
      G.audio.sfx('fail')
      this.say('嘿！', 60)
    }
    // Comes after all movement; otherwise talking to him would work where he stood a step ago.
    this.follow()
  }
  private act(dt: number): void {
    switch (this.mode) {
      case 'tonap':
        if (this.goTo(CHAIR, 45, dt)) {
          this.be('nap')
          this.face = 'down'
        }
        return
      case 'nap':
        if (noon()) return
        // `i` is untouched by the nap, so he goes back to the bed he was bound for or was
        // watering.
        this.via = ROUND
        return this.be('walk')
      case 'water':
        if (this.t > 0) return
        this.i = (this.i + 1) % WATERING.length
        // Four times in ten he looks round for 1.8 seconds before walking on. Walking ignores the
        // time.
        return this.be(random() < 0.4 ? 'look' : 'walk', 1.8)
      case 'look':
        if (this.t <= 0) this.be('walk')
        else this.lookRound(1.2)
        return
      case 'come':
        return this.come(dt)
      default:
        if (this.goTo(WATERING[this.i]!, 46, dt)) this.be('water', 3.5)
    }
  }
  private come(dt: number): void {
    this.walkTo(G.player.x, G.player.y, 80, dt)
    // At this distance hiding no longer helps, so he needn't see the cat to catch it.
    if (this.far() < 26) return eject('gardener')
    if (this.sees(SEARCH)) return
    // Time out of sight adds up over the whole chase; once it passes two seconds he gives up and
    // looks round.
    this.lost += dt
    if (this.lost <= 2) return
    this.be('look', 2)
    this.lost = 0
  }

  draw = (ctx: Ctx): void => {
    const { x, y, mode, face, anim } = this
    pool(ctx, x, y, 12, 3.6)
    const work = WORK[mode]
    // Compared with undefined because the nap's row is 0, which a plain truth test would miss.
    if (work === undefined)
      sheetDraw(ctx, WALKS, Math.floor(7 * anim) % 4, ROW[face], x, y + 4, face === 'left')
    else {
      const fps = mode === 'nap' ? 2 : 6
      sheetDraw(ctx, WORKS, Math.floor(fps * anim) % 6, work, x, y + 3, face === 'left')
    }
    if (!this.alarm) drawDoubt(ctx, x, y - 68, this.sus)
  }
}
