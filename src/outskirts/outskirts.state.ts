import { isMap } from '../core/is-map'
import type { State } from '../core/saves/state'
import { installer } from '../core/units'

const MERCHANT = 'qianzhanggui'

/** Replaces only what is missing or damaged. Who knows the grain merchant, or has been there, finds the road open. */
function repair(S: State): State {
  const { jw } = S.v190
  jw.open = jw.open === true
  for (const key of ['met', 'talk', 'seen'] as const) if (!isMap(jw[key])) jw[key] = {}
  const { met, talked = -1, pts = 0 } = S.vrel?.[MERCHANT] ?? {}
  if (met || talked >= 0 || pts > 0 || S.map === 'jiaowai') jw.open = true
  return S
}

export const installers = [
  installer('v190_jw', (u) => {
    u.extend('hooks', 'migrate', (prev) => (S) => repair(prev(S)))
  }),
]
