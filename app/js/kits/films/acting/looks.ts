import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { Solved } from '../rig.ts';

type Point = readonly number[];

/** How a head turns to a place of the world. It leaves a part of the way up and down to the eyes. */
export function lookAngles(m: Pick<Solved, 'neck' | 'chest'>, target: Point): [pitch: number, yaw: number] {
  const way = V3.norm(V3.sub(target, M4.point(m.neck, [0, 0.12, 0.04])));
  const along = (column: number) => V3.dot(way, [m.chest[column]!, m.chest[column + 1]!, m.chest[column + 2]!]);
  const [x, y, z] = [along(0), along(4), along(8)];
  const pitch = -Math.atan2(y, Math.hypot(x, z));
  return [clamp(0.6 * pitch, -0.32, 0.6), clamp(Math.atan2(x, z), -1.25, 1.25)];
}

/** Where head and eyes are while somebody's interest goes from one thing to another. */
export interface Look {
  pitch: number;
  yaw: number;
  /** Of the eyes, to the figure's left and up, −1 to 1. */
  gaze: V;
  /** A turn of the chest that helps. */
  twist: number;
  /** People blink while they turn. */
  blink: number;
}

const late = [0.06, 0.13, 0.2, 0.27, 0.34];

/** The eyes are there first, the head follows, the chest comes last. `targetAt` tells what interests him at a time. */
export function lookTo(m: Solved, t: number, targetAt: (t: number) => Point | undefined): Look {
  const anglesAt = (time: number): readonly [number, number] => {
    const target = targetAt(time);
    return target ? lookAngles(m, target) : [0.04, 0];
  };
  const now = anglesAt(t - 0.02);
  let [pitch, yaw] = [0, 0];
  for (const back of late) {
    const [p, y] = anglesAt(t - back);
    pitch += p / late.length;
    yaw += y / late.length;
  }
  const [dy, dp] = [now[1] - yaw, now[0] - pitch];
  const goes = Math.abs(dy) + Math.abs(dp);
  return {
    // A head dips while it turns.
    pitch: pitch + Math.min(0.1, Math.abs(dy) * 0.12),
    // Eyes do the last part of a wide turn: that leaves a face to the camera.
    yaw: yaw * 0.74,
    gaze: [clamp(dy * 1.2 + yaw * 0.42, -0.85, 0.85), clamp(-dp * 1.1 - pitch * 0.4, -0.5, 0.45), 0],
    twist: yaw * 0.16,
    blink: clamp((goes - 0.45) * 2.2),
  };
}
