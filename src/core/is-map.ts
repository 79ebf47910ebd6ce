/** A plain record: what most branches of a save are, and damaged ones are not. */
export const isMap = (v: unknown): v is object => v !== null && typeof v === 'object' && !Array.isArray(v)
