/*
 * Searches the raw sources for quoted paths that begin with a folder of src, and checks that each
 * leads to a .ts or .panel.ts file.
 */
import { expect, test } from 'vitest'

const code = import.meta.glob<string>(['/src/*/**/*.ts', '!/src/data/**', '!/src/**/*.test.ts'], {
  query: '?raw',
  import: 'default',
  eager: true,
})

test('the mark of every panel names the file that builds it', () => {
  const folders = [...new Set(Object.keys(code).map((file) => file.split('/')[2]))].join('|')
  const mark = new RegExp(`(['"])((?:${folders})(?:/[a-z-]+)+)\\1`, 'g')
  const marks = Object.values(code).flatMap((text) => [...text.matchAll(mark)].map(([, , path]) => path!))
  // Were the pattern to match nothing, the next check would pass on an empty list.
  expect(marks.length).toBeGreaterThan(30)
  expect(marks.filter((path) => !code[`/src/${path}.ts`] && !code[`/src/${path}.panel.ts`])).toEqual([])
})
