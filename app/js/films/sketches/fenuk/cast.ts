// Who plays in the show, what they wear, and what lies in their hands.
import { cloth, cutRows, rowAt, torsoRows } from '#kits/films/person/cloth.ts';
import { Person, type PersonLook } from '#kits/films/person/person.ts';
import { sizeOf } from '#kits/films/person/sizes.ts';
import { type Dimensions, type Pose, type Solved, solve as solveRig } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import type { Who } from './lines.ts';

/** Those who are seen: most of those who speak, and two ladies who have nothing to add. */
export type Player = Exclude<Who, 'announcer' | 'eye' | 'pilot'> | 'quiet' | 'guest';

/**
 * Adds the pirate's extras to his head: a flat black disc over one eye, then a thin band around
 * the skull that holds it. PEOPLE hands this function over as `extras.head`, so the offsets are
 * measured from the head and not from the floor.
 */
const patch = (b: Builder) => {
  b.at(0.035, 0.006, 0.096, () => b.ellipsoid(0.026, 0.022, 0.012, 12, 8, 0x16120f));
  // The tilt is meant for the band alone, which is why it is pushed after the disc has been placed
  // and popped straight after the band. The band is 0.008 high, from 0.018 to 0.026, and stays
  // open at both ends so that no lid cuts through the head.
  b.push(M4.rotX(0.16), M4.rotZ(0.1));
  b.prism(26, 0.1, 0.107, 0.018, 0.099, 0.106, 0.026, 0x16120f, { capTop: false, capBottom: false });
  b.pop();
};

/**
 * The key type demands a look for each Player and for two more, `pirate` and `parrotless`, whom
 * the film draws by name outside any stage's cast. buildCast walks these entries in the order
 * written. Stripes are triples of start, end and colour: for `nose` the entry 0.1 becomes 0.1 to
 * 0.18.
 */
export const PEOPLE: Readonly<Record<Player | 'pirate' | 'parrotless', PersonLook>> = {
  host: {
    skin: 0xf0c4a0,
    face: { iris: 0x3f8f6a, browSize: 1.25, nose: 1.1 },
    hair: ['quiff', 0xd8a03a],
    top: { colour: 0xf6f2ff, neck: 'collar' },
    over: { kind: 'jacket', colour: 0x7a2a9a, trim: 0x2a1038, open: 0.06, buttons: 0xf0c83a },
    legs: { colour: 0x2a1038 },
    shoes: { colour: 0xf4f0e8, sole: 0x2a1038 },
  },
  radar: {
    size: 'lad',
    skin: 0xecc09c,
    face: { iris: 0x4a6a9a, eyes: 1.12, browSize: 0.9, nose: 1.15 },
    hair: ['crop', 0x6a4424],
    hat: ['headphones', 0x2a2c30],
    top: { colour: 0xb8c8a8, neck: 'collar', tie: 0x3a4a3a },
    legs: { colour: 0x3a4a3a, belt: 0x2a1c10 },
    shoes: { kind: 'boots', colour: 0x1a1a1c },
  },
  nose: {
    size: { base: 'thin', headScale: 1.46 },
    skin: 0xe8b08c,
    face: { iris: 0x5a8ab8, nose: 1.9, browSize: 1.6, shadow: 0.3 },
    hair: ['crop', 0xb8b0a4],
    beard: ['moustache', 0xb8b0a4],
    top: { colour: 0xe8e4da, stripes: [0.1, 0.26, 0.42, 0.58, 0.74].map((at) => [at, at + 0.08, 0x4a6aa0] as const) },
    over: { kind: 'vest', colour: 0x7a5a3a, trim: 0xe8dcc0, open: 0.07 },
    legs: { colour: 0x54606a },
    shoes: { kind: 'boots', colour: 0x6a6a66 },
    extras: { head: (b) => b.at(0, -0.02, 0.128, () => b.ellipsoid(0.026, 0.03, 0.034, 14, 10, 0xe0906c)) },
  },
  boss: {
    size: 'big',
    skin: 0xf0b898,
    face: { iris: 0x6a4a2a, browSize: 1.5 },
    hair: ['slick', 0x3a3430],
    beard: ['moustache', 0x3a3430],
    top: { colour: 0xf4f4f0, neck: 'collar' },
    over: { kind: 'jacket', colour: 0x4a4e5c, open: 0.06, buttons: 0x1a1c22 },
    legs: { colour: 0x3a3e4a },
  },
  clerk: {
    size: 'thin',
    skin: 0xf2cbb0,
    face: { iris: 0x5a7a4a },
    hair: ['side', 0x8a5a30],
    glasses: ['square', 0x2a1c14],
    top: { colour: 0xf0ecda, neck: 'collar', tie: 0x8a2c2c },
    over: { kind: 'vest', colour: 0x5a7a5a, open: 0.05 },
    legs: { colour: 0x5a4a3a },
  },
  typist: {
    size: 'woman',
    skin: 0xf4ccb0,
    face: { iris: 0x4a7ab0, lids: 0x6ab0c8 },
    hair: ['bun', 0xc8542a],
    glasses: ['round', 0xc8a040],
    earrings: 0xf0c83a,
    top: { colour: 0xe8a0b0, neck: 'v', buttons: 0xffffff },
    legs: { kind: 'skirt', colour: 0x5a3450, socks: 0xd8b8a0 },
    shoes: { kind: 'heels', colour: 0x5a1a2a },
  },
  alla: {
    size: { base: 'woman', belly: 0.05, waist: 0.15, hips: 0.18, chest: 0.17, depth: 0.12, arms: 1.1 },
    skin: 0xf2c4a8,
    face: { iris: 0x5a8a5a, lids: 0x58a0d8, lips: 0xd02a4a },
    hair: ['curls', 0x8a2a5a],
    earrings: 0xf0c040,
    top: { colour: 0xd8342c, neck: 'v', sleeves: 0.9 },
    legs: { kind: 'skirt', colour: 0x30243c },
    scarf: 0xf0d05a,
  },
  valya: {
    size: 'woman',
    skin: 0xeebfa0,
    face: { iris: 0x6a4a2a, lids: 0x70b080, lips: 0xc83a6a },
    hair: ['bob', 0xe8c060],
    earrings: 0x50c0b0,
    top: { colour: 0x2a9a9a, neck: 'collar', buttons: 0xf4f0e0 },
    legs: { kind: 'skirt', colour: 0x24445a },
  },
  bun: {
    size: { base: 'woman', headScale: 1.4 },
    skin: 0xe8bfa4,
    face: { iris: 0x7a8a9a, browSize: 0.8, shadow: 0.4 },
    hair: ['bun', 0xd8d8dc],
    glasses: ['dark', 0x1a1a20],
    top: { colour: 0x6a5a8a, neck: 'turtle' },
    over: { kind: 'coat', colour: 0xb8a078, collar: 'high', open: 0.04 },
    legs: { kind: 'skirt', colour: 0x4a3a4a },
    hat: ['fedora', 0x8a7850],
  },
  quiet: {
    size: 'woman',
    skin: 0xf0caa8,
    hair: ['bob', 0x3a2418],
    top: { colour: 0xe8d070, neck: 'round' },
    legs: { kind: 'skirt', colour: 0x6a7a4a },
    hat: ['beret', 0xa83a4a],
  },
  guest: {
    size: 'woman',
    skin: 0xe6b090,
    hair: ['curls', 0xa8a4a0],
    top: { colour: 0x8aa8d0, neck: 'collar' },
    legs: { kind: 'skirt', colour: 0x3a4a6a },
  },
  driver: {
    size: 'big',
    skin: 0xe0a07c,
    face: { iris: 0x4a6a8a, browSize: 1.4 },
    hair: ['short', 0x4a3626],
    beard: ['stubble', 0x4a3626],
    hat: ['cap', 0xc8402a],
    top: { colour: 0x3a6a4a, neck: 'collar', sleeves: 0.5 },
    over: { kind: 'vest', colour: 0xd8782a, open: 0.06 },
    legs: { colour: 0x34405a },
  },
  mate: {
    size: 'lad',
    skin: 0xf2c6a4,
    face: { iris: 0x5a8a9a, eyes: 1.15, freckles: true },
    hair: ['shag', 0xd06a2a],
    top: { colour: 0xf0e4c8, stripes: [[0.5, 0.66, 0x3a78b8]] },
    legs: { colour: 0x4a5a7a },
  },
  pirate: {
    size: 'strong',
    skin: 0xd89a74,
    face: { iris: 0x3a2a1a, browSize: 1.5, nose: 1.2 },
    hair: ['long', 0x2a1c14],
    beard: ['full', 0x2a1c14],
    hat: ['pirate', 0x1c1a20],
    top: { colour: 0xf4f0e6, stripes: [0.05, 0.25, 0.45, 0.65, 0.85].map((at) => [at, at + 0.1, 0xa8281c] as const) },
    over: { kind: 'coat', colour: 0x7a1c24, trim: 0xe0b040 },
    legs: { colour: 0x2a2630 },
    extras: { head: patch },
  },
  parrotless: {
    size: 'thin',
    skin: 0xecb894,
    face: { iris: 0x4a8a7a, eyes: 1.2, nose: 1.4 },
    hair: ['shag', 0xb86a2a],
    hat: ['headband', 0x2a5a9a],
    top: { colour: 0xf0ece0, stripes: [0.05, 0.25, 0.45, 0.65, 0.85].map((at) => [at, at + 0.1, 0x2a5a9a] as const) },
    legs: { colour: 0x5a4a3a },
  },
};

/** Where somebody faces, and where his head is: `lean` tips him forward and `roll` to his side, both turned with him. */
export function posture({ yaw = 0, lean = 0, roll = 0 }: Pick<Pose, 'yaw' | 'lean' | 'roll'>): { fwd: V; up: V } {
  // The flatMap lays out a sine and a cosine for each angle in the order yaw, lean, roll, so the
  // names on the left must keep that order. A missing angle counts as 0, which gives sine 0 and
  // cosine 1.
  const [sy, cy, sl, cl, sr, cr] = [yaw, lean, roll].flatMap((angle) => [Math.sin(angle), Math.cos(angle)]) as number[];
  // Forward stays level whatever the lean; the tilt lives in `up` alone. With lean and roll
  // together the sum is slightly longer than 1, hence the norm. With yaw of a quarter turn and
  // lean 0.5, forward is +x and `up` is about [0.48, 0.88, 0], tipped the way he faces.
  return { fwd: [sy!, 0, cy!], up: V3.norm([sy! * sl! + cy! * sr!, cl! * cr!, cy! * sl! - sy! * sr!]) };
}
/** The bones of somebody in a pose; one that has its own `fwd` and `up` keeps them. */
export const solve = (dimensions: Dimensions, pose: Pose): Solved =>
  solveRig({ ...posture(pose), ...pose, p: pose.p ?? pose.pos ?? [0, 0.95, 0] }, dimensions);

// ── Ties ──

/** Under a jacket a tie ends lowest, on a waistcoat highest. */
export const tieEnd = ({ over }: PersonLook): number => {
  // `over` may be one garment, a list of them, or absent. Wrapping and flattening turns these into
  // one list, which is empty for somebody who wears nothing over his top.
  const kinds = [over ?? []].flat().map(({ kind }) => kind);
  // The jacket is asked about first, so it decides for somebody who wears both. A coat counts like
  // nothing at all: host gets -0.17, clerk 0.04 and radar -0.1.
  return kinds.includes('jacket') ? -0.17 : kinds.includes('vest') ? 0.04 : -0.1;
};

/** A broad tie of the time, for a picture of its own. */
export function buildTie(b: Builder, look: PersonLook): void {
  const size = sizeOf(look.size);
  const rows = torsoRows(size);
  // The cloth runs from the tie's end up to 0.03 below the neck. Both heights belong to the same
  // torso rows that the strips are cut from, so the tie follows this person's own build.
  const [low, high] = [tieEnd(look), size.neckY - 0.03];
  const white = [1, 1, 1, 0.1];
  const strips = 6;
  // The tie is laid on in six bands from the bottom up, because the chest's width changes with
  // height and each band needs an angle of its own.
  for (let strip = 0; strip < strips; strip++) {
    const [from, to] = [strip, strip + 1].map((at) => low + ((high - low) * at) / strips) as [number, number];
    // Its half width over the chest's, as an angle.
    const half = (y: number) => (0.056 - (0.03 * (y - low)) / (high - low)) / Math.max(0.06, rowAt(rows, y)[1]);
    // A band has one width, the mean of its lower and upper edge. The tie is 0.056 to each side at
    // its end and 0.026 at the top; where the chest measures 0.14, the lower value is an angle of
    // 0.056 / 0.14 = 0.4. The floor of 0.06 in the divisor keeps a narrow row from giving a huge
    // angle.
    const wide = (half(from) + half(to)) / 2;
    cloth(b, cutRows(rows, from, to), 0.012, () => 0, white, 2, { span: [-wide, wide] });
  }
  // The knot needs just the depth and the middle of the uppermost row: the middle plus the depth
  // is the front of the chest, and 0.016 more puts the knot before the cloth.
  const [, , depth, middle] = rowAt(rows, high);
  b.at(0, high + 0.004, middle + depth + 0.016, () => b.ellipsoid(0.022, 0.02, 0.012, 8, 6, white));
}
/**
 * The values are names in the film's texture table, so each must have a painter there. Host and
 * boss have no `tie` colour in their looks; a player who does, such as clerk, needs no entry here.
 */
export const ties: Partial<Record<Player, 'tie' | 'stripes'>> = { host: 'tie', boss: 'stripes' };

// ── What they hold ──

export const props = {
  // A quarter turn lays the pen down, so that the office scene has to turn it about the upright
  // axis alone when it puts it on the desk.
  pen(b: Builder) {
    b.push(M4.rotX(Math.PI / 2));
    b.prism(6, 0.005, 0.005, 0, 0.005, 0.005, 0.13, 0x1a2a6a, { capTop: false });
    b.pop();
  },
  // The paper is 0.02 smaller than the board in both directions, which leaves a green edge showing
  // around it.
  pad(b: Builder) {
    b.box(0.17, 0.008, 0.24, 0x1e5a2a);
    b.at(0, 0.006, 0, () => b.box(0.15, 0.004, 0.22, 0xf2f2ee));
  },
  bun: (b: Builder) => {
    b.ellipsoid(0.055, 0.04, 0.05, 10, 6, 0xc8862a);
  },
  pizza(b: Builder) {
    b.box(0.1, 0.012, 0.12, 0xd06a2a);
    b.at(0, 0.008, 0, () => b.box(0.09, 0.006, 0.1, 0xc84a2a));
  },
  // The film blows bubbles by dividing the wanted radius by these three radii, 0.018, 0.012 and
  // 0.016. Change them here and the divisors in film.ts must follow, or the bubbles stop being
  // round.
  gum: (b: Builder) => {
    b.ellipsoid(0.018, 0.012, 0.016, 10, 6, 0xf27aa6);
  },
} satisfies Record<string, (b: Builder) => unknown>;
/**
 * Taken from the object itself, so a prop added above gets its place in BuiltCast and its mesh in
 * buildCast without another list to keep.
 */
export type Prop = keyof typeof props;

/**
 * `people` holds everyone in PEOPLE under the same key, the pirate pair included, while `ties` has
 * no entry for a person without a painted tie. Whoever reads `ties` must expect undefined.
 */
export interface BuiltCast {
  people: Map<string, Person>;
  ties: Map<string, Mesh>;
  props: Record<Prop, Mesh>;
}

/** Everybody, one after another. */
export function* buildCast(r: Renderer): Generator<void, BuiltCast> {
  // The props are small and are built together, before the first yield.
  const built: BuiltCast = {
    people: new Map(),
    ties: new Map(),
    props: Object.fromEntries(Object.entries(props).map(([name, make]) => [name, r.build(make)])) as Record<Prop, Mesh>,
  };
  // Control goes back to the caller after each person, so building can be spread over several
  // steps. The finished cast is the generator's return value, not a yielded one: a plain for-of
  // would lose it.
  for (const [who, look] of Object.entries(PEOPLE)) {
    built.people.set(who, new Person(r, look));
    if (who in ties)
      built.ties.set(
        who,
        r.build((b) => buildTie(b, look)),
      );
    yield;
  }
  return built;
}
