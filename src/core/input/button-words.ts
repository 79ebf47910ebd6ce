import { G } from '../../game'

/** The two buttons as the player finds them: keys have none of their names. */
export const actWord = (): string => (G.input.touch ? '「互动」' : '「互动」（E 键）')
export const pounceWord = (): string => (G.input.touch ? '「扑」' : '「扑」（K 键）')
