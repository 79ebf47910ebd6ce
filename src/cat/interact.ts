/*
 * Builds the cat's probe and interact pair and the basic acts they lead to. probe works out the
 * bubble without changing anything, and interact does the deed; both start from the sensor point
 * and consider a person first, then the thing ahead, with paw work on the target tile and the
 * marked thing as fallbacks. Deeds on things go through G.acts.run, which lets the feature hooks
 * answer before its own small table. G.acts is looked up at the moment of the press, so it can be
 * set after interaction() has been joined to the player.
 */
import { VILLAGE } from '../data/village-name'
import { wayOf } from '../core/declare'
import { join } from '../core/join'
import { installer } from '../core/units'
import type { Act } from '../data/acts'
import { DATA, MAPS } from '../data'
import { G } from '../game'
import type { Entity } from '../world/world.types'
import { aside, unanswered } from './answers'
import type { Player, ProbeResult } from './cat.types'
import { usableAt } from './field-first'
import { markedThing } from './marked'

export interface Acts {
  /** Performs an entity's interaction by its kind. */
  run: (e: Entity) => void
}

const top = (e: Entity): number => (e.rect ? e.rect[1] : e.y)

/** Field work that paws can do: ripe or dead crops, and weeds. */
export const pawWork = (): { prompt: () => ProbeResult | null; run: () => boolean } => {
  // A crop counts only on the farm, and only when dead or at stage 3; one at stage 2 gives null,
  // so prompt and run go on to weeds.
  const crop = () => {
    const found = G.world.id === 'farm' ? G.farm.soilAt(...G.player.targetTile())?.crop : null
    return found && (found.dead || found.stage === 3) ? found : null
  }
  // Not tied to the farm, and the dtype must match exactly: a 'weedbig' is no work for paws.
  const weed = (): Entity | null => {
    const e = G.world.entAtTile(...G.player.targetTile())
    return e?.dtype === 'weed' ? e : null
  }
  return {
    prompt: () => {
      const found = crop()
      if (!found && !weed()) return null
      const [tx, ty] = G.player.targetTile()
      const label = !found ? '拔草' : found.dead ? '清理' : '收获'
      // Centred on the tile: for tile (10, 11) x is 336, and y is 342 over a crop or 348 over a
      // weed.
      return { label, x: tx * 32 + 16, y: ty * 32 - (found ? 10 : 4) }
    },
    run: () => {
      const P = G.player
      const [tx, ty] = P.targetTile()
      if (crop()) {
        // The tile was read before the action began, so the harvest hits that tile even if the cat
        // has turned by the time this runs. The sound needs a harvest that succeeded.
        const pick = (): void => {
          if (G.farm.harvest(tx, ty)) G.audio.sfx('harvest')
        }
        P.startAction('hop', 0.42, pick, 0.55)
        return true
      }
      const e = weed()
      if (!e) return false
      P.startAction('work', 0.46, () => {
        G.inv.spend(1)
        P.clearDebris(e)
      })
      return true
    },
  }
}

export const interaction = (): Partial<Player> => {
  const paws = pawWork()
  // The order of the cases matters. A thing that cannot answer leaves the bubble to paw work, but
  // a 'vdoor' approached from the side shows nothing at all. A label from the hooks is shown even
  // when the cat stands aside; without one, 'mtn_' acts stay silent and other things get a bubble
  // with no text, which still counts as a find for whoever calls probe.
  const offer = (e: Entity | null, x: number): ProbeResult | null => {
    if (!e?.act || unanswered(e)) return paws.prompt()
    if (e.act === 'vdoor' && aside(e, x)) return null
    const label = G.hooks.label(e)
    if (label) return { label, way: wayOf(e, label), x: e.x, y: top(e) - 12 }
    if (e.act.startsWith('mtn_')) return null
    if (!aside(e, x)) return { label: '', x, y: e.act === 'door' ? e.y - 60 : top(e) - 10 }
    return paws.prompt()
  }
  return {
    probe: () => {
      const [x, y] = G.player.sensor()
      const ahead = G.village.probe(x, y) ?? offer(usableAt(x, y), x)
      if (ahead) return ahead
      const marked = markedThing()
      // Judged from the cat's own x, not the sensor's, because the marked thing need not lie
      // ahead; interact uses P.x for the same test.
      const offered = marked && offer(marked, G.player.x)
      // the hint hangs over the thing, not over a cat that looks elsewhere
      return offered && { ...offered, x: marked.x }
    },

    interact: () => {
      const P = G.player
      const [x, y] = P.sensor()
      const person = G.village.at(x, y)
      if (person) return G.village.talk(person)
      const e = usableAt(x, y)
      if (e?.act && !unanswered(e) && !aside(e, x)) return G.acts.run(e)
      // True means an action was started, which ends the press; false lets the marked thing,
      // water, food and finally a meow have their turn.
      if (paws.run()) return
      const marked = markedThing()
      if (marked && !unanswered(marked) && !aside(marked, P.x)) return G.acts.run(marked)
      if (G.world.isWater(...P.targetTile()))
        return G.ui.say(
          'cat',
          '喵……',
          G.world.frozen
            ? '【溪面结了冰，冰底下有鱼影在动。】'
            : '【河水清清的，能看见小鱼。换上钓竿试试？】',
        )
      const held = G.inv.sel()
      if (held && DATA.items[held.id]?.energy) return P.askEat(G.S.sel)
      P.meow()
    },
  }
}

/** The kinds of the cabin and the yard; every other feature answers through the farm layer's hooks. */
const baseActs = (): Acts => {
  const open = (show: () => void): void => {
    G.audio.sfx('open')
    show()
  }
  const kinds: { [K in Act]?: (e: Entity) => void } = {
    door: () => {
      const out = MAPS['farm'].triggers[0]
      if (out) G.warp(out.warp)
    },
    well: ({ t }) => {
      // The water is filled to capacity whether or not a can is carried; only the message depends
      // on owning one.
      G.S.water = DATA.cfg.canCapacity
      G.audio.sfx('well')
      G.ui.hud()
      const water = t.startsWith('rain_barrel') ? '雨水' : '井水'
      G.ui.say('cat', '喵。', `【${water}凉凉的。${G.inv.count('can') ? '水壶灌满了。' : ''}】`)
    },
    mailbox: () => open(() => G.deed.mailbox()),
    forge: () => open(() => G.ui.forge()),
    storage: () => G.ui.buildSite('storage'),
    tea: () => G.ui.buildSite('tea'),
    sign: () =>
      G.ui.say('sys', `木牌：东边 → ${VILLAGE}`, '过了溪桥，一直往东。逢五赶集，县城粮行每季下乡两回。'),
    bed: () => {
      // From minute 1080 on the question no longer warns that sleeping ends the day. The second
      // choice has no callback, so it changes nothing here.
      const light = G.S.minutes < 1080
      const title = light ? '天还亮着呢。要现在就睡觉吗？' : '窝里暖烘烘的。要睡觉吗？'
      G.ui.choice(title, [
        [light ? '睡觉（结束今天）' : '睡觉', () => G.day.sleep()],
        [light ? '再玩会儿' : '再等等'],
      ])
    },
  }

  /** The cabin's welcome: nothing of it is lost, also with a full bag. */
  const gift = (chest: Entity): void => {
    // With the flag set, a later chest interaction skips the gift and goes to the hooks. The save
    // at the end comes after both flag and items, so it records them together.
    G.S.flags['gift'] = true
    const found = [
      ['seed_radish', 10],
      ['rice_ball', 1],
    ] as const
    for (const [id, n] of found) G.inv.hold182(id, n)
    const names = found.map(([id, n]) => `+${n} ${DATA.items[id]?.name ?? id}`)
    G.ui.floatText(chest.x, top(chest) - 20, names.join('　'))
    G.audio.sfx('chest')
    G.ui.hotbar()
    G.save.write('chest')
  }

  return {
    run: (e) => {
      if (!e.act) return
      if (e.act === 'chest' && !G.S.flags['gift']) return gift(e)
      // A truthy answer from the hooks ends the matter, so a feature can take over a kind listed
      // above. An act known to neither does nothing.
      if (G.hooks.act(e)) return
      kinds[e.act]?.(e)
    },
  }
}

export const installers = [
  installer('player', () => {
    join('player', interaction())
    G.acts = baseActs()
  }),
]
