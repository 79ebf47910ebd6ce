/*
 * Draws the cloud save panel and carries out what its buttons ask, through the shell's
 * `FennoCloud` plugin. The account, the archive list, the busy flag and the notice are shared by
 * the whole module: jobs change them, and `render` builds the panel's lower part from them. A
 * press goes through `G.cloudSaves.action` to `ACTIONS`, where nearly every job runs inside
 * `request`. Uploading saves and checks the slot before sending it; downloading checks the text
 * and asks the player before `restore` replaces the slot and the page reloads.
 */
import { isMap } from '../core/is-map'
import { join } from '../core/join'
import { storage } from '../core/saves/storage'
import { installer } from '../core/units'
import { G } from '../game'
import { inkCard } from '../interface/kernel/confirm'
import { html, type Markup } from '../interface/kernel/html'
import { fill, from } from '../interface/kernel/page'
import { describe, ownerKey, replacedKey, valid } from './cloud'
import { type Account, type CloudArchive, type CloudPlugin, inTime, plugin } from './shell'

const SERVICE = 'TapTap'
const PANEL = 'cloud200'

let account: Account = { loggedIn: false }
let archives: CloudArchive[] = []
let busy = false
let notice = ''
/** Counts the openings: an answer for an earlier one is late. */
let opened = 0

const cloud = (): CloudPlugin | undefined => plugin('FennoCloud')
const LONGEST_REQUEST = 60_000
/** What the shell answers; nothing usable counts as an empty answer, and one that never comes as a failure. */
async function answer<T>(call: (service: CloudPlugin) => Promise<T>): Promise<Partial<T>> {
  // The call is made inside the timed callback, so whatever it throws arrives as a rejection too.
  const given = await inTime(() => call(cloud()!), LONGEST_REQUEST)
  return isMap(given) ? given : {}
}
const accountOf = async (call: (service: CloudPlugin) => Promise<Account>): Promise<void> => {
  // Built up from logged out, so an empty answer ends the login. A failed call never reaches the
  // assignment and leaves the account as it was.
  account = { loggedIn: false, ...(await answer(call)) }
}
const isOpen = (): boolean => G.ui.panelName === PANEL

/**
 * In milliseconds: the time noted in `extra` comes first, the shell's seconds are the fallback.
 * With no `extra` and a `modifiedTime` of 1700000000 this gives 1700000000000. Broken JSON takes
 * the same fallback, and with neither value the result is 0, which sorts as oldest.
 */
function savedAt({ extra, modifiedTime }: CloudArchive): number {
  const seconds = (modifiedTime ?? 0) * 1000
  try {
    return Number((JSON.parse(extra ?? 'null') as { savedAt?: unknown } | null)?.savedAt) || seconds
  } catch {
    return seconds
  }
}
/**
 * Of two equally old archives the one listed first stays; an empty list gives undefined.
 */
const latest = (): CloudArchive | undefined =>
  archives.reduce<CloudArchive | undefined>(
    (best, one) => (best && savedAt(best) >= savedAt(one) ? best : one),
    undefined,
  )
const date = (ms: unknown): string =>
  Number.isFinite(ms) ? new Date(ms as number).toLocaleString('zh-CN', { hour12: false }) : '未知时间'

async function list(): Promise<void> {
  const given = (await answer((service) => service.list())).archives
  // Entries that are no objects are dropped here, because later code reads fields from each one.
  archives = Array.isArray(given) ? given.filter(isMap) : []
}

function ask(message: string, title: string, yes: string): Promise<boolean> {
  G.ui.open('cloudconfirm')
  return new Promise((resolve) => {
    inkCard({
      title,
      body: html`<p>${message}</p>`,
      buttons: ['取消', yes],
      look: 'cloud-confirm',
      // Closed before the promise resolves, so the caller goes on with the question already gone.
      answered: (accepted) => {
        G.ui.close('cloudconfirm')
        resolve(accepted)
      },
    })
  })
}

const card = (name: string, what: string, when: string): Markup =>
  html`<div class="cloud-card"><small>${name}</small><b>${what}</b><span>${when}</span></div>`

/** The panel's lower part, drawn anew after every answer. */
function render(): void {
  // A request may end after the panel was closed; its results stay in the module and are drawn at
  // the next opening.
  if (!isOpen()) return
  const there = !!cloud()
  const { loggedIn } = account
  const here = G.save.read()
  const newest = latest()
  const owner = storage.get(ownerKey())
  const needsAccount = !there || !loggedIn
  // While a request runs, every button is disabled, whatever its own condition says.
  const button = (act: string, label: string, off: boolean): Markup =>
    html`<button class="btn" data-act="${act}" ${(busy || off) && html`disabled`}>${label}</button>`
  const body = document.querySelector('#panel .cloud')
  if (!body) return
  fill(
    body,
    html`<div class="cloud-top"><i class="seal">云</i><div><b>${loggedIn ? `已登录 ${SERVICE}` : `${SERVICE} 云存档`}</b>
        <small>${loggedIn ? account.name || `${SERVICE} 玩家` : '登录后，可在另一台设备恢复进度'}</small></div>
        ${loggedIn ? button('logout', '退出账号', needsAccount) : button('login', `登录 ${SERVICE}`, !there)}</div>
      <div class="cloud-cards">${card('本机进度', here ? describe(here) : '尚无保存的进度', here ? date(here.at) : '进入游戏后保存')}
        ${card(
          '云端进度',
          newest ? newest.summary : loggedIn ? '暂无云存档' : '登录后查看',
          newest ? date(savedAt(newest)) : '云端不会自动覆盖本机',
        )}</div>
      ${
        loggedIn &&
        !!owner &&
        owner !== account.openId &&
        html`<p class="quiet">本机进度曾关联另一个 ${SERVICE} 账号，上传前会再次确认。</p>`
      }
      <div class="cloud-acts">${button('upload', '上传当前进度', needsAccount)}
        ${button('download', '下载云端进度', needsAccount || !newest)}
        ${button('refresh', '刷新云档', needsAccount)}
        ${button('backup', '恢复下载前备份', storage.get(replacedKey()) === null)}</div>
      <p class="cloud-notice" role="status">${notice || '先保存在本机，再手动同步到云端。'}</p>
      <p class="quiet">离线也能游玩。下载需确认，覆盖前自动保留本机备份。功能测试存档不上传到正式云档。${
        !there && `本网页预览不支持 ${SERVICE} 云存档，请使用安卓安装包。`
      }</p>`,
  )
  // The buttons have just been drawn, so each drawing has to give them their handlers.
  for (const press of body.querySelectorAll<HTMLElement>('[data-act]'))
    press.onclick = () => void G.cloudSaves!.action(press.dataset['act']!)
}

/**
 * An error without a message, such as the one for a timeout, gets the general sentence.
 */
const told = (error: unknown): string =>
  (error instanceof Error ? error.message : (error as { message?: string } | null)?.message) ||
  '连接失败，本地存档未改变。'

/** One request at a time; `done` is said when it went well. */
async function request(job: () => Promise<unknown>, done?: string): Promise<void> {
  // A second press is dropped, not queued. Nothing is awaited between this test and setting the
  // flag, so two requests can't both get through.
  if (busy) return
  busy = true
  notice = `正在连接 ${SERVICE}…`
  render()
  try {
    await job()
    // Without `done` the notice that the job set itself stays; an empty string clears it, and the
    // standing hint shows instead.
    if (done !== undefined) notice = done
  } catch (error) {
    notice = told(error)
  } finally {
    // Cleared before drawing, or the buttons would be drawn disabled and stay so.
    busy = false
    render()
  }
}

/** The slot as it stands now, saved and checked. */
function snapshot(): string {
  if (!G.run.underWay) throw new Error('请先进入游戏再上传进度。')
  // Written first, so that the text read next holds the game as it is now and not an older save.
  if (!G.save.write('cloud-export')) throw new Error('本地保存失败，未上传。')
  const text = storage.get(G.save.KEY)
  // Throws for a missing or unusable text, which is why the result below can't be null.
  valid(text)
  return text!
}

async function upload(): Promise<void> {
  const owner = storage.get(ownerKey())
  const cancelled = (): void => {
    notice = '已取消上传。'
  }
  // A slot that was never linked to an account has no owner and passes without this question.
  if (
    owner &&
    owner !== account.openId &&
    !(await ask(`本机进度曾关联另一个账号。是否将它上传到当前 ${SERVICE} 账号？`, '确认账号', '上传到此账号'))
  )
    return cancelled()
  // Fetched anew, so the question names the archive that stands there now.
  await list()
  const newest = latest()
  // nobody is asked about a panel that is closed
  if (newest && !isOpen()) return cancelled()
  if (
    newest &&
    !(await ask(
      `云端：${newest.summary}（${date(savedAt(newest))}）。是否用当前本机进度替换？`,
      '覆盖云端进度',
      '上传替换',
    ))
  )
    return cancelled()
  // Taken only after the answers: a cancelled upload writes nothing to the slot.
  const payload = snapshot()
  const summary = describe(valid(payload))
  // The newest archive's `uuid` makes this a replacement; with none there, a new archive is made.
  await answer((service) => service.upload({ uuid: newest?.uuid ?? '', payload, summary }))
  // Reached only when the upload went through; a failure leaves the former owner noted.
  storage.set(ownerKey(), account.openId ?? '')
  await list()
  notice = '上传成功，云端进度已更新。'
}

async function download(): Promise<void> {
  await list()
  const newest = latest()
  if (!newest) throw new Error('当前账号没有云存档。')
  const { uuid, fileId } = newest
  const { openId, payload } = await answer((service) => service.download({ uuid, fileId }))
  // Stops before the player is asked and before the slot is touched.
  if (openId !== account.openId) throw new Error('账号发生变化，已取消恢复。')
  // Checked ahead of the question, which describes the save.
  const save = valid(payload)
  if (!isOpen()) return
  const question = `云端：${describe(save)}（${date(save.at)}）。下载会替换当前本机进度；替换前会保留一份备份。`
  if (!(await ask(question, '恢复云端进度', '备份并恢复'))) {
    notice = '已取消下载，本机进度未改变。'
    return
  }
  // `restore` keeps whatever is stored in the slot, so the running game has to be stored first for
  // the backup to hold the latest progress.
  if (!G.save.write('before-cloud-restore')) throw new Error('本地保存失败，未恢复云档。')
  // From here on `G.save.write` is refused, so the running game can't overwrite the restored slot
  // before the reload.
  G.cloudSaves!.restore(payload)
  storage.set(ownerKey(), account.openId ?? '')
  location.reload()
}

/** Swaps the slot with what the last restore replaced. */
async function backup(): Promise<void> {
  // Kept in a variable, since `restore` puts the current slot under this same key. Restoring twice
  // therefore brings back the first state.
  const copy = storage.get(replacedKey())
  if (copy === null) return
  try {
    const question = `备份：${describe(valid(copy))}。当前本机进度将先保存，再恢复这份备份。`
    if (!(await ask(question, '恢复本机备份', '恢复'))) return
    if (!G.save.write('before-backup')) throw new Error('本地保存失败，未恢复。')
    G.cloudSaves!.restore(copy)
    location.reload()
  } catch (error) {
    // This job runs outside `request`, so it has to show its own failure.
    notice = told(error)
    render()
  }
}

/**
 * The keys are the `data-act` values of the buttons.
 */
const ACTIONS: Record<string, () => Promise<void>> = {
  login: () =>
    request(async () => {
      await accountOf((service) => service.login())
      if (!account.loggedIn) throw new Error()
      await list()
    }, '登录成功，已读取云档列表。'),
  logout: () =>
    request(async () => {
      await accountOf((service) => service.logout())
      // The list belonged to the account that was just left.
      archives = []
    }, '已退出账号，本机进度保留。'),
  refresh: () => request(list, '云档列表已更新。'),
  upload: () => request(upload),
  download: () => request(download),
  backup,
}

function open(): void {
  G.ui.closeAll()
  const mine = ++opened
  from(
    G.scrolls.scroll('云存档', `${SERVICE} · 在不同设备继续种田`, html`<div class="cloud"></div>`, PANEL),
    'platform/cloud',
  )
  notice = ''
  render()
  // Without the plugin the panel stays as drawn, with the local progress and the hint about the
  // web preview.
  if (!cloud()) return
  void request(async () => {
    await accountOf((service) => service.status())
    if (mine === opened && account.loggedIn) await list()
  }, '')
}

export const installers = [
  installer(
    'v200_cloud',
    () => {
      join('cloudSaves', {
        open,
        action: async (key) => ACTIONS[key]?.(),
        // Later changes replace the account and the list, so a caller has to ask again to see
        // them.
        state: () => ({ account, archives, busy, notice }),
      })
    },
    1,
  ),
]
