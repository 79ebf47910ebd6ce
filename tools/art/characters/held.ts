/** Small things drawn letter by letter, outlined like the people who hold them. */
import { Figure, type Material } from '../kit/figure'
import type { Picture } from '../kit/picture'
import { INKS } from './person-things'

/** A capital letter is the same material in the light. */
const LETTERS: Record<string, Material> = Object.fromEntries(
  Object.entries<Material>(INKS).flatMap(([letter, ink]) => [
    [letter, ink],
    [letter.toUpperCase(), { line: ink.line, tones: ink.tones.map(() => ink.tones[3] ?? ink.tones.at(-1)!) }],
  ]),
)
export function thing(p: Picture, x: number, y: number, rows: string) {
  const figure = new Figure(p.w, p.h)
  figure.part(0).stamp(Math.round(x), Math.round(y), rows.split('/'), LETTERS)
  p.blit(figure.render(), 0, 0)
}
