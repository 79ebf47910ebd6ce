import { beforeLoad, loadStep } from '../../core/declare'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import type { Box, Point } from '../../data/types'
import type { FurnDef } from '../../data/build/furniture'
import { G } from '../../game'
import type { Placement, World } from '../../world/world.types'
import { BOWL, bowlSprite } from './bowl.state'
import { cabin, remove, rivals, stands } from './home.state'

/** The cabin's furniture is built anew from the record with every load of the cabin. */

/** Where the cat finds what it can't bump into: on the floor below a picture, along a rug's lower edge. */
const reachBox = ({ id, layer }: FurnDef): Box =>
  layer === 'wall'
    ? [-24, -6, 24, 26]
    : layer === 'rug'
      ? [-30, 14, 30, 34]
      : id === BOWL
        ? [-16, -12, 16, 4]
        : [-14, -10, 14, 6]

/** The sprite of a piece, at this time of the year. */
export const spriteOf = ({ id, variants }: FurnDef): string =>
  variants ? `${id}_${variants.at(G.S.season % 4)}` : id === BOWL ? bowlSprite() : id

export function put(
  world: World,
  row: FurnDef,
  sprite: string,
  [x, y]: Point,
  own: Placement = { act: row.act ?? 'furn181' },
): void {
  const e = world.addObj(sprite, x, y, { furn: row.id, ...own })
  if (!e) return
  if (e.s.frames) Object.assign(e, { anim: true, fps: 4 })
  if (e.rect) return
  const [x0, y0, x1, y1] = reachBox(row)
  Object.assign(e, { rect: [x + x0, y + y0, x + x1, y + y1], nb: true })
}

function furnish(world: World): void {
  for (const row of DATA.v119.furn) {
    if (row.yard || !row.slot || !stands(row)) continue
    if (row.replaces) {
      if (rivals(row)[0] !== row) continue
      world.ents = world.ents.filter((e) => e.t !== row.replaces)
    }
    if (row.pieces) {
      for (const [suffix, at] of row.pieces) put(world, row, `${row.id}_${suffix}`, at)
      continue
    }
    const own = cabin().pos181[row.id]
    const at: Point = Number.isFinite(own?.x) && Number.isFinite(own?.y) ? [own!.x, own!.y] : row.slot
    put(world, row, spriteOf(row), at)
  }
  world.rebuild()
}

/** Older games could own two rugs or beds at once, of which one lay unseen under the other. */
function returnHidden(): void {
  const names: string[] = []
  for (const group of ['rug', 'cat_bed'] as const)
    for (const { id, name } of rivals({ replaces: group }).slice(1)) {
      remove(id)
      G.inv.hold182(id, 1, true)
      names.push(name)
    }
  if (!names.length) return
  setTimeout(() => {
    G.ui.toast(`屋里换下来的「${names.join('、')}」收回行囊了，用不上的可以回收或卖给阿福。`, 3.4)
    G.ui.hotbar()
    G.save.write('furn-fix')
  }, 600)
}

/** After a change: the cabin anew, with the cat where it was. */
export function refurnish(): void {
  const { x, y, dir } = G.player
  G.world.load('house')
  G.player.place(x, y, dir)
  G.camera.snap()
}

export const installers = [
  installer('v119_home', (u) => {
    beforeLoad(u, '*', 'hidden furniture', returnHidden)
    loadStep(u, 'house', 'furniture', furnish)
  }),
]
