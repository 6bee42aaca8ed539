/*
 * Shapes heads and the hair on them. A point of a head is named by yaw and pitch; headPt turns
 * that into a place and headNrm into a direction outwards. Skin, hair shells, curls, ears and nose
 * are all placed through headPt, so they follow when a HeadShape changes. The hair builders mostly
 * start with a shell grown from the skin and add balls, tubes or boxes to it, in coordinates
 * around the middle of the head.
 */
import { ease, lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';

/** Half sizes of a head, and what its lower part does. */
export interface HeadShape {
  rx: number;
  ry: number;
  rz: number;
  /** How far the lower front drops and comes forward, and how wide the cheeks hang. */
  chin: number;
  chinFwd: number;
  jowl: number;
}
export interface HairLook {
  head: HeadShape;
  /**
   * Read by the builders for Oddrick and Drovik; the others bring a colour of their own.
   */
  hair: number;
}

/** Yaw 0 is the face, +x the figure's left; pitch π/2 the crown. */
export function headPt(h: HeadShape, yaw: number, pitch: number): V {
  const n = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)] as const;
  let [x, y, z] = [n[0] * h.rx, n[1] * h.ry, n[2] * h.rz];
  // Below the middle the ellipsoid is reshaped. d is 0 at the middle, so the halves join without a
  // step, and front falls from 1 at the face to 0 at the back, which keeps the nape round. At yaw
  // 0 and pitch -30 degrees d is 0.5 and front about 0.92: the point drops by 0.23 of chin and
  // comes forward by 0.42 of chinFwd.
  if (n[1] < 0) {
    const d = -n[1];
    const front = clamp(0.6 * n[2] + 0.4);
    y -= h.chin * d * d * front;
    z += h.chinFwd * d * front * front;
    x *= 1 + h.jowl * d * (1 - 0.5 * d);
  }
  return [x, y, z];
}

export function headNrm(h: HeadShape, yaw: number, pitch: number): V {
  const step = 0.01;
  // Two short differences along the surface are crossed, which takes in chin and jowl without a
  // formula for them. The upper pitch stops at the crown, because beyond it the point would come
  // down on the other side.
  const aside = V3.sub(headPt(h, yaw + step, pitch), headPt(h, yaw - step, pitch));
  const up = V3.sub(headPt(h, yaw, Math.min(Math.PI / 2, pitch + step)), headPt(h, yaw, pitch - step));
  const point = headPt(h, yaw, pitch);
  const normal = V3.norm(V3.cross(aside, up));
  // At the crown the sideways difference vanishes and the cross product may have no direction; the
  // line from the middle of the head serves instead.
  if (V3.len(normal) <= 0.5) return V3.norm(point);
  return V3.dot(normal, point) < 0 ? V3.mul(normal, -1) : normal;
}

/** A part of the skin, lifted off it; its texture covers it once. */
export function liftedSkin(
  b: Builder,
  h: HeadShape,
  [yaw, low, high]: readonly [number, number, number],
  lift: number,
): void {
  b.grid(14, 8, (u, v) => {
    const [a, p] = [(u * 2 - 1) * yaw, lerp(low, high, v)];
    const normal = headNrm(h, a, p);
    return b.vertex(V3.add(headPt(h, a, p), V3.mul(normal, lift)), normal, [1, 1, 1, 0.12], u, v);
  });
}

/** The lowest pitch that hair covers: given at the face, over the ears and at the nape. */
const hairline =
  (front: number, side: number, back: number) =>
  (yaw: number): number => {
    // Both sides are treated alike. What goes into ease is 0 at yaw 0.5 and 1 at a quarter turn,
    // where the second branch takes over from the same side value, so the line has no jump.
    const a = Math.abs(yaw);
    const half = Math.PI / 2;
    return a < half ? lerp(front, side, ease((a - 0.5) / (half - 0.5))) : lerp(side, back, ease((a - half) / half));
  };

function cap(
  b: Builder,
  h: HeadShape,
  colour: Colour,
  rows: number,
  low: (yaw: number) => number,
  out: (yaw: number, pitch: number) => number,
  tone: readonly [number, number],
): void {
  const paint = readColour(colour);
  b.grid(22, rows, (u, v) => {
    const yaw = (u * 2 - 1) * Math.PI;
    // Rows run from the hairline to just short of the crown, where a normal could not be measured.
    const pitch = lerp(low(yaw), Math.PI / 2 - 0.001, v);
    const normal = headNrm(h, yaw, pitch);
    const k = tone[0] + tone[1] * v;
    const point = V3.add(headPt(h, yaw, pitch), V3.mul(normal, out(yaw, pitch)));
    return b.vertex(point, normal, [paint[0] * k, paint[1] * k, paint[2] * k, 0]);
  });
}

export const hairShell = (
  b: Builder,
  h: HeadShape,
  colour: Colour,
  front: number,
  side: number,
  back: number,
  lift = 0.012,
): void =>
  cap(
    b,
    h,
    colour,
    8,
    hairline(front, side, back),
    (_, pitch) => lift * (0.6 + 0.4 * Math.sin(Math.max(0, pitch))),
    [0.82, 0.3],
  );

const ball = (
  b: Builder,
  at: readonly number[],
  size: readonly [number, number, number],
  cells: readonly [number, number],
  colour: Colour,
) => b.at(at[0]!, at[1]!, at[2]!, () => b.ellipsoid(...size, ...cells, colour));

/** Depth, height, half width and half height of each section of the quiff. */
const quiff = [
  [-0.115, 0.06, 0.07, 0.05],
  [-0.08, 0.095, 0.092, 0.075],
  [-0.03, 0.125, 0.1, 0.095],
  [0.02, 0.15, 0.098, 0.105],
  [0.065, 0.168, 0.09, 0.1],
  [0.1, 0.18, 0.074, 0.08],
  [0.125, 0.182, 0.05, 0.05],
  [0.136, 0.176, 0.022, 0.022],
] as const;

export function buildOddrickHair(b: Builder, { head, hair }: HairLook): void {
  hairShell(b, head, hair, 0.5, -0.05, -0.75, 0.014);
  // The quiff's sections are sized for a head with ry 0.13; q scales them to this one.
  const q = head.ry / 0.13;
  const last = quiff.length - 1;
  const paint = readColour(hair);
  b.grid(16, last, (u, v) => {
    // The grid has one row fewer than there are sections, so v * last hits whole numbers and the
    // rounding just removes float errors.
    const at = Math.round(v * last);
    const [z, y, wide, high] = quiff[at]!;
    const [before, after] = [quiff[Math.max(0, at - 1)]!, quiff[Math.min(last, at + 1)]!];
    // How fast the section shrinks towards the front, taken between its neighbours; it tilts the
    // normal forward. At the last section the neighbour ahead is itself: 0.056 / 2 / 0.011 is
    // about 2.5, so the tip looks ahead.
    const slope = (before[2] - after[2] + before[3] - after[3]) / 2 / (after[0] - before[0]);
    const angle = u * 2 * Math.PI;
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    // Combed: every second strand catches the light.
    const k = 1 + 0.5 * Math.max(0, c) * (0.6 + 0.4 * Math.cos(angle * 8));
    return b.vertex(
      [wide * s * q, (y + high * c) * q, z * q],
      [s / wide, c / high, slope / wide],
      [paint[0] * k, paint[1] * k, paint[2] * k, -0.5],
    );
  });
  ball(b, [0, quiff[last]![1] * q, quiff[last]![0] * q], [0.022 * q, 0.022 * q, 0.008], [10, 5], shade(hair, 1.3));
  for (const s of [-1, 1]) {
    const [x, y, z] = headPt(head, 1.34 * s, -0.12);
    b.at(x + 0.003 * s, y, z, () => b.box(0.008, 0.06, 0.016, shade(hair, 0.85)));
  }
}

export function buildVesmiHair(b: Builder, { head }: HairLook): void {
  const hair = 0xf0d68c;
  const { ry, rz } = head;
  hairShell(b, head, hair, 0.5, -0.05, -0.6, 0.016);
  ball(b, [0, 0.82 * ry, -0.5 * rz], [0.085, 0.07, 0.085], [10, 7], shade(hair, 1.04));
  b.at(0, 0.86 * ry, -0.5 * rz, () => b.prism(10, 0.05, 0.05, 0.01, 0.05, 0.05, 0.05, 0xf4f4f0));
  const tail = [
    [0, 0.95 * ry, -0.55 * rz],
    [0, 1.15 * ry, -0.85 * rz],
    [0, ry, -1.25 * rz],
    [0, 0.6 * ry, -1.45 * rz],
  ];
  K.tube(b, tail, [0.055, 0.075, 0.065, 0.02], 9, hair);
  for (const s of [-1, 1]) ball(b, headPt(head, 0.75 * s, 0.55), [0.055, 0.04, 0.045], [8, 5], shade(hair, 1.05));
}

/** The band of Tarrun's hair runs from over one ear to over the other. */
export const tarrunBand = (h: HeadShape): V[] =>
  Array.from({ length: 13 }, (_, i) => {
    // The angle goes from 0.1 to π - 0.1. Up to the crown it is the pitch on the +x side; after
    // that π minus it is the pitch on the other side, so the points climb and come down again.
    const angle = 0.1 + (i / 12) * (Math.PI - 0.2);
    const [x, y, z] = angle < Math.PI / 2 ? headPt(h, Math.PI / 2, angle) : headPt(h, -Math.PI / 2, Math.PI - angle);
    return [1.13 * x, 1.13 * y + 0.005, 1.13 * z + 0.035];
  });

export function buildTarrunHair(b: Builder, { head }: HairLook): void {
  const hair = 0x1c1412;
  hairShell(b, head, hair, 0.5, -0.1, -0.5, 0.016);
  ball(b, [0, 0.55 * head.ry, -0.85 * head.rz], [0.12, 0.1, 0.1], [12, 8], hair);
  const band = tarrunBand(head);
  K.tube(
    b,
    band,
    band.map(() => 0.011),
    5,
    0x2a8a80,
  );
}

export function buildDunmoHair(b: Builder, { head }: HairLook): void {
  const hair = 0x17131a;
  const { ry, rz } = head;
  hairShell(b, head, hair, 0.42, -0.1, -0.7, 0.018);
  b.push(M4.translate(-0.02, 0.78 * ry, 0.45 * rz), M4.rotZ(0.35), M4.rotX(-0.5));
  b.ellipsoid(0.1, 0.045, 0.075, 10, 6, shade(hair, 1.25));
  b.pop();
  b.push(M4.translate(0.05, 0.62 * ry, 0.72 * rz), M4.rotZ(-0.8));
  b.ellipsoid(0.07, 0.03, 0.04, 8, 5, shade(hair, 1.2));
  b.pop();
}

/** Where Fandro's curls grow; the one over the middle of his forehead is missing. */
export function fandroCurls(): { i: number; yaw: number; pitch: number }[] {
  // The filter removes just i = 12, at yaw -0.24 and pitch 0.25; its neighbours sit higher, at
  // 0.89 and 0.57. The others keep their own i, so the alternating shades are not shifted by the
  // gap.
  return Array.from({ length: 26 }, (_, i) => ({
    i,
    yaw: -Math.PI + (2 * Math.PI * i) / 26 + (i % 2 ? 0.12 : 0),
    pitch: 0.25 + 0.32 * (i % 3),
  })).filter(({ yaw, pitch }) => !(Math.abs(yaw) < 0.45 && pitch < 0.5));
}

export function buildFandroHair(b: Builder, { head }: HairLook): void {
  const hair = 0xc5582c;
  hairShell(b, head, hair, 0.55, 0, -0.55, 0.014);
  for (const { i, yaw, pitch } of fandroCurls()) {
    const at = V3.add(headPt(head, yaw, pitch), V3.mul(headNrm(head, yaw, pitch), 0.018));
    ball(b, at, [0.035, 0.03, 0.035], [6, 4], i % 2 ? hair : shade(hair, 1.12));
  }
}

export function buildWistelHair(b: Builder, { head }: HairLook): void {
  // The hairline stays at 0.32 up to yaw 0.75 and sinks to -0.75 by yaw 1.2, which frames the face
  // with long sides.
  const low = (yaw: number) => lerp(0.32, -0.75, clamp((Math.abs(yaw) - 0.75) / 0.45));
  const out = (yaw: number, pitch: number) => 0.018 + (Math.abs(yaw) > 0.9 ? 0.03 * Math.max(0, -pitch) : 0);
  cap(b, head, 0xdcb452, 9, low, out, [0.8, 0.32]);
}

/** Short and grey around the back, and a paper hat that has been folded every morning for thirty years. */
export function buildDrovikHair(b: Builder, { head, hair }: HairLook): void {
  const { rx, ry, rz } = head;
  hairShell(b, head, hair, 1.1, 0.05, -0.5, 0.01);
  b.push(M4.translate(0, 0.76 * ry, -0.004), M4.rotX(-0.08));
  b.prism(16, rx * 0.92, rz * 0.96, 0, rx * 0.72, rz * 0.98, 0.085, 0xfaf8f2);
  // A band around the foot of the hat, slightly wider so that it covers it, and without caps
  // because the hat fills it.
  b.prism(16, rx * 0.95, rz * 0.99, -0.004, rx * 0.93, rz, 0.03, 0xd23a3e, { capTop: false, capBottom: false });
  b.pop();
  for (const s of [-1, 1]) {
    const at = headPt(head, 0.17 * s, -0.36);
    b.push(M4.translate(at[0], at[1], at[2] + 0.004), M4.rotZ(-0.32 * s));
    b.ellipsoid(0.036, 0.015, 0.014, 9, 5, hair);
    b.pop();
  }
}

/** Skin, ears and a nose; eyes and mouth are painted. */
export function buildSkull(b: Builder, h: HeadShape, skin: number, nose: number): void {
  const paint = readColour(skin);
  b.grid(26, 18, (u, v) => {
    // The face lies at u 0.5 and the seam at the back of the head, so a painted face is not cut.
    const [yaw, pitch] = [(u * 2 - 1) * Math.PI, (v - 0.5) * Math.PI];
    const normal = headNrm(h, yaw, pitch);
    return b.vertex(headPt(h, yaw, pitch), normal, paint, u, v);
  });
  for (const s of [-1, 1]) {
    const [x, y, z] = headPt(h, 1.62 * s, -0.04);
    ball(b, [x + 0.006 * s, y, z], [0.014, 0.034, 0.022], [8, 6], shade(skin, 0.96));
    ball(b, [x + 0.014 * s, y, z + 0.006], [0.008, 0.02, 0.012], [6, 5], shade(skin, 0.8));
  }
  const [, y, z] = headPt(h, 0, -0.14);
  ball(b, [0, y, z + 0.006], [0.02 * nose, 0.022 * nose, 0.024 * nose], [10, 7], shade(skin, 1.03));
  ball(b, [0, y + 0.02, z - 0.002], [0.011 * nose, 0.032, 0.015], [8, 5], skin);
}
