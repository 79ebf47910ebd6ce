/*
 * Places and clears the things that stand in the village only for a time, and keeps the smith's
 * bellows moving. Loading first settles the lasting objects and then forgets which markets were
 * seen, so that the first look sets them up. From then on each update in the village compares the
 * fair and the merchant with what was seen last, and rebuilds the world only when one of them has
 * changed.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Entity, World } from '../../world/world.types'
import { inVillage } from './people'

declare module '../../world/world.types' {
  interface Entity {
    /** Stands only while its market is on. */
    market?: 'fair' | 'idle' | 'merchant'
  }
}
/** Of `errands`: what stands in the village once it is loaded. */
export interface VillageLoad {
  loadVillage: (world: World) => void
  /** The cat pulls the smith's bellows. */
  bellowsBusy: boolean
}

const BELLOWS_FPS = 3
/**
 * Minutes of the day: from 7:00 up to, but not including, 19:00.
 */
const WORK = { from: 420, to: 1140 }

let bellows: Entity | undefined
/** Which markets stand now, as "fair merchant"; null before the first look. */
let shown: string | null = null

/**
 * Rows give tiles, the world takes pixels: tile 10 becomes 320. The objects go into `G.world`, so
 * `loadVillage` counts on being given that same world.
 */
function put(rows: (typeof DATA.v110.village)['add'], market?: Entity['market']): void {
  for (const [type, x, y, act] of rows)
    G.world.addObj(type, x * 32, y * 32, {
      ...(act && { act }),
      ...(market && { market }),
      // they come back while the cat may stand there
      ...(market === 'idle' && { nb: true }),
    })
}

function showMarkets(): boolean {
  const { fair, idle, merchant } = DATA.v110.village
  const [fairOpen, merchantHere] = [G.market.fairOpen(), G.market.merchantHere()]
  const now = `${fairOpen} ${merchantHere}`
  if (now === shown) return false
  shown = now
  // Only tagged objects go; the rows of `add` were put down without a tag and stay.
  G.world.ents = G.world.ents.filter((e) => !e.market)
  if (fairOpen) put(fair, 'fair')
  else put(idle, 'idle')
  if (merchantHere) put(merchant, 'merchant')
  return true
}

function loadVillage(world: World): void {
  const { remove, add } = DATA.v110.village
  const gone = (e: Entity): boolean =>
    remove.some(([type, x, y, radius]) => e.t === type && Math.hypot(e.x / 32 - x, e.y / 32 - y) < radius)
  world.ents = world.ents.filter((e) => !gone(e))
  put(add)
  // Looked up after `put`, so that bellows among the added rows are found too.
  bellows = world.ents.find((e) => e.t === 's_bellows')
  // Without this, a reload in an unchanged market state would return early from `showMarkets` and
  // leave the fresh world without its stalls.
  shown = null
  showMarkets()
}

export const installers = [
  installer(
    'v110',
    (u) => {
      join('errands', { loadVillage, bellowsBusy: false })
      u.extend('hooks', 'update', (prev) => (dt) => {
        prev(dt)
        if (!inVillage()) return
        if (showMarkets()) G.world.rebuild()
        const { minutes } = G.S
        if (bellows)
          Object.assign(bellows, {
            anim: minutes >= WORK.from && minutes < WORK.to && !G.errands.bellowsBusy,
            fps: BELLOWS_FPS,
          })
      })
    },
    2,
  ),
]
