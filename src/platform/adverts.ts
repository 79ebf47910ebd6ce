/*
 * Offers a reward for an advert and gives it at most once per showing. A press on an element with
 * `data-advert` goes to `request`, which explains a refusal or asks the player; `play` then shows
 * the advert through the provider, and `settle` checks the answer, grants the reward and saves.
 * How much is left is worked out from the saved record, while `busy` and the provider live only in
 * memory.
 */
import { guard } from '../core/guard'
import { installer } from '../core/units'
import { DATA } from '../data'
import type { Tables } from '../data/types'
import { G } from '../game'
import { inkCard } from '../interface/kernel/confirm'
import { html, type Markup } from '../interface/kernel/html'
import { sound } from '../interface/kernel/page'
import { advertRecord } from './adverts.state'
import type { AdResult } from './shell'

export type Placement = 'bag' | 'daily'
export interface AdProvider {
  /** Absent means always ready. */
  isReady?: (placement: string) => boolean
  /**
   * The promise may reject or bring nothing; neither earns a reward.
   */
  show: (placement: string) => Promise<AdResult | undefined>
}
/** Adverts are only ever watched by the player's own choice, and only where a shell can show them. */
export interface Adverts {
  readonly cfg: Tables['ads']
  provider: AdProvider | null
  /** One plays. */
  busy: boolean
  setProvider: (provider: AdProvider | null) => void
  ready: (placement: string) => boolean
  left: Record<Placement, () => number>
  /** What the daily gift may be. */
  pool: () => string[]
  request: (placement: string) => void
  play: (placement: string) => Promise<void>
  /** The entries on the bag and on the cat's page; nothing where no advert can be shown. */
  bagCell: () => Markup | ''
  dailyButton: () => Markup | ''
}

/** No advert holds the game for longer. */
export const LIMIT = 180_000
/**
 * How many reward numbers a save keeps: the 65th pushes out the oldest.
 */
const REMEMBERED = 64

const QUESTIONS: Record<Placement, () => { title: string; message: string; yes: string; no: string }> = {
  bag: () => ({
    title: '多添几格',
    message: `看一段广告，行囊永久多出 ${DATA.ads.bag.slots} 格。（每个存档一回）`,
    yes: '看广告',
    no: '先不了',
  }),
  daily: () => ({
    title: '每日奖励',
    message: '谢谢你支持小作者和这款游戏！看一段广告，随手送你一件小东西。（每天一回）',
    yes: '支持一下',
    no: '下回吧',
  }),
}
const UNREWARDED: Record<string, string> = {
  skip: '广告没看完，这次没有奖励。',
  noad: '这会儿没有广告，晚些再来试试。',
  timeout: '广告没能加载出来，晚些再来试试。',
  error: '广告出了点问题，这次没有奖励。',
}
/**
 * Own keys only, so that a word such as `toString` is no placement.
 */
const isPlacement = (text: string): text is Placement => Object.hasOwn(QUESTIONS, text)
/**
 * A running number over all years, so the same day of another season differs. Were a season 28
 * days long, day 3 of season 1 in year 2 would be 9 × 28 + 3 = 255.
 */
const dayNo = (): number => (G.S.year * 4 + G.S.season) * DATA.cfg.seasonDays + G.S.day
const offered = (): boolean => DATA.ads.mode !== 'off' && !!G.ads!.provider

function thank(id: string): void {
  // Enter presses the card's button and goes no further, or the game beneath would get the key as
  // well.
  const enter = (e: KeyboardEvent): void => {
    if (e.key !== 'Enter') return
    e.preventDefault()
    e.stopImmediatePropagation()
    card.querySelector('button')!.click()
  }
  const card = inkCard({
    title: '谢谢支持',
    body: html`<p>${G.ui.icon(id, 'big')}<br><b>${DATA.items[id]!.name}</b></p><p>随手送你一件小东西，日子慢慢过。</p>`,
    buttons: ['收下'],
    // Removal needs the same function and the same capture flag as the adding below, or the
    // listener would outlive the card.
    answered: () => document.removeEventListener('keydown', enter, true),
  })
  document.addEventListener('keydown', enter, true)
}

/** Hands over the reward; the chance stays when the bag has no room. */
const GRANTS: Record<Placement, () => void> = {
  bag: () => {
    const { slots } = DATA.ads.bag
    // Empty slots are null, so the bag grows at its end and what it holds keeps its place.
    G.S.inv.push(...Array.from({ length: slots }, () => null))
    advertRecord().bagN++
    sound('success')
    G.ui.hotbar()
    G.ui.hud()
    G.ui.toast(`行囊多了 ${slots} 格，现在共 ${G.S.inv.length} 格。`, 2.6)
    // An open bag page is drawn again to show the new slots.
    if (G.ui.panelName === 'menu') G.bagPanels.bag('bag', true)
  },
  daily: () => {
    const pool = G.ads!.pool()
    if (!pool.length) return
    const id = G.util.pick(pool)
    // A truthy answer means the item found no room. The day is marked only further down, after the
    // item is in the bag.
    if (G.inv.add(id, 1, true)) {
      G.ui.toast('行囊满了，这份心意没装下，明天再来吧。', 2.6)
      return
    }
    advertRecord().dailyDay = dayNo()
    sound('success')
    G.ui.hotbar()
    if (G.ui.panelName === 'profile') G.ui.menu('profile')
    thank(id)
  },
}

function settle(placement: Placement, result: AdResult): void {
  const { rewarded, transactionId, reason } = result
  // All four must hold: a plain true, a number of its own that isn't empty, and the placement that
  // was asked for.
  const verified =
    rewarded === true &&
    typeof transactionId === 'string' &&
    transactionId.length > 0 &&
    result.placement === placement
  if (!verified) {
    // A reason that isn't in the table is told as a skipped advert.
    const why = typeof reason === 'string' && Object.hasOwn(UNREWARDED, reason) ? reason : 'skip'
    G.ui.toast(UNREWARDED[why]!, 2.2)
    return
  }
  const record = advertRecord()
  // What is left is checked again, since time has passed since the question. A number already
  // rewarded ends here without a word.
  if (record.transactions.includes(transactionId) || !G.ads!.left[placement]()) return
  GRANTS[placement]()
  // Noted before saving, so that the reward and its number reach the save together.
  record.transactions = [...record.transactions, transactionId].slice(-REMEMBERED)
  if (!G.save.write('ad-reward')) G.ui.toast('奖励已领取，但存档失败，请检查手机存储空间。', 3)
}

async function watch(provider: AdProvider, placement: Placement): Promise<AdResult> {
  let timer: ReturnType<typeof setTimeout> | undefined
  const late = new Promise<AdResult>((resolve) => {
    timer = setTimeout(() => resolve({ rewarded: false, reason: 'timeout' }), LIMIT)
  })
  // Called inside `then`, so that a provider that throws at once ends as an error just like one
  // that rejects.
  const shown = Promise.resolve()
    .then(() => provider.show(placement))
    .catch((): AdResult => ({ rewarded: false, reason: 'error' }))
  // Whichever comes first counts: after 180 seconds the player is let go, and a later answer from
  // the provider is ignored.
  const result = await Promise.race([shown, late])
  clearTimeout(timer)
  return result ?? {}
}

const adverts: Adverts = {
  get cfg() {
    return DATA.ads
  },
  provider: null,
  busy: false,
  setProvider(provider) {
    // Without a `show` function it counts as no provider, which also hides the entries.
    G.ads!.provider = typeof provider?.show === 'function' ? provider : null
  },
  ready(placement) {
    const { provider } = G.ads!
    if (!offered()) return false
    // Stays false unless the call below completes; a provider without `isReady`, or one that
    // answers nothing, counts as ready.
    let ready = false
    guard('advert ready', () => {
      ready = provider!.isReady?.(placement) ?? true
    })
    return ready
  },
  left: {
    bag: () => Math.max(0, DATA.ads.bag.perSave - advertRecord().bagN),
    // The whole daily allowance is gone after one gift, and is back as soon as the day number
    // differs.
    daily: () => (advertRecord().dailyDay === dayNo() ? 0 : DATA.ads.daily.perDay),
  },
  pool() {
    const { excludeTypes, excludeIds, excludePattern } = DATA.ads.daily
    const never = new RegExp(excludePattern)
    // An item is out as soon as one of the three rules names it: its type, its id or the pattern.
    return Object.entries(DATA.items).flatMap(([id, { type }]) =>
      excludeTypes.includes(type) || excludeIds.includes(id) || never.test(id) ? [] : [id],
    )
  },
  request(placement) {
    const { ads, ui } = G
    if (ads!.busy || !G.S || !isPlacement(placement)) return
    // The order picks the message: first what is used up, then a full bag, then a missing advert.
    // The bag's own offer needs no free slot.
    if (!ads!.left[placement]())
      ui.toast(placement === 'bag' ? '行囊已经加过格子了。' : '今天已经领过了，明天再来。', 1.8)
    else if (placement === 'daily' && G.S.inv.every(Boolean)) ui.toast('行囊满了，先腾出一格再来领。', 2.2)
    else if (!ads!.ready(placement)) ui.toast('这会儿没有广告，晚些再来试试。', 1.8)
    else {
      const { message, ...words } = QUESTIONS[placement]()
      G.inkConfirm(message, () => void ads!.play(placement), words)
    }
  },
  async play(placement) {
    const ads = G.ads!
    // Checked again, because the question may have stood open for long. `busy` is set before the
    // first wait, so a second call can't slip in.
    if (ads.busy || !isPlacement(placement) || !ads.left[placement]() || !ads.ready(placement)) return
    const game = G.S
    ads.busy = true
    G.ui.open('ad')
    let result: AdResult = {}
    try {
      result = await watch(ads.provider!, placement)
    } finally {
      // In `finally`, so that the game is released even if the wait fails.
      G.ui.close('ad')
      ads.busy = false
    }
    // another game may have been opened meanwhile
    if (G.S === game) settle(placement, result)
  },
  bagCell: () =>
    (offered() &&
      adverts.left.bag() > 0 &&
      html`<button class="slot ad-more" data-advert="bag" title="看一段广告，行囊永久多 ${DATA.ads.bag.slots} 格"
      ><span>＋${DATA.ads.bag.slots}</span><small>看广告</small></button>`) ||
    '',
  // Unlike the bag's entry, this one stays visible after use and only changes its look and words.
  dailyButton: () => {
    if (!offered()) return ''
    const open = adverts.left.daily() > 0
    return html`<button class="btn ad-daily ${open ? 'open' : 'off'}" data-advert="daily"
      title="${open ? '谢谢你支持小作者与游戏' : '今天已经领过了'}"><i class="gift"></i>${open ? '每日奖励' : '明日再来'}</button>`
  },
}

export const installers = [
  installer('v118_ads', () => {
    G.ads = adverts
    // Without a page there is nothing to press, but `G.ads` is set all the same.
    if (typeof document === 'undefined') return
    // before the page's own handlers: the press is the advert's alone
    window.addEventListener(
      'click',
      (e) => {
        // The target may be something without `closest`, such as the document itself; that press
        // is left alone.
        const entry = (e.target as Element | null)?.closest?.<HTMLElement>('[data-advert]')
        if (!entry) return
        e.preventDefault()
        e.stopImmediatePropagation()
        sound('ui')
        G.ads!.request(entry.dataset['advert']!)
      },
      true,
    )
  }),
]
