import type { Box, Point, PoseSheet, SpriteDef } from '../types'

type Look = Pick<SpriteDef, 'flat' | 'frames' | 'light' | 'sink' | 'unmirrored' | 'shaded'> & {
  /** A roof or crown, drawn over whoever stands behind and fading for the cat. */
  top?: true
  /** Column of the foot point, where it isn't the middle. */
  footX?: number
}
/** Size, row of the foot point, and what touches the ground: half its width and its depth, or a whole box. */
export type Row = readonly [
  w: number,
  h: number,
  footY: number,
  base?: readonly [halfWidth: number, depth: number] | Box | null,
  look?: Look,
]

/** Sprite records whose pictures are named after their keys. `loads` names the map or feature they load with. */
export function sprites<K extends string>(
  folder: string,
  rows: Record<K, Row>,
  { version = '', loads }: { version?: string; loads?: string } = {},
): Record<K, SpriteDef> {
  const out = {} as Record<K, SpriteDef>
  for (const key of Object.keys(rows) as K[]) {
    const [w, h, footY, base, { top, footX = w / 2, ...look } = {}] = rows[key]
    const picture = `assets/${folder}/${key}`
    const sprite: SpriteDef = {
      body: `${picture}.webp${version}`,
      w,
      h,
      foot: [footX, footY],
      fade: !!top,
      ...look,
    }
    if (loads) sprite.loads = loads
    if (top) sprite.top = `${picture}_top.webp${version}`
    if (base) sprite.collide = base.length === 4 ? base : [-base[0], -base[1], base[0], 0]
    out[key] = sprite
  }
  return out
}

/** Sheets of a folder; `rows` tells from top to bottom how many frames each has. */
export const poses =
  (folder: string) =>
  (name: string, fw: number, fh: number, foot: Point, rows: Record<string, number>): PoseSheet => ({
    sheet: `assets/${folder}/${name}.webp`,
    ...{ fw, fh, foot },
    rows: Object.fromEntries(Object.keys(rows).map((row, i) => [row, i])),
    n: Object.values(rows),
  })
