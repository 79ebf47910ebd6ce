/*
 * Says what a spade, hoe, gate board or fertiliser would do on a tile, and does it. Each entry of
 * `ITEM_USES` pairs a plan, which changes nothing, with an act; for most tools the kind of the
 * plan picks the stroke from `STROKES`. A stroke starts a player action, and the work is done in
 * its callback. Turning soil back takes two presses, and `firstPress` and `G.handFeel.calm`
 * together tell a wanted pair from fast tapping.
 */
import type { Plan, Use } from '../core/declare'
import { clock } from '../core/time/now'
import { DATA } from '../data'
import { G } from '../game'
import type { Soil } from '../core/saves/state'
import { frozen } from '../world/ice'
import { usedUp } from './water-works/canals'
import { flowText, wellReach } from './water-works/wells'

const yes = (kind: string, label: string): Plan => ({ ok: true, kind, label })
const no = (kind: string, label: string): Plan => ({ ok: false, kind, label })

function spade(tx: number, ty: number): Plan {
  const cell = G.canals.canalAt(tx, ty)
  const { flowBudget } = G.canals
  // Silt comes first, so a silted canal can be cleared whether it is wet or dry.
  if (cell?.silt) return yes('silt', '清淤')
  if (cell?.wet) return no('iron_spade', '渠里有水')
  if (cell) {
    if (frozen()) return no('iron_spade', '溪渠封冻，开春后才通水')
    return no(
      'iron_spade',
      usedUp()
        ? `这段没水：${flowText()}，水只流到这么远`
        : `这段没水：要连到有水的渠或小溪边，或挖到井边 ${wellReach()} 格内`,
    )
  }
  const refusal = G.canals.digReason(tx, ty)
  if (refusal) return no('canal', refusal)
  // Frost doesn't forbid digging; the label only warns that the water has to wait.
  if (frozen()) return yes('canal', '挖渠 · 溪渠封冻，开春化冻后才通水')
  return yes(
    'canal',
    flowBudget > 0
      ? `挖渠 · ${flowText()}`
      : `挖渠 · 贴着小溪挖出渠口，水才进得来（一个渠口供 ${DATA.v110.canal.inlet} 格）`,
  )
}

function fertiliser(id: string, soil: Soil | null): Plan {
  if (!soil) return no(id, '撒在耕地上')
  const { name, fert = 0 } = DATA.items[id]!
  const before = soil.fert ?? DATA.v110.fert.start
  if (before >= 100) return no('fert', '地力已满')
  // Capped as `fertilize` caps it, so the label shows the real result: 95 and a gain of 10 give
  // 100.
  return yes('fert', `施${name} · 地力 ${before} → ${Math.min(100, before + fert)}`)
}

function gateBoard(tx: number, ty: number): Plan {
  const cell = G.canals.canalAt(tx, ty)
  if (!cell) return no('gate', '闸板要装在水渠上')
  if (G.yardLayout.pieceAt(tx, ty)) return no('gate', '桥下装不了闸')
  return cell.gate ? no('gate', '这里已经有闸了') : yes('gate', '装一道木闸')
}

/**
 * Null means that the hoe has no plan here, unlike a refusal, which carries a reason. Ripe crops
 * and things within reach of the player's sensor get null, so the hoe offers no digging there.
 */
function hoe(tx: number, ty: number): Plan | null {
  const cell = G.canals.canalAt(tx, ty)
  if (cell) return cell.gate ? no('fill', '先拆掉闸口') : yes('fill', '填平这段渠')
  const soil = G.farm.soilAt(tx, ty)
  const crop = soil?.crop
  if (!soil || G.inv.sel()?.id !== 'hoe') return null
  if (crop && !crop.dead && crop.stage === 3) return null
  const [x, y] = G.player.sensor()
  if (G.world.actAt(x, y)) return null
  return yes('untill', crop && !crop.dead ? '已种下 · 连按两下可铲掉还原' : '已经翻过了 · 连按两下可还原')
}

function fitGate(tx: number, ty: number): void {
  const cell = G.canals.canalAt(tx, ty)
  // Looked up again because the canal may have changed since the stroke began; the board is taken
  // only if there is still a canal.
  if (!cell) return
  cell.gate = 'open'
  G.inv.takeId('gate_board')
  G.audio.sfx('place')
  G.canals.canalChanged()
  G.ui.toast('木闸装好了。对着闸口互动可以开关。', 2.4)
}

/** Energy goes first: an upgraded tool gives part of it back as it wears. */
const labour = (energy: number, tool: string | null, work: () => unknown) => (): void => {
  G.inv.spend(energy)
  if (tool) G.inv.wear(tool)
  work()
}

/**
 * Keyed by the kind of an allowed plan. A new kind needs an entry here or an act of its own, as
 * `gate` and `fert` have, or the lookup fails.
 */
const STROKES: Record<string, (tx: number, ty: number) => void> = {
  canal: (tx, ty) => {
    // the last boulder took one blow less than there were taps
    if (clock.tick() < G.handFeel.calm) return
    const dig = (): void => G.canals.dig(tx, ty)
    G.player.startAction('work', 0.56, labour(DATA.v110.canal.digEnergy, 'iron_spade', dig))
  },
  silt: (tx, ty) => {
    const clear = (): void => G.canals.clearSilt(tx, ty)
    G.player.startAction('work', 0.5, labour(2, 'iron_spade', clear))
  },
  fill: (tx, ty) => {
    const fill = (): void => G.canals.fill(tx, ty)
    // No tool is named, so filling costs energy but wears nothing.
    G.player.startAction('work', 0.46, labour(2, null, fill))
  },
  untill,
}

/** In the yard only; a plan's kind names the stroke. */
const inYard = (plan: Use['plan'], act: Use['act'] = (tx, ty, { kind }) => STROKES[kind!]!(tx, ty)): Use => ({
  plan: (tx, ty) => (G.world.id === 'farm' ? plan(tx, ty) : null),
  act,
})
const spread = (id: string): Use =>
  inYard(
    (tx, ty) => fertiliser(id, G.farm.soilAt(tx, ty)),
    (tx, ty) => {
      const spread = (): unknown => G.fields.fertilize(tx, ty, id)
      G.player.startAction('water', 0.5, labour(1, null, spread))
    },
  )

export const ITEM_USES: Record<string, Use> = {
  iron_spade: inYard(spade, (tx, ty, { kind }) => {
    // The plan doesn't look at the state of the tool, so a broken spade still shows a label and is
    // turned down only here.
    if (G.inv.broken('iron_spade')) G.ui.toast('铁锹坏了，去秦家铁匠铺修。')
    else STROKES[kind!]!(tx, ty)
  }),
  hoe: inYard(hoe),
  gate_board: inYard(gateBoard, (tx, ty) => G.player.startAction('work', 0.5, () => fitGate(tx, ty))),
  ...Object.fromEntries(
    Object.entries(DATA.items).flatMap(([id, { type }]) => (type === 'fert' ? [[id, spread(id)]] : [])),
  ),
}

// --- turning soil back into grass, on a double press

const DOUBLE_PRESS_MS = 650
const HARVEST_MS = 1000
/** Taps that follow one another so closely go on from the ones before; who pauses longer begins anew. */
const STEADY_MS = 400
/**
 * Tile and time of a press that a second one may complete; null when no pair is open.
 */
let firstPress: { key: string; at: number } | null = null
/** Taps that follow a harvest or a broken boulder, or one another along a row, are no wish to dig. */
export function keepBeds(ms = HARVEST_MS): void {
  firstPress = null
  // The later end wins, so a short calm never cuts a longer one. After a harvest at 5000 the calm
  // lasts to 6000; a tap at 5100 asks for 5500 and changes nothing, but one at 5900 moves the end
  // to 6300.
  G.handFeel.calm = Math.max(G.handFeel.calm, clock.tick() + ms)
}

function untill(tx: number, ty: number): void {
  const key = `${tx},${ty}`
  const now = clock.tick()
  const { x, y } = G.input.move
  const soon = firstPress !== null && now - firstPress.at < DOUBLE_PRESS_MS
  // A press while walking, or a quick one on another tile, counts as working along a row: it drops
  // the open pair and starts a calm of 650 ms.
  if (x || y || (soon && firstPress?.key !== key)) return keepBeds(DOUBLE_PRESS_MS)
  if (now < G.handFeel.calm) return keepBeds(STEADY_MS)
  if (soon) {
    // Cleared at once, so a third press can't count as the second of another pair.
    firstPress = null
    G.player.startAction('work', 0.46, () => restoreGrass(tx, ty))
    if (G.player.action) G.player.action.noRepeat = true
    return
  }
  firstPress = { key, at: now }
  const planted = G.farm.soilAt(tx, ty)?.crop
  G.ui.toast(
    planted ? '这里种下了。要铲掉还原成泥土，连按两下。' : '这块已经翻过了。要还原成泥土，连按两下。',
    1.8,
  )
}

function restoreGrass(tx: number, ty: number): void {
  // Kept in hand before the entry is deleted, since the crop and the mat are still read from it
  // below.
  const soil = G.farm.soilAt(tx, ty)
  if (!soil) return
  delete G.S.farm.soil[`${tx},${ty}`]
  G.yard.landDirty(tx, ty)
  if (soil.crop && !soil.crop.dead) returnSeed(soil.crop.id)
  if (soil.r?.mat) G.inv.hold182('straw_mat', 1, true)
  G.inv.spend(1)
  G.audio.sfx('hoe')
  G.world.burst(tx * 32 + 16, ty * 32 + 20, 'dirt', 5)
  G.canals.canalChanged()
  G.world.rebuild()
  G.ui.hotbar()
  // Written last, so that the save holds the bare ground together with the returned seed and mat.
  G.save.write('untill')
}

function returnSeed(crop: string): void {
  const seed = Object.entries(DATA.items).find(([, item]) => item.type === 'seed' && item.crop === crop)
  // A crop that no seed item names is lost without a message.
  if (!seed) return
  const [id, { name }] = seed
  const left = G.inv.hold182(id, 1, true)
  G.ui.toast(left ? `行囊满了，${name} 先替你收着。` : `收回 ${name} ×1`, 1.6)
}
