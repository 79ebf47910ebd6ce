/*
 * Has the farm's ground and meadow baked and puts the results where the loaded pictures were.
 * Loading the farm starts prepare, which nobody waits for; the patches it brings back stay on the
 * one YardGround, where the wrapped buildTufts reads them to leave out tufts on bare earth.
 */
import { guard } from '../../core/guard'
import { loadStep } from '../../core/declare'
import { installer } from '../../core/units'
import { MAPS } from '../../data'
import { G } from '../../game'
import { yardGround } from './bake'
import type { Patch } from './meadow.patches'
import { forgetBlocks } from '../tile-blocks'

const MEADOW = 'assets/maps/farm_meadow.webp'

/**
 * The painted ground and meadow of the yard are worked over once a run, behind the title screen. The results take
 * the place of the painted pictures, so that every later load finds them there.
 */
class YardGround {
  patches: Patch[] = []
  private asked = false

  async prepare(): Promise<void> {
    const { assets, world, farm } = G
    const { ground: key, w, h, types, water } = MAPS.farm!
    const ground = assets.img[key]
    if (this.asked || !ground?.width) return
    // Set before the wait, so that coming back to the farm during a bake doesn't start a second
    // one. A ground without a width returns earlier and leaves the next visit free to try.
    this.asked = true
    const done = await guard("the yard's ground", async () => {
      const baked = await yardGround({
        ground,
        meadow: assets.img[MEADOW] ?? null,
        map: { w, h, types, water },
        owned: farm.plots.at(-1)!.rect,
        things: world.ents.map((e) => ({ x: e.x, y: e.y, s: { w: e.s.w }, rect: e.rect, deco: e.deco })),
      })
      assets.img[key] = baked.ground
      if (baked.meadow) assets.img[MEADOW] = baked.meadow
      this.patches = baked.patches
      // The cat may have left while the bake ran; then the world on show is left alone.
      if (world.id === 'farm') this.show()
    })
    if (!done) this.asked = false // the next visit tries again
  }

  private show(): void {
    const { assets, world, ui } = G
    world.img = assets.img[MAPS.farm!.ground]
    world.meadow = assets.img[MEADOW] ?? null
    // Makes the minimap paint its base anew.
    ui.mmMap = null
    world.rebuild()
  }
}

export const installers = [
  installer('v113', (u) => {
    const yard = new YardGround()
    loadStep(u, '*', "the yard's ground", ({ id }) => {
      if (id === 'farm') void yard.prepare()
      else forgetBlocks()
    })
    u.extend('fx', 'buildTufts', (prev) => (world) => {
      prev(world)
      if (world.id !== 'farm') return
      // An ellipse half as wide again as it is high: a patch with r = 20 reaches 30 pixels
      // sideways and 20 up or down.
      const bare = (x: number, y: number): boolean =>
        yard.patches.some((p) => ((x - p.x) / 1.5) ** 2 + (y - p.y) ** 2 < p.r ** 2)
      G.fx.tufts = G.fx.tufts.filter((t) => !bare(t.x, t.y))
    })
  }),
]
