/*
 * Holds, for each body style, the outlines that differ between cars, as plain points in the pixel
 * spaces of two pictures. `roof` and `glass` belong to the view from behind and are half shapes,
 * measured from its middle line; the rest belongs to the side view and is in its own pixels. The
 * drawing code joins the points in the order given, so that order matters as much as the numbers.
 * An empty `roof` or empty `panes` makes the drawing code paint an open car.
 */
import type { Body } from '../rules/rivals.ts';

type Points = readonly (readonly [number, number])[];

/** Between haunch and bonnet everybody is different: from behind, and from the side. */
interface Outline {
  /** Half a roof and half a rear window, from the middle outwards and downwards; the rod has none. */
  roof: Points;
  /**
   * A body with a roof needs at least one point here: the cage and the helmet take their heights
   * from the first and the last.
   */
  glass: Points;
  /** From the haunch over the roof to the foot of the windscreen. */
  side: Points;
  /**
   * Closed polygons, one for each side window; an empty list brings out the bare cage and the tank
   * instead.
   */
  panes: readonly Points[];
  /**
   * The x of each upright door seam; their height is the same for all bodies.
   */
  doors: readonly number[];
  /** The driver's helmet. */
  head: readonly [number, number];
}

export const outlines: Readonly<Record<Body, Outline>> = {
  coupe: {
    roof: [
      [56, 27],
      [68, 34],
      [104, 104],
    ],
    glass: [
      [59, 43],
      [86, 98],
    ],
    side: [
      [106, 62],
      [142, 31],
      [176, 24],
      [216, 24],
      [236, 32],
      [262, 62],
    ],
    panes: [
      [
        [122, 60],
        [150, 34],
        [188, 31],
        [188, 61],
      ],
      [
        [195, 31],
        [214, 32],
        [244, 62],
        [195, 61],
      ],
    ],
    doors: [186, 260],
    head: [196, 38],
  },
  sedan: {
    roof: [
      [70, 20],
      [82, 28],
      [98, 104],
    ],
    glass: [
      [72, 36],
      [84, 92],
    ],
    side: [
      [84, 62],
      [98, 26],
      [120, 18],
      [218, 18],
      [234, 26],
      [258, 62],
    ],
    panes: [
      [
        [96, 60],
        [108, 28],
        [158, 26],
        [158, 61],
      ],
      [
        [165, 26],
        [214, 26],
        [242, 62],
        [165, 61],
      ],
    ],
    doors: [104, 162, 252],
    head: [196, 34],
  },
  wagon: {
    roof: [
      [80, 16],
      [92, 24],
      [108, 106],
    ],
    glass: [
      [80, 32],
      [94, 96],
    ],
    side: [
      [33, 62],
      [42, 20],
      [58, 14],
      [214, 16],
      [232, 26],
      [258, 62],
    ],
    panes: [
      [
        [44, 58],
        [52, 25],
        [98, 24],
        [98, 60],
      ],
      [
        [104, 24],
        [156, 24],
        [156, 61],
        [104, 60],
      ],
      [
        [163, 24],
        [212, 25],
        [242, 62],
        [163, 61],
      ],
    ],
    doors: [101, 160, 252],
    head: [196, 33],
  },
  pickup: {
    roof: [
      [66, 22],
      [76, 30],
      [86, 100],
    ],
    glass: [
      [56, 42],
      [62, 78],
    ],
    side: [
      [31, 58],
      [154, 58],
      [158, 26],
      [170, 18],
      [216, 18],
      [232, 28],
      [258, 62],
    ],
    panes: [
      [
        [170, 60],
        [173, 28],
        [213, 27],
        [241, 62],
      ],
    ],
    doors: [166, 252],
    head: [194, 34],
  },
  rod: {
    roof: [],
    glass: [],
    side: [
      [96, 66],
      [150, 74],
      [168, 76],
      [240, 74],
      [262, 66],
    ],
    panes: [],
    doors: [],
    head: [186, 46],
  },
};
