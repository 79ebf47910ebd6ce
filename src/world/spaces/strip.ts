import type { Markup } from '../../interface/kernel/html'
import { fill } from '../../interface/kernel/page'

let strip: HTMLElement | undefined
let shown = ''

/** One line about the game at hand, at the upper edge of the view. */
export function drawStrip(line: Markup | null): void {
  if (typeof document === 'undefined') return
  if (!strip) {
    if (!line) return
    strip = document.createElement('div')
    strip.id = 'jw-hud'
    document.body.append(strip)
  }
  strip.hidden = !line
  if (!line || line.text === shown) return
  shown = line.text
  fill(strip, line)
}
