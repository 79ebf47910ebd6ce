import { openAlone, untilItComes } from './pictures'

/** A browser asks only once for what the page itself shows. After a broken line it is asked for here again. */

/** The rules of a sheet, or none while it hasn't come. */
function rulesIn(sheet: CSSStyleSheet | null): Iterable<CSSRule> | undefined {
  try {
    return sheet?.cssRules
  } catch {
    return undefined
  }
}

/** Settles once every style sheet is there: without them nothing has its place. */
export async function styleSheets(): Promise<void> {
  const fetchAgain = (link: HTMLLinkElement): Promise<void> =>
    new Promise((loaded, failed) => {
      const fresh = link.cloneNode() as HTMLLinkElement
      fresh.onload = () => {
        link.remove()
        loaded()
      }
      fresh.onerror = () => {
        fresh.remove()
        failed()
      }
      link.after(fresh)
    })
  const links = [...document.querySelectorAll<HTMLLinkElement>('link[rel="stylesheet"]')]
  await Promise.all(links.map((link) => rulesIn(link.sheet) ?? untilItComes(() => fetchAgain(link))))
}

/** Every style of the page, those inside `@media` too. */
function* stylesOf(rules: Iterable<CSSRule>): Generator<CSSStyleDeclaration> {
  for (const rule of rules) {
    if (rule instanceof CSSStyleRule) yield rule.style
    else if (rule instanceof CSSGroupingRule) yield* stylesOf(rule.cssRules)
  }
}

const PICTURE = /url\("?(?!data:)([^")]+)/g
/** Kept for the screens that show them later, when the line may be broken. */
const kept: unknown[] = []
/**
 * Fetches the frames, paper and brush strokes that styles name, those of later screens too, and has the styles read anew
 * once all are there: what was missing shows.
 */
export async function stylePictures(): Promise<void> {
  const styles: CSSStyleDeclaration[] = []
  const addresses = new Set<string>()
  for (const sheet of document.styleSheets) {
    for (const style of stylesOf(rulesIn(sheet) ?? [])) {
      const found = [...style.cssText.matchAll(PICTURE)]
      for (const [, path] of found) addresses.add(new URL(path!, sheet.href ?? document.baseURI).href)
      if (found.length) styles.push(style)
    }
  }
  kept.push(...(await Promise.allSettled([...addresses].map(openAlone))))
  for (const style of styles) {
    const text = style.cssText
    // a shorthand with a variable, overridden in part, reads as nothing: written back it would be lost
    if (!text.includes(': ;')) style.cssText = text
  }
}

/** Sends for pictures of the interface that failed, and shows them where they are still wanted. */
export function watchPictures(): void {
  /** By address: the same picture may stand in many places. */
  const coming = new Map<string, Promise<HTMLImageElement>>()
  const again = async (image: HTMLImageElement): Promise<void> => {
    const { src } = image
    const opening = coming.get(src) ?? openAlone(src).finally(() => coming.delete(src))
    coming.set(src, opening)
    const picture = await opening.catch(() => null)
    if (picture && image.src === src) image.src = picture.src
  }
  const failed = ({ target }: Event): unknown => target instanceof HTMLImageElement && again(target)
  // it doesn't rise to the document, but passes it on the way down
  document.addEventListener('error', failed, true)
}

const FONTS_AGAIN = 2000
/** Sends for letters that failed: their rules taken out and put back are new to the browser. */
export function watchFonts(): void {
  const again = (): void => {
    const failed = new Set([...document.fonts].filter((f) => f.status === 'error').map((f) => f.unicodeRange))
    if (!failed.size) return
    for (const sheet of document.styleSheets)
      for (const [i, rule] of [...(rulesIn(sheet) ?? [])].entries()) {
        if (!(rule instanceof CSSFontFaceRule)) continue
        if (!failed.has(rule.style.getPropertyValue('unicode-range'))) continue
        sheet.deleteRule(i)
        sheet.insertRule(rule.cssText, i)
      }
  }
  let soon: ReturnType<typeof setTimeout> | undefined
  const later = (): void => {
    clearTimeout(soon)
    soon = setTimeout(again, FONTS_AGAIN)
  }
  document.fonts.addEventListener('loadingerror', later)
  later()
}
