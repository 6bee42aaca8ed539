// Hands that come into the picture from its edges. A hand lies along +y from its wrist, its palm looks to +z.
import { K } from '#kits/films/kit.ts';
import { basisM, boneM } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { axesOf, ray } from '#lib/gpu/camera.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { ASPECT, type HeldProp, type StageCamera } from './stage.ts';

type Point = readonly number[];
export type Side = 'L' | 'R';
export type HandGrip = 'cup' | 'pinch' | 'hold' | 'open';
export type Sleeve = 'none' | 'jumper' | 'gloves' | 'mitten' | 'santa';

export interface HandInput {
  side: Side;
  wrist: Point;
  tip: Point;
  dir: Point;
  grip: HandGrip;
  /** 0 is a palm that looks down, a quarter turn has the thumb on top. */
  roll?: number;
  /** From the wrist to the elbow. */
  arm: Point;
  sleeve: Sleeve;
  tint: Colour;
  tattoo?: boolean;
  big?: boolean;
  /** What is up for whoever holds something: a can that is shown stands upright in the picture, not in the room. */
  up?: Point;
  /** Where the palm looks, in place of a roll. */
  palm?: Point;
  /** Where the label of what is held looks, or the cut side. */
  front?: Point;
}
export interface HandRig extends HandInput {
  matrix: Matrix;
  /** How long the forearm is drawn: out of the picture. */
  reach: number;
  props: readonly HeldProp[];
  /** What a tool or a can in this hand reaches for. */
  toolEnd?: number;
  elbow?: V;
  shoulder?: V;
  upper?: boolean;
}

/** From the wrist to the end of the fingers, as they are bent. */
const reaches: Record<HandGrip, number> = { cup: 0.13, pinch: 0.13, hold: 0.1, open: 0.17 };

function solve(input: HandInput): HandRig {
  const y = V3.norm(input.dir);
  const below = V3.mul(input.up ?? [0, 1, 0], -1);
  const down: V = Math.abs(V3.dot(y, below)) > 0.98 ? [0, 0, 1] : below;
  const z = V3.norm(V3.sub(down, V3.mul(y, V3.dot(down, y))));
  const x = V3.cross(y, z);
  const flat = basisM(input.wrist, x, y, z);
  const { palm } = input;
  const roll = palm ? Math.atan2(V3.dot(palm, x), V3.dot(palm, z)) : (input.roll ?? 0) * (input.side === 'R' ? 1 : -1);
  const size = input.big ? 1.16 : 1;
  return { ...input, matrix: M4.chain(flat, M4.rotY(roll), M4.scale(size)), reach: 0.27, props: [] };
}
export const Hands = { solve };

// ── From the picture into the world ──

export interface ScreenSample {
  /** Where the fingertips are, and where the forearm leaves the picture; 0, 0 is its upper left corner. */
  tip: Point;
  ent: Point;
  depth?: number;
  grip?: HandGrip;
  pitch?: number;
  yaw?: number;
  roll?: number;
  elbow?: Point;
  props?: readonly HeldProp[];
  thick?: number;
  ref?: number;
  /** It shows what it holds: upright in the picture. */
  shows?: boolean;
  palm?: Point;
}
/** `y` is the height at which a hand is, as long as no depth says it better. */
export type HandOptions = Partial<ScreenSample> & { y: number; toolEnd?: number };
export interface ArmLook {
  sleeve: Sleeve;
  tint: Colour;
  tattoo?: boolean;
}

/** The place of the world at a place of the picture, so deep before the camera. */
function atDepth(camera: StageCamera, [x, y]: Point, depth: number): V {
  const way = ray(camera, x!, y!, camera.aspect ?? ASPECT);
  const { forward } = axesOf(camera);
  return V3.add(camera.eye, V3.mul(way, depth / V3.dot(way, forward)));
}

/** A hand whose fingertips are seen at `tip` and whose arm leaves the picture at `ent`. What the sample says holds. */
export function handFromScreen(
  camera: StageCamera,
  side: Side,
  sample: ScreenSample,
  options: HandOptions,
  look: ArmLook,
): HandRig {
  const all = { ...options, ...sample };
  const { tip, ent, grip = 'cup', pitch = 0, yaw = 0, roll = 0, elbow, props = [], depth, shows, palm } = all;
  const { eye } = camera;
  const { forward, up } = axesOf(camera);
  let far = depth;
  if (far === undefined) {
    const way = ray(camera, tip[0]!, tip[1]!, camera.aspect ?? ASPECT);
    const along = way[1] < -0.02 ? (options.y - eye[1]) / way[1] : 0.6;
    far = Math.max(0.24, Math.min(0.9, along * V3.dot(way, forward)));
  }
  const end = atDepth(camera, tip, far);
  // An arm that came out of the lens would fill the picture.
  const from = atDepth(camera, ent, Math.max(0.2, far * (shows ? 0.7 : 0.84)));
  const way = V3.sub(end, from);
  const along = V3.norm(way);
  // However near that is, there is a whole arm behind a hand.
  const behind = V3.sub(end, V3.mul(along, Math.max(0.4, V3.len(way))));
  const turned = M4.dir(M4.rotY(yaw), along);
  const level = V3.sub(along, V3.mul(up, 0.86 * V3.dot(along, up)));
  const dir = V3.norm(shows ? V3.add(level, V3.mul(forward, 0.35)) : [turned[0], turned[1] + pitch, turned[2]]);
  const wrist = V3.sub(end, V3.mul(dir, reaches[grip]));
  const arm = V3.norm(V3.sub(elbow ?? behind, wrist));
  const rig = solve({
    side,
    wrist,
    tip: end,
    dir,
    grip,
    roll,
    arm,
    ...look,
    ...(shows && { up, front: V3.mul(forward, -1) }),
    ...(palm && { palm }),
  });
  return {
    ...rig,
    reach: Math.max(0.27, V3.len(V3.sub(behind, wrist))),
    props,
    ...(options.toolEnd !== undefined && { toolEnd: options.toolEnd }),
  };
}

// ── Where things are in a hand ──

const across = ({ side }: HandRig) => (side === 'R' ? 1 : -1);

/**
 * A can or a jar of this radius and height: upright along the thumb, its label to whoever holds it. `grab` is how high up
 * it is held, as a share of its height.
 */
export function cupPlace(rig: HandRig, radius: number, height: number, turn = 0, grab = 0.5): Matrix {
  const s = across(rig);
  const at = [-s * height * grab, 0.088, radius + 0.013] as const;
  if (rig.front) {
    const y = V3.norm(M4.dir(rig.matrix, [s, 0, 0]));
    const z = V3.norm(V3.sub(rig.front, V3.mul(y, V3.dot(rig.front, y))));
    return M4.mul(basisM(M4.point(rig.matrix, at), V3.cross(y, z), y, z), M4.rotY(turn));
  }
  const grip = M4.translate(...at);
  // Its own up is the thumb's side, its front the side of the wrist.
  const axes = basisM([0, 0, 0], [0, 0, -s], [s, 0, 0], [0, -1, 0]);
  return M4.chain(rig.matrix, grip, axes, M4.rotY(turn));
}

/** A tool that is held at its end and reaches for a height: into the pan, or level once the hand has left it. */
export function toolPlace(rig: HandRig, length: number): Matrix {
  const grip = M4.point(rig.matrix, rig.grip === 'hold' ? [0, 0.075, 0.026] : [across(rig) * 0.022, 0.118, 0.036]);
  const fall = Math.max(-0.8, Math.min(0.85, (grip[1] - (rig.toolEnd ?? 0.03)) / length));
  const way = V3.norm([rig.dir[0]!, 0, rig.dir[2]!]);
  const level = Math.sqrt(1 - fall * fall);
  const z: V = [-way[0] * level, fall, -way[2] * level];
  const x = V3.norm(V3.cross([0, 1, 0], z));
  return basisM(grip, x, V3.cross(z, x), z);
}

// ── Shapes ──

/** A piece of a finger: from 0 down to −1, as thick as it is told to be. */
export function capsule(b: Builder, col: Colour): void {
  const rings = [
    [0, 1],
    [-0.5, 0.96],
    [-1, 0.9],
  ] as const;
  const paint = readColour(col);
  b.grid(7, 2, (u, v) => {
    const [y, r] = rings[Math.round(v * 2)]!;
    const a = u * 2 * Math.PI;
    return b.vertex([Math.sin(a) * r, y, Math.cos(a) * r], [Math.sin(a), 0, Math.cos(a)], paint);
  });
  K.spherePatch(b, 1, 0.18, 1, -Math.PI, Math.PI, 0, Math.PI / 2, 7, 3, col);
  b.at(0, -1, 0, () => K.spherePatch(b, 0.9, 0.18, 0.9, -Math.PI, Math.PI, -Math.PI / 2, 0, 7, 3, col));
}

const palmRings = [
  [-0.004, 0.026, 0.017],
  [0.025, 0.035, 0.014],
  [0.055, 0.04, 0.0125],
  [0.082, 0.04, 0.011],
  [0.094, 0.035, 0.0095],
] as const;
/** The wrist is at height 0, the knuckles are above it. */
export function palmMesh(b: Builder, col: Colour): void {
  const paint = readColour(col);
  const add = (at: number, side: number) => {
    const [y, wide, thick] = palmRings[at]!;
    const a = (side / 12) * 2 * Math.PI;
    const [x, z] = [Math.sin(a) * wide, Math.cos(a) * thick];
    return b.vertex([x, y, z], V3.norm([x / 0.04, 0, z / 0.012]), paint);
  };
  b.grid(12, palmRings.length - 1, (u, v) => add(Math.round(v * (palmRings.length - 1)), Math.round(u * 12)));
  const top = b.vertex([0, 0.098, 0], [0, 1, 0], paint);
  const ring = Array.from({ length: 13 }, (_, side) => add(palmRings.length - 1, side));
  for (let side = 0; side < 12; side++) b.triangle(top, ring[side]!, ring[side + 1]!);
}

/** Bends of the three joints of index, middle, ring and little finger, then of the thumb, which also turns inwards. */
const bends: Record<HandGrip, { fingers: readonly Point[]; thumb: Point; inward: number }> = {
  cup: {
    fingers: [
      [0.42, 0.8, 0.5],
      [0.45, 0.85, 0.5],
      [0.48, 0.85, 0.55],
      [0.55, 0.8, 0.5],
    ],
    thumb: [0.95, -0.55, -0.3],
    inward: 0.55,
  },
  pinch: {
    fingers: [
      [0.75, 0.75, 0.3],
      [0.85, 0.85, 0.4],
      [1.1, 1.1, 0.7],
      [1.2, 1.2, 0.8],
    ],
    thumb: [0.75, -0.2, -0.1],
    inward: 0.28,
  },
  hold: {
    fingers: [
      [1.2, 1.45, 0.9],
      [1.25, 1.45, 0.9],
      [1.3, 1.45, 0.9],
      [1.35, 1.4, 0.9],
    ],
    thumb: [1.15, -0.1, 0.4],
    inward: 0.3,
  },
  open: {
    fingers: [
      [0.12, 0.14, 0.1],
      [0.08, 0.1, 0.1],
      [0.1, 0.14, 0.1],
      [0.16, 0.18, 0.12],
    ],
    thumb: [0.35, 0, 0.1],
    inward: 0.75,
  },
};
const fingers = [
  { x: 0.029, lengths: [0.042, 0.026, 0.02], r: 0.0092 },
  { x: 0.0095, lengths: [0.046, 0.029, 0.021], r: 0.0095 },
  { x: -0.0105, lengths: [0.042, 0.027, 0.02], r: 0.0091 },
  { x: -0.0285, lengths: [0.033, 0.02, 0.017], r: 0.0079 },
] as const;

function chain(b: Builder, lengths: Point, turns: Point, r: number, col: Colour): void {
  let depth = 0;
  lengths.forEach((length, joint) => {
    b.push(M4.rotX(turns[joint]!));
    b.push(M4.rotX(Math.PI), M4.scale(r * (1 - 0.07 * joint), length, r * (1 - 0.07 * joint)));
    capsule(b, col);
    b.pop();
    // Joints are round from all sides.
    b.at(0, length, 0, () => b.ellipsoid(r * 0.93, r * 0.93, r * 0.93, 7, 5, col));
    b.push(M4.translate(0, length, 0));
    depth += 2;
  });
  // A nail, on the back of the last joint.
  b.at(0, -0.006, -r * 0.62, () => b.ellipsoid(r * 0.55, 0.0055, r * 0.3, 6, 4, [1, 0.86, 0.82, 0]));
  for (; depth > 0; depth--) b.pop();
}

/** White, so that a tint decides whose hand it is, or which glove. */
export function buildHand(b: Builder, side: Side, grip: HandGrip): void {
  const s = side === 'R' ? 1 : -1;
  const { fingers: turns, thumb, inward } = bends[grip];
  const white = [1, 1, 1, 0];
  palmMesh(b, white);
  b.at(s * 0.022, 0.034, 0.009, () => b.ellipsoid(0.016, 0.03, 0.013, 8, 6, white));
  fingers.forEach(({ x, lengths, r }, at) => {
    const fan = (at - 1.4) * (grip === 'open' ? 0.11 : 0.03);
    b.push(M4.translate(s * x, 0.087 - 0.003 * Math.abs(at - 1), 0), M4.rotZ(s * fan));
    chain(b, lengths, turns[at]!, r, white);
    b.pop();
  });
  b.push(M4.translate(s * 0.027, 0.022, 0.006), M4.rotZ(-s * inward), M4.rotY(-s * 0.5));
  chain(b, [0.044, 0.032, 0.026], thumb, 0.0112, white);
  b.pop();
}

/** Hangs from the wrist: −1 is its end. */
function buildForearm(b: Builder, from: number, sizes: readonly [Point, Point], col: Colour): void {
  const paint = readColour(col);
  const [[w0, d0], [w1, d1]] = sizes as [[number, number], [number, number]];
  b.grid(14, 5, (u, v) => {
    const a = u * 2 * Math.PI;
    const k = v ** 0.8;
    const [w, d] = [w0 + (w1 - w0) * k, d0 + (d1 - d0) * k];
    const y = from - (1 + from) * v;
    return b.vertex([Math.sin(a) * w, y, Math.cos(a) * d], [Math.sin(a), 0.05, Math.cos(a)], paint, u, v);
  });
}

const sleeves: Record<Sleeve, { from: number; colour: Colour; cuff: Colour } | null> = {
  none: null,
  jumper: { from: -0.34, colour: 0x3a5a7a, cuff: 0x2c4660 },
  gloves: { from: -0.3, colour: 0x3a5a7a, cuff: 0xe8b830 },
  mitten: { from: -0.12, colour: 0x3a5a7a, cuff: 0xd85a30 },
  santa: { from: -0.06, colour: 0xb8262a, cuff: 0xf4f0ea },
};

export class HandDrawer {
  private readonly r: Renderer;
  private readonly meshes = new Map<string, Mesh>();
  private readonly fore: Mesh;
  private readonly sleeve: Mesh;
  private readonly cuff: Mesh;

  constructor(r: Renderer) {
    this.r = r;
    this.fore = r.build((b) =>
      buildForearm(
        b,
        0.02,
        [
          [0.0265, 0.019],
          [0.045, 0.042],
        ],
        0xffffff,
      ),
    );
    this.sleeve = r.build((b) =>
      buildForearm(
        b,
        0,
        [
          [0.043, 0.037],
          [0.058, 0.054],
        ],
        0xffffff,
      ),
    );
    this.cuff = r.build((b) => {
      b.prism(14, 0.047, 0.041, -0.02, 0.047, 0.041, 0.02, 0xffffff, { flat: false });
    });
    for (const side of ['L', 'R'] as const)
      for (const grip of ['cup', 'pinch', 'hold', 'open'] as const)
        this.meshes.set(
          side + grip,
          r.build((b) => buildHand(b, side, grip)),
        );
  }

  draw(rig: HandRig, tattoo: Texture | null, options: DrawOptions = {}): void {
    const { r } = this;
    const shine = { spec: [0.08, 14], rim: 0.12, ...options };
    const glove = rig.sleeve === 'gloves' || rig.sleeve === 'mitten';
    const worn = sleeves[rig.sleeve];
    const tint = readColour(glove ? worn!.cuff : rig.sleeve === 'santa' ? 0x2a7a4a : rig.tint).slice(0, 3);
    const hand = rig.sleeve === 'mitten' ? M4.mul(rig.matrix, M4.scale(1.18, 1.05, 1.5)) : rig.matrix;
    r.draw(this.meshes.get(rig.side + rig.grip)!, hand, { ...shine, tint });
    const size = rig.big ? 1.16 : 1;
    const elbow = rig.elbow ?? V3.add(rig.wrist, V3.mul(rig.arm, rig.reach));
    const back: V = [rig.matrix[8]!, rig.matrix[9]!, rig.matrix[10]!];
    const arm = boneM(rig.wrist, elbow, back);
    const long = V3.len(V3.sub(elbow, rig.wrist));
    const bare = rig.tattoo && tattoo && !options.flat ? { texture: tattoo } : { tint };
    r.draw(this.fore, M4.mul(arm, M4.scale(size, long, size)), { ...shine, ...bare });
    if (worn) {
      const from = -worn.from * 0.27;
      const place = M4.mul(arm, M4.translate(0, -from, 0));
      const cloth = { ...options, tint: readColour(worn.colour).slice(0, 3) };
      r.draw(this.sleeve, M4.mul(place, M4.scale(1, long - from, 1)), cloth);
      r.draw(this.cuff, place, { ...options, tint: readColour(worn.cuff).slice(0, 3) });
    }
    if (rig.upper && rig.shoulder) {
      const upper = boneM(elbow, rig.shoulder, back);
      const tinted = { ...shine, tint: readColour(rig.tint).slice(0, 3) };
      r.draw(this.fore, M4.mul(upper, M4.scale(1.62 * size, V3.len(V3.sub(rig.shoulder, elbow)), 1.95 * size)), tinted);
    }
  }
}
