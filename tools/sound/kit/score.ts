/** Melodies in numbered notation, as Chinese players write them.
 *
 *  `1 2 3 5 6` are steps of the scale, an octave up with ' and down with , and `0` rests.
 *  Behind a note: `.` half as long again, `_` half, `=` a quarter.
 *  Before it: `/` slides up into it, `\` down into it, `~` swings, `*` has a grace note,
 *  `o` is a flageolet, `^` is reached by sliding on, without a new stroke.
 *  Between notes: `-` holds the last one a beat longer, `<` `>` go on louder or softer, `v` takes a breath, `|` closes a bar of four. */
export interface Note {
  /** Beats from the beginning, and length in beats. */
  beat: number
  beats: number
  hz: number
  /** 0 to 1. */
  force: number
  marks: string
  /** A breath or a rest follows. */
  last: boolean
}

const STEPS = [0, 0, 2, 4, 5, 7, 9, 11]

export function read(text: string, doh: number, force = 0.6): Note[] {
  const notes: Note[] = []
  let beat = 0
  const breathe = () => {
    if (notes.length) notes[notes.length - 1]!.last = true
  }
  for (const sign of text.trim().split(/\s+/)) {
    if (sign === '|') {
      if (beat % 4) throw new Error(`the bar before beat ${beat} isn't full`)
    } else if (sign === 'v') breathe()
    else if (sign === '<') force += 0.1
    else if (sign === '>') force -= 0.1
    else if (sign === '-') {
      if (notes.length && !notes[notes.length - 1]!.last) notes[notes.length - 1]!.beats++
      beat++
    } else {
      const [, marks, step, octave, length] = /^([/\\~*o^]*)([0-7])([',]*)([._=]*)$/.exec(sign) ?? []
      if (!step) throw new Error(`"${sign}" is no note`)
      let beats = 1
      for (const c of length!) beats *= c === '.' ? 1.5 : c === '_' ? 0.5 : 0.25
      if (step === '0') breathe()
      else {
        const tones = [...octave!].reduce((sum, c) => sum + (c === "'" ? 12 : -12), STEPS[Number(step)]!)
        notes.push({ beat, beats, hz: doh * 2 ** (tones / 12), force, marks: marks!, last: false })
      }
      beat += beats
    }
  }
  breathe()
  return notes
}

/** When each beat falls, for a tempo that breathes: points of [beat, beats a minute]. */
export function tempo(...points: readonly (readonly [number, number])[]): (beat: number) => number {
  const last = points[points.length - 1],
    fine = 16,
    falls = [0]
  let k = 1
  for (let i = 0; i < last![0] * fine; i++) {
    while (k < points.length - 1 && i / fine >= points[k]![0]) k++
    const [b0, v0] = points[k - 1]!,
      [b1, v1] = points[k]!
    falls.push(falls[i]! + 60 / fine / (v0 + ((v1 - v0) * (i / fine - b0)) / (b1 - b0)))
  }
  return (beat) => {
    const x = beat * fine,
      i = Math.min(falls.length - 2, Math.max(0, Math.floor(x)))
    return falls[i]! + (falls[i + 1]! - falls[i]!) * (x - i)
  }
}
