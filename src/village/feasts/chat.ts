/*
 * While a festival is on, answers a chat with a line about it, drawn from the villager's own
 * dialogue and a shared list. The index each villager said last is kept in the game state's flags,
 * the text last heard from anybody in a module variable, and both steer the draw away from
 * repeats. Without a festival, or for somebody who isn't among the village's npcs, the call goes
 * on to the earlier chat.
 */
import { isMap } from '../../core/is-map'
import { installer } from '../../core/units'
import { DATA } from '../../data'
import { G } from '../../game'
import { hello, nameOf } from '../talk/words'

/** What anybody may say while a festival is on. */
const SHARED: Record<string, readonly string[]> = {
  清明: [
    '门口插了柳枝，进出都要蹭一下肩膀。',
    '明前茶就这几天，过了谷雨再喝，是另一个味。',
    '孩子们的风筝缠到一处了，谁也不肯先剪线。',
    '上完坟回来，大家坐一张桌，茶都倒得满些。',
    '早上披蓑衣，晌午脱了，这会儿又想披上。',
  ],
  夏至: [
    '面要过凉水，水盆边围了一圈人。',
    '今天白天最长，活干完了，日头还挂着。',
    '新麦今天开磨，口袋都排到磨坊门外了。',
    '今年麦子好，面拉得长，挂在筷子上不断。',
  ],
  秋分: [
    '评比的秤擦过了，都说今年准。',
    '晒谷场黄了一地，走路得踮着脚。',
    '头等落谁家都好，已经有两家在互相让座了。',
    '白天黑夜一般长，谁也不欠谁。',
  ],
  冬至: [
    '汤圆浮起来才算熟，急着捞的都烫过嘴。',
    '春联还没干，先别卷。',
    '手一伸出来就凉，端着碗正好。',
    '过了今天，日头一天比一天收工晚。',
  ],
}

/** The villager's own words about the festival, and everybody's. */
function lines(villager: string, festival: string): string[] {
  const own = DATA.dialogue[villager]
  const pools = own ? [own.daily, own.morning, own.rain, own.close, ...own.season] : []
  const about = pools.flat().flatMap(([, text]) => (text.includes(festival) ? text : []))
  return [...about, ...(SHARED[festival] ?? [])]
}

/** By villager and day, the line said last; those of other days are forgotten. */
function lastSaid(): Record<string, number> {
  const flags = G.S.flags as Record<string, unknown>
  const day = String(G.hooks.dayKey())
  const known = isMap(flags['festSaid']) ? Object.entries(flags['festSaid']) : []
  return (flags['festSaid'] = Object.fromEntries(known.filter(([key]) => key.endsWith(day))))
}

/** The last line anybody said. */
let heard: string | undefined

export const installers = [
  installer(
    'v115',
    (u) => {
      u.extend('dialogue', 'chat', (prev) => (p, relation, first, done) => {
        const festival = G.villageLife.life.festOn()
        if (!festival || !DATA.village.npcs[p.id]) return prev(p, relation, first, done)
        const pool = lines(p.id, festival.name)
        const said = lastSaid()
        const key = p.id + G.hooks.dayKey()
        let index = Math.floor(G.util.rnd(0, pool.length))
        // A repeat moves one place on and wraps round: in a pool of 5, index 4 becomes 0. On a
        // villager's first chat of the day no index is stored, so the draw stands.
        if (index === said[key]) index = (index + 1) % pool.length
        // Neighbours don't repeat each other.
        if (pool[index] === heard) index = (index + 1) % pool.length
        said[key] = index
        heard = pool[index]
        // A stranger's greeting goes before the line in the same dialogue.
        G.ui.dialog([...(first ? hello(p.id) : []), [nameOf(p), pool[index]!]], done)
        return true
      })
    },
    6,
  ),
]
