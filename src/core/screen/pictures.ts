import { MANIFEST, MAPS } from '../../data'
import type { MapId } from '../../data/maps'
import type { Picture } from '../core.types'
import { wait } from '../time/fade'
import { clock } from '../time/now'
import { installer } from '../units'
import { G } from '../../game'

export interface Assets {
  /** Pictures by key: their path under the site, or `terrain:` names for baked grounds. Draw only what is in here. */
  img: Record<string, Picture | undefined>
  /** Settles once every path is in the cache or is known not to exist, however long a broken line takes; never rejects. */
  load: (paths: readonly string[]) => Promise<void>
  /** What start-up loads before the title; features extend it with the pictures that play needs at once. */
  all: () => string[]
  /** What loads only with this map or feature, a map's ground too. */
  of: (name: string) => string[]
  /** Loads that, for the dark behind a fade: settles after 8 s at the latest, and what is late shows when it comes. */
  ready: (name: string) => Promise<void>
}

const LONGEST_DARK = 8000
/** Ms between two tries to get a picture over a broken line. */
const SHORTEST_PAUSE = 500
const LONGEST_PAUSE = 5000

/** Behind a fade: settles with the work, and after 8 s at the latest, as a fetch that hangs must not keep it dark. */
export async function soon(work: Promise<unknown>): Promise<void> {
  let timer: ReturnType<typeof setTimeout> | undefined
  const enough = new Promise((done) => {
    timer = setTimeout(done, LONGEST_DARK)
  })
  await Promise.race([work, enough])
  clearTimeout(timer)
}

/** The server has answered that it has no such thing. All else is the line's fault, and passes. */
export class NotThere extends Error {}

async function ask(address: string, how?: RequestInit): Promise<Response> {
  const answer = await fetch(address, how)
  if (answer.ok) return answer
  const gone = [403, 404, 410].includes(answer.status)
  throw new (gone ? NotThere : Error)(`${answer.status} ${address}`)
}

type Pack = readonly [file: string, pictures: readonly (readonly [path: string, size: number])[]]

/** As an address that holds the picture itself: many times quicker to open than an object's. */
function inline(bytes: Uint8Array, type: string): string {
  let text = ''
  for (let i = 0; i < bytes.length; i += 8192) text += String.fromCharCode(...bytes.subarray(i, i + 8192))
  return `data:image/${type};base64,${btoa(text)}`
}

const typeOf = (path: string): string => (path.includes('.png') ? 'png' : 'webp')

/** Ms of opening pictures after which the game has its turn, and how long that is. */
const LONGEST_STEP = 50
const TURN = 16
let began = 0
/** A weak phone would stand still while all the pictures of one file are opened at once. */
async function inTurn(): Promise<void> {
  while (began && clock.tick() - began > LONGEST_STEP) await wait(TURN)
  if (began) return
  began = clock.tick()
  setTimeout(() => {
    began = 0
  })
}

/** Small pictures travel together; the page's element "packs" tells which file holds which. */
function openPacks(): (path: string) => Promise<string> | undefined {
  const packs: Pack[] = JSON.parse(document.getElementById('packs')?.textContent || '[]')
  const places = new Map<string, { file: string; from: number; to: number }>()
  for (const [file, pictures] of packs) {
    let from = 0
    for (const [path, size] of pictures) {
      places.set(path, { file, from, to: from + size })
      from += size
    }
  }
  const files = new Map<string, Promise<Uint8Array>>()
  const fetchPack = async (file: string): Promise<Uint8Array> => {
    try {
      return new Uint8Array(await (await ask(file)).arrayBuffer())
    } catch (error) {
      if (!(error instanceof NotThere)) files.delete(file)
      throw error
    }
  }
  return (path) => {
    const place = places.get(path.split('?')[0]!)
    if (!place) return undefined
    const { file, from, to } = place
    if (!files.has(file)) files.set(file, fetchPack(file))
    return files.get(file)!.then(async (all) => {
      await inTurn()
      return inline(all.subarray(from, to), typeOf(path))
    })
  }
}
let packed: ReturnType<typeof openPacks> | undefined

/** Grounds on their way that nobody has asked for yet; null once somebody has. */
const early = new Map<string, Promise<Blob | null> | null>()
const bytes = async (path: string, how?: RequestInit): Promise<Blob> => (await ask(path, how)).blob()
/** Fetches a map's ground before anyone needs it; whoever loads it takes what has come, or waits for the rest. */
export function fetchAhead(path: string): void {
  if (early.has(path)) return
  const coming = bytes(path, { priority: 'low' }).catch(() => null)
  early.set(path, coming)
}
const origins = new WeakMap<Picture, Blob>()
/** The file that a ground was opened from: another thread opens it once more in less time than a copy takes. */
export const fileOf = (ground: Picture): Blob | undefined => origins.get(ground)
/** A map's ground is so large that an image element would be opened twice, the second time while it is drawn. */
async function fetchGround(path: string): Promise<ImageBitmap> {
  const coming = early.get(path)
  early.set(path, null)
  const file = (await coming) ?? (await bytes(path))
  const ground = await createImageBitmap(file)
  origins.set(ground, file)
  return ground
}

async function show(address: string): Promise<HTMLImageElement> {
  const image = new Image()
  await new Promise((loaded, failed) => {
    image.onload = loaded
    image.onerror = failed
    image.src = address
  })
  await image.decode?.().catch(() => {})
  return image
}
const open = (address: string): Promise<HTMLImageElement> =>
  show(address).catch(async () => {
    // An image doesn't tell a broken line from a broken picture: its bytes do.
    const all = new Uint8Array(await (await ask(address)).arrayBuffer())
    return show(inline(all, typeOf(address))).catch(() => {
      throw new NotThere(`not a picture: ${address.slice(0, 80)}`)
    })
  })

/** A picture by itself, however long a broken line takes; fails when there is none. */
export const openAlone = (address: string): Promise<HTMLImageElement> => untilItComes(() => open(address))

/** Asks again for what a broken line kept back, until it comes. */
export async function untilItComes<T>(work: () => Promise<T>): Promise<T> {
  for (let pause = SHORTEST_PAUSE; ; pause = Math.min(2 * pause, LONGEST_PAUSE)) {
    try {
      return await work()
    } catch (error) {
      if (error instanceof NotThere) throw error
      await new Promise((done) => setTimeout(done, pause))
    }
  }
}

/** Fetches one picture and decodes it, so that its first drawing doesn't hold up a frame. */
async function fetchPicture(path: string): Promise<Picture> {
  if (path.startsWith('assets/maps/') || Object.values(MAPS).some((map) => map?.ground === path)) {
    const ground = await fetchGround(path).catch(() => null)
    if (ground) return ground
  }
  packed ??= openPacks()
  // Without its pack a picture still comes by itself.
  const alone = (error: unknown): undefined => {
    if (!(error instanceof NotThere)) throw error
  }
  return open((await packed(path)?.catch(alone)) ?? path)
}

export function makeAssets(fetch = fetchPicture): Assets {
  const img: Assets['img'] = {}
  /** For every path under way, the completion of the job that fetches it. */
  const jobs = new Map<string, Promise<void>>()

  const one = async (path: string): Promise<void> => {
    if (img[path]) return
    try {
      img[path] = await untilItComes(() => fetch(path))
    } catch {
      console.warn('missing asset', path)
    }
  }
  const assets: Assets = {
    img,
    async load(paths) {
      const wanted = [...new Set(paths)].filter((path) => !img[path])
      const fresh = wanted.filter((path) => !jobs.has(path))
      if (fresh.length) {
        const job = Promise.all(fresh.map(one)).then(() => {
          for (const path of fresh) jobs.delete(path)
        })
        for (const path of fresh) jobs.set(path, job)
      }
      await Promise.all(new Set(wanted.map((path) => jobs.get(path))))
    },
    all() {
      const sprites = Object.values(MANIFEST.objects ?? {}).filter((s) => !s.loads)
      const paths = [
        'assets/characters/cat/cat.webp',
        ...sprites.flatMap((s) => [s.body, s.top]),
        MANIFEST.crops.sheet,
        MANIFEST.items.sheet,
        MANIFEST.soil,
        MANIFEST.ui.sheet,
        ...assets.of('house'),
        ...assets.of('farm'),
        'assets/ui/ink/mountains.webp',
        'assets/ui/ink/paper.webp',
        'assets/maps/farm_meadow.webp',
        'assets/characters/wildlife/bird.webp',
        'assets/characters/wildlife/squirrel.webp',
      ]
      // The title's landscape hides the yard: its ground, larger than all the rest, comes right after the title.
      return [...new Set(paths)].filter((path): path is string => !!path && path !== MAPS.farm.ground)
    },
    of(name) {
      const map = MAPS[name as MapId]
      const ground = map?.ground,
        sprites = Object.values(MANIFEST.objects).filter((s) => s.loads === name),
        placed = map?.objects.map(({ t }) => MANIFEST.objects[t]) ?? [],
        others = MANIFEST.later.filter((row) => row.loads === name)
      const paths = [
        ground,
        ...[...sprites, ...placed].flatMap((s) => [s?.body, s?.top]),
        ...others.flatMap((row) => row.pictures),
      ]
      // Baked grounds are made when a map is loaded, not fetched.
      return [...new Set(paths)].filter((path): path is string => !!path && !path.startsWith('terrain:'))
    },
    ready: (name) => soon(assets.load(assets.of(name))),
  }
  return assets
}

export const installers = [
  installer('core', () => {
    G.assets = makeAssets()
  }),
]
