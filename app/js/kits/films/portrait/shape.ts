// The surface of a sculpted head as a function of two angles, with a nose, a beard, a smile and a jaw that hinges.
//   const mesh = r.build((b) => buildHeadMesh(b, head, jaw, smile));   // drawn with a texture of `face.ts`
// yaw 0 is the front and grows to the head's own left (+x), pitch 0 the height of its middle; the face looks along +z.
import type { Builder } from '#lib/gpu/builder.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { ease, lerp } from '../frame.ts';

/** Pitches of root, tip and base; heights of the relief at root and tip; half its widths there, as yaws; its wings. */
export interface NoseShape {
  top: number;
  tip: number;
  base: number;
  root: number;
  len: number;
  bw: number;
  w: number;
  wing: number;
}

export interface PortraitHead {
  /** Pixels of the face's texture across; from 2048 on the mesh is fine, too. */
  size: number;
  rx: number;
  ry: number;
  /** From front to back. */
  rz?: number;
  /** Yaw and pitch of the eyes. */
  eyeX: number;
  eyeY: number;
  /** Pitch of the line between the lips, and yaw of its ends. */
  mouth: number;
  corner: number;
  nose: NoseShape;
  /** How much narrower the jaw is than the skull, 0 to 0.4; how far chin, brows and lips stand out. */
  narrow?: number;
  chin?: number;
  ridge?: number;
  lips?: number;
  /** Full cheeks. */
  cheeks?: number;
  beard?(head: PortraitHead, yaw: number, pitch: number): number;
}

/** 0 at `a`, 1 at `b`, and the same beyond them. */
export const smooth = (a: number, b: number, x: number): number => ease((x - a) / (b - a));
export const gauss = (x: number, s: number): number => Math.exp((-x * x) / (2 * s * s));

/** How far a jaw opens, in radians, and where it hangs. */
export const JAW_MAX = 0.34;
export const jawHinge = [0, -0.012, 0.012] as const;

/** The height of a nose over the face. */
export function noseRelief(nose: NoseShape, yaw: number, pitch: number): number {
  const { top, tip, base, root, len, bw, w, wing } = nose;
  if (pitch > top + 0.06 || pitch < base - 0.07) return 0;
  let height: number;
  let half: number;
  if (pitch >= tip) {
    const t = clamp((top - pitch) / (top - tip));
    height = lerp(root, len, t ** 1.25) * smooth(top + 0.06, top - 0.02, pitch);
    half = lerp(bw, w, t * t);
  } else {
    const u = clamp((tip - pitch) / (tip - base));
    height = len * (1 - 0.5 * u * u) * (1 - smooth(0.55, 1.15, u));
    half = w * (1 + 0.15 * u);
  }
  const a = Math.abs(yaw) / (1.25 * half);
  const cross = a >= 1 ? 0 : (1 - a * a) ** 2 * (1 + 0.6 * a * a);
  const wings = wing * gauss(Math.abs(yaw) - 1.05 * w, 0.045) * gauss(pitch - (base + 0.035), 0.035);
  return height * cross + wings;
}

/** Reliefs of beards, at most a few millimetres. */
export const BEARD = {
  goatee({ mouth }: PortraitHead, yaw: number, pitch: number): number {
    const ay = Math.abs(yaw);
    const moustache = smooth(0.36, 0.3, ay) * gauss(pitch - (mouth + 0.075), 0.045);
    const chin = smooth(0.5, 0.36, ay) * smooth(mouth - 0.04, mouth - 0.12, pitch) * smooth(-1.3, -1.02, pitch);
    const sides = gauss(ay - 0.3, 0.05) * smooth(mouth + 0.06, mouth - 0.04, pitch) * smooth(-1.1, -0.8, pitch);
    return 0.0026 * Math.max(moustache, chin, sides);
  },
  moustache({ mouth }: PortraitHead, yaw: number, pitch: number): number {
    const ay = Math.abs(yaw);
    const droop = mouth + 0.095 - 0.42 * ay * ay;
    return 0.0095 * smooth(0.5, 0.36, ay) * gauss(pitch - droop, 0.045) * (0.75 + 0.25 * smooth(0, 0.06, ay));
  },
};

/** The skull alone. */
export function baseShape({ rx, ry, rz = 0.098, narrow = 0.16 }: PortraitHead, yaw: number, pitch: number): V {
  const [s, c] = [Math.sin(pitch), Math.max(0, Math.cos(pitch))];
  const ahead = Math.cos(yaw);
  // A face stays upright down to the chin, a neck draws in behind it.
  const face = smooth(-0.25, 0.55, ahead);
  const round = c ** (pitch > 0 ? 0.74 : lerp(0.8, 0.46, face));
  const jaw = 1 - narrow * smooth(-0.15, -1.05, pitch);
  const depth = ahead > 0 ? rz : rz * 1.08;
  return [rx * Math.sin(yaw) * round * jaw, ry * s, depth * ahead * round];
}

function relief(head: PortraitHead, yaw: number, pitch: number): number {
  if (Math.cos(yaw) < 0) return 0;
  const { eyeX, eyeY, mouth, corner, nose, chin = 1, ridge = 1, lips = 1, cheeks = 0 } = head;
  const ay = Math.abs(yaw);
  const socket = -0.0075 * gauss(ay - eyeX, 0.17) * gauss(pitch - eyeY, 0.1);
  const ball = 0.0045 * gauss(ay - eyeX, 0.1) * gauss(pitch - eyeY, 0.06);
  const brow = 0.0045 * ridge * gauss(ay - eyeX * 0.85, 0.26) * gauss(pitch - eyeY - 0.17, 0.06);
  const cheek = (0.004 + 0.008 * cheeks) * gauss(ay - 0.68, 0.22) * gauss(pitch + 0.2, 0.17);
  const lip = gauss(pitch - mouth - 0.045, 0.032) + 1.15 * gauss(pitch - mouth + 0.052, 0.036);
  const mouthful =
    0.0045 * lips * gauss(yaw, corner * 0.62) * lip - 0.002 * gauss(pitch - mouth, 0.014) * gauss(ay, corner);
  const muzzle = 0.004 * gauss(yaw, 0.34) * gauss(pitch - mouth, 0.16);
  const point = 0.0105 * chin * gauss(yaw, 0.27) * gauss(pitch + 0.98, 0.15);
  const own = head.beard?.(head, yaw, pitch) ?? 0;
  return socket + ball + brow + cheek + mouthful + muzzle + point + noseRelief(nose, yaw, pitch) + own;
}

/** A smile takes the corners of the mouth up and aside. */
function smileWarp({ mouth, corner }: PortraitHead, yaw: number, pitch: number, smile: number): [number, number] {
  if (!smile || Math.cos(yaw) <= 0) return [yaw, pitch];
  const near = gauss(pitch - mouth, 0.13);
  const side = gauss(Math.abs(yaw) - corner, 0.15) * near;
  const u = Math.abs(yaw) / corner;
  // A bowl between the corners: with a point in its middle a smile would show fangs.
  const bowl = u < 1 ? (0.118 * u * u - 0.033) * near : 0.085 * side;
  return [yaw * (1 + 0.2 * smile * side), pitch + smile * bowl];
}

/** How far a point goes with the jaw. On the line of the mouth the lower lip goes, the upper one stays, the corners hold. */
export function jawWeight({ mouth, corner }: PortraitHead, yaw: number, pitch: number, lower: boolean): number {
  if (!lower || pitch > mouth + 1e-6 || Math.cos(yaw) < -0.1) return 0;
  const ay = Math.abs(yaw);
  const lip = Math.max(0, 1 - (ay / corner) ** 2) ** 0.72;
  const side = smooth(1.5, 0.55, ay) * smooth(-1.56, -1.3, pitch);
  return side * lerp(lip, 1, smooth(0, 0.34, mouth - pitch));
}

function aroundHinge([x, y, z]: V, angle: number): V {
  const [s, c] = [Math.sin(angle), Math.cos(angle)];
  const [, hy, hz] = jawHinge;
  return [x, hy + (y - hy) * c - (z - hz) * s, hz + (y - hy) * s + (z - hz) * c];
}

/** A point of the face. `lower` tells which lip a point between the lips belongs to. */
export function vertexAt(head: PortraitHead, yaw: number, pitch: number, lower = false, jaw = 0, smile = 0): V {
  const [wy, wp] = smileWarp(head, yaw, pitch, smile);
  const base = baseShape(head, wy, wp);
  let height = relief(head, wy, wp);
  if (smile && Math.cos(wy) > 0) height += 0.0035 * smile * gauss(Math.abs(wy) - 0.48, 0.16) * gauss(wp + 0.22, 0.12);
  const point = V3.add(base, V3.mul(V3.norm(base), height));
  const weight = jaw > 0 ? jawWeight(head, yaw, pitch, lower) : 0;
  return weight > 0 ? aroundHinge(point, jaw * JAW_MAX * weight) : point;
}

/** The lines of a head's mesh: narrow over the face, with the mouth and its corners on lines of their own. */
export function headGrid({ size, mouth, corner }: PortraitHead): { yaws: number[]; pitches: number[] } {
  const k = size >= 2048 ? 1 : 1.5;
  const run = (end: number, stepAt: (at: number) => number) => {
    const lines: number[] = [];
    for (let at = -end; at < end - 1e-6; at += stepAt(at) * k) lines.push(at);
    return [...lines, end];
  };
  const settle = (lines: number[], wanted: readonly number[]) => {
    for (const line of wanted) if (!lines.some((each) => Math.abs(each - line) < 1e-6)) lines.push(line);
    lines.sort((one, other) => one - other);
    return lines.filter((line, at) => at === 0 || line - lines[at - 1]! > 0.004);
  };
  const yaws = run(Math.PI, (yaw) => (Math.abs(yaw) < 0.5 ? 0.032 : Math.abs(yaw) < 1.45 ? 0.06 : 0.2));
  const pitches = run(Math.PI / 2, (pitch) =>
    pitch > -0.72 && pitch < 0.3 ? 0.028 : pitch > -1.25 && pitch < 0.8 ? 0.055 : 0.16,
  );
  return { yaws: settle(yaws, [corner, -corner, 0]), pitches: settle(pitches, [mouth]) };
}

interface HeadVertex {
  p: V;
  n: V;
  uv: readonly [number, number];
  /** How far it goes with the jaw. */
  w: number;
}
interface HeadTemplate {
  vertices: readonly HeadVertex[];
  quads: readonly (readonly [number, number, number, number])[];
}

const templates = new WeakMap<PortraitHead, Map<number, HeadTemplate>>();

/** A head with its mouth shut; each jaw is turned out of it. */
export function headTemplate(head: PortraitHead, smile = 0): HeadTemplate {
  const known = templates.get(head) ?? new Map<number, HeadTemplate>();
  templates.set(head, known);
  let template = known.get(smile);
  if (!template) {
    template = makeTemplate(head, smile);
    known.set(smile, template);
  }
  return template;
}

function makeTemplate(head: PortraitHead, smile: number): HeadTemplate {
  const { yaws, pitches } = headGrid(head);
  const vertices: HeadVertex[] = [];
  const at = (yaw: number, pitch: number) => vertexAt(head, yaw, pitch, false, 0, smile);
  const top = Math.PI / 2 - 1e-3;
  const add = (yaw: number, pitch: number, lower: boolean) => {
    const p = at(yaw, pitch);
    const inner = clamp(pitch, -top, top);
    const across = V3.sub(at(yaw + 0.012, inner), at(yaw - 0.012, inner));
    const up = V3.sub(at(yaw, Math.min(top, inner + 0.012)), at(yaw, Math.max(-top, inner - 0.012)));
    const n = Math.abs(pitch) > 1.55 ? ([0, Math.sign(pitch), 0] as V) : V3.norm(V3.cross(across, up));
    const uv = [0.5 + yaw / (2 * Math.PI), 0.5 + pitch / Math.PI] as const;
    vertices.push({ p, n, uv, w: jawWeight(head, yaw, pitch, lower) });
    return vertices.length - 1;
  };
  // Which line is the mouth: the wanted one may have given way to a neighbour.
  const line = pitches.reduce((best, pitch) =>
    Math.abs(pitch - head.mouth) < Math.abs(best - head.mouth) ? pitch : best,
  );
  const quads: [number, number, number, number][] = [];
  let below: number[] = [];
  pitches.forEach((pitch, row) => {
    const under = yaws.map((yaw) => add(yaw, Math.min(pitch, pitch === line ? head.mouth : pitch), pitch <= line));
    if (row > 0)
      for (let column = 1; column < yaws.length; column++)
        quads.push([below[column - 1]!, below[column]!, under[column]!, under[column - 1]!]);
    below = pitch === line ? yaws.map((yaw) => add(yaw, head.mouth, false)) : under;
  });
  return { vertices, quads };
}

const white = [1, 1, 1, 0];

/** The skin of a head with its jaw open from 0 to 1. */
export function buildHeadMesh(b: Builder, head: PortraitHead, jaw = 0, smile = 0): void {
  const { vertices, quads } = headTemplate(head, smile);
  const angle = jaw * JAW_MAX;
  const first = b.vertexCount;
  for (const { p, n, uv, w } of vertices) {
    if (w === 0 || angle === 0) {
      b.vertex(p, n, white, uv[0], uv[1]);
      continue;
    }
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    b.vertex(aroundHinge(p, angle * w), [n[0], n[1] * c - n[2] * s, n[1] * s + n[2] * c], white, uv[0], uv[1]);
  }
  for (const [a, c, d, e] of quads) {
    b.triangle(first + a, first + c, first + d);
    b.triangle(first + a, first + d, first + e);
  }
}
