import { inkPictures } from './interface/ink'
import { mergeLayers } from './merge'
import type { Manifest } from './types'

/** One line a feature's pictures; later lines add to, or replace rows of, earlier ones. */
export const manifest = mergeLayers<Manifest>([inkPictures])
