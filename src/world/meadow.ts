/*
 * Builds the farm's meadow layer as one canvas the size of the map: a coarse tint scaled up, the
 * painted picture with added tufts over it, then bare patches filled with road earth. The instance
 * keeps that canvas and its patches, so later farm loads just hand the canvas to the world again.
 * The hook on `fx.onLoad` does this before the bake and then drops the tufts lying on patches;
 * where that hook can't be had, `world.load` is extended instead.
 */
import type { Picture } from '../core/core.types'
import { installer } from '../core/units'
import type { MapDef } from '../data/types'
import type { Game } from '../game'
import { Letters } from './letters'
import { paintPatches, type Patch } from './meadow.patches'
import { BLOCK, tintByGround, tintByLetters } from './meadow.tint'
import { addTufts } from './meadow.tufts'
import { free, fromPixels, readPixels, surface } from './surfaces'
import type { World } from './world.types'

const PAINTED = 'assets/maps/farm_meadow.webp'

/** A piece of road from the painted ground, to fill bare patches with. */
function earthOf(ground: Picture, letters: Letters): HTMLCanvasElement | null {
  const { w, h } = letters.map
  const road = (tx: number, ty: number): boolean =>
    [0, 1, 2].every((dy) => [0, 1, 2].every((dx) => letters.tile(tx + dx, ty + dy) === 'D'))
  for (let ty = 2; ty <= h - 5; ty++)
    for (let tx = 2; tx <= w - 5; tx++) {
      if (!road(tx, ty)) continue
      const [cv, ctx] = surface(64, 64)
      // Three by three road tiles make 96 pixels; the piece is their middle 64, leaving 16 on each
      // side so that the road's edges stay out of the pattern.
      ctx.drawImage(ground, tx * 32 + 16, ty * 32 + 16, 64, 64, 0, 0, 64, 64)
      return cv
    }
  return null
}

function tint(ground: Picture | undefined, letters: Letters): HTMLCanvasElement {
  const w = (letters.map.w * 32) / BLOCK
  const h = (letters.map.h * 32) / BLOCK
  try {
    return fromPixels(tintByGround(readPixels(ground!, w, h), w, h, letters), w, h)
  } catch (error) {
    console.warn('tint', error)
    return fromPixels(tintByLetters(w, h, letters), w, h)
  }
}

/** The painted meadow, with its own tufts spread over its empty stretches. */
function tufted(G: Game, painted: Picture, letters: Letters, map: MapDef): Picture {
  try {
    const { width: w, height: h } = painted
    const pixels = readPixels(painted)
    const boxes = G.world.ents.flatMap((e) => (e.rect ? [e.rect] : []))
    // `addTufts` changes `pixels` in place. With no plots, reading the last one's `rect` throws,
    // and the catch gives back the untouched picture.
    addTufts({ pixels, w, h, letters, water: map.water, owned: G.farm.plots.at(-1)!.rect, boxes })
    return fromPixels(pixels, w, h)
  } catch (error) {
    console.warn('tufts', error)
    return painted
  }
}

/** The yard's meadow: made once a run from what stands there at the first load, then only put back. */
export class Meadow {
  patches: Patch[] = []
  private made?: HTMLCanvasElement

  constructor(private readonly G: Game) {}

  build(map: MapDef, painted: Picture): HTMLCanvasElement {
    const ground = this.G.assets.img[map.ground]
    const letters = new Letters(map)
    const [cv, ctx] = surface(map.w * 32, map.h * 32)
    // The tint has one pixel per block of map pixels; smoothing would blur the blocks as they are
    // scaled up.
    ctx.imageSmoothingEnabled = false
    const glass = tint(ground, letters)
    ctx.drawImage(glass, 0, 0, cv.width, cv.height)
    free(glass)
    const grass = tufted(this.G, painted, letters, map)
    ctx.drawImage(grass, 0, 0)
    // After a failure `tufted` returns `painted` itself, which belongs to the assets and is needed
    // again.
    if (grass !== painted) free(grass as HTMLCanvasElement)
    const earth = ground && earthOf(ground, letters)
    this.patches = paintPatches(
      ctx,
      letters,
      this.G.world.ents,
      (earth && ctx.createPattern(earth, 'repeat')) || '#c4a27c',
    )
    return cv
  }

  apply(W: World): void {
    const painted = this.G.assets.img[PAINTED]
    if (W.id !== 'farm' || !painted) return
    // If the build throws, `made` stays unset and the next farm load tries again.
    W.meadow = this.made ??= this.build(W.map!, painted)
  }
}

export const installers = [
  installer(
    'v113',
    (u) => {
      const { G } = u
      const meadow = new Meadow(G)
      const apply = (): void => {
        try {
          meadow.apply(G.world)
        } catch (error) {
          console.warn('terrain', error)
        }
      }
      const withLight = u.extend('fx', 'onLoad', (bake) => (world) => {
        apply()
        bake(world)
        if (world.id !== 'farm') return
        // Patches are half as wide again as they are tall: with r = 20, a point 29 pixels to the
        // side is bare, one 30 pixels to the side is not.
        const bare = (x: number, y: number): boolean =>
          meadow.patches.some((p) => ((x - p.x) / 1.5) ** 2 + (y - p.y) ** 2 < p.r ** 2)
        G.fx!.tufts = G.fx!.tufts?.filter((t) => !bare(t.x, t.y))
      })
      if (!withLight)
        u.extend('world', 'load', (load) => (id) => {
          load(id)
          apply()
        })
    },
    1,
  ),
]
