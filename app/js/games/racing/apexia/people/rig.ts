import { clamp, lerp } from '../core/math.ts';
import { normFit } from '../festival/wear.ts';
import { Batch, type Colour, col, MAT, shade } from '../scene/batch.ts';
import { BLANK, CLOTH, FACE, type Look, regionUv, STYLES } from './look.ts';
import { beard, blob, headPatch, onHead, type Ring, ramp, type Skull, strand, tube, wrap } from './shapes.ts';

export const BONES = [
  'hips',
  'chest',
  'head',
  'armL',
  'foreL',
  'handL',
  'armR',
  'foreR',
  'handR',
  'thighL',
  'shinL',
  'footL',
  'thighR',
  'shinR',
  'footR',
] as const;
export type Bone = (typeof BONES)[number];
export const BONE = Object.fromEntries(BONES.map((name, at) => [name, at])) as Record<Bone, number>;

/** Metres of somebody of middle height. */
export const SIZE = {
  hips: 0.93,
  spine: 0.47,
  neck: 0.1,
  shoulder: 0.185,
  arm: 0.285,
  fore: 0.255,
  hand: 0.155,
  hip: 0.092,
  thigh: 0.43,
  shin: 0.43,
} as const;

export interface Rig {
  /** As it was built, each piece in the frame of its bone. */
  data: Uint8Array<ArrayBuffer>;
  idx: Uint16Array<ArrayBuffer>;
  ni: number;
  /** Indices before the head, which comes last. */
  head: number;
  bones: Uint8Array;
  s: number;
}

const skullOf = ({ sex, build }: Look): Skull => ({
  rx: 0.077 + 0.004 * build,
  ry: 0.121,
  rz: 0.097,
  jaw: sex === 'f' ? 0.6 : 0.74 + 0.06 * build,
});

/** Down to where hair covers the skull, by how far round the head one looks. */
const hairline = (a: number): number => lerp(lerp(0.86, 1.3, ramp(0.55, 1.1, a)), 1.95, ramp(1.3, 2.5, a));
const SKULL_END = 2.1;
const HAT_LINE = 1.12;

export function hairPlan(look: { hair: string; cover?: string }, a: number): { cover: number; drop: number } {
  const style = STYLES[look.hair];
  if (!style) return { cover: 0, drop: 0 };
  let cover = hairline(a) - (style.line ?? 0) * ramp(1, 0, a);
  if (style.fringe && a < 0.8) cover = Math.max(cover, 0.92 + style.fringe * (1 - (a / 0.8) ** 6));
  let drop = 0;
  if (style.drop) {
    const [, d1, d2] = style.drop;
    const from = style.dropFrom ?? 0.75;
    if (a >= from)
      drop = a < 1.2 ? d1 * ramp(from, 1.2, a) : a < 2.2 ? d1 + (d2 - d1) * ramp(Math.max(1.2, from), 2.2, a) : d2;
    if (drop > 0.002) cover = lerp(cover, Math.max(cover, SKULL_END), ramp(from, from + 0.45, a));
  }
  if (look.cover === 'cap') cover = Math.max(cover, HAT_LINE + 0.05);
  return { cover, drop };
}

/** Builds somebody, dressed, in pieces that can be moved. */
export function buildRig(look: Look): Rig {
  const b = new Batch(4096);
  b.uvw = BLANK;
  const owners: number[] = [];
  const piece = (bone: Bone, build: () => void) => {
    build();
    while (owners.length < b.n) owners.push(BONE[bone]);
  };
  const fit = normFit(look.fit);
  const skin = col(look.skin);
  const f = look.sex === 'f';
  const k = 1 + 0.13 * look.build + (f ? -0.06 : 0);
  const top = fit.top!;
  const isSuit = top.item.kind === 'suit';
  const legs = fit.legs;
  const topCol = col(top.col);
  const outer = fit.outer;
  const outerCol = outer && col(outer.col);
  const trousers = isSuit ? topCol : col(legs!.col);
  const cloth = regionUv(CLOTH);
  const white: Colour = [255, 255, 255, 255];

  // ── The middle ──
  piece('hips', () => {
    const r = (f ? 0.172 : 0.158) * k;
    tube(
      b,
      [
        [-0.1, r * 0.62, 0.09 * k],
        [-0.04, r, 0.118 * k],
        [0.05, r * 0.97, 0.112 * k],
        [0.1, r * 0.9, 0.1 * k],
      ],
      12,
      trousers,
    );
    tube(
      b,
      [
        [0.075, r * 0.95, 0.108 * k],
        [0.1, r * 0.94, 0.107 * k],
      ],
      12,
      isSuit ? trousers : col('#3a2a1e'),
      MAT.TRIM,
    );
    if (legs?.item.kind === 'skirt' || outer?.item.kind === 'coat') {
      const colour = outer?.item.kind === 'coat' ? outerCol! : trousers;
      tube(
        b,
        [
          [0.09, r * 1.04, 0.12 * k],
          [-0.1, r * 1.16, 0.15 * k, -0.02],
          [-0.3, r * 1.3, 0.17 * k, -0.05],
        ],
        14,
        colour,
      );
    }
  });
  piece('chest', () => {
    const chest = f ? 0.15 : 0.172;
    const rings = (grow: number, from = 0): Ring[] =>
      (
        [
          [0.06, 0.148 * k, 0.1 * k],
          [0.16, (f ? 0.132 : 0.15) * k, 0.096 * k],
          [0.27, chest * k, (f ? 0.122 : 0.112) * k, f ? -0.012 : 0],
          [0.36, (chest + 0.012) * k, 0.106 * k],
          [0.43, chest * 0.86 * k, 0.085 * k],
          [0.475, 0.07, 0.062],
        ] as const
      )
        .slice(from)
        .map(
          ([y, rx, rz, cz = 0]): Ring => [
            y,
            rx + grow,
            rz + grow,
            cz,
            0,
            white,
            0,
            clamp(1 - (y - 0.06) / 0.42, 0.01, 0.99),
          ],
        );
    const thick = { sweater: 0.012, tee: 0.004, tank: 0.002, suit: 0.01 }[top.item.kind] ?? 0.006;
    wrap(b, rings(thick), 20, cloth);
    if (outer) {
      const own = outerCol!;
      const open = outer.item.kind === 'vest' ? 0.2 : 0.13;
      // Left open, so that one sees what is printed below.
      const plain = rings(thick + 0.014).map(([y, rx, rz, cz = 0]): Ring => [y, rx, rz, cz]);
      for (const side of [-1, 1]) {
        const n = 9;
        const rows = plain.map(([y, rx, rz, cz = 0]) => ({
          centre: [0, y, cz] as const,
          colour: own,
          mat: 0,
          points: Array.from({ length: n }, (_, j) => {
            const t = -Math.PI / 2 + side * lerp(open * Math.PI, Math.PI, j / (n - 1));
            return [Math.cos(t) * rx, y, cz + Math.sin(t) * rz] as const;
          }),
        }));
        gridOpen(b, rows);
      }
    }
    if (['polo', 'shirt'].includes(top.item.kind) && !outer)
      tube(
        b,
        [
          [0.46, 0.074, 0.068],
          [0.492, 0.063, 0.058],
        ],
        10,
        shade(topCol, 1.12),
      );
    tube(
      b,
      [
        [0.45, 0.056, 0.056, 0.004],
        [0.56, 0.05, 0.052, -0.006],
      ],
      10,
      skin,
    );
  });

  // ── Arms and legs ──
  const long = isSuit || ['shirt', 'stripes', 'sweater'].includes(top.item.kind);
  const covers = outer && outer.item.kind !== 'vest';
  const upper = covers ? outerCol! : top.item.kind === 'tank' ? skin : topCol;
  const lower = covers ? outerCol! : long ? topCol : skin;
  const puff = covers ? 0.011 : long ? 0.006 : 0;
  for (const side of ['L', 'R'] as const) {
    const arm = `arm${side}` as Bone;
    piece(arm, () => {
      const r = (f ? 0.039 : 0.047) * k;
      blob(b, [0, 0.004, 0], [r * 1.22 + puff, r * 1.2 + puff, r * 1.2 + puff], 10, 6, upper);
      const cut = long || covers ? SIZE.arm : 0.17;
      tube(
        b,
        [
          [0, r * 1.12 + puff, r * 1.12 + puff],
          [cut, r * 0.9 + puff + 0.004, r * 0.9 + puff + 0.004],
        ],
        10,
        upper,
      );
      if (cut < SIZE.arm)
        tube(
          b,
          [
            [cut - 0.02, r * 0.88, r * 0.88],
            [SIZE.arm, r * 0.78, r * 0.78],
          ],
          10,
          skin,
        );
    });
    piece(`fore${side}` as Bone, () => {
      const r = (f ? 0.033 : 0.038) * k;
      blob(b, [0, 0, 0], [r * 1.05 + puff, r * 1.05 + puff, r * 1.05 + puff], 10, 6, lower);
      tube(
        b,
        [
          [0, r + puff, r + puff],
          [0.1, r * 1.02 + puff, r + puff],
          [SIZE.fore, r * 0.72 + puff, r * 0.7 + puff],
        ],
        10,
        lower,
      );
      if (fit.band && side === 'L')
        tube(
          b,
          [
            [SIZE.fore - 0.03, r * 0.76 + puff + 0.004, r * 0.74 + puff + 0.004],
            [SIZE.fore - 0.008, r * 0.74 + puff + 0.004, r * 0.72 + puff + 0.004],
          ],
          10,
          col('#ffd23a'),
          MAT.TRIM,
        );
    });
    piece(`hand${side}` as Bone, () => {
      const glove = isSuit ? shade(topCol, 0.7) : skin;
      blob(b, [0, 0.045, 0], [0.037, 0.05, 0.019], 8, 5, glove);
      // Fingers that hold something.
      for (const [x, len] of [
        [-0.024, 0.05],
        [-0.008, 0.058],
        [0.009, 0.055],
        [0.024, 0.044],
      ] as const)
        strand(
          b,
          [
            [x, 0.08, 0],
            [x, 0.08 + len * 0.6, -0.012],
            [x * 0.94, 0.08 + len * 0.55, -0.034],
          ],
          [0.0095, 0.0092, 0.008],
          5,
          glove,
        );
      const way = side === 'L' ? 1 : -1;
      strand(
        b,
        [
          [0.028 * way, 0.03, -0.004],
          [0.046 * way, 0.062, -0.014],
          [0.04 * way, 0.086, -0.024],
        ],
        [0.012, 0.011, 0.009],
        5,
        glove,
      );
    });
    const bare = legs?.item.kind === 'shorts' || legs?.item.kind === 'skirt';
    piece(`thigh${side}` as Bone, () => {
      const r = (f ? 0.081 : 0.079) * k;
      blob(b, [0, 0, 0], [r * 1.02, r, r * 1.02], 10, 6, trousers);
      const end = legs?.item.kind === 'shorts' ? 0.3 : SIZE.thigh;
      tube(
        b,
        [
          [0, r, r],
          [end, r * (end < 0.4 ? 0.9 : 0.72), r * (end < 0.4 ? 0.9 : 0.72)],
        ],
        10,
        trousers,
      );
      if (end < SIZE.thigh)
        tube(
          b,
          [
            [end - 0.02, r * 0.78, r * 0.78],
            [SIZE.thigh, r * 0.66, r * 0.66],
          ],
          10,
          skin,
        );
    });
    piece(`shin${side}` as Bone, () => {
      const r = 0.054 * k;
      const colour = bare ? skin : trousers;
      const loose = bare ? 0 : 0.008;
      blob(b, [0, 0, 0], [r + loose, r + loose, r + loose], 10, 6, colour);
      tube(
        b,
        [
          [0, r + loose, r + loose],
          [0.12, r * 0.98 + loose, r * 1.04 + loose, 0.008],
          [SIZE.shin - 0.03, r * 0.62 + loose * 1.6, r * 0.64 + loose * 1.6],
        ],
        10,
        colour,
      );
      if (fit.feet?.item.kind === 'high')
        tube(
          b,
          [
            [0.2, r + 0.016, r + 0.02],
            [SIZE.shin, r * 0.72 + 0.012, r * 0.78 + 0.012],
          ],
          10,
          col(fit.feet.col),
          MAT.TRIM,
        );
    });
    piece(`foot${side}` as Bone, () => {
      const colour = col(fit.feet!.col);
      const isOpen = fit.feet!.item.kind === 'open';
      // The sole lies where the heel ends; toes look to −z.
      tube(
        b,
        [
          [0.076, 0.046, 0.125, -0.062],
          [0.09, 0.046, 0.128, -0.062],
        ],
        12,
        shade(col('#e8e4da'), 0.94),
        MAT.TRIM,
      );
      blob(b, [0, 0.052, -0.066], [0.041, 0.036, 0.118], 10, 6, isOpen ? col('#d8d4c8') : colour);
      if (isOpen)
        tube(
          b,
          [
            [0.018, 0.036, 0.03, -0.1],
            [0.07, 0.046, 0.034, -0.1],
          ],
          8,
          colour,
          MAT.TRIM,
        );
      blob(b, [0, 0.02, 0], [0.037, 0.046, 0.042], 8, 5, isOpen ? col('#d8d4c8') : colour);
    });
  }

  // ── The head comes last ──
  const head = b.ni;
  piece('head', () => buildHead(b, look, fit, skin));
  const { data, idx, ni } = b.finish()[0]!;
  return { data, idx, ni, head, bones: Uint8Array.from(owners), s: (f ? 0.955 : 1) * (1 + 0.055 * look.height) };
}

function gridOpen(
  b: Batch,
  rows: readonly {
    centre: readonly [number, number, number];
    colour: Colour;
    mat: number;
    points: readonly (readonly [number, number, number])[];
  }[],
): void {
  for (let i = 0; i + 1 < rows.length; i++)
    for (let j = 0; j + 1 < rows[i]!.points.length; j++) {
      const [p, q, r, s] = [
        rows[i]!.points[j]!,
        rows[i]!.points[j + 1]!,
        rows[i + 1]!.points[j + 1]!,
        rows[i + 1]!.points[j]!,
      ];
      const { colour } = rows[i]!;
      // Cloth has two sides.
      b.quad(p, q, r, s, colour);
      b.quad(s, r, q, p, colour);
    }
}

function buildHead(b: Batch, look: Look, fit: ReturnType<typeof normFit>, skin: Colour): void {
  const skull = skullOf(look);
  const white: Colour = [255, 255, 255, 255];
  const face = regionUv(FACE);
  // The face, from the hairline to the chin, and from ear to ear; its picture follows it.
  headPatch(
    b,
    skull,
    18,
    14,
    [-Math.PI / 2, Math.PI / 2],
    () => 0.02,
    () => Math.PI - 0.05,
    0,
    white,
    0,
    (u, v) => face(u, v),
  );
  headPatch(
    b,
    skull,
    12,
    10,
    [Math.PI / 2, Math.PI * 1.5],
    () => 0.02,
    () => Math.PI - 0.05,
    0,
    skin,
  );
  const nose = onHead(skull, 1.72, 0);
  blob(b, [0, nose[1] + 0.004, nose[2] - 0.004], [0.0115, 0.017, 0.014], 8, 6, shade(skin, 1.02));
  for (const side of [-1, 1]) {
    const ear = onHead(skull, 1.62, (side * Math.PI) / 2);
    blob(b, [ear[0] + 0.004 * side, ear[1], ear[2] + 0.008], [0.008, 0.026, 0.016], 8, 6, shade(skin, 0.96));
  }
  const hairCol = col(look.hairCol);
  const worn = fit.head?.item.kind;
  const isHelmet = worn === 'helmet' || worn === 'helmetFull';
  const style = STYLES[look.hair];
  if (style && !isHelmet) {
    const cover = worn === 'cap' || worn === 'flat' || worn === 'beanie' ? 'cap' : '';
    const plan = (ph: number) => hairPlan({ hair: look.hair, cover }, Math.abs(ph > Math.PI ? ph - 2 * Math.PI : ph));
    const thick = cover ? 0.006 : style.thick;
    headPatch(
      b,
      skull,
      28,
      8,
      [-Math.PI, Math.PI],
      () => 0.01,
      (ph) => plan(ph).cover,
      (th, ph) => {
        const edge = clamp((plan(ph).cover - th) * 7, 0.12, 1);
        return thick * edge + 0.0015;
      },
      hairCol,
    );
    if (style.drop) {
      // What hangs below the skull, in locks.
      for (let at = -13; at <= 13; at++) {
        const ph = (at / 13) * Math.PI;
        const { drop } = plan(ph);
        if (drop < 0.012) continue;
        const p = onHead(skull, 1.9, ph, thick);
        strand(
          b,
          [p, [p[0] * 1.06, p[1] - drop * 0.5, p[2] * 1.04 + 0.004], [p[0] * 0.94, p[1] - drop, p[2] * 0.95 + 0.008]],
          [0.021, 0.022, 0.008],
          6,
          shade(hairCol, 0.9 + (at & 1) * 0.12),
        );
      }
    }
    const back = onHead(skull, 1.25, Math.PI, thick);
    if (style.bun) blob(b, [0, back[1] + 0.03, back[2] + 0.022], [0.038, 0.036, 0.034], 9, 7, hairCol);
    if (style.tail)
      strand(
        b,
        [
          back,
          [0, back[1] - 0.02, back[2] + 0.05],
          [0, back[1] - 0.12, back[2] + 0.045],
          [0, back[1] - 0.2, back[2] + 0.03],
        ],
        [0.014, 0.028, 0.026, 0.006],
        8,
        hairCol,
      );
  }
  if (worn !== 'helmetFull') beard(b, skull, look.beard, hairCol);
  if (fit.head) hat(b, skull, fit.head.item.kind, col(fit.head.col), fit.head.item.id);
  if (fit.eyes) glasses(b, skull, fit.eyes.item.kind, col(fit.eyes.col));
}

function hat(b: Batch, skull: Skull, kind: string, colour: Colour, id: string): void {
  const all: readonly [number, number] = [-Math.PI, Math.PI];
  const dome = (to: number, out: number, own = colour, mat = 0) =>
    headPatch(
      b,
      skull,
      24,
      7,
      all,
      () => 0.01,
      () => to,
      out,
      own,
      mat,
    );
  const brim = (from: number, to: number, wide: number, dip: number) => {
    const n = 16;
    for (let j = 0; j < n; j++) {
      const at = (share: number, out: number) => {
        const ph = lerp(from, to, share);
        const p = onHead(skull, HAT_LINE, ph, 0.013);
        const away = Math.hypot(p[0], p[2]) || 1;
        const soft = from > -3 ? Math.cos(((ph - (from + to) / 2) / (to - from)) * Math.PI) ** 0.6 : 1;
        return [p[0] * (1 + (out * soft) / away), p[1] - (out ? dip : 0), p[2] * (1 + (out * soft) / away)] as const;
      };
      const [p, q, r, s] = [at(j / n, 0), at((j + 1) / n, 0), at((j + 1) / n, wide), at(j / n, wide)];
      b.quad(p, q, r, s, colour);
      b.quad(s, r, q, p, shade(colour, 0.7));
    }
  };
  if (kind === 'cap' || kind === 'flat') {
    dome(HAT_LINE, kind === 'flat' ? 0.024 : 0.017);
    brim(-0.8, 0.8, kind === 'flat' ? 0.04 : 0.07, 0.014);
    if (id === 'captain')
      headPatch(
        b,
        skull,
        20,
        2,
        all,
        () => HAT_LINE - 0.16,
        () => HAT_LINE,
        0.019,
        col('#1a1c22'),
        MAT.TRIM,
      );
  } else if (kind === 'brim') {
    dome(HAT_LINE, 0.019);
    brim(-Math.PI, Math.PI, 0.075, 0.016);
    headPatch(
      b,
      skull,
      20,
      1,
      all,
      () => HAT_LINE - 0.2,
      () => HAT_LINE,
      0.021,
      shade(colour, 0.55),
    );
  } else if (kind === 'beanie') {
    dome(HAT_LINE + 0.12, 0.016);
    headPatch(
      b,
      skull,
      20,
      2,
      all,
      () => HAT_LINE - 0.1,
      () => HAT_LINE + 0.14,
      0.022,
      shade(colour, 1.15),
    );
    blob(b, [0, skull.ry + 0.03, 0], [0.022, 0.022, 0.022], 8, 6, shade(colour, 1.3));
  } else if (kind === 'band')
    headPatch(
      b,
      skull,
      24,
      1,
      all,
      () => HAT_LINE - 0.16,
      () => HAT_LINE + 0.02,
      0.022,
      colour,
    );
  else if (kind === 'wreath')
    for (let k = 0; k < 26; k++) {
      const ph = (k / 26) * Math.PI * 2;
      const p = onHead(skull, HAT_LINE - 0.12 + (k % 2) * 0.14, ph, 0.024);
      blob(b, p, [0.02, 0.012, 0.02], 5, 4, shade(colour, 0.8 + (k % 3) * 0.2));
    }
  else if (kind === 'helmet' || kind === 'helmetFull') {
    const isFull = kind === 'helmetFull';
    headPatch(
      b,
      skull,
      26,
      12,
      all,
      () => 0.01,
      (ph) => (Math.abs(ph) < 1.15 ? 1.22 : isFull ? 2.75 : 2.05),
      0.031,
      colour,
      MAT.CHROME === 4 ? 0 : 0,
    );
    if (isFull) {
      headPatch(
        b,
        skull,
        14,
        4,
        [-1.2, 1.2],
        () => 1.95,
        () => 2.75,
        0.034,
        colour,
      );
      headPatch(
        b,
        skull,
        14,
        4,
        [-1.2, 1.2],
        () => 1.18,
        () => 2,
        0.029,
        col('#1a2028'),
        MAT.CHROME,
      );
    }
    headPatch(
      b,
      skull,
      20,
      1,
      [-0.16, 0.16],
      () => 0.1,
      () => 1.2,
      0.0325,
      shade(colour, 0.5),
    );
  }
}

function glasses(b: Batch, skull: Skull, kind: string, colour: Colour): void {
  const isDark = kind === 'shades' || kind === 'aviator';
  const lens = isDark ? col('#14181e') : col('#9fc0cc');
  for (const side of [-1, 1]) {
    const middle = 0.37 * side;
    const r = kind === 'goggles' ? 0.3 : kind === 'glasses' ? 0.21 : 0.25;
    const shape = (grow: number, out: number, own: Colour, mat: number) =>
      headPatch(
        b,
        skull,
        8,
        5,
        [middle - r * grow, middle + r * grow],
        (ph) =>
          1.5 - 0.15 * grow * Math.sqrt(Math.max(0, 1 - ((ph - middle) / (r * grow)) ** (kind === 'shades' ? 6 : 2))),
        (ph) =>
          1.5 +
          (kind === 'aviator' ? 0.2 : 0.15) * grow * Math.sqrt(Math.max(0, 1 - ((ph - middle) / (r * grow)) ** 2)),
        out,
        own,
        mat,
      );
    shape(1.16, 0.0135, colour, MAT.TRIM);
    shape(1, 0.0165, lens, isDark ? MAT.CHROME : MAT.TRIM);
    const [a, c] = [onHead(skull, 1.46, 0.68 * side, 0.015), onHead(skull, 1.5, 1.6 * side, 0.009)];
    b.beam(a, c, 0.005, colour, MAT.TRIM);
  }
  b.beam(onHead(skull, 1.47, -0.15, 0.018), onHead(skull, 1.47, 0.15, 0.018), 0.005, colour, MAT.TRIM);
}
