/*
 * Works out how a creature's parts are turned at a given moment. `pose` chooses by the model's
 * kind, and each kind starts from a still pose and writes turns by part name. Later writes replace
 * a part's whole turn, so the order is resting stance, then gait, then action. Nothing is
 * remembered between calls: the same creature, time and context give the same pose.
 */
import type { Creature } from '../rules/types.ts';
import type { Model } from './models.ts';

type Turn = readonly [x: number, y: number, z: number];
export interface Pose {
  /**
   * Turns in radians about the three axes, by part name; a part that is not moved has no entry.
   */
  P: Record<string, Turn>;
  rootY: number;
  rootRx: number;
  rootRz: number;
  rootZ: number;
}
interface Context {
  walkPhase?: number;
  moving?: boolean;
}
type Posed = Pick<Creature, 'anim' | 'animT' | 'dead' | 'uid'> & Partial<Pick<Creature, 'down' | 'stats' | 'effects'>>;

const { sin, cos, PI, max, min } = Math;
/**
 * Clamps to 0 and 1 and eases at both ends, so callers may pass times before the start or after
 * the end. A share of 0.25 gives about 0.16.
 */
const ease = (share: number) => {
  const t = max(0, min(1, share));
  return t * t * (3 - 2 * t);
};
/**
 * Makes new objects on each call, which matters because the poses write into them.
 */
const still = (P: Pose['P'] = {}): Pose => ({ P, rootY: 0, rootRx: 0, rootRz: 0, rootZ: 0 });

/** Strikes by what is in the hands: the right arm at four moments, the left one, the body's turn. */
function strike(P: Record<string, Turn>, style: string, t: number): void {
  if (style === 'bow') {
    // The string is drawn by 0.3 seconds, held until 0.35 and let go by 0.5.
    const drawn = t < 0.35 ? ease(t / 0.3) : 1 - ease((t - 0.35) / 0.15);
    P.uarmL = [-1.5, -0.5, 0.1];
    P.larmL = [-0.05, 0, 0];
    P.uarmR = [-1.45, -0.6 * drawn, -0.15];
    P.larmR = [-0.4 - 1.5 * drawn, 0, 0];
    P.torso = [0, 0.5, 0];
    P.head = [0, -0.45, 0];
    return;
  }
  // The arm lifts until 0.16, strikes until 0.3, rests there until 0.42 and is back at 0.7, just
  // before `humanPose` ends the strike at 0.72.
  const lift = ease(t / 0.16);
  const fall = ease((t - 0.16) / 0.14);
  const back = ease((t - 0.42) / 0.28);
  // `swing` is the raised arm and `through` the finished blow, and one fades into the other: at
  // 0.23 seconds both are 0.5, at 0.35 they are 0 and 1.
  const swing = lift * (1 - fall);
  const through = fall * (1 - back);
  if (style === '2h') {
    P.uarmR = [-2.5 * swing - 0.9 * through - 0.6, -0.3, 0.25];
    P.larmR = [-0.6 - 0.5 * swing, 0, 0];
    P.uarmL = [-2.4 * swing - 0.9 * through - 0.6, 0.5, -0.3];
    P.larmL = [-0.8, 0, 0];
    P.handR = [1.7 * through, 0, 0];
    P.torso = [0.35 * through - 0.2 * swing, 0.3 * swing - 0.35 * through, 0];
    return;
  }
  // The upper arm goes from -0.25 to -2.55 when raised and comes down to -1.3 at the end of the
  // blow.
  P.uarmR = [-2.3 * swing - 1.05 * through - 0.25, -0.3 * swing + 0.6 * through, 0.3 * swing];
  P.larmR = [-1 * swing - 0.12, 0, 0];
  P.handR = [0.45 + 0.95 * through - 0.4 * swing, 0, 0];
  P.torso = [0.16 * through, -0.45 * swing + 0.55 * through, 0];
  P.hips = [0, -0.1 * swing + 0.15 * through, 0];
  if (style === 'dual') {
    // The left hand strikes after the right: it sets out at 0.3, is fully out from 0.44 to 0.5 and
    // is back by 0.7.
    const other = ease((t - 0.3) / 0.14) * (1 - ease((t - 0.5) / 0.2));
    P.uarmL = [-1.6 * other - 0.3, 0.6 * other, 0];
    P.larmL = [-0.5, 0, 0];
  }
}

function fallen(pose: Pose, animT: number): void {
  const { P } = pose;
  // After 0.7 seconds this stays at 1, so the body remains lying for as long as the pose is asked
  // for.
  const fall = ease(animT / 0.7);
  pose.rootRx = -1.5 * fall;
  pose.rootY = 0.13 * fall;
  pose.rootZ = 0.75 * fall;
  P.uarmL = [-0.3 * fall, 0, 1.1 * fall];
  P.uarmR = [-0.5 * fall, 0, -0.9 * fall];
  P.ulegL = [-0.25 * fall, 0, 0.16];
  P.llegL = [0.5 * fall, 0, 0];
  P.ulegR = [0.05, 0, -0.2 * fall];
  P.head = [0.1, 0.5 * fall, 0];
}
/**
 * The quicker fall of somebody still alive; `getup` starts from nearly the same root values.
 */
function onTheBack(pose: Pose, animT: number): void {
  const { P } = pose;
  const fall = ease(animT / 0.4);
  pose.rootRx = -1.45 * fall;
  pose.rootY = 0.13 * fall;
  pose.rootZ = 0.75 * fall;
  P.uarmL = [-0.9 * fall, 0, 0.7];
  P.uarmR = [-1.2 * fall, 0, -0.6];
  P.ulegL = [-0.7 * fall, 0, 0];
  P.llegL = [0.9 * fall, 0, 0];
}

/** Where a moment of life stands: its time, the person's own beat, breath and glance. */
interface Beat {
  t: number;
  animT: number;
  /**
   * Taken from `uid`, so that people standing together do not move in step.
   */
  own: number;
  breath: number;
  /**
   * Up to 0.35 radians either way, and 0 while a second, slower sine is not positive, so the
   * person looks ahead between glances.
   */
  look: number;
}

/**
 * The base for the other human poses. It sets head, torso and arms; the legs get no entry until
 * walking or a deed gives them one.
 */
function standing(P: Pose['P'], style: string, { breath, look }: Beat, moving: boolean): void {
  P.torso = [0.02 + breath * 0.012, 0, 0];
  P.head = [-0.02 + breath * 0.01, moving ? 0 : look, 0];
  P.uarmL = [0.04 + breath * 0.02, 0, 0.11];
  P.uarmR = [0.04 - breath * 0.02, 0, -0.11];
  P.larmL = [-0.2, 0, 0];
  P.larmR = [-0.24, 0, 0];
  P.handR = [0.5, 0, 0];
  if (style === 'shield') P.larmL = [-0.75, -0.35, 0];
  if (style === 'staff') {
    P.uarmR = [-0.42, 0, -0.12];
    P.larmR = [0.42 - 0.1, 0, 0];
    P.handR = [0.08, 0, 0.1];
  }
  if (style === '2h') {
    P.uarmR = [-0.25, 0, -0.1];
    P.larmR = [-0.7, 0, 0];
    P.handR = [-0.35, 0, 0];
  }
}

/**
 * Runs after `standing` and replaces parts of it, leaving the head, forearms and hands as they
 * were.
 */
function walking(pose: Pose, style: string, walkPhase: number): void {
  const { P } = pose;
  const step = sin(walkPhase);
  const other = cos(walkPhase);
  P.ulegL = [-step * 0.62, 0, 0];
  P.ulegR = [step * 0.62, 0, 0];
  // The knee bends further only while its own leg swings forward; `max` stops it from bending the
  // wrong way in the other half of the step.
  P.llegL = [0.15 + max(0, other) * 0.95, 0, 0];
  P.llegR = [0.15 + max(0, -other) * 0.95, 0, 0];
  P.footL = [0.1 + step * 0.2, 0, 0];
  P.footR = [0.1 - step * 0.2, 0, 0];
  P.uarmL = [step * 0.48, 0, 0.1];
  // The arm with the staff keeps the turn that `standing` gave it.
  if (style !== 'staff') P.uarmR = [-step * 0.48, 0, -0.1];
  P.torso = [0.08, -step * 0.1, 0];
  P.hips = [0, step * 0.09, 0];
  P.skirt = [step * 0.05, 0, 0];
  // Rises and sinks twice in a full stride, between -0.02 and 0.015.
  pose.rootY = Math.abs(other) * 0.035 - 0.02;
}

/** What somebody does, and for how many seconds at most. */
const deeds: Readonly<Record<string, readonly [seconds: number, act: (pose: Pose, beat: Beat) => void]>> = {
  cast: [
    0.9,
    ({ P }, { animT }) => {
      // Up within 0.25 seconds, held until 0.6 and down again at 0.9, when the deed ends.
      const up = ease(animT / 0.25) * (1 - ease((animT - 0.6) / 0.3));
      P.uarmL = [-1.9 * up, 0, 0.35 * up];
      P.larmL = [-0.5 * up, 0, 0];
      P.uarmR = [-1.7 * up - 0.1, 0, -0.3 * up];
      P.torso = [-0.12 * up, 0, 0];
      P.head = [-0.15 * up, 0, 0];
    },
  ],
  throw: [
    0.6,
    ({ P }, { animT }) => {
      const far = ease(animT / 0.18) * (1 - ease((animT - 0.2) / 0.15));
      // The arm goes back to -2.7, comes forward to -1 by 0.35 seconds and then drops to 0 by
      // 0.55.
      P.uarmR = [-2.7 * far - 1 * (1 - far) * (1 - ease((animT - 0.35) / 0.2)), 0, -0.2];
      P.larmR = [-1.1 * far, 0, 0];
      P.torso = [0, -0.5 * far + 0.3 * (1 - far), 0];
    },
  ],
  getup: [
    0.8,
    (pose, { animT }) => {
      const { P } = pose;
      // Runs from lying to standing, the reverse of a fall.
      const down = 1 - ease(animT / 0.8);
      pose.rootRx = -1.4 * down;
      pose.rootY = 0.13 * down;
      pose.rootZ = 0.7 * down;
      P.ulegL = [-0.9 * down, 0, 0];
      P.llegL = [1.3 * down, 0, 0];
    },
  ],
  sit: [
    Infinity,
    (pose, { breath }) => {
      const { P } = pose;
      // The thighs turn forward by 1.5 and the shins back by 1.45, which leaves the shins almost
      // upright. `skirt` and `hem` take the same turns so that the cloth follows the legs.
      pose.rootY = -0.36;
      P.ulegL = [-1.5, 0.1, 0];
      P.ulegR = [-1.5, -0.1, 0];
      P.skirt = [-1.5, 0, 0];
      P.hem = [1.45, 0, 0];
      P.llegL = [1.45, 0, 0];
      P.llegR = [1.45, 0, 0];
      P.uarmL = [-0.6, 0, 0.05];
      P.uarmR = [-0.6 + breath * 0.06, 0, -0.05];
      P.larmL = [-0.7, 0, 0];
      P.larmR = [-0.7, 0, 0];
    },
  ],
  work: [
    Infinity,
    ({ P }, { t, own }) => {
      const beat = sin(t * 3 + own);
      P.uarmR = [-1.1 + beat * 0.4, 0, -0.1];
      P.larmR = [-0.7 + beat * 0.3, 0, 0];
      P.uarmL = [-0.8, 0, 0.05];
      P.larmL = [-0.9, 0, 0];
      P.torso = [0.22 + beat * 0.03, 0, 0];
    },
  ],
  talk: [
    Infinity,
    ({ P }, { t, own, look }) => {
      // Two sines of different pace keep the gesture from looking like a steady beat; together
      // they stay within 0.8 either way.
      const gest = sin(t * 2.3 + own) * 0.5 + sin(t * 3.7) * 0.3;
      P.uarmR = [-0.7 + gest * 0.35, 0, -0.2];
      P.larmR = [-1.1 + gest * 0.3, 0, 0];
      P.head = [gest * 0.06, look * 0.4, gest * 0.05];
    },
  ],
  cheer: [
    Infinity,
    (pose, { t, own }) => {
      const { P } = pose;
      const up = Math.abs(sin(t * 5 + own));
      P.uarmL = [-2.7 - up * 0.2, 0, 0.3];
      P.uarmR = [-2.7 - up * 0.2, 0, -0.3];
      pose.rootY = up * 0.09;
    },
  ],
};

function humanPose(c: Posed, t: number, { walkPhase = 0, moving = false }: Context): Pose {
  const pose = still();
  const { P } = pose;
  const { anim, animT } = c;
  const style = c.stats?.style ?? 'none';
  const own = c.uid * 1.7;
  // Being dead or down outweighs everything else, and lying knocked over or asleep comes next;
  // both return before any stance is set.
  if (c.dead || c.down || anim === 'dead') {
    fallen(pose, animT);
    return pose;
  }
  if (anim === 'knock' || c.effects?.some(({ st }) => st === 'sleep')) {
    onTheBack(pose, animT);
    return pose;
  }
  const beat: Beat = {
    t,
    animT,
    own,
    breath: sin(t * 1.9 + own),
    look: sin(t * 0.31 + own) * 0.35 * (sin(t * 0.13 + own * 2) > 0 ? 1 : 0),
  };
  standing(P, style, beat, moving);
  if (moving) walking(pose, style, walkPhase);
  const deed = deeds[anim];
  // An action past its time, or one without an entry in `deeds`, leaves the standing or walking
  // pose as it is.
  if (anim === 'attack' && animT < 0.72) strike(P, style, animT);
  else if (deed && animT < deed[0]) deed[1](pose, beat);
  return pose;
}

function quadPose(c: Posed, t: number, { walkPhase = 0, moving = false }: Context): Pose {
  const pose = still();
  const { P } = pose;
  // Tips over onto its side within half a second and stays there.
  if (c.dead || c.down) {
    const fall = ease(c.animT / 0.5);
    pose.rootRz = 1.45 * fall;
    pose.rootY = -0.12 * fall;
    return pose;
  }
  const own = c.uid * 1.3;
  P.tail = [sin(t * 2 + own) * 0.06, sin(t * (moving ? 9 : 5.5) + own) * 0.45, 0];
  // The head tilts at once by 0.32 when the last sine passes 0.86, and straightens as suddenly.
  P.skull = [sin(t * 0.7 + own) * 0.1, sin(t * 0.43 + own) * 0.35, sin(t * 0.37 + own) > 0.86 ? 0.32 : 0];
  P.wingL = [0, 0.25 + sin(t * 1.3) * 0.05, 0.25 + sin(t * 1.6) * 0.07];
  P.wingR = [0, -0.25 - sin(t * 1.3) * 0.05, -0.25 - sin(t * 1.6) * 0.07];
  if (moving) {
    const phase = walkPhase * 1.35;
    // Legs on a diagonal move nearly together and half a cycle after the other pair; the 0.5 sets
    // each hind leg slightly apart from its front partner.
    for (const [leg, offset] of [
      ['FL', 0],
      ['BR', 0.5],
      ['FR', PI],
      ['BL', PI + 0.5],
    ] as const) {
      P[leg] = [sin(phase + offset) * 0.62, 0, 0];
      // Hind legs bend the opposite way to front legs, hence the negative factor.
      P[`${leg}b`] = [max(0, cos(phase + offset)) * (leg.startsWith('F') ? 0.9 : -0.7), 0, 0];
    }
    pose.rootY = Math.abs(sin(phase)) * 0.035;
    P.body = [sin(phase * 2) * 0.03, 0, 0];
  }
  if (c.anim === 'attack' && c.animT < 0.5) {
    // Half a sine wave, so the leap starts and ends at 0 and is highest at 0.25 seconds. It
    // replaces the body's turn from the gait.
    const leap = sin((PI * c.animT) / 0.5);
    P.body = [-0.38 * leap, 0, 0];
    P.head = [0.5 * leap, 0, 0];
    P.skull = [0.25 * leap, 0, 0];
    pose.rootZ = 0.32 * leap;
    pose.rootY = 0.1 * leap;
  } else if (c.anim === 'knock' && c.animT < 1.6) pose.rootRz = 1.3 * ease(c.animT / 0.3);
  else if (c.anim === 'sit') {
    P.body = [-0.5, 0, 0];
    P.BL = [-0.9, 0, 0];
    P.BR = [-0.9, 0, 0];
    P.FL = [0.5, 0, 0];
    P.FR = [0.5, 0, 0];
    P.head = [0.3, 0, 0];
    pose.rootY = -0.07;
  } else if (c.anim === 'cast' && c.animT < 0.8) P.skull = [-0.7 * sin((PI * c.animT) / 0.8), 0, 0];
  return pose;
}

function spiderPose(c: Posed, t: number, { walkPhase = 0, moving = false }: Context): Pose {
  const P: Record<string, Turn> = {};
  for (let leg = 0; leg < 8; leg++) {
    const side = leg < 4 ? -1 : 1;
    const k = leg % 4;
    // Legs 0, 2, 5 and 7 step together, and 1, 3, 4 and 6 half a cycle later, so neighbours on a
    // side alternate.
    const isFirst = side < 0 ? k % 2 === 0 : k % 2 === 1;
    const angle = 1.5 * walkPhase + (isFirst ? 0 : PI);
    const swing = moving ? 0.35 * sin(angle) : 0.03 * sin(2 * t + leg);
    const lift = moving ? 0.3 * max(0, cos(angle)) : 0;
    // The four legs of a side fan out from -0.525 to 0.525, and `side` mirrors them. A leg is
    // lifted only during half of its cycle.
    P[`leg${leg}`] = [0, (k - 1.5) * 0.35 * side + swing, side * (0.45 + lift)];
    P[`leg${leg}b`] = [0, 0, -0.2 * side];
  }
  if (c.anim === 'attack' && c.animT < 0.5) P.body = [-0.3 * sin((PI * c.animT) / 0.5), 0, 0];
  // A dead one is turned right over onto its back and lowered, at once and without easing.
  return { ...still(P), rootRz: c.dead ? PI : 0, rootY: c.dead ? -0.2 : 0 };
}

function ragePose(c: Posed, t: number): Pose {
  const P: Record<string, Turn> = {
    uarmL: [0.3 * sin(2 * t) - 0.3, 0, -0.4],
    uarmR: [0.3 * sin(2 * t + 1) - 0.3, 0, 0.4],
  };
  if (c.anim === 'attack' && c.animT < 0.6) P.uarmR = [-2 * sin((PI * c.animT) / 0.6), 0, 0.3];
  // Hovers by 0.05 up and down, and sinks by 1.5 when dead.
  return { ...still(P), rootY: 0.05 * sin(3 * t) - (c.dead ? 1.5 : 0) };
}

export function pose(model: Pick<Model, 'kind'>, c: Posed, t: number, context: Context = {}): Pose {
  if (model.kind === 'humanoid') return humanPose(c, t, context);
  if (model.kind === 'quad') return quadPose(c, t, context);
  if (model.kind === 'spider') return spiderPose(c, t, context);
  if (model.kind === 'rage') return ragePose(c, t);
  // Kinds without poses of their own only bob by 0.1, each in its own phase by `uid`, and drop by
  // 1.2 when dead.
  return { ...still(), rootY: 0.1 * sin(3 * t + (c.uid ?? 0)) - (c.dead ? 1.2 : 0) };
}
