/*
 * Shows the speaker's portrait in the dialogue box. After each line the name is looked up among
 * FACES, the one image element is filled or reused, and the person is noted as met.
 */
import { guard } from '../../core/guard'
import { installer } from '../../core/units'
import { MANIFEST } from '../../data'
import { G } from '../../game'
import { byId } from '../../interface/kernel/page'
import { FACES, personOf } from './whereabouts'

const portraits: Record<string, string> = MANIFEST.v118.portrait
/**
 * A picture that is not loaded, or has no `src`, gives the plain path from the manifest.
 */
export function portrait(id: string): string {
  const path = portraits[id]!
  const picture = G.assets.img[path]
  return picture && 'src' in picture ? picture.src : path
}

/**
 * Built at the first lookup and then kept. Ids without a person land under the empty name, which
 * is not looked up.
 */
let names: Map<string, string> | undefined
/** Whose face belongs to a speaker's name. */
function faceOf(speaker: string): string | undefined {
  names ??= new Map(FACES.flatMap((id) => [[personOf(id)?.name ?? '', id] as const]))
  return speaker ? names.get(speaker) : undefined
}

function showFace(speaker: string): void {
  const id = faceOf(speaker)
  const box = byId('dialog')
  // For a speaker without a portrait the class goes, but the image stays for the next one.
  box.classList.toggle('faced', !!id)
  if (!id) return
  let face = box.querySelector<HTMLImageElement>('.face')
  if (!face) {
    face = Object.assign(new Image(), { className: 'face', alt: '' })
    box.prepend(face)
  }
  // Several lines by one speaker set the source once.
  if (face.dataset.of !== id) {
    face.src = portrait(id)
    face.dataset.of = id
  }
  G.people.meet(id)
}

export const installers = [
  installer(
    'v180_people',
    (u) => {
      u.extend('ui', 'showLine', (prev) => () => {
        prev()
        const [speaker] = G.ui.dlg!.lines[G.ui.dlg!.i]!
        guard('portrait', () => showFace(speaker))
      })
    },
    1,
  ),
]
