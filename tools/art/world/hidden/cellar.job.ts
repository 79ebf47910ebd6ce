/*
 * Registers the cellar painting as a job with one output.
 */
import { job } from '../../kit/job'
import { cellar } from './cellar'

export default job('cellar', () => ({ 'v190/sp/G43.webp': cellar() }))
