// What belongs to a sculpted head beside its skin: the inside of its mouth, ears, hair, glasses, a mask under the chin.
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { lerp } from '../frame.ts';
import { K } from '../kit.ts';
import { baseShape, JAW_MAX, jawHinge, type PortraitHead, smooth, vertexAt } from './shape.ts';

const tone = (colour: Colour, k: number): Colour => (typeof colour === 'number' ? shade(colour, k) : shade(colour, k));

/** The inside of a mouth, tongue and teeth; nothing of it is seen while the lips are shut. */
export function buildMouth(b: Builder, head: PortraitHead, jaw: number, smile = 0): void {
  if (jaw <= 0) return;
  const { mouth, corner } = head;
  const [, hy, hz] = jawHinge;
  const withJaw = ([x, y, z]: V, weight: number): V => {
    const angle = jaw * JAW_MAX * weight;
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    return [x, hy + (y - hy) * c - (z - hz) * s, hz + (y - hy) * s + (z - hz) * c];
  };
  // A second face behind the face: wherever the lips go, it lies behind them.
  b.grid(14, 12, (u, v) => {
    const [yaw, pitch] = [(u * 2 - 1) * corner * 1.25, mouth + 0.16 - 0.62 * v];
    const point = V3.mul(baseShape(head, yaw, pitch), 0.86);
    const deep = 0.1 + 0.16 * Math.abs(u * 2 - 1) + 0.14 * Math.abs(v - 0.35);
    return b.vertex(withJaw(point, smooth(0, 0.3, mouth - pitch)), [0, 0, 1], [deep, deep * 0.2, deep * 0.22, 0.5]);
  });
  const front = baseShape(head, 0, mouth);
  // Teeth follow the line of the lips when they smile, but do not bend as far.
  const teeth = (weight: number, y0: number, y1: number, wide: number) =>
    b.grid(12, 1, (u, v) => {
      const side = u * 2 - 1;
      const yaw = side * corner * wide;
      const [x, y, z] = vertexAt(head, yaw, mouth, false, 0, 0.5 * smile);
      // The row is longest in the middle: where lips part in the corners only, long teeth would be fangs.
      const point: V = [x * 0.9, y + lerp(y0, y1 * (1 - 0.8 * side * side), v), z * 0.915];
      return b.vertex(withJaw(point, weight), [Math.sin(yaw), 0, 1], [0.92, 0.89, 0.8, 0.1]);
    });
  teeth(0, 0.0075, -0.0092, 0.78);
  teeth(0.9, -0.007, -0.0015, 0.5);
  // Its tip stays behind the teeth, or it would cover the upper ones but for two fangs.
  const tongue = withJaw([0, front[1] - 0.009, front[2] * 0.895 - 0.019], 0.9);
  b.push(M4.translate(...tongue), M4.rotX(0.25));
  b.ellipsoid(0.015, 0.005, 0.019, 12, 6, [0.7, 0.27, 0.27, 0.15]);
  b.pop();
}

export function buildEars(b: Builder, head: PortraitHead, skin: Colour): void {
  for (const s of [-1, 1]) {
    const [x, y, z] = baseShape(head, 1.6 * s, head.eyeY - 0.2);
    b.push(M4.translate(x - 0.006 * s, y, z - 0.002), M4.rotY(0.2 * s), M4.rotX(-0.15), M4.scale(0.9, 0.92, 0.9));
    b.at(0.006 * s, 0, 0, () => b.ellipsoid(0.0075, 0.03, 0.019, 10, 8, skin));
    const rim = Array.from({ length: 15 }, (_, at) => {
      const a = -0.6 + (at / 14) * (Math.PI + 1.4);
      return [0.012 * s, 0.026 * Math.sin(a), 0.016 * Math.cos(a) - 0.002];
    });
    K.tube(
      b,
      rim,
      rim.map((_, at) => 0.0032 * (1 - 0.4 * Math.abs(at / 14 - 0.45))),
      5,
      tone(skin, 0.96),
    );
    b.at(0.01 * s, -0.004, 0.002, () => b.ellipsoid(0.004, 0.012, 0.008, 6, 4, tone(skin, 0.72)));
    b.at(0.006 * s, -0.024, -0.002, () => b.ellipsoid(0.0065, 0.009, 0.009, 6, 4, skin));
    b.pop();
  }
}

/** Half the width and height of a lens, and how far it stands before the eye. */
export interface LensShape {
  w: number;
  h: number;
  z: number;
}

function lensRing(head: PortraitHead, lens: LensShape, side: number): { centre: V; ring: V[] } {
  const [x, y, z] = vertexAt(head, side * head.eyeX, head.eyeY);
  const centre: V = [x + 0.002 * side, y - 0.001, z + lens.z - 0.001];
  const part = (value: number, size: number) => Math.sign(value) * Math.abs(value) ** 0.55 * size;
  const ring = Array.from({ length: 24 }, (_, at): V => {
    const a = (2 * Math.PI * at) / 24;
    return [centre[0] + part(Math.cos(a), lens.w), centre[1] + part(Math.sin(a), lens.h), centre[2]];
  });
  return { centre, ring };
}

export function buildLenses(b: Builder, head: PortraitHead, lens: LensShape): void {
  const ahead = [0, 0, 1];
  for (const side of [-1, 1]) {
    const { centre, ring } = lensRing(head, lens, side);
    ring.forEach((point, at) => {
      b.tri(centre, point, ring[(at + 1) % ring.length]!, [0.85, 0.9, 1, 1], null, [ahead, ahead, ahead]);
    });
  }
}

/** What holds the lenses: rims, a bridge, and temples to the ears. */
export function buildRims(b: Builder, head: PortraitHead, lens: LensShape, colour: Colour, thick = 0.0013): void {
  const rod = (points: readonly V[]) =>
    K.tube(
      b,
      points,
      points.map(() => thick),
      5,
      colour,
    );
  const inner: V[] = [];
  for (const side of [-1, 1]) {
    const { centre, ring } = lensRing(head, lens, side);
    rod([...ring, ring[0]!]);
    inner.push([centre[0] - side * lens.w, centre[1] + lens.h * 0.3, centre[2]]);
    const [x, y, z] = baseShape(head, 1.55 * side, head.eyeY + 0.02);
    const out = centre[0] + side * lens.w;
    rod([
      [out, centre[1] + lens.h * 0.4, centre[2]],
      [Math.max(Math.abs(out), Math.abs(x)) * side, centre[1] + lens.h * 0.4, centre[2] - 0.02],
      [x * 1.03, y, z],
    ]);
  }
  const [right, left] = inner as [V, V];
  rod([right, [0, right[1] + 0.004, right[2] + 0.003], left]);
}

/** A surgeon's mask that has been pulled down. */
export function buildMask(b: Builder, head: PortraitHead): void {
  const points = Array.from({ length: 13 }, (_, at) => {
    const yaw = -1.3 + (2.6 * at) / 12;
    return V3.add(V3.mul(vertexAt(head, yaw, -1.05 - 0.12 * Math.cos(1.2 * yaw)), 1.06), [0, -0.012, 0.006]);
  });
  const down = [0, -0.045, 0.012];
  for (let at = 1; at < points.length; at++) {
    const [a, c] = [points[at - 1]!, points[at]!];
    const n = V3.norm([a[0] + c[0], 0.2, a[2] + c[2] + 0.05]);
    b.quad(a, c, V3.add(c, down), V3.add(a, down), 0xa8c0d8, null, [n, n, n, n]);
    b.quad(V3.add(a, down), V3.add(c, down), c, a, 0x8aa4bc, null, [n, n, n, n]);
  }
  for (const s of [-1, 1]) {
    const [x, y, z] = vertexAt(head, 1.55 * s, 0);
    K.tube(b, [s < 0 ? points[0]! : points[12]!, [x * 1.08, y, z]], [0.0018, 0.0018], 3, 0xe8eef4);
  }
}

export interface PortraitHair {
  colour: Colour;
  /** The hairline: its pitch for each yaw. */
  edge(yaw: number): number;
  /** How far it stands off the head, in metres; it thins out by itself towards the hairline. */
  thick(yaw: number, pitch: number): number;
  /** Where it ends above: a bald crown stays free. */
  top?: number;
  /** How much single locks differ, 0 to 1, and how many there are around the head. */
  locks?: number;
  count?: number;
  seed?: number;
}

/** Hair as a second skin: thin at its line, furrowed by its locks. */
export function buildHair(b: Builder, head: PortraitHead, hair: PortraitHair): void {
  const { colour, locks = 0.5, count = 72, seed = 5, top = Math.PI / 2 - 0.002 } = hair;
  const g = rand(seed);
  const paint = readColour(colour);
  const own = Array.from({ length: count }, () => g());
  const rows = 13;
  const pointAt = (u: number, v: number): V => {
    const yaw = (u * 2 - 1) * Math.PI;
    const lock = own[Math.round(u * count) % count]!;
    const low = hair.edge(yaw) + (lock - 0.5) * 0.07 * locks;
    const pitch = low + Math.max(0, top - low) * v;
    const rise = Math.sqrt(clamp(Math.min(pitch - low, top < 1.5 ? top - pitch : 9) / 0.3));
    const furrow = 1 - locks * 0.4 * lock * smooth(1.5, 0.9, pitch);
    const base = baseShape(head, yaw, pitch);
    if (top < low + 0.05) return V3.mul(base, 0.94); // Bald here: it goes under the skin.
    return V3.add(base, V3.mul(V3.norm(base), 0.0012 + hair.thick(yaw, pitch) * rise * furrow));
  };
  b.grid(count, rows, (u, v) => {
    const across = V3.sub(pointAt(Math.min(1, u + 1 / count), v), pointAt(Math.max(0, u - 1 / count), v));
    const up = V3.sub(pointAt(u, Math.min(0.99, v + 0.04)), pointAt(u, Math.max(0, v - 0.04)));
    const lock = own[Math.round(u * count) % count]!;
    const k = (0.72 + 0.46 * lock * locks) * (0.82 + 0.3 * v);
    const normal = v > 0.98 ? [0, 1, 0] : V3.cross(across, up);
    return b.vertex(pointAt(u, v), normal, [paint[0] * k, paint[1] * k, paint[2] * k, -0.12]);
  });
}

/** A piece of the face that lies over it, for eyes that change: between these yaws and pitches, its texture over all of it. */
export function buildPatch(
  b: Builder,
  head: PortraitHead,
  [yaw0, yaw1]: readonly [number, number],
  [pitch0, pitch1]: readonly [number, number],
  lift = 0.0007,
): void {
  const at = (yaw: number, pitch: number) => vertexAt(head, yaw, pitch);
  b.grid(34, 15, (u, v) => {
    const [yaw, pitch] = [yaw0 + (yaw1 - yaw0) * u, pitch0 + (pitch1 - pitch0) * v];
    const across = V3.sub(at(yaw + 0.012, pitch), at(yaw - 0.012, pitch));
    const normal = V3.norm(V3.cross(across, V3.sub(at(yaw, pitch + 0.012), at(yaw, pitch - 0.012))));
    return b.vertex(V3.add(at(yaw, pitch), V3.mul(normal, lift)), normal, [1, 1, 1, 0], u, v);
  });
}
