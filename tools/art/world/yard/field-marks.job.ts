/** What lies on a bed: tired or rich soil, puddles, cracks, rime, pests, a straw mat. Cells of 32 that the game lays over
 *  a tile; they keep off its rim, where the bed may crumble into grass. */
import { job } from '../../kit/job'
import { clamp, hash, noise, rift, rng } from '../../kit/noise'
import { hex } from '../../kit/palette'
import { Picture, stamp, tone } from '../../kit/picture'
import { INKS } from '../../kit/ground/inks'
import { GRASS } from '../../kit/ground/meadow'
import { PADDY_WATER } from '../../kit/ground/inks'

const T = 32
/** How well a point lies inside the bed: 1 in the middle, 0 at the rim, which is uneven. */
const inner = (x: number, y: number) =>
  clamp(
    (1.02 - Math.hypot(((x - 15.5) / 15) ** 2, ((y - 15.5) / 15) ** 2)) * 2.6 +
      (noise(x, y, 5, 60) - 0.5) * 0.9 -
      0.3,
  )

/** Four variants side by side. */
const variants = (paint: (p: Picture, seed: number) => void, n = 4): Picture => {
  // Each variant is painted in a cell of its own with coordinates from 0 to 31 and then copied
  // into the strip, so paint needs to know nothing of its slot. The second argument it gets is the
  // slot number, which callers use as seed or as frame.
  const out = new Picture(n * T, T)
  for (let i = 0; i < n; i++) {
    const p = new Picture(T, T)
    paint(p, i)
    out.blit(p, i * T, 0)
  }
  return out
}
/** Dried mud: pale plates with dark rifts between, each plate lit along its upper edge. */
function cracks(p: Picture, seed: number, size: number, strong: number) {
  for (let y = 0; y < T; y++)
    for (let x = 0; x < T; x++) {
      // The bed's own fade scales every blend below, so the cracks die out toward the rim; under
      // 0.1 the pixel is left untouched.
      const k = inner(x, y) * strong
      if (k < 0.1) continue
      const d = rift(x, y, size, seed)
      // The order of the cases matters: a pixel in a rift is dark, a plate pixel with a rift right
      // above it is lit, and the rest is plain plate. The root keeps rifts visible longer than
      // plates as the bed fades: at k = 0.25 a rift blends at 0.45, a plate at about 0.1.
      if (d < 0.55) p.blend(x, y, [44, 30, 34], 0.9 * Math.sqrt(k))
      else if (rift(x, y - 1, size, seed) < 0.55) p.blend(x, y, tone('earth', 6), 0.5 * k)
      else p.blend(x, y, tone('earth', 4), 0.42 * k)
    }
}

const poorSoil = () =>
  variants((p, seed) => {
    // dusty crust, broken open
    for (let y = 0; y < T; y++)
      for (let x = 0; x < T; x++) {
        // The weights 0.7 and 0.3 add up to 1, so the thresholds below work on the same scale as
        // one noise. Scaling y by 1.3 makes the coarse patches flatter than they are wide.
        const n = noise(x, y * 1.3, 8, 70 + seed) * 0.7 + noise(x, y, 3, 80 + seed) * 0.3
        if (n > 0.52 && inner(x, y) > 0.2) p.blend(x, y, tone('earth', n > 0.66 ? 4 : 3), 0.34 * inner(x, y))
      }
    const r = rng(95 + seed)
    for (let i = 0; i < 4; i++) {
      // Both corners run from 6 to 24, so a pebble two pixels wide with its shadow ends at 25 at
      // the latest, clear of the rim.
      const x = 6 + Math.floor(r() * 19),
        y = 6 + Math.floor(r() * 19)
      p.put(x, y, tone('stone', 4))
      p.put(x + 1, y, tone('stone', 3))
      p.put(x, y + 1, tone('soil', 0))
      p.put(x + 1, y + 1, tone('soil', 0))
    }
  })

const richSoil = () =>
  variants((p, seed) => {
    // dark crumbs of compost with bits of straw and leaf in them
    for (let y = 0; y < T; y++)
      for (let x = 0; x < T; x++) {
        const n = noise(x, y * 1.3, 7, 170 + seed)
        // The noise decides where clumps lie, the hash knocks single pixels out of them, so that
        // they look like crumbs and not like stains.
        if (n > 0.48 && hash(x, y, 171 + seed) < 0.75) p.blend(x, y, [40, 26, 30], 0.42 * inner(x, y))
      }
    const r = rng(190 + seed)
    for (let i = 0; i < 9; i++) {
      const x = 5 + Math.floor(r() * 20),
        y = 5 + Math.floor(r() * 21),
        c = i < 4 ? tone('straw', 3) : i < 7 ? tone('bamboo', 3) : tone('orange', 2)
      p.put(x, y, c)
      p.put(x + 1, y + (r() < 0.4 ? 1 : 0), c)
      p.blend(x, y + 1, [30, 22, 28], 0.5)
    }
    if (seed === 2) stamp(p, 13, 18, '.aa..a/a..aa.', { a: tone('blossom', 2) }) // an earthworm
  })

/** Two frames: rings run outward from where a drop fell. */
function puddle(seed: number): Picture {
  // Here the second argument is the frame, while the seed of the puddle comes from outside and
  // stays the same for both frames.
  return variants((p, frame) => {
    // Positive means water. The noise takes no frame, so the shore stands still while the rings
    // move. A higher seed makes the puddle rounder: half axes of 12 by 7.5 at seed 0, 10 by 9.5 at
    // seed 2.
    const wet = (x: number, y: number) => {
      const u = (x - 16) / (12 - seed),
        v = (y - 17) / (7.5 + seed)
      return 1 - u * u - v * v + (noise(x, y, 7, 200 + seed) - 0.5) * 0.9
    }
    for (let y = 2; y < T - 2; y++)
      for (let x = 2; x < T - 2; x++) {
        const k = wet(x, y)
        if (k <= 0) {
          // A dry pixel that touches water on one of its four sides becomes the damp outline.
          if (wet(x, y - 1) > 0 || wet(x + 1, y) > 0 || wet(x, y + 1) > 0 || wet(x - 1, y) > 0)
            p.blend(x, y, [34, 28, 36], 0.5)
          continue
        }
        // The two rows below the upper shore take entry 0, as if the bank shaded them. The sky's
        // seed moves by 3 per frame, so seeds 0 to 2 use 210 to 212 in the first frame and 213 to
        // 215 in the second, with none shared.
        const under = wet(x, y - 2) <= 0,
          sky = noise(x * 0.6, y * 2, 6, 210 + seed + frame * 3)
        p.put(x, y, PADDY_WATER[under ? 0 : sky > 0.66 ? 4 : sky > 0.36 ? 3 : 2]!)
        // This overwrites the pixel just put, so it has to follow it: the last row of water before
        // the lower shore gets a bright lip.
        if (wet(x, y + 1) <= 0) p.put(x, y, PADDY_WATER[5]!)
      }
    const cx = 13 + seed * 3,
      r = 2 + frame * 2.4
    // The ring is twice as wide as high, since the water is seen at a slant: half axes of 2.8 by
    // 1.4 in frame 0, about 6.2 by 3.1 in frame 1. Points on or beyond the shore are dropped.
    for (let a = 0; a < 6.28; a += 0.2) {
      const x = Math.round(cx + Math.cos(a) * r * 1.4),
        y = Math.round(17 + Math.sin(a) * r * 0.7)
      if (wet(x, y) > 0.05) p.put(x, y, PADDY_WATER[5]!)
    }
  }, 2)
}

function crackedSoil(seed: number): Picture {
  const p = new Picture(T, T)
  cracks(p, 230 + seed * 7, 8.5, 1)
  return p
}

function rimedSoil(seed: number): Picture {
  const p = new Picture(T, T)
  for (let y = 0; y < T; y++)
    for (let x = 0; x < T; x++) {
      const k = inner(x, y),
        n = noise(x, y * 1.5, 6, 240 + seed) * 0.6 + noise(x, y, 2.2, 250 + seed) * 0.4
      // Where the bed has faded to nothing, or the noise is low, bare soil shows through. Above
      // 0.6 the rime is both whiter and denser.
      if (!k || n < 0.46) continue
      p.blend(x, y, n > 0.6 ? [240, 246, 248] : [196, 214, 228], (n > 0.6 ? 0.75 : 0.45) * k)
    }
  const r = rng(260 + seed)
  for (let i = 0; i < 5; i++) {
    const x = 7 + Math.floor(r() * 18),
      y = 7 + Math.floor(r() * 18)
    stamp(p, x - 1, y - 1, i % 2 ? '.a./aba/.a.' : 'a.a/.b./a.a', { a: [214, 228, 240], b: [255, 255, 255] })
  }
  return p
}

/** Rime for a whole plant: 16 × 20, which the game lays over it at twice the size. */
function frostedPlant(): Picture {
  const p = new Picture(16, 20)
  for (let y = 4; y < 17; y++)
    for (let x = 2; x < 14; x++) {
      const u = (x - 7.5) / 6,
        v = (y - 11) / 6.5
      // Only an ellipse round the middle of the plant is dusted; of its pixels, those with a hash
      // of 0.3 or more stay empty and let the plant show.
      if (u * u + v * v > 1) continue
      const n = hash(x, y, 270)
      if (n < 0.14) p.put(x, y, [255, 255, 255])
      else if (n < 0.3) p.put(x, y, [206, 226, 242], 170)
    }
  return p
}

/** Bugs on the leaves and the holes they have eaten. */
function pests(seed: number): Picture {
  const p = new Picture(T, T),
    beetle = { a: hex('2a2030'), b: hex('b4382c'), c: hex('e8674a'), d: hex('fff0dc') },
    grub = { a: hex('2c4a2c'), b: hex('93c24e'), c: hex('d2ec8a'), d: hex('2a2030') }
  const one = '.aa.a/abcbd/abbba/.aaa.',
    two = '..aa../.abca./abbbba/aaaaaa'
  const spots: [number, number][] = seed
    ? [
        [6, 15],
        [19, 9],
        [17, 21],
      ]
    : [
        [8, 10],
        [20, 15],
        [10, 21],
      ]
  // The middle spot is the grub, the outer two are beetles. Their indices 0 and 2 are both even,
  // so one cell shows a single beetle drawing: two for seed 0, one for seed 1.
  spots.forEach(([x, y], i) => {
    if (i === 1) stamp(p, x, y, '.aaaaa./abcbcba/dabbaba/.aa.aa.', grub)
    else stamp(p, x, y, (i + seed) % 2 ? one : two, beetle)
  })
  const r = rng(280 + seed)
  for (let i = 0; i < 6; i++) {
    const x = 6 + Math.floor(r() * 19),
      y = 8 + Math.floor(r() * 17)
    // A hole starts only on a pixel that is still empty, which is why the bugs are stamped first.
    if (!p.has(x, y)) {
      p.put(x, y, [58, 44, 40])
      p.put(x + 1, y, [84, 62, 46])
    }
  }
  return p
}

/** A mat of rice straw, tied in four rows. */
function strawMat(): Picture {
  const p = new Picture(T, T)
  for (let x = 1; x < T - 1; x++) {
    // Each column has its own ragged ends: it starts at row 2 to 4 and stops before row 28 to 30,
    // so all four ties, the last on rows 26 and 27, cross every column.
    const from = 2 + Math.floor(hash(x, 1, 290) * 3),
      to = T - 2 - Math.floor(hash(x, 2, 290) * 3),
      stem = hash(x >> 1, 3, 290)
    for (let y = from; y < to; y++) {
      const tie = [6, 13, 20, 26].some((row) => y === row || y === row + 1)
      // Columns go in pairs that share one stem value, the even one lighter by 0.9, which reads as
      // a round stalk. With stem 0.5 the pair stands at 3.9 and 3.0 before the noise.
      let s = 2.6 + stem * 1.6 + (x % 2 ? -0.4 : 0.5) + (noise(x * 4, y, 7, 291) - 0.5) * 1.4
      // The straw swells just above a tie and lies in its shadow just below: for the tie on rows 6
      // and 7 that is row 5 and row 8.
      if ([5, 12, 19, 25].includes(y)) s += 0.6
      if ([8, 15, 22, 28].includes(y)) s -= 1.2
      p.put(
        x,
        y,
        tie ? tone('wood', (y % 2 ? 4 : 3) - (x % 4 === 0 ? 1.5 : 0)) : tone('straw', clamp(s, 1, 5)),
      )
    }
  }
  return p.rim(0.5, 0.8)
}

/** Four patches of neglected ground: rank grass, dead stalks and burrs, thinning out on all sides. */
const wildGround = () =>
  variants((p, seed) => {
    const thick = (x: number, y: number) =>
      1 - Math.hypot((x - 16) / 15, (y - 17) / 14) + (noise(x, y, 7, 300 + seed) - 0.5) * 0.5
    for (let y = 0; y < T; y++)
      for (let x = 0; x < T; x++) {
        const k = thick(x, y)
        if (k > 0.16 && noise(x, y, 4, 310 + seed) > 0.34) p.blend(x, y, [58, 76, 46], k > 0.4 ? 0.3 : 0.18)
      }
    // No plant starts above row 5, because a seed head is stamped five rows higher and would
    // otherwise begin outside the cell.
    const r = rng(320 + seed),
      plants = Array.from({ length: 15 }, () => [Math.floor(r() * 25), 5 + Math.floor(r() * 20)] as const)
    // Sorted from top to bottom, so that nearer plants cover those behind. The copy is sorted
    // after all places are drawn; the later draws for ramp, shape and seed head then follow this
    // order.
    for (const [x, y] of [...plants].sort((a, b) => a[1] - b[1])) {
      if (thick(x + 4, y + 4) < 0.2) continue
      const ramp = INKS[r() < 0.3 ? 3 : 0]!,
        ink = (s: number) => ramp[s]!
      stamp(p, x, y, GRASS[Math.floor(r() * GRASS.length)]!, {
        a: ink(1),
        b: ink(2),
        c: ink(4),
        d: ink(7),
        e: ink(10),
      })
      // a seed head here and there
      if (r() < 0.16)
        stamp(p, x + 3, y - 5, '.a/ab/b./.c/.c/.c', { a: tone('straw', 4), b: tone('straw', 3), c: ink(5) })
    }
  })

/**
 * The letters a, b and c stand for seeds 0, 1 and 2. Rime and pests stop at b, and pests has just
 * two sets of spots to choose from.
 */
export default job('field marks', () => ({
  'tiles/v110/g_soil_poor.webp': poorSoil(),
  'tiles/v182/g_soil_rich.webp': richSoil(),
  'v192/wild_ground.webp': wildGround(),
  'v220/straw_mat_flat.webp': strawMat(),
  'v225/frost.webp': frostedPlant(),
  ...Object.fromEntries(
    ['a', 'b', 'c'].flatMap((letter, i) => [
      [`v115/soil/soil_puddle_${letter}.webp`, puddle(i)],
      [`v115/soil/soil_crack_${letter}.webp`, crackedSoil(i)],
      ...(i < 2
        ? [
            [`v115/soil/soil_frost_${letter}.webp`, rimedSoil(i)],
            [`v115/soil/soil_bug_${letter}.webp`, pests(i)],
          ]
        : []),
    ]),
  ),
}))
