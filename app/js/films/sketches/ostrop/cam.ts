import { ease, lerp, within } from '#kits/films/frame.ts';
import { curve, hash, ring } from '#kits/films/tracks.ts';
import { axesOf, type Camera } from '#lib/gpu/camera.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { moments } from './script.ts';
import { type Shot, shots } from './track.ts';
import { windAt } from './wind.ts';

/** Eyes of the player. */
export type View = Camera & { eye: V; at: V; fov: number /** In degrees. */; yaw: number };

const high = 1.64;
const stride = 0.78;
/** Arms and world have the same lens, so that a hand can lie on a gate. */
const lens = 58;
/** Whoever listens sees less around; and who looks for a fence narrows his eyes. */
const zooms: readonly (readonly [from: number, to: number, fov: number])[] = [
  [16.5, 23.6, 41],
  [35.5, 37.9, 45],
  [61.5, 67.9, 47],
  [80.7, 82.9, 13],
  [88.9, 93.2, 41],
  [125, 127.2, 31],
  [127.7, 130, 38],
];
const fovAt = (t: number): number =>
  zooms.reduce((fov, [from, to, near]) => lerp(fov, near, within(t, from, to + 0.35, 0.35)), lens);

interface Walked {
  shot: Shot;
  way: (t: number) => number[];
  /** Metres gone, thirty times a second. */
  gone: readonly number[];
}
const rate = 30;
const walks: readonly Walked[] = shots.map((shot) => {
  const way = curve(
    shot.keys.map((key) => (key.length === 6 ? [...key, high] : key)),
    0.6,
  );
  const gone = [0];
  for (let at = 1; at <= (shot.end - shot.start) * rate + 1; at++) {
    const [a, b] = [way(shot.start + (at - 1) / rate), way(shot.start + at / rate)];
    gone.push(gone.at(-1)! + (b[5]! > high + 0.2 ? 0 : Math.hypot(b[0]! - a[0]!, b[1]! - a[1]!)));
  }
  return { shot, way, gone };
});

const walkAt = (t: number): Walked => walks.findLast(({ shot }) => shot.start <= t) ?? walks[0]!;
export const shotOf = (t: number): Shot => walkAt(t).shot;

/** Steps made, and metres a second. */
function stepsAt({ shot, gone }: Walked, t: number): { steps: number; speed: number } {
  const at = clamp((t - shot.start) * rate, 0, gone.length - 2);
  const [a, b] = [gone[Math.floor(at)]!, gone[Math.floor(at) + 1]!];
  return { steps: (a + (b - a) * (at % 1)) / stride, speed: (b - a) * rate };
}

/** When a foot comes down. */
export const footfalls: readonly number[] = walks.flatMap(({ shot, gone }) =>
  gone.flatMap((far, at) =>
    at > 0 && Math.floor(far / stride) > Math.floor(gone[at - 1]! / stride) ? [shot.start + at / rate] : [],
  ),
);

/** What shakes the ground, and how much. */
const blows: readonly (readonly [at: number, strength: number])[] = [
  [moments.opened, 0.05],
  [moments.burns, 0.12],
  [moments.tinLands - 2, 0.05],
  [moments.tinLands - 1, 0.08],
  [moments.tinLands, 0.12],
  [moments.drop + 0.45, 0.07],
  [moments.drop + 0.8, 0.05],
];

export function camera(t: number): View {
  const walked = walkAt(t);
  const [x, z, lookX, lookY, lookZ, y] = walked.way(t) as [number, number, number, number, number, number];
  const { steps, speed } = stepsAt(walked, t);
  const walks = clamp(speed / 1.4) * (y > high + 0.2 ? 0 : 1);
  const step = steps * Math.PI;
  const eye: V = [x, y + 0.032 * Math.abs(Math.sin(step)) * walks - 0.016 * walks, z];
  // Wind pushes him, and he leans into it; in the air it does what it likes.
  const wind = windAt(t);
  const flies = ease((t - moments.lift - 0.8) / 3);
  const push = 0.012 * wind + 0.1 * flies;
  eye[0] += push * (Math.sin(2.3 * t) + 0.6 * Math.sin(5.1 * t + 1)) + 0.02 * walks * Math.sin(step);
  eye[1] += push * 0.7 * Math.sin(3.1 * t + 2) + 0.006 * Math.sin(1.3 * t);
  for (const [at, strength] of blows) if (t >= at && t < at + 1) eye[1] += ring(t, at, 7, 6) * strength;
  const at: V = [lookX + 0.02 * Math.sin(0.9 * t), lookY, lookZ];
  const { forward } = axesOf({ eye, at });
  const roll =
    0.006 * walks * Math.sin(step) + 0.012 * wind * Math.sin(1.9 * t) + 0.3 * flies * Math.sin(0.8 * t + 1.1);
  return { eye, at, fov: fovAt(t), roll, yaw: (Math.atan2(forward[0], -forward[2]) * 180) / Math.PI };
}

/** Trembles when somebody shoots: seed and strength. */
export const tremble = (t: number, strength: number): V =>
  V3.mul([hash(Math.floor(t * 30), 1) - 0.5, hash(Math.floor(t * 30), 2) - 0.5, 0], strength);
