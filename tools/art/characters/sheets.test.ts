/** What the eye misses: cut-off cells, feet off the ground, colours the recolouring would mistake. */
import { CAT_SHEET } from '../../../src/data/cat/sheet'
import * as colours from './cat/colours'
import { catCells } from './cat/sheet'
import { kindOf } from './coats'
import type { Picture } from '../kit/picture'
import { PEOPLE } from './people'
import { drawPerson, FRAMES, WALK } from './person-rig'

import { expect, test } from 'vitest'

/**
 * `INK` is taken out because it maps names straight to colours, while the first test reads a
 * `line` and `tones` from whatever is left. A new export of another shape in the colours module
 * would break that loop.
 */
const { INK, ...materials } = colours

test('the coat recolouring takes every colour of the cat for what it is', () => {
  const seen: Record<string, string[]> = {}
  // The outline's kind goes first and the kinds of the tones follow, which is the order the next
  // loop takes them apart in.
  for (const [name, { line, tones }] of Object.entries(materials)) seen[name] = [line, ...tones].map(kindOf)
  for (const [name, [line, ...tones]] of Object.entries(seen)) {
    const kind = name === 'FUR' ? 'fur' : name === 'PALE' ? 'pale' : 'kept'
    // The set folds equal kinds together, so the list has three entries only when all tones agree.
    // One stray tone adds a fourth and fails, and the name in front tells which material it was.
    expect([name, line, ...new Set(tones)]).toEqual([name, 'kept', kind])
  }
  for (const [name, colour] of Object.entries(INK)) {
    expect([name, kindOf(colour)]).toEqual([name, name === 'mouth' ? 'pale' : 'kept'])
  }
})

function extent({ w, h, px }: Picture) {
  // Four bytes a pixel, alpha last: any alpha above zero counts as filled, however faint.
  const filled = (x: number, y: number) => px[(y * w + x) * 4 + 3]! > 0
  const rows = Array.from({ length: h }, (_, y) => y),
    columns = Array.from({ length: w }, (_, x) => x)
  // A filled pixel on the outermost row or column counts as cut off, since a figure that just
  // touches the edge can't be told from one that runs past it. Every figure therefore needs an
  // empty margin of one pixel.
  const cut = [
    rows.some((y) => filled(0, y)) && 'left',
    rows.some((y) => filled(w - 1, y)) && 'right',
    columns.some((x) => filled(x, 0)) && 'top',
    columns.some((x) => filled(x, h - 1)) && 'bottom',
  ].filter(Boolean)
  // Rows count from 0 at the top, so the lowest one has the largest number. An empty picture gives
  // -Infinity, which fails the villagers' ground check instead of slipping through.
  return { cut, lowest: Math.max(...rows.filter((y) => columns.some((x) => filled(x, y)))) }
}

test('villagers stand on the ground and inside their cells', () => {
  const faults: string[] = []
  for (const [id, person] of Object.entries(PEOPLE)) {
    for (const facing of ['down', 'right', 'left', 'up'] as const) {
      // The index runs on through both lists, so in a fault the first walking pose has the number
      // `FRAMES.length`.
      for (const [frame, pose] of [...FRAMES, ...WALK].entries()) {
        const { cut, lowest } = extent(drawPerson(person, pose, facing))
        if (cut.length || lowest < 52)
          faults.push(`${id} ${facing} ${frame}: cut ${cut}, lowest row ${lowest}`)
      }
    }
  }
  expect(faults).toEqual([])
})

test('the 229 cells of the cat keep to their cell, and its feet to the ground', () => {
  const cells = catCells(),
    faults: string[] = []
  expect(cells).toHaveLength(229)
  for (const [clip, facings] of Object.entries(CAT_SHEET.anims))
    for (const [facing, numbers] of Object.entries(facings)) {
      // a cat asleep facing the viewer is the one that faces right
      const drawn = clip === 'sleep' && facing === 'down' ? 'right' : facing
      // The numbers are indexes into `cells`. One past the end gives undefined, which differs from
      // any clip name and is reported like a wrong cell.
      for (const k of numbers)
        if (cells[k]?.clip !== clip || cells[k].facing !== drawn)
          faults.push(`cell ${k} is not ${clip} ${facing}`)
    }
  const firstRun = cells.findIndex((cell) => cell.clip === 'run')
  for (const [i, { clip, facing, picture }] of cells.entries()) {
    const { cut, lowest } = extent(picture),
      name = `cell ${i} (${clip} ${facing})`
    if (cut.length) faults.push(`${name} touches the ${cut.join(', ')} edge`)
    if (clip !== 'run' && clip !== 'hop' && (lowest < 43 || lowest > 46))
      faults.push(`${name} stands on row ${lowest}`)
    // a run of eight: cells 2 and 6 fly, 3 and 7 land
    const stride = (i - firstRun) % 4
    // The remainder by four covers both halves of the stride: cell 6 of a run gives 2 and must
    // have its lowest row at 41 or above, cell 7 gives 3 and must reach 43. This needs the run
    // cells to lie together, eight to a facing. Cells before the first run give meaningless
    // remainders, but the clip check drops them.
    if (clip === 'run' && ((stride === 2 && lowest > 41) || (stride === 3 && lowest < 43))) {
      faults.push(`${name} should ${stride === 2 ? 'fly' : 'land'}, lowest row ${lowest}`)
    }
  }
  expect(faults).toEqual([])
})
