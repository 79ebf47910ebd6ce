import type { AdResult, CloudArchive, Shell } from '../../src/platform/shell'

/** How the practice shell behaves; what it is asked is kept in `window.practice`. */
export interface Practice {
  /** Whether the policy was accepted earlier; "failing" refuses every answer about it, "hanging" gives none. */
  consent?: boolean | 'failing' | 'hanging'
  advert?: 'rewarded' | 'skipped' | 'no fill' | 'hanging'
  /** Whose archive a download brings. */
  archiveOf?: string
}
interface PracticeRecord {
  asked: string[]
  consent: boolean | 'failing' | 'hanging'
  /** What the cloud's account service does instead of answering. */
  cloud?: 'hanging' | 'empty' | undefined
  advert: NonNullable<Practice['advert']>
  archiveOf: string
  archives: (CloudArchive & { payload: string })[]
  /** The app goes to the back, or comes to the front again. */
  turn: (active: boolean) => void
  /** Ends an advert that hangs. */
  finish: () => void
}
declare global {
  interface Window {
    practice: PracticeRecord
  }
}

/** Runs in the page before the game: a phone's shell that plays every call from memory. */
export function practiceShell(how: Practice): void {
  let tell: (state: { active: boolean }) => void = () => {}
  const record: PracticeRecord = {
    asked: [],
    consent: how.consent ?? true,
    advert: how.advert ?? 'rewarded',
    archiveOf: how.archiveOf ?? 'me',
    archives: [],
    turn: (active) => tell({ active }),
    finish: () => {},
  }
  window.practice = record
  const refuse = (code: string): Promise<never> => Promise.reject(Object.assign(new Error(code), { code }))
  const never = (): Promise<never> => new Promise(() => {})
  const account = { loggedIn: false, openId: 'me', name: '小溪' }
  const told = async (loggedIn = account.loggedIn): Promise<typeof account> => {
    if (record.cloud) return record.cloud === 'hanging' ? never() : (undefined as never)
    return Object.assign(account, { loggedIn })
  }
  let adverts = 0
  const shell: Shell = {
    isNative: () => true,
    plugins: {
      FennoPlatform: {
        status: async () => {
          if (record.consent === 'failing') return refuse('DOWN')
          return record.consent === 'hanging' ? never() : { policyAccepted: record.consent }
        },
        acceptPrivacy: async () => {
          record.asked.push('accept')
          if (record.consent === 'failing') return refuse('DOWN')
          record.consent = true
        },
        exitGame: () => record.asked.push('exit'),
        revokeConsent: async () => void record.asked.push('revoke'),
        showReward: ({ placement }) => {
          record.asked.push(`advert ${placement}`)
          const watched: AdResult = { placement, rewarded: true, transactionId: `t${++adverts}` }
          if (record.advert === 'no fill') return refuse('AD_NO_FILL')
          if (record.advert === 'skipped') return refuse('AD_CANCELLED')
          if (record.advert === 'rewarded') return Promise.resolve(watched)
          return new Promise((resolve) => {
            record.finish = () => resolve(watched)
          })
        },
        addListener: (_, told) => {
          tell = told
        },
      },
      FennoCloud: {
        status: () => told(),
        login: () => told(true),
        logout: () => told(false),
        list: async () => ({ archives: record.archives }),
        upload: async ({ payload, summary }) => {
          record.archives = [{ uuid: 'u', fileId: 'f', summary, payload, modifiedTime: 1_700_000_000 }]
        },
        download: async () => ({ openId: record.archiveOf, payload: record.archives[0]!.payload }),
      },
    },
  }
  window.FennoShell = shell
}
