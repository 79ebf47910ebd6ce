/** What a phone's shell may put into the page before the game starts. Nothing else asks where the game runs. */

export interface PlatformStatus {
  policyAccepted?: boolean
  platform?: string
  adsConfigured?: boolean
}
/** One advert's end, as told by whoever showed it. */
export interface AdResult {
  rewarded?: unknown
  placement?: unknown
  transactionId?: unknown
  reason?: unknown
}
export interface PlatformPlugin {
  status: () => Promise<PlatformStatus | undefined>
  /** Settles once the acceptance is stored on the device. */
  acceptPrivacy: () => Promise<unknown>
  exitGame: () => unknown
  /** Ends the advert service and the game; fails when that wasn't possible. */
  revokeConsent: () => Promise<unknown>
  /** Fails with a `code` when no advert was watched. */
  showReward: (what: { placement: string }) => Promise<AdResult | undefined>
  addListener: (event: 'appState', told: (state: { active: boolean }) => void) => unknown
}

export interface Account {
  loggedIn: boolean
  openId?: string
  name?: string
}
export interface CloudArchive {
  uuid: string
  fileId: string
  summary: string
  extra?: string
  /** In seconds. */
  modifiedTime?: number
}
export interface CloudPlugin {
  status: () => Promise<Account>
  login: () => Promise<Account>
  logout: () => Promise<Account>
  list: () => Promise<{ archives?: CloudArchive[] }>
  /** An empty `uuid` makes a new archive. */
  upload: (save: { uuid: string; payload: string; summary: string }) => Promise<unknown>
  download: (which: Pick<CloudArchive, 'uuid' | 'fileId'>) => Promise<{ openId?: string; payload: string }>
}

interface Plugins {
  FennoPlatform: PlatformPlugin
  FennoCloud: CloudPlugin
}
export interface Shell {
  isNative: () => boolean
  plugins: Partial<Plugins>
  /** Gives a plugin that the registry doesn't list yet. */
  register?: <K extends keyof Plugins>(name: K) => Plugins[K] | undefined
}
declare global {
  interface Window {
    FennoShell?: Shell
  }
}

const shell = (): Shell | undefined => (typeof window === 'undefined' ? undefined : window.FennoShell)
export const isNative = (): boolean => shell()?.isNative() === true
export const plugin = <K extends keyof Plugins>(name: K): Plugins[K] | undefined =>
  isNative() ? (shell()!.plugins[name] ?? shell()!.register?.(name)) : undefined

/** What the shell answers, or a failure once the time is up: it may never answer at all. */
export function inTime<T>(answer: () => Promise<T>, ms: number): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error()), ms)
    const done = (): void => clearTimeout(timer)
    void Promise.resolve().then(answer).then(resolve, reject).finally(done)
  })
}
