/*
 * Chooses the cell of the sheet that shows the cat and draws it with its shadow. `setAnim` names
 * an animation and restarts its clock, `curFrame` turns that clock, or the progress of an action
 * or pounce, into one of the cells from `frames`, and `draw` copies it to the canvas. The state is
 * all in `G.player`, so drawing changes nothing there.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { CAT_SHEET } from '../../data/cat/sheet'
import { G } from '../../game'
import type { Player } from '../cat.types'

const LYING_LOW = new Set(['sit', 'groom', 'sleep', 'stretch', 'fish'])
const NONE: readonly number[] = [0]

/** Which cell shows the cat now, and how it and its shadow are drawn. */
export const sprite = (): Partial<Player> => {
  /** How high a pounce carries the cat: 0 on the ground, 1 at the top. */
  const hop = (): number => {
    const { state, pz } = G.player
    // Half a sine wave: with a `dur` of 0.42 the top comes at 0.21 s.
    return state === 'pounce' && pz ? Math.sin(Math.min(1, pz.t / pz.dur) * Math.PI) : 0
  }
  // Plays the cells once over the duration. Of 4 cells, 60% of the way gives index 2; at the end
  // the index would be 4, so it is held at 3.
  const spread = (cells: readonly number[], { t, dur }: { t: number; dur: number }): number =>
    cells[Math.min(cells.length - 1, Math.floor((t / dur) * cells.length))]!

  return {
    frames: (anim, dir) => {
      const { anims } = CAT_SHEET
      const known = anims[anim]
      const clip = known ?? anims['idle']!
      const own = clip[dir]
      if (own) return own
      // For a missing view, a lying pose takes the side last faced, or the front if the cat faces
      // up. Other clips, and the idle one that stands in for an unknown name, prefer the front.
      const aside = clip[G.player.lastH]
      const found =
        known && LYING_LOW.has(anim)
          ? dir === 'up'
            ? (clip.down ?? aside)
            : (aside ?? clip.right)
          : (clip.down ?? clip.right)
      return found ?? NONE
    },

    setAnim: (anim) => {
      const P = G.player
      // Walking calls this every step; without the early return the clip would stay on its first
      // cell.
      if (P.anim === anim) return
      P.anim = anim
      P.animT = 0
      if (anim === 'walk' || anim === 'run') P.stepT = 0
    },

    curFrame: () => {
      const P = G.player
      const { anim, animT, dir } = P
      const cells = P.frames(anim, dir)
      const at = (frame: number): number => cells[Math.floor(frame) % cells.length]!
      if (P.state === 'action' && P.action) return spread(cells, P.action)
      if (P.state === 'pounce' && P.pz) return spread(cells, P.pz)
      if (anim === 'walk' || anim === 'run') return at(animT * 10)
      // Runs on `lifeT`, which restarts with the pose: six frames in the 6/7 s that grooming
      // lasts.
      if (anim === 'groom') return at(P.lifeT * 7)
      if (anim === 'sleep') return at(animT * 1.5)
      if (anim !== 'idle') return at(animT * 5)
      const blink = CAT_SHEET.extras.idleBlink[dir]
      return blink !== undefined && animT >= 4 && animT % 4 < 0.15 ? blink : at(animT * 3)
    },

    drawShadow: (ctx) => {
      const P = G.player
      const up = hop()
      // The frame before each running footstep counts as airborne and gets a smaller, paler
      // shadow.
      const flying = P.state === 'move' && P.anim === 'run' && Math.floor(P.animT * 10) % 4 === 2
      ctx.fillStyle = flying ? 'rgba(52,64,84,0.18)' : 'rgba(52,64,84,0.28)'
      ctx.beginPath()
      ctx.ellipse(
        Math.round(P.x),
        Math.round(P.y) - 1,
        flying ? 9 : 12 - 3 * up,
        flying ? 3 : 4 - up,
        0,
        0,
        2 * Math.PI,
      )
      ctx.fill()
    },

    draw: (ctx) => {
      const P = G.player
      const { frameW, frameH, foot, frames } = CAT_SHEET
      const picture = G.assets.img[CAT_SHEET.picture]
      if (!picture) return
      let lift = 0
      if (P.state === 'pounce') lift = -Math.round(hop() * 6)
      else if (P.state === 'move' && P.anim === 'walk' && P.dir !== 'down')
        lift = -Math.round(Math.max(0, Math.sin(P.animT * 2 * Math.PI)))
      // what the cat carries belongs to the frame, not to silhouettes and stamps of it
      const inWorld = ctx === G.world.ctxMain
      const [sx, sy] = frames[P.curFrame()]!
      // What this call paints lies under the cat, what the second one paints lies over it.
      if (inWorld) G.load.drawCarry(ctx, P, false)
      ctx.drawImage(
        picture,
        sx,
        sy,
        frameW,
        frameH,
        Math.round(P.x - foot[0]),
        Math.round(P.y - foot[1]) + lift,
        frameW,
        frameH,
      )
      if (inWorld) G.load.drawCarry(ctx, P, true)
    },
  }
}

export const installers = [installer('player', () => void join('player', sprite()))]
