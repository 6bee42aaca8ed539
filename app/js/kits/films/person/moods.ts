/*
 * Turns the name of a face into an `Expression` and blends two such expressions. A name is read
 * once by `readFace`, which searches the tables below, and then kept in `known`. Callers with the
 * same name share one object, often the very entry of `moods`, so a returned face must not be
 * changed. `mixFaces` follows the same rule: it builds a new face between the ends but hands back
 * the given one at either end.
 */
import type { Expression } from '../face.ts';

/** Faces that a stranger can name. */
export const moods = {
  calm: { smile: 0.18 },
  happy: { smile: 1, open: 0.32, brows: 0.5, squint: 0.45, blush: 0.5 },
  angry: {
    smile: -0.75,
    brows: -0.55,
    worry: -1.15,
    lids: 0.12,
    squint: 0.35,
    teeth: 1,
    open: 0.2,
    wide: 0.35,
    blush: 0.35,
  },
  scared: { smile: -0.55, open: 0.36, wide: 0.55, teeth: 1, brows: 0.95, worry: 1, lids: -0.8, pupils: 0.5, sweat: 1 },
  sad: { smile: -1, brows: 0.2, worry: 1.25, lids: 0.3, gaze: [0, -0.22], tears: 0.75, pupils: 1.2 },
  surprised: { open: 0.75, wide: -0.85, brows: 1.35, lids: -1, pupils: 0.7 },
  smug: { smile: 0.55, smirk: 1, lids: 0.42, brows: 0.1, worry: -0.2, gaze: [0.2, 0] },
  tired: { smile: -0.3, open: 0.1, lids: 0.62, brows: -0.1, worry: 0.55, shadow: 1, gaze: [0, -0.15], wide: -0.2 },
  disgusted: {
    smile: -0.7,
    sneer: 1,
    lids: 0.25,
    squint: 0.7,
    brows: -0.35,
    worry: -0.35,
    tongue: 1,
    open: 0.24,
    gaze: [-0.3, 0],
  },
  'in love': { smile: 0.8, open: 0.12, brows: 0.75, worry: 0.5, lids: 0.05, hearts: 1, blush: 1, pupils: 1.3 },
  laughing: { smile: 1, open: 0.8, arcs: 1, brows: 0.8, blush: 0.6 },
  crying: { smile: -1, open: 0.4, arcs: -1, brows: 0.35, worry: 1.3, tears: 1, blush: 0.5 },
  asleep: { lids: 1, brows: 0.15, open: 0.08 },
  proud: { smile: 0.7, lids: 0.3, brows: 0.55 },
  shy: { smile: 0.4, worry: 0.6, brows: 0.3, gaze: [-0.35, -0.25], blush: 1 },
  thinking: { smile: -0.15, smirk: -0.7, brows: 0.2, gaze: [0.35, 0.35], lids: 0.08, wide: -0.3 },
  determined: { smile: -0.2, worry: -0.75, brows: -0.25, lids: 0.15, squint: 0.25 },
  mad: { smile: 1, teeth: 1, open: 0.45, wide: 0.3, lids: -0.9, pupils: 0.45, worry: -0.9, brows: 0.4 },
} as const satisfies Record<string, Expression>;
/**
 * Taken from the table, so a new entry in `moods` is a valid name at once, and `alike` can only
 * point to moods that exist.
 */
export type Mood = keyof typeof moods;
/** A mood, any word that films use for one, or `eyes|mouth`. */
export type FaceName = Mood | (string & {});

/** Other words for the same faces. */
const alike: Record<string, Mood> = {
  '': 'calm',
  neutral: 'calm',
  rest: 'calm',
  normal: 'calm',
  flat: 'calm',
  smile: 'proud',
  grin: 'happy',
  joy: 'happy',
  laugh: 'laughing',
  cry: 'crying',
  weep: 'crying',
  cross: 'angry',
  furious: 'angry',
  rage: 'angry',
  scowl: 'determined',
  stern: 'determined',
  cool: 'smug',
  smirk: 'smug',
  sly: 'smug',
  fear: 'scared',
  panic: 'scared',
  horror: 'scared',
  worried: 'scared',
  shock: 'surprised',
  amazed: 'surprised',
  wow: 'surprised',
  bored: 'tired',
  sleepy: 'tired',
  sleep: 'asleep',
  shut: 'asleep',
  disgust: 'disgusted',
  yuck: 'disgusted',
  love: 'in love',
  adore: 'in love',
  hearts: 'in love',
  blush: 'shy',
  think: 'thinking',
  evil: 'mad',
  crazy: 'mad',
};

/**
 * Decides which half of a pair a word comes from; whatever is missing here counts as mouth. In
 * `shy|smile` the left side gives worry, brows and gaze, but its blush is dropped. A new word for
 * the eyes has to be listed here to be taken from the left.
 */
const eyeWords = [
  'brows',
  'worry',
  'lids',
  'squint',
  'gaze',
  'tears',
  'pupils',
  'arcs',
  'hearts',
  'shadow',
  'sweat',
] as const;
/** Eyes and mouths that have names of their own. */
const eyes: Record<string, Expression> = {
  open: {},
  half: { lids: 0.45 },
  shut: { lids: 1 },
  closed: { lids: 1 },
  wide: { lids: -1, pupils: 0.75 },
  squint: { lids: 0.3, squint: 0.8 },
  arcs: { arcs: 1 },
  up: { gaze: [0, 0.4] },
  down: { gaze: [0, -0.35] },
  left: { gaze: [0.45, 0] },
  right: { gaze: [-0.45, 0] },
};
/**
 * Some names are also in `eyes` or `alike`, and the side of the bar decides: `closed` on the left
 * shuts the lids, on the right it leaves the mouth at rest.
 */
const mouths: Record<string, Expression> = {
  flat: {},
  closed: {},
  smile: { smile: 0.75 },
  frown: { smile: -0.8 },
  grin: { smile: 1, open: 0.3, teeth: 1 },
  o: { open: 0.55, wide: -0.85 },
  ooh: { open: 0.35, wide: -0.9 },
  a: { open: 0.8 },
  open: { open: 0.6 },
  talk: { open: 0.35 },
  sing: { open: 0.75, wide: 0.1 },
  e: { open: 0.3, wide: 0.6 },
  teeth: { open: 0.3, wide: 0.4, teeth: 1 },
  tongue: { open: 0.3, tongue: 1 },
  smirk: { smile: 0.5, smirk: 1 },
  pout: { wide: -0.9 },
};

/**
 * Keyed by the name as given, before case and spaces are evened out, so `Happy` and `happy` take
 * two entries that lead to the same mood.
 */
const known = new Map<string, Expression>();

/** The face of a name; of a pair `eyes|mouth`, or of one that nobody knows: the resting face. */
export function faceOf(name: FaceName = 'calm'): Expression {
  let face = known.get(name);
  if (!face) known.set(name, (face = readFace(name)));
  return face;
}

const whole = (name: string): Expression | undefined => moods[name as Mood] ?? (alike[name] && moods[alike[name]]);

function readFace(name: string): Expression {
  // Without a bar `lower` stays undefined, which marks a single name. Parts after a second bar are
  // ignored.
  const [upper = '', lower] = name
    .toLowerCase()
    .split('|')
    .map((part) => part.trim());
  // A single name prefers a whole face: `smile` becomes `proud`, `talk` is found among the mouths,
  // and `half` only among the eyes.
  if (lower === undefined) return whole(upper) ?? mouths[upper] ?? eyes[upper] ?? moods.calm;
  // In a pair the side's own table comes first, so `smile` on the right is just a mouth. An
  // unknown half adds nothing, whereas an unknown single name becomes calm.
  const above = eyes[upper] ?? whole(upper) ?? {};
  const below = mouths[lower] ?? whole(lower) ?? {};
  const isEye = (word: string) => (eyeWords as readonly string[]).includes(word);
  // The two filters exclude each other, so neither half can overwrite a word of the other.
  return Object.fromEntries([
    ...Object.entries(above).filter(([word]) => isEye(word)),
    ...Object.entries(below).filter(([word]) => !isEye(word)),
  ]);
}

/** From one face to another: 0 is the first. */
export function mixFaces(from: Expression, to: Expression, k: number): Expression {
  if (k <= 0) return from;
  if (k >= 1) return to;
  const face: Record<string, number | number[]> = {};
  // Goes through the words of both faces, so that one found in a single face fades in or out
  // instead of jumping.
  for (const word of new Set([...Object.keys(from), ...Object.keys(to)]) as Set<keyof Expression>) {
    if (word === 'gaze') {
      const [a, b] = [from.gaze ?? [0, 0], to.gaze ?? [0, 0]];
      face.gaze = [a[0]! + (b[0]! - a[0]!) * k, a[1]! + (b[1]! - a[1]!) * k];
      continue;
    }
    // Pupils rest at 1, their normal size, and other words at 0. Halfway from calm to surprised,
    // pupils are 0.85 and the smile is 0.09; with 0 as rest the pupils would start from nothing.
    const rest = word === 'pupils' ? 1 : 0;
    const [a, b] = [from[word] ?? rest, to[word] ?? rest];
    face[word] = a + (b - a) * k;
  }
  return face;
}
