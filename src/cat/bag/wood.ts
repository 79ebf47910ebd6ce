/*
 * Sends wood to the cat's shoulder, the shed or piles on the farm's ground. The bag's `add` is
 * wrapped: wood beyond what the cat can carry goes to `overflow`, while `addRaw` keeps the
 * unwrapped `add` for callers that deal with the limit themselves. Piles are part of the farm's
 * saved state, and the objects seen in the world are made anew from them by `refreshPiles`.
 * Overnight, rain turns the wood in piles wet and the shed turns wet wood dry.
 */
import { tellLater } from '../../calendar/later'
import { isMap } from '../../core/is-map'
import { nightLayer, things, refuse } from '../../core/declare'
import { join } from '../../core/join'
import { clock } from '../../core/time/now'
import { installer } from '../../core/units'
import { DATA, MANIFEST } from '../../data'
import { G } from '../../game'
import { pileSprites } from './pile.draw'
import type { World } from '../../world/world.types'

/** Wood on the shoulder, in the shed and in piles. */
export interface WoodStore {
  /** Until when a refused use shows its red marker. */
  badUntil: number
  /** Set by the benches while they make several pieces in a row. */
  benchMode: boolean

  carriedWood: () => number
  woodRoom: () => number
  shed: () => Record<string, number>
  shedOn: () => boolean
  shedCount: () => number
  shedCap: () => number
  toShed: (id: string, n: number) => number
  /** The bag's plain storing: no limit on wood, nothing put on. */
  addRaw: (id: string, n?: number, silent?: boolean) => number
  /**
   * Returns how many pieces found no place. On the farm that is 0, since the ground takes the
   * rest.
   */
  overflow: (id: string, n: number) => number
  pile: (id: string, n: number) => void
  refreshPiles: (world?: World, rebuild?: boolean) => void
  pileSprites: () => void
  takePile: (pile: WoodPile) => void
}

export interface WoodPile {
  x: number
  y: number
  items: Record<string, number>
}

const total = (items: Record<string, number>): number => Object.values(items).reduce((sum, n) => sum + n, 0)

type Wood = Pick<
  WoodStore,
  | 'carriedWood'
  | 'woodRoom'
  | 'shed'
  | 'shedOn'
  | 'shedCount'
  | 'shedCap'
  | 'toShed'
  | 'overflow'
  | 'pile'
  | 'refreshPiles'
  | 'pileSprites'
  | 'takePile'
  | 'benchMode'
  | 'badUntil'
>

/** Wood that the cat can't carry is set down, never refused: into the shed from a bench, else on a pile at its feet. */
export const wood = (): Wood => {
  const W = (): WoodStore => G.wood
  return {
    benchMode: false,
    badUntil: 0,
    carriedWood: () => G.burden.load().wood,
    woodRoom: () => G.load.room(),
    // Created on first use inside the saved state, so that writes to the result are kept.
    shed: () => (G.S.farm.shed ??= {}),
    shedOn: () => G.S.farm.storage && G.world.id === 'farm',
    shedCount: () => total(W().shed()),
    shedCap: () => DATA.v113.shedCap[G.S.v117?.up?.shed ? 1 : 0],
    toShed: (id, n) => {
      // With 3 places free, 5 pieces bring in 3, and the caller has to deal with the other 2. A
      // shed above its cap takes none instead of a negative number.
      const k = Math.max(0, Math.min(n, W().shedCap() - W().shedCount()))
      const shed = W().shed()
      if (k) shed[id] = (shed[id] ?? 0) + k
      return k
    },

    overflow: (id, n) => {
      // While a bench is working, the shed is filled first and the pile gets the remainder,
      // without a message for each piece.
      if (W().benchMode && W().shedOn()) {
        const rest = n - W().toShed(id, n)
        if (rest) W().pile(id, rest)
        return 0
      }
      // Piles exist on the farm alone. Elsewhere the bag takes the wood in spite of the carrying
      // limit, as far as it has slots.
      if (G.world.id !== 'farm') return W().addRaw(id, n, true)
      W().pile(id, n)
      G.ui.toast(`扛不动了，多出的 ${n} 件${DATA.items[id]?.name}堆在脚边。`, 2.4)
      return 0
    },

    pile: (id, n) => {
      const P = G.player
      const piles = (G.S.farm.piles ??= [])
      // Wood joins a pile less than 48 pixels away: one 30 across and 30 down is about 42 off and
      // is used, one at 40 and 40 is about 57 off and is not.
      let pile = piles.find((p) => Math.hypot(p.x - P.x, p.y - P.y) < 48)
      if (!pile) {
        pile = { x: Math.round(P.x + (P.dir === 'left' ? -14 : 14)), y: Math.round(P.y + 6), items: {} }
        piles.push(pile)
      }
      pile.items[id] = (pile.items[id] ?? 0) + n
      W().refreshPiles()
    },

    refreshPiles: (world = G.world, rebuild = true) => {
      if (world.id !== 'farm') return
      // The old objects go first, or each refresh would place every pile a second time.
      world.ents = world.ents.filter((e) => e.act !== 'woodpile')
      const { farm } = G.S
      farm.piles = (farm.piles ?? []).filter((p) => total(p.items) > 0)
      // Asked for at each refresh, because an earlier call may have come before the icons were
      // loaded; once the pictures exist it returns at once.
      W().pileSprites()
      for (const pile of farm.piles) {
        // Equal counts look dry. A pile of 4 wet and 3 dry pieces gets the large wet picture, 3
        // and 3 the small dry one.
        const wet = (pile.items['wood_wet'] ?? 0) > (pile.items['wood'] ?? 0)
        const key = `woodpile${total(pile.items) > 6 ? '' : '_s'}${wet ? '_wet' : ''}`
        // A pile without a picture stays in the saved state and can be placed by a later refresh.
        if (!MANIFEST.objects[key]) continue
        world.addObj(key, pile.x, pile.y, { act: 'woodpile', nb: true, box: [-16, -14, 16, 2], pile })
      }
      if (rebuild) world.rebuild()
    },
    pileSprites: () => pileSprites(),

    takePile: (pile) => {
      let room = W().woodRoom()
      let taken = 0
      for (const [id, n] of Object.entries(pile.items)) {
        // The room is shared by all kinds in the pile: with room for 5, a pile of 3 dry and 4 wet
        // gives 3 and then 2.
        const k = Math.min(room, n)
        if (k <= 0) continue
        if (W().addRaw(id, k)) break
        pile.items[id] = n - k
        taken += k
        room -= k
      }
      if (!taken) {
        const where = G.S.farm.storage ? '先把身上的放进木料棚。' : '先把身上的存起来或卖掉。'
        const heavy = `扛不动更多木头了（${G.load.load()}/${G.load.cap()}）。${where}`
        // Nothing was taken, so `room` is unchanged: if some is left, slots were lacking and not
        // strength.
        refuse(room > 0 ? '行囊满了，先腾个格子。' : heavy, 2.4)
        return
      }
      G.audio.sfx('pickup')
      G.ui.floatText(pile.x, pile.y - 26, `抱起 ${taken} 件`)
      W().refreshPiles()
      G.ui.hotbar()
    },
  }
}

/** Rain soaks what lies outside; the shed dries everything by morning. */
function night(): void {
  const { farm } = G.S
  if (G.hooks.prevWx === 'rain')
    for (const { items } of farm.piles) {
      if (!items['wood']) continue
      // Added to what was wet already: 2 wet and 5 dry become 7 wet.
      items['wood_wet'] = (items['wood_wet'] ?? 0) + items['wood']
      delete items['wood']
    }
  const { shed } = farm
  if (!farm.storage || !shed['wood_wet']) return
  shed['wood'] = (shed['wood'] ?? 0) + shed['wood_wet']
  delete shed['wood_wet']
  tellLater('木料棚里的湿柴晾了一夜，干透了。')
}

export const installers = [
  installer('v113', (u) => {
    join('wood', wood())

    u.extend('hooks', 'migrate', (prev) => (old) => {
      const S = prev(old)
      // `night` reads the shed and the piles without a default, so both have to exist after
      // loading. Piles without a proper record of items are dropped.
      if (!isMap(S.farm.shed)) S.farm.shed = {}
      const { piles } = S.farm
      S.farm.piles = Array.isArray(piles) ? piles.filter((pile) => isMap(pile?.items)) : []
      return S
    })

    u.extend('inv', 'add', (prev) => {
      // Taken before the wrapper is in place. If `overflow` called the wrapped `add` instead,
      // excess wood would come straight back to it.
      join('wood', { addRaw: prev })
      return (id, n = 1, silent) => {
        if (!DATA.v113.wood.includes(id) || !G.S) return prev(id, n, silent)
        const room = G.wood.woodRoom()
        if (n <= room) return prev(id, n, silent)
        // With room for 4 of 10 pieces, 4 go into the bag and 6 to `overflow`; the result adds up
        // what both could not place.
        const left = room > 0 ? prev(id, room, silent) : 0
        return left + G.wood.overflow(id, n - room)
      }
    })

    things(u, {
      woodpile: {
        label: ({ pile }) => (pile ? `抱起柴堆（${total(pile.items)}）` : null),
        use: ({ pile }) => (pile ? G.wood.takePile(pile) : false),
      },
    })
    u.extend(
      'ui',
      'icon',
      (prev) =>
        (id, cls = '') =>
          id === 'wood_wet' ? prev('wood', `${cls} wet`) : prev(id, cls),
    )
    u.extend('hooks', 'onLoad', (prev) => (world) => {
      prev(world)
      G.wood.refreshPiles(world, false)
    })
    nightLayer(u, 'wood', { morning: night })
    u.extend('audio', 'sfx', (prev) => (name, how) => {
      // Any failure sound starts the marker's time, whatever caused it; a further one extends it.
      if (name === 'fail') G.wood.badUntil = clock.tick() + 1600
      prev(name, how)
    })
  }),
]
