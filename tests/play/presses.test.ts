/*
 * Checks on a small screen that a press does what was meant, once, even when the screen changes
 * under the finger. A table of cases is run with two presses on the same spot, by thumb and by
 * mouse, and compared as a whole. The other tests take the opposite demand, quick presses that
 * must all count, and finer points of touch: a resting second finger, swipes over a slider,
 * mismatched pointer ids and what lies under a text. Most buttons are measured first and then
 * pressed by coordinates, as a real finger would.
 */
import type { GamePage, Inside } from '../support/browser'
import { expect, test } from '../support/test'

const SMALL = { width: 667, height: 375 }
type Spot = { x: number; y: number }

/** A real thumb stays on the screen for a while; `others` lie there already and leave with it. */
async function thumb(game: GamePage, { x, y }: Spot, ms = 60, ...others: [number, number][]): Promise<void> {
  // The list names all fingers on the screen, so those already resting have to be repeated. The
  // end names none, which lifts them all together.
  await game.finger('touchStart', ...others, [x, y])
  await game.pass(ms)
  await game.finger('touchEnd')
}

interface Case {
  begin: (inside: Inside) => void
  on: string
  /** So far from its middle, where the next screen has a button too. */
  aside?: number
  /** What is told afterwards, and what it says when the deed was done exactly once. */
  tell: (inside: Inside) => unknown
  once: unknown
}
/**
 * Counts the filled places of the bag. Three kinds are put in before a sale; 2 left means one
 * sale, and 1 would mean that the second press sold what had moved up.
 */
const kinds = ({ G }: Inside): number => G.S.inv.filter((s) => s).length
const panel = ({ G }: Inside): unknown => G.ui.panelName
const DOUBLE: Record<string, Case> = {
  'a sale at a stall': {
    begin: ({ G }) => {
      for (const id of ['iron_ingot', 'copper_ingot', 'stone'] as const) G.inv.add(id, 3)
      G.outskirts.trade('stall:P12d')
    },
    on: '[data-sell]',
    tell: kinds,
    once: 2,
  },
  'a sale at the fair': {
    begin: ({ G }) => {
      for (const id of ['radish', 'bokchoy', 'fish_carp'] as const) G.inv.add(id, 3)
      G.scrolls.fair()
    },
    on: '[data-sell="99"]',
    tell: kinds,
    once: 2,
  },
  'a sale at the store': {
    begin: ({ G }) => {
      for (const id of ['radish', 'bokchoy', 'fish_carp'] as const) G.inv.add(id, 1)
      G.store.shop('sell', 'radish')
    },
    on: '#shop-deal',
    tell: kinds,
    once: 2,
  },
  'ore for the smith': {
    begin: ({ G }) => {
      for (const id of ['coal', 'iron_ore', 'copper_ore'] as const) G.inv.add(id, 3)
      G.serviceDesk.smith('秦铁匠', { id: 'qintiejiang', x: 0, y: 0 }, 'sell')
    },
    on: '[data-do="0,1"]',
    tell: kinds,
    once: 2,
  },
  'a repair': {
    begin: ({ G }) => {
      G.S.copper = 5000
      // Replaces the first two places and keeps the bag's length. Both tools have a durability of
      // 1, so after a single repair exactly one still has it.
      G.S.inv.splice(0, 2, { id: 'copper_pick', n: 1, dur: 1 }, { id: 'iron_pick', n: 1, dur: 1 })
      G.serviceDesk.smith('秦铁匠', { id: 'qintiejiang', x: 0, y: 0 }, 'fix')
    },
    on: '[data-do="0,0"]',
    tell: ({ G }) => G.S.inv.filter((s) => s?.dur === 1).length,
    once: 1,
  },
  'the cross over the display': {
    // Closing leaves no panel. A second press that reached the button beneath would open another
    // one and give its name instead of null.
    begin: ({ G }) => G.ui.menu('bag'),
    on: '#panel .x',
    aside: -8,
    tell: panel,
    once: null,
  },
  'lighting the fire': {
    begin: ({ G }) => {
      G.inv.add('wood', 9)
      // The button is a toggle: pressed twice, it would light the fire and put it out again,
      // leaving lit false.
      G.S.feedback225.hearth = { built: true, wood: 4, lit: false }
      G.heating.panel()
    },
    on: '#hearth-toggle225',
    tell: ({ G }) => ({ ...G.S.feedback225.hearth }),
    once: { built: true, wood: 4, lit: true },
  },
  'the book of construction': {
    begin: () => {},
    on: '#btn-deed',
    aside: 12,
    tell: panel,
    once: 'deed-catalog',
  },
  'taking the cart': {
    // The cart is parked exactly where the cat stands, so that it is within reach of the ride
    // button.
    begin: ({ G }) => {
      G.world.load('farm')
      const { x, y } = G.player
      Object.assign(G.vehicles!.state(), {
        own: { cart: 1 },
        on: null,
        park: { cart: { map: G.world.id!, x, y, dir: 'right' } },
      })
      G.vehicles!.sync()
    },
    on: '#btn-ride',
    tell: ({ G }) => G.vehicles!.mounted(),
    once: 'cart',
  },
  'an answer at the windlass': {
    begin: ({ G }) => {
      Object.assign(G.mine.Q(), { hoist: true, best: 20 })
      G.inv.add('fiber', 9)
      G.mine.acts['m7_camphoist']!({} as never)
    },
    on: '#choice button',
    // One answer leads to a list of five answers. A second one, given by the same double press,
    // would change the list or set off a transition.
    tell: ({ G }) => [G.ui.choiceOpts?.length, G.transition.busy],
    once: [5, false],
  },
}

for (const touch of [true, false])
  test(`a double ${touch ? 'tap' : 'click'} does one thing`, async ({ open }) => {
    const game = await open({ ...SMALL, touch })
    await game.play()
    await game.run(({ G }) => {
      G.S.flags['deedSigned'] = true
      G.ui.hud()
    })
    const found: Record<string, unknown> = {}
    const right: typeof found = {}
    // Ten cases with two gaps make twenty results for each kind of pointer. They are collected and
    // compared at the end, so one failure doesn't hide the others.
    for (const [name, { begin, on, aside = 0, tell, once }] of Object.entries(DOUBLE))
      for (const gap of [60, 250]) {
        // Both clearings matter: a panel left open would cover the next button, and goods left
        // over would spoil the count of kinds.
        await game.run(({ G }) => {
          G.ui.closeAll()
          G.S.inv.fill(null)
        })
        await game.run(begin)
        await game.pass(300)
        // Measured once for both presses. The second has to hit the same spot, whatever lies there
        // by then.
        const { x, y } = await game.middle(on)
        const at = { x: x + aside, y }
        for (let i = 0; i < 2; i++) {
          // The mouse click carries its number, so the second one reaches the page as part of a
          // double click, as from a real mouse.
          if (touch) await thumb(game, at)
          else await game.page.mouse.click(at.x, at.y, { clickCount: i + 1 })
          await game.pass(gap)
        }
        right[`${name}, ${gap} ms apart`] = once
        found[`${name}, ${gap} ms apart`] = await game.run(tell)
      }
    expect(found).toEqual(right)
  })

test('a bench that opens under the thumb makes nothing', async ({ open }) => {
  const game = await open(SMALL)
  await game.play()
  await game.run(({ G }) => {
    G.S.farm['wood'] = true
    G.S.recipes = ['wood']
    G.inv.add('wood', 12)
    G.world.load('farm')
    // The cat stands 14 pixels below the bench and looks up at it, so that the action button opens
    // that bench.
    const { x, y } = G.world.ents.find((e) => e.act === 'wood')!
    G.player.place(x, y + 14, 'up')
    G.camera.snap()
  })
  const act = await game.middle('#btn-act')
  // From a short tap to a long press, the finger may leave before or after the bench has opened.
  // In each case the bench must be open and all 12 wood still there.
  for (const ms of [40, 150, 250, 400]) {
    await thumb(game, act, ms)
    await game.pass(400)
    expect(await game.run(({ G }) => [G.ui.panelName, G.inv.count('wood')])).toEqual(['bench_wood', 12])
    await game.tap('#panel .x')
    await game.pass(400)
  }
})

test('quick presses that are meant all count', async ({ open }) => {
  const game = await open(SMALL)
  await game.play()
  const tap = async (...buttons: string[]): Promise<void> => {
    for (const button of buttons) {
      // The middle is looked up for each press, because a press may have moved the buttons. A
      // press of 40 ms and a pause of 60 put them 100 ms apart.
      await thumb(game, await game.middle(button), 40)
      await game.pass(60)
    }
  }
  await game.run(({ G }) => {
    G.S.copper = 5000
    G.store.shop('buy', 'seed_radish')
  })
  const seeds = await game.run(({ G }) => G.inv.count('seed_radish'))
  await tap(...Array<string>(5).fill('#shop-deal'))
  expect(await game.run(({ G }) => G.inv.count('seed_radish'))).toBe(seeds + 5)
  const [less, more] = ['.shop-qty .btn', '.shop-qty .btn:nth-of-type(2)']
  // The amount begins at 1 and goes 2, 3, 2, 3, so the deal buys three. With the five single ones
  // before, that makes eight.
  await tap(more!, more!, less!, more!, '#shop-deal')
  expect(await game.run(({ G }) => G.inv.count('seed_radish'))).toBe(seeds + 8)
  await tap('#panel .x', '#btn-menu')
  expect(await game.run(({ G }) => G.ui.panelName)).toBe('menu')
})

test('a tap beside a resting thumb is one tap, and a swipe from a slider moves the page', async ({
  open,
}) => {
  const game = await open(SMALL)
  await game.play()
  await game.run(({ G }) => {
    G.S.inv[9] = { id: 'radish', n: 7 }
  })
  const rest: [number, number] = [130, 290]
  // The thumb comes down before the bag opens, so it rests on the screen without having chosen
  // anything in the bag.
  await game.finger('touchStart', rest)
  await game.run(({ G }) => G.ui.menu('bag'))
  await thumb(game, await game.middle('#panel [data-slot="9"]'), 60, rest)
  await game.pass(300)
  // One tap selects the place and leaves its seven radishes alone.
  expect(await game.run(({ G }) => [G.bagPanels.inv.sel, G.S.inv[9]?.n])).toEqual([9, 7])

  await game.run(({ G }) => {
    G.ui.setPane191 = 1
    G.ui.menu('set')
  })
  const slider = '[data-pane="操控"] [min="0.7"]'
  /** How far the page went, and the buttons' size that the slider then stands for. */
  const swipe = async (dx: number, dy: number): Promise<[number, number]> => {
    const { x, y, width } = await game.box(slider)
    // Starts 20 pixels inside the slider's right end and goes the given way in two halves: for -80
    // and 5 the points are 0, 0, then -40, 2.5, then -80, 5.
    const at = (part: number): [number, number] => [x + width - 20 + dx * part, y + 20 + dy * part]
    await game.finger('touchStart', at(0))
    for (const part of [0.5, 1]) await game.finger('touchMove', at(part))
    await game.finger('touchEnd')
    await game.pass(300)
    // The slider's own shift upwards shows how far the page was scrolled.
    return [y - (await game.box(slider)).y, await game.run(({ G }) => G.layout.cfg.btn)]
  }
  // Sideways the page stays put and the slider goes down to its minimum of 0.7.
  expect(await swipe(-80, 5)).toEqual([0, 0.7])
  // The upward swipe begins near the high end. Had it set the slider at all, the size would no
  // longer be 0.7.
  const [way, size] = await swipe(5, -40)
  expect([way > 30, size]).toEqual([true, 0.7])
})

test('a click that names an earlier finger presses nothing that came up under the last one', async ({
  open,
}) => {
  const game = await open(SMALL)
  await game.play()
  await game.run(({ G }) => {
    G.inv.add('iron_ore', 3)
    G.serviceDesk.smith('秦铁匠', { id: 'qintiejiang', x: 0, y: 0 }, 'sell')
  })
  // The button is measured while the panel is open. Then a talk is laid over the same spot, and
  // ending it brings the panel back under the finger.
  const { x, y } = await game.middle('[data-do="0,1"]')
  await game.run(({ G }) => {
    G.ui.closeAll()
    G.ui.say('秦铁匠', '卖矿？', '', () =>
      G.serviceDesk.smith('秦铁匠', { id: 'qintiejiang', x: 0, y: 0 }, 'sell'),
    )
    document.getElementById('dialog')!.style.height = '90%'
  })
  await game.pass(900)
  /** As Firefox tells of a tap: what was pressed is gone before the finger leaves it. */
  const tap = (clicked: number) =>
    game.run(
      ({ G }, { x, y, clicked }) => {
        const tell = (type: string, pointerId: number): void => {
          // The element is looked up anew for each event. The click therefore goes to whatever has
          // come up since the finger went down, here the sell button.
          const at = { clientX: x, clientY: y, pointerType: 'touch', isPrimary: true, detail: 1 }
          document
            .elementFromPoint(x, y)!
            .dispatchEvent(new PointerEvent(type, { ...at, pointerId, bubbles: true, cancelable: true }))
        }
        tell('pointerdown', 8)
        tell('pointerup', 8)
        tell('click', clicked)
        return [G.ui.panelName, G.inv.count('iron_ore')]
      },
      { x, y, clicked },
    )
  // The press ended the talk and opened the panel, but its click names finger 7 instead of 8, so
  // the ore stays. When the ids agree, the same spot sells all three.
  expect(await tap(7)).toEqual(['hub191', 3])
  await game.pass(700)
  expect(await tap(8)).toEqual(['hub191', 0])
})

test('a touch begins on the button or the talk itself, never on letters that the press writes anew', async ({
  open,
}) => {
  const game = await open(SMALL)
  await game.play()
  const under = (css: string) =>
    game.run((_, css) => {
      const range = document.createRange()
      // Measures the first line of the letters themselves rather than their box, and asks which
      // element a finger in its middle would hit. Touch events keep going to the element they
      // began on, even when it has been taken out of the page, so letters that are rewritten must
      // not be that element.
      range.selectNodeContents(document.querySelector(css)!)
      const { x, y, width, height } = range.getClientRects()[0]!
      const hit = document.elementFromPoint(x + width / 2, y + height / 2)!
      return hit.id || hit.className
    }, css)
  await game.run(({ G }) => {
    const { x, y } = G.player
    Object.assign(G.vehicles!.state(), {
      own: { cart: 1 },
      park: { cart: { map: G.world.id!, x, y, dir: 'right' } },
    })
    G.vehicles!.sync()
  })
  await game.middle('#btn-ride')
  expect(await under('#btn-ride span')).toBe('btn-ride')
  await game.run(({ G }) => G.ui.say('秦铁匠', '卖矿，一个一个来。', '慢慢来'))
  await game.pass(1500)
  expect([await under('#dlg-text'), await under('#dlg-sub'), await under('#dlg-name')]).toEqual([
    'dialog',
    'dialog',
    'dlg-name',
  ])
})
