import { buildFeatures, type Expression, Face } from '#kits/films/face.ts';
import { buildHand, type Grip, gripNames } from '#kits/films/hands.ts';
import { type HeadShape, hairLocks, hairShell, headPatch, headPt } from '#kits/films/head.ts';
import { K } from '#kits/films/kit.ts';
import { type Dimensions, loft, type Solved } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { badge } from './painters.ts';

export const body: Dimensions = {
  upper: 0.29,
  fore: 0.26,
  thigh: 0.44,
  shin: 0.42,
  hipX: 0.09,
  chestY: 0.16,
  shX: 0.168,
  shY: 0.232,
  neckY: 0.29,
  headY: 0.158,
};

const head: HeadShape = {
  rx: 0.08,
  ry: 0.118,
  rz: 0.1,
  jaw: 0.3,
  gonion: 0.22,
  chinIn: 0.2,
  chinDrop: 0.1,
  back: 0.98,
  brow: 0.005,
  cheek: 0.05,
};
const skin = 0xe0a98a;
const cloth = { blue: 0x27447e, teal: 0x1f8f8f, white: 0xe9e6da, red: 0xc43a34, zip: 0xc9ccd0 };

/** A band of the jacket between two heights; `cuts` are angles at which colours change. */
export function jacketBand(
  b: Builder,
  a0: number,
  a1: number,
  y0: number,
  y1: number,
  r0: readonly [number, number],
  r1: readonly [number, number],
  colorAt: (angle: number) => Colour,
  n: number,
  cuts: readonly number[] = [],
): void {
  const even = Array.from({ length: n + 1 }, (_, i) => a0 + ((a1 - a0) * i) / n);
  const angles = [...even, ...cuts.filter((cut) => cut > a0 && cut < a1)].sort((one, other) => one - other);
  const slope = 2 * (r0[0] - r1[0]);
  const place = (u: number, y: number, [rx, rz]: readonly [number, number]) => [rx * Math.sin(u), y, rz * Math.cos(u)];
  const normal = (u: number) => V3.norm([Math.sin(u), slope, Math.cos(u)]);
  angles.slice(1).forEach((u1, at) => {
    const u0 = angles[at]!;
    const normals = [normal(u0), normal(u1), normal(u1), normal(u0)];
    const corners = [place(u0, y0, r0), place(u1, y0, r0), place(u1, y1, r1), place(u0, y1, r1)] as const;
    b.quad(...corners, colorAt((u0 + u1) / 2), null, normals);
  });
}

type Radii = readonly [number, number];
/** Height, radii, and the colour of the cloth above it. */
const bands: readonly [number, Radii, number][] = [
  [-0.3, [0.19, 0.135], cloth.blue],
  [-0.24, [0.212, 0.158], cloth.blue],
  [-0.06, [0.205, 0.15], cloth.teal],
  [0.075, [0.21, 0.148], cloth.white],
  [0.1, [0.211, 0.147], cloth.red],
  [0.125, [0.212, 0.145], cloth.blue],
  [0.2, [0.208, 0.136], cloth.blue],
  [0.25, [0.178, 0.118], cloth.blue],
  [0.282, [0.125, 0.1], cloth.blue],
  [0.3, [0.09, 0.086], cloth.blue],
];

function buildJacket(b: Builder): void {
  const zip = 0.035;
  bands.slice(1).forEach(([y1, r1], at) => {
    const [y0, r0, colour] = bands[at]!;
    const colorAt = (angle: number) => (Math.abs(angle) < zip ? cloth.zip : colour);
    jacketBand(b, -Math.PI, Math.PI, y0, y1, r0, r1, colorAt, 28, [-zip, zip]);
  });
  // The collar stands up and is open in front.
  jacketBand(b, 0.42, 2 * Math.PI - 0.42, 0.285, 0.345, [0.088, 0.084], [0.1, 0.096], () => cloth.teal, 22);
  jacketBand(b, 0.42, 2 * Math.PI - 0.42, 0.345, 0.3, [0.1, 0.096], [0.112, 0.106], () => cloth.blue, 22);
  for (const side of [-1, 1]) {
    K.tube(
      b,
      [
        [side * 0.1, -0.13, 0.137],
        [side * 0.155, -0.03, 0.104],
      ],
      [0.005, 0.005],
      5,
      0x18294c,
    );
  }
}

function buildSleeve(b: Builder, length: number, top: number, end: number, cuff: boolean): void {
  const fold = (share: number, more: number) => top + (end - top) * share + more;
  loft(
    b,
    [
      {
        y: -length - 0.005,
        rx: fold(1, cuff ? -0.006 : 0),
        rz: fold(1, cuff ? -0.006 : 0),
        col: cuff ? cloth.teal : cloth.blue,
      },
      { y: -length + 0.03, rx: fold(1, 0.002), rz: fold(1, 0.002), col: cuff ? cloth.teal : cloth.blue },
      { y: -length + 0.045, rx: fold(0.9, 0.007), rz: fold(0.9, 0.007), col: cloth.blue },
      { y: -length * 0.55, rx: fold(0.5, 0), rz: fold(0.5, 0), col: cloth.blue },
      { y: -length * 0.4, rx: fold(0.4, 0.006), rz: fold(0.4, 0.006), col: cloth.blue },
      { y: 0, rx: top, rz: top, col: cloth.blue },
    ],
    12,
    { capBottom: true },
  );
  b.ellipsoid(top * 1.02, top, top * 1.02, 12, 8, cloth.blue);
}

function buildHead(b: Builder): void {
  headPatch(b, head, 1, -Math.PI, Math.PI, -Math.PI / 2, Math.PI / 2, 36, 24, (yaw, pitch) => {
    const cheek = Math.exp(-(((Math.abs(yaw) - 0.75) * 3) ** 2) - ((pitch + 0.22) * 4) ** 2);
    const beard = Math.abs(yaw) < 1.5 && pitch < -0.42 ? 0.06 : 0; // He has not shaved for the great day.
    return [0.878 - beard, 0.663 - cheek * 0.1 - beard * 0.7, 0.541 - cheek * 0.08 - beard * 0.4, 0];
  });
  const look = { skin, lips: 0xb9705f, brows: 0x4a3222, iris: 0x5a7a6a, nose: 1.25 };
  buildFeatures(b, head, look);
  for (const side of [-1, 1]) {
    const [x, y, z] = headPt(head, side * 1.62, -0.04);
    b.push(M4.translate(x + side * 0.004, y, z), M4.rotY(side * 0.35), M4.rotZ(-side * 0.14));
    b.ellipsoid(0.009, 0.033, 0.02, 9, 7, skin);
    b.at(side * 0.006, 0.002, 0.003, () => b.ellipsoid(0.005, 0.02, 0.011, 7, 5, 0xc48a70));
    b.pop();
  }
  const lower = (yaw: number) => {
    const a = Math.abs(yaw);
    if (a < 0.75) return 0.72 + 0.05 * Math.sin(yaw * 9);
    if (a < 1.25) return 0.72 - ((a - 0.75) / 0.5) * 0.72;
    return a < 1.75 ? 0.16 : 0.1 - Math.min(1, (a - 1.75) / 0.9) * 0.62;
  };
  const thick = (yaw: number, pitch: number, low: number) => {
    const v = Math.min(1, (pitch - low) / 0.35);
    return (
      0.003 +
      v * (0.014 + Math.cos(pitch) * (0.004 * Math.sin(yaw * 5 + pitch * 6) + 0.01 * Math.max(0, Math.cos(yaw - 0.5))))
    );
  };
  const hair = { lower, thickness: thick, colour: [0.3, 0.2, 0.13] };
  hairShell(b, head, hair);
  hairLocks(b, head, hair, { count: 44, wild: 0.5 });
  buildGlasses(b);
}

function buildGlasses(b: Builder): void {
  const [y, z] = [0.008, 0.1045];
  const frame = 0x3a2a20;
  for (const side of [-1, 1]) {
    const rim = Array.from({ length: 23 }, (_, at) => {
      const angle = (at / 22) * 2 * Math.PI;
      return [
        side * 0.0325 + Math.cos(angle) * 0.0255,
        y + Math.sin(angle) * 0.0215,
        z - Math.abs(Math.cos(angle)) * 0.002,
      ];
    });
    K.tube(
      b,
      rim,
      rim.map(() => 0.0017),
      5,
      frame,
    );
    K.tube(
      b,
      [
        [side * 0.058, y + 0.006, z - 0.003],
        [side * 0.08, y + 0.005, z - 0.035],
        [side * 0.086, y + 0.004, 0],
      ],
      [0.0017, 0.0017, 0.0017],
      5,
      frame,
    );
  }
  K.tube(
    b,
    [
      [-0.0075, y + 0.004, z],
      [0, y + 0.008, z + 0.003],
      [0.0075, y + 0.004, z],
    ],
    [0.0016, 0.0016, 0.0016],
    5,
    frame,
  );
}

export interface Harnel {
  jacket: Mesh;
  badge: Mesh;
  badgeTexture: Texture;
  upper: Mesh;
  fore: Mesh;
  head: Mesh;
  neck: Mesh;
  shirt: Mesh;
  hands: Record<'L' | 'R', Record<Grip, Mesh>>;
  face: Face;
}

export function makeHarnel(r: Renderer): Harnel {
  const hands = (inward: 1 | -1) =>
    Object.fromEntries(
      gripNames.map((grip) => [grip, K.mesh(r, (b) => buildHand(b, inward, grip, skin, 1.04))]),
    ) as Record<Grip, Mesh>;
  return {
    jacket: K.mesh(r, buildJacket),
    badge: K.mesh(r, (b) => {
      b.push(M4.translate(0.105, 0.045, 0.1335), M4.rotY(0.52), M4.rotZ(-0.07));
      b.quad([-0.036, -0.018, 0], [0.036, -0.018, 0], [0.036, 0.018, 0], [-0.036, 0.018, 0], 0xffffff);
      b.pop();
    }),
    badgeTexture: r.texture(160, K.textCanvas(160, 80, badge), { height: 80, clamp: true }),
    upper: K.mesh(r, (b) => buildSleeve(b, body.upper, 0.068, 0.055, false)),
    fore: K.mesh(r, (b) => buildSleeve(b, body.fore, 0.056, 0.041, true)),
    head: K.mesh(r, buildHead),
    neck: K.mesh(r, (b) =>
      K.tube(
        b,
        [
          [0, -0.08, -0.01],
          [0, 0.09, 0],
        ],
        [0.066, 0.06],
        14,
        0xcf9a7c,
      ),
    ),
    shirt: K.mesh(r, (b) => b.at(0, 0.262, 0.025, () => b.ellipsoid(0.068, 0.045, 0.068, 14, 8, 0xe8c84a))),
    hands: { L: hands(-1), R: hands(1) },
    face: new Face(r, head, { skin, lips: 0xb9705f, brows: 0x4a3222, iris: 0x5a7a6a, nose: 1.25, browSize: 1.15 }),
  };
}

export function drawHarnel(
  r: Renderer,
  man: Harnel,
  m: Solved,
  grips: Record<'L' | 'R', Grip>,
  expression: Expression,
): void {
  const soft = { rim: 0.2 };
  r.draw(man.jacket, m.chest, soft);
  r.draw(man.badge, m.chest, { texture: man.badgeTexture });
  r.draw(man.shirt, m.chest);
  r.draw(man.neck, m.neck);
  for (const side of ['L', 'R'] as const) {
    r.draw(man.upper, m[`upper${side}`], soft);
    r.draw(man.fore, m[`fore${side}`], soft);
    r.draw(man.hands[side][grips[side]], m[`hand${side}`] as Matrix, soft);
  }
  const head = M4.mul(m.head, M4.scale(1.17));
  r.draw(man.head, head, soft);
  man.face.draw(head, expression);
}
