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
  G.world.load('farm')
  const beds = Object.keys(G.S.farm.soil).map((key) => key.split(',').map(Number) as [number, number])
  for (const [tx, ty] of beds.slice(0, 5)) {
    G.farm.plant(tx, ty, 'seed_radish')
    G.farm.water(tx, ty)
  }
  G.inv.takeId('seed_radish', 5)
  for (const e of G.world.ents.filter((one) => one.kind === 'debris').slice(0, 9)) G.player.clearDebris(e)
}

/** Runs in the page: something lies in every store, and water runs through the fields. */
function fillUp({ G }: Inside): void {
  const { S } = G
  const { farm } = S
  // every eighth bed shows as much as all of them
  farm.soil = Object.fromEntries(Object.entries(farm.soil).filter((_, i) => i % 8 === 0))
  for (let tx = 20; tx < 30; tx++) {
    delete farm.soil[`${tx},30`]
    farm.canal[`${tx},30`] = { silt: 0, ...(tx === 25 && { gate: 'open' }) }
  }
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
  maps.houshan.drops = [
    { x: 1264, y: 1600, day: G.term.absDay(S.year, S.season, S.day) + 3, items: [{ id: 'honey', n: 2 }] },
  ]
}

async function sleep(game: GamePage, nights: number): Promise<void> {
  for (let n = 0; n < nights; n++) {
    await game.run(({ G }) => G.day.sleep())
    await game.until(({ G }) => G.ui.panelName === 'summary')
    await game.run(({ G }) => G.ui.closePanel())
    await game.until(({ G }) => !G.transition.busy)
  }
}

const name = process.argv[2]
if (!name) throw new Error('Say how to call them: npx tsx tests/saves/keep.ts NAME')
await build()
const server = await serveGame()
const browser = await launch()
try {
  for (const time of ['early', 'late'] as const) {
    const game = await GamePage.open(browser, server.url, { still: 1, ratio: 1 })
    await game.title()
    await game.play(time === 'late' ? await game.run(lateGame) : undefined)
    await game.run(({ G }) => G.fieldCare.setOpt('remind', false))
    await game.run(time === 'late' ? fillUp : settleIn)
    await sleep(game, 3)
    const text = await game.run(({ G }) => localStorage.getItem(G.save.KEY))
    if (!text || game.messages.length)
      throw new Error(`The game did not run well:\n${game.messages.join('\n')}`)
    await writeFile(`${root}tests/saves/${name}-${time}.json`, text)
    console.log(`tests/saves/${name}-${time}.json  ${Math.round(text.length / 1000)} kB`)
    await game.close()
  }
} finally {
  await browser.close()
  await server.close()
}
