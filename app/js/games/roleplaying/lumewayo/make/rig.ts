import type { P3 } from './form.ts';

/** What a bone does when somebody walks, strikes or falls over. */
export type Role =
  | 'root'
  | 'body'
  | 'chest'
  | 'head'
  | 'arm'
  | 'fore'
  | 'hand'
  | 'leg'
  | 'shin'
  | 'foot'
  | 'tail'
  | 'wing'
  | 'lid'
  | 'wheel'
  | 'still';
export interface Bone {
  name: string;
  parent: number;
  at: P3;
  role: Role;
  /** 1 is the right side, which lies at +x; legs of spiders have a rhythm of their own. */
  side: number;
  beat: number;
}
const bone = (name: string, parent: number, at: P3, role: Role, side = 0, beat = side < 0 ? 0.5 : 0): Bone => ({
  name,
  parent,
  at,
  role,
  side,
  beat,
});

/** Somebody on two legs; people are 1.75 m tall. */
export const biped = (hips = 0.93, shoulder = 1.4, wide = 0.185, legs = 0.09): Bone[] => {
  const knee = hips * 0.53;
  const elbow = shoulder - (shoulder - hips) * 0.56;
  const wrist = shoulder - (shoulder - hips) * 1.06;
  const side = (s: number, name: string, arm: number, leg: number): Bone[] => [
    bone(`arm${name}`, 2, [s * wide, shoulder, 0], 'arm', s),
    bone(`fore${name}`, arm, [s * (wide + 0.04), elbow, 0], 'fore', s),
    bone(`hand${name}`, arm + 1, [s * (wide + 0.06), wrist, 0], 'hand', s),
    bone(`leg${name}`, 0, [s * legs, hips - 0.02, 0], 'leg', s),
    bone(`shin${name}`, leg, [s * (legs + 0.005), knee, 0], 'shin', s),
    bone(`foot${name}`, leg + 1, [s * (legs + 0.005), 0.08, 0], 'foot', s),
  ];
  return [
    bone('hips', -1, [0, hips, 0], 'root'),
    bone('spine', 0, [0, hips + (shoulder - hips) * 0.3, 0], 'body'),
    bone('chest', 1, [0, hips + (shoulder - hips) * 0.66, 0], 'chest'),
    bone('head', 2, [0, shoulder + 0.07, 0], 'head'),
    ...side(1, 'R', 4, 7),
    ...side(-1, 'L', 10, 13),
    bone('tail', 0, [0, hips + 0.02, 0.1], 'tail', 0, 0),
    bone('tip', 16, [0, hips + 0.02, 0.4], 'tail', 0, 0.25),
  ];
};
export const HEAD = 3;
export const HAND = 6;
export const TAIL = 16;

/** Four legs, a head and a tail. */
export const quadruped = (height: number, length: number, wide: number): Bone[] => [
  bone('body', -1, [0, height, 0], 'root'),
  bone('head', 0, [0, height + 0.12, -length * 0.55], 'head'),
  ...[
    [1, -1, 0],
    [-1, -1, 0.5],
    [1, 1, 0.5],
    [-1, 1, 0],
  ].map(([s = 1, end = 1, beat = 0], at) =>
    bone(`leg${at}`, 0, [s * wide, height - 0.04, end * length * 0.4], 'leg', s, beat),
  ),
  bone('tail', 0, [0, height + 0.08, length * 0.5], 'tail'),
];

/** A body that hops, with a lid or a head. */
export const hopper = (height: number, lid: number, legs = 0.12): Bone[] => [
  bone('body', -1, [0, height, 0], 'root'),
  bone('lid', 0, [0, lid, 0], 'lid'),
  bone('legR', 0, [legs, height, 0], 'leg', 1),
  bone('legL', 0, [-legs, height, 0], 'leg', -1),
];
export const flyer = (height: number, wide: number): Bone[] => [
  bone('body', -1, [0, height, 0], 'root'),
  bone('wingR', 0, [wide, height, 0], 'wing', 1),
  bone('wingL', 0, [-wide, height, 0], 'wing', -1),
  bone('head', 0, [0, height + 0.2, 0], 'head'),
];
export const crawler = (height: number, count: number, reach: number): Bone[] => [
  bone('body', -1, [0, height, 0], 'root'),
  bone('head', 0, [0, height + 0.1, -reach * 0.3], 'head'),
  ...Array.from({ length: count }, (_, at) => {
    const angle = ((at + 0.5) / count) * Math.PI * 2;
    const [x, z] = [Math.sin(angle) * reach, -Math.cos(angle) * reach];
    return bone(`leg${at}`, 0, [x, height, z], 'leg', x > 0 ? 1 : -1, (at % 2) * 0.5);
  }),
];
export const roller = (
  height: number,
  wheels: readonly P3[],
  arms: readonly P3[] = [],
  head: P3 = [0, height + 0.4, 0],
): Bone[] => [
  bone('body', -1, [0, height, 0], 'root'),
  bone('head', 0, head, 'lid'),
  ...wheels.map((at, index) => bone(`wheel${index}`, 0, at, 'wheel', 0, 0)),
  ...arms.map((at, index) => bone(`arm${index}`, 0, at, 'arm', at[0] > 0 ? 1 : -1)),
];

// How they move

export const clips: Readonly<Record<string, { frames: number; loop: boolean }>> = {
  stand: { frames: 14, loop: true },
  walk: { frames: 9, loop: true },
  run: { frames: 7, loop: true },
  fall: { frames: 5, loop: true },
  sit: { frames: 8, loop: true },
  cast: { frames: 8, loop: true },
  strike: { frames: 6, loop: false },
  hit: { frames: 5, loop: false },
  die: { frames: 9, loop: false },
};
export const fps = 10;

/** Turns around x, y and z, and how far the joint is moved. */
type Move = readonly [rx: number, ry: number, rz: number, dx?: number, dy?: number, dz?: number];
const still: Move = [0, 0, 0];
const swing = (k: number) => Math.sin(k * Math.PI * 2);
const ease = (k: number) => k * k * (3 - 2 * k);
const bump = (k: number) => Math.sin(Math.min(1, Math.max(0, k)) * Math.PI);

type Gait = (bone: Bone, k: number, size: number) => Move;
const stepping =
  (stride: number, bend: number, lean: number, arms: number, bounce: number): Gait =>
  ({ role, side, beat }, k, size) => {
    const own = k + beat;
    const s = swing(own);
    const moves: Partial<Record<Role, Move>> = {
      root: [-lean, 0, 0, 0, (Math.abs(swing(k + 0.12)) - 0.7) * bounce * size, 0],
      body: [-lean * 0.6, swing(k) * 0.06, 0],
      chest: [0, swing(k) * 0.12, 0],
      head: [lean * 1.3, -swing(k) * 0.14, 0],
      arm: [-s * arms, 0, side * 0.1],
      fore: [0.25 + lean * 3 + Math.max(0, -s) * arms * 0.7, 0, 0],
      leg: [s * stride, 0, 0],
      shin: [-Math.max(0.06, Math.cos(own * Math.PI * 2 + 0.5) * 0.6 + 0.4) * bend, 0, 0],
      foot: [s * -0.2, 0, 0],
      tail: [0.25 + lean, swing(k + beat) * 0.35, 0],
      wing: [0, 0, side * (0.2 + swing(k * 2) * 0.6)],
      lid: [0, 0, swing(k) * 0.08, 0, Math.abs(swing(k * 2)) * 0.03 * size, 0],
      wheel: [-k * Math.PI * 2, 0, 0],
    };
    return moves[role] ?? still;
  };

const gaits: Readonly<Record<string, Gait>> = {
  stand: ({ role, side, beat }, k, size) =>
    (
      ({
        root: [0, 0, 0, 0, swing(k) * 0.006 * size, 0],
        chest: [swing(k) * 0.02, 0, 0],
        head: [swing(k + 0.2) * 0.025, swing(k) * 0.05, 0],
        arm: [swing(k + 0.1) * 0.03 + 0.04, 0, side * (0.1 + swing(k) * 0.015)],
        fore: [0.22, 0, 0],
        tail: [0.15, swing(k + beat) * 0.3, 0],
        wing: [0, 0, side * (0.15 + swing(k * 2) * 0.3)],
        lid: [0, 0, swing(k) * 0.02, 0, Math.max(0, swing(k)) * 0.012 * size, 0],
      }) as Partial<Record<Role, Move>>
    )[role] ?? still,
  walk: stepping(0.5, 0.75, 0.03, 0.42, 0.03),
  run: stepping(0.85, 1.35, 0.16, 0.85, 0.07),
  fall: ({ role, side }, k) =>
    (
      ({
        root: [-0.1, 0, 0],
        arm: [-0.2 + swing(k) * 0.15, 0, side * (1.1 + swing(k) * 0.15)],
        fore: [0.4, 0, 0],
        leg: [0.35 + side * 0.25, 0, 0],
        shin: [-0.8, 0, 0],
        tail: [0.7, swing(k) * 0.2, 0],
        wing: [0, 0, side * 1],
      }) as Partial<Record<Role, Move>>
    )[role] ?? still,
  sit: ({ role, side, beat, at }, k, size) =>
    (
      ({
        root: [0, 0, 0, 0, -(at[1] - 0.15 * size), 0.04],
        body: [-0.16, 0, 0],
        head: [0.1 + swing(k) * 0.03, swing(k) * 0.08, 0],
        arm: [0.75, 0, side * 0.05],
        fore: [0.5, 0, side * -0.3],
        leg: [1.95, 0, side * 0.12],
        shin: [-1.45, 0, 0],
        tail: [0.5, swing(k + beat) * 0.4, 0],
        lid: [0, 0, swing(k) * 0.03],
        wing: [0, 0, side * -0.6],
      }) as Partial<Record<Role, Move>>
    )[role] ?? still,
  cast: ({ role, side, beat }, k, size) =>
    (
      ({
        root: [0, 0, 0, 0, swing(k) * 0.012 * size, 0],
        chest: [0.08, swing(k) * 0.06, 0],
        head: [0.05, 0, 0],
        arm: [1.35 + swing(k) * 0.1, 0, side * (0.22 + swing(k + 0.2) * 0.08)],
        fore: [0.55 + swing(k + 0.3) * 0.1, 0, side * -0.2],
        tail: [0.4, swing(k * 2 + beat) * 0.35, 0],
        wing: [0, 0, side * (0.8 + swing(k * 3) * 0.5)],
        lid: [swing(k * 3) * 0.12, 0, 0, 0, 0.05 * size, 0],
        leg: [side * 0.08, 0, 0],
      }) as Partial<Record<Role, Move>>
    )[role] ?? still,
  strike: ({ role, side }, k, size) => {
    const blow = k < 0.35 ? -ease(k / 0.35) * 0.6 : -0.6 + ease((k - 0.35) / 0.65) * 1.2;
    const fades = 1 - ease(Math.max(0, (k - 0.7) / 0.3));
    return (
      (
        {
          root: [-blow * 0.22 * fades, 0, 0, 0, 0, -Math.max(0, blow) * 0.16 * size * fades],
          chest: [0, blow * 0.7 * fades, 0],
          head: [0, -blow * 0.4 * fades, 0],
          arm:
            side > 0
              ? [k < 0.35 ? ease(k / 0.35) * 2.5 : 2.5 - ease((k - 0.35) / 0.65) * 2.2, 0, 0.15]
              : [-0.3, 0, -0.3],
          fore: [side > 0 ? 0.9 - Math.max(0, blow) : 0.7, 0, 0],
          leg: [side * 0.28 * fades, 0, 0],
          shin: [-0.2, 0, 0],
          wing: [0, 0, side * (1 - blow)],
          lid: [-bump(k) * 0.7, 0, 0, 0, bump(k) * 0.08 * size, 0],
          tail: [0.2, blow * 0.4, 0],
        } as Partial<Record<Role, Move>>
      )[role] ?? still
    );
  },
  hit: ({ role, side }, k, size) => {
    const b = bump(k);
    return (
      (
        {
          root: [b * 0.16, b * 0.12, 0, 0, 0, b * 0.07 * size],
          chest: [b * 0.2, 0, 0],
          head: [b * 0.25, b * 0.2, 0],
          arm: [b * 0.5, 0, side * (0.1 + b * 0.5)],
          fore: [0.25 + b * 0.6, 0, 0],
          wing: [0, 0, side * b],
          lid: [b * 0.4, 0, 0, 0, b * 0.05 * size, 0],
        } as Partial<Record<Role, Move>>
      )[role] ?? still
    );
  },
  die: ({ name, role, side, at }, k, size) => {
    const down = ease(Math.min(1, k * 1.15));
    // Whoever has hips lies down on his back, all others tip over.
    const fallen: Move =
      name === 'hips'
        ? [down * 1.5, 0, 0, 0, -down * (at[1] - 0.13 * size), down * 0.25 * size]
        : [0, 0, down * 1.45, 0, -down * (at[1] - 0.4 * size), 0];
    return (
      (
        {
          root: fallen,
          head: [-down * 0.15, down * 0.4, 0],
          arm: [down * 0.3, 0, side * (0.1 + down * 1.1)],
          fore: [0.2, 0, 0],
          leg: [bump(k) * 0.6 + down * 0.08, 0, side * down * 0.14],
          shin: [-bump(k) * 0.9 - down * 0.15, 0, 0],
          wing: [0, 0, side * -down],
          lid: [down * 0.5, 0, 0, 0, down * 0.1 * size, 0],
          tail: [-down * 1.2, down * 0.5, 0],
        } as Partial<Record<Role, Move>>
      )[role] ?? still
    );
  },
};

/** Rotation as a quaternion, the place of the joint within its parent, and a nought: eight numbers a bone. */
export function poseOf(bones: readonly Bone[], clip: string, frame: number): number[] {
  const { frames, loop } = clips[clip]!;
  const k = loop ? frame / frames : frame / (frames - 1);
  const size = bones[0]!.at[1] / 0.93;
  return bones.flatMap((one) => {
    const [rx, ry, rz, dx = 0, dy = 0, dz = 0] = gaits[clip]!(one, k, Math.max(0.5, size));
    const from = one.parent < 0 ? [0, 0, 0] : bones[one.parent]!.at;
    return [
      ...quaternion(rx, ry, rz),
      one.at[0] - from[0]! + dx,
      one.at[1] - from[1]! + dy,
      one.at[2] - from[2]! + dz,
      0,
    ];
  });
}
function quaternion(x: number, y: number, z: number): number[] {
  const [sx, cx, sy, cy, sz, cz] = [x, y, z].flatMap((angle) => [Math.sin(angle / 2), Math.cos(angle / 2)]) as [
    number,
    number,
    number,
    number,
    number,
    number,
  ];
  return [
    sx * cy * cz + cx * sy * sz,
    cx * sy * cz - sx * cy * sz,
    cx * cy * sz + sx * sy * cz,
    cx * cy * cz - sx * sy * sz,
  ];
}
