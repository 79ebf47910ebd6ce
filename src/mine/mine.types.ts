export interface Mine {
  /** The pine torch is the item in hand. */
  holdingTorch: () => boolean
  /** An oil lamp is in the bag. */
  hasLamp: () => boolean
  /** Its share of the record. */
  Q: () => { torchOut: boolean; oil: number }
  /** A sound of the mine's own. */
  snd: (name: string) => void
}
