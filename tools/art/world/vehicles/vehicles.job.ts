/*
 * Renders the vehicle models into the pictures that the game loads, one set for each direction.
 * ride serves the trike and the mech, push serves the cart and its loads, and the job list at the
 * end adds the icons and the steam. Directions, anchors and the number of wheel frames come from
 * the views table that is imported here, so a change there alters which pictures are made and
 * where the models stand in them.
 */
import {
  CART_VIEW,
  CART_VIEWS,
  HEADING,
  picture,
  RIDE_VIEWS,
  SECTORS,
  WHEEL_FRAMES,
} from '../../../../src/data/vehicles/views'
import { plume } from '../../kit/flames'
import { job, type Outputs } from '../../kit/job'
import type { Look, Model } from '../../kit/model'
import { frames } from '../../kit/sheet'
import { cart, load } from './cart'
import { mech } from './mech'
import { trike } from './trike'

const path = (name: string): string => picture(name).replace('assets/', '')
/** A wheel of four spokes looks the same after a quarter turn. */
const turnOf = (frame: number): number => (frame * Math.PI) / 2 / WHEEL_FRAMES
/** What is drawn over whoever sits in the middle. */
const before: Look['keep'] = ({ near }) => near > 1

function ride(key: 'trike' | 'mech', make: (turn: number) => Model): Outputs {
  const out: Outputs = {}
  for (const sector of SECTORS) {
    const foot = RIDE_VIEWS[key].anchor[sector]
    // Making the picture twice as wide as foot[0] puts the foot in its middle column, with 26 rows
    // left below it.
    const look = { w: 2 * foot[0], h: foot[1] + 26, foot, heading: HEADING[sector] }
    out[path(`${key}_${sector}_sh`)] = make(0).shadow(look)
    for (let f = 0; f < WHEEL_FRAMES; f++) {
      const model = make(turnOf(f))
      out[path(`${key}_${sector}_${f}`)] = model.picture(look)
      // The same view again, with only the parts nearer than the rider. Sharing look makes both
      // pictures fit exactly over each other.
      out[path(`${key}_${sector}_${f}_fr`)] = model.picture({ ...look, keep: before })
    }
  }
  return out
}

/** The cat's foot is so far behind the handle; seen from behind farther, or its head would hide the bed. */
const ARM = { E: 8, S: 8, N: 28 } as const
const SIZE = { E: [86, 74], S: [68, 92], N: [68, 84] } as const
function push(): Outputs {
  const out: Outputs = {}
  for (const view of CART_VIEWS) {
    const { anchor, cat } = CART_VIEW[view]
    const heading = HEADING[view]
    const a = (heading * Math.PI) / 180
    // The model's origin lies at the handle, so the foot is the cat's place moved on by ARM along
    // the heading; the share that runs down the picture is flattened by 0.58.
    const foot = [
      anchor[0] + cat[0] + ARM[view] * Math.cos(a),
      anchor[1] + cat[1] + Math.round(ARM[view] * 0.58 * Math.sin(a)),
    ] as const
    const look = { w: SIZE[view][0], h: SIZE[view][1], foot, heading }
    out[path(`cart_${view}_sh`)] = cart(0).shadow(look)
    for (let f = 0; f < WHEEL_FRAMES; f++) out[path(`cart_${view}_${f}`)] = cart(turnOf(f)).picture(look)
    // Loads are rendered without the cart, so one picture per level serves every wheel frame. Each
    // needs a new cart(0), because load adds to the model it gets. Level 0 is empty and has no
    // picture.
    for (const kind of ['grain', 'veg'] as const)
      for (const level of [1, 2, 3])
        out[path(`cart_${view}_${kind}_${level}`)] = load(cart(0), kind, level).picture({
          ...look,
          keep: ({ name }) => name === 'load',
        })
  }
  return out
}

/**
 * middle moves the model left. The cart needs 20 because it lies wholly ahead of its origin.
 */
const icon = (model: Model, middle: number): Outputs[string] =>
  model.picture({ w: 56, h: 44, foot: [28 - middle, 32], heading: 25, scale: 0.7 })

export default [
  job('vehicles: trike', () => ride('trike', trike)),
  job('vehicles: mech', () => ride('mech', mech)),
  job('vehicles: cart', push),
  job('vehicles: icons', () => ({
    [path('icon_cart')]: icon(load(cart(0), 'grain', 1), 20),
    [path('icon_trike')]: icon(trike(0), 0),
    [path('icon_mech')]: icon(mech(0), 0),
    [path('steam')]: frames(6, (f) => plume(24, 24, f / 6)),
  })),
]
