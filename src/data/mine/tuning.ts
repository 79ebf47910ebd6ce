import type { Materials } from '../build/build.types'
import type { Layer } from '../merge'
import type { Tables } from '../types'

declare module '../types' {
  interface Tables {
    /** The old mine. */
    v117: MineTables
  }
  /** Ores by the names of their veins. */
  type Ore = 'coal' | 'copper' | 'iron' | 'silver' | 'crystal' | 'jade' | 'gold'
  interface MineTables {
    /** How many floors there are, and their size in tiles. */
    floors: number
    w: number
    h: number
    /** Four depths: name, floors, and the textures and bands of rock they are built from. */
    seg: readonly {
      name: string
      from: number
      to: number
      floor: string
      wall: string
      soft: string
      hard: string
      /** Bands of the fronts for rock, soft earth and hard rock. */
      face: readonly [wall: number, dirt: number, hard: number]
    }[]
    /** Old rest platforms: what mending one takes, what sitting there brings, and the share of energy after a night. */
    rest: {
      repair: Materials
      bench: { minutes: number; energy: number; perDay: number }
      sleepEnergy: number
    }
    gate: { hoist: Materials }
    /** Blows of a copper pick that each kind takes. */
    hard: Record<'dirt' | 'rock' | 'vein' | 'hard' | 'rubble', number>
    /** Worst first. */
    toolIds: readonly string[]
    pick: Record<string, { dmg: number; cost: number; dur: number; canHard: boolean }>
    /** What the cat carries without a basket. */
    carry: { hand: number }
    oreItem: Record<Ore, string>
    oreName: Record<Ore, string>
    /** The colour of its splinters. */
    oreChip: Record<Ore, string>
    /** By depth: what a chest may hold, with weights. */
    ores: readonly (readonly (readonly [Ore, weight: number])[])[]
    /** Notes beside a miner's remains. */
    remainsNote: { lines: readonly string[] }
    /** Reach of lights in pixels; how long they burn, in seconds of running clock; how often water drips on a torch. */
    light: Record<
      'striker' | 'torch' | 'lamp' | 'wallTorch' | 'none' | 'torchMinutes' | 'oilMinutes',
      number
    > & {
      drip: { every: number; chance: number }
    }
    /** Bad air: seconds that a bowl of tea protects, and what breathing it costs. */
    miasma: { tea: number; every: number; drain: number }
    collapse: {
      /** Tiles a side of a block of roof. */
      block: number
      /** Dug tiles from which it warns, and from which it hurries. */
      limitWarn: number
      limit: number
      /** Dug tiles that a prop makes up for, and within how many tiles. */
      prop: number
      propRadius: number
      /** Seconds of warning. */
      warn: number
      hurt: number
      firstHurt: number
    }
    spring: { every: number; heal: number }
    /** The share of carried ore that stays in the stash. */
    faint: { drop: number }
    hurt: Record<'bat' | 'spider' | 'scorpion' | 'rock', number>
    /** Of the smith's chain it depends what the ride asks. */
    basketRide: Record<'rope' | 'chain', { minutes: number; price: Materials }>
    /** What the shared crate takes, in its order. */
    stashIds: readonly string[]
  }
}

const depth = (n: 1 | 2 | 3 | 4, name: string, from: number, to: number) => ({
  name,
  from,
  to,
  floor: `floor${n}`,
  wall: `wall${n}`,
  soft: 'dirt',
  hard: n === 4 ? 'hard4' : 'hard3',
  face: [n - 1, 4, n === 4 ? 6 : 5] as const,
})

export const mineTuning = {
  v117: {
    floors: 60,
    w: 40,
    h: 30,
    seg: [
      depth(1, '浅层巷道', 1, 14),
      depth(2, '中层洞厅', 15, 29),
      depth(3, '深层水洞', 30, 44),
      depth(4, '古坑', 45, 60),
    ],
    rest: {
      repair: { timber: 4, fiber: 3 },
      bench: { minutes: 30, energy: 26, perDay: 3 },
      sleepEnergy: 0.9,
    },
    gate: { hoist: { timber: 6, fiber: 4 } },
    hard: { dirt: 2, rock: 4, vein: 4, hard: 6, rubble: 3 },
    toolIds: ['copper_pick', 'iron_pick', 'steel_pick'],
    pick: {
      copper_pick: { dmg: 1, cost: 2, dur: 0.5, canHard: false },
      iron_pick: { dmg: 1.5, cost: 2, dur: 0.46, canHard: true },
      steel_pick: { dmg: 2, cost: 2, dur: 0.42, canHard: true },
    },
    carry: { hand: 40 },
    oreItem: {
      coal: 'coal',
      copper: 'copper_ore',
      iron: 'iron_ore',
      silver: 'silver_ore',
      crystal: 'crystal',
      jade: 'jade',
      gold: 'gold_dust',
    },
    oreName: {
      coal: '煤',
      copper: '铜',
      iron: '铁',
      silver: '银',
      crystal: '水晶',
      jade: '玉',
      gold: '金砂',
    },
    oreChip: {
      coal: '#2b2b30',
      copper: '#b8623a',
      iron: '#7a5648',
      silver: '#e6eaf0',
      crystal: '#c8a8e8',
      jade: '#5aa878',
      gold: '#e8c040',
    },
    ores: [
      [
        ['coal', 4],
        ['copper', 2.5],
        ['iron', 4],
      ],
      [
        ['iron', 6],
        ['coal', 3],
        ['copper', 1.5],
        ['silver', 1],
      ],
      [
        ['silver', 3],
        ['iron', 4],
        ['crystal', 2],
        ['coal', 1],
        ['copper', 1],
      ],
      [
        ['jade', 3],
        ['gold', 1.2],
        ['crystal', 1.5],
        ['silver', 2],
        ['iron', 2],
      ],
    ],
    remainsNote: {
      lines: [
        '【一只烂了半边的褡裢，旁边压着一顶草帽。里面有张字条，墨字快看不清了：「山神庙的供牌，别拿。」】',
        '【锈铁镐斜插在土里，镐柄上系着一根红绳。像是有人挖着挖着，就再没回来。】',
      ],
    },
    light: {
      striker: 66,
      torch: 150,
      lamp: 215,
      wallTorch: 112,
      none: 26,
      torchMinutes: 60,
      oilMinutes: 180,
      drip: { every: 9, chance: 0.22 },
    },
    miasma: { tea: 240, every: 4, drain: 1 },
    collapse: {
      block: 8,
      limitWarn: 7,
      limit: 10,
      prop: 12,
      propRadius: 6,
      warn: 20,
      hurt: 20,
      firstHurt: 10,
    },
    spring: { every: 3, heal: 3 },
    faint: { drop: 0.5 },
    hurt: { bat: 0, spider: 6, scorpion: 8, rock: 12 },
    basketRide: { rope: { minutes: 8, price: { fiber: 2 } }, chain: { minutes: 3, price: {} } },
    stashIds: [
      ...['coal', 'copper_ore', 'iron_ore', 'silver_ore', 'crystal', 'jade', 'gold_dust'],
      ...['copper_ingot', 'silver_ingot', 'steel_ingot', 'charcoal', 'stone', 'pelt'],
    ],
  },
} satisfies Layer<Tables>
