/**
 * Two type shapes: a paused flag and an open call.
 */
export interface PlatformBridge {
  paused: boolean
}
export interface CloudSaves {
  open: () => void
}
