/*
 * Animates the cat's head in the corner and makes its button open the profile. A timer asks for a
 * drawing ten times a second while the game runs; the drawing works out which picture is due and
 * touches the canvas only when that differs from the last one. The clock alone drives breathing
 * and blinking, so no animation state is kept besides the last picture drawn.
 */
import { join } from '../core/join'
import { installer } from '../core/units'
import { CAT_SHEET } from '../data/cat/sheet'
import { G } from '../game'
import { sound } from './kernel/page'
import { isTired } from './profile.panel'

/**
 * In minutes of the day, so 1320.
 */
const LATE = 22 * 60
/** The head within a cell of the cat's picture. */
const [LEFT, TOP, SIZE, MARGIN] = [7, 7, 26, 1]
const BLINK_EVERY = 4
/**
 * In seconds, like the line above. It is longer than the 0.1 s between two ticks, so a blink is
 * not skipped while the timer keeps pace.
 */
const BLINK = 0.15

let shown = ''

/** The cat's head in the corner breathes and blinks; it dozes while the cat is tired or up late. */
function drawAvatar(ms: number): void {
  const canvas = document.getElementById('hud-cat') as HTMLCanvasElement | null
  const picture = G.assets.img[CAT_SHEET.picture]
  if (!canvas || !picture || !G.S) return
  const t = ms / 1000
  const idle = CAT_SHEET.anims['idle']!.down!
  const dozing = isTired() || G.time.outside() >= LATE
  // The eyes close for the last 0.15 s of each 4 s: at 7.9 s the remainder is 3.9, past 3.85, so
  // the cat blinks. A dozing cat keeps them closed.
  const blinks = dozing || t % BLINK_EVERY >= BLINK_EVERY - BLINK
  // Runs at 2.4 pictures a second: after 1 s the index is 2, taken modulo the number of pictures.
  const cell = blinks ? CAT_SHEET.extras.idleBlink.down! : idle[Math.floor(t * 2.4) % idle.length]!
  // The coat is part of the key, since a new coat needs a new drawing even when the cell is the
  // same.
  const now = `${cell} ${G.cat.coat}`
  if (now === shown) return
  shown = now
  const [x, y] = CAT_SHEET.frames[cell]!
  const ctx = canvas.getContext('2d')!
  ctx.clearRect(0, 0, canvas.width, canvas.height)
  ctx.drawImage(picture, x + LEFT, y + TOP, SIZE, SIZE, MARGIN, MARGIN, SIZE, SIZE)
}

export const installers = [
  installer(
    'v180_menu',
    () => {
      join('profile', { drawAvatar })
      // Without a page there is no button, and then the timer is not started either.
      const button = typeof document !== 'undefined' && document.getElementById('btn-profile')
      if (!button) return
      button.addEventListener('click', (e) => {
        // While the layout is being edited the click passes on untouched, so it is not stopped
        // first.
        if (G.layout.editing) return
        e.stopPropagation()
        if (G.ui.panelName === 'profile') return G.ui.closePanel()
        if (G.ui.blocking() || G.transition.busy) return
        sound('open')
        G.ui.menu('profile')
      })
      setInterval(() => {
        if (G.run.playing) G.profile.drawAvatar(performance.now())
      }, 100)
    },
    2,
  ),
]
