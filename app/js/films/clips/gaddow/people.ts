/*
 * Turns a time in the song into posed actors: where they stand, how their joints bend, which face
 * they make and what they carry. member lays down a base pose, then hero, girl and several guests
 * overwrite parts of it, so the later write to a spine, neck or knee wins. Musicians, walkers and
 * dancers build their poses without it. The poses are worked out from t and the arguments, and
 * drummerArms alone keeps a result between calls. findHands and betweenHands read one.m, so the
 * matrices must be filled in before they run.
 */
import { ease, lerp } from '#kits/films/frame.ts';
import { blinkAt } from '#kits/films/song.ts';
import { hash, span } from '#kits/films/tracks.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { type ArmAngles, Ferrask } from '../kit/cast/arm.ts';
import { Cast } from '../kit/cast/cast.ts';
import { singWithHands } from '../kit/cast/singing.ts';
import type { CarriedProp, CastActor, CastPose, Triple } from '../kit/cast/types.ts';
import { CROWD_FORMS } from './cast.ts';
import { dancePose, faceFor, type Gestures, type Style, setArms, walkPose } from './motion.ts';
import { BEAT, beatAt, energyAt, punch, song } from './shots.ts';

const { sin, cos, PI, atan2, hypot, min } = Math;
type Side = 'L' | 'R';
export type Spot = readonly [x: number, z: number];

export const pose = (x: number, z: number, ry = 0): CastPose => ({ x, z, ry });
export const actor = (id: string, form: string, stands: CastPose): CastActor => ({ id, form, pose: stands });
export const blink = (t: number, seed: number): boolean => blinkAt(t, seed) > 0.5;

export interface MemberOptions {
  at: Spot;
  ry?: number;
  arms?: string;
  gest?: Gestures;
  ts?: number;
  face?: string;
  seed?: number;
  /** The head, turned to the left and leant. */
  look?: number;
  tilt?: number;
  props?: CarriedProp[];
  dance?: Style;
}
/** Somebody who stands somewhere and hears the music. */
export function member(
  id: string,
  form: string,
  t: number,
  { at: [x, z], ry = 0, arms, gest, ts = 0, face = 'calm', seed = 1, look = 0, tilt = 0, props, dance }: MemberOptions,
): CastActor {
  const stands: CastPose = { ...pose(x, z, ry), face, blink: blink(t, seed) };
  if (dance) dancePose(stands, dance, t, seed);
  else {
    const b = beatAt(t);
    const nod = energyAt(t) * song.bob(t, 0.1);
    // The seed shifts the phases, so that neighbours with different seeds do not sway as one; the
    // beat term comes round once in four beats.
    stands.spine = [0.02, 0.02 * sin(0.7 * t + seed), 0.02 * sin((PI * b) / 2 + seed)];
    stands.neck = [0.05 * nod, look + 0.04 * sin(0.5 * t + seed * 2), tilt];
    stands.hipL = [0.04 * nod, 0, 0.07];
    stands.hipR = [0.04 * nod, 0, 0.07];
    stands.knL = [0.08 * nod, 0, 0];
    stands.knR = [0.08 * nod, 0, 0];
  }
  // gest wins over arms, and somebody standing with neither gets 'rest'. A dancer with neither
  // keeps the arms that dancePose left.
  if (gest || arms || !dance) setArms(stands, form, ts, t, gest ?? [[0, arms ?? 'rest']]);
  return { id, form, pose: stands, ...(props && { props }) };
}
export const idle = (
  id: string,
  form: string,
  x: number,
  z: number,
  ry: number,
  t: number,
  arms: string,
  face: string,
  seed: number,
): CastActor => member(id, form, t, { at: [x, z], ry, arms, face, seed });

// ── The two who sing ──

export interface HeroOptions {
  mode?: 'floor' | 'crouch';
  at?: Spot;
  ry?: number;
  gest?: Gestures;
  ts?: number;
  mood?: string;
  look?: number;
  nod?: number;
  tilt?: number;
  face?: string;
  lean?: number;
  props?: CarriedProp[];
}
/**
 * Takes place, blink and arms from member, then replaces face, neck and spine with moves scaled by
 * the energy of the song. The modes come after that because they overwrite joints once more:
 * 'floor' ignores look, nod and tilt, while 'crouch' scales its bend with lean.
 */
export function hero(t: number, options: HeroOptions = {}): CastActor {
  const { mode, at = [0.5, -0.75], ry = 0, mood = 'smile', look = 0, nod = 0, tilt = 0, lean = 1 } = options;
  const one = member('hero', 'gaddowHero', t, { ...options, at, ry, seed: 1 });
  const { pose: stands } = one;
  const e = energyAt(t);
  const b = beatAt(t);
  stands.face = options.face ?? faceFor('hero', t, mood);
  stands.neck = [nod + 0.09 * e * punch(t), look + 0.05 * sin((PI * b) / 2), tilt + 0.05 * e * sin(PI * b)];
  stands.spine = [0.03 * e * song.bob(t), 0.07 * e * sin((PI * b) / 2), 0.045 * e * sin(PI * b)];
  if (mode === 'floor')
    Object.assign(stands, {
      ground: false,
      y: -0.82,
      hipL: [1.42, 0, 0.22],
      hipR: [1.5, 0, 0.16],
      knL: [0.35, 0, 0],
      knR: [0.12, 0, 0],
      spine: [-0.12, 0.05 * sin(PI * b), 0.06 * sin(PI * b)],
      neck: [-0.55, 0, 0.08 * sin(PI * b)],
    });
  // At lean 0.5 the hips bend by 0.425 and the knees by 0.55; at 0 the legs are straight. The else
  // below belongs to this test, so 'floor' can still reach the singing hands.
  if (mode === 'crouch')
    Object.assign(stands, {
      hipL: [0.85 * lean, 0, 0.1],
      hipR: [0.85 * lean, 0, 0.1],
      knL: [1.1 * lean, 0, 0],
      knR: [1.1 * lean, 0, 0],
      spine: [0.4 * lean, 0, 0],
      neck: [-0.3 * lean + nod, look, tilt],
    });
  // Turned to the wall of his stall, he has no room for it.
  else if (options.face === undefined && ry === 0) singWithHands(one, song, 'hero', t);
  return one;
}

export type GirlOptions = Partial<MemberOptions> & { nod?: number; mode?: 'seat' };
export const GIRL = [1.5, -0.86] as const;
/**
 * The options are spread after place, turn and seed, so a caller can replace these, while face is
 * taken out first to give member and faceFor the same default. Sitting has to follow member, which
 * writes the legs of somebody standing.
 */
export function girl(t: number, { nod = 0, mode, face = 'smile', ...options }: GirlOptions = {}): CastActor {
  const one = member('girl', 'gaddowGirl', t, { at: GIRL, ry: -PI / 2, seed: 5, ...options, face });
  const b = beatAt(t);
  one.pose.face = faceFor('girl', t, face);
  one.pose.neck = [nod + 0.07 * energyAt(t) * punch(t), options.look ?? 0, (options.tilt ?? 0) + 0.05 * sin(PI * b)];
  one.pose.hair = 0.12 * sin(PI * b);
  if (mode === 'seat') sit(one.pose, -0.43);
  singWithHands(one, song, 'girl', t);
  return one;
}

/** On the lid. */
export function sit(stands: CastPose, y = -0.39): CastPose {
  // Writes into the pose it was given and returns the same object. Hips and knees near 1.5 radians
  // make almost right angles; neck, face and arms stay as they were.
  return Object.assign(stands, {
    ground: false,
    y,
    hipL: [1.5, 0, 0.12],
    hipR: [1.5, 0, 0.12],
    knL: [1.55, 0, 0],
    knR: [1.55, 0, 0],
  });
}

// ── People with work ──

export const BOARD: CarriedProp = { id: 'gaddowBoard', part: 'foreL', at: [-0.05, -0.27, 0.05], rot: [-0.5, 0, 0] };
export function doorman(t: number, ts: number, { gest }: { gest?: Gestures } = {}): CastActor {
  return member('doorman', 'gaddowDoorman', t, {
    at: [-0.62, -0.85],
    ry: 0.35,
    gest: gest ?? [[0, 'cross']],
    ts,
    face: 'scowl',
    seed: 9,
    look: 0.1,
    props: [BOARD],
  });
}

/**
 * The middle of the stall between -2 and -1. The drums are built from the same KIT points, so a
 * change there moves both the drum and the stick that hits it.
 */
export const KIT_X = -1.5;
/** Where the tips of the sticks strike. */
export const KIT = { hat: [KIT_X - 0.27, 0.86, -0.66], snare: [KIT_X + 0.12, 0.68, -0.68] } as const;
export interface Stick {
  side: Side;
  tip: V;
  /**
   * Empty until findHands has run.
   */
  hand?: V;
}
export interface Drummer extends CastActor {
  sticks: Stick[];
}
/**
 * The arms are solved against this trunk, and drummer() keeps its spine unchanged. A spine that
 * moved from frame to frame would carry the solved hands off the drums.
 */
const seated: CastPose = {
  x: KIT_X,
  z: -1.15,
  ry: 0,
  ground: false,
  y: -0.36,
  hipL: [1.4, 0, 0.14],
  hipR: [1.4, 0, 0.14],
  knL: [1.35, 0, 0],
  knR: [1.35, 0, 0],
  spine: [0.12, 0, 0],
};
const LIFT = 0.12;
let drumming: Record<Side, { low: ArmAngles; high: ArmAngles }> | undefined;
/** Solved once: each hand on its drum and above it. */
export function drummerArms(): Record<Side, { low: ArmAngles; high: ArmAngles }> {
  if (drumming) return drumming;
  const form = 'gaddowDrum';
  const inv = Ferrask.invRigid(Cast.solve(form, seated).torso);
  const arm = (side: Side) => {
    const [x, y, z] = side === 'R' ? KIT.hat : KIT.snare;
    // The hand belongs beside, above and behind the tip: for the hat at x -1.77 it goes to x
    // -1.85, y 0.96, z -0.88, and 0.12 higher for the raised arm. inv brings that point into the
    // frame of the torso.
    const place = (lift: number) => M4.point(inv, [x + (side === 'R' ? -0.08 : 0.08), y + 0.1 + lift, z - 0.22]);
    const low = Ferrask.ik(form, side, place(0), [0.75, -0.25, 0.3, 1.35]);
    return { low, high: Ferrask.ik(form, side, place(LIFT), low) };
  };
  drumming = { L: arm('L'), R: arm('R') };
  return drumming;
}
export function drummer(t: number): Drummer {
  const arms = drummerArms();
  const b = beatAt(t);
  const stands: CastPose = {
    ...seated,
    neck: [0.1 + 0.2 * punch(t) * energyAt(t), 0.12 * sin((PI * b) / 4), 0.06 * sin(PI * b)],
    hair: 0.5 * sin(PI * b),
    face: energyAt(t) > 0.85 && punch(t) > 0.4 ? 'beam' : 'bliss',
    grips: 'hold',
  };
  const sticks = (['L', 'R'] as const).map((side): Stick => {
    // Blends from the raised arm at k = 0 to the arm on the drum at k = 1, angle by angle.
    const k = song.stickAt(side === 'R' ? 'hat' : 'snare', t);
    const { low, high } = arms[side];
    Ferrask.setArm(
      stands,
      side,
      high.map((angle, at) => lerp(angle, low[at]!, k)),
    );
    const [x, y, z] = side === 'R' ? KIT.hat : KIT.snare;
    // The tip rises 1.4 times as far as the hand: it is 0.184 above the drum at k = 0, 0.1 at one
    // half and 0.016 at the strike.
    return { side, tip: [x, y + 0.016 + LIFT * 1.4 * (1 - k), z] };
  });
  return { id: 'drum', form: 'gaddowDrum', pose: stands, sticks };
}
/** Hands are known when the arms are. */
export function findHands(one: CastActor): void {
  // Actors without sticks pass through untouched, so the whole cast can be sent here.
  if (!('sticks' in one)) return;
  const fore = Cast.dimsOf(one.form).fore + 0.06;
  for (const stick of (one as Drummer).sticks) stick.hand = M4.point(one.m![`fore${stick.side}`], [0, -fore, 0.012]);
}

export function guitarist(t: number, [x, z]: Spot, ry: number, { face }: { face?: string } = {}): CastActor {
  const form = 'gaddowGuitar';
  const b = beatAt(t);
  const hit = punch(t);
  const stands: CastPose = {
    ...pose(x, z, ry),
    spine: [0.18 + 0.12 * hit, 0.05 * sin((b * PI) / 2), 0.03 * sin(b * PI)],
    neck: [0.25 + 0.28 * hit, 0.1 * sin((b * PI) / 4), 0.06 * sin((b * PI) / 2)],
    hipL: [0.12, 0, 0.18],
    hipR: [0.12, 0, 0.18],
    knL: [0.2 + 0.12 * hit, 0, 0],
    knR: [0.2 + 0.12 * hit, 0, 0],
    hair: 0.12 * sin(2 * PI * b),
    face: face ?? (hit > 0.6 ? 'shout' : 'grit'),
  };
  // Counted from the song's offset, the strum is at 1 on the beat and comes round twice in it; the
  // busker's comes round once.
  const prop = Ferrask.play(stands, form, 'gaddowArrow', {
    strum: 0.5 + 0.5 * cos((2 * PI * (t - song.offset)) / (BEAT / 2)),
    fret: 0.25 + 0.45 * (0.5 + 0.5 * sin(1.3 * t)),
  });
  return { id: 'guitar', form, pose: stands, props: [prop] };
}

export function busker(t: number, isMoving: boolean, at: Spot = [3.5, -0.75], ry = 0): CastActor {
  const form = 'gaddowBusker';
  const b = beatAt(t);
  const stands: CastPose = { ...pose(at[0], at[1], ry), face: 'calm', blink: blink(t, 21) };
  if (isMoving) {
    stands.neck = [0.12, 0.08 * sin((PI * b) / 2), 0];
    stands.spine = [0.06, 0.05 * sin((PI * b) / 2), 0];
  }
  const prop = Ferrask.play(stands, form, 'gaddowAcoustic', {
    strum: 0.5 + 0.5 * cos((2 * PI * (t - song.offset)) / BEAT),
    fret: isMoving ? 0.4 + 0.2 * sin(0.9 * t) : 0.45,
  });
  return { id: 'busker', form, pose: stands, props: [prop] };
}

// ── Who comes and goes ──

export interface WalkOptions {
  ry?: number;
  face?: string;
  props?: CarriedProp[];
  arms?: string;
}
export function walker(
  id: string,
  form: string,
  t: number,
  from: Spot,
  to: Spot,
  t0: number,
  t1: number,
  { ry, face = 'calm', props, arms }: WalkOptions = {},
): CastActor {
  const k = span(t, t0, t1);
  const [dx, dz] = [to[0] - from[0], to[1] - from[1]];
  const [x, z] = [from[0] + dx * k, from[1] + dz * k];
  // Steps follow the distance and not the time, so the feet keep pace with the ground at whatever
  // speed: half a cycle for 0.7 units, three halves for 2.1.
  const phase = ((hypot(dx, dz) * k) / 0.7) * PI;
  // atan2(dx, dz) makes 0 face +z and a quarter turn face +x; a walk without distance gives 0.
  const walks = pose(x, z, ry ?? atan2(dx, dz));
  // The stride swells over the first 8% of the way and shrinks over the last 8%: at k = 0.04 the
  // quotient is 0.5. The 0.2 is its base.
  walkPose(walks, phase, 0.2 + 0.8 * ease(min(k, 1 - k) / 0.08));
  if (arms) setArms(walks, form, 0, t, [[0, arms]]);
  walks.blink = blink(t, x);
  walks.face = id === 'hero' || id === 'girl' ? faceFor(id, t, face) : face;
  return { id, form, pose: walks, ...(props && { props }) };
}

export interface DancerExtra {
  face?: string;
  props?: CarriedProp[];
}
export function dancer(
  form: string,
  x: number,
  z: number,
  ry: number,
  t: number,
  seed: number,
  style: Style = 'sway',
  { face, props }: DancerExtra = {},
): CastActor {
  const dances = dancePose({ ...pose(x, z, ry), blink: blink(t, seed) }, style, t, seed);
  dances.face = face ?? (hash(seed, 3) > 0.5 ? 'grin' : 'smile');
  // The id comes from the seed, so two dancers on stage together need different seeds.
  return { id: `d${seed}`, form, pose: dances, ...(props && { props }) };
}

const queueArms = ['cross', 'pockets', 'rest', 'hips', 'chest'] as const;
const queueFaces = ['calm', 'smile', 'smug', 'calm'] as const;
/**
 * k moves the looks up the queue while places, ids, arms and faces stay with the position: at k =
 * 1 the first place gets the form that the second had. It must be a whole number from 0 up, since
 * a negative remainder finds nothing in the list. Odd places stand 0.55 further left, which makes
 * a zigzag.
 */
export const queueCast = (t: number, k = 0): CastActor[] =>
  Array.from({ length: 9 }, (_, i) =>
    idle(
      `q${i}`,
      CROWD_FORMS[(i + k) % CROWD_FORMS.length]!,
      -1.55 - 0.55 * (i % 2),
      -0.9 + 0.62 * i,
      0.95 * PI + 0.4 * (hash(i, 7) - 0.5),
      t,
      queueArms[i % 5]!,
      queueFaces[i % 4]!,
      i + k,
    ),
  );

export const CUP: CarriedProp = { id: 'gaddowCup', part: 'foreR', at: [0, -0.26, 0.04] };
export function bandAtBar(t: number): CastActor[] {
  const h = PI / 2 + 0.1;
  const one = (id: string, at: Spot, ry: number, arms: string, face: string, seed: number, props?: CarriedProp[]) =>
    member(id, `gaddow${id[0]!.toUpperCase()}${id.slice(1)}`, t, { at, ry, arms, face, seed, ...(props && { props }) });
  const band = [
    one('hero', [7, -1.6], h, 'sip', 'grin', 1, [CUP]),
    one('guitar', [6.9, -0.9], h - 0.2, 'chest', 'smug', 2),
    one('bass', [7.1, -2.4], h + 0.3, 'hips', 'calm', 3),
    one('dj', [6.6, -0.2], h - 0.4, 'pocket', 'sly', 4),
    one('drum', [6.6, -3.1], h + 0.5, 'cross', 'grin', 5),
  ];
  band[0]!.pose.face = faceFor('hero', t, 'grin');
  return band;
}

// ── Guests of the stalls ──

export const onFore = (id: string, at: Triple, rot?: Triple): CarriedProp => ({
  id,
  part: 'foreR',
  at,
  ...(rot && { rot }),
});
/**
 * Offsets count in the frame of the right forearm, where negative y runs down towards the hand.
 */
export const TRAY = onFore('gaddowTray', [0.1, -0.27, 0.04], [PI / 2, 0, 0]);
export const PUFF = onFore('gaddowPuff', [0, -0.26, 0.05]);
export const PAIL = onFore('gaddowPail', [0, -0.28, 0.02]);
export const HEARTS = onFore('gaddowHearts', [0.22, -0.27, 0.04]);
export const REMOTE = onFore('gaddowRemote', [0.1, -0.27, 0.05], [PI / 2, 0, 0]);

export function creamGuest(t: number, ts: number, isEating: boolean): CastActor {
  const one = member('cream', 'gaddowCream', t, {
    at: [2.5, -1.12],
    gest: [[0, isEating ? 'eat' : 'tray']],
    face: 'cream',
    seed: 8,
    props: [isEating ? PUFF : TRAY],
  });
  sit(one.pose);
  // Wipes the sway that member wrote, so that the trunk is still; eating brings back a nod, about
  // 1.4 times a second and timed by ts.
  one.pose.spine = [0, 0, 0];
  one.pose.neck = isEating ? [0.1 + 0.08 * sin(9 * ts), 0, 0] : [0, 0, 0];
  return one;
}

/** He sleeps as people in uniform do: upright, and on duty. */
export function sleeper(t: number, [x, z]: Spot = [-1.5, -1.2], ry = 0): CastActor {
  const breath = 0.02 * sin(1.6 * t);
  const one = member('sleeper', 'gaddowSleeper', t, { at: [x, z], ry, arms: 'sleep', face: 'sleep', seed: 30 });
  // Breath is added to the spine and taken from the neck, so the two forward angles still sum to
  // 0.85 and the head stays quiet. One breath lasts about 3.9 seconds.
  Object.assign(one.pose, {
    spine: [0.55 + breath, 0, 0.1],
    neck: [0.3 - breath, 0.3, 0.2],
    knL: [0.2, 0, 0],
    knR: [0.2, 0, 0],
    hipL: [0.1, 0, 0.06],
    hipR: [0.1, 0, 0.06],
  });
  return one;
}

/** The middle between both hands, for what they hold together. */
export const betweenHands = (one: CastActor): V => {
  const fore = Cast.dimsOf(one.form).fore + 0.04;
  return V3.lerp(M4.point(one.m!.foreL, [0, -fore, 0]), M4.point(one.m!.foreR, [0, -fore, 0]), 0.5);
};
