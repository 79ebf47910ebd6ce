import type { GamePage, Inside } from './browser'

const KEYS = { right: 'd', left: 'a', down: 's', up: 'w' } as const
const STICK = { right: [70, 0], left: [-70, 0], down: [0, 70], up: [0, -70] } as const
interface Leg {
  way: keyof typeof KEYS
  length: number
}

/** Runs in the page: the first straight part of a way round everything, or null when the cat is there. */
function nextLeg({ G }: Inside, [toX, toY]: [number, number]): Leg | null {
  const STEP = 8
  const { x, y } = G.player
  const there = (i: number, j: number): boolean =>
    Math.abs(x + i * STEP - toX) <= STEP / 2 + 1 && Math.abs(y + j * STEP - toY) <= STEP / 2 + 1
  if (there(0, 0)) return null
  const ways = { right: [1, 0], left: [-1, 0], down: [0, 1], up: [0, -1] } as const
  const from = new Map<string, [i: number, j: number, way: Leg['way'] | null]>([['0,0', [0, 0, null]]])
  const queue: [number, number][] = [[0, 0]]
  for (const [i, j] of queue) {
    if (there(i, j)) {
      // Back to the start; the last straight part found is the first to walk.
      let leg = null as Leg | null
      for (let at = from.get(`${i},${j}`)!; at[2]; at = from.get(`${at[0]},${at[1]}`)!)
        leg = { way: at[2], length: leg?.way === at[2] ? leg.length + STEP : STEP }
      return leg
    }
    for (const [way, [di, dj]] of Object.entries(ways)) {
      const [a, b] = [i + di, j + dj]
      if (from.has(`${a},${b}`) || G.world.rectBlocked(G.player.collider(x + a * STEP, y + b * STEP)))
        continue
      from.set(`${a},${b}`, [i, j, way as Leg['way']])
      queue.push([a, b])
    }
  }
  throw new Error(`no way from ${G.world.id} ${x},${y} to ${toX},${toY}`)
}

/** Pushes the stick, or holds the key, for a while. */
export async function steer(game: GamePage, way: keyof typeof KEYS, ms: number): Promise<void> {
  if (!game.touch) return game.press(KEYS[way], ms)
  const [x, y] = await game.run(({ G }) => G.stick.center())
  await game.finger('touchStart', [x, y])
  await game.finger('touchMove', [x + STICK[way][0], y + STICK[way][1]])
  await game.pass(ms)
  await game.finger('touchEnd')
}

/** Walks to a point of the map by stick or keys; the morning's note is read when it comes up on the way. */
export async function walk(game: GamePage, x: number, y: number): Promise<void> {
  for (let legs = 0; legs < 200; legs++) {
    const leg = await game.run(nextLeg, [x, y] as [number, number])
    if (!leg) return
    if (await game.run(({ G }) => G.ui.panelName === 'remind191')) await game.tap('#note-ok')
    // Ends a little early: a last short step is more exact than one too many.
    await steer(game, leg.way, Math.max(20, leg.length * (game.touch ? 5.5 : 9)))
    await game.pass(60)
  }
  throw new Error(`the cat never came to ${x},${y}`)
}
