import { type Body, type Bust, noise3, softShadow, type Vec } from './solids.ts';

/** Pixel words as the land's picture has them: red in the lowest byte. */
export interface Image {
  w: number;
  h: number;
  data: Uint32Array;
}

const unit = ([x, y, z]: Vec): Vec => {
  const long = Math.hypot(x, y, z);
  return [x / long, y / long, z / long];
};
const key = unit([-0.5, 0.52, 0.72]);
const rim = unit([0.82, 0.35, -0.45]);
const keyColour: Vec = [1.5, 1.36, 1.16];
const rimColour: Vec = [0.42, 0.52, 0.6];
const eyeAt = 1.25;
/** What the picture shows at the depth of the eyes: its middle and its height in metres. */
const middleY = -0.026;
const tall = 0.325;

export function background(x: number, y: number, w: number, h: number, tone: Vec): Vec {
  const [u, v] = [x / w - 0.35, y / h - 0.3];
  const glow = Math.exp(-(2.2 * u * u + 3 * v * v));
  const k = (0.35 + 0.7 * glow) * (0.9 + 0.2 * noise3(0.08 * x, 0.08 * y, 7));
  return [tone[0] * k, tone[1] * k, tone[2] * k];
}

interface Ray {
  body: Body;
  from: Vec;
  to: Vec;
}

const clip = (value: number) => Math.min(1, Math.max(0, value));
const pack = (r: number, g: number, b: number) =>
  ((255 << 24) | ((clip(b) * 255) << 16) | ((clip(g) * 255) << 8) | (clip(r) * 255)) >>> 0;

/** Paints the bust row by row: one row for each `next`. */
export function* paintBust(bust: Bust, w: number, h: number): Generator<number, Image> {
  const data = new Uint32Array(w * h);
  const pixel = tall / h;
  for (let row = 0; row < h; row++) {
    for (let column = 0; column < w; column++) {
      const x = (column + 0.5 - w / 2) * pixel;
      const y = middleY - (row + 0.5 - h / 2) * pixel;
      data[row * w + column] = trace(bust, x, y, background(column, row, w, h, bust.tone), pixel);
    }
    yield (row + 1) / h;
  }
  return { w, h, data };
}

function trace(bust: Bust, px: number, py: number, back: Vec, pixel: number): number {
  const [dx, dy, dz] = unit([px, py - middleY, -eyeAt]);
  const rays: Ray[] = [];
  let start = 9;
  for (const body of bust.bodies) {
    const [ox, oy, oz] = [body.x, body.y - middleY, body.z - eyeAt];
    const along = ox * dx + oy * dy + oz * dz;
    const aside = ox * ox + oy * oy + oz * oz - along * along;
    const reach = body.reach + 0.004;
    if (aside > reach * reach) continue;
    start = Math.min(start, along - Math.sqrt(reach * reach - aside));
    const { frame } = body;
    rays.push({ body, from: frame.toLocal(0, middleY, eyeAt), to: frame.dirToLocal(dx, dy, dz) });
  }
  let way = start;
  let nearest = 1;
  for (let step = 0; step < 90 && way < 1.6; step++) {
    let room = 1;
    let hit: Ray | undefined;
    for (const ray of rays) {
      const { from, to } = ray;
      const own = ray.body.distance(from[0] + to[0] * way, from[1] + to[1] * way, from[2] + to[2] * way);
      if (own < room) {
        room = own;
        hit = ray;
      }
    }
    if (room < 0.0004 && hit) return shade(bust, hit, way, [dx, dy, dz]);
    nearest = Math.min(nearest, room);
    way += Math.max(0.0005, room * 0.8);
  }
  // A thin dark rim where it only just missed keeps the head off the wall.
  const k = nearest < pixel ? 0.45 + 0.55 * (nearest / pixel) : 1;
  return pack(back[0] * k, back[1] * k, back[2] * k);
}

const corners = [
  [1, -1, -1],
  [-1, -1, 1],
  [-1, 1, -1],
  [1, 1, 1],
] as const;

function shade(bust: Bust, { body, from, to }: Ray, way: number, look: Vec): number {
  const [x, y, z] = [from[0] + to[0] * way, from[1] + to[1] * way, from[2] + to[2] * way];
  let local: Vec = [0, 0, 0];
  const near = 0.0007;
  for (const [cx, cy, cz] of corners) {
    const d = body.distance(x + cx * near, y + cy * near, z + cz * near);
    local = [local[0] + cx * d, local[1] + cy * d, local[2] + cz * d];
  }
  const { m } = body.frame;
  const [lx, ly, lz] = unit(local);
  const n: Vec = [
    m[0]! * lx + m[1]! * ly + m[2]! * lz,
    m[3]! * lx + m[4]! * ly + m[5]! * lz,
    m[6]! * lx + m[7]! * ly + m[8]! * lz,
  ];
  const { c, spec, shin, soft = 0 } = body.material(x, y, z);
  const [wx, wy, wz] = [look[0] * way, middleY + look[1] * way, eyeAt + look[2] * way];
  const off = 0.0022;
  const [sx, sy, sz] = [wx + n[0] * off, wy + n[1] * off, wz + n[2] * off];
  const facing = n[0] * key[0] + n[1] * key[1] + n[2] * key[2];
  const lit = facing > -soft ? softShadow(bust, sx, sy, sz, key) : 0;
  const direct = Math.max(0, (facing + soft) / (1 + soft)) * (soft ? 0.12 + 0.88 * lit : lit);
  const open = clip(0.35 + bust.distance(wx + n[0] * 0.022, wy + n[1] * 0.022, wz + n[2] * 0.022) * 30);
  const sky = (0.2 + 0.16 * n[1] + 0.06 * n[2]) * open;
  const edge = Math.max(0, n[0] * rim[0] + n[1] * rim[1] + n[2] * rim[2]) * open;
  const half = unit([key[0] - look[0], key[1] - look[1], key[2] - look[2]]);
  const shine = spec * Math.max(0, n[0] * half[0] + n[1] * half[1] + n[2] * half[2]) ** shin * lit;
  const out = [0, 1, 2].map((at) => {
    const light = direct * keyColour[at]! + sky + edge * rimColour[at]!;
    // Skin lets red light through where the shadow begins.
    const through = soft && at === 0 ? 0.1 * Math.max(0, 1 - Math.abs(facing) * 3) * open : 0;
    return Math.sqrt(c[at]! * c[at]! * (light + through) + shine);
  });
  return pack(out[0]!, out[1]!, out[2]!);
}
