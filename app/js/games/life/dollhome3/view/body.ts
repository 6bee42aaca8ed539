import { type Colour, col, Geo, mixCol, mulCol, type Ring } from '../../kit/geo.ts';
import type { Sim } from '../rules/sim.ts';
import { CAREERS } from '../tables/careers.ts';
import type { Outfit } from '../tables/looks.ts';
import { buildHair } from './hair.ts';
import type { Limb, Pose } from './poses.ts';

export const pushXform = (
  geo: Geo,
  vertices: Float32Array,
  matrix: ArrayLike<number>,
  tint?: Colour | null,
  opacity?: number | null,
): void => geo.push(vertices, matrix, tint, opacity);

const plain: Outfit = { top: 'tshirt', tc: '#3a6ab8', bottom: 'jeans', bc: '#2c3a5a', shoes: '#3a2a1a', sleeves: 0 };
const bare: Outfit = { top: 'none', tc: 'skin', bottom: 'none', bc: 'skin', shoes: 'skin', sleeves: 0 };

export function outfitOf(sim: Sim): Outfit {
  if (sim.outfit === 'none') return bare;
  const career = sim.outfit === 'work' && sim.job ? CAREERS[sim.job.c]?.outfit : undefined;
  if (career) {
    const { top, c, bottom, b } = career;
    return {
      top,
      tc: c,
      bottom,
      bc: b,
      shoes: '#1c1c20',
      sleeves: top === 'tshirt' ? 0 : 1,
      ...(top === 'jacket' && { tie: '#8a2a2a' }),
    };
  }
  const { outfits } = sim.look;
  return outfits[sim.outfit as 'work'] ?? outfits.everyday ?? plain;
}

const stages: Readonly<Record<string, readonly [k: number, head: number]>> = {
  baby: [0.34, 1.9],
  toddler: [0.5, 1.5],
  child: [0.68, 1.28],
  teen: [0.93, 1.04],
  ya: [1, 1],
  adult: [1, 1],
  elder: [0.97, 1],
};

export function dims(sim: Sim, now = 0) {
  const [k, head] = stages[sim.age] ?? [1, 1];
  const preg = sim.preg ? Math.min(1, (now - sim.preg.t) / 4320) : 0;
  return { k, head, fat: sim.look.fat || 0.3, fit: sim.look.fit || 0.4, f: sim.gender === 'f', preg };
}

// Small matrices, in column order.

type Mat = Float32Array;
const identity = (): Mat => new Float32Array([1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1]);
function mul(a: Mat, b: Mat, out = new Float32Array(16)): Mat {
  for (let c = 0; c < 4; c++)
    for (let r = 0; r < 4; r++)
      out[c * 4 + r] =
        a[r]! * b[c * 4]! + a[4 + r]! * b[c * 4 + 1]! + a[8 + r]! * b[c * 4 + 2]! + a[12 + r]! * b[c * 4 + 3]!;
  return out;
}
const move = (x: number, y: number, z: number): Mat => {
  const m = identity();
  m[12] = x;
  m[13] = y;
  m[14] = z;
  return m;
};
const turnX = (a: number): Mat => {
  const m = identity();
  const [c, s] = [Math.cos(a), Math.sin(a)];
  m[5] = c;
  m[6] = s;
  m[9] = -s;
  m[10] = c;
  return m;
};
const turnY = (a: number): Mat => {
  const m = identity();
  const [c, s] = [Math.cos(a), Math.sin(a)];
  m[0] = c;
  m[2] = -s;
  m[8] = s;
  m[10] = c;
  return m;
};
const turnZ = (a: number): Mat => {
  const m = identity();
  const [c, s] = [Math.cos(a), Math.sin(a)];
  m[0] = c;
  m[1] = s;
  m[4] = -s;
  m[5] = c;
  return m;
};
const grow = (k: number): Mat => {
  const m = identity();
  m[0] = m[5] = m[10] = k;
  return m;
};
const all = (...list: Mat[]): Mat => list.reduce((one, other) => mul(one, other));

interface Parts {
  key: string;
  pelvis: Float32Array;
  torso: Float32Array;
  head: Float32Array;
  lids: Float32Array;
  eyes: Float32Array;
  mouths: Float32Array[];
  arm: Float32Array;
  fore: Float32Array;
  thigh: Float32Array;
  shin: Float32Array;
  foot: Float32Array;
}

const HIP = 0.9;
const THIGH = 0.43;
const SHIN = 0.41;
const NECK = 0.56;
const segments = 9;

const made = (build: (g: Geo) => void, atlas: Geo['atlas']): Float32Array => {
  const g = new Geo(atlas);
  build(g);
  return g.toArray();
};

const mouthOf = (g: Geo, kind: number, y: number): void => {
  const lip: Colour = [0.68, 0.3, 0.28];
  const z = 0.068;
  if (kind === 2) {
    g.sphere(0, y, z - 0.002, 0.021, 0.006, 0.017, 9, 5, [0.36, 0.1, 0.1]);
    g.sphere(0, y + 0.002, z + 0.008, 0.015, 0.005, 0.004, 7, 3, [0.97, 0.96, 0.93]);
    return;
  }
  const curve = kind === 1 ? 0.013 : kind === 3 ? -0.01 : 0.0045;
  for (let part = 0; part < 4; part++) {
    const at = (i: number): [number, number, number] => {
      const x = -0.026 + i * 0.013;
      return [x, y - 3.2 * x * x, z + curve * ((i - 2) / 2) ** 2 - curve * 0.5];
    };
    g.beam(at(part), at(part + 1), 0.0042, lip, { n: [0, 1, 0] });
  }
};

function buildParts(sim: Sim, key: string, atlas: Geo['atlas'], now: number): Parts {
  const { look } = sim;
  const { fat, fit, f, preg, head: big } = dims(sim, now);
  const outfit = outfitOf(sim);
  const skin = col(look.skin);
  const tone = (colour: string) => (colour === 'skin' ? skin : col(colour));
  const small = sim.isKid;
  const top = tone(outfit.tc);
  const bottom = tone(outfit.bc);
  const shoes = tone(outfit.shoes);
  const isBare = outfit.top === 'none';
  const isLong = outfit.sleeves > 0;
  const cloth =
    outfit.top === 'sweater' || outfit.top === 'vest'
      ? 'fabric'
      : outfit.top === 'blouse' || outfit.top === 'robe'
        ? 'floral'
        : outfit.top === 'pyjamas'
          ? 'stripes'
          : 'white';
  const loose =
    outfit.top === 'hoodie' || outfit.top === 'robe' || outfit.top === 'jacket' ? 0.014 : isBare ? -0.004 : 0;
  const wide = (f ? 0.148 : 0.168) + 0.045 * fat + 0.016 * fit + loose;
  const waist = (f ? 0.112 : 0.138) + 0.085 * fat + loose;
  const hips = (f ? 0.152 : 0.138) + 0.06 * fat + loose;
  const deep = 0.092 + 0.055 * fat + loose;
  const isDress = outfit.top === 'dress' || outfit.top === 'gown' || outfit.top === 'robe';
  const isSkirt = isDress || outfit.bottom.startsWith('skirt');
  const skirt = isDress ? top : bottom;
  const isLongSkirt = outfit.top === 'gown' || outfit.top === 'robe' || outfit.bottom === 'skirt_long';
  const legs = outfit.bottom;
  const isBareLeg = legs === 'none' || legs === 'shorts' || legs === 'trunks' || (isSkirt && legs !== 'pyjamas');

  const belly = 0.03 * fat + 0.13 * preg;
  const torso = made((g) => {
    const rings: Ring[] = [
      [0.02, hips * 0.98, deep * 1.06 + belly * 0.3, 0, belly * 0.4],
      [0.1, waist + 0.01, deep * 0.98 + belly * 0.7, 0, belly * 0.8],
      [0.2, waist + 0.004, deep * 0.94 + belly * 0.6, 0, belly * 0.6],
      [0.32, wide * 0.94, deep * 1.12 + (f && !small ? 0.022 : 0.01 * fit), 0, f && !small ? 0.022 : 0.008],
      [0.4, wide * 1.03, deep * 1.02, 0, 0],
      [0.445, wide * 1.07, deep * 0.88, 0, -0.002],
      [0.478, wide * 1.0, deep * 0.74, 0, -0.004],
      [0.502, wide * 0.78, deep * 0.66, 0, -0.004],
      [0.52, wide * 0.46, deep * 0.6, 0, -0.004],
      [0.534, 0.056, 0.054, 0, -0.004],
    ];
    g.loft(rings, segments + 3, top, { cell: cloth });
    g.loft(
      [
        [0.5, 0.05, 0.05],
        [0.6, 0.043, 0.046],
      ],
      8,
      skin,
    );
    if (outfit.top === 'tank' || outfit.top === 'swimsuit')
      g.loft(
        [
          [0.44, wide * 0.99, deep * 0.99],
          [0.5, wide * 0.8, deep * 0.76],
          [0.532, 0.062, 0.058],
        ],
        segments + 3,
        skin,
      );
    if (outfit.top === 'jacket' || outfit.top === 'shirt' || outfit.top === 'polo') {
      const front = deep * 1.1 + 0.012;
      const shirt: Colour = outfit.top === 'jacket' ? [0.95, 0.95, 0.93] : mulCol(top, 1.2);
      if (outfit.top === 'jacket')
        g.quad(
          [-0.045, front, 0.47],
          [0.045, front, 0.47],
          [0.012, front + 0.012, 0.2],
          [-0.012, front + 0.012, 0.2],
          shirt,
          { n: [0, 1, 0] },
        );
      if (outfit.tie)
        g.quad(
          [-0.014, front + 0.006, 0.49],
          [0.014, front + 0.006, 0.49],
          [0.02, front + 0.016, 0.22],
          [-0.02, front + 0.016, 0.22],
          outfit.tie,
          { n: [0, 1, 0] },
        );
      for (const side of [-1, 1])
        g.quad(
          [side * 0.012, 0.07, 0.535],
          [side * 0.075, 0.045, 0.535],
          [side * 0.06, deep * 0.95, 0.47],
          [side * 0.014, front, 0.455],
          outfit.top === 'jacket' ? mulCol(top, 1.2) : shirt,
          { n: [0, 0.8, 0.6] },
        );
      for (const z of [0.14, 0.24, 0.34])
        g.sphere(0, deep * 1.02 + belly + 0.006, z, 0.006, 0.004, 0.006, 5, 3, mulCol(shirt, 0.7));
    }
    if (outfit.top === 'hoodie')
      g.loft(
        [
          [0.47, 0.1, 0.07, 0, -0.08],
          [0.54, 0.11, 0.08, 0, -0.07],
          [0.6, 0.07, 0.05, 0, -0.06],
        ],
        10,
        mulCol(top, 0.9),
      );
    if (outfit.top === 'vest')
      g.loft(
        rings.slice(0, 7).map(([z, rx, ry, x = 0, y = 0]): Ring => [z, rx * 1.035 + 0.004, ry * 1.05 + 0.005, x, y]),
        segments + 3,
        mulCol(top, 0.62),
        { cell: 'fabric' },
      );
    if (outfit.top === 'apron')
      g.quad(
        [-0.1, deep * 1.2 + belly, 0.02],
        [0.1, deep * 1.2 + belly, 0.02],
        [0.07, deep * 1.16, 0.42],
        [-0.07, deep * 1.16, 0.42],
        [0.95, 0.94, 0.9],
        { n: [0, 1, 0] },
      );
  }, atlas);

  const pelvis = made((g) => {
    const colour = isDress ? top : legs === 'none' ? (outfit.top === 'swimsuit' ? top : skin) : bottom;
    g.loft(
      [
        [-0.09, hips * 0.8, deep * 0.9],
        [-0.03, hips, deep * 1.08],
        [0.016, hips * 0.97, deep * 1.03 + 0.05 * preg],
        [0.05, waist * 0.9, deep * 0.86 + 0.05 * preg],
      ],
      segments + 2,
      colour,
    );
    // Whoever tucks his shirt in shows his belt.
    if (outfit.top === 'shirt' && !isSkirt && legs !== 'none')
      g.loft(
        [
          [0.012, hips * 1.07, deep * 1.16 + belly],
          [0.042, hips * 1.06, deep * 1.15 + belly],
        ],
        segments + 2,
        mulCol(colour, 0.6),
      );
  }, atlas);

  const thick = 0.068 + 0.028 * fat + 0.008 * fit;
  const thigh = made((g) => {
    const cover = isSkirt ? skirt : isBareLeg && legs === 'none' ? skin : bottom;
    if (isSkirt) {
      g.loft(
        [
          [-0.01 - (isLongSkirt ? THIGH : 0.36), 0.135, 0.14],
          [-0.16, 0.118, 0.125],
          [0.03, thick + 0.03, thick + 0.035],
        ],
        segments,
        cover,
        { cell: isDress ? cloth : 'white' },
      );
      g.loft(
        [
          [-THIGH, thick * 0.68, thick * 0.7],
          [-0.2, thick * 0.9, thick * 0.92],
        ],
        7,
        skin,
      );
      return;
    }
    const isShort = legs === 'shorts' || legs === 'trunks';
    if (isShort) {
      g.loft(
        [
          [-THIGH, thick * 0.68, thick * 0.72],
          [-0.2, thick * 0.94, thick * 0.96],
        ],
        7,
        skin,
      );
      g.loft(
        [
          [legs === 'trunks' ? -0.14 : -0.27, thick + 0.016, thick + 0.018],
          [0.02, thick * 1.12, thick * 1.14],
        ],
        segments,
        cover,
      );
      return;
    }
    const slack = legs === 'none' ? 0 : legs === 'sweatpants' || legs === 'pyjamas' ? 0.014 : 0.006;
    g.loft(
      [
        [-THIGH, thick * 0.7 + slack, thick * 0.74 + slack],
        [-0.2, thick * 0.96 + slack, thick + slack],
        [0.02, thick * 1.12 + slack, thick * 1.14 + slack],
      ],
      segments,
      cover,
      { cell: legs === 'pyjamas' ? 'stripes' : 'white' },
    );
  }, atlas);
  const shin = made((g) => {
    const calf = 0.05 + 0.016 * fat;
    const slack = legs === 'jeans' ? 0.006 : 0.012;
    if (isLongSkirt)
      g.loft(
        [
          [-SHIN + 0.05, 0.15, 0.155],
          [0, 0.135, 0.14],
        ],
        segments,
        skirt,
        { cell: isDress ? cloth : 'white' },
      );
    const isSkin = isBareLeg;
    const colour = isSkin ? skin : bottom;
    const more = isSkin ? 0 : slack;
    g.loft(
      [
        [-SHIN + 0.02, calf * 0.64 + more, calf * 0.7 + more],
        [-0.26, calf * 0.92 + more, calf + more, 0, -0.008],
        [-0.1, calf * 1.06 + more, calf * 1.16 + more, 0, -0.01],
        [0.02, calf * 1.06 + more, calf * 1.1 + more],
      ],
      8,
      colour,
      { cell: legs === 'pyjamas' ? 'stripes' : 'white' },
    );
  }, atlas);
  const foot = made((g) => {
    const colour = shoes;
    g.loft(
      [
        [-0.062, 0.046, 0.105, 0, 0.045],
        [-0.038, 0.046, 0.104, 0, 0.045],
        [-0.004, 0.036, 0.062, 0, 0.012],
        [0.03, 0.034, 0.04, 0, -0.004],
      ],
      9,
      colour,
    );
    if (outfit.shoes !== 'skin')
      g.loft(
        [
          [-0.072, 0.049, 0.11, 0, 0.045],
          [-0.056, 0.049, 0.11, 0, 0.045],
        ],
        9,
        mulCol(colour, 0.5),
      );
  }, atlas);

  const upper = 0.046 + 0.014 * fat + 0.014 * fit * (f ? 0.4 : 1);
  const sleeve = isBare || outfit.top === 'tank' || outfit.top === 'swimsuit' || outfit.top === 'gown' ? skin : top;
  const arm = made((g) => {
    g.loft(
      [
        [-0.27, upper * 0.76, upper * 0.8],
        [-0.12, upper * 0.94, upper],
        [-0.02, upper * 1.04, upper * 1.06],
        [0.02, upper * 0.98, upper],
        [0.038, upper * 0.72, upper * 0.74],
        [0.048, upper * 0.3, upper * 0.3],
      ],
      8,
      isLong ? sleeve : skin,
      { cell: isLong ? cloth : 'white' },
    );
    if (!isLong && sleeve !== skin)
      g.loft(
        [
          [-0.14, upper * 1.22, upper * 1.26],
          [-0.02, upper * 1.16, upper * 1.2],
          [0.02, upper * 1.06, upper * 1.08],
          [0.04, upper * 0.78, upper * 0.78],
          [0.052, upper * 0.3, upper * 0.3],
        ],
        8,
        sleeve,
        { cell: cloth },
      );
  }, atlas);
  const fore = made((g) => {
    const wrist = 0.029 + 0.006 * fat;
    g.loft(
      [
        [-0.22, wrist + (isLong ? 0.008 : 0), wrist + (isLong ? 0.008 : 0)],
        [-0.09, upper * 0.78, upper * 0.82],
        [0.015, upper * 0.78, upper * 0.8],
      ],
      8,
      isLong ? sleeve : skin,
      { cell: isLong ? cloth : 'white' },
    );
    g.sphere(0, 0.004, -0.262, 0.03, 0.022, 0.045, 8, 5, skin);
    g.rod([0.012, 0.014, -0.24], [0.022, 0.036, -0.272], 0.0105, 0.009, skin, 5);
  }, atlas);

  const old = sim.age === 'elder';
  const jaw = 0.074 + 0.018 * look.jaw + 0.012 * fat;
  const face = 0.1;
  const head = made((g) => {
    g.loft(
      [
        [0.006, 0.03, 0.04, 0, 0.024],
        [0.028, jaw * 0.74, 0.076, 0, 0.02],
        [0.058, jaw, 0.094, 0, 0.008],
        [0.1, 0.094, 0.106, 0, 0],
        [0.15, 0.099, 0.112, 0, -0.004],
        [0.2, 0.093, 0.104, 0, -0.006],
        [0.238, 0.066, 0.074, 0, -0.008],
        [0.256, 0.02, 0.024, 0, -0.008],
      ],
      14,
      skin,
    );
    const nose = 0.011 + 0.008 * look.nose;
    g.sphere(0, face + 0.012, 0.104, nose, 0.016 + 0.01 * look.nose, 0.014, 8, 5, mulCol(skin, 0.97));
    g.rod([0, face + 0.004, 0.138], [0, face + 0.013, 0.108], 0.008, nose * 0.8, mulCol(skin, 1), 5);
    for (const side of [-1, 1]) {
      g.sphere(side * 0.1, -0.006, 0.118, 0.014, 0.02, 0.027, 7, 5, mulCol(skin, 0.94));
      // Cheeks keep a little colour.
      g.sphere(
        side * 0.053,
        face - 0.0292,
        0.097,
        0.019,
        0.0085,
        0.014,
        8,
        5,
        mixCol(skin, [0.93, 0.5, 0.46], f || small ? 0.2 : 0.08),
      );
      const brow = old ? mixCol(look.hairColor, '#d8d8dc', 0.5) : mulCol(look.hairColor, 0.8);
      const [inner, outer] = look.brows === 1 ? [0.176, 0.174] : look.brows === 2 ? [0.172, 0.176] : [0.178, 0.173];
      g.beam([side * 0.018, face + 0.006, inner], [side * 0.058, face - 0.012, outer], f ? 0.0032 : 0.0052, brow, {
        n: [0, 1, 0.2],
      });
    }
    if (old)
      for (const side of [-1, 1])
        g.beam([side * 0.03, face + 0.002, 0.09], [side * 0.04, face - 0.008, 0.066], 0.0016, mulCol(skin, 0.78), {
          n: [0, 1, 0],
        });
    beardOf(g, look.beard, col(look.hairColor), jaw, face);
    glassesOf(g, look.glasses, face);
    buildHair(g, sim);
    if (outfit.hat)
      g.loft(
        [
          [0.2, 0.118, 0.13, 0, 0],
          [0.26, 0.12, 0.13, 0, 0],
          [0.285, 0.08, 0.09, 0, 0],
        ],
        14,
        top,
      ),
        g.quad([-0.09, 0.1, 0.205], [0.09, 0.1, 0.205], [0.06, 0.19, 0.195], [-0.06, 0.19, 0.195], [0.1, 0.1, 0.14], {
          n: [0, 0, 1],
        });
  }, atlas);

  const eye = (g: Geo, isShut: boolean) => {
    for (const side of [-1, 1]) {
      const [x, y, z] = [side * 0.038, face - 0.0005, 0.134];
      if (isShut) {
        g.sphere(x, y - 0.002, z, 0.022, 0.008, 0.014, 8, 5, mulCol(skin, 0.93));
        g.beam([x - 0.018, y + 0.006, z - 0.006], [x + 0.018, y + 0.006, z - 0.006], 0.0022, [0.2, 0.13, 0.1], {
          n: [0, 1, 0],
        });
        continue;
      }
      g.sphere(x, y - 0.001, z, 0.0235, 0.008, 0.0205, 10, 6, [0.98, 0.98, 0.97]);
      g.sphere(x - side * 0.001, y + 0.0045, z, 0.0125, 0.0048, 0.0145, 9, 5, look.eyes);
      g.sphere(x - side * 0.001, y + 0.0075, z, 0.0068, 0.0032, 0.0078, 7, 4, [0.05, 0.05, 0.07]);
      g.sphere(x + 0.004, y + 0.0102, z + 0.005, 0.0026, 0.0016, 0.0026, 5, 3, [1, 1, 1], { e: 0.8 });
      for (const [a, b] of [
        [-0.021, -0.008],
        [-0.008, 0.008],
        [0.008, 0.021],
      ] as const) {
        const lash = (dx: number): [number, number, number] => [x + dx, y + 0.004, z + 0.0205 - 16 * dx * dx];
        g.beam(lash(a), lash(b), f ? 0.0034 : 0.002, [0.16, 0.1, 0.09], { n: [0, 1, 0.4] });
      }
    }
  };
  return {
    key,
    pelvis,
    torso,
    head,
    arm,
    fore,
    thigh,
    shin,
    foot,
    eyes: made((g) => eye(g, false), atlas),
    lids: made((g) => eye(g, true), atlas),
    mouths: [0, 1, 2, 3].map((kind) => made((g) => mouthOf(g, kind, face + 0.001 + 0.002 * big), atlas)),
  };
}

function beardOf(g: Geo, kind: string, colour: Colour, jaw: number, face: number): void {
  if (!kind) return;
  if (kind === 'stubble') {
    g.loft(
      [
        [0.018, jaw * 0.7, 0.07, 0, 0.024],
        [0.04, jaw * 0.98, 0.088, 0, 0.016],
        [0.062, jaw * 1.01, 0.0935, 0, 0.009],
      ],
      14,
      mixCol(colour, '#c8a088', 0.72),
    );
    return;
  }
  if (kind !== 'goatee')
    g.rod([-0.032, face + 0.004, 0.084], [0, face + 0.011, 0.09], 0.007, 0.009, colour, 6),
      g.rod([0.032, face + 0.004, 0.084], [0, face + 0.011, 0.09], 0.007, 0.009, colour, 6);
  if (kind === 'moustache') return;
  if (kind === 'goatee') g.sphere(0, face - 0.006, 0.034, 0.027, 0.02, 0.026, 8, 5, colour);
  else {
    const low = kind === 'long' ? -0.09 : -0.014;
    g.loft(
      [
        [low, 0.035, 0.03, 0, 0.07],
        [0.01, jaw * 0.86, 0.082, 0, 0.028],
        [0.044, jaw * 1.07, 0.1, 0, 0.013],
        [0.084, jaw * 1.1, 0.06, 0, -0.012],
      ],
      14,
      colour,
      { cell: 'fabric' },
    );
  }
}

function glassesOf(g: Geo, kind: string, face: number): void {
  if (!kind) return;
  const frame: Colour = kind === 'round' ? [0.75, 0.6, 0.25] : [0.12, 0.12, 0.14];
  for (const side of [-1, 1]) {
    const at = (i: number): [number, number, number] => {
      const angle = (i * Math.PI) / 4 + (kind === 'round' ? 0 : Math.PI / 8);
      return [
        side * 0.039 + 0.029 * Math.cos(angle),
        face + 0.014,
        0.133 + (kind === 'round' ? 0.027 : 0.021) * Math.sin(angle),
      ];
    };
    for (let part = 0; part < 8; part++) g.beam(at(part), at(part + 1), 0.0026, frame, { n: [0, 1, 0.2] });
    if (kind === 'sun') g.sphere(side * 0.039, face + 0.013, 0.133, 0.027, 0.003, 0.021, 8, 4, [0.1, 0.1, 0.14]);
    g.beam([side * 0.066, face + 0.012, 0.14], [side * 0.102, 0, 0.138], 0.0026, frame);
  }
  g.beam([-0.011, face + 0.016, 0.138], [0.011, face + 0.016, 0.138], 0.0026, frame);
}

function partsOf(sim: Sim, atlas: Geo['atlas'], now: number): Parts {
  const belly = sim.preg ? Math.floor(dims(sim, now).preg * 6) : 0;
  const key = `${sim.age}${sim.outfit}${sim.outfit === 'work' ? (sim.job?.c ?? '') : ''}${belly}`;
  const there = sim._body as Parts | undefined;
  if (there?.key === key) return there;
  const parts = buildParts(sim, key, atlas, now);
  sim._body = parts;
  return parts;
}

export interface Placing {
  x: number;
  y: number;
  z: number;
  yaw: number;
  pose: Pose;
  now?: number;
  opacity?: number;
  tint?: Colour;
}

export interface Emitted {
  head: [number, number, number];
  hand: Mat;
  k: number;
}

/** Adds a whole person; tells where his head is, and how a thing in his right hand stands. */
export function emitSim(
  geo: Geo,
  sim: Sim,
  atlas: Geo['atlas'],
  { x, y, z, yaw, pose, now = 0, opacity, tint }: Placing,
): Emitted {
  const parts = partsOf(sim, atlas, now);
  const { k, head: big } = dims(sim, now);
  const put = (part: Float32Array, matrix: Mat) => geo.push(part, matrix, tint, opacity);
  const angle = yaw + pose.spin - Math.PI / 2; // Local +y is where he looks.
  const legs = sim.isKid ? 0.9 : 1;
  let root = all(move(x, y, z), turnZ(angle), grow(k));
  if (pose.lie !== 0) root = all(root, move(0, 0, 0.11), turnX((Math.PI / 2) * pose.lie), move(0, 0, pose.bob));
  else root = mul(root, move(0, 0, HIP * legs - pose.drop + pose.bob));
  const hips = all(root, turnY(pose.side * 0.5));
  put(parts.pelvis, hips);
  const chest = all(hips, turnX(-pose.lean), turnY(-pose.side), turnZ(pose.twist));
  put(parts.torso, chest);
  const neck = all(
    chest,
    move(0, 0, NECK + 0.02),
    turnZ(pose.turn),
    turnX(-pose.nod),
    turnY(pose.tilt),
    grow((sim.isKid ? 1.14 : 1.27) * big),
  );
  put(parts.head, neck);
  put(pose.lids ? parts.lids : parts.eyes, neck);
  put(parts.mouths[pose.mouth] ?? parts.mouths[0]!, neck);
  let hand = chest;
  const leg = (side: number, [swing, spread, bend]: Limb) => {
    const thigh = all(hips, move(side * 0.078, 0, -0.03), turnY(-side * spread), turnX(swing), grow(legs));
    put(parts.thigh, thigh);
    const shin = all(thigh, move(0, 0, -THIGH), turnX(bend));
    put(parts.shin, shin);
    put(
      parts.foot,
      all(shin, move(0, 0, -SHIN + 0.04), turnX(pose.lie ? -0.6 : -(swing + bend) * (swing > 1 ? 1 : 0.5))),
    );
  };
  leg(1, pose.lL);
  leg(-1, pose.lR);
  const shoulder = (sim.gender === 'f' ? 0.14 : 0.159) + 0.042 * (sim.look.fat || 0.3) + 0.016 * (sim.look.fit || 0.4);
  const limb = (side: number, [swing, spread, bend]: Limb) => {
    // Spread arms go outwards, also when they are raised.
    const outwards = Math.cos(swing) < 0 ? side : -side;
    const arm = all(chest, move(side * shoulder, 0, 0.445), turnY(outwards * spread), turnX(swing));
    put(parts.arm, arm);
    const fore = all(arm, move(0, 0, -0.265), turnX(bend));
    put(parts.fore, fore);
    if (side < 0) hand = all(fore, move(0, 0, -0.27));
  };
  limb(1, pose.aL);
  limb(-1, pose.aR);
  const at = all(neck, move(0, 0, 0.13));
  return { head: [at[12]!, at[13]!, at[14]!], hand, k };
}
