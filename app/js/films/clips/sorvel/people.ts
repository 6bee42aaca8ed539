/*
 * Turns a moment t of the song, in seconds, into actors for the film: where somebody stands, how
 * the joints bend, and which face and props go with it. A typical builder starts from a place
 * through base, writes arms, trunk, neck and knees over it, and hands the pose to finish, which
 * picks face and blink. Builders that reuse another's actor change it afterwards, so the later
 * write wins. studioBand gathers the studio players and lets them lean with the floor. The state
 * kept here is two caches of solved positions, so nothing here depends on the order in which
 * moments are asked for.
 */
import { ease, lerp, rise } from '#kits/films/frame.ts';
import { blinkAt } from '#kits/films/song.ts';
import { span } from '#kits/films/tracks.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { handTo } from '../kit/cast/acting.ts';
import { type ArmAngles, Ferrask } from '../kit/cast/arm.ts';
import { Cast } from '../kit/cast/cast.ts';
import { singWithHands } from '../kit/cast/singing.ts';
import type { CarriedProp, CastActor, CastPose, Triple } from '../kit/cast/types.ts';
import { castDance, castPose, danceFace, danceTables } from '../kit/dance.ts';
import { beatAt, bob, energyAt, song, tiltAt } from './shots.ts';

const { sin, cos, PI } = Math;
type Side = 'L' | 'R';
/**
 * Angles are radians. Only keyboardistAt reads phase, to set its players' hands wandering out of
 * step; only singerBass reads twist and turn, as constant offsets to spine and neck.
 */
export interface Spot {
  x: number;
  z: number;
  ry: number;
  phase?: number;
  twist?: number;
  turn?: number;
}

// ── Places ──

export const RADIO = { x: -0.26, z: 0.02, ry: 0.22, y: 0.2 };
/** On the front of the radio. */
export const onRadio = (x: number, y: number, z = 0.16): V =>
  M4.point(M4.chain(M4.translate(RADIO.x, RADIO.y, RADIO.z), M4.rotY(RADIO.ry)), [x, y, z]);
/**
 * Worked out from RADIO at load, so moving or turning the radio carries the knob, and with it the
 * girl's reaching hand in girlKneels.
 */
export const KNOB = onRadio(0.25, 0.12, 0.19);
export const GIRL_KNEEL: Spot = { x: 0.5, z: -0.04, ry: -0.5 };
export const GIRL_STAND: Spot = { x: 0.34, z: 0, ry: -0.3 };
export const WHITE_KEYS: Spot = { x: 0, z: -0.5, ry: 0, phase: 0 };
export const LAB_KEYS: Spot = { x: -0.75, z: -2.75, ry: 0.5, phase: 1.2 };
export const LAB_TV = { x: -2.15, z: -2.7 };
export const TUBE = { x: 1.55, z: -2.75, base: 0.34, h: 3 };
export const STUDIO = {
  keys: { x: 2.25, z: -10.7, ry: -0.45, phase: 0.4 },
  singer: { x: 0.62, z: -11.15, ry: -0.12, twist: 0.05, turn: -0.04 },
  synth: { x: 1.5, z: -12.95, ry: -0.2, phase: 2.2 },
  silver: { x: -0.85, z: -10.35, ry: 0.2 },
  twins: [
    { x: -1.5, z: -12.2, ry: 0.22 },
    { x: -0.85, z: -12.45, ry: 0.16 },
  ],
} as const;
/** Where hands press, seen from the chest: half their distance, height, depth. */
export const KEY_SPEC = { cx: 0.14, y: 0.01, z: 0.315 };
/** How high a keyboard stands, and how far before its player. */
export const KEYBED = { y: 0.885, z: 0.375 };

// ── Blends ──

const arms = ['shL', 'shR', 'elL', 'elR'] as const;
/**
 * The joints that blendActor mixes number by number. Whatever is neither here nor among its
 * position keys, such as grips, face or blink, cannot be mixed and comes whole from the nearer
 * actor.
 */
const joints = [...arms, 'hipL', 'hipR', 'knL', 'knR', 'spine', 'neck'] as const;
/**
 * Stand-by angles for arms a pose leaves out, so that a blend starts from loosely hanging arms.
 * Legs, spine and neck have no entry and fall back to zeros in jointOf.
 */
const rests: Partial<Record<(typeof joints)[number], Triple>> = {
  shL: [0.04, 0, 0.09],
  shR: [0.04, 0, 0.09],
  elL: [0.12, 0, 0],
  elR: [0.12, 0, 0],
};
/**
 * May hand out the pose's own array or the shared one in rests, so callers must build a new triple
 * and not write into the result.
 */
const jointOf = (pose: CastPose, joint: (typeof joints)[number]) => pose[joint] ?? rests[joint] ?? [0, 0, 0];

/** Somebody between two poses. A pose that stands counts as height 0 beside one that floats. */
export function blendActor(a: CastActor, b: CastActor, w: number): CastActor {
  // At either end the very same actor comes back, not a copy; changing the result there changes
  // the input too.
  if (w <= 0) return a;
  if (w >= 1) return b;
  // Id, form, props, face and grips jump from a to b at w = 0.5, where b already counts as the
  // nearer.
  const near = w < 0.5 ? a : b;
  const pose: CastPose = { ...near.pose };
  for (const joint of joints) {
    const [from, to] = [jointOf(a.pose, joint), jointOf(b.pose, joint)];
    pose[joint] = from.map((angle, at) => lerp(angle, to[at]!, w));
  }
  // A missing value counts as 0. The heading is mixed as a plain number and does not look for the
  // shorter way round, so both poses should give ry within the same turn.
  for (const key of ['x', 'z', 'ry', 'lift'] as const) pose[key] = lerp(a.pose[key] ?? 0, b.pose[key] ?? 0, w);
  // One floating side is enough to make the mixture float. From a floating y of 0.6 to a standing
  // pose, w = 0.25 gives a height of 0.45.
  if (a.pose.ground === false || b.pose.ground === false) {
    const height = ({ pose: { ground, y = 0 } }: CastActor) => (ground === false ? y : 0);
    pose.ground = false;
    pose.y = lerp(height(a), height(b), w);
  }
  return { ...near, pose };
}

/**
 * Writes into the given pose and returns that same object, replacing hips, knees, arms and spine,
 * so call it before any gesture that should survive. Each arm swings against the leg on its own
 * side. A knee bends only in the half of the cycle where its hip angle falls. A full cycle lasts 2
 * / speed seconds, about 1.05 at 1.9.
 */
export function walkCycle(pose: CastPose, t: number, speed: number): CastPose {
  const phase = PI * speed * t;
  const [s, c] = [sin(phase), cos(phase)];
  return Object.assign(pose, {
    hipL: [0.3 * s, 0, 0.04],
    hipR: [-0.3 * s, 0, 0.04],
    knL: [0.08 + 0.35 * Math.max(0, -c), 0, 0],
    knR: [0.08 + 0.35 * Math.max(0, c), 0, 0],
    shL: [-0.28 * s, 0, 0.12],
    shR: [0.28 * s, 0, 0.12],
    elL: [0.3, 0, 0],
    elR: [0.3, 0, 0],
    spine: [0.04, 0.05 * s, 0],
  });
}

/**
 * Maps an actor's id to the voice in the song. All twins share one voice; an id that is not listed
 * gets a still face.
 */
const roles = { singer: 'singer', twin1: 'twins', twin2: 'twins', twin3: 'twins', twin4: 'twins' } as const;
/** With the face of a role: whoever has a voice sings along. */
function finish(id: string, form: string, pose: CastPose, t: number, mood = 'calm', eyes = 'open'): CastActor {
  // Undefined for ids such as keys, girl or silver, which then get a fixed face like "open|calm"
  // in place of one that follows the words.
  const voice = roles[id as keyof typeof roles];
  pose.face = voice ? danceFace(song, voice, t, { eyes, mood }) : `${eyes}|${mood}`;
  // Length plus last character code gives neighbours different numbers, so they need not blink
  // together: twin1 makes 5 + 49 = 54 and twin2 makes 55.
  if (blinkAt(t, id.length + id.charCodeAt(id.length - 1)) > 0.5) pose.blink = true;
  return { id, form, pose };
}
/**
 * The leg preset is copied only one level deep, so its joint arrays still belong to danceTables.
 * Replace a joint as a whole; writing into its array would change the preset for everybody.
 */
const base = (spot: Spot, legs = 'apart'): CastPose => ({
  x: spot.x,
  z: spot.z,
  ry: spot.ry,
  ...danceTables.legs[legs],
});
/**
 * Adds to the legs as they are, half as much at the hip as at the knee: 0.12 gives 0.06 and 0.12.
 * Legs must therefore be set first, and a second call, as in stagger, bends them further. Sideways
 * and twisting angles of the knee are reset to 0.
 */
const bend = (pose: CastPose, much: number) => {
  for (const [hip, knee] of [
    ['hipL', 'knL'],
    ['hipR', 'knR'],
  ] as const) {
    const [x, y, z] = jointOf(pose, hip) as Triple;
    pose[hip] = [x + much * 0.5, y, z];
    pose[knee] = [jointOf(pose, knee)[0]! + much, 0, 0];
  }
};
/**
 * ArmAngles are the three shoulder angles followed by the one elbow angle, which is why other code
 * joins shR with elR[0] before mixing arms.
 */
const set = (pose: CastPose, side: Side, a: ArmAngles) => Ferrask.setArm(pose, side, a);
/**
 * The name goes along with the target. Within one form and side, every different target here has a
 * name of its own; keep it so when adding one.
 */
const reach = (pose: CastPose, form: string, side: Side, name: string, place: Triple, hint?: ArmAngles) =>
  set(pose, side, Ferrask.arm(form, side, name, place, hint));
const hang: ArmAngles = [0.05, 0, 0.12, 0.22];

// ── Keys ──

type Chain = readonly { press: ArmAngles; lift: ArmAngles }[];
/**
 * Keyed by form, side and the three measures of the keyboard, and kept as long as the module
 * lives. The chains are shared, so they must be read and not changed.
 */
const chains = new Map<string, Chain>();
/** Five places of a hand on the keys and above them, found once. */
export function keyChain(form: string, side: Side, { cx, y, z }: typeof KEY_SPEC): Chain {
  const key = [form, side, cx, y, z].join();
  const kept = chains.get(key);
  if (kept) return kept;
  // The left hand lies on positive x. With cx = 0.14 it covers 0.04 to 0.24, and the right hand
  // covers -0.24 to -0.04.
  const middle = side === 'L' ? cx : -cx;
  let hint: ArmAngles = [0.5, 0, 0.15, 1.1];
  const chain = [-0.1, -0.05, 0, 0.05, 0.1].map((dx) => {
    const press = Ferrask.ik(form, side, [middle + dx, y, z], hint);
    // Each solution is the starting hint for the next place, so neighbouring places get similar
    // arms and playKeys can slide between them.
    hint = press;
    // The lifted hand is 0.045 higher and 0.01 nearer the chest, solved from the pressed arm so
    // that a strike stays a small movement.
    return { press, lift: Ferrask.ik(form, side, [middle + dx, y + 0.045, z - 0.01], press) };
  });
  chains.set(key, chain);
  return chain;
}
const between = (a: ArmAngles, b: ArmAngles, k: number) => a.map((angle, at) => lerp(angle, b[at]!, k));

function playKeys(pose: CastPose, form: string, t: number, phase: number): void {
  for (const [index, side] of (['L', 'R'] as const).entries()) {
    const chain = keyChain(form, side, KEY_SPEC);
    // The place along the chain swings between 0.3 and 3.7, and the upper limit of 3.999 keeps i
    // at 3 or less, so chain[i + 1] exists. At 3.7 the hand is 0.7 of the way from place 3 to
    // place 4.
    const u = clamp(2 + 1.7 * sin(0.83 * t + phase + 2.1 * index), 0, 3.999);
    const i = Math.floor(u);
    const [a, b] = [chain[i]!, chain[i + 1]!];
    // 1 is pressed and 0 is lifted. The left hand strikes once a beat; the right strikes twice, a
    // quarter of a cycle ahead, so on beat 0 the left is fully down and the right halfway.
    const strike = 0.5 + 0.5 * cos(2 * PI * (beatAt(t) * (index + 1) + 0.25 * index));
    set(pose, side, between(between(a.press, b.press, u - i), between(a.lift, b.lift, u - i), 1 - strike));
  }
}

/**
 * Shared by the pianist, the synth player and the one in the lab. The spine and neck nod and the
 * knees give with the energy of the music, while the hands keep their strokes whatever the energy.
 */
export function keyboardistAt(t: number, id: string, form: string, spot: Spot, turn = 0): CastActor {
  const e = energyAt(t);
  const b = beatAt(t);
  const pose = base(spot);
  playKeys(pose, form, t, spot.phase ?? 0);
  pose.spine = [0.14 + 0.03 * e * (bob(t) - 0.5), 0, 0.025 * sin(0.5 * PI * b)];
  // A turn of exactly 0 means none was asked for, and the head then drifts slowly by itself.
  pose.neck = [0.22 + 0.06 * e * (bob(t, 0.12) - 0.5), turn || 0.05 * sin(0.4 * t), 0.04 * sin(PI * b)];
  bend(pose, 0.06 * e * bob(t));
  pose.grips = 'flat';
  return finish(id, form, pose, t);
}

// ── Inside the radio ──

/** What everybody does when the floor leans. */
function stagger({ pose }: CastActor, t: number, much = 1): void {
  // Works on an actor that is already finished. A tilt of 0.5 moves it 0.11 along x, adds 0.175 to
  // the knees and half that to the hips, and passes the 0.3 above which the face is surprised.
  const tilt = tiltAt(t) * much;
  if (Math.abs(tilt) < 0.01) return;
  pose.x = (pose.x ?? 0) + 0.22 * tilt;
  const [x = 0, y = 0, z = 0] = pose.spine ?? [];
  // The lean is along the stage, so its share of the sideways angle shrinks with the cosine of the
  // heading: full when facing front, none when turned a quarter.
  pose.spine = [x, y, z + 0.3 * tilt * cos(pose.ry ?? 0)];
  bend(pose, 0.35 * Math.abs(tilt));
  // Replaces the face that finish made, so even a singer's mouth stops following the words while
  // the floor leans this far.
  if (Math.abs(tilt) > 0.3) pose.face = 'surprised';
}

const bassName = 'sorvelBass';
export function singerBass(t: number, spot: Spot = STUDIO.singer): CastActor {
  const e = energyAt(t);
  const b = beatAt(t);
  const pose = base(spot);
  const strum = 0.5 + 0.5 * sin(2 * PI * b);
  // Slides between 0.1 and 0.6, there and back in eight beats, while the strum repeats every beat.
  const fret = 0.35 + 0.25 * sin((PI * b) / 4);
  // What comes back is the carried bass; it has to go out in props with the actor.
  const bass = Ferrask.play(pose, 'sorvelSingerStudio', bassName, { strum, fret, range: 0.9 });
  const { twist = 0, turn = 0 } = spot;
  pose.spine = [0.08 + 0.04 * e * (bob(t) - 0.5), twist + 0.06 * sin(0.5 * PI * b), 0];
  pose.neck = [0.1 + 0.08 * e * (bob(t, 0.15) - 0.5) - 0.1, turn + 0.12 * sin(0.6 * t), 0.05 * sin(PI * b)];
  bend(pose, 0.12 * e * bob(t));
  pose.grips = { L: 'relax', R: 'relax' };
  return { ...finish('singer', 'sorvelSingerStudio', pose, t, 'smile'), props: [bass] };
}

/** A whole hand for all who are left. */
export function raiseFive({ pose, form }: CastActor): void {
  // Changes a finished actor in place, so it must come after the builder that set the left arm and
  // the grips.
  reach(pose, form, 'L', 'five', [0.36, 0.44, 0.16], [1.4, 0, 0.8, 1.5]);
  pose.grips = { L: 'spread', R: 'relax' };
}

/** How far the pianist has rolled, keyboard and all: out on the right, and weeks later in on the left. */
export function rolledAt(t: number): number {
  // The result is added to the place of his keys. Until 46.3 he only slides with half the tilt of
  // the floor.
  if (t < 46.3) return 0.5 * tiltAt(t);
  // The power makes him start slowly and gather speed: halfway through the span he has gone about
  // 2.8 of the 9.
  if (t < 174.4) return 9 * span(t, 46.4, 48.6) ** 1.7;
  // He comes from -9 to his place, and the sine pushes him up to 0.35 too far and back to rest by
  // 177.2.
  return -9 * (1 - ease(span(t, 174.5, 176.4))) + 0.35 * sin(span(t, 176.2, 177.2) * PI);
}
/**
 * Covers the moment when rolledAt jumps from 9 to -9. Both use 174.4, so change them together, or
 * he will be seen leaping across the stage.
 */
const isAway = (t: number) => t > 48.7 && t < 174.4;

export function pianist(t: number): CastActor | null {
  // Null means he is off stage; callers have to leave him out, as studioBand does.
  if (isAway(t)) return null;
  const rolls = rolledAt(t);
  const { keys } = STUDIO;
  const one = keyboardistAt(t, 'keys', 'sorvelKeysSilver', { ...keys, x: keys.x + rolls });
  // Has to follow keyboardistAt, which has already set face, neck and spine. The same branch
  // serves both journeys, and t < 60 tells the way out from the way back.
  if (Math.abs(rolls) > 0.4) {
    // He plays on; only his head would rather stay.
    one.pose.neck = [0.05, clamp(rolls > 0 && t < 60 ? -0.8 : 0.3, -0.9, 0.9), 0.15];
    one.pose.face = t < 60 ? 'shock' : 'beam';
    one.pose.spine = [0.1, 0, t < 60 ? 0.22 : -0.15];
  }
  return one;
}

/**
 * The keys of a move give the count at which a pose is reached. In robot each pose stands twice,
 * at 0 and 0.9 for instance, so it is held and the change is squeezed into the last tenth. The
 * mirrored halves of tuning and waves swap L with R and flip the sign of roll.
 */
const dancer = castDance({
  song,
  form: 'sorvelSilver',
  arms: {
    antenna: { a: [3, 0, -0.12, 0.04] },
    wave: { ik: [0.34, 0.5, 0.16], hint: [1.4, 0, 0.7, 0.9], wig: [0.1, 0, 0.14, 0.2] },
    dial: { ik: [0.12, 0.3, 0.34], hint: [0.9, 0, 0.3, 1.3], wig: [0.12, 0.12, 0, 0.12] },
  },
  moves: {
    tuning: {
      len: 4,
      keys: [
        [0, { L: 'antenna', R: 'hip', legs: 'left', roll: 0.08, dx: 0.08 }],
        [1, { L: 'dial', R: 'hip', legs: 'bent', twist: 0.25 }],
        [2, { L: 'hip', R: 'antenna', legs: 'right', roll: -0.08, dx: -0.08 }],
        [3, { L: 'hip', R: 'dial', legs: 'bent', twist: -0.25 }],
      ],
    },
    waves: {
      len: 2,
      keys: [
        [0, { L: 'wave', R: 'out', legs: 'left', roll: 0.12, eyes: 'happy' }],
        [1, { L: 'out', R: 'wave', legs: 'right', roll: -0.12, eyes: 'happy' }],
      ],
    },
    robot: {
      len: 4,
      keys: [
        [0, { L: 'fist', R: 'back', turn: 0.5, legs: 'bent' }],
        [0.9, { L: 'fist', R: 'back', turn: 0.5, legs: 'bent' }],
        [1, { L: 'front', R: 'fist', turn: -0.5 }],
        [1.9, { L: 'front', R: 'fist', turn: -0.5 }],
        [2, { L: 'back', R: 'fist', turn: -0.2, legs: 'bent' }],
        [2.9, { L: 'back', R: 'fist', turn: -0.2, legs: 'bent' }],
        [3, { L: 'fist', R: 'front', turn: 0.5 }],
        [3.9, { L: 'fist', R: 'front', turn: 0.5 }],
      ],
    },
  },
});
/**
 * Starting second and move, in rising order; a move lasts until the next row. At 172 she is doing
 * waves. The row at 0 covers the time before 165, as she already joins the band at 163.3.
 */
const silverDance = [
  [0, 'tuning'],
  [165, 'robot'],
  [170, 'waves'],
  [174, 'spin'],
  [175, 'tuning'],
  [179, 'robot'],
  [181.4, 'waves'],
  [185.4, 'tuning'],
  [188.4, 'spin'],
  [189.4, 'waves'],
] as const;
export function silverAt(t: number, spot: Spot = STUDIO.silver): CastActor {
  const danced = dancer.at(silverDance, t);
  // The dance decides the joints and the eyes; hair and grips are added here. If a move names no
  // eyes, finish falls back to open ones.
  const pose = castPose(danced, spot, { hair: 0.2 * sin(PI * beatAt(t)), grips: 'flat' });
  return finish('silver', 'sorvelSilver', pose, t, 'smile', danced.eyes);
}
/** The light of a valve: arms closed before her, or open when she flies. */
export function silverFloats(t: number, y: number, { open = 0, lit = 1, x = TUBE.x, z = TUBE.z, ry = -0.35 } = {}) {
  // With ground false, y is her height, here with a slow bob of 0.03 around the height asked for.
  const pose: CastPose = { x, z, ry: ry + 0.12 * sin(0.5 * t), ground: false, y: y + 0.03 * sin(1.3 * t) };
  const closed: ArmAngles = [0.75, -0.55, 0.15, 1.9];
  const wide: ArmAngles = [0.4, 0, 1.75, 0.15];
  for (const side of ['L', 'R'] as const) set(pose, side, between(closed, wide, open));
  pose.hipL = [0.1, 0, 0.03];
  pose.hipR = [0.3 - 0.2 * open, 0, 0.03];
  pose.knL = [0.2, 0, 0];
  pose.knR = [0.7 - 0.5 * open, 0, 0];
  // The head rises with whichever is further on, the arms or the light. Fully lit with closed
  // arms, it stands at 0.28 - 0.53 * 0.6, about -0.04.
  pose.neck = [lerp(0.28, -0.25, Math.max(open, lit * 0.6)), 0, 0.06 * sin(0.7 * t)];
  pose.grips = 'open';
  return finish('silver', 'sorvelSilver', pose, t, open > 0.5 ? 'beam' : 'soft', lit > 0.5 ? 'open' : 'shut');
}

export const twinForm = 'sorvelTwin';
export function twinAt(t: number, index: number, spot: Spot, mode: 'pose' | 'sing' | 'dance' = 'sing'): CastActor {
  // Even twins get 1 and odd ones -1, which mirrors hips, legs and arms so that neighbours do not
  // stand alike.
  const s = index % 2 ? -1 : 1;
  const sways = sin(0.5 * PI * beatAt(t) + 0.4 * index);
  const pose = base(spot, s > 0 ? 'left' : 'right');
  const id = `twin${index + 1}`;
  // Solved for the left arm only and given to either side, since the same four angles serve both
  // arms here, just as hang does.
  const hip = Ferrask.arm(twinForm, 'L', 'twinHip', [0.165, 0.045, 0.035], [-0.3, 0.3, 0.85, 1.6]);
  // Both arms hang first; the modes below replace the ones they need, and in sing both stay down.
  set(pose, 'L', hang);
  set(pose, 'R', hang);
  if (mode === 'pose') {
    set(pose, s > 0 ? 'L' : 'R', hip);
    pose.spine = [0.05, 0.1 * s, 0.14 * s + 0.03 * sways];
    pose.neck = [0.05, -0.2 * s, -0.12 * s];
  } else if (mode === 'dance') {
    // One hand stops whoever turns the knob.
    const k = 0.5 + 0.5 * sin(PI * beatAt(t));
    const no = Ferrask.arm(twinForm, 'L', 'twinNo', [0.2, 0.42, 0.34], [1.2, 0, 0.3, 1.1]);
    // At most 0.3 of the way to the second pose, so the warning hand wags and does not leave its
    // place.
    set(pose, s > 0 ? 'R' : 'L', between(no, [1.9, 0, 0.5, 0.9], k * 0.3));
    set(pose, s > 0 ? 'L' : 'R', hip);
    pose.spine = [0.05, 0.08 * s, 0.1 * sways];
    pose.neck = [0, 0.24 * sin(2 * PI * beatAt(t) * 0.5), 0.08 * s];
    pose.grips = 'flat';
  } else {
    pose.spine = [0.08, 0.05 * s, 0.05 * s + 0.04 * sways];
    pose.neck = [0, 0.18 * s + 0.08 * sways, 0.15 * s];
  }
  bend(pose, 0.08 * bob(t));
  pose.skirtSwing = 0.1 * sways;
  return finish(id, twinForm, pose, t, 'smile', mode === 'dance' ? 'open' : 'open');
}

/**
 * The moving turn takes the place of the idle drift, so this head swings up to 0.3 to either side.
 */
export function synthAt(t: number): CastActor {
  return keyboardistAt(t, 'synth', 'sorvelSynth', STUDIO.synth, 0.3 * sin(0.9 * t));
}

/** Everybody who plays tonight; whoever has rolled away does not. */
export function studioBand(
  t: number,
  { singer = {}, silver = {} }: { singer?: Partial<Spot>; silver?: Partial<Spot> } = {},
) {
  // Missing between 48.7 and 174.4, so the length of the band and the positions in it change with
  // time; find a player by id and not by index.
  const piano = pianist(t);
  const band = [
    ...(piano ? [piano] : []),
    singerBass(t, { ...STUDIO.singer, ...singer }),
    synthAt(t),
    ...(t >= 163.3 ? [silverAt(t, { ...STUDIO.silver, ...silver })] : []),
    ...STUDIO.twins.map((spot, at) => twinAt(t, at, spot, 'dance')),
  ];
  // The pianist is left out because rolledAt already moves him with the tilt, and he would slide
  // twice.
  for (const one of band) if (one.id !== 'keys') stagger(one, t);
  return band;
}

// ── The girl ──

const girlForm = 'sorvelGirl';
/**
 * Shared template. girlKneels copies it and replaces whole joints, and it also reads the right arm
 * here as the start of her reach.
 */
const kneeling: CastPose = {
  hipL: [1.36, 0, 0.14],
  hipR: [1.36, 0, 0.14],
  knL: [2.6, 0, 0],
  knR: [2.6, 0, 0],
  spine: [0.26, 0, 0],
  shL: [0.55, -0.25, 0.05],
  shR: [0.55, -0.25, 0.05],
  elL: [0.55, 0, 0],
  elR: [0.55, 0, 0],
};
export type GirlMood = readonly [eyes: string, mood: string];
const girl = (pose: CastPose, t: number, [eyes, mood]: GirlMood = ['open', 'soft']) =>
  finish('girl', girlForm, pose, t, mood, eyes);

/** A valve stands upright out of a raised fist. */
const inFist = (id: string, leans = 0): CarriedProp => ({
  id,
  part: 'foreR',
  at: [0, -0.31, 0.02],
  rot: [PI + leans, 0, 0],
});

/**
 * The reach runs from 0 to 1, and the trunk leans forward with it from 0.26 to 0.5.
 */
export function girlKneels(t: number, mood?: GirlMood, reaches = 0, holds = false): CastActor {
  const listens = sin(0.7 * t);
  const { x, z, ry } = GIRL_KNEEL;
  const pose: CastPose = { ...kneeling, x, z, ry, neck: [0.12, -0.2, 0.1 * listens] };
  if (reaches > 0) {
    // A trunk that sways would take the hand along.
    pose.spine = [0.26 + 0.24 * reaches, 0, 0];
    const still: CastActor = { id: 'girl', form: girlForm, pose: { ...pose, spine: [0.5, 0, 0] } };
    handTo(still, 'R', holds ? 'holdsKnob' : 'knob', V3.add(KNOB, holds ? [0.02, 0.03, 0.0] : [0.06, 0.05, 0.03]), 1);
    const from = [...kneeling.shR!, kneeling.elR![0]!];
    const to = [...still.pose.shR!, still.pose.elR![0]!];
    set(pose, 'R', between(from, to, reaches));
    pose.neck = [0.1, -0.25, 0.06];
    pose.grips = { L: 'relax', R: 'open' };
  }
  return girl(pose, t, mood);
}
export function girlStands(t: number, spot: Spot = GIRL_STAND, mood?: GirlMood): CastActor {
  const pose = base(spot, 'stand');
  pose.neck = [-0.12, 0.15 * sin(0.5 * t), 0.05];
  pose.spine = [0.02, 0, 0.02 * sin(0.8 * t)];
  return girl(pose, t, mood);
}
/**
 * Both ends have the same mood, so the face does not jump when the blend changes over at half way.
 */
export const girlRises = (t: number): CastActor =>
  blendActor(girlKneels(t, ['wide', 'oh']), girlStands(t, GIRL_STAND, ['wide', 'oh']), rise(t, 50.25, 51.05));

/** Looks up, a hand on her heart. */
export function girlLooks(t: number, spot: Spot, mood: GirlMood = ['open', 'oh']): CastActor {
  const one = girlStands(t, spot, mood);
  // Written over the standing actor, whose neck is replaced as well; the legs and the swaying
  // trunk stay.
  reach(one.pose, girlForm, 'R', 'heart', [-0.03, 0.29, 0.15], [0.5, -0.5, 0.4, 1.9]);
  one.pose.neck = [-0.3, 0.1 * sin(0.5 * t), 0.06];
  return one;
}
/** Both arms up to somebody who floats away. */
export function girlReaches(t: number, spot: Spot): CastActor {
  const one = girlStands(t, spot, ['wide', 'oh']);
  for (const side of ['L', 'R'] as const) set(one.pose, side, [2.3 + 0.05 * sin(3 * t), 0, 0.12, 0.25]);
  one.pose.neck = [-0.45, 0, 0];
  one.pose.grips = 'spread';
  return one;
}
/** What is left of the radio is a burnt valve: she holds it to her ear, and then looks up. */
export function girlMourns(t: number): CastActor {
  // The product makes a window: up by 54.1, held, and back to 0 by 55.7. That is before she begins
  // to look up at 56, so the two movements never compete for the arm.
  const listens = rise(t, 53.6, 54.1) * (1 - rise(t, 55.2, 55.7));
  const looksUp = rise(t, 56, 56.8);
  const one = girlStands(t, GIRL_STAND, looksUp > 0.5 ? ['open', 'oh'] : ['half', 'frown']);
  const before = Ferrask.arm(girlForm, 'R', 'valve', [-0.08, 0.2, 0.26], [0.6, -0.4, 0.3, 1.7]);
  const low = Ferrask.arm(girlForm, 'R', 'valveLow', [-0.12, 0.06, 0.24], [0.4, -0.4, 0.3, 1.5]);
  const atEar = Ferrask.arm(girlForm, 'R', 'valveAtEar', [-0.2, 0.46, 0.12], [1.1, -0.2, 0.9, 2.2]);
  // The inner mix lowers the hand as she looks up; the outer one takes it to her ear. The valve's
  // own lean further down uses the same listens and turns in step with the arm.
  set(one.pose, 'R', between(between(before, low, looksUp), atEar, listens));
  one.pose.neck = [lerp(0.34 - 0.3 * listens, -0.14, looksUp), 0.25 * listens - 0.12, -0.2 * listens];
  one.pose.grips = { L: 'relax', R: 'fist' };
  one.props = [inFist('sorvelBurntLamp', lerp(-0.9, -0.2, listens))];
  return one;
}
export function girlClimbs(t: number): CastActor {
  const k = span(t, 117.44, 119.6);
  // Nine radians are not quite one and a half cycles of climbing. Left leg and right arm rise
  // together, as the signs of s show.
  const phase = 9 * k;
  const s = sin(phase);
  // Ends at 1.42, the lift in girlPerches; the final x, z and heading agree with it too, so the
  // blend at the end changes only the limbs, trunk and head.
  const high = 1.42 * ease(k);
  const climbing = girl(
    {
      x: lerp(-0.85, -0.2, k),
      z: lerp(0.65, 0.05, k),
      ry: 0.6 + PI * 0,
      lift: high,
      hipL: [0.7 + 0.6 * s, 0, 0.15],
      hipR: [0.7 - 0.6 * s, 0, 0.15],
      knL: [1 + 0.6 * s, 0, 0],
      knR: [1 - 0.6 * s, 0, 0],
      shL: [1.3 - 0.7 * s, 0, 0.3],
      shR: [1.3 + 0.7 * s, 0, 0.3],
      elL: [0.7, 0, 0],
      elR: [0.7, 0, 0],
      spine: [0.4, 0, 0.08 * s],
      neck: [-0.35, 0, 0],
    },
    t,
  );
  // Starts at 119.3, before the climb ends at 119.6, so she settles without a stop.
  return blendActor(climbing, girlPerches(t), rise(t, 119.3, 119.95));
}
/** On the top of the heap; later with what she has found there. */
export function girlPerches(t: number, found = 0): CastActor {
  // Moves the right arm, trunk and head while she rummages; found fades it out of trunk and head.
  const searches = sin(1.9 * t);
  const one = girl(
    {
      x: -0.2,
      z: 0.05,
      ry: 0.6 - 0.9 * rise(t, 120, 123),
      lift: 1.42,
      hipL: [1.15, 0, 0.22],
      hipR: [1.15, 0, 0.22],
      knL: [1.9, 0, 0],
      knR: [1.9, 0, 0],
      shL: [0.9, 0, 0.2],
      shR: [0.9 + 0.25 * searches, 0, 0.25],
      elL: [0.8, 0, 0],
      elR: [0.5 + 0.3 * searches, 0, 0],
      spine: [0.42, 0.2 * searches * (1 - found), 0],
      neck: [0.2 - 0.4 * found, 0.25 * searches * (1 - found), 0],
    },
    t,
    found > 0.5 ? ['happy', 'grin'] : ['open', 'flat'],
  );
  // Nothing found yet means no lamp and the searching arm as it is. Beyond 0 the arm is mixed
  // anew, from the middle of its searching swing up to a raised fist.
  if (found <= 0) return one;
  const pose = one.pose;
  set(pose, 'R', between([0.9, 0, 0.25, 0.5], [2.7, 0, 0.2, 0.15], found));
  pose.spine = [lerp(0.42, 0.1, found), 0, 0];
  pose.grips = { L: 'relax', R: 'fist' };
  one.props = [inFist('sorvelLamp')];
  return one;
}

// ── The repair shop ──

export const LAB_FORM = 'sorvelLabKeys';
export const labKeys = (t: number, turn = 0): CastActor => keyboardistAt(t, 'lab', LAB_FORM, LAB_KEYS, turn);

/** The singer explains, in a white shop coat that he has forgotten to put on. */
export function singerLab(t: number, spot: Spot, mode: 'lean' | 'walk' | 'sing' | 'up', lean = 0.1): CastActor {
  // The parameter lean only matters in sing; the other modes set their own trunk or keep what
  // walkCycle wrote.
  const pose = base(spot);
  const b = beatAt(t);
  // Hanging arms are the ground for every mode, so they must be set before walkCycle and the
  // gestures, which replace them.
  set(pose, 'L', hang);
  set(pose, 'R', hang);
  if (mode === 'walk') walkCycle(pose, t, 1.9);
  const form = 'sorvelSingerStudio';
  if (mode === 'sing') {
    // Up and down once in four beats: the right hand travels the whole way, the left only 0.35 of
    // the way towards hanging.
    const k = 0.5 + 0.5 * sin(0.5 * PI * b);
    const low = Ferrask.arm(form, 'R', 'tells', [-0.26, 0.16, 0.32], [0.6, 0, 0.3, 1.3]);
    const high = Ferrask.arm(form, 'R', 'tellsUp', [-0.2, 0.36, 0.34], [1, 0, 0.3, 1.3]);
    set(pose, 'R', between(low, high, k));
    const open = Ferrask.arm(form, 'L', 'tells', [0.3, 0.12, 0.28], [0.5, 0, 0.35, 1.2]);
    set(pose, 'L', between(open, hang, 0.35 * k));
    pose.grips = { L: 'open', R: 'point' };
    pose.spine = [lean, 0.08 * sin(0.5 * PI * b), 0.04 * sin(PI * b)];
    pose.neck = [-0.06, 0.1 * sin(0.7 * t), 0.05 * sin(PI * b)];
    bend(pose, 0.08 * bob(t));
  } else if (mode === 'up') {
    set(pose, 'R', [2.2 + 0.08 * sin(2 * t), 0, 0.3, 0.3]);
    pose.spine = [-0.08, 0, 0];
    pose.neck = [-0.38, 0, 0.04];
    pose.grips = { L: 'relax', R: 'point' };
  } else if (mode === 'lean') {
    pose.spine = [0.12, 0, -0.1];
    reach(pose, form, 'R', 'elbow', [-0.16, 0.2, 0.22], [0.5, -0.4, 0.3, 1.8]);
    pose.neck = [0.05, 0.2, 0.08];
  }
  return finish('singer', form, pose, t, mode === 'up' ? 'surprised' : 'smile');
}

/** On a screen he sees us, and puts out his hand. */
export function reachesOut(t: number): CastActor {
  const one = singerLab(t, { x: 0, z: 0, ry: 0 }, 'sing', 0.1);
  // Opens from 145 to 146.2 and closes from 148.2 to 149.5.
  const k = rise(t, 145, 146.2) * (1 - rise(t, 148.2, 149.5));
  const form = 'sorvelSingerStudio';
  const far = Ferrask.arm(form, 'R', 'outOfScreen', [-0.12, 0.38, 0.5], [1.4, 0, 0.1, 0.3]);
  // Starts from the arm as it sings at this very moment, so the gesture grows out of the song and
  // returns to it without a jump.
  const from = [...one.pose.shR!, one.pose.elR![0]!];
  set(one.pose, 'R', between(from, far, k));
  one.pose.grips = { L: 'open', R: k > 0.5 ? 'spread' : 'open' };
  return one;
}

// ── The poster ──

const posterSpot = (isFront: boolean): Spot => ({ x: 0, z: 0, ry: isFront ? 0 : 1.05 });
/**
 * One solved head for each view of the poster, since the pose behind it does not depend on time.
 */
const heads = new Map<boolean, V>();
/** Before his mouth. */
export function micPoint(isFront: boolean): V {
  let head = heads.get(isFront);
  if (!head) {
    // Solved with the spine of singerPoster, 0.04, and without his nodding neck. The microphone
    // thus stays still while the head moves; if that spine changes, change it here too.
    head = M4.point(
      Cast.solve('sorvelSingerPoster', { ...base(posterSpot(isFront)), spine: [0.04, 0, 0] }).head,
      [0, 0, 0],
    );
    heads.set(isFront, head);
  }
  const { ry } = posterSpot(isFront);
  // A step of 0.2 in the direction he faces. Seen from the side, at 1.05, that is about 0.17 along
  // x and 0.10 along z.
  return V3.add(head, [0.2 * sin(ry), isFront ? -0.15 : -0.1, 0.2 * cos(ry)]);
}
export function singerPoster(t: number, isFront: boolean): CastActor {
  const pose = base(posterSpot(isFront));
  pose.spine = [0.04, 0, 0];
  const one: CastActor = { id: 'singer', form: 'sorvelSingerPoster', pose };
  // The hand goes 0.15 below the point before his mouth, so that the fist holds the handle.
  handTo(one, 'R', isFront ? 'micFront' : 'micSide', V3.add(micPoint(isFront), [0, -0.15, 0]), 1);
  set(pose, 'L', hang);
  pose.neck = [0.06 + 0.05 * energyAt(t) * (bob(t) - 0.5), 0.04 * sin(0.7 * t), 0.03 * sin(PI * beatAt(t))];
  pose.grips = { L: 'relax', R: 'fist' };
  // Works on the actor, whose pose object finish then wraps again, so changes made to that pose
  // are kept.
  singWithHands(one, song, 'singer', t);
  return finish('singer', 'sorvelSingerPoster', pose, t, 'soft');
}

export const placed = (one: CastActor): CastActor => {
  Cast.place(one);
  return one;
};
/**
 * A head already on the actor is reused, so moving the pose afterwards does not change the answer;
 * otherwise the actor is placed first.
 */
export const headOf = (one: CastActor): V => one.head ?? placed(one).head!;
