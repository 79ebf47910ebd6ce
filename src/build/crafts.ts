import { join } from '../core/join'
import { installer } from '../core/units'
import { DATA } from '../data'
import type { BenchCraft } from '../data/build/build.types'
import { G } from '../game'
import { siteFoot } from './sites'

/** Of `skills`. */
export interface Skills {
  /** Whether a recipe or craft has been learnt. */
  knows: (recipe: string) => boolean
  /** False when the cat knows it already. */
  learn: (recipe: string, silent?: boolean) => boolean
}
/** Of `build`. */
export interface Crafting {
  /** Makes one batch of a row of the craft tables; false when it can't be made now. */
  craft110: (key: string) => boolean
}

/** Any paw can twist grass. */
const BORN_WITH = 'basic220'

const skills: Skills = {
  knows: (recipe) => recipe === BORN_WITH || G.S.recipes.includes(recipe),
  learn: (recipe, silent) => {
    if (G.skills.knows(recipe)) return false
    G.S.recipes.push(recipe)
    const lesson = DATA.recipes?.[recipe]
    if (!silent && lesson) {
      G.audio.sfx('success')
      G.ui.toast(`学会了「${lesson.name}」：${lesson.desc}`, 3)
    }
    return true
  },
}

/** While set, no message comes up: the benches tell the whole of a press in one. */
let quiet = false

export const bagTakes = (id: string): boolean => G.S.inv.some((s) => !s || s.id === id)

/** What a press at a bench sounds like, and its save; the benches call it once for all pieces of a press. */
export function finishWork(bench: string, reason = 'craft'): void {
  G.audio.sfx(bench === 'forge' ? 'forge' : 'craft')
  if (bench === 'forge') {
    const { x, y } = siteFoot('forge')
    G.world.burst(x, y - 30, 'spark', 9)
  }
  G.save.write(reason)
}

function basketDone(): void {
  const wish = G.village.q('basket')
  if (!wish || wish.done) return
  wish.done = true
  G.audio.sfx('success')
  G.ui.toast('委托完成「一只背篓」：以后负重大多了，菜、粮、矿、木头都往背篓里放了！', 3)
}

/** One batch of anything a bench makes, furniture too. Nothing is used up unless the bag has room. */
export function make({ out, n = 1, need, bench, rec }: BenchCraft, reason?: string): boolean {
  if ((rec && !G.skills.knows(rec)) || !G.build.has(need) || !bagTakes(out)) return false
  quiet = true
  try {
    G.build.consume(need)
    G.inv.hold182(out, n)
  } finally {
    quiet = false
  }
  if (!G.wood.benchMode) finishWork(bench, reason)
  if (out === 'basket') basketDone()
  return true
}

export const installers = [
  installer('systems', () => {
    join('build', {
      craft110: (key) => {
        const row = DATA.crafts?.[key] ?? DATA.pcCrafts?.[key]
        return !!row && make(row)
      },
    })
  }),
  installer('v110', () => void join('skills', skills), 1),
  installer('v113', (u) => {
    u.extend('ui', 'toast', (prev) => (message, seconds) => {
      if (!quiet) prev(message, seconds)
    })
  }),
]
