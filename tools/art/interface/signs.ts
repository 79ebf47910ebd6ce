/*
 * Draws small icons, one function to a name. Each function picks a ramp and tone with on, then
 * lays shapes in that colour. Later shapes cover earlier ones, so the order of calls is the order
 * of layers.
 */
import type { Draw } from './item-families'

/** 16 px interface icons, in the order of the sheet. */
export const SIGNS: Record<string, Draw> = {
  sun: (i) => {
    i.on('orange', 4)
      .box(7, 1, 2, 14)
      .box(1, 7, 14, 2)
      .dot(4, '3,3 12,3 3,12 12,12')
      .on('orange', 4)
      .blob(8, 8, 4)
  },
  cloud: (i) => {
    i.on('rice', 4)
      .blob(5, 10, 3.8, 3.2)
      .blob(11.5, 10, 3.5, 3.2)
      .on('rice', 4)
      .blob(8, 7, 4.3, 4.2)
      .box(4, 10, 8, 3)
  },
  rain: (i) => {
    i.on('stone', 4)
      .blob(5, 7, 3.8, 3)
      .blob(11.5, 7, 3.5, 3)
      .on('stone', 4)
      .blob(8, 5, 4, 3.8)
      .on('blue', 3)
      .line('4,12 3,14', 4)
      .line('8,12 7,14', 4)
      .line('12,12 11,14', 4)
  },
  moon: (i) => {
    i.on('straw', 4).blob(8, 8, 6.4)
    // Bites a disc of radius 5.2 (the root of 27) round (11, 6) out of the full moon; the 0.5
    // measures from pixel centres.
    for (let y = 0; y < 16; y++)
      for (let x = 0; x < 16; x++) if ((x + 0.5 - 11) ** 2 + (y + 0.5 - 6) ** 2 < 27) i.erase([x, y])
    // The star lies inside the bite, so it must come after the erasing.
    i.on('straw', 5).dot(5, '12,4')
  },
  coin: (i) => {
    i.on('straw', 3)
      .blob(8, 8, 6.6)
      .on('wood', 1)
      .box(6, 6, 4, 4)
      .dot(1, '6,6')
      .on('straw', 1)
      .dot(1, '8,3 8,12 3,8 12,8')
  },
  energy: (i) => {
    i.on('orange', 3).poly('9,1 3,9 7,9 6,15 13,6 9,6')
  },
  paw: (i) => {
    i.on('wood', 3)
      .blob(8, 11, 4.2, 3.4)
      .on('wood', 3)
      .blob(3, 7.5, 1.7, 2.1)
      .on('wood', 3)
      .blob(6.2, 4, 1.7, 2.3)
      .on('wood', 3)
      .blob(10, 4, 1.7, 2.3)
      .on('wood', 3)
      .blob(13.1, 7.5, 1.7, 2.1)
  },
}
