import { clamp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { Builder, vertexSize } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { type BodyParts, type BodyRing, bodyLoft, handShapes, heroOf, limb, Trunk } from '../body.ts';
import { bothEyes, buildEar, type HeadForm, smoothstep } from '../head.ts';
import { thighOf } from '../thighs.ts';
import type { Bones, Drawer, HeroLook, HeroModule, HeroOptions, Point, Side } from '../types.ts';

// The rocket trooper: a long coat, a helmet that spares him the view, and grenades for every occasion.

type Colours = Readonly<Record<string, number>>;

const COL: Record<string, number> = {
  skin: 0xd09468,
  coat: 0x9c382c,
  coatDk: 0x6c2822,
  lining: 0x3a1c18,
  trim: 0xc8a45a,
  button: 0xb8963e,
  pants: 0x62583f,
  puttee: 0x7a6a4a,
  boot: 0x2a211a,
  sole: 0x120f0d,
  belt: 0x3c2b1c,
  buckle: 0xb08c3c,
  pouch: 0x4a3c2a,
  pouchTop: 0x33281c,
  strap: 0x503a22,
  grenade: 0x5e6a3c,
  grenadeBand: 0xb89a3c,
  helmet: 0x5a5c44,
  helmetDk: 0x34352a,
  chin: 0x2e2218,
  glove: 0x3a2c20,
};
/** What the blue one wears. */
export const tarqColours: Colours = {
  coat: 0x3c6c90,
  coatDk: 0x284a64,
  lining: 0x182a3a,
  trim: 0xc4ccd2,
  helmet: 0x4e5a64,
};

const D = {
  upper: 0.3,
  fore: 0.285,
  thigh: 0.44,
  shin: 0.435,
  hipX: 0.125,
  hipY: -0.03,
  chestY: 0.265,
  shX: 0.262,
  shY: 0.35,
  neckY: 0.49,
  headY: 0.155,
  head: 0.26,
};

const HAND_POSES = {
  ...handShapes,
  /** Into somebody's chest, for every word that matters. */
  poke: handShapes.point,
};

// ── Head ──

const head: HeadForm = {
  rx: 0.111,
  ry: 0.132,
  rz: 0.112,
  narrow: -0.06,
  chin: 0.021,
  brow: 0.009,
  cheek: 0.006,
  lips: 0.0042,
  mouth: -0.46,
  droop: 0.05,
  MW: 0.42,
  nose: { root: 0.2, tip: -0.12, out: 0.029, back: 0.1, wings: 0.155, bend: -0.03, hump: 0.003 },
  EYE_R: 0.0168,
  eyes: bothEyes({ a: 0.31, p: 0.135, sink: 0.92, ahead: [0.1, 0, 1], open: [1.05, 0.8] }),
  cavity: [0.07, 0.044, 0.04],
  lid: 0x9c6044,
  lash: 0x34201a,
  // A cleft chin.
  relief: (a, p) => -0.004 * Math.exp(-((a / 0.035) ** 2)) * smoothstep(-1.12, -0.98, p) * smoothstep(-0.72, -0.82, p),
  skin: {
    base: '#d09468',
    blush: '#b04c34',
    lips: '#a05a48',
    iris: '#6a7a4a',
    brows: { colour: '#3a281a', thick: 0.04, up: 0.2, arch: 0.01, tail: 0.04 },
    stubble: {
      colour: '#4a3c30',
      alpha: 0.7,
      top: (a) => (Math.abs(a) < 0.5 ? -0.24 - 0.1 * Math.abs(a) : -0.29 + 0.5 * (Math.abs(a) - 0.5)),
    },
    cropped: {
      colour: '#3a2c1e',
      alpha: 0.6,
      edge: (a) => (Math.abs(a) < 1.1 ? 0.72 : 0.72 - 1.7 * (Math.abs(a) - 1.1)),
    },
    more(skin) {
      // Two stitches for each medal that he awards himself.
      const scar = (from: Point, to: Point) => {
        skin.line([from as [number, number], to as [number, number]], '#f0bc9a', 0.85, skin.w * 0.004);
        skin.line([from as [number, number], to as [number, number]], '#86402e', 0.5, skin.w * 0.0016);
      };
      scar([-0.62, -0.16], [-0.46, -0.34]);
      for (const k of [0.25, 0.55, 0.85]) {
        const [a, p] = [-0.62 + 0.16 * k, -0.16 - 0.18 * k];
        scar([a - 0.03, p - 0.025], [a + 0.03, p + 0.025]);
      }
      // The helmet has left its mark, and soot below it.
      for (let a = -1.2; a <= 1.2; a += 0.12) skin.blob(a, 0.12, 0.14, 0.1, '#2a1c16', 0.2);
      skin.blob(0.5, -0.3, 0.16, 0.1, '#241a16', 0.28);
      skin.blob(-0.2, -0.86, 0.14, 0.08, '#241a16', 0.22);
    },
  },
};

// ── Helmet ──

export const HELMET = { rx: 0.156, ry: 0.118, rz: 0.168, c: [0, 0.046, -0.004] as Point };
export const SKIRT_RINGS = 5;
export const DOME_RINGS = 9;
/** The rim is higher before his mouth than over his neck. */
export const rimY = (th: number): number => -(0.046 + 0.055 * Math.min(1, (1 - Math.cos(th)) * 0.9));

/** Ring `j` counts from the rim; `grow` widens the shell. */
export function helmetPt(th: number, j: number, grow = 0): V {
  const { rx, ry, rz, c } = HELMET;
  const e = ((j - SKIRT_RINGS) / DOME_RINGS) * (Math.PI / 2);
  const s = j / SKIRT_RINGS;
  const [scale, height] =
    j <= SKIRT_RINGS
      ? [1 + 0.075 * (1 - s) ** 2.2, rimY(th) * (1 - s)]
      : [Math.cos(e), ry * Math.sin(e) * (1 + 0.04 * Math.cos(th) * Math.sin(e))];
  return [Math.sin(th) * (rx + grow) * scale, c[1]! + height, c[2]! + Math.cos(th) * (rz + grow) * scale];
}

function buildHelmet(b: Builder, { helmet, helmetDk, trim }: Colours): void {
  const rings = SKIRT_RINGS + DOME_RINGS;
  const shell = (grow: number, inward: 1 | -1, paint: (th: number, j: number) => Colour) =>
    b.grid(40, rings, (u, v) => {
      const [th, j] = [u * 2 * Math.PI, v * rings];
      const [low, high] = [Math.max(0, j - 0.5), Math.min(rings - 0.05, j + 0.5)];
      const across = V3.sub(
        helmetPt(th + 0.05, Math.min(j, rings - 0.3), grow),
        helmetPt(th - 0.05, Math.min(j, rings - 0.3), grow),
      );
      const n = V3.cross(across, V3.sub(helmetPt(th, high, grow), helmetPt(th, low, grow)));
      return b.vertex(helmetPt(th, j, grow), V3.mul(v > 0.99 ? [0, 1, 0] : n, inward), readColour(paint(th, j)));
    });
  // Paint is chipped where it has met things.
  const chips = (th: number, j: number) => (Math.sin(th * 17 + j * 5) * Math.sin(th * 7 - j * 9) > 0.84 ? 1.3 : 1);
  shell(0, 1, (th, j) => shade(helmet!, chips(th, j) * (j < 1 ? 0.86 : 1)));
  shell(-0.007, -1, () => helmetDk!);
  const ring = (j: number, grow: number, radius: number, colour: Colour) => {
    const points = Array.from({ length: 41 }, (_, at) => helmetPt((at / 40) * 2 * Math.PI, j, grow));
    K.tube(
      b,
      points,
      points.map(() => radius),
      6,
      colour,
    );
  };
  ring(0, -0.003, 0.0052, helmetDk!);
  ring(SKIRT_RINGS + 0.3, 0.0015, 0.0042, 0x2e2a22);
  // His rank, as he sees it.
  const front = helmetPt(0, SKIRT_RINGS + 2.6, 0.002);
  b.push(M4.translate(...front), M4.rotX(-0.42));
  for (const y of [0, 0.014, 0.028])
    for (const side of [-1, 1])
      b.push(M4.translate(side * 0.0125, y, 0), M4.rotZ(-side * 0.55))
        .box(0.03, 0.0065, 0.003, trim!)
        .pop();
  b.pop();
}

/** Hangs from the rim: partly as the head is held, partly as everything hangs. */
export function chinStrapM(H: ArrayLike<number>, side: Side): Matrix {
  const k = side === 'L' ? 1 : -1;
  const anchor = M4.point(H, [0.168 * k, -0.05, -0.01]);
  const down = V3.norm(M4.dir(H, [0, -1, 0.05]));
  const d = V3.norm(V3.lerp(down, [0, -1, 0], 0.55));
  const aside = V3.norm(M4.dir(H, [k, 0, 0]));
  const y = V3.mul(d, -1);
  const z = V3.norm(V3.cross(aside, y));
  return new Float32Array([...V3.cross(y, z), 0, ...y, 0, ...z, 0, ...anchor, 1]);
}

function buildChinStrap(b: Builder, { chin, buckle }: Colours): void {
  b.at(0, -0.058, 0, () => b.box(0.005, 0.13, 0.019, chin!));
  b.at(0, -0.126, 0.001, () => b.box(0.0065, 0.018, 0.024, buckle!));
  b.push(M4.translate(0, -0.143, 0.004), M4.rotX(-0.3))
    .box(0.004, 0.034, 0.016, shade(chin!, 1.25))
    .pop();
}

// ── Trunk ──

const TORSO: readonly BodyRing[] = [
  { y: -0.225, rx: 0.248, rz: 0.168, cz: 0 },
  { y: -0.13, rx: 0.25, rz: 0.17, cz: 0.008 },
  { y: -0.02, rx: 0.26, rz: 0.178, cz: 0.014 },
  { y: 0.1, rx: 0.276, rz: 0.186, cz: 0.014 },
  { y: 0.22, rx: 0.286, rz: 0.184, cz: 0.006 },
  { y: 0.31, rx: 0.28, rz: 0.172, cz: -0.002 },
  { y: 0.38, rx: 0.256, rz: 0.156, cz: -0.008 },
  { y: 0.44, rx: 0.204, rz: 0.138, cz: -0.01 },
  { y: 0.475, rx: 0.15, rz: 0.12, cz: -0.01 },
  { y: 0.495, rx: 0.1, rz: 0.094, cz: -0.01 },
];
const trunk = new Trunk(TORSO);

/** Places of the strap with the grenades, from the right shoulder to the left hip. */
export function strapPath(back: boolean): (readonly [angle: number, y: number])[] {
  const n = back ? 12 : 16;
  return Array.from({ length: n + 1 }, (_, i) => {
    const s = i / n;
    if (!back) return [-0.62 + 1.6 * s, 0.47 - 0.64 * s] as const;
    const angle = -Math.PI + 0.6 - 1.55 * s;
    return [angle < -Math.PI ? angle + 2 * Math.PI : angle, 0.46 - 0.63 * s] as const;
  });
}

interface StrapFrame {
  p: V;
  n: V;
  t: V;
}
export function strapFrame(back: boolean, share: number): StrapFrame {
  const path = strapPath(back);
  const n = path.length - 1;
  const along = clamp(share) * n;
  const i = Math.min(n - 1, Math.floor(along));
  const [a, b] = [path[i]!, path[i + 1]!];
  // Behind the body angles leap from −π to π: halfway lies the back, not the chest.
  const turn = b[0] - a[0] > Math.PI ? b[0] - 2 * Math.PI : b[0];
  const k = along - i;
  const [angle, y] = [a[0] + (turn - a[0]) * k, a[1] + (b[1] - a[1]) * k];
  const lifted = (at: number, height: number): V =>
    V3.add(trunk.point(at, height), V3.mul(trunk.normal(at, height), 0.014));
  return { p: lifted(angle, y), n: trunk.normal(angle, y), t: V3.norm(V3.sub(lifted(...b), lifted(...a))) };
}

/** Shares of the strap before his chest. */
export const GRENADE_SLOTS = [0.2, 0.345, 0.49, 0.635, 0.78] as const;

/** Where a grenade hangs until he needs it: seen from the chest, its top towards the shoulder. */
export function grenadeRest(i: number): Matrix {
  const { p, n, t } = strapFrame(false, GRENADE_SLOTS[i]!);
  const y = V3.mul(t, -1);
  const z = V3.norm(V3.sub(n, V3.mul(y, V3.dot(n, y))));
  return new Float32Array([...V3.cross(y, z), 0, ...y, 0, ...z, 0, ...V3.add(p, V3.mul(n, 0.03)), 1]);
}

export function buildGrenade(b: Builder, { grenade, grenadeBand }: Colours = COL): Builder {
  b.prism(10, 0.024, 0.024, -0.045, 0.027, 0.027, 0.02, grenade!, { capTop: false });
  b.prism(10, 0.0275, 0.0275, 0.02, 0.0275, 0.0275, 0.032, grenadeBand!);
  b.prism(10, 0.026, 0.026, 0.032, 0.017, 0.017, 0.05, grenade!);
  b.prism(8, 0.01, 0.01, 0.05, 0.01, 0.01, 0.064, 0x6a6a68);
  for (const y of [-0.035, -0.013, 0.009]) b.prism(10, 0.0255, 0.0255, y - 0.002, 0.0255, 0.0255, y + 0.002, 0x2c2b2d);
  b.push(M4.translate(0, 0.06, 0.012), M4.rotX(0.4))
    .box(0.012, 0.004, 0.05, 0x6a6a68)
    .pop();
  b.push(M4.translate(-0.014, 0.068, 0), M4.rotZ(Math.PI / 2))
    .prism(10, 0.012, 0.012, -0.002, 0.012, 0.012, 0.002, 0x8a8a86)
    .pop();
  return b;
}

export function buildBelt(b: Builder, { belt, buckle, pouch, pouchTop }: Colours = COL): Builder {
  bodyLoft(
    b,
    [
      { y: -0.215, rx: 0.256, rz: 0.174, cz: 0 },
      { y: -0.165, rx: 0.266, rz: 0.179, cz: 0.01 },
    ],
    26,
    belt!,
  );
  b.at(0, -0.19, 0.19, () => b.box(0.07, 0.05, 0.012, buckle!));
  b.at(0, -0.19, 0.194, () => b.box(0.044, 0.026, 0.012, belt!));
  const pocket = (angle: number, y: number, drop: number, build: () => void) => {
    const [x, at, z] = V3.add(trunk.point(angle, y), V3.mul(trunk.normal(angle, y), 0.02));
    b.push(M4.translate(x, at - drop, z), M4.rotY(angle));
    build();
    b.pop();
  };
  for (const s of [-1, 1]) {
    pocket(0.42 * s, -0.2, 0.01, () => {
      b.box(0.07, 0.085, 0.045, pouch!);
      b.at(0, 0.035, 0.004, () => b.box(0.074, 0.03, 0.05, pouchTop!));
    });
    pocket(1.45 * s, -0.21, 0.03, () => {
      b.box(0.085, 0.14, 0.05, pouch!);
      b.at(0, 0.06, 0.004, () => b.box(0.09, 0.03, 0.056, 0x1f1b18));
    });
  }
  return b;
}

function buildCollar(b: Builder, { coat, coatDk, trim }: Colours): void {
  const rings = [
    { y: 0.44, rx: 0.196, rz: 0.142, cz: -0.006 },
    { y: 0.485, rx: 0.146, rz: 0.126, cz: -0.008 },
    { y: 0.538, rx: 0.15, rz: 0.136, cz: -0.014 },
    { y: 0.545, rx: 0.152, rz: 0.138, cz: -0.014 },
  ];
  const leaveOut = (u: number) => Math.abs(u - 0.5) < 0.13;
  bodyLoft(b, rings, 28, (_, y) => (y > 0.541 ? trim! : coat!), { leaveOut });
  const inner = rings.map((ring) => ({ ...ring, rx: ring.rx - 0.01, rz: ring.rz - 0.01 }));
  bodyLoft(b, inner, 28, coatDk!, { leaveOut });
}

function buildTorso(b: Builder, colours: Colours): void {
  const { coat, coatDk, trim, button, strap } = colours as Record<string, number>;
  const rings = Array.from({ length: 25 }, (_, at) => trunk.ring(-0.225 + at * (0.72 / 24)));
  bodyLoft(b, rings, 40, (u, y) => (Math.abs(u - 0.5) > 0.42 && y < 0.2 ? shade(coat!, 0.94) : coat!));
  // The coat closes to one side; its edge runs from the collar to the belt.
  const edge = Array.from({ length: 18 }, (_, at) => -0.17 + at * 0.037);
  trunk.strap(
    b,
    edge.map((y) => [0.2 + 0.26 * smoothstep(0.15, 0.46, y), y] as const),
    0.016,
    0.007,
    coatDk!,
  );
  trunk.strap(
    b,
    edge.filter((y) => y > 0.2).map((y) => [-0.02 - 0.34 * smoothstep(0.2, 0.46, y), y] as const),
    0.014,
    0.007,
    coatDk!,
  );
  for (const y of [-0.1, 0.02, 0.14, 0.26])
    for (const angle of [0.1 + 0.1 * smoothstep(0.15, 0.4, y), -0.24]) {
      b.push(trunk.frame(angle, y, 0.006), M4.rotX(Math.PI / 2));
      b.prism(10, 0.0125, 0.0125, -0.004, 0.01, 0.01, 0.004, button!);
      b.pop();
    }
  for (const side of [-1, 1]) {
    // Breast pockets, and what lies on his shoulders.
    b.push(trunk.frame(side * 0.78, 0.2, 0.006));
    b.box(0.1, 0.095, 0.012, shade(coat!, 0.92));
    b.at(0, 0.036, 0.004, () => b.box(0.106, 0.036, 0.014, coatDk!));
    b.pop();
    b.push(M4.translate(side * 0.206, 0.447, -0.008), M4.rotZ(-side * 0.72));
    b.box(0.14, 0.012, 0.07, coatDk!);
    for (const x of [0.02, 0.04]) b.at(side * x, 0.008, 0, () => b.box(0.009, 0.004, 0.066, trim!));
    b.pop();
  }
  buildCollar(b, colours);
  // Both runs of the strap meet on the shoulder and under the belt.
  const [front, back] = [strapPath(false), strapPath(true)];
  const up = (path: typeof front): typeof front => {
    const [a, y] = path[0]!;
    return [[a - 0.12, y + 0.012], ...path];
  };
  trunk.strap(b, up(front), 0.062, 0.014, strap!);
  trunk.strap(b, back, 0.062, 0.014, strap!);
  const [from, to] = [
    V3.add(trunk.point(...front[0]!), [0, 0.012, 0]),
    V3.add(trunk.point(...back[0]!), [0, 0.012, 0]),
  ];
  const top: V = [(from[0] + to[0]) / 2, Math.max(from[1], to[1]) + 0.026, (from[2] + to[2]) / 2];
  K.tube(
    b,
    [from, V3.lerp(from, top, 0.7), top, V3.lerp(to, top, 0.7), to],
    [0.016, 0.018, 0.018, 0.018, 0.016],
    6,
    strap!,
  );
  for (let slot = 0; slot < GRENADE_SLOTS.length; slot++) {
    b.push(grenadeRest(slot));
    b.at(0, -0.012, -0.008, () => b.box(0.058, 0.02, 0.05, strap!));
    b.pop();
  }
  buildBelt(b, colours);
}

// ── Limbs ──

export function buildUpper(b: Builder, { coat }: Colours = COL): Builder {
  limb(
    b,
    D.upper,
    [
      [-0.3, 0.06],
      [-0.2, 0.095],
      [-0.1, 0.108],
      [0, 0.116, 0.118],
      [0.2, 0.116, 0.12, 0.006],
      [0.5, 0.108, 0.112, 0.008],
      [0.8, 0.096, 0.099, 0.004],
      [1, 0.088, 0.09],
      [1.1, 0.08, 0.08],
    ],
    16,
    coat!,
    'top',
  );
  return b;
}

export function buildFore(b: Builder, { coat, coatDk }: Colours = COL): Builder {
  limb(
    b,
    D.fore,
    [
      [-0.12, 0.082],
      [0, 0.09],
      [0.2, 0.092, 0.087],
      [0.5, 0.083, 0.078],
      [0.8, 0.073, 0.069],
      [0.86, 0.078, 0.073],
      [1, 0.078, 0.073],
      [1.02, 0.055, 0.05],
    ],
    14,
    (f) => (f > 0.855 ? coatDk! : coat!),
  );
  return b;
}

function buildThigh(b: Builder, { pants }: Colours): void {
  limb(
    b,
    D.thigh,
    [
      [-0.14, 0.11],
      [0, 0.132, 0.138],
      [0.22, 0.13, 0.138],
      [0.55, 0.114, 0.12],
      [0.85, 0.096, 0.1],
      [1.06, 0.084],
    ],
    16,
    pants!,
  );
}

export function buildShin(b: Builder, { boot, puttee, pants }: Colours = COL): Builder {
  limb(
    b,
    D.shin,
    [
      [-0.06, 0.08],
      [0.1, 0.082],
      [0.38, 0.078],
      [0.4, 0.07],
      [0.6, 0.064],
      [0.79, 0.06],
      [0.8, 0.066],
      [1.04, 0.064],
    ],
    14,
    (f) => (f > 0.795 ? boot! : f > 0.395 ? puttee! : pants!),
  );
  b.ellipsoid(0.083, 0.083, 0.083, 12, 8, pants!);
  for (let i = 0; i < 5; i++) {
    const r = 0.069 - 0.002 * i;
    b.push(M4.translate(0, -D.shin * (0.44 + 0.075 * i), 0), M4.rotX(0.18), M4.rotZ(i % 2 ? 0.12 : -0.12));
    b.prism(14, r, r, -0.006, r, r, 0.006, 0x5d503f).pop();
  }
  return b;
}

function buildFoot(b: Builder, { boot, sole }: Colours): void {
  b.at(0, -0.02, 0.058, () => b.ellipsoid(0.064, 0.054, 0.148, 14, 8, boot!));
  b.at(0, -0.028, 0.14, () => b.ellipsoid(0.061, 0.044, 0.062, 12, 7, shade(boot!, 1.15)));
  b.at(0, -0.062, 0.06, () => b.prism(16, 0.064, 0.152, -0.013, 0.066, 0.154, 0.011, sole!));
  b.at(0, -0.048, -0.062, () => b.box(0.1, 0.046, 0.066, sole!));
  b.prism(14, 0.066, 0.07, -0.04, 0.069, 0.071, 0.05, boot!);
  for (const z of [0, 0.03, 0.06]) b.at(0, 0.036 - 0.2 * z, 0.062 + z, () => b.box(0.056, 0.005, 0.008, sole!));
}

export function buildHips(b: Builder, { pants }: Colours = COL): Builder {
  bodyLoft(
    b,
    [
      { y: -0.2, rx: 0.21, rz: 0.158, cz: -0.01 },
      { y: -0.1, rx: 0.232, rz: 0.166 },
      { y: 0.02, rx: 0.24, rz: 0.165 },
      { y: 0.1, rx: 0.24, rz: 0.16 },
    ],
    20,
    pants!,
    { capBottom: true },
  );
  for (const side of [-1, 1]) b.at(side * 0.125, -0.06, 0, () => b.ellipsoid(0.12, 0.13, 0.135, 12, 8, pants!));
  return b;
}

// ── The coat below the belt ──

/** A point of it: `f` 0 at the belt, 1 at the hem. Both legs carry it, so that it opens with every step. */
export function skirtPoint(m: Pick<Bones, 'pelvis' | 'thighL' | 'thighR'>, th: number, f: number): V {
  const [s, c] = [Math.sin(th), Math.cos(th)];
  const top = M4.point(m.pelvis, [0.255 * s, 0.075, 0.004 + 0.172 * c]);
  const h = [0.275 * s, -0.38, 0.205 * c];
  const left = M4.point(m.thighL, V3.sub(h, [D.hipX, D.hipY, 0]));
  const right = M4.point(m.thighR, V3.sub(h, [-D.hipX, D.hipY, 0]));
  const carried = V3.lerp(right, left, clamp(0.5 + 1.6 * s));
  const hem = V3.lerp(carried, M4.point(m.pelvis, h), 0.28);
  const k = 0.35 * f * f * (3 - 2 * f) + 0.65 * f;
  const out = V3.mul(M4.dir(m.pelvis, [s, 0, c]), 0.012 * Math.sin(Math.PI * f));
  return V3.add(V3.lerp(top, hem, k), out);
}

interface Under {
  bone: Matrix;
  back: Matrix;
}
/** Keeps cloth outside of hips and legs, whatever they do: what hangs before a thigh stays before it. */
function over(place: V, th: number, legs: Readonly<Record<Side, Under>>, hips: Under): V {
  const [s, c] = [Math.sin(th), Math.cos(th)];
  let point = place;
  const { bone, back } = legs[s >= 0 ? 'L' : 'R'];
  const [x, y, z] = M4.point(back, point);
  const r = 0.15 + 0.1 * y;
  if (y < 0.02 && Math.abs(x) < r) {
    const surface = Math.sqrt(r * r - x * x);
    const side = c > 0 ? Math.max(z, surface) : Math.min(z, -surface);
    // At the seams it only has to be outside.
    const outside = Math.abs(z) < surface ? Math.sign(z || 1) * surface : z;
    point = M4.point(bone, [x, y, outside + (side - outside) * smoothstep(0.1, 0.35, Math.abs(c))]);
  }
  const [px, py, pz] = M4.point(hips.back, point);
  const near = Math.hypot(px / 0.252, pz / 0.178);
  if (py < -0.22 || near >= 1 || near < 0.2) return point;
  return M4.point(hips.bone, [px / near, py, pz / near]);
}
/** The way back into a bone that only turns and moves. */
const inverse = (m: Matrix): Matrix => {
  const axes = [0, 4, 8].map((at) => [m[at]!, m[at + 1]!, m[at + 2]!] as V);
  const from: V = [m[12]!, m[13]!, m[14]!];
  const rows = [0, 1, 2].flatMap((column) => [...axes.map((axis) => axis[column]!), 0]);
  return new Float32Array([...rows, ...axes.map((axis) => -V3.dot(axis, from)), 1]);
};

const skirt = { columns: 34, rows: 7, open: 0.16 };
const skirtPlaces = Array.from({ length: (skirt.columns + 1) * (skirt.rows + 1) }, (_, at) => {
  const [column, row] = [at % (skirt.columns + 1), Math.floor(at / (skirt.columns + 1))];
  const f = 1 - row / skirt.rows;
  // It overlaps at the belt and stands open below.
  const open = skirt.open * f - 0.02;
  return [open + (2 * Math.PI - 2 * open) * (column / skirt.columns), f] as const;
});

/** Fills the vertices of the skirt for these bones. */
function moveSkirt(data: Float32Array, m: Bones): void {
  const wide = skirt.columns + 1;
  const under = (bone: Matrix): Under => ({ bone, back: inverse(bone) });
  const legs = { L: under(m.thighL), R: under(m.thighR) };
  const hips = under(m.pelvis);
  const places = skirtPlaces.map(([th, f]) => {
    const fold = V3.mul(M4.dir(m.pelvis, [Math.sin(th), 0, Math.cos(th)]), 0.007 * f * Math.sin(th * 9));
    return over(V3.add(skirtPoint(m, th, f), fold), th, legs, hips);
  });
  places.forEach((place, at) => {
    const [column, row] = [at % wide, Math.floor(at / wide)];
    const [before, after] = [places[column > 0 ? at - 1 : at]!, places[column < skirt.columns ? at + 1 : at]!];
    const [below, above] = [places[row > 0 ? at - wide : at]!, places[row < skirt.rows ? at + wide : at]!];
    const n = V3.norm(V3.cross(V3.sub(after, before), V3.sub(above, below)));
    data.set([...place, ...n], at * vertexSize);
  });
}

function buildSkirt(b: Builder, { coat, coatDk }: Colours): void {
  let at = 0;
  const [cloth, hem] = [readColour(coat!), readColour(coatDk!)];
  b.grid(skirt.columns, skirt.rows, (u, v) => {
    const [th, f] = skirtPlaces[at++]!;
    const edge = u < 0.02 || u > 0.98 || v < 0.1;
    return b.vertex([Math.sin(th), -f, Math.cos(th)], [Math.sin(th), 0, Math.cos(th)], edge ? hem : cloth, u, v);
  });
}

// ── The whole man ──

export interface KorvashParts extends BodyParts {
  skirt: Mesh;
  skirtData: Float32Array<ArrayBuffer>;
  strap: Mesh;
  grenade: Mesh;
}
export interface GrenadeEntry {
  /** Without a place it is nowhere to be seen. */
  M?: ArrayLike<number> | null;
  /** Which of those on his chest it was: that place is empty then. */
  slot?: number;
}
export interface KorvashLook extends HeroLook {
  /** Grenades that have left their places. */
  grenades?: readonly GrenadeEntry[];
}

const plain = heroOf({
  COL,
  D,
  HAND_POSES,
  elbows: { eL: [0.75, -0.55, -0.35], eR: [-0.75, -0.55, -0.35] },
  hand: ({ glove, skin }) => ({ size: 1.28, thick: 1.14, palm: glove!, fingers: glove!, tips: skin!, cuff: glove! }),
  bones: {
    chest: buildTorso,
    pelvis: buildHips,
    upperL: buildUpper,
    upperR: buildUpper,
    foreL: buildFore,
    foreR: buildFore,
    thighL: buildThigh,
    thighR: buildThigh,
    shinL: buildShin,
    shinR: buildShin,
    footL: buildFoot,
    footR: buildFoot,
    neck: (b, { skin }) =>
      bodyLoft(
        b,
        [
          { y: -0.1, rx: 0.11, rz: 0.1, cz: -0.01 },
          { y: -0.03, rx: 0.09, rz: 0.082, cz: -0.014 },
          { y: 0.03, rx: 0.086, rz: 0.074, cz: -0.022 },
          { y: 0.07, rx: 0.074, rz: 0.05, cz: -0.04 },
        ],
        18,
        skin!,
      ),
    head: (b, colours) => {
      for (const k of [1, -1] as const) buildEar(b, k, [0.112, 0, -0.008], colours.skin!, 0xa05a40, 0.9);
      buildHelmet(b, colours);
    },
  },
  head,
  skin: ({ skin }) => ({ base: `#${skin!.toString(16).padStart(6, '0')}` }),
});

export const VossikKorvash: HeroModule<KorvashParts, HeroOptions, KorvashLook> = {
  ...plain,
  solve(pose) {
    const m = plain.solve(pose);
    return { ...m, thighL: thighOf(m, 'L')!, thighR: thighOf(m, 'R')! };
  },
  handMesh: (parts, side, pose) => plain.handMesh(parts, side, pose),
  build(r: Renderer): KorvashParts {
    const parts = plain.build(r);
    const skirtBuilder = new Builder();
    buildSkirt(skirtBuilder, parts.colours);
    return {
      ...parts,
      skirt: r.movingMesh(skirtBuilder),
      skirtData: skirtBuilder.vertexData.slice(),
      strap: r.build((b) => buildChinStrap(b, parts.colours)),
      grenade: r.build((b) => buildGrenade(b, parts.colours)),
    };
  },
  draw(target: Drawer, parts, look): void {
    const { m, opts = {}, grenades = [] } = look;
    plain.draw(target, parts, look);
    const common: DrawOptions = { ...(opts.pre && { pre: opts.pre }), ...(opts.tint && { tint: opts.tint }) };
    moveSkirt(parts.skirtData, m);
    parts.r.move(parts.skirt, parts.skirtData);
    target.draw(parts.skirt, null, { spec: [0.08, 10], rim: 0.25, backDark: true, ...common });
    for (const side of ['L', 'R'] as const) target.draw(parts.strap, chinStrapM(m.head, side), common);
    const metal: DrawOptions = { spec: [0.35, 18], rim: 0.2, ...common };
    const gone = new Set(grenades.map(({ slot }) => slot));
    for (let slot = 0; slot < GRENADE_SLOTS.length; slot++)
      if (!gone.has(slot)) target.draw(parts.grenade, M4.mul(m.chest, grenadeRest(slot)), metal);
    for (const { M } of grenades) if (M) target.draw(parts.grenade, M, metal);
  },
};
