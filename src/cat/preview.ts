/*
 * Works out what the button would do on the target tile, as a label and an ok flag, without doing
 * it. toolPreview judges one item, held or forced, and lets the hooks answer before the built-in
 * hoe, can and seed rules. smartPreview builds on it: it adds fishing and, in lazy mode, tries
 * other tools from the bag through the same toolPreview.
 */
import { join } from '../core/join'
import { clock } from '../core/time/now'
import { installer } from '../core/units'
import { DATA } from '../data'
import { G } from '../game'
import type { Player, PreviewInfo } from './cat.types'

const CLEARING: Record<string, string> = {
  weed: '除草',
  weedbig: '割大荒草',
  stone: '敲碎石头',
  twig: '清理树枝',
  stump: '刨树桩',
}

/** A refusal cut down to what fits over a tile. */
export function shortRefusal(label: string): string {
  // The order decides which short form wins. A long text opening with 「石磨」 becomes 「石磨」挡着, while
  // '这块草地尚未开垦。先选小锄头' matches no special case and is cut at the first stop to its eight leading
  // characters.
  if (label.length <= 9) return label
  if (label.includes('地契')) return '先按地契爪印'
  const named = /^「[^」]*」/.exec(label)
  if (named) return `${named[0]}挡着`
  if (label.includes('水渠')) return '这是水渠'
  if (/道路|河岸|林地/.test(label)) return '这里不能开垦'
  return label.split(/[。，,（(]/, 1)[0]!.slice(0, 10)
}

/** What the button would do, worked out before it is pressed. */
export const previews = (): Partial<Player> => {
  type Answer = Pick<PreviewInfo, 'ok' | 'label'> & Partial<PreviewInfo>

  // Whatever lies on the tile comes before the soil, and a dead crop before tilling, so the label
  // names the first obstacle to go.
  const hoe = (tx: number, ty: number): Answer => {
    const deb = G.world.entAtTile(tx, ty)
    if (deb) return { ok: true, kind: 'clear', deb, label: CLEARING[deb.dtype ?? ''] ?? '清理' }
    const soil = G.farm.soilAt(tx, ty)
    if (soil?.crop?.dead) return { ok: true, kind: 'clear', label: '清掉枯苗' }
    if (G.farm.canTill(tx, ty)) return { ok: true, kind: 'till', label: '开垦' }
    return { ok: false, label: soil ? '已经翻过了' : G.farm.reason(tx, ty) || '有东西挡着' }
  }

  const can = (tx: number, ty: number): Answer | null => {
    if (G.world.isWater(tx, ty) || G.world.actAt(...G.player.sensor())?.act === 'well')
      return { ok: true, kind: 'refill', label: '打水' }
    if (G.world.id !== 'farm') return null
    const soil = G.farm.soilAt(tx, ty)
    if (!soil) return { ok: false, label: '要对着耕地' }
    const full = G.S.water > 0
    // Wet soil still gives ok, so a can in hand may water twice; otherTool filters that case out
    // itself.
    return { ok: full, kind: 'water', label: !full ? '水壶空了' : soil.wet ? '再浇一次' : '浇水' }
  }

  const seed = (tx: number, ty: number): Answer => {
    const soil = G.farm.soilAt(tx, ty)
    return {
      ok: Boolean(soil && !soil.crop),
      kind: 'seed',
      label: !soil ? '先开垦' : soil.crop ? '已经种上了' : '播种',
    }
  }

  /** In lazy mode: the first tool of the bag that has work on the tile. */
  const otherTool = (tx: number, ty: number): PreviewInfo | null => {
    const held = G.inv.sel()?.id
    const rock = G.boulders.rockAt(tx, ty)
    const seeds = G.S.inv.find((s) => s && DATA.items[s.id]?.type === 'seed')?.id
    // On a boulder the spade is tried first, and the hoe only if its t is 'rock'. Seed comes
    // before can, so an empty dry bed is offered for sowing before watering. Empty entries are
    // skipped in the loop, as is the held item, which smartPreview has already judged.
    const tools = [rock && 'iron_spade', (!rock || rock.t === 'rock') && 'hoe', seeds, 'can']
    for (const id of tools) {
      if (!id || id === held || !G.inv.count(id)) continue
      const p = G.player.toolPreview(id)
      const done = p?.kind === 'water' && G.farm.soilAt(tx, ty)?.wet
      if (p?.ok && !['refill', 'fill'].includes(p.kind) && !done) return p
    }
    return null
  }

  return {
    toolPreview: (forced) => {
      const P = G.player
      const item = forced ?? G.inv.sel()?.id
      if (!item || (P.state !== 'move' && P.state !== 'life')) return null
      const [tx, ty] = P.targetTile()
      const hooked = G.hooks.preview(item, tx, ty)
      if (hooked) return hooked
      const def = DATA.items[item]
      const farm = G.world.id === 'farm'
      let answer: Answer | null = null
      if (item === 'can') answer = can(tx, ty)
      else if (farm && item === 'hoe') answer = hoe(tx, ty)
      else if (farm && def?.type === 'seed') answer = seed(tx, ty)
      // The answer is spread last, so its kind replaces the item id. A refusal without a kind
      // keeps the id: a refused hoe has kind 'hoe'.
      return answer && { tx, ty, kind: item, item, ...answer }
    },

    smartPreview: () => {
      const P = G.player
      const p = P.toolPreview()
      // Digging up a bed is held back until fishing and, in lazy mode, the other tools have been
      // ruled out.
      const undo = p?.kind === 'untill'
      if (p?.ok && !undo) return p
      const [tx, ty] = P.targetTile()
      if (G.inv.sel()?.id === 'rod' && P.facingWater())
        return { tx, ty, ok: true, kind: 'fish', label: '抛竿（按住蓄力）', item: 'rod' }
      if (!G.S.settings.lazyMode) return p
      const other = otherTool(tx, ty)
      if (other) return other
      if (undo) return p
      // where the tool is chosen for the player, a refusal only shows right after the try
      return p && clock.tick() < G.wood.badUntil ? { ...p, label: shortRefusal(p.label) } : null
    },
  }
}

export const installers = [installer('player', () => void join('player', previews()))]
