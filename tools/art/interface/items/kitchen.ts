/** What the cat cooks with and what comes out of the pot. */
import { points } from '../../kit/icon'
import type { RampName } from '../../kit/palette'
import { type Draw, dish, fish } from '../item-families'

/** The cat's own bowl: straight sides, a light band, the meal heaped above the rim. */
const meal =
  (glaze: RampName, tone: number, food: RampName, foodTone: number, topping: Draw): Draw =>
  (i) => {
    // The wall, rim and band use tone, tone + 1 and tone + 2, so a bowl given 3 needs tones up to
    // 5. The rim's top is at 12 - 3.4 = 8.6.
    i.on(glaze, tone)
      .poly('3,12 21,12 22,20 20,22 4,22 2,20')
      .on(glaze, tone + 1)
      .blob(12, 12, 9.6, 3.4)
    // Centred at 10.5 with a half-height of 4.4, the food reaches up to 6.1, which is 2.5 units
    // above the rim.
    i.on(food, foodTone).blob(12, 10.5, 7.6, 4.4)
    // The topping starts with the food's ramp still selected, and some toppings rely on that by
    // calling dot without on. It may leave another ramp behind, which is why the band below
    // selects the glaze again.
    topping(i)
    i.on(glaze, tone + 2).line('4,16 19,16', tone + 2)
  }
/**
 * Specks shared by several rice bowls. They lie between x 7 and 17 and y 7 and 12, inside the heap
 * that meal draws.
 */
const grains = '8,9 10,7 15,8 13,12 9,12 17,11'

export const KITCHEN: Record<string, Draw> = {
  chicken_bits: dish('blue', (i) => {
    // Each strip carries its own tone, and strips later in the list lie over earlier ones. The
    // const assertion keeps the pairs as tuples, so path stays a string and t a number.
    for (const [path, t] of [
      ['6,12 11,10', 3],
      ['13,12 18,11', 2],
      ['8,9 13,7', 4],
      ['12,10 17,8', 3],
      ['10,13 15,14', 4],
    ] as const)
      i.on('skin', t).tube(path, 1.5)
  }),
  meat_mince: dish('wood', (i) => {
    i.on('berry', 2)
      .blob(8, 12, 4, 3.2)
      .on('berry', 2)
      .blob(16, 12, 4, 3.2)
      .on('berry', 3)
      .blob(12, 9.5, 5, 4)
    // Both calls colour with the berry ramp left by the lumps above: light specks at tone 5, dark
    // ones at 0.
    i.dot(5, '9,8 13,7 11,11 15,10 7,12 17,12').dot(0, '11,9 14,12 8,10')
  }),
  fish_bone: (i) => {
    i.on('rice', 4).poly('2,9 6,6 9,8 9,16 6,18 2,14').on('ink', 0).dot(0, '5,10 5,11')
    // The spine runs from x 9, where the head ends, to x 18, where the tail begins. The second rib
    // is shorter than the first, 8 units against 10, so the skeleton tapers.
    i.on('rice', 4).box(9, 11, 9, 2).box(11, 7, 1, 10).box(15, 8, 1, 8).poly('18,12 22,7 22,17')
  },
  egg_yolk: (i) => {
    // The order puts the yolk inside the shell: jagged back edge first, then the yolk down to y
    // 16, then the front edge at y 14 to 16 over its lower part.
    i.on('cream', 4).poly('2,12 5,14 8,12 11,14 14,12 17,14 20,12 22,13 20,19 15,22 9,22 4,19')
    i.on('orange', 4).blob(12, 10, 6.4, 6).dot(6, '9,7 10,7 9,8')
    i.on('cream', 3).poly('4,14 7,15 9,14 12,16 15,14 18,16 20,14 19,19 15,22 9,22 5,19')
  },
  cm_fish: meal('blue', 2, 'rice', 4, (i) => {
    i.dot(2, grains)
    i.on('blue', 3)
      .poly('14,8 19,4 19,10')
      .on('blue', 3)
      .blob(11, 7.5, 5.4, 2.8)
      .on('rice', 5)
      .line('7,9 13,9', 5)
      .on('ink', 0)
      .dot(0, '8,7')
  }),
  cm_meat: meal('red', 2, 'rice', 4, (i) => {
    i.dot(2, grains)
    // Flooring keeps the glint on whole coordinates, up and left of the centre: the piece at 8.5,9
    // gets its dot at 7,8.
    for (const [x, y] of points('8.5,9 15,9 12,6.5'))
      i.on('wood', 3)
        .blob(x, y, 3, 2.4)
        .on('wood', 5)
        .dot(5, [Math.floor(x) - 1, Math.floor(y) - 1])
  }),
  cm_chicken: meal('bamboo', 2, 'rice', 4, (i) => {
    i.dot(2, grains)
    i.on('skin', 3)
      .tube('7,9 12,6', 1.5)
      .on('skin', 4)
      .tube('11,10 16,7', 1.5)
      .on('skin', 3)
      .tube('13,5 17,6', 1.4)
    i.on('leaf', 4).dot(4, '10,9 15,10 9,6 17,9')
  }),
  cm_dried: meal('earth', 2, 'rice', 4, (i) => {
    i.dot(2, grains)
    // These pairs are not positions: the first number is the x of the foot, the second the x of
    // the tip. The pair 8,5 gives points at x 8, 6.5 and 5, with the eye at floor(6.5) = 6, while
    // 12,12 stands upright.
    for (const [x, tip] of points('8,5 12,12 16,19'))
      i.on('earth', 3)
        .tube([
          [x, 10, 1.3],
          [(x + tip) / 2, 5, 1.6],
          [tip, 2, 0.8],
        ])
        .on('ink', 0)
        .dot(0, [Math.floor((x + tip) / 2), 4])
  }),
  cm_yolk: meal('plum', 2, 'straw', 5, (i) =>
    i.on('orange', 4).blob(12, 9, 3.6, 2.6).on('leaf', 4).dot(4, '7,10 17,10 8,12 16,8'),
  ),
  cm_bone: meal('stone', 3, 'cream', 4, (i) =>
    i
      .on('rice', 4)
      .box(10, 5, 2, 6)
      .box(8, 7, 6, 1)
      .poly('7,1 11,4 15,1 14,6 8,6')
      .on('leaf', 4)
      .dot(4, '7,10 15,11 17,9'),
  ),
  cm_stew: meal('dark', 2, 'pine', 3, (i) => {
    i.on('rice', 4)
      .blob(9, 9.5, 2, 1.5)
      .on('rice', 4)
      .blob(15, 10, 2, 1.5)
      .on('rice', 4)
      .blob(12, 8, 1.8, 1.3)
      .on('leaf', 5)
      .dot(5, '7,11 12,11 17,9')
  }),
  cm_mix: meal('orange', 2, 'rice', 4, (i) => {
    i.on('orange', 4)
      .blob(7.5, 9, 2.6)
      .on('leaf', 4)
      .blob(16.5, 9, 2.6)
      .on('berry', 3)
      .blob(12, 10, 2.6, 2.2)
      .on('skin', 4)
      .tube('10,6 15,5', 1.5)
  }),
  /** Set egg, a piece of fish in its middle. */
  cm_steam: meal('glaze', 3, 'straw', 5, (i) => {
    i.on('straw', 5).blob(12, 10, 7.6, 3).on('rice', 4).blob(12, 9, 4.6, 2).on('blue', 3).line('9,8 14,8', 3)
    i.on('leaf', 4).dot(4, '8,11 15,11 17,9 12,10')
  }),
  /** Two small fish, browned, across green onion. */
  cm_grill: dish('stone', (i) => {
    // The onion goes down first so that the fish lie across it.
    i.on('leaf', 4).line('5,12 19,15', 4).line('5,14 17,10', 5).line('8,16 20,12', 3)
    // Everything in a fish is offset from this one point at its left end. For 4,9 the body spans x
    // 4 to 16 and the tail starts at 14, so the body, drawn second, hides the joint. The fish at
    // 7,13 comes later and overlaps the first from the front.
    for (const [x, y] of points('4,9 7,13')) {
      i.on('orange', 2).poly([
        [x + 10, y],
        [x + 14, y - 4],
        [x + 14, y + 3],
      ])
      i.on('orange', 2).blob(x + 6, y, 6, 2.6, -0.15)
      i.on('orange', 0)
        .line(
          [
            [x + 4, y - 1],
            [x + 5, y + 1],
          ],
          0,
        )
        .line(
          [
            [x + 7, y - 2],
            [x + 8, y],
          ],
          0,
        )
        .dot(5, [x + 1, y - 1])
    }
  }),
  cm_cold: dish('blue', (i) => {
    i.on('sprout', 3).blob(12, 11, 8, 4).on('wood', 5)
    for (const path of ['6,12 10,8 15,9', '8,14 12,10 18,12', '7,9 12,6 17,8', '10,12 14,13 17,10'])
      i.on('earth', 4).tube(path, 0.8)
    i.on('sprout', 5).line('6,14 9,12', 5).line('15,14 18,13', 5).line('11,7 13,9', 5)
    i.on('red', 4).dot(4, '9,10 14,11 12,13')
  }),
  cm_pumpkin: meal('wood', 2, 'orange', 4, (i) => {
    // The chunks use the mash's own ramp one tone lower, which is what sets them apart from the
    // heap behind.
    i.on('orange', 3).box(7, 7, 4, 3).on('orange', 3).box(13, 8, 4, 3).on('orange', 3).box(10, 5, 4, 3)
    i.on('gold', 5).dot(5, '6,10 9,11 12,11 15,12 17,11 12,9')
  }),
  cm_taro: meal('plum', 1, 'earth', 5, (i) => {
    // The bitwise or drops the fraction, as flooring does for these positive numbers: 15.6,9.6
    // puts the dot at 15,9.
    for (const [x, y] of points('8,9.4 15.6,9.6 12,7'))
      i.on('blossom', 5)
        .blob(x, y, 2.9, 2.2)
        .dot(2, [x | 0, y | 0])
    i.on('berry', 2).dot(2, '10,10 13,11 7,12 17,12 12,10').on('leaf', 4).dot(4, '11,12 15,7')
  }),
  cm_spin: meal('rice', 2, 'pine', 4, (i) => {
    i.on('straw', 4).blob(8.6, 9.4, 3, 1.8).on('straw', 4).blob(15, 10.4, 3, 1.8)
    i.on('leaf', 2)
      .leaf(10, 11, 15, 6, 3.6)
      .on('leaf', 3)
      .leaf(13, 11, 7, 7, 3)
      .on('berry', 3)
      .dot(3, '11,11 13,12')
  }),
  dried_fish: (i) => {
    // The helper returns a drawing function, which is run at once on this icon; the cord is then
    // added on top of the finished fish.
    fish({ back: 'earth', tone: 2, belly: 'earth', long: 7.5, deep: 3.4 })(i)
    i.on('straw', 4).line('4,8 2,3', 4)
  },
}
