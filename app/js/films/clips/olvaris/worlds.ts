/*
 * Describes each picture as a World: who stands where in which pose, the camera, the light and the
 * movable props. A shot's cam name picks one function, which gets the time of the song and the
 * shot and builds everything afresh, keeping nothing in this module between calls. Poses are
 * layered in order: base, then a dance or walk, then arms, then head and mood, since a later step
 * may replace the joints of an earlier one. Some moments count from the start of the shot as u,
 * others are fixed to the song as t.
 */
import type { Placed } from '#kits/films/cameras.ts';
import { ease, lerp, type Shot } from '#kits/films/frame.ts';
import { pulse, span } from '#kits/films/tracks.ts';
import { type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Player } from '../kit/theatre.ts';
import {
  drift,
  FIRE_TH,
  face,
  mixv,
  POOL,
  partnerSpot,
  place,
  SHELF_TH,
  SPOTS,
  shelfSpot,
  WAR_LINE,
  wallPoint,
} from './office.ts';
import { agentA, crooner, partner, partnerStand, presidentSeated } from './people.ts';
import { arms, base, bounce, cossack, kickStep, setArms, singHead, sway, swing, walk } from './poses.ts';
import { bar, beatAt, song } from './shots.ts';

const { cos, PI, sin } = Math;
const [S, C] = [sin, cos];
type Point = readonly number[];

export interface OvalLight {
  /** Each from 0 to 1: red and white when somebody screams, no light at all, what is left of it, the red lamp. */
  scream: number;
  black: number;
  dim: number;
  alarm: number;
  /**
   * The beams that shine down carry 0.0001 sideways, so that dir is not parallel to the y axis,
   * where a cross product with that axis is zero.
   */
  cookie?: { tex: 'spot' | 'spotSoft'; dir: Point; center: Point; half: number; strength: number };
}
/**
 * All fields are optional, as each scene sets just those it needs.
 */
export interface SceneLight {
  stage?: number;
  lit?: number;
  blue?: number;
  spots?: readonly (readonly [x: number, y: number, size: number, colour: Point])[];
  /** How far the letters have fallen. */
  fall?: number;
  poster?: 'portrait' | 'give';
  spot?: readonly [x: number, y: number, size: number];
  reveal?: number;
  heroSpot?: number;
  hole?: number;
  lid?: number;
  pool?: number;
}
export interface Props {
  calendar?: Matrix;
  /** How far it stands open, and which of its leaves. */
  door?: number;
  doorSide?: 'left' | 'right' | 'both';
  sofa?: Matrix;
  /** The clock of the clapping toy. */
  clap?: number;
  /** Who sits in the chair when the president does not. */
  nutAt?: Matrix;
  ringing?: boolean;
}
/**
 * light is a union without a tag of its own; scene tells which kind to expect, and oval goes with
 * OvalLight.
 */
export interface World {
  scene: 'oval' | 'stage' | 'posters' | 'globe' | 'flag' | 'river';
  cast: readonly Player[];
  camera: Placed;
  light: OvalLight | SceneLight;
  props?: Props;
}
export type WorldFunction = (t: number, sh: Shot) => World;

/**
 * Builds the camera's up vector from where it looks. eye and at have to differ, or there is no
 * direction to normalise.
 */
export function cam(eye: Point, at: Point, fov: number, roll = 0): Placed {
  const f = V3.norm(V3.sub(at, eye));
  let right = V3.cross(f, [0, 1, 0]);
  // Looking straight up or down, the cross product with the y axis vanishes and cannot be
  // normalised, so the x axis stands in as right.
  right = V3.len(right) < 1e-4 ? [1, 0, 0] : V3.norm(right);
  const up0 = V3.cross(right, f);
  // roll is in radians and tips up towards right: 0 keeps the horizon level, PI / 2 would lay up
  // along right.
  const up = V3.add(V3.mul(up0, C(roll)), V3.mul(right, S(roll)));
  return { eye: [...eye] as V, at: [...at] as V, fov, up, near: 0.05, far: 90 } as Placed;
}

/** When the president stands up, a lamp is of another opinion. */
export const alarmAt = (t: number): number => (t >= bar(56.25) && t < bar(58) ? 1 : 0);
/**
 * alarm comes after the options and multiplies what alarmAt says. Passing 0 keeps the lamp off;
 * passing 1 cannot light it outside of its time.
 */
export const ovalLight = (t: number, options: Partial<OvalLight> = {}): OvalLight => ({
  scream: 0,
  black: 0,
  dim: 1,
  ...options,
  alarm: alarmAt(t) * (options.alarm ?? 1),
});
export const oval = (
  t: number,
  cast: readonly Player[],
  camera: Placed,
  options?: Partial<OvalLight>,
  props?: Props,
): World => ({ scene: 'oval', cast, camera, light: ovalLight(t, options), ...(props && { props }) });

// ── The office ──

const wDeskPresident: WorldFunction = (t, sh) => {
  // Two clocks run here. The president's turn counts from the start of the shot, while the
  // crooner's rise and song keep to fixed seconds of the music.
  const u = t - sh.start;
  const turns = u > 5.2 ? 0.3 * ease(span(u, 5.2, 6.2)) : 0;
  // Keeps time with the slideUp effect, which also starts at 4.85.
  const rise = ease(span(t, 4.85, 5.75));
  const p = base(1.12, -4.3, -0.3);
  // ground is off so that y can put him below the floor: he comes up from -1.42 to -0.32. Until
  // rise passes 0.01 he is left out of the cast.
  Object.assign(p, { ground: false, y: -0.32 - 1.1 * (1 - rise) });
  // His first line starts three band bars in, at about 6.32 seconds, and the gesture follows just
  // after.
  if (t > 6.4) {
    arms(p, 'present', [0.3, 0, 0.3, 0.6], ease(span(t, 6.4, 7.1)));
    singHead(p, t, 0.6);
  }
  const k = ease(span(t, 6.2, 8));
  return oval(
    t,
    [
      presidentSeated(t, {
        neck: [0.03, 0.12 * S(0.6 * t) + turns, 0.04 * S(0.7 * t)],
        mood: t < 5 ? 'shy' : u > 5.4 ? 'surprised' : 'sad',
      }),
      ...(rise > 0.01 ? [crooner(p, t, { noShadow: true })] : []),
    ],
    cam([lerp(0.42, 0.48, k), 1, lerp(-1.4, -1.55, k)], [lerp(0.55, 0.6, k), 1.12, -3.8], 35),
  );
};

const wPartnerClose: WorldFunction = (t) => {
  const p = partnerStand(...partnerSpot('close'), 1.35, t);
  p.neck = [0.1, -0.1 + 0.06 * S(1.4 * t), 0.05];
  return oval(
    t,
    [partner(Object.assign(p, { mood: 'determined' }), t), presidentSeated(t)],
    cam([-1.35 + 0.03 * S(t), 1.5, -2.42], [-2.12, 1.8, -3.24], 40),
  );
};

const wCalendar: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  const p = base(0.55, -0.9 - 0.35 * ease(span(u, 2.2, 5.5)), PI);
  // walk writes the arms too, so the gestures below have to come after it. The pulse fades the
  // steps in and out around the time he moves back.
  walk(p, 0.9 * u, 0.25 * pulse(u, 2, 6));
  arms(p, 'present', 'present', 0.6 + 0.4 * S(1.2 * t));
  // Starts from the arms the line above has just set, so the waving gesture sinks into the lowered
  // one without a jump.
  if (u > 2.6) arms(p, [0.4, 0, 0.6, 0.45], [0.4, 0, 0.6, 0.45], ease(span(u, 2.6, 3.6)));
  singHead(p, t, 0.8);
  // Replaces the neck that singHead left, as he now looks up to the calendar together with the
  // camera.
  if (u > 4.5) p.neck = [-0.25 * ease(span(u, 4.5, 6)), 0.08 * S(t), 0];
  const k = ease(span(u, 0.8, 7.4));
  return oval(
    t,
    [crooner(Object.assign(p, { mood: 'proud' }), t)],
    cam(
      mixv([1.22, 1.5, -2.98], [-0.3, 0.88, -2.35], k),
      mixv([0.52, 1.74, 0.6], [0.32, 2.75, 1.5], k),
      lerp(42, 52, k),
    ),
    {},
    { calendar: place(1.62, -1.95, PI + 0.2) },
  );
};

const wTwo: WorldFunction = (t) => {
  const p = partnerStand(...partnerSpot('two'), 0.75, t);
  p.neck = [0.06, 0.32 + 0.08 * S(0.9 * t), 0];
  return oval(
    t,
    [partner(Object.assign(p, { mood: 'thinking' }), t), presidentSeated(t, { mood: 'sad' })],
    cam([-0.5, 1, -2.15], [-0.36, 1.48, -3.9], 46),
  );
};

const wShelfClose: WorldFunction = (t) => {
  const spot = shelfSpot();
  const p = setArms(base(...spot, face(spot, [0, 0]) - 0.1), [0.35, 0, 0.35, 0.9], [0.35, 0, 0.35, 0.9]);
  singHead(p, t, 0.6);
  // Fixed to the song. The shot runs from about 29.3 to 34.7 seconds, so he sings first and then
  // lifts arms and head within 1.2 seconds.
  if (t > 31.1) {
    const k = ease(span(t, 31.1, 32.3));
    arms(p, [0.5, 0, 0.62, 0.55], [0.5, 0, 0.62, 0.55], k);
    p.neck = [-0.32 * k, 0.05 * S(2 * t), 0.04 * S(3 * t)];
    p.spine = [-0.12 * k, 0, 0];
  }
  const eye = V3.add(wallPoint(SHELF_TH + 0.05, 2.95, 1.7), drift(t, 0.6));
  return oval(t, [crooner(p, t)], cam(eye, wallPoint(SHELF_TH + 0.16, 1.2, 1.86), 40));
};

const wNutcracker: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  // The camera is placed from the spot of the nut, so moving the spot takes the framing along. The
  // scream light starts at 36.3, together with the gasp in the score.
  const [x, z] = SPOTS.nut;
  return oval(t, [], cam([x - 0.46 - 0.02 * u, 0.98, z - 0.22 - 0.01 * u], [x + 0.1, 1.18, z + 0.12], 50), {
    scream: ease(span(t, 36.3, 36.9)),
  });
};

const wFireplace: WorldFunction = (t) => {
  const [x, , z] = wallPoint(FIRE_TH, 0.85);
  const p = arms(base(x, z - 1, -PI / 2 + 0.35), 'present', 'present', 0.8 + 0.2 * S(2 * t));
  singHead(p, t, 0.7);
  // Adds to the knees and hips from base; a leg pose set after it would wipe out the bounce.
  bounce(p, beatAt(t), 0.3);
  return oval(t, [crooner(p, t)], cam([x - 2.3, 0.62, z + 0.2], [x - 0.3, 1.55, z - 0.35], 52));
};

const wEagle: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  // Figure and camera both hang on this spot, and the camera slides sideways slightly faster than
  // its target.
  const [x, z] = SPOTS.eagle;
  const p = base(x + 0.44, z + 0.42, -1);
  Object.assign(p, { ground: false, y: -0.04 }); // Lower, only his hair would be in the picture.
  singHead(p, t, 0.8);
  p.neck = [0.05, 0.25 + 0.1 * S(t), -0.15];
  const eye = V3.add([x + 0.4 - 0.04 * u, 1.72, z + 1.02], drift(t, 0.5));
  return oval(t, [crooner(p, t)], cam(eye, [x + 0.32 - 0.03 * u, 1.52, z], 50));
};

const wDoor: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  // The camera sets off before the door is fully open. The shot lasts half a bar, about 1.35
  // seconds, so both moves and the fade to black at 1.2 fit into it.
  const [open, fly] = [ease(span(u, 0, 0.9)), ease(span(u, 0.35, 1.25))];
  // They stand at z = 3.32. Once fly reaches 0.6 the camera is at 2.85 + 0.6 * 2.85 = 4.56, well
  // past them, and they are dropped.
  const guards = [0.6944, -0.6944].map((x, at) => agentA(`a${at + 1}`, base(x, 3.32, 0), t, { noShadow: true }));
  return oval(
    t,
    fly < 0.6 ? guards : [],
    cam(mixv([-0.3, 0.82, 2.85], [0, 1.45, 5.7], fly), mixv([-0.1, 2.75, 5], [0, 1.5, 9], fly), 58),
    { black: span(u, 0.95, 1.2) },
    { door: -1.35 * open, doorSide: 'left', sofa: place(-2.75, 1.5, PI / 2 + 0.25) },
  );
};

const wAbove: WorldFunction = (t) => {
  const p = setArms(base(0.85, -2.05, 0.15 * PI), 'wide', [0.6, 0, 1.1, 0.6]);
  singHead(p, t, 0.6);
  p.neck = [-0.45, 0, 0];
  return oval(
    t,
    [crooner(Object.assign(p, { mood: 'sad' }), t)],
    cam([1.55, 3.45, -0.85], [0.7, 0.9, -2.2], 54, 0.35),
    {
      dim: 0.85,
      cookie: { tex: 'spot', dir: [0, -1, 0.0001], center: [0.85, 1, -2.05], half: 1.7, strength: 1 },
    },
  );
};

const wMonkey: WorldFunction = (t) => {
  // A k of 0.3 is reached at about 145.8 seconds. Pose, mood and grips all switch on this same
  // value, so that the hand closes in the very moment the fist goes up; change them together.
  const k = span(t, 145.65, 146.2);
  const p = base(5.2, 0.05, face([5.2, 0.05], [4.6, 1.25]));
  if (k < 0.3) setArms(p, 'pray', 'pray');
  else setArms(p, 'fist', [0.2, -0.3, 1, 1.4]);
  singHead(p, t, 0.6);
  return oval(
    t,
    [crooner(Object.assign(p, { mood: k < 0.3 ? 'scared' : 'happy' }), t, { grips: k < 0.3 ? 'flat' : { L: 'fist' } })],
    cam([4, 1.5, 1.8], [5.36, 1.26, 0.3], 48),
    {
      dim: 0.8,
      cookie: { tex: 'spotSoft', dir: V3.norm([0.75, -0.3, -0.6]), center: [5.3, 1.2, 0.25], half: 2, strength: 1 },
    },
    { clap: t },
  );
};

const wBell: WorldFunction = (t) => {
  const [x, z] = SPOTS.bell;
  const p = arms(base(x + 0.45, z + 0.35, 0.8 * PI), 'wave', 'wave', 0.7);
  // After arms, which sets the elbows as well. The two swing against each other between 0.9 and
  // 1.5, so one opens while the other bends.
  p.elL = [1.2 + 0.3 * S(8 * t), 0, 0];
  p.elR = [1.2 - 0.3 * S(8 * t), 0, 0];
  singHead(p, t, 0.5);
  p.neck = [-0.5, 0, 0];
  return oval(
    t,
    [crooner(Object.assign(p, { mood: 'happy' }), t)],
    cam([x + 1.15, 3.55, z + 1.45], [x + 0.3, 0.85, z + 0.2], 50, -0.2),
    {
      dim: 0.85,
      cookie: { tex: 'spot', dir: [0.0001, -1, 0], center: [x + 0.3, 0.8, z + 0.2], half: 1.6, strength: 1 },
    },
  );
};

const wFinal: WorldFunction = (t) => {
  // Body, neck and mood follow this one value: she turns from 0.55 to 1.35 and changes her
  // expression halfway.
  const turn = ease(span(t, 161.85, 162.25));
  const p = partnerStand(...partnerSpot('final'), lerp(0.55, 1.35, turn), t);
  p.neck = [0.05, 0.25 * turn, 0];
  return oval(
    t,
    [
      partner(Object.assign(p, { mood: turn > 0.5 ? 'smug' : 'thinking' }), t),
      presidentSeated(t, { mood: 'thinking' }),
    ],
    cam([1.2, 1.7, 2.85], [-0.72, 1, -3.1], 46),
    { alarm: 0 },
  );
};

// ── The stage ──

const white = [1, 1, 1] as const;
const pale = [0.35, 0.55, 1] as const;

/** A line of dancers, each half a beat behind the one before; the second one is the crooner. */
export function stageDance(
  t: number,
  line: readonly number[],
  { z = -1.6, ry = 0, move }: { z?: number; ry?: number; move?: 'kick' | 'cossack' } = {},
): Player[] {
  // For kick and swing the offset alternates between 0 and half a beat, so neighbours move in
  // turns. For the cossack it grows along the line, 0, 0.5, 1, 1.5, so the kick travels through
  // the four of them.
  const b = beatAt(t);
  return line.map((x, i) => {
    const p = base(x, z, ry);
    if (move === 'kick') kickStep(p, b + 0.5 * (i % 2), 0.8);
    else if (move === 'cossack') cossack(p, b + 0.5 * i);
    else swing(p, b + 0.5 * (i % 2), t);
    // The number in an agent's id is his place in the line, so he keeps it from one moment to the
    // next. A line with a single place has no crooner.
    return i === 1 ? crooner(p, t) : agentA(`a${i}`, p, t);
  });
}

const wWarWide: WorldFunction = (t) => {
  // The shot begins just before 72.6. The stage light starts to rise first, the dancers join the
  // cast at 72.95, and the letters are lit from 74.4.
  const k = span(t, 72.6, 75.3);
  return {
    scene: 'stage',
    cast: t > 72.95 ? stageDance(t, WAR_LINE) : [],
    camera: cam([0, 2.35 - 0.15 * k, 7 - 0.45 * k], [0, 2.85, -2], 48),
    light: {
      stage: ease(span(t, 72.6, 73.3)),
      lit: t > 74.4 ? 1 : 0,
      spots: [
        [-2.2, 3.4, 4.6, white],
        [2.6, 3, 4.8, pale],
      ],
    },
  };
};

const wWarTilt: WorldFunction = (t) => {
  // One switch for the whole look: lit and blue exclude each other, and the first spot changes
  // colour with them.
  const blue = t > 75.95;
  return {
    scene: 'stage',
    cast: stageDance(t, WAR_LINE),
    camera: cam([0.4, 1.65, 0.65], [-0.7, 2.1, -2.2], 56, -0.26),
    light: {
      stage: 1,
      lit: blue ? 0 : 1,
      blue: blue ? 1 : 0,
      spots: [
        [-2, 3.2, 4.2, blue ? [0.4, 0.6, 1] : white],
        [2.2, 3.4, 4.6, pale],
      ],
    },
  };
};

const wWarSide: WorldFunction = (t) => {
  const cast = stageDance(t, [-3.2, -2.3, -1.4, -0.5], { z: -1.6, ry: 0.55, move: 'cossack' });
  // The dancers are moved after they were posed, to z = -1.4, -0.9, -0.4 and 0.1, which turns the
  // row into a diagonal running towards the camera.
  cast.forEach(({ pose }, i) => void (pose.z = -1.4 + 0.5 * i));
  return {
    scene: 'stage',
    cast,
    camera: cam([0.1, 1.3, 1.2], [-2, 1.85, -1.5], 56, 0.2),
    light: {
      stage: 1,
      lit: 1,
      spots: [
        [-3, 3, 3.6, white],
        [1.8, 3.4, 4, pale],
      ],
    },
  };
};

// ── Posters ──

const wPortrait: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  const b = beatAt(t);
  const cast = (
    [
      [-2.1, 0.35, 0, 'wave', 'present', 'L'],
      [1.95, -0.45, 1, 'rest', 'wave', 'R'],
    ] as const
  ).map(([x, ry, phase, left, right, waves], at) => {
    // A phase of 1 is half of the two-beat sway, so the second agent leans the opposite way from
    // the first.
    const p = sway(base(x, 0.6, ry), b + phase, 0.5);
    setArms(p, left, right);
    // Only the waving arm gets a moving elbow, between 0.4 and 1.1. It has to follow setArms,
    // which would put back the fixed bend.
    p[`el${waves}`] = [0.75 + 0.35 * S(9 * t + phase), 0, 0];
    p.spine = [0, 0, at ? -0.12 : 0.12];
    return agentA(`a${at + 1}`, p, t);
  });
  return {
    scene: 'posters',
    cast,
    camera: cam([-0.1 - 0.05 * u, 1.85, 4.3], [0.25, 2.15, -0.4], 50, 0.1),
    light: { poster: 'portrait', spot: [0.2, 2.6, 2.6] },
  };
};

const wGiveMe: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  const b = beatAt(t);
  const cast = [-1.95, -0.65, 0.65, 1.95].map((x, i) => {
    // Half a beat from one to the next makes the sway run through the row, and every other agent
    // stands 0.15 further forward.
    const p = setArms(sway(base(x, 0.9 + 0.15 * (i % 2), 0), b + 0.5 * i, 0.7), 'present', 'present');
    // Blends from present towards wide, at least the 0.6 of the way plus whatever the beat adds;
    // the quarter beat between neighbours spreads the accent along the row.
    if (u > 2.2) arms(p, 'wide', 'wide', 0.6 + 0.4 * song.bang(b + 0.25 * i));
    return agentA(`a${i}`, p, t);
  });
  const k = ease(span(u, 0, 5.8));
  return {
    scene: 'posters',
    cast,
    camera: cam([0.1, lerp(3.4, 3.8, k), lerp(4, 4.4, k)], [0, 0.45, -0.7], 50, 0.04),
    light: { poster: 'give', reveal: ease(span(u, 0.1, 2.6)) },
  };
};

// ── The globe ──

const Rr = (POOL.r + POOL.rim) / 2;
/**
 * Closer to the middle than the ring of radius Rr on which the agents walk.
 */
const nearRim = POOL.r - 0.35;

const wRim: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  const cast = [0, 1, 2, 3].map((i) => {
    // The angle falls as time goes on, and each agent is 0.5 radians behind the one before.
    // Turning him by angle - PI / 2 points him along the circle in that direction.
    const angle = -(1.05 + 0.42 * u - 0.5 * i);
    const p = walk(base(Rr * S(angle), Rr * C(angle), angle - PI / 2), 1.1 * u + 0.5 * i, 1);
    // With ground off, y alone carries the height. The lift of the step is moved into y and then
    // cleared, so that it does not count twice.
    Object.assign(p, { ground: false, y: POOL.top + p.lift, lift: 0 });
    // At 0.8 a fifth of the swing from walk remains in the arms.
    arms(p, i === 0 ? 'present' : [-0.2, 0, 0.12, 0.3], i === 0 ? 'present' : [-0.2, 0, 0.12, 0.3], 0.8);
    return agentA(`a${i}`, p, t);
  });
  return {
    scene: 'globe',
    cast,
    // Just inside of their way: nobody walks through the camera.
    camera: cam(
      [nearRim * S(0.25), POOL.top + 0.18, nearRim * C(0.25)],
      [Rr * S(-0.6), POOL.top + 1.1, Rr * C(-0.6)],
      62,
    ),
    light: { lid: 2, pool: 1 },
  };
};

/** So many agents on a circle, one after the other. */
export function domeMarch(t: number, n: number, R: number, speed: number): Player[] {
  return Array.from({ length: n }, (_, i) => {
    // Divides the circle evenly: four agents stand at 0, PI / 2, PI and 3 * PI / 2. They face the
    // way the angle grows, so speed should be positive. The steps run at one stride a second
    // whatever the speed, and n = 0 gives an empty cast.
    const angle = (2 * PI * i) / n + speed * t;
    const p = walk(base(R * S(angle), R * C(angle), angle + PI / 2), t + 0.5 * i, 0.9);
    setArms(p, [-0.2, 0, 0.12, 0.3], [-0.2, 0, 0.12, 0.3]);
    return agentA(`a${i}`, p, t);
  });
}

// ── The flag ──

const wKicks: WorldFunction = (t, sh) => {
  const u = t - sh.start;
  const b = beatAt(t);
  const spots = [
    [-0.35, 0.4],
    [0.9, -0.5],
    [-1.6, -1.1],
    [2.2, -1.3],
  ] as const;
  const cast = spots.map(([x, z], i) => {
    // kickStep leaves the arms alone, so they are set after it. Odd places kick half a beat apart
    // from even ones, and here the crooner comes first, not second.
    const p = kickStep(base(x, z, 0.25 - 0.12 * i), b + 0.5 * (i % 2), 1);
    if (i === 0) return crooner(setArms(p, [1.6, 0, 0.9, 1.4], [1.6, 0, 0.9, 1.4]), t);
    return agentA(`a${i}`, setArms(p, [0.4, 0, 1.4, 0.4], [0.4, 0, 1.4, 0.4]), t);
  });
  return { scene: 'flag', cast, camera: cam([0.6 + 0.15 * u, 0.32, 2.4], [0, 1.6, -1], 62, 0.3), light: {} };
};

/**
 * The keys have to equal the cam names in SHOTS, since worldAt looks them up by that name and
 * calls the result; a name without an entry fails there. satisfies checks each function but keeps
 * the exact keys in the type.
 */
export const worlds = {
  wDeskPresident,
  wPartnerClose,
  wCalendar,
  wTwo,
  wShelfClose,
  wNutcracker,
  wFireplace,
  wEagle,
  wDoor,
  wWarWide,
  wWarTilt,
  wWarSide,
  wPortrait,
  wRim,
  wGiveMe,
  wKicks,
  wAbove,
  wMonkey,
  wBell,
  wFinal,
} satisfies Record<string, WorldFunction>;
