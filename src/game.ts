import type {
  Assets,
  Camera,
  Cats,
  Clock,
  Creation,
  Day,
  InputDevices,
  Lifecycle,
  MemoryTrim,
  Run,
  SaveModule,
  SceneWarm,
  StartGame,
  Stick,
  StickSettings,
  TitleFx,
  Transition,
  View,
  ErrorRecord,
  GroundRelease,
} from './core/core.types'
import type { Util } from './core/util'
import type { State } from './core/saves/state'
import type { Journey, Travel } from './world/travel'
import type { Spaces } from './world/spaces/spaces.types'
import type { BigMap, TerrainModule, World } from './world/world.types'
import type {
  Acts,
  BuildingScreens,
  Equip,
  FieldStores,
  HandFeel,
  Inv,
  LoadPace,
  Player,
  Reach,
  Reticle,
  Rewards,
  SafeStore,
  SingleLoad,
  Sorting,
  Stores113,
  Vault,
} from './cat/cat.types'
import type {
  ConfirmOptions,
  Guide,
  GuideBook,
  Layout,
  Options182,
  Ui,
  Ui110,
  Ui117,
  PauseButtons,
} from './interface/interface.types'
import type { Codex } from './interface/guide/codex'
import type { Handbook } from './interface/guide/handbook.panel'
import type { Markers } from './interface/guide/markers.draw'
import type {
  CropTerms,
  CropVisual,
  Farm,
  FarmLayer,
  FieldCare,
  InkYard,
  ResourceSpots,
  SoilChip,
  Yard,
} from './farm/farm.types'
import type { Growth } from './farm/growth'
import type { Fertility } from './farm/harvest'
import type { YardObjects } from './farm/objects'
import type { Canals, WaterReach } from './farm/water-works/canals'
import type { Gates } from './farm/water-works/gates'
import type { Wells } from './farm/water-works/wells'
import type { Shoots } from './farm/wild-land/shoots'
import type { CarryDrawing } from './cat/bag/carry.draw'
import type { Carrying } from './cat/bag/load'
import type { Granary } from './cat/bag/stores'
import type { Calendar114, Heating, Risks115, Term } from './calendar/calendar.types'
import type { Benches, BenchScreens, ForgeScreen } from './build/bench.panel'
import type { Catalog } from './build/catalog.panel'
import type { Crafting, Skills } from './build/crafts'
import type { DeedPage } from './build/deed-page.panel'
import type { FramePasses, GroundBake, LitSprites } from './effects/effects.types'
import type { Quality } from './effects/quality'
import type { Furnisher } from './build/home/placing'
import type { Available, MaterialStore } from './build/materials'
import type { BuildingPlan } from './build/plan/placing'
import type { YardThings } from './build/yard-things'
import type { DecorRecords, YardDecor } from './build/yard/decor'
import type { FenceSprites } from './build/yard/fence-sprites'
import type { YardLayout } from './build/yard/layout'
import type { TapPlacement } from './build/yard/tap'
import type { DayColour } from './effects/sky/sun'
import type { Mailbox } from './interface/guide/mailbox.panel'
import type { Mine } from './mine/mine.types'
import type {
  Injuries,
  MacheteTalk,
  MountainDay,
  MountainFolk,
  Rescue,
  WildLife,
} from './mountain/mountain.types'
import type { Fishing } from './minigames/minigames.types'
import type { OccupationModule } from './minigames/occupation'
import type { BookOfOutskirts, Outskirts, Vehicles } from './outskirts/outskirts.types'
import type { Ducks } from './outskirts/river/ducks'
import type { Ferry } from './outskirts/river/ferry'
import type { CloudSaves, PlatformBridge } from './platform/platform.types'
import type { AudioModule } from './sound/sound.types'
import type { YearLetter } from './village/feasts/year-letter.panel'
import type { VillageLoad } from './village/people/market-places'
import type { VillageLife } from './village/people/day/life'
import type { People, RelationPage, Relations } from './village/people/people.types'
import type { Bellows, Commissions, Quests } from './village/quests/quests.types'
import type { Dialogue, Errands, Talk, TalkLog, VillageRecords } from './village/talk/talk.types'
import type { TeachersGift } from './village/talk/books/teacher'
import type { Books } from './village/talk/books/village-book.panel'
import type { Acquaintances } from './village/talk/whereabouts'
import type { MarketDays, NewYearFair } from './village/trade/market-days'
import type { Prices } from './village/trade/prices'
import type { Sales } from './village/trade/sales'
import type { SeedStock, StoreBuys } from './village/trade/store'
import type { Store } from './village/trade/store.panel'
import type { Consignment } from './village/trade/consign'
import type { FairBuys } from './village/trade/fair.panel'
import type { LevyLetter } from './village/trade/letters.panel'
import type { Levy } from './village/trade/levy'
import type { GrainTrade } from './village/trade/merchant'
import type { Basket, BasketRides } from './mine/camp/basket'
import type { Camp, Chain } from './mine/camp/camp'
import type { Stash } from './mine/camp/stash'
import type { Grinding } from './mine/digging/wear'
import type { Furnace } from './mine/trade/furnace'
import type { OreTrade } from './mine/trade/ore-tab'
import type { Orders } from './mine/trade/orders'
import type { SmithTalk } from './mine/trade/smith'
import type { ServiceDesk } from './village/trade/service-desk.panel'
import type { TradeScreens } from './village/trade/trade.types'
import type { WinterOrders } from './village/trade/winter-orders'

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
  camera: Camera
  frameNo: number
  fps: number
  frameMs: number
  dtFrame: number
  debug: { active: boolean }
  run: Run
  /** The live state record. Only start-up and the start of a game assign it. */
  S: State
  newState: () => State
  startGame: StartGame
  save: SaveModule
  time: Clock & DayColour
  transition: Transition
  /** Takes the cat through the dark; ignored while another fade runs. */
  warp: (to: Journey) => void
  travel: Travel
  day: Day
  titleFx: TitleFx
  cat: Cats
  v180: Creation
  r181: ErrorRecord
  mem190: MemoryTrim
  mem192: GroundRelease
  life191: Lifecycle
  perf191: SceneWarm
  stick181: Stick
  ctrl182: StickSettings
  v190core: { VERSION: string; ensure: (S: State) => State }

  // world and maps
  world: World
  terrain: TerrainModule
  bigmap: BigMap
  /** The small maps behind doors and holes. */
  spaces: Spaces

  // the cat and its belongings
  player: Player
  acts: Acts
  occupation: OccupationModule
  inv: Inv
  equip: Equip
  safe182: SafeStore
  v113: Stores113 & Available & Benches & RelationPage & Store
  eco191: SingleLoad
  load194: LoadPace
  feel120: HandFeel
  feel191: Reticle
  vault193: Vault
  release1179: Reach
  chest181: () => void

  // interface and guidance
  ui: Ui & ForgeScreen & BuildingScreens
  ui110: Ui110 & BenchScreens & TradeScreens & LevyLetter
  ui117: Ui117
  layout: Layout
  opt182: Options182
  update220: PauseButtons & Sorting
  inkConfirm: (message: string, yes?: () => void, options?: ConfirmOptions) => void
  guide: Guide
  codex191: Codex
  mark182: Markers
  handbook193: Handbook

  // calendar, weather and seasonal risks
  term: Term & CropTerms
  v114: Calendar114 & NewYearFair & SeedStock & WinterOrders
  v115: Risks115 & VillageLife & YearLetter
  heating225: Heating

  // farming
  farm: Farm
  v110: FarmLayer &
    Fertility &
    Growth &
    Canals &
    Gates &
    Wells &
    YardObjects &
    Granary &
    Carrying &
    CarryDrawing &
    Skills &
    VillageLoad &
    Errands &
    Bellows &
    MarketDays &
    Prices &
    Sales &
    StoreBuys &
    FairBuys &
    Consignment &
    GrainTrade &
    Levy
  v112: InkYard
  v192: Yard & YardLayout & FenceSprites & DecorRecords & WaterReach & FieldStores
  ui182: SoilChip
  v191: { cook: FieldCare }
  release0180: ResourceSpots & Rewards
  cropVisual225: CropVisual
  feedback225: Shoots

  // light and visual effects
  fx: Quality & GroundBake & FramePasses & LitSprites

  // the back mountain
  v116m: MountainDay & MacheteTalk & Injuries & Rescue & WildLife & MountainFolk

  // the old mine
  mine: Mine & Furnace & SmithTalk & Stash & Basket & Camp
  econ117: Orders & OreTrade & BasketRides & Chain & Grinding

  // trade
  hub191: ServiceDesk

  // rooms
  furn181: Furnisher

  // modules the game runs without
  audio?: AudioModule
  village?: People & Relations & VillageRecords & Talk & Commissions
  dialogue?: Dialogue
  people: Acquaintances
  book182: Books
  shen182: TeachersGift
  quest?: Quests
  deed?: BuildingPlan & Catalog & DeedPage & Mailbox & { updateGuide: () => void }
  build?: MaterialStore & Crafting & YardThings
  fishing?: Fishing
  jw190?: Outskirts
  veh190?: Vehicles
  town222?: Ferry & Ducks
  log181?: TalkLog
  guide181?: GuideBook
  book190?: BookOfOutskirts
  tap207?: TapPlacement
  HOME119: YardDecor
  cloud200?: CloudSaves
  FennoAndroid?: PlatformBridge
}

export const G = {} as Game
