import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { K } from './kit.ts';

/** One finger, hanging from its base; it bends to the side `inward` (±1). */
export function finger(
  b: Builder,
  base: readonly number[],
  inward: number,
  curl: number,
  length: number,
  radius: number,
  skin: Colour,
): void {
  let way: V = [0, -1, 0];
  let at = base as V;
  const points: V[] = [at];
  [0.45, 0.33, 0.22].forEach((share, joint) => {
    const angle = curl * (joint === 0 ? 0.55 : 0.75);
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    way = V3.norm([way[0] * c + inward * s * Math.abs(way[1]), way[1] * c, way[2]]);
    at = V3.add(at, V3.mul(way, length * share));
    points.push(at);
  });
  K.tube(b, points, [radius, radius * 0.96, radius * 0.9, radius * 0.8], 5, skin);
  b.at(at[0], at[1], at[2], () => b.ellipsoid(radius * 0.8, radius * 0.8, radius * 0.8, 5, 3, skin));
}

/** A finger that closes into the palm, as `finger` with its small bends cannot. */
function folded(b: Builder, inward: number, curl: number, length: number, radius: number, skin: Colour): void {
  let angle = 0;
  let at: V = [0, 0, 0];
  const points = [at];
  [0.46, 0.32, 0.22].forEach((share, joint) => {
    angle += curl * [0.72, 0.8, 0.5][joint]!;
    at = V3.add(at, V3.mul([inward * Math.sin(angle), -Math.cos(angle), 0], length * share));
    points.push(at);
  });
  K.tube(b, points, [radius, radius, radius * 0.95, radius * 0.85], 6, skin);
  for (const point of points.slice(1)) b.at(...point, () => b.ellipsoid(radius, radius, radius, 6, 4, skin));
}

/** How far index, middle, ring and little finger are bent, then the thumb. */
const grips = {
  relax: [0.45, 0.55, 0.6, 0.65, 0.35],
  open: [0.08, 0.05, 0.05, 0.1, 0],
  spread: [0, 0, 0, 0, -0.2],
  point: [0.05, 1.9, 2, 2, 0.9],
  pinch: [1.15, 1.3, 1.2, 1, 0.75],
  fist: [2, 2, 2, 2, 1.1],
  hold: [1.3, 1.35, 1.4, 1.4, 0.8],
  thumb: [2, 2, 2, 2, -0.5],
  /** Ready to scratch; stiff as a board; two fingers up; horns. */
  claw: [0.95, 0.95, 0.95, 0.95, 0.5],
  flat: [0, 0, 0, 0, 0.1],
  victory: [0, 0, 2, 2, 1.1],
  horns: [0, 2, 2, 0, 1],
} as const;
export type Grip = keyof typeof grips;
export const gripNames = Object.keys(grips) as Grip[];

/** A hand that hangs from its wrist, thumb to the front; `inward` is the side of its palm: −1 for a left hand. */
export function buildHand(b: Builder, inward: 1 | -1, grip: Grip, skin: Colour, size = 1): void {
  const bends = grips[grip];
  b.push(M4.scale(size));
  b.at(0, -0.045, 0, () => b.ellipsoid(0.017, 0.052, 0.042, 8, 6, skin));
  const apart = { spread: 0.16, claw: 0.13, victory: 0.16, flat: 0 }[grip as 'flat'] ?? 0.03;
  [0.03, 0.01, -0.01, -0.029].forEach((z, at) => {
    b.push(M4.translate(0, -0.084 + Math.abs(at - 1) * 0.004, z), M4.rotX(-(1.3 - at) * apart));
    const length = [0.076, 0.084, 0.078, 0.062][at]!;
    const bend = bends[at]!;
    if (bend > 1) folded(b, inward, bend, length, 0.0105, skin);
    else finger(b, [0, 0, 0], inward, bend, length, 0.0098, skin);
    b.pop();
  });
  const thumb = bends[4];
  b.push(M4.translate(inward * 0.006, -0.022, 0.03), M4.rotX(-0.75 + thumb * 0.3), M4.rotZ(inward * 0.25));
  finger(b, [0, 0, 0], inward, Math.max(0, thumb), 0.078, 0.0115, skin);
  b.pop().pop();
}
