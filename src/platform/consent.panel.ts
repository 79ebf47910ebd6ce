import { G } from '../game'
import { html } from '../interface/kernel/html'
import { leaveFront, putInFront } from '../interface/kernel/layers'
import { fill } from '../interface/kernel/page'
import { hold, release } from './holds'
import { plugin } from './shell'

/** The shipped document, and its copy on the web where the game's publisher keeps one. */
const POLICY = 'privacy.html'
const POLICY_ONLINE: string | undefined = import.meta.env?.VITE_POLICY_URL

let overlay: HTMLElement | null = null
let gone = (): void => {}

function close(): void {
  overlay?.remove()
  overlay = null
  gone()
  release('privacy')
}
/** The policy turned out to be accepted already. */
export function closeQuestion(): void {
  if (overlay?.querySelector('[data-do="accept"]')) close()
}

/** The game holds still meanwhile and asks no gamepad. */
function askPad(): void {
  if (!overlay) return
  requestAnimationFrame(askPad)
  G.input.update()
  G.input.endFrame()
}

async function accept(): Promise<void> {
  try {
    await plugin('FennoPlatform')?.acceptPrivacy()
    close()
  } catch {
    G.ui.toast('确认没有保存，请再试一次。', 2)
  }
}

/** Shows the privacy policy; `first` asks for consent before anything is played. */
export function openConsent(first: boolean): void {
  if (overlay) return
  hold('privacy')
  overlay = document.createElement('div')
  overlay.className = 'consent'
  const shell = plugin('FennoPlatform')
  const online =
    POLICY_ONLINE &&
    html` <a href="${POLICY_ONLINE}" target="_blank" rel="noopener noreferrer">查看网页版隐私政策</a>`
  fill(
    overlay,
    html`<div class="pbox consent-card" role="dialog" aria-modal="true" aria-label="游戏隐私政策" data-source="platform/consent">
      <h2 class="brush">Fennowick · 隐私政策</h2>
      <iframe src="${POLICY}" title="完整隐私政策"></iframe>
      <p>${
        shell
          ? '游戏进度默认保存在本机；主动登录 TapTap 后，可选择云存档上传或下载。广告另行征求同意，拒绝广告不影响游玩。'
          : '游戏进度只保存在本机。'
      }${online}</p>
      <div class="consent-acts">${
        first
          ? html`<button class="btn" data-do="leave">暂不同意并退出</button><button class="btn pri" data-do="accept">同意并开始</button>`
          : html`<button class="btn pri" data-do="back">返回游戏</button>`
      }</div></div>`,
  )
  const acts: Record<string, () => void> = {
    leave: () => void shell?.exitGame(),
    accept: () => void accept(),
    back: close,
  }
  for (const button of overlay.querySelectorAll<HTMLElement>('[data-do]'))
    button.onclick = acts[button.dataset['do']!]!
  // a click into the text takes the keys there
  const frame = overlay.querySelector('iframe')!
  frame.onload = () =>
    frame.contentWindow!.addEventListener('keydown', (e) => {
      if (e.key === 'Escape') leaveFront()
    })
  // toasts come after it: one of them may tell how the answer went
  document.body.prepend(overlay)
  // the first question waits for its answer
  gone = putInFront(overlay, () => first || close())
  overlay.querySelector<HTMLElement>('.btn.pri')!.focus()
  askPad()
}
