/*
 * Shows the mailbox and the old owner's letter as sheets of paper. The flag `deedReceived` decides
 * what opens: until it is set, `mailbox` leads to the letter, whose button hands over the deed and
 * sets it. After that the mailbox offers the letter for rereading and whatever tax buttons
 * `G.scrolls` supplies. Calls between the two go through `G.deed`, so a feature that extends
 * either is heard there too.
 */
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { G } from '../../game'
import { html, type Markup } from '../kernel/html'
import { from, sound } from '../kernel/page'

/** Of `deed`. */
export interface Mailbox {
  mailbox: () => void
  /** The old owner's letter; `reread` hands over nothing. */
  letter: (reread?: boolean) => void
}

/** A sheet of letter paper: what it is, its title, its text and the buttons below, which never scroll away. */
function sheet(name: string, kind: string, title: string, body: Markup, foot: Markup): HTMLElement {
  const panel = from(
    G.ui.panel(
      html`<div class="letter-head"><small>${kind}</small><h2 class="brush">${title}</h2></div>
      <div class="letter-text">${body}</div><div class="letter-foot">${foot}</div>`,
      name,
    ),
    'interface/guide/mailbox',
  )
  panel.querySelector('.pbox')!.classList.add('letter-paper')
  return panel
}

/**
 * The save is written last, so the flag and the deed are both set before it.
 */
function takeDeed(): void {
  G.S.flags['deedReceived'] = true
  G.inv.hold182('deed')
  G.ui.hotbar()
  G.save.write('deed-received')
}

function letter(reread = false): void {
  const panel = sheet(
    'letter',
    '一封留在信箱里的信',
    '小咪，见字如面',
    html`<p>我要出一趟远门。路很长，几时回来，说不准。屋子和院子，就托给你了。饭要按时吃，天黑了早些回家，别等人喊。</p>
    <p>箱子里留了几包种子。先把菜圃里的杂草、碎石清一清，再用锄头翻地。水壶空了，到溪边灌满。想吃鱼，就带上竹钓竿去河边，坐稳了再抛。</p>
    <p>收下的菜，拿去村里卖给杂货铺的阿福，鱼和山货他也收。等得及，就等逢五的集，价钱好些。想添粮囤、茶歇小屋或工坊，营造册里都写着要什么料，地方你自己挑。料攒够了，点一下「营造」，它就翻开。</p>
    <p>地契夹在信里。收进行囊，按上你的爪印，小院从此归你照料。日子照你喜欢的过。</p>
    <p class="letter-sign">念着你的旧主人</p>`,
    html`<button class="btn pri">${reread ? '收起信' : '收好信与地契'}</button>`,
  )
  panel.querySelector<HTMLButtonElement>('.letter-foot .btn')!.onclick = () => {
    // The flag is looked at again on the click, so a second click can't hand over another deed.
    // Closing the sheet some other way leaves the flag unset, and the mailbox opens the letter
    // again.
    if (!reread && !G.S.flags['deedReceived']) takeDeed()
    sound('open')
    G.ui.closePanel()
  }
}

/** Other features put their letters in front of the last button, `#mail-reread`, while this panel is open. */
function mailbox(): void {
  if (!G.S.flags['deedReceived']) return G.deed.letter()
  const panel = sheet(
    'mailbox',
    '小院信箱',
    '留给小咪的信',
    html`<p>那封信已收好。日后村民寄来的信，也会放在这里。</p>${G.scrolls.taxHTML()}
    <button class="btn" id="mail-reread">再读一遍</button>`,
    html``,
  )
  // The mailbox closes before the letter opens; `true` makes it a rereading.
  panel.querySelector<HTMLButtonElement>('#mail-reread')!.onclick = () => {
    G.ui.closePanel()
    G.deed.letter(true)
  }
  for (const kind of ['grain', 'cash'] as const) {
    // The tax markup may hold neither button, so a missing one is passed over.
    const button = panel.querySelector<HTMLButtonElement>(`[data-tax="${kind}"]`)
    if (!button) continue
    button.onclick = () => {
      // Opened anew after a payment that went through, so the tax part is built again; otherwise
      // the sheet stays as it was.
      if (G.market.payTax(kind)) G.deed.mailbox()
    }
  }
}

export const installers = [installer('v111', () => void join('deed', { mailbox, letter }))]
