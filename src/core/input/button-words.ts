import { G } from '../../game'

/** What the player holds: words for a thumb, for keys or for a gamepad. */
export const inHand = <T>(thumb: T, keys: T, pad: T): T =>
  G.input.touch
    ? thumb
    : typeof document !== 'undefined' && document.body.classList.contains('by-pad')
      ? pad
      : keys
/** The two buttons as the player finds them: keys have none of their names. */
export const actWord = (): string => inHand('「互动」', '「互动」（E 键）', '「互动」（A 键）')
export const pounceWord = (): string => inHand('「扑」', '「扑」（K 键）', '「扑」（X 键）')
