/*
 * Handles what happens when the cat uses a find in the village. An entity's kind picks its entry
 * in FINDS, which gives the button's label and the effect; the effect changes the commission's
 * record or the village flags. The joined act then checks the quests and refreshes the village.
 * The effects leave the entity itself alone: it goes because the refresh lays the finds anew from
 * the changed state.
 */
import { things } from '../../core/declare'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { WINTER } from '../../data/seasons'
import { G } from '../../game'
import { heard } from '../people/about'
import type { Entity } from '../../world/world.types'

const HERBS = [
  '【叶子对着长，边上带锯齿……是薄荷！】',
  '【贴着地长，叶脉一条条……车前草。】',
  '【闻着有股冲味儿，艾草没错。】',
]

const above = (e: Entity, text: string): void => G.ui.floatText(e.x, e.y - 30, text)
/**
 * Needs a record that has begun. The kinds that come here are laid out only at step 0, so there is
 * one.
 */
const done = (quest: string): void => {
  G.village.q(quest)!.step = 1
}
/** One more of a commission's places is done: tells how many, and moves it on with the last one. */
function tick(e: Entity): { n: number; all: boolean } {
  const quest = G.village.q(e.vq!)!
  const got = (quest.got ??= [])
  // A place counts once however often it is reported. With three places, 0 and 2 done give n = 2;
  // place 1 makes it 3 and moves the step to 1.
  if (!got.includes(e.vi!)) got.push(e.vi!)
  quest.n = got.length
  const all = quest.n >= DATA.village.pickups[e.vq!]!.length
  if (all) quest.step = 1
  return { n: quest.n, all }
}
/**
 * For commissions with a single thing to find: no counting, the first one found moves the step on.
 */
const found = (name: string) => (e: Entity) => {
  G.audio.sfx('pickup')
  above(e, `找到了${name}`)
  done(e.vq!)
}

const FINDS: Record<string, { label: string; take: (e: Entity) => void }> = {
  label: { label: '捡起来', take: found('酒签') },
  dragonfly: { label: '捡起来', take: found('竹蜻蜓') },
  cloth: {
    label: '捡起来',
    take: (e) => {
      const { n, all } = tick(e)
      G.audio.sfx('pickup')
      above(e, `布条 ${n}/3`)
      if (all) G.ui.toast('布条找齐了，再备 2 根草绳交给陈婶。')
    },
  },
  herbs: {
    label: '闻一闻',
    take: (e) => {
      tick(e)
      G.ui.say('cat', '喵？', HERBS[e.vi! % HERBS.length])
    },
  },
  mill: {
    label: '树枝',
    take: (e) => {
      // The twigs lie there before the miller has asked, and tick needs a record, so without one
      // the cat gets just a hint.
      if (!G.village.q('mill'))
        return G.ui.say('cat', '喵？', '【水槽里卡着一堆树枝。水磨那边的人应该知道怎么回事。】')
      const { n, all } = tick(e)
      G.audio.sfx('twig')
      G.world.burst(e.x, e.y - 6, 'wood', 6)
      above(e, `清走了 ${n}/3`)
      if (!all) return
      // From the next refresh on, this flag keeps the twigs away and lets the wheel turn unless
      // the world is frozen.
      G.S.vflags['millFixed'] = true
      // who heard it calls the cat over himself
      const wheel = G.world.frozen ? '等开了冻，磨轮就能转' : '磨轮吱呀吱呀转了起来'
      G.ui.toast(`水槽通了，${wheel}。${heard('tianshu') ? '' : '去告诉田叔吧。'}`)
      G.audio.sfx('splash')
    },
  },
  forage: {
    label: '采',
    take: (e) => {
      const { vflags, season } = G.S
      const today = G.hooks.dayKey()
      // Day and list are replaced together, so yesterday's places never mix with today's.
      if (vflags['forageDay'] !== today || !Array.isArray(vflags['forageGot']))
        Object.assign(vflags, { forageDay: today, forageGot: [] })
      ;(vflags['forageGot'] as number[]).push(e.vi!)
      // The place's index decides: place 2 gives a mushroom, place 3 a bamboo shoot, or a winter
      // shoot in winter.
      const item = e.vi! % 2 === 0 ? 'mushroom' : season === WINTER ? 'winter_shoot' : 'bamboo_shoot'
      G.inv.hold182(item, 1)
      G.audio.sfx('pickup')
      above(e, `+1 ${DATA.items[item]!.name}`)
    },
  },
}

export const installers = [
  installer(
    'village',
    () => {
      join('village', {
        act: (e) => {
          // A kind without an entry has no effect, but the check and the refresh still run.
          FINDS[e.vq ?? '']?.take(e)
          G.quest.check()
          G.village.refresh()
          G.ui.hotbar()
        },
      })
    },
    7,
  ),
  installer(
    'v110',
    (u) =>
      things(u, { vq: { label: (e) => FINDS[e.vq ?? '']?.label ?? null, use: (e) => G.village.act(e) } }),
    4,
  ),
]
