import { poseOf, CLIPS } from '../characters/cat/poses'
import { drawCat } from '../characters/cat/rig'
import { job } from '../kit/job'
import { hex } from '../kit/palette'
import { Picture } from '../kit/picture'

const SIZE = 192
const SCALE = 6

/** The cat's face on rice paper: the game's mark in a browser's tab and on a phone's screen. */
export default job('app-icon', () => {
  const cat = drawCat(poseOf(CLIPS.idle, 0, 'down'), 'down')
  const icon = new Picture(SIZE, SIZE).rect(0, 0, SIZE, SIZE, hex('f4ead3'))
  const left = (cat.w - SIZE / SCALE) / 2
  for (let y = 0; y < SIZE; y++) {
    for (let x = 0; x < SIZE; x++) {
      const fx = Math.floor(x / SCALE + left)
      const fy = Math.floor(y / SCALE) + 5
      if (cat.has(fx, fy)) icon.put(x, y, cat.get(fx, fy))
    }
  }
  return { 'ui/app-icon.png': icon }
})
