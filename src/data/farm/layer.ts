/*
 * Supplies the numbers and items for tending the soil: fertility, canals, composting, burning and
 * bamboo. The declarations first add the `v110` table and some item and crop fields to the shared
 * types; farmLayer then fills in the table and the items, which name each other by id.
 */
import type { Layer } from '../merge'
import type { ItemDef, Tables } from '../types'

declare module '../types' {
  interface Tables {
    /** The farming layer's numbers; trade adds its own keys. */
    v110: FarmTables
  }
  interface FarmTables {
    /**
     * As filled in below, the start of 50 lies between poor at 30 and rich at 70, and the fallow
     * cap of 60 stays under rich.
     */
    fert: {
      start: number
      fallowCap: number
      fallowDay: number
      harvestCost: number
      poor: number
      rich: number
    }
    canal: {
      inlet: number
      jiegao: number
      siltAfterRain: number
      digEnergy: number
      digMin: number
      /**
       * This layer leaves it unset, so a reader has to cope with undefined.
       */
      wellR?: number
    }
    compost: { cap: number; days: number; out: number; inputs: string[] }
    /**
     * `need` pairs an item id with a count: 4 of weed_bundle and 3 of wood. Renaming an item means
     * changing it here and in the compost's `inputs`.
     */
    burn: { need: [item: string, n: number][]; out: number }
    bamboo: { perDay: number }
    farm: { burn: Point; mud: Point[] }
  }
  interface ItemDef {
    /** Fertility a fertiliser adds. */
    fert?: number
  }
  interface CropDef {
    /** Items a crop gives before fertility has its say. */
    yieldBase?: number
    /** Fertility given back at harvest. */
    fertGain?: number
  }
}

/**
 * The amount stands twice, as `fert` and in the words of `desc`, so change both together. No price
 * is set; manure adds its own.
 */
const fertiliser = (name: string, fert: number, sell: number, desc: string): ItemDef => ({
  name,
  type: 'fert',
  fert,
  sell,
  desc,
})

export const farmLayer = {
  v110: {
    fert: { start: 50, fallowCap: 60, fallowDay: 1, harvestCost: 10, poor: 30, rich: 70 },
    canal: { inlet: 20, jiegao: 12, siltAfterRain: 0.15, digEnergy: 4, digMin: 20 },
    compost: { cap: 10, days: 7, out: 10, inputs: ['weed_bundle'] },
    burn: {
      need: [
        ['weed_bundle', 4],
        ['wood', 3],
      ],
      out: 2,
    },
    bamboo: { perDay: 3 },
    farm: {
      burn: [424, 612],
      mud: [
        [1222, 897],
        [1230, 1153],
      ],
    },
  },
  items: {
    green_bamboo: {
      name: '青竹',
      type: 'material',
      sell: 4,
      desc: '从院西竹丛砍下的青竹，在篾匠凳上能劈成篾片。',
    },
    iron_spade: {
      name: '铁锹',
      type: 'tool',
      maxDur: 150,
      desc: '平头铁锹。挖水渠、清淤泥、挖河泥都靠它。用坏了找秦铁匠修。',
    },
    gate_board: {
      name: '闸板',
      type: 'placeable',
      sell: 18,
      desc: '对着水渠使用，装一道木闸；再对着闸口互动可以开关。',
    },
    ash: fertiliser('草木灰', 10, 3, '烧荒得来的草木灰。撒在耕地上，地力 +10。'),
    compost: fertiliser('沤肥', 20, 6, '沤肥坑里沤熟的肥。撒在耕地上，地力 +20。'),
    manure: { ...fertiliser('粪肥', 30, 5, '阿福从养鸭的人家收来的粪肥。地力 +30。'), price: 30 },
    mud: fertiliser('河泥', 15, 2, '溪边挖来的肥河泥。地力 +15。'),
    weed_bundle: {
      name: '杂草捆',
      type: 'material',
      sell: 1,
      desc: '4 份杂草在篾匠凳扎成一捆。可投入沤肥坑或烧草木灰。',
    },
  },
} satisfies Layer<Tables>
