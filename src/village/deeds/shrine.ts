/*
 * Lets the cat burn incense at the village shrine for a favour, or lay down a crop to make amends.
 * Guilt, or a fame below the limit, blocks the incense; an offering clears the guilt and lifts the
 * fame back to the limit, which opens the incense again. Both rites check first and then start an
 * action, and only its callback takes the goods and writes the result.
 */
import { treeDay } from '../../calendar/days'
import { restore } from '../../cat/strength'
import { refuse, things } from '../../core/declare'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import type { Option } from '../../interface/interface.types'
import { html } from '../../interface/kernel/html'
import { conscience, FAVOURS, type FavourKind, grant, percent, strength } from './favours'
import { regard } from './reputation'

const INCENSE = 'incense'
const RITES: Record<FavourKind, { word: string; sticks: number; gift: string; told: string }> = {
  spd: {
    word: '点一炷香',
    sticks: 1,
    gift: '脚下轻快，移速',
    told: '香点着了，青烟直直往上。脚下轻快，移速',
  },
  eng: {
    word: '插三炷香',
    sticks: 2,
    gift: '力气耐用，体力',
    told: '三炷香插得稳稳的。人也松快，体力',
  },
}
/** Whoever is spoken of worse than this gets no light. */
const SHAME = -3
/**
 * A fame of -3 still passes and -4 does not, so an offering that lifts it to exactly -3 is enough.
 */
const foul = (): boolean => !!conscience().guilt || G.S.v115.fame < SHAME

function light(kind: FavourKind): void {
  const C = conscience()
  const { sticks, told } = RITES[kind]
  if (foul()) {
    G.audio.sfx('fail')
    return G.ui.say('cat', '喵……', '【线香怎么也点不着。心里有愧，得先供上一份菜赔个礼。】')
  }
  // Each kind has its own day mark: both incense rites fit into one day, but neither can be done
  // twice.
  if (C.shrine[kind] === treeDay()) return G.ui.toast('今天已经拜过这一炷了，明天再来。', 2)
  if (G.inv.count(INCENSE) < sticks) return void refuse(`需要线香 ${sticks} 支。杂货铺有卖。`)
  const pct = strength(kind)
  const hit = (): void => {
    const { S, player } = G
    G.inv.takeId(INCENSE, sticks)
    C.shrine[kind] = treeDay()
    grant(kind, pct)
    if (kind === 'eng') restore(Math.round(S.maxEnergy * pct))
    G.audio.sfx('bell')
    G.world.burst(player.x, player.y - 24, 'spark', 10)
    G.camera.shake(0.05, 1)
    const { name, note } = FAVOURS[kind]
    G.ui.floatText(player.x, player.y - 56, `${name} · ${note} +${percent(pct)}`)
    G.ui.hotbar()
    G.ui.toast(`${told} +${percent(pct)}。`, 2.6)
  }
  G.player.startAction('stretch', 0.9, hit, 0.6)
}

function offer(): void {
  const crop = (): string | undefined =>
    G.S.inv.find((slot) => slot && DATA.items[slot.id]?.type === 'crop')?.id
  if (!crop()) return G.ui.say('cat', '喵。', '【身上没有能供的菜。地里刚摘的最好。】')
  const hit = (): void => {
    // The bag is searched again when the action lands, since the crop seen at its start may be
    // gone by then.
    const item = crop()
    if (!item) return
    const C = conscience()
    const { v115 } = G.S
    const { guilt } = C
    G.inv.takeId(item, 1)
    C.guilt = 0
    G.audio.sfx('bell')
    G.ui.hotbar()
    // Lifted before the daily point is added: from -10, the first offering of a day ends at -2,
    // and a later one that day lifts only to -3.
    v115.fame = Math.max(SHAME, v115.fame)
    if (C.shrine.offer !== treeDay()) {
      C.shrine.offer = treeDay()
      regard(1, '供奉土地')
    }
    const { name } = DATA.items[item]!
    G.ui.toast(`供上一份${name}${guilt ? '，心里的疙瘩解开了，线香也点得着了' : ''}。`, 2.6)
  }
  G.player.startAction('stretch', 0.8, hit, 0.5)
}

function shrine(): void {
  const mood =
    G.S.v115.fame >= 40
      ? '祠前的香炉擦得锃亮，乡亲们都说你是个体面猫。'
      : foul()
        ? '香炉里的香灰冷冷的，像是知道点什么。'
        : '土地祠前摆着几个野果，香炉里还留着几截香脚。'
  const rite = (kind: FavourKind): Option => {
    const { word, sticks, gift } = RITES[kind]
    const note = `${gift} +${percent(strength(kind))}，四小时`
    return [html`${word}（线香 ×${sticks}）<small>${note}</small>`, () => light(kind)]
  }
  const vow = conscience().guilt ? '赔个礼，把心里的疙瘩解开' : '一份地里的菜，乡里声望 +1（一天一回）'
  G.ui.choice(G.inv.count(INCENSE) ? mood : `${mood}　手边没有线香，阿福的杂货铺有卖。`, [
    rite('spd'),
    rite('eng'),
    [html`供一份菜<small>${vow}</small>`, offer],
    ['离开', null],
  ])
}

export const installers = [
  installer('v117v', (u) => things(u, { vshrine: { label: '土地祠', use: shrine } }), 2),
]
