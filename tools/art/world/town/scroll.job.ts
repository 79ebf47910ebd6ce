/** The whole town on a long sheet, as travelling painters sell it at the gate: shown when the cat first arrives. */
import { createCanvas } from '@napi-rs/canvas'
import { jiaowai } from '../../../../src/data/maps/jiaowai'
import { townSprites } from '../../../../src/data/outskirts/town/sprites'
import { job } from '../../kit/job'
import { clamp, fbm, noise } from '../../kit/noise'
import { hex, mix, type RGB } from '../../kit/palette'
import { Picture } from '../../kit/picture'
import trees from '../nature/trees.job'
import { paintTown } from './all'
import { paintTownGround } from './ground'

/** Painted at half its size: its pixels are as large as the game's. */
const [W, H] = [720, 405]
/** The part of the map that it shows, in px. */
const VIEW = { x: 0, y: 70, w: 3072, h: 1728 }
const PAPER = hex('f1e4c8')
const INK = hex('3a3038')

function town() {
  const c = createCanvas(VIEW.w, VIEW.h),
    g = c.getContext('2d'),
    painted = paintTown(),
    crowns = Object.fromEntries(
      Object.entries(trees.paint()).map(([path, picture]) => [
        path.replace(/.*\/|\.webp/g, ''),
        picture as Picture,
      ]),
    )
  g.translate(-VIEW.x, -VIEW.y)
  g.drawImage(paintTownGround().canvas(), 0, 0)
  const things = jiaowai.objects
    .filter(({ t }) => t.startsWith('jw_') || t in crowns)
    .sort((a, b) => Number(!!b.flat) - Number(!!a.flat) || a.y - b.y)
  const at = (picture: Picture | undefined, x: number, y: number, w = picture?.w ?? 0) => {
    if (!picture) return
    g.drawImage(picture.canvas(), 0, 0, w, picture.h, x - (w >> 1), y - picture.h, w, picture.h)
  }
  for (const { t, x, y } of things) {
    if (t.startsWith('jw_')) {
      const [key, part] = t.slice(3).split(/_(?=top$)/),
        { body, top } = painted[key!] ?? {}
      if (!part) at(body, x, y, townSprites[t]!.w)
      at(top, x, y)
    } else for (const part of ['', '_top']) at(crowns[t + part], x, y + 6)
  }
  const small = createCanvas(W, H),
    s = small.getContext('2d')
  s.imageSmoothingQuality = 'high'
  s.drawImage(c, 0, 0, W, H)
  return s.getImageData(0, 0, W, H).data
}

/** Pale washes on paper: strong in the middle, gone before the edge. */
function scroll(): Picture {
  const px = town(),
    out = new Picture(W * 2, H * 2)
  for (let y = 0; y < H; y++)
    for (let x = 0; x < W; x++) {
      const i = (y * W + x) * 4,
        own: RGB = [px[i]!, px[i + 1]!, px[i + 2]!],
        light = (3 * own[0] + 6 * own[1] + own[2]) / 2550,
        edge = Math.min(x, W - 1 - x, (y + 4) * 1.3, (H - 1 - y) * 1.3),
        gone = clamp((edge - 10 - 34 * fbm(x, y, 46, 31)) / 26),
        grain = (noise(x, y, 3, 32) - 0.5) * 0.05
      const wash = mix(mix(INK, PAPER, clamp(light * 1.25 + 0.08)), own, 0.5).map(
          (v) => Math.round(v / 8) * 8,
        ),
        cover = Math.round(clamp(gone * 0.94 + grain) * 12) * 21
      for (const k of [0, 1, 2, 3])
        if (cover) out.put(x * 2 + (k & 1), y * 2 + (k >> 1), wash as unknown as RGB, cover)
    }
  return out
}

export default job('town scroll', () => ({ 'v190/ui/U07.webp': scroll() }))
