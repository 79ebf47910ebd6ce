/** Every sound the game can ask for by name. */
export const soundNames = [
  // interface
  'ui',
  'fail',
  'open',
  'close',
  'coin',
  'success',
  'chime',
  // the cat
  'meow',
  'sleep',
  'step',
  'eat',
  'pounce',
  // the bag and the stores
  'bag',
  'chest',
  'pickup',
  // work in the field
  'hoe',
  'plant',
  'water',
  'harvest',
  'clear',
  'chop',
  'stone',
  'twig',
  'well',
  // fishing
  'cast',
  'bite',
  'reel',
  'catch',
  'splash',
  // making, building and ways
  'craft',
  'forge',
  'place',
  'potplace',
  'door',
  'rope',
  'bell',
] as const
export type SoundName = (typeof soundNames)[number]
