import { existsSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import * as tables from '../../src/data/sound/recordings'
import { FAMILIES } from '../../tools/sound/kit/recording'
import { levelOf, MEMORY, type Memory, OUT } from '../../tools/sound/sources'
import { expect, test } from '../support/test'

test('every recording stands, as loud as its family, below the peak, and closed where it is a loop', () => {
  const memory: Memory = JSON.parse(readFileSync(MEMORY, 'utf8')),
    { groups, singles, beds, tracks, scenes } = tables
  const named = [
    ...Object.entries(groups).flatMap(([name, n]) =>
      Array.from({ length: n }, (_, i) => `${name}_0${i + 1}`),
    ),
    ...singles,
    ...beds,
    ...tracks,
    ...scenes,
  ]
  expect(Object.keys(memory).sort()).toEqual(named.sort())
  const faults = Object.entries(memory).flatMap(([key, { family, report }]) => {
    const level = report[FAMILIES[family].measure],
      goal = levelOf(family, key),
      // a sound of nothing but peaks may stay softer
      low = report.peak > -2.5 ? goal - 5 : goal - 1
    return [
      !existsSync(join(OUT, `${key}.ogg`)) && `${key} is missing`,
      (level < low || level > goal + 1) &&
        `${key} has ${level.toFixed(1)} LUFS instead of ${goal.toFixed(1)}`,
      report.peak > -2 && `${key} peaks at ${report.peak.toFixed(1)} dBFS`,
      (report.seam ?? 0) > 4 && `${key} clicks where it closes`,
    ].filter(Boolean)
  })
  expect(faults).toEqual([])
})
