/*
 * Paints a sound into one RGB buffer and hands that to `png`. The measurements come from
 * `spectrogram` and `levels`; each picture column looks up its share of their rows, so short
 * sounds repeat rows and long ones are thinned out or merged. Everything is drawn through one
 * bounds-checked dot, and later strokes cover earlier ones: first the spectrogram, then pitch
 * marks, the level strip and the time grid.
 */
import { levels, spectrogram } from './measure'
import { png } from './png'
import { clamp, RATE, type Wave } from './wave'

const [LEFT, TALL, STRIP] = [34, 360, 70]
const [LOW, HIGH, RANGE] = [40, 18000, 80]
const GLYPHS: Record<string, readonly number[]> = {
  '0': [7, 5, 5, 5, 7],
  '1': [2, 6, 2, 2, 7],
  '2': [7, 1, 7, 4, 7],
  '3': [7, 1, 7, 1, 7],
  '4': [5, 5, 7, 1, 1],
  '5': [7, 4, 7, 1, 7],
  '6': [7, 4, 7, 5, 7],
  '7': [7, 1, 2, 2, 2],
  '8': [7, 5, 7, 5, 7],
  '9': [7, 5, 7, 1, 7],
  '.': [0, 0, 0, 0, 2],
  '-': [0, 0, 7, 0, 0],
  k: [4, 5, 6, 5, 5],
  s: [0, 7, 6, 3, 7],
}

/** A spectrogram (pitch upwards, 80 dB from black to white) over a strip of the level (60 dB high). */
export function portrait(input: Wave, size = 2048, width = 1100, rate = RATE): Buffer {
  const seconds = input.length / rate,
    all = LEFT + width,
    height = TALL + STRIP + 12,
    rgb = new Uint8Array(all * height * 3).fill(16)
  const dot = (x: number, y: number, r: number, g: number, b: number) => {
    if (x >= 0 && x < all && y >= 0 && y < height) rgb.set([r, g, b], (y * all + x) * 3)
  }
  const write = (text: string, x: number, y: number) =>
    [...text].forEach((c, n) =>
      GLYPHS[c]?.forEach((row, j) => {
        // The highest of three bits is the left column: 6 lights the left and middle ones.
        for (let i = 0; i < 3; i++)
          if (row & (4 >> i))
            for (let d = 0; d < 4; d++) dot(x + n * 8 + i * 2 + (d & 1), y + j * 2 + (d >> 1), 190, 190, 190)
      }),
    )
  const hop = Math.max(64, Math.round(input.length / width)),
    rows = spectrogram(input, size, hop),
    top = rows.reduce((m, row) => row.reduce((a, b) => Math.max(a, b), m), 1e-12),
    bin = rate / size
  for (let x = 0; x < width; x++) {
    const row = rows[Math.min(rows.length - 1, Math.floor((x / width) * rows.length))]
    for (let y = 0; y < TALL; y++) {
      const hz = (k: number) => LOW * (HIGH / LOW) ** (1 - k / TALL),
        from = hz(y + 1) / bin,
        to = hz(y) / bin
      let power = 0
      // Low down, a pixel row is narrower than a bin, so neighbouring bins are blended; higher up
      // it spans several, and the loudest wins, lest a thin tone vanish.
      if (to - from < 1) {
        const k = Math.floor(from),
          f = from - k
        power = (row![k] ?? 0) * (1 - f) + (row![k + 1] ?? 0) * f
      } else for (let k = Math.floor(from); k < to; k++) power = Math.max(power, row![k] ?? 0)
      // Measured against the loudest bin of this sound, not full scale: 40 dB below it gives 0.5.
      const v = clamp(1 + (10 * Math.log10(power / top + 1e-12)) / RANGE)
      dot(
        LEFT + x,
        y,
        255 * clamp(v * 1.7 - 0.25),
        255 * clamp(v * 1.9 - 0.95),
        255 * clamp(v < 0.5 ? v * 1.3 : 1.3 - v * 1.3 + clamp(v * 4 - 3)),
      )
    }
  }
  for (const mark of [100, 200, 500, 1000, 2000, 5000, 10000]) {
    const y = Math.round(TALL * (1 - Math.log(mark / LOW) / Math.log(HIGH / LOW)))
    write(mark < 1000 ? `${mark}` : `${mark / 1000}k`, 2, y - 5)
    for (let x = LEFT; x < all; x += 6) dot(x, y, 110, 110, 110)
  }
  const loud = levels(input, rate)
  for (let x = 0; x < width; x++) {
    // At least one level per column: the maximum of an empty slice would be -Infinity.
    const a = Math.floor((x / width) * loud.length),
      b = Math.max(a + 1, Math.floor(((x + 1) / width) * loud.length)),
      v = clamp(1 + Math.max(...loud.slice(a, b)) / 60)
    for (let y = 0; y < v * STRIP; y++) dot(LEFT + x, TALL + STRIP - y, 120, 170, 150)
  }
  // The finest step that leaves at most 16 intervals: 6.5 s gets 0.5, since 0.2 would make 32.
  const step = [0.05, 0.1, 0.2, 0.5, 1, 2, 5, 10, 20].find((s) => seconds / s <= 16) ?? 60
  for (let t = 0; t < seconds; t += step) {
    const x = LEFT + Math.round((t / seconds) * width)
    for (let y = 0; y < TALL + STRIP; y += 6) dot(x, y, 90, 90, 90)
    write(`${Number(t.toFixed(2))}`, x, height - 11)
  }
  return png(all, height, rgb)
}
