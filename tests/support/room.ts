import { vi } from 'vitest'
import type { MapId } from '../../src/data/maps'
import { G } from '../../src/game'
import type { At } from '../../src/world/spaces/spaces.types'
import type { GameTest } from './game'

/** Lets cat and world go on together, as small rooms need it. */
export function live(t: GameTest, seconds: number, stick?: readonly [number, number]): void {
  for (let i = Math.round(seconds * 60); i > 0; i--) {
    t.run(1 / 60, stick)
    G.world.update(1 / 60)
  }
}
/** Takes the cat into a small room, through the dark. */
export async function into(id: MapId, at?: At): Promise<void> {
  G.spaces.enterSpace(id, at)
  await dark()
}
export const dark = (): Promise<unknown> => vi.advanceTimersByTimeAsync(2000)
