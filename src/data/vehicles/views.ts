import type { Layer } from '../merge'
import type { Manifest, Point } from '../types'

/** The sides from which the vehicles are painted; to the west they are mirrored. */
export type Sector = 'S' | 'SE' | 'E' | 'NE' | 'N'
export const SECTORS: readonly Sector[] = ['S', 'SE', 'E', 'NE', 'N']
export type CartView = 'E' | 'S' | 'N'
export const CART_VIEWS: readonly CartView[] = ['E', 'S', 'N']
export const HEADING: Record<Sector, number> = { S: 90, SE: 45, E: 0, NE: -45, N: -90 }
export const WHEEL_FRAMES = 4

interface View {
  /** The point of the picture that stands on the cat's foot point; a picture is twice as wide. */
  anchor: Record<Sector, Point>
  /** How far the seated cat is lifted. */
  raise: number
  /** Where the chimney smokes, from the anchor. */
  steam?: Partial<Record<Sector, Point>>
}
export const RIDE_VIEWS: Record<'trike' | 'mech', View> = {
  trike: { anchor: { S: [32, 60], SE: [44, 58], E: [46, 57], NE: [44, 58], N: [32, 58] }, raise: 4 },
  mech: {
    anchor: { S: [38, 66], SE: [52, 64], E: [54, 62], NE: [52, 64], N: [38, 64] },
    raise: 5,
    steam: { E: [26, -30], SE: [18, -19], NE: [18, -40] },
  },
}
/** The cart's handle stands on its anchor, the cat so far from it. */
export const CART_VIEW: Record<CartView, { anchor: Point; cat: Point }> = {
  E: { anchor: [22, 64], cat: [-6, 0] },
  S: { anchor: [34, 18], cat: [0, 20] },
  N: { anchor: [34, 70], cat: [0, 8] },
}

const FOLDER = 'assets/v190/veh2/'
export const picture = (name: string): string => `${FOLDER}${name}.png`

const names = [
  ...(['trike', 'mech'] as const).flatMap((key) =>
    SECTORS.flatMap((sector) => [
      `${key}_${sector}_sh`,
      ...[0, 1, 2, 3].flatMap((f) => [`${key}_${sector}_${f}`, `${key}_${sector}_${f}_fr`]),
    ]),
  ),
  ...CART_VIEWS.flatMap((view) => [
    `cart_${view}_sh`,
    ...[0, 1, 2, 3].map((f) => `cart_${view}_${f}`),
    ...['grain', 'veg'].flatMap((kind) => [1, 2, 3].map((level) => `cart_${view}_${kind}_${level}`)),
  ]),
  ...['steam', 'icon_cart', 'icon_trike', 'icon_mech'],
]
export const vehiclePictures: Layer<Pick<Manifest, 'later'>> = {
  later: [{ loads: 'vehicles', pictures: names.map(picture) }],
}
