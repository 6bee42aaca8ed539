/*
 * Builds the solid shapes of the game once, when the module loads, as lists of flat coloured faces
 * measured in floor cells, with the floor at y = 0. Small builders for boxes, side panels and
 * eight-sided prisms return faces, which each model spreads into one array. The view skips faces
 * turned away from the eye and paints the rest in array order with no depth test, so whatever
 * covers something else must come later in its list.
 */
import type { furnitureKinds } from './engine.ts';

export type Colour = readonly [number, number, number];
export interface Point {
  x: number;
  y: number;
  z: number;
}
/**
 * Corners follow the rim in either sense, because the view judges by `normal` which way a face
 * looks. The normal need not have length 1, but its size does feed the shade.
 */
export interface Face {
  points: readonly Point[];
  normal: Point;
  colour: Colour;
  /** For what shines by itself; else the light of the room decides. */
  light?: number;
}

type Range = readonly [from: number, to: number];

/** Faces that are drawn in this order: what stands on something comes after it. */
function box([left, right]: Range, [bottom, top]: Range, [near, far]: Range, colour: Colour): Face[] {
  const side = (normal: Point, ...corners: (readonly [number, number, number])[]): Face => {
    return { points: corners.map(([x, y, z]) => ({ x, y, z })), normal, colour };
  };
  // A bottom is left out, as the eye stays above the floor. Keep the order: `envelope` drops the
  // first two faces, far and near, by position.
  return [
    side({ x: 0, y: 0, z: 1 }, [left, bottom, far], [right, bottom, far], [right, top, far], [left, top, far]),
    side({ x: 0, y: 0, z: -1 }, [left, bottom, near], [right, bottom, near], [right, top, near], [left, top, near]),
    side({ x: 1, y: 0, z: 0 }, [right, bottom, near], [right, bottom, far], [right, top, far], [right, top, near]),
    side({ x: -1, y: 0, z: 0 }, [left, bottom, near], [left, bottom, far], [left, top, far], [left, top, near]),
    side({ x: 0, y: 1, z: 0 }, [left, top, near], [right, top, near], [right, top, far], [left, top, far]),
  ];
}

const even = (half: number): Range => [-half, half];

/** A panel on the side of a box that faces the door, and its like on the other three sides. */
function onSides(half: number, [left, right]: Range, [bottom, top]: Range, colour: Colour, light?: number): Face[] {
  return [0, 1, 2, 3].map((quarter) => {
    // Rounding gives exact 0, 1 or -1. Quarters 0 to 3 face -z, -x, +z and +x, so the desk's
    // `slice(0, 1)` keeps its screen on the -z side alone.
    const sin = Math.round(Math.sin((quarter * Math.PI) / 2));
    const cos = Math.round(Math.cos((quarter * Math.PI) / 2));
    const turned = (x: number, y: number, z: number) => ({ x: x * cos + z * sin, y, z: z * cos - x * sin });
    // Just outside the given half: the cabinet's drawers, built with 0.38, lie at 0.385, and its
    // handles, built with 0.385, at 0.39.
    const out = -half - 0.005;
    const points = [
      turned(left, bottom, out),
      turned(right, bottom, out),
      turned(right, top, out),
      turned(left, top, out),
    ];
    return { points, normal: turned(0, 0, -1), colour, ...(light !== undefined && { light }) };
  });
}

/** An upright prism or cone of eight sides. */
function round(radius: number, topRadius: number, [bottom, top]: Range, colour: Colour, lid: Colour = colour): Face[] {
  // The lid has one corner for each side, and the view holds eight reusable points for a face, so
  // more sides need more points there.
  const sides = 8;
  const at = (index: number, r: number, y: number) => {
    const angle = (index * 2 * Math.PI) / sides;
    return { x: Math.sin(angle) * r, y, z: Math.cos(angle) * r };
  };
  const faces: Face[] = Array.from({ length: sides }, (_, index) => {
    const points = [
      at(index, radius, bottom),
      at(index + 1, radius, bottom),
      at(index + 1, topRadius, top),
      at(index, topRadius, top),
    ];
    // Points out from the middle of the side and tilts with the slope: the plant's top narrows by
    // 0.21 over a height of 0.3, so y is 0.7. A part that widens upwards gets a negative y and a
    // darker shade. `top` must differ from `bottom`.
    const normal = at(index + 0.5, 1, (radius - topRadius) / (top - bottom));
    return { points, normal, colour };
  });
  const cover = Array.from({ length: sides }, (_, index) => at(index, topRadius, top));
  return [...faces, { points: cover, normal: { x: 0, y: 1, z: 0 }, colour: lid }];
}

const wood: Colour = [172, 122, 72];
const beige: Colour = [214, 206, 184];
const steel: Colour = [142, 150, 162];
const leaf: Colour = [62, 138, 70];

/**
 * Keyed by the engine's kinds, so a new kind does not compile until it has faces here. The widest
 * piece, the desk top, reaches 0.48 from its middle and so stays within its cell.
 */
const furniture: Record<(typeof furnitureKinds)[number], Face[]> = {
  desk: [
    ...box(even(0.4), [0, 0.42], even(0.36), [138, 94, 54]),
    ...box(even(0.48), [0.42, 0.5], even(0.44), wood),
    ...box(even(0.12), [0.5, 0.56], even(0.1), [150, 144, 128]),
    ...box(even(0.25), [0.56, 0.94], even(0.22), beige),
    ...onSides(0.22, even(0.2), [0.62, 0.89], [40, 120, 150], 1.1).slice(0, 1),
  ],
  cabinet: [
    ...box(even(0.38), [0, 0.95], even(0.38), steel),
    ...[0.06, 0.36, 0.66].flatMap((y) => onSides(0.38, even(0.32), [y, y + 0.25], [118, 126, 138])),
    ...[0.16, 0.46, 0.76].flatMap((y) => onSides(0.385, even(0.1), [y, y + 0.06], [220, 224, 230])),
  ],
  plant: [
    ...round(0.2, 0.28, [0, 0.34], [178, 92, 58], [74, 54, 40]),
    ...round(0.14, 0.42, [0.34, 0.55], leaf),
    ...round(0.42, 0.28, [0.55, 0.78], leaf),
    ...round(0.26, 0.05, [0.78, 1.08], [84, 160, 82]),
  ],
  carton: [
    ...box(even(0.4), [0, 0.46], even(0.36), [188, 148, 96]),
    ...onSides(0.4, even(0.05), [0, 0.46], [224, 204, 160]),
    ...box([-0.3, 0.22], [0.46, 0.8], [-0.28, 0.24], [200, 160, 108]),
  ],
  cooler: [
    ...box(even(0.24), [0, 0.6], even(0.24), [230, 232, 236]),
    ...onSides(0.24, even(0.14), [0.3, 0.46], [120, 130, 142]),
    ...round(0.12, 0.22, [0.6, 0.7], [92, 160, 220]),
    ...round(0.22, 0.22, [0.7, 1.02], [110, 176, 232], [150, 204, 244]),
  ],
  copier: [
    ...box(even(0.44), [0, 0.55], even(0.38), [196, 196, 190]),
    ...onSides(0.44, even(0.3), [0.1, 0.2], [90, 96, 104]),
    ...box(even(0.46), [0.55, 0.68], even(0.4), [120, 128, 138]),
    ...box([-0.4, 0.1], [0.68, 0.73], [-0.3, 0.3], [226, 226, 222]),
    ...box([0.2, 0.38], [0.68, 0.7], [-0.25, 0.05], [80, 200, 120]),
  ],
};

const white: Colour = [246, 244, 234];
const red: Colour = [206, 56, 50];

/** Seen from both sides as it turns. */
function envelope(): Face[] {
  const half = 0.36;
  const flat = (z: number, back: boolean): Face[] => {
    const normal = { x: 0, y: 0, z: Math.sign(z) };
    const on = (colour: Colour, ...points: (readonly [number, number])[]): Face => {
      return { points: points.map(([x, y]) => ({ x, y, z })), normal, colour };
    };
    const paper = on(white, [-half, 0], [half, 0], [half, 0.5], [-half, 0.5]);
    if (back)
      return [
        paper,
        on([214, 208, 190], [-half, 0.5], [0, 0.16], [half, 0.5]),
        on(red, [-0.05, 0.12], [0.05, 0.12], [0.05, 0.22], [-0.05, 0.22]),
      ];
    return [
      paper,
      on(red, [-half, 0.34], [half, 0.34], [half, 0.5], [-half, 0.5]),
      on([90, 120, 180], [0.14, 0.2], [0.25, 0.2], [0.25, 0.32], [0.14, 0.32]),
      on([110, 110, 110], [-0.24, 0.1], [0.05, 0.1], [0.05, 0.13], [-0.24, 0.13]),
    ];
  };
  // `slice(2)` leaves the right, left and top edges of the thin box; the two printed sheets at
  // 0.03 and -0.03 stand in for its far and near faces.
  return [...flat(0.03, true), ...flat(-0.03, false), ...box(even(half), [0, 0.5], even(0.029), white).slice(2)];
}

const blue: Colour = [40, 96, 210];
const darkBlue: Colour = [24, 58, 140];

/**
 * `satisfies` checks every entry but keeps the exact keys. At turn 0 the way ahead is +z, hence
 * the plug's pins on that side.
 */
export const models = {
  ...furniture,
  letter: envelope(),
  coffee: [
    ...round(0.27, 0.27, [0, 0.03], [236, 232, 220]),
    ...box([0.14, 0.34], [0.12, 0.26], even(0.035), white),
    ...round(0.13, 0.2, [0.03, 0.34], white, [92, 56, 32]),
  ],
  link: box(even(0.23), [0, 0.34], even(0.23), blue),
  darkLink: box(even(0.26), [0, 0.38], even(0.26), darkBlue),
  cord: box(even(0.15), [0, 0.24], even(0.5), [30, 72, 170]),
  plug: [
    ...box(even(0.3), [0, 0.4], [-0.34, 0.24], [208, 208, 204]),
    ...box(even(0.2), [0.4, 0.46], [-0.14, 0.18], [230, 190, 60]),
    ...box([-0.17, -0.07], [0.14, 0.24], [0.24, 0.46], [240, 210, 110]),
    ...box([0.07, 0.17], [0.14, 0.24], [0.24, 0.46], [240, 210, 110]),
  ],
} satisfies Record<string, readonly Face[]>;
