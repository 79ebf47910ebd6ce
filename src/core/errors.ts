import { G } from '../game'
import type { Ctx } from './core.types'
import { storage } from './saves/storage'
import { installer } from './units'

export interface ErrorRecord {
  record: (level: 'E' | 'W' | 'N' | 'A', message: string, source?: string, stack?: string) => void
  crumb: (text?: string) => void
  panel: () => void
  code: () => string
  copy: () => Promise<boolean>
  ver: string
  errs: unknown[]
  crumbs: unknown[]
  last: string
  shown: number
  /** Lets go of every held on-screen button and re-centres the stick. */
  releaseAll: () => void
}

/** Features report here; this build keeps and sends nothing. */
const makeRecord = (): ErrorRecord => ({
  record() {},
  crumb() {},
  panel() {},
  code: () => '',
  copy: async () => false,
  ver: '2.0',
  errs: [],
  crumbs: [],
  last: '',
  shown: 0,
  releaseAll: () => G.input.releaseAll(),
})

/** After a draw that failed half-way: the next one starts from a clean surface. */
export function resetSurface(ctx: Ctx): void {
  if (ctx.reset) ctx.reset()
  else {
    ctx.setTransform(1, 0, 0, 1, 0, 0)
    ctx.globalAlpha = 1
  }
  ctx.imageSmoothingEnabled = false
}

export const installers = [
  installer('core', () => {
    G.errors = makeRecord()
    storage.remove('fw181_diag')
  }),
]
