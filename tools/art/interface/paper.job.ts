/*
 * Three jobs map output paths to the pictures drawn for them. The first two list their files by
 * hand; the third takes its names from the keys of PAINTINGS, so a painting added there gets its
 * own file. No listed picture is drawn until its job runs.
 */
import { job } from '../kit/job'
import { hex } from '../kit/palette'
import { Picture } from '../kit/picture'
import { disc, INK, PAINTINGS, ring, seal, stroke } from './ink'
import { ricePaper, rod, tornSheet, tornStrip } from './paper'

export default [
  job('paper', () => ({
    'ui/paper.png': ricePaper(),
    'ui/ink/paper.webp': new Picture(128, 128).blit(ricePaper(), 0, 0),
    'ui/frame.png': tornSheet(),
    'ui/strip.png': tornStrip(),
    'ui/rod-h.png': rod(false),
    'ui/rod-v.png': rod(true),
  })),
  job('ink', () => ({
    'ui/stroke-ink.png': stroke(INK),
    'ui/stroke-seal.png': stroke(hex('a8322a')),
    'ui/stroke-cat.png': stroke(hex('96481a')),
    'ui/stroke-toast.png': stroke(hex('2b2425'), 0.4),
    'ui/seal.png': seal(),
    'ui/disc.png': disc(),
    'ui/ring.png': ring(),
  })),
  job('ink paintings', () =>
    Object.fromEntries(Object.entries(PAINTINGS).map(([name, paint]) => [`ui/ink_${name}.png`, paint()])),
  ),
]
