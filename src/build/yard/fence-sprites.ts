import { installer } from '../../core/units'
import { join } from '../../core/join'
import { MANIFEST } from '../../data'
import type { Box } from '../../data/types'
import { SIDES } from '../../farm/water-works/canals'
import { G } from '../../game'
import { surface } from '../../world/ground/surfaces'
import type { Ori } from './layout'

export type FenceKind = 'fence' | 'fence_stone'
/** Of `yardLayout`. */
export interface FenceSprites {
  /** What a fence looks like that goes on to the given sides, and where it blocks. Alone, it lies as `ori` says. */
  fenceSprite: (kind: FenceKind, mask: number, ori: Ori) => FenceLook
}
interface FenceLook {
  name: string
  boxes: readonly Box[]
}

/** The sides on which something goes on: 1 above, 2 right, 4 below, 8 left. */
export const maskOf = (tx: number, ty: number, joins: (tx: number, ty: number) => boolean): number =>
  SIDES.reduce((mask, [dx, dy, bit]) => (joins(tx + dx, ty + dy) ? mask | bit : mask), 0)

const W = 32
const H = 48
interface Arm {
  /** The side it reaches to. */
  bit: number
  /** The part of the picture that it fills, from the straight piece that lies so, with its foot in this row. */
  clip: Box
  of: Ori
  footY: number
  shade: Box
  /** Where it blocks, from the foot point. */
  box: Box
}
const SHADE = 'rgba(34, 44, 84, 0.3)'
/** From back to front. */
const ARMS: readonly Arm[] = [
  { bit: 1, clip: [0, 0, 32, 32], of: 'v', footY: 48, shade: [14, 16, 8, 16], box: [-4, -32, 4, -16] },
  { bit: 4, clip: [0, 16, 32, 32], of: 'v', footY: 48, shade: [14, 32, 8, 16], box: [-4, -16, 4, 0] },
  { bit: 8, clip: [0, 0, 16, 48], of: 'h', footY: 32, shade: [0, 30, 16, 5], box: [-16, -20, 0, -12] },
  { bit: 2, clip: [16, 0, 16, 48], of: 'h', footY: 32, shade: [16, 30, 16, 5], box: [0, -20, 16, -12] },
]
/** Walls fill their tile: nobody squeezes past at a corner. */
const WHOLE: readonly Box[] = [[-15, -31, 15, 1]]

const looks = new Map<string, FenceLook>()

function paint(kind: FenceKind, arms: readonly Arm[], picture: string): void {
  const [cv, ctx] = surface(W, H)
  ctx.imageSmoothingEnabled = false
  G.assets.img[picture] = cv
  const straight = { h: MANIFEST.objects[`${kind}_h`]!, v: MANIFEST.objects[`${kind}_v`]! }
  const draw = (): void => {
    ctx.fillStyle = SHADE
    ctx.beginPath()
    for (const { shade } of arms) ctx.rect(...shade)
    ctx.fill()
    for (const { clip, of, footY } of arms) {
      const { body, foot } = straight[of]
      const from = G.assets.img[body!]
      if (!from) continue
      ctx.save()
      ctx.beginPath()
      ctx.rect(...clip)
      ctx.clip()
      ctx.drawImage(from, W / 2 - foot[0], footY - foot[1])
      ctx.restore()
    }
  }
  const bodies = [straight.h.body!, straight.v.body!]
  if (bodies.every((body) => G.assets.img[body])) draw()
  else void G.assets.load(bodies).then(draw)
}

function fenceSprite(kind: FenceKind, sides: number, ori: Ori): FenceLook {
  const mask = sides || (ori === 'v' ? 5 : 10)
  const name = `connected193_${kind}_${mask}`
  let look = looks.get(name)
  if (!look) {
    const arms = ARMS.filter(({ bit }) => mask & bit)
    const picture = `canvas:${name}`
    MANIFEST.objects[name] = { body: picture, w: W, h: H, foot: [W / 2, H], shaded: true, loads: 'canvas' }
    if (typeof document !== 'undefined') paint(kind, arms, picture)
    look = { name, boxes: kind === 'fence' ? arms.map(({ box }) => box) : WHOLE }
    looks.set(name, look)
  }
  return look
}

export const installers = [installer('v193_build', () => void join('yardLayout', { fenceSprite }))]
