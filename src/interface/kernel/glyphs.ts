import { type Markup, raw } from './html'

// Line drawings of the interface: fixed markup, no outside text in it.

/** Eight teeth round a hub, as one closed outline. */
function gear(): string {
  const step = Math.PI / 4
  const corner = (radius: number, angle: number): string =>
    `${(8 + radius * Math.cos(angle)).toFixed(2)} ${(8 + radius * Math.sin(angle)).toFixed(2)}`
  const tooth = (i: number): string[] => {
    const middle = i * step - Math.PI / 2
    return [
      corner(5, middle - 0.36 * step),
      corner(6.7, middle - 0.26 * step),
      corner(6.7, middle + 0.26 * step),
      corner(5, middle + 0.36 * step),
    ]
  }
  return Array.from({ length: 8 }, (_, i) => tooth(i))
    .flat()
    .join('L')
}
export const GEAR: Markup = raw(
  `<svg viewBox="0 0 16 16" aria-hidden="true"><path d="M${gear()}Z"/><circle cx="8" cy="8" r="2.1"/></svg>`,
)
export const PAUSE: Markup = raw(
  '<svg viewBox="0 0 16 16" aria-hidden="true"><path d="M3.5 3.5h9M3.5 12.5h9M6 3.5v9M10 3.5v9"/></svg>',
)
/** A sack closed by a red seal. */
export const BAG: Markup = raw(
  '<svg viewBox="0 0 32 32" aria-hidden="true"><path d="M12 10c-6 4-8 9-7 14 1 4 21 4 22 0 1-5-1-10-7-14M11 5l2 5h6l2-5c-3 1-7 1-10 0"/><path class="red" d="M14 16h4v4h-4z"/></svg>',
)
/** A sheet that curls up at both ends. */
export const SCROLL: Markup = raw(
  '<svg viewBox="0 0 16 16" aria-hidden="true"><path d="M11.4 12V4.4a1.6 1.6 0 0 1 3.2 0v1.4h-3.2M13 2.8H5.8a1.6 1.6 0 0 0-1.6 1.6v5.8M8.2 12a1.6 1.6 0 0 0 3.2 0M8.2 12v-1.8H1.4V12A1.6 1.6 0 0 0 3 13.6h6.8M6.6 5.8h2.6M6.6 7.9h2.6"/></svg>',
)
/** An open book with a red dot. */
export const BOOK: Markup = raw(
  '<svg viewBox="0 0 16 16" aria-hidden="true"><path d="M8 4.6C6.3 3.3 4 3 1.9 3.4v8.7c2.1-.4 4.4-.1 6.1 1.2 1.7-1.3 4-1.6 6.1-1.2V3.4C12 3 9.7 3.3 8 4.6v8.7"/><circle class="red" cx="11.2" cy="7.4" r="1.2"/></svg>',
)
/** A ring with a mark on each side: back to the middle. */
export const AIM: Markup = raw(
  '<svg viewBox="0 0 16 16" aria-hidden="true"><path d="M8 1.5v3.6M8 10.9v3.6M1.5 8h3.6M10.9 8h3.6"/><circle cx="8" cy="8" r="4.4"/></svg>',
)
