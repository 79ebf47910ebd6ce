import { things } from '../../core/declare'
import { join } from '../../core/join'
import { random } from '../../core/random'
import { installer } from '../../core/units'
import { DATA, MANIFEST } from '../../data'
import { G } from '../../game'
import type { Entity } from '../../world/world.types'
import { type Ore, ORES } from '../floor/floor.types'
import { LADDER_DOWN } from '../life/build'
import { footOf } from './picks'

/** Of `mine`: what digging brings, and where it goes. */
export interface Finds {
  /** Both answer how many went into the bag. */
  gain: (id: string, n: number, x: number, y: number, quiet?: boolean) => number
  gainOre: (id: string, n: number, x: number, y: number) => number
  /** Ore that the cat couldn't take stays on the tile, `left` pieces at least. */
  dropOre: (ore: Ore, grade: number, tx: number, ty: number, left?: number) => void
  /** Shows what ore the fallen roof had buried on a tile that is open again. */
  unearth: (tx: number, ty: number) => void
  openRubble: (heap: Entity) => void
  chestLoot: (kind: string) => [id: string, n: number][]
}

const sfx = (name: 'chest' | 'fail' | 'pickup' | 'success'): void => G.audio.sfx(name)
const nameOf = (id: string): string => DATA.items[id]!.name
const whole = (a: number, b: number): number => a + Math.floor(random() * (b - a + 1))
const tileOf = (e: Entity): number => G.mine.idx(...footOf(e))

function gain(id: string, n: number, x: number, y: number, quiet?: boolean): number {
  // ore that the bag can't take is left lying there; anything else waits for the cat
  const ore = DATA.items[id]!.type === 'ore'
  const got = n - (ore ? G.inv.add(id, n, true) : G.inv.hold182(id, n, true))
  if (got) {
    G.ui.floatText(x, y - 30, `+${got} ${nameOf(id)}`)
    if (!quiet) sfx('pickup')
  }
  if (ore && got < n) G.ui.toast('行囊满了。', 1.4)
  G.ui.hotbar()
  return got
}
function gainOre(id: string, n: number, x: number, y: number): number {
  const k = Math.min(n, G.load.room())
  const got = k ? G.mine.gain(id, k, x, y) : 0
  if (k < n) {
    G.ui.toast(
      G.load.hasBasket()
        ? '背篓装满了，先回歇脚台或洞口把矿寄放了。'
        : `手里抱不下了（随身最多 ${DATA.v117.carry.hand} 块矿）。编个背篓能多背，或先回歇脚台寄放。`,
      3,
    )
    sfx('fail')
  }
  return got
}

/** Notes how much more of a pile, or less, lies there for whoever comes back. */
function leave(pile: Entity, n: number): void {
  const left = (G.mine.st.left ??= {})
  const key = `${tileOf(pile)} ${pile.ore} ${pile.grade}`
  left[key] = (left[key] ?? 0) + n
  if (left[key] <= 0) delete left[key]
}
const lay = (ore: Ore, grade: number, tx: number, ty: number, spill: number): Entity | null =>
  G.world.addObj(`m7_ore_${ore}_${grade}`, (tx + 0.5) * 32, Math.round((ty + 0.92) * 32), {
    ...{ act: 'm7_ore', ore, grade, spill },
  })
function unearth(tx: number, ty: number): void {
  const { mine, world } = G
  const piles = Object.entries(mine.st.left ?? {}).map(([pile, n]) => [pile.split(' '), n] as const)
  const here = piles.filter(([[tile]]) => Number(tile) === mine.idx(tx, ty))
  for (const [[, ore, grade], n] of here) lay(ore as Ore, Number(grade), tx, ty, n)
  if (here.length) world.rebuild()
}
function takePile(e: Entity): void {
  const { mine, world } = G
  const { ore, grade = 0, spill, x, y } = e
  // Two presses in one moment take it once.
  if (!ore || !world.ents.includes(e)) return
  const n = spill ?? whole(1, 2) + grade
  const got = mine.gainOre(DATA.v117.oreItem[ore], n, x, y)
  if (!got) return
  mine.snd('ore')
  mine.Q().seen[ore] = 1
  if (spill) leave(e, -got)
  if (spill && got < n) {
    e.spill = n - got
    return
  }
  world.removeEnt(e)
  if (spill) return
  ;(mine.st.piles ??= []).push(tileOf(e))
  if (got < n) mine.dropOre(ore, grade, ...footOf(e), n - got)
}

function strikeHeap(heap: Entity): void {
  const { mine } = G
  const pick = mine.pickHeld() ?? mine.bestPick()
  if (!pick) return G.ui.toast('一堆碎石。得有把镐才敲得开。', 1.8)
  G.inv.hold(pick)
  mine.strikeAt(...footOf(heap), pick, heap)
}

/** Ore out of a chest or a heap: what the cat can't carry lies beside it. */
function pourOre(id: string, n: number, from: Entity): void {
  const { mine } = G
  const got = mine.gainOre(id, n, from.x, from.y)
  const ore = ORES.find((name) => DATA.v117.oreItem[name] === id)
  if (got < n && ore) mine.dropOre(ore, 0, ...mine.freeNear(...footOf(from)), n - got)
}

/** By depth: the better find in a heap of stones. */
const DEEP_FINDS = ['copper_ore', 'iron_ore', 'silver_ore', 'crystal'] as const
function openRubble(heap: Entity): void {
  const { mine, ui, world } = G
  const { x, y } = heap
  // A swing already under way may find it gone.
  if (!world.ents.includes(heap)) return
  ;(mine.st.rubbles ??= []).push(tileOf(heap))
  world.removeEnt(heap)
  mine.snd('crumble')
  mine.burst(x, y - 6, '#8c847a', 14, true)
  mine.dust(x, y - 4)
  if (heap.hides) {
    mine.st.downOpen = true
    const { down } = mine.gen!
    world.addObj('m7_ladder_down', (down.x + 0.5) * 32, Math.round((down.y + 0.95) * 32), LADDER_DOWN)
    world.rebuild()
    ui.floatText(x, y - 40, '碎石下面露出一架梯子')
    sfx('success')
    // a press too many was for the heap, not for the ladder
    if (G.player.action) G.player.action.noRepeat = true
  } else if (heap.bug) {
    mine.spawnBug(x, y)
    ui.floatText(x, y - 40, '石头底下有东西！')
  } else {
    const draw = random()
    if (draw < 0.62) mine.gain('stone', random() < 0.4 ? 2 : 1, x, y)
    else pourOre(draw < 0.82 ? 'coal' : DEEP_FINDS[mine.segIdx()]!, 1, heap)
  }
}

function pickUpRelic(e: Entity): void {
  const { mine, ui, world } = G
  const id = e.relic
  if (!id || !world.ents.includes(e)) return
  const { album } = mine.Q()
  const first = !album[id]
  ;(mine.st.relics ??= []).push(tileOf(e))
  world.removeEnt(e)
  if (!G.inv.hold182(id)) ui.floatText(e.x, e.y - 30, `+1 ${nameOf(id)}`)
  album[id] = (album[id] ?? 0) + 1
  sfx('success')
  ui.hotbar()
  if (first)
    ui.dialog([
      ['cat', '喵？', `【土里露出半截东西——${nameOf(id)}。${DATA.items[id]!.desc}】`],
      ['', `第一次拾到「${nameOf(id)}」，已记进「猫咪 · 手艺」里的「山中拾遗」。`],
    ])
  else ui.toast(`拾到「${nameOf(id)}」`, 1.6)
  mine.checkAlbum()
}

function someOre(): string {
  const { ores, oreItem } = DATA.v117
  const table = ores[G.mine.segIdx()]!
  return oreItem[G.util.weighted(table)]
}
const LOOT: Record<string, () => [id: string, n: number][]> = {
  shed: () => [
    ['timber', whole(2, 4)],
    ['fiber', whole(2, 3)],
    ['mine_prop', whole(1, 2)],
    ['charcoal', whole(2, 3)],
  ],
  shed2: () => [
    ['lamp_oil', whole(1, 2)],
    ['fire_striker', 1],
    [someOre(), whole(2, 3)],
    ['coal', whole(2, 4)],
  ],
  props: () => [
    ['mine_prop', whole(4, 6)],
    ['timber', whole(1, 2)],
  ],
  remains: () => [
    ['rusty_pick', 1],
    [someOre(), whole(1, 2)],
    ['coin_a', 1],
  ],
}

function openChest(e: Entity): void {
  const { mine, ui } = G
  if (e.open) return ui.toast('已经空了。', 1.2)
  e.open = true
  ;(mine.st.chests ??= []).push(tileOf(e))
  const s = MANIFEST.objects['m7_chest_1']
  if (s && !e.sack) Object.assign(e, { t: 'm7_chest_1', s, sx: e.x - s.foot[0], sy: e.y - s.foot[1] })
  sfx('chest')
  // what the cat can't take lies beside the chest or waits for it: it was found all the same
  const found = mine.chestLoot(e.loot ?? '').map(([id, n]) => {
    if (DATA.items[id]!.type === 'ore') pourOre(id, n, e)
    else G.inv.hold182(id, n)
    return `${nameOf(id)}×${n}`
  })
  ui.toast(`翻出了：${found.join('、')}`, 3)
}

export const installers = [
  installer(
    'v117_dig',
    (u) => {
      join('mine', {
        ...{ gain, gainOre, openRubble, unearth },
        chestLoot: (kind) => LOOT[kind]?.() ?? [[someOre(), whole(1, 3)]],
        dropOre: (ore, grade, tx, ty, left = 1) => {
          const rich = grade >= 2 ? 1 : 0
          const spill = Math.max(left, 1 + rich)
          const pile = lay(ore, rich, tx, ty, spill)
          if (pile) leave(pile, spill)
          G.world.rebuild()
        },
      })
      Object.assign(G.mine.acts, {
        m7_ore: takePile,
        m7_rubble: strikeHeap,
        m7_relic: pickUpRelic,
        m7_chest: openChest,
        m7_sign: () =>
          G.ui.say(
            '',
            '木牌',
            '「前有旧塌，行人慎步。脚下裂缝勿踩，木支护多备几根。」——字是新刻的，刻痕里还没长青苔。',
          ),
        m7_sack: () => {
          const { lines } = DATA.v117.remainsNote
          G.ui.say('cat', '喵……', lines[(G.mine.gen?.notes[0]?.i ?? 0) % lines.length])
        },
      } satisfies typeof G.mine.acts)
      // In the dark a heap, a hat and a lump of coal look alike.
      things(u, {
        m7_ore: { label: ({ ore }) => (ore ? `捡起${nameOf(DATA.v117.oreItem[ore])}` : null), leads: true },
        m7_rubble: {
          label: () => ((G.mine.pickHeld() ?? G.mine.bestPick()) ? '敲开碎石堆' : '碎石堆'),
          leads: true,
        },
        m7_relic: { label: '捡起来看看', leads: true },
        m7_chest: { label: ({ open }) => (open ? '空了' : '打开'), leads: true },
        m7_sign: { label: '看看木牌', leads: true },
        m7_sack: { label: '翻看褡裢', leads: true },
      })
    },
    3,
  ),
]
