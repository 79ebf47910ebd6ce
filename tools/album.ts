/** Takes the README's pictures from the running game: `npx tsx tools/album.ts`. */
import { mkdirSync, rmSync } from 'node:fs'
import sharp from 'sharp'
import { GamePage, launch, serveGame } from '../tests/support/browser'
import { build } from './setup/build.mjs'

const folder = 'docs/pictures'
await build()
const server = await serveGame()
const browser = await launch()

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
    const rows = ['radish', 'bokchoy', 'scallion', 'strawberry'].filter((id) => DATA.crops[id])
    for (let tx = 11; tx < 19; tx++)
      for (let ty = 25; ty < 25 + rows.length; ty++) {
        if (!G.farm.soilAt(tx, ty)) G.farm.till(tx, ty)
        const soil = G.farm.soilAt(tx, ty)
        if (soil)
          Object.assign(soil, {
            wet: true,
            crop: { id: rows[ty - 25], days: 2, stage: Math.floor((tx - 11) / 2) },
          })
      }
    G.player.place(624, 846, 'left')
    G.inv.hold('can')
    G.ui.hud()
  })
}

try {
  mkdirSync(folder, { recursive: true })
  const phone = await GamePage.open(browser, server.url, { width: 844, height: 390, ratio: 2, touch: true })
  await phone.title()
  await phone.page.waitForTimeout(1500)
  await keep(phone, 'title')
  await phone.play()
  await phone.run(({ G }) => {
    G.v191.cook.setOpt('remind', false)
    G.S.flags['guideDone'] = true
    G.warp({ map: 'farm', x: 640, y: 846, dir: 'left' })
  })
  await phone.until(({ G }) => G.world.id === 'farm' && !G.transition.busy)
  await garden(phone)
  await phone.page.waitForTimeout(6000)
  await keep(phone, 'yard')
  await phone.run(({ G }) => G.v114.calendar())
  await phone.page.waitForTimeout(800)
  await keep(phone, 'calendar')
  await phone.run(({ G }) => {
    G.ui.closeAll()
    G.warp({ map: 'yunxi', x: 1330, y: 500, dir: 'right' })
  })
  await phone.until(({ G }) => G.world.id === 'yunxi' && !G.transition.busy)
  await phone.page.waitForTimeout(1500)
  await keep(phone, 'village')
} finally {
  await browser.close()
  await server.close()
}
