import { clamp } from '#lib/numbers.ts';
import type { Colour, Place, Spot } from '../types.ts';
import type { Terrain } from './terrain.ts';

/** What blocks are made of; the picture knows a surface for each. */
export const MATERIALS = [
  'stone',
  'brick',
  'plaster',
  'log',
  'plank',
  'beam',
  'thatch',
  'shingle',
  'tile',
  'moss',
  'dirt',
  'straw',
  'cloth',
  'iron',
  'floor',
  'white',
  'hay',
  'rock',
] as const;
export type Material = (typeof MATERIALS)[number];

/** A drawn block; rotations are radians here. Its top may be a roof instead of a face. */
export interface Part {
  x: number;
  z: number;
  w: number;
  d: number;
  y0: number;
  y1: number;
  rot: number;
  mat: Material;
  /** A gable whose ridge runs along its own x, a pyramid, or a grown stone; `wall` fills the gable's ends. */
  roof?: 'gable' | 'peak' | 'rock';
  wall?: Material;
  tint?: Colour;
}
/** What stands in the way; rotations are degrees here. */
export interface RawBox {
  x: number;
  z: number;
  w: number;
  d: number;
  rot: number;
  y0: number;
  y1: number;
  kind: string;
  id?: string;
}
export interface LadderSpot {
  x: number;
  z: number;
  y0: number;
  y1: number;
  topX: number;
  topZ: number;
  fx: number;
  fz: number;
}
export interface Prop {
  mesh: string;
  at: Place;
  rot: number;
  size?: number;
  tilt?: number;
}
export interface Light {
  at: Place;
  colour: Colour;
  strength: number;
  /** A fire that smokes and flickers. */
  fire?: number;
}

export interface Layout {
  boxes: RawBox[];
  parts: Part[];
  lights: Light[];
  props: Prop[];
  ladders: LadderSpot[];
  /** `stand` is where one lies down from. */
  beds: { id: string; at: Spot; stand: Spot; y: number; rot: number; building: string }[];
  chests: { building: string; at: Spot }[];
  keepers: { shop: string; building: string; at: Spot; face: number; stand: Spot }[];
  doors: Record<string, { at: Spot; face: number; inside: Spot }>;
  fits: Record<string, { at: Spot }>;
  rooms: { building: string; at: Spot; y: number }[];
  houses: Record<string, { at: Spot; rot: number; w: number; d: number; floor: number; roof: number }>;
  wells: { at: Spot }[];
  chimneys: Place[];
}

export const emptyLayout = (): Layout => ({
  boxes: [],
  parts: [],
  lights: [],
  props: [],
  ladders: [],
  beds: [],
  chests: [],
  keepers: [],
  doors: {},
  fits: {},
  rooms: [],
  houses: {},
  wells: [],
  chimneys: [],
});

export const radians = (degrees: number): number => (degrees * Math.PI) / 180;

interface Rect {
  x: number;
  z: number;
  w: number;
  d: number;
  rot?: number;
  out?: Spot;
}

/** Puts blocks into a layout, in the frame of a turned rectangle. */
export class Mason {
  readonly layout: Layout;
  readonly T: Terrain;
  private readonly cos: number;
  private readonly sin: number;
  private readonly rect: Rect;

  constructor(layout: Layout, T: Terrain, rect: Rect) {
    this.layout = layout;
    this.T = T;
    this.rect = rect;
    const r = radians(rect.rot ?? 0);
    [this.cos, this.sin] = [Math.cos(r), Math.sin(r)];
  }

  get rot(): number {
    return radians(this.rect.rot ?? 0);
  }

  /** From the rectangle's own directions to the land's. */
  at(u: number, v: number): Spot {
    return [this.rect.x + u * this.cos - v * this.sin, this.rect.z + u * this.sin + v * this.cos];
  }

  ground(u: number, v: number): number {
    return this.T.meshHeightAt(...this.at(u, v));
  }

  /** `kind` false leaves it out of the way. */
  block(
    u: number,
    v: number,
    w: number,
    d: number,
    y0: number,
    y1: number,
    mat: Material,
    more: Partial<Part> & { kind?: string | false; turn?: number } = {},
  ): void {
    const { kind = mat, turn = 0, ...rest } = more;
    const [x, z] = this.at(u, v);
    this.layout.parts.push({ x, z, w, d, y0, y1, rot: this.rot + turn, mat, ...rest });
    if (kind !== false) this.solid(u, v, w, d, y0, y1, kind, turn);
  }

  solid(u: number, v: number, w: number, d: number, y0: number, y1: number, kind: string, turn = 0): void {
    const [x, z] = this.at(u, v);
    this.layout.boxes.push({ x, z, w, d, rot: (this.rect.rot ?? 0) + (turn * 180) / Math.PI, y0, y1, kind });
  }

  prop(mesh: string, u: number, v: number, y: number, turn = 0, size = 1): void {
    const [x, z] = this.at(u, v);
    this.layout.props.push({ mesh, at: [x, y, z], rot: this.rot + turn, size });
  }

  light(u: number, v: number, y: number, colour: Colour, strength: number, fire?: number): void {
    const [x, z] = this.at(u, v);
    this.layout.lights.push({ at: [x, y, z], colour, strength, ...(fire && { fire }) });
  }
}

// ── Dressing ──

/** Merlons on the outer face of a wall. */
export function teeth(layout: Layout, b: Rect, y: number, mat: Material, every: number): void {
  if (!b.out) return;
  const isAlongX = b.w >= b.d;
  const length = isAlongX ? b.w : b.d;
  const inset = (isAlongX ? b.d : b.w) / 2 - 0.25;
  const n = Math.floor(length / every);
  for (let i = 0; i < n; i++) {
    const along = -length / 2 + (i + 0.5) * every;
    const [x, z] = isAlongX ? [b.x + along, b.z + b.out[1] * inset] : [b.x + b.out[0] * inset, b.z + along];
    const [w, d] = isAlongX ? [every * 0.5, 0.5] : [0.5, every * 0.5];
    layout.parts.push({ x, z, w, d, y0: y, y1: y + 1.1, rot: 0, mat });
  }
}

/** Merlons around a tower. */
export function crown(layout: Layout, b: Rect, y: number, mat: Material): void {
  for (const [nx, nz] of [
    [0, -1],
    [0, 1],
    [-1, 0],
    [1, 0],
  ] as const) {
    const length = nx === 0 ? b.w : b.d;
    const n = Math.floor(length / 2);
    for (let i = 0; i < n; i++) {
      const along = -length / 2 + ((i + 0.5) * length) / n;
      const [u, v] = nx === 0 ? [along, nz * (b.d / 2 - 0.25)] : [nx * (b.w / 2 - 0.25), along];
      const r = radians(b.rot ?? 0);
      const [w, d] = nx === 0 ? [(length / n) * 0.5, 0.5] : [0.5, (length / n) * 0.5];
      const x = b.x + u * Math.cos(r) - v * Math.sin(r);
      const z = b.z + u * Math.sin(r) + v * Math.cos(r);
      layout.parts.push({ x, z, w, d, y0: y, y1: y + 1.1, rot: r, mat });
    }
  }
}

/** Ground and top of a wall, which follows the land under its lowest place. */
export function span(T: Terrain, b: Rect, height: number): { g: number; top: number } {
  const ends = [-0.5, 0, 0.5].map((share) =>
    b.w >= b.d ? T.heightAt(b.x + share * b.w, b.z) : T.heightAt(b.x, b.z + share * b.d),
  );
  return { g: Math.min(...ends), top: Math.max(...ends) + height };
}

/** A palisade. */
export function stakes(layout: Layout, T: Terrain, b: Rect, height: number): void {
  const { g, top } = span(T, b, height);
  const isAlongX = b.w >= b.d;
  const length = isAlongX ? b.w : b.d;
  const n = Math.round(length / 0.32);
  for (let i = 0; i < n; i++) {
    const along = -length / 2 + ((i + 0.5) * length) / n;
    const [x, z] = isAlongX ? [b.x + along, b.z] : [b.x, b.z + along];
    const thick = (length / n) * 0.92;
    const h = top - 0.3 + ((37 * i) % 5) * 0.12;
    const [w, d] = isAlongX ? [thick, 0.3] : [0.3, thick];
    layout.parts.push({ x, z, w, d, y0: T.heightAt(x, z) - 0.4, y1: h, rot: 0, mat: 'log' });
    const [cw, cd] = isAlongX ? [(length / n) * 0.5, 0.18] : [0.18, (length / n) * 0.5];
    layout.parts.push({ x, z, w: cw, d: cd, y0: h, y1: h + 0.3, rot: Math.PI / 4, mat: 'beam' });
  }
  for (const y of [g + 1.6, top - 0.9]) {
    const [ox, oz] = b.out ? [-b.out[0] * 0.25, -b.out[1] * 0.25] : [0, 0];
    const [w, d] = isAlongX ? [length, 0.12] : [0.12, length];
    layout.parts.push({ x: b.x + ox, z: b.z + oz, w, d, y0: y, y1: y + 0.18, rot: 0, mat: 'beam' });
  }
}

export interface DoorFrame {
  /** The middle of the threshold in the building's own directions. */
  u: number;
  v: number;
  width: number;
}

/** Steps up to a door, the farthest first. */
export function steps(mason: Mason, b: { lift?: boolean; ramp?: boolean }, door: DoorFrame, F: number): number {
  const g0 = mason.ground(door.u, door.v + 0.4);
  const treads = treadsOf(F - g0, b);
  const n = treads.length;
  treads.forEach(({ top, depth }, i) => {
    const out = (n - i - 0.5) * depth;
    mason.block(door.u, door.v + out, door.width + 0.6, depth + 0.01, g0 - 0.6, g0 + top, b.ramp ? 'plank' : 'stone');
  });
  return n ? n * treads[0]!.depth : 0;
}

/** How high above the ground each tread ends, and how deep it is. */
export function treadsOf(
  rise: number,
  { lift = false, ramp = false }: { lift?: boolean; ramp?: boolean },
): { top: number; depth: number }[] {
  if (rise <= 0.05 || lift) return [];
  const n = Math.ceil(rise / (ramp ? 0.04 : 0.3) - 1e-9);
  const depth = ramp ? clamp(3.2 / n, 0.12, 0.3) : 0.34;
  return Array.from({ length: n }, (_, i) => ({ top: (rise * (i + 1)) / n, depth }));
}
