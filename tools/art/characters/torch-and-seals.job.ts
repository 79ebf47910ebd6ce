/** A torch for the paw, and the seals that tell what ails the cat. */
import { type Icon, drawIcon } from '../kit/icon'
import { job } from '../kit/job'
import type { RampName } from '../kit/palette'
import { pic, stamp, tone } from '../kit/picture'
import { sheet } from '../kit/sheet'

/**
 * One string a frame, its rows parted by slashes. The letters a to d stand for rising tones of
 * orange, given where the flame is stamped. All three have ten rows, so the foot of the flame
 * stays in place while the tip flickers.
 */
const FIRE = [
  '....a/....ab/...aab/..aabba/..abbba/.aabccba/.abcccba/.abcdcba/..abdcba/...abba',
  '...a/....a/...aba/..aabba/.aabbba/.abbccba/.abccdba/.abcddba/..abccba/...abba',
  '.....a/....aa/..a.aba/..aabba/.aabbcba/.abbccba/.abcdcba/.abcddcba/..abccba/...abba',
]
const torch = (frame: number) => {
  const p = pic(16, 24, (q) => {
    // The stick starts at row 12, under the head that is drawn next and covers rows 9 to 13, so no
    // gap can show between them.
    for (let y = 12; y < 23; y++) q.rect(7, y, 2, 1, tone('bark', 3)).put(8, y, tone('bark', 1))
    q.rect(5, 9, 6, 5, tone('wood', 3)).rect(5, 9, 2, 5, tone('wood', 4))
    // The band lies on the head and must come after it.
    q.rect(5, 11, 6, 1, tone('straw', 4))
  })
  // Stamped last, from row 1: ten rows reach down to row 10, so the flame licks over the top of
  // the head and stops just above the band on row 11. A taller frame would cover the band.
  stamp(p, 3, 1, FIRE[frame]!, {
    a: tone('orange', 3),
    b: tone('orange', 4),
    c: tone('orange', 5),
    d: tone('orange', 6),
  })
  return p
}
/** A chipped stamp in the colour of the ailment. */
const seal = (ramp: RampName, s: number, sign: (i: Icon) => unknown) =>
  drawIcon((i) => {
    i.on(ramp, s).poly('3,1 21,1 23,3 23,20 21,23 3,23 1,21 1,3')
    // The chips along the rim are one tone below the face of the seal, so `s` needs a tone beneath
    // it in its ramp.
    i.dot(s - 1, '4,21 5,21 20,3 19,2 21,18')
    // The sign comes last, on top of face and chips.
    sign(i)
  })

/**
 * The frame numbers are indexes into `FIRE`; one without a string there would hand `stamp`
 * undefined.
 */
export default job('torch and seals', () => ({
  'v116/anim/prop_torch.webp': sheet([0, 1, 2].map(torch), 3),
  // fangs over a drop of venom
  'v116/ui/seal_poison.webp': seal('plum', 2, (i) =>
    i
      .on('rice', 4)
      .poly('5,4 19,4 19,7 17,8 16,14 14,8 10,8 8,14 7,8 5,7')
      .on('sprout', 4)
      .poly('12,12 15,17 14,20 10,20 9,17'),
  ),
  // a paw grown too big
  'v116/ui/seal_swell.webp': seal('red', 2, (i) =>
    i
      .on('blossom', 4)
      .blob(12, 15, 6.4, 5)
      .on('blossom', 4)
      .blob(6, 9.6, 2.4, 2.8)
      .on('blossom', 4)
      .blob(12, 7, 2.7, 3.2)
      .on('blossom', 4)
      .blob(18, 9.6, 2.4, 2.8)
      .on('red', 4)
      .blob(12, 15.4, 3, 2.2),
  ),
  // a foot in a bandage
  'v116/ui/seal_sprain.webp': seal('orange', 2, (i) =>
    i
      .on('cream', 4)
      .poly('8,3 14,3 14,12 20,15 20,20 7,20 7,12')
      .on('red', 3)
      .line('8,6 13,9', 3)
      .line('8,10 13,13', 3)
      .line('9,15 13,18', 3),
  ),
}))
