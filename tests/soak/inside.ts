/*
 * Builds a random but repeatable game state from a seed, and tests a running game against rules
 * that have to hold. Both functions run in the page, so they work from the handles passed in and
 * the page's own globals. The caller starts the game with the state; the check only reads, and an
 * empty list means that it found nothing.
 */
import type { Inside } from '../support/browser'

/** Runs in the page: a game somewhere in its middle, the same for the same seed. */
export function anyLife({ G, DATA, MAPS }: Inside, seed: number) {
  let turn = seed
  const below = (n: number): number => {
    turn = (Math.imul(turn, 1103515245) + 12345) & 0x7fffffff
    // The low bits of such a generator repeat quickly, so eight are dropped. Seed 1 gives
    // 1103527590, then 4310654, and below(3) is 2: year 3. Each draw moves the shared turn, so one
    // added in between changes what a known seed makes after it.
    return (turn >> 8) % n
  }
  const pick = <T>(list: readonly T[]): T => list[below(list.length)]!
  const S = G.newState()
  const items = Object.keys(DATA.items)
  const crops = Object.keys(DATA.crops)
  Object.assign(S, {
    year: 1 + below(3),
    season: below(4),
    day: 1 + below(28),
    minutes: 360 + below(1190),
    weather: pick(['sun', 'cloud', 'rain', 'snow']),
    tomorrow: pick(['sun', 'cloud', 'rain']),
    copper: pick([0, 7, 900, 25_000, 3_000_000]),
    energy: pick([0, 3, 60, 270]),
    water: below(60),
  })
  S.inv = S.inv.map((slot) => slot ?? (below(3) ? { id: pick(items), n: 1 + below(30) } : null))
  const map = MAPS.farm!
  for (let ty = 0; ty < map.h; ty++)
    for (let tx = 0; tx < map.w; tx++) {
      if (!G.farm.owned(tx, ty) || map.solid[ty]![tx] === '1' || below(4)) continue
      const crop = below(4) ? { id: pick(crops), days: below(9), stage: below(4), dead: !below(9) } : null
      S.farm.soil[`${tx},${ty}`] = { wet: !below(2), crop, fert: below(100) }
    }
  const { farm } = S
  for (const built of ['granaryBuilt', 'wood', 'bamboo', 'jiegao', 'storage', 'tea', 'forge'] as const)
    farm[built] = !below(2)
  for (const store of [farm.granary, farm.shed])
    for (let n = below(5); n > 0; n--) store[pick(items)] = 1 + below(20)
  const [x, y] = [12 + below(12), 22 + below(12)]
  for (let n = below(12); n > 0; n--) {
    // The loop above may have tilled this tile; its soil goes first, so that no tile is both field
    // and canal.
    delete farm.soil[`${x + n},${y}`]
    farm.canal[`${x + n},${y}`] = { silt: below(4) ? 0 : 1, ...(below(4) ? {} : { gate: 'shut' }) }
  }
  S.feedback225 = { hearth: { built: !!below(2), wood: below(20), lit: !below(2) } }
  Object.assign(S.flags, { v110Intro: true, deedReceived: true, deedSigned: !!below(3) })
  S.map = below(2) ? 'farm' : pick(Object.keys(MAPS))
  // Positions are pixels, 32 to a tile: x 650 lies in column 650 >> 5 = 20. Drawing again until
  // the tile is open needs a map with at least one such tile.
  do Object.assign(S, { x: below(MAPS[S.map]!.w * 32), y: below(MAPS[S.map]!.h * 32) })
  while (MAPS[S.map]!.solid[S.y >> 5]![S.x >> 5] === '1')
  return S
}

/** Runs in the page: everything about the running game that must never be so. */
export function faults({ G, DATA }: Inside): string[] {
  const { S, world, player, ui } = G
  const found: string[] = []
  const walk = (value: unknown, path: string): void => {
    if (typeof value === 'number' && !Number.isFinite(value)) found.push(`${path} is ${value}`)
    if (typeof value !== 'object' || !value) return
    const { id, n } = value as { id?: unknown; n?: unknown }
    // Whatever has a text id and a numeric n is taken for a stack. Crops have no n and the stores
    // are keyed by id, so both are checked apart below.
    if (typeof id === 'string' && typeof n === 'number') {
      if (!DATA.items[id]) found.push(`${path} holds an unknown "${id}"`)
      if (!Number.isInteger(n) || n < 1) found.push(`${path} holds ${n} of "${id}"`)
    }
    for (const [key, part] of Object.entries(value)) walk(part, `${path}.${key}`)
  }
  walk(S, 'S')
  for (const store of ['granary', 'shed'] as const)
    for (const [id, n] of Object.entries(S.farm[store]))
      if (!DATA.items[id] || !(n >= 0)) found.push(`the ${store} holds ${n} of "${id}"`)
  for (const [tile, { crop }] of Object.entries(S.farm.soil))
    if (crop && !DATA.crops[crop.id]) found.push(`an unknown crop "${crop.id}" grows on ${tile}`)
  if (!Number.isInteger(S.copper) || S.copper < 0) found.push(`${S.copper} copper`)
  if (S.energy < 0) found.push(`${S.energy} energy`)
  if (S.minutes < DATA.cfg.dayStart || S.minutes > DATA.cfg.passOut + 1) found.push(`${S.minutes} minutes`)

  const { w, h } = world.map!
  const at = `${world.id} ${player.x.toFixed(1)},${player.y.toFixed(1)}`
  // Written as a negation so that NaN counts as outside too; collisions are looked up only for a
  // cat within the map.
  if (!(player.x > 0 && player.y > 0 && player.x < w * 32 && player.y < h * 32))
    found.push(`the cat left ${at}`)
  else if (world.rectBlocked(player.collider(player.x, player.y)))
    found.push(`the cat stands in something: ${at}`)
  // From here on everything must have been closed already, as Monkey.rest does before it calls
  // this.
  if (G.time.paused) found.push(`the clock is held ${G.time.paused} times with nothing open`)
  const shown = ['panel', 'dialog', 'choice'].filter((id) => document.getElementById(id)!.matches('.on'))
  if (shown.length) found.push(`still to be seen: ${shown}`)
  if (ui.panelName) found.push(`still called open: ${ui.panelName}`)
  return found
}
