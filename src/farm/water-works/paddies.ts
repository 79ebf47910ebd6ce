/*
 * Turns soil into a paddy when a paddy crop is sown, lets the hoe turn it back, and carries its
 * water over one night. Preview and tool both ask emptyPaddy, so the offer and the deed follow the
 * same rule. The flag on the soil is the only mark of a paddy, and drawing reads it too.
 */
import { join } from '../../core/join'
import { clock } from '../../core/time/now'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Soil } from '../../core/saves/state'
import { nightLayer } from '../../core/declare'
import { drawPaddy } from './paddies.draw'

/** The empty paddy ahead that a hoe can turn back into a dry field; a tap that follows a harvest spares it. */
function emptyPaddy(): [tx: number, ty: number] | null {
  if (G.world.id !== 'farm' || G.inv.sel()?.id !== 'hoe' || clock.tick() < G.handFeel.calm) return null
  const [tx, ty] = G.player.targetTile()
  const soil = G.farm.soilAt(tx, ty)
  return soil?.paddy && !soil.crop ? [tx, ty] : null
}

function unPaddy(tx: number, ty: number): boolean {
  const soil = G.farm.soilAt(tx, ty)
  // Checked again because the hoe's action calls this later than the tap, when the soil may have
  // changed.
  if (!soil?.paddy || soil.crop) return false
  delete soil.paddy
  G.world.burst(tx * 32 + 16, ty * 32 + 20, 'dirt', 6)
  return true
}

/** A paddy that got water during the day keeps it one day longer than a dry field. */
const holdsWater = (soil: Soil): boolean =>
  Boolean(soil.paddy && soil.wet && (soil.handWet || soil.canalWet || G.hooks.prevWx === 'rain'))

export const installers = [
  installer('v192_rice', (u) => {
    join('farm', { unPaddy })
    u.extend('farm', 'plant', (prev) => (tx, ty, seed) => {
      const result = prev(tx, ty, seed)
      const soil = result === 'ok' ? G.farm.soilAt(tx, ty) : null
      // Only a successful sowing touches the flag, and a dry crop sown in a former paddy clears
      // it.
      if (soil && DATA.crops[DATA.items[seed]?.crop ?? '']?.paddy) soil.paddy = 1
      else if (soil) delete soil.paddy
      return result
    })
    u.extend('player', 'toolPreview', (prev) => (item) => {
      const plan = prev(item)
      // Offered only where the earlier preview has a plan, and for no named item or the hoe.
      const tile = plan && (!item || item === 'hoe') && emptyPaddy()
      if (!tile) return plan
      return { tx: tile[0], ty: tile[1], ok: true, kind: 'unpaddy', label: '改回旱地', item: 'hoe' }
    })
    u.extend('player', 'useTool', (prev) => () => {
      const tile = emptyPaddy()
      // With a broken hoe or something in the way, the earlier tool handling takes over.
      if (!tile || G.inv.broken('hoe') || G.world.tileHasBlocker(...tile)) return prev()
      G.player.startAction('work', 0.4, () => {
        G.inv.spend(2)
        G.inv.wear('hoe')
        G.farm.unPaddy(...tile)
        G.audio.sfx('hoe')
      })
    })
    nightLayer(u, 'paddies', {
      memo: (): Soil[] => [],
      // Keeps the soil objects themselves, so the morning can wet them in place.
      evening: (flooded) => flooded.push(...Object.values(G.S.farm.soil).filter(holdsWater)),
      morning: (flooded) => {
        // Sets neither handWet nor canalWet, so this carried-over water does not by itself count
        // as new water the next evening.
        for (const soil of flooded) soil.wet = true
      },
    })
    join('yard', { drawPaddy })
    u.extend('yard', 'drawMore', (prev) => (...view) => {
      prev(...view)
      G.yard.drawPaddy(...view)
    })
  }),
]
