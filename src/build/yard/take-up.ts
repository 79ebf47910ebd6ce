import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { pointed } from '../../cat/pointed'
import { FACING } from '../../cat/steps/walk'
import { isNarrow } from '../../world/queries'

const TOOLS = new Set(['hoe', 'iron_spade'])

/** Whether the cat looks over the tile ahead at something that it can use, or at somebody. */
function facesMore(): boolean {
  const P = G.player
  const at = P.sensor()
  if (G.village.probe(...at)) return true
  const e = G.world.actAt(...at)
  if (!e?.rect || isNarrow(e)) return false
  const [x0, y0, x1, y1] = e.rect
  return FACING[P.dir][0] ? P.y - 4 > y0 && P.y - 4 < y1 : P.x > x0 && P.x < x1
}

/** What the hoe or spade in hand would take up from the tile ahead. */
function ahead(): { id: string; tx: number; ty: number; full: boolean } | null {
  if (G.world.id !== 'farm' || !TOOLS.has(G.inv.sel()?.id ?? '') || G.vehicles.mounted()) return null
  // a click on something farther away means that
  if (!G.player.mouseTile() && pointed()?.thing) return null
  const [tx, ty] = G.player.targetTile()
  const piece = G.yardLayout.pieceAt(tx, ty)
  const path = G.yardLayout.pathAt(tx, ty)
  // paving lies before many a door; from its side it can still be taken up
  if (path && facesMore()) return null
  const id = path ?? piece?.id
  return id ? { id, tx, ty, full: Object.keys(piece?.inv ?? {}).length > 0 } : null
}

function pickUp(): boolean {
  const laid = ahead()
  if (!laid) return false
  const P = G.player
  const lift = (): void => {
    if (G.yardLayout.take(laid.tx, laid.ty)) G.audio.sfx('clear')
  }
  P.startAction('work', 0.24, lift, 0.5)
  // a tap during the swing belongs to this piece, not to the ground under it
  if (P.action) P.action.noRepeat = true
  return true
}

export const installers = [
  installer('v192_put', (u) => {
    u.extend('player', 'useTool', (prev) => () => void (pickUp() || prev()))
    u.extend('player', 'toolPreview', (prev) => (item) => {
      const laid = item === undefined ? ahead() : null
      if (!laid || (G.player.state !== 'move' && G.player.state !== 'life')) return prev(item)
      const { id, tx, ty } = laid
      return { tx, ty, ok: true, kind: 'takeup', label: `收起${DATA.v192.pieces[id]?.name ?? '摆件'}` }
    })
    // with the tool in hand the button takes a thing up; a crate with goods in it still opens
    u.extend('player', 'probe', (prev) => () => {
      const laid = ahead()
      return laid && !laid.full ? null : prev()
    })
    // whoever holds the button and walks clears what comes in the way
    u.extend('player', 'update', (prev) => (dt) => {
      const P = G.player
      const free = P.state === 'move' && P.repeatT <= 0 && !G.ui.blocking() && !G.transition.busy
      const laid = free && G.input.holdUse() ? ahead() : null
      if (!laid || laid.full) return prev(dt)
      P.canRepeat = false
      P.useTool()
    })
  }),
]
