import { installAll, installersOf, type Installer } from './core/units'
import { DATA, MANIFEST, MAPS } from './data'
import { G } from './game'

// Every feature file hands over its share of a unit as `installers`; the order is unit-order.ts's alone.
const features = import.meta.glob<{ installers?: readonly Installer[] }>(
  ['./*/**/*.ts', '!./data/**', '!./**/*.test.ts', '!./**/*.types.ts'],
  { eager: true },
)

// A screen keeps its style beside it; what all of them share comes first, from index.html.
import.meta.glob(['./*/**/*.css', '!./interface/styles/**'], { eager: true })

Object.assign(globalThis, { G, DATA, MANIFEST, MAPS })
export const installers = installersOf(features)
export const report = installAll(installers)

// Filled by hundreds of files, these two have become tables in which the browser looks every name up, thousands of
// times a frame. Reading them through an heir makes it give their members fixed places again: a tenth of a frame.
for (const often of [G, G.world]) for (let i = 0; i < 9; i++) void Reflect.get(Object.create(often), 'id')
