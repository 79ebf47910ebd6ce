/** A figure is a stack of parts. Every part is lit from the upper left in a few flat tones, throws a thin
 *  shadow on the parts behind it, and the finished figure gets one outline around its silhouette. */
import type { RGB } from './palette'
import { Picture } from './picture'

/** `tones` run from the seam colour (0) over shade, base and light to the glint; `line` is the outline. */
export interface Material {
  line: RGB
  tones: readonly RGB[]
}
/** A point of a limb: its place on the picture and its radius. */
export type Joint = readonly [x: number, y: number, radius: number]

const LIGHT = { x: -0.42, y: -0.7, z: 0.58 }
const SHADE_BELOW = 0.2,
  LIGHT_ABOVE = 0.88
/** Only big forms carry a highlight. */
const HIGHLIGHT_FROM_RADIUS = 7
/** A hair less than the full radius, or round forms end in a single stray pixel. */
const ROUND_END = 0.985
const UNLIT_LINE = 0.62
/** Small forms stay flat: on a thin limb a full light-to-dark turn would be noise. */
const roundness = (radius: number) => Math.min(1, Math.max(0.3, (radius - 1) / 4.5))
const toneFor = (u: number, v: number, radius: number) => {
  const nx = u * roundness(radius),
    ny = v * roundness(radius)
  const nz = Math.sqrt(Math.max(0, 1 - nx * nx - ny * ny))
  const light = nx * LIGHT.x + ny * LIGHT.y + nz * LIGHT.z
  return light < SHADE_BELOW ? 1 : light < LIGHT_ABOVE || radius < HIGHLIGHT_FROM_RADIUS ? 2 : 3
}

interface Dab {
  material: Material
  tone: number
  height: number
  ink?: RGB
}

export class Part {
  readonly dabs = new Map<number, Dab>()
  constructor(
    private readonly w: number,
    private readonly h: number,
  ) {}

  private dab(x: number, y: number, dab: Dab) {
    if (x < 0 || y < 0 || x >= this.w || y >= this.h) return
    const key = y * this.w + x,
      old = this.dabs.get(key)
    if (!old || dab.height >= old.height) this.dabs.set(key, dab)
  }
  /** A rounded lump. `power` 2 is an ellipse, more is boxier; `height` lifts it over other lumps of the part;
   *  a smaller `bulge` shades it like a flatter form. */
  lump(
    cx: number,
    cy: number,
    rx: number,
    ry: number,
    material: Material,
    { power = 2, height = 0, tone = 0, bulge = 1 } = {},
  ) {
    for (let y = Math.floor(cy - ry); y < cy + ry; y++)
      for (let x = Math.floor(cx - rx); x < cx + rx; x++) {
        const u = (x + 0.5 - cx) / rx,
          v = (y + 0.5 - cy) / ry
        const reach = Math.abs(u) ** power + Math.abs(v) ** power
        if (reach < ROUND_END)
          this.dab(x, y, {
            material,
            tone: toneFor(u * bulge, v * bulge, Math.min(rx, ry)) + tone,
            height: height + Math.sqrt(1 - reach) * Math.min(rx, ry),
          })
      }
    return this
  }
  /** A tapering tube through the joints, shaded across its width. */
  limb(joints: readonly Joint[], material: Material, { height = 0, tone = 0 } = {}) {
    const widest = Math.max(...joints.map(([, , r]) => r))
    const xs = joints.map(([x]) => x),
      ys = joints.map(([, y]) => y)
    for (let y = Math.floor(Math.min(...ys) - widest); y < Math.max(...ys) + widest; y++)
      for (let x = Math.floor(Math.min(...xs) - widest); x < Math.max(...xs) + widest; x++) {
        let nearest = { reach: ROUND_END, u: 0, v: 0, radius: 0 }
        for (let i = 0; i + 1 < joints.length; i++) {
          const [ax, ay, ar] = joints[i]!,
            [bx, by, br] = joints[i + 1]!,
            dx = bx - ax,
            dy = by - ay
          const t = Math.max(
            0,
            Math.min(1, ((x + 0.5 - ax) * dx + (y + 0.5 - ay) * dy) / (dx * dx + dy * dy || 1)),
          )
          const radius = ar + (br - ar) * t,
            u = (x + 0.5 - ax - dx * t) / radius,
            v = (y + 0.5 - ay - dy * t) / radius
          if (Math.hypot(u, v) < nearest.reach) nearest = { reach: Math.hypot(u, v), u, v, radius }
        }
        if (nearest.radius)
          this.dab(x, y, {
            material,
            tone: toneFor(nearest.u, nearest.v, nearest.radius) + tone,
            height: height + nearest.radius * (1 - nearest.reach),
          })
      }
    return this
  }
  /** A flat patch with one tone. */
  patch(corners: readonly (readonly [number, number])[], material: Material, tone = 2, height = 0) {
    const ys = corners.map(([, y]) => y)
    for (let y = Math.floor(Math.min(...ys)); y < Math.max(...ys); y++) {
      const cuts: number[] = [],
        level = y + 0.5
      corners.forEach(([ax, ay], i) => {
        const [bx, by] = corners[(i + 1) % corners.length]!
        if (ay <= level !== by <= level) cuts.push(ax + ((level - ay) / (by - ay)) * (bx - ax))
      })
      cuts.sort((a, b) => a - b)
      for (let i = 0; i + 1 < cuts.length; i += 2)
        for (let x = Math.round(cuts[i]!); x < Math.round(cuts[i + 1]!); x++)
          this.dab(x, y, { material, tone, height })
    }
    return this
  }
  /** Hanging cloth between two level edges, given as [middle, y, half width]: lit on the left, shaded on the right. */
  drape(
    [topX, topY, topHalf]: Joint,
    [hemX, hemY, hemHalf]: Joint,
    material: Material,
    { height = 0, tone = 0 } = {},
  ) {
    for (let y = Math.round(topY); y < Math.round(hemY); y++) {
      const t = (y + 0.5 - topY) / (hemY - topY),
        middle = topX + (hemX - topX) * t,
        half = topHalf + (hemHalf - topHalf) * Math.sqrt(t)
      for (let x = Math.round(middle - half); x < Math.round(middle + half); x++) {
        const across = (x + 0.5 - middle) / half
        this.dab(x, y, { material, tone: (across < -0.5 ? 3 : across < 0.45 ? 2 : 1) + tone, height })
      }
    }
    return this
  }
  /** Shifts the tone of pixels that are already painted (stripes, folds); never paints outside the part. */
  tint(x: number, y: number, tone: number) {
    const old = this.dabs.get(y * this.w + x)
    if (old) this.dabs.set(y * this.w + x, { ...old, tone: old.tone + tone })
    return this
  }
  /** Finished pixels from text rows; a space leaves the pixel, `mirrored` flips the drawing but not the light. */
  stamp(
    x: number,
    y: number,
    rows: readonly string[],
    inks: Readonly<Record<string, RGB | Material>>,
    mirrored = false,
  ) {
    rows.forEach((row, dy) => {
      ;[...row].forEach((letter, dx) => {
        const ink = inks[letter]
        if (!ink) return
        const px = mirrored ? x - dx : x + dx
        if (px < 0 || px >= this.w || y + dy < 0 || y + dy >= this.h) return
        const key = (y + dy) * this.w + px,
          under = this.dabs.get(key)
        if ('tones' in ink) this.dabs.set(key, { material: ink, tone: under?.tone ?? 2, height: 99 })
        else
          this.dabs.set(key, {
            material: under?.material ?? { line: ink, tones: [ink] },
            tone: 2,
            height: 99,
            ink,
          })
      })
    })
    return this
  }
}

export class Figure {
  private readonly parts: { depth: number; part: Part; shadow: number | 'line'; melt: boolean }[] = []
  constructor(
    readonly w: number,
    readonly h: number,
  ) {}
  /** A new part; greater depth is nearer to the viewer. `shadow` is how many tones it darkens what it overlaps;
   *  'line' draws its outline there instead, for things that must stand out (tools). With `melt` the part leaves
   *  no edge on its own material: a fringe on its hair, a thigh on its body. */
  part(depth: number, { shadow = 1 as number | 'line', melt = false } = {}): Part {
    const part = new Part(this.w, this.h)
    this.parts.push({ depth, part, shadow, melt })
    return part
  }
  render({ outline = true } = {}): Picture {
    const { w, h } = this,
      seen: (Dab | undefined)[] = new Array(w * h)
    for (const { part, shadow, melt } of [...this.parts].sort((a, b) => a.depth - b.depth)) {
      if (shadow)
        for (const [key, dab] of part.dabs)
          for (const step of [1, -1, w, -w]) {
            const behind = seen[key + step]
            if (!behind || part.dabs.has(key + step) || (melt && behind.material === dab.material)) continue
            if (shadow === 'line') seen[key + step] = { ...behind, ink: dab.material.line }
            else if (!behind.ink) seen[key + step] = { ...behind, tone: Math.min(behind.tone, 2) - shadow }
          }
      for (const [key, dab] of part.dabs) seen[key] = dab
    }
    const px = new Uint8ClampedArray(w * h * 4)
    const put = (key: number, [r, g, b]: RGB) => px.set([r, g, b, 255], key * 4)
    for (let key = 0; key < w * h; key++) {
      const dab = seen[key],
        x = key % w
      if (dab)
        put(
          key,
          dab.ink ?? dab.material.tones[Math.max(0, Math.min(dab.material.tones.length - 1, dab.tone))]!,
        )
      else if (outline) {
        const below = seen[key + w],
          right = x + 1 < w ? seen[key + 1] : undefined,
          above = seen[key - w],
          left = x > 0 ? seen[key - 1] : undefined
        const lit = below ?? right,
          unlit = above ?? left
        if (unlit) put(key, unlit.material.line.map((c) => Math.round(c * UNLIT_LINE)) as unknown as RGB)
        else if (lit) put(key, lit.material.line)
      }
    }
    return new Picture(w, h, px)
  }
}
