/*
 * Handles the finds on the roof outside the run itself: a letter to carry to the deck, a hut that
 * opens after a win, and five chimes. Progress is kept as flags in the saved roof record, and each
 * reward is tied to its flag, so a later visit gets only a line of talk. takeLetter is reached
 * through the outskirts hooks, the others by import.
 */
import { installer } from '../../../core/units'
import { G } from '../../../game'
import { html } from '../../../interface/kernel/html'
import { spst } from '../records'
import { grant, note, think } from '../rewards'

const CHIMES = 5
const record = () => spst().roof

/** The line over the roof while nobody runs. */
export function roofStrip(): void {
  const { best, letter, deck, hut, wins } = record()
  G.spaces.spHud(
    html`瓦檐巷屋顶${best ? html` <i>·</i> 最高 <b>${best}</b> 分` : ''}
    ${letter === 1 ? html`<i>·</i> 怀里揣着<b>信</b>（送到晒台）` : ''} ${deck ? html`<i>·</i> 晒台 ✓` : ''}
    ${hut ? html`<i>·</i> 小屋 ✓` : ''}
    <i>·</i> ${wins ? html`跑赢 <b>${wins}</b> 回` : '往右过红线开跑'}`,
  )
}

function takeLetter(): void {
  const r = record()
  // Stops for 1 and for 2, so a delivered letter is not handed out again.
  if (r.letter) return
  // Room is checked before anything changes, so a cat with a full bag can come back and ask again.
  if (!G.safeStore.fits([['letter_red', 1]])) return G.ui.say('柳大伯', '你这包袱都满了，腾个地方再来拿信。')
  G.inv.add('letter_red')
  r.letter = 1
  G.audio.sfx('pickup')
  G.ui.hotbar()
  G.ui.dialog([
    ['柳大伯', '就是这封。红签那面朝上，晒台上的竹篮里一放就成。'],
    ['cat', '喵。', '【得到：信。从瓦檐巷的竹梯上屋顶。】'],
  ])
}
export function visitDeck(): void {
  const r = record()
  note('mijing', 'roof_deck')
  if (r.deck) return think('喵。', '晒台上的竹篮空着，篮底压着一块小石头。风吹得晒架吱吱响。')
  // Needs the letter both in the record and in the bag, or the reward would be given with nothing
  // to deliver.
  if (r.letter !== 1 || !G.inv.count('letter_red'))
    return think('喵？', '晒台上有只空竹篮，篮边写着：「信放这儿」。……谁的信？问问茶楼的柳大伯。')
  G.inv.takeId('letter_red')
  r.letter = 2
  r.deck = 1
  G.audio.sfx('success')
  grant('furn_dovecote')
  G.inv.earn(40)
  G.ui.hotbar()
  roofStrip()
  G.ui.dialog([
    ['cat', '喵！', '【信放进竹篮。篮底压着一张纸条：「送信的，鸽舍那只旧笼子给你。——老友」】'],
    ['cat', '喵～', '【得到：鸽笼（摆件），竹篮边上还有 40 文。】'],
  ])
}
export function visitHut(): void {
  const r = record()
  note('mijing', 'roof_hut')
  if (r.hut) return think('喵……', '秘密小屋里铺着旧毯子，晒得暖暖的。')
  // won is only read here; without it the hut stays shut and no flag is set.
  if (!r.won)
    return G.ui.dialog([
      ['cat', '喵？', '【小屋的门闩着，门缝里透出一点暖黄的灯光。】'],
      ['cat', '喵……', '【门楣上刻着一行小字：「想进来，先跑赢屋顶上那只大虎斑。」】'],
    ])
  r.hut = 1
  grant('furn_roof_lamp')
  G.inv.earn(80)
  G.audio.sfx('chest')
  roofStrip()
  G.ui.dialog([
    ['cat', '喵！！', '【屋顶最里头，竟然搭着一间小木屋。门口一盆花，屋里一盏小油灯。】'],
    ['cat', '喵～', '【不知道是谁的秘密基地。灯借走啦。（摆件：屋顶油灯，另得 80 文。）】'],
  ])
}

const rung = (): number => Object.keys(record().chimes ?? {}).length
/** Only the first five ever count. */
export function takeRunChime(): number {
  const n = rung()
  if (n >= CHIMES) return CHIMES
  // The running number keeps keys apart when several chimes are taken on one day; the third is
  // stored under r2 and the day.
  record().chimes![`r${n}_${G.outskirts.dayKey()}`] = 1
  return n + 1
}
/** Also when the day ended before the cat was back on the deck. */
export const chimesDue = (): boolean => rung() >= CHIMES && !record().chime5
/**
 * Does not check the count or the flag itself, so chimesDue has to be asked first.
 */
export function giveChimes(): void {
  record().chime5 = 1
  grant('furn_chime_string')
  note('yequ', 'chime5')
  think('喵～', '五只风铃都找齐了，串成一串——回家挂在屋檐下吧。（摆件：风铃串。）')
}

export const installers = [
  installer('v190_space3', () => Object.assign(G.outskirts.hooks, { takeLetter }), 2),
]
