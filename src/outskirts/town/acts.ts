/*
 * Gives the town's fixtures their labels and what happens when they are used. An entity's `act` is
 * split into a kind and an optional id, and the kind is looked up in `G.outskirts.labels` and
 * `G.outskirts.acts`, which are filled from `KINDS`. Most kinds read out a few lines; the others
 * hand on to `G.outskirts.hooks`. Entities without the prefix go to the functions extended here.
 */
import { guard } from '../../core/guard'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { VILLAGE } from '../../data/village-name'
import { G } from '../../game'
import type { Line } from '../../interface/interface.types'
import type { Entity } from '../../world/world.types'
import type { Outskirts, TownHooks } from '../outskirts.types'

const PREFIX = 'jw_'
/** `jw_door:roof` is a door with the name "roof". */
function split(e: Entity): [kind: string, id?: string] | null {
  // Null tells the callers that the entity is none of the town's.
  if (!e.act?.startsWith(PREFIX)) return null
  // `jw_tea` gives the kind `tea` and no id; `jw_nest:2` gives `nest` and the string `2`, which
  // `hook` turns into a number for the nests.
  const [kind, id] = e.act.slice(PREFIX.length).split(':')
  return [kind!, id]
}

const reads =
  (...lines: Line[]) =>
  (): void =>
    G.ui.dialog(lines)
/** Hands on to another feature. */
const hook =
  <K extends keyof TownHooks>(name: K, arg = (id?: string): unknown => id) =>
  (id?: string): void =>
    (G.outskirts.hooks[name] as (id: unknown) => void)(arg(id))

/**
 * A label is plain text or a function of the id, as for shops, whose names are looked up when
 * asked for.
 */
type Kinds = Record<
  string,
  readonly [label: string | Outskirts['labels'][string], act: (id?: string) => void]
>
const KINDS: Kinds = {
  gate: ['北城门', reads(['城楼', '「北城门」——门洞关着，门上的铜钉一排一排，城里是县城，今天不进。'])],
  arch: ['西关牌坊', reads(['牌坊', '「云溪」——三间四柱的石牌坊，柱脚被来往的人蹭得发亮。'])],
  temple: [
    '土地庙',
    reads(
      ['土地庙', '庙里的土地公笑眯眯的，香炉里有半截没烧完的香。'],
      ['cat', '喵。', '【拜一拜，保佑小院风调雨顺。】'],
    ),
  ],
  tea: ['茶摊', reads(['茶摊', '一张方桌两条长凳，大伞底下的茶壶还温着。茶钱放在碗底。'])],
  signpost: ['路牌', reads(['路牌', `「东 · 戏台、苏府」「北 · 城门」「南 · 货栈码头」「西 · ${VILLAGE}」`])],
  board: ['委托板', hook('board')],
  notice: [
    '告示栏',
    reads(
      ['告示', '「集日：每月初五、十二、十九、廿六，戏台广场摆市。」'],
      ['告示', '「走失黄狗一条，名老黄——已寻回。苏府谢启。」'],
    ),
  ],
  well: ['水井', reads(['cat', '喵。', '【水井里的水清清凉凉，倒映出一只小猫的脑袋。】'])],
  fire: ['望火楼', reads(['望火楼', '高高的木楼，顶上挂着铜钟。起火了才敲，平时没人上去。'])],
  scale: ['粮行大秤', reads(['粮行大秤', '吊秤的钩子上还挂着半截麻绳。粮行收谷，全凭这杆秤。'])],
  stage: [
    '戏台',
    reads(
      ['戏台', '高台飞檐，红柱子，台口帷幔垂着。台上没人，台下的长凳排得整整齐齐。'],
      ['cat', '喵。', '【集日或许会有戏。】'],
    ),
  ],
  suf: ['苏府大门', reads(['苏府', '黑漆大门，两只石狮子。门环上拴着红线——今天不见客。'])],
  ox: [
    '运粮板车',
    reads(['运粮板车', '板车上码着麻袋，横在路口，过不去。等钱掌柜来村口收粮，卖他一点，他就叫人挪开。']),
  ],
  stall: ['集日摊位', hook('stall')],
  nest: ['猫窝', hook('nest', Number)],
  shop: [(id) => DATA.v190.shops[id!]?.name ?? '铺子', hook('shop')],
}

export const installers = [
  installer(
    'v190_jw',
    (u) => {
      const rows = Object.entries(KINDS)
      // Plain labels are wrapped into functions, so that `label` can call them all alike.
      join('outskirts', {
        labels: Object.fromEntries(
          rows.map(([kind, [label]]) => [kind, typeof label === 'string' ? () => label : label]),
        ),
        acts: Object.fromEntries(rows.map(([kind, [, act]]) => [kind, act])),
      })
      u.extend('hooks', 'label', (prev) => (e) => {
        const [kind, id] = split(e) ?? []
        // A kind without a label, or with an empty one, falls through to the earlier function.
        return (kind && G.outskirts.labels[kind]?.(id, e)) || prev(e)
      })
      u.extend('hooks', 'act', (prev) => (e) => {
        const [kind, id] = split(e) ?? []
        if (!kind) return prev(e)
        // Only an act that returns exactly `false` passes the entity on; one that returns nothing,
        // like the readings, has dealt with it.
        let mine = true
        guard(`use of ${e.act}`, () => {
          mine = G.outskirts.acts[kind]?.(id, e) !== false
        })
        return mine || prev(e)
      })
    },
    3,
  ),
]
