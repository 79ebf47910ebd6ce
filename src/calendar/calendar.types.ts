export interface Calendar114 {}
export interface Risks115 {}
export interface Heating {}
