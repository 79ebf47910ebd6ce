/*
 * Shows a picture of the town once, the first time the outskirts load. It waits for the picture,
 * for any transition to end and for a short beat, then opens the panel through
 * `G.outskirts.unroll`.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import { html } from '../../interface/kernel/html'
import { from } from '../../interface/kernel/page'

const PICTURE = 'assets/v190/ui/U07.webp'
const BEAT = 700

const wait = (ms: number): Promise<void> => new Promise((done) => void setTimeout(done, ms))

/** The town on one sheet, unrolled. */
function unroll(): void {
  const panel = from(
    G.ui.panel(
      html`<div class="town-scroll"><img src="${PICTURE}" alt="" />
        <p class="brush">云溪郊外 · 县城北墙外的关厢市镇</p></div>`,
      'u07',
    ),
    'outskirts/town/first-look',
  )
  panel.querySelector('.pbox')!.classList.add('u07p')
  G.audio.sfx('open')
}

/** When the cat first stands in the main street, and never again. */
async function firstLook(): Promise<void> {
  const { seen } = G.outskirts.st()
  if (seen.scroll) return
  // Set before the first `await`, so that loading the town again during the wait doesn't start a
  // second showing.
  seen.scroll = true
  await G.assets.load([PICTURE])
  while (G.transition.busy) await wait(100)
  await wait(BEAT)
  // Much can happen during the waits, so place, play and open panels are checked only now.
  if (G.world.id === 'jiaowai' && G.run.playing && !G.ui.blocking()) G.outskirts.unroll()
}

export const installers = [
  installer(
    'v190_jw',
    (u) => {
      join('outskirts', { unroll })
      u.extend('outskirts', 'onLoad', (prev) => (world) => {
        prev(world)
        if (typeof document !== 'undefined') void firstLook()
      })
    },
    6,
  ),
]
