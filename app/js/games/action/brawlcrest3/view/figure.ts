/*
 * Builds a costumed body as one mesh in a resting pose, then moves its vertices on the CPU to fit
 * whatever skeleton it is given. The helpers send their shapes through a FigureBuilder, which
 * notes two bones and a share for each vertex in lists that run parallel to the vertex buffer.
 * Figure copies the result and stores every vertex again as its bones see it. Posing then takes a
 * weighted sum of two places. Bones go by number, so the order of names and the order of carriers
 * must agree.
 */
import { Builder, vertexSize } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { mod, upright } from '../anim/pose.ts';
import { type Frame, type Joints, solve, turned } from '../anim/skeleton.ts';
import type { Body } from '../rules/core.ts';
import type { Look } from '../rules/definition.ts';
import { buildLookColors, type Palette } from './look.ts';
import { attachFrame, buildPart } from './parts.ts';
import { dress } from './wardrobe.ts';

type Vector = readonly [number, number, number];

/** Which frames and points carry the mesh. */
const bones = {
  pelvis: ['Rp', 'P'],
  chest: ['Rc', 'S0'],
  head: ['Rh', 'neckTop'],
  uL: ['RuL', 'shL'],
  uR: ['RuR', 'shR'],
  fL: ['RfL', 'elL'],
  fR: ['RfR', 'elR'],
  hL: ['RfL', 'waL'],
  hR: ['RfR', 'waR'],
  tL: ['RtL', 'hipL'],
  tR: ['RtR', 'hipR'],
  sL: ['RsL', 'knL'],
  sR: ['RsR', 'knR'],
  aL: ['RaL', 'anL'],
  aR: ['RaR', 'anR'],
} as const;
export type Bone = keyof typeof bones | 'gL' | 'gR' | 'kL' | 'kR';
/**
 * The position in this list is the number of the bone: 0 to 14 from `bones`, then 15 and 16 for gL
 * and gR, 17 and 18 for kL and kR. `carriersOf` returns its carriers in the same order, so a new
 * bone has to take the same spot in both.
 */
const boneNames = [...Object.keys(bones), 'gL', 'gR', 'kL', 'kR'] as Bone[];
const boneAt = Object.fromEntries(boneNames.map((name, at) => [name, at])) as Record<Bone, number>;

/**
 * An origin and a turn. `r` holds three axes one after another, so its first three numbers say
 * where the own x axis points.
 */
interface Carrier {
  o: Vector;
  r: Frame;
}

/**
 * Two turns in one, b first and then a: the columns of b are its axes, and a turns each of them.
 */
const times = (a: Frame, b: Frame): Frame => {
  const column = (at: number) => turned(a, [b[at]!, b[at + 1]!, b[at + 2]!]);
  return [...column(0), ...column(3), ...column(6)];
};
/** Around the own forward axis, as fingers close into a palm. */
const curl = (angle: number): Frame => {
  const [c, s] = [Math.cos(angle), Math.sin(angle)];
  return [1, 0, 0, 0, c, s, 0, -s, c];
};
/**
 * This and `joint` are offsets along the own y axis for a body of size 1. `carriersOf` multiplies
 * them by the skeleton's scale.
 */
const knuckle = -0.085;
const joint = -0.045;

/** Everything that carries vertices, for a skeleton in any pose. */
export function carriersOf(j: Joints): Carrier[] {
  // A hand has the same frame as its forearm and differs only in its origin, so it cannot turn at
  // the wrist by itself.
  const list: Carrier[] = Object.values(bones).map(([frame, point]) => ({ r: j[frame], o: j[point] }));
  const fingers: Carrier[] = [];
  const tips: Carrier[] = [];
  for (const side of ['L', 'R'] as const) {
    const isLeft = side === 'L';
    const hand = list[boneAt[isLeft ? 'hL' : 'hR']]!;
    // Values outside 0 to 1 are cut off; 1 is an open hand. At 0 the first segments turn by 1.5
    // radians and the tips by another 1.6, together about 178 degrees.
    const closed = 1 - Math.max(0, Math.min(1, isLeft ? j.lo : j.ro));
    // The hands mirror each other: left fingers close towards +z and right ones towards -z, so the
    // angle changes its sign.
    const way = isLeft ? -1 : 1;
    const first = times(hand.r, curl(way * closed * 1.5));
    const o = along(hand, [0, knuckle * j.s, 0]);
    fingers.push({ r: first, o });
    // The tip starts from the first segment as already turned, so both turns add up and its origin
    // follows the bend.
    tips.push({ r: times(first, curl(way * closed * 1.6)), o: along({ r: first, o }, [0, joint * j.s, 0]) });
  }
  return [...list, ...fingers, ...tips];
}
const along = ({ o, r }: Carrier, v: Vector): Vector => {
  const [x, y, z] = turned(r, v);
  return [o[0] + x, o[1] + y, o[2] + z];
};

/** Arms a little away from the body, so that nothing grows together. */
const bindPose = mod(upright, {
  lh: [0, 0.02, -0.46],
  rh: [0, 0.02, 0.46],
  le: [-1, -0.1, 0],
  re: [-1, -0.1, 0],
  lf: [0, 0, -0.1],
  rf: [0, 0, 0.1],
  lk: [1, 0, 0],
  rk: [1, 0, 0],
  lfy: 0,
  rfy: 0,
  cp: 0,
  lo: 1,
  ro: 1,
  p: [0, 0.955, 0],
});

export interface Ring {
  at: Vector;
  /** Half of the depth and of the width. */
  x: number;
  z: number;
  c: Colour;
  /** The bone that carries it, and one that shares it. */
  bone: Bone;
  other?: Bone;
  /**
   * The part that `other` has: 0.25 leaves three quarters to `bone`. It counts as 0.5 when left
   * out, and means nothing without `other`.
   */
  share?: number;
  /** Corners more or less pointed; 2 is an ellipse. */
  v?: number;
}

/** Puts a body together in its resting pose and notes who carries what. */
export class FigureBuilder {
  readonly b = new Builder();
  readonly j: Joints;
  readonly rest: Carrier[];
  /**
   * This list and the next two have one entry per vertex, in the order of the builder's vertices.
   * A vertex added without a call of `carry` would shift the bones of all that follow.
   */
  readonly first: number[] = [];
  readonly second: number[] = [];
  readonly shares: number[] = [];

  constructor(B: Body) {
    // Size 1 whatever the body says, because `pose` multiplies the stored places by the scale of
    // the skeleton it gets.
    this.j = solve(bindPose, { ...B, size: 1 });
    this.rest = carriersOf(this.j);
  }

  /** Everything that `build` adds goes with one bone. */
  rigid(bone: Bone, build: (b: Builder) => void, other: Bone = bone): void {
    const { b } = this;
    // The count before and after tells which vertices are new, so `build` may add as many as it
    // likes. With a second bone they are shared half and half.
    const before = b.vertexCount;
    build(b);
    const data = b.vertexData;
    for (let at = before; at < b.vertexCount; at++) {
      this.carry(bone, other, other === bone ? 0 : 0.5);
      data.set(plain, at * vertexSize + 10); // Solids have no picture of their own.
    }
  }
  carry(bone: Bone, other: Bone = bone, share = 0): void {
    this.first.push(boneAt[bone]);
    this.second.push(boneAt[other]);
    this.shares.push(share);
  }

  /** In the frame of a bone, its joint being the origin. */
  on(bone: Bone, build: (b: Builder) => void): void {
    const { o, r } = this.rest[boneAt[bone]]!;
    // Column by column: the three axes of the bone, then its joint. While this is pushed, `build`
    // works in the bone's own coordinates, and the vertices still end up in the space of the
    // resting body.
    const m = [r[0]!, r[1]!, r[2]!, 0, r[3]!, r[4]!, r[5]!, 0, r[6]!, r[7]!, r[8]!, 0, o[0], o[1], o[2], 1];
    this.rigid(bone, (b) => {
      b.push(m);
      build(b);
      b.pop();
    });
  }

  /**
   * A closed skin over rings. `frame` has the axes of the rings; `look` may give each point a colour, a place in the
   * picture, or another bone.
   */
  tube(
    given: readonly Ring[],
    frame: Frame,
    sides = 12,
    look?: (
      ring: Ring,
      angle: number,
      row: number,
    ) => { uv?: readonly [number, number]; c?: Colour; bone?: Bone; out?: number },
  ): void {
    const { b } = this;
    const [from, to] = [given[0]!.at, given.at(-1)!.at];
    // The triangles below are wound for rings that follow the frame's second axis, so the way from
    // the first ring to the last is compared with it. Shoes run from heel to toe along +x while
    // that axis of `lying` points to -x; they get reversed. The row that `look` receives counts
    // after this.
    const isAlong = (to[0] - from[0]) * frame[3]! + (to[1] - from[1]) * frame[4]! + (to[2] - from[2]) * frame[5]! >= 0;
    const rings = isAlong ? given : given.toReversed(); // Else it would be seen from within.
    // Each ring has one point more than sides. The last lies on the first, so that the seam can
    // have two places in the picture, such as u = 1 and u = 0 on the torso. Angle 0 is at the
    // frame's negative x, which puts the torso's seam on the back.
    const points: Vector[][] = rings.map((ring, row) =>
      Array.from({ length: sides + 1 }, (_, at) => {
        const angle = (at / sides) * 2 * Math.PI;
        // `look` is asked here for the bulge and again below for the rest, so it must give the
        // same answer both times.
        const out = look?.(ring, angle, row).out ?? 1;
        const [x, , z] = [-Math.cos(angle) * ring.x * out, 0, -Math.sin(angle) * ring.z * out];
        const v = turned(frame, [x, 0, z]);
        return [ring.at[0] + v[0], ring.at[1] + v[1], ring.at[2] + v[2]];
      }),
    );
    const numbers = points.map((row, up) =>
      row.map((point, at) => {
        const ring = rings[up]!;
        const angle = (at / sides) * 2 * Math.PI;
        const own = look?.(ring, angle, up) ?? {};
        // Neighbours around the ring, stepping over the doubled seam point: with 12 sides, point
        // 12 goes on to 1 and point 0 goes back to 11. Both seam points therefore get the same
        // normal, and no edge shows there.
        const around = minus(points[up]![at === sides ? 1 : at + 1]!, points[up]![at === 0 ? sides - 1 : at - 1]!);
        const below = points[Math.max(0, up - 1)]![at]!;
        const above = points[Math.min(points.length - 1, up + 1)]![at]!;
        // Upwards crossed with the way around points out of the skin. At the first and last ring,
        // the ring itself stands in for the neighbour it lacks.
        const normal = cross(minus(above, below), around);
        const [r, g, bl, a] = readColour(own.c ?? ring.c);
        const number = b.vertex(point, normal, [r, g, bl, a], ...(own.uv ?? plain));
        this.carry(own.bone ?? ring.bone, ring.other ?? own.bone ?? ring.bone, ring.other ? (ring.share ?? 0.5) : 0);
        return number;
      }),
    );
    for (let up = 0; up + 1 < numbers.length; up++)
      for (let at = 0; at < sides; at++) {
        const [a, c, d, e] = [
          numbers[up]![at]!,
          numbers[up]![at + 1]!,
          numbers[up + 1]![at + 1]!,
          numbers[up + 1]![at]!,
        ];
        // Both triangles run counterclockwise when seen from outside. With another order of
        // corners, culling would hide the outside and show the inside.
        b.triangle(a, e, d);
        b.triangle(a, d, c);
      }
  }
}
/** A white place of every costume's picture. */
export const plain: readonly [number, number] = [0.97, 0.03];
const minus = (a: Vector, b: Vector): Vector => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
const cross = (a: Vector, b: Vector): Vector => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];
/**
 * A number is read as 0xRRGGBB, so 0xff8000 gives 1, about 0.5 and 0. The fourth value is not
 * opacity but the shine that the shader reads, 0 unless a list sets it.
 */
const readColour = (colour: Colour): [number, number, number, number] =>
  typeof colour === 'number'
    ? [((colour >> 16) & 255) / 255, ((colour >> 8) & 255) / 255, (colour & 255) / 255, 0]
    : [colour[0]!, colour[1]!, colour[2]!, colour[3] ?? 0];

const level: Frame = [1, 0, 0, 0, 1, 0, 0, 0, 1];

function torso(f: FigureBuilder, B: Body, C: Palette): void {
  const { P, S0, N } = f.j;
  const k = B.bulk;
  const cloth = C.top ? 1.07 : 1;
  const at = (y: number, x = 0): Vector => [x, y, 0];
  // From the bottom up: height, half depth, half width, shift to the front, and how much the chest
  // bone has taken over from the pelvis. That last number climbs from 0 to 1 by steps, so that a
  // bending waist stays smooth.
  const rows: [y: number, x: number, z: number, forward: number, chest: number][] = [
    [P[1] - 0.1, 0.03, 0.05, 0, 0],
    [P[1] - 0.08, 0.094, 0.135, -0.005, 0],
    [P[1] - 0.02, 0.112 * B.seat, 0.166 * B.seat, -0.008, 0],
    [P[1] + 0.05, 0.102 * B.belly, 0.15 * B.belly, 0.005 * B.belly, 0.2],
    [S0[1] + 0.05, 0.096 * B.belly, 0.136 * B.belly, 0.01 * B.belly, 0.5],
    [S0[1] + 0.13, 0.104, 0.146 * (0.6 + 0.4 * B.chest), 0.006, 0.8],
    [S0[1] + 0.22, 0.118 * B.chest, 0.172 * B.chest, 0.008, 1],
    [S0[1] + 0.3, 0.112 * B.chest, 0.186 * B.chest, 0, 1],
    [N[1] - 0.06, 0.094 * B.chest, 0.18 * B.chest, -0.008, 1],
    [N[1] - 0.025, 0.074, 0.125, -0.012, 1],
    [N[1] + 0.005, 0.055, 0.062, -0.008, 1],
  ];
  // With these two limits `v` becomes 0 at the lowest row and 1 at the highest. The torso uses it
  // purely as this height, for the bust and for the picture.
  const low = rows[0]![0];
  const high = rows.at(-1)![0];
  f.tube(
    rows.map(([y, x, z, forward, chest]): Ring => {
      const isPants = y < P[1] + 0.045;
      const thick = isPants ? 1.05 : cloth;
      return {
        at: at(y, forward),
        x: x * k * thick,
        z: z * k * thick,
        c: 0xffffff,
        bone: 'pelvis',
        other: 'chest',
        share: chest,
        v: (y - low) / (high - low),
      };
    }),
    level,
    18,
    (ring, angle) => {
      const front = -Math.cos(angle);
      const side = Math.abs(Math.sin(angle));
      const isBust = B.bust && ring.v! > 0.5 && ring.v! < 0.8;
      // `side` is 0 straight ahead, which makes two bulges instead of one. They peak at v = 0.65
      // and fade towards 0.5 and 0.8. With a bust of 1, at v = 0.65 and 135 degrees, this is 0.34
      // * 0.71 * 1, so the ring grows there by about 24 percent.
      const bust = isBust
        ? B.bust * 0.34 * Math.max(0, front) * Math.min(1, side * 2.4) * (1 - Math.abs(ring.v! - 0.65) / 0.16)
        : 0;
      // The front lies at u = 0.5, and the height uses about 0.52 to 1 of the picture. `plain`, at
      // 0.03, stays outside that range, so a costume's picture does not reach the parts that use
      // it.
      return { uv: [1 - angle / (2 * Math.PI), 0.5 + Math.max(0.035, ring.v!) * 0.5], out: 1 + Math.max(0, bust) };
    },
  );
}

function arm(f: FigureBuilder, B: Body, C: Palette, side: 'L' | 'R', look: Look): void {
  const { j } = f;
  const [sh, el, wa] = [j[`sh${side}`], j[`el${side}`], j[`wa${side}`]];
  // A bulk of 1 gives 1.1. Above 1.15 there is an extra step: 1.2 gives 1.304 and not 1.184.
  const k = 0.68 + 0.42 * B.bulk + (B.bulk > 1.15 ? 0.12 : 0);
  const [u, fo, hand] = [`u${side}`, `f${side}`, `h${side}`] as [Bone, Bone, Bone];
  const between = (a: Vector, b: Vector, share: number): Vector =>
    a.map((value, at) => value + (b[at]! - value) * share) as unknown as Vector;
  const sleeve = look.sleeves && C.top ? 1.06 : 1;
  const long = look.sleeves === 'long' && C.top ? 1.12 : 1;
  const ring = (at: Vector, r: number, c: Colour, bone: Bone, other?: Bone, share?: number): Ring => ({
    at,
    x: r * k,
    z: r * k,
    c,
    bone,
    ...(other && { other, share }),
  });
  // A negative share goes past the shoulder, away from the elbow, so the skin starts on the
  // chest's side of the joint.
  const out = between(sh, el, -0.16);
  // A shoulder lies between chest and arm, so that no gap opens when a fist goes far.
  f.rigid(
    'chest',
    (b) =>
      b.at(sh[0], sh[1] - 0.002, sh[2] * 0.84, (one) =>
        one.ellipsoid(0.066 * k, 0.062 * k, 0.078 * k, 10, 8, C.sleeve),
      ),
    u,
  );
  // Across the elbow the forearm's share goes 0.25, 0.75, then all, which spreads the bend over
  // several rings. A short sleeve ends in two rings almost at one place, 0.66 and 0.67, so that
  // its hem is a step and not a slope.
  f.tube(
    [
      ring([out[0], out[1] + 0.016, out[2]], 0.001, C.sleeve, 'chest', u, 0.5),
      ring(between(sh, el, -0.14), 0.032, C.sleeve, 'chest', u, 0.5),
      ring(between(sh, el, -0.08), 0.05 * sleeve, C.sleeve, 'chest', u, 0.6),
      ring(between(sh, el, 0.08), 0.058 * sleeve, C.sleeve, u),
      ring(between(sh, el, 0.3), 0.056 * sleeve, C.sleeve, u),
      ring(between(sh, el, 0.6), 0.051 * sleeve, C.sleeve, u),
      ...(look.sleeves === true
        ? [
            ring(between(sh, el, 0.66), 0.053 * sleeve, look.trim ? C.trim : C.sleeve, u),
            ring(between(sh, el, 0.67), 0.046, C.fore, u),
          ]
        : []),
      ring(between(sh, el, 0.9), 0.043 * long, C.fore, u, fo, 0.25),
      ring(between(el, wa, 0.06), 0.043 * long, C.fore, u, fo, 0.75),
      ring(between(el, wa, 0.28), 0.046 * long, C.fore, fo),
      ring(between(el, wa, 0.6), 0.038 * long, C.fore, fo),
      ring(between(el, wa, 0.88), 0.031 * long, C.fore, fo),
      ...(long > 1 ? [ring(between(el, wa, 0.95), 0.034 * long, look.trim ? C.trim : C.fore, fo)] : []),
      ring(between(el, wa, 1), 0.027, C.gloves, hand),
    ],
    j[`Ru${side}`],
    10,
  );
  f.on(hand, (b) => {
    b.at(0, -0.045, 0, (one) => one.ellipsoid(0.05, 0.06, 0.025, 8, 6, C.gloves));
    const inside = side === 'L' ? 1 : -1;
    b.at(0.038, -0.05, inside * 0.016, (one) => one.box(0.027, 0.066, 0.025, C.gloves));
  });
  // The first segments are as long as `joint` is far, 0.045, so the tips begin where they end.
  // Change both together.
  for (const [name, length] of [
    [`g${side}`, 0.045],
    [`k${side}`, 0.04],
  ] as [Bone, number][])
    f.on(name, (b) => {
      // The centres lie at -0.036, -0.012, 0.012 and 0.036. Every second finger gets another
      // shade, so that they can be told apart.
      for (let finger = 0; finger < 4; finger++)
        b.at(-0.036 + finger * 0.024, -length / 2, 0, (one) =>
          one.box(0.0245, length * 1.3, 0.028, shade(C.gloves, finger % 2 ? 0.94 : 1)),
        );
    });
}

function leg(f: FigureBuilder, B: Body, C: Palette, side: 'L' | 'R', look: Look): void {
  const { j } = f;
  const sign = side === 'L' ? -1 : 1;
  const [hip, kn, an] = [j[`hip${side}`], j[`kn${side}`], j[`an${side}`]];
  const k = 0.54 + 0.52 * B.bulk;
  const [t, s, a] = [`t${side}`, `s${side}`, `a${side}`] as [Bone, Bone, Bone];
  const between = (p: Vector, q: Vector, share: number): Vector =>
    p.map((value, at) => value + (q[at]! - value) * share) as unknown as Vector;
  const wide = look.shorts ? 1 : 1.12;
  const ring = (at: Vector, r: number, c: Colour, bone: Bone, other?: Bone, share?: number): Ring => ({
    at,
    x: r * k,
    z: r * k * 0.94,
    c,
    bone,
    ...(other && { other, share }),
  });
  const isBare = look.shoes === null;
  f.tube(
    [
      ring([hip[0], hip[1] + 0.06, hip[2] - sign * 0.01], 0.07, C.pants, 'pelvis', t, 0.4),
      ring([hip[0], hip[1] - 0.01, hip[2]], 0.094, C.pants, 'pelvis', t, 0.7),
      ring(between(hip, kn, 0.2), 0.09, C.pants, t),
      ring(between(hip, kn, 0.55), 0.073, C.pants, t),
      ...(look.shorts
        ? [ring(between(hip, kn, 0.66), 0.078, C.pants, t), ring(between(hip, kn, 0.67), 0.062, C.shin, t)]
        : []),
      ring(between(hip, kn, 0.92), 0.056 * wide, C.shin, t, s, 0.3),
      ring(between(kn, an, 0.06), 0.054 * wide, C.shin, t, s, 0.75),
      ring(between(kn, an, 0.28), 0.06 * wide, C.shin, s),
      ring(between(kn, an, 0.6), 0.046 * wide, C.shin, s),
      ring(between(kn, an, 0.9), look.shorts ? 0.035 : 0.05, C.shin, s),
      ring(between(kn, an, 0.97), look.shorts ? 0.034 : 0.052, C.shin, s, a, 0.5),
    ],
    level,
    11,
  );
  // A foot is rings from heel to toe, flat below.
  const lying: Frame = [0, 1, 0, -1, 0, 0, 0, 0, 1];
  const { o } = f.rest[boneAt[a]]!;
  const shoe = (x: number, up: number, high: number, z: number): Ring => ({
    at: [o[0] + x, o[1] - 0.085 + up, o[2] + (x > 0.04 ? sign * 0.008 : 0)],
    x: high,
    z,
    c: C.shoes,
    bone: a,
  });
  const fat = isBare ? 0.86 : 1;
  // `lying` turns the ring's x into height, so in the callback `-Math.cos(angle)` is the way up.
  // Below -0.6 are the points at 0, 36 and 324 degrees; they become the dark sole, except on bare
  // feet.
  f.tube(
    [
      shoe(-0.075, 0.035, 0.006, 0.01),
      shoe(-0.068, 0.038, 0.034, 0.034 * fat),
      shoe(-0.03, 0.05, 0.05, 0.042 * fat),
      shoe(0.03, 0.048, 0.047, 0.044 * fat),
      shoe(0.09, 0.034, 0.034, 0.05 * fat),
      shoe(0.14, 0.028, 0.027, 0.047 * fat),
      shoe(0.175, 0.024, 0.02, 0.032 * fat),
      shoe(0.185, 0.022, 0.004, 0.008),
    ],
    lying,
    10,
    (ring, angle) => ({ c: !isBare && -Math.cos(angle) < -0.6 ? shade(ring.c, 0.45) : ring.c }),
  );
  if (!isBare)
    f.tube(
      [
        { ...ring(between(kn, an, 0.9), 0.046, C.shoes, s, a, 0.7) },
        { ...ring([an[0], an[1] - 0.03, an[2]], 0.052, C.shoes, a) },
      ],
      level,
      10,
    );
}

/** A costume on a body, ready to be carried by any skeleton. */
export class Figure {
  /**
   * Twelve numbers per vertex: place, normal, colour and place in the picture. `pose` overwrites
   * the first six in this same array and leaves the other six as built.
   */
  readonly numbers: Float32Array<ArrayBuffer>;
  readonly indices: Uint32Array<ArrayBuffer>;
  /**
   * Place and normal as the first bone sees them, then the same for the second, twelve numbers in
   * all. They stay fixed after the constructor, so one pose never builds on the one before.
   */
  private readonly places: Float32Array;
  private readonly bonesOf: Uint8Array;
  private readonly shares: Float32Array;
  private readonly count: number;

  constructor(look: Look, B: Body) {
    const f = new FigureBuilder(B);
    const C = buildLookColors(look);
    torso(f, B, C);
    for (const side of ['L', 'R'] as const) {
      arm(f, B, C, side, look);
      leg(f, B, C, side, look);
    }
    dress(f, B, C, look);
    for (const part of look.parts ?? [])
      f.rigid(attachFrame(f.j, part.at).bone, (b) => buildPart(b, f.j, B, look, C, part));

    // Count and copies are taken only after the last part has been added; the lists of bones must
    // have reached the same length by now.
    this.count = f.b.vertexCount;
    this.numbers = f.b.vertexData.slice();
    this.indices = f.b.indexData.slice();
    this.places = new Float32Array(this.count * 12);
    this.bonesOf = new Uint8Array(this.count * 2);
    this.shares = Float32Array.from(f.shares);
    for (let at = 0; at < this.count; at++) {
      for (const [which, bone] of [f.first[at]!, f.second[at]!].entries()) {
        this.bonesOf[at * 2 + which] = bone;
        const { o, r } = f.rest[bone]!;
        const from = at * vertexSize;
        const [x, y, z] = [0, 1, 2].map((part) => this.numbers[from + part]! - o[part]!) as [number, number, number];
        const [nx, ny, nz] = [3, 4, 5].map((part) => this.numbers[from + part]!) as [number, number, number];
        for (let axis = 0; axis < 3; axis++) {
          const [a, b, c] = [r[axis * 3]!, r[axis * 3 + 1]!, r[axis * 3 + 2]!];
          // Dot products with the bone's axes undo its turn. This is the inverse only as long as
          // the axes are perpendicular and of length 1.
          this.places[at * 12 + which * 6 + axis] = a * x + b * y + c * z;
          this.places[at * 12 + which * 6 + 3 + axis] = a * nx + b * ny + c * nz;
        }
      }
    }
  }

  /** Moves all vertices to where a skeleton has them. */
  pose(j: Joints): Float32Array<ArrayBuffer> {
    const carriers = carriersOf(j);
    const m = new Float32Array(carriers.length * 12);
    carriers.forEach(({ o, r }, at) => {
      m.set(r as number[], at * 12);
      m.set(o, at * 12 + 9);
    });
    const { places, bonesOf, shares, numbers, count } = this;
    const { s } = j;
    for (let at = 0; at < count; at++) {
      const share = shares[at]!;
      const to = at * 12;
      let [x, y, z, nx, ny, nz] = [0, 0, 0, 0, 0, 0];
      for (let which = 0; which < 2; which++) {
        const w = which ? share : 1 - share;
        // A vertex with a single bone has a share of 0 and skips its second round.
        if (w === 0) continue;
        const b = bonesOf[at * 2 + which]! * 12;
        const from = to + which * 6;
        // Places grow with the skeleton, being stored for size 1. Normals are left unscaled, since
        // only their direction counts.
        const [px, py, pz] = [places[from]! * s, places[from + 1]! * s, places[from + 2]! * s];
        const [qx, qy, qz] = [places[from + 3]!, places[from + 4]!, places[from + 5]!];
        x += w * (m[b]! * px + m[b + 3]! * py + m[b + 6]! * pz + m[b + 9]!);
        y += w * (m[b + 1]! * px + m[b + 4]! * py + m[b + 7]! * pz + m[b + 10]!);
        z += w * (m[b + 2]! * px + m[b + 5]! * py + m[b + 8]! * pz + m[b + 11]!);
        nx += w * (m[b]! * qx + m[b + 3]! * qy + m[b + 6]! * qz);
        ny += w * (m[b + 1]! * qx + m[b + 4]! * qy + m[b + 7]! * qz);
        nz += w * (m[b + 2]! * qx + m[b + 5]! * qy + m[b + 8]! * qz);
      }
      numbers[to] = x;
      numbers[to + 1] = y;
      numbers[to + 2] = z;
      numbers[to + 3] = nx;
      numbers[to + 4] = ny;
      numbers[to + 5] = nz;
    }
    // This is the same array at each call, so a pose that is needed for longer must be copied
    // before the next one.
    return numbers;
  }
}
