import { loadStep, things } from '../../core/declare'
import { join } from '../../core/join'
import { installer } from '../../core/units'
import { MANIFEST } from '../../data'
import { G } from '../../game'
import { swap } from '../../mountain/day'

/** Of `mine`: its mouth on the mountain. */
export interface MineGate {
  /** Shows the gate without its boards. */
  applyGate: () => void
  /** Tells a cat without strength to rest first: down there nobody comes to help. */
  tooTired: () => boolean
}

const BOARDED =
  '【洞口钉满了木板，挂着一块褪色的木牌：「旧矿塌方，勿入」。里面黑黢黢的，有风往外吹。得有把镐才撬得动这些板子——秦铁匠那儿能订。】'
const OPENED = [
  ['cat', '喵……', '【木板一块块撬了下来。里头是一条向下的坑道，一股凉风带着土腥味扑出来。】'],
  ['cat', '喵。', '【下面看不见底。带上光——火折子、火把或者油灯，还有几根木支护。】'],
] as const
const BLOWS = 3

function open(): void {
  const { mine, player } = G
  // as soon as the cat is free again: a press too many would lead it down into the dark unwarned
  const tell = (): void => {
    if (!G.transition.busy) G.ui.dialog(OPENED.map((line) => [...line]))
  }
  player.startAction('mine', 0.45, undefined, undefined, tell)
  mine.Q().gateOpen = true
  mine.applyGate()
  G.audio.sfx('success')
  G.camera.shake(0.3, 3)
}
function pry(left = BLOWS): void {
  const blow = (): void => {
    G.inv.spend(2)
    G.camera.shake(0.1, 1)
    G.mine.snd('rock')
    G.audio.sfx('twig')
    if (left > 1) pry(left - 1)
    else open()
  }
  G.player.startAction('mine', 0.44, blow, 0.55)
}

export const installers = [
  installer(
    'v117_mine',
    (u) => {
      join('mine', {
        applyGate: () => {
          if (G.world.id !== 'houshan' || !G.mine.Q().gateOpen) return
          const gate = G.world.ents.find((e) => e.act === 'mtn_mine')
          if (gate) swap(gate, 'set_mine_gate_1')
        },
        tooTired: () => {
          if (G.S.energy > 0) return false
          G.ui.toast('先歇一歇、吃点东西再下去。', 2.4)
          G.audio.sfx('fail')
          return true
        },
      })
      loadStep(u, 'houshan', 'the mine gate', () => {
        G.mine.applyGate()
        // for the blows at its boards
        void G.assets.load([MANIFEST.v117.anim.cat_mine.sheet])
      })
      things(u, {
        mtn_mine: {
          leads: true,
          label: () => (G.mine.Q().gateOpen ? '进旧矿洞' : G.mine.bestPick() ? '撬开洞口的木板' : '旧矿道口'),
          use: () => {
            const { mine } = G
            if (mine.Q().gateOpen) {
              if (!mine.tooTired()) mine.go(1, 'down')
              return
            }
            const pick = mine.bestPick()
            if (!pick) return G.ui.say('cat', '喵……', BOARDED)
            G.inv.hold(pick)
            pry()
          },
        },
      })
    },
    9,
  ),
]
