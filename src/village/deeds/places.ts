/*
 * Gives the props on the map 'yunxi' their action and decides what happens when the cat uses one.
 * At loading, wakeProps finds the kind of a sprite in KIND_OF and notes it in vx; the shared
 * action 'vx' then takes label and use from PROPS. Places with an action of their own, such as the
 * granary and the tea stove, are declared beside it. Some of these first look whether their keeper
 * is near.
 */
import { loadStep, things } from '../../core/declare'
import { installer } from '../../core/units'
import { VILLAGE } from '../../data/village-name'
import { G } from '../../game'
import type { Entity, World } from '../../world/world.types'
import { feasting } from '../people/about'
import { labour } from './labours'
import { look } from './looks'
import { notices } from './notices'
import { bench, teaCorner } from './rests'

declare module '../../world/world.types' {
  interface Entity {
    /** What a prop of the village is to the cat. */
    vx?: string
  }
}

/** How near a keeper must be to answer at the counter, in pixels. */
const NEAR = 160
const WIDEST = 56

/** Talks to whoever keeps the place, when that is near; also through the wall of the house. */
function keeperTalks(id: string, e: Entity): boolean {
  const keeper = G.village.people.find((p) => p.id === id)
  // People stand in tiles, props in pixels, hence the 32; five tiles away is already too far. The
  // false lets the caller answer in the keeper's place.
  if (!keeper || Math.hypot(keeper.x * 32 - e.x, keeper.y * 32 - e.y) >= NEAR) return false
  G.village.talk(keeper)
  return true
}
const think = (thought: string): void => G.ui.say('cat', '喵。', thought)

const PROPS: Record<string, { label: string; sprites: string; use: (e: Entity) => void }> = {
  herb: { label: '药草圃', sprites: 'v_herbbed', use: labour('herb') },
  coop: { label: '鸡舍', sprites: 'v_coop', use: labour('coop') },
  mat: { label: '晒谷席', sprites: 'v_grainmat', use: labour('mat') },
  mill: { label: '石磨', sprites: 'stonemill', use: look('mill') },
  jar: { label: '看看', sprites: 'v_jar v_vat barrel', use: look('jar') },
  tub: { label: '木盆', sprites: 'washtub', use: look('tub') },
  hay: { label: '翻翻', sprites: 'cart v_hay', use: look('hay') },
  scare: { label: '稻草人', sprites: 'scarecrow', use: look('scare') },
  sit: { label: '坐一坐', sprites: 'v_restbench v_bench v_logs v_stool v_table', use: bench },
  board: { label: '告示', sprites: 'v_post v_flag', use: notices },
  boat: { label: '小船', sprites: 'v_boat', use: look('boat') },
  fish: { label: '鱼篓', sprites: 'v_fishbasket fishrack', use: look('fish') },
  trough: { label: '牛槽', sprites: 'v_trough', use: look('trough') },
  lotus: { label: '荷塘', sprites: 'lotuspond', use: look('lotus') },
  cloth: { label: '晾布', sprites: 'v_cloth', use: look('cloth') },
  saw: { label: '木马架', sprites: 'v_sawhorse', use: look('saw') },
  chili: { label: '辣椒架', sprites: 'chilirack', use: look('chili') },
}
/**
 * A sprite should stand under one kind, since a later entry would replace an earlier one in the
 * map.
 */
const KIND_OF = new Map(
  Object.entries(PROPS).flatMap(([kind, { sprites }]) => sprites.split(' ').map((t) => [t, kind] as const)),
)

/** Props have no kind of their own on the map. */
function wakeProps(world: World): void {
  for (const e of world.ents) {
    const kind = KIND_OF.get(e.t)
    // A prop that already has an action keeps it.
    if (!kind || e.act) continue
    e.act = 'vx'
    e.vx = kind
    if (e.rect) continue
    // A sprite 20 wide gets 10 pixels to each side, one 80 wide gets 28, so a broad prop answers
    // around its middle.
    const half = Math.min(e.s.w, WIDEST) / 2
    e.rect = [e.x - half, e.y - 14, e.x + half, e.y + 2]
    e.nb = true
  }
  world.rebuild()
}

export const installers = [
  installer('v120_village', (u) => {
    loadStep(u, 'yunxi', 'props', wakeProps)
    things(u, {
      vx: { label: (e) => PROPS[e.vx!]!.label, use: (e) => PROPS[e.vx!]!.use(e) },
      vsign: { label: '告示', use: notices },
      vgranary: { label: '谷仓', use: labour('granary') },
      vbasket: { label: '竹编摊', use: labour('basket') },
      vwheel: {
        label: '水轮',
        use: (e) => {
          // Until the mill is mended there is no work here, just a hint at what is wrong.
          if (G.village.flag('millFixed')) labour('wheel')(e)
          else think('【木轮一动不动。上面的水槽好像堵了。】')
        },
      },
      vtea: {
        label: '茶炉',
        use: (e) => {
          // The tea corner serves the cat when the keeper is away; the wine shop below has just a
          // thought to offer.
          if (!keeperTalks('liuqing', e)) teaCorner()
        },
      },
      vwine: {
        label: '酒铺',
        use: (e) => {
          if (!keeperTalks('xusilang', e)) think(`【${feasting('xusilang') ?? '酒帘低垂，铺子里没人。'}】`)
        },
      },
      farmsign: {
        label: '路牌',
        use: () => G.ui.say('sys', '路牌', `东边 → ${VILLAGE}（一直往东走）`),
      },
    })
  }),
]
