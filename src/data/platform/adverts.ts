declare module '../types' {
  interface Tables {
    ads: {
      /** "sdk": offered while a shell can show adverts; "off": never. */
      mode: 'sdk' | 'off'
      bag: { slots: number; perSave: number }
      /** What never becomes a gift is named by kind, by id or by pattern. */
      daily: {
        perDay: number
        excludeTypes: readonly string[]
        excludeIds: readonly string[]
        excludePattern: string
      }
      soup: { lowFrac: number; perDay: number }
    }
  }
}

export const adverts = {
  ads: {
    mode: 'sdk' as const,
    bag: { slots: 5, perSave: 1 },
    daily: {
      perDay: 1,
      excludeTypes: ['tool', 'ui', 'key', 'carrier'],
      excludeIds: [],
      excludePattern: '_damp$|^wood_wet$|^weed_bundle$',
    },
    soup: { lowFrac: 0.2, perDay: 1 },
  },
}
