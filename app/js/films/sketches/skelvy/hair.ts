import { type HeadShape, headPt } from '#kits/films/head.ts';
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { clamp } from '#lib/numbers.ts';

export type HairStyle = 'shag' | 'curls' | 'short';

/** How much of the way from `from` to `to` is behind, 0 to 1. */
const part = (value: number, from: number, to: number) => clamp((value - from) / (to - from));

/** How far down the hair reaches at a yaw, as a pitch of the head. */
export function hairLower(style: HairStyle, yaw: number): number {
  const a = Math.abs(yaw);
  if (style === 'shag') {
    const jag = 0.06 * Math.sin(13 * yaw) + 0.03 * Math.sin(29 * yaw);
    if (a < 0.5) return 0.5 + 0.3 * jag;
    if (a < 1.25) return K.lerp(0.5, -0.3, part(a, 0.5, 1.25)) + jag;
    return K.lerp(-0.3, -0.7, part(a, 1.25, 2.45)) + jag;
  }
  if (style === 'curls') {
    if (a < 0.5) return 0.62;
    if (a < 1) return K.lerp(0.62, 0.2, part(a, 0.5, 1));
    if (a < 1.35) return K.lerp(0.2, -0.9, part(a, 1, 1.35));
    return K.lerp(-0.9, -2.05, part(a, 1.35, 1.75));
  }
  if (a < 0.5) return 0.66 + 0.03 * Math.sin(3 * yaw);
  if (a < 1.15) return K.lerp(0.64, 0.3, part(a, 0.5, 1.15));
  if (a < 1.6) return K.lerp(0.3, 0.12, part(a, 1.15, 1.6));
  return K.lerp(0.1, -0.45, part(a, 1.6, 2.8));
}

/** How far the hair stands off the head; `low` is its lower edge there. */
export function hairThick(style: HairStyle, yaw: number, pitch: number, low: number): number {
  const v = clamp((pitch - low) / Math.max(0.05, Math.PI / 2 - low));
  const edge = clamp(v / 0.12);
  const front = Math.max(0, Math.cos(yaw));
  const tuft = (reach: number) => 0.006 * front * Math.max(0, Math.sin(Math.PI * clamp(v / reach)));
  if (style === 'shag') return 0.008 + 0.012 * edge + tuft(0.5) + 0.006 * Math.max(0, -Math.cos(yaw));
  if (style === 'curls') {
    const bump = 0.012 * (0.5 * Math.sin(11 * yaw + 7 * pitch) + 0.5 * Math.sin(17 * yaw - 13 * pitch));
    const grow = clamp((Math.abs(yaw) - 0.95) / 0.9);
    const low = clamp((-pitch - 0.2) / 1.4);
    const top = clamp(pitch - 0.3);
    return 0.008 + 0.01 * edge + (0.07 + 0.05 * low) * grow * edge + 0.022 * top + bump * (0.3 + grow);
  }
  return 0.004 + 0.012 * edge + tuft(0.6);
}

/** Two hoops. */
export function buildEarrings(b: Builder, h: HeadShape, colour: number): void {
  const gold = [((colour >> 16) & 255) / 255, ((colour >> 8) & 255) / 255, (colour & 255) / 255, 0.3];
  const radius = 0.032;
  for (const side of [-1, 1]) {
    const [x, y, z] = headPt(h, 1.57 * side, -0.2);
    const points = Array.from({ length: 19 }, (_, at) => {
      const angle = (2 * Math.PI * at) / 18;
      return [
        x + side * (0.016 + Math.sin(angle) * radius * Math.sin(0.9)),
        y - 0.026 - radius + Math.cos(angle) * radius,
        z + 0.004 + Math.sin(angle) * radius * Math.cos(0.9),
      ];
    });
    K.tube(
      b,
      points,
      points.map(() => 0.0048),
      6,
      gold,
    );
  }
}
