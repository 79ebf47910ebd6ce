/** Pictures of the mountain that are still to be painted; a missing one draws nothing in the game. */
export const coming = (path: string): boolean =>
  path.startsWith('assets/v116/') && !path.startsWith('assets/v116/terrain/')
