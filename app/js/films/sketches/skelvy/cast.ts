import { buildFeatures, type Expression, Face, type FaceLook } from '#kits/films/face.ts';
import { buildHand, type Grip, gripNames } from '#kits/films/hands.ts';
import { type HeadShape, hairLocks, hairShell, headPatch, headPt, type Locks } from '#kits/films/head.ts';
import { K } from '#kits/films/kit.ts';
import type { Dimensions, Solved } from '#kits/films/rig.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { buildRobe, buildRobeSkirt, buildShirt, buildSkirt, rowAt, tieQuads, torso } from './garments.ts';
import { buildEarrings, type HairStyle, hairLower, hairThick } from './hair.ts';
import { buildFoot, buildFore, buildShin, buildThigh, buildUpper, type Clothes } from './limbs.ts';

export const castIds = ['lad', 'girl', 'pal', 'warlock', 'reader'] as const;
export type CastId = (typeof castIds)[number];

export const pupil: Dimensions = {
  upper: 0.262,
  fore: 0.235,
  thigh: 0.405,
  shin: 0.4,
  hipX: 0.082,
  hipY: -0.03,
  chestY: 0.14,
  shX: 0.15,
  shY: 0.262,
  neckY: 0.352,
  headY: 0.142,
};
const plainHead: HeadShape = {
  rx: 0.077,
  ry: 0.11,
  rz: 0.095,
  jaw: 0.3,
  gonion: 0.1,
  chinIn: 0.16,
  chinDrop: 0.06,
  back: 1,
  brow: 0.003,
  cheek: 0.05,
};

const locks: Record<HairStyle, Locks> = {
  shag: { count: 54 },
  curls: { count: 58, wild: 0.6, curl: 0.09, width: 0.011 },
  short: { count: 46, wild: 0.45 },
};

interface Look extends Clothes {
  head: HeadShape;
  face: FaceLook;
  hair: HairStyle;
  hairColour: readonly number[];
  vest?: number;
  tie?: readonly [number, number];
  earrings?: number;
  glasses?: boolean;
  freckles?: boolean;
}

const robe = { col: 0x23242e, trim: 0x2a7f86 };
const tieColours = [0x2a7f86, 0xf0a04c] as const;
const clothes = { shirt: 0xe9e8ea, legs: 0x3a3a44, pants: 0x34363e, shoe: 0x1c1a1a, body: 'pupil' } as const;

export const looks: Record<CastId, Look> = {
  lad: {
    ...clothes,
    robe,
    vest: 0x5c6068,
    tie: tieColours,
    head: { ...plainHead, jaw: 0.34 },
    face: { skin: 0xe8b596, lips: 0xc07a6c, brows: 0x241a16, iris: 0x3f7a58, nose: 0.95, eyes: 1.08 },
    hair: 'shag',
    hairColour: [0.15, 0.11, 0.1],
  },
  girl: {
    ...clothes,
    robe,
    vest: 0x5c6068,
    tie: tieColours,
    skirt: true,
    head: { ...plainHead, rx: 0.074, ry: 0.106, jaw: 0.38, gonion: 0.02, brow: 0 },
    face: {
      skin: 0xf0c2a4,
      lips: 0xc85c62,
      brows: 0x4c2c1a,
      iris: 0x6e4424,
      nose: 0.75,
      eyes: 1.16,
      lashes: true,
      browSize: 0.75,
    },
    hair: 'curls',
    hairColour: [0.42, 0.22, 0.11],
    earrings: 0xf0c040,
  },
  pal: {
    ...clothes,
    robe: { ...robe, col: 0x2a2832 },
    vest: 0xa8662c,
    tie: tieColours,
    head: { ...plainHead, rx: 0.082, jaw: 0.2, cheek: 0.09 },
    face: { skin: 0xf2bfa0, lips: 0xc8806c, brows: 0xa0501c, iris: 0x4a7c9a, nose: 1.12, eyes: 1.05 },
    hair: 'short',
    hairColour: [0.78, 0.33, 0.1],
    freckles: true,
  },
  warlock: {
    ...clothes,
    robe: { col: 0x2c1c3c, trim: 0x5aa04c },
    shirt: 0x1c1a20,
    pants: 0x1a181e,
    shoe: 0x100e10,
    body: 'warlock',
    head: { ...plainHead, rx: 0.072, ry: 0.116, jaw: 0.42, gonion: 0.24, chinDrop: 0.13, brow: 0.007, cheek: 0.1 },
    face: { skin: 0xdcd2cc, lips: 0x8a6670, brows: 0x100c10, iris: 0x7a9a34, nose: 1.08, browSize: 1.25, shadow: 0.75 },
    hair: 'short',
    hairColour: [0.07, 0.06, 0.08],
  },
  reader: {
    ...clothes,
    robe: { ...robe, col: 0x262630 },
    vest: 0x3f6a7a,
    tie: tieColours,
    skirt: true,
    head: { ...plainHead, rx: 0.076, ry: 0.105, jaw: 0.28 },
    face: {
      skin: 0xecbc9c,
      lips: 0xc07868,
      brows: 0xa88850,
      iris: 0x5a7890,
      nose: 0.8,
      eyes: 1.1,
      lashes: true,
      browSize: 0.8,
    },
    hair: 'shag',
    hairColour: [0.84, 0.68, 0.36],
    glasses: true,
  },
};

function buildHead(b: Builder, { head, face, hair, hairColour, earrings, glasses, freckles, body }: Look): void {
  const [r, g, bl] = [16, 8, 0].map((shift) => ((face.skin >> shift) & 255) / 255) as [number, number, number];
  const pale = body === 'warlock' ? 0.35 : 1;
  headPatch(b, head, 1, -Math.PI, Math.PI, -Math.PI / 2, Math.PI / 2, 34, 22, (yaw, pitch) => {
    const cheek = pale * Math.exp(-(((Math.abs(yaw) - 0.72) * 3.2) ** 2) - ((pitch + 0.2) * 4.5) ** 2);
    const socket = (face.shadow ?? 0) * Math.exp(-(((Math.abs(yaw) - 0.42) * 5) ** 2) - ((pitch - 0.05) * 6) ** 2);
    return [r - socket * 0.3, g - cheek * 0.11 - socket * 0.32, bl - cheek * 0.1 - socket * 0.24, 0];
  });
  buildFeatures(b, head, face);
  for (const side of [-1, 1]) {
    const [x, y, z] = headPt(head, side * 1.6, -0.03);
    b.push(M4.translate(x + side * 0.004, y, z), M4.rotY(side * 0.35));
    b.ellipsoid(0.008, 0.027, 0.017, 8, 6, shade(face.skin, 0.96));
    b.pop();
  }
  const style = {
    lower: (yaw: number) => hairLower(hair, yaw),
    thickness: (yaw: number, pitch: number, edge: number) => hairThick(hair, yaw, pitch, edge),
    colour: hairColour,
  };
  hairShell(b, head, style, 56, 14);
  hairLocks(b, head, style, locks[hair]);
  if (earrings) buildEarrings(b, head, earrings);
  if (glasses) buildGlasses(b, head);
  if (freckles) {
    for (let at = 0; at < 16; at++) {
      const side = at % 2 ? 1 : -1;
      const [yaw, pitch] = [side * (0.3 + ((at * 7) % 5) * 0.075), -0.12 - ((at * 3) % 7) * 0.028];
      const [x, y, z] = headPt(head, yaw, pitch, 1.004);
      b.push(M4.translate(x, y, z), M4.rotY(yaw));
      K.discXY(b, 0, 0, 0, 0.0016, 6, 0xc47a4c);
      b.pop();
    }
  }
}

function buildGlasses(b: Builder, { rx, ry, rz }: HeadShape): void {
  const [y, z] = [ry * 0.06, rz * 1.07];
  for (const side of [-1, 1]) {
    const rim = Array.from({ length: 21 }, (_, at) => {
      const angle = (at / 20) * 2 * Math.PI;
      return [
        side * rx * 0.42 + Math.cos(angle) * 0.027,
        y + Math.sin(angle) * 0.025,
        z - Math.abs(Math.cos(angle)) * 0.003,
      ];
    });
    K.tube(
      b,
      rim,
      rim.map(() => 0.0022),
      5,
      0xb83a5c,
    );
    K.tube(
      b,
      [
        [side * (rx * 0.42 + 0.026), y + 0.006, z - 0.004],
        [side * rx * 1.06, y + 0.006, 0],
      ],
      [0.002, 0.002],
      5,
      0xb83a5c,
    );
  }
  K.tube(
    b,
    [
      [-0.006, y + 0.006, z],
      [0.006, y + 0.006, z],
    ],
    [0.002, 0.002],
    5,
    0xb83a5c,
  );
}

/** A cloak with a collar that wants to be noticed. */
function buildCollar(b: Builder, { robe }: Look): void {
  const steps = 18;
  const edge = (share: number, high: boolean) => {
    const angle = Math.PI + (share * 2 - 1) * 1.8;
    const rise = 0.06 + 0.12 * Math.sin(Math.abs(share * 2 - 1) * 1.35);
    const wide = high ? 0.178 : 0.09;
    return [Math.sin(angle) * wide, high ? 0.345 + rise : 0.325, Math.cos(angle) * wide * 0.85];
  };
  for (let at = 0; at < steps; at++) {
    const [u0, u1] = [at / steps, (at + 1) / steps];
    b.quad(edge(u0, false), edge(u1, false), edge(u1, true), edge(u0, true), robe!.col);
    const inner = [edge(u1, false), edge(u0, false), edge(u0, true), edge(u1, true)].map(([x, y, z]) => [
      x! * 0.97,
      y!,
      z! * 0.97 + 0.002,
    ]);
    b.quad(inner[0]!, inner[1]!, inner[2]!, inner[3]!, shade(robe!.trim, 0.75));
  }
}

interface Body {
  chest: Mesh;
  pelvis: Mesh;
  /** What hangs from the hips of somebody who stands. */
  hem: Mesh;
  neck: Mesh;
  head: Mesh;
  upper: Mesh;
  fore: Mesh;
  thigh: Mesh;
  shin: Mesh;
  foot: Mesh;
  /** Between shoe and trouser. */
  sock: Mesh;
  hands: Record<'L' | 'R', Record<Grip, Mesh>>;
  face: Face;
  live: { b: Builder; mesh: Mesh; robe: { col: number; trim: number } };
}
export type Cast = Record<CastId, Body>;

function buildBody(r: Renderer, look: Look): Body {
  const { robe, face } = look;
  const front = (y: number) => {
    const row = rowAt(torso, y);
    return row[3] + row[2];
  };
  const hands = (inward: 1 | -1) =>
    Object.fromEntries(
      gripNames.map((grip) => [grip, K.mesh(r, (b) => buildHand(b, inward, grip, face.skin, 0.92))]),
    ) as Record<Grip, Mesh>;
  return {
    chest: K.mesh(r, (b) => {
      buildShirt(b, look.shirt, look.vest);
      if (look.tie) tieQuads(b, front, look.tie as [number, number]);
      if (robe) buildRobe(b, robe.col, robe.trim);
      if (look.body === 'warlock') buildCollar(b, look);
    }),
    pelvis: K.mesh(r, (b) => {
      b.at(0, -0.01, 0, () => b.ellipsoid(0.142, 0.11, 0.102, 14, 8, look.skirt ? 0x3a3f50 : look.pants));
      if (look.skirt) buildSkirt(b, 0x454a5e);
    }),
    hem: K.mesh(r, (b) => {
      if (robe) buildRobeSkirt(b, robe.col, robe.trim, look.body === 'warlock' ? 0.74 : 0.62);
      if (look.body === 'warlock') buildSkirt(b, look.shirt);
    }),
    neck: K.mesh(r, (b) =>
      K.tube(
        b,
        [
          [0, -0.05, -0.012],
          [0, 0.1, 0],
        ],
        [0.05, 0.046],
        12,
        shade(face.skin, 0.92),
      ),
    ),
    head: K.mesh(r, (b) => buildHead(b, look)),
    upper: K.mesh(r, (b) => buildUpper(b, look, pupil)),
    fore: K.mesh(r, (b) => buildFore(b, look, pupil)),
    thigh: K.mesh(r, (b) => buildThigh(b, look, pupil)),
    shin: K.mesh(r, (b) => buildShin(b, look, pupil)),
    foot: K.mesh(r, (b) => buildFoot(b, look)),
    sock: K.mesh(r, (b) =>
      b.prism(9, 0.04, 0.042, -pupil.shin - 0.035, 0.044, 0.044, 0.07 - pupil.shin, look.skirt ? look.legs : 0x22222a),
    ),
    hands: { L: hands(-1), R: hands(1) },
    face: new Face(r, look.head, face),
    live: {
      b: new Builder(),
      mesh: r.mesh(new Builder().box(1, 1, 1, 0)),
      robe: robe ?? { col: look.shirt, trim: look.shirt },
    },
  };
}

/** One sleeve from the neck to the wrist, without a seam at the joints: a skin over a soft curve through them. */
function addSleeve(b: Builder, m: Solved, side: 'L' | 'R', col: number, trim: number): void {
  const { chest, pts } = m;
  const sign = side === 'L' ? 1 : -1;
  const root = M4.point(chest, [sign * 0.045, 0.318, -0.012]);
  const [s, e, w] = [pts[`shoulder${side}`], pts[`elbow${side}`], pts[`wrist${side}`]];
  const top = V3.add(s, M4.dir(chest, [sign * -0.012, 0.012, 0]));
  const bend = (a: V, mid: V, c: V, k: number): V => V3.lerp(V3.lerp(a, mid, k), V3.lerp(mid, c, k), k);
  const e0 = V3.lerp(top, e, 0.74);
  const e1 = V3.lerp(e, w, 0.26);
  const s0 = V3.lerp(root, top, 0.62);
  const s1 = V3.lerp(top, e, 0.2);
  const points: V[] = [root, s0];
  for (const k of [0.25, 0.5, 0.75]) points.push(bend(s0, top, s1, k));
  points.push(s1, V3.lerp(s1, e0, 0.5), e0);
  for (const k of [0.25, 0.5, 0.75]) points.push(bend(e0, V3.lerp(e, V3.lerp(e0, e1, 0.5), -0.25), e1, k));
  const cuff = V3.lerp(e, w, 0.93);
  points.push(e1, V3.lerp(e1, cuff, 0.5), cuff, V3.lerp(e, w, 0.99));
  const radii = [0.05, 0.062, 0.07, 0.075, 0.077, 0.076, 0.07, 0.066, 0.066, 0.066, 0.065, 0.066, 0.073, 0.082, 0.085];
  const n = points.length;
  const ways = points.map((_, at) => V3.norm(V3.sub(points[Math.min(n - 1, at + 1)]!, points[Math.max(0, at - 1)]!)));
  let across: V = M4.dir(chest, [0, 0, 1]);
  const sides = 14;
  const paint = (c: number, k = 1) => [
    (((c >> 16) & 255) / 255) * k,
    (((c >> 8) & 255) / 255) * k,
    ((c & 255) / 255) * k,
    0,
  ];
  const rings = points.map((point, at) => {
    const way = ways[at]!;
    across = V3.norm(V3.sub(across, V3.mul(way, V3.dot(across, way))));
    const other = V3.cross(way, across);
    const first = b.vertexCount;
    for (let i = 0; i <= sides; i++) {
      const angle = (i / sides) * 2 * Math.PI;
      const out = V3.add(V3.mul(across, Math.cos(angle)), V3.mul(other, Math.sin(angle)));
      b.vertex(V3.add(point, V3.mul(out, radii[at]!)), out, at === n - 1 ? paint(trim) : paint(col, 0.97));
    }
    return first;
  });
  for (let at = 1; at < n; at++)
    for (let i = 0; i < sides; i++) {
      const [a, d] = [rings[at - 1]! + i, rings[at]! + i];
      b.triangle(a, a + 1, d + 1);
      b.triangle(a, d + 1, d);
    }
}

export const buildCast = (r: Renderer): Cast =>
  Object.fromEntries(castIds.map((id) => [id, buildBody(r, looks[id])])) as Cast;

export interface Acting {
  grips: Record<'L' | 'R', Grip>;
  expression: Expression;
  /** Nothing hangs over the legs of somebody who sits. */
  isSitting?: boolean;
}

/** Heads are a little larger than life, so that faces can be read. */
const headSize = M4.scale(1.13);

export function drawActor(r: Renderer, body: Body, m: Solved, { grips, expression, isSitting }: Acting): void {
  const cloth = { rim: 0.22, spec: [0.03, 8] };
  const skin = { rim: 0.16 };
  r.draw(body.chest, m.chest, cloth);
  r.draw(body.pelvis, m.pelvis, cloth);
  if (!isSitting) r.draw(body.hem, m.pelvis, cloth);
  r.draw(body.neck, m.neck, skin);
  for (const side of ['L', 'R'] as const) {
    r.draw(body.hands[side][grips[side]], m[`hand${side}`], skin);
    r.draw(body.thigh, m[`thigh${side}`], cloth);
    r.draw(body.shin, m[`shin${side}`], cloth);
    r.draw(body.sock, m[`shin${side}`]);
    r.draw(body.foot, m[`foot${side}`]);
  }
  const { live } = body;
  live.b.clear();
  for (const side of ['L', 'R'] as const) addSleeve(live.b, m, side, live.robe.col, live.robe.trim);
  r.mesh(live.b, live.mesh);
  r.draw(live.mesh, null, { ...cloth, backDark: true });
  const open = expression.open ?? 0;
  const head = M4.chain(
    m.head,
    headSize,
    M4.translate(0, -0.01 * open, 0),
    M4.scale(1.05 - 0.04 * open, 1.02 + 0.08 * open, 1.03),
  );
  r.draw(body.head, head, skin);
  body.face.draw(head, expression, skin);
}
