/*
 * Paints three props and hands them out as sprites.
 */
import { job, spriteOutputs } from '../kit/job'
import * as props from './props'

export default job('props', () => spriteOutputs('tiles/building', { well: props.well(), lantern: props.lantern(), signpost: props.signpost() }))
