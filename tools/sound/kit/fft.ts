/** In-place transform of complex numbers; the length is a power of two. */
export function fft(re: Float64Array, im: Float64Array, inverse = false): void {
  const n = re.length
  // Moves each element to its index with the bits mirrored, the order the passes below need: for n
  // = 8, 1 trades places with 4. Swapping only when i < j keeps a pair from being swapped back.
  for (let i = 1, j = 0; i < n; i++) {
    let bit = n >> 1
    for (; j & bit; bit >>= 1) j ^= bit
    j ^= bit
    if (i < j) {
      ;[re[i]!, re[j]!] = [re[j]!, re[i]!]
      ;[im[i]!, im[j]!] = [im[j]!, im[i]!]
    }
  }
  const turns = table(n)
  for (let size = 2; size <= n; size <<= 1) {
    const half = size >> 1,
      step = n / size
    for (let start = 0; start < n; start += size)
      for (let k = 0, a = start, b = start + half; k < half; k++, a++, b++) {
        // The table is cut for the full length, so shorter passes stride through it: with n = 8
        // and size 4, k = 1 reads entry 4, a quarter turn.
        const c = turns[2 * k * step],
          s = inverse ? -turns[2 * k * step + 1]! : turns[2 * k * step + 1],
          x = re[b]! * c! - im[b]! * s!,
          y = re[b]! * s! + im[b]! * c!
        re[b] = re[a]! - x
        im[b] = im[a]! - y
        re[a]! += x
        im[a]! += y
      }
  }
  if (inverse)
    for (let i = 0; i < n; i++) {
      re[i]! /= n
      im[i]! /= n
    }
}

const tables = new Map<number, Float64Array>()
/**
 * Kept per length and shared between calls, so callers may only read it.
 */
function table(n: number): Float64Array {
  let t = tables.get(n)
  if (!t) {
    t = new Float64Array(n)
    for (let k = 0; k < n / 2; k++) {
      t[2 * k] = Math.cos((-2 * Math.PI * k) / n)
      t[2 * k + 1] = Math.sin((-2 * Math.PI * k) / n)
    }
    tables.set(n, t)
  }
  return t
}
