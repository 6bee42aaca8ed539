// Small things that several shots of the montage do.

import { project } from '#lib/gpu/camera.ts';
import type { Matrix } from '#lib/gpu/matrices.ts';
import { GlimmetCast } from '../kit/cast.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { beamM, sitOnCrate } from './lessons.ts';
import { VC } from './places.ts';
import {
  type Actor,
  clamp,
  ease,
  M4,
  type Point,
  type PoseRecord,
  type SceneProp,
  type SceneThing,
  type ShotCamera,
  says,
  V3,
} from './scene.ts';
import type { ThingKey } from './things.ts';

export const { stand, sitFloor, prone, supine, airborne, run, crouch, blend, seq } = GlimmetPose;

/** Lays things over somebody's record; faces are joined, poses too. */
export const also = (actor: Actor, more: Partial<Actor>): Actor => ({
  ...actor,
  ...more,
  ...(more.face && { face: { ...actor.face, ...more.face } }),
  ...(more.pose && { pose: { ...actor.pose, ...more.pose } }),
});
export const posed = (actor: Actor, pose: PoseRecord): Actor => ({ ...actor, pose: { ...actor.pose, ...pose } });
export const moved = (actor: Actor, by: Point): Actor => {
  const pose: PoseRecord = { ...actor.pose };
  for (const key of ['p', 'fLw', 'fRw', 'hLw', 'hRw'] as const) {
    const place = pose[key];
    if (place) pose[key] = V3.add(place, by);
  }
  return { ...actor, pose };
};

export const headOf = (actor: Actor): Point => GlimmetCast.solve(actor.cls, actor.pose!).pts.head;
/** Where somebody's two-handed thing is in the world. */
export const gunPlace = ({ cls, pose, gun, gunM, gunOpts }: Actor): Matrix =>
  M4.mul(GlimmetCast.solve(cls, pose!).chest, (gunM as Matrix | undefined) ?? GlimmetCast.twoHanded(gun!, gunOpts).M);
/** The middle of somebody's palm. */
export const palmOf = ({ cls, pose }: Actor, side: 'L' | 'R'): Point =>
  M4.point(GlimmetCast.solve(cls, pose!)[`hand${side}`], [0, -0.09, 0.025]);
/** Something of the montage's own that somebody's hand holds. */
export const inHand = (
  { cls, pose }: Actor,
  side: 'L' | 'R',
  thing: ThingKey,
  shift: Point = [0, -0.09, 0.03],
  turn: Matrix = M4.ident(),
): SceneThing => ({
  thing,
  M: M4.chain(GlimmetCast.solve(cls, pose!)[`hand${side}`], M4.translate(shift[0]!, shift[1]!, shift[2]!), turn),
});

/** From 0 to 1 between two times. */
export const between = (t: number, from: number, to: number): number => ease(clamp((t - from) / (to - from)));
/** The eyes of a hearer whom nobody has asked. */
export const nod = (t: number, seed = 0): number => 0.05 * Math.sin(1.7 * t + seed * 2.1);

/** Light from one place to another. */
export const ray = (from: Point, to: Point, width: number, tint: Point): SceneThing => {
  const way = V3.sub(to, from);
  return {
    thing: 'beam',
    M: beamM(from, way, V3.len(way), width),
    opts: { additive: true, glows: true, noFog: true, tint, alpha: 0.8 },
  };
};

/** Whose thing is drawn apart from him. */
export const withoutGun = ({ gun: _, gunM: _m, gunOpts: _o, ...actor }: Actor): Actor => actor;
/** Half a guitar, held as if the rest were there. */
export const half = (actor: Actor, kind = 'guitarHalfA'): SceneProp => ({ kind, M: gunPlace(actor) });
/** Where an iris closes, in the frame of cards. */
export const irisAt = (camera: ShotCamera, at: Point): [number, number] => {
  const [x, y] = project(camera, at);
  return [x * 960, y * 540];
};
/** Both hands on a gun. */
export const hands = (gun: string) => {
  const { hR, hL } = GlimmetCast.twoHanded(gun);
  return { hR, hL };
};
/** His own crate is a low one. */
export const flatCrate = (props: SceneProp[]): SceneProp[] =>
  props.map((prop, at) => (at === 1 ? { ...prop, sc: [1, 0.58, 1] } : prop));
/** The mechanic on his crate. */
export const teacher = (t: number, face: Actor['face'] = {}, isPlaying = true): Actor =>
  sitOnCrate('tinkrel', VC[0], VC[1], -0.35, isPlaying ? t : 0, 'guitar', says('tinkrel', t, face), {
    eyewear: 'none',
  });
