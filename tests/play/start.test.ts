import { describe, expect, test } from '../support/test'

describe('from the address to a game', () => {
  test('a new game starts on a phone, and goes on after a reload', async ({ open }) => {
    const game = await open({ base: '/games/fennowick/', live: true })
    await game.play()
    expect(await game.run(({ G }) => [G.world.id, G.S.day])).toEqual(['house', 1])
    expect(await game.run(({ G }) => (G.S.copper = 4321) && G.save.write('manual'))).toBe(true)

    await game.page.reload()
    await game.title()
    await game.run(({ G }) => G.startGame(G.save.read()))
    expect(await game.until(({ G }) => G.run.underWay && !G.transition.busy && G.S.copper)).toBe(4321)
  })

  test('the cat walks by keyboard on a large screen', async ({ open }) => {
    const game = await open({ width: 1920, height: 1080, ratio: 1, touch: false, live: true })
    await game.play()
    await game.until(({ G }) => G.player.state === 'move')
    const before = await game.run(({ G }) => G.player.x)
    await game.page.keyboard.down('d')
    await game.until(({ G }, from) => G.player.x > from + 10, before)
  })
})
