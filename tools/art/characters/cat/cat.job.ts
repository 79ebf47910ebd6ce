/*
 * Packs the cells from `catCells` into one picture and lists, under a name made of clip, facing
 * and blink, the index of the first cell and the cell count, so cells sharing a name must be
 * adjacent.
 */
import { job } from '../../kit/job'
import { sheet } from '../../kit/sheet'
import { COLUMNS, catCells } from './sheet'

export default job('cat', () => {
  const cells = catCells(),
    clips: Record<string, [first: number, cells: number]> = {}
  cells.forEach(({ clip, facing, blink }, i) => {
    const name = `${clip}_${facing}${blink ? '_blink' : ''}`
    clips[name] ??= [i, 0]
    clips[name][1]++
  })
  const pictures = cells.map((cell) => cell.picture)
  return {
    'characters/cat/cat.webp': sheet(pictures, COLUMNS),
    'characters/cat/cat.json': { w: 40, h: 48, columns: COLUMNS, clips },
  }
})
