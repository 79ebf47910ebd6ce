/*
 * Defines the one object through which modules reach each other, together with the types that
 * describe it. `G` starts empty and is filled while the program starts, so its members may be read
 * only inside functions that run later. Many subjects are accessors that lead to an object stored
 * under an older name; where several subjects have the same older name, they read and write the
 * same object. The table of older names therefore drives both the accessors and the matching
 * types, and a change to it alters which modules are merged.
 */
import type { Creation } from './core/core.types'
import type { ErrorRecord } from './core/errors'
import type { Lifecycle } from './core/lifecycle'
import type { Run } from './core/loop'
import type { SceneWarm, GroundRelease, MemoryTrim } from './core/memory'
import type { Util } from './core/util'
import type { InputDevices } from './core/input/input'
import type { Stick } from './core/input/stick'
import type { StickSettings } from './core/input/stick.panel'
import type { SaveModule } from './core/saves/saves'
import type { StartGame } from './core/saves/start-game'
import type { State } from './core/saves/state'
import type { Camera } from './core/screen/camera'
import type { Assets } from './core/screen/pictures'
import type { View } from './core/screen/view'
import type { Day } from './core/time/day'
import type { Transition } from './core/time/fade'
import type { Cats } from './core/title/coats'
import type { TitleFx } from './core/title/title'
import type { Journey, Travel } from './world/travel'
import type { World } from './world/world.types'
import type { TerrainModule } from './world/ground/corner-terrain'
import type { BigMap } from './world/map/big-map'
import type { MinimapShape } from './world/map/minimap'
import type { Spaces } from './world/spaces/spaces.types'
import type { BagPanels, BuildingScreens, FieldStores, Player } from './cat/cat.types'
import type { Reach } from './cat/held-target'
import type { Acts } from './cat/interact'
import type { HandFeel } from './cat/reach'
import type { Reticle } from './cat/reticle.draw'
import type { Inv } from './cat/bag/bag'
import type { CarryDrawing } from './cat/bag/carry.draw'
import type { Carrying, SingleLoad, LoadPace } from './cat/bag/load'
import type { Rewards, SafeStore } from './cat/bag/safe-store'
import type { Sorting } from './cat/bag/sorting'
import type { Granary } from './cat/bag/stores'
import type { WoodStore } from './cat/bag/wood'
import type { Equip } from './cat/bag/worn'
import type { Vault } from './cat/steps/vault'
import type { Ui, InkScroll } from './interface/interface.types'
import type { Layout } from './interface/layout'
import type { Options } from './interface/options'
import type { PauseButtons } from './interface/pause'
import type { ProfileParts } from './interface/profile.panel'
import type { Codex } from './interface/guide/codex'
import type { Guide } from './interface/guide/guide'
import type { Handbook, GuideBook } from './interface/guide/handbook.panel'
import type { Mailbox } from './interface/guide/mailbox.panel'
import type { Markers } from './interface/guide/markers.draw'
import type { ConfirmOptions } from './interface/kernel/confirm'
import type { CropTerms } from './farm/crop-seasons'
import type { CropVisual } from './farm/crop-status'
import type { Farm, FarmLayer, FieldCare, Yard } from './farm/farm.types'
import type { Growth } from './farm/growth'
import type { Fertility } from './farm/harvest'
import type { InkYard } from './farm/ink'
import type { YardObjects } from './farm/objects'
import type { SoilChip } from './farm/soil-chip'
import type { Canals, WaterReach } from './farm/water-works/canals'
import type { Gates } from './farm/water-works/gates'
import type { Wells } from './farm/water-works/wells'
import type { Boulders } from './farm/wild-land/boulders'
import type { ResourceSpots } from './farm/wild-land/litter-spots'
import type { Shoots } from './farm/wild-land/shoots'
import type { Calendar, Risks, Term } from './calendar/calendar.types'
import type { Heating } from './calendar/hearth'
import type { Benches, BenchScreens, ForgeScreen } from './build/bench.panel'
import type { Catalog } from './build/catalog.panel'
import type { Crafting, Skills } from './build/crafts'
import type { DeedPage } from './build/deed-page.panel'
import type { Available, MaterialStore } from './build/materials'
import type { YardThings } from './build/yard-things'
import type { Furnisher } from './build/home/placing'
import type { BuildingPlan } from './build/plan/placing'
import type { DecorRecords, YardDecor } from './build/yard/decor'
import type { FenceSprites } from './build/yard/fence-sprites'
import type { YardLayout } from './build/yard/layout'
import type { TapPlacement } from './build/yard/tap'
import type { FramePasses, GroundBake, LitSprites } from './effects/effects.types'
import type { Quality } from './effects/quality'
import type { DayColour } from './effects/sky/sun'
import type { Mine } from './mine/mine.types'
import type { Basket, BasketRides } from './mine/camp/basket'
import type { Camp, Chain } from './mine/camp/camp'
import type { Stash } from './mine/camp/stash'
import type { Grinding } from './mine/digging/wear'
import type { Furnace } from './mine/trade/furnace'
import type { Orders } from './mine/trade/orders'
import type { OreTrade } from './mine/trade/ore-tab'
import type { SmithTalk } from './mine/trade/smith'
import type { OccupationModule } from './minigames/occupation'
import type { Fishing } from './minigames/fishing/fishing'
import type { Outskirts } from './outskirts/outskirts.types'
import type { IllustratedBook } from './outskirts/book/book'
import type { WildCats } from './outskirts/cats/cats'
import type { Ducks } from './outskirts/river/ducks'
import type { Ferry } from './outskirts/river/ferry'
import type { Haulage } from './outskirts/trade/haul'
import type { TownTrade } from './outskirts/trade/trade.panel'
import type { Adverts } from './platform/adverts'
import type { PlatformBridge } from './platform/bridge'
import type { CloudSaves } from './platform/cloud'
import type { Box } from './vehicles/box.panel'
import type { Cargo } from './vehicles/cargo'
import type { CarpentersShop } from './vehicles/shop.panel'
import type { Vehicles } from './vehicles/vehicles'
import type { AudioModule } from './sound/sound.types'
import type { YearLetter } from './village/feasts/year-letter.panel'
import type { VillageLife } from './village/people/day/life'
import type { VillageLoad } from './village/people/market-places'
import type { People, Relations } from './village/people/people.types'
import type { Quests } from './village/quests/base-quests'
import type { Bellows } from './village/quests/bellows'
import type { Commissions } from './village/quests/quests.types'
import type { TeachersGift } from './village/talk/books/teacher'
import type { Books } from './village/talk/books/village-book.panel'
import type { Dialogue } from './village/talk/chat'
import type { TalkLog } from './village/talk/log.panel'
import type { RelationPage } from './village/talk/neighbours'
import type { Errands, Talk, VillageRecords } from './village/talk/talk.types'
import type { Acquaintances } from './village/talk/whereabouts'
import type { LevyLetter } from './village/trade/letters/letters.panel'
import type { Levy } from './village/trade/letters/levy'
import type { WinterOrders } from './village/trade/letters/winter-orders'
import type { Consignment } from './village/trade/market/consign'
import type { FairBuys } from './village/trade/market/fair.panel'
import type { MarketDays, NewYearFair } from './village/trade/market/market-days'
import type { GrainTrade } from './village/trade/market/merchant'
import type { Prices } from './village/trade/prices'
import type { Sales } from './village/trade/sales'
import type { ServiceDesk } from './village/trade/services/service-desk.panel'
import type { SeedStock, StoreBuys } from './village/trade/store/store'
import type { Store } from './village/trade/store/store.panel'
import type { TradeScreens } from './village/trade/trade.types'
import type { Injuries } from './mountain/injuries'
import type { MountainDay } from './mountain/module'
import type { Rescue } from './mountain/rescue'
import type { MountainFolk } from './mountain/folk/folk'
import type { MacheteTalk } from './mountain/folk/machete'
import type { WildLife } from './mountain/wild/animals'
import type { Clock } from './core/time/clock'

/**
 * Everything the program hangs on: one line a module is the map of the whole game. Modules are made once and
 * never replaced; call their operations through here at the moment of use. A module that several features share
 * is the sum of their shares, each an interface beside its code.
 */
export interface Game {
  // core: the engine underneath
  util: Util
  assets: Assets
  input: InputDevices
  view: View
  /**
   * World positions become page positions by subtracting the camera and multiplying by
   * `view.scale`: x 500 with the camera at 300 and scale 2 lands at 400.
   */
  camera: Camera
  frameNo: number
  fps: number
  frameMs: number
  dtFrame: number
  debug: { active: boolean }
  /**
   * `playing` tells whether a game is under way; effects such as the flying coins stay away
   * without it.
   */
  run: Run
  /** The live state record. Only start-up and the start of a game assign it. */
  S: State
  newState: () => State
  startGame: StartGame
  save: SaveModule
  /**
   * Joined from two interfaces, one for the clock and one for the colour of the day, so their
   * member names must not clash.
   */
  time: Clock & DayColour
  /**
   * `busy` is true during a fade; the coins read it to avoid starting behind the dark.
   */
  transition: Transition
  /** Takes the cat through the dark; ignored while another fade runs. */
  warp: (to: Journey) => void
  travel: Travel
  day: Day
  titleFx: TitleFx
  cat: Cats
  /**
   * Also carries the orchard, whose `ripe` takes both the kind of fruit and the id of the single
   * tree, since picking is remembered by tree.
   */
  creation: Creation
  errors: ErrorRecord
  memory: MemoryTrim
  mapPictures: GroundRelease
  lifecycle: Lifecycle
  scene: SceneWarm
  stick: Stick
  stickSettings: StickSettings
  /**
   * Go on with the state that `ensure` returns; its type does not promise that this is the object
   * passed in.
   */
  version: { VERSION: string; ensure: (S: State) => State }

  // world and maps
  world: World
  terrain: TerrainModule
  bigmap: BigMap
  /** The small maps behind doors and holes. */
  spaces: Spaces

  // the cat and its belongings
  player: Player
  /**
   * `run` carries out what an entity's `act` names, so a tree marked `tree181` opens the menu
   * declared under that key.
   */
  acts: Acts
  occupation: OccupationModule
  fishing: Fishing
  /**
   * `earn` gets wrapped by other features, such as the coins, so a reference kept from before
   * would miss them. `hold182` returns the amount that did not fit in the bag.
   */
  inv: Inv
  equip: Equip
  load: Carrying & CarryDrawing
  loadPace: LoadPace
  burden: SingleLoad
  bagPanels: BagPanels
  /**
   * One object with `pauseButtons`, through `update220`.
   */
  sorting: Sorting
  /**
   * `fits` takes pairs of item and amount and only answers; the giving is a separate step, so ask
   * again if time passes between the two.
   */
  safeStore: SafeStore
  /**
   * One object with `resourceSpots`, through `release0180`.
   */
  rewards: Rewards
  /**
   * Lives in `v113` with the bag panels, boulders, benches, materials, the relation page and the
   * store, so a new member here must not reuse a name from any of them.
   */
  wood: WoodStore
  granary: Granary
  /**
   * Shares `v192` with the yard, the wet ground and the yard layout.
   */
  fieldStores: FieldStores
  handFeel: HandFeel
  reticle: Reticle
  vault: Vault
  reach: Reach
  /**
   * A bare function and not an object of operations, so its older name can't be shared with
   * another subject.
   */
  openChest: () => void

  // interface and guidance
  ui: Ui & ForgeScreen & BuildingScreens
  scrolls: InkScroll & BenchScreens & TradeScreens & LevyLetter
  minimap: MinimapShape
  /**
   * One object with the minimap, through `ui117`.
   */
  profile: ProfileParts
  layout: Layout
  options: Options
  pauseButtons: PauseButtons
  /**
   * Both the action on yes and the options may be left out. It has no older name and is stored
   * directly on `G`.
   */
  inkConfirm: (message: string, yes?: () => void, options?: ConfirmOptions) => void
  guide: Guide
  codex: Codex
  markers: Markers
  handbook: Handbook

  // calendar, weather and seasonal risks
  term: Term & CropTerms
  /**
   * One object with `seasonTrade`, through `v114`.
   */
  calendar: Calendar
  /**
   * One object with `villageLife`, through `v115`.
   */
  risks: Risks
  heating: Heating

  // farming
  farm: Farm
  /**
   * Features wrap these operations one around another, as the yard does with `drawGround`, so call
   * them through `G` each time to run the whole chain.
   */
  hooks: FarmLayer
  fields: Fertility & Growth
  /**
   * `flow` has to run before `irrigate`, as the farm's load step does it.
   */
  canals: Canals & Gates & Wells
  yardObjects: YardObjects
  inkYard: InkYard
  /**
   * `st` gives null until there is a game state, so callers have to allow for that.
   */
  yard: Yard
  /**
   * The same object as `yard`: whatever is joined to one of them can be read from the other.
   */
  wetGround: WaterReach
  soilChip: SoilChip
  /**
   * Kept out of the table below because its older name is nested: it answers as `v191.cook` as
   * well.
   */
  fieldCare: FieldCare
  resourceSpots: ResourceSpots
  boulders: Boulders
  cropLook: CropVisual
  shoots: Shoots

  // building
  skills: Skills
  benches: Benches
  materials: Available
  furnisher: Furnisher
  yardLayout: YardLayout & FenceSprites & DecorRecords
  yardDecor: YardDecor

  // light and visual effects
  fx: Quality & GroundBake & FramePasses & LitSprites

  // sound
  audio: AudioModule

  // the village
  people: Acquaintances
  villageLife: VillageLife & YearLetter
  errands: Errands & Bellows & VillageLoad
  relationPage: RelationPage
  books: Books
  teacher: TeachersGift

  // the old mine
  mine: Mine & Furnace & SmithTalk & Stash & Basket & Camp
  mineTrade: Orders & OreTrade & BasketRides & Chain & Grinding

  // trade
  market: MarketDays & Prices & Sales & StoreBuys & FairBuys & Consignment & GrainTrade & Levy
  seasonTrade: NewYearFair & SeedStock & WinterOrders
  store: Store
  serviceDesk: ServiceDesk

  // the back mountain
  mountain: MountainDay & MacheteTalk & Injuries & Rescue & WildLife & MountainFolk

  // places, people and their trade
  village: People & Relations & VillageRecords & Talk & Commissions
  dialogue: Dialogue
  quest: Quests
  /**
   * The inline part adds a single operation that has no interface of its own.
   */
  deed: BuildingPlan & Catalog & DeedPage & Mailbox & { updateGuide: () => void }
  build: MaterialStore & Crafting & YardThings
  outskirts: Outskirts & TownTrade & Haulage & WildCats
  vehicles: Vehicles & Cargo & Box & CarpentersShop
  town: Ferry & Ducks
  talkLog: TalkLog
  guideBook: GuideBook
  outskirtsBook: IllustratedBook
  tapPlacement: TapPlacement

  // modules the game runs without
  cloudSaves?: CloudSaves
  /**
   * May be undefined, so test for it before each use.
   */
  ads?: Adverts
  FennoAndroid?: PlatformBridge
}

/**
 * Modules that stand in the game under an older name as well, which the page may still call: subjects with the same
 * older name are one object.
 */
export const OLDER = {
  creation: 'v180',
  errors: 'r181',
  memory: 'mem190',
  mapPictures: 'mem192',
  lifecycle: 'life191',
  scene: 'perf191',
  stick: 'stick181',
  stickSettings: 'ctrl182',
  version: 'v190core',
  load: 'v110',
  loadPace: 'load194',
  burden: 'eco191',
  bagPanels: 'v113',
  sorting: 'update220',
  safeStore: 'safe182',
  rewards: 'release0180',
  wood: 'v113',
  granary: 'v110',
  fieldStores: 'v192',
  handFeel: 'feel120',
  reticle: 'feel191',
  vault: 'vault193',
  reach: 'release1179',
  openChest: 'chest181',
  scrolls: 'ui110',
  minimap: 'ui117',
  profile: 'ui117',
  options: 'opt182',
  pauseButtons: 'update220',
  codex: 'codex191',
  markers: 'mark182',
  handbook: 'handbook193',
  calendar: 'v114',
  risks: 'v115',
  heating: 'heating225',
  hooks: 'v110',
  fields: 'v110',
  canals: 'v110',
  yardObjects: 'v110',
  inkYard: 'v112',
  yard: 'v192',
  wetGround: 'v192',
  soilChip: 'ui182',
  resourceSpots: 'release0180',
  boulders: 'v113',
  cropLook: 'cropVisual225',
  shoots: 'feedback225',
  skills: 'v110',
  benches: 'v113',
  materials: 'v113',
  furnisher: 'furn181',
  yardLayout: 'v192',
  yardDecor: 'HOME119',
  villageLife: 'v115',
  errands: 'v110',
  relationPage: 'v113',
  books: 'book182',
  teacher: 'shen182',
  market: 'v110',
  seasonTrade: 'v114',
  store: 'v113',
  serviceDesk: 'hub191',
  mountain: 'v116m',
  mineTrade: 'econ117',
  outskirts: 'jw190',
  vehicles: 'veh190',
  town: 'town222',
  talkLog: 'log181',
  guideBook: 'guide181',
  outskirtsBook: 'book190',
  tapPlacement: 'tap207',
  cloudSaves: 'cloud200',
} as const satisfies { [M in keyof Game]?: string }

/**
 * The table is `as const`, so this is the exact set of its keys, and each older name stays a
 * literal type that can be compared below.
 */
type Subject = keyof typeof OLDER
/**
 * Turns a union into an intersection. Each member becomes the parameter of a function, and
 * inferring one parameter that suits all those functions gives A & B from A | B. This is what
 * makes a shared object show the members of every subject in it.
 */
type Together<U> = (U extends unknown ? (one: U) => void : never) extends (all: infer All) => void
  ? All
  : never
type Older = {
  [O in (typeof OLDER)[Subject]]: {
    /**
     * Keeps the subjects whose older name is O and drops the others as never; for `ui117` that
     * leaves the minimap and the profile. `NonNullable` removes the undefined of an optional
     * module, so that only module types are merged.
     */
    [M in Subject]: (typeof OLDER)[M] extends O ? NonNullable<Game[M]> : never
  }[Subject] extends infer U
    ? Together<U>
    : never
} & { v191: { cook: FieldCare } }
/** Every name that a module answers to. */
export type Modules = Game & Older

/**
 * The cast claims modules that are not there yet; until start-up puts them in place, reading one
 * gives undefined.
 */
export const G = {} as Modules
// Properties defined this way are neither enumerable nor configurable: listing the keys of `G`
// shows only the older names, and the accessors can't be redefined.
for (const [name, older] of Object.entries(OLDER))
  Object.defineProperty(G, name, {
    // Looks up the older name at each read, so `G.wood` follows whatever `G.v113` holds at that
    // moment.
    get: () => G[older],
    // Assigning to one subject replaces the object for all that share it: setting `G.wood` also
    // changes `G.store`. The parameter is `never` because a key known only as a union accepts no
    // narrower type.
    set: (module: never) => {
      G[older] = module
    },
  })
// Each read builds a new wrapper around the current `fieldCare`, so anything written on the
// wrapper itself is lost, and with no setter, assigning `G.v191` throws in module code.
Object.defineProperty(G, 'v191', { get: () => ({ cook: G.fieldCare }) })
