/** A spring morning: every bird has its own song, its own tree and its own patience. */
import { distant, song } from '../kit/creatures'
import type { Dice } from '../kit/dice'
import { around, bandpass } from '../kit/filter'
import { drift, white } from '../kit/noise'
import type { Recording } from '../kit/recording'
import { placed, Stage, VALLEY } from '../kit/room'
import { times, type Wave } from '../kit/wave'

const SECONDS = 32

/** 白头鹎, from the eaves: quick round syllables that talk. */
const BULBUL = [
  '1900-2320-2500:95 _45 2900-2700-2300:130 _40 2200-2800-3100:120 _50 2700-2400-1950:200',
  '1900-2320-2500:95 _45 2900-2700-2300:130 _40 3000-2500:85 _45 2200-2800-3100:120 _50 2700-2400-1950:200',
  '2200-2800-3100:110 _60 2700-2400-1950:190',
]
/** 乌鸫, on the highest branch: fluted, unhurried, with a whisper at the end. */
const BLACKBIRD = [
  '1560-1650-1650:210 _70 2080-2330-2270:260 _60 1850-1850-1790:320 _30 (5200-4100:55) _20 (4600-3600:50) _20 (5600-4300:60)',
  '2450-2600-2600:170 _90 2080-2080-1850:300 _50 2330-2600-2520:240 _30 (4300-5000:60) _20 (5400-3900:50)',
  '1760-1850-1800:180 _60 1760-1850-1800:180 _80 2330-2080-1650:340 _40 (5800-4400:60) _25 (4900-3800:55) _20 (4400-3500:50)',
]
/** 大山雀: two notes like a small saw, over and over. */
const TIT = [3, 4, 5].map((times) => Array(times).fill('5300-5050:85 _35 4050-3900:130 _60').join(' '))
/** 麻雀: gossip. */
const SPARROW = ['3200-4600-4000-2900:80', '3400-4300-2800:65', '3000-4800-3900-3100:95']
/** 布谷, beyond the fields. Everybody knows it, so it would give the loop away: the game lets it call when it likes. */
const CUCKOO = '600-645-640-630:170 _200 530-545-540-535:270'

function morning(dice: Dice) {
  const stage = new Stage(SECONDS, VALLEY, true)
  const bird = (songs: readonly string[], when: readonly number[], far: number, pan: number, gain = 1) => {
    for (const time of when) {
      const seat = { pan, gain: gain * dice.between(0.7, 1), room: 0.06 + 0.3 * far }
      stage.add(distant(song(dice.pick(songs), dice), far), time + dice.between(-0.3, 0.3), seat)
    }
  }
  bird(BULBUL, [1.2, 3.9, 12.4, 14.6, 17.5, 27.1], 0.35, -0.45)
  bird(BULBUL, [5.6, 15.9, 29.3], 0.65, 0.7)
  bird(BLACKBIRD, [7.4, 10.3, 20.2, 23.4, 26], 0.5, 0.35)
  bird(TIT, [9, 18.8, 25], 0.6, -0.75)
  for (const t of [2.6, 13.3, 21.8, 30.6]) bird(SPARROW, [t, t + 0.4, t + 0.7, t + 1.3], 0.5, -0.05, 0.6)
  // leaves, hardly there: without them the pauses would be holes
  const leaves = () => {
    const stir = drift(dice, SECONDS, 2.7, 0.004, 0.012),
      air = around(white(SECONDS, dice), (w) => bandpass(w, 1100, 0.4))
    return times(air, stir)
  }
  return stage.spread([leaves(), leaves()]).mix()
}

/** For the first moments of a game, until the whole morning has come. */
function fewBirds(dice: Dice) {
  const stage = new Stage(11, VALLEY, true)
  for (const [time, songs, far] of [
    [0.6, BULBUL, 0.35],
    [3.4, BLACKBIRD, 0.5],
    [6.2, TIT, 0.6],
    [8.3, BULBUL, 0.6],
  ] as const)
    stage.add(distant(song(dice.pick(songs), dice), far), time, { room: 0.06 + 0.3 * far })
  return stage.mix()[0]
}

function cuckoo(dice: Dice, variant: number): Wave {
  const calls = Array<string>(variant + 2)
    .fill(CUCKOO)
    .join(' _820 ')
  return placed(distant(song(calls, dice), 0.55), VALLEY, 0.5)
}

const birds: Recording[] = [
  { name: 'afar_cuckoo', family: 'effect', variants: 3, sound: cuckoo },
  // softer than the others: birds pierce, and cover wind, market and river
  { name: 'amb_birds_morning', family: 'ambience', lift: -1, loop: true, sound: morning },
  { name: 'birds', family: 'ambience', loop: true, sound: fewBirds },
]
export default birds
