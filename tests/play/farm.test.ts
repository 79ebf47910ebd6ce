/*
 * Farms, sleeps and replants in a running game, and checks what the fields show of it. The long
 * test plays five days by touch with `walk`, `steer`, `use` and `leave`, each of which waits until
 * the cat is free before the next order is given. Over the same days `listen` records sounds in
 * the page, and `unheard` collects them at the end. The shorter tests write soil straight into the
 * save state and look at the chip, the pixels of a field tag or a replanted tree after a reload.
 */
import type { GamePage } from '../support/browser'
import { expect, test } from '../support/test'
import { steer, walk } from '../support/walk'

/** Puts the cat above a tile of the yard, looking down at it. */
const stand = (game: GamePage, tx: number, ty: number) =>
  game.run(
    ({ G }, [x, y]) => {
      // Tiles are 32 wide. For tile 14,31 this gives x = 14 * 32 + 16 = 464 and y = 30 * 32 + 20 =
      // 980, the middle of the column and low in the row above.
      G.player.place(x! * 32 + 16, (y! - 1) * 32 + 20, 'down')
      G.camera.snap()
    },
    [tx, ty],
  )

/**
 * Both conditions are needed: a change of map may still be running while the player's state
 * already reads as move.
 */
const free = (game: GamePage) => game.until(({ G }) => !G.transition.busy && G.player.state === 'move')
/** Takes a slot of the hotbar in hand and taps the action button. */
const use = async (game: GamePage, slot: number) => {
  // Slots count from 0 and nth-child from 1.
  await game.tap(`#hotbar > :nth-child(${slot + 1})`)
  await game.tap('#btn-act')
  // The action has to be seen starting first. Without this wait `free` could be satisfied at once,
  // before the tap has had any effect.
  await game.until(({ G }) => G.player.state === 'action')
  await free(game)
}
/**
 * Steers towards the edge or door, waits for the new map's id, and then until the change of map is
 * over.
 */
const leave = async (game: GamePage, way: 'up' | 'down', map: string) => {
  await steer(game, way, 500)
  await game.until(({ G }, map) => G.world.id === map, map)
  await free(game)
}

/** From now on notes which sounds the game asks for, and which of them start something that can be heard. */
const listen = (game: GamePage) =>
  game.run(({ G }) => {
    const ears = { asked: new Set<string>(), heard: new Set<string>() }
    let started = 0
    // Covers recorded sounds and synthesized ones. The oscillator inherits its start method, and
    // the assignment gives it one of its own, so each class counts through its own replacement.
    for (const { prototype } of [AudioBufferSourceNode, OscillatorNode]) {
      const { start } = prototype
      prototype.start = function (...when: []) {
        started++
        start.apply(this, when)
      }
    }
    const { sfx } = G.audio
    G.audio.sfx = (name, how) => {
      // The count before the call is compared with the count 5 ms after it. A name is heard if any
      // source was started in between.
      const before = started
      ears.asked.add(name)
      sfx(name, how)
      // melodies begin a moment later
      setTimeout(() => started > before && ears.heard.add(name), 5)
    }
    // The sets live in the page, where `unheard` picks them up in a later call. A reload would
    // lose them.
    Object.assign(globalThis, { ears })
  })
const unheard = (game: GamePage) =>
  game.run(() => {
    const { asked, heard } = (globalThis as unknown as { ears: Record<string, Set<string>> }).ears
    // Sets don't survive the way out of the page as data, so both results are turned into arrays
    // there.
    return { asked: [...asked!], silent: [...asked!].filter((name) => !heard!.has(name)) }
  })

test('from the title to the first harvest and the night after it, by thumb alone', async ({ open }) => {
  const game = await open({ ratio: 1 })
  await game.title()
  await game.tap('#btn-new')
  await game.until(({ G }) => G.audio.opened('duck'))
  await listen(game)
  for (const press of ['.save.empty', '.stamp', '.ic-card .pri']) await game.tap(press)
  await game.until(({ G }) => G.run.underWay)
  await free(game)
  /** The first bed is dug into open grass, with room above for the cat. */
  let bed: [tx: number, ty: number] | undefined
  // The soil is keyed by the tile's numbers with a comma, which is what String makes of the pair:
  // [14, 20] becomes 14,20.
  const soil = () => game.run(({ G }, at) => G.S.farm.soil[String(at)], bed)

  for (let day = 1; day <= 5; day++) {
    await walk(game, 160, 240)
    await leave(game, 'down', 'farm')
    // Searched on the first day and kept for the others, since the crop has to be tended in the
    // same place.
    bed ??= await game.run(({ G, MAPS }) => {
      const open = (tx: number, ty: number) =>
        MAPS.farm!.types[ty]![tx] === 'G' && !G.world.tileHasBlocker(tx, ty) && !G.farm.soilAt(tx, ty)
      // Goes down row by row from 20 and left to right through columns 12 to 19. The first open
      // tile with another open tile above it is taken.
      for (let ty = 20; ; ty++)
        for (let tx = 12; tx < 20; tx++) if (open(tx, ty - 1) && open(tx, ty)) return [tx, ty]
    })
    // Stops 12 above the tile's upper edge; the short push downwards then turns the cat towards
    // the bed.
    await walk(game, bed[0] * 32 + 16, bed[1] * 32 - 12)
    await steer(game, 'down', 30)
    if (day === 1) {
      // The order matters: ground has to be dug before it is sown, and the crop is there when the
      // water comes. Afterwards the soil is wet, a radish stands at stage 0, and four seeds and 59
      // water are left.
      for (const slot of [0, 3, 1]) await use(game, slot)
      expect(await soil()).toMatchObject({ wet: true, handWet: true, crop: { id: 'radish', stage: 0 } })
      expect(await game.run(({ G }) => [G.inv.count('seed_radish'), G.S.water])).toEqual([4, 59])
    } else await use(game, 1)
    // On days 2 to 5 the same slot is used on the bed. On day 5 that press brings the harvest,
    // which empties the tile.
    if (day === 5) {
      expect(await soil()).toMatchObject({ crop: null, fert: 40 })
      // The radish may come under either id, so the two counts are added.
      expect(await game.run(({ G }) => G.inv.count('radish') + G.inv.count('radish_q'))).toBe(1)
    }
    await walk(game, 512, 336)
    await leave(game, 'up', 'house')
    await walk(game, 70, 138)
    await steer(game, 'up', 40)
    await game.tap('#btn-act')
    await game.until(({ G }) => G.ui.modals.includes('choice'))
    await game.tap('#choice button')
    await game.until(({ G }) => G.ui.panelName === 'summary')
    expect(await game.page.locator('.day-end').textContent()).toContain('已存档')
    await game.tap('#sum-ok')
    await free(game)
    // Any minute from 360 to 369 gives 36, which leaves room for the clock having run on a little
    // after waking.
    expect(await game.run(({ G }) => [G.S.day, Math.floor(G.S.minutes / 10)])).toEqual([day + 1, 36])
  }
  const { asked, silent } = await unheard(game)
  // The list names sounds that must have been asked for, others may join them. For the silent ones
  // there is no such leeway.
  expect(asked).toEqual(expect.arrayContaining(['step', 'hoe', 'plant', 'water', 'harvest', 'sleep', 'ui']))
  expect(silent).toEqual([])
})

test('the soil chip tells the state of the fields and remembers its switch', async ({ open }) => {
  const game = await open()
  await game.play()
  await game.run(({ G }) => {
    G.S.flags.deedSigned = true
    G.world.load('farm')
    // One planted tile that isn't wet: this is the 1 in the chip's text.
    G.S.farm.soil = { '14,31': { wet: false, fert: 50, crop: { id: 'radish', days: 1, stage: 1 } } }
  })
  await stand(game, 14, 31)
  // what the full bag left hangs below it and leaves it free
  await game.run(({ G }) => {
    G.safeStore.keep('radish', 3)
    G.safeStore.chip()
  })
  await game.tap('#soil182-btn')
  await game.until(() => document.getElementById('soil182-sum')!.textContent === '缺水 1')
  expect(await game.run(() => localStorage.getItem('fw182_soil'))).toBe('true')
  await game.run(({ G }) => G.ui.menu('set'))
  await game.until(() => document.getElementById('soil182')!.hidden)
})

test('the letters on a field tag hold up nothing, and take their place when they come', async ({ open }) => {
  const game = await open()
  let come = () => {}
  // The executor runs at once, so `come` already releases the promise by the time the route is set
  // up.
  const late = new Promise<void>((resolve) => (come = resolve))
  // The font's request is held back until `come` is called. The route is set before the game is
  // played, so the tag is first drawn without the font.
  await game.page.route('**/fonts/pixels.woff2', async (route) => {
    await late
    await route.continue()
  })
  await game.play()
  await game.run(({ G }) => {
    G.S.minutes = 720
    G.world.load('farm')
    G.S.farm.debris = []
    G.S.farm.soil = { '16,31': { wet: true, fert: 50, crop: { id: 'radish', days: 1, stage: 1 } } }
  })
  await stand(game, 14, 31)
  await game.pass(1500)
  /** The ink of the tag over the crop: the darkest pixels of its paper, row by row. */
  const ink = () =>
    game.run(({ G }) => {
      // The tag's corner for tile 16,31 is 518,985 on the map. Taking the camera off gives its
      // place on the canvas, rounded to whole pixels.
      const [x, y] = [16 * 32 + 6 - G.camera.x, 31 * 32 - 7 - G.camera.y].map(Math.round)
      const copy = new OffscreenCanvas(20, 13).getContext('2d')!
      copy.drawImage(G.view.cv!, -x!, -y!)
      const { data } = copy.getImageData(0, 0, 20, 13)
      // 260 is 20 columns by 13 rows. Four bytes belong to a pixel, and just the first, its red,
      // decides: below 120 counts as ink.
      const dark = Array.from({ length: 260 }, (_, i) => (data[4 * i]! < 120 ? '#' : '.')).join('')
      // Dots at the end of a row are cut off, so a row without ink becomes an empty string, as in
      // the pattern below.
      return dark.match(/.{20}/g)!.map((row) => row.replace(/\.+$/, ''))
    })
  const letters = [
    '',
    '.........#########',
    '...###.......#',
    '..#...#......#',
    '......#......#',
    '......#.###########',
    '....##.......#',
    '......#.....#.#',
    '......#.....#.#',
    '..#...#....#...#',
    '...###....#.....#',
    '........##.......##',
    '',
  ]
  const before = await ink()
  // While the font is held back something dark is already drawn there, but not yet these letters.
  expect(before.join('')).toContain('#')
  expect(before).not.toEqual(letters)
  come()
  const later = () => game.pass(1500).then(ink)
  // Each try lets the game run on for 1500 before looking again, because the font arrives at no
  // fixed moment.
  await expect.poll(later, { timeout: 20_000 }).toEqual(letters)
})

test('a tree dug up and planted again stands in its new place after the game was closed', async ({
  open,
}) => {
  const game = await open()
  await game.play()
  await game.run(({ G }) => {
    // The tree stands at 848,294, so the cat arrives 20 below it and looks up at it.
    G.warp({ map: 'farm', x: 848, y: 314, dir: 'up' })
  })
  await game.until(({ G }) => G.world.id === 'farm' && !G.transition.busy)
  await game.tap('#btn-act')
  await game.until(() => document.getElementById('choice')!.textContent!.includes('这棵桂树……'))
  await game.tap('#choice button:nth-of-type(2)')
  await game.until(({ G }) => G.inv.count('sapling_osm') === 1)
  await stand(game, 26, 15)
  await game.run(({ G }) => void G.inv.hold('sapling_osm'))
  await game.until(({ G }) => G.player.state === 'move')
  await game.tap('#btn-act')
  // The reload must not come before the planted tree is in the state.
  await game.until(({ G }) => G.S.v181?.trees?.length === 1)

  await game.page.reload()
  await game.title()
  // The game goes on from what the save returns, so the tree has to have been written there before
  // the page was reloaded.
  await game.run(({ G }) => G.startGame(G.save.read()))
  await game.until(({ G }) => G.run.underWay && G.world.id === 'farm')
  // Two things are read: whether anything still stands at the old spot, and what kind of entity
  // carries the plant.
  const trees = await game.run(({ G }) => [
    G.world.ents.some((e) => e.x === 848 && e.y === 294),
    G.world.ents.find((e) => e.plant)?.t,
  ])
  expect(trees).toEqual([false, 'sapling181'])
})
