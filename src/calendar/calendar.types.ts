/** The solar-term engine; the crops' operations join it from the farm. */
export interface Term {}
export interface Calendar114 {
  /** The stream and the canals are ice. */
  frozen: () => boolean
}
export interface Risks115 {}
export interface Heating {}
