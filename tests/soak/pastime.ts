/*
 * Turns one chance into a pastime that suits the current map, and sets up the cat, goods and clock
 * for it. The same chance, multiplied by different numbers, also settles the details, so nothing
 * else is drawn. Monkey.amuse reads the returned name and carries on with fish and ferry.
 */
import type { Inside } from '../support/browser'

/** Runs in the page: leads the cat to one of the pleasures of this map, and says to which. */
export function pastime({ G }: Inside, chance: number): string {
  const { player, world } = G
  if (G.transition.busy || G.ui.blocking() || G.occupation.now || player.state !== 'move') return 'nothing'
  const free = (x: number, y: number): boolean => !world.rectBlocked(player.collider(x, y))
  const go = (x: number, y: number, dir: typeof player.dir): void => {
    player.place(x, y, dir)
    G.camera.snap()
  }

  const fish = (): string => {
    const { w, h } = world.map!
    // The search starts at a tile taken from chance and wraps round, so no tile is tried twice.
    // For 0.1 the start is 791: column 31, row 19 on a large enough map 40 wide.
    const start = Math.floor(chance * 7919) % (w * h)
    for (let n = 0; n < w * h; n++) {
      const tile = (start + n) % (w * h)
      const [tx, ty] = [tile % w, Math.floor(tile / w)]
      const [x, y] = [tx * 32 + 16, ty * 32 + 20]
      if (!free(x, y)) continue
      const dir = world.isWater(tx + 2, ty) ? 'right' : world.isWater(tx - 2, ty) ? 'left' : null
      if (!dir) continue
      go(x, y, dir)
      G.inv.hold182('rod', 1, true)
      G.inv.hold('rod')
      return 'fish'
    }
    return 'nothing'
  }
  const stove = (): string => {
    for (const id of ['wood', 'rice_ball', 'fish_crucian', 'egg_yolk']) G.inv.hold182(id, 3, true)
    G.creation.cook.open('fish')
    return 'stove'
  }
  const ferry = (): string => {
    // The fraction of chance * 31 decides: 0.3 gives 9.3, which is under the half, so upstream.
    const south = chance * 31 > Math.floor(chance * 31) + 0.5
    G.S.minutes = Math.min(G.S.minutes, 1140)
    G.S.copper += 20
    go((south ? 41.5 : 41) * 32, (south ? 59 : 18) * 32, 'right')
    G.town!.offer(south ? 'south' : 'upstream')
    return 'ferry'
  }
  const ride = (): string => {
    const V = G.vehicles!
    if (V.mounted()) {
      V.dismount()
      return 'ride: off'
    }
    const key = V.ORDER[Math.floor(chance * 97) % V.ORDER.length]!
    const { own, park } = V.state()
    own[key] = 1
    park[key] = { map: world.id!, x: player.x, y: player.y, dir: player.dir }
    V.mount(key)
    return `ride: ${key}`
  }
  const run = (): string => {
    go(545, 220, 'right')
    return 'run'
  }

  // A name listed twice is twice as likely: on the farm the stove takes half of the chances.
  const here: Partial<Record<string, (() => string)[]>> = {
    farm: [fish, stove, stove, ride],
    yunxi: [fish, ride],
    houshan: [fish],
    jiaowai: [fish, ferry, ferry, ride],
    roof: [run],
    garage220: [ride],
  }
  const all = here[world.id!] ?? []
  return all[Math.floor(chance * all.length)]?.() ?? 'nothing'
}
