/*
 * Works out, for a moment `t` and a view, everything a scene needs: who is in it and in which
 * pose, where the camera is, and the numbers its set draws by. WORLDS picks the builder by scene
 * name, and the builder picks the camera and pose by `cam`. A pose usually starts from `base`, is
 * changed in place by posture and face helpers, and is then wrapped by `girl`, so the later change
 * wins. The module keeps nothing between calls, so moments may be asked for in any order. Times
 * such as 187.6 or 147 are song seconds and must be moved by hand along with the shots.
 */
import { handHeld } from '#kits/films/cameras.ts';
import { ease, lerp, within } from '#kits/films/frame.ts';
import { armJoints } from '#kits/films/person/hold.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import type { Camera } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import {
  base,
  cheerPose,
  dj,
  eating,
  type Girl,
  girl,
  girlSize,
  idle,
  look,
  MIC,
  micPose,
  STICK_LIGHT,
  STICKS,
  seated,
  slumped,
  VSIGN,
  vsign,
} from './girl.ts';
import { beatAt, bowlsEaten, local, song, type View } from './shots.ts';

type Point = readonly number[];
const { cos, floor, sin } = Math;
/**
 * Also lies from 0 up to 1 for negative numbers: frac(-0.25) is 0.75.
 */
const frac = (x: number) => x - floor(x);

/** A camera in a hand that may also tilt it. */
export function cam(
  eye: Point,
  at: Point,
  fov: number,
  t: number,
  shake = 0,
  roll = 0,
): Camera & { eye: V; at: V; fov: number } {
  const held = handHeld(eye, at, fov, t, shake);
  const forward = V3.norm(V3.sub(held.at, held.eye));
  const across = V3.cross(forward, [0, 1, 0]);
  // Looking straight up or down, the view runs along the y axis and the cross product shrinks to
  // nothing, so normalising it would give no usable direction. The x axis stands in; straight
  // down, `up` then becomes [0, 0, -1].
  const right: V = V3.len(across) < 1e-4 ? [1, 0, 0] : V3.norm(across);
  // The first part is square to the line of sight, and `roll`, in radians, leans it towards
  // `right`. It uses the eye and target after the shake, so `up` fits the view that is really
  // returned.
  const up = V3.add(V3.mul(V3.cross(right, forward), cos(roll)), V3.mul(right, sin(roll)));
  return { eye: held.eye, at: held.at, fov, up };
}

/** What a set draws beside her. */
export interface Extras {
  beat?: number;
  split?: boolean;
  light?: number;
  open?: number;
  fly?: number;
  spin?: number;
  color?: number;
  gray?: boolean;
  bowls?: number;
  /** Empty bowls of the whole evening. */
  pile?: number;
  party?: boolean;
  wobble?: number;
  crack?: number;
  door?: boolean;
  rainbow?: boolean;
  red?: boolean;
  dome?: boolean;
  purple?: boolean;
  kind?: 'blue' | 'pink' | 'scribble';
  drone?: Point;
  droneScale?: number;
  /** How high the tower of bowls is, in metres, how far it leans, and how far it has come apart. */
  tower?: number;
  lean?: number;
  fall?: number;
  /** Since when bowls are flown to where they are needed. */
  convoy?: number;
}
export interface World {
  cast: Girl[];
  extras: Extras;
  camera: Camera & { eye: V; at: V; fov: number };
}
type Build = (t: number, v: View) => World;

/** Sight is long out of doors. */
const wide = <C extends Camera>(camera: C): C => Object.assign(camera, { far: 240 });

export const worldHud: Build = (t, v) => {
  const s = t - v.start;
  // The title brightens from 0.15 to 1 in about a second and a half. The split one is fully lit,
  // opens from 0.2 seconds on and flies off in its last 0.75: in a shot of four seconds from 3.25
  // to 3.85. Shots of a second or less do not fly, since there opening and leaving would run into
  // each other.
  const length = v.end - v.start;
  const split = v.cam === 'split';
  return {
    cast: [],
    camera: cam([0, 0, 6.2], [0, 0, 0], 38, t, 0.4, 0.03 * sin(0.7 * t)),
    extras: {
      split,
      light: split ? 1 : clamp(0.15 + s / 1.8, 0.15, 1),
      open: split ? clamp((s - 0.2) / 1.2) : 0,
      fly: split && length > 1 ? clamp((s - (length - 0.75)) / 0.6) : 0,
      spin: 0.55 * t,
    },
  };
};

/** Empty bowls of a shot: a further one every half second. */
export function bowlsOf({ start, end, gray }: View, t: number): number {
  // A grey view counts to its end instead of to `t`, so its number stands still. The grey shot of
  // eight seconds would reach 18 and is held at 7, while a shot from 9 shows 2 + floor(3.4) = 5 at
  // 10.7. The steps and the limit of six are repeated in bowlsEaten and must stay the same there.
  const until = gray ? end : t;
  return clamp(2 + floor((until - start) / 0.5), 2, gray ? 7 : 6);
}

export const worldEat: Build = (t, v) => {
  const p = base(0.02, -0.12, 0);
  const { gray = false, color, cam: name } = v;
  let camera = cam([0, 0.92, 3.7], [0, 0.9, -0.1], 14.5, t);
  let who = girl(gray ? slumped(p, t) : eating(seated(p), t), gray ? [] : [STICKS], { isSilent: !gray });
  if (gray) {
    // Whatever she has to say, she lifts her head for it, and then it is too heavy again.
    const says = Math.max(
      0,
      ...song.reader.lines.map(({ singer, at, end }) => (singer === 'tro' ? within(t, at - 0.3, end + 0.5, 0.4) : 0)),
    );
    // `says` is 1 while one of her lines is sung and fades to 0 around it; the leading 0 in the
    // maximum covers a song without such lines. The pose changes here after `girl` was called and
    // `who` is not made again, so this counts only as long as `girl` keeps this pose object and
    // not a copy. The spine starts from what `slumped` has set, so that has to come first.
    p.neck = [lerp(0.25, 0.02, says), lerp(0.5, -0.18, says), lerp(0.35, 0.1, says)];
    p.spine = [lerp(p.spine[0], 0.24, says), 0, 0.06 - 0.06 * says];
  }
  const u = local(v, t);
  // The same point for both arms, mirrored in x. Only 'offer' and 'end' lay these joints over the
  // pose.
  const rests = { ...armJoints(girlSize, 'L', [0.17, -0.1, 0.26]), ...armJoints(girlSize, 'R', [-0.17, -0.1, 0.26]) };
  if (name === 'offer') {
    // She has had enough. Then somebody who flies has a question.
    slumped(p, t);
    // She looks up 0.9 seconds into the shot and needs 0.4 for it: in the shot from 137 that is
    // 137.9 to 138.3. Her face changes once she is halfway.
    const looks = ease((t - v.start - 0.9) / 0.4);
    p.neck = [lerp(0.25, -0.1, looks), lerp(0.5, -0.45, looks), lerp(0.35, 0, looks)];
    p.spine = [lerp(0.5, 0.08, looks), 0, 0];
    look(p, looks > 0.5 ? 'oh' : 'calm');
    Object.assign(p, rests);
    who = girl(p);
    camera = cam([0.12, 0.95, 3.7], [0.12, 0.94, -0.1], 15.5, t);
  }
  if (name === 'end') {
    // One bowl is left. It turns on its rim, slower and slower.
    seated(Object.assign(p, rests));
    p.neck = [0.32, -0.1, 0];
    const asked = t > 187.6;
    // The maximum drops the lower half of each wave, so the head only dips from its raised
    // position and comes back, about once in 0.9 seconds.
    if (asked) p.neck = [lerp(0.32, 0.12, ease((t - 187.6) / 0.3)) + 0.16 * Math.max(0, sin((t - 188.2) * 7)), -0.2, 0];
    look(p, asked ? 'happy' : 'calm');
    who = girl(p, [], { isSilent: true });
    camera = cam(
      V3.lerp([0.05, 0.86, 2.4], [0.02, 0.93, 3.6], ease(u * 1.3)),
      [0.03, lerp(0.78, 0.9, ease(u * 1.3)), -0.1],
      16,
      t,
      0.2,
    );
  }
  // `pile` is taken at the start of the shot, so the bowls now on the counter, which are in
  // `bowls`, are not counted twice: the shot from 141 has 30 in the pile and 2 to 6 before her.
  // Where a condition fails, nothing is spread in and the key stays absent.
  return {
    cast: [who],
    camera,
    extras: {
      ...(color !== undefined && { color }),
      gray,
      bowls: name === 'end' ? 1 : bowlsOf(v, t),
      pile: name === 'end' ? 0 : bowlsEaten(v.start),
      beat: beatAt(t),
      ...(name === 'offer' && {
        drone: [0.48 - 0.1 * ease(u * 2), 1.12 + 0.3 * (1 - ease(u * 3)), 0.1],
        droneScale: 0.9,
      }),
      ...(name === 'end' && t > 186.5 && { drone: [0.5, 1.5 - 0.36 * ease((t - 186.5) / 1), 0], droneScale: 0.9 }),
    },
  };
};

export const worldRoom: Build = (t, v) => {
  const [u, b] = [local(v, t), beatAt(t)];
  const party = v.cam === 'party';
  const p = dj(base(0, -0.85, 0), b, t, party ? 1 : 0.55);
  // The face opens for the first 0.6 of every two beats.
  if (party && frac(b / 2) < 0.3) look(p, 'oh');
  return {
    cast: [girl(p, [], { isSilent: !party })],
    camera: party
      ? cam([0.2 * sin(0.45 * t), 0.8 + 0.05 * sin(0.6 * t), 3.3 - 0.3 * u], [0, 1.12, -1], 48, t, 0.5)
      : cam([0, 1.12, 2.45 - 0.15 * u], [0, 0.95, -1.2], 50, t, 0.25),
    extras: { party, beat: b, pile: bowlsEaten(t) },
  };
};

export const HOUSE_Z = -46;
export const worldTorii: Build = (t, v) => {
  const [u, b] = [local(v, t), beatAt(t)];
  const length = v.end - v.start;
  // Multiplying by the length keeps the walk at 5.2 units a second however long the shot is. Four
  // seconds lead from 3 to -17.8, and each shot that uses this starts again at 3.
  const z = 3 - 5.2 * length * u;
  // 'walk' and 'wobble' share the last camera; they differ only in the `wobble` of the extras.
  const camera =
    v.cam === 'door'
      ? cam([0.5 - 0.2 * u, 0.55, HOUSE_Z + 7.6 - 2.4 * u], [0, 2.3, HOUSE_Z], 60, t, 0.4, 0.02)
      : v.cam === 'break'
        ? cam([0.3, 0.48, 1.5 - 6 * u], [0.1, 3.4, -24], 64, t, 0.4, 0.02)
        : cam([0.35, 0.42, z], [0.1, 2.1, z - 12], 64, t, 0.5, 0.02);
  return {
    cast: [girl(idle(base(0, HOUSE_Z + 1.4, 0), b, t))],
    camera: wide(camera),
    extras: {
      wobble: v.cam === 'wobble' ? u : 0,
      crack: v.cam === 'break' ? u : 0,
      beat: b,
      door: v.cam === 'door',
      pile: bowlsEaten(t),
    },
  };
};

// ── Stage ──

export const STAGE_Y = 1.05;
/** From then on the stage stands on bowls, and rises. */
const towerFrom = 147;
/**
 * The height jumps from 0 to 2 at 147, which is hidden by the cut to 'rise' at that moment. It
 * then grows to 48 by 173, shortly before the large lean sets in at 174.4.
 */
export const towerAt = (t: number): number => (t < towerFrom ? 0 : 2 + 46 * ease((t - towerFrom) / 26));
/** The tower sways more and more; one bowl too many, and it goes over. */
export const leanAt = (t: number): number =>
  0.012 * sin(1.7 * t) * ease((t - 153) / 6) +
  0.05 * sin(2.3 * t) * ease((t - 168) / 5) +
  0.5 * ease((t - 174.4) / 2.8) ** 2;

/**
 * All of these stay near the height of the stage whatever towerAt gives; to show the tower, a
 * camera goes down instead. A `cam` without an entry here fails when worldStage calls it.
 */
const STAGE_CAMS: Readonly<Record<string, (t: number, u: number) => World['camera']>> = {
  front: (t, u) => cam([0.4 * sin(0.5 * t), 1.95, 1.9 - 0.4 * u], [0, 2.08, -1.6], 46, t, 0.5),
  low: (t, u) => cam([-1.25 + 0.5 * u, 1.5, 0.7], [0, 2.16, -1.6], 50, t, 0.6, 0.05),
  crowd: (t, u) => cam([0.85 - 0.4 * u, 2.7, -3.3], [-0.1, 1.2, 3], 58, t, 0.5),
  hands: (t, u) => cam([-0.75 + 0.25 * u, 2.35, -0.35], [-0.15, 1.85, -1.4], 42, t, 0.4),
  side: (t, u) => cam([2.3 - 0.4 * u, 2.1, 0.1], [0, 1.95, -1.6], 44, t, 0.5, -0.04),
  far: (t, u) => cam([-1.5 + u, 2.4, 8.4 - u], [0, 2.1, -1.6], 46, t, 0.4),
  face: (t, u) => cam([0.32 - 0.2 * u, 2.22, 0.1], [0, 2.14, -1.52], 34, t, 0.4),
  // With the tower below it.
  rise: (t, u) => cam([1.9, 1.5 - 2.2 * u, 5.2 + u], [0, 1.4 - 1.2 * u, -1.6], 54, t, 0.6),
  tower: (t, u) => cam([6 * sin(0.5 + u), -3 + 3 * u, 9 + 2 * u], [0, -2.6 + 2.6 * u, -1.6], 60, t, 0.5),
  // Circles the middle of the stage at a distance of 5.4, from -0.7 to 0.5 radians, climbing a
  // little.
  sky: (t, u) =>
    cam([5.4 * sin(-0.7 + 1.2 * u), 2.6 + 0.8 * u, -1.6 + 5.4 * cos(-0.7 + 1.2 * u)], [0, 1.9, -1.6], 56, t, 0.4),
  last: (t, u) => cam([0.3, 2.35, 1.1 - 0.3 * u], [0.25, 2.16, -1.5], 42, t, 0.5),
  tip: (t, u) => cam([-3.6, 1.2, 8.4 + 2 * u], [1.2 * u, 1 - 0.8 * u, -1.6], 56, t, 1.2, 0.12 * u),
};
const onTower = ['rise', 'tower', 'sky', 'last', 'tip'];

export const worldStage: Build = (t, v) => {
  const [u, b] = [local(v, t), beatAt(t)];
  const p = Object.assign(dj(base(0, -1.52, 0), b, t, 1), { lift: STAGE_Y });
  // The cameras in the list always have the tower, others only in rainbow shots after 161. So
  // 'face' stands on it at 165, but 'low' at 149 and 'hands' at 157 show the plain stage although
  // towerAt is already above 0.
  const isHigh = onTower.includes(v.cam) || (v.rainbow && t > 161);
  let who = girl(p);
  if (v.cam === 'last') {
    // Whoever brings one more now …
    const sees = ease((t - v.start - 1.2) / 0.3);
    p.neck = [-0.15 * sees, -0.5 * sees, 0];
    look(p, sees > 0.5 ? 'oh' : 'calm');
    who = girl(p);
  }
  if (v.cam === 'tip') {
    // `lift` and `rz` go on after cheerPose, so that it cannot overwrite them. She tips over
    // further as the shot goes on, up to -0.5 radians.
    Object.assign(cheerPose(p, b), { lift: STAGE_Y, rz: -0.5 * ease(u) });
    look(p, 'oh');
    who = girl(p, [], { isSilent: true });
  }
  const drone: Point | undefined =
    v.cam === 'last'
      ? V3.lerp([1.7, 3.2, -0.9], [0.62, 2.42, -1.2], ease((t - v.start) / 2))
      : v.cam === 'sky' || v.cam === 'tower'
        ? [1.3 + 0.2 * sin(t), 2.6, -0.9]
        : undefined;
  return {
    cast: [who],
    camera: wide(STAGE_CAMS[v.cam]!(t, u)),
    extras: {
      beat: b,
      rainbow: !!v.rainbow && t >= v.rainbow[0] && t < v.rainbow[1],
      pile: bowlsEaten(t),
      ...(isHigh && { tower: towerAt(t), lean: leanAt(t) }),
      ...(drone && { drone, droneScale: 1.2 }),
    },
  };
};

export const worldVhs: Build = (t, v) => {
  const [u, b] = [local(v, t), beatAt(t)];
  const red = v.cam === 'red';
  // In 'mirror' she moves to the left to leave room for the drone at 0.3.
  return {
    cast: [girl(vsign(base(v.cam === 'mirror' ? -0.24 : 0, 0, red ? -0.12 : 0.08), b), [VSIGN])],
    camera: red
      ? cam([0.1, 1.13, 0.82 - 0.08 * u], [0, 1.1, 0], 38, t, 0.8, 0.12)
      : cam([0.04, 1, 1.34 - 0.14 * u], [0, 0.98, 0], 40, t, 0.35),
    extras: {
      red,
      beat: b,
      ...(v.cam === 'mirror' && { drone: [0.3, 0.98 + 0.03 * sin(2 * t), 0.2], droneScale: 1.5 }),
    },
  };
};

export const LANTERN_X = -4.2;
export const TOWER_X = 5;
/** The great melon over the town has a light of its own, and it is shy. */
export const domeOn = (t: number): boolean => t > 124 || (t > 122.5 && frac(t * 7) < 0.5);

export const worldStreet: Build = (t, v) => {
  const [u, b] = [local(v, t), beatAt(t)];
  const lantern = v.cam === 'lantern';
  // In 'fall' the camera shakes harder between 0.3 and 0.6 of the shot. At six seconds that is 1.8
  // to 3.6, just around the landing at 1.9, so both have to move together.
  const camera = lantern
    ? cam([LANTERN_X - 0.6, 1, 1.2], [LANTERN_X + 0.45, 1.3, -3.6], 50, t, 0.3)
    : v.cam === 'towers'
      ? cam([TOWER_X + 0.2, 0.5, 0.4 * u], [TOWER_X + 1.2 + 1.5 * u, 11 - 8 * ease(u), -20], 66, t, 0.4)
      : v.cam === 'fall'
        ? cam(
            [-0.9 + 0.6 * u, 1.35, lerp(3.4, 0.2, ease(u * 1.5 - 0.3))],
            [0.1, lerp(6, 1.45, ease(u * 2.2)), -5],
            56,
            t,
            0.5 + (u > 0.3 && u < 0.6 ? 1.2 : 0),
          )
        : cam([0.3 + 0.5 * u, 1, 0.6 - 1.6 * u], [-0.6, 6.4, -30], 66, t, 0.3);
  const cast = lantern ? [girl(idle(base(LANTERN_X, -3.25, 0.2), b, t))] : [];
  if (v.cam === 'fall') cast.push(fallen(t, b, v.start));
  // The dome is always lit for 'lantern' and 'towers', so its flicker shows only in the 'dome'
  // shot, until 124. `convoy` counts seconds from 113; the 'towers' shot at 77 therefore has none,
  // and the one at 118 joins it five seconds in.
  return {
    cast,
    camera: wide(camera),
    extras: {
      beat: b,
      pile: bowlsEaten(t),
      dome: lantern || v.cam === 'towers' || domeOn(t),
      ...(lantern && { purple: true }),
      ...(v.cam === 'fall' && { fall: t - v.start }),
      ...(t > 113 && !lantern && v.cam !== 'fall' && { convoy: t - 113 }),
    },
  };
};

/** All who listened have come closer: one lands softly on melons. */
function fallen(t: number, b: number, start: number): Girl {
  const since = t - start;
  // The fall takes 1.9 seconds. Squaring `down` makes it speed up as a falling body does: halfway
  // in time she has come down only a quarter, to about 8.4.
  const down = clamp(since / 1.9);
  const p = base(0.15, -3.4, 0.1);
  cheerPose(p, b);
  // Starts at 0 on landing, so the height does not jump, and dies away with each hop; the first
  // one reaches about 0.3.
  const bounce = since > 1.9 ? 0.5 * Math.abs(sin((since - 1.9) * 4)) * Math.exp(-(since - 1.9) * 1.3) : 0;
  Object.assign(p, {
    ground: false,
    y: lerp(11, 0.78, down * down) + bounce,
    pivot: 0.6,
    rz: down < 1 ? since * 4 : 0,
  });
  look(p, down < 1 ? 'oh' : 'happy');
  return girl(p, [], { isSilent: true });
}

export const worldSplit: Build = (t, v) => {
  const [u, b] = [local(v, t), beatAt(t)];
  if (v.cam === 'blue')
    return {
      cast: [girl(micPose(base(-0.22, 0, 0.35), b), [MIC])],
      camera: cam([0.18, 1.1, 1.25 - 0.1 * u], [0.18, 1.06, 0], 38, t, 0.4, 0.04),
      extras: { kind: 'blue', drone: [0.62, 1.06, -0.15], droneScale: 2.2, beat: b },
    };
  if (v.cam === 'pink')
    return {
      cast: [girl(cheerPose(base(0, 0, -0.2), b), [STICK_LIGHT])],
      camera: cam([0, 0.8, 3.3 - 0.15 * u], [0, 0.76, 0], 26, t, 0.4, -0.05),
      extras: { kind: 'pink', drone: [0.62, 1.32, -0.3], droneScale: 1.4, beat: b },
    };
  // Every `cam` other than 'blue' and 'pink' ends up here.
  return {
    cast: [girl(idle(base(0, 0, 0), b, t))],
    camera: cam([0, 1, 5.6], [0, 0.8, 0], 30, t, 0.5),
    extras: { kind: 'scribble', beat: b },
  };
};

/**
 * The keys are the scene names in SHOTS, in `others` and in the dissolves of FX. Those are plain
 * strings, so the compiler does not notice a scene that has no builder here.
 */
export const WORLDS: Readonly<Record<string, Build>> = {
  hud: worldHud,
  eat: worldEat,
  room: worldRoom,
  torii: worldTorii,
  stage: worldStage,
  vhs: worldVhs,
  street: worldStreet,
  split: worldSplit,
};
