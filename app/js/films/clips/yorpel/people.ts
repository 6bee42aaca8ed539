/*
 * Turns a moment of the song into posed actors for the scenes: the car, the roadside, the field
 * and the couple. A choreography names a move for a stretch of time, the dance of the matching
 * body turns it into angles, and actorOf adds face, hair and blinking. The scene functions then
 * overwrite parts of that pose, such as seated legs or arms that carry something, so their changes
 * have to come after it. Poses are worked out anew from the time given; what this code itself
 * keeps between calls is the measured steering wheel.
 */
import { ease, lerp, rise } from '#kits/films/frame.ts';
import { blinkAt, heldTo } from '#kits/films/song.ts';
import { hash, span } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { Ferrask } from '../kit/cast/arm.ts';
import { Cast } from '../kit/cast/cast.ts';
import { singWithHands } from '../kit/cast/singing.ts';
import type { CarriedProp, CastActor, CastPose, Part, Triple } from '../kit/cast/types.ts';
import { type Choreography, castDance, castPose, type Danced, type Move } from '../kit/dance.ts';
import { SEATS } from './car.ts';
import { DANCER_IDS } from './cast.ts';
import { beatAt, bob, soloist, song } from './shots.ts';

const { sin, PI } = Math;
export type Body = 'him' | 'her';
/**
 * Hip height of a standing figure. The two singers are measured on behalf of every form with the
 * same body, so seat heights for the dancers rest on these numbers too.
 */
const LEG_BASE = { him: Cast.dimsOf('yorpelSinger').hips, her: Cast.dimsOf('yorpelGirl').hips };
const SEAT = { hipL: [1.42, 0, 0.1], knL: [1.1, 0, 0], hipR: [1.42, 0, 0.1], knR: [1.1, 0, 0] } as const;

// ── The wheel ──

/** Where the wheel is, seen from the driver's chest, and how much higher he sits than he would stand. */
export const wheelSetup = (() => {
  // Measured once and then shared: callers get the same object again, so they must not write into
  // it.
  let kept: { frame: Matrix; grip: V; lift: number } | undefined;
  return () => {
    if (!kept) {
      // The spine angle has to agree with the one pair() sets for the driver and with the tilt of
      // the chest in drawCar; otherwise the wheel leaves his hands.
      const m = Cast.solve('yorpelSinger', { ...SEAT, spine: [-0.18, 0, 0], ground: false, y: 0 });
      const frame = M4.chain(M4.translate(0, 0.25, 0.4), M4.rotX(-0.25), M4.rotY(PI));
      // The half turn in the frame flips x, so a grip at -0.15 on the wheel lands at +0.15 before
      // the chest, which is the left hand's side. Entry 13 of the matrix is the height of the hips
      // when y is 0; the lift is what they lack to standing height.
      kept = { frame, grip: M4.point(frame, [-0.15, 0.08, 0]), lift: LEG_BASE.him - m.hips[13]! };
    }
    return kept;
  };
})();

// ── The dance ──

const arms = {
  // Hands above the shoulders: level arms look like a coat hanger.
  wide: { ik: [0.5, 0.62, 0.1], hint: [1.6, 0, 1.1, 0.5] },
  out: { ik: [0.56, 0.54, 0.12], hint: [1.4, 0, 1.1, 0.5] },
  sun: { ik: [0.3, 0.72, 0.1], hint: [2.4, 0, 0.4, 0.5] },
  shade: { ik: [0.06, 0.64, 0.15], hint: [1.6, -0.2, 0.8, 1.9] },
  thumb: { ik: [0.4, 0.22, 0.24], hint: [0.9, 0, 0.7, 0.7], wig: [0.1, 0, 0.06, 0.05] },
  frame: { ik: [0.2, 0.36, 0.32], hint: [1.1, 0, 0.3, 1.1] },
  hold: { ik: [0.05, 0.24, 0.3], hint: [0.7, -0.2, 0.3, 1.4] },
  shot: { ik: [0.07, 0.5, 0.26], hint: [1.2, -0.1, 0.6, 1.9] },
  away: { a: [1.9, 0, 0.5, 0.5], wig: [0, 0, 0.25, 0.3] },
} as const;
/**
 * Key times start at 0 and stay below len; a still move has a single key. Arm names that are
 * missing from the table above, such as 'clap' or 'hip', have to be known to castDance. Under
 * more, stand is read by inCar to raise the figure from its seat, and hair by actorOf in place of
 * the usual swing.
 */
const moves: Readonly<Record<string, Move>> = {
  seat: { still: true, keys: [[0, { L: 'wheel', R: 'wheel', lean: -0.18 }]] },
  seatSway: {
    len: 4,
    keys: [
      [0, { L: 'bent', R: 'bent', lean: -0.14, roll: 0.1, tilt: 0.1, eyes: 'happy' }],
      [1, { L: 'clap', R: 'clap', lean: -0.08 }],
      [2, { L: 'bent', R: 'bent', lean: -0.14, roll: -0.1, tilt: -0.1 }],
      [3, { L: 'clap', R: 'clap', lean: -0.08 }],
    ],
  },
  seatWave: {
    len: 2,
    keys: [
      [0, { L: 'bent', R: 'away', lean: -0.1, twist: -0.25, turn: -0.4, eyes: 'happy' }],
      [1, { L: 'bent', R: 'wave', lean: -0.1, twist: -0.25, turn: -0.4, eyes: 'happy' }],
    ],
  },
  rideHigh: {
    len: 4,
    keys: [
      [0, { L: 'sun', R: 'sun', nod: -0.15, eyes: 'happy', mood: 'grin', more: { stand: 1, hair: 0.5 } }],
      [2, { L: 'wide', R: 'wide', nod: -0.1, eyes: 'happy', mood: 'grin', more: { stand: 1, hair: 0.3 } }],
    ],
  },
  // What one can do with a thumb, and what with a whole arm.
  hitch: {
    len: 4,
    keys: [
      [0, { L: 'hip', R: 'thumb', legs: 'left', roll: 0.1, turn: -0.3 }],
      [1, { L: 'hip', R: 'thumb', legs: 'bent', dx: 0.1 }],
      [2, { L: 'thumb', R: 'hip', legs: 'right', roll: -0.1, turn: 0.3 }],
      [3, { L: 'thumb', R: 'hip', legs: 'bent', dx: -0.1 }],
    ],
  },
  noRoom: {
    len: 4,
    keys: [
      [0, { L: 'out', R: 'out', legs: 'apart', nod: -0.08, eyes: 'happy' }],
      [1, { L: 'heart', R: 'heart', legs: 'bent', lean: 0.12 }],
      [2, { L: 'away', R: 'hip', legs: 'left', roll: 0.08 }],
      [3, { L: 'hip', R: 'away', legs: 'right', roll: -0.08 }],
    ],
  },
  suns: {
    len: 4,
    keys: [
      [0, { L: 'sun', R: 'sun', legs: 'left', dx: 0.12, eyes: 'happy' }],
      [1, { L: 'wide', R: 'wide', legs: 'bent' }],
      [2, { L: 'sun', R: 'sun', legs: 'right', dx: -0.12, eyes: 'happy' }],
      [3, { L: 'clap', R: 'clap', legs: 'bent', lean: 0.1 }],
    ],
  },
  turn: {
    len: 4,
    spin: 4,
    keys: [
      [0, { L: 'high', R: 'hip', legs: 'stand', eyes: 'happy' }],
      [2, { L: 'wide', R: 'wide', legs: 'bent' }],
    ],
  },
  frameHold: { still: true, keys: [[0, { L: 'frame', R: 'frame', nod: 0.05 }]] },
  slow: {
    len: 8,
    keys: [
      [0, { L: 'down', R: 'hip', legs: 'right', roll: 0.06, tilt: 0.1, eyes: 'soft', dx: 0.04 }],
      [4, { L: 'heart', R: 'down', legs: 'left', roll: -0.06, tilt: -0.06, eyes: 'soft', dx: -0.04 }],
    ],
  },
  singsOut: {
    len: 8,
    keys: [
      [0, { L: 'hold', R: 'down', lean: 0.05, turn: 0.1 }],
      [2, { L: 'wide', R: 'down', roll: 0.05, eyes: 'shut', mood: 'bliss' }],
      [4, { L: 'down', R: 'hold', lean: 0.05, turn: -0.1 }],
      [6, { L: 'wide', R: 'wide', nod: -0.15, eyes: 'shut', mood: 'bliss' }],
    ],
  },
  aims: { still: true, keys: [[0, { L: 'shot', R: 'shot', lean: 0.06, tilt: 0.08, eyes: 'wink' }]] },
};
/**
 * Runs while the module loads, so LEG_BASE, SEAT and wheelSetup must be declared above it.
 */
const grip = wheelSetup().grip;
/**
 * His dance has a scale of 1.1, and dividing the grip by 1.1 takes that out again: 0.15 is passed
 * as 0.136 and ends at 0.15. She needs a 'wheel' arm as well, because both bodies share the moves
 * and 'seat' asks for it.
 */
const dances = {
  him: castDance({
    song,
    form: 'yorpelSinger',
    scale: 1.1,
    moves,
    arms: { ...arms, wheel: { ik: grip.map((part) => part / 1.1), hint: [0.8, 0, 0.2, 0.9] } },
  }),
  her: castDance({ song, form: 'yorpelGirl', moves, arms: { ...arms, wheel: { ik: grip, hint: [0.8, 0, 0.2, 0.9] } } }),
};
export function warmArms(): void {
  for (const dance of Object.values(dances)) dance.warm();
}

/** Eyes and mouth of a role, twelve times a second. */
export function faceKind(voice: string, t: number, eyes: string, mood: string): string {
  const v = song.voiceAt(voice, heldTo(t));
  // A voice goes before eyes and mood: 0.9 gives 'belt', 0.6 'sing' and 0.2 'say'. At 0.05 or less
  // the mouth is free for the mood of the dance.
  if (v > 0.05) return v > 0.84 ? 'belt' : v > 0.5 ? 'sing' : 'say';
  if (eyes === 'happy') return mood === 'grin' ? 'happy' : 'bliss';
  if (eyes === 'shut') return mood === 'bliss' ? 'bliss' : 'sleep';
  return mood === 'kiss' ? 'kiss' : mood;
}

export interface Spot {
  x: number;
  z: number;
  ry: number;
}
const voices: Readonly<Record<string, string>> = { he: 'he', she: 'she' };
const bodyOf = (form: string): Body => (Cast.FORMS[form]!.body === 'him' ? 'him' : 'her');
/**
 * Sets blinking apart: 'he' gives 6 + 101 = 107 and 'she' 9 + 101 = 110, so the two do not share a
 * seed.
 */
const seedOf = (id: string) => id.length * 3 + id.charCodeAt(id.length - 1);

function actorOf(id: string, form: string, danced: Danced, spot: Spot, t: number, rest: CastPose = {}): CastActor {
  const voice = voices[id] ?? 'she';
  // Whoever stands in the field knows the refrain by now.
  const isSilent = !voices[id] && !song.singing('he', t);
  const face = isSilent
    ? faceKind('nobody', t, danced.eyes, danced.mood)
    : faceKind(voice, t, danced.eyes, danced.mood);
  // The caller's rest is spread last and so wins over the face and hair worked out here. The
  // default hair swing takes two beats to come round.
  const pose = castPose(danced, spot, { face, hair: danced.more.hair ?? 0.12 * sin(PI * beatAt(t)), ...rest });
  if (blinkAt(t, seedOf(id)) > 0.5) pose.blink = true;
  return { id, form, pose };
}
const formOf = { he: 'yorpelSinger', she: 'yorpelGirl' } as const;
export type Who = keyof typeof formOf;
export function singerAt(who: Who, list: Choreography, spot: Spot, t: number, rest?: CastPose): CastActor {
  const form = formOf[who];
  const one = actorOf(who, form, dances[bodyOf(form)].at(list, t), spot, t, rest);
  // Works on the actor that was just posed, so it has to follow actorOf; its result is the changed
  // pose itself.
  singWithHands(one, song, who, t);
  return one;
}

// ── In the car ──

/** Between sitting and standing on the floor of the car, seen from the car. */
export function seatPose(
  pose: CastPose,
  kind: Body,
  seat: readonly number[],
  carY: number,
  stand: number,
  scale = 1,
): CastPose {
  // For him at scale 1 the standing height cancels out: hipY + carY - LEG_BASE + (LEG_BASE -
  // measured hips) leaves hipY + carY minus the measured hips, which puts his hips exactly at seat
  // height. A larger figure has to pass its scale, or it sits too high.
  const seated = SEATS.hipY + carY - LEG_BASE[kind] * scale + wheelSetup().lift;
  const standing = 0.31 + carY - 0.02;
  return {
    ...pose,
    ground: false,
    x: seat[0]! + (pose.x ?? 0) * 0.3,
    y: lerp(seated, standing, stand),
    z: lerp(-0.1, 0.12, stand),
    ry: 0,
  };
}
export function inCar(
  who: string,
  form: string,
  list: Choreography,
  seat: readonly number[],
  car: Matrix,
  t: number,
): CastActor {
  const kind = bodyOf(form);
  const danced = dances[kind].at(list, t);
  const stand = danced.more.stand ?? 0;
  const one = actorOf(who, form, danced, { x: 0, z: 0, ry: 0 }, t);
  // Blends the legs joint by joint from seated to nearly straight. Halfway up, at a stand of 0.5,
  // the hip goes from 1.42 to 0.725. They are spread over the pose last, so legs from the dance
  // have no say in the car.
  const legs = Object.fromEntries(
    Object.entries(SEAT).map(([joint, angles]) => [
      joint,
      angles.map((angle, at) => lerp(angle, at === 2 ? 0.06 : 0.03, stand)),
    ]),
  );
  one.pose = { ...seatPose(one.pose, kind, seat, 0, stand), ...legs };
  one.base = car;
  return one;
}
const HE_DRIVES: Choreography = [[0, 'seat']];
const SHE_RIDES: Choreography = [
  [0, 'seatSway'],
  [19.4, 'seatWave'],
  [25.2, 'rideHigh'],
  [28.4, 'seatSway'],
  [37.4, 'rideHigh'],
  [39.4, 'seatWave'],
];
export function pair(car: Matrix, t: number): CastActor[] {
  const he = inCar('he', 'yorpelSinger', HE_DRIVES, SEATS.driver, car, t);
  // The trunk stays where the wheel was measured; the head is free.
  he.pose.spine = [-0.18, 0, 0];
  // The neck can be replaced freely because the arms hang from the trunk, so the hands stay on the
  // wheel. The look from side to side takes about seven seconds.
  he.pose.neck = [0.04 + 0.06 * bob(t), 0.22 * sin(t * 0.9), 0.05 * sin(PI * beatAt(t))];
  he.pose.grips = 'hold';
  return [he, inCar('she', 'yorpelGirl', SHE_RIDES, SEATS.passenger, car, t)];
}

// ── At the roadside ──

interface Luggage {
  props?: readonly CarriedProp[];
  /** Hands on what is carried, seen from the chest; who has one free holds out his thumb. */
  hands?: Partial<Record<'L' | 'R', Triple>>;
  /**
   * The load hangs from the left hand with the arm straight down: no place for the hand is needed,
   * but the fingers must still close.
   */
  hangs?: boolean;
}
const both = (place: Triple): Luggage['hands'] => ({ L: place, R: [-place[0], place[1], place[2]] });
/**
 * Needs an entry for each dancer, an empty one included, since hitcher() takes it apart without a
 * check. An item's place is measured from the body part it is fixed to, the hands' places from the
 * chest.
 */
const LUGGAGE: Readonly<Record<string, Luggage>> = {
  yorpelLamp: {
    props: [{ id: 'yorpelFloorLamp', part: 'hips', at: [0.42, -0.955, 0.06] }],
    hands: { L: [0.38, 0.16, 0.07] },
  },
  yorpelFish: {
    props: [{ id: 'yorpelAquarium', part: 'torso', at: [0, 0.12, 0.29] }],
    hands: both([0.225, 0.06, 0.27]),
  },
  yorpelPink: { props: [{ id: 'yorpelSuitcase', part: 'foreL', at: [0, -0.33, 0] }], hangs: true },
  yorpelMint: {},
  yorpelWhite: {
    props: [{ id: 'yorpelFlowers', part: 'foreL', at: [0, -0.31, 0.01] }],
    hands: { L: [0.12, 0.26, 0.22] },
  },
  yorpelTrumpet: { props: [{ id: 'yorpelHorn', part: 'torso', at: [0, 0.545, 0.4] }], hands: both([0.025, 0.5, 0.36]) },
  yorpelAthlete: {
    props: [{ id: 'yorpelBarbell', part: 'torso', at: [0, 0.43, -0.11] }],
    hands: both([0.4, 0.44, -0.06]),
  },
  yorpelFlippers: { props: [{ id: 'yorpelDrum', part: 'torso', at: [0, 0.02, 0.3] }], hands: both([0.12, 0.16, 0.3]) },
  yorpelCook: { props: [{ id: 'yorpelPan', part: 'foreL', at: [0, -0.3, 0] }], hands: { L: [0.3, 0.4, 0.2] } },
  yorpelCactus: { props: [{ id: 'yorpelPot', part: 'torso', at: [0.08, 0.18, 0.21] }], hands: { L: [0.1, 0.1, 0.19] } },
};
/**
 * Worn, not carried: they are kept out of LUGGAGE so that they stay on while the drum is put down.
 */
const flippers: readonly CarriedProp[] = (['shinL', 'shinR'] as const).map((part) => ({
  id: 'yorpelFlipper',
  part,
  at: [0, -0.445, 0.1],
}));
const own = (form: string) => (form === 'yorpelFlippers' ? flippers : []);

/** Waits for somebody to stop. `gone` is the time at which a car has passed. */
export function hitcher(index: number, spot: Spot, t: number, gone = 1e9): CastActor {
  const form = DANCER_IDS[index]!;
  const { props = [], hands = {}, hangs } = LUGGAGE[form]!;
  const dance = dances[bodyOf(form)];
  const danced = dance.keyPose({ L: 'down', R: 'down', legs: index % 2 ? 'left' : 'right' }, beatAt(t));
  // Goes from 0 to 1 in the half second after the car has passed. It switches the face and lowers
  // the thumb; without a car, the default of 1e9 keeps it at 0.
  const passed = rise(t, gone, gone + 0.5);
  const pose: CastPose = castPose(danced, spot);
  pose.spine = [0.03, 0, 0.03 * sin(t + index)];
  // Heads go with the car.
  pose.neck = [0, lerp(-0.3, 0.75, rise(t, gone - 0.7, gone + 0.5)), 0.04 * sin(t * 1.3 + index)];
  pose.face = passed > 0.4 ? ['calm', 'frown', 'blank', 'sad'][index % 4]! : 'smile';
  if (pose.face === 'frown') pose.face = 'open|frown';
  for (const side of ['L', 'R'] as const) {
    const place = hands[side];
    if (place) Ferrask.setArm(pose, side, Ferrask.arm(form, side, `luggage ${side}`, place, [0.8, 0, 0.3, 1.3]));
  }
  const grips = { L: hands.L || hangs ? 'hold' : 'relax', R: hands.R ? 'hold' : 'thumb' } as const;
  // With the right hand free, the arm sinks from 'thumb' to 'down', angle by angle. Both are asked
  // for at the same beat, so at 0.5 it hangs exactly midway between them.
  if (!hands.R) {
    const [up, down] = [dance.armOf('thumb', 'R', beatAt(t)), dance.armOf('down', 'R', beatAt(t))];
    Ferrask.setArm(
      pose,
      'R',
      up.map((angle, at) => lerp(angle, down[at]!, passed)),
    );
  }
  pose.grips = grips;
  if (blinkAt(t, index + 3) > 0.5) pose.blink = true;
  return { id: form, form, pose, props: [...props, ...own(form)] };
}

// ── In the field ──

export const SLOTS = [-3.6, -2.7, -1.9, -1, -0.2, 0.7, 1.5, 2.3, 3.1, 3.9] as const;
/** Back to the camera, until somebody says something; then they come nearer. */
export function walkInPlace(t: number, slot: number, who?: Who): Spot {
  const row = slot % 3;
  // Three rows, 1.1 apart, loosened by a fixed scatter per slot. From 55.48 they walk off for 1.47
  // seconds, about 1.54 units, and at 56.95, just as that ends, they begin to turn. From 57.6 they
  // come back by up to 1.06. The turn runs from PI to 2 PI, so it goes on in one direction. These
  // times belong with the 'walk' entry in FIELD.
  const spot = {
    x: 0.8 * SLOTS[slot]! + 0.6 * (hash(slot, 4) - 0.5),
    z:
      1.2 - 1.1 * row + 0.5 * (hash(slot, 6) - 0.5) - 1.05 * clamp(t - 55.48, 0, 1.47) + 0.22 * clamp(t - 57.6, 0, 4.8),
    ry: PI + PI * rise(t, 56.95, 57.6),
  };
  // She sets out at 59 and he at 59.4, and he comes nearer, 1.4 against 0.9. Without a who, these
  // values go unused.
  const [k, x, nearer] = who === 'he' ? [rise(t, 59.4, 60.5), 0.35, 1.4] : [rise(t, 59, 60.3), -0.45, 0.9];
  return who ? { ...spot, x: lerp(spot.x, x, k), z: spot.z + nearer * k } : spot;
}
const FIELD: Choreography = [
  [0, 'hitch'],
  [55, 'walk'],
  [57.5, 'noRoom'],
  [61.48, 'hitch'],
  [65.48, 'suns'],
  [69.48, 'noRoom'],
  [71.48, 'slow'],
  [79.4, 'suns'],
  [87.48, 'slow'],
  [91.4, 'hitch'],
  [95.48, 'suns'],
  [99.48, 'noRoom'],
  [103.48, 'noRoom'],
  [107.48, 'turn'],
  [109.48, 'suns'],
  [111.48, 'hitch'],
  [113.48, 'jump'],
  [115.48, 'noRoom'],
  [119.48, 'suns'],
  [123.48, 'hitch'],
];
export const FIELD_HE: Choreography = FIELD.map(([at, move]) => [at, move === 'slow' ? 'singsOut' : move]);
const slotZ = (slot: number) => -1.5 * (slot % 2) - 0.5 + 0.3 * hash(slot, 8);
/**
 * Turns the outer dancers a little towards the middle: slot 0 stands at x -3.53 and gets an angle
 * of +0.18. Odd slots stand 1.5 further back, so they show between the others.
 */
export const slotOf = (slot: number): Spot => ({ x: SLOTS[slot]! * 0.98, z: slotZ(slot), ry: -0.05 * SLOTS[slot]! });

export function dancer(index: number, t: number, spot: Spot = slotOf(index), list = FIELD): CastActor {
  const form = DANCER_IDS[index]!;
  // Small delays of 0, 0.15, 0.1 and 0.05 seconds for indexes 0 to 3, then again from the start,
  // keep the row from moving like one machine. Face and blinking stay on the song's own time.
  const late = 0.05 * ((index * 7) % 4);
  const danced = dances[bodyOf(form)].at(list, t - late);
  const one = actorOf(form, form, danced, spot, t);
  // Whoever has no solo dances with empty hands; luggage comes back into them for the solo only.
  if (soloist(t) !== form) return { ...one, props: [...own(form)] };
  // Up and down on the beat, with all that hangs on it.
  const { props = [], hands = {} } = LUGGAGE[form]!;
  const up = (form === 'yorpelAthlete' ? 0.34 : 0.09) * bob(t);
  const raised = (part: Part, [x, y, z]: Triple): Triple => [x, y + (part === 'torso' ? up : 0), z];
  // Items on the chest are lifted by hand, so the hands need the same rise: with up at 0.34, the
  // barbell goes from 0.43 to 0.77 and the hands from 0.44 to 0.78. As soon as one item is fixed
  // elsewhere, the hands keep their height.
  const isOnChest = props.every(({ part }) => part === 'torso');
  for (const side of ['L', 'R'] as const) {
    const place = hands[side];
    if (place) Ferrask.reach(one.pose, form, side, raised(isOnChest ? 'torso' : 'hips', place));
  }
  one.pose.grips = 'hold';
  one.pose.face = 'beam';
  const carried = props.map((prop) => ({ ...prop, at: raised(prop.part, prop.at ?? [0, 0, 0]) }));
  return { ...one, props: [...carried, ...own(form)] };
}
export const dancers = (t: number, shift = 0): CastActor[] =>
  DANCER_IDS.map((_, at) => {
    const spot = slotOf(at);
    return dancer(at, t, { ...spot, z: spot.z - shift });
  });
export const fieldCast = (t: number): CastActor[] => [
  singerAt('he', FIELD_HE, { x: 0.5, z: 1.1, ry: -0.08 }, t),
  singerAt('she', FIELD, { x: -0.5, z: 1.1, ry: 0.08 }, t),
  ...dancers(t, 0.5),
];

/** Face to face. */
export const coupleCast = (
  t: number,
  cx: number,
  cz: number,
  gap = 0.92,
  lists: readonly Choreography[] = [[[0, 'slow']], [[0, 'slow']]],
) => [
  singerAt('he', lists[0]!, { x: cx + gap / 2, z: cz, ry: -PI / 2 }, t),
  singerAt('she', lists[1]!, { x: cx - gap / 2, z: cz, ry: PI / 2 }, t),
];
const GOLDEN_HE: Choreography = [
  [0, 'singsOut'],
  [100.4, 'suns'],
  [103.5, 'singsOut'],
  [122, 'frameHold'],
  [123, 'slow'],
];
/**
 * The changes at 103.5 and 120.8 are also the times in cameraAt when the camera leaves her right
 * hand and turns up in her left, so move them together.
 */
const GOLDEN_SHE: Choreography = [
  [0, 'slow'],
  [94, 'aims'],
  [97.6, 'slow'],
  [102.2, 'aims'],
  [103.5, 'suns'],
  [120.8, 'aims'],
  [123, 'slow'],
];
/** She has the camera, puts it away for the dance, and has it again in the other hand. */
const cameraAt = (t: number): CarriedProp[] =>
  t < 103.5
    ? [{ id: 'yorpelInstant', part: 'foreR', at: [0, -0.28, 0.06], rot: [-1.5, 0, 0] }]
    : t >= 120.8
      ? [{ id: 'yorpelInstant', part: 'foreL', at: [-0.06, -0.27, 0.07], rot: [-1.3, 0.3, 0] }]
      : [];
export function goldenCast(t: number, cx: number, cz: number, apart = 0): CastActor[] {
  const she = singerAt('she', GOLDEN_SHE, { x: cx - 0.24, z: cz, ry: 0.3 }, t);
  return [
    singerAt('he', GOLDEN_HE, { x: cx + 0.28 + apart, z: cz - 0.05, ry: -0.25 }, t),
    { ...she, props: cameraAt(t) },
  ];
}

// ── Ten in a two-seater ──

const seats: readonly (readonly [x: number, y: number, z: number, ry: number, pose: 'seat' | 'deck' | 'stand'])[] = [
  [0.37, 0, -0.05, 0, 'stand'],
  [0.37, 0.53, -0.1, 0, 'seat'],
  [-0.25, 0.95, -1.0, 0.1, 'deck'],
  [0.3, 0.95, -1.05, -0.1, 'deck'],
  [0.02, 0.95, -1.45, 0, 'deck'],
  [-0.42, 0.93, 1.2, -0.2, 'deck'],
  [-0.05, 0, -0.35, 0, 'stand'],
  [0.42, 0.93, 1.25, 0.2, 'deck'],
  [-0.5, 0, -0.3, 0, 'stand'],
  [-0.37, 0.53, -0.1, 0, 'seat'],
];
export function ten(car: Matrix, t: number): CastActor[] {
  return DANCER_IDS.map((form, at): CastActor => {
    // Seats go by the order of DANCER_IDS, and index 1 gets the driver's place. For 'seat' and
    // 'deck', y is the height of the hips, hence the subtraction below; for 'stand' it is ignored.
    const [x, y, z, ry, kind] = seats[at]!;
    const body = bodyOf(form);
    const isDriver = at === 1;
    const danced = dances[body].at(isDriver ? [[0, 'seat']] : [[0, at % 2 ? 'seatWave' : 'seatSway']], t + 0.2 * at);
    const one = actorOf(form, form, danced, { x: 0, z: 0, ry: 0 }, t);
    const bounce = 0.015 * sin(t * 11 + at);
    const isStanding = kind === 'stand';
    one.pose = {
      ...one.pose,
      x,
      z,
      ry,
      ground: false,
      y: (isStanding ? 0.31 : y - LEG_BASE[body]) + bounce,
      ...(isStanding ? {} : kind === 'seat' ? SEAT : { ...SEAT, knL: [0.9, 0, 0], knR: [1.2, 0, 0] }),
    };
    // On the front of the car the legs lie stretched out ahead, with the knees bent less than on
    // the back.
    if (kind === 'deck' && z > 0)
      Object.assign(one.pose, { hipL: [1.5, 0, 0.1], hipR: [1.5, 0, 0.1], knL: [0.5, 0, 0], knR: [0.7, 0, 0] });
    one.base = car;
    return one;
  });
}

export const placed = (one: CastActor): CastActor => {
  Cast.place(one);
  return one;
};
/**
 * Placing fills in the head on the actor passed in. A head that is already there is taken as it
 * is, so change the pose before asking, not after.
 */
export const headOf = (one: CastActor): V => one.head ?? placed(one).head!;

/** Along places with their times; a stretch that takes no time is behind whoever asks. */
export function walkAlong(points: readonly (readonly [time: number, x: number, z: number])[], t: number): Spot {
  // The indexes are held back so that the last point takes the heading of the last stretch. The
  // path therefore needs two points or more, with times that do not fall.
  const heading = (at: number) => {
    const [a, b] = [points[Math.min(at, points.length - 2)]!, points[Math.min(at + 1, points.length - 1)]!];
    return Math.atan2(b[1] - a[1], b[2] - a[2]);
  };
  const first = points[0]!;
  if (t < first[0]) return { x: first[1], z: first[2], ry: heading(0) };
  const at = Math.min(
    points.length - 2,
    points.findLastIndex(([time]) => time <= t),
  );
  const [[t0, x0, z0], [t1, x1, z1]] = [points[at]!, points[at + 1]!];
  // Two points with the same time make a jump: k is 1 instead of a division by zero. The heading
  // turns towards the next stretch while walking this one. On a path along z that then bends to
  // +x, the walker arrives at the corner already facing PI / 2.
  const k = t1 > t0 ? span(t, t0, t1) : 1;
  return { x: lerp(x0, x1, k), z: lerp(z0, z1, k), ry: lerp(heading(at), heading(at + 1), ease(k)) };
}
