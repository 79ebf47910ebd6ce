/*
 * Decides what the single action button does. The cat turns to its aim, then anything probe finds
 * is interacted with, then a deed in hand opens, and only after that do the tools get a turn. The
 * lazyMode setting picks between automatic, which may swap the held item, and explicit, which
 * keeps it and explains what is missing.
 */
import { refuse } from '../core/declare'
import { join } from '../core/join'
import { clock } from '../core/time/now'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import type { Player } from './cat.types'

const TOOLS = ['hoe', 'can', 'iron_spade']

/** The one action button: interact with what stands ahead, else use what is in hand. */
const actionButton = (): Partial<Player> => {
  const cast = (): void => {
    if (clock.tick() >= G.fishing.coolUntil) G.fishing.begin()
  }
  // False means the item could not be taken in hand and nothing was used, so callers can chain it
  // behind a condition and fall through to the next tool.
  const takeUp = (item: string, name: string): boolean => {
    if (!G.inv.hold(item)) return false
    G.ui.toast(`拿起了${name}`, 0.9)
    G.player.useTool()
    return true
  }

  /** The deed in hand unfolds; signed, it leads to the construction book. */
  const unfold = (): boolean => {
    const deed = G.inv.sel()?.id === 'deed' && (G.S.flags['deedSigned'] ? G.deed.catalog : G.deed.sign)
    if (!deed) return false
    G.audio.sfx('open')
    deed()
    return true
  }

  /** The player chooses the tool; the button says what is missing. */
  const explicit = (): void => {
    const P = G.player
    const held = G.inv.sel()?.id
    if (held === 'rod' && P.facingWater()) return cast()
    const plan = P.toolPreview()
    if (plan?.ok) return P.useTool()
    // Food skips the hoe hint so that the press can reach interact, which offers to eat it.
    const food = held && DATA.items[held]?.energy
    if (!food && G.farm.canTill(...P.targetTile()))
      return G.ui.toast('这块草地尚未开垦。先选小锄头，再按互动。', 1.7)
    if (held && (TOOLS.includes(held) || DATA.items[held]?.type === 'furniture')) return P.useTool()
    P.interact()
  }

  /** Lazy mode: the fitting tool comes out of the bag by itself. */
  const automatic = (): void => {
    const P = G.player
    const held = G.inv.sel()?.id
    if (held === 'rod' && P.facingWater()) return cast()
    const plan = P.toolPreview()
    const undo = plan?.kind === 'untill'
    if (plan?.ok && !undo) return P.useTool()

    const [tx, ty] = P.targetTile()
    const soil = G.farm.soilAt(tx, ty)
    const water = G.S.water
    const rock = G.boulders.rockAt(tx, ty)
    // A boulder settles the press here: either a tool is taken up or the refusal says which is
    // needed, and the soil rules below are not reached.
    if (rock) {
      const small = rock.t === 'rock'
      if (takeUp('iron_spade', '铁锹') || (small && takeUp('hoe', '小锄头'))) return
      refuse(small ? '石头挡着。拿锄头或铁锹敲开它。' : '这块大石头太硬，锄头凿不动。要一把铁锹。')
      return
    }
    if (G.world.entAtTile(tx, ty) && takeUp('hoe', '小锄头')) return
    if (G.canals.canalAt(tx, ty)?.silt && takeUp('iron_spade', '铁锹')) return
    if (soil?.crop?.dead && takeUp('hoe', '小锄头')) return
    // Sown beds are watered before anything else is tried on them, but an empty dry bed is sown
    // first if there is seed. One press then sows, the next waters; without seed the later check
    // waters the empty bed.
    const thirsty = soil && !soil.wet && water > 0
    if (thirsty && soil.crop && takeUp('can', '竹水壶')) return
    const source = G.world.isWater(tx, ty) || G.world.actAt(...P.sensor())?.act === 'well'
    if (source && held === 'can' && water < DATA.cfg.canCapacity) return P.useTool()
    if (soil && !soil.crop) {
      const seed = G.S.inv.find((s) => s && DATA.items[s.id]?.type === 'seed')?.id
      if (seed && takeUp(seed, DATA.items[seed]!.name)) return
    }
    if (G.farm.canTill(tx, ty) && takeUp('hoe', '小锄头')) return
    if (thirsty && takeUp('can', '竹水壶')) return
    // pulling up a bed is what the player wants only where no other tool has work
    if (undo) return P.useTool()
    if (held === 'rod') return G.ui.toast('要面朝水面才能抛竿。', 1.4)
    if (held !== 'iron_spade' && P.facingWater() && G.inv.count('rod'))
      return G.ui.toast('想钓鱼？先在快捷栏选中竹钓竿。', 1.8)
    // Off the farm no reason is asked for, and useTool has the last word.
    const reason = G.world.id === 'farm' && G.farm.reason(tx, ty)
    if (reason) return void refuse(reason)
    P.useTool()
  }

  return {
    smart: () => {
      const P = G.player
      // Must come before probe, whose sensor point depends on the way the cat faces.
      P.faceAim()
      if (P.probe()) return P.interact()
      if (unfold()) return
      if (G.S.settings.lazyMode) automatic()
      else explicit()
    },
  }
}

export const installers = [installer('player', () => void join('player', actionButton()))]
