/*
 * Paints three small shrubs as clusters of overlapping ellipses that crown() fills with leaves.
 * Two of them share one layout, with palette, seed and blossom dots switched by a flag; the third
 * has wider, lower ellipses and its own leaf shapes. The job files the results under tiles/nature.
 */
import { job, spriteOutputs } from '../../kit/job'
import { type Lobe, crown, dots } from '../../kit/foliage'
import { Picture } from '../../kit/picture'

const lobes = (...a: [number, number, number, number][]): Lobe[] =>
  a.map(([x, y, r, z]) => ({ x, y, rx: r, ry: r * 0.82, z }))
function bush(flower: boolean): Picture {
  const p = crown(
    new Picture(52, 44),
    lobes(
      [14, 27, 12, 0],
      [37, 26, 13, 0],
      [25, 17, 14, -3],
      [26, 29, 13, 5],
      [42, 32, 8, 4],
      [10, 33, 7, 4],
    ),
    { ramp: flower ? 'osm' : 'leaf', seed: flower ? 73 : 71, gap: 2.7, mass: 0.5 },
  )
  // Blossom goes on after the crown, so it lies over the leaves.
  if (flower) dots(p, 'blossom', 75, 0.75, '.5./545/.4.')
  return p
}
/** Clipped into a soft loaf: rows of them must read as one hedge with a rhythm. */
function teaBush(): Picture {
  const p = crown(
    new Picture(40, 36),
    [
      { x: 20, y: 19, rx: 18, ry: 13, z: 0 },
      { x: 11, y: 20, rx: 9, ry: 9, z: 3 },
      { x: 28, y: 20, rx: 10, ry: 9, z: 3 },
      { x: 20, y: 16, rx: 11, ry: 8, z: 5 },
    ],
    { ramp: 'tea', seed: 81, gap: 2.4, mass: 0.35, rag: 3.5, leaves: ['+0/.0', '0+/0-', '.+/00', '+0/0-'] },
  )
  return p
}

export default job('bushes', () =>
  spriteOutputs('tiles/nature', { bush: bush(false), bush_flower: bush(true), tea_bush: teaBush() }),
)
