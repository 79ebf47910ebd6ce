/**
 * Keeps two saves of the game as it stands, one from its first days and one after years. Every later build must open
 * them and lose nothing. Run it when a version goes out to players, and leave the older files as they are:
 *   npx tsx tests/saves/keep.ts 2026-12-25
 */
import { writeFile } from 'node:fs/promises'
import { build } from '../../tools/setup/build.mjs'
import { root } from '../../tools/setup/run.mjs'
import { GamePage, type Inside, launch, serveGame } from '../support/browser'
import { lateGame } from '../support/late-game'

/** Runs in the page: the first bed is sown and watered, a little is cleared and put by. */
function settleIn({ G }: Inside): void {
  // The farm is loaded first, because the debris cleared below is looked up among the things of
  // the current place.
  G.world.load('farm')
  // Soil is kept under keys of the form tx,ty, so '22,30' becomes the pair 22 and 30.
  const beds = Object.keys(G.S.farm.soil).map((key) => key.split(',').map(Number) as [number, number])
  for (const [tx, ty] of beds.slice(0, 5)) {
    G.farm.plant(tx, ty, 'seed_radish')
    G.farm.water(tx, ty)
  }
  // One seed for each of the five beds sown above.
  G.inv.takeId('seed_radish', 5)
  // The filter makes a list of its own, so things may leave the world's list while the loop clears
  // them.
  for (const e of G.world.ents.filter((one) => one.kind === 'debris').slice(0, 9)) G.player.clearDebris(e)
}

/** Runs in the page: something lies in every store, and water runs through the fields. */
function fillUp({ G }: Inside): void {
  const { S } = G
  const { farm } = S
  // every eighth bed shows as much as all of them
  farm.soil = Object.fromEntries(Object.entries(farm.soil).filter((_, i) => i % 8 === 0))
  // Ten tiles of row 30, from 20 to 29, become canal. A bed there is deleted first, so that no
  // tile is both. Tile 25 also gets an open gate; for the others the spread of false adds nothing.
  for (let tx = 20; tx < 30; tx++) {
    delete farm.soil[`${tx},30`]
    farm.canal[`${tx},30`] = { silt: 0, ...(tx === 25 && { gate: 'open' }) }
  }
  // The buildings are marked as built along with their contents, so that the stores belong to a
  // farm that has them.
  Object.assign(farm, { granaryBuilt: true, storage: true, wood: true, jiegao: true })
  Object.assign(farm.granary, { soybean: 40, wheat: 25, wheat_q: 3 })
  Object.assign(farm.shed, { wood: 60, timber: 12, wood_wet: 4 })
  farm.piles.push({ x: 700, y: 600, items: { wood: 9 } })
  farm.compost1 = true
  farm.pits['compost1'] = { n: 10, sealed: null, ripe: false }
  farm.placed.push({ t: 'fence_h', tx: 40, ty: 30 })
  S.v192.paths = { '40,32': 'dirt', '41,32': 'dirt' }
  S.v192.pieces = [{ id: 'well_stone', tx: 40, ty: 35, ori: 'h' }]
  S.equip = { back: 'basket', coat: 'straw_cape' }
  S.rewards0180 = { radish: 7, rice_ball: 2 }
  S.recipes = ['canal', 'compost']
  S.copper = 23_456
  S.feedback225.hearth = { built: true, wood: 8, lit: true }
  // The chest holds an empty slot between two full ones and a tool with its wear, so loading has
  // to keep both the positions and the extra field.
  S.v181 = {
    chest: [{ id: 'peach', n: 5 }, null, { id: 'hoe', n: 1, dur: 40 }],
    gone: {},
    trees: [{ k: 'peach', tx: 30, ty: 40, d: 300 }],
  }
  for (const id of ['popo', 'shen', 'afu']) {
    G.people.meet(id)
    G.errands.addRel(id, 250)
  }
  S.flags['storyMill'] = true
  S.vq['label'] = { step: 0 }
  S.v115.fame = 4
  const { maps } = S.v116
  Object.assign(S.v116, { thicket: 3, visited: true, restShed: true, order: { machete: 'done' } })
  // The drop's day lies three ahead. Three nights are slept before the save is taken, so by then
  // it is the current day.
  maps.houshan.drops = [
    { x: 1264, y: 1600, day: G.term.absDay(S.year, S.season, S.day) + 3, items: [{ id: 'honey', n: 2 }] },
  ]
}

/** Runs in the page: the cat knows the town and the mine, and has been everywhere. */
function seeTheWorld({ G, DATA }: Inside): void {
  const { S } = G
  const today = G.hooks.dayKey()
  // These are references into the state, so assigning to their fields changes what will be saved.
  const { veh, jw, cats, haul, sp } = S.v190
  G.outskirts!.unlock()
  Object.assign(jw, { seen: { scroll: true }, chen: { fish: 3, door: true } })
  // Each vehicle is owned and stands on a different map, with its load kept apart from its place.
  // A later build has to bring back both.
  Object.assign(veh.own, { cart: 1, trike: 1, mech: 1 })
  Object.assign(veh.park, {
    cart: { map: 'jiaowai', x: 300, y: 1040, dir: 'right' },
    trike: { map: 'farm', x: 1000, y: 900, dir: 'down' },
    mech: { map: 'garage220', x: 224, y: 200, dir: 'left' },
  })
  Object.assign(veh.store, { trike: { radish: 12, wood: 30 }, mech: { copper_ingot: 2 } })
  veh.cargo = { wood: 8 }
  // Days are counted back from today, so that the records lie in the past, as they would after
  // real play.
  cats['huahua'] = { fed: 6, last: today - 2, met: 1, gift: today - 1 }
  Object.assign(haul, { done: { [`${today - 1}g1`]: true }, total: 236, count: 1 })
  Object.assign(sp.granary, { pat: 60, day: today, today: 4, caught: 31, chest: 1 })
  Object.assign(sp.cellar, { kite: 1 })
  Object.assign(sp.garden, { dog: 3, cellar: 1, caught: 2, total: 14, stash: ['radish'] })
  Object.assign(sp.roof, { chimes: { [`r1_${today - 3}`]: 1 }, letter: 2, won: 1, wins: 3, best: 41 })
  G.outskirtsBook!.note('mijing', 'garden_cellar')

  // The name comes from the game's own list, so the album holds a relic that exists whatever the
  // list contains.
  const relic = DATA.v117.relicOrder[0]!
  Object.assign(S.v117, { gateOpen: true, hoist: true, chain: true, best: 37, tea: 40, oil: 200 })
  Object.assign(S.v117, { stash: { copper_ore: 9, iron_ore: 4 }, album: { [relic]: 2 } })
  Object.assign(S.v117.rest, { 5: { fixed: true }, 10: { fixed: true } })
  S.v192.shedFurn = [{ id: 'furn_yarn_ball', x: 224, y: 188 }]
  Object.assign(S.farm, { garage220: true })
  for (const [id, n] of [
    ['cm_fish', 2],
    ['copper_pick', 1],
  ] as const)
    G.inv.hold182(id, n, true)
  S.stats.fish = 52
}

/**
 * Sleeping ends in a summary, which has to be closed before the morning can begin. Waiting for the
 * fade keeps the next night from starting in the middle of it.
 */
async function sleep(game: GamePage, nights: number): Promise<void> {
  for (let n = 0; n < nights; n++) {
    await game.run(({ G }) => G.day.sleep())
    await game.until(({ G }) => G.ui.panelName === 'summary')
    await game.run(({ G }) => G.ui.closePanel())
    await game.until(({ G }) => !G.transition.busy)
  }
}

/**
 * The first two arguments are node and the script. The name is checked before anything is built or
 * opened, so a call without one ends at once.
 */
const name = process.argv[2]
if (!name) throw new Error('Say how to call them: npx tsx tests/saves/keep.ts NAME')
// The build runs before a page is opened, so that the saves come from the sources as they stand.
await build()
const server = await serveGame()
const browser = await launch()
try {
  for (const time of ['early', 'late'] as const) {
    const game = await GamePage.open(browser, server.url, { still: 1, ratio: 1 })
    await game.title()
    // The late save starts from a prepared state; with undefined the game begins anew.
    await game.play(time === 'late' ? await game.run(lateGame) : undefined)
    await game.run(({ G }) => G.fieldCare.setOpt('remind', false))
    await game.run(time === 'late' ? fillUp : settleIn)
    if (time === 'late') await game.run(seeTheWorld)
    // The nights put the state written by hand through the game's own change of day. Nothing here
    // writes the save, so the text read next is what the game stored itself.
    await sleep(game, 3)
    const text = await game.run(({ G }) => localStorage.getItem(G.save.KEY))
    // A missing save or any recorded message stops the run before this file is written. An early
    // save already written stays on the disk.
    if (!text || game.messages.length)
      throw new Error(`The game did not run well:\n${game.messages.join('\n')}`)
    await writeFile(`${root}tests/saves/${name}-${time}.json`, text)
    console.log(`tests/saves/${name}-${time}.json  ${Math.round(text.length / 1000)} kB`)
    await game.close()
  }
} finally {
  // This runs after a failure too; otherwise the open browser and server could keep the process
  // alive.
  await browser.close()
  await server.close()
}
