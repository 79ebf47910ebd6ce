/*
 * Gives each id in PEOPLE a sheet named after it. All share one frame size, foot point and frame
 * count, so a new sheet must be drawn to the same layout.
 */
import type { NpcSheet } from '../types'

const PEOPLE = [
  'afu',
  'liuqing',
  'xusilang',
  'linermu',
  'popo',
  'shen',
  'xiaoman',
  'tianshu',
  'chenshen',
  'w_water',
  'w_trader',
  'w_farmer',
  'w_girl',
  'w_boy',
  'w_elder',
  'w_aunt',
  'w_goose',
  'zhoushen',
  'qianzhanggui',
  'qintiejiang',
  'qinxiao',
]

/** Frames side by side: 0 and 1 walk, 0 to 2 stand, 3 blinks. */
export const people: Record<string, NpcSheet> = Object.fromEntries(
  PEOPLE.map((id) => [
    id,
    { sheet: `assets/characters/npc/${id}.webp`, fw: 40, fh: 56, foot: [20, 54], frames: 4 },
  ]),
)
