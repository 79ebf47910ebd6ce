/** Calls for every pixel within a shape of straight sides; corners are pixel edges. */
export function fillShape(
  corners: readonly (readonly [number, number, ...number[]])[],
  put: (x: number, y: number) => void,
) {
  const ys = corners.map((corner) => corner[1])
  for (let y = Math.floor(Math.min(...ys)); y < Math.max(...ys); y++) {
    const xs: number[] = [],
      middle = y + 0.5
    corners.forEach((a, i) => {
      const b = corners[(i + 1) % corners.length]!
      if (a[1] <= middle !== b[1] <= middle) xs.push(a[0] + ((middle - a[1]) / (b[1] - a[1])) * (b[0] - a[0]))
    })
    xs.sort((p, q) => p - q)
    for (let i = 0; i + 1 < xs.length; i += 2)
      for (let x = Math.round(xs[i]!); x < Math.round(xs[i + 1]!); x++) put(x, y)
  }
}
