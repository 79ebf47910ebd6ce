/*
 * Packs the views that termViews draws into one webp sheet.
 */
import { job } from '../kit/job'
import { sheet } from '../kit/sheet'
import { termViews } from './terms'

export default job('solar terms', () => ({ 'v114/terms.webp': sheet(termViews(), 6) }))
