// Before the cards at the end he gets his breath back, and somebody finishes the sentence of the beginning.
import { GlimmetPose } from '../kit/cast-pose.ts';
import { VossikZippet, zippetHeight } from '../kit/heroes/zippet.ts';
import { body, cam, ease, freeHand, type Hands, mixHands, seg } from '../kit/stage.ts';
import type { HeroState, PoseRecord } from '../kit/types.ts';
import {
  brute,
  gestureAt,
  hulmarFace,
  hulmarRuns,
  presets,
  type Runner,
  runPose,
  unarmed,
  zippetFace,
} from './acting.ts';
import type { Shot3d } from './shot.ts';

/** Right of what is written on the cards. */
const SPOT = 1.8;
const LEFT = -Math.PI / 2;

/** Hands on his knees, until he has understood half of it. */
function breathless(t: number): Runner {
  const up = ease(seg(t, 87.12, 87.35));
  const pant = 0.05 * Math.sin((t - 83) * 6.6) * (1 - up);
  const height = zippetHeight - 0.03 - 0.1 * (1 - up);
  const yaw = -0.5;
  const foot = (k: number) =>
    [SPOT + k * 0.17 * Math.cos(yaw), 0.075, -k * 0.17 * Math.sin(yaw)] as [number, number, number];
  const listens = ease(seg(t, 83.3, 83.6));
  const pose: PoseRecord = {
    ...body({
      p: [SPOT, height, 0],
      yaw,
      height,
      sp: [0.06 + (0.85 + pant) * (1 - up), 0, 0],
      nk: [-(0.35 + 0.3 * listens) * (1 - up), -0.45 * listens, 0],
    }),
    fLw: foot(1),
    fRw: foot(-1),
  };
  const { chest, pts } = VossikZippet.solve({ ...pose });
  const onKnee = (side: 'L' | 'R') => {
    const [x, y, z] = pts[`knee${side}`];
    return freeHand([x + 0.07 * Math.sin(yaw), y + 0.12, z + 0.1]);
  };
  const knees: Hands = { L: onKnee('L'), R: onKnee('R') };
  const { hands, elbows } = gestureAt(chest, [[60, 'thumbs']], t);
  return unarmed({ ...pose, ...(up > 0.5 && elbows) }, mixHands(knees, hands, up), false);
}

/** He runs off without the parcel, and comes back with somebody else's. */
function runner(t: number): Runner | null {
  if (t < 87.6) return breathless(t);
  const [from, to] = t < 89 ? [SPOT, -3.6] : [-3.6, 4];
  const k = t < 89 ? seg(t, 87.6, 88.45) : seg(t, 90.2, 91.35);
  if (k <= 0 || k >= 1) return null;
  const yaw = t < 89 ? LEFT : -LEFT;
  return unarmed(runPose([from + (to - from) * k, 0, 0.7], yaw, 1.9 * t, 0.4), {}, t > 89);
}

/** Knees he has two of, and now they are safe. */
function owner(t: number): HeroState | null {
  if (t < 88.1) return null;
  const x = 4 + (SPOT + 0.1 - 4) * seg(t, 88.1, 88.75);
  const running = hulmarRuns([x, 0, -0.2], LEFT, 1.7 * Math.min(t, 88.75));
  const follows = ease(seg(t, 90.6, 91));
  const sinks = ease(seg(t, 89.7, 90.1));
  const standing = body({
    p: [x, 1.02, -0.2],
    yaw: -0.45,
    sp: [0.06 + 0.08 * sinks, 0, 0],
    nk: [0.12 * sinks, -0.45 + 1.1 * follows, 0.06],
    spread: 0.06,
  });
  const k = ease(seg(t, 88.7, 88.95));
  // Both elbows to whom it may concern.
  const shows = { hL: [0.27, 0.42, 0.34], hR: [-0.27, 0.42, 0.34], eL: [1, 0.25, 0.4], eR: [-1, 0.25, 0.4] } as const;
  return brute(k < 1 ? GlimmetPose.blend(running, { ...standing, ...shows }, k) : { ...standing, ...shows });
}

export function encore(t: number): Shot3d | null {
  if (t > 91.46) return null;
  const grin = t > 87.12 && t < 89;
  return {
    set: 'locker',
    env: 'locker',
    camera: cam([0, 0.84, 6], [0, 0.84, 0], 30),
    zippet: runner(t),
    face: zippetFace(t, grin ? presets.bigGrin : t > 89 ? presets.grit : { browInUp: 0.6, jaw: 0.35, lidU: 0.45 }),
    hulmar: owner(t),
    hulmarFace: hulmarFace(t, { browInUp: 0.9, frown: t > 89.8 ? 0.6 : 0, look: [t > 90.6 ? 0.6 : -0.5, 0] }),
    plasters: 7,
    pads: true,
  };
}
