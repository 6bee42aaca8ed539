import { fbm, hash01 } from '../land/maths.ts';

type Vec = readonly [x: number, y: number, z: number];

/** Upright cylinders (which may narrow towards the top), ellipsoids, blocks and rings that lie flat. */
export type ShapeKind = 'cyl' | 'ell' | 'box' | 'ring';
export interface ShapeExtra {
  mat?: Material;
  /** The radius at the top of a cylinder, as a share of the one at its foot. */
  top?: number;
  /** A second colour: of a label's letters, a stripe, a camouflage. */
  ink?: string;
}
/** As a model is written: half its size and its place in metres, and its turn about x, y and z. */
export type ShapeRow = readonly [
  kind: ShapeKind,
  size: Vec,
  at: Vec,
  colour: string,
  turn?: Vec | undefined,
  extra?: Material | ShapeExtra | undefined,
];
export type Material =
  | 'plain'
  | 'brass'
  | 'metal'
  | 'steel'
  | 'wood'
  | 'cloth'
  | 'leather'
  | 'rubber'
  | 'glass'
  | 'paper'
  | 'glow'
  | 'rust'
  | 'fur'
  | 'food'
  | 'crystal'
  | 'print'
  | 'camo';

export interface Shape {
  kind: ShapeKind;
  size: Vec;
  colour: Vec;
  ink: Vec;
  /** Rows of its turn; it leads from its own coordinates into the model's. */
  m: readonly number[];
  c: Vec;
  reach: number;
  mat: Material;
  top: number;
}

export interface View {
  az?: number;
  el?: number;
  roll?: number;
}
export interface ItemCamera {
  v: Vec;
  r: Vec;
  u: Vec;
}
export interface Image {
  w: number;
  h: number;
  data: Uint32Array;
}

const channels = (text: string): Vec => {
  const value = Number.parseInt(text.slice(1), 16);
  return [value >> 16, (value >> 8) & 255, value & 255];
};

function turned([ax, ay, az]: Vec): number[] {
  const [cx, sx, cy, sy, cz, sz] = [Math.cos(ax), Math.sin(ax), Math.cos(ay), Math.sin(ay), Math.cos(az), Math.sin(az)];
  return [
    ...[cy * cz, -cy * sz, sy],
    ...[sx * sy * cz + cx * sz, -sx * sy * sz + cx * cz, -sx * cy],
    ...[-cx * sy * cz + sx * sz, cx * sy * sz + sx * cz, cx * cy],
  ];
}

export const prepare = (rows: readonly ShapeRow[]): Shape[] =>
  rows.map(([kind, size, at, colour, turn = [0, 0, 0], extra = 'plain']) => {
    const { mat = 'plain', top = 1, ink = '#141210' } = typeof extra === 'string' ? { mat: extra } : extra;
    return {
      kind,
      size,
      colour: channels(colour),
      ink: channels(ink),
      m: turned(turn),
      c: at,
      mat,
      top,
      reach: kind === 'ring' ? size[0] + size[2] : Math.hypot(...size) * Math.max(1, top),
    };
  });

const cross = ([ax, ay, az]: Vec, [bx, by, bz]: Vec): Vec => [ay * bz - az * by, az * bx - ax * bz, ax * by - ay * bx];
const dot = ([ax, ay, az]: Vec, [bx, by, bz]: Vec): number => ax * bx + ay * by + az * bz;
const unit = ([x, y, z]: Vec): Vec => {
  const long = Math.hypot(x, y, z) || 1;
  return [x / long, y / long, z / long];
};

/** The direction of the eye, and what is right and up for it. */
export function itemCamera({ az = 0, el = 0, roll = 0 }: View): ItemCamera {
  const v: Vec = [Math.sin(az) * Math.cos(el), Math.cos(az) * Math.cos(el), -Math.sin(el)];
  const r: Vec = [Math.cos(az), -Math.sin(az), 0];
  const u = cross(r, v);
  if (!roll) return { v, r, u };
  const [c, s] = [Math.cos(roll), Math.sin(roll)];
  return {
    v,
    r: [r[0] * c + u[0] * s, r[1] * c + u[1] * s, r[2] * c + u[2] * s],
    u: [u[0] * c - r[0] * s, u[1] * c - r[1] * s, u[2] * c - r[2] * s],
  };
}

const aside: Vec = [0, Math.PI / 2, 0];
/** A round, standing or lying. */
export function cartridge(
  x: number,
  y: number,
  z: number,
  cased: string,
  tip: string,
  length = 0.012,
  radius = 0.0045,
  lying = false,
): ShapeRow[] {
  const at = (along: number): Vec => (lying ? [x + along, y, z] : [x, y, z + along]);
  const turn = lying ? aside : undefined;
  const thin = 0.72 * radius;
  return [
    ['cyl', [radius, radius, 0.55 * length], at(0), cased, turn, 'brass'],
    ['cyl', [thin, thin, 0.22 * length], at(0.72 * length), tip, turn, 'metal'],
    ['ell', [thin, thin, 0.3 * length], at(0.92 * length), tip, turn, 'metal'],
  ];
}

// ── Rays ──

/** What the last hit left: its normal and its place, in the shape's own coordinates. */
const hit = { nx: 0, ny: 0, nz: 0, x: 0, y: 0, z: 0 };
const none = Number.POSITIVE_INFINITY;

/** How far along the ray it meets the shape; both in the shape's own coordinates. */
function meet(shape: Shape, ox: number, oy: number, oz: number, dx: number, dy: number, dz: number): number {
  const [sx, sy, sz] = shape.size;
  if (shape.kind === 'ell') {
    const [px, py, pz] = [ox / sx, oy / sy, oz / sz];
    const [qx, qy, qz] = [dx / sx, dy / sy, dz / sz];
    const a = qx * qx + qy * qy + qz * qz;
    const b = px * qx + py * qy + pz * qz;
    const under = b * b - a * (px * px + py * py + pz * pz - 1);
    if (under < 0) return none;
    const t = (-b - Math.sqrt(under)) / a;
    if (t < 0) return none;
    note(ox + dx * t, oy + dy * t, oz + dz * t, (px + qx * t) / sx, (py + qy * t) / sy, (pz + qz * t) / sz);
    return t;
  }
  if (shape.kind === 'box') return meetBox(sx, sy, sz, ox, oy, oz, dx, dy, dz);
  return shape.kind === 'ring' ? meetRing(sx, sz, ox, oy, oz, dx, dy, dz) : meetTube(shape, ox, oy, oz, dx, dy, dz);
}

function note(x: number, y: number, z: number, nx: number, ny: number, nz: number): void {
  Object.assign(hit, { x, y, z });
  const long = Math.sqrt(nx * nx + ny * ny + nz * nz) || 1;
  hit.nx = nx / long;
  hit.ny = ny / long;
  hit.nz = nz / long;
}

function meetBox(
  sx: number,
  sy: number,
  sz: number,
  ox: number,
  oy: number,
  oz: number,
  dx: number,
  dy: number,
  dz: number,
): number {
  const near = (o: number, d: number, s: number) =>
    d === 0 ? (Math.abs(o) > s ? none : -none) : (-o - Math.sign(d) * s) / d;
  const far = (o: number, d: number, s: number) => (d === 0 ? none : (-o + Math.sign(d) * s) / d);
  const [ax, ay, az] = [near(ox, dx, sx), near(oy, dy, sy), near(oz, dz, sz)];
  const t = Math.max(ax, ay, az);
  if (t < 0 || t > Math.min(far(ox, dx, sx), far(oy, dy, sy), far(oz, dz, sz))) return none;
  const normal = t === ax ? [-Math.sign(dx), 0, 0] : t === ay ? [0, -Math.sign(dy), 0] : [0, 0, -Math.sign(dz)];
  note(ox + dx * t, oy + dy * t, oz + dz * t, normal[0]!, normal[1]!, normal[2]!);
  return t;
}

function meetTube(
  { size: [sx, sy, sz], top }: Shape,
  ox: number,
  oy: number,
  oz: number,
  dx: number,
  dy: number,
  dz: number,
): number {
  // The radius at height z, as a share of that at the foot: k + g·z.
  const g = (top - 1) / (2 * sz);
  const k = 1 + g * sz;
  const [px, py, qx, qy] = [ox / sx, oy / sy, dx / sx, dy / sy];
  const r0 = k + g * oz;
  const r1 = g * dz;
  const a = qx * qx + qy * qy - r1 * r1;
  const b = px * qx + py * qy - r0 * r1;
  const under = b * b - a * (px * px + py * py - r0 * r0);
  let best = none;
  if (under >= 0 && Math.abs(a) > 1e-9) {
    const t = (-b - Math.sqrt(under)) / a;
    const z = oz + dz * t;
    if (t > 0 && Math.abs(z) <= sz) {
      best = t;
      note(ox + dx * t, oy + dy * t, z, (px + qx * t) / sx, (py + qy * t) / sy, -(k + g * z) * g);
    }
  }
  if (dz === 0) return best;
  const side = -Math.sign(dz);
  const t = (side * sz - oz) / dz;
  const radius = side > 0 ? top : 1;
  if (t > 0 && t < best && (px + qx * t) ** 2 + (py + qy * t) ** 2 <= radius * radius) {
    best = t;
    note(ox + dx * t, oy + dy * t, side * sz, 0, 0, side);
  }
  return best;
}

/** Of a ring there is no short answer: the ray walks up to it. */
function meetRing(
  radius: number,
  thick: number,
  ox: number,
  oy: number,
  oz: number,
  dx: number,
  dy: number,
  dz: number,
): number {
  const along = -(ox * dx + oy * dy + oz * dz);
  const reach = radius + thick;
  const miss = ox * ox + oy * oy + oz * oz - along * along;
  if (miss > reach * reach) return none;
  let t = along - Math.sqrt(reach * reach - miss);
  const end = along + reach;
  for (let step = 0; step < 40 && t < end; step++) {
    const [x, y, z] = [ox + dx * t, oy + dy * t, oz + dz * t];
    const out = Math.hypot(x, y) - radius;
    const room = Math.hypot(out, z) - thick;
    if (room < thick * 0.02) {
      if (t < 0) return none;
      const flat = Math.hypot(x, y) || 1;
      note(x, y, z, (x / flat) * out, (y / flat) * out, z);
      return t;
    }
    t += room;
  }
  return none;
}

// ── Colours ──

interface Finish {
  shine: number;
  hard: number;
}
const finishes: Readonly<Record<Material, Finish>> = {
  plain: { shine: 0.15, hard: 12 },
  brass: { shine: 0.75, hard: 16 },
  metal: { shine: 0.5, hard: 18 },
  steel: { shine: 0.9, hard: 30 },
  wood: { shine: 0.22, hard: 14 },
  cloth: { shine: 0, hard: 1 },
  leather: { shine: 0.25, hard: 12 },
  rubber: { shine: 0.16, hard: 8 },
  glass: { shine: 1.2, hard: 44 },
  paper: { shine: 0.02, hard: 4 },
  glow: { shine: 0.6, hard: 30 },
  rust: { shine: 0.15, hard: 8 },
  fur: { shine: 0.1, hard: 6 },
  food: { shine: 0.35, hard: 14 },
  crystal: { shine: 1.3, hard: 50 },
  print: { shine: 0.1, hard: 10 },
  camo: { shine: 0, hard: 1 },
};

/** Brightness of the spot, or a share of the second colour. */
function grain({ mat, size }: Shape, { x, y, z }: typeof hit): [k: number, ink: number] {
  const [a, b, c] = [x * 1000, y * 1000, z * 1000];
  const dirt = fbm(a / 14 + b / 9 + 50, c / 14 + b / 11, 4, 3);
  switch (mat) {
    case 'wood': {
      const rings = Math.sin(c * 0.55 + b * 0.4 + 7 * fbm(a / 40, c / 9 + b / 9, 3, 2));
      return [0.86 + 0.14 * rings + 0.16 * (dirt - 0.5), 0];
    }
    case 'metal':
    case 'steel':
    case 'brass': {
      const scratch = hash01(Math.floor(a / 6 + c * 0.7), Math.floor(c * 1.4), 9) > 0.97 ? 1.22 : 1;
      return [(0.84 + 0.34 * dirt) * scratch, 0];
    }
    case 'rust':
      return [0.8 + 0.4 * dirt, Math.min(1, Math.max(0, (dirt - 0.45) * 5))];
    case 'camo':
      return [0.95, fbm(a / 34 + b / 20, c / 30 + 3, 8, 2) > 0.52 ? 1 : 0];
    case 'cloth':
      return [0.82 + 0.3 * dirt + 0.05 * Math.sin(a * 1.6) * Math.sin(c * 1.6 + b), 0];
    case 'fur':
      return [0.7 + 0.6 * hash01(Math.floor(a / 1.4 + c * 0.5), Math.floor(c / 5 + b / 5), 5), 0];
    case 'food':
      return [0.85 + 0.3 * dirt, dirt > 0.62 ? 0.6 : 0];
    case 'print': {
      // Lines of letters that nobody reads, with a margin.
      const isInside = Math.abs(x) < size[0] * 0.8 && Math.abs(z) < size[2] * 0.78;
      const row = Math.floor(c / 3.2);
      const isLetter = ((c % 3.2) + 3.2) % 3.2 > 1.4 && hash01(Math.floor(a / 1.8), row, 3) > 0.3;
      return [0.94 + 0.12 * dirt, isInside && isLetter && hash01(row, 1, 6) > 0.16 ? 0.8 : 0];
    }
    case 'glow':
    case 'crystal':
      return [0.75 + 0.55 * dirt, Math.max(0, (dirt - 0.55) * 2)];
    default:
      return [0.88 + 0.22 * dirt, 0];
  }
}

// ── Pictures ──

interface Seen {
  shape: Shape;
  /** The ray's direction, and what a step to the right or up means, in the shape's own coordinates. */
  d: Vec;
  r: Vec;
  u: Vec;
  /** Towards the light. */
  l: Vec;
  o: Vec;
  x: number;
  y: number;
}

const back = ({ m }: Shape, [x, y, z]: Vec): Vec => [
  m[0]! * x + m[3]! * y + m[6]! * z,
  m[1]! * x + m[4]! * y + m[7]! * z,
  m[2]! * x + m[5]! * y + m[8]! * z,
];

/** How large the model is for that eye: its middle, its width and its height in metres. */
export function boundsOf(
  shapes: readonly Shape[],
  { r, u }: ItemCamera,
): { x: number; y: number; ex: number; ey: number } {
  let [left, right, low, high] = [none, -none, none, -none];
  for (const shape of shapes) {
    const reach = (axis: Vec) => {
      const [x, y, z] = back(shape, axis);
      const [sx, sy, sz] = shape.size;
      const k = Math.max(1, shape.top);
      if (shape.kind === 'box') return Math.abs(x) * sx + Math.abs(y) * sy + Math.abs(z) * sz;
      if (shape.kind === 'ell') return Math.hypot(x * sx, y * sy, z * sz);
      if (shape.kind === 'ring') return Math.hypot(x, y) * sx + sz;
      return Math.hypot(x * sx * k, y * sy * k) + Math.abs(z) * sz;
    };
    const [x, y] = [dot(shape.c, r), dot(shape.c, u)];
    const [wide, tall] = [reach(r), reach(u)];
    left = Math.min(left, x - wide);
    right = Math.max(right, x + wide);
    low = Math.min(low, y - tall);
    high = Math.max(high, y + tall);
  }
  return { x: (left + right) / 2, y: (low + high) / 2, ex: right - left, ey: high - low };
}

interface PictureOptions {
  margin?: number;
  /** Whether its parts throw shadows on each other. */
  shadow?: boolean;
  /** Samples along a side of each pixel. */
  fine?: number;
}

/** Paints a model so that it fills the picture, one row for each `next`. */
export function* paintShapes(
  shapes: readonly Shape[],
  view: View,
  w: number,
  h: number,
  { margin = 2, shadow = true, fine = 2 }: PictureOptions = {},
): Generator<number, Image> {
  const data = new Uint32Array(w * h);
  const camera = itemCamera(view);
  const { v, r, u } = camera;
  const bounds = boundsOf(shapes, camera);
  const scale = Math.min((w - 2 * margin) / bounds.ex, (h - 2 * margin) / bounds.ey);
  const light = unit([0, 1, 2].map((at) => -0.62 * v[at]! - 0.42 * r[at]! + 0.66 * u[at]!) as unknown as Vec);
  const half = unit([0, 1, 2].map((at) => light[at]! - v[at]!) as unknown as Vec);
  const far = 2;
  const seen: Seen[] = shapes.map((shape) => {
    const { c } = shape;
    const from: Vec = [-v[0] * far - c[0], -v[1] * far - c[1], -v[2] * far - c[2]];
    return {
      shape,
      d: back(shape, v),
      r: back(shape, r),
      u: back(shape, u),
      l: back(shape, light),
      o: back(shape, from),
      x: dot(c, r),
      y: dot(c, u),
    };
  });
  const step = 1 / fine;
  const share = 255 / (fine * fine);
  for (let row = 0; row < h; row++) {
    for (let column = 0; column < w; column++) {
      let [red, green, blue, alpha] = [0, 0, 0, 0];
      for (let sub = 0; sub < fine * fine; sub++) {
        const px = bounds.x + (column + ((sub % fine) + 0.5) * step - w / 2) / scale;
        const py = bounds.y - (row + (Math.floor(sub / fine) + 0.5) * step - h / 2) / scale;
        const colour = sample(seen, px, py, light, half, shadow);
        if (!colour) continue;
        red += colour[0];
        green += colour[1];
        blue += colour[2];
        alpha++;
      }
      if (!alpha) continue;
      const byte = (sum: number) => Math.min(255, Math.round(sum / alpha));
      data[row * w + column] =
        ((Math.round(alpha * share) << 24) | (byte(blue) << 16) | (byte(green) << 8) | byte(red)) >>> 0;
    }
    yield (row + 1) / h;
  }
  return { w, h, data };
}

function sample(
  seen: readonly Seen[],
  px: number,
  py: number,
  light: Vec,
  half: Vec,
  shadow: boolean,
): Vec | undefined {
  let best = none;
  let own: Seen | undefined;
  let spot = hit;
  for (const one of seen) {
    const { shape, d, r, u, o } = one;
    if (Math.hypot(px - one.x, py - one.y) > shape.reach) continue;
    const t = meet(
      shape,
      ...([o[0] + r[0] * px + u[0] * py, o[1] + r[1] * px + u[1] * py, o[2] + r[2] * px + u[2] * py] as const),
      ...d,
    );
    if (t >= best) continue;
    best = t;
    own = one;
    spot = { ...hit };
  }
  if (!own) return undefined;
  const { shape } = own;
  const { m, c, colour, ink, mat, kind, size } = shape;
  const { x, y, z, nx, ny, nz } = spot;
  const n: Vec = [
    m[0]! * nx + m[1]! * ny + m[2]! * nz,
    m[3]! * nx + m[4]! * ny + m[5]! * nz,
    m[6]! * nx + m[7]! * ny + m[8]! * nz,
  ];
  const facing = dot(n, light);
  let lit = Math.max(0, facing);
  if (shadow && lit > 0) {
    const at: Vec = [
      m[0]! * x + m[1]! * y + m[2]! * z + c[0] + n[0] * 0.0006,
      m[3]! * x + m[4]! * y + m[5]! * z + c[1] + n[1] * 0.0006,
      m[6]! * x + m[7]! * y + m[8]! * z + c[2] + n[2] * 0.0006,
    ];
    for (const other of seen) {
      if (other === own) continue;
      const p = other.shape.c;
      const from = back(other.shape, [at[0] - p[0], at[1] - p[1], at[2] - p[2]]);
      if (meet(other.shape, ...from, ...other.l) < none) {
        lit *= 0.25;
        break;
      }
    }
  }
  const [bright, inked] = grain(shape, spot);
  const { shine, hard } = finishes[mat];
  // Worn edges catch the light.
  let edge = 1;
  if (kind === 'box') {
    const rim = Math.min(0.0022, Math.min(...size) * 0.3);
    const near = [size[0] - Math.abs(x), size[1] - Math.abs(y), size[2] - Math.abs(z)].sort((a, b) => a - b)[1]!;
    if (near < rim) edge = 1.22;
  }
  const isBright = mat === 'glow';
  const level = isBright
    ? 0.85 + 0.5 * Math.max(0, -dot(n, light) * -1)
    : (0.34 + 0.16 * n[2] + 0.86 * lit) * bright * edge;
  const gloss = 255 * shine * Math.max(0, dot(n, half)) ** hard * (0.3 + 0.7 * Math.min(1, lit * 2));
  const mixed = (at: 0 | 1 | 2) => (colour[at] + (ink[at] - colour[at]) * inked) * level + gloss * 0.55;
  return [mixed(0), mixed(1), mixed(2)];
}

/** Gives a picture a dark line around it, one pixel wide. */
export function outline<Picture extends Image>(image: Picture, darken = 0.35): Picture {
  const { w, h, data } = image;
  const copy = data.slice();
  for (let y = 0; y < h; y++) {
    for (let x = 0; x < w; x++) {
      if (data[y * w + x]! >>> 24 > 100) continue;
      for (const [dx, dy] of [
        [1, 0],
        [-1, 0],
        [0, 1],
        [0, -1],
      ] as const) {
        const [column, row] = [x + dx, y + dy];
        if (column < 0 || row < 0 || column >= w || row >= h) continue;
        const beside = data[row * w + column]!;
        if (beside >>> 24 <= 100) continue;
        const part = (shift: number) => Math.trunc(((beside >>> shift) & 255) * darken) << shift;
        copy[y * w + x] = (0xff000000 | part(16) | part(8) | part(0)) >>> 0;
        break;
      }
    }
  }
  image.data = copy;
  return image;
}
