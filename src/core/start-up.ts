import { MAPS } from '../data'
import { guard } from './guard'
import { G } from '../game'
import { chooseSlot } from './title/creation'
import { makeLoop } from './loop'
import { villageGround } from './memory'
import type { State } from './saves/state'
import { fetchAhead } from './screen/pictures'
import { stylePictures, styleSheets, watchFonts, watchPictures } from './screen/styles'
import { bindStick } from './input/stick'
import { lettersHere } from '../interface/kernel/pixel-text'
import { offerSaves } from './title/title'
import { installer } from './units'

/** Broad daylight behind the title. */
const TITLE_TIME = 600

/** The load screen gives way to the title, whose scene has stood still until now to leave the start its time. */
function showTitle(): void {
  const loading = document.getElementById('loading')!
  document.getElementById('title')!.classList.remove('wait')
  loading.classList.add('off')
  setTimeout(() => {
    loading.hidden = true
    // here nobody waits for them, as they would in the dark before the first scene; late letters leave its tags blank
    guard('measures of the cat', G.load.anchors)
    lettersHere()
  }, 600)
}

/** What 继续 shows comes while the player looks at the title. */
async function loadAhead({ map, v190 }: State): Promise<void> {
  await G.assets.load(G.assets.of(map))
  if (Object.keys(v190?.veh?.own ?? {}).length) await G.assets.load(G.assets.of('vehicles'))
}

/** From nothing to a title screen that can be used. */
async function startUp(): Promise<void> {
  G.view.resize()
  G.input.init()
  guard('touch stick', bindStick)
  watchFonts()
  watchPictures()
  const pictures = G.assets.all()

  // The last units install while the pictures arrive.
  const bar = document.getElementById('load-bar')!
  let done = 0
  await Promise.all(
    pictures.map(async (path) => {
      await G.assets.load([path])
      bar.style.width = `${(100 * ++done) / pictures.length}%`
    }),
  )

  await styleSheets()

  G.S = G.newState()
  G.S.minutes = TITLE_TIME
  G.cat.apply()
  G.world.load('farm')
  G.player.place(-999, -999, 'down')
  G.layout.load()
  G.ui.init()
  showTitle()
  chooseSlot(1)
  const save = G.save.read()
  if (save) {
    G.titleFx.setSeason(save.S.season)
    void loadAhead(save.S)
  }
  offerSaves()
  // the way to the village stays dark until its ground is there
  void stylePictures()
  void G.assets.load([MAPS.farm!.ground]).then(() => fetchAhead(villageGround()))
  requestAnimationFrame(makeLoop())
}

export const installers = [
  installer(
    'main',
    () => {
      if (typeof document !== 'undefined') void startUp()
    },
    9,
  ),
]
