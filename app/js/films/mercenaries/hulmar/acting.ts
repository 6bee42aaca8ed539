/*
 * Turns a time in the film into the pose, the hands and the face of a seated man with a gun on his
 * knees. Tables of timed entries say what he does; the functions find the entry for `t` and blend
 * it with the one before. Nothing is remembered between calls, so the film can be asked for any
 * moment in any order. `seatedAt` reads the trunk and head from `bends` and passes them to
 * `seatedGun`, which adds gun and hands, while `faceAt` builds the face on its own. `laughAt`
 * feeds them all, so belly, gun and jaw shake on the same beat.
 */
import { stressesOf } from '#kits/films/speech.ts';
import { pulse, span } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { VossikHulmar } from '../kit/heroes/hulmar.ts';
import { body, clamp, ease, type Hands, handOn, heroState, mixHands, steps, talking, track } from '../kit/stage.ts';
import type { Hand, HeroFace, HeroState, Side } from '../kit/types.ts';
import { speech } from './script.ts';
import { BALL, SEAT } from './sets.ts';

// ── How he laughs ──

const laughs = [
  [35.8, 38.7, 1],
  [27.2, 28, 0.35],
  [75.45, 76, 0.5],
] as const;
/** 0 to 1, and the shake that goes with it. */
export function laughAt(t: number): { strength: number; beat: number } {
  // The windows need no order, since they do not overlap and the first that contains `t` is taken.
  for (const [from, to, much] of laughs) {
    if (t < from || t > to) continue;
    // A laugh swells in 0.18 seconds and dies away in 0.6; the smallest of the three values
    // counts. The last window is only 0.55 long, so the two slopes meet early, near 0.7, and its
    // strength tops out at about 0.35 instead of 0.5.
    const strength = much * Math.min(1, (t - from) / 0.18, (to - t) / 0.6);
    // Without its sign the sine gives 4.1 bumps a second, counted from the start of the laugh.
    // `laughBeats` uses the same rate, so a change here has to be made there too.
    return { strength, beat: Math.abs(Math.sin((t - from) * Math.PI * 4.1)) };
  }
  return { strength: 0, beat: 0 };
}
/** When his belly jumps: the tuba plays on it. */
export const laughBeats = Array.from({ length: 11 }, (_, at) => 35.9 + at / 4.1);

// ── Where his hands are ──

type Place = 'rest' | 'gap' | 'head' | 'sky' | 'ten' | 'one' | 'chin' | 'wide' | 'knee' | 'ball' | 'hide';
/**
 * Both directions are brought to length 1, so the callers can write them as rough proportions.
 */
const air = (target: V, fingers: V, palm: V, pose: string): Hand => ({
  target,
  fingers: V3.norm(fingers),
  palm: V3.norm(palm),
  pose,
});

/** The gun lies across his knees, with its muzzle to his left. */
export function lapGun(t: number): Matrix {
  const { strength, beat } = laughAt(t);
  return M4.chain(
    M4.translate(-0.1, 0.935 + 0.012 * strength * beat, 0.43),
    M4.rotY(-0.05),
    M4.rotZ(0.02 + 0.02 * strength * Math.sin(t * 17)),
  );
}

function handAt(side: Side, place: Place, gun: Matrix, t: number): Hand {
  // Mirrors a place for the other hand: x values are written for the left and change sign for the
  // right.
  const k = side === 'L' ? 1 : -1;
  switch (place) {
    case 'gap': // As fishermen do, who mean a length.
      return air([0.24 * k, 1.23, 0.5], [0, 0.45, 1], [-k, 0, 0], 'flat');
    case 'head':
      return air([0.33 * k, 1.9, 0.16], [-k, 0.05, 0.25], [0, -1, 0], 'flat');
    case 'sky':
      return air([0.44 * k, 1.97 + 0.03 * Math.sin(t * 5), 0.2], [0.12 * k, 1, 0.1], [0, 0.1, 1], 'open');
    case 'ten':
      return air([0.34 * k, 1.42, 0.5], [0.1 * k, 1, 0.05], [0, 0, 1], 'open');
    case 'one':
      return air([0.5 * k, 1.44, 0.3], [-0.1 * k, 1, 0.1], [-0.4 * k, 0, 1], 'point');
    case 'chin':
      return air([0.2 * k, 1.27, 0.42], [-0.5 * k, 1, 0], [0, 0.1, -1], 'fist');
    case 'wide':
      return air([0.66 * k, 1.42 + 0.02 * Math.sin(t * 3), 0.3], [0.8 * k, 0.3, 0.5], [0, 1, 0.35], 'open');
    case 'knee':
      return air([0.33 * k, 0.9, 0.42], [-0.1 * k, -0.35, 1], [0, -1, -0.2], 'relax');
    // This place and 'hide' have no `k`: they are fixed points, and in `moves` only the left hand
    // goes there.
    case 'ball':
      return air([BALL[0] - 0.1, BALL[1] + 0.34, BALL[2] + 0.02], [0.75, -0.5, 0.2], [-0.3, -1, 0], 'claw');
    case 'hide':
      return air([0.45, 0.86, -0.3], [-0.2, -0.8, -0.3], [-0.6, -0.2, -0.6], 'claw');
    default:
      // At rest the hands are placed relative to the gun's matrix and not in the room, so they
      // ride along when a laugh shakes it.
      return side === 'R'
        ? handOn(gun, [-0.12, 0.17, 0], [0.2, -0.65, 1], [0, -1, 0.1], 'claw')
        : handOn(gun, [0.22, 0.13, 0.02], [-0.1, -0.6, 1], [0, -1, 0.1], 'drape');
  }
}

type Move = readonly [at: number, place: Place, seconds?: number];
/**
 * Each entry says when a hand sets out, where to, and how long it takes. The times must ascend,
 * and a move should be over before the next begins: the left hand reaches 'ball' at 73.85 and
 * leaves it at 74.05. `handNow` blends from the full previous place, so a move cut short would
 * make the hand jump.
 */
const moves: Record<Side, readonly Move[]> = {
  L: [
    [0, 'rest'],
    [11.5, 'gap', 0.45],
    [13.5, 'rest', 0.5],
    [28.1, 'head', 0.4],
    [30.1, 'ten', 0.35],
    [32.6, 'rest', 0.6],
    [46.3, 'wide', 0.4],
    [49.2, 'rest', 0.5],
    [73.35, 'ball', 0.5],
    [74.05, 'hide', 0.42],
  ],
  R: [
    [0, 'rest'],
    [11.5, 'gap', 0.45],
    [13.5, 'one', 0.4],
    [15.6, 'rest', 0.5],
    [24.6, 'chin', 0.6],
    [26, 'one', 0.25],
    [27.9, 'rest', 0.4],
    [30.1, 'ten', 0.35],
    [32.6, 'rest', 0.6],
    [42, 'chin', 0.5],
    [43.95, 'sky', 0.32],
    // It stays up while he understands.
    [60.6, 'knee', 2.2],
    [63.4, 'rest', 0.5],
  ],
};

function handNow(side: Side, gun: Matrix, t: number): Hand {
  const list = moves[side];
  // The last entry that has begun. For times before 0 the search gives -1, which becomes the first
  // entry.
  const at = Math.max(
    0,
    list.findLastIndex(([from]) => from <= t),
  );
  const [from, place, seconds = 0.4] = list[at]!;
  const now = handAt(side, place, gun, t);
  const k = ease((t - from) / seconds);
  // The first entry has nothing before it to blend from, and a finished move needs no blending.
  if (at === 0 || k >= 1) return now;
  // The place he comes from is worked out for the present moment too, so a hand that leaves the
  // gun or a swaying gesture does not freeze while it is blended out.
  const before = handAt(side, list[at - 1]![1], gun, t);
  // `mixHands` works on pairs of hands; here each pair holds one side only, and the casts cover
  // the missing one.
  const mixed = mixHands({ [side]: before } as Hands, { [side]: now } as Hands, k)[side]!;
  // Hands rise over the gun instead of going through it.
  const arc = 0.09 * Math.sin(Math.PI * k);
  // The sine is 0 at both ends of the move, so the detour adds no jump. Halfway it lifts the hand
  // by 0.09 and brings it forward by 0.036.
  return { ...mixed, target: V3.add(mixed.target, [0, arc, arc * 0.4]) };
}

// ── His trunk and his neck ──

type Bend3 = readonly [lean: number, twist: number, side: number];
/**
 * One row of `bends`: the first three values bend the trunk, the last three the head.
 */
type Bend = readonly [lean: number, twist: number, side: number, nod: number, turn: number, tilt: number];
/** She sits at his right: there he looks when he wants something. */
const bends = steps<readonly number[]>(
  [
    [0, [0.16, -0.05, 0, 0.12, -0.12, 0.03]],
    [3.3, [0.14, -0.06, 0, -0.02, -0.34, 0], 0.5],
    [5.4, [0.2, 0.05, 0.02, 0.2, 0.2, 0.08], 0.9],
    [7.3, [0.18, 0, 0, 0.1, -0.2, 0.06], 0.7],
    [9.2, [0.2, 0, 0, 0.26, 0.05, 0.1], 0.6],
    [11.4, [0.12, 0, 0, 0.06, -0.12, 0], 0.4],
    [13.7, [0.08, -0.04, 0, -0.06, -0.25, -0.05], 0.4],
    [17.8, [0.15, -0.05, 0, 0.04, -0.3, 0], 0.5],
    [21.3, [0.22, -0.1, 0, -0.02, -0.34, 0.06], 0.3],
    [24.2, [0.12, 0, 0, -0.12, 0.1, 0.1], 1],
    [25.9, [0, 0, 0, -0.12, -0.15, 0], 0.22],
    [28, [-0.02, 0, 0, -0.1, -0.2, 0], 0.3],
    [30.2, [0.1, 0, 0, -0.06, -0.1, 0], 0.3],
    [32.8, [0.12, 0, 0, 0, -0.28, 0], 0.4],
    [35.4, [0.3, -0.1, 0, 0.1, -0.3, -0.1], 0.4],
    [39, [0.16, 0, 0, 0.02, -0.2, 0], 0.7],
    [41.4, [0.34, -0.12, 0, -0.16, -0.26, 0.08], 0.8],
    [43.9, [-0.06, 0.06, 0, -0.34, 0, 0], 0.3],
    [46.5, [0.04, 0, 0, -0.16, -0.1, 0.05], 0.4],
    [49.2, [0.12, 0, 0, -0.04, -0.2, 0], 0.4],
    [54.6, [0.02, 0, 0, -0.06, -0.1, 0], 0.4],
    [56.4, [0.02, 0, 0, -0.02, -0.36, 0.02], 0.9],
    [60.8, [0.12, 0, 0, 0.06, -0.3, 0.05], 1.6],
    [63.6, [0.24, 0.05, 0, 0.28, 0.12, 0.1], 0.6],
    [64.6, [0.18, 0, 0, 0.02, -0.32, 0], 0.3],
    [72, [0.18, -0.04, 0, 0.06, -0.3, 0.04], 0.1],
    [73.1, [0.1, 0.18, 0.1, 0.14, 0.5, 0.04], 0.35],
    [74.05, [0.1, 0.04, 0.03, -0.02, -0.3, 0], 0.4],
  ],
  0.5,
);

/**
 * Gathered once when the module loads. `nodAt` adds up a pulse for each stress, beginning 0.06
 * seconds before it, so that the head leads the voice; stresses close together add to each other.
 */
const stresses = stressesOf(speech, 'hulmar');
/** His head goes along with what he stresses. */
const nodAt = (t: number) =>
  stresses.reduce((sum, { at, loud }) => sum + 0.05 * loud * pulse(t, at - 0.06, at + 0.3), 0);

/**
 * He sits with the gun on his knees: how his trunk is bent (forward, round, aside), how far his head is thrown back, and how
 * far it is tilted; `turn` is where he looks.
 */
export function seatedGun(t: number, [lean, twist, side]: Bend3, back: number, tilt: number, turn = 0): HeroState {
  const { strength, beat } = laughAt(t);
  const breath = Math.sin(t * 1.7);
  // One matrix serves the gun and both hands. Worked out separately, they could drift apart during
  // a laugh.
  const gun = lapGun(t);
  const pose = body({
    p: [SEAT[0], SEAT[1] + 0.012 * strength * beat, SEAT[2]],
    sit: true,
    sp: [lean + 0.006 * breath + 0.05 * strength * beat, twist, side],
    nk: [-back - 0.09 * strength * beat, turn, tilt],
  });
  // Knees and feet get fixed values in place of those from `body`, so they stay put while the seat
  // bounces and the trunk breathes.
  return heroState(
    VossikHulmar,
    { ...pose, kLw: [0.75, 0.6, 1.5], kRw: [-0.75, 0.6, 1.5], fLw: [0.33, 0.08, 0.5], fRw: [-0.33, 0.08, 0.47] },
    { L: handNow('L', gun, t), R: handNow('R', gun, t) },
    { gun: { M: gun, spin: 0 } },
  );
}
export function seatedAt(t: number): HeroState {
  // `steps` only promises a list of numbers. The cast relies on every row of `bends` having six,
  // in the order of `Bend`.
  const [lean, twist, side, nod, turn, tilt] = bends(t) as unknown as Bend;
  // `seatedGun` takes how far the head goes back, so the table's `nod` is subtracted. A stress
  // therefore tips the head back: with a `nod` of 0.12 and a stress worth 0.05, `back` is -0.07
  // instead of -0.12.
  return seatedGun(t, [lean, twist, side], nodAt(t) - nod, tilt, turn);
}

// ── His face ──

const mood = track<HeroFace>(
  [
    [0, { browInUp: 0.5, frown: 0.3, lidU: 0.45, lidL: 0.3, look: [0.2, -0.4] }],
    [3.4, { browUp: 0.3, lidU: 0.6, lidL: 0.35, look: [-0.6, 0] }],
    [5.3, { browInUp: 1, frown: 0.7, lidU: 0.4, lidL: 0.3, look: [0.4, -0.5] }, 0.7],
    [9, { browInUp: 1, frown: 0.5, press: 0.5, lidU: 0.35, lidL: 0.3, look: [0, -0.6] }, 0.5],
    [11.3, { browDown: 0.2, lidU: 0.55, lidL: 0.3, look: [0, -0.2] }],
    [13.6, { browDown: 0.9, sneer: 0.5, lidU: 0.45, lidL: 0.2, look: [-0.4, 0] }],
    [17.6, { browDown: 0.3, frown: 0.4, lidU: 0.5, lidL: 0.3, look: [-0.6, 0] }],
    [20.9, { browUp: 0.9, round: 0.3, jaw: 0.12, lidU: 0.95, lidL: 0.6, look: [-0.5, 0] }, 0.15],
    [24.1, { browDown: 0.5, press: 0.6, lidU: 0.4, lidL: 0.15, look: [0.7, 0.7] }, 0.5],
    [25.2, { browUp: 0.4, browInUp: 0.3, press: 0.3, lidU: 0.6, lidL: 0.25, look: [-0.2, 0.9] }, 0.4],
    [25.9, { browUp: 1, smile: 0.8, lidU: 1, lidL: 0.5, look: [-0.5, 0.1] }, 0.14],
    [30.1, { browUp: 0.8, smile: 0.5, wide: 0.3, lidU: 0.9, lidL: 0.4, look: [-0.3, 0] }],
    [33, { browUp: 0.4, press: 0.4, smileL: 0.3, lidU: 0.6, lidL: 0.3, look: [-0.8, 0] }],
    [34.9, { browUp: 0.5, smile: 0.9, wide: 0.4, lidU: 0.5, lidL: 0.2, look: [-0.3, 0] }],
    [35.7, { browUp: 0.3, smile: 1, wide: 0.8, jaw: 0.62, lidU: 0.2, lidL: 0.05, look: [0, 0] }, 0.15],
    [38.8, { smile: 0.7, wide: 0.2, lidU: 0.45, lidL: 0.15, look: [-0.3, 0] }, 0.6],
    [40.3, { browUp: 0.2, lidU: 0.6, lidL: 0.3, look: [-0.7, 0] }, 0.3],
    [41.6, { browDown: 0.5, round: 0.35, lidU: 0.75, lidL: 0.2, look: [-0.7, 0.1] }, 0.5],
    [43.9, { browUp: 0.9, smile: 0.4, wide: 0.5, lidU: 1, lidL: 0.6, look: [0, 0.8] }, 0.15],
    [49.1, { browUp: 0.7, smile: 0.5, lidU: 0.9, lidL: 0.4, look: [-0.4, 0] }],
    [54.7, { smile: 0.75, wide: 0.3, lidU: 0.65, lidL: 0.35, look: [-0.1, 0] }, 0.3],
    // It takes a while until it has reached the face.
    [56, { smile: 0.3, lidU: 0.8, lidL: 0.45, look: [-0.7, 0] }, 0.9],
    [58.3, { browInUp: 0.7, frown: 0.2, lidU: 0.95, lidL: 0.55, look: [-0.8, 0] }, 0.5],
    [60.6, { browInUp: 0.8, press: 0.7, lidU: 0.7, lidL: 0.4, look: [0.6, -0.2] }, 0.4],
    [62, { browInUp: 0.9, frown: 0.3, press: 0.2, lidU: 0.75, lidL: 0.4, look: [-0.8, 0] }, 0.3],
    [64.4, { browInUp: 1, frown: 0.7, lidU: 1, lidL: 0.6, look: [-0.8, 0] }, 0.3],
    [66, { browDown: 1, sneer: 0.7, wide: 0.8, jaw: 0.6, lidU: 0.85, lidL: 0.4, look: [0, 0.1] }, 0.05],
    [69.6, { browInUp: 0.9, round: 0.3, jaw: 0.1, lidU: 0.95, lidL: 0.5, look: [-0.6, 0.2] }, 0.05],
    [71.9, { browInUp: 0.6, press: 0.5, lidU: 0.6, lidL: 0.3, look: [-0.6, 0] }, 0.05],
    [73, { browUp: 0.3, press: 0.6, lidU: 0.7, lidL: 0.3, look: [0.9, -0.5] }, 0.15],
    [74.2, { browUp: 1, smile: 0.25, lidU: 0.95, lidL: 0.5, look: [-0.7, 0] }, 0.2],
  ],
  0.3,
);

/**
 * The moments at which a blink starts. Two close together, such as 59.4 and 59.75, make a double
 * blink.
 */
const blinks = [
  1.4, 4.9, 8.8, 12.9, 16.2, 20.2, 23.6, 24, 29.7, 33.8, 40.1, 45.7, 51, 56.6, 59.4, 59.75, 62.9, 64.2, 72.8, 75.3,
];
export function faceAt(t: number, extra: HeroFace = {}): HeroFace {
  const { strength, beat } = laughAt(t);
  const felt = mood(t);
  // The laugh opens the jaw on top of what the mood asks for. At full strength and on the beat,
  // 0.62 becomes 1.12, just under the limit of 1.15. Without a laugh the mood's face passes
  // through unchanged.
  const laughing: HeroFace = strength
    ? { ...felt, jaw: clamp((felt.jaw ?? 0) + strength * (0.2 + 0.3 * beat), 0, 1.15) }
    : felt;
  // Each blink lasts 0.17 seconds. The strongest at this moment counts, and the 0 in front keeps
  // the lids at rest between them.
  const blink = Math.max(0, ...blinks.map((at) => pulse(t, at, at + 0.17)));
  // The order decides who wins: speech is laid over mood and laugh, the blink over speech, and
  // `extra` over everything, so a shot can force any feature, even the blink.
  return { ...talking(laughing, speech, 'hulmar', t), blink, ...extra };
}

/** How far the ball has gone behind his back. */
export const ballGone = (t: number): number => (t < 72 ? 0 : ease(span(t, 74, 74.42)));
