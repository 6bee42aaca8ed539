/*
 * Describes the animals of the world as plain data: what each species is like, and where its herds
 * stand on the map. A herd names its species by `kind`, which is a key of SPECIES, and adds place,
 * number and owner, so traits are written once and shared by all herds of that kind. What a
 * carcass gives is listed by item id, which leads on to the item table for name, price and weight.
 * There is no behaviour here and nothing changes at run time; the numbers only mean something to
 * the code that reads them.
 */
import type { Colour, Spot } from '../types.ts';

/**
 * The three-part tuples are read by position, so their order matters: `speed` rises from walk to
 * run in each row, and `stride` never falls. The optional fields are left out where they do not
 * apply, so a reader must take a missing one as no, not as an error.
 */
export interface Species {
  name: string;
  /** «зайца»: whom one has killed or follows. */
  whom: string;
  /**
   * Picks a temper, not a species, even where the words match: the bear has the mind 'boar', and
   * the fox and the badger are 'shy' like the hare. Sheep, ox and horse share 'stock', deer and
   * elk share 'herd', while 'pack' belongs to the wolf alone.
   */
  mind: 'shy' | 'herd' | 'goat' | 'stock' | 'pack' | 'boar' | 'bird';
  /** Sight, hearing, smell, in metres. */
  sense: readonly [sight: number, hearing: number, smell: number];
  /** At a walk, at a trot, and as fast as it can. */
  speed: readonly [walk: number, trot: number, run: number];
  /**
   * Goes with `speed` entry by entry, so the two should be tuned together. A wolf running at 8.4
   * with a stride of 2.2 makes about 3.8 strides per unit of time, a hare at 9 with 1.5 makes 6.
   * Raising a speed alone quickens the legs.
   */
  stride: readonly [walk: number, trot: number, run: number];
  /**
   * Set for the goat alone.
   */
  climb?: boolean;
  /**
   * Crow and heron set this together with `bird`, and no species here has one without the other.
   * Their walk, trot and run speeds lie close together, 6 to 8 and 7 to 9.
   */
  fly?: boolean;
  bird?: boolean;
  /**
   * Missing for hare, fox, goat, sheep and both birds, so it has to be checked before use. `every`
   * is the gap between blows, so a smaller number is fiercer: harm over gap is 15 / 1.25 = 12 for
   * the wolf and 38 / 1.6 = 23.75 for the bear. `kick` is set for ox and horse.
   */
  attack?: { harm: number; reach: number; kick?: boolean; every: number };
  /**
   * Pairs of item id and number of pieces. The bear's hide, five game, two claws and three tallow
   * weigh 9 + 5 + 0.1 + 3 = 17.1 kg by the item table. An id missing there still compiles, but
   * shows up as the bare id and weighs nothing.
   */
  yield: readonly (readonly [id: string, n: number])[];
  /**
   * Runs from 4 for the crow to 170 for the bear, and does not simply follow size: the horse and
   * the elk both have 110, the ox 130.
   */
  life: number;
  /** Half width and length of its trunk, height of its shoulder, and how long neck, head and tail are. */
  body: { rx: number; ry: number; long: number; high: number; neck: number; head: number; tail: number; leg: number };
  /**
   * Three parts each, from 0 to 1 and not 0 to 255. Hair is lighter than skin on most, but darker
   * on boar and horse, so one cannot be worked out from the other.
   */
  colours: { skin: Colour; hair: Colour; main: Colour };
  /**
   * Separate from `yield`: the deer has 'antlers' here and an antlers item there, while goat and
   * ox wear horns but give none. Changing one does not change the other.
   */
  horns?: 'antlers' | 'horns' | 'goat' | 'tusks';
  /**
   * Left out for the two birds. The hare's 0.22 is nearly twice its head length of 0.115, the
   * badger's 0.04 is the smallest.
   */
  ears?: number;
}

/** Fourteen kinds of beasts. */
export const SPECIES: Readonly<Record<string, Species>> = {
  hare: {
    name: 'Заяц',
    whom: 'зайца',
    mind: 'shy',
    sense: [24, 26, 12],
    speed: [0.8, 3, 9],
    stride: [0.3, 0.7, 1.5],
    yield: [
      ['hareHide', 1],
      ['game', 1],
    ],
    life: 10,
    body: { rx: 0.12, ry: 0.14, long: 0.42, high: 0.31, neck: 0.08, head: 0.115, tail: 0.07, leg: 0.038 },
    // Lighter than the grass: from thirty steps off a dark one is a clod.
    colours: { skin: [0.92, 0.78, 0.58], hair: [1, 0.98, 0.94], main: [0.88, 0.72, 0.52] },
    ears: 0.22,
  },
  fox: {
    name: 'Лисица',
    whom: 'лисицу',
    mind: 'shy',
    sense: [30, 32, 20],
    speed: [1.2, 3.4, 8],
    stride: [0.5, 1, 1.8],
    yield: [['foxHide', 1]],
    life: 18,
    body: { rx: 0.11, ry: 0.13, long: 0.54, high: 0.38, neck: 0.14, head: 0.15, tail: 0.4, leg: 0.035 },
    colours: { skin: [0.62, 0.33, 0.16], hair: [0.92, 0.88, 0.82], main: [0.58, 0.3, 0.14] },
    ears: 0.08,
  },
  wolf: {
    name: 'Волк',
    whom: 'волка',
    mind: 'pack',
    sense: [44, 46, 60],
    speed: [1.3, 3.8, 8.4],
    stride: [0.7, 1.3, 2.2],
    attack: { harm: 15, reach: 1.35, every: 1.25 },
    yield: [['wolfHide', 1]],
    life: 46,
    body: { rx: 0.17, ry: 0.2, long: 0.84, high: 0.72, neck: 0.24, head: 0.22, tail: 0.36, leg: 0.05 },
    colours: { skin: [0.42, 0.4, 0.37], hair: [0.62, 0.6, 0.55], main: [0.34, 0.32, 0.3] },
    ears: 0.1,
  },
  deer: {
    name: 'Олень',
    whom: 'оленя',
    mind: 'herd',
    sense: [52, 44, 48],
    speed: [1.2, 3.6, 9.6],
    stride: [0.95, 1.6, 3],
    attack: { harm: 13, reach: 1.5, every: 1.8 },
    yield: [
      ['deerHide', 1],
      ['game', 3],
      ['antlers', 1],
    ],
    life: 52,
    body: { rx: 0.2, ry: 0.25, long: 1.0, high: 1.12, neck: 0.48, head: 0.24, tail: 0.12, leg: 0.05 },
    colours: { skin: [0.54, 0.36, 0.2], hair: [0.84, 0.76, 0.62], main: [0.46, 0.3, 0.17] },
    horns: 'antlers',
    ears: 0.12,
  },
  elk: {
    name: 'Лось',
    whom: 'лося',
    mind: 'herd',
    sense: [40, 44, 44],
    speed: [1.3, 3.6, 8.2],
    stride: [1.2, 2, 3.2],
    attack: { harm: 28, reach: 1.8, every: 2 },
    yield: [
      ['elkHide', 1],
      ['game', 5],
      ['antlers', 1],
    ],
    life: 110,
    body: { rx: 0.3, ry: 0.38, long: 1.36, high: 1.62, neck: 0.48, head: 0.42, tail: 0.1, leg: 0.07 },
    colours: { skin: [0.3, 0.21, 0.15], hair: [0.52, 0.44, 0.36], main: [0.24, 0.17, 0.12] },
    horns: 'antlers',
    ears: 0.16,
  },
  boar: {
    name: 'Кабан',
    whom: 'кабана',
    mind: 'boar',
    sense: [20, 34, 46],
    speed: [1, 3, 7.4],
    stride: [0.6, 1, 1.9],
    attack: { harm: 22, reach: 1.3, every: 1.7 },
    yield: [
      ['boarHide', 1],
      ['game', 3],
      ['tusk', 1],
      ['tallow', 1],
    ],
    life: 74,
    body: { rx: 0.23, ry: 0.29, long: 0.9, high: 0.74, neck: 0.12, head: 0.34, tail: 0.16, leg: 0.05 },
    colours: { skin: [0.28, 0.22, 0.18], hair: [0.2, 0.16, 0.13], main: [0.24, 0.18, 0.15] },
    horns: 'tusks',
    ears: 0.09,
  },
  bear: {
    name: 'Медведь',
    whom: 'медведя',
    mind: 'boar',
    sense: [26, 34, 62],
    speed: [1.2, 3, 7.6],
    stride: [0.9, 1.5, 2.4],
    attack: { harm: 38, reach: 1.8, every: 1.6 },
    yield: [
      ['bearHide', 1],
      ['game', 5],
      ['claw', 2],
      ['tallow', 3],
    ],
    life: 170,
    body: { rx: 0.4, ry: 0.44, long: 1.26, high: 1.1, neck: 0.2, head: 0.34, tail: 0.06, leg: 0.1 },
    colours: { skin: [0.28, 0.18, 0.11], hair: [0.5, 0.36, 0.22], main: [0.24, 0.15, 0.09] },
    ears: 0.08,
  },
  goat: {
    name: 'Горная коза',
    whom: 'козу',
    mind: 'goat',
    sense: [56, 32, 20],
    speed: [1, 3, 6.8],
    stride: [0.65, 1.1, 1.9],
    climb: true,
    yield: [
      ['goatHide', 1],
      ['game', 2],
    ],
    life: 34,
    body: { rx: 0.17, ry: 0.2, long: 0.7, high: 0.76, neck: 0.26, head: 0.18, tail: 0.08, leg: 0.04 },
    colours: { skin: [0.62, 0.58, 0.52], hair: [0.84, 0.82, 0.78], main: [0.5, 0.46, 0.4] },
    horns: 'goat',
    ears: 0.09,
  },
  badger: {
    name: 'Барсук',
    whom: 'барсука',
    mind: 'shy',
    sense: [12, 28, 30],
    speed: [0.8, 2, 4.4],
    stride: [0.35, 0.6, 1],
    attack: { harm: 6, reach: 0.9, every: 1.2 },
    yield: [
      ['badgerHide', 1],
      ['tallow', 1],
    ],
    life: 24,
    body: { rx: 0.14, ry: 0.14, long: 0.52, high: 0.28, neck: 0.08, head: 0.15, tail: 0.1, leg: 0.04 },
    colours: { skin: [0.42, 0.4, 0.38], hair: [0.9, 0.88, 0.84], main: [0.18, 0.17, 0.16] },
    ears: 0.04,
  },
  sheep: {
    name: 'Овца',
    whom: 'овцу',
    mind: 'stock',
    sense: [20, 20, 10],
    speed: [0.8, 2.2, 4.6],
    stride: [0.5, 0.9, 1.4],
    yield: [
      ['sheepFleece', 1],
      ['game', 2],
    ],
    life: 26,
    body: { rx: 0.24, ry: 0.25, long: 0.72, high: 0.66, neck: 0.14, head: 0.18, tail: 0.08, leg: 0.035 },
    colours: { skin: [0.3, 0.27, 0.25], hair: [0.88, 0.85, 0.77], main: [0.86, 0.83, 0.74] },
    ears: 0.08,
  },
  ox: {
    name: 'Вол',
    whom: 'вола',
    mind: 'stock',
    sense: [20, 20, 12],
    speed: [1.1, 2, 4.4],
    stride: [1, 1.5, 2.2],
    attack: { harm: 20, reach: 1.8, kick: true, every: 2 },
    yield: [
      ['game', 6],
      ['tallow', 2],
    ],
    life: 130,
    body: { rx: 0.37, ry: 0.42, long: 1.36, high: 1.36, neck: 0.3, head: 0.36, tail: 0.5, leg: 0.08 },
    colours: { skin: [0.52, 0.36, 0.24], hair: [0.82, 0.76, 0.66], main: [0.46, 0.31, 0.2] },
    horns: 'horns',
    ears: 0.13,
  },
  horse: {
    name: 'Лошадь',
    whom: 'лошадь',
    mind: 'stock',
    sense: [30, 30, 14],
    speed: [1.5, 4, 10],
    stride: [1.2, 2, 3.6],
    attack: { harm: 24, reach: 1.8, kick: true, every: 2 },
    yield: [['game', 5]],
    life: 110,
    body: { rx: 0.29, ry: 0.34, long: 1.34, high: 1.46, neck: 0.6, head: 0.4, tail: 0.55, leg: 0.06 },
    colours: { skin: [0.4, 0.25, 0.15], hair: [0.13, 0.1, 0.08], main: [0.36, 0.22, 0.13] },
    ears: 0.1,
  },
  crow: {
    name: 'Ворона',
    whom: 'ворону',
    mind: 'bird',
    sense: [40, 30, 0],
    speed: [6, 7, 8],
    stride: [1, 1, 1.2],
    fly: true,
    bird: true,
    yield: [['feather', 2]],
    life: 4,
    body: { rx: 0.07, ry: 0.08, long: 0.18, high: 0.1, neck: 0.03, head: 0.06, tail: 0.13, leg: 0.01 },
    colours: { skin: [0.09, 0.09, 0.11], hair: [0.12, 0.12, 0.14], main: [0.06, 0.06, 0.08] },
  },
  heron: {
    name: 'Цапля',
    whom: 'цаплю',
    mind: 'bird',
    sense: [60, 30, 0],
    speed: [7, 8, 9],
    stride: [1, 1, 1.2],
    fly: true,
    bird: true,
    yield: [['feather', 5]],
    life: 8,
    body: { rx: 0.1, ry: 0.11, long: 0.28, high: 0.2, neck: 0.24, head: 0.12, tail: 0.1, leg: 0.015 },
    colours: { skin: [0.62, 0.66, 0.7], hair: [0.9, 0.9, 0.88], main: [0.5, 0.55, 0.6] },
  },
};

/**
 * One row places one group, and several rows may share a species, as the five of hares do.
 */
export interface Herd {
  /**
   * Unique in the list. It starts with the kind by habit only; `kind` is the field that links to
   * the species.
   */
  id: string;
  /**
   * Must be a key of SPECIES. It is a plain string, so a misspelling compiles and finds no
   * species.
   */
  kind: string;
  at: Spot;
  /**
   * Least comes first and may equal most: the northern bear is [1, 1], one and no more. Over all
   * rows the bounds add up to 78 and 129 beasts, which is worth a look before adding herds.
   */
  n: readonly [least: number, most: number];
  /**
   * Optional in the type, though each row sets it, from 10 to 50. The four owned herds have the
   * smallest values, 10 to 18, and the wild ones start at 20.
   */
  r?: number;
  /**
   * Set for the sheep, the horses and both ox herds; a missing one means nobody's. 'guard' and
   * 'villain' are teams as well, but 'town' is not, so the field cannot simply be typed as Team.
   */
  owner?: string;
  /**
   * Given only for the two heron herds, 26 and 22, whose species has `fly` set.
   */
  alt?: number;
}

/** Thirty herds. */
export const GROUPS: readonly Herd[] = [
  { id: 'hare-town', kind: 'hare', at: [930, 870], n: [3, 5], r: 30 },
  { id: 'hare-south', kind: 'hare', at: [960, 1120], n: [3, 6], r: 36 },
  { id: 'hare-palace', kind: 'hare', at: [1106, 790], n: [3, 5], r: 30 },
  { id: 'hare-korni', kind: 'hare', at: [470, 930], n: [2, 4], r: 30 },
  { id: 'hare-fort', kind: 'hare', at: [300, 300], n: [2, 4], r: 30 },
  { id: 'fox-larks', kind: 'fox', at: [1000, 560], n: [1, 2], r: 40 },
  { id: 'fox-mushroom', kind: 'fox', at: [540, 760], n: [1, 2], r: 40 },
  { id: 'fox-yard', kind: 'fox', at: [1010, 1330], n: [1, 2], r: 34 },
  { id: 'wolf-lair', kind: 'wolf', at: [510, 640], n: [4, 6], r: 34 },
  { id: 'wolf-ridge', kind: 'wolf', at: [840, 330], n: [3, 5], r: 40 },
  { id: 'deer-salt', kind: 'deer', at: [1240, 1100], n: [4, 7], r: 34 },
  { id: 'deer-elder', kind: 'deer', at: [280, 800], n: [4, 6], r: 34 },
  { id: 'deer-bend', kind: 'deer', at: [720, 780], n: [3, 5], r: 34 },
  { id: 'deer-outpost', kind: 'deer', at: [1120, 420], n: [4, 6], r: 40 },
  { id: 'elk-log', kind: 'elk', at: [590, 1050], n: [1, 3], r: 34 },
  { id: 'elk-spring', kind: 'elk', at: [640, 350], n: [1, 2], r: 34 },
  { id: 'boar-orchard', kind: 'boar', at: [1090, 880], n: [3, 5], r: 26 },
  { id: 'boar-oak', kind: 'boar', at: [380, 660], n: [3, 5], r: 30 },
  { id: 'bear-rock', kind: 'bear', at: [420, 460], n: [1, 2], r: 34 },
  { id: 'bear-north', kind: 'bear', at: [1330, 330], n: [1, 1], r: 40 },
  { id: 'goat-pass', kind: 'goat', at: [560, 150], n: [4, 7], r: 34 },
  { id: 'goat-tooth', kind: 'goat', at: [800, 120], n: [4, 6], r: 34 },
  { id: 'badger-oak', kind: 'badger', at: [360, 760], n: [1, 2], r: 20 },
  { id: 'badger-mill', kind: 'badger', at: [800, 780], n: [1, 2], r: 20 },
  { id: 'sheep-fold', kind: 'sheep', at: [1130, 1030], n: [9, 12], r: 18, owner: 'town' },
  { id: 'ox-town', kind: 'ox', at: [960, 940], n: [3, 4], r: 12, owner: 'town' },
  { id: 'horse-palace', kind: 'horse', at: [1224, 574], n: [3, 5], r: 12, owner: 'guard' },
  { id: 'ox-fort', kind: 'ox', at: [300, 240], n: [2, 3], r: 10, owner: 'villain' },
  { id: 'heron-lake', kind: 'heron', at: [1110, 1262], n: [2, 3], r: 50, alt: 26 },
  { id: 'heron-mill', kind: 'heron', at: [770, 840], n: [1, 2], r: 46, alt: 22 },
];
