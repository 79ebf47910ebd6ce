/*
 * Offers two ways to win back strength in the village, a seat on a bench and a paid bowl of tea.
 * Both ask first and are counted in the day's record, so their limits start afresh when the day
 * key changes.
 */
import { restore } from '../../cat/strength'
import { G } from '../../game'
import { html } from '../../interface/kernel/html'
import { refuse } from '../../core/declare'
import { today } from './today'

const SITS = 4
const BOWLS = 3
const PRICE = 3

function sit(): void {
  const record = today()
  if (record.sit >= SITS) return G.ui.toast('今天歇得够多了，该干活了。', 1.8)
  record.sit++
  Object.assign(G.player, { state: 'life', life: 'sit', lifeT: 0 })
  G.player.setAnim('sit')
  G.audio.sfx('ui')
  restore(3)
}
export const bench = (): void =>
  G.ui.choice('坐下歇一会儿？', [
    [html`坐一会儿<small>体力 +3（一天歇 ${SITS} 回）</small>`, sit],
    ['不坐了', null],
  ])

function drink(): void {
  const record = today()
  // The pot is looked at before the purse, and a refusal for either reason takes no money and
  // counts no bowl.
  if (record.tea >= BOWLS) return G.ui.toast('茶壶见底了，明天再来。', 1.8)
  if (G.S.copper < PRICE) return void refuse('钱不够三文。', 1.6)
  G.S.copper -= PRICE
  record.tea++
  G.audio.sfx('eat')
  restore(15)
  G.ui.toast('热茶下肚，暖到脚尖。体力 +15', 2)
  G.errands.addRel('liuqing', 2)
}
/** The stove while nobody minds it. */
export const teaCorner = (): void =>
  G.ui.choice('茶炉还温着，桌上放着钱罐和粗瓷碗。', [
    [html`投三文，自取一碗<small>体力 +15（一天三碗）</small>`, drink],
    ['走开', null],
  ])
