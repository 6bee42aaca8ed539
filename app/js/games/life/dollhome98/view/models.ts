/*
 * Builds the triangles of one kind of object from its id and the state it is in. buildKind looks
 * up the kind's shape and colours, then hands over either to a model in own or, when own has no
 * such shape, to the kit's buildFurniture. The vehicles share car, which lays down wheels, body,
 * glass and lamps and then runs a callback for what sets one of them apart. A shape of two names
 * joined by a plus is built in two pieces, the second shrunk if need be and lifted onto the first.
 * Here x and y run along the ground and z goes up.
 */
import type { State, Thing } from '../../kit/blocks.ts';
import { buildFurniture } from '../../kit/furniture.ts';
import { type Colour, col, Geo, mulCol, type Point } from '../../kit/geo.ts';
import type { Atlas } from '../../kit/surfaces.ts';
import { KINDS } from '../tables/objects.ts';

/**
 * A model adds to g and returns nothing. It may leave out trailing arguments it has no use for;
 * door is the one that reads the last, as open or closed.
 */
type Model = (g: Geo, a: Colour, b: Colour, on: boolean) => void;

const GLASS: Colour = [0.36, 0.47, 0.55];
const TYRE: Colour = [0.12, 0.12, 0.13];

/** Cars lie along x, their front at +x. */
function car(
  g: Geo,
  a: Colour,
  b: Colour,
  length: number,
  roof: [from: number, to: number],
  high: number,
  extra?: (g: Geo) => void,
): void {
  const half = length / 2;
  const wide = 0.72;
  // Wheels stand at 62 percent of the half length, so a car 3 long has them at x = -0.93 and 0.93.
  // Centre height and radius are both 0.31, which puts the lowest point of the tyre at z = 0.
  for (const x of [-half * 0.62, half * 0.62])
    for (const y of [-wide, wide]) {
      for (let side = 0; side < 10; side++) {
        const [t0, t1] = [(side * Math.PI) / 5, ((side + 1) * Math.PI) / 5];
        const at = (t: number, w: number): Point => [x + 0.31 * Math.cos(t), y + w, 0.31 + 0.31 * Math.sin(t)];
        g.quad(at(t0, -0.1), at(t1, -0.1), at(t1, 0.1), at(t0, 0.1), TYRE);
        for (const w of [-0.1, 0.1]) {
          g.tri([x, y + w, 0.31], at(t0, w), at(t1, w), TYRE, { n: [0, Math.sign(w), 0] });
          // The hub is pushed out to 1.05 of the tyre's half width, 0.005 in front of its side, so
          // that the two discs do not lie in one plane and flicker.
          g.tri(
            [x, y + w * 1.05, 0.31],
            [x + 0.16 * Math.cos(t0), y + w * 1.05, 0.31 + 0.16 * Math.sin(t0)],
            [x + 0.16 * Math.cos(t1), y + w * 1.05, 0.31 + 0.16 * Math.sin(t1)],
            [0.78, 0.78, 0.8],
            { n: [0, Math.sign(w), 0] },
          );
        }
      }
    }
  g.block(-half, half, -wide, wide, 0.26, 0.74, a);
  // The top of this lid, 0.82, is also the foot of the windows (low below). Changing one without
  // the other opens a gap or sinks the glass.
  g.block(-half + 0.08, half - 0.12, -wide + 0.04, wide - 0.04, 0.74, 0.82, mulCol(a, 1.08));
  const [r0, r1] = roof;
  // How much further out the foot of the front and rear glass lies than the roof edge. With a roof
  // from -0.72 to 0.34 the glass starts at -1 and 0.62.
  const slope = 0.28;
  const low = 0.82;
  const corner = (x: number, y: number, z: number): Point => [x, y, z];
  const [w0, w1] = [wide - 0.06, wide - 0.14];
  // Windows lean inwards; the roof lies on them.
  g.quad(corner(r1 + slope, -w0, low), corner(r1 + slope, w0, low), corner(r1, w1, high), corner(r1, -w1, high), GLASS);
  g.quad(corner(r0 - slope, w0, low), corner(r0 - slope, -w0, low), corner(r0, -w1, high), corner(r0, w1, high), GLASS);
  for (const side of [-1, 1]) {
    g.quad(
      corner(r0 - slope, side * w0, low),
      corner(r1 + slope, side * w0, low),
      corner(r1, side * w1, high),
      corner(r0, side * w1, high),
      GLASS,
    );
    // A pillar in the body's colour, 0.08 wide, splits each side window at the middle of the roof.
    g.block(
      (r0 + r1) / 2 - 0.04,
      (r0 + r1) / 2 + 0.04,
      side * (w0 - 0.03) - 0.03,
      side * (w0 - 0.03) + 0.03,
      low,
      high,
      a,
    );
  }
  // The roof is 0.07 thick, so its top is at high + 0.07. Extras count on that: with high = 1.3
  // the taxi's sign and the police lamps start at 1.37.
  g.block(r0 - 0.02, r1 + 0.02, -w1 - 0.01, w1 + 0.01, high, high + 0.07, mulCol(a, 1.05));
  for (const y of [-wide + 0.18, wide - 0.18]) {
    g.block(half, half + 0.03, y - 0.12, y + 0.12, 0.48, 0.64, [1, 0.96, 0.8], { e: 0.5 });
    g.block(-half - 0.03, -half, y - 0.12, y + 0.12, 0.48, 0.62, [0.85, 0.16, 0.12], { e: 0.4 });
  }
  g.block(half, half + 0.05, -wide, wide, 0.28, 0.4, b);
  g.block(-half - 0.05, -half, -wide, wide, 0.28, 0.4, b);
  extra?.(g);
}

/**
 * Looked up by the shape's name, and before the kit is asked, so an entry here wins over a kit
 * shape of the same name.
 */
const own: Readonly<Record<string, Model>> = {
  car_sedan: (g, a, b) => car(g, a, b, 3, [-0.72, 0.34], 1.3),
  car_wagon: (g, a, b) =>
    car(g, a, b, 3.1, [-1.12, 0.36], 1.36, (one) => one.block(-0.9, 0.2, -0.4, 0.4, 1.46, 1.6, [0.5, 0.36, 0.22])),
  car_taxi: (g, a, b) =>
    car(g, a, b, 3, [-0.72, 0.34], 1.3, (one) => {
      one.block(-0.36, 0, -0.2, 0.2, 1.37, 1.52, [1, 0.98, 0.8], { e: 0.6 });
      // Twelve dark squares a side, 0.12 wide and 0.12 apart, from -1.44 to 1.32. They reach from
      // 0.73 to 0.74 sideways, just clear of the body's side at 0.72.
      for (let at = -6; at < 6; at++)
        for (const y of [-0.735, 0.735])
          one.block(at * 0.24, at * 0.24 + 0.12, y - 0.005, y + 0.005, 0.56, 0.68, [0.1, 0.1, 0.1]);
    }),
  car_police: (g, a, b) =>
    car(g, a, b, 3, [-0.72, 0.34], 1.3, (one) => {
      one.block(-0.3, -0.06, -0.5, -0.04, 1.37, 1.5, [0.95, 0.15, 0.1], { e: 0.7 });
      one.block(-0.3, -0.06, 0.04, 0.5, 1.37, 1.5, [0.15, 0.3, 0.95], { e: 0.7 });
      one.block(-1.5, 1.5, -0.735, 0.735, 0.5, 0.62, b);
    }),
  car_fire: (g, a, b) =>
    car(g, a, b, 4.4, [1, 1.62], 1.75, (one) => {
      one.block(-2.15, 0.7, -0.7, 0.7, 0.8, 1.55, a);
      one.block(-2, 1.2, -0.22, -0.16, 1.78, 1.84, b);
      one.block(-2, 1.2, 0.16, 0.22, 1.78, 1.84, b);
      // Ten rungs, from -1.9 to 1.16, lying between the two rails above.
      for (let rung = -1.9; rung < 1.2; rung += 0.34) one.block(rung, rung + 0.06, -0.2, 0.2, 1.78, 1.83, b);
      one.block(1.2, 1.4, -0.5, 0.5, 1.82, 1.95, [0.2, 0.35, 0.95], { e: 0.7 });
    }),
  // The box is wider than the glass and runs forward to x = 0.62, so it hides the side windows
  // behind that point and leaves those of the cab.
  car_van: (g, a, b) =>
    car(g, a, b, 3.5, [-1.45, 0.75], 1.85, (one) => one.block(-1.6, 0.62, -0.72, 0.72, 0.7, 1.8, a, { front: b })),
  car_bus: (g, a, b) =>
    car(g, a, b, 6.6, [-2.95, 2.85], 2.25, (one) => {
      one.block(-3.28, 3.28, -0.73, 0.73, 0.7, 1.1, a);
      one.block(-3.28, 3.28, -0.74, 0.74, 0.92, 1, [0.2, 0.2, 0.22]);
      // Seven posts a side, from -2.6 to 2.8, cut the long side glass into single windows.
      for (let at = -2.6; at < 2.9; at += 0.9)
        for (const y of [-0.7, 0.7]) one.block(at, at + 0.14, y - 0.03, y + 0.03, 1.1, 2.1, a);
    }),
  pond: (g, a, b) => {
    g.disk(0, 0, 0.05, 1.4, 1.25, 22, a, { e: 0.12 });
    // The lighter inner water lies 0.005 above the outer disk and the leaves 0.015 above that, so
    // the layers cover one another in a fixed order.
    g.disk(0.3, 0.2, 0.055, 0.7, 0.5, 16, mulCol(a, 1.2), { e: 0.12 });
    for (let at = 0; at < 18; at++) {
      const t = (at * Math.PI) / 9;
      // The remainder runs 0, 1, 2, so sizes go 0.15, 0.2, 0.25 and round again. With the shade
      // repeating every four stones the rim looks irregular, yet comes out the same on every
      // build.
      const size = 0.15 + 0.05 * ((at * 7) % 3);
      g.sphere(
        1.36 * Math.cos(t),
        1.2 * Math.sin(t),
        0.05,
        size,
        size,
        size * 0.7,
        6,
        4,
        mulCol(b, 0.85 + 0.1 * (at % 4)),
        { cell: 'rock' },
      );
    }
    for (const [x, y] of [
      [-0.5, -0.4],
      [-0.2, -0.7],
      [0.6, 0.5],
    ] as const)
      g.disk(x, y, 0.07, 0.16, 0.14, 8, [0.3, 0.55, 0.26]);
    // The flower shares its x and y with the first leaf; move them together.
    g.sphere(-0.5, -0.4, 0.12, 0.06, 0.06, 0.05, 6, 4, [0.95, 0.7, 0.78]);
  },
  // Open, the leaf stands along y from its end near x = -0.45, as if turned on a hinge there;
  // closed, it fills the opening along x. The two knobs are added to the closed leaf only.
  door: (g, a, b, isOpen) => {
    if (isOpen) g.block(-0.47, -0.41, 0, 0.88, 0.02, 2.06, a, { cell: 'wood' });
    else g.block(-0.45, 0.45, -0.03, 0.03, 0.02, 2.06, a, { cell: 'wood' });
    if (!isOpen) for (const y of [-0.05, 0.05]) g.sphere(0.34, y, 1, 0.04, 0.04, 0.04, 6, 4, b);
  },
};

export interface Variant {
  on?: boolean;
  burnt?: boolean;
  /**
   * Left out for anything that is not planted. A garden bed without it is drawn as bare soil.
   */
  plant?: { id: string; grow: number; weeds: boolean; dead: boolean };
}

/**
 * Plant ids whose name in the kit differs; an id not listed here is passed on as it is.
 */
const crops: Readonly<Record<string, string>> = { moneyplant: 'money', lifeplant: 'apple' };

/** A kind's triangles around the middle of its foot. */
export function buildKind(atlas: Atlas | undefined, id: string, { on = false, burnt = false, plant }: Variant): Geo {
  const g = new Geo(atlas);
  // The id must be in KINDS: an unknown one fails on the next line, when its shape is read.
  const kind = KINDS[id]!;
  // A shape ending in "+phone" gives the furniture before the plus and top = "phone"; without a
  // plus, top is undefined and the second piece is skipped.
  const [shape = '', top] = kind.shape.split('+');
  const colours = burnt ? ['#2e2824', '#3a322c'] : kind.cols;
  const model = own[shape];
  if (model) {
    // A kind with a single colour uses it for both parts. Returning here means that plant and top
    // have no effect on these models.
    model(g, col(colours[0]!), col(colours[1] ?? colours[0]!), on);
    return g;
  }
  // One flag has to serve for whatever a piece of furniture looks at, so on switches cooking,
  // water and music together.
  const st: State = { on, cooking: on, water: on, play: on ? 'pop' : undefined, channel: 1 };
  if (plant)
    Object.assign(st, {
      p: crops[plant.id] ?? plant.id,
      growth: plant.grow,
      weeds: plant.weeds ? 60 : 0,
      dead: plant.dead,
      seed: 1,
    });
  if (shape === 'plant_garden' && !plant) {
    g.block(-0.46, 0.46, -0.46, 0.46, 0, 0.07, [0.5, 0.36, 0.24], { top: 'dirt_plot', topc: [1, 0.95, 0.9] });
    return g;
  }
  buildFurniture(g, { t: shape, id: 1, st } satisfies Thing, colours, { night: on });
  if (top) {
    // What stands on it: shapes of the kit stand on their own foot.
    const small = new Geo(atlas);
    buildFurniture(
      small,
      { t: top, id: 1, st },
      top === 'phone'
        ? ['#c03a30', '#e8e4d8']
        : top.startsWith('computer')
          ? ['#e0dccc', '#5a5a62']
          : ['#8a5a34', '#e8d8b0'],
    );
    // The height must be read before the push below, since afterwards it would include the small
    // piece.
    const high = g.maxZ;
    const k = top === 'chess' ? 0.36 : 1;
    // A matrix by columns: scale on the diagonal, the lift in the last column. A chess set shrinks
    // to 0.36 across and 0.2 in height, so a point 1 high on it ends at high + 0.2; other pieces
    // keep their size.
    g.push(small.data, [k, 0, 0, 0, 0, k, 0, 0, 0, 0, top === 'chess' ? 0.2 : 1, 0, 0, 0, high, 1]);
  }
  return g;
}
