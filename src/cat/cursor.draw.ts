/*
 * Draws the hints around the cat on the world canvas: the frame and ghost on the tile ahead, the
 * signs of sleep and tiredness over its head, and a short popup of the tool just taken in hand.
 * The cursor takes its plan from `planAhead` but gives way when `thingAhead` finds something else
 * for the button. The popup keeps its item and start time on the player, and the module's `over`
 * remembers which popup has ended, so it stays away until the held item changes.
 */
import { join } from '../core/join'
import type { Ctx } from '../core/core.types'
import { clock } from '../core/time/now'
import { installer } from '../core/units'
import { DATA, MANIFEST } from '../data'
import { G } from '../game'
import { floatsAt } from '../interface/kernel/toasts'
import { soilSheet } from '../world/soil'
import { planAhead, thingAhead } from './ahead'
import type { Player, PreviewInfo } from './cat.types'

const GRID = new Set(['till', 'seed', 'clear', 'hoe'])
const POPUP = 1700
/** When the last popup began that is over. */
let over = Number.NaN

/** What the button would do, shown in the world before it is pressed. */
export const marks = (): Pick<Player, 'drawCursor' | 'drawOverhead' | 'drawSelectedToolPopup'> => {
  const img = (path?: string) => (path ? G.assets.img[path] : undefined)

  const aimTiles = (ctx: Ctx, cx: number, cy: number): void => {
    ctx.lineWidth = 1
    ctx.strokeStyle = 'rgba(244,240,226,0.45)'
    ctx.setLineDash([3, 3])
    for (let ty = cy - 1; ty <= cy + 1; ty++)
      for (let tx = cx - 1; tx <= cx + 1; tx++) ctx.strokeRect(tx * 32 + 1.5, ty * 32 + 1.5, 29, 29)
    // The dash pattern belongs to the context; left set, the frames drawn next would be dashed
    // too.
    ctx.setLineDash([])
  }

  const workGrid = (ctx: Ctx, p: PreviewInfo, cx: number, cy: number): void => {
    ctx.lineWidth = 1
    for (let dy = -3; dy <= 3; dy++)
      for (let dx = -3; dx <= 3; dx++) {
        // Cuts the 7 by 7 square to a rough disc: (3,1) at 3.16 stays, (3,2) at 3.61 goes. Since
        // 3.3 is below the 3.6 used for fading, the opacity never reaches zero or less.
        const far = Math.hypot(dx, dy)
        const [tx, ty] = [cx + dx, cy + dy]
        if (far > 3.3 || !G.world.diggable(tx, ty)) continue
        const soil = G.farm.soilAt(tx, ty)
        // The hoe looks for ground it can till, anything else for a bed without a crop; other
        // diggable tiles stay visible at about a third of the strength.
        const apt = p.item === 'hoe' ? G.farm.canTill(tx, ty) : soil && !soil.crop
        const a = 0.22 * (1 - far / 3.6) * (apt ? 1 : 0.35)
        ctx.strokeStyle = `rgba(236,246,220,${a.toFixed(3)})`
        // The half pixel puts a line one unit wide on whole pixels instead of blurring it over
        // two.
        ctx.strokeRect(tx * 32 + 0.5, ty * 32 + 0.5, 31, 31)
      }
  }

  const ghost = (ctx: Ctx, p: PreviewInfo): void => {
    const [x, y] = [p.tx * 32, p.ty * 32]
    const soil = soilSheet()
    if ((p.kind === 'till' || p.kind === 'water') && soil)
      ctx.drawImage(soil, 0, p.kind === 'water' ? 32 : 0, 32, 32, x, y, 32, 32)
    else if (p.kind === 'seed') {
      const crop = DATA.crops[DATA.items[p.item ?? '']?.crop ?? '']
      const sheet = img(MANIFEST.crops.sheet)
      // The picture is 40 high on a tile of 32, so it starts 8 higher and its foot meets the
      // tile's lower edge.
      if (crop && sheet) ctx.drawImage(sheet, 32, crop.row * 40, 32, 40, x, y - 8, 32, 40)
    }
  }

  const frame = (ctx: Ctx, x: number, y: number, colour: string): void => {
    // Width 2 is kept for the frame of the target tile; field-first.test.ts counts frames by it,
    // and the other outlines here use 1.
    ctx.lineWidth = 2
    ctx.strokeStyle = ctx.fillStyle = colour
    ctx.strokeRect(x + 1, y + 1, 30, 30)
    // The far corner blocks start at 27 and are 5 wide, so they end exactly on the tile's edge at
    // 32.
    for (const cx of [x, x + 27]) for (const cy of [y, y + 27]) ctx.fillRect(cx, cy, 5, 5)
  }

  return {
    drawCursor: (ctx) => {
      const P = G.player
      // Measured 4 above the foot point: a cat with its feet at y 64 still counts as on row 1, not
      // row 2.
      const [cx, cy] = [Math.floor(P.x / 32), Math.floor((P.y - 4) / 32)]
      const p = planAhead()
      if (G.input.aim) {
        aimTiles(ctx, cx, cy)
        // While aiming, the target tile is framed even if nothing can be done there; with a plan,
        // the frame at the end does it.
        if (!p) {
          const [tx, ty] = P.targetTile()
          ctx.lineWidth = 2
          ctx.strokeStyle = 'rgba(250,246,232,0.95)'
          ctx.strokeRect(tx * 32 + 1, ty * 32 + 1, 30, 30)
        }
      }
      // a cast doesn't go to the tile ahead
      if (!p || p.kind === 'fish') return
      // where the button has something else to do, only a weed that it pulls is framed
      const thing = thingAhead()
      if (thing && !(p.kind === 'clear' && thing.label === '拔草')) return
      if (GRID.has(p.kind) && G.world.id === 'farm') workGrid(ctx, p, cx, cy)
      // Swings between 0.3 and 0.7 with the world's time and drives all the opacities below.
      const pulse = 0.5 + 0.2 * Math.sin(6 * G.world.time)
      const [x, y] = [p.tx * 32, p.ty * 32]
      ctx.fillStyle = p.ok
        ? `rgba(150,220,120,${0.22 + 0.1 * pulse})`
        : `rgba(220,96,80,${0.2 + 0.08 * pulse})`
      // green over soil looks like grass: a bed just dug would seem untouched
      if (!p.ok || !G.farm.soilAt(p.tx, p.ty)) ctx.fillRect(x, y, 32, 32)
      if (p.ok) {
        ctx.globalAlpha = 0.55 + 0.15 * pulse
        ghost(ctx, p)
        ctx.globalAlpha = 1
      }
      if (p.kind === 'clear' && p.deb) {
        const { sx, sy, s } = p.deb
        ctx.lineWidth = 1
        ctx.strokeStyle = `rgba(250,236,170,${pulse + 0.2})`
        ctx.strokeRect(sx + 3.5, sy + 3.5, s.w - 7, s.h - 12)
      }
      frame(ctx, x, y, `rgba(${p.ok ? '244,250,232' : '230,120,100'},${0.7 + 0.3 * pulse})`)
    },

    drawOverhead: (ctx) => {
      const P = G.player
      const [x, y] = [Math.round(P.x), Math.round(P.y - 50)]
      const { time } = G.world
      if (P.life === 'sleep')
        for (const i of [0, 1]) {
          // Two letters run the same loop half a turn apart; each rises 14, drifts 8 to the right
          // and fades out before starting again.
          const k = (0.6 * time + 0.5 * i) % 1
          const w = 3 + i
          const [zx, zy] = [Math.round(x + 10 + 8 * k), Math.round(y + 16 - 14 * k)]
          ctx.globalAlpha = 1 - k
          ctx.fillStyle = 'rgba(250,246,232,0.85)'
          ctx.fillRect(zx, zy, w, 1)
          // The slanted stroke of the Z, between its top and bottom bars.
          for (let j = 1; j < w - 1; j++) ctx.fillRect(zx + w - 1 - j, zy + j, 1, 1)
          ctx.fillRect(zx, zy + w - 1, w, 1)
        }
      ctx.globalAlpha = 1
      if (P.tired() && P.state !== 'life' && Math.floor(time * 2) % 2 === 0) {
        ctx.fillStyle = '#a8c8d0'
        ctx.fillRect(x + 12, y + 8, 2, 3)
        ctx.fillRect(x + 13, y + 7, 1, 1)
      }
    },

    drawSelectedToolPopup: (ctx, cam, vw, vh) => {
      const P = G.player
      const held = G.S.inv[G.S.sel]?.id ?? null
      // `over` starts as NaN, which equals nothing, so the first popup is not taken for one that
      // has ended.
      if (held === P.popupId && P.popupAt === over) return false
      const now = clock.tick()
      if (held !== P.popupId) {
        P.popupId = held
        P.popupAt = now
      }
      const age = now - P.popupAt
      // whatever the cat takes up has its own marks over the head
      if (age > POPUP || G.occupation.now) over = P.popupAt
      // Tested only after the id is stored, so switching to a seed and back to the hoe starts a
      // new popup.
      if (!held || P.popupAt === over || DATA.items[held]?.type !== 'tool') return false
      const cell = MANIFEST.items.index[held]
      const icons = img(MANIFEST.items.sheet)
      if (!cell || !icons) return false
      const x = Math.round(P.x - cam.x)
      const head = Math.round(P.y - cam.y - 45)
      if (x < -20 || x > vw + 20 || head < -30 || head > vh + 45) return false

      // Over the first 190 the box sinks 3 pixels into place.
      const grow = Math.min(1, age / 190)
      const px = G.util.clamp(x - 15, 3, vw - 33)
      // above the hint, where one stands over the cat
      const above = thingAhead() || planAhead() ? 62 : 36
      const py = G.util.clamp(head - above - Math.round((1 - grow) * 3), 3, vh - 33)
      // what the cat has just won is read first
      if (floatsAt(P.x, cam.y + py + 30)) return false
      ctx.save()
      // Starts at half strength, is full at 95, and fades from 1300 to nothing at 1700, where
      // `POPUP` ends it; at 1500 it is half gone.
      ctx.globalAlpha = Math.min(1, 0.5 + age / 190) * (age > 1300 ? 1 - (age - 1300) / 400 : 1)
      ctx.imageSmoothingEnabled = false
      ctx.fillStyle = 'rgba(24,43,34,.27)'
      ctx.fillRect(px + 2, py + 3, 30, 30)
      ctx.fillStyle = '#efe9d5'
      ctx.fillRect(px, py, 30, 30)
      ctx.lineWidth = 1
      ctx.strokeStyle = '#40574a'
      ctx.strokeRect(px + 0.5, py + 0.5, 29, 29)
      ctx.fillStyle = '#faf5e6'
      ctx.fillRect(px + 2, py + 2, 26, 26)
      ctx.drawImage(icons, cell[0], cell[1], 24, 24, px + 3, py + 3, 24, 24)
      ctx.restore()
      return true
    },
  }
}

export const installers = [installer('player', () => void join('player', marks()))]
