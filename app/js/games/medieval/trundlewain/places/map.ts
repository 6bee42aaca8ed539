/*
 * Holds the fixed plan of the world: its size and grid, the named places, the roads with their
 * meeting points, the fields and the kinds of trees. The builders take their centres from PLACES,
 * and the shaping of the land reads PLACES, ROADS and LAKE, so moving an entry moves ground and
 * buildings together. Some numbers are repeated by hand and have to be kept in step.
 */
import type { Field, Place, Road, Species, Spot } from './records.ts';

/** The world is a square of this half width. */
export const HALF = 600;
/** Metres between two samples of the height, and how many there are along a side. */
export const CELL = 4;
/**
 * Follows from the two above: 2 * 600 / 4 steps need 301 samples, as both edges count. Change one
 * and this must be worked out anew.
 */
export const N = 301;
/** Cells of one metre on which people find their way. */
export const NN = 1200;
export const WATER_Y = 3;

/**
 * A place with a y is levelled to that height within r; one without, such as the lake or the den,
 * keeps the land as it lies.
 */
export const PLACES: Readonly<Record<string, Place>> = {
  town: { x: 0, z: 110, y: 7, r: 66, name: 'Развилки' },
  village: { x: -380, z: 40, y: 12, r: 56, name: 'Листва' },
  palace: { x: 0, z: -420, y: 22, r: 64, name: 'Дворец' },
  fort: { x: 440, z: 290, y: 46, r: 52, name: 'Форт Злого' },
  camp: { x: -296, z: -186, y: 17, r: 18, name: 'Лагерь партизан' },
  upper: { x: 430, z: -96, y: 50, r: 26, name: 'Верхние Пни' },
  stones: { x: 500, z: 90, y: 58, r: 24, name: 'Камнепадово' },
  smoke: { x: 330, z: 440, y: 40, r: 24, name: 'Дымки' },
  lake: { x: -130, z: 330, r: 84, name: 'Озеро Ложка' },
  mill: { x: 112, z: 22, y: 9, r: 20, name: 'Мельница' },
  farm: { x: -112, z: 186, y: 8, r: 22, name: 'Хутор Недосол' },
  stone: { x: 96, z: -196, y: 15, r: 11, name: 'Камень Летописи' },
  lookout: { x: 338, z: 262, y: 60, r: 7, name: 'Дозорная скала' },
  den: { x: 71, z: 247, r: 12, name: 'Волчий лог' },
  thicket: { x: -262, z: 150, r: 14, name: 'Гнилая чаща' },
  corner: { x: -215, z: -205, r: 10, name: 'Медвежий угол' },
};

/**
 * Repeats the centre and radius of PLACES.lake, and the basin is dug from this copy.
 */
export const LAKE = { x: -130, z: 330, r: 84 } as const;

/** Where roads fork and armies gather. */
export const NODES: Readonly<Record<string, Spot>> = {
  jne: { x: 150, z: -300 },
  pass: { x: 300, z: 128 },
  west: { x: -200, z: 74 },
  ford: { x: -130, z: 96 },
  bend: { x: 68, z: -60 },
  east: { x: 200, z: 150 },
  shore: { x: -42, z: 306 },
};

/**
 * The dense list starts empty and has to hold the closely spaced points before the land is shaped;
 * a road without them leaves no trace in the ground.
 */
const road = (id: string, ...pts: [number, number][]): Road => ({ id, pts, dense: [] });

/**
 * Order counts: where roads share a point, the earlier one settles its height, as south does for
 * lake at (10, 180). The ends of palace and east run through the gates of their walls.
 */
export const ROADS: readonly Road[] = [
  road('palace', [0, 110], [12, 50], [68, -60], [64, -170], [24, -280], [0, -360], [0, -408]),
  road('west', [0, 110], [-62, 108], [-130, 96], [-200, 74], [-290, 52], [-346, 46]),
  road('east', [0, 110], [70, 116], [200, 150], [300, 128], [350, 196], [372, 270], [400, 290], [428, 290]),
  road('north', [0, -360], [70, -346], [150, -300], [270, -230], [370, -140], [428, -98]),
  road('mountain', [428, -98], [486, -14], [498, 88], [452, 176], [372, 270]),
  road('south', [0, 110], [10, 180], [30, 262], [110, 352], [220, 422], [328, 438], [384, 372], [372, 270]),
  road('lake', [10, 180], [-18, 246], [-42, 306]),
  road('forest', [-346, 46], [-344, -40], [-318, -120], [-290, -172], [-200, -270], [-90, -336], [0, -360]),
];

export const FIELDS: readonly Field[] = [
  { x: 92, z: 72, w: 44, d: 30, rot: 0.2 },
  { x: 150, z: 88, w: 40, d: 26, rot: 0.1 },
  { x: 82, z: 176, w: 50, d: 34, rot: -0.25 },
  { x: -150, z: 156, w: 38, d: 28, rot: 0.3 },
  { x: -88, z: 44, w: 46, d: 30, rot: -0.12 },
  { x: 62, z: -330, w: 30, d: 18, rot: 0.2 },
];

export const SPECIES: readonly Species[] = [
  { name: 'ель', h: 12, r: 0.24 },
  { name: 'дуб', h: 9, r: 0.34 },
  { name: 'берёза', h: 10, r: 0.16 },
  { name: 'сосна', h: 13, r: 0.22 },
  { name: 'вяз', h: 10, r: 0.3 },
  { name: 'куст', h: 1.7, r: 0.12 },
];
