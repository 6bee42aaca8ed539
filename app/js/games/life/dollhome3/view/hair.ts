/*
 * Builds the hair of one head out of simple solids, in the head's own coordinates with the face
 * towards +y and the crown towards +z. buildHair looks up the style by name and hands it the shape
 * collector and the hair colour. Most styles lay a cap over the skull first and then add what
 * stands out or hangs down from it, through fall, curls, tail, plait or shapes of their own. The
 * order within a style matters little, as everything is only added to the same Geo.
 */
import { type Colour, col, type Geo, mulCol, norm, type Point } from '../../kit/geo.ts';
import type { Sim } from '../rules/sim.ts';

/**
 * Centre and radii of the ellipsoid on which the hair lies. At thickness 1 its crown is at z 0.27
 * (0.13 + 0.14) and its foremost point at y 0.121. Several styles repeat these numbers as
 * literals, so a change here has to be carried over to them.
 */
const middle: Point = [0, -0.006, 0.13];
const size: Point = [0.1125, 0.127, 0.14];
const around = 18;

/** A cap of hair that reaches down to `front` over the brow, to `side` over the ears and to `back` in the neck, in radians from the crown. */
function cap(g: Geo, colour: Colour, front: number, side: number, back: number, thick = 1, cell = 'fabric'): void {
  const rings = 6;
  // The angle from the crown at which the hair ends in a given direction. It equals side over the
  // ears and back behind, but 1.16 times front over the brow: for the short style that is 1.45,
  // 1.95 and about 1. The power of 1.3 keeps the line low near the temples and lifts it towards
  // the middle of the brow.
  const low = (angle: number) => {
    const s = Math.sin(angle); // 1 before the face, −1 behind.
    return s > 0 ? side + (front * 1.16 - side) * s ** 1.3 : side + (back - side) * -s;
  };
  const at = (angle: number, lat: number): Point => [
    middle[0] + size[0] * thick * Math.sin(lat) * Math.cos(angle),
    middle[1] + size[1] * thick * Math.sin(lat) * Math.sin(angle),
    middle[2] + size[2] * thick * Math.cos(lat),
  ];
  // Normals come from a sphere and not from the face of the quad. Neighbouring quads have the same
  // normal at a shared corner, so the cap looks round in spite of its few pieces.
  const out = (angle: number, lat: number): Point =>
    norm([Math.sin(lat) * Math.cos(angle), Math.sin(lat) * Math.sin(angle), Math.cos(lat)]);
  for (let part = 0; part < around; part++) {
    const [t0, t1] = [(2 * Math.PI * part) / around, (2 * Math.PI * (part + 1)) / around];
    for (let ring = 0; ring < rings; ring++) {
      // The span from crown to hairline is divided evenly in each direction, so the rings bend
      // along with the hairline. At index 0 the angle is 0 and the two upper corners fall together
      // at the crown.
      const lat = (angle: number, index: number) => (low(angle) * index) / rings;
      const corners: [number, number][] = [
        [t0, lat(t0, ring + 1)],
        [t1, lat(t1, ring + 1)],
        [t1, lat(t1, ring)],
        [t0, lat(t0, ring)],
      ];
      const [a, b, c, d] = corners.map(([angle, l]) => at(angle, l)) as [Point, Point, Point, Point];
      // Every third strip is a little darker, which suggests strands.
      g.quad(a, b, c, d, part % 3 ? colour : mulCol(colour, 0.94), {
        ns: corners.map(([angle, l]) => out(angle, l)),
        cell,
      });
    }
  }
}

/** What falls from the head: a curtain of hair behind and beside it, down to z. */
function fall(g: Geo, colour: Colour, z: number, width = 0.112, wave = 0, flip = 0): void {
  const steps = 5;
  const top = 0.16;
  // One ring of the curtain, at index 0 by the head and at index 5 down at z. Without wave or flip
  // the width shrinks to 0.9 at the tips. A flip of 1 makes it 1.25 there but adds less than 0.01
  // at share 0.4, because the fourth power leaves the upper part nearly straight.
  const ring = (index: number): [number, number, number, number, number] => {
    const share = index / steps;
    const spread = 1 + wave * Math.sin(share * 7) * 0.12 + flip * share ** 4 * 0.35 - share * 0.1;
    return [top + (z - top) * share, width * spread, 0.062 * spread + 0.02, 0, -0.05 - 0.012 * share];
  };
  // The rings are handed over from the lowest to the highest, as in the lofts written out below.
  // The arc runs from 0.9 to 2.1 times pi, round the back and slightly past both ears, and leaves
  // the face open.
  g.loft(
    Array.from({ length: steps + 1 }, (_, at) => ring(steps - at)),
    12,
    colour,
    { cell: 'fabric', a0: Math.PI * 0.9, a1: Math.PI * 2.1 },
  );
}

/**
 * Balls of hair spread over the skull. count is how many places are tried, not how many balls
 * appear, since those before the face or below lowest are dropped.
 */
const curls = (g: Geo, colour: Colour, radius: number, lowest: number, count = 34): void => {
  for (let at = 0; at < count; at++) {
    // Even steps in the cosine give each ball about the same area of scalp, and steps of 2.4
    // radians, close to the golden angle, keep them from lining up in rows. The factor 1.25
    // carries the spiral a little below the widest part of the head.
    const lat = Math.acos(1 - (1.25 * at) / count);
    const angle = at * 2.4;
    const isFace = Math.sin(angle) > 0.35 && lat > 0.85;
    if (isFace || middle[2] + size[2] * Math.cos(lat) < lowest) continue;
    g.sphere(
      size[0] * 1.02 * Math.sin(lat) * Math.cos(angle),
      middle[1] + size[1] * 1.02 * Math.sin(lat) * Math.sin(angle),
      middle[2] + size[2] * 1.04 * Math.cos(lat),
      radius,
      radius,
      radius,
      7,
      4,
      mulCol(colour, 0.88 + 0.06 * (at % 4)),
    );
  }
};

const tail = (g: Geo, colour: Colour, from: Point, to: Point, r: number): void => {
  // The bend lies 0.035 behind whichever end is farther back and 0.02 above halfway, so the tail
  // swings out before it drops. For the tail style it comes to y -0.185, z 0.045. The ball placed
  // there hides the joint between the two rods.
  const mid: Point = [(from[0] + to[0]) / 2, Math.min(from[1], to[1]) - 0.035, (from[2] + to[2]) / 2 + 0.02];
  g.rod(from, mid, r * 0.7, r, colour, 8);
  g.rod(mid, to, r, r * 0.25, colour, 8);
  g.sphere(mid[0], mid[1], mid[2], r, r, r, 8, 5, colour);
};

/**
 * Seven balls from one end to the other, both ends included. They step 0.006 to either side in
 * turn and alternate in shade, which reads as a weave; only the width in x tapers, from 1.1 to
 * 0.75 of r.
 */
const plait = (g: Geo, colour: Colour, from: Point, to: Point, r: number): void => {
  for (let knot = 0; knot < 7; knot++) {
    const share = knot / 6;
    g.sphere(
      from[0] + (to[0] - from[0]) * share + (knot % 2 ? 0.006 : -0.006),
      from[1] + (to[1] - from[1]) * share,
      from[2] + (to[2] - from[2]) * share,
      r * (1.1 - share * 0.35),
      r,
      r * 1.15,
      7,
      5,
      mulCol(colour, knot % 2 ? 0.92 : 1.04),
    );
  }
};

type Style = (g: Geo, c: Colour) => void;

/**
 * The three numbers after the colour in a cap are brow, ears and neck in radians, so a larger one
 * means longer hair there. The fourth is the thickness: 0.985 lies close, 1.06 stands off.
 */
const styles: Readonly<Record<string, Style>> = {
  short: (g, c) => cap(g, c, 0.86, 1.45, 1.95, 1.02),
  crew: (g, c) => cap(g, c, 0.82, 1.2, 1.7, 0.985, 'wicker'),
  side: (g, c) => {
    cap(g, c, 0.84, 1.4, 1.9, 1.02);
    g.loft(
      [
        [0.2, 0.09, 0.05, -0.02, 0.07],
        [0.232, 0.1, 0.06, -0.02, 0.055],
        [0.262, 0.05, 0.03, -0.01, 0.03],
      ],
      10,
      c,
    );
  },
  slick: (g, c) => cap(g, mulCol(c, 0.85), 0.76, 1.35, 2, 1.0, 'metal'),
  curly_short: (g, c) => {
    cap(g, c, 0.84, 1.35, 1.85, 0.99);
    curls(g, c, 0.03, 0.09);
  },
  // The ball is set back and reaches forward to y 0.073 only, so the hairline over the brow is
  // drawn by the cap.
  afro: (g, c) => {
    g.sphere(0, -0.062, 0.185, 0.16, 0.135, 0.145, 14, 9, c, { cell: 'foliage' });
    cap(g, c, 0.84, 1.5, 2, 1.01);
  },
  // This has to stay as an entry of its own, because a name not found here gets short hair.
  bald: () => {},
  // An open band round the back and sides that leaves the top of the head free.
  crown: (g, c) =>
    g.loft(
      [
        [0.06, 0.1, 0.1, 0, -0.024],
        [0.12, 0.11, 0.11, 0, -0.022],
        [0.165, 0.105, 0.112, 0, -0.02],
      ],
      14,
      c,
      { a0: Math.PI * 0.93, a1: Math.PI * 2.07 },
    ),
  comb_over: (g, c) => {
    // The lookup happens when the style is drawn, by which time the table is complete. The strands
    // then cross the bare top from one side to the other, each in two rods that meet above the
    // head.
    styles.crown!(g, c);
    for (let strand = 0; strand < 5; strand++) {
      const y = -0.06 + strand * 0.03;
      g.rod([0.092, y, 0.19], [0.03, y + 0.008, 0.262], 0.0045, 0.0045, c, 4);
      g.rod([0.03, y + 0.008, 0.262], [-0.075, y, 0.215], 0.0045, 0.003, c, 4);
    }
  },
  quiff: (g, c) => {
    cap(g, c, 0.8, 1.35, 1.95, 1.01);
    g.loft(
      [
        [0.2, 0.075, 0.045, 0, 0.075],
        [0.25, 0.085, 0.06, 0, 0.075],
        [0.3, 0.05, 0.04, 0, 0.05],
      ],
      10,
      c,
    );
  },
  mullet: (g, c) => {
    cap(g, c, 0.84, 1.35, 2.1, 1.02);
    fall(g, c, -0.06, 0.085);
  },
  long_m: (g, c) => {
    cap(g, c, 0.76, 1.75, 2.2, 1.03);
    fall(g, c, -0.03, 0.115);
  },
  tail_m: (g, c) => {
    cap(g, c, 0.76, 1.3, 1.9, 1.0);
    tail(g, c, [0, -0.12, 0.13], [0, -0.14, -0.03], 0.026);
  },
  // No cap here, so the sides stay bare. lat runs from -0.85 over the brow, through the crown, to
  // 1.39 at the back; each spike starts at the scalp and points away from it.
  mohawk: (g, c) => {
    for (let spike = 0; spike < 9; spike++) {
      const lat = -0.85 + spike * 0.28;
      g.rod(
        [0, middle[1] - 0.115 * Math.sin(lat), 0.13 + 0.13 * Math.cos(lat)],
        [0, middle[1] - 0.2 * Math.sin(lat), 0.13 + 0.225 * Math.cos(lat)],
        0.022,
        0.005,
        c,
        6,
      );
    }
  },
  bowl: (g, c) => cap(g, c, 1.1, 1.55, 1.75, 1.06),
  spikes: (g, c) => {
    cap(g, c, 0.82, 1.35, 1.85, 1);
    // Four distances from the crown take turns while the angle moves on by 2.4, so the spikes
    // spread without forming spokes.
    for (let spike = 0; spike < 15; spike++) {
      const [lat, angle] = [0.25 + 0.16 * (spike % 4), spike * 2.4];
      const out: Point = [Math.sin(lat) * Math.cos(angle), Math.sin(lat) * Math.sin(angle), Math.cos(lat)];
      g.rod(
        [out[0] * 0.1, middle[1] + out[1] * 0.11, 0.13 + out[2] * 0.125],
        [out[0] * 0.14, middle[1] + out[1] * 0.15, 0.13 + out[2] * 0.185],
        0.02,
        0.003,
        c,
        5,
      );
    }
  },
  wave_m: (g, c) => {
    cap(g, c, 0.84, 1.45, 2, 1.03);
    for (const [x, z] of [
      [-0.06, 0.235],
      [-0.02, 0.256],
      [0.025, 0.26],
      [0.065, 0.24],
    ] as const)
      g.sphere(x, 0.06, z, 0.034, 0.045, 0.024, 8, 5, c);
  },
  // The hat has fixed colours; only the cap below it follows the colour of the hair.
  beret_hair: (g, c) => {
    cap(g, c, 0.9, 1.5, 2.05, 1.02);
    g.sphere(0.024, -0.012, 0.236, 0.14, 0.14, 0.045, 14, 6, [0.55, 0.16, 0.18]);
    g.sphere(0.03, -0.012, 0.284, 0.01, 0.01, 0.012, 5, 4, [0.4, 0.1, 0.12]);
  },
  // A brow of 0.6 draws the hairline far back, and the triangle brings a single point forward
  // again in the middle.
  widow: (g, c) => {
    cap(g, c, 0.6, 1.35, 1.95, 1.0);
    g.tri([-0.03, 0.085, 0.225], [0.03, 0.085, 0.225], [0, 0.108, 0.19], c, { n: [0, 0.9, 0.4] });
  },
  shaggy: (g, c) => {
    cap(g, c, 0.95, 1.6, 2.05, 1.04);
    for (let tuft = 0; tuft < 12; tuft++) {
      // Twelve steps of 0.524, about pi / 6, make one full turn. Tufts at the front end higher so
      // that they do not hang over the face.
      const angle = tuft * 0.524;
      const isFront = Math.sin(angle) > 0.5;
      g.rod(
        [0.1 * Math.cos(angle), 0.108 * Math.sin(angle), 0.2],
        [0.125 * Math.cos(angle), 0.13 * Math.sin(angle), isFront ? 0.172 : 0.12],
        0.026,
        0.006,
        mulCol(c, 0.9 + 0.06 * (tuft % 3)),
        5,
      );
    }
  },
  bob: (g, c) => {
    cap(g, c, 0.78, 1.8, 2.05, 1.05);
    fall(g, c, 0.01, 0.12);
  },
  bob_bangs: (g, c) => {
    cap(g, c, 1.12, 1.8, 2.05, 1.05);
    fall(g, c, 0, 0.122);
  },
  long: (g, c) => {
    cap(g, c, 0.76, 1.75, 2.2, 1.03);
    fall(g, c, -0.18, 0.118);
  },
  long_wavy: (g, c) => {
    cap(g, c, 0.78, 1.75, 2.2, 1.05);
    fall(g, c, -0.2, 0.126, 1);
  },
  long_curly: (g, c) => {
    cap(g, c, 0.8, 1.6, 2.1, 1.03);
    curls(g, c, 0.032, 0.07, 30);
    // Three rows of eight locks, at z 0.06, -0.015 and -0.09. The angles run from just before pi
    // to just past 2 pi, which is round the back from ear to ear.
    for (let curl = 0; curl < 24; curl++) {
      const angle = Math.PI * (0.98 + (curl % 8) * 0.149);
      const z = 0.06 - Math.floor(curl / 8) * 0.075;
      g.sphere(
        0.125 * Math.cos(angle),
        -0.03 + 0.09 * Math.sin(angle),
        z,
        0.038,
        0.038,
        0.044,
        7,
        5,
        mulCol(c, 0.88 + 0.05 * (curl % 4)),
      );
    }
  },
  tail: (g, c) => {
    cap(g, c, 0.78, 1.35, 1.9, 1.01);
    tail(g, c, [0, -0.12, 0.15], [0, -0.15, -0.1], 0.034);
  },
  tail_high: (g, c) => {
    cap(g, c, 0.78, 1.35, 1.9, 1.01);
    tail(g, c, [0, -0.08, 0.245], [0, -0.2, 0.02], 0.036);
    g.sphere(0, -0.085, 0.25, 0.028, 0.028, 0.022, 8, 5, [0.85, 0.3, 0.35]);
  },
  tails: (g, c) => {
    cap(g, c, 0.92, 1.4, 1.9, 1.01);
    for (const side of [-1, 1]) {
      tail(g, c, [side * 0.098, -0.02, 0.17], [side * 0.16, -0.03, 0.02], 0.028);
      g.sphere(side * 0.104, -0.02, 0.172, 0.017, 0.017, 0.017, 7, 5, [0.9, 0.35, 0.4]);
    }
  },
  braid: (g, c) => {
    cap(g, c, 0.78, 1.4, 1.95, 1.01);
    plait(g, c, [0, -0.125, 0.1], [0.02, -0.13, -0.2], 0.028);
  },
  braids: (g, c) => {
    cap(g, c, 0.86, 1.45, 1.95, 1.01);
    for (const side of [-1, 1]) plait(g, c, [side * 0.1, -0.03, 0.08], [side * 0.105, 0.035, -0.14], 0.022);
  },
  crown_braid: (g, c) => {
    cap(g, c, 0.8, 1.4, 1.95, 1.01);
    for (let knot = 0; knot < 20; knot++) {
      // Twenty knots of 18 degrees each close the ring. It tilts with the sine, from z 0.224 over
      // the brow to 0.2 behind.
      const angle = (knot * Math.PI) / 10;
      g.sphere(
        0.1 * Math.cos(angle),
        -0.012 + 0.11 * Math.sin(angle),
        0.212 + 0.012 * Math.sin(angle),
        0.022,
        0.022,
        0.02,
        6,
        4,
        mulCol(c, knot % 2 ? 0.92 : 1.06),
      );
    }
  },
  bun: (g, c) => {
    cap(g, c, 0.76, 1.4, 1.95, 1.01);
    g.sphere(0, -0.14, 0.15, 0.052, 0.042, 0.05, 10, 6, c, { cell: 'fabric' });
  },
  bun_high: (g, c) => {
    cap(g, c, 0.78, 1.4, 1.95, 1.01);
    g.sphere(0, -0.025, 0.295, 0.052, 0.05, 0.045, 10, 6, c, { cell: 'fabric' });
  },
  beehive: (g, c) => {
    cap(g, c, 0.84, 1.65, 2.05, 1.04);
    g.loft(
      [
        [0.19, 0.112, 0.12, 0, -0.02],
        [0.27, 0.11, 0.115, 0, -0.026],
        [0.36, 0.085, 0.09, 0, -0.03],
        [0.41, 0.03, 0.035, 0, -0.03],
      ],
      14,
      c,
      { cell: 'wicker' },
    );
  },
  pixie: (g, c) => {
    cap(g, c, 1, 1.45, 1.95, 1.02);
    g.rod([-0.05, 0.1, 0.215], [0.06, 0.105, 0.18], 0.022, 0.006, c, 6);
  },
  perm: (g, c) => {
    cap(g, c, 0.86, 1.6, 2, 1.02);
    curls(g, c, 0.036, 0.05, 40);
  },
  curlers: (g, c) => {
    cap(g, c, 0.84, 1.45, 1.95, 1.0);
    for (let row = 0; row < 4; row++)
      for (const x of [-0.06, 0, 0.06]) {
        const lat = -0.65 + row * 0.45;
        g.rod(
          [x - 0.024, -0.006 - 0.12 * Math.sin(lat), 0.135 + 0.135 * Math.cos(lat)],
          [x + 0.024, -0.006 - 0.12 * Math.sin(lat), 0.135 + 0.135 * Math.cos(lat)],
          0.022,
          0.022,
          (row + x * 20) % 2 ? [0.95, 0.6, 0.7] : [0.6, 0.75, 0.95],
          8,
        );
      }
  },
  // The cloth is a second cap outside the hair. It starts at 0.9 radians over the brow while the
  // hair goes on to 1.1, so a fringe shows beneath it.
  scarf: (g, c) => {
    cap(g, c, 0.95, 1.4, 1.6, 1);
    cap(g, [0.75, 0.3, 0.3], 0.78, 1.75, 2.3, 1.06, 'floral');
    g.tri([-0.05, 0.07, 0.0], [0.05, 0.07, 0.0], [0, 0.085, -0.05], [0.75, 0.3, 0.3], { n: [0, 1, 0], cell: 'floral' });
  },
  flip: (g, c) => {
    cap(g, c, 0.86, 1.8, 2.05, 1.05);
    fall(g, c, -0.02, 0.118, 0, 1);
  },
  fluff: (g, c) => {
    cap(g, c, 0.6, 1.1, 1.5, 0.99);
    g.rod([0, 0, 0.262], [0.02, 0.03, 0.31], 0.014, 0.003, c, 5);
  },
};

/**
 * A style missing from the table falls back to short. The colour is worked out once here, and the
 * styles shade it from there.
 */
export function buildHair(g: Geo, sim: Sim): void {
  (styles[sim.look.hair] ?? styles.short!)(g, col(sim.look.hairColor));
}
