/*
 * Builds the clothed trunk, the pelvis, the coat tails and what is worn over them. TORSO is worked
 * out once on loading from the trunk rows and the arm measures, and the rest leans on it: onTorso
 * turns an angle and a height into a place on that surface, and strap and pinned lay bands and
 * objects there. Chest pieces are placed in the chest's own space, pelvis and belt in that of the
 * hips, and a tail relative to the thigh it hangs on. Whoever pushes a frame on the builder pops
 * it again.
 */
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { ARMS, D, LIMBS, type Palette } from './cast-measures.ts';
import { catmull, profile } from './cast-surface.ts';
import type { CastId, Point, Side } from './types.ts';

type V4 = readonly [number, number, number, number];

/** Rows [y, half the width, half the depth, how far its middle lies in front], seen from the chest; the last two are its neck. */
const trunks: Readonly<Record<CastId, readonly Point[]>> = {
  zippet: [
    [-0.13, 0.108, 0.082, 0],
    [0, 0.106, 0.08, 0.004],
    [0.14, 0.122, 0.086, 0.004],
    [0.26, 0.138, 0.088, -0.004],
    [0.34, 0.11, 0.074, -0.01],
    [0.39, 0.062, 0.056, -0.01],
    [0.42, 0.046, 0.046, -0.004],
  ],
  korvash: [
    [-0.14, 0.182, 0.136, 0.004],
    [0, 0.188, 0.142, 0.012],
    [0.14, 0.212, 0.15, 0.014],
    [0.27, 0.225, 0.142, 0],
    [0.36, 0.18, 0.112, -0.012],
    [0.42, 0.106, 0.094, -0.01],
    [0.45, 0.084, 0.08, -0.005],
  ],
  torchel: [
    [-0.14, 0.205, 0.165, 0.01],
    [0, 0.2, 0.164, 0.018],
    [0.13, 0.19, 0.15, 0.014],
    [0.25, 0.19, 0.132, 0],
    [0.34, 0.16, 0.112, -0.01],
    [0.4, 0.112, 0.1, -0.005],
    [0.43, 0.094, 0.092, 0],
  ],
  grennik: [
    [-0.13, 0.14, 0.11, 0],
    [0, 0.148, 0.112, 0.006],
    [0.15, 0.188, 0.128, 0.01],
    [0.3, 0.215, 0.13, -0.002],
    [0.38, 0.172, 0.106, -0.012],
    [0.44, 0.094, 0.084, -0.01],
    [0.475, 0.07, 0.07, -0.005],
  ],
  hulmar: [
    [-0.17, 0.236, 0.17, 0.004],
    [-0.02, 0.25, 0.184, 0.02],
    [0.14, 0.282, 0.19, 0.016],
    [0.3, 0.306, 0.18, 0],
    [0.41, 0.262, 0.146, -0.014],
    [0.48, 0.16, 0.118, -0.012],
    [0.53, 0.11, 0.104, -0.004],
  ],
  tinkrel: [
    [-0.13, 0.168, 0.136, 0.006],
    [0, 0.17, 0.138, 0.014],
    [0.12, 0.174, 0.132, 0.012],
    [0.24, 0.178, 0.12, 0],
    [0.33, 0.148, 0.098, -0.01],
    [0.385, 0.09, 0.08, -0.01],
    [0.42, 0.07, 0.07, -0.004],
  ],
  salvik: [
    [-0.14, 0.136, 0.104, 0],
    [0, 0.128, 0.098, 0.004],
    [0.14, 0.148, 0.106, 0.004],
    [0.29, 0.17, 0.106, -0.006],
    [0.37, 0.136, 0.088, -0.012],
    [0.43, 0.076, 0.07, -0.01],
    [0.475, 0.056, 0.058, -0.004],
  ],
  farsel: [
    [-0.13, 0.112, 0.088, 0],
    [0, 0.112, 0.086, 0.002],
    [0.15, 0.134, 0.094, 0.002],
    [0.3, 0.156, 0.096, -0.008],
    [0.39, 0.124, 0.08, -0.014],
    [0.45, 0.068, 0.062, -0.012],
    [0.49, 0.05, 0.05, -0.004],
  ],
  slinque: [
    [-0.14, 0.13, 0.096, 0],
    [-0.02, 0.114, 0.086, 0.002],
    [0.13, 0.14, 0.096, 0.004],
    [0.28, 0.168, 0.1, -0.004],
    [0.36, 0.148, 0.086, -0.012],
    [0.42, 0.072, 0.066, -0.01],
    [0.46, 0.052, 0.052, -0.004],
  ],
  man: [
    [-0.13, 0.146, 0.126, 0.014],
    [-0.02, 0.158, 0.146, 0.034],
    [0.12, 0.162, 0.132, 0.024],
    [0.26, 0.166, 0.11, 0.002],
    [0.34, 0.138, 0.092, -0.01],
    [0.4, 0.082, 0.076, -0.01],
    [0.44, 0.06, 0.06, -0.004],
  ],
};

/** With shoulders that lead to the arms, wherever those begin. */
export const TORSO = Object.fromEntries(
  Object.entries(trunks).map(([name, rows]) => {
    // The first four rows are kept as they stand. The fifth lends its depth and its middle, while
    // its height and width give way to the shoulder; the two neck rows may be lifted. The picking
    // goes by position, so a trunk needs exactly seven rows.
    const { shX, shY = 0.34 } = D[name as CastId];
    const [armTop] = ARMS[name as CastId].upper as [number];
    const [, , , , [, , deep, back], [neckY, neckX, neckZ, neckC], top] = rows as [
      Point,
      Point,
      Point,
      Point,
      V4,
      V4,
      V4,
    ];
    const slope = shY + armTop * 0.52;
    // Heights have to keep rising, as catmull looks for the first row above a height. With shY
    // 0.34 and an arm top of 0.05 the slope lies at 0.366, so a neck row at 0.39 is lifted to
    // 0.396 and the top one to at least 0.418.
    const collar = Math.max(neckY, slope + 0.03);
    return [
      name,
      [
        ...rows.slice(0, 4),
        [shY + 0.012, shX * 1.02, deep * 0.98, back],
        [slope, shX * 0.62 + neckX * 0.38, deep * 0.84, back],
        [collar, neckX, neckZ, neckC],
        [Math.max(top[0], collar + 0.022), ...top.slice(1)],
      ],
    ];
  }),
) as unknown as Readonly<Record<CastId, readonly Point[]>>;
/**
 * The last row but one is the foot of the neck after any lifting, so collars follow the shoulders.
 */
const neckOf = (cls: CastId) => TORSO[cls].at(-2) as V4;

/** A place on the clothes of the chest: `angle` 0 is the front, positive to the body's left. */
export function onTorso(cls: CastId, angle: number, y: number, out = 0): { point: V; normal: V } {
  // Heights beyond the first or last row take that row's measures, since catmull clamps there,
  // while the place keeps the height asked for.
  const keys = TORSO[cls];
  const [rx, rz, cz] = [1, 2, 3].map((column) => catmull(keys, y, column)) as V;
  const [s, c] = [Math.sin(angle), Math.cos(angle)];
  // The gradient of the ellipse, not the direction from its middle: on a chest wider than deep it
  // faces further to the front. Its y is 0, so the slope of the shoulders is left out.
  const normal = V3.norm([s / rx, 0, c / rz]);
  return { point: [s * rx + normal[0] * out, y, cz + c * rz + normal[2] * out], normal };
}

/** A strap over the clothes, through places [angle, height]. */
export function strap(
  b: Builder,
  cls: CastId,
  way: readonly Point[],
  width: number,
  colour: Colour,
  out = 0.006,
): void {
  // Angles are not wrapped, so a way may run past half a turn to go round the back. Neighbouring
  // places must differ, or the band has no direction there.
  const paint = readColour(colour);
  const steps = 7;
  // Each stretch is cut into seven so that the band bends with the body instead of cutting through
  // it; the last place is added once. Four places give 3 * 7 + 1 = 22 spots.
  const spots = way.flatMap((from, at) => {
    const to = way[at + 1];
    if (!to) return [from];
    return Array.from({ length: steps }, (_, step) => V3.lerp([...from, 0], [...to, 0], step / steps));
  });
  b.grid(spots.length - 1, 1, (u, v) => {
    const at = Math.round(u * (spots.length - 1));
    const spot = onTorso(cls, spots[at]![0]!, spots[at]![1]!, out);
    const [before, after] = [spots[Math.max(0, at - 1)]!, spots[Math.min(spots.length - 1, at + 1)]!];
    const run = V3.sub(onTorso(cls, after[0]!, after[1]!).point, onTorso(cls, before[0]!, before[1]!).point);
    // Square to both the skin and the run, so v from 0 to 1 goes from half a width on one side to
    // half a width on the other.
    const across = V3.norm(V3.cross(spot.normal, run));
    return b.vertex(V3.add(spot.point, V3.mul(across, (v - 0.5) * width)), spot.normal, paint, u, v);
  });
}

/** Builds something on the clothes: its z looks away from them, its y up. */
export function pinned(b: Builder, cls: CastId, angle: number, y: number, out: number, build: () => void): void {
  // The normal lies flat, so a single turn about y brings z onto it. build works inside the pushed
  // frame and has to pop whatever it pushes itself.
  const { point, normal } = onTorso(cls, angle, y, out);
  b.push(M4.translate(...point), M4.rotY(Math.atan2(normal[0], normal[2])));
  build();
  b.pop();
}

export const buildTorso = (b: Builder, cls: CastId): void =>
  profile(b, TORSO[cls], 13, 18, 0xffffff, { uv: true, capTop: true, capBottom: true });

/** Half the width and half the depth at the hips. */
const hipsOf = (cls: CastId): [wide: number, deep: number] => {
  const [top] = LIMBS[cls].thigh as [number];
  // Whichever is deeper decides: the thigh with some room, or almost the full depth of the lowest
  // trunk row. Pelvis and tails both use this and so keep to one outline.
  return [D[cls].hipX + top * 0.95, Math.max(top * 1.24, TORSO[cls][0]![2]! * 0.98)];
};

export function buildPelvis(b: Builder, cls: CastId, p: Palette): void {
  const [wide, deep] = hipsOf(cls);
  const { chestY } = D[cls];
  // The trunk's middle may lie in front of the hips: half of that shift is taken at belt height
  // and all of it in the top row, so that the two join without a step.
  const [, , , front] = TORSO[cls][0] as [number, number, number, number];
  const waist = TORSO[cls][0]![1]!;
  const [thigh] = LIMBS[cls].thigh as [number];
  const cloth = cls === 'torchel' ? p.cloth : p.pants;
  profile(
    b,
    [
      // Down there it is as deep as the thighs, which go on from it.
      [-0.1, wide * 0.4, thigh * 0.55, 0],
      [-0.075, wide * 0.74, thigh * 0.88, 0],
      [-0.025, wide, thigh * 1.08, 0],
      [0.03, (wide + waist) / 2 + 0.004, deep, front / 2],
      [chestY - 0.02, waist * 0.985, deep * 0.97, front],
    ],
    7,
    16,
    cloth,
    { capBottom: true },
  );
  // Those without a belt leave here, and so have nothing hanging from it either.
  const belt = cls === 'salvik' || cls === 'slinque' || cls === 'man' ? 0 : 0.034;
  if (!belt) return;
  const y = 0.015;
  const [bw, bd] = [(wide + waist) / 2 + 0.012, deep + 0.01];
  b.at(0, y, front / 2, () => {
    b.prism(16, bw, bd, -belt / 2, bw, bd, belt / 2, cls === 'torchel' ? p.trim : p.leather);
    b.at(0, 0, bd, () => b.box(0.05, 0.042, 0.012, 0xb89a52));
  });
  belongings(b, cls, p, bw, bd, y);
}

/** What hangs on belts: it makes the outline of a hip. */
function belongings(b: Builder, cls: CastId, p: Palette, bw: number, bd: number, y: number): void {
  // Places by angle on the belt's ellipse, grown by out, and turns z along its normal. A positive
  // drop hangs below the belt's middle, a negative one stands above it.
  const hung = (angle: number, drop: number, out: number, build: () => void) => {
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    b.push(M4.translate(s * (bw + out), y - drop, c * (bd + out)), M4.rotY(Math.atan2(s / bw, c / bd)));
    build();
    b.pop();
  };
  // The middle hangs 0.32 of the height down, so the upper 0.18 rises over the belt's middle line:
  // 0.018 for a pouch 0.1 high.
  const pouch = (angle: number, w: number, h: number, d: number, colour: number) =>
    hung(angle, h * 0.32, d * 0.4, () => {
      b.box(w, h, d, colour);
      b.at(0, h * 0.3, 0.003, () => b.box(w * 1.06, h * 0.4, d * 1.08, shade(colour, 0.8)));
    });
  if (cls === 'zippet') {
    // On the side where both parts of his strap in buildGear arrive, at angles 1.2 and -4.7 + 2π =
    // 1.58.
    hung(1.75, 0.06, 0.035, () => {
      b.box(0.2, 0.17, 0.07, 0x6a5a40);
      b.at(0, 0.045, 0.004, () => b.box(0.206, 0.09, 0.074, 0x7e6c4c));
    });
  } else if (cls === 'korvash') {
    for (const side of [-1, 1]) {
      pouch(side * 0.5, 0.07, 0.08, 0.045, 0x3e342a);
      pouch(side * 1.3, 0.08, 0.12, 0.05, 0x3e342a);
    }
  } else if (cls === 'grennik') {
    // Round bombs, each with its fuse.
    for (const angle of [-1.75, -1.05, -0.5, 0.5, 1.05, 1.75])
      hung(angle, 0.045, 0.036, () => {
        b.ellipsoid(0.046, 0.046, 0.046, 9, 6, 0x24242a);
        b.prism(7, 0.014, 0.014, 0.04, 0.014, 0.014, 0.054, 0x6a6a70);
        K.tube(
          b,
          [
            [0, 0.05, 0],
            [0.006, 0.072, 0.004],
            [0.02, 0.08, 0.01],
          ],
          [0.004, 0.004, 0.003],
          5,
          0xd8c8a0,
        );
      });
  } else if (cls === 'hulmar') {
    for (const side of [-1, 1]) pouch(side * 0.85, 0.1, 0.11, 0.06, 0x4a3c2e);
  } else if (cls === 'tinkrel') {
    pouch(1.45, 0.13, 0.17, 0.07, 0x6e4a2a);
    // The negative drops make these two stick up out of the pouch: its top is 0.031 above the belt
    // line, and this bar reaches from 0.01 to 0.13.
    hung(1.3, -0.07, 0.04, () => b.box(0.014, 0.12, 0.014, 0x8a8e94));
    hung(1.6, -0.06, 0.045, () => b.prism(6, 0.012, 0.012, -0.05, 0.012, 0.012, 0.05, 0xc8402c));
    pouch(-1.45, 0.11, 0.13, 0.06, 0x6e4a2a);
    hung(-1.5, 0.14, 0.05, () => b.box(0.02, 0.17, 0.02, 0xa87a48));
    hung(-1.5, 0.06, 0.05, () => b.box(0.032, 0.035, 0.1, 0x5a5e64));
  } else if (cls === 'farsel') {
    pouch(-0.7, 0.06, 0.08, 0.04, p.leather);
    hung(1.45, 0.14, 0.02, () => {
      b.push(M4.rotX(0.1));
      b.box(0.05, 0.27, 0.02, 0x4a3220);
      b.at(0, 0.17, 0, () => b.box(0.026, 0.09, 0.026, 0x8a6a42));
      b.pop();
    });
  } else if (cls === 'torchel') {
    pouch(0.7, 0.07, 0.1, 0.05, 0x3a3632);
    pouch(-0.7, 0.07, 0.1, 0.05, 0x3a3632);
  }
}

/** How far coats hang down, and how much they widen. */
const TAILS: Partial<Record<CastId, { length: number; flare: number; open: number }>> = {
  korvash: { length: 0.26, flare: 1.2, open: 0.1 },
  salvik: { length: 0.49, flare: 1.42, open: 0.09 },
  slinque: { length: 0.15, flare: 1.16, open: 0.35 },
  man: { length: 0.08, flare: 1.07, open: 0.4 },
};
/**
 * To be asked before buildTail, which takes its entry in TAILS for granted.
 */
export const hasTails = (cls: CastId): boolean => cls in TAILS;

/** One half of a coat below the belt. It hangs on a thigh, so that it opens with every step. */
export function buildTail(b: Builder, cls: CastId, side: Side, p: Palette): void {
  const { length, flare, open } = TAILS[cls]!;
  const sign = side === 'L' ? 1 : -1;
  const [wide, deep] = hipsOf(cls);
  const { hipX, hipY = 0 } = D[cls];
  // The frame is the thigh's, so the hip's offset is taken off again: from the height here and
  // from x below.
  const start = 0.1 - hipY;
  const hem = readColour(cls === 'salvik' ? shade(p.cloth, 0.94) : shade(p.cloth, 0.9));
  const cloth = readColour(p.cloth);
  b.grid(10, 5, (u, v) => {
    const down = 1 - v;
    // The slit in front widens downwards, from 0.3 to 1.7 times open; for salvik that is 0.027 to
    // 0.153 radians on each side. From there each half runs to the middle of the back.
    const gap = open * (0.3 + down * 1.4);
    const angle = sign * (gap + (Math.PI - gap) * u);
    // Starts just inside the pelvis at 0.97, gains 0.09 within the first third and ends exactly at
    // flare: for salvik 0.97 + 0.09 + 1.42 - 1.06 = 1.42.
    const size = 0.97 + 0.09 * Math.min(1, down * 3) + (flare - 1.06) * down ** 1.4;
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    const fold = 1 + 0.035 * down * Math.sin(u * 19);
    const point = [
      s * wide * size * fold - sign * hipX,
      start - down * (start + length),
      c * (deep + 0.008) * size * fold,
    ];
    // down goes in fifths, so only the lowest row of vertices gets the hem's colour.
    return b.vertex(point, [s / wide, 0.12, c / deep], down > 0.9 ? hem : cloth, u, v);
  });
}

/** What is worn over a chest. */
export function buildGear(b: Builder, cls: CastId, p: Palette): void {
  /** Stands up around the neck, open at the front. */
  const collar = (height: number, size: number, colour: Colour, open = 0.42) => {
    const [y, rx, rz, cz] = neckOf(cls);
    // Two shells, as the collar is seen from both sides: the inner one is 0.005 narrower, darker,
    // and has its normals turned inwards.
    for (const [inner, tone] of [
      [0, colour],
      [0.005, shade(colour, 0.74)],
    ] as const) {
      const paint = readColour(tone);
      b.grid(16, 2, (u, v) => {
        // Leaves open free on each side of the front: the usual 0.42 makes a gap of 0.84 radians.
        const angle = open + (2 * Math.PI - 2 * open) * u;
        const [s, c] = [Math.sin(angle), Math.cos(angle)];
        const wide = 0.98 + (size - 0.98) * v - inner / rx;
        // Highest at the back, where c is -1 and the factor is 1; the sides get 0.8, and the last
        // term lifts the front corners again. The foot starts 0.012 below the neck row, so that no
        // gap shows.
        const rise = height * v * (0.8 - 0.2 * c + 0.25 * Math.max(0, c) ** 4);
        return b.vertex(
          [s * rx * wide, y - 0.012 + rise, cz + c * rz * wide],
          [inner ? -s : s, 0.2, inner ? -c : c],
          paint,
          u,
          v,
        );
      });
    }
  };
  const tank = (x: number, y: number, z: number, r: number, height: number, colour: Colour) =>
    b.at(x, y, z, () => {
      // An open tube, since the flattened ellipsoids close its ends. They add 0.62 r beyond height
      // at each end.
      b.prism(12, r, r, -height / 2, r, r, height / 2, colour, { capTop: false, capBottom: false });
      for (const end of [-1, 1]) b.at(0, (end * height) / 2, 0, () => b.ellipsoid(r, r * 0.62, r, 12, 8, colour));
      b.prism(12, r * 1.05, r * 1.05, -0.012, r * 1.05, r * 1.05, 0.012, 0x3a3836);
    });
  switch (cls) {
    case 'zippet': {
      strap(
        b,
        cls,
        [
          [-1.1, 0.33],
          [-0.4, 0.22],
          [0.4, 0.04],
          [1.2, -0.12],
        ],
        0.032,
        0x6a5a40,
      );
      // The same strap behind him: it starts at the same shoulder and goes on past -3.14, round
      // the back, to come out near the end of the front part.
      strap(
        b,
        cls,
        [
          [-1.1, 0.33],
          [-2.2, 0.25],
          [-3.1, 0.1],
          [-4.7, -0.12],
        ],
        0.032,
        0x6a5a40,
      );
      pinned(b, cls, 0, 0.2, 0.006, () => b.box(0.02, 0.03, 0.004, 0xc8ccd0));
      break;
    }
    case 'korvash': {
      collar(0.07, 1.2, p.trim);
      strap(
        b,
        cls,
        [
          [-0.75, 0.36],
          [-0.2, 0.2],
          [0.4, 0.02],
          [0.95, -0.12],
        ],
        0.04,
        0x4a3a2a,
      );
      strap(
        b,
        cls,
        [
          [-0.75, 0.36],
          [-2.2, 0.28],
          [-3.3, 0.05],
          [-5.2, -0.12],
        ],
        0.04,
        0x4a3a2a,
      );
      // These pairs lie on the front strap and have to move with it: at angle 0.27 it runs at 0.2
      // - 0.18 * 0.47 / 0.6 = 0.059.
      for (const [angle, y] of [
        [-0.33, 0.24],
        [-0.03, 0.15],
        [0.27, 0.06],
        [0.6, -0.03],
      ] as const)
        pinned(b, cls, angle, y, 0.03, () => {
          b.push(M4.rotZ(0.5));
          b.prism(9, 0.024, 0.024, -0.04, 0.027, 0.027, 0.018, 0x6a7248);
          b.prism(9, 0.026, 0.026, 0.018, 0.014, 0.014, 0.044, 0x585f3c);
          b.prism(6, 0.01, 0.01, 0.044, 0.01, 0.01, 0.058, 0x9a9a92);
          b.pop();
        });
      for (const side of [-1, 1])
        b.push(M4.translate(side * 0.185, 0.385, -0.005), M4.rotZ(-side * 0.42))
          .box(0.11, 0.014, 0.075, p.trim)
          .pop();
      break;
    }
    case 'torchel': {
      // Two tall tanks beside his head, and what they feed between them.
      for (const side of [-1, 1]) {
        tank(side * 0.13, 0.3, -0.225, 0.066, 0.42, side > 0 ? 0xb8b0a0 : p.cloth);
        // The tank's rounded top is at 0.3 + 0.21 + 0.041 = 0.551; this stub begins just inside it
        // at 0.545, and the ends of the pipe at 0.58 lie within the stub.
        b.at(side * 0.13, 0.555, -0.225, () => b.prism(8, 0.018, 0.018, -0.01, 0.018, 0.018, 0.03, 0x3a3836));
      }
      tank(0, 0.1, -0.235, 0.07, 0.14, 0x8a8478);
      K.tube(
        b,
        [
          [-0.13, 0.58, -0.225],
          [0, 0.64, -0.225],
          [0.13, 0.58, -0.225],
        ],
        [0.011, 0.011, 0.011],
        6,
        0x3a3836,
      );
      // A hose from the foot of the right tank, round his right side to the front.
      K.tube(
        b,
        [
          [-0.13, 0.05, -0.2],
          [-0.22, 0.02, -0.18],
          [-0.27, 0, -0.08],
          [-0.26, -0.02, 0.04],
          [-0.2, -0.04, 0.14],
        ],
        [0.016, 0.016, 0.016, 0.016, 0.016],
        7,
        0x2a2826,
      );
      for (const side of [-1, 1])
        strap(
          b,
          cls,
          [
            [side * 0.55, 0.36],
            [side * 0.5, 0.2],
            [side * 0.75, 0],
            [side * 1.5, -0.08],
          ],
          0.036,
          0x2e2a28,
        );
      collar(0.05, 1.2, 0x2e2a28);
      break;
    }
    case 'grennik': {
      collar(0.05, 1.25, p.trim);
      strap(
        b,
        cls,
        [
          [0.8, 0.38],
          [0.2, 0.22],
          [-0.4, 0.04],
          [-1, -0.1],
        ],
        0.05,
        p.leather,
      );
      strap(
        b,
        cls,
        [
          [0.8, 0.38],
          [2.2, 0.28],
          [3.3, 0.08],
          [5.2, -0.1],
        ],
        0.05,
        p.leather,
      );
      for (const side of [-1, 1])
        b.push(M4.translate(side * 0.215, 0.395, -0.005), M4.rotZ(-side * 0.5))
          .ellipsoid(0.085, 0.036, 0.08, 10, 6, 0x4a443e)
          .pop();
      // A small keg on his back.
      b.push(M4.translate(0, 0.17, -0.205), M4.rotZ(0.35));
      profile(
        b,
        [
          [-0.13, 0.06, 0.06, 0],
          [0, 0.082, 0.082, 0],
          [0.13, 0.06, 0.06, 0],
        ],
        6,
        12,
        0x8a5a32,
        { capTop: true, capBottom: true },
      );
      // The hoops stand clear of the wood, whose radius is about 0.068 at that height.
      for (const y of [-0.085, 0.085])
        b.at(0, y, 0, () => b.prism(12, 0.078, 0.078, -0.008, 0.078, 0.078, 0.008, 0x55585c));
      b.pop();
      break;
    }
    case 'hulmar': {
      // Cartridges on a belt from one shoulder to the other hip.
      strap(
        b,
        cls,
        [
          [-0.85, 0.43],
          [-0.3, 0.27],
          [0.35, 0.06],
          [1, -0.14],
        ],
        0.07,
        0x4a3626,
        0.008,
      );
      strap(
        b,
        cls,
        [
          [-0.85, 0.43],
          [-2.2, 0.32],
          [-3.3, 0.08],
          [-5.2, -0.14],
        ],
        0.07,
        0x4a3626,
        0.008,
      );
      // Eleven rounds spread evenly in angle and height along the front strap: the middle one is
      // at angle 0.13 and height 0.13, where the strap runs at 0.131. At 0.02 they stand further
      // out than the strap's 0.008.
      for (let at = 0; at < 11; at++) {
        const k = at / 10;
        pinned(b, cls, -0.62 + 1.5 * k, 0.37 - 0.48 * k, 0.02, () => {
          b.push(M4.rotZ(-0.75));
          b.prism(7, 0.013, 0.013, -0.045, 0.013, 0.013, 0.026, 0xc89a3c);
          b.prism(7, 0.012, 0.012, 0.026, 0.003, 0.003, 0.056, 0xa8643a);
          b.pop();
        });
      }
      break;
    }
    case 'tinkrel': {
      for (const side of [-1, 1]) {
        strap(
          b,
          cls,
          [
            [side * 0.42, 0.16],
            [side * 0.6, 0.26],
            [side * 1, 0.35],
          ],
          0.04,
          p.trim,
        );
        // Takes over where the front piece ends, at 1 and 0.35; each side stops 0.34 short of the
        // middle of the back.
        strap(
          b,
          cls,
          [
            [side * 1, 0.35],
            [side * 2.3, 0.27],
            [side * 2.8, 0.1],
          ],
          0.04,
          p.trim,
        );
        // The prism stands along y; the quarter turn lays it flat against the chest as a disc.
        pinned(b, cls, side * 0.42, 0.165, 0.01, () =>
          b
            .push(M4.rotX(Math.PI / 2))
            .prism(9, 0.016, 0.016, -0.004, 0.016, 0.016, 0.005, 0xd0a848)
            .pop(),
        );
      }
      collar(0.035, 1.3, shade(p.cloth, 1.1));
      pinned(b, cls, -0.25, 0.09, 0.008, () => {
        b.box(0.012, 0.06, 0.01, 0xe0b040);
        b.at(0.022, 0.002, 0, () => b.box(0.009, 0.056, 0.01, 0xc8ccd0));
      });
      break;
    }
    case 'salvik': {
      collar(0.09, 1.34, p.trim);
      // His apparatus: a flat pack with a bent pipe that looks over his shoulder.
      b.push(M4.translate(0, 0.16, -0.165));
      b.box(0.24, 0.33, 0.12, 0x8a8e90);
      b.at(0, 0, -0.062, () => b.box(0.17, 0.2, 0.02, p.trim));
      b.at(0, 0.17, 0, () => b.box(0.26, 0.03, 0.14, 0x5a5e62));
      K.tube(
        b,
        [
          [0.08, 0.17, 0],
          [0.08, 0.33, -0.01],
          [0.13, 0.37, 0.01],
        ],
        [0.02, 0.02, 0.03],
        8,
        0x5a5e62,
      );
      K.tube(
        b,
        [
          [-0.08, 0.17, 0],
          [-0.08, 0.27, -0.01],
        ],
        [0.016, 0.016],
        8,
        0x5a5e62,
      );
      // The trim's colour with 0.4 as its fourth part. The ball reaches down to 0.264 and so
      // swallows the end of the short pipe at 0.27.
      b.at(-0.08, 0.29, -0.01, () => b.ellipsoid(0.026, 0.026, 0.026, 9, 6, [...readColour(p.trim).slice(0, 3), 0.4]));
      // The pack's frame must be gone before the straps, as onTorso gives places in chest space.
      b.pop();
      for (const side of [-1, 1])
        strap(
          b,
          cls,
          [
            [side * 1, 0.37],
            [side * 0.62, 0.26],
            [side * 0.8, 0.1],
            [side * 1.5, 0.02],
          ],
          0.03,
          0x5a4a3a,
        );
      break;
    }
    case 'farsel': {
      collar(0.045, 1.4, shade(p.cloth, 1.12));
      strap(
        b,
        cls,
        [
          [0.9, 0.38],
          [0.25, 0.2],
          [-0.5, 0],
          [-1.2, -0.12],
        ],
        0.026,
        0x3e2c1e,
      );
      // A quiver of odds and ends, high over his left shoulder.
      b.push(M4.translate(0.03, 0.22, -0.14), M4.rotZ(-0.42));
      b.prism(10, 0.045, 0.04, -0.22, 0.055, 0.05, 0.2, 0x5e4228);
      // high is the tip: the shaft goes from the quiver's mouth at 0.2 up to it, and the vane ends
      // there too, so 0.33 gives a vane from 0.27 to 0.33.
      for (const [x, z, high] of [
        [0, 0.01, 0.33],
        [0.024, -0.012, 0.29],
        [-0.02, -0.01, 0.31],
      ] as const) {
        b.at(x, 0.2, z, () => b.prism(5, 0.005, 0.005, 0, 0.005, 0.005, high - 0.2, 0x8a6a42));
        b.at(x, high - 0.03, z, () => b.box(0.028, 0.06, 0.004, 0xe0d8c4));
      }
      b.pop();
      break;
    }
    case 'slinque': {
      for (const side of [-1, 1])
        b.push(M4.translate(side * 0.166, 0.376, -0.008), M4.rotZ(-side * 0.32))
          .ellipsoid(0.062, 0.022, 0.056, 10, 6, p.cloth)
          .pop();
      collar(0.105, 1.62, p.cloth, 0.62);
      pinned(b, cls, 0.46, 0.24, 0.003, () => b.push(M4.rotZ(0.2)).box(0.042, 0.02, 0.006, 0xe8e4dc).pop());
      break;
    }
    // Of the characters in TORSO only man comes here; one without a case of its own would get this
    // plain collar as well.
    default:
      collar(0.04, 1.3, 0xe4dccc);
  }
}
