/** The cat's sprite sheet: which clip and facing fills which of the 229 cells. */
import { drawCat } from './rig'
import type { Facing } from '../../kit/space'
import { CLIPS, poseOf } from './poses'
import type { Picture } from '../../kit/picture'

export const COLUMNS = 16
/**
 * Taken from CLIPS, so a misspelt clip name in LAYOUT fails the type check.
 */
type ClipName = keyof typeof CLIPS
const ALL: Facing[] = ['down', 'right', 'left', 'up'],
  SEEN_AT_REST: Facing[] = ['down', 'right', 'left'],
  SIDES: Facing[] = ['right', 'left']
/** In the order of the cells. */
const LAYOUT: readonly (readonly [ClipName, readonly Facing[]])[] = [
  ['fish', ALL],
  ['groom', SEEN_AT_REST],
  ['hop', ALL],
  ['idle', ALL],
  ['run', ALL],
  ['sit', SEEN_AT_REST],
  ['sleep', SIDES],
  ['stretch', SIDES],
  ['walk', ALL],
  ['water', ALL],
  ['work', ALL],
]
interface CatCell {
  clip: ClipName
  facing: Facing
  picture: Picture /** idle with shut eyes */
  /**
   * Left undefined on the other cells, not set to false.
   */
  blink?: boolean
}

export function catCells(): CatCell[] {
  // Cells run clip by clip, then facing by facing, then frame by frame, so lengthening a clip or
  // moving a row shifts the index of the cells after it.
  const cells = LAYOUT.flatMap(([clip, facings]) =>
    facings.flatMap((facing) =>
      Array.from({ length: CLIPS[clip].cells }, (_, i) => ({
        clip,
        facing,
        picture: drawCat(poseOf(CLIPS[clip], i, facing), facing),
      })),
    ),
  )
  // Added last, so the blinks leave the indexes above alone; eyes comes after the spread, or the
  // pose's own value could win.
  const blinks = SEEN_AT_REST.map((facing) => ({
    clip: 'idle' as const,
    facing,
    blink: true,
    picture: drawCat({ ...poseOf(CLIPS.idle, 0, facing), eyes: 'shut' }, facing),
  }))
  return [...cells, ...blinks]
}
