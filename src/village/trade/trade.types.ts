/** Of `scrolls`. */
export interface TradeScreens {
  /** At the page "store" or "consign". */
  granary: (tab?: string) => void
  fair: () => void
  /** The grain merchant's order sheet. */
  merchant: () => void
}
