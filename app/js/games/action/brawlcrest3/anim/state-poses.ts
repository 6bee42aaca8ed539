/*
 * Gives the pose for each state that is not a move, from the fighter's timers and the animator's
 * stock poses. Most of the functions work out how far the state has come and blend between two or
 * three key poses accordingly. `moving` also writes `stride` and `hasStepped` back to the
 * animator, so how often it is called matters.
 */
import { clamp } from '#lib/numbers.ts';
import type { Animator } from './animator.ts';
import { easeBoth, easeIn, lying, mix, mod, type Pose } from './pose.ts';
import { victimPose } from './throw-poses.ts';

function moving(an: Animator): Pose {
  const { f, S } = an;
  const { state, t } = f;
  let pose = an.breathe(S);
  if (f.bt) pose = mod(pose, { hy: 2.2, '+cy': 0.3 });
  if (state === 'dash') return mod(pose, { '+p': [0.08, -0.08, 0], '+cp': 0.25 });
  if (state === 'bdash') return mod(pose, { '+p': [-0.08, -0.07, 0], '+cp': -0.14 });
  // Leans out and back within 24 frames: 0.12 at frame 12, 0 again at 24.
  if (state === 'ss') return mod(pose, { '+p': [0, -0.07, 0], '+cr': 0.12 * Math.sin((t / 24) * Math.PI) });
  if (state !== 'run') return pose;
  const last = an.stride;
  // Each call is one frame of running. A step falls wherever the stride passes a multiple of π,
  // about every tenth call, so a second call in a frame would quicken the legs and the steps.
  an.stride += 0.32;
  an.hasStepped = Math.floor(last / Math.PI) !== Math.floor(an.stride / Math.PI);
  // A foot is lifted while it travels forward and stays on the floor while it goes back. Each hand
  // swings against the foot of its side.
  const swing = Math.sin(an.stride);
  return mod(pose, {
    p: [0.06, 0.86 + 0.03 * Math.abs(swing), 0],
    cp: 0.34,
    cy: 0.25 * swing,
    py: -0.2 * swing,
    lh: [0.2 - 0.26 * swing, 0.2, -0.24],
    rh: [0.2 + 0.26 * swing, 0.2, 0.24],
    lf: [0.38 * swing, Math.max(0, 0.24 * Math.cos(an.stride)), -0.08],
    rf: [-0.38 * swing, Math.max(0, -0.24 * Math.cos(an.stride)), 0.08],
    lfy: 0,
    rfy: 0,
  });
}

function jump(an: Animator): Pose {
  const { f, S } = an;
  // 0.5 at the top of the jump, where the sine is 1 and the legs are fully tucked. At a speed of 3
  // up or down it is 0 and the legs are stretched.
  const up = clamp(0.5 + f.vy / 6);
  const tuck = mod(S, {
    p: [0, 0.9, 0],
    cp: 0.12,
    lf: [0.24, 0.34, -0.1],
    rf: [-0.06, 0.26, 0.12],
    lk: [1, 0.4, -0.2],
    rk: [1, 0.3, 0.3],
    '+lh': [0, 0.04, -0.08],
    '+rh': [0, 0.04, 0.08],
  });
  const reach = mod(tuck, { lf: [0.12, 0.06, -0.12], rf: [-0.12, 0.04, 0.14], cp: 0.05 });
  return mix(reach, tuck, Math.sin(up * Math.PI));
}

function crumple(an: Animator): Pose {
  const { f, S } = an;
  const kneeling = mod(S, {
    p: [0, 0.44, 0],
    cp: 0.7,
    hp: 0.4,
    cy: 0,
    py: 0,
    lf: [-0.36, 0.02, -0.14],
    rf: [-0.42, 0.02, 0.14],
    lk: [1, -0.8, -0.2],
    rk: [1, -0.8, 0.2],
    lh: [0.22, 0.12, -0.08],
    rh: [0.22, 0.08, 0.1],
  });
  const share = f.t / Math.max(1, f.dur);
  // He is on his knees at 55 percent of the time and falls on his face from 70 percent to the end.
  return share < 0.7
    ? mix(S, kneeling, easeIn(share / 0.55))
    : mix(kneeling, lying('down'), easeIn((share - 0.7) / 0.3));
}

function roll(an: Animator): Pose {
  const { f, S, C } = an;
  const share = clamp(f.t / Math.max(1, f.dur));
  const ball = mod(C, {
    p: [0, 0.34, 0],
    cp: 0.9,
    hp: 0.6,
    cy: 0,
    py: 0,
    lf: [0.26, 0.08, -0.1],
    rf: [0.26, 0.08, 0.1],
    lk: [1, 0.6, -0.2],
    rk: [1, 0.6, 0.2],
    lh: [0.3, 0.06, -0.16],
    rh: [0.3, 0.06, 0.16],
  });
  // Starts and ends lying; halfway he is 0.1 higher and the chest is tilted by a whole radian.
  if (f.rollKind === 'side')
    return mod(lying(f.face ?? 'up'), {
      br: 0,
      by: 0,
      '+p': [0, 0.1 * Math.sin(share * Math.PI), 0],
      '+cr': (f.rollDir ?? 1) * Math.sin(share * Math.PI),
    });
  const way = f.rollKind === 'back' ? -1 : 1;
  const from = f.face === 'down' ? Math.PI / 2 : -Math.PI / 2;
  // The end is a multiple of a full turn, so he comes out upright whichever way he goes. Forwards
  // from the back takes a quarter turn, to 0; forwards from the face takes three quarters, from
  // π/2 to 2π.
  const to = way > 0 ? (from < 0 ? 0 : Math.PI * 2) : from < 0 ? -Math.PI * 2 : 0;
  const turning = mod(ball, { bp: from + (to - from) * easeBoth(share) });
  // The last quarter blends into the standing pose. That keeps `bp` at `to`, or the blend would
  // unwind a full turn.
  return share > 0.75 && f.rollKind === 'tech' ? mix(turning, { ...S, bp: to }, (share - 0.75) * 4) : turning;
}

function getup(an: Animator): Pose {
  const { f, S, C } = an;
  const share = f.t / Math.max(1, f.dur);
  const sitting = mod(C, {
    p: [-0.1, 0.3, 0],
    cp: 0.2,
    lf: [0.3, 0, -0.14],
    rf: [0.1, 0, 0.16],
    rh: [-0.2, -0.22, 0.3],
    cy: 0,
    py: 0,
  });
  // Too short for sitting up in between. With 40 frames he sits at frame 16 and stands at 40.
  if (f.dur < 24) return mix(C, S, easeBoth(share));
  return share < 0.4
    ? mix(lying(f.face ?? 'up'), sitting, easeBoth(share / 0.4))
    : mix(sitting, S, easeBoth((share - 0.4) / 0.6));
}

/** Special stances share a few poses, told by what they are for. */
function stance(an: Animator): Pose {
  const { f, S, C } = an;
  // The first mark that fits decides, in the order low, `hp`, parry; a stance with none of them
  // gets the pose at the end.
  const special = f.sd.stances?.[f.stance];
  if (!special) return S;
  if (special.low)
    return an.breathe(mod(C, { '+p': [0, -0.06, 0], lh: [0.3, 0.1, -0.3], rh: [0.1, 0.14, 0.3], lo: 1, ro: 1 }));
  if (special.hp)
    return an.breathe(mod(S, { lh: [0.18, 0.1, -0.1], rh: [0.18, 0.06, 0.1], hp: 0.2, cp: 0.05, lo: 1, ro: 1 }));
  if (special.parry)
    return an.breathe(
      mod(S, { lh: [0.44, 0.44, -0.2], rh: [0.36, 0.24, 0.22], lo: 1, ro: 1, '+p': [-0.04, -0.05, 0] }),
    );
  return an.breathe(
    mod(S, { '+cy': 0.5, '+py': 0.4, lh: [0.2, 0.5, -0.2], rh: [-0.1, 0.2, 0.34], '+p': [0, -0.08, 0] }),
  );
}

function thrown(an: Animator): Pose {
  const { f, S } = an;
  const s = f.m.throwS;
  if (!s) return lying('up');
  const { v } = s.script;
  // Rows must be sorted by frame, and there must be at least one. Between rows at 10 and 20, time
  // 15 gives a share of 0.5. Before the first row or after the last, `from` and `to` are the same
  // row and its pose holds.
  const next = v.findIndex(([frame]) => frame >= s.t);
  const to = v[next < 0 ? v.length - 1 : next]!;
  const from = v[Math.max(0, (next < 0 ? v.length : next) - 1)]!;
  const share = to[0] > from[0] ? clamp((s.t - from[0]) / (to[0] - from[0])) : 1;
  const pose = mix(victimPose(S, from[6]), victimPose(S, to[6]), share);
  return mod(pose, { bp: from[4] + (to[4] - from[4]) * share, br: from[5] + (to[5] - from[5]) * share });
}

/** Poses of states that need no more than the animator knows. */
export const statePoses = { moving, jump, crumple, roll, getup, stance, thrown };
