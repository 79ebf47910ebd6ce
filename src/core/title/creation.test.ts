import { expect, test } from 'vitest'
import { COATS } from '../../data/core/coats'
import { recolorPixels } from './coats'
import { catName } from './creation'

test.each([
  ['  阿花 ', '阿花'],
  ['　　', '小橘'],
  ['一二三四五六七八', '一二三四五六'],
  // five characters, then one of two units: half of it would be no character
  ['一二三四五🐱', '一二三四五'],
  ['𠮷𠮷𠮷𠮷', '𠮷𠮷𠮷'],
  ['👨‍👩‍👧‍👦', '小橘'],
])('the name %j', (typed, name) => {
  expect(catName(typed)).toBe(name)
})

const ORANGE = [230, 140, 60]
const PALE = [240, 235, 225]
test.each([
  ['black', 0, 0, ORANGE, [43, 37, 35]],
  ['black', 0, 0, PALE, [87, 74, 69]],
  ['black', 0, 0, [40, 30, 30], [40, 30, 30]],
  ['black', 0, 0, [60, 160, 80], [60, 160, 80]],
  ['cow', 0, 0, ORANGE, [43, 35, 31]],
  ['cow', 5, 3, ORANGE, [236, 229, 217]],
  ['orange', 0, 0, ORANGE, ORANGE],
])('%s at (%i, %i) turns %j into %j', (coat, x, y, from, to) => {
  const width = 80
  const data = new Uint8ClampedArray(width * 50 * 4)
  // the second frame of the row: spots belong to the frame, not to the sheet
  const at = (y * width + 40 + x) * 4
  data.set([...from, 255], at)
  recolorPixels(data, width, COATS[coat]!, 40, 48)
  expect([...data.slice(at, at + 4)]).toEqual([...to, 255])
})
