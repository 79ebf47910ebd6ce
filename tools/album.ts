/** Takes the README's pictures from the running game: `npx tsx tools/album.ts`. */
import { mkdirSync, rmSync } from 'node:fs'
import sharp from 'sharp'
import { GamePage, launch, serveGame } from '../tests/support/browser'
import type { State } from '../src/core/saves/state'
import type { WarpTarget } from '../src/data/types'
import { build } from './setup/build.mjs'

const folder = 'docs/pictures'
await build()
const server = await serveGame()
const browser = await launch()

/**
 * Shoots a PNG and converts it to the WebP that stays. The PNG is removed only once the WebP is
 * written, so a failed conversion leaves it in the folder.
 */
async function keep(game: GamePage, name: string): Promise<void> {
  const shot = `${folder}/${name}.png`
  await game.shoot(shot)
  await sharp(shot).webp({ quality: 86 }).toFile(`${folder}/${name}.webp`)
  rmSync(shot)
}

/** A small garden in every stage, in its first spring. */
async function garden(game: GamePage): Promise<void> {
  await game.run(({ G, DATA }) => {
    Object.assign(G.S, { season: 0, day: 17, minutes: 560, copper: 1860 })
    // A crop the data doesn't know is dropped and the plot loses that row; with all four, the rows
    // are 15 to 18.
    const rows = ['radish', 'bokchoy', 'scallion', 'strawberry'].filter((id) => DATA.crops[id])
    // Growth falls from left to right: columns 18 to 23 get the stages 3, 2, 1, 1, 0, 0, as
    // Math.floor(5 / 1.6) is 3 at the left edge.
    for (let tx = 18; tx < 24; tx++)
      for (let ty = 15; ty < 15 + rows.length; ty++) {
        if (!G.farm.soilAt(tx, ty)) G.farm.till(tx, ty)
        // Looked up again, since the tile may have been tilled just now; one that still has no
        // soil is left out.
        const soil = G.farm.soilAt(tx, ty)
        if (soil)
          Object.assign(soil, {
            wet: true,
            crop: { id: rows[ty - 15], days: 2, stage: Math.floor((23 - tx) / 1.6) },
          })
      }
    G.player.place(552, 500, 'right')
    G.inv.hold('can')
    G.ui.hud()
  })
}

/** A place at its best hour, once the land round the cat is painted. */
async function visit(game: GamePage, name: string, to: WarpTarget, when: Partial<State>): Promise<void> {
  // The functions below run in the page and can't see this scope, so place and state travel along
  // as one argument.
  const go = { to, when }
  await game.until(({ G }) => !G.transition.busy) // no way begins during another
  await game.run(({ G }, { to, when }) => {
    G.ui.closeAll()
    // Set before the warp, so the new map is entered with its season and hour in place.
    Object.assign(G.S, when)
    if (when.season === 3) G.S.v114.snow = 0.7
    G.warp(to)
  }, go)
  await game.until(({ G }, { to }) => G.world.id === to.map && !G.transition.busy, go)
  await game.page.waitForTimeout(5000)
  await keep(game, name)
}

try {
  mkdirSync(folder, { recursive: true })
  // One page serves for all the pictures, so each step starts from what the one before left:
  // season 3, set for the winter picture, is not set back for the map and the mine.
  const phone = await GamePage.open(browser, server.url, { width: 844, height: 390, ratio: 2, touch: true })
  await phone.title()
  await phone.page.waitForTimeout(1500)
  await keep(phone, 'title')
  await phone.play()
  await phone.run(({ G }) => {
    G.fieldCare.setOpt('remind', false)
    G.S.flags['guideDone'] = true
    G.warp({ map: 'farm', x: 528, y: 500, dir: 'left' })
  })
  await phone.until(({ G }) => G.world.id === 'farm' && !G.transition.busy)
  await garden(phone)
  await phone.page.waitForTimeout(6000)
  await keep(phone, 'yard')
  await phone.run(({ G }) => G.calendar.calendar())
  await phone.page.waitForTimeout(800)
  await keep(phone, 'calendar')
  await visit(phone, 'village', { map: 'yunxi', x: 900, y: 940, dir: 'left' }, {})
  await visit(phone, 'mountain', { map: 'houshan', x: 1880, y: 1330, dir: 'right' }, { minutes: 600 })
  await phone.run(({ G }) => {
    G.outskirts!.st().seen.scroll = true
  })
  await visit(phone, 'town', { map: 'jiaowai', x: 1500, y: 1060, dir: 'right' }, { minutes: 1000 })
  await phone.run(({ G }) => G.spaces.enterSpace('roof', [19, 5.6, 'right']))
  await phone.until(({ G }) => G.world.id === 'roof' && !G.transition.busy)
  await phone.run(({ G }) => {
    G.ui.closeAll()
    // Given in pixels, as tiles times 32: 22 becomes 704 and 5.6 becomes 179.2.
    G.player.place(22 * 32, 5.6 * 32, 'right')
  })
  await phone.page.waitForTimeout(5000)
  await keep(phone, 'roofs')
  await visit(phone, 'winter', { map: 'yunxi', x: 400, y: 400, dir: 'down' }, { season: 3, minutes: 1110 })
  await phone.run(({ G }) => G.bigmap.show())
  await phone.page.waitForTimeout(800)
  await keep(phone, 'map')
  await phone.run(({ G }) => {
    G.ui.closeAll()
    G.bigmap.hide()
    G.inv.add('oil_lamp', 1, true)
    Object.assign(G.mine.Q(), { oil: 180, hoist: true, rest: { 5: { fixed: true } } })
    G.mine.go(5)
  })
  await phone.until(({ G }) => G.world.id === 'mine' && !G.transition.busy)
  // The loop below ends at once when no dialog is open, so it has to wait for this one; otherwise
  // the dialog could come up later and stand in the picture.
  await phone.until(({ G }) => G.ui.dlg)
  await phone.run(({ G }) => {
    while (G.ui.dlg) G.ui.advance()
    G.player.place(19.5 * 32, 14.6 * 32, 'right')
  })
  await phone.page.waitForTimeout(4000)
  await keep(phone, 'mine')
} finally {
  // Reached after a failed step as well, so neither browser nor server is left open.
  await browser.close()
  await server.close()
}
