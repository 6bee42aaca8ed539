import { lerp } from '#kits/films/frame.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { Ferrask } from './arm.ts';
import { Cast } from './cast.ts';
import type { CastActor, CastPose } from './types.ts';

type Side = 'L' | 'R';

/** An arm on a place seen from the chest, solved once. */
export function hand(pose: CastPose, form: string, side: Side, name: string, place: readonly number[]): void {
  Ferrask.setArm(pose, side, Ferrask.arm(form, side, name, place));
}

/** Leads an arm from hanging to a place of the world; everybody who does so stands still. */
export function handTo(one: CastActor, side: Side, name: string, place: readonly number[], k: number): void {
  const { pose, form } = one;
  const torso = Cast.solve(form, { ...pose, neck: [0, 0, 0] }).torso;
  const angles = Ferrask.arm(form, side, name, M4.point(Ferrask.invRigid(torso), place), [1.1, 0, 0.1, 0.7]);
  Ferrask.setArm(
    pose,
    side,
    angles.map((angle, at) => lerp([0.1, 0, 0.1, 0.25][at]!, angle, k)),
  );
}
