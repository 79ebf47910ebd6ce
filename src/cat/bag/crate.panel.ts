import { join } from '../../core/join'
import type { YardPiece } from '../../core/saves/state'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import type { FieldStores } from '../cat.types'
import { goodsPanel } from './goods-box'

declare module '../../core/saves/state' {
  interface YardPiece {
    /** A field crate's goods by item. */
    inv?: Record<string, number>
    /** Its lid is up: the panel shows it. */
    open?: boolean
  }
}

const KINDS = 24
const PERSONAL = new Set(['hoe', 'can', 'rod', 'basket'])

/** The field crate: up to 24 kinds of goods, each without a limit. */
export const crate = (): Pick<FieldStores, 'openCrate' | 'crateMove'> => {
  let piece: YardPiece | null = null

  const panel = goodsPanel(() => {
    const goods = piece?.inv
    if (!goods) return null
    const kinds = Object.keys(goods).length
    return {
      ...{ name: 'crate192', source: 'cat/bag/crate', saveAs: 'crate' },
      ...{ title: '田边木箱', sub: '存取都是一瞬间 · 箱里最多 24 样' },
      ...{ goods, verb: '存', all: '全存进去', inside: '箱里', tab: `箱里的 ${kinds}/${KINDS}` },
      none: ['身上没有能存的东西。', '箱子是空的。'],
      accepts: (id) => {
        const type = DATA.items[id]?.type
        return Boolean(type && !['tool', 'quest', 'equip', 'key'].includes(type) && !PERSONAL.has(id))
      },
      room: (id) => (id in goods || kinds < KINDS ? Infinity : '箱子放不下更多种类了。'),
      onClose: shut,
    }
  })

  const shut = (): void => {
    if (piece) delete piece.open
    piece = null
    G.yardLayout.addPieces()
  }

  return {
    openCrate: (which) => {
      if (which) {
        if (piece && piece !== which) delete piece.open
        which.inv ??= {}
        which.open = true
        piece = which
        G.yardLayout.addPieces()
      }
      panel.open(!!which)
    },
    crateMove: panel.move,
  }
}

export const installers = [
  installer('v192_shed', (u) => {
    join('fieldStores', crate())
    // a lid left up, because another panel took the crate's place, is down by the next visit
    u.extend('hooks', 'onLoad', (prev) => (world) => {
      for (const piece of G.S.v192?.pieces ?? []) delete piece.open
      prev(world)
    })
  }),
]
