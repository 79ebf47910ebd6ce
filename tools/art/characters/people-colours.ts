/** Cloth, skin and hair of the villagers: plant-dyed colours, each a short ramp from fold to light. */
import type { Material } from '../kit/figure'
import { hex, tones } from '../kit/palette'

/**
 * A material keeps its outline colour apart from its ramp: line is one hex colour, while steps is
 * a single string of colours parted by spaces. Each ramp here has four, and code that tints a
 * pixel moves it up or down such a ramp.
 */
const material = (line: string, steps: string): Material => ({ line: hex(line), tones: tones(steps) })
export const SKIN = {
  fair: material('5c2f38', 'bd7a62 dd9f7e f6cba6 ffe0c0'),
  tanned: material('4c2830', '96583f b87650 dba074 edbd90'),
}
export const HAIR = {
  black: material('1b1824', '241f2e 2f2a3c 453f55 625a72'),
  brown: material('2a1c22', '3a2729 523634 6e4a40 8d6450'),
  grey: material('43424f', '7d7b86 a09ea6 c6c4c6 dedcda'),
  white: material('55505c', '9d98a0 c3bec0 e9e5df f8f5ee'),
}
/**
 * The portrait compares a person's cloth with CLOTH.cotton by identity to pick the collar's
 * lining, so a person has to point at these entries. A second material with the same colours would
 * not count as cotton.
 */
export const CLOTH = {
  indigo: material('1c2540', '2b3c62 3a5482 5076a6 7298c0'),
  hemp: material('4b3a3c', '8d7660 b39a79 d8c39b eaddb9'),
  moss: material('26352f', '40593f 5a784e 7d9a62 a0b97c'),
  jade: material('1f3c3a', '33645a 4a8672 76b096 a3d0b2'),
  rose: material('4d2434', '8e4a5c b56a78 dc98a0 f2bfc0'),
  plum: material('3a2039', '5d3054 7e4570 a5658e c08aa8'),
  madder: material('45202c', '7c2f38 a54340 cd6450 e48a6c'),
  ochre: material('4b2f2a', '91602f b98238 dfa94e f0c672'),
  slate: material('23293a', '3d4860 566480 7686a0 98a8ba'),
  charcoal: material('1d1b27', '2c2a38 3d3b4b 555364 716f80'),
  cotton: material('544c5c', 'a39aa0 c8beba ece3d4 faf4e6'),
  leather: material('33212a', '5a3a34 7b5240 a07050 b98b66'),
}
export const STRAW = material('50382a', 'a37b3f c89e52 e8c673 f6df9b')
export const TIMBER = material('33212a', '61443a 83604a a98360 c8a67c')
export const METAL = material('262b3c', '4c5770 707d94 9cabba ced8da')
export const JADE = material('24433c', '3c7360 5c9c7c 8cc4a0')
/**
 * Single colours without a ramp, used as inks for stamped pixels.
 */
export const FACE = { eye: hex('2b1d2b'), blush: hex('ee9c86'), lip: hex('a34a46') }
