// The head that all heroes with a face share: skin that closes around real eyeballs, lids, a jaw with a mouth behind it.
//   const head: HeadForm = { …brute's… };                    // angles: yaw a, 0 ahead and + to its left; pitch p, + up
//   const parts = buildHead(r, head);                        // once for each colouring
//   drawHead(target, parts, m.head, face, options);          // any face, any time
// The skin is a resting grid and, for each muscle, a table of how far each of its points goes. A face adds them up.
import { ease, lerp } from '#kits/films/frame.ts';
import { Builder, vertexSize } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { paintEye, paintSkin, type SkinPaint, skinPlace } from './skin.ts';
import type { Drawer, HeroFace, Point } from './types.ts';

export const smoothstep = (from: number, to: number, x: number): number => ease((x - from) / (to - from));
const gauss = (x: number, width: number): number => Math.exp((-x * x) / (2 * width * width));

export interface NoseForm {
  /** Pitches of its root and its tip. */
  root: number;
  tip: number;
  /** How far the tip stands out, in metres; half the width of its back and of its wings, as yaws. */
  out: number;
  back: number;
  wings: number;
  /** A broken one turns aside in its middle. */
  bend?: number;
  /** Height of a hump, in metres. */
  hump?: number;
}

export interface EyeForm {
  /** +1 is the figure's left one. */
  side: 1 | -1;
  a: number;
  p: number;
  /** How deep its middle lies below the skin, in eyeball radii. */
  sink: number;
  /** Where it looks at rest; x is mirrored by `side`. */
  ahead: Point;
  /** Half the angles of the opening, across and up. */
  open: readonly [across: number, up: number];
}
export const bothEyes = (eye: Omit<EyeForm, 'side'>): readonly EyeForm[] => [
  { ...eye, side: 1 },
  { ...eye, side: -1 },
];

export interface HeadForm {
  rx: number;
  ry: number;
  rz: number;
  /** How much narrower the jaw is than the skull; below 0 it is wider. */
  narrow: number;
  /** How far chin, brows and cheekbones stand out, in metres. */
  chin: number;
  brow: number;
  cheek: number;
  /** Thickness of the lips, in metres. */
  lips: number;
  /** The line between the lips: pitch in its middle, how much lower its ends are, and the yaw of its ends. */
  mouth: number;
  droop: number;
  MW: number;
  nose: NoseForm;
  EYE_R: number;
  eyes: readonly EyeForm[];
  /** Radii of the room behind the lips. */
  cavity: Point;
  /** Its red, green and blue: in the middle, and how much each grows towards the lips. */
  flesh?: Flesh;
  /** Where the side of the jaw begins to move: pitches. */
  jawSide?: readonly [number, number];
  /** Radians of a jaw at 1. */
  gape?: number;
  lid: Colour;
  lash: Colour;
  skin: SkinPaint;
  /** More height for hair, beards and scars, in metres. */
  relief?(a: number, p: number): number;
}

// ── The surface ──

export const lipP = ({ mouth, droop, MW }: HeadForm, a: number): number => mouth - droop * Math.min(1.6, (a / MW) ** 2);

function noseHeight({ root, tip, out, back, wings, bend = 0, hump = 0 }: NoseForm, yaw: number, p: number): number {
  const base = tip - 0.16;
  if (p > root + 0.12 || p < base - 0.05) return 0;
  const a = Math.abs(yaw - bend * gauss(p - (root + tip) / 2, 0.12));
  const along = clamp((root - p) / (root - tip));
  const under = p < tip ? smoothstep(base - 0.03, tip - 0.02, p) : 1;
  const height = lerp(0.22, 1, along ** 1.3) * out * under * smoothstep(root + 0.12, root - 0.04, p);
  const half = lerp(back, wings * 0.78, along * along);
  const ridge = a < half * 1.9 ? (1 - (a / (half * 1.9)) ** 2) ** 2 : 0;
  const bump = hump * gauss(p - lerp(root, tip, 0.4), 0.07) * gauss(a, back);
  return height * ridge + bump + out * 0.42 * gauss(a - wings * 0.85, wings * 0.36) * gauss(p - tip + 0.06, 0.055);
}

/** The skull, with a flat face that reaches down to the chin. */
function skull({ rx, ry, rz, narrow }: HeadForm, a: number, p: number): V {
  const [s, c] = [Math.sin(p), Math.max(0, Math.cos(p))];
  const ahead = Math.cos(a);
  const face = smoothstep(-0.25, 0.55, ahead);
  const round = c ** (p > 0 ? 0.76 : lerp(0.8, 0.5, face));
  const jaw = 1 - narrow * smoothstep(-0.05, -0.95, p);
  return [rx * Math.sin(a) * round * jaw, ry * s, (ahead > 0 ? rz : rz * 1.06) * ahead * round];
}

function relief(form: HeadForm, a: number, p: number): number {
  const own = form.relief?.(a, p) ?? 0;
  if (Math.cos(a) < 0) return own;
  const { chin, brow, cheek, lips, MW, nose, eyes, droop, mouth } = form;
  const A = Math.abs(a);
  const line = mouth - droop * Math.min(1.6, (a / MW) ** 2);
  const [eyeA, eyeP] = eyes[0] ? [eyes[0].a, eyes[0].p] : [0.34, 0.15];
  const full = A < MW * 1.15 ? (1 - (A / (MW * 1.15)) ** 2) ** 0.7 : 0;
  return (
    own +
    noseHeight(nose, a, p) -
    0.006 * gauss(A - eyeA, 0.17) * gauss(p - eyeP, 0.11) +
    brow * gauss(A - eyeA * 0.9, 0.3) * gauss(p - eyeP - 0.2, 0.075) +
    cheek * gauss(A - 0.68, 0.22) * gauss(p - eyeP + 0.36, 0.17) +
    lips * full * (gauss(p - line - 0.04, 0.034) + 1.2 * gauss(p - line + 0.05, 0.04)) -
    0.004 * gauss(p - line + 0.15, 0.045) * gauss(a, 0.25) +
    0.004 * gauss(a, 0.4) * gauss(p - line, 0.18) +
    chin * gauss(a, 0.3) * gauss(p - line + 0.36, 0.15)
  );
}

/** The bare skin at rest, without its openings. */
export function rawPt(form: HeadForm, a: number, p: number): V {
  const base = skull(form, a, p);
  return V3.add(base, V3.mul(V3.norm(base), relief(form, a, p)));
}

export function approxNormal(form: HeadForm, a: number, p: number, step = 0.004): V {
  const [low, high] = [Math.max(-1.57, p - step), Math.min(1.57, p + step)];
  const across = V3.sub(rawPt(form, a + step, p), rawPt(form, a - step, p));
  const n = V3.cross(across, V3.sub(rawPt(form, a, high), rawPt(form, a, low)));
  return V3.len(n) > 1e-9 ? V3.norm(n) : V3.norm(rawPt(form, a, p));
}

// ── Eyes ──

export interface EyeFrame {
  side: number;
  c: V;
  x: V;
  y: V;
  z: V;
  open: readonly [number, number];
}
export function eyeFrame(form: HeadForm, eye: EyeForm): EyeFrame {
  const a = eye.side * eye.a;
  const c = V3.sub(rawPt(form, a, eye.p), V3.mul(approxNormal(form, a, eye.p), eye.sink * form.EYE_R));
  const [ax, ay, az] = eye.ahead as [number, number, number];
  const z = V3.norm([eye.side * ax, ay, az]);
  const x = V3.norm(V3.cross([0, 1, 0], z));
  return { side: eye.side, c, x, y: V3.cross(z, x), z, open: eye.open };
}

/** Sinks the skin of the opening into the eyeball and lifts what is around it just over the ball. */
export function eyeWrap(q: V, { c, x, y, z, open }: EyeFrame, EYE_R: number): V {
  const d = V3.sub(q, c);
  const r = V3.len(d);
  if (r > 4.2 * EYE_R) return q;
  const [lx, ly, lz] = [V3.dot(d, x), V3.dot(d, y), V3.dot(d, z)];
  if (lz <= 0) return q;
  const [psi, phi] = [Math.atan2(lx, lz), Math.atan2(ly, Math.hypot(lx, lz))];
  const e = Math.hypot(psi / open[0], phi / open[1]);
  let radius = r;
  if (e <= 1) radius = lerp(r, 0.88 * EYE_R, 1 - smoothstep(1.3, 2, r / EYE_R));
  else if (r < 1.13 * EYE_R) radius = lerp(r, 1.13 * EYE_R, 1 - smoothstep(0, 1, (e - 1) / 0.6));
  return V3.add(c, V3.mul(d, radius / r));
}

// ── Muscles ──

/** How far a point of the skin follows the jaw. */
export function jawWeight(form: HeadForm, a: number, p: number, lower: boolean): number {
  if (!lower) return 0;
  const A = Math.abs(a);
  const [from, to] = form.jawSide ?? [-1.4, -0.85];
  const side = (1 - smoothstep(1, 1.7, A)) * smoothstep(from, to, p);
  const below = lipP(form, a) - p;
  if (A < form.MW) return Math.max(Math.sqrt(1 - (A / form.MW) ** 2), clamp(below / 0.12)) * side;
  return clamp(below / (0.08 + 0.7 * (A - form.MW))) * side;
}

const muscles = [
  'browDown',
  'browUp',
  'browInUp',
  'smileL',
  'smileR',
  'frown',
  'wide',
  'round',
  'sneer',
  'press',
  'lower',
  'squint',
  'jaw',
] as const;
type Muscle = (typeof muscles)[number];

/** What a muscle does with a point of the skin: how far it slides across and up, and rises. */
function pull(form: HeadForm, muscle: Muscle, a: number, p: number, lower: boolean): readonly [number, number, number] {
  if (Math.cos(a) < -0.2) return [0, 0, 0];
  const { MW, eyes } = form;
  const [s, A] = [Math.sign(a), Math.abs(a)];
  const [eyeA, eyeP] = eyes[0] ? [eyes[0].a, eyes[0].p] : [0.34, 0.15];
  const away = p - lipP(form, a);
  const lip = A < MW ? Math.sqrt(1 - (A / MW) ** 2) : 0;
  const corner = gauss(A - MW, 0.17) * gauss(away, 0.15);
  const brow = gauss(p - eyeP - 0.21, 0.1) * gauss(A - eyeA, 0.32);
  const near = gauss(away, 0.13) * (1 - smoothstep(MW * 1.3, MW * 2.4, A));
  switch (muscle) {
    case 'browDown':
      return [
        -s * 0.05 * brow * gauss(A - 0.2, 0.14),
        -0.115 * brow * (1.15 - 0.5 * smoothstep(0.1, 0.6, A)),
        0.0035 * brow,
      ];
    case 'browUp':
      return [0, 0.125 * brow, 0.001 * brow];
    case 'browInUp': {
      const inner = gauss(A - 0.1, 0.17) * gauss(p - eyeP - 0.21, 0.11);
      return [-s * 0.02 * inner, 0.14 * inner - 0.04 * brow * smoothstep(0.3, 0.6, A), 0];
    }
    case 'smileL':
    case 'smileR': {
      const own = smoothstep(-0.1, 0.12, muscle === 'smileL' ? a : -a);
      const cheek = gauss(A - 0.56, 0.2) * gauss(p - eyeP + 0.34, 0.13);
      const middle = gauss(a, 0.14) * gauss(away, 0.08);
      return [
        own * s * (0.11 * corner + 0.02 * cheek),
        own * (0.115 * corner + 0.05 * cheek - 0.012 * middle),
        own * (0.0065 * cheek - 0.001 * corner),
      ];
    }
    case 'frown':
      return [-s * 0.01 * corner, -0.115 * corner + 0.03 * gauss(a, 0.16) * gauss(away + 0.03, 0.07), -0.001 * corner];
    case 'wide':
      return [s * Math.min(A, MW * 1.5) * 0.3 * near, (lower ? -0.055 : 0.05) * lip * gauss(away, 0.11), -0.002 * near];
    case 'round':
      return [
        -s * A * 0.38 * near,
        (lower ? -0.035 : 0.02) * gauss(a, 0.16) * gauss(away, 0.1),
        0.011 * gauss(a, 0.2) * gauss(away, 0.09),
      ];
    case 'sneer':
      return [
        0,
        (lower ? 0 : 0.075 * (0.35 + 0.65 * smoothstep(0, 0.2, A)) * lip * gauss(away, 0.14)) +
          0.035 * gauss(A - 0.2, 0.1) * gauss(away - 0.24, 0.09),
        0.004 * gauss(A - 0.3, 0.09) * gauss(away - 0.24, 0.1),
      ];
    case 'press':
      return [0, (lower ? 0.014 : -0.014) * gauss(A, MW * 0.7) * gauss(Math.abs(away) - 0.05, 0.04), -0.0035 * near];
    case 'lower':
      return [0, lower ? -0.09 * lip * gauss(away, 0.13) : 0, 0.001 * near];
    case 'squint':
      return [
        0,
        0.035 * gauss(A - eyeA, 0.2) * gauss(p - eyeP + 0.16, 0.07),
        0.002 * gauss(A - eyeA, 0.2) * gauss(p - eyeP + 0.18, 0.07),
      ];
    default:
      return [0, 0, 0];
  }
}

/** The joint in which the jaw turns. */
const hinge = [0, -0.036, -0.016] as const;
function withJaw([x, y, z]: V, angle: number): V {
  const [s, c] = [Math.sin(angle), Math.cos(angle)];
  const [, hy, hz] = hinge;
  return [x, hy + (y - hy) * c - (z - hz) * s, hz + (y - hy) * s + (z - hz) * c];
}

// ── The grid ──

interface GridPoint {
  a: number;
  p: number;
  lower: boolean;
  /** The edge of a lip goes on into the mouth. */
  inside: number;
}
interface Skin {
  vertices: Float32Array;
  indices: Uint32Array;
  /** Differences of place and normal, six numbers a point. */
  moves: Record<Muscle, Float32Array>;
}

/** Lines from 0 to `end`, narrow where a face is busy. */
function lines(end: number, stepAt: (at: number) => number): number[] {
  const list = [0];
  while (list.at(-1)! < end - 1e-6) list.push(Math.min(end, list.at(-1)! + stepAt(list.at(-1)!)));
  return list;
}

function gridOf(form: HeadForm): { points: GridPoint[]; rows: number[][] } {
  const half = lines(Math.PI, (a) => (a < 0.66 ? 0.034 : a < 1.4 ? 0.09 : 0.25));
  const yaws = [
    ...half
      .slice(1)
      .reverse()
      .map((a) => -a),
    ...half,
  ];
  const points: GridPoint[] = [];
  const rows: number[][] = [];
  const addRow = (pitchAt: (a: number) => number, lower: boolean, inside = 0) => {
    rows.push(
      yaws.map((a) => {
        points.push({ a, p: pitchAt(a), lower, inside });
        return points.length - 1;
      }),
    );
  };
  const { mouth } = form;
  // Rows beside the mouth follow its line, those farther away are level.
  const follow = (offset: number) => (a: number) =>
    mouth + offset + (lipP(form, a) - mouth) * (1 - smoothstep(0.06, 0.34, Math.abs(offset)));
  const down = lines(Math.PI / 2 + mouth, (at) => (at < 0.2 ? 0.03 : at < 0.5 ? 0.06 : 0.14));
  const up = lines(Math.PI / 2 - mouth, (at) => (at < 0.95 ? 0.034 : at < 1.2 ? 0.08 : 0.16));
  for (const offset of down.toReversed()) addRow(follow(-offset), true);
  addRow(follow(0), true, 1);
  addRow(follow(0), false, 1);
  for (const offset of up) addRow(follow(offset), false);
  return { points, rows };
}

const skins = new WeakMap<HeadForm, Skin>();

function skinOf(form: HeadForm): Skin {
  const known = skins.get(form);
  if (known) return known;
  const { points, rows } = gridOf(form);
  const frames = form.eyes.map((eye) => eyeFrame(form, eye));
  const heights = points.map(({ a, p }) => relief(form, a, p));
  const gape = form.gape ?? 0.36;
  const jawed = (place: V, { a, p, lower }: GridPoint) => withJaw(place, gape * jawWeight(form, a, p, lower));
  const placesWith = (muscle?: Muscle, resting: readonly V[] = []): V[] =>
    points.map((point, at) => {
      const { a, p, lower, inside } = point;
      const [da, dp, up] = muscle ? pull(form, muscle, a, p, lower) : [0, 0, 0];
      const still = resting[at];
      if (still && da === 0 && dp === 0 && up === 0) return muscle === 'jaw' ? jawed(still, point) : still;
      const base = skull(form, a + da, clamp(p + dp, -Math.PI / 2, Math.PI / 2));
      let place = V3.add(base, V3.mul(V3.norm(base), heights[at]! + up));
      if (inside) {
        // The corners hold both lips together.
        const k = Math.max(0, 1 - (a / form.MW) ** 2) ** 0.35;
        place = V3.add(V3.mul(place, 1 - 0.1 * k), [0, (lower ? -0.003 : 0.003) * k, -0.002 * k]);
      }
      for (const frame of frames) place = eyeWrap(place, frame, form.EYE_R);
      return place;
    });
  const indices: number[] = [];
  for (let row = 1; row < rows.length; row++) {
    const [low, high] = [rows[row - 1]!, rows[row]!];
    if (points[low[0]!]!.lower && !points[high[0]!]!.lower) continue; // Between the lips.
    for (let at = 1; at < low.length; at++)
      indices.push(low[at - 1]!, low[at]!, high[at]!, low[at - 1]!, high[at]!, high[at - 1]!);
  }
  const rest = placesWith();
  const restNormals = normalsOf(rest, indices, rows);
  const vertices = new Float32Array(points.length * vertexSize);
  points.forEach(({ a, p, inside }, at) => {
    const shade = inside && Math.abs(a) < form.MW ? 0.5 : 1;
    const [u, v] = skinPlace(a, p);
    vertices.set([...rest[at]!, ...restNormals[at]!, shade, shade, shade, 0, u, v], at * vertexSize);
  });
  const moves = Object.fromEntries(
    muscles.map((muscle) => {
      const places = placesWith(muscle, rest);
      const normals = normalsOf(places, indices, rows);
      const table = new Float32Array(points.length * 6);
      places.forEach((place, at) => {
        table.set([...V3.sub(place, rest[at]!), ...V3.sub(normals[at]!, restNormals[at]!)], at * 6);
      });
      return [muscle, table];
    }),
  ) as Record<Muscle, Float32Array>;
  const skin = { vertices, indices: new Uint32Array(indices), moves };
  skins.set(form, skin);
  return skin;
}

/** Even over the edges of triangles, and over the seam at the back. */
function normalsOf(places: readonly V[], indices: readonly number[], rows: readonly (readonly number[])[]): V[] {
  const sums: V[] = places.map(() => [0, 0, 0]);
  // Written out: it is done for each muscle of each face.
  for (let at = 0; at < indices.length; at += 3) {
    const [a, b, c] = [places[indices[at]!]!, places[indices[at + 1]!]!, places[indices[at + 2]!]!];
    const [ux, uy, uz] = [b[0] - a[0], b[1] - a[1], b[2] - a[2]];
    const [vx, vy, vz] = [c[0] - a[0], c[1] - a[1], c[2] - a[2]];
    const [x, y, z] = [uy * vz - uz * vy, uz * vx - ux * vz, ux * vy - uy * vx];
    for (let corner = at; corner < at + 3; corner++) {
      const sum = sums[indices[corner]!]!;
      sum[0] += x;
      sum[1] += y;
      sum[2] += z;
    }
  }
  for (const row of rows) {
    const both = V3.add(sums[row[0]!]!, sums[row.at(-1)!]!);
    sums[row[0]!] = both;
    sums[row.at(-1)!] = [...both];
  }
  return sums.map((n, at) => (V3.len(n) > 1e-12 ? V3.norm(n) : V3.norm(places[at]!)));
}

// ── What lies in and behind the openings ──

/** A ball of radius 1 whose picture looks along +z. */
export function buildEyeMesh(b: Builder): void {
  const white = readColour(0xffffff);
  b.grid(18, 12, (u, v) => {
    const [f, t] = [2 * Math.PI * u, Math.PI * (1 - v)];
    const [x, y, z] = [Math.sin(t) * Math.sin(f), Math.cos(t), Math.sin(t) * Math.cos(f)];
    const uv = z > 0 ? [0.5 + 0.5 * x, 0.5 + 0.5 * y] : [0.02, 0.02];
    return b.vertex([x, y, z], [x, y, z], white, uv[0], uv[1]);
  });
}

/** A shell around such a ball; its free edge lies at the height of the pupil. */
export function buildLid(b: Builder, upper: boolean, lid: Colour, lash: Colour): void {
  const [skin, edge] = [readColour(lid), readColour(lash)];
  b.grid(14, 6, (u, v) => {
    const yaw = -1.35 + 2.7 * u;
    const pitch = upper ? 1.45 * v : -1.45 * (1 - v);
    const n = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
    const isEdge = upper ? v < 0.01 : v > 0.99;
    return b.vertex(V3.mul(n, 1.06), n, isEdge ? edge : skin);
  });
}

type Flesh = readonly (readonly [middle: number, ahead: number])[];
const usualFlesh: Flesh = [
  [0.17, 1.5],
  [0.05, 0.4],
  [0.045, 0.3],
];
/** Half of the room behind the lips, open to the front. */
export function buildCavity(b: Builder, lower: boolean, [X, Y, Z]: Point, flesh = usualFlesh): void {
  const [from, to] = lower ? [-Math.PI / 2, 0.5] : [-0.6, Math.PI / 2];
  b.grid(16, 8, (u, v) => {
    // From one corner of the mouth around the back to the other; below the gums it is closed.
    const p = lerp(from, to, v);
    const side = lower ? 1.25 * smoothstep(-0.75, 0.1, p) : 1.25;
    const yaw = lerp(side, 2 * Math.PI - side, u);
    const n: V = [Math.sin(yaw) * Math.cos(p), Math.sin(p), Math.cos(yaw) * Math.cos(p)];
    const [x, y, z] = [n[0] * X!, n[1] * Y!, n[2] * Z!];
    const colour = flesh.map(([middle, ahead]) => Math.max(0.01, middle + ahead * z));
    return b.vertex([x, y, z], V3.mul(n, -1), [...colour, 0.35]);
  });
}

/** A row of twelve on an arc. `gap` leaves one out. */
export function buildTeeth(b: Builder, lower: boolean, radius = 0.04, gap = -1): void {
  const at = (yaw: number, far = radius): V => [far * Math.sin(yaw), 0, far * Math.cos(yaw)];
  const height = lower ? -0.015 : 0.015;
  for (let tooth = 0; tooth < 12; tooth++) {
    if (tooth === gap) continue;
    const [y0, y1] = [tooth, tooth + 1].map((edge) => -0.95 + (1.9 * edge) / 12) as [number, number];
    const k = tooth % 2 ? 1 : 0.92;
    const colour = [0.91 * k, 0.88 * k, 0.8 * k, 0.08];
    const rise = (point: V): V => [point[0], height, point[2]];
    const normals = [y0, y1, y1, y0].map((yaw) => [Math.sin(yaw), 0, Math.cos(yaw)]);
    b.quad(at(y0), at(y1), rise(at(y1)), rise(at(y0)), colour, null, normals);
    const down = [0, lower ? 1 : -1, 0];
    b.quad(at(y0), at(y1), at(y1, radius - 0.008), at(y0, radius - 0.008), colour, null, [down, down, down, down]);
  }
}

// ── A head that can be drawn ──

export interface HeadParts {
  r: Renderer;
  form: HeadForm;
  skin: Mesh;
  picture: Texture;
  eye: Texture;
  frames: readonly EyeFrame[];
  ball: Mesh;
  lids: readonly [upper: Mesh, lower: Mesh];
  mouth: readonly [upper: Mesh, lower: Mesh];
  /** Middle of the mouth's room. */
  centre: V;
  now: Float32Array<ArrayBuffer>;
  shown: string;
}

/** Draws in what would stand out of narrow cheeks. */
function keepInside(b: Builder, form: HeadForm, [, cy, cz]: V): void {
  const { vertexData } = b;
  for (let at = 0; at < vertexData.length; at += vertexSize) {
    const [x, y, z] = [vertexData[at]!, vertexData[at + 1]! + cy, vertexData[at + 2]! + cz];
    const p = Math.asin(clamp(y / form.ry, -0.97, 0.97));
    const [wide, deep] = [skull(form, Math.PI / 2, p)[0], skull(form, 0, p)[2]];
    const far = Math.hypot(x / wide, Math.max(0, z) / deep);
    if (far <= 0.86) continue;
    vertexData[at] = (x * 0.86) / far;
    vertexData[at + 2] = (z * 0.86) / far - cz;
  }
}

const kept = new WeakMap<Renderer, Map<object, Map<string, unknown>>>();
/** What is made for the same renderer, owner and colours is the same thing: whoever is built again costs nothing. */
export function madeOnce<Thing>(r: Renderer, owner: object, colours: object, make: () => Thing): Thing {
  const owners = kept.get(r) ?? new Map<object, Map<string, unknown>>();
  kept.set(r, owners);
  const things = owners.get(owner) ?? new Map<string, unknown>();
  owners.set(owner, things);
  const key = JSON.stringify(colours);
  if (!things.has(key)) things.set(key, make());
  return things.get(key) as Thing;
}

/** `skin` overrides single colours of the form, as for another team or a ghost. */
export function buildHead(r: Renderer, form: HeadForm, skin: Partial<SkinPaint> = {}): HeadParts {
  const grid = skinOf(form);
  const builder = new Builder();
  for (let at = 0; at < grid.vertices.length; at += vertexSize) {
    const part = (from: number, to: number) => [...grid.vertices.subarray(at + from, at + to)];
    builder.vertex(part(0, 3), part(3, 6), part(6, 10), grid.vertices[at + 10], grid.vertices[at + 11]);
  }
  for (let at = 0; at < grid.indices.length; at += 3)
    builder.triangle(grid.indices[at]!, grid.indices[at + 1]!, grid.indices[at + 2]!);
  const colours = { ...form.skin, ...skin };
  const paint = () => r.texture(1024, (pen, w, h) => paintSkin(pen, w, h, form, colours), { clamp: true });
  // A coat of the other team changes no face. What a function paints, nobody can compare.
  const isPlain = Object.values(skin).every((part) => typeof part === 'string');
  const front = rawPt(form, 0, form.mouth);
  const tongue = 0xa84a48;
  const centre: V = [0, front[1], front[2] - form.lips - 0.046];
  const behind = (lower: boolean) => {
    const b = new Builder();
    buildCavity(b, lower, form.cavity, form.flesh);
    b.at(0, lower ? -0.012 : 0.0005, 0, () => buildTeeth(b, lower));
    if (lower) b.at(0, -0.016, 0.004, () => b.ellipsoid(0.021, 0.008, 0.03, 12, 6, tongue));
    keepInside(b, form, centre);
    return r.mesh(b);
  };
  return {
    r,
    form,
    skin: r.movingMesh(builder),
    picture: isPlain ? madeOnce(r, form, skin, paint) : paint(),
    eye: r.texture(128, (pen, w) => paintEye(pen, w, colours.iris), { clamp: true }),
    frames: form.eyes.map((eye) => eyeFrame(form, eye)),
    ball: r.build(buildEyeMesh),
    lids: [true, false].map((upper) => r.build((b) => buildLid(b, upper, form.lid, form.lash))) as [Mesh, Mesh],
    mouth: [behind(false), behind(true)],
    centre,
    now: grid.vertices.slice() as Float32Array<ArrayBuffer>,
    shown: 'rest',
  };
}

/** Adds up what the muscles do. */
function shape(parts: HeadParts, face: HeroFace): void {
  const { smile = 0 } = face;
  const squint = clamp(
    0.7 * Math.max(smile, face.smileL ?? 0, face.smileR ?? 0) + 0.5 * (1 - (face.lidL ?? 0.35) / 0.35),
  );
  const strengths: Partial<Record<Muscle, number>> = {
    ...face,
    smileL: smile + (face.smileL ?? 0),
    smileR: smile + (face.smileR ?? 0),
    squint,
  };
  const pulls = muscles.flatMap((muscle) => {
    const strength = Math.round((strengths[muscle] ?? 0) * 250) / 250;
    return strength ? [[muscle, strength] as const] : [];
  });
  const key = pulls.join();
  if (key === parts.shown) return;
  parts.shown = key;
  const { vertices, moves } = skinOf(parts.form);
  const { now } = parts;
  const tables = pulls.map(([muscle, strength]) => [moves[muscle], strength] as const);
  for (let at = 0, from = 0; at < vertices.length; at += vertexSize, from += 6) {
    for (let part = 0; part < 6; part++) {
      let sum = vertices[at + part]!;
      for (const [table, strength] of tables) sum += table[from + part]! * strength;
      now[at + part] = sum;
    }
  }
  parts.r.move(parts.skin, now);
}

const glassy: DrawOptions = { spec: [0.9, 60], rim: 0 };

export function drawHead(
  target: Drawer,
  parts: HeadParts,
  head: ArrayLike<number>,
  face: HeroFace = {},
  options: DrawOptions = {},
): void {
  const { form, frames, centre, picture, eye } = parts;
  shape(parts, face);
  target.draw(parts.skin, head, { texture: picture, spec: [0.16, 14], rim: 0.3, ...options });
  const { look = [0, 0], blink = 0, lidU = 0.55, lidL = 0.35, jaw = 0 } = face;
  const gaze = M4.mul(M4.rotY(0.55 * look[0]!), M4.rotX(-0.4 * look[1]!));
  for (const { c, x, y, z } of frames) {
    const place = M4.mul(head, eyePlace(c, x, y, z, form.EYE_R));
    target.draw(parts.ball, M4.mul(place, gaze), { texture: eye, ...glassy, ...options });
    const [up, down] = [1 - blink, 1 - blink];
    const high = lidU * 0.92 * up - 0.14 * blink + 0.16 * look[1]! * up;
    const low = lidL * 0.95 * down + 0.14 * blink - 0.1 * look[1]! * down;
    target.draw(parts.lids[0], M4.mul(place, M4.rotX(-high)), { spec: [0.1, 10], ...options });
    target.draw(parts.lids[1], M4.mul(place, M4.rotX(low)), { spec: [0.1, 10], ...options });
  }
  const room = M4.mul(head, M4.translate(...centre));
  target.draw(parts.mouth[0], room, options);
  target.draw(parts.mouth[1], M4.chain(head, jawTurn((form.gape ?? 0.36) * jaw), M4.translate(...centre)), options);
}

const eyePlace = (c: V, x: V, y: V, z: V, size: number): Matrix =>
  new Float32Array([...V3.mul(x, size), 0, ...V3.mul(y, size), 0, ...V3.mul(z, size), 0, ...c, 1]);
const jawTurn = (angle: number): Matrix =>
  M4.chain(M4.translate(...(hinge as unknown as V)), M4.rotX(angle), M4.translate(0, -hinge[1], -hinge[2]));

/** An ear beside the head: `at` is its middle, `k` +1 for the left one. */
export function buildEar(b: Builder, k: 1 | -1, at: Point, skin: Colour, inner: Colour, size = 1): void {
  b.push(M4.translate(k * at[0]!, at[1]!, at[2]!), M4.rotY(k * 0.42), M4.rotZ(-k * 0.08), M4.scale(size));
  b.ellipsoid(0.011, 0.033, 0.022, 12, 9, skin);
  b.at(0.004 * k, 0.003, 0.004, () => b.ellipsoid(0.0075, 0.022, 0.013, 10, 7, inner));
  b.at(0.002 * k, -0.022, 0.002, () => b.ellipsoid(0.008, 0.01, 0.01, 8, 5, skin));
  b.pop();
}
