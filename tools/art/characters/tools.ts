/** Tools that turn with the hand. One row a tool, drawn as if it pointed to the right from the hand's place. */
import type { Figure, Material } from '../kit/figure'
import type { Spot } from '../kit/space'
import { CLOTH, JADE, METAL, STRAW, TIMBER } from './people-colours'

/**
 * Measured from the hand, which is [0, 0]: `along` is positive towards the tool's head and
 * negative behind the hand.
 */
type Along = readonly [along: number, across: number]
/**
 * Both parts may be left out: the needle is a bare shaft, the jug only flat pieces. A row with
 * neither would open a part of the figure and draw nothing in it.
 */
interface Tool {
  /** From the butt behind the hand to the head, and half its thickness. */
  shaft?: readonly [from: number, to: number, half: number, material: Material]
  /** Flat pieces, back to front; `across` grows downward when the tool points to the right. */
  head?: readonly (readonly [material: Material, tone: number, corners: readonly Along[]])[]
}
/**
 * From `a` to `b` along the tool and from `c` to `d` across it, with the corners in order round
 * the edge so that the outline doesn't cross itself. The sledge's `box(9, 14, -4.5, 4.5)` is 5
 * long and 9 wide, centred on the shaft.
 */
const box = (a: number, b: number, c: number, d: number): Along[] => [
  [a, c],
  [b, c],
  [b, d],
  [a, d],
]

/**
 * `satisfies` checks each row as a `Tool` yet keeps the keys as literal names, which `ToolName` is
 * made from; a plain `Record` annotation would let any string pass. Moving a whole row along its
 * axis moves the grip: the broom's shaft runs from -12 to 9, so more of the stick lies behind the
 * hand than in front.
 */
const TOOLS = {
  broom: {
    shaft: [-12, 9, 0.9, TIMBER],
    head: [
      [
        STRAW,
        2,
        [
          [6, -1.5],
          [9, -2.5],
          [17, -5],
          [18, 4],
          [9, 2.5],
          [6, 1.5],
        ],
      ],
      [
        STRAW,
        1,
        [
          [10, 1],
          [18, 1.5],
          [18, 4],
          [10, 2.5],
        ],
      ],
      [CLOTH.madder, 2, box(7.5, 9.5, -2.4, 2.4)],
    ],
  },
  /** What the tongs hold, red from the fire or cooled. */
  hotBlade: {
    shaft: [-4, 12, 0.7, METAL],
    head: [
      [CLOTH.madder, 3, box(11, 21, -2, 2)],
      [CLOTH.ochre, 4, box(13, 21, -1, 1)],
    ],
  },
  coldBlade: {
    shaft: [-4, 12, 0.7, METAL],
    head: [
      [METAL, 1, box(11, 21, -2, 2)],
      [METAL, 3, box(12, 21, -2, -0.6)],
    ],
  },
  blade: {
    shaft: [-3, 3, 1, TIMBER],
    head: [
      [
        METAL,
        2,
        [
          [2, -2],
          [19, -2],
          [23, 1.5],
          [2, 1.5],
        ],
      ],
      [METAL, 4, box(3, 20, 0.2, 1.5)],
    ],
  },
  sledge: {
    shaft: [-4, 10, 0.9, TIMBER],
    head: [
      [METAL, 2, box(9, 14, -4.5, 4.5)],
      [METAL, 3, box(9, 11, -4.5, 4.5)],
    ],
  },
  fan: {
    shaft: [-3, 4, 0.8, TIMBER],
    head: [
      [
        STRAW,
        2,
        [
          [4, -1.5],
          [6, -5],
          [11, -6.5],
          [15, -4],
          [16, 0],
          [15, 4],
          [11, 6.5],
          [6, 5],
          [4, 1.5],
        ],
      ],
      [STRAW, 1, box(4, 14, -0.6, 0.6)],
    ],
  },
  axe: {
    shaft: [-8, 15, 0.9, TIMBER],
    head: [
      [
        METAL,
        2,
        [
          [12, -2],
          [16, -2],
          [18, 6.5],
          [10, 6.5],
        ],
      ],
      [METAL, 4, box(10.5, 17.5, 5, 6.5)],
    ],
  },
  /** A small hoe for roots. */
  pick: {
    shaft: [-4, 10, 0.9, TIMBER],
    head: [
      [
        METAL,
        2,
        [
          [8, -1.5],
          [11, -1.5],
          [10, 6],
          [8, 6],
        ],
      ],
    ],
  },
  pestle: { shaft: [-5, 6, 1.6, TIMBER] },
  staff: { shaft: [-7, 24, 1.2, JADE] },
  shovel: {
    shaft: [-10, 9, 0.9, TIMBER],
    head: [
      [
        METAL,
        2,
        [
          [8, -3.5],
          [15, -4],
          [18, 0],
          [15, 4],
          [8, 3.5],
        ],
      ],
      [METAL, 3, box(9, 14, -2.6, 0)],
    ],
  },
  /** A wine jug held by its side, the mouth ahead. */
  jug: {
    head: [
      [
        CLOTH.leather,
        1,
        [
          [-5, -3],
          [-3, -5],
          [4, -5],
          [8, -2.5],
          [11, -2.5],
          [11, 2.5],
          [8, 2.5],
          [4, 5],
          [-3, 5],
          [-5, 3],
        ],
      ],
      [CLOTH.leather, 2, box(-3, 5, -4, -1)],
      [CLOTH.madder, 2, box(8, 10, -2.5, 2.5)],
    ],
  },
  brush: {
    shaft: [-7, 5, 0.7, TIMBER],
    head: [[CLOTH.charcoal, 1, box(5, 9, -1, 1)]],
  },
  plane: {
    head: [
      [TIMBER, 2, box(-6, 8, -1, 4)],
      [TIMBER, 3, box(-6, 8, -1, 0.5)],
      [METAL, 3, box(1, 3, -4, 0)],
    ],
  },
  saw: {
    shaft: [-2, 3, 1.5, TIMBER],
    head: [
      [
        METAL,
        2,
        [
          [3, -3],
          [27, -1],
          [27, 1.5],
          [3, 3],
        ],
      ],
      [METAL, 3, box(4, 26, -1.4, 0)],
    ],
  },
  plank: {
    head: [
      [TIMBER, 3, box(-6, 30, -1.6, 0.4)],
      [TIMBER, 1, box(-6, 30, 0.4, 1.8)],
    ],
  },
  hoe: {
    shaft: [-9, 17, 0.9, TIMBER],
    head: [
      [
        METAL,
        2,
        [
          [15, -1.5],
          [18, -1.5],
          [17, 7],
          [13, 7],
        ],
      ],
    ],
  },
  probe: {
    shaft: [-6, 4, 1.2, TIMBER],
    head: [
      [METAL, 2, box(3, 19, -1, 1)],
      [METAL, 4, box(3, 17, -1, 0)],
    ],
  },
  needle: { shaft: [0, 5, 0.5, METAL] },
  shuttle: {
    head: [
      [
        TIMBER,
        3,
        [
          [-2, 0],
          [1, -2],
          [7, -2],
          [10, 0],
          [7, 2],
          [1, 2],
        ],
      ],
    ],
  },
} satisfies Record<string, Tool>
/**
 * Follows the keys of the table, so a new row can be named in a pose at once, and a renamed one
 * shows up as a type error wherever the old name is used.
 */
export type ToolName = keyof typeof TOOLS

/**
 * Turns each point of the row about the hand and moves it there. The angle is in radians and grows
 * anticlockwise on a screen whose y runs down, hence the minus before `along * sin`. With the hand
 * at (20, 30) and a quarter turn, [10, 2] lands on (22, 20): ten up along the tool, and two to the
 * right, where "down" has turned to.
 */
export function drawTool(figure: Figure, name: ToolName, hand: Spot, angle: number, depth: number) {
  // The annotation widens the row to `Tool`. Without it the type would be a union of the literal
  // rows, some of which have no `shaft` or no `head` to take out.
  const { shaft, head }: Tool = TOOLS[name],
    cos = Math.cos(angle),
    sin = Math.sin(angle),
    at = ([along, across]: Along) =>
      [hand.x + along * cos + across * sin, hand.y - along * sin + across * cos] as const
  // Shaft and head share one part, so the whole tool lies at a single depth against the rest of
  // the figure.
  const part = figure.part(depth, { shadow: 'line' })
  // Both ends get the same half thickness, so a shaft never tapers: 0.9 makes a stick 1.8 thick.
  // It lies on the axis, with `across` at 0.
  if (shaft) {
    const [from, to, half, material] = shaft
    part.limb(
      [
        [...at([from, 0]), half],
        [...at([to, 0]), half],
      ],
      material,
    )
  }
  // The last argument rises with the place in the list, 9, 10 and 11 for the broom's three pieces.
  // The order of `head` therefore matters: a highlight such as the axe's edge has to come after
  // the blade it lies on.
  head?.forEach(([material, tone, corners], i) => {
    part.patch(corners.map(at), material, tone, 9 + i)
  })
}
