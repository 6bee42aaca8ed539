// What suited men are made of, each piece in the frame of its bone: a joint at the origin, the bone down along −y.

import { K } from '#kits/films/kit.ts';
import { cloth, cutRows, type Row, rowAt, surfaceAt, torsoRows } from '#kits/films/person/cloth.ts';
import type { Size } from '#kits/films/person/sizes.ts';
import { baseShape, type PortraitHead } from '#kits/films/portrait/shape.ts';
import { loft, type Ring } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';

export interface Body {
  D: Size;
  /** Girth of the limbs. */
  k: number;
}
export interface Outfit {
  jacket: Colour;
  shirt: Colour;
  cuff?: Colour;
  pants: Colour;
  vest?: Colour;
  sock: Colour;
  shoe: Colour;
  tie?: Colour;
  /** Peaked lapels. */
  peak?: boolean;
  /** The jacket is a coat that hangs down so far below the hips. */
  coat?: number;
}
/** The sculpted head with the names that its own pieces have here. */
export interface Head extends PortraitHead {
  rz: number;
}

// ── The head ──

/** Yaw, pitch and length of the locks that hang before each ear. */
const locks = [
  [1.18, 0.42, 0.17],
  [1.28, 0.36, 0.18],
  [1.38, 0.3, 0.17],
  [1.48, 0.24, 0.16],
] as const;
export function buildFrontLocks(b: Builder, head: Head, hair: Colour, only?: 1 | -1): void {
  for (const s of [-1, 1] as const) {
    if (only && only !== s) continue;
    locks.forEach(([yaw, pitch, length], k) => {
      const root = V3.mul(baseShape(head, s * yaw, pitch), 1.05);
      const n = V3.norm([root[0], 0, root[2]]);
      const points = Array.from({ length: 7 }, (_, at): V => {
        const v = at / 6;
        return [
          root[0] + n[0] * 0.018 * Math.sin(0.7 * Math.PI * v) + 0.004 * s * Math.sin(5 * v + k),
          root[1] - length * v,
          root[2] + n[2] * 0.012 * v + 0.005 * Math.sin(4 * v + k),
        ];
      });
      K.tube(
        b,
        points,
        points.map((_, at) => 0.014 * (1 - at / 9)),
        6,
        hair,
      );
    });
  }
}

/**
 * The place of something that hangs from a head. Gravity 0 keeps it fixed to the head, 1 lets it hang straight down; `swing`
 * pushes it.
 */
export function hangMatrix(head: Matrix, origin: readonly number[], swing: readonly number[], gravity: number): Matrix {
  const rest = M4.chain(head, M4.translate(origin[0]!, origin[1]!, origin[2]!));
  const o = M4.point(rest, [0, 0, 0]);
  const d0 = V3.norm(M4.dir(rest, [0, -1, 0]));
  const want = V3.norm(V3.add(V3.add(V3.mul(d0, 1 - gravity), [0, -gravity, 0]), swing));
  const axis = V3.cross(d0, want);
  const far = V3.len(axis);
  if (far < 1e-5) return rest;
  const loose = new Float32Array(rest);
  loose.set([0, 0, 0], 12);
  const angle = Math.atan2(far, clamp(V3.dot(d0, want), -1, 1));
  return M4.chain(M4.translate(o[0], o[1], o[2]), around(V3.mul(axis, 1 / far), angle), loose);
}
function around([x, y, z]: V, angle: number): Matrix {
  const [s, c] = [Math.sin(angle), Math.cos(angle)];
  const k = 1 - c;
  return new Float32Array([
    x * x * k + c,
    x * y * k + z * s,
    x * z * k - y * s,
    0,
    x * y * k - z * s,
    y * y * k + c,
    y * z * k + x * s,
    0,
    x * z * k + y * s,
    y * z * k - x * s,
    z * z * k + c,
    0,
    0,
    0,
    0,
    1,
  ]);
}

// ── Garments ──

type AngleAt = (y: number) => number;
/** A strip of cloth on a body, between two heights and two angles; 0 is the front, π/2 its left. */
export function band(
  b: Builder,
  surface: readonly Row[],
  y0: number,
  y1: number,
  a0f: AngleAt,
  a1f: AngleAt,
  lift: number,
  colour: Colour,
  nv: number,
  nu: number,
): void {
  for (let row = 0; row < nv; row++) {
    const heights = [row, row + 1].map((at) => y0 + ((y1 - y0) * at) / nv) as [number, number];
    for (let column = 0; column < nu; column++) {
      const at = (y: number, edge: number) => a0f(y) + ((a1f(y) - a0f(y)) * edge) / nu;
      const [low, high] = heights;
      const corners = [
        [low, column],
        [low, column + 1],
        [high, column + 1],
        [high, column],
      ].map(([y, edge]) => surfaceAt(surface, y!, at(y!, edge!), lift)) as [V, V, V, V];
      const am = at((low + high) / 2, column + 0.5);
      const n = V3.norm([Math.sin(am), 0.12, Math.cos(am)]);
      b.quad(...corners, colour, null, [n, n, n, n]);
    }
  }
}

/** How wide a lapel is over the button, as an angle. The dip is the notch between it and the collar. */
export function lapelW({ peak }: Pick<Outfit, 'peak'>, y: number): number {
  const pk = peak ? 0.62 : 0.5;
  const rows = [
    [0, 0],
    [0.12, 0.3],
    [0.235, pk],
    [0.25, 0.9 * pk],
    [0.265, 0.22],
    [0.3, 0.28],
    [0.345, 0.22],
  ] as const;
  if (y < 0) return 0;
  const next = rows.findIndex(([height]) => height >= y);
  if (next < 0) return 0.22;
  const [[ya, wa], [yb, wb]] = [rows[Math.max(0, next - 1)]!, rows[next]!];
  return yb === ya ? wb : wa + ((wb - wa) * (y - ya)) / (yb - ya);
}

const ring = (y: number, rx: number, rz: number, col: Colour, cz = 0): Ring => ({ y, rx, rz, col, cz });

/** Chest with shirt, waistcoat, tie and jacket, from the waist up. */
export function buildTorso(b: Builder, { D }: Body, outfit: Outfit): void {
  const rows = torsoRows(D);
  const top = D.neckY - 0.012;
  const button = top - 0.345;
  const open: AngleAt = (y) => 0.62 * clamp((y - button) / 0.33) ** 0.8;
  cloth(b, rows, 0.006, () => 0, outfit.shirt, 22);
  if (outfit.vest !== undefined) {
    const edge: AngleAt = (y) => 0.04 + 0.5 * clamp((y - button - 0.1) / 0.2);
    for (const s of [1, -1])
      band(
        b,
        rows,
        rows[0]![0] + 0.02,
        top - 0.08,
        (y) => s * edge(y),
        () => s * 1.3,
        0.012,
        outfit.vest,
        10,
        6,
      );
    for (const y of [-0.06, 0, 0.06, 0.12])
      b.at(...surfaceAt(rows, button + 0.06 + y, 0.06, 0.016), () => b.ellipsoid(0.006, 0.006, 0.004, 6, 4, 0xf0e0b0));
  }
  if (outfit.tie !== undefined) {
    const narrow: AngleAt = (y) => 0.1 + 0.16 * clamp((top - 0.05 - y) / 0.25);
    band(b, rows, button - 0.02, top - 0.035, (y) => -narrow(y), narrow, 0.0165, outfit.tie, 8, 2);
    b.at(...surfaceAt(rows, top - 0.028, 0, 0.012), () =>
      b.ellipsoid(0.019, 0.016, 0.012, 8, 5, shade(outfit.tie!, 0.85)),
    );
  }
  // From the hips down it is the skirt's turn, which goes with the pelvis.
  const jacketRows = cutRows(rows, -0.03 - D.chestY, top - 0.021);
  const opening = (y: number) => {
    const [, a] = rowAt(rows, y);
    return Math.sin(open(y)) * (a + 0.021) + (y < button ? 0.012 + 0.12 * (button - y) : 0);
  };
  cloth(b, jacketRows, 0.021, opening, outfit.jacket, 30);
  for (const s of [1, -1]) {
    const inner: AngleAt = (y) => s * (open(y) - 0.015);
    band(
      b,
      rows,
      button,
      top - 0.012,
      inner,
      (y) => s * (open(y) + lapelW(outfit, y - button)),
      0.0265,
      shade(outfit.jacket, 1.16),
      16,
      3,
    );
  }
  b.at(...surfaceAt(rows, button - 0.012, 0.05, 0.026), () =>
    b.ellipsoid(0.009, 0.009, 0.005, 8, 4, shade(outfit.jacket, 0.5)),
  );
  const [, a, depth, c] = rowAt(rows, top - 0.02);
  // A collar, and the neck that comes out of it.
  b.at(0, top - 0.012, c, () =>
    b.prism(14, a + 0.012, depth + 0.012, -0.024, a * 0.92 + 0.004, depth * 0.92 + 0.004, 0.026, outfit.shirt, {
      capTop: false,
      capBottom: false,
    }),
  );
}

export const buildNeck = (b: Builder, { k }: Body, skin: Colour): void => {
  const thick = 0.052 * k;
  loft(
    b,
    [
      ring(-0.05, thick * 1.06, thick * 1.04, skin, -0.004),
      ring(0.03, thick, thick, skin),
      ring(0.1, thick * 0.98, thick, skin, 0.01),
    ],
    12,
  );
};

/** Hips with the belt; the skirt of the jacket is a mesh of its own, since it flares. */
export function buildHips(b: Builder, { D, k }: Body, { pants }: Outfit): void {
  const wide = D.hips * k;
  loft(
    b,
    [
      ring(-0.12, wide * 0.62, 0.075 * k, pants),
      ring(-0.085, wide * 0.93, 0.104 * k, pants),
      ring(-0.02, wide * 1.02, 0.11 * k, pants),
      ring(0.06, wide * 0.98, 0.103 * k, pants),
      ring(0.11, wide * 0.9, 0.096 * k, pants),
    ],
    14,
    { capBottom: true },
  );
}
export function buildTails(b: Builder, { D }: Body, { jacket, coat = 0.12 }: Outfit): void {
  const low = -0.09 - coat;
  const top = 0.08;
  const body = torsoRows(D);
  // It comes out of the jacket, so that no edge of either is seen however he bends, and is wider the further down it hangs.
  const rows: Row[] = Array.from({ length: 10 }, (_, at) => {
    const y = low + ((top - low) * at) / 9;
    const [, wide, deep, ahead] = rowAt(body, Math.max(-0.02, y) - D.chestY);
    const flare = 1 + 0.22 * clamp(y / low) ** 1.3 * (coat / 0.12) ** 0.5;
    const inside = 0.036 * clamp(y / top);
    return [y, wide * flare - inside, deep * flare - inside, ahead];
  });
  cloth(b, rows, 0.023, (y) => 0.016 + 0.16 * Math.max(0, 0.03 - y), jacket, 28);
  const inside = shade(jacket, 0.45);
  cloth(b, rows, 0.019, (y) => 0.018 + 0.16 * Math.max(0, 0.03 - y), inside, 20);
  for (const s of [1, -1])
    band(
      b,
      rows,
      -0.06,
      -0.035,
      () => s * 0.55,
      () => s * 1.25,
      0.027,
      shade(jacket, 0.82),
      1,
      5,
    );
}

// ── Limbs ──

export function buildUpper(b: Builder, { D, k }: Body, { jacket }: Outfit): void {
  b.at(0, -0.02, 0, () => b.ellipsoid(0.064 * k, 0.066 * k, 0.066 * k, 9, 6, jacket));
  const rings = [
    ring(-D.upper - 0.01, 0.052 * k, 0.054 * k, jacket),
    ring(-0.18, 0.06 * k, 0.062 * k, jacket),
    ring(-0.04, 0.068 * k, 0.07 * k, jacket),
    ring(0.02, 0.064 * k, 0.066 * k, jacket),
    // Closed above, or a raised arm would show the inside of its sleeve.
    ring(0.044, 0.05 * k, 0.052 * k, jacket),
    ring(0.058, 0.024 * k, 0.026 * k, jacket),
  ];
  loft(b, rings, 10, { capTop: true, capBottom: true });
}

export function buildFore(b: Builder, { D, k }: Body, { jacket, shirt, cuff = shirt }: Outfit): void {
  b.ellipsoid(0.057 * k, 0.057 * k, 0.057 * k, 8, 5, jacket);
  b.at(0, -D.fore + 0.02, 0, () =>
    b.prism(10, 0.041 * k, 0.044 * k, -0.026, 0.041 * k, 0.044 * k, 0.012, cuff, { capTop: false }),
  );
  const rings = [
    ring(-D.fore + 0.012, 0.047 * k, 0.05 * k, jacket),
    ring(-0.16, 0.052 * k, 0.055 * k, jacket),
    ring(0, 0.056 * k, 0.058 * k, jacket),
  ];
  loft(b, rings, 10);
}

export function buildThigh(b: Builder, { D, k }: Body, { pants }: Outfit): void {
  const rings = [
    ring(-D.thigh - 0.01, 0.06 * k, 0.064 * k, pants),
    ring(-0.22, 0.074 * k, 0.078 * k, pants),
    ring(-0.05, 0.084 * k, 0.088 * k, pants),
    ring(0.03, 0.076 * k, 0.08 * k, pants),
  ];
  loft(b, rings, 10, { capTop: true, capBottom: true });
}

export function buildShin(b: Builder, { D, k }: Body, { pants, vest, sock }: Outfit): void {
  b.prism(10, 0.04, 0.042, -D.shin - 0.012, 0.043, 0.045, -D.shin + 0.08, sock, { capTop: false, capBottom: false });
  const f = vest === undefined ? 1 : 1.25;
  b.ellipsoid(0.058 * k, 0.056 * k, 0.062 * k, 8, 5, pants);
  const hem = -D.shin + 0.035;
  const [rx, rz] = [0.06 * k * f, 0.064 * k * f];
  b.at(0, hem, 0, () =>
    b.prism(10, rx, rz, -0.004, 0.02, 0.02, 0.002, shade(pants, 0.5), { capTop: false, capBottom: false }),
  );
  loft(
    b,
    [ring(hem, rx, rz, pants), ring(-0.3, 0.052 * k, 0.056 * k, pants), ring(0, 0.058 * k, 0.062 * k, pants)],
    10,
  );
}

export function buildFoot(b: Builder, { sock, shoe }: Outfit): void {
  b.prism(10, 0.042, 0.05, -0.05, 0.04, 0.042, 0.02, sock, { capBottom: false });
  b.at(0, -0.045, 0, () => b.ellipsoid(0.045, 0.038, 0.05, 8, 5, shoe));
  b.at(0, -0.062, 0.06, () => b.box(0.088, 0.048, 0.22, shoe));
  b.at(0, -0.06, 0.16, () => b.ellipsoid(0.044, 0.026, 0.05, 8, 4, shade(shoe, 1.25)));
  b.at(0, -0.088, 0.058, () => b.box(0.09, 0.012, 0.226, 0x16100c));
}

/** Lit, along +z. */
export function buildCigarette(b: Builder): void {
  for (const [z0, z1, r0, r1, colour, sides] of [
    [-0.02, 0, 0.0044, 0.0044, [0.86, 0.62, 0.3, 0], 8],
    [0, 0.062, 0.0042, 0.0042, [0.95, 0.94, 0.9, 0], 8],
    [0.062, 0.068, 0.0041, 0.0036, [1, 0.45, 0.12, 0.9], 8],
    [0.068, 0.071, 0.0036, 0.002, [0.4, 0.38, 0.36, 0], 6],
  ] as const) {
    const ends = [
      [0, 0, z0],
      [0, 0, z1],
    ];
    K.tube(b, ends, [r0, r1], sides, colour);
  }
}

/** A hat with a dent and a brim, over the head's middle. */
export function buildHat(b: Builder, { rx, ry, rz }: Head, felt: Colour, ribbon: Colour): void {
  b.push(M4.translate(0, 0.52 * ry, -0.008), M4.rotX(-0.06));
  const wide = [rx * 1.13, rz * 1.16] as const;
  b.prism(24, wide[0] * 1.62, wide[1] * 1.5, -0.004, wide[0] * 1.66, wide[1] * 1.54, 0.003, felt);
  b.prism(24, wide[0], wide[1], 0, wide[0] * 0.99, wide[1] * 0.99, 0.028, ribbon, { capTop: false, capBottom: false });
  b.prism(24, wide[0] * 0.985, wide[1] * 0.985, 0.026, wide[0] * 0.84, wide[1] * 0.88, 0.1, felt, {
    capBottom: false,
    topColor: shade(felt, 0.8),
  });
  b.pop();
}

/** A notebook in a left hand; it is never closed. */
export function buildNotebook(b: Builder): void {
  b.box(0.1, 0.008, 0.14, 0x8a2a2a);
  b.at(0, 0.007, 0, () => b.box(0.092, 0.006, 0.132, 0xf6f0e0));
  for (let row = 0; row < 6; row++) b.at(0, 0.0105, -0.045 + row * 0.017, () => b.box(0.07, 0.0006, 0.002, 0x3a4a7a));
}
