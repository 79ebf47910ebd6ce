import { G } from '../../game'

const WHEEL_OUT = 0.88
const WHEEL_IN = 1.14

/** Pan with one finger, pinch with two; a finger that stays goes on dragging. */
function bindChart(chart: HTMLCanvasElement): void {
  const B = G.bigmap
  const spread = (): number => {
    const [a, b] = [...B.ptr.values()]
    return Math.hypot(a!.x - b!.x, a!.y - b!.y)
  }
  chart.addEventListener('pointerdown', (e) => {
    chart.setPointerCapture(e.pointerId)
    B.ptr.set(e.pointerId, { x: e.clientX, y: e.clientY })
    if (B.ptr.size === 2) B.pinch = { d: Math.max(1, spread()), z: B.z }
  })
  chart.addEventListener('pointermove', (e) => {
    const last = B.ptr.get(e.pointerId)
    if (!last) return
    B.ptr.set(e.pointerId, { x: e.clientX, y: e.clientY })
    if (B.ptr.size === 2 && B.pinch) B.z = (B.pinch.z * spread()) / B.pinch.d
    else {
      B.cx -= (e.clientX - last.x) / B.z
      B.cy -= (e.clientY - last.y) / B.z
    }
    B.clamp()
  })
  const up = (e: PointerEvent): void => {
    B.ptr.delete(e.pointerId)
    if (B.ptr.size < 2) B.pinch = null
  }
  chart.addEventListener('pointerup', up)
  chart.addEventListener('pointercancel', up)
  chart.addEventListener(
    'wheel',
    (e) => {
      e.preventDefault()
      B.z *= e.deltaY > 0 ? WHEEL_OUT : WHEEL_IN
      B.clamp()
    },
    { passive: false },
  )
}

/** CSS pixels that a held key or the pad's stick moves the view by in one step of the game. */
const PACE = 9

/** Once a step while the map is open: the ways that lead the cat lead over the map. */
export function mapKeys(): void {
  const B = G.bigmap
  const { move, hit } = G.input
  B.cx += (move.x * PACE) / B.z
  B.cy += (move.y * PACE) / B.z
  if (hit('+', '=')) B.z *= WHEEL_IN
  if (hit('-')) B.z *= WHEEL_OUT
  B.clamp()
}

/** The pounce button means something else while the cat is busy. */
function nameThePounce(): void {
  const button = document.getElementById('btn-pounce')
  if (!button) return
  const name = (): void => {
    const text = G.occupation.now?.pounce ?? '扑'
    if (button.textContent !== text) button.textContent = text
  }
  new MutationObserver(name).observe(document.body, { attributes: true, attributeFilter: ['class'] })
  name()
}

export function bindMap(): void {
  const B = G.bigmap
  const zoom = (by: number) => (): void => {
    B.z *= by
    B.clamp()
  }
  const mini = document.getElementById('bm-mini')!
  const nameMini = (): void => {
    mini.textContent = G.layout.cfg.minimap === false ? '显示角上小地图' : '收起角上小地图'
  }
  const acts: Record<string, () => void> = {
    'bm-close': () => B.hide(),
    'bm-me': () => B.fit(true),
    'bm-fit': () => B.fit(false),
    'bm-zo': zoom(0.8),
    'bm-zi': zoom(1.25),
    'bm-mini': () => G.layout.toggleMinimap(),
  }
  for (const [id, act] of Object.entries(acts)) document.getElementById(id)!.onclick = () => act()
  // The switch may also be thrown in the settings or by its key.
  new MutationObserver(nameMini).observe(document.body, { attributes: true, attributeFilter: ['class'] })
  nameMini()
  bindChart(document.getElementById('bm-cv') as HTMLCanvasElement)
  nameThePounce()

  // Before the game's own keys, which would open the map again with the same press.
  window.addEventListener(
    'keydown',
    (e) => {
      if (!B.open || !['Escape', 'm', 'M'].includes(e.key)) return
      e.preventDefault()
      e.stopImmediatePropagation()
      B.hide()
    },
    true,
  )
}
