/**
 * These unions of string literals add up to `Act`, the names for what a thing does when used.
 * Home, yard and village names go in as they are, while mountain, mine and town names get the
 * prefixes `mtn_`, `m7_` and `jw_`. So the `chest` of the home stays apart from `mtn_chest` and
 * `m7_chest`.
 */
type Home = 'bed' | 'chest' | 'furn181' | 'hearth225' | 'shedbin193' | 'shedfurn194' | 'v18bowl'
type Yard =
  | ('door' | 'garage220' | 'mailbox' | 'sign' | 'farmsign' | 'well' | 'placedobj' | 'crate192' | 'mill192')
  | ('forge' | 'storage' | 'tea' | 'wood' | 'bamboo_bench' | 'shed192' | 'granary' | 'jiegao' | 'v18')
  | ('compost1' | 'compost2' | 'burn' | 'mud' | 'gate' | 'woodpile' | 'tree181' | 'sapling181' | 'grove191')
  | ('bamboo' | 'shoot225' | 'teapick' | 'osm')
type Village =
  | ('vdoor' | 'vshrine' | 'vsign' | 'vtea' | 'vwine' | 'vbasket' | 'vgranary' | 'vwheel' | 'vfield')
  | ('afushop' | 'smithy' | 'bellows' | 'fairsign' | 'fair' | 'merchant' | 'vq' | 'vx')
type Mountain =
  | ('shrub' | 'rock' | 'log' | 'tea' | 'berry' | 'herb' | 'mush' | 'chest' | 'resin' | 'nest' | 'drop')
  | ('mine' | 'hut' | 'shed' | 'rest' | 'fall' | 'stele')
type Mine =
  | ('up' | 'down' | 'ore' | 'rubble' | 'relic' | 'chest' | 'sign' | 'sack')
  | ('repair' | 'bench' | 'bed' | 'crate' | 'hoist' | 'camphoist')
/**
 * The last group takes free text after the colon, so `jw_shop:` followed by any string is a valid
 * act.
 */
type Town =
  | ('gate' | 'arch' | 'temple' | 'tea' | 'signpost' | 'board' | 'notice' | 'notice223' | 'well' | 'fire')
  | ('scale' | 'stage' | 'suf' | 'ox')
  | `${'cat' | 'dock222' | 'door' | 'nest' | 'shop' | 'sp' | 'stall'}:${string}`

/** What a thing does when it is used. Features answer for these kinds with `things` of `core/declare.ts`. */
export type Act =
  (Home | Yard | Village | 'thicket' | 'vstele') | (`mtn_${Mountain}` | `m7_${Mine}` | `jw_${Town}`)
