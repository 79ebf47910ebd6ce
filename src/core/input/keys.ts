/** Which names the game's keys go by, whatever the layout, the shift state or the input method. */

const PHYSICAL: Record<string, string> = {
  Space: ' ',
  BracketLeft: '[',
  BracketRight: ']',
  ShiftLeft: 'Shift',
  ShiftRight: 'Shift',
}

type Key = Pick<KeyboardEvent, 'key' | 'code'> & Partial<Pick<KeyboardEvent, 'shiftKey'>>

export function keyName({ key, code, shiftKey }: Key): string {
  // An input method that is switched on takes the letter away: the key itself still tells which one it was.
  if (key === 'Process' || key === 'Unidentified' || key === 'Dead' || !key)
    return /^(Key|Digit)./.test(code) ? code.slice(-1).toLowerCase() : (PHYSICAL[code] ?? code)
  // A running cat holds Shift, which turns most keyboards' numbers into signs. French ones write numbers only with it.
  if (shiftKey && /^Digit/.test(code) && !/^\d$/.test(key)) return code.slice(-1)
  return key.length === 1 ? key.toLowerCase() : key
}

/** A field that wants the keys for itself: text, a slider, a list, or anything editable. */
export function takesKeys(target: EventTarget | null): boolean {
  const element = target as HTMLElement | null
  if (!element?.tagName) return false
  if (element.isContentEditable || element.tagName === 'TEXTAREA' || element.tagName === 'SELECT') return true
  return (
    element.tagName === 'INPUT' &&
    !/^(button|checkbox|submit|reset)$/.test((element as HTMLInputElement).type)
  )
}
