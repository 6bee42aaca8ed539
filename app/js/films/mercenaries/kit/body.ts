// What heroes are built of: lofted limbs and trunks, hands that close around things, and the module that puts a hero together.
//   export const VossikHulmar = heroOf({ COL, D, HAND_POSES, hand, bones: { chest: (b) => …, upperL: (b) => … }, head });

import { K } from '#kits/films/kit.ts';
import { type Bone, type Dimensions, solve } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { buildHead, drawHead, type HeadForm, type HeadParts, madeOnce } from './head.ts';
import type { SkinPaint } from './skin.ts';
import type { Drawer, HeroLook, HeroModule, HeroOptions, HeroParts, Point, PoseRecord, Side } from './types.ts';

// ── Lofts ──

/** Height, half-widths across and from front to back, and how far its middle lies before the bone. */
export interface BodyRing {
  y: number;
  rx: number;
  rz: number;
  cz?: number;
}
export interface BodyLoft {
  capTop?: boolean;
  capBottom?: boolean;
  /** Leaves quads out: `u` runs around, 0.5 at the front, `band` counts the rings. */
  leaveOut?(u: number, band: number): boolean;
  /** Colours end at the edges of quads instead of running into each other. */
  sharp?: boolean;
}

/** A skin through rings from the lowest to the highest or down a limb. The seam lies at the back. */
export function bodyLoft(
  b: Builder,
  rings: readonly BodyRing[],
  sides: number,
  colour: Colour | ((u: number, y: number) => Colour),
  { capTop, capBottom, leaveOut, sharp }: BodyLoft = {},
): void {
  const paint = typeof colour === 'function' ? colour : () => colour;
  const angleOf = (side: number) => (side / sides) * 2 * Math.PI - Math.PI;
  const last = rings.length - 1;
  const up = rings[last]!.y > rings[0]!.y ? 1 : -1;
  const corners: [place: V, normal: V][] = [];
  const base = b.vertexCount;
  const copyOf = (corner: number, own: readonly number[]) => b.vertex(...corners[corner - base]!, own);
  const firsts = rings.map(({ y, rx, rz, cz = 0 }, at) => {
    const [low, high] = [rings[Math.max(0, at - 1)]!, rings[Math.min(last, at + 1)]!];
    const rise = high.y - low.y || 1e-4;
    const slope = clamp((low.rx + low.rz - high.rx - high.rz) / 2 / rise, -3, 3);
    const first = b.vertexCount;
    for (let side = 0; side <= sides; side++) {
      const [s, c] = [Math.sin(angleOf(side)), Math.cos(angleOf(side))];
      const flat = V3.norm([s / Math.max(1e-4, rx), 0, c / Math.max(1e-4, rz)]);
      const corner: [V, V] = [
        [rx * s, y, cz + rz * c],
        [flat[0], slope, flat[2]],
      ];
      corners.push(corner);
      b.vertex(...corner, readColour(paint(side / sides, y)), side / sides, at / last);
    }
    return first;
  });
  for (let band = 0; band < last; band++) {
    for (let side = 0; side < sides; side++) {
      if (leaveOut?.((side + 0.5) / sides, band)) continue;
      const [a, d] = [firsts[band]! + side, firsts[band + 1]! + side];
      if (sharp) {
        const own = readColour(paint((side + 0.5) / sides, (rings[band]!.y + rings[band + 1]!.y) / 2));
        const [e, f, g, h] = [a, a + 1, d + 1, d].map((corner) => copyOf(corner, own)) as [
          number,
          number,
          number,
          number,
        ];
        b.triangle(e, f, g);
        b.triangle(e, g, h);
        continue;
      }
      b.triangle(a, a + 1, d + 1);
      b.triangle(a, d + 1, d);
    }
  }
  const cap = (ring: BodyRing, facing: number) => {
    const { y, rx, rz, cz = 0 } = ring;
    const centre = b.vertex([0, y, cz], [0, facing, 0], readColour(paint(0.5, y)));
    for (let side = 0; side <= sides; side++) {
      const [s, c] = [Math.sin(angleOf(side)), Math.cos(angleOf(side))];
      b.vertex([rx * s, y, cz + rz * c], [0, facing, 0], readColour(paint(side / sides, y)));
    }
    for (let side = 1; side <= sides; side++) b.triangle(centre, centre + side, centre + side + 1);
  };
  const [top, bottom] = up > 0 ? [rings[last]!, rings[0]!] : [rings[0]!, rings[last]!];
  if (capTop) cap(top, 1);
  if (capBottom) cap(bottom, -1);
}

/** Share of the limb's length from its upper joint, half-widths, and how far forward. */
export type LimbRing = readonly [f: number, rx: number, rz?: number, cz?: number];
/** A limb hangs down its bone; colours go by the share of its length. */
export function limb(
  b: Builder,
  length: number,
  rings: readonly LimbRing[],
  sides: number,
  colour: Colour | ((f: number, u: number) => Colour),
  caps: 'both' | 'top' | 'bottom' | 'none' = 'both',
): void {
  const paint = typeof colour === 'function' ? colour : () => colour;
  bodyLoft(
    b,
    rings.map(([f, rx, rz = rx, cz = 0]) => ({ y: -f * length, rx, rz, cz })),
    sides,
    (u, y) => paint(-y / length, u),
    { capTop: caps === 'both' || caps === 'top', capBottom: caps === 'both' || caps === 'bottom' },
  );
}

/** The surface of a trunk, for what lies on it: straps, pouches, cartridges. Rings stand from the lowest up. */
export class Trunk {
  readonly rings: readonly BodyRing[];
  constructor(rings: readonly BodyRing[]) {
    this.rings = rings;
  }

  /** A ring at a height, on a soft curve through those given. */
  ring(y: number): BodyRing & { cz: number } {
    const { rings } = this;
    const next = clamp(
      rings.findIndex((ring) => ring.y > y),
      1,
      rings.length - 1,
    );
    const at = y >= rings.at(-1)!.y ? rings.length - 1 : next;
    const [a, c] = [rings[at - 1]!, rings[at]!];
    const k = clamp((y - a.y) / (c.y - a.y));
    const mix = (one: number, other: number) => one + (other - one) * k;
    return { y, rx: mix(a.rx, c.rx), rz: mix(a.rz, c.rz), cz: mix(a.cz ?? 0, c.cz ?? 0) };
  }

  /** A point at an angle (0 in front, + to its left) and height, lifted off. */
  point(angle: number, y: number, lift = 0): V {
    const { rx, rz, cz } = this.ring(y);
    return [Math.sin(angle) * (rx + lift), y, cz + Math.cos(angle) * (rz + lift)];
  }
  normal(angle: number, y: number): V {
    const across = V3.sub(this.point(angle + 0.02, y), this.point(angle - 0.02, y));
    return V3.norm(V3.cross(across, V3.sub(this.point(angle, y + 0.01), this.point(angle, y - 0.01))));
  }
  /** Lies on the surface: z looks out, y as far up as it can. */
  frame(angle: number, y: number, lift = 0, along: Point = [0, 1, 0]): Matrix {
    const z = this.normal(angle, y);
    const up = V3.norm(V3.sub(along, V3.mul(z, V3.dot(along, z))));
    const x = V3.cross(up, z);
    return new Float32Array([...x, 0, ...up, 0, ...z, 0, ...V3.add(this.point(angle, y), V3.mul(z, lift)), 1]);
  }

  /** A flat band along places on the surface. */
  strap(
    b: Builder,
    path: readonly (readonly [angle: number, y: number])[],
    width: number,
    lift: number,
    colour: Colour,
  ) {
    const paint = readColour(colour);
    const points = path.map(([angle, y]) => this.point(angle, y));
    const first = b.vertexCount;
    path.forEach(([angle, y], at) => {
      const n = this.normal(angle, y);
      const way = V3.norm(V3.sub(points[Math.min(points.length - 1, at + 1)]!, points[Math.max(0, at - 1)]!));
      const across = V3.norm(V3.cross(way, n));
      for (const [side, high] of [
        [-1, 0],
        [-0.92, 1],
        [0.92, 1],
        [1, 0],
      ] as const) {
        const place = V3.add(V3.add(points[at]!, V3.mul(across, (side * width) / 2)), V3.mul(n, lift * high));
        b.vertex(place, V3.add(n, V3.mul(across, side * (1 - high))), paint);
      }
    });
    for (let at = 1; at < path.length; at++) {
      for (let edge = 0; edge < 3; edge++) {
        const [a, d] = [first + (at - 1) * 4 + edge, first + at * 4 + edge];
        b.triangle(a, a + 1, d + 1);
        b.triangle(a, d + 1, d);
      }
    }
  }
}

// ── Hands ──

/** How far the three joints of a finger are bent, in radians. */
type Bend = number | readonly [number, number, number];
export interface HandShape {
  /** Index, middle, ring and little finger. */
  fingers: readonly [Bend, Bend, Bend, Bend];
  /** Towards the fingers (0 beside the hand, 1 before the palm), and how far its two joints are bent. */
  thumb: readonly [across: number, bend: number];
  /** Fingers apart, in radians. */
  apart?: number;
}
/** Shapes that most heroes need; their own ones come beside them. */
export const handShapes = {
  relax: { fingers: [0.3, 0.38, 0.42, 0.48], thumb: [0.25, 0.25] },
  open: { fingers: [0.08, 0.04, 0.06, 0.1], thumb: [0, 0.05], apart: 0.09 },
  flat: { fingers: [0.02, 0, 0, 0.02], thumb: [0.15, 0.1] },
  grip: {
    fingers: [
      [1.1, 1.15, 0.7],
      [1.15, 1.2, 0.7],
      [1.2, 1.2, 0.7],
      [1.25, 1.2, 0.7],
    ],
    thumb: [0.95, 0.65],
  },
  hold: { fingers: [0.72, 0.75, 0.78, 0.82], thumb: [0.9, 0.4] },
  fist: {
    fingers: [
      [1.5, 1.55, 0.9],
      [1.5, 1.55, 0.9],
      [1.5, 1.55, 0.9],
      [1.5, 1.55, 0.9],
    ],
    thumb: [1.05, 0.9],
  },
  point: { fingers: [0.04, [1.4, 1.5, 0.9], [1.45, 1.5, 0.9], [1.5, 1.5, 0.9]], thumb: [0.95, 0.8] },
  claw: {
    fingers: [
      [0.25, 0.8, 0.6],
      [0.2, 0.8, 0.6],
      [0.25, 0.8, 0.6],
      [0.3, 0.85, 0.6],
    ],
    thumb: [0.5, 0.5],
    apart: 0.12,
  },
  drape: { fingers: [0.42, 0.36, 0.34, 0.4], thumb: [0.3, 0.2], apart: 0.05 },
  pinch: { fingers: [[0.7, 0.8, 0.3], 0.5, 0.55, 0.6], thumb: [1, 0.35] },
  thumb: {
    fingers: [
      [1.5, 1.55, 0.9],
      [1.5, 1.55, 0.9],
      [1.5, 1.55, 0.9],
      [1.5, 1.55, 0.9],
    ],
    thumb: [-0.4, -0.1],
  },
} as const satisfies Record<string, HandShape>;

export interface HandLook {
  /** 1 is a man's hand. */
  size: number;
  /** How thick the fingers are, 1 when left out. */
  thick?: number;
  palm: Colour;
  fingers: Colour;
  /** From the middle joint on, for gloves without tips. */
  tips?: Colour;
  /** A band around the wrist. */
  cuff?: Colour;
}

/** Hangs from its wrist: fingers along −y, the palm looks along +z, the thumb is on `k` × x (+1 for a left hand). */
export function buildHeroHand(b: Builder, k: 1 | -1, shape: HandShape, look: HandLook): void {
  const { size, thick = 1, palm, fingers, tips = fingers, cuff } = look;
  b.push(M4.scale(size));
  const rows = [
    [0.014, 0.028, 0.021],
    [-0.012, 0.034, 0.021],
    [-0.045, 0.042, 0.019],
    [-0.078, 0.043, 0.0165],
    [-0.092, 0.038, 0.012],
  ] as const;
  bodyLoft(
    b,
    rows.map(([y, rx, rz]) => ({ y, rx: rx * (0.6 + 0.4 * thick), rz: rz * thick })),
    12,
    palm,
    { capTop: true, capBottom: true },
  );
  // The ball of the thumb.
  b.push(M4.translate(k * 0.024, -0.034, 0.009), M4.rotZ(k * 0.35));
  b.ellipsoid(0.015 * thick, 0.03, 0.014 * thick, 8, 6, palm);
  b.pop();
  if (cuff !== undefined) b.prism(14, 0.034 * thick, 0.026 * thick, -0.004, 0.036 * thick, 0.029 * thick, 0.02, cuff);
  const { apart = 0.03 } = shape;
  const places = [0.031, 0.0105, -0.0105, -0.031];
  const lengths = [0.076, 0.084, 0.078, 0.061];
  shape.fingers.forEach((bend, at) => {
    const bends = typeof bend === 'number' ? [bend * 0.75, bend, bend * 0.7] : bend;
    b.push(M4.translate(k * places[at]!, at === 3 ? -0.08 : -0.086, 0), M4.rotZ(k * apart * (1.5 - at)));
    digit(b, lengths[at]!, bends, 0.0103 * thick * (at === 3 ? 0.88 : 1), fingers, tips);
    b.pop();
  });
  const [across, bend] = shape.thumb;
  // It starts beside the palm and swings before it.
  b.push(
    M4.translate(k * 0.034, -0.03, 0.008),
    M4.rotY(-k * (0.5 + 0.75 * across)),
    M4.rotZ(k * (0.75 - 0.35 * across)),
  );
  b.push(M4.rotY(k * 1.2));
  digit(b, 0.068, [0.1 * across, bend, bend * 0.8], 0.0122 * thick, fingers, tips);
  b.pop().pop().pop();
}

function digit(b: Builder, length: number, bends: readonly number[], radius: number, base: Colour, tip: Colour): void {
  let angle = 0;
  let at: V = [0, 0, 0];
  [0.45, 0.31, 0.24].forEach((share, joint) => {
    angle += bends[joint]!;
    const next = V3.add(at, V3.mul([0, -Math.cos(angle), Math.sin(angle)], length * share));
    const [r0, r1] = [1, 0.94, 0.86, 0.72].slice(joint, joint + 2).map((k) => k * radius) as [number, number];
    const colour = joint === 0 ? base : tip;
    K.tube(b, [at, next], [r0, r1], 7, colour);
    b.at(...next, () => b.ellipsoid(r1 * 1.02, r1 * 1.02, r1 * 1.02, 7, 5, colour));
    at = next;
  });
}

// ── A hero ──

/** The y axis against the fingers, z where the palm looks. */
export function handBasis(wrist: Point, fingers: Point, palm: Point): Matrix {
  const y = V3.mul(V3.norm(fingers), -1);
  const flat = V3.sub(palm, V3.mul(y, V3.dot(palm, y)));
  const z: V = V3.len(flat) < 1e-5 ? [0, 0, 1] : V3.norm(flat);
  return new Float32Array([...V3.cross(y, z), 0, ...y, 0, ...z, 0, ...wrist, 1]);
}

export interface BodyParts extends HeroParts {
  bones: Map<Bone, Mesh>;
  head: HeadParts | null;
  /** Colours at the time of building: hands are made later. */
  colours: Readonly<Record<string, number>>;
}

export interface HeroSpec<Options extends HeroOptions> {
  COL: Record<string, number>;
  /** `D` may hold more than the bones need: other films read it. */
  D: Dimensions & Readonly<Record<string, number>>;
  HAND_POSES: Readonly<Record<string, HandShape>>;
  hand(COL: Readonly<Record<string, number>>): HandLook;
  /** Each in the frame of its bone. Limbs hang down; the chest's lowest ring lies below its origin. */
  bones: Partial<Record<Bone, (b: Builder, COL: Readonly<Record<string, number>>) => void>>;
  /** How cloth and leather shine. */
  surface?: DrawOptions | ((bone: Bone) => DrawOptions);
  head?: HeadForm;
  /** Colours of the head's picture that go by `COL`. */
  skin?(COL: Readonly<Record<string, number>>): Partial<SkinPaint>;
  elbows?: Pick<PoseRecord, 'eL' | 'eR'>;
  /** Bones that a look leaves out. */
  without?(opts: Options): readonly Bone[];
}

const sides = ['L', 'R'] as const;

/** A hero out of its parts. What moves by itself (skirts, hoses) is added by a `draw` of one's own around this one. */
export function heroOf<Options extends HeroOptions = HeroOptions>(
  spec: HeroSpec<Options>,
): HeroModule<BodyParts, Options, HeroLook<Options>> {
  const { COL, D, HAND_POSES, bones, head, surface = { spec: [0.08, 10], rim: 0.25 } } = spec;
  const elbows = spec.elbows ?? { eL: [0.85, -0.75, -0.15], eR: [-0.85, -0.75, -0.15] };
  const surfaceOf = typeof surface === 'function' ? surface : () => surface;

  function handMesh(parts: BodyParts, side: Side, pose: string): Mesh {
    const key = `${side} ${pose}`;
    let mesh = parts.hands.get(key);
    if (!mesh) {
      const shape = HAND_POSES[pose] ?? handShapes.relax;
      mesh = parts.r.build((b) => buildHeroHand(b, side === 'L' ? 1 : -1, shape, spec.hand(parts.colours)));
      parts.hands.set(key, mesh);
    }
    return mesh;
  }

  return {
    COL,
    D,
    HAND_POSES,
    handMesh,
    handBasis,
    build: (r) =>
      madeOnce(r, spec, COL, () => {
        const colours = { ...COL };
        const made = new Map<Bone, Mesh>();
        for (const [bone, build] of Object.entries(bones))
          made.set(
            bone as Bone,
            r.build((b) => build(b, colours)),
          );
        return {
          r,
          bones: made,
          head: head ? buildHead(r, head, spec.skin?.(colours)) : null,
          hands: new Map(),
          colours,
        };
      }),
    solve: (pose) => solve({ ...elbows, ...pose }, D),
    draw(target: Drawer, parts, { m, face, hands = {}, opts }) {
      const common: DrawOptions = { ...(opts?.pre && { pre: opts.pre }), ...(opts?.tint && { tint: opts.tint }) };
      const left = (opts && spec.without?.(opts)) ?? [];
      for (const [bone, mesh] of parts.bones)
        if (!left.includes(bone)) target.draw(mesh, m[bone], { ...surfaceOf(bone), ...common });
      for (const side of sides) {
        const hand = hands[side];
        // A free hand hangs from its forearm and looks at the body.
        const M = hand?.M ?? M4.mul(m[`hand${side}`], M4.rotY(side === 'L' ? -Math.PI / 2 : Math.PI / 2));
        target.draw(handMesh(parts, side, hand?.pose ?? 'relax'), M, { spec: [0.12, 12], rim: 0.25, ...common });
      }
      if (parts.head) drawHead(target, parts.head, m.head, face, common);
    },
  };
}

/** Builds a hero in other colours; his own ones are back afterwards, whatever happens. */
export function recoloured<Parts extends HeroParts>(
  hero: Pick<HeroModule<Parts>, 'COL' | 'build'>,
  r: Renderer,
  colours: Readonly<Record<string, number>>,
  finish: (parts: Parts) => void = () => {},
): Parts {
  const own = { ...hero.COL };
  Object.assign(hero.COL, colours);
  try {
    const parts = hero.build(r);
    finish(parts);
    return parts;
  } finally {
    for (const key of Object.keys(hero.COL)) if (!(key in own)) delete hero.COL[key];
    Object.assign(hero.COL, own);
  }
}
export function warmHands<Parts extends HeroParts>(
  hero: Pick<HeroModule<Parts>, 'HAND_POSES' | 'handMesh'>,
  parts: Parts,
): void {
  for (const pose of Object.keys(hero.HAND_POSES)) for (const side of sides) hero.handMesh(parts, side, pose);
}
