/** The solar-term engine; the crops' operations join it from the farm. */
export interface Term {}
export interface Calendar114 {}
export interface Risks115 {}
export interface Heating {}
