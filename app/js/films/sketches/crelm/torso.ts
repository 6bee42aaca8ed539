// Trunks lofted from rings, and the cloth that lies on them.

import { K } from '#kits/films/kit.ts';
import { loft } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { Body, Outfit, Ring } from './people.ts';
import { tone } from './props.ts';

/**
 * For cloth with a picture on it: the vertex colour must not stain the texture. The last 0 is no
 * light of its own.
 */
export const white = [1, 1, 1, 0];

/** The section of a torso at a height; beyond its ends the last one holds. */
export function surfaceAt(rings: readonly Ring[], y: number): { rx: number; rz: number; cz: number } {
  // Rings must be sorted from low to high. Skipping the first one guarantees a ring below the one
  // found; a height under the lowest ring still picks the first pair, and `clamp` holds it there.
  const upper = rings.findIndex((ring, at) => at > 0 && y <= ring[0]);
  if (upper < 0) {
    const [, rx, rz, cz] = rings.at(-1)!;
    return { rx, rz, cz };
  }
  const [low, high] = [rings[upper - 1]!, rings[upper]!];
  // Halfway between two rings gives the mean of their widths, depths and offsets.
  const k = clamp((y - low[0]) / (high[0] - low[0]));
  const part = (at: 1 | 2 | 3) => low[at] + (high[at] - low[at]) * k;
  return { rx: part(1), rz: part(2), cz: part(3) };
}

/**
 * Angle 0 is the front, at +z, and angles grow towards +x. `lift` widens both radii, which keeps
 * layers of cloth apart.
 */
const onTorso = (rings: readonly Ring[], angle: number, y: number, lift = 0): V => {
  const { rx, rz, cz } = surfaceAt(rings, y);
  return [(rx + lift) * Math.sin(angle), y, cz + (rz + lift) * Math.cos(angle)];
};

/** Cloth that lies on a torso between two heights and two angles, which may change with the height. */
export function band(
  b: Builder,
  rings: readonly Ring[],
  [y0, y1]: readonly [number, number],
  angles: (y: number) => readonly [number, number],
  lift: number,
  [rows, columns]: readonly [number, number],
  colour: Colour,
): void {
  const paint = readColour(colour);
  // Both ranges must run from small to large, because the order of the corners decides which side
  // of the cloth faces out.
  b.grid(columns, rows, (u, v) => {
    const y = y0 + (y1 - y0) * v;
    const [from, to] = angles(y);
    const angle = from + (to - from) * u;
    const { rx, rz } = surfaceAt(rings, y);
    // Dividing by the radii gives the true slope of an ellipse, where the plain angle would suit
    // only a circle. The 0.1 tilts the cloth slightly up to the light.
    return b.vertex(onTorso(rings, angle, y, lift), [Math.sin(angle) / rx, 0.1, Math.cos(angle) / rz], paint, u, v);
  });
}

export function buildTie(b: Builder, { rings }: Body, { tie, tieKnot, tieTex }: Outfit): void {
  if (tie === undefined) return;
  // Measured from the third ring from the top, so a body needs at least three.
  const top = rings.at(-3)![0] + 0.03;
  const half = (y: number): readonly [number, number] => {
    // Half the width of the tie, 0.016 at the top and 0.036 at the tip, divided by the radius to
    // make an angle. So the tie keeps its width on a stout body as on a slim one.
    const angle = (0.016 + 0.02 * clamp((top - y) / 0.36)) / surfaceAt(rings, y).rx;
    return [-angle, angle];
  };
  // The lift of 0.022 clears the shirt front at 0.004 and the lapels at 0.009.
  band(b, rings, [top - 0.36, top - 0.012], half, 0.022, [7, 2], tieTex ? white : tie);
  const [x, y, z] = onTorso(rings, 0, top - 0.002, 0.026);
  b.at(x, y, z, () =>
    b.prism(6, 0.016, 0.008, -0.012, 0.011, 0.006, 0.012, tieKnot ?? tie, { capTop: false, flat: false }),
  );
}

/** The torso with shirt, jacket and lapels, up to the collar. */
export function buildTorso(b: Builder, { rings, k, D }: Body, outfit: Outfit): void {
  const { skin, shirt, jacket, apron, hood, short } = outfit;
  const cloth = jacket ?? shirt;
  const skinFrom = rings.length - 2;
  // The last ring is left out: cloth ends one below it, and the skin of the neck starts inside the
  // cloth and rises 0.09 above that ring.
  loft(
    b,
    rings.slice(0, -1).map(([y, rx, rz, cz]) => ({ y, rx, rz, cz, col: cloth })),
    24,
    { capBottom: true },
  );
  // Shoulders slope from the neck to the round end under which a raised arm ends.
  const [outer, high] = [D.shX, D.shY ?? 0.165];
  // The ball closes the shoulder, and the tube from the neck thickens towards it, from 0.042 to
  // 0.064 times `k`.
  for (const s of [-1, 1]) {
    b.at(s * (outer - 0.012), high, 0, () =>
      b.ellipsoid(0.066 * k, 0.062 * k, 0.07 * k, 12, 8, outfit.sleeve ?? cloth),
    );
    const slope: V[] = [
      [s * 0.045, high + 0.036, -0.008],
      [s * 0.55 * outer, high + 0.021, -0.006],
      [s * (outer - 0.022), high + 0.006, -0.002],
    ];
    K.tube(b, slope, [0.042, 0.054 * k, 0.064 * k], 14, cloth);
  }
  const neck = rings[skinFrom]!;
  loft(
    b,
    [
      { y: 0.18, rx: 0.053, rz: 0.055, cz: -0.006, col: skin },
      { y: neck[0] + 0.09, rx: 0.05, rz: 0.054, cz: 0.002, col: skin },
    ],
    16,
  );
  const top = rings.at(-2)![0];
  if (jacket !== undefined) {
    // The jacket is open down to its button: the shirt shows between the lapels.
    const open = (y: number) => 0.04 + 0.62 * clamp((y + 0.06) / 0.27) ** 1.1;
    // The trunk already has the colour of the jacket, so the shirt is a panel laid over it. It
    // spans 0.04 to each side at the button and 0.66 at y = 0.21.
    band(b, rings, [-0.06, top], (y) => [-open(y), open(y)], 0.004, [9, 8], shirt);
    for (const s of [-1, 1]) {
      const lapel = (y: number): readonly [number, number] => {
        // A lapel starts as a strip of 0.05 at the button, is widest within the next 0.12, and
        // narrows again near the collar.
        const wide = 0.05 + 0.3 * clamp((y + 0.06) / 0.12) * clamp((top - y) / 0.07 + 0.35);
        const [from, to] = [s * open(y), s * (open(y) + wide)];
        // On the left side the outer edge has the smaller angle. Swapping the two keeps the cloth
        // facing out.
        return s > 0 ? [from, to] : [to, from];
      };
      band(b, rings, [-0.06, top], lapel, 0.009, [9, 3], tone(jacket, 0.86));
    }
    // The button sits just under the point where the opening ends, at -0.06.
    b.push(M4.translate(...onTorso(rings, 0, -0.08, 0.006)));
    b.ellipsoid(0.008, 0.008, 0.004, 8, 4, tone(jacket, 0.55));
    b.pop();
  }
  // Short sleeves go without a collar, unless an apron is worn over them.
  if (!short || apron !== undefined) {
    // A collar that stands up and folds over.
    for (const s of [-1, 1]) {
      const wing = [
        [0.006 * s, top - 0.014, 0.084],
        [0.046 * s, top - 0.026, 0.082],
        [0.066 * s, top + 0.012, 0.036],
        [0.012 * s, top + 0.018, 0.068],
      ];
      // Mirroring reverses the order of the corners, so the left wing lists them in another order
      // to face the same way as the right.
      b.quad(...((s > 0 ? wing : [wing[1], wing[0], wing[3], wing[2]]) as [V, V, V, V]), tone(shirt, 1.04));
    }
    loft(
      b,
      [
        { y: top - 0.03, rx: 0.09, rz: 0.08, cz: -0.004, col: shirt },
        { y: top - 0.004, rx: 0.081, rz: 0.077, cz: -0.003, col: shirt },
        { y: top + 0.024, rx: 0.064, rz: 0.066, cz: -0.002, col: shirt },
      ],
      24,
    );
  }
  if (hood !== undefined) {
    b.push(M4.translate(0, 0.19, -0.085), M4.rotX(0.5));
    b.ellipsoid(0.125, 0.06, 0.06, 14, 8, hood);
    b.pop();
    // Fifteen points around the back of the neck, 2.1 to each side of π, which leaves the front
    // open. The tube below needs as many radii as there are points.
    const ring = Array.from({ length: 15 }, (_, at) => {
      const a = -2.1 + (4.2 * at) / 14 + Math.PI;
      return [0.1 * Math.sin(a), 0.2 + 0.012 * Math.cos(a), 0.085 * Math.cos(a)];
    });
    K.tube(b, ring, Array(15).fill(0.022), 7, hood);
    for (const s of [-1, 1])
      K.tube(
        b,
        [
          [0.035 * s, 0.19, 0.085],
          [0.04 * s, 0.08, 0.142],
        ],
        [0.003, 0.003],
        4,
        0xf4ecd8,
      );
  }
  if (apron !== undefined) {
    // The bib reaches 0.95 to each side up to y = 0 and narrows to 0.45 at its top edge, 0.1.
    band(
      b,
      rings,
      [-0.27, 0.1],
      (y) => [-0.95 + 0.5 * clamp(y / 0.1), 0.95 - 0.5 * clamp(y / 0.1)],
      0.01,
      [8, 10],
      apron,
    );
    // Straps start at 0.09, a little under the top edge of the bib, and lie 0.002 above it, so no
    // gap shows at the join.
    for (const s of [-1, 1])
      band(
        b,
        rings,
        [0.09, 0.225],
        (y) => [s * (0.42 + 1.5 * (y - 0.09)), s * (0.42 + 1.5 * (y - 0.09)) + 0.1],
        0.012,
        [5, 1],
        apron,
      );
  }
}

export function buildPelvis(b: Builder, { k, D, rings: trunk }: Body, outfit: Outfit): void {
  const { pants, jacket, long, untucked, shirt, belt } = outfit;
  // A long jacket covers the hips first, then a shirt worn loose, and otherwise the trousers go
  // all the way up.
  const hips = jacket !== undefined && long ? jacket : untucked ? shirt : pants;
  const ring = (y: number, rx: number, rz: number, cz: number, col: Colour) => ({ y, rx: rx * k, rz: rz * k, cz, col });
  const rings = [
    ring(-0.17, 0.15, 0.12, -0.01, pants),
    ring(-0.09, 0.19, 0.15, -0.01, pants),
    ring(0.02, 0.2, 0.16, 0, hips),
    ring(0.09, 0.2, 0.16, 0.01, hips),
  ];
  loft(b, rings, 14, { capTop: true, capBottom: true });
  // Slightly wider than the hips at 0.2, so the belt shows outside them.
  if (belt !== undefined) loft(b, [ring(-0.012, 0.202, 0.162, 0, belt), ring(0.012, 0.202, 0.162, 0, belt)], 14);
  // A waistcoat ends over the trousers, and widens from the trunk that stands in them.
  if (jacket !== undefined && !long) {
    // Rings of the trunk are measured from the chest, so the height of 0.17 above the pelvis is
    // shifted by `chestY` before the lookup.
    const from = surfaceAt(trunk, 0.17 - D.chestY);
    // Drawn in by 0.003, so the upper edge of the waistcoat disappears inside the trunk and no rim
    // shows.
    const inside = { y: 0.17, rx: from.rx - 0.003, rz: from.rz - 0.003, cz: from.cz, col: jacket };
    loft(b, [ring(-0.035, 0.207, 0.172, 0, jacket), ring(0.09, 0.204, 0.167, 0.008, jacket), inside], 24, {
      capBottom: true,
    });
  }
  // The skirts of a jacket hang over the trousers.
  if (hips !== pants) loft(b, [ring(-0.13, 0.214, 0.178, 0, hips), ring(0.05, 0.205, 0.168, 0.006, hips)], 18);
}
