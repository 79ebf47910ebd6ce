/*
 * Turns a press with the item in hand into a deed on the tile ahead. useTool turns the cat, reads
 * the aimed tile, lets G.hooks.useItem answer first and only then picks hoe, can, seed, food or
 * harvest. The handlers check the tile at once and refuse with a toast, while costs and changes
 * sit in the callback given to startAction, so they happen during the swing and not at the press.
 * A separate layer on the head-up display keeps the hotbar in step with S.water.
 */
import type { SoundName } from '../data/sound/names'
import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import type { Player } from './cat.types'
import { FACING } from './steps/walk'

/** What the cat does with the item in hand on the tile ahead. */
const toolUse = (): Partial<Player> => {
  const sfx = (name: SoundName): void => G.audio.sfx(name)
  const refuse = (message: string, seconds: number): void => G.ui.toast(message, seconds)

  /** Energy first: an upgraded tool gives part of what was just spent back. */
  const toil = (energy: number): void => {
    G.inv.spend(energy)
    G.inv.wear('hoe')
  }

  // The longer way to the mouse tile decides, and a tie goes sideways: from tile (10, 10), a mouse
  // on (12, 9) gives dx 2, dy −1 and so right. On the cat's own tile it keeps its facing.
  const faceMouse = (): void => {
    const P = G.player
    const tile = P.mouseTile()
    if (!tile) return
    const dx = tile[0] - Math.floor(P.x / 32)
    const dy = tile[1] - Math.floor((P.y - 4) / 32)
    if (dx && Math.abs(dx) >= Math.abs(dy)) P.dir = P.lastH = dx < 0 ? 'left' : 'right'
    else if (dy) P.dir = dy < 0 ? 'up' : 'down'
  }

  const hoe = (tx: number, ty: number): void => {
    const P = G.player
    if (G.inv.broken('hoe')) {
      refuse(`「${DATA.items[G.inv.realId('hoe')]?.name}」坏了，去秦家铁匠铺修一修。`, 2.2)
      return sfx('fail')
    }
    const debris = G.world.entAtTile(tx, ty)
    if (debris) {
      P.startAction('work', 0.46, () => {
        toil(debris.dtype === 'stone' ? 3 : 2)
        P.clearDebris(debris)
      })
    } else if (G.farm.canTill(tx, ty)) {
      P.startAction('work', 0.4, () => {
        toil(2)
        G.farm.till(tx, ty)
        sfx('hoe')
      })
    } else if (G.farm.soilAt(tx, ty)?.crop?.dead) {
      // No toil here, unlike the swings above: clearing a dead crop asks for neither strength nor
      // wear.
      P.startAction('work', 0.46, () => {
        G.farm.harvest(tx, ty)
        sfx('clear')
      })
    } else refuse(G.farm.reason(tx, ty) || '这里有东西挡着，暂时无法开垦。', 2.8)
  }

  const can = (tx: number, ty: number, well: boolean): void => {
    const P = G.player
    // Comes before the soil and empty checks, so an empty can is able to fill.
    if (well || G.world.isWater(tx, ty)) {
      const fill = (): void => {
        G.S.water = DATA.cfg.canCapacity
        sfx(well ? 'well' : 'splash')
        G.ui.floatText(P.x, P.y - 48, '水壶灌满了')
        G.ui.hud()
      }
      return P.startAction('water', 0.6, fill, undefined, undefined, 'fillCan')
    }
    if (!G.farm.soilAt(tx, ty)) return refuse('对着耕地浇水，或者对着井 / 河打水。', 1.4)
    if (G.S.water <= 0) return refuse('水壶空了，去井边或河边打水吧。', 2.2)
    const pour = (): void => {
      G.inv.spend(2)
      G.S.water = Math.max(0, G.S.water - 1)
      G.farm.water(tx, ty)
      sfx('water')
      G.ui.hud()
    }
    P.startAction('water', 0.5, pour, undefined, undefined, 'waterTile')
  }

  const sow = (seed: string, slot: number, tx: number, ty: number): void => {
    const soil = G.farm.soilAt(tx, ty)
    if (!soil) return refuse('先用小锄头把地翻一翻吧。', 1.4)
    if (soil.crop) return refuse('这块地已经种上了。', 1.2)
    const plant = (): void => {
      // the hand may hold something else by now
      if (G.S.inv[slot]?.id !== seed) return
      // Only 'ok' reaches take, so a seed the ground refuses stays in its slot.
      const answer = G.farm.plant(tx, ty, seed)
      if (answer === 'season') refuse('现在不是这种作物的季节。', 2.2)
      if (answer !== 'ok') return
      G.inv.take(slot)
      sfx('plant')
      G.world.burst(tx * 32 + 16, ty * 32 + 20, 'dirt', 3)
    }
    G.player.startAction('work', 0.32, plant, 0.7)
  }

  return {
    useTool: () => {
      const P = G.player
      // as the preview saw it: the cat may turn to a bed beside it, with the well ahead then
      const well = G.world.actAt(...P.sensor())?.act === 'well'
      faceMouse()
      const item = G.inv.sel()
      const [tx, ty] = P.targetTile()
      if (!item) return P.meow()
      // Features come before the farm-only check below, so an item use they declare works on other
      // maps too.
      if (G.hooks.useItem(item, tx, ty)) return
      const def = DATA.items[item.id]
      const fieldwork = item.id === 'hoe' || def?.type === 'seed' || def?.type === 'placeable'
      if (fieldwork && G.world.id !== 'farm') return P.meow()
      if (item.id === 'rod') return G.fishing.begin()
      if (item.id === 'hoe') return hoe(tx, ty)
      if (item.id === 'can') return can(tx, ty, well)
      if (def?.type === 'seed') return sow(item.id, G.S.sel, tx, ty)
      if (def?.energy) return P.askEat(G.S.sel)
      if (G.farm.soilAt(tx, ty)?.crop?.stage === 3) return P.interact()
      P.meow()
    },

    // Looks one to four tiles ahead, and land in between doesn't matter: facing down from (336,
    // 336) it tests rows 11 to 14 of column 10.
    facingWater: () => {
      const { x, y, dir } = G.player
      const [vx, vy] = FACING[dir]
      return [1, 2, 3, 4].some((d) =>
        G.world.isWater(Math.floor((x + vx * 32 * d) / 32), Math.floor((y - 6 + vy * 32 * d) / 32)),
      )
    },
  }
}

export const installers = [
  installer('player', () => void join('player', toolUse())),
  // the can's level stands in the hotbar, and every use of water redraws only the head-up display
  installer(
    'v113',
    (u) => {
      // No can holds −1, so the first call with a game state draws the hotbar.
      let shown = -1
      u.extend('ui', 'hud', (prev) => () => {
        prev()
        if (!G.S || G.S.water === shown) return
        shown = G.S.water
        G.ui.hotbar()
      })
    },
    6,
  ),
]
