import { V3 } from '#lib/gpu/matrices.ts';
import { camera } from './cam.ts';
import { RATE, SHOTS } from './script.ts';
import type { SetName } from './track.ts';

/** The outline of a washing machine, and in it, since there were bullets left, its door. */
const outline = [
  ...[0, 0.5, 1].map((k) => [-0.5 + k, 1] as const),
  ...[0.66, 0.33].map((k) => [0.5, k] as const),
  ...[0, 0.5, 1].map((k) => [0.5 - k, 0] as const),
  ...[0.33, 0.66].map((k) => [-0.5, k] as const),
];

/** Where bullets have gone: each from its time on. All of them miss, with great care. */
export const holes: readonly (readonly [at: number, place: readonly [number, number, number], set: SetName])[] =
  (() => {
    const [from] = SHOTS[0]!;
    const { eye } = camera(from + 0.7);
    return Array.from({ length: 16 }, (_, shot) => {
      const [x, y] = outline[shot % outline.length]!;
      const around = shot >= outline.length ? 0.5 : 1;
      // Just beside the machine, and on until the fence.
      const near = [-0.4 + x * 1.0 * around, 0.56 + (y - 0.5) * 1.34 * around + 0.22, -3.7];
      const way = V3.sub(near, eye);
      const hit = V3.add(eye, V3.mul(way, (-4.97 - eye[2]) / way[2]));
      return [from + shot / RATE, hit, 'yard'] as const;
    });
  })();
