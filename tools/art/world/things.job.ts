import { job, spriteOutputs } from '../kit/job'
import { gate, house, villageHouse, wallH } from './buildings'
import { bush, rock, teaBush, twig, weed } from './bushes'
import * as props from './props'
import { bamboo, treeBig, treeOsm, treePeach } from './trees'

export default [
  job('buildings', () =>
    spriteOutputs('buildings', { house: house(), vh_tian: villageHouse(), gate: gate(), wall_h: wallH() }),
  ),
  job('trees', () =>
    spriteOutputs('trees', {
      tree_big: treeBig(),
      tree_big_b: treeBig(14),
      tree_osm: treeOsm(),
      tree_osm_b: treeOsm(19),
      tree_peach: treePeach(),
      bamboo0: bamboo(0),
      bamboo1: bamboo(1),
      bamboo2: bamboo(2),
    }),
  ),
  job('bushes', () =>
    spriteOutputs('bushes', {
      bush: bush(false),
      bush_flower: bush(true),
      tea_bush: teaBush(),
      rock: rock(36, 30, 5),
      rock_big: rock(68, 54, 9),
      stone: rock(32, 26, 14, 0.2),
      weed0: weed(0),
      weed1: weed(1),
      weed2: weed(2),
      twig: twig(),
    }),
  ),
  job('props', () =>
    spriteOutputs('props', {
      fence_h: props.fenceH(),
      fence_v: props.fenceV(),
      well: props.well(),
      lantern: props.lantern(),
      mailbox: props.mailbox(),
      signpost: props.signpost(),
      chest: props.chest(),
      cat_bed: props.catBed(),
      low_table: props.lowTable(),
      cabinet: props.cabinet(),
      lamp: props.lamp(),
      rug: props.rug(),
    }),
  ),
]
