import { VILLAGE } from '../data/village-name'
import { join } from '../core/join'
import { installer } from '../core/units'
import { G } from '../game'
import { html } from '../interface/kernel/html'
import { from, sound } from '../interface/kernel/page'

/** When the paw touches the paper, when the cat is pleased, and when the deed holds; milliseconds after the press. */
const STAMP = 520
const MEOW = 700
const DONE = 2150

function signed(): void {
  const { S, ui, world } = G
  S.flags['deedSigned'] = true
  S.flags['deedReceived'] = true
  if (ui.panelName === 'deed-sign') ui.closePanel()
  ui.hud()
  ui.hotbar()
  G.save.write('deed-signed')
  if (world.id === 'farm') world.rebuildFarmFences()
  ui.toast('地契生效了。这方小院，从今天起归你照料。', 2.8)
}

/** The page on which the cat's paw makes the yard its own. Once pressed, it holds, even when the page is put away. */
function sign(): void {
  const panel = from(
    G.ui.panel(
      html`<div class="letter-head"><small>${VILLAGE} · 田宅契纸</small><h2 class="brush">小院地契</h2></div>
      <div class="letter-text"><p>屋一间，院一方，田畦若干。自按印之日起，由小咪照管。可依材力修筑屋舍、粮囤与工坊；院中草地，皆可开垦耕种。</p>
      <div class="sign-row"><span>立契人</span><div class="paw-print"><i class="paw-splat"></i><i class="paw-mark"></i><i class="paw-real"></i></div></div></div>
      <div class="letter-foot"><button class="btn pri" id="paw-sign">按下爪印</button><small>按下爪印，地契生效。</small></div>`,
      'deed-sign',
    ),
    'build/deed-page',
  )
  const box = panel.querySelector('.pbox')!
  box.classList.add('letter-paper')
  const button = panel.querySelector<HTMLButtonElement>('#paw-sign')!
  button.onclick = () => {
    const game = G.S
    button.disabled = true
    box.classList.add('stamping')
    setTimeout(() => {
      sound('place')
      G.input.haptic(20)
      box.classList.add('jolt')
    }, STAMP)
    setTimeout(() => sound('meow', 1.05), MEOW)
    setTimeout(() => {
      if (G.S === game) signed()
    }, DONE)
  }
}

/** In the yard and the cabin, whatever stands near waits for a deed that is held out to be signed. */
const heldOut = (): boolean =>
  G.inv.sel()?.id === 'deed' && !G.S.flags['deedSigned'] && ['farm', 'house'].includes(G.world.id!)

/** Of `deed`. */
export interface DeedPage {
  sign: () => void
}

export const installers = [
  installer('v111', (u) => {
    join('deed', { sign })
    u.extend('player', 'probe', (prev) => () => (heldOut() ? null : prev()))
    u.extend('ui', 'icon', (prev) => (id, cls = '') => {
      return id === 'deed' ? html`<i class="deed-item ${cls}">契</i>` : prev(id, cls)
    })
  }),
]
