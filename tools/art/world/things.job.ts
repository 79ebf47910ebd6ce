import { job, spriteOutputs } from '../kit/job'
import { bush, teaBush } from './bushes'
import * as props from './props'
import { bamboo, treeBig, treeOsm, treePeach } from './trees'

export default [
  job('trees', () =>
    spriteOutputs('tiles/nature', {
      tree_big: treeBig(), tree_osm: treeOsm(), tree_peach: treePeach(), bamboo0: bamboo(0), bamboo1: bamboo(1), bamboo2: bamboo(2),
      bush: bush(false), bush_flower: bush(true), tea_bush: teaBush(),
    }),
  ),
  job('props', () => spriteOutputs('tiles/building', { well: props.well(), lantern: props.lantern(), signpost: props.signpost() })),
]
