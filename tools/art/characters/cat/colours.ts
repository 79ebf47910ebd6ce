/** The cat's colours. The recolouring looks only at numbers, so each group obeys one rule:
 *  fur is warm and saturated, pale fur is nearly grey, everything else is dark, or saturated without being warm. */
import type { Material } from '../../kit/figure'
import { hex, tones } from '../../kit/palette'

const line = hex('4a2634')
export const FUR: Material = { line, tones: tones('a5502b c46c30 e48f3e f5b45f fdd48c') }
export const PALE: Material = { line, tones: tones('b3a8a8 d4cac6 f4ece2 fffaf1') }
export const SCARF: Material = { line: hex('1f2c4c'), tones: tones('27406c 345a90 4a79b0 79a6d0') }
export const WOOD: Material = { line: hex('33242f'), tones: tones('4f3c44 66504f 8a6c6e') }
export const IRON: Material = { line: hex('25304a'), tones: tones('3f5775 56749a 7c9cc0 a8c6e2') }
export const CAN: Material = { line: hex('1c3844'), tones: tones('2b5763 3a7480 559aa2 86c4c0') }
export const BAMBOO: Material = { line: hex('26372f'), tones: tones('44604a 5a7c58 7ba078') }
export const WATER: Material = { line: hex('4d8fb4'), tones: tones('5fa3c8 86c2e0') }
export const INK = {
  eye: hex('2a1c2c'),
  lid: hex('664c7c'),
  iris: hex('6fcba6'),
  irisDeep: hex('2f7a78'),
  glint: hex('c4ecff'),
  earPink: hex('d596b8'),
  nose: hex('a85a8c'),
  mouth: hex('a08a94'),
}
export const EAR_LINING: Material = { line, tones: [INK.earPink] }
