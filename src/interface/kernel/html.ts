/** Markup that is safe to put into the page. Only `html` and `raw` make it. */
export class Markup {
  constructor(readonly text: string) {}
  toString(): string {
    return this.text
  }
}
const ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' }
export const escape = (text: unknown): string => String(text).replace(/[&<>"]/g, (c) => ENTITIES[c]!)

type Value = Markup | string | number | null | undefined | false | readonly Value[]
const put = (v: Value): string =>
  v === null || v === undefined || v === false
    ? ''
    : v instanceof Markup
      ? v.text
      : Array.isArray(v)
        ? v.map(put).join('')
        : escape(v)

/** html`<b>${name}</b>`: every value is escaped unless it is markup itself; lists are joined. */
export const html = (parts: TemplateStringsArray, ...values: Value[]): Markup =>
  new Markup(parts.reduce((all, part, i) => all + put(values[i - 1]) + part))

/** Ready-made markup from outside the template; say at the call why it is safe. */
export const raw = (text: string): Markup => new Markup(text)
