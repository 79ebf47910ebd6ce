/*
 * Checks that the page's heading carries VILLAGE and that no other script or stylesheet, tests
 * aside, spells out that name or 云溪村.
 */
import { expect, test } from 'vitest'
import page from '../../index.html?raw'
import { VILLAGE } from './village-name'

const sources = import.meta.glob<string>(['../**/*.{ts,css}', '!../**/*.test.ts', '!./village-name.ts'], {
  eager: true,
  query: '?raw',
  import: 'default',
})

test('the village has one name: texts take it from the constant', () => {
  expect(page).toContain(`<h2>${VILLAGE}</h2>`)
  expect(Object.keys(sources).filter((file) => /溪桥村|云溪村/.test(sources[file]!))).toEqual([])
})
