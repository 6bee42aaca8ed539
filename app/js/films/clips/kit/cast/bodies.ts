import { buildFoot } from '#kits/films/person/body.ts';
import { profile as along, cloth, limbTube, type Row } from '#kits/films/person/cloth.ts';
import { withPoints } from '#kits/films/person/joints.ts';
import { type Size, sizes } from '#kits/films/person/sizes.ts';
import type { SkinBuilder } from '#kits/films/person/skin.ts';
import type { Solved as Bones } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { Bands, Dimensions, Form, Solved } from './types.ts';

/** The chest, on which a person's skin hangs, above the torso's own origin; and that one above the hips. */
const chestAt = 0.1;
const torsoAt = 0.06;
/** Where necks end, seen from the torso. */
export const NECK_TOP = 0.5;

/** Lengths of the cast as those of all people in films. */
export const sizeFor = (d: Dimensions): Size => ({
  ...sizes.woman,
  upper: d.upper,
  fore: d.fore,
  thigh: d.thigh,
  shin: d.shin,
  hipX: d.hipX,
  hipY: -0.02,
  chestY: torsoAt + chestAt,
  shX: d.shoulder,
  shY: 0.86 * d.torso - chestAt,
  neckY: d.torso - chestAt,
  headY: 0.155,
  hips: d.waist * 1.12,
  depth: d.depth,
});

const mix = (a: number, b: number, k: number) => a + (b - a) * Math.max(0, Math.min(1, k));

/** Half the width and half the depth of a torso at a height. */
export function profile({ waist, chest, depth, torso, shoulder }: Dimensions, y: number): [number, number] {
  const deep = 1.04 * depth;
  const parts = [
    [-0.02, 1.1 * waist, 0.95 * depth],
    [0.12, waist, 0.9 * depth],
    [0.26, chest, deep],
    [0.34, 1.04 * chest, 0.85 * depth],
    [0.34 + 0.5 * (torso - 0.34), 0.9 * shoulder, 0.7 * depth],
    [torso, 0.085, 0.06],
  ] as const;
  const next = Math.max(
    1,
    parts.findIndex(([height]) => y < height),
  );
  const [low, high] = y >= torso ? [parts[4], parts[5]] : [parts[next - 1]!, parts[next]!];
  const k = (y - low[0]) / (high[0] - low[0]);
  return [mix(low[1], high[1], k), mix(low[2], high[2], k)];
}

const torsoHeights = (torso: number) => [
  -0.025,
  0.03,
  0.08,
  0.12,
  0.17,
  0.215,
  0.26,
  0.3,
  0.34,
  (0.34 + torso) / 2,
  torso,
];
const torsoRows = (d: Dimensions): Row[] => [
  ...torsoHeights(d.torso).map((y): Row => {
    const [a, b] = profile(d, y);
    return [y - chestAt, a, b, 0];
  }),
  [d.torso + 0.012 - chestAt, 0.052, 0.046, -0.004],
];

/** How thick an arm is from the neck's side to the wrist; `more` for what lies over it. */
const armRadius = (d: Dimensions, more = 0) => {
  const k = d.chest / 0.135;
  return along([
    [0.09, 0.025 + more],
    [0.02, 0.036 * k + more],
    [-0.07, 0.037 * k + more],
    [-d.upper, 0.031 * k + more],
    [-d.upper - d.fore, 0.027 + more],
  ]);
};

/** The whole body but head and hands, of one piece. */
export function buildBody(skin: SkinBuilder, form: Form, d: Dimensions): void {
  const { torso, torsoExtras = [], bust = 0, skin: colour, hips, hipExtras = [], skirt, arm, leg } = form;
  const onTorso = M4.translate(0, -chestAt, 0);
  const rows = torsoRows(d);
  skin.on('spine', (b) => {
    const first = b.vertexCount;
    cloth(
      b,
      rows,
      0,
      () => 0,
      (angle, y) => shade(torso.body, 0.95 + 0.05 * Math.cos(angle) + Math.min(0, y) * 0.3),
      22,
    );
    const low: Row[] = [
      [-0.17 - chestAt, d.waist * 0.55, d.depth * 0.6, 0],
      [-0.135 - chestAt, d.waist * 0.92, d.depth * 0.92, 0],
      [-0.09 - chestAt, d.waist * 1.13, d.depth * 1.04, 0],
      [-0.04 - chestAt, d.waist * 1.13, d.depth * 1.0, 0],
      [0.005 - chestAt, d.waist * 1.1, d.depth * 0.95, 0],
    ];
    cloth(b, low, 0.003, () => 0, hips, 18);
    const neck: Row[] = [-0.03, 0.015, 0.045, 0.08, 0.11].map(
      (y, at): Row => [d.torso + y - chestAt, at ? 0.0355 : 0.046, at ? 0.0345 : 0.04, at * 0.0015],
    );
    cloth(
      b,
      neck,
      0,
      () => 0,
      (_, y) => shade(colour, 0.94 - (y - d.torso + chestAt) * 0.9),
      12,
    );
    b.push(onTorso);
    for (const make of torsoExtras) make(b, d);
    b.pop();
    if (bust > 0) shapeBust(b, first, d, bust); // Clothes go with it.
  });
  skin.on('hem', (b) => {
    if (typeof skirt === 'function') skirt(b);
    else if (skirt) pleats(b, skirt, d);
    for (const make of hipExtras) make(b, d);
  });
  for (const side of ['L', 'R'] as const) {
    skin.on(`arm${side}`, (b) => {
      const radius = armRadius(d);
      const joints = [0, -d.upper] as const;
      bands(b, arm.upper, -d.upper, 0.02, 0.085, joints, radius);
      bands(b, arm.fore, -d.upper - d.fore, -d.upper, -d.upper, joints, radius);
      for (const make of arm.upperExtras ?? []) make(b, d);
      b.push(M4.translate(0, -d.upper, 0));
      for (const make of arm.foreExtras ?? []) make(b, d);
      b.pop();
    });
    skin.on(`leg${side}`, (b) => {
      const radius = along([
        [0.05, 0.042],
        [-0.02, 0.062],
        [-0.1, 0.07],
        [-d.thigh, 0.05],
        [-d.thigh - d.shin * 0.3, 0.049],
        [-d.thigh - d.shin, 0.034],
      ]);
      const joints = [0, -d.thigh] as const;
      bands(b, leg.thigh, -d.thigh, 0.02, 0.05, joints, radius);
      bands(b, leg.shin, -d.thigh - d.shin, -d.thigh, -d.thigh, joints, radius);
    });
    skin.on(`foot${side}`, (b) => {
      b.push(M4.scale(0.92, 1, 0.95));
      buildFoot(b, { kind: 'sneakers', colour: leg.shoe.col, sole: leg.shoe.sole }, colour);
      b.pop();
    });
  }
}

/** Colours along a limb from its lower end; the last one goes on into the body. */
function bands(
  b: Builder,
  list: Bands,
  low: number,
  high: number,
  end: number,
  joints: readonly [number, number],
  radius: (y: number) => number,
): void {
  for (const [from, to, colour] of list) {
    const top = to >= 1 ? end : low + (high - low) * to;
    // Sleeves and socks lie over the skin beside them.
    limbTube(b, { from: low + (high - low) * from, to: top, joints, radius, colour, sides: 9 });
  }
}

/** Bends the front of a torso outwards. */
function shapeBust(b: Builder, first: number, d: Dimensions, bust: number): void {
  const data = b.vertexData;
  for (let at = first; at < b.vertexCount; at++) {
    const [x, y, z] = data.subarray(at * 12, at * 12 + 3) as unknown as [number, number, number];
    if (z <= 0) continue;
    const [dx, dy] = [(Math.abs(x) - d.chest * 0.44) / 0.045, (y + chestAt - 0.25) / 0.045];
    const rise = bust * 0.03 * Math.exp(-dx * dx - dy * dy);
    data[at * 12 + 2]! += rise;
    data[at * 12 + 3]! += Math.sign(x) * dx * rise * 12;
    data[at * 12 + 4]! += dy * rise * 16;
  }
}

function pleats(b: Builder, { col, dark }: { col: Colour; dark: Colour }, d: Dimensions): void {
  const rows: Row[] = [0.065, 0.02, -0.04, -0.1, -0.17, -0.25].map((y): Row => {
    const k = (0.065 - y) / 0.315;
    const wide = mix(1.1, 1.85, k ** 0.8);
    return [y, d.waist * wide, d.depth * wide * 0.98, 0];
  });
  const [light, deep] = [readColour(col), readColour(dark)];
  cloth(
    b,
    rows,
    0.004,
    () => 0,
    (angle) => light.map((part, at) => mix(part, deep[at]!, 0.5 + 0.7 * Math.sin(angle * 16))),
    64,
  );
}

/** A picture around a part of the body, as a skin of its own. */
export function buildPrint(skin: SkinBuilder, what: 'torso' | 'arms' | 'legs', d: Dimensions): void {
  const white = [1, 1, 1, 0];
  if (what === 'torso') {
    skin.on('spine', (b) => cloth(b, torsoRows(d), 0.002, () => 0, white, 22));
    return;
  }
  const isArm = what === 'arms';
  const upper = isArm ? d.upper : d.thigh;
  const radius = isArm
    ? armRadius(d, 0.003)
    : along([
        [0.04, 0.05],
        [-0.1, 0.074],
        [-d.thigh, 0.054],
        [-d.thigh - d.shin, 0.038],
      ]);
  const from = -upper - (isArm ? d.fore : d.shin) * 0.98;
  for (const side of ['L', 'R'] as const)
    skin.on(`${isArm ? 'arm' : 'leg'}${side}`, (b) =>
      limbTube(b, { from, to: 0.03, joints: [0, -upper], radius, colour: white, sides: 9 }),
    );
}

/** The cast's matrices as the bones on which a skin hangs. */
export function bonesOf(m: Solved, d: Dimensions): Bones {
  const chest = M4.mul(m.torso, M4.translate(0, chestAt, 0));
  const bones = { pelvis: m.hips, chest, neck: M4.mul(m.torso, M4.translate(0, d.torso, 0)), head: m.head } as Bones;
  for (const side of ['L', 'R'] as const) {
    bones[`upper${side}`] = m[`upper${side}`];
    bones[`fore${side}`] = m[`fore${side}`];
    bones[`hand${side}`] = M4.mul(m[`fore${side}`], M4.translate(0, -d.fore, 0));
    bones[`thigh${side}`] = m[`thigh${side}`];
    bones[`shin${side}`] = m[`shin${side}`];
    bones[`foot${side}`] = m[`foot${side}`] ?? M4.mul(m[`shin${side}`], M4.translate(0, -d.shin + 0.028, 0));
  }
  return withPoints(bones);
}
