/*
 * Opens the town's ways into its hidden places. Each door becomes a thing named `jw_door:` and its
 * id, and its `use` refuses, asks or enters. Talks call the same `use`, so a lock holds there as
 * well.
 */
import { things } from '../../core/declare'
import { installer } from '../../core/units'
import { G } from '../../game'
import { spst } from './records'

/**
 * Declining has no action attached.
 */
const ask = (title: string, go: string, no: string, enter: () => void): void =>
  G.ui.choice(title, [[go, enter], [no]])

function granary(): void {
  if (G.outskirts.night()) return G.ui.say('粮仓', '仓门上了大锁，周仓头回家了。白天再来。')
  ask('裕丰粮仓', '进去抓老鼠', '不了', () => G.spaces.enterSpace('granary'))
}
function sideGate(): void {
  // The cook opens this after two gifts of fish; until then the gate answers with its bolt.
  if (gateOpen()) return G.spaces.enterSpace('garden', [33.5, 4.6, 'down'])
  G.ui.say('角门', '小木门从里面闩着。墙那边隐约有狗的鼻息。')
}
function roof(): void {
  const up = (): void => G.spaces.enterSpace('roof')
  const record = spst().roof
  // The first climb by night gives a warning that leads straight up. Marking it makes later nights
  // ask as the day does.
  if (!G.outskirts.night() || record.night) return ask('竹梯', '爬上屋顶', '不了', up)
  record.night = 1
  G.ui.say('cat', '喵……', '【天黑了，屋顶上看不清瓦，滑。……要上就小心些。】', up)
}

/** Whether the cook has left the garden's east gate open. */
export const gateOpen = (): boolean => G.S.v190.jw.chen?.door === true

/** Where the town leads into its hidden places. */
export const DOORS = {
  granary: { label: '粮仓', leads: '去粮仓', use: granary },
  garden: {
    label: '墙洞',
    leads: '钻去菜园',
    use: () => ask('墙洞', '钻进去（苏府菜园）', '算了', () => G.spaces.enterSpace('garden')),
  },
  garden2: { label: '角门', use: sideGate },
  roof: { label: '竹梯', leads: '爬上屋顶', use: roof },
}

export const installers = [
  installer(
    'v190_space',
    (u) => things(u, Object.fromEntries(Object.entries(DOORS).map(([id, door]) => [`jw_door:${id}`, door]))),
    2,
  ),
]
