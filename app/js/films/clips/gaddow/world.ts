/*
 * Turns a moment of the song, and the shot running at it, into a World: camera, light, doors, dogs
 * and posed actors for one frame. worldFor looks up the shot's cam in SCENES, calls that scene
 * with the time, the progress and the shot, then places the actors, finds their hands and adds
 * grade and lens. The scenes keep nothing here between calls and build their actors anew from t.
 * They may change a pose after building it, because placement follows their return. Worlds are
 * assembled by view, mostly through wcView, streetView or a shot maker, so that required fields
 * have a value.
 */
import { lerp, progressOf, rise, type Shot } from '#kits/films/frame.ts';
import { drift, span } from '#kits/films/tracks.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { Cast } from '../kit/cast/cast.ts';
import type { CastWorld } from '../kit/cast/stage.ts';
import type { CastActor } from '../kit/cast/types.ts';
import type { Dog } from './cast.ts';
import type { Gestures, Style } from './motion.ts';
import {
  bandAtBar,
  busker,
  CUP,
  creamGuest,
  type DancerExtra,
  dancer,
  doorman,
  drummer,
  findHands,
  type GirlOptions,
  girl,
  guitarist,
  HEARTS,
  type HeroOptions,
  hero,
  idle,
  member,
  PAIL,
  queueCast,
  REMOTE,
  type Spot,
  sit,
  sleeper,
  TRAY,
  walker,
} from './people.ts';
import { beatAt, MORNING, WHITE } from './shots.ts';

const { sin, cos, PI } = Math;
type Point = readonly number[];

/**
 * The mode also picks the colour grade. 'stall', 'hall', 'girlStall' and 'backlit' have no entry
 * in grades, so gradeFor gives them its fallback. A new mode compiles without a grade, because
 * that table is Partial.
 */
export type LightMode = 'stall' | 'hall' | 'girlStall' | 'backlit' | 'club' | 'street' | 'bar' | 'white' | 'macro';
export interface WorldLight {
  mode: LightMode;
  /** Where the light of a stall hangs. */
  key?: Spot;
  /** How green the hall is, 0 to 1. */
  green?: number;
  cold?: boolean;
  bright?: boolean;
}
/**
 * What one frame needs. The optional fields are left out rather than filled with defaults, while
 * set, cast, light, doors and dogs get a value from view even when a scene does not mention them.
 */
export interface World extends CastWorld {
  set: 'wc' | 'club' | 'street';
  cast: readonly CastActor[];
  light: WorldLight;
  /** Angles of the stalls' doors. */
  doors: Readonly<Record<number, number>>;
  /**
   * A range along z, the axis that crowdShot mirrors. Keep from below to: when crowdShot flips the
   * floor it negates the two ends and also swaps them.
   */
  crowd?: { from?: number; to?: number };
  dogs: readonly Dog[];
  leash?: boolean;
  /** The girl's stall, seen through the hole. */
  hole?: boolean;
  /**
   * k is how far it is out, from 0 to 1, and t is the song time, handed on so that it can move
   * while it is out.
   */
  tongue?: { k: number; t: number };
  /** 1 is locked. */
  latch?: number;
  signOn?: number;
  dark?: number;
  /**
   * Any value other than 0 also changes the grade, though just for light modes without a grade of
   * their own; see gradeFor.
   */
  blur?: number;
  macro?: boolean;
  /** Neither the drums nor what one sits on in a stall: there is a broom, or room to lie down. */
  noKit?: boolean;
  /** Doors that the camera looks through. */
  hides?: readonly number[];
  /** A pail stands on the drums. */
  pail?: boolean;
}
/**
 * What a scene may override. The eye, the target and the field of view are excluded because they
 * are positional arguments of view, and view spreads these fields last, so they would otherwise
 * replace the arguments silently.
 */
type Fields = Partial<Omit<World, 'eye' | 'at' | 'fov'>>;
/**
 * t is song time, u is the progress through the shot from progressOf, and shot gives start and
 * end. Moves tied to u stretch with the length of the shot; moves tied to t - start keep their
 * pace and are cut off if the shot is too short.
 */
type Scene = (t: number, u: number, shot: Shot) => World;

/** Between the singer's stall and the girl's. */
export const HOLE: V = [1, 1.42, -0.78];
/**
 * A little off HOLE on the girl's side of the wall: 0.04 further in x, 0.03 higher and 0.02
 * deeper. The wall stands at x = 1, so a lens at 1.04 is already past it.
 */
export const SEE_EYE: V = [1.04, 1.45, -0.8];

/**
 * The spread comes last and is shallow. A light or doors given in fields replaces the default
 * object whole, so a new light must name its mode again, and a key present with the value
 * undefined would wipe out the default. That is why optional entries are spread in conditionally
 * elsewhere.
 */
export const view = (eye: Point, at: Point, fov: number, fields: Fields = {}): World => ({
  eye,
  at,
  fov,
  set: 'wc',
  cast: [],
  light: { mode: 'hall' },
  doors: {},
  dogs: [],
  ...fields,
});
/**
 * Because fields follow cast, a cast inside fields replaces the one given as an argument.
 * girlSmile has to allow for this.
 */
const wcView = (eye: Point, at: Point, fov: number, cast: readonly CastActor[], fields: Fields = {}): World =>
  view(eye, at, fov, { set: 'wc', cast, ...fields });
/**
 * Passing a light replaces { mode: 'street' } entirely, so the morning shots repeat the mode
 * beside bright.
 */
const streetView = (eye: Point, at: Point, fov: number, cast: readonly CastActor[], fields: Fields = {}): World =>
  view(eye, at, fov, { set: 'street', light: { mode: 'street' }, cast, ...fields });

/**
 * Stall k reaches from x = k to k + 1, so its middle is k + 0.5: the singer's stall 0 is lit at
 * 0.5, the girl's stall 1 lies around 1.5, and stall -2 is lit at -1.5. The same numbers are the
 * keys of doors and the entries of hides.
 */
const stall = (x: number, z: number): WorldLight => ({ mode: 'stall', key: [x, z] });
const hall = (green = 0): WorldLight => ({ mode: 'hall', green });

// ── Makers of shots ──

interface Close extends Omit<HeroOptions, 'face' | 'gest'> {
  /**
   * Pairs of a time and a gesture name, where the time counts from the start of the shot, not of
   * the song. The makers pass ts = t - start along with the list for this reason.
   */
  g?: Gestures;
  face?: (ts: number) => string;
  /**
   * Steps the camera sideways, 0.2 per unit, while the target shifts by 0.03 per unit, so the
   * singer is seen at more of an angle. With s = 0.6 the eye starts at x = 0.62 and aims at 0.518;
   * a negative s goes to the other side.
   */
  s?: number;
  /**
   * How far the eye slides in x during the shot; dy and dz instead offset both ends of the move.
   */
  dx?: number;
  dy?: number;
  dz?: number;
  ay?: number;
  fov?: number;
  roll?: number;
  fields?: Fields;
}
/** The singer in his stall, so near that the door need not be opened. */
export const stallClose =
  ({
    g = [],
    face,
    s = 0,
    dx = 0.03,
    dy = 0,
    dz = 0,
    ay = 0,
    fov = 36,
    roll = 0,
    fields,
    ...options
  }: Close = {}): Scene =>
  (t, u, { start }) => {
    const ts = t - start;
    // The face key is added just when a face function was given. A plain face: undefined would
    // still be a key, and could override the face that goes with the mood.
    const one = hero(t, { ...options, gest: g, ts, ...(face && { face: face(ts) }) });
    // With the defaults the eye moves from z = -0.02 to -0.08, towards the target at -0.75, and
    // from x = 0.5 to 0.53. Both ends have z below 0, inside the line of the doors, so this shot
    // needs no hides unless dz brings the camera out.
    const from = [0.5 + 0.2 * s, 1.58 + dy, -0.02 + dz];
    const to = [0.5 + 0.2 * s + dx, 1.58 + dy, -0.08 + dz];
    return wcView(drift(from, to, u), [0.5 + 0.03 * s, 1.6 + ay, -0.75], fov, [one], {
      up: [sin(roll), cos(roll), 0],
      light: stall(0.5, -0.7),
      ...fields,
    });
  };

/**
 * Here at is the point the camera looks at. The hero's own at is omitted from the options so that
 * the two cannot be confused, which also means he stands at his default place in these shots.
 */
interface Wide extends Omit<HeroOptions, 'at' | 'gest'> {
  g?: Gestures;
  eye?: Point;
  eye2?: Point;
  at?: Point;
  fov?: number;
  fields?: Fields;
}
/**
 * The camera stands outside, at z = 0.62 moving to 0.56, so door 0 is between it and the singer
 * and has to be hidden. An eye passed in by a caller still gets hides: [0], unless fields says
 * otherwise.
 */
export const stallWide =
  ({
    g = [],
    eye = [0.5, 1.82, 0.62],
    eye2 = [0.48, 1.8, 0.56],
    at = [0.5, 1.15, -0.9],
    fov = 50,
    fields,
    ...options
  }: Wide = {}): Scene =>
  (t, u, { start }) =>
    wcView(drift(eye, eye2, u), at, fov, [hero(t, { ...options, gest: g, ts: t - start })], {
      light: stall(0.5, -0.7),
      hides: [0],
      ...fields,
    });

/**
 * Called anew for each frame, with the time in the shot first and the song time second. What it
 * returns is spread after the maker's defaults, so it can override at, ry, face and even ts.
 */
type GirlActs = (ts: number, t: number) => GirlOptions;
/** What he sees through the hole. */
export const seeShot =
  (acts: GirlActs = () => ({}), at: Point = [1.6, 1.42, -0.82], fov = 62): Scene =>
  (t, u, { start }) => {
    // The eye creeps just 0.02 in x over the shot: it is at a hole, and a larger move would give
    // that away. Door 1 is set to 0 explicitly, so the girl is seen in a closed stall.
    const ts = t - start;
    return wcView(drift(SEE_EYE, V3.add(SEE_EYE, [0.02, 0, 0]), u), at, fov, [girl(t, { ts, ...acts(ts, t) })], {
      light: { mode: 'girlStall', key: [1.5, -0.7] },
      hole: true,
      doors: { 1: 0 },
    });
  };
export const girlPose =
  (acts: GirlActs, eye: Point, eye2: Point = eye, at: Point = [1.5, 1.42, -0.86], fov = 40): Scene =>
  (t, u, { start }) => {
    // Door 1 stands at 1.75, wide open, since the eye may be outside, as in girl1 where it starts
    // at z = 0.7. ry: 0 turns her to face +z, towards the door, unless acts gives another angle.
    const ts = t - start;
    return wcView(drift(eye, eye2, u), at, fov, [girl(t, { ry: 0, ts, ...acts(ts, t) })], {
      light: { mode: 'girlStall', key: [1.5, -0.86] },
      doors: { 1: 1.75 },
    });
  };
export const girlSmile =
  (acts: GirlActs = () => ({ face: 'smile' }), f = 0, fields: Fields = {}): Scene =>
  (t, u, { start }) => {
    const ts = t - start;
    // She stands at z = 1.4 and ry = PI turns her towards -z, where the camera is. f pulls the
    // camera back, lowers the target and widens the lens together: with f = 0.1 the eye starts at
    // z = 0.7, the target is at y = 1.5 and the field of view is 30.8.
    const one = girl(t, { at: [0.6, 1.4], ry: PI, face: 'smile', ts, ...acts(ts, t) });
    return wcView(
      drift([0.62, 1.56, 0.8 - f], [0.6, 1.55, 0.86 - f], u),
      [0.6, 1.52 - 0.2 * f, 1.4],
      30 + 8 * f,
      [one, ...(fields.cast ?? [])],
      { light: { mode: 'backlit' }, ...fields, cast: [one, ...(fields.cast ?? [])] },
    );
  };

/**
 * The order matches the way crowdShot takes the tuple apart. Angles and z are written for the
 * unmirrored floor, and a missing ry means PI.
 */
type Featured = readonly [form: string, x: number, z: number, ry?: number, style?: Style, extra?: DancerExtra];
interface CrowdOptions {
  eye: Point;
  eye2?: Point;
  at: Point;
  fov?: number;
  feat?: readonly Featured[];
  /**
   * The first featured dancer gets this seed and the following ones count up from it, so seed 40
   * with four dancers uses 40 to 43. Reordering feat therefore changes who gets which seed.
   */
  seed?: number;
  mirror?: boolean;
  /**
   * Leaving it out gives the default range from -6.5 to 6.5; null is the way to ask for no rows,
   * since a default parameter replaces undefined but not null.
   */
  crowd?: { from: number; to: number } | null;
  fields?: Fields;
}
/** The dance floor. Written as one sees it from the turntables; usually it is shown from the other side. */
export const crowdShot =
  ({
    eye,
    eye2 = eye,
    at,
    fov = 42,
    feat = [],
    seed = 0,
    mirror = true,
    crowd = { from: -6.5, to: 6.5 },
    fields,
  }: CrowdOptions): Scene =>
  (t, u) => {
    // Mirrors a point by negating z and leaves x alone. The defaults of 0 are there because a
    // Point is a list of unknown length, so each coordinate could be undefined to the type
    // checker.
    const flip = ([x = 0, y = 0, z = 0]: Point): V => [x, y, mirror ? -z : z];
    // An actor with angle ry faces (sin ry, cos ry) in x and z. Negating z therefore means PI -
    // ry, not -ry. The first dancer of floor1, at z = 0.1 with PI - 0.2, ends up at z = -0.1 with
    // 0.2. Position, angle and camera must be flipped together or the dancers show their backs.
    const cast = feat.map(([form, x, z, ry = PI, style, extra], i) =>
      dancer(form, x, mirror ? -z : z, mirror ? PI - ry : ry, t, seed + i, style, extra),
    );
    // Negating a range turns it round, so the ends are swapped to keep from below to: 2 to 6 would
    // become -6 to -2. A null crowd passes through, and the spread below then adds no crowd key.
    const rows = crowd && (mirror ? { from: -crowd.to, to: -crowd.from } : crowd);
    return view(drift(flip(eye), flip(eye2), u), flip(at), fov, {
      set: 'club',
      light: { mode: 'club' },
      cast,
      ...(rows && { crowd: rows }),
      ...fields,
    });
  };

// ── Dogs ──

export const trots = (ts: number, more: Pick<Dog, 'x' | 'z' | 'ry'> & Partial<Dog>): Dog => ({
  walk: 1,
  phase: 9.5 * ts,
  wag: 11 * ts,
  tailUp: 0.6,
  ...more,
});
/**
 * The tail follows whatever clock the caller passes; the callers here give song time, so a cut
 * does not restart it. more comes last and can replace a default, as dogCream does with a faster
 * wag.
 */
const sits = (t: number, more: Pick<Dog, 'x' | 'z' | 'ry'> & Partial<Dog>): Dog => ({
  walk: 0,
  phase: 0,
  wag: 9 * t,
  tailUp: 0.3,
  sits: true,
  ...more,
});

// ── Guests ──

const clerk = (t: number, ts: number, form: string, gest: Gestures, face: string, ry = 0, look = 0): CastActor =>
  member('clerk', form, t, { at: [2.5, -0.8], ry, gest, ts, face, look, seed: 12 });
/**
 * She holds the pail as a prop here. In drumsPail it stands on the drums instead, so that scene
 * builds her with member directly, without PAIL but with the same seed 13.
 */
const maid = (t: number, ry: number, face: string, look: number, tilt = 0): CastActor =>
  member('maid', 'gaddowMaid', t, {
    at: [-0.5, -0.8],
    ry,
    gest: [[0, 'pail']],
    face,
    look,
    tilt,
    seed: 13,
    props: [PAIL],
  });
const blind = (t: number, at: Spot, ry: number, face = 'smile'): CastActor =>
  member('blind', 'gaddowBlind', t, {
    at,
    ry,
    gest: [[0, 'hearts']],
    face,
    look: 0.25 * sin(1.4 * t),
    seed: 16,
    props: [HEARTS],
  });
const inventor = (t: number, x: number, z: number, ry: number, face: string, look = 0): CastActor =>
  member('inventor', 'gaddowInventor', t, {
    at: [x, z],
    ry,
    gest: [[0, 'remote']],
    face,
    look,
    seed: 18,
    props: [REMOTE],
  });
const tank = (t: number, x: number, z: number, ry: number, arms: string, face: string, seed = 14): CastActor =>
  idle('tank', 'gaddowTank', x, z, ry, t, arms, face, seed);
/** He turns from one foot to the other. */
const inNeed = (one: CastActor, t: number): CastActor => {
  // The two legs are half a cycle apart and the negative half of each sine is cut to 0, so one
  // foot is down while the other rises. When b ends in .25 the left hip is at 0.35 and its knee at
  // 0.665 while the right leg is straight; at .75 it is the reverse.
  const b = beatAt(t);
  const lift = (k: number) => Math.max(0, sin(PI * b * 2 + k)) * 0.35;
  // Writes into the actor it was given and returns that same actor, so pass one that was just
  // built. Hips and knees from its gesture are overwritten; arms and face stay.
  one.pose.hipL = [lift(0), 0, -0.02];
  one.pose.knL = [lift(0) * 1.9, 0, 0];
  one.pose.hipR = [lift(PI), 0, -0.02];
  one.pose.knR = [lift(PI) * 1.9, 0, 0];
  return one;
};

/** With the light on, all of them are as they were a moment ago; only their faces know. */
const caught = (cast: readonly CastActor[], faces: readonly string[]): readonly CastActor[] =>
  cast.map((one, at) => ({ ...one, pose: { ...one.pose, face: faces[at % faces.length]!, blink: false } }));

/** Everybody who was in the way, before the door behind which somebody is at last. */
function choir(t: number): CastActor[] {
  // Each is turned slightly towards x = 1.5, where the cameras of this scene are close to. At x =
  // -0.75 the angle is PI - 0.36 and at x = 2.95 it is PI + 0.232. Whoever stands further out
  // turns further in.
  const one = (id: string, form: string, x: number, z: number, style: Style, face = 'smile', extra?: DancerExtra) => {
    // The seed mixes the length of the id with the place, which keeps the movements apart even for
    // ids of equal length: 'maid' gives 28.3 and 'bass' 27.55. Moving someone in x changes the
    // seed too.
    const dances = dancer(`gaddow${form}`, x, z, PI + (x - 1.5) * 0.16, t, id.length * 7 + x * 3, style, {
      face,
      ...extra,
    });
    // The id that dancer gave is replaced by the name of the role, matching ids such as 'clerk',
    // 'maid' and 'robot' used when the same figures appear in other scenes.
    return { ...dances, id };
  };
  const crowd: CastActor[] = [
    one('doorman', 'Doorman', -0.75, 1.75, 'sway', 'smug'),
    one('clerk', 'ClerkHero', 2.95, 1.7, 'fist', 'beam'),
    one('maid', 'Maid', 0.1, 2.3, 'sway', 'happy'),
    one('cream', 'Cream', 2.2, 2.35, 'sway', 'cream'),
    one('bass', 'Bass', -0.15, 1.45, 'head'),
    one('robot', 'Robot', 3.7, 2.3, 'up'),
    one('roller', 'Roller', 1.15, 2.5, 'up', 'beam'),
    one('drum', 'Drum', -1.5, 2.3, 'up', 'beam'),
    { ...sleeper(t, [-2.35, 2.0], PI), id: 'sleeper' },
  ];
  const pair = [
    hero(t, { at: [1.15, 1.35], ry: PI, mood: 'grin' }),
    girl(t, { at: [1.9, 1.35], ry: PI + 0.1, face: 'happy' }),
  ];
  return [...pair, ...crowd];
}

// ── Every camera ──

const F = 'gaddowF';
const M = 'gaddowM';
/**
 * Follows the same line as the walker in carpet, from z = -0.6 to 5.2 in 4.2, so that the dog can
 * be put beside him. Change both together, or the leash no longer fits.
 */
const onStreet = (ts: number): Spot => [0.1, -0.6 + 5.8 * span(ts, 0, 4.2)];

/**
 * The keys are the cam names in the rows of shots.ts. Helpers such as stallClose and crowdShot are
 * called while this object is being built, so they have to be defined above it; pairView may stand
 * below because it is a hoisted function and is not called until a frame is drawn.
 */
const SCENES: Readonly<Record<string, Scene>> = {
  // ── The way in ──
  arrive(t, u, { start, end }) {
    // The walk begins before the cut and ends after it, so the band is already moving in the first
    // frame and has not yet stopped in the last.
    const [t0, t1] = [start - 0.4, end + 0.6];
    return streetView(
      drift([1.6, 1.62, 2.4], [1.5, 1.6, 2.2], u),
      [-0.4, 1.45, -0.6],
      40,
      [
        doorman(t, t - start, {
          gest: [
            [0, 'board'],
            [0.6, 'stop'],
          ],
        }),
        walker('hero', 'gaddowHero', t, [0.6, 3.2], [0.1, 0.2], t0, t1, { face: 'smug' }),
        walker('guitar', 'gaddowGuitar', t, [1.2, 3.8], [0.7, 0.9], t0, t1),
        walker('bass', 'gaddowBass', t, [-0.2, 4.2], [-0.4, 1.2], t0, t1),
      ],
      { dark: 0.2 },
    );
  },
  /** Whoever is last has been last since yesterday. */
  queue(t, u, { start }) {
    const dog = sits(t, { x: -0.7, z: 3.15, ry: -0.5, look: 0.5 * sin(0.9 * t), up: 0.3, tongue: 0.5 });
    return streetView(
      drift([1.5, 1.5, 4.9], [1.1, 1.55, 4.3], u),
      [-1.55, 1.15, 1.6],
      46,
      [
        ...queueCast(t).slice(0, 7),
        tank(t, -1.35, 3.6, PI - 0.5, 'cross', 'calm'),
        walker('walker', 'gaddowWalker', t, [-0.35, 3.8], [-0.35, 3.8], start, start + 1, {
          ry: PI - 0.7,
          face: 'tired',
        }),
        doorman(t, 0),
      ],
      { dogs: [dog], leash: true },
    );
  },
  floor1: crowdShot({
    eye: [0.9, 1.7, -3],
    eye2: [0.2, 1.62, -2.7],
    at: [0, 1.3, 0.2],
    seed: 40,
    feat: [
      [`${F}2`, -0.55, 0.1, PI - 0.2, 'up'],
      [`${M}4`, 0.45, 0.5, PI + 0.2, 'fist'],
      [`${F}1`, 1.35, 0.1, PI + 0.3, 'sway'],
      [`${M}3`, -1.5, 0.7, PI - 0.3, 'head'],
    ],
  }),
  toWc(t, _u, { start, end }) {
    const ts = t - start;
    // The shot has two parts. Until 3.2 look is 0 and the camera follows its path through the
    // dancers; from 3.2 to 4.4 eye, target and lens all blend to a raised close view, with the
    // field of view going from 48 to 30. One value drives all three so that they arrive together.
    const look = rise(ts, 3.2, 4.4);
    const eye = drift([-3.2, 1.7, 5.4], [-5.6, 1.66, 2.4], span(ts, 0, 3.2));
    const at = V3.lerp([-5.5, 1.4, 2], [-8.9, 1.4, -1.5], rise(ts, 0, 3.2));
    return view(V3.lerp(eye, [-8.1, 1.95, -0.6], look), V3.lerp(at, [-9.9, 2.1, -1.95], look), lerp(48, 30, look), {
      set: 'club',
      light: { mode: 'club' },
      crowd: { from: -6.5, to: -3.5 },
      cast: [
        walker('hero', 'gaddowHero', t, [-4.5, 3.2], [-8.7, -1.4], start - 0.2, end - 0.4),
        dancer(`${F}1`, -6.6, 2.6, 1.2, t, 301, 'sway'),
        dancer(`${M}2`, -5.2, 0.4, 0.6, t, 302, 'fist'),
        dancer(`${F}3`, -7.4, 0.9, 1.6, t, 303, 'up'),
        dancer(`${M}4`, -3.4, 1.4, 0.2, t, 304, 'sway'),
        dancer('gaddowPink', -6.4, 1.9, 2.4, t, 305, 'head'),
      ],
    });
  },
  enter(t, u, { start, end }) {
    return wcView(
      drift([3.2, 1.7, 2.6], [3, 1.68, 2.4], u),
      [-1.8, 1.25, 0.2],
      46,
      [
        walker('hero', 'gaddowHero', t, [-4.4, 1.6], [-0.2, 0.7], start, end + 0.4),
        idle('m3', `${M}3`, -1.6, 0.45, PI / 2, t, 'cross', 'smug', 1),
        idle('f2', `${F}2`, -1.15, 0.6, -PI / 2, t, 'hips', 'smile', 2),
        tank(t, 1.6, 1.8, -2.2, 'pockets', 'calm', 3),
      ],
      { light: hall(1) },
    );
  },
  // Negative door numbers need brackets, because -1 is not a valid literal key. Doors not named
  // here get their angle from doorAngle: 0.12 for odd numbers other than 1, negative ones
  // included, and 0 for the rest. So -3 and 3 are ajar while 0 and 1 are shut.
  chat(t, u) {
    return wcView(
      drift([0.6, 1.75, 2.9], [0.4, 1.74, 2.85], u),
      [0.4, 1.2, -0.3],
      52,
      [
        idle('m1', `${M}1`, -1.3, 0.55, 0.4, t, 'pocket', 'smile', 1),
        idle('f3', `${F}3`, -0.85, 0.85, PI + 0.6, t, 'cross', 'grin', 2),
        idle('m2', `${M}2`, 2.4, 0.6, -0.3, t, 'hips', 'calm', 3),
        idle('f1', `${F}1`, 2.9, 0.75, PI - 0.5, t, 'chest', 'smile', 4),
      ],
      { light: hall(0.6), doors: { [-1]: 0.4, 2: 0.8 } },
    );
  },
  heroNose(t, u, { start }) {
    const ts = t - start;
    const gest: Gestures = [
      [0, 'nose'],
      [0.9, 'rest'],
    ];
    return wcView(
      drift([-0.35, 1.62, 1.95], [-0.3, 1.62, 1.9], u),
      [-0.4, 1.58, 0.9],
      34,
      [
        hero(t, { at: [-0.4, 0.9], ry: 0.15, gest, ts, mood: 'smug' }),
        member('guitar', 'gaddowGuitar', t, { at: [-0.95, 0.6], ry: 0.35, arms: 'cross', face: 'grin' }),
        member('bass', 'gaddowBass', t, { at: [0.3, 0.55], ry: -0.3, arms: 'hips', seed: 3 }),
      ],
      { light: hall(1) },
    );
  },
  twoGirls(t, u, { start, end }) {
    return wcView(
      drift([0.6, 1.66, 2.6], [0.7, 1.64, 2.5], u),
      [3.6, 1.2, -0.2],
      46,
      [
        walker('f1', `${F}1`, t, [4.4, 1.2], [3.5, -0.4], start, end, { face: 'grin' }),
        walker('f3', `${F}3`, t, [4.9, 1.5], [3.6, 0.1], start + 0.2, end + 0.3, { face: 'smile' }),
        walker('doorman', 'gaddowDoorman', t, [1.5, 2.2], [-1.2, 1.4], start, end + 1.2),
      ],
      { light: hall(0.5), doors: { 3: 1.6 } },
    );
  },

  // ── The singer's own stall ──
  wide1: stallWide({
    mood: 'happy',
    g: [
      [0, 'rest'],
      [0.3, 'out'],
      [1.3, 'chest'],
    ],
  }),
  close1: stallClose({ mood: 'soft', s: 0.6, look: -0.12, g: [[0, 'ear']], fov: 42 }),
  close2: stallClose({ mood: 'happy', fov: 40, g: [[0, 'stop']], dy: -0.03 }),
  close5: stallClose({ mood: 'happy', s: -0.4, fov: 44, g: [[0, 'up']], dy: 0.02, roll: -0.1 }),
  turn(t, u, { start }) {
    const ts = t - start;
    // Three phases: he swings from almost backwards, 0.8 PI, to 0.15 by 0.7, stays there while he
    // points, then turns to -1.3 between 2.9 and 3.4. Both branches give 0.15 at 0.7, which keeps
    // the turn free of a jump; change that angle in both.
    const ry = ts < 0.7 ? lerp(0.8 * PI, 0.15, rise(ts, 0, 0.7)) : lerp(0.15, -1.3, rise(ts, 2.9, 3.4));
    const gest: Gestures = [
      [0, 'rest'],
      [1.5, 'pointL'],
      [2.6, 'rest'],
    ];
    const one = hero(t, { ry, gest, ts, mood: ts < 1.5 ? 'surprised' : 'grin' });
    return wcView(drift([0.42, 1.6, 0], [0.46, 1.6, -0.04], u), [0.5, 1.6, -0.72], 34, [one], {
      light: { ...stall(0.5, -0.7), cold: true },
    });
  },
  spin(t, u) {
    // The camera looks steeply down, so turning the picture means turning the up vector in the x
    // and z plane rather than tilting it from y. Over the shot it goes round by 1.15 PI, a bit
    // more than half a turn.
    const roll = 1.15 * PI * rise(u, 0, 1);
    const one = hero(t, { mode: 'floor', at: [0.42, -1], ry: 0.2, gest: [[0, 'up']], mood: 'grin' });
    return wcView([0.45, 1.55, -0.62], [0.42, 0.62, -0.98], 46, [one], {
      up: [sin(roll), 0, -cos(roll)],
      light: stall(0.5, -0.7),
      noKit: true,
    });
  },
  bend(t, u, { start }) {
    const lean = 0.4 + 0.6 * rise(t - start, 0.1, 0.9);
    const one = hero(t, { mode: 'crouch', at: [0.62, -0.75], ry: PI / 2, lean, gest: [[0, 'rest']], mood: 'sly' });
    return wcView(drift([0.42, 1.85, 0.6], [0.44, 1.82, 0.5], u), [0.65, 1, -0.9], 50, [one], {
      light: stall(0.5, -0.7),
      hides: [0],
    });
  },
  doorOpen(t, u, { start }) {
    const one = hero(t, { gest: [[0, 'cross']], mood: 'smug' });
    // Door 0 starts at 0 and swings to 1.75 between 0.5 and 0.85. The camera stays outside and the
    // door is not hidden, so he is covered until it opens.
    return wcView(drift([0.5, 1.6, 1.5], [0.5, 1.6, 1.2], u), [0.5, 1.35, -0.6], 46, [one], {
      light: stall(0.5, -0.7),
      doors: { 0: 1.75 * rise(t - start, 0.5, 0.85) },
    });
  },

  // ── What else one can do behind a door ──
  /** From behind it looks like what it always looks like. Then he turns around. */
  busker(t, u, { start }) {
    const ry = lerp(PI, -0.6, rise(t - start, 0.75, 1.25));
    return wcView(
      drift([3.5, 1.55, 0.95], [3.48, 1.6, 0.6], u),
      [3.5, 1.35, -0.75],
      44,
      [busker(t, true, [3.5, -0.75], ry)],
      { light: hall(), doors: { 3: 1.75 } },
    );
  },
  buskerWide(t, u, { start, end }) {
    return wcView(
      drift([-0.6, 1.7, 2.9], [-0.5, 1.7, 2.8], u),
      [2.4, 1.2, -0.2],
      50,
      [
        busker(t, false, [4.35, 1], -0.85),
        walker('hero', 'gaddowHero', t, [0.2, 1.9], [2.2, 1.2], start - 0.4, end + 0.6, { face: 'smug' }),
        walker('m3', `${M}3`, t, [-1.5, 1], [1.4, 1.4], start, end + 1),
      ],
      { light: hall(0.4), doors: { 3: -1.6, 2: 0 } },
    );
  },
  drums1(t, u) {
    return wcView(
      drift([-1, 1.55, 2.3], [-1.05, 1.56, 2.2], u),
      [-2, 1.1, -0.7],
      48,
      [
        member('roller', 'gaddowRoller', t, { at: [-2.5, -0.8], ry: 0.1, face: 'grin', seed: 7, dance: 'up' }),
        drummer(t),
      ],
      { light: hall(0.3), doors: { [-3]: -1.6, [-2]: -1.6 } },
    );
  },
  /** Where her pail went. */
  drumsPail(t, u, { start }) {
    // Her face changes at 1.1, in the middle of the turn from -2.1 to -0.6 that runs from 0.9 to
    // 1.4, so she is already scowling when she comes round to the camera.
    const ts = t - start;
    return wcView(
      drift([-0.95, 1.55, 2.05], [-1, 1.54, 1.85], u),
      [-1.75, 1.1, -0.5],
      46,
      [
        member('roller', 'gaddowRoller', t, { at: [-2.5, -0.8], ry: 0.1, face: 'beam', seed: 7, dance: 'head' }),
        drummer(t),
        member('maid', 'gaddowMaid', t, {
          at: [-0.72, 0.32],
          ry: -2.1 + 1.5 * rise(ts, 0.9, 1.4),
          gest: [[0, 'hips']],
          ts,
          face: ts < 1.1 ? 'shock' : 'scowl',
          seed: 13,
        }),
      ],
      { light: hall(0.3), doors: { [-3]: -1.6, [-2]: -1.6 }, pail: true },
    );
  },
  creamFace(t, u, { start }) {
    return wcView(
      drift([2.48, 1.22, -0.5], [2.5, 1.22, -0.55], u),
      [2.5, 1.18, -1.12],
      34,
      [creamGuest(t, t - start, true)],
      { light: stall(2.5, -0.75), doors: { 2: 1.75 } },
    );
  },
  creamWide(t, u, { start }) {
    return wcView(
      drift([2.5, 1.85, 0.75], [2.48, 1.82, 0.6], u),
      [2.5, 0.9, -1.1],
      50,
      [creamGuest(t, t - start, false)],
      { light: stall(2.5, -0.75), doors: { 2: 1.75 } },
    );
  },
  clerk1(t, u, { start }) {
    return wcView(
      drift([2.55, 1.66, 0.8], [2.52, 1.64, 0.7], u),
      [2.5, 1.3, -0.8],
      44,
      [clerk(t, t - start, 'gaddowClerk', [[0, 'tie']], 'calm')],
      { light: stall(2.5, -0.8), doors: { 2: 1.75 } },
    );
  },
  clerk2(t, u, { start }) {
    const ts = t - start;
    const gest: Gestures = [
      [0, 'tie'],
      [0.45, 'rip'],
      [1.4, 'hips'],
    ];
    // The costume is swapped at 0.6, shortly after the 'rip' gesture begins at 0.45, so the
    // movement covers the change. The seed stays 12 in clerk whatever the form, as he is the same
    // man.
    const [form, face] = ts > 0.6 ? ['gaddowClerkHero', 'grin'] : ['gaddowClerk', 'calm'];
    return wcView(
      drift([2.5, 1.55, 0.55], [2.5, 1.56, 0.45], u),
      [2.5, 1.38, -0.8],
      40,
      [clerk(t, ts, form!, gest, face!)],
      { light: stall(2.5, -0.8), doors: { 2: 1.75 } },
    );
  },
  clerk3(t, u, { start }) {
    const gest: Gestures = [
      [0, 'tie'],
      [1.2, 'glasses'],
      [2.2, 'hips'],
    ];
    return wcView(
      drift([2.45, 1.6, 0.55], [2.47, 1.6, 0.5], u),
      [2.5, 1.5, -0.8],
      36,
      [clerk(t, t - start, 'gaddowClerkHero', gest, 'smug', 0.15, 0.2)],
      { light: stall(2.5, -0.8), doors: { 2: 1.75 } },
    );
  },
  /** Evil sleeps at this hour; two women would like a photograph. */
  clerkPoses(t, u, { start }) {
    const ts = t - start;
    return wcView(
      drift([1.9, 1.6, 3], [1.8, 1.55, 2.75], u),
      [1.75, 1.25, 0.6],
      42,
      [
        member('clerk', 'gaddowClerkHero', t, {
          at: [1.8, 0.75],
          ry: 0.05,
          gest: [
            [0, 'hips'],
            [0.9, 'pointUp'],
          ],
          ts,
          face: 'smug',
          seed: 12,
        }),
        member('f4', `${F}4`, t, { at: [1.05, 0.85], ry: 0.7, arms: 'clap', face: 'laugh', seed: 4, look: 0.2 }),
        member('pink', 'gaddowPink', t, { at: [2.6, 0.9], ry: -0.6, arms: 'chest', face: 'love', seed: 6 }),
      ],
      { light: hall(0.3), doors: { 2: 1.4 } },
    );
  },
  // Inside this method maid(...) is the helper defined above, not the method itself: a method in
  // an object literal does not create a variable of its name. The same goes for busker, blind,
  // sleeper and tank.
  maid(t, u, { start, end }) {
    return wcView(
      drift([0.9, 1.65, 2.4], [0.8, 1.64, 2.3], u),
      [-0.4, 1.2, -0.6],
      46,
      [
        maid(t, 0.3, 'surprised', 0.3 * sin(1.2 * t)),
        walker('f4', `${F}4`, t, [2.4, 1], [-2.6, 0.8], start - 0.6, end + 0.8, { face: 'smile' }),
        walker('pink', 'gaddowPink', t, [3, 1.3], [-2, 1.1], start - 0.4, end + 1, { face: 'grin' }),
      ],
      { light: hall(), doors: { [-1]: 1.75 } },
    );
  },
  maidClose(t, u) {
    return wcView(
      drift([-0.45, 1.6, 0], [-0.47, 1.6, -0.05], u),
      [-0.5, 1.56, -0.8],
      30,
      [maid(t, 0.2, 'sad', 0.25 * sin(1.6 * t), 0.15)],
      { light: stall(-0.5, -0.8), doors: { [-1]: 1.75 } },
    );
  },
  blind(t, u) {
    return wcView(drift([-0.5, 1.66, -0.05], [-0.5, 1.66, -0.1], u), [-0.5, 1.5, -1], 38, [blind(t, [-0.5, -1], 0)], {
      light: stall(-0.5, -1),
      doors: { [-1]: 1.75 },
    });
  },
  sleeper(t, u) {
    return wcView(drift([-1.25, 1.75, -0.2], [-1.3, 1.74, -0.25], u), [-1.5, 1.5, -1.5], 42, [sleeper(t)], {
      light: stall(-1.5, -1),
      doors: { [-2]: 1.75 },
      noKit: true,
    });
  },
  /** Nothing wakes him: neither the song about him nor those who dance to it. */
  sleeperAgain(t, u) {
    return wcView(
      drift([-1.1, 1.6, 2.5], [-1.3, 1.55, 1.8], u),
      [-1.5, 1.15, -0.6],
      44,
      [sleeper(t), dancer(`${F}2`, -2.35, 0.55, 0.5, t, 61, 'up'), dancer(`${M}4`, -0.62, 0.6, -0.5, t, 62, 'fist')],
      { light: hall(0.2), doors: { [-2]: -1.6 }, noKit: true },
    );
  },
  robotWalk(t, u, { start, end }) {
    return wcView(
      drift([1.4, 1.65, 2.8], [1.2, 1.64, 2.75], u),
      [-0.4, 1.25, -0.4],
      46,
      [
        idle('robot', 'gaddowRobot', -0.5, -0.85, 0.2, t, 'out', 'calm', 17),
        inventor(t, -0.2, 0.5, -0.6, 'smug'),
        walker('f2', `${F}2`, t, [-3, 1.15], [2.6, 1], start - 0.8, end + 1.5, { face: 'smile' }),
        walker('m2', `${M}2`, t, [3.2, 1.45], [-2.6, 1.3], start - 0.5, end + 1.5),
      ],
      { light: hall(), doors: { [-1]: 1.75 } },
    );
  },
  robot(t, u, { start }) {
    const ts = t - start;
    const gest: Gestures = [
      [0, 'out'],
      [0.6, 'pointUp'],
      [1.3, 'out'],
      [1.9, 'wave'],
    ];
    return wcView(
      drift([-0.25, 1.55, 1.05], [-0.3, 1.56, 1], u),
      [-0.4, 1.3, -0.55],
      48,
      [
        member('robot', 'gaddowRobot', t, { at: [-0.5, -0.85], ry: 0.4, gest, ts, seed: 17 }),
        inventor(t, -0.1, -0.1, -0.5, ts > 1.2 ? 'grin' : 'smug', -0.3),
      ],
      { light: stall(-0.4, -0.6), doors: { [-1]: -1.6 } },
    );
  },

  // ── The girl next door ──
  girl1: girlPose(
    (ts) => ({
      mode: 'seat',
      gest: [
        [0, 'hold'],
        [2.9, 'ear'],
      ],
      face: ts > 3.2 ? 'open|oh' : 'bliss',
      look: ts > 3 ? -0.4 : 0,
      at: [1.5, -1.1],
    }),
    [1.5, 1.5, 0.7],
    [1.5, 1.35, 0.25],
    [1.5, 1.02, -1],
    44,
  ),
  girl2: girlPose(
    () => ({ ry: -0.35, look: -0.5, gest: [[0, 'ear']], face: 'soft' }),
    [1.75, 1.5, -0.02],
    [1.72, 1.5, -0.06],
    [1.48, 1.46, -0.86],
    38,
  ),
  see1: seeShot(() => ({ ry: -PI / 2 + 0.7, look: -0.2, arms: 'chest', face: 'happy' })),
  see2: seeShot((ts) => ({ face: ts > 1 ? 'surprised' : 'soft', look: 0.1, tilt: 0.1 })),
  see3: seeShot((ts) => ({ face: 'happy', nod: -0.05, look: 0.12 * sin(2 * ts), arms: 'point' })),
  see4: seeShot(() => ({ face: 'smug', tilt: -0.14, arms: 'cross' })),
  see5: seeShot((ts) => ({
    face: 'sly',
    look: 0.15,
    tilt: 0.12,
    gest: [
      [0, 'rest'],
      [0.7, 'hips'],
    ],
    ts,
  })),
  smile1: girlSmile(() => ({ face: 'dreamy', tilt: 0.08 }), 0.1),
  /** For the first time without a wall. */
  smile2(t, u) {
    // They stand at x = 0.98 and 0.3 with opposite offsets of 0.85 from PI, so each is turned half
    // to the other and half to the lens. The camera passes z = 0 during the move, where door 0
    // would be in the way.
    const one = hero(t, { at: [0.98, 1.42], ry: PI + 0.85, mood: 'soft', tilt: 0.06 });
    const other = girl(t, { at: [0.3, 1.42], ry: PI - 0.85, face: u > 0.5 ? 'happy' : 'soft', tilt: -0.06 });
    return wcView(drift([0.64, 1.6, -0.08], [0.64, 1.58, 0.06], u), [0.64, 1.48, 1.4], 36, [one, other], {
      light: { mode: 'backlit' },
      hides: [0],
    });
  },
  hole1: (t, u, { start }) => {
    const one = hero(t, {
      at: [0.46, -0.9],
      ry: 0.42,
      gest: [[0, 'pointL']],
      ts: t - start,
      mood: 'surprised',
      look: 0.3,
    });
    return wcView(drift([0.4, 1.62, 0.02], [0.44, 1.6, -0.02], u), [0.7, 1.5, -0.86], 48, [one], {
      light: stall(0.5, -0.7),
    });
  },
  hole2: (t, u) => {
    const one = hero(t, { at: [0.5, -0.92], ry: 0.7, gest: [[0, 'beckon']], mood: 'happy', look: 0.25, tilt: 0.1 });
    return wcView(drift([0.36, 1.56, 0.02], [0.4, 1.55, -0.02], u), [0.72, 1.46, -0.88], 46, [one], {
      light: stall(0.5, -0.7),
    });
  },
  whisper(t, u, { start }) {
    const ts = t - start;
    const guitar = member('guitar', 'gaddowGuitar', t, {
      at: [-0.48, -0.7],
      ry: PI / 2,
      gest: [[0, 'walls']],
      face: 'sly',
      seed: 1,
    });
    // Overrides part of the pose that member has made, so he stands higher and bends over the wall
    // into the singer's stall. It has to follow member, and it takes effect because placement
    // comes after the scene returns.
    Object.assign(guitar.pose, { lift: 1, spine: [0.55, 0.05 * sin(2 * t), 0], neck: [0.3, -0.3, 0] });
    const one = hero(t, {
      at: [0.3, -0.62],
      ry: -0.35,
      gest: [
        [0, 'rest'],
        [1.1, 'stop'],
      ],
      ts,
      mood: ts < 1.1 ? 'surprised' : 'smug',
      look: 0.45,
      tilt: -0.12,
    });
    return wcView(drift([0.78, 1.72, 0.18], [0.76, 1.73, 0.13], u), [0.06, 2.12, -0.7], 50, [one, guitar], {
      light: stall(0.5, -0.7),
      hides: [0],
    });
  },
  tongue(t, u, { start }) {
    const ts = t - start;
    // The product of a rise and a reversed rise makes a plateau: 0 until 0.35, 1 from 0.6 to 1.7,
    // and 0 again from 1.95. The singer's mood reads the same k, so his shock lasts about as long
    // as the tongue is out.
    const k = rise(ts, 0.35, 0.6) * (1 - rise(ts, 1.7, 1.95));
    const one = hero(t, { at: [0.44, -0.94], ry: 0.6, mood: k > 0.3 ? 'shock' : 'dreamy', nod: 0.08, look: 0.35 });
    return wcView(drift([0.5, 1.68, -0.02], [0.54, 1.66, -0.06], u), [0.76, 1.46, -0.84], 44, [one], {
      light: stall(0.5, -0.7),
      tongue: { k, t },
    });
  },
  /** Hers turns: she comes out. */
  latch(t, _u, { start }) {
    const ts = t - start;
    // The latch goes from 1 to 0 between 0.45 and 0.7, and the door starts to move at 0.95, so it
    // is unlocked before it opens. The camera drifts by k instead of u and therefore backs away
    // with the door.
    const k = rise(ts, 0.95, 1.7);
    const one = girl(t, { at: [1.84, -0.32], ry: 0.12, face: 'sly', tilt: -0.12 });
    return wcView(
      drift([1.72, 1.33, 0.45], [2.02, 1.52, 1.05], k),
      drift([1.775, 1.3, 0], [1.86, 1.48, -0.1], k),
      34,
      [one],
      {
        light: hall(0.2),
        doors: { 1: 0.5 * k },
        latch: 1 - rise(ts, 0.45, 0.7),
      },
    );
  },
  /** One wall, two people, one song. */
  pair: (t, u) => pairView(t, u, 'happy', 'happy', [[0, 'chest']], [[0, 'chest']]),
  pair2: (t, u) => pairView(t, u, 'grin', 'soft', [[0, 'up']], [[0, 'up']]),
  pair3: (t, u, { start }) => {
    const lean = rise(t - start, 1.2, 2.4);
    const world = pairView(t, u, 'dreamy', 'dreamy', [[0, 'rest']], [[0, 'rest']], lean);
    return world;
  },
  // The eye is less than 0.17 from the target, so near has to be tiny or the lips would be cut
  // away. worldFor sets the same near and far for shots whose scene is 'macro'; a change to the
  // values here alone has no effect on such a shot.
  lips: (_t, u) =>
    view([0.006, 0.004, lerp(0.16, 0.145, u)], [0, -0.004, 0], 24, {
      macro: true,
      hole: true,
      near: 0.005,
      far: 5,
      light: { mode: 'macro' },
    }),

  // ── The hall ──
  tank(t, u) {
    return wcView(
      drift([1.2, 1.62, 2.4], [1.3, 1.62, 2.3], u),
      [2.4, 1.3, 0.2],
      44,
      [
        tank(t, 2.6, 0.45, PI - 0.2, 'hips', 'smug'),
        idle('pink', 'gaddowPink', 2, 0.6, PI + 0.6, t, 'chest', 'smile', 15),
      ],
      { light: hall(0.7), doors: { 2: 0.6, 3: 0.3 } },
    );
  },
  tankKnocks(t, u) {
    return wcView(
      drift([-0.95, 1.6, 2.1], [-0.85, 1.6, 1.95], u),
      [0.5, 1.3, 0.3],
      44,
      [inNeed(tank(t, 0.62, 0.55, PI + 0.45, 'knock', 'smile'), t)],
      { light: hall(0.6) },
    );
  },
  party(t, u) {
    return wcView(
      drift([-2.6, 1.7, 2.8], [-2.3, 1.7, 2.7], u),
      [1, 1.2, 0.2],
      48,
      [
        dancer(`${F}2`, -0.6, 0.6, 0.8, t, 121, 'sway'),
        dancer(`${M}4`, 0.1, 0.8, PI - 0.4, t, 122, 'fist'),
        dancer(`${F}3`, 1.4, 1, PI + 0.3, t, 123, 'up'),
        dancer(`${M}1`, 2.2, 0.7, -0.6, t, 124, 'sway'),
        idle('doorman', 'gaddowDoorman', -1.8, 1.4, 0.9, t, 'cross', 'scowl', 125),
      ],
      { light: hall(0.9), doors: { [-1]: 0.4, 1: 0, 2: 0.7 } },
    );
  },
  /** The doorman, too, is only a man with a beat. */
  party2(t, u) {
    // The same four forms and seeds as in party, at new places. white1 repeats these places almost
    // exactly, with the same door angles, so that the cut at WHITE seems to catch this very dance;
    // move someone here and they must move there too.
    return wcView(
      drift([0.2, 1.8, 3.05], [0.4, 1.7, 2.7], u),
      [0.4, 1.2, 0.2],
      50,
      [
        dancer(`${F}2`, -0.9, 0.6, 0.3, t, 121, 'up'),
        dancer(`${M}4`, 1.9, 0.7, -0.3, t, 122, 'fist'),
        dancer(`${F}3`, 2.8, 1.1, -0.5, t, 123, 'up'),
        dancer(`${M}1`, -1.8, 1, 0.5, t, 124, 'sway'),
        { ...dancer('gaddowDoorman', 0.5, 1.1, 0, t, 125, 'head', { face: 'bliss' }), id: 'doorman' },
      ],
      { light: hall(0.9), doors: { [-1]: 0.4, 1: 0.9, 2: 0.7 } },
    );
  },
  /** Two who were meant for one another, and one who holds the controls. */
  date1(t, u, { start }) {
    const ts = t - start;
    return wcView(
      drift([-0.3, 1.6, 2.7], [-0.2, 1.56, 2.4], u),
      [-0.2, 1.25, 0.5],
      42,
      [
        blind(t, [-0.75, 0.7], 1.2, 'happy'),
        member('robot', 'gaddowRobot', t, {
          at: [0.28, 0.75],
          ry: -0.9,
          gest: [
            [0, 'out'],
            [1, 'chest'],
          ],
          ts,
          seed: 17,
        }),
        inventor(t, 1.25, 0.45, -0.7, 'shock', -0.2),
      ],
      { light: hall(0.2), doors: { [-1]: 1.2 } },
    );
  },
  date2(t, u, { start }) {
    const ts = t - start;
    return wcView(
      drift([0.4, 1.65, 3.1], [0.25, 1.6, 2.9], u),
      [0.15, 1.2, 0.5],
      46,
      [
        blind(t, [-0.5, 0.7], 1.2, 'love'),
        member('robot', 'gaddowRobot', t, {
          at: [0.2, 0.75],
          ry: -0.9,
          gest: [
            [0, 'chest'],
            [0.5, 'kissOut'],
          ],
          ts,
          tilt: 0.2,
          seed: 17,
        }),
        inventor(t, 1.2, 0.45, -0.7, 'cry', -0.2),
        busker(t, true, [-1.5, 0.75], 0.5),
      ],
      { light: hall(0.2), doors: { [-1]: 1.2 } },
    );
  },
  /** He has been second in the line for an hour. The first one is asleep. */
  queueTank(t, u) {
    // The target swings from x = 2.3, near the sleeper, to 1.75, near the one waiting behind him,
    // so the reason for the wait is seen first. The swing runs between 0.1 and 0.8 of the shot,
    // which lets the picture settle at both ends.
    return wcView(
      drift([0.2, 1.55, 3], [0.9, 1.5, 2.7], u),
      drift([2.3, 1.15, 0.8], [1.75, 1.2, 0.8], rise(u, 0.1, 0.8)),
      42,
      [
        sleeper(t, [2.75, 0.62], -PI / 2 + 0.45),
        inNeed(tank(t, 1.55, 1, PI / 2 - 0.75, 'hold', 'scared'), t),
        idle('q1', `${M}1`, 0.55, 1.05, PI / 2 - 0.5, t, 'cross', 'tired', 5),
      ],
      { light: hall(0.5), noKit: true },
    );
  },
  tankFace(t, u) {
    return wcView(
      drift([1.62, 1.62, 2.15], [1.6, 1.62, 2], u),
      [1.5, 1.52, 0.9],
      36,
      [inNeed(tank(t, 1.5, 0.9, 0.1, 'hold', sin(2.5 * t) > 0 ? 'cry' : 'scared'), t)],
      { light: hall(0.15) },
    );
  },
  /** What he sees: one word, and it swims. */
  tankSees(t, u) {
    // One sway drives position, lens, tilt and blur, so they swim together. As it runs from -1 to
    // 1 the field of view goes from 21 to 27 and the blur from 0.2 to 1.2. The blur does not reach
    // 0, which would make gradeFor switch grades in mid shot.
    const sway = sin(PI * beatAt(t));
    return wcView([1.6 + 0.03 * sway, 1.55, lerp(1.2, 0.8, u)], [1.74, 1.34, 0], 24 + 3 * sway, [], {
      light: hall(0.6),
      latch: 1,
      up: [0.08 * sway, 1, 0],
      blur: 0.7 + 0.5 * sway,
    });
  },
  dogHall(t, u, { start }) {
    const ts = t - start;
    // The dog and the target share x, so it keeps its place in the picture. The dog covers 2.05 in
    // x, and so does the walker from -2.2 to -0.15; change one path without the other and the
    // leash stretches.
    const x = lerp(-1.3, 0.75, u);
    return wcView(
      drift([-0.4, 0.75, 2.9], [0.2, 0.72, 2.8], u),
      [x - 0.15, 0.7, 0.5],
      46,
      [
        walker('walker', 'gaddowWalker', t, [-2.2, 0.75], [-0.15, 0.75], start - 0.2, start + 2.3, {
          face: 'tired',
          arms: 'rest',
        }),
      ],
      { light: hall(0.2), dogs: [trots(ts, { x, z: 0.6, ry: PI / 2, look: 0.5 })], leash: true },
    );
  },
  /** A hero is there when he is needed. The door opens to the other side. */
  rescue(t, u, { start }) {
    const ts = t - start;
    // The door gives way between 1.9 and 2.4. gives fades out the pulling, which swings between 0
    // and 1 with the beat, and at the same time carries the clerk aside from x = 0.5 to -0.12.
    const gives = rise(ts, 1.9, 2.4);
    const pull = (1 - gives) * (0.5 + 0.5 * sin(2 * PI * beatAt(t)));
    // The door opens from 2.75 to 3 and shuts again from 3.85 to 4.05. It starts after gives has
    // reached 1, so the clerk is out of the doorway by then.
    const opens = rise(ts, 2.75, 3) * (1 - rise(ts, 3.85, 4.05));
    const clerkPulls = member('clerk', 'gaddowClerkHero', t, {
      at: [lerp(0.5, -0.12, gives), 0.5 + 0.06 * pull],
      ry: lerp(PI, 0.75, gives),
      gest: [
        [0, 'walls'],
        [1.9, 'out'],
      ],
      ts,
      face: gives < 0.5 ? 'grit' : opens > 0.2 ? 'shock' : 'tired',
      seed: 12,
    });
    // While he pulls, back, hips and knees are set by hand. Once gives is 1 the pose from member
    // and its 'out' gesture is left alone.
    if (gives < 1) {
      clerkPulls.pose.spine = [-0.34 * pull, 0, 0];
      clerkPulls.pose.knL = [0.5 * pull, 0, 0];
      clerkPulls.pose.knR = [0.5 * pull, 0, 0];
      clerkPulls.pose.hipL = [0.42 * pull, 0, 0.14];
      clerkPulls.pose.hipR = [0.42 * pull, 0, 0.14];
    }
    // The order of the tests for the face matters: at 2.5 the door is shut and he is 'blank', at
    // 3.4 it is open and he is 'scared', and at 4.1, with the door shut again, he falls through to
    // 'cry'.
    const needs = inNeed(
      member('tank', 'gaddowTank', t, {
        at: [1.3, 0.62],
        ry: -1.15,
        gest: [
          [0, 'hold'],
          [2.3, 'point'],
          [3.1, 'hold'],
        ],
        ts,
        face: ts < 1.9 ? 'love' : opens > 0.2 ? 'scared' : ts < 2.8 ? 'blank' : 'cry',
        seed: 14,
      }),
      t,
    );
    const inside = hero(t, { at: [0.56, -0.8], gest: [[0, 'stop']], mood: 'shout' });
    // The two terms have opposite signs: pulling moves the door by at most 0.025 one way, and it
    // then opens to -1.35 the other way. At 3.4 pull is 0 and opens is 1, which gives exactly
    // -1.35.
    return wcView(drift([0.75, 1.6, 3.2], [0.7, 1.58, 3], u), [0.58, 1.25, 0.3], 42, [clerkPulls, needs, inside], {
      light: hall(0.2),
      doors: { 0: 0.025 * pull - 1.35 * opens },
    });
  },
  dogCream(t, u, { start }) {
    const ts = t - start;
    const cream = member('cream', 'gaddowCream', t, {
      at: [2.35, 0.72],
      ry: -0.35,
      arms: 'tray',
      face: ts > 1.1 ? 'scared' : 'cream',
      seed: 8,
      props: [TRAY],
      look: ts > 0.9 ? -0.45 : 0,
    });
    // Set after member, so it replaces the neck of the finished pose. Her head turns and bends at
    // 0.9 and the face changes at 1.1: she notices the dog first and is scared a moment later.
    cream.pose.neck = [ts > 0.9 ? 0.35 : 0, ts > 0.9 ? -0.35 : 0, 0];
    return wcView(
      drift([1.5, 0.95, 2.9], [1.55, 0.92, 2.6], u),
      [1.85, 0.88, 0.8],
      48,
      [
        cream,
        walker('walker', 'gaddowWalker', t, [0.6, 0.7], [0.6, 0.7], start, start + 1, { ry: 0.6, face: 'tired' }),
      ],
      {
        light: hall(0.2),
        dogs: [sits(t, { x: 1.62, z: 1.02, ry: 1.1, up: 0.55, tongue: 1, wag: 16 * t })],
        leash: true,
      },
    );
  },

  // ── Floor and bar ──
  floor2: crowdShot({
    eye: [-1.4, 1.5, -2.7],
    eye2: [-0.6, 1.5, -2.5],
    at: [0.1, 1.3, 0.2],
    seed: 50,
    feat: [
      ['gaddowPink', 0.1, -0.2, PI, 'up', { face: 'beam' }],
      [`${M}1`, -0.95, 0.4, PI - 0.3, 'fist'],
      [`${M}2`, 1.05, 0.4, PI + 0.2, 'head'],
      [`${F}4`, 1.9, 0.9, PI + 0.3, 'sway'],
    ],
  }),
  floor4: crowdShot({
    eye: [0, 2.5, -3.6],
    eye2: [0.5, 2.3, -3.2],
    at: [0, 1, 0.6],
    mirror: false,
    seed: 64,
    feat: [
      [`${F}1`, -0.7, 0, PI, 'up'],
      [`${F}2`, 0.15, 0.1, PI, 'up'],
      [`${F}4`, 1, 0, PI, 'up'],
      [`${M}2`, 1.8, 0.7, PI, 'up'],
      [`${M}1`, -1.5, 0.7, PI, 'up'],
    ],
  }),
  /** The turntables play by themselves: he is in the queue, too. */
  floor5: crowdShot({
    eye: [-0.9, 1.55, -2.6],
    eye2: [-0.3, 1.55, -2.4],
    at: [0.1, 1.35, 0],
    seed: 71,
    feat: [
      ['gaddowDj', 0.1, -0.1, PI, 'head', { face: 'beam', props: [CUP] }],
      ['gaddowBass', 1, 0.3, PI + 0.3, 'fist'],
      [`${F}3`, -0.85, 0.4, PI - 0.2, 'up'],
    ],
  }),
  solo(t, u) {
    return view(drift([1.25, 0.85, -4.6], [0.6, 0.95, -4.5], u), [0, 1.35, -6.3], 46, {
      set: 'club',
      light: { mode: 'club' },
      cast: [guitarist(t, [0, -6.3], 0.15)],
    });
  },
  bar1(t, u) {
    return view(drift([9.15, 1.6, -0.6], [9.1, 1.6, -1], u), [6.8, 1.32, -1.7], 52, {
      set: 'club',
      light: { mode: 'bar' },
      cast: bandAtBar(t),
    });
  },
  /** They have lost their singer; his glass is still full. */
  bar2(t, u) {
    // Drops the first of the band, the singer, and keeps the rest in order. faces is matched by
    // position, so it needs an entry for each who is left. The first two turn their necks by 0.55
    // and -0.55, the others by 0.2, on copies of the poses.
    const [, ...band] = bandAtBar(t);
    const faces = ['surprised', 'calm', 'sly', 'smile'];
    return view(drift([9.1, 1.55, -2.5], [9, 1.55, -2.1], u), [6.8, 1.32, -1.6], 48, {
      set: 'club',
      light: { mode: 'bar' },
      cast: band.map((one, at) => ({
        ...one,
        pose: { ...one.pose, face: faces[at]!, neck: [0, at < 2 ? (at ? -0.55 : 0.55) : 0.2, 0] },
      })),
    });
  },

  // ── Five in the morning ──
  white1(_t, u) {
    // The dancers are given WHITE instead of t, so they stand frozen in the pose of the moment the
    // light came on. white1 begins exactly at WHITE, and white2 and white3 freeze at the same
    // moment, which makes the three shots one instant.
    const cast = [
      dancer(`${F}2`, -0.9, 0.7, 0.3, WHITE, 121, 'up'),
      dancer(`${M}4`, 1.9, 0.8, -0.3, WHITE, 122, 'fist'),
      dancer(`${F}3`, 2.8, 1.1, -0.5, WHITE, 123, 'up'),
      dancer(`${M}1`, -1.8, 1, 0.5, WHITE, 124, 'sway'),
      dancer('gaddowDoorman', 0.5, 1.1, 0, WHITE, 125, 'head'),
    ];
    return wcView(
      drift([0.4, 1.7, 2.9], [0.45, 1.65, 2.6], u),
      [0.4, 1.25, 0.2],
      50,
      caught(cast, ['shock', 'scared', 'surprised', 'shock', 'scared']),
      { light: { mode: 'white' }, doors: { [-1]: 0.4, 1: 0.9, 2: 0.7 } },
    );
  },
  white2(_t, u) {
    const cast = [
      dancer('gaddowPink', 0.1, 0.2, 0.1, WHITE, 50, 'up'),
      dancer(`${M}3`, -0.95, -0.3, 0.3, WHITE, 51, 'fist'),
      dancer(`${M}2`, 1.05, -0.3, -0.2, WHITE, 52, 'head'),
      dancer('gaddowDj', 2, 0.1, -0.4, WHITE, 53, 'sway', { props: [CUP] }),
    ];
    return view(drift([0.6, 1.65, 3.6], [0.4, 1.6, 3.3], u), [0.3, 1.15, 0], 46, {
      set: 'club',
      light: { mode: 'white' },
      cast: caught(cast, ['scared', 'surprised', 'tired', 'shock']),
    });
  },
  /** Only one has noticed nothing. */
  white3(t, u) {
    const others = [
      dancer(`${F}1`, -1.35, 0.75, 0.6, WHITE, 201, 'up'),
      dancer(`${M}1`, 0.85, 0.8, -0.6, WHITE, 202, 'up'),
    ];
    // The blind one gets t while the two others were built at WHITE, so one figure goes on moving
    // among the frozen. He is also left out of caught, which would have replaced his face.
    return wcView(
      drift([-0.3, 1.6, 2.6], [-0.28, 1.58, 2.25], u),
      [-0.28, 1.35, 0.8],
      40,
      [blind(t, [-0.28, 0.95], 0, 'beam'), ...caught(others, ['surprised', 'scared'])],
      { light: { mode: 'white' } },
    );
  },
  tankGoes(t, u, { start, end }) {
    return wcView(
      drift([0, 1.6, 3.1], [0.2, 1.6, 2.9], u),
      [1.35, 1.2, 0.3],
      44,
      [
        walker('tank', 'gaddowTank', t, [1.75, 2.1], [1.5, -0.45], start - 0.1, end - 0.3, { face: 'love' }),
        hero(t, { at: [0.35, 0.75], ry: 0.9, gest: [[0, 'out']], mood: 'smile' }),
        girl(t, { at: [2.55, 0.75], ry: -0.7, arms: 'clap', face: 'happy' }),
      ],
      { light: { mode: 'white' }, doors: { 1: 1.75 } },
    );
  },
  // The reverse of the latch scene: the door closes from 0.45 to 0 by 0.25, and the bolt moves
  // between 0.55 and 0.75, after it is shut.
  locked(t, u, { start }) {
    return wcView(drift([1.7, 1.33, 0.5], [1.73, 1.32, 0.4], u), [1.775, 1.3, 0], 34, [], {
      light: { mode: 'hall', bright: true },
      doors: { 1: 0.45 * (1 - rise(t - start, 0, 0.25)) },
      latch: rise(t - start, 0.55, 0.75),
    });
  },
  choir1: (t, u) =>
    wcView(drift([1.5, 1.75, 0.2], [1.45, 1.75, 0.1], u), [1.2, 1.3, 2], 62, choir(t), {
      light: { mode: 'hall', bright: true },
    }),
  choir3: (t, u) =>
    wcView(drift([1.45, 1.52, 0.05], [1.52, 1.52, 0.1], u), [1.52, 1.42, 1.4], 40, choir(t), {
      light: { mode: 'hall', bright: true },
    }),
  choir4: (t, u) =>
    wcView(drift([0.7, 2.5, 0.15], [1, 2.6, 0.12], u), [0.95, 1.05, 2], 64, choir(t), {
      light: { mode: 'hall', bright: true },
      near: 0.4,
    }),
  /** He only wanted to sit, too. And he knows the words. */
  tankSits(t, u) {
    const one = tank(t, 1.5, -1.1, 0, 'hold', 'bliss');
    // sit changes the pose in place. Neck and face are written after it, so they hold whatever it
    // sets.
    sit(one.pose);
    one.pose.neck = [-0.05, 0, 0.08 * sin(PI * beatAt(t))];
    // Builds a hero at this time just to read his face. A face may carry a second part after '|',
    // and when the singer's has one the tank gets 'bliss|sing', so he mouths along with the song.
    one.pose.face = hero(t).pose.face!.includes('|') ? 'bliss|sing' : 'bliss';
    return wcView(drift([1.5, 1.5, 0.5], [1.5, 1.4, 0.2], u), [1.5, 1.02, -1], 44, [one], {
      light: stall(1.5, -0.8),
      hides: [1],
    });
  },

  // ── Morning ──
  carpet(t, _u, { start }) {
    const ts = t - start;
    // The dog takes its z from here plus 0.15 and keeps its own x of 0.62, which puts it beside
    // the walker and slightly ahead.
    const at = onStreet(ts);
    return streetView(
      [0.5, 1.5, -1.75],
      [0.2, 0.55, 3.2],
      48,
      [walker('walker', 'gaddowWalker', t, [0.1, -0.6], [0.1, 5.2], start, start + 4.2, { face: 'tired' })],
      {
        light: { mode: 'street', bright: true },
        dogs: [trots(ts, { x: 0.62, z: at[1] + 0.15, ry: 0 })],
        leash: true,
        signOn: 0.4,
      },
    );
  },
  /** At the post there is a queue. */
  post(t, u) {
    const since = t - MORNING;
    return streetView(
      drift([3.5, 1.1, 6.2], [3.6, 1.25, 6.9], u),
      [4.2, 0.9, 2.9],
      46,
      [
        member('walker', 'gaddowWalker', t, { at: [3.72, 2.5], ry: 0.55, face: 'tired', seed: 22, look: 0.35 }),
        hero(t, { at: [2.95, 2.7], ry: 0.6, mood: 'smile', look: 0.3, gest: [[0, 'pocket']] }),
        girl(t, { at: [2.3, 2.85], ry: 0.75, face: 'happy', arms: 'cross', look: 0.2 }),
      ],
      {
        light: { mode: 'street', bright: true },
        signOn: 0,
        dogs: [
          {
            x: 5.5,
            z: 3.05,
            ry: PI / 2 - 0.2,
            walk: 0,
            phase: 0,
            wag: 7 * since,
            tailUp: 0.9,
            look: 0.1,
            tint: [0.55, 0.5, 0.5],
          },
          sits(t, { x: 4.85, z: 3.1, ry: PI / 2 - 0.3, tint: [1.25, 1.2, 1.15], tailUp: 0.5 }),
          sits(t, { x: 4.2, z: 3.05, ry: PI / 2 - 0.75, tongue: 0.6, look: 0.25 * sin(1.7 * t), tailUp: 0.6 }),
        ],
        leash: true,
      },
    );
  },
};

/** Both stalls at once: the lens cuts the doors away. */
function pairView(t: number, u: number, his: string, hers: string, g1: Gestures, g2: Gestures, lean = 0): World {
  // lean runs from 0 to 1 and brings the two together at the wall: he goes from x = 0.5 to 0.7 and
  // she from 1.5 to 1.3, each turning from 0.25 to 0.75 towards the other. Her signs mirror his,
  // so change them in pairs.
  const one = hero(t, {
    at: [0.5 + 0.2 * lean, -0.75],
    ry: 0.25 + 0.5 * lean,
    mood: his,
    gest: g1,
    tilt: -0.12 * lean,
  });
  const other = girl(t, {
    at: [1.5 - 0.2 * lean, -0.75],
    ry: -0.25 - 0.5 * lean,
    face: hers,
    gest: g2,
    tilt: 0.12 * lean,
  });
  // near follows the z of the eye plus 0.07, which keeps the cut at about z = -0.07 while the
  // camera moves in: 2.75 - 2.82 at the start, 2.55 - 2.62 at the end. What stands in front of
  // that plane vanishes and the two at z = -0.75 remain. If the drift changes, change the lerp
  // with it.
  return wcView(drift([1, 1.62, 2.75], [1, 1.6, 2.55], u), [1, 1.42, -0.75], 28, [one, other], {
    light: { mode: 'girlStall', key: [1, -0.4] },
    near: lerp(2.75, 2.55, u) + 0.07,
    hides: [-1, 0, 1, 2],
  });
}

export const WORLDS: Readonly<Record<string, Scene>> = SCENES;

/** What a lens sees at a time, with everybody in their places. */
export function worldFor(t: number, shot: Shot): World {
  // The ! is gone at run time, so a cam without an entry in SCENES throws here.
  const world = SCENES[shot.cam]!(t, progressOf(shot, t), shot);
  const isMacro = shot.scene === 'macro';
  // Runs after the scene has finished with its poses. Each actor is placed first and its hands are
  // found afterwards; a pose changed later than this would no longer be reflected in that work.
  for (const one of world.cast) {
    Cast.place(one);
    findHands(one);
  }
  // The scene's own fields come first, so grade and lens are overwritten whatever it returned.
  // near and far are replaced just for macro shots; pairView and choir4 keep the near they chose.
  return {
    ...world,
    ...(isMacro && { near: 0.005, far: 5 }),
    grade: gradeFor(world),
    lens: { grain: 0.035, vignette: isMacro ? 0.2 : 0.55 },
  };
}

const grades: Partial<Record<LightMode, readonly number[]>> = {
  white: [2.1, 2.05, 2, 0],
  club: [0.96, 1.04, 1, 0.05],
  bar: [1.05, 1, 0.85, 0.05],
  street: [0.95, 0.95, 1.08, 0.05],
  macro: [1.05, 1.02, 1.04, 0],
};
/**
 * A mode with its own grade ignores blur. In the others a blur of 0 counts as none, the same as
 * leaving it out.
 */
export const gradeFor = ({ light, blur }: Pick<World, 'light' | 'blur'>): readonly number[] =>
  grades[light.mode] ?? (blur ? [0.55, 0.62, 0.66, 0.2] : [0.93, 1, 1.04, 0.06]);

/** How far the door of a stall is open. */
export const doorAngle = ({ doors }: Pick<World, 'doors'>, k: number): number =>
  doors[k] ?? (k !== 1 && k % 2 ? 0.12 : 0);
