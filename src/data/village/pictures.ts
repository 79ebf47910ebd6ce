/*
 * Lists the pictures that go with the key 'yunxi': one props sheet, then a walk and an act picture
 * for each id in VILLAGERS.
 */
import type { Layer } from '../merge'
import type { Manifest } from '../types'

const VILLAGERS =
  'tianshu liuqing qintiejiang qinxiao xusilang linermu popo shen xiaoman chenshen zhoushen afu qianzhanggui'

export const villagePictures = {
  later: [
    {
      loads: 'yunxi',
      pictures: [
        'assets/v115/props.webp',
        ...VILLAGERS.split(' ').flatMap((id) => [
          `assets/v115/npc/walk_${id}.webp`,
          `assets/v115/npc/act_${id}.webp`,
        ]),
      ],
    },
  ],
} satisfies Layer<Manifest>
