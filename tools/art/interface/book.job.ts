/** The illustrated book of the outskirts: five volumes, views of hidden places, and the seal that comes down. */
import { TOWNSPEOPLE } from '../characters/townspeople'
import { drawPerson, FRAMES } from '../characters/person-rig'
import { wildCat } from '../characters/wild-cats.job'
import { drawIcon } from '../kit/icon'
import { job } from '../kit/job'
import { hash } from '../kit/noise'
import { mix, type RampName } from '../kit/palette'
import { Picture, pic, tone } from '../kit/picture'
import { frames } from '../kit/sheet'
import { cellar } from '../world/hidden/cellar'
import { granary, floor } from '../world/hidden/granary'
import { HOURS } from '../world/hidden/hours'
import { hills, segment, sky, town } from '../world/hidden/roof'
import { roofThings } from '../world/hidden/roof-things'
import { camp, lamps } from '../world/mine/camp'
import { faces, textures } from '../world/mine/textures'
import { timber } from '../world/mine/timber'
import { ITEMS } from './items'

/**
 * Turns either kind of drawing into a list ordered from back to front, so callers need not know
 * whether a thing has a separate top. A plain picture is told apart by having no `body`.
 */
const layers = (thing: Picture | { body: Picture; top?: Picture }): Picture[] =>
  'body' in thing ? [thing.body, ...(thing.top ? [thing.top] : [])] : [thing]
const put = (p: Picture, thing: Parameters<typeof layers>[0], x: number, y: number): void => {
  for (const layer of layers(thing)) p.blit(layer, x, y)
}

/** A volume bound in cloth, its thread at the right; the emblem lies in a round window. */
function cover(ramp: RampName, emblem: (p: Picture) => void): Picture {
  const [w, h] = [96, 128]
  return pic(w, h, (p) => {
    // pages below and at the left, then the board
    p.rect(4, 6, 88, 119, tone('cream', 2))
    for (let y = 8; y < 124; y += 2) p.rect(3, y, 3, 1, tone('cream', 4))
    // The board covers x 6 to 92 and y 3 to 120, which leaves the pages showing as a strip at the
    // left and as four rows below.
    for (let y = 3; y < 121; y++)
      for (let x = 6; x < 93; x++) {
        // Diagonal threads: (8, 8) satisfies both tests and takes the dark -0.7, because that test
        // comes first; (9, 5) satisfies only the second and gets +0.3.
        const weave = ((x + y) & 3) === 0 ? -0.7 : ((x - y) & 3) === 0 ? 0.3 : 0
        // Light falls from the upper left, from about 3.3 at the first pixel of the board to about
        // 2.1 at the last.
        const light = 3.4 - (x / w) * 0.9 - (y / h) * 0.5
        p.put(x, y, tone(ramp, light + weave + (hash(x, y, 5) - 0.5) * 0.5))
      }
    // Light edges at the top and left, then dark ones at the right and bottom, make the board look
    // raised.
    p.rect(6, 3, 87, 1, tone(ramp, 5)).rect(6, 3, 1, 118, tone(ramp, 5))
    p.rect(92, 3, 1, 118, tone(ramp, 1)).rect(6, 120, 87, 1, tone(ramp, 1))
    // thread
    p.rect(82, 4, 1, 116, tone('rice', 4))
    // Four stitches run from the thread to the board's right edge, each with a dark row beneath it
    // as its shadow.
    for (const y of [14, 45, 77, 108])
      p.rect(82, y, 11, 1, tone('rice', 4)).rect(82, y + 1, 11, 1, tone(ramp, 1))
    // title slip with a small seal
    p.rect(11, 9, 15, 46, tone('cream', 4))
      .rect(11, 9, 15, 1, tone('red', 3))
      .rect(11, 54, 15, 1, tone('red', 3))
    p.rect(15, 43, 7, 7, tone('red', 3)).rect(17, 45, 3, 3, tone('cream', 4))
    // window
    for (let y = 0; y < h; y++)
      for (let x = 0; x < w; x++) {
        // Distance from the window's centre at (48, 86) picks the band: above 28 a dark rim, above
        // 26.5 gold, and inside that paper. A pixel at distance 27 is therefore gold.
        const d = Math.hypot(x + 0.5 - 48, y + 0.5 - 86)
        if (d < 30)
          p.put(
            x,
            y,
            d > 28
              ? tone(ramp, 1)
              : d > 26.5
                ? tone('gold', 3)
                : mix(tone('cream', 4), tone('straw', 4), (y - 60) / 90),
          )
      }
    // The emblem comes last and is not clipped to the window, so each caller must place it to fit
    // or cut it to the circle itself.
    emblem(p)
  })
}

const person = (id: keyof typeof TOWNSPEOPLE): Picture => drawPerson(TOWNSPEOPLE[id], FRAMES[0]!, 'down')
const icon = (id: string): Picture => drawIcon(ITEMS[id]!)

const VIEW = { w: 144, h: 96 }
const view = (paint: (p: Picture) => void): Picture => {
  const p = new Picture(VIEW.w, VIEW.h)
  // The scene is painted before the frame, so it may run to the picture's edges and the border
  // still covers it cleanly.
  paint(p)
  // a frame as on a painted album leaf
  for (let x = 0; x < VIEW.w; x++)
    for (let y = 0; y < VIEW.h; y++) {
      // Distance to the nearest side: 0 and 1 become the cream margin, 2 the thin wooden line.
      const edge = Math.min(x, y, VIEW.w - 1 - x, VIEW.h - 1 - y)
      if (edge < 3) p.put(x, y, edge === 2 ? tone('wood', 1) : tone('cream', 4))
    }
  return p
}
/** Above the town by day, the tiles from `roof` down. */
function above(p: Picture, from: number, roof: number): void {
  // `from` picks which stretch of the panorama shows. The layers go from far to near, and hills
  // and town are placed relative to `roof`, so the skyline keeps its height above the tiles when a
  // view moves them. The sky alone has a fixed height.
  const h = HOURS.day
  p.blit(sky(h), -from, -8).blit(hills(h), -from, roof - 74)
  p.blit(town(h, 0), -from, roof - 74).blit(town(h, 1), -from, roof - 88)
  const tiles = segment(h)
  p.blit(tiles, -60, roof - ROOF_TOP)
}
/**
 * The row of the tile picture that must land on `roof`: with `roof` at 52 the picture is laid at
 * -44, and its row 96 falls on 52.
 */
const ROOF_TOP = 96

const PRESSED = 3
/** The seal over the paper, lower and lower; then its mark. */
const seal = (frame: number): Picture =>
  pic(96, 96, (p) => {
    // How many pixels the stone hangs above its resting place in each frame.
    const up = [19, 10, 0, 0][frame]!
    if (frame === PRESSED) {
      for (let y = 0; y < 58; y++)
        for (let x = 0; x < 58; x++) {
          // Cuts the corners slantwise by adding the distances to the nearest two sides: (0, 3)
          // sums to 3 and is dropped, (1, 3) sums to 4 and stays.
          const corner = Math.min(x, 57 - x) + Math.min(y, 57 - y) < 4
          // Gaps in the print come in two sizes, 2 by 2 patches and single pixels. They are
          // skipped rather than painted, so they stay empty.
          const worn = hash(x >> 1, y >> 1, 9) > 0.93 || hash(x, y, 3) > 0.95
          if (!corner && !worn) p.put(19 + x, 24 + y, tone('red', 2.6))
        }
      const paper = tone('cream', 4)
      // A thin frame in paper colour, four pixels inside the print on every side.
      for (const [x, y, w, h] of [
        [23, 28, 50, 2],
        [23, 76, 50, 2],
        [23, 28, 2, 50],
        [71, 28, 2, 50],
      ] as const)
        p.rect(x, y, w, h, paper)
      // a paw
      const pad = (cx: number, cy: number, rx: number, ry: number): void => {
        // Fills an ellipse by testing pixel centres. It paints paper colour over the red, so the
        // paw reads as the uninked part.
        for (let y = Math.floor(cy - ry); y <= cy + ry; y++)
          for (let x = Math.floor(cx - rx); x <= cx + rx; x++)
            if (((x + 0.5 - cx) / rx) ** 2 + ((y + 0.5 - cy) / ry) ** 2 < 1) p.put(x, y, paper)
      }
      pad(48, 61, 11, 8.5)
      for (const [x, y] of [
        [34.5, 50],
        [43, 42.5],
        [53, 42.5],
        [61.5, 50],
      ] as const)
        pad(x, y, 4.4, 5.6)
      return
    }
    // its shade on the paper, then the stone, and the cat that is carved on it
    for (let x = 22; x < 74; x++)
      for (let y = 0; y < 5; y++) if ((x + y) & 1) p.put(x + up / 3, 84 + y, tone('ink', 1), 90)
    // Stone and cat are both placed from `top`, which goes 33, 42, 52 over the first three frames,
    // so they sink together while the shade keeps its rows.
    const top = 52 - up
    for (let y = 0; y < 30; y++)
      for (let x = 0; x < 46; x++) {
        // Three light rows and one dark row below them form the bevel along the stone's upper
        // edge.
        const edge = y < 3 ? 0.9 : y === 3 ? -1 : 0
        const vein = hash(x >> 2, y >> 1, 8) > 0.85 ? 0.6 : 0
        p.put(25 + x, top + y, y > 24 ? tone('red', 2.4) : tone('glaze', 4.3 - x / 20 + edge - vein))
      }
    const cat = wildCat()
    // The cat's own colours are replaced by stone: its second colour channel serves as brightness,
    // so 0 gives tone 1 and 124 gives tone 3, keeping the modelling in a single ramp.
    for (let y = 0; y < cat.h; y++)
      for (let x = 0; x < cat.w; x++)
        if (cat.has(x, y)) p.put(29 + x, top - 43 + y, tone('glaze', 1 + cat.get(x, y)[1] / 62))
    p.rim(0.5, 0.8)
  })

export default job('book of the outskirts', () => {
  const roof = roofThings()
  const store = granary()
  // Both sets share one lookup; a name present in both would come from `camp`, which is spread
  // last.
  const props = { ...timber(), ...camp() }
  const stone = textures()
  return {
    'v190/ui/U01a.webp': cover('orange', (p) => {
      put(p, icon('jingua'), 24, 74)
      put(p, icon('baiyu'), 47, 66)
      put(p, icon('tanghua'), 48, 88)
      put(p, icon('dried_fish'), 28, 92)
    }),
    'v190/ui/U01b.webp': cover('blue', (p) => {
      put(p, person('N04'), 18, 54)
      put(p, person('N01'), 38, 58)
    }),
    'v190/ui/U01c.webp': cover('pine', (p) => {
      const [cote] = layers(roof['B32']!) as [Picture]
      // Copied pixel by pixel to cut the picture at radius 26, just inside the gold ring that
      // begins at 26.5.
      for (let y = 60; y < 112; y++)
        for (let x = 22; x < 74; x++)
          if (Math.hypot(x + 0.5 - 48, y + 0.5 - 86) < 26 && cote.has(x - 18, y - 62))
            p.put(x, y, cote.get(x - 18, y - 62))
    }),
    'v190/ui/U01d.webp': cover('red', (p) => put(p, wildCat(), 28, 64)),
    'v190/ui/U01e.webp': cover('plum', (p) => {
      const [lantern] = lamps().lantern
      const [pigeon] = layers(roof['A05']!) as [Picture]
      put(p, lantern!, 30, 66)
      put(p, icon('wind_chime'), 50, 62)
      // Takes only the upper left 24 by 24 pixels of the pigeon's picture.
      for (let y = 0; y < 24; y++)
        for (let x = 0; x < 24; x++) if (pigeon.has(x, y)) p.put(46 + x, 84 + y, pigeon.get(x, y))
    }),
    'v190/ui/U02.webp': frames(4, seal),
    'v190/ui/U03a.webp': view((p) => {
      put(p, floor(), 0, 0)
      put(p, store.G22a, -10, -34)
      put(p, store.G22a, 84, -34)
      put(p, store.G14, 108, 0)
      put(p, store.G16, 24, 30)
    }),
    'v190/ui/U03b.webp': view((p) => put(p, cellar(), -28, -6)),
    'v190/ui/U03c.webp': view((p) => {
      above(p, 140, 52)
      put(p, roof['G59']!, 8, -6)
    }),
    'v190/ui/U03d.webp': view((p) => {
      above(p, 330, 56)
      put(p, roof['G60']!, 8, -16)
    }),
    'v190/ui/U03e.webp': view((p) => {
      above(p, 420, 62)
      put(p, roof['B32']!, 42, 6)
    }),
    'v190/ui/U03f.webp': view((p) => {
      put(p, stone['floor3']!, 0, 0)
      const front = faces()
      // The rock face fills rows 22 to 39 from rows 36 to 53 of its source; the wall above takes
      // rows 0 to 21, and the floor painted first shows from row 40 down.
      for (let y = 0; y < 18; y++) for (let x = 0; x < VIEW.w; x++) p.put(x, 22 + y, front.get(x, 36 + y))
      const wall = stone['wall3']!
      for (let y = 0; y < 22; y++) for (let x = 0; x < VIEW.w; x++) p.put(x, y, wall.get(x, y))
      // Subtracting the prop's own height puts its foot at row 56, whatever that height is.
      put(p, props['prop_ok']!, 16, 46 - props['prop_ok']!.h + 10)
      put(p, props['prop_ok']!, 92, 46 - props['prop_ok']!.h + 10)
      put(p, props['crate_full']!, 96, 46)
      const [lantern] = lamps().lantern
      put(p, lantern!, 60, 38)
      for (let y = 0; y < VIEW.h; y++)
        for (let x = 0; x < VIEW.w; x++) {
          // Lamplight in five steps around (72, 54): d = 0.5 rounds down to 0.4 and gives 0.78,
          // while from d = 1 on the floor of 0.28 holds. It is applied after all the props, so
          // they darken with the room, but before `view` adds the frame, which keeps its full
          // colour.
          const d = Math.hypot((x - 72) / 70, (y - 54) / 52)
          p.mul(x, y, Math.max(0.28, 1.12 - (Math.floor(d * 5) / 5) * 0.85))
        }
    }),
  }
})
