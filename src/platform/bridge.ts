import { guard } from '../core/guard'
import { installer } from '../core/units'
import { placing } from '../build/home/placing'
import { G } from '../game'
import { leaveFront } from '../interface/kernel/layers'
import { addSettingsCard, button, text } from '../interface/settings.panel'
import { LIMIT } from './adverts'
import { closeQuestion, openConsent } from './consent.panel'
import { hold, holds, release, save } from './holds'
import { type AdResult, inTime, isNative, type PlatformStatus, plugin } from './shell'

/** What the phone's shell calls; also a global of the page. */
export interface PlatformBridge {
  /** The loop does nothing while it is true. */
  readonly paused: boolean
  readonly native: boolean
  save: () => boolean
  openPrivacy: (first?: boolean) => void
  status: () => Promise<PlatformStatus | undefined>
  showReward: (placement: string) => Promise<AdResult | undefined>
  /** False leaves the shell to do what it usually does. */
  handleBack: () => boolean
}
declare global {
  interface Window {
    FennoAndroid?: PlatformBridge
  }
}

const coded = (code: string, message: string): Error => Object.assign(new Error(message), { code })

let adBusy = false

async function showReward(placement: string): Promise<AdResult | undefined> {
  const platform = plugin('FennoPlatform')
  if (!platform) throw coded('NATIVE_REQUIRED', '广告功能需要 Android 安装包')
  if (adBusy) throw coded('AD_BUSY', '广告正在处理')
  adBusy = true
  hold('advertisement')
  // The shell may never answer: it can't show another one then, but the game goes on.
  const over = setTimeout(() => release('advertisement'), LIMIT)
  try {
    return await platform.showReward({ placement })
  } finally {
    clearTimeout(over)
    adBusy = false
    release('advertisement')
  }
}

/** What an advert's failure means to the player. */
const REASONS: Record<string, string> = {
  AD_TIMEOUT: 'timeout',
  AD_NO_FILL: 'noad',
  CONSENT_REQUIRED: 'skip',
  AD_CANCELLED: 'skip',
}
async function show(placement: string): Promise<AdResult> {
  try {
    const result = await showReward(placement)
    if (result?.placement === placement && result.transactionId) return result
    return { rewarded: false, reason: 'error' }
  } catch (error) {
    const code = (error as { code?: unknown } | null)?.code
    return { rewarded: false, reason: REASONS[String(code)] ?? 'error' }
  }
}

/** Pressed in the page, as a keyboard would: what is open can then keep it from the game's own keys. */
function pressEscape(): void {
  for (const type of ['keydown', 'keyup'])
    document.dispatchEvent(
      new KeyboardEvent(type, { key: 'Escape', code: 'Escape', bubbles: true, cancelable: true }),
    )
}

/** Whether Escape would close something here, and not open the settings. */
const escapeCloses = (): boolean =>
  G.ui.blocking() || G.deed.placing || placing() || !!G.occupation.now?.keys?.includes('Escape')

/**
 * The phone's own button closes what Escape closes; with nothing open it leaves the game to the phone, but not on the way
 * to another place.
 */
function handleBack(): boolean {
  if (holds.has('advertisement') || leaveFront()) return true
  if (!escapeCloses()) return G.transition.busy
  pressEscape()
  return true
}

function withdraw(): void {
  G.inkConfirm(
    '撤回后游戏会关闭，以停止广告服务。当前进度会保存，重新打开后仍可游玩。',
    () => {
      if (!save()) {
        G.ui.toast('存档失败，未撤回授权，请先检查存储空间。', 3)
        return
      }
      plugin('FennoPlatform')!
        .revokeConsent()
        .then(
          () => G.ui.toast('授权已撤回，进度已保存。', 2),
          () => G.ui.toast('请先关闭广告后重试。', 2),
        )
    },
    { title: '撤回广告授权', yes: '保存并撤回', no: '先不了' },
  )
}

function privacyCard(): void {
  const rows = [button('查看隐私政策', () => openConsent(false))]
  if (plugin('FennoPlatform')) {
    rows.push(button('撤回广告授权并关闭游戏', withdraw))
    rows.push(text('广告仅在你主动选择后播放。撤回授权保留存档；重新打开游戏后可继续正常游玩。'))
  }
  rows.push(text('版本 2.0 · Tollbrick'))
  addSettingsCard('其他', plugin('FennoPlatform') ? '隐私与广告' : '隐私', ...rows)
}

const LONGEST_CHECK = 10_000

/** Nothing is played before the policy was accepted; a check that fails or never ends counts as not accepted. */
async function checkConsent(): Promise<void> {
  hold('privacy-check')
  let accepted = false
  try {
    await inTime(async () => {
      accepted = !!(await plugin('FennoPlatform')!.status())?.policyAccepted
      if (accepted) closeQuestion() // asked meanwhile, when the answer comes late
    }, LONGEST_CHECK)
  } catch {
    // asked below
  } finally {
    if (!accepted) openConsent(true)
    release('privacy-check')
  }
}

export const installers = [
  installer('android-platform', (u) => {
    const platform = plugin('FennoPlatform')
    const bridge: PlatformBridge = {
      get paused() {
        return holds.size > 0
      },
      native: isNative(),
      save,
      openPrivacy: (first = false) => openConsent(first),
      status: async () => (platform ? platform.status() : { platform: 'web', adsConfigured: false }),
      showReward,
      handleBack,
    }
    G.FennoAndroid = bridge
    if (platform) G.ads?.setProvider({ isReady: () => !adBusy, show })
    u.extend('ui', 'menu', (prev) => (tab, refresh) => {
      prev(tab, refresh)
      if (G.ui.panelName === 'settings') guard('privacy settings', privacyCard)
    })
    if (typeof document === 'undefined') return
    window.FennoAndroid = bridge
    document.body.classList.toggle('platform-android', bridge.native)
    const look = (): void => (document.hidden ? hold : release)('visibility')
    document.addEventListener('visibilitychange', look)
    if (document.hidden) hold('visibility')
    if (!platform) return
    void guard('app state', () =>
      platform.addListener('appState', ({ active }) => (active ? release : hold)('native-background')),
    )
    void checkConsent()
  }),
]
