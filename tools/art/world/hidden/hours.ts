/** The same roofs by day, at dusk and by night: only these colours differ. */
import { fine, type RGB, tones } from '../../kit/palette'

export interface Hour {
  /** The far slope has the last sun, the near one lies in the shade: two lanes that the eye never confuses. */
  sunlit: RGB[]
  shaded: RGB[]
  /** Every edge that faces the light, and that to jump from on the near slope. */
  rim: RGB
  cold: RGB
  sky: RGB[]
  /** Where the sun or the moon stands, and its disc. */
  disc: RGB
  stars?: true
  hills: readonly [far: RGB, near: RGB, haze: RGB]
  /** Roofs behind, from far to near: their colour, how much of it, and their lit edge. */
  town: readonly (readonly [shade: RGB, much: number, edge: RGB])[]
  /** Boards of the house fronts below. */
  wood: RGB[]
  /** Lamps and windows burn. */
  lamps: boolean
}
export const HOURS = {
  day: {
    sunlit: fine('46525c 62707a 828e92 a4a99f c4c2ac dedac0 f6f1d8', 14),
    shaded: fine('22303f 33475a 486074 607a8c 7f97a3 a1b3b8 c4cfcd', 14),
    rim: [255, 250, 228],
    cold: [222, 232, 232],
    sky: tones('6fa6cd 82b4d6 96c2de a9cfe4 bddbe8 cfe4e8 dfece6 eef3e4'),
    disc: [255, 252, 228],
    hills: [
      [150, 182, 190],
      [116, 154, 156],
      [216, 230, 226],
    ],
    town: [
      [[184, 202, 206], 0.62, [244, 246, 234]],
      [[128, 156, 168], 0.46, [236, 240, 226]],
      [[74, 102, 124], 0.3, [206, 216, 206]],
    ],
    wood: fine('2a2629 3a3333 4e4440 655850 7c6c5f 94826f', 12),
    lamps: false,
  },
  dusk: {
    sunlit: fine('33284a 50375a 744c62 a06a68 c98e70 eab97e fde0a4', 14),
    shaded: fine('161a34 212946 2e3a58 3f4e6c 55657f 718194 96a3ac', 14),
    rim: [255, 226, 168],
    cold: [206, 216, 226],
    sky: tones('4b4a86 655694 88659a b0769a d68a8c f0a57c fcc482 ffdf9e'),
    disc: [255, 246, 204],
    hills: [
      [158, 108, 144],
      [112, 84, 132],
      [240, 164, 136],
    ],
    town: [
      [[196, 124, 130], 0.74, [252, 200, 150]],
      [[118, 84, 124], 0.62, [250, 182, 132]],
      [[56, 48, 88], 0.46, [238, 156, 118]],
    ],
    wood: fine('17131f 211a29 2d2431 3c3038 4c3c40 5f4b48', 12),
    lamps: true,
  },
  night: {
    sunlit: fine('161c34 212b49 303e62 43557c 5a7096 7a92b0 a6bccc', 14),
    shaded: fine('0d1124 151c34 1f2946 2b395a 3b4c6e 506484 6f859e', 14),
    rim: [186, 206, 232],
    cold: [150, 172, 206],
    sky: tones('0f1532 141c3e 1a254a 212f56 2a3a62 36486f 465a7e 5a6f8e'),
    disc: [244, 246, 226],
    stars: true,
    hills: [
      [44, 56, 92],
      [31, 40, 72],
      [74, 90, 126],
    ],
    town: [
      [[58, 72, 110], 0.78, [120, 142, 182]],
      [[38, 48, 84], 0.7, [104, 124, 168]],
      [[20, 26, 52], 0.6, [84, 104, 148]],
    ],
    wood: fine('100e1a 181424 221c2e 2e2636 3c323e 4c3f46', 12),
    lamps: true,
  },
} satisfies Record<string, Hour>
