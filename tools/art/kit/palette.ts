/** Colour ramps, dark to light. Shadows lean to blue-violet, lights to warm yellow. One shared set keeps all art in one family. */
export type RGB = readonly [number, number, number]
export const hex = (s: string): RGB => [
  parseInt(s.slice(0, 2), 16),
  parseInt(s.slice(2, 4), 16),
  parseInt(s.slice(4, 6), 16),
]
/** A ramp from its colours, dark to light: `tones('5c2e2e 8a4230 b5602f')`. */
export const tones = (s: string): RGB[] => s.split(' ').map(hex)
const ramp = tones
export const mix = (a: RGB, b: RGB, t: number): RGB =>
  [0, 1, 2].map((i) => Math.round(a[i]! + (b[i]! - a[i]!) * t)) as unknown as RGB

/** Sprite ramps: 6-7 clearly separated steps. */
export const RAMPS = {
  grass: ramp('2f4a3c 41663f 5a8446 7aa04f 9cba5e bdd077 dce79b'),
  leaf: ramp('1f3a3a 2a4f40 3a6b44 54874a 78a552 a0c163 cbdc86'),
  osm: ramp('1c3438 25483f 32603f 487a44 66964c 8db15a b9cf7c'),
  tea: ramp('203c38 2b5541 3c7046 568b4b 7aa855 a6c468 cfdd8a'),
  pine: ramp('1a2f38 24453f 335e46 4b7a4f 6c965a 92b16d'),
  blossom: ramp('8a4c70 ab6682 cb8499 e2a3b0 f1c1c5 fadbd8 fff2ec'),
  autumn: ramp('5c2e2e 8a4230 b5602f d8863a eeb050 f8d67c'),
  wood: ramp('2e2330 4a3237 6b4740 8d6249 ad8058 c9a26e e2c591'),
  dark: ramp('231d2a 362a33 4d3a3b 664d45 826552 9f8066'),
  bark: ramp('29252f 40363a 5b4c45 776453 947f66 b09c80'),
  earth: ramp('4a3638 64493f 80604a 9d7b58 b8986c d1b486 e6d0a6'),
  soil: ramp('3b2f30 4d3d38 634f43 7a6350 927a60 ab9475'),
  stone: ramp('2f3442 474d5b 656b76 868b92 a8abab c8c9c2 e4e3d7'),
  tile: ramp('1f2733 2e3a47 42505c 5b6a73 78878b 9aa6a4 bcc3bb'),
  plaster: ramp('6d6470 938a8c b7ada5 d4cbbb ebe4d2 f8f4e6'),
  water: ramp('23405c 2f5b78 417b92 5f9ca6 88bcb8 b8dacb e4f3e6'),
  bamboo: ramp('23412f 346039 4f8042 74a04e 9dbd62 c6d786'),
  straw: ramp('5a4038 80603f a98650 cba964 e3c882 f3e2ab'),
  orange: ramp('5a2b2e 8a4330 b9622f dd8838 f2ad55 fbcf85 fff0c4'),
  cream: ramp('7d6468 a88e86 cdb7a3 e7d8c0 f6eedc fffdf4'),
  red: ramp('43202d 6e2b33 9c3a38 c4533f de7a55 f0a57a'),
  ink: ramp('171a22 2a2c36 42434c 62616a 86848a'),
  blue: ramp('20304f 2f4a73 466a96 668eb4 90b4cd bfd8e0'),
  rice: ramp('5f6274 8f91a0 bdbdc4 dfdcd8 f5f2e8 fffefa'),
  iron: ramp('262c3c 414b60 64728a 8e9dae bccad0 eaf2ee'),
  sprout: ramp('24503f 3a7645 62a04c 96c45a c8e07f eef7bd'),
  berry: ramp('4d1b34 86233f bd3344 e25450 f58a72 fdc8a6'),
  gold: ramp('7a4c2a ae762c dba536 f3ca4c fae484 fff6c8'),
  plum: ramp('3a2444 5e3763 875082 b0729d d39fbb f0d0d8'),
  skin: ramp('7a4440 a8624f cf8b6a e9b18a f7d0ab ffe7cb'),
} satisfies Record<string, RGB[]>
export type RampName = keyof typeof RAMPS

/** Stretch a few key colours to n close steps: the ground uses fine ramps so that its texture stays quiet. */
export function fine(keys: string, n: number): RGB[] {
  const k = ramp(keys)
  return Array.from({ length: n }, (_, i) => {
    const t = (i / (n - 1)) * (k.length - 1),
      a = Math.min(k.length - 2, Math.floor(t))
    return mix(k[a]!, k[a + 1]!, t - a)
  })
}
