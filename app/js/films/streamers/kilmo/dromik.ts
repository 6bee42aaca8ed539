// The maker of all this, in his own room, in the clothes of the season.
import { hold } from '#kits/films/cameras.ts';
import { ease, lerp } from '#kits/films/frame.ts';
import { ik, type Pose } from '#kits/films/rig.ts';
import { span } from '#kits/films/tracks.ts';
import { ray } from '#lib/gpu/camera.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { type Body, type BodyKeys, body } from '../kit/blogger/pose.ts';
import { FIGURES, ZentikCast } from '../kit/blogger/zentik.ts';
import { type HandGrip, type HandRig, Hands, type Side } from './hands.ts';
import { ENVS, type Shot, shake } from './script.ts';
import type { CastEntry, Stage } from './stage.ts';
import { Track } from './track.ts';

type Point = readonly number[];

const { skin, D: size } = FIGURES.dromik;

interface Says extends BodyKeys {
  /** Spans in which he talks without being heard. */
  talk?: readonly (readonly [number, number])[];
}

/** Whoever talks without a sound opens his mouth so often a second. */
export const talking = (t: number, spans: Says['talk'] = [], rate = 5.2): number =>
  spans.some(([from, to]) => t >= from && t < to) ? 0.25 + 0.35 * Math.abs(Math.sin(t * rate * Math.PI)) : 0;
export const blink = (t: number, period: number): boolean => t % period < 0.13;
/** What is heard decides; only when hardly anything is, the spans do. */
export const mouthAt = (level: number, t: number, talk: Says['talk']): number =>
  level > 0.12 ? clamp(0.15 + level) : talking(t, talk);

/** He is taller than his chair; it has given way to him. */
const sunk: V = [0, -0.2, -0.34];
const chairM = M4.translate(0.1 + sunk[0], sunk[1], 1.75 + sunk[2]);
export function dromikPose(t: number, { talk, ...k }: Says): Body {
  return body({
    p: V3.add([0.1, 0.66, 1.78], sunk),
    sit: true,
    eyes: blink(t, 3) ? 'shut' : 'open',
    ...k,
    mouth: k.mouth ?? mouthAt(Track.dromik(t), t, talk),
    outfit: 'santa',
    gL: 'hold',
    gR: 'hold',
    // His arms are drawn with the hands of this film, ink and all.
    hideL: true,
    hideR: true,
  });
}

/** His arm, with its hand, reaching for a place. */
export function dromikArm(
  pose: Pose,
  side: Side,
  wrist: Point,
  dir: Point,
  grip: HandGrip,
  {
    pole = [side === 'L' ? 0.5 : -0.5, -0.6, -0.3],
    roll = 0,
    palm,
  }: { pole?: Point; roll?: number; palm?: Point } = {},
): HandRig {
  const shoulder = ZentikCast.solve('dromik', pose).pts[`shoulder${side}`];
  const { mid, end } = ik(shoulder, wrist, size.upper * 1.05, size.fore * 1.08, pole);
  const way = V3.norm(dir);
  const rig = Hands.solve({
    side,
    wrist: end,
    tip: V3.add(end, V3.mul(way, 0.12)),
    dir: way,
    grip,
    roll,
    arm: V3.norm(V3.sub(mid, end)),
    sleeve: 'none',
    tint: skin,
    tattoo: true,
    big: true,
    ...(palm && { palm }),
  });
  return { ...rig, elbow: mid, shoulder, upper: true };
}

const entry = (pose: Body, ...hands: readonly HandRig[]): CastEntry => ({ who: 'dromik', pose, hands });

/** He has cooked it once himself. One may look at the bed, but not ask. */
const onBed = (x: number, y: number, z: number) => M4.translate(x, y, z);
const supper: Pick<Stage, 'potOnBed' | 'things'> = {
  potOnBed: M4.chain(onBed(1.0, 0.47, -0.78), M4.rotY(2.4), M4.rotZ(0.1)),
  things: [
    { mesh: 'stain', M: onBed(1.08, 0.493, -0.86), tex: 'spill', blend: true },
    { mesh: 'headset', M: M4.chain(onBed(0.68, 0.5, -0.62), M4.rotX(-1.2), M4.rotZ(0.5)) },
  ],
};

export const roomBase = (t: number, extra: Partial<Stage>): Stage => ({
  t,
  set: 'room',
  env: ENVS.room,
  camera: hold([0, 1.2, 2.6], [0, 1, 0], 45),
  hands: [],
  overlay: 'stream',
  chairM,
  grain: 0.04,
  gain: [1, 1, 1.05],
  ...supper,
  ...extra,
});

/** Before the thing that he is asked about: he says hello, with both hands. */
export const shotDromikHello: Shot = (t) => {
  const waves = ease((t - 283.3) / 0.4) * (1 - ease((t - 286.6) / 0.5));
  const pose = dromikPose(t, { nk: [0.02, 0.1 * Math.sin(t * 1.9), 0.06 * Math.sin(t * 2.3)], brows: 'flat' });
  const wave = 0.09 * Math.sin(t * 11) * waves;
  return roomBase(t, {
    camera: shake(hold([0.0, 1.3, 2.62], [0.07, 1.18, 1.72], 46), t, 0.003, 13),
    cast: [
      entry(
        pose,
        dromikArm(pose, 'L', [0.44, 0.8, 1.72], [-0.5, 0.2, 0.8], 'open', { roll: 0.6 }),
        dromikArm(
          pose,
          'R',
          [lerp(-0.16, -0.3 + wave, waves), lerp(0.8, 1.16, waves), 1.74],
          [wave * 2, 1, 0.1],
          'open',
          {
            palm: [0, 0, 1],
          },
        ),
      ),
    ],
  });
};

/** He holds half a tomato before the lens, until that is enough. */
export const shotDromik3: Shot = (t) => {
  const base = roomBase(t, {
    camera: shake(hold([0.25, 1.05, 2.4], [0.0, 0.98, 1.6], 44), t, 0.003, 13),
    chairM: M4.translate(-0.55, 0, 1.3),
  });
  const { camera } = base;
  const pose = dromikPose(t, {
    p: [0.16, 0.3, 1.36],
    yaw: 0.2,
    sp: [0.12, 0, 0],
    nk: [0.06, -0.1, 0.05 * Math.sin(t * 2)],
    sit: false,
  });
  const away = clamp((t - 292.2) / 0.7);
  const before = V3.add(camera.eye, V3.mul(ray(camera, 0.3, 0.5), 0.42));
  const tip = V3.lerp(before, [-0.3, 0.7, 1.9], ease(away));
  const dir = V3.norm([0.25, 0.95, -0.1]);
  const right = dromikArm(pose, 'R', V3.sub(tip, V3.mul(dir, 0.12)), dir, 'cup', { palm: V3.sub(camera.eye, tip) });
  right.front = V3.sub(camera.eye, tip);
  const left = dromikArm(pose, 'L', [0.5, 0.7, 1.75], [-0.2, -0.6, 0.6], 'open');
  return {
    ...base,
    cast: [entry(pose, left, right)],
    handProps: away < 0.6 ? [{ kind: 'half', rig: right }] : [],
  };
};

/** He is asked whether he has eaten it himself. One can hear him think; then something knocks at his wall. */
export const shotDromik4: Shot = (t) => {
  const up = ease((t - 430.6) / 0.9);
  const aside = ease((t - 431.7) / 0.5) * (1 - ease((t - 440.1) / 0.5));
  const pose = dromikPose(t, {
    nk: [lerp(0.7, 0.05, up), -0.8 * aside, 0.06 * aside],
    eyes: aside > 0.5 ? 'open' : blink(t, 3) ? 'shut' : 'half',
    brows: aside > 0.5 ? 'furrow' : 'flat',
    // Is the camera still on?
    gaze: (t > 435.7 && t < 436.9) || (t > 438.6 && t < 439.3) ? 'l' : 'c',
  });
  return roomBase(t, {
    camera: shake(hold([-0.02, 1.2, 2.32], [0.06, 1.24, 1.72], 42), t, 0.002, 15),
    cast: [
      entry(
        pose,
        dromikArm(pose, 'L', V3.add([0.3, 0.84, 2.02], sunk), [-0.3, -0.2, 0.9], 'open'),
        dromikArm(pose, 'R', V3.add([-0.1, 0.84, 2.02], sunk), [0.3, -0.2, 0.9], 'open'),
      ),
    ],
    lights: 1 - 0.5 * span(t, 441.5, 442),
  });
};
