/** Musicians: they turn written notes into gestures of the hand and the breath. */
import type { Dice } from './dice'
import { blow, type Pipe } from './pipe'
import type { Seat, Stage } from './room'
import type { Note } from './score'
import { pluck, type Strings } from './string'
import { clamp, type Curve, through } from './wave'

type Beats = (beat: number) => number
const cents = (n: number) => 2 ** (n / 1200)
/** Swinging of the pitch that sets in late, as on a held note; it wears off by `fade`. */
const swing =
  (from: number, to: number, rate: number, fade = 0): Curve =>
  (t) =>
    t < from || t > to
      ? 0
      : clamp((t - from) / 0.5) *
        clamp((to - t) / 0.1) *
        Math.exp(-fade * (t - from)) *
        Math.sin(2 * Math.PI * rate * (t - from))

/** A zither. Each stroke rings until its string is needed or has faded; `^` notes glide along the ringing string. */
export function plays(
  stage: Stage,
  string: Strings,
  notes: readonly Note[],
  beats: Beats,
  dice: Dice,
  seat: Seat = {},
) {
  notes.forEach((note, n) => {
    if (note.marks.includes('^')) return
    const start = beats(note.beat),
      path: [number, number][] = []
    let until = note.beat + note.beats
    if (note.marks.includes('/')) path.push([0, cents(-190) * note.hz], [0.16, note.hz])
    else if (note.marks.includes('\\')) path.push([0, cents(190) * note.hz], [0.18, note.hz])
    else path.push([0, note.hz])
    for (let k = n + 1; notes[k]?.marks.includes('^'); k++) {
      const reach = beats(notes[k]!.beat) - start,
        glide = Math.min(0.22, (reach - path[path.length - 1]![0]) * 0.6)
      path.push([reach - glide / 2, path[path.length - 1]![1]], [reach + glide / 2, notes[k]!.hz])
      until = notes[k]!.beat + notes[k]!.beats
    }
    const line = through(...path),
      sway = note.marks.includes('~')
        ? swing(path[path.length - 1]![0] + 0.2, 9, dice.between(3.6, 4.4), 0.7)
        : () => 0,
      held = beats(until) - start,
      flageolet = note.marks.includes('o'),
      sound = pluck(
        string,
        path.length > 1 || note.marks.includes('~') ? (t) => line(t) * cents(28 * sway(t)) : note.hz,
        dice,
        {
          seconds: Math.min(7, held + 2.4),
          force: clamp(note.force * dice.about(0.12), 0.1, 1),
          flageolet,
        },
      )
    const late = start + dice.between(-0.012, 0.012)
    if (note.marks.includes('*'))
      stage.add(
        pluck(string, note.hz * cents(-200), dice, { seconds: 0.5, force: note.force * 0.6 }),
        late - 0.09,
        seat,
      )
    stage.add(sound, late, seat)
  })
}

/** A flute. The notes of one breath are one gesture: they are joined, and the breath carries them to their end. */
export function sings(
  stage: Stage,
  pipe: Pipe,
  notes: readonly Note[],
  beats: Beats,
  dice: Dice,
  seat: Seat = {},
) {
  let breath: Note[] = []
  for (const note of notes) {
    breath.push(note)
    if (!note.last) continue
    const [first] = breath,
      start = beats(first!.beat),
      end = beats(note.beat + note.beats) - start,
      pitch: [number, number][] = [],
      push: [number, number][] = [[0, 0]]
    const swings: Curve[] = []
    breath.forEach((one, n) => {
      const t = beats(one.beat) - start,
        length = beats(one.beat + one.beats) - start - t,
        before = breath[n - 1]?.hz,
        scoop = one.marks.includes('/') ? 0.16 : one.marks.includes('\\') ? 0.14 : 0
      // fingers are quick but not sudden; a slide takes its time
      const from = scoop
        ? one.hz * cents(one.marks.includes('/') ? -180 : 160)
        : (before ?? one.hz * cents(-35))
      if (one.marks.includes('*'))
        pitch.push(
          [t, from],
          [t + 0.015, one.hz * cents(240)],
          [t + 0.06, one.hz * cents(240)],
          [t + 0.085, one.hz],
        )
      else pitch.push([t, from], [t + (scoop || (before ? 0.035 : 0.07)), one.hz])
      pitch.push([t + length - 0.02, one.hz])
      // the tongue dips the breath for each new note, and long notes bloom
      if (n) push.push([t, one.force * 0.62])
      push.push([t + Math.min(0.11, length * 0.4), one.force * 0.95])
      if (length > 0.9) push.push([t + length * 0.45, one.force * 1.12])
      if (one !== note) push.push([t + length - 0.03, one.force * 0.85])
      if (length > 0.7) swings.push(swing(t + 0.35, t + length, dice.between(4.6, 5.3)))
    })
    push.push([end - Math.min(0.5, end * 0.3), note.force * 0.75], [end, 0])
    const line = through(...increasing(pitch)),
      force = through(...increasing(push)),
      sway: Curve = (t) => swings.reduce((sum, one) => sum + one(t), 0)
    stage.add(
      blow(
        pipe,
        (t) => line(t) * cents(sway(t) * 14),
        (t) => force(t) * (1 + 0.1 * sway(t)),
        end + 0.05,
        dice,
      ),
      start,
      seat,
    )
    breath = []
  }
}

/** Points in time order; where two gestures meet, the later one wins. */
function increasing(points: [number, number][]): [number, number][] {
  const out: [number, number][] = []
  for (const point of points) {
    while (out.length > 1 && out[out.length - 1]![0] > point[0] - 0.001) out.pop()
    out.push(point)
  }
  return out
}
