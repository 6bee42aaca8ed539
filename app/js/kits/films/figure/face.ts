import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { Mood, Size } from './bones.ts';
import type { Look } from './look.ts';

/** A point of the head's skin; yaw 0 and pitch 0 is the tip of the face. `k` 1 lies on the skin. */
export function skinPoint(r: number, yaw: number, pitch: number, k = 1): [number, number, number] {
  const [cp, sp] = [Math.cos(pitch), Math.sin(pitch)];
  const low = Math.max(0, -sp);
  const narrow = 1 - 0.3 * low * low;
  const front = Math.max(0, Math.cos(yaw));
  return [
    Math.sin(yaw) * cp * 0.9 * r * narrow * k,
    (sp * 1.14 - 0.05 * low * front) * r * k,
    (Math.cos(yaw) * cp * (1.02 - 0.08 * low) + 0.05 * low * front) * r * k,
  ];
}

/** Where the skin is at a place of the face, seen from the front. */
export function onFace(r: number, x: number, y: number): [number, number, number] {
  let [yaw, pitch] = [Math.asin(Math.max(-1, Math.min(1, x / r))), Math.asin(Math.max(-1, Math.min(1, y / r / 1.14)))];
  for (let step = 0; step < 6; step++) {
    const [px, py] = skinPoint(r, yaw, pitch);
    yaw += ((x - px) / r) * 0.9;
    pitch += ((y - py) / r) * 0.8;
  }
  return skinPoint(r, yaw, pitch);
}

interface Brows {
  /** How much the inner ends are lower than the outer ones, and how high they stand. */
  tilt: number;
  height: number;
  smile: number;
  /** How far the lids are down. */
  lids: number;
}
export const moods: Record<Mood, Brows> = {
  calm: { tilt: 0, height: 0.06, smile: 0.2, lids: 0 },
  happy: { tilt: -0.08, height: 0.13, smile: 0.9, lids: 0 },
  angry: { tilt: 0.42, height: -0.02, smile: -0.4, lids: 0.2 },
  scared: { tilt: -0.35, height: 0.22, smile: -0.5, lids: 0 },
  cool: { tilt: 0.15, height: 0.04, smile: 0.45, lids: 0.4 },
  sad: { tilt: -0.35, height: 0.1, smile: -0.7, lids: 0.25 },
};

export function buildBrows(b: Builder, colour: Colour, d: Size, mood: Mood): void {
  const r = d.headR;
  const { tilt, height } = moods[mood];
  for (const side of [-1, 1]) {
    b.push(M4.translate(0.41 * r * side, (0.44 + height) * r, 0.93 * r), M4.rotY(0.3 * side), M4.rotZ(tilt * side));
    b.box(0.46 * r, 0.085 * r, 0.1 * r, colour);
    b.pop();
  }
}

/** Steps between which mouths do not differ: so few that all can be kept. */
export const mouthSteps = { open: 6, wide: 2 };

/** A mouth of a shape: lips, and behind them the dark, teeth and a tongue. */
export function buildMouth(b: Builder, look: Look, d: Size, open: number, wide: number, smile: number): void {
  const r = d.headR;
  const half = r * (0.3 + 0.12 * wide + 0.06 * smile - 0.04 * open);
  const middle = -0.5 * r;
  const gap = open * r * 0.36;
  const lip = readColour(look.lips ?? shade(look.skin, 0.68));
  const columns = 10;
  const curve = (x: number) => smile * r * 0.16 * (x * x - 0.35);
  const bow = (x: number) => Math.sqrt(Math.max(0, 1 - x * x));
  const place = (x: number, y: number, lift: number) => {
    const point = onFace(r, x * half, middle + y);
    const normal = V3.norm([point[0], point[1] * 0.6, point[2]]);
    return V3.add(point, V3.mul(normal, lift));
  };
  const strip = (low: (x: number) => number, high: (x: number) => number, tone: readonly number[], lift: number) => {
    b.grid(columns, 1, (u, v) => {
      const x = u * 2 - 1;
      return b.vertex(place(x, curve(x) + (v ? high(x) : low(x)), lift), [0, 0.1, 1], tone, u, v);
    });
  };
  const upper = (x: number) => gap * 0.3 * bow(x);
  const lower = (x: number) => -gap * 0.7 * bow(x);
  const thick = r * 0.045;
  if (open > 0) {
    strip(lower, upper, [0.22, 0.04, 0.06, 0.3], 0.0015);
    if (open > 0.3) {
      strip((x) => upper(x) - gap * 0.26 * bow(x), upper, [0.96, 0.94, 0.88, 0.25], 0.003);
      strip(lower, (x) => lower(x) + gap * 0.34 * bow(x), [0.78, 0.3, 0.32, 0.2], 0.003);
    }
  }
  strip(upper, (x) => upper(x) + thick * (0.35 + 0.65 * bow(x)), lip, 0.004);
  strip((x) => lower(x) - thick * (0.3 + 0.8 * bow(x)), lower, lip, 0.004);
}
