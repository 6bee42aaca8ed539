/*
 * Turns a look key into a full `Person`, either a fixed portrait or one drawn from a seeded
 * generator. `personOf` is the way in: it tries the whole key against `known` first, and only then
 * splits it at `#` and hands base and number to `chanceOne`. Both paths start from `somebody` and
 * lay their own fields over it, so a portrait needs to list only what differs. The numbered path
 * takes its choices from the pools below, and its result depends on the order in which they are
 * drawn.
 */
import { mulberry32, pick } from '#lib/random.ts';
import { type Person, somebody } from './person.ts';
import type { Vec } from './solids.ts';

/**
 * Fields left out here are filled from `somebody` when `personOf` spreads the entry over it, so a
 * missing field means the default and not an absent feature.
 */
type Part = Partial<Person>;

/**
 * Tones shared by the portraits. An entry can also carry numbers of its own, as `sultan` and
 * `zombie` do. This one doubles as the fallback for a numbered face whose base entry has no tone.
 */
const fog: Vec = [0.3, 0.33, 0.31];
const dusk: Vec = [0.3, 0.25, 0.22];
const fire: Vec = [0.42, 0.26, 0.14];
const steel: Vec = [0.22, 0.26, 0.31];
const rust: Vec = [0.36, 0.21, 0.15];
const marsh: Vec = [0.24, 0.3, 0.2];

/** Whoever has a name, or stands for all of his kind. */
const known: Readonly<Record<string, Part>> = {
  kovrin: {
    ...{ hairStyle: 'short', hair: '#33271d', beard: 'stubble', outfit: 'jacket', colour: '#4f5640', trim: '#8a7a58' },
    ...{ scar: true, eyes: '#6f8c96', jaw: 0.5, nose: 0.2, age: 0.4, straps: true, turn: 0.26, dirt: 0.3, tone: fog },
  },
  beard: {
    ...{ hairStyle: 'receding', hair: '#8a7a68', beard: 'long', outfit: 'sweater', colour: '#4a3c34', age: 0.85 },
    ...{ weight: 0.6, nose: 0.7, eyes: '#5c7688', smile: 0.7, open: 0.5, turn: -0.2, tone: fire, skin: '#cf9a7e' },
  },
  owl: {
    ...{ hairStyle: 'messy', hair: '#9a948c', beard: 'none', glasses: 'round', outfit: 'coat', colour: '#5a5446' },
    ...{ trim: '#7c3a30', age: 0.75, weight: -0.7, nose: 0.6, hook: 1, open: 1.15, eyes: '#b08a2c', brow: 0.7 },
    ...{ turn: 0.12, tilt: 0.12, tone: dusk },
  },
  quillan: {
    ...{ hairStyle: 'curly', hair: '#5a3420', beard: 'goatee', outfit: 'leather', colour: '#5a4028', hat: 'none' },
    ...{
      skin: '#d0a080',
      age: 0.2,
      smile: 1,
      glasses: 'goggles',
      eyes: '#4c7a4c',
      turn: 0.34,
      tone: rust,
      weight: -0.2,
    },
  },
  cardan: {
    ...{ hairStyle: 'crew', hair: '#2c241e', beard: 'moustache', hat: 'cap', hatColour: '#30404c', outfit: 'overall' },
    ...{ colour: '#3a4e5c', dirt: 0.85, weight: 0.7, jaw: 0.6, age: 0.5, smokes: true, turn: -0.28, tone: steel },
  },
  sultan: {
    ...{ hairStyle: 'none', beard: 'full', hair: '#17120e', outfit: 'leather', colour: '#33201a', skin: '#b07e5c' },
    ...{ weight: 1, jaw: 0.8, brow: 1, nose: 0.8, hook: 0.7, scar: true, eyes: '#3c2a18', open: 0.48, nod: 0.08 },
    ...{ turn: 0.15, tone: [0.42, 0.2, 0.12], age: 0.5, smile: 0.4 },
  },
  noah: {
    ...{ hairStyle: 'long', hair: '#c8c4ba', beard: 'long', hat: 'captain', hatColour: '#24303e', outfit: 'striped' },
    ...{
      colour: '#d4d0c4',
      trim: '#24405e',
      age: 1,
      weight: -0.4,
      eyes: '#7ea4b4',
      open: 0.7,
      turn: -0.3,
      tone: steel,
    },
  },
  solvane: {
    ...{ female: true, hairStyle: 'short', hair: '#8a4826', outfit: 'lab', colour: '#bebcae', age: 0.4, jaw: 0.5 },
    ...{ skin: '#d4a68c', eyes: '#4f7f86', turn: 0.3, tone: marsh, nose: 0.3, smile: 0.5, brow: 0.3, dirt: 0.15 },
  },
  loner: {
    ...{
      hat: 'hood',
      hatColour: '#454838',
      outfit: 'jacket',
      colour: '#4a4e3c',
      beard: 'stubble',
      turn: 0.24,
      straps: true,
    },
    ...{ age: 0.35, dirt: 0.5, tone: fog },
  },
  loner2: {
    ...{ hat: 'beanie', hatColour: '#5a3c30', outfit: 'jacket', colour: '#5a5442', beard: 'short', hair: '#5c4028' },
    ...{ turn: -0.26, age: 0.45, nose: 0.5, skin: '#c08c6c', straps: true, tone: dusk, dirt: 0.4 },
  },
  bandit: {
    ...{ hat: 'hood', hatColour: '#26221e', outfit: 'leather', colour: '#2c2622', beard: 'stubble', mask: 'scarf' },
    ...{ trim: '#4e2620', turn: 0.2, nod: 0.06, brow: 1, eyes: '#4c3a26', open: 0.5, tone: rust },
  },
  bandit2: {
    ...{ hairStyle: 'crew', hair: '#2e241c', hat: 'none', outfit: 'leather', colour: '#3c2e22', scar: true, jaw: 0.9 },
    ...{
      brow: 0.9,
      nose: 0.4,
      hook: -0.6,
      open: 0.44,
      smile: -0.8,
      turn: -0.22,
      smokes: true,
      tone: rust,
      weight: 0.3,
    },
  },
  ferrisk: {
    ...{
      hairStyle: 'receding',
      hair: '#c06a34',
      beard: 'moustache',
      outfit: 'coat',
      colour: '#4c3a3e',
      trim: '#a08a50',
    },
    ...{
      weight: -0.8,
      nose: 1,
      hook: 0.6,
      glasses: 'dark',
      age: 0.55,
      smile: 0.9,
      turn: 0.3,
      skin: '#dcae92',
      tone: dusk,
    },
  },
  brackwen: {
    ...{ hairStyle: 'messy', hair: '#6a5236', hat: 'bandana', hatColour: '#4c5a62', beard: 'goatee', outfit: 'jacket' },
    ...{
      colour: '#6a5a44',
      trim: '#a08a50',
      weight: -1,
      nose: 0.9,
      open: 1.1,
      brow: -0.8,
      eyes: '#7a8a6a',
      smile: -0.5,
    },
    ...{ skin: '#cc9c80', age: 0.45, turn: -0.24, tone: dusk, dirt: 0.8, gaze: [0.2, 0] },
  },
  merc: {
    ...{ mask: 'balaclava', trim: '#2c3036', outfit: 'vest', colour: '#3c444c', headset: true, turn: 0.22, open: 0.5 },
    ...{ eyes: '#7890a0', brow: 0.8, tone: steel },
  },
  grumlet: {
    ...{ hairStyle: 'crew', hair: '#8a8680', beard: 'short', hat: 'beret', hatColour: '#5c2420', outfit: 'vest' },
    ...{ colour: '#3a4048', trim: '#2c3034', glasses: 'patch', scar: false, jaw: 1, brow: 1, age: 0.7, weight: 0.4 },
    ...{ nose: 0.5, smile: -0.6, turn: 0.2, tone: steel, skin: '#bd8c70' },
  },
  military: {
    ...{ hat: 'helmet', hatColour: '#4c5236', outfit: 'camo', colour: '#586040', trim: '#34301e', hairStyle: 'crew' },
    ...{ age: 0.2, jaw: 0.4, turn: -0.2, tone: marsh, straps: true },
  },
  zombie: {
    ...{
      dead: 1,
      hairStyle: 'messy',
      hair: '#4a4438',
      outfit: 'jacket',
      colour: '#46443a',
      open: 0.85,
      eyes: '#c8c8b0',
    },
    ...{ weight: -1, smile: -0.6, tilt: 0.2, turn: 0.15, dirt: 1, age: 0.8, gaze: [0.2, 0.25], tone: [0.2, 0.24, 0.2] },
  },
  blightrun: {
    ...{ hat: 'boonie', hatColour: '#6a6246', outfit: 'vest', colour: '#5a5c40', trim: '#4a4430', beard: 'stubble' },
    ...{ headset: false, turn: 0.25, tone: marsh, age: 0.4 },
  },
  scientist: {
    ...{
      hairStyle: 'receding',
      hair: '#5a4c40',
      glasses: 'round',
      outfit: 'lab',
      colour: '#c0beb0',
      age: 0.5,
      weight: -0.2,
    },
    ...{ turn: 0.2, tone: steel, dirt: 0.05 },
  },
  woman: {
    ...{ female: true, hairStyle: 'bun', hair: '#4c3424', hat: 'kerchief', hatColour: '#7a3a34', trim: '#c8a868' },
    ...{ outfit: 'shawl', colour: '#584a44', age: 0.5, turn: 0.2, smile: 0.4, tone: dusk, skin: '#d2a688' },
  },
  // The captain of the «Tavrovsk», who has not left his bridge since 1986.
  'beard#1': {
    ...{ hairStyle: 'receding', hair: '#a8a49a', beard: 'short', hat: 'captain', hatColour: '#1e2836', outfit: 'coat' },
    ...{ colour: '#2a3444', trim: '#c8b890', age: 0.9, nose: 0.6, brow: 0.6, open: 0.4, eyes: '#6c94a8', turn: 0.26 },
    ...{ skin: '#c58e70', tone: steel, jaw: 0.6, dirt: 0.1 },
  },
  'woman#2': {
    ...{ female: true, hairStyle: 'bun', hair: '#b8b4ac', hat: 'kerchief', hatColour: '#5a6a86', trim: '#d8d0c0' },
    ...{ outfit: 'shawl', colour: '#6a625a', age: 1, weight: 0.3, nose: 0.6, hook: 0.5, open: 0.5, smile: 0.5 },
    ...{ turn: -0.18, tone: fire, skin: '#cfa48a', eyes: '#7090a8' },
  },
};

/**
 * The pools from here on serve `chanceOne` alone; fixed portraits write their values out. Adding,
 * removing or moving an entry changes the faces that existing numbers give.
 */
const skins = ['#c79a7c', '#d2a688', '#bd8c6e', '#cc9478', '#b38262', '#dab294'] as const;
const hairs = ['#2a211a', '#3a2c20', '#54402c', '#7a5a38', '#a07444', '#8c8880', '#5a3020'] as const;
const eyes = ['#5a6a72', '#4f7f86', '#5c4630', '#3c2a18', '#5f7a54', '#7890a0'] as const;
/**
 * The keys of this table decide what counts as a kind: `chanceOne` uses the base itself when it is
 * listed here. Repeated entries are weights, so 'none' holds two of the eight places for `loner`
 * and two of the three for `scientist`.
 */
const hats: Readonly<Record<string, readonly Person['hat'][]>> = {
  loner: ['hood', 'beanie', 'cap', 'none', 'boonie', 'ushanka', 'bandana', 'none'],
  bandit: ['hood', 'beanie', 'none', 'cap', 'bandana', 'none'],
  merc: ['none', 'beret', 'helmet', 'cap', 'beanie'],
  military: ['helmet', 'cap', 'beret', 'ushanka'],
  blightrun: ['boonie', 'bandana', 'cap', 'beanie', 'hood', 'none'],
  scientist: ['none', 'none', 'beanie'],
  woman: ['kerchief', 'none', 'beanie', 'none'],
  zombie: ['none', 'hood', 'helmet', 'none', 'beanie'],
};
/**
 * Needs the same keys as `hats`. The kind is chosen by looking there, and the lookup here is
 * asserted with `!`, so a kind added to one table alone would leave `pick` without a list.
 */
const cloths: Readonly<Record<string, readonly Person['outfit'][]>> = {
  loner: ['jacket', 'leather', 'sweater', 'striped', 'coat', 'camo'],
  bandit: ['leather', 'jacket', 'striped', 'leather'],
  merc: ['vest', 'camo', 'vest'],
  military: ['camo', 'vest'],
  blightrun: ['vest', 'camo', 'jacket'],
  scientist: ['lab', 'overall', 'coat'],
  woman: ['sweater', 'shawl', 'jacket', 'coat'],
  zombie: ['jacket', 'camo', 'overall', 'leather'],
};
/**
 * Muted shades for clothes and, in a separate draw, for the hat. Lab coats and military outfits
 * skip the clothes draw and take a fixed colour instead.
 */
const colours = ['#4c4f40', '#5a5442', '#3e4a4c', '#5c4434', '#444038', '#60603e', '#4a3c44', '#38444e'] as const;
/**
 * Used for `trim` only, and not for the military, whose trim is fixed.
 */
const bright = ['#7c3a30', '#8a7a58', '#24405e', '#a08a50', '#5e6444', '#6a3c50', '#c8b890'] as const;

/** Somebody of this kind with a face of his own: the same for the same number. */
function chanceOne(base: string, number: number): Person {
  // The base enters the seed through its length and first letter. For `loner#17` that is 17 * 7919
  // + 5 * 104729 + 108 = 658376. Changing a factor, or renaming a base, gives the numbered faces
  // other features.
  const random = mulberry32(number * 7919 + base.length * 104729 + base.charCodeAt(0));
  // Throws away the first three draws. The count is part of the recipe: with two or four, the same
  // number would yield a different face.
  for (let skip = 0; skip < 3; skip++) random();
  // Stretches a draw from 0..1 to -1..1, the range used for features that can lean either way,
  // such as `weight` or `smile`. A draw of 0.25 becomes -0.5.
  const spread = () => random() * 2 - 1;
  // `bandit2` is not a key of `hats` but starts with 'bandit', so it dresses as a bandit. Named
  // people such as `kovrin`, and `loner2` too, fall through to 'loner'.
  const kind = base in hats ? base : base.startsWith('bandit') ? 'bandit' : 'loner';
  // Only `dead`, `female` and `tone` are carried over from the base entry. Hair, clothes and
  // features are drawn afresh, so `sultan#3` shares the tone of `sultan` but not his face.
  const own = known[base] ?? {};
  const female = own.female ?? false;
  const hat = pick(random, hats[kind]!);
  const outfit = pick(random, cloths[kind]!);
  // One draw settles mask and glasses together, and has a say in smoking, so the bands must stay
  // apart. Masks lie below 0.28 and glasses above 0.85, hence nobody gets both. A bandit at 0.2
  // wears a scarf, a loner at 0.03 a respirator, and anyone at 0.95 round glasses. At 0.86 there
  // are goggles, but only with no hat.
  const hasMask = random();
  // The same test, with the same 0.28, chooses the scarf or balaclava further down. It is kept
  // here so that a covered mouth rules out smoking; the two limits have to move together.
  const isCovered = (kind === 'bandit' || kind === 'merc') && hasMask < 0.28;
  // Fields are evaluated from top to bottom, so their order is the order of the draws. Some draws
  // are conditional: women skip the beard, and only mercs draw for a headset. Moving a field or
  // adding a draw in the middle shifts everything that follows it, for existing numbers too.
  return {
    ...somebody,
    ...(own.dead !== undefined && { dead: own.dead }),
    ...{ female, hat, outfit, skin: pick(random, skins), hair: pick(random, hairs), eyes: pick(random, eyes) },
    hairStyle: pick(random, female ? ['long', 'bun', 'curly', 'short'] : ['short', 'crew', 'messy', 'receding', 'curly', 'none', 'long']), // biome-ignore format: styles
    beard: female
      ? 'none'
      : pick(random, ['none', 'stubble', 'stubble', 'moustache', 'goatee', 'short', 'full', 'long']),
    ...{ colour: outfit === 'lab' ? '#bcbaac' : kind === 'military' ? '#586040' : pick(random, colours) },
    ...{ trim: kind === 'military' ? '#34301e' : pick(random, bright), hatColour: pick(random, colours) },
    ...{ age: random(), weight: spread(), jaw: spread(), nose: spread(), hook: spread(), brow: spread() },
    ...{ open: 0.45 + random() * 0.35, smile: spread(), turn: (random() < 0.5 ? -1 : 1) * (0.12 + random() * 0.24) },
    ...{ nod: spread() * 0.06, tilt: spread() * 0.08, dirt: random() * 0.7, scar: random() < 0.18 },
    glasses: hasMask > 0.92 ? 'round' : hasMask > 0.88 ? 'dark' : hasMask > 0.85 && hat === 'none' ? 'goggles' : 'none',
    mask: (kind === 'bandit' || kind === 'merc') && hasMask < 0.28 ? (kind === 'merc' ? 'balaclava' : 'scarf') : hasMask < 0.05 ? 'respirator' : 'none', // biome-ignore format: masks
    ...{
      headset: kind === 'merc' && random() < 0.4,
      smokes: !female && random() < 0.14 && !isCovered && hasMask > 0.05,
    },
    ...{ straps: kind !== 'scientist' && kind !== 'woman' && random() < 0.6, tone: own.tone ?? fog },
  };
}

/** `loner#17` is a loner with a face of his own. */
export function personOf(look: string): Person | undefined {
  // The whole key goes first, which is how `beard#1` and `woman#2` get their written portraits
  // while `beard#2` goes on to be drawn by chance. `hasOwn` keeps inherited names such as
  // `toString` from matching.
  if (Object.hasOwn(known, look)) return { ...somebody, ...known[look] };
  // `loner#17` gives 'loner' and '17'. Without a `#` the number is undefined, and anything after a
  // second `#` is dropped.
  const [base = '', number] = look.split('#');
  // Text that is no number, or nothing after the `#`, counts as 0, so `loner#` and `loner#x` show
  // the same face as `loner#0`. The base has to be in `known`, otherwise there is no person.
  if (number !== undefined) return Object.hasOwn(known, base) ? chanceOne(base, Number(number) || 0) : undefined;
  // Reached by a plain name that is not in the table. The caller has to handle the missing person.
  return undefined;
}
