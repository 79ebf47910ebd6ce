/** Reads and redraws the one character of a TrueType font that was cut down to it. */

type Point = readonly [x: number, y: number, onCurve: boolean]
type Outline = readonly Point[]

/**
 * Flag bits by axis, x then y: the step is one unsigned byte.
 */
const SHORT = [2, 4] as const
/**
 * Beside SHORT this bit means a positive step; without SHORT it means no step, and no bytes are
 * stored.
 */
const SAME = [16, 32] as const
const REPEAT = 8

const tablesOf = (font: Buffer): Map<string, Buffer> =>
  new Map(
    Array.from({ length: font.readUInt16BE(4) }, (_, i) => {
      // Directory records of 16 bytes follow a 12-byte header. The tables are views into the
      // font's own memory, not copies.
      const at = 12 + 16 * i
      const from = font.readUInt32BE(at + 8)
      return [font.toString('latin1', at, at + 4), font.subarray(from, from + font.readUInt32BE(at + 12))]
    }),
  )
/** Where the character's record begins and ends; before it lies only the box for what is missing. */
function place(tables: Map<string, Buffer>): [from: number, to: number] {
  const loca = tables.get('loca')!
  const long = tables.get('head')!.readUInt16BE(50) === 1
  // The short format stores half of each offset, hence the doubling.
  const at = (i: number): number => (long ? loca.readUInt32BE(4 * i) : 2 * loca.readUInt16BE(2 * i))
  return [at(1), at(2)]
}

/** The closed outlines that the character is filled by, in the font's own order. */
export function outlines(font: Buffer): Outline[] {
  const tables = tablesOf(font)
  const glyph = tables.get('glyf')!.subarray(...place(tables))
  // The file stores each outline's last point; adding 1 gives exclusive ends, the last of which is
  // the number of points.
  const ends = Array.from({ length: glyph.readInt16BE(0) }, (_, i) => glyph.readUInt16BE(10 + 2 * i) + 1)
  let at = 10 + 2 * ends.length
  // Skips the hinting instructions, whose length stands before them.
  at += 2 + glyph.readUInt16BE(at)
  const flags: number[] = []
  while (flags.length < ends.at(-1)!) {
    const flag = glyph[at++]!
    const times = flag & REPEAT ? glyph[at++]! : 0
    for (let i = 0; i <= times; i++) flags.push(flag)
  }
  // All x steps are stored before all y steps and both passes move the same `at`, so x must be
  // read first.
  const [xs, ys] = [0, 1].map((axis) => {
    let value = 0
    return flags.map((flag) => {
      const same = flag & SAME[axis]!
      if (flag & SHORT[axis]!) value += same ? glyph[at++]! : -glyph[at++]!
      else if (!same) {
        value += glyph.readInt16BE(at)
        at += 2
      }
      return value
    })
  })
  const points = flags.map((flag, i): Point => [xs![i]!, ys![i]!, !!(flag & 1)])
  return ends.map((end, i) => points.slice(ends[i - 1] ?? 0, end))
}

/** The same font, its character drawn by these outlines. */
export function redrawn(font: Buffer, shapes: readonly Outline[]): Buffer {
  const int16 = (...values: number[]): Buffer => {
    const bytes = Buffer.alloc(2 * values.length)
    for (const [i, value] of values.entries()) bytes.writeInt16BE(value, 2 * i)
    return bytes
  }
  const points = shapes.flat()
  // Steps run on across outlines: 100, 130, 120 become 100, 30, -10.
  const steps = (axis: 0 | 1): number[] => points.map((p, i) => p[axis] - (points[i - 1]?.[axis] ?? 0))
  const all = [0, 1].map((axis) => points.map((p) => p[axis as 0 | 1]))
  let count = 0
  // The flags carry only the on-curve bit, so every step must be a full 16-bit number. Outlines of
  // 3 and 4 points end at 2 and 6.
  const glyph = Buffer.concat([
    int16(shapes.length, ...all.map((a) => Math.min(...a)), ...all.map((a) => Math.max(...a))),
    int16(...shapes.map((shape) => (count += shape.length) - 1), 0),
    Buffer.from(points.map(([, , onCurve]) => +onCurve)),
    int16(...steps(0), ...steps(1)),
  ])

  const tables = tablesOf(font)
  const [from] = place(tables)
  const loca = Buffer.alloc(12)
  loca.writeUInt32BE(from, 4)
  loca.writeUInt32BE(from + glyph.length, 8)
  // Copied, since writing to the view would change the caller's font. The 1 marks the long offsets
  // written above.
  const head = Buffer.from(tables.get('head')!)
  head.writeUInt16BE(1, 50)
  tables.set('glyf', Buffer.concat([tables.get('glyf')!.subarray(0, from), glyph]))
  tables.set('loca', loca).set('head', head)

  const directory = Buffer.alloc(12 + 16 * tables.size)
  font.copy(directory, 0, 0, 12)
  const parts: Buffer[] = [directory]
  let end = directory.length
  for (const [i, [name, table]] of [...tables].entries()) {
    directory.write(name, 12 + 16 * i, 'latin1')
    directory.writeUInt32BE(end, 20 + 16 * i)
    directory.writeUInt32BE(table.length, 24 + 16 * i)
    // Pads to a multiple of four: 10 bytes get 2 more, 12 get none. The directory keeps the
    // unpadded length.
    parts.push(table, Buffer.alloc(-table.length & 3))
    end += table.length + (-table.length & 3)
  }
  return Buffer.concat(parts)
}
