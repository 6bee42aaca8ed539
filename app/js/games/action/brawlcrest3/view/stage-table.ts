/*
 * Lists the stages as plain data: sky, painted distance, floor, light, scenery and weather, with
 * nothing computed beyond two lookups at the end. Other modules take a row by its id; the scene
 * reads its fog, light and air directly, and the names of props lead to the functions in props.ts.
 * The kinds of props and floors are typed as plain strings, so a misspelt one passes the compiler.
 * Rows are shared by whoever looks them up and are typed as read-only: a change made to one would
 * be seen everywhere.
 */
import type { FloorOptions } from './floors.ts';
import type { Env } from './gl.ts';
import type { Layer } from './panoramas.ts';

/**
 * One row of scenery. Two forms occur in the table: most rows give a number and radii, and a few
 * single pieces give a fixed place in `at`. What a row leaves out is absent, not zero, and for
 * colours and size the function in props.ts then uses its own default.
 */
export interface Prop {
  /**
   * Must be a key of PROPS, where the function that builds the piece is found. As the type is a
   * plain string, a new kind needs its entry there before a row may name it.
   */
  k: string;
  /**
   * Given by each row that has no `at`, from 3 for the benches of the yard to 30 for the railing
   * of the deck. Of the rows with a fixed place, only the beach's lifering gives it as well, as 1.
   */
  n?: number;
  /**
   * A fixed place on the ground, x first and then z, with no height. The rows that use it have a
   * negative z, such as [0, -9] for the gate. With camA at 0 the camera of a fight stands on the
   * +z side, so these pieces lie beyond the fighters.
   */
  at?: readonly [x: number, z: number];
  /**
   * Fits an angle in radians. In the rows that also give `spread`, this plus half the spread comes
   * to between 4.7 and 5.1, near three quarters of a turn (4.71), where the sine is -1: the
   * postboxes have 3.7 + 1.1 = 4.8. The urns and the deck's liferings give a small one, 0.2 and
   * 0.1, with no spread.
   */
  a0?: number;
  /**
   * Stands only in rows that also give `a0`, from 1.4 to 2.9, so less than half a turn (3.14) if
   * read in radians. Keep the two in step: widening this alone also moves the middle, so take half
   * of the increase off `a0`.
   */
  spread?: number;
  /**
   * Written as 0 for things that must line up, such as pillars, curtains, railings and lanterns,
   * and as 0.1 or 0.2 for a few others. Rows write the 0 out, so leaving the field off need not
   * mean the same.
   */
  jit?: number;
  /**
   * Given wherever `at` is not. The smallest on a stage for fights is 7.6, while the beach goes
   * down to 7. Some rows depend on each other here: urns share 8.4 with the pillars whose rail
   * they stand on, and the deck's liferings at 8.45 sit just inside the railing at 8.6.
   */
  r0?: number;
  /**
   * Larger than `r0` wherever it is given. Rows that form a line leave it out, for instance
   * curtains, pillars, fences and railings.
   */
  r1?: number;
  /**
   * Set for pieces with a front or a long side, such as postboxes, stalls, shelves and fences.
   * Their functions build the front towards +x. Round things like bollards, barrels and rocks go
   * without it.
   */
  faceIn?: boolean;
  /** What it is painted with. */
  c?: number;
  /**
   * What it colours depends on the piece: the trunk of a tree, the leaves of an urn, the beak and
   * legs of a goose, the light of a lantern. A sign chooses between this and the first colour by
   * chance. Several functions do not read it at all, so giving it to a crate or a bench changes
   * nothing.
   */
  c2?: number;
  /**
   * Read by the gate alone, as a factor for its measures. With 1.3 the posts stand at 2.1 × 1.3 =
   * 2.73 to either side and are 5.07 high. Other pieces have their measures fixed or drawn by
   * chance.
   */
  size?: number;
}
/**
 * Everything that tells one stage from another. Only `fogCss`, `decal` and `air` may be missing; a
 * stage with no scenery still needs its empty list, as the training hall shows.
 */
export interface Stage {
  /**
   * Must be unique. It is the key in STAGE, where a second row of the same id would replace the
   * first, and Scene.prepare takes two stages of one id and corridor for the same and would not
   * build the second.
   */
  id: string;
  /**
   * The title, in Russian. Lookups go by the id, so it can be reworded freely.
   */
  name: string;
  /** What it sounds like. */
  track: string;
  /** Colours from the zenith to the horizon. */
  sky: readonly string[];
  /**
   * The order of the list is part of the picture. Suns, clouds and the aurora come before the
   * ridges, skylines, trees and water of the same row, and where two skylines follow each other
   * the second has the larger y and the darker colour, as on the roof with 0.86 and 0.92.
   */
  pano: readonly Layer[];
  /**
   * Between 0.72 on the deck and 0.84 in the training hall. Layers that stand on the ground are
   * set near it by hand: the terrace has 0.74 and its water 0.745. Nothing here ties them
   * together, so whoever moves the one must move the others.
   */
  horizon: number;
  /**
   * Red, green and blue from 0 to 1. The scene uses it twice: as the fog of the light settings and
   * as the colour the picture is cleared to, which lets distant things melt into the background.
   */
  fog: readonly [number, number, number];
  fogCss?: string;
  /**
   * Here `k` names the kind of floor and the rest are its options. Each row gives `c1`; the grid,
   * checker and tatami floors give a `c2` too. Extras belong to single kinds in this table: a path
   * to grass, shells to sand.
   */
  floor: FloorOptions & { k: string };
  /** Painted on the middle of the floor. */
  decal?: 'ring' | 'compass' | 'board' | 'tracks' | 'net';
  /**
   * The fog colour is left out of the type so that it is written once, beside this, and joined in
   * by envOf. The light directions are not of length 1, for example [0.3, 1, 0.45], and a light
   * colour may pass 1, as the terrace's red of 1.08 does. In fogR the smaller number comes first,
   * from [8, 32] on the bridge to [20, 64] on the meadow.
   */
  env: Omit<Env, 'fog'>;
  /**
   * A kind may occur in several rows with other colours or places, as the two trams of the depot
   * do.
   */
  props: readonly Prop[];
  /** Rises or falls through the air. */
  air?: 'snow' | 'leaves' | 'embers' | 'rain' | 'dust' | 'petals' | 'fireflies';
}

/**
 * The stages for fights, in the order in which STAGE_IDS hands them on, so moving a row changes
 * that order. A stage without `air` has still air, since the scene's weather returns at once when
 * it is missing. In these rows the track has the same name as the id; the beach, which is kept
 * apart below, differs with 'ball'.
 */
const all: readonly Stage[] = [
  {
    id: 'post',
    name: 'Почтовый двор, шесть утра',
    track: 'post',
    sky: ['#5a6f9c', '#a88fa4', '#f0b48a', '#ffd9a0'],
    horizon: 0.8,
    fog: [0.93, 0.76, 0.62],
    pano: [
      { k: 'sun', x: 0.5, y: 0.72, r: 16, c: '#fff2c8', glow: 'rgba(255,210,140,0.8)' },
      { k: 'clouds', n: 12, y0: 0.2, y1: 0.55, c: 'rgba(255,220,200,0.5)' },
      { k: 'skyline', y: 0.82, c: '#8a6f7c', w0: 40, w1: 60, h0: 0.08, h1: 0.12 },
      { k: 'skyline', y: 0.84, c: '#5c4a5a', w0: 50, w1: 80, h0: 0.05, h1: 0.12, win: '#ffd98a', lit: 0.16 },
    ],
    floor: { k: 'grid', c1: '#97867c', c2: '#7d6e66' },
    decal: 'ring',
    env: {
      light: [0.5, 0.55, 0.62],
      lightCol: [0.95, 0.74, 0.52],
      sky: [0.52, 0.5, 0.6],
      gnd: [0.34, 0.26, 0.26],
      fogR: [14, 46],
      rim: [0.42, 0.28, 0.16],
    },
    props: [
      { k: 'postbox', n: 5, a0: 3.7, spread: 2.2, r0: 8, r1: 9.5, faceIn: true, c: 0x2a4c92 },
      { k: 'lamp', n: 6, r0: 10, r1: 11, jit: 0.2, c: 0x33302e },
      { k: 'crate', n: 9, a0: 3.6, spread: 2.4, r0: 9, r1: 13, c: 0x9a744a },
      { k: 'bench', n: 3, a0: 4.2, spread: 1.4, r0: 7.8, faceIn: true, c: 0x6a4a30 },
    ],
    air: 'dust',
  },
  {
    id: 'park',
    name: 'Шахматный парк, партия отложена',
    track: 'park',
    sky: ['#4f86b8', '#9cc0d0', '#f0e4c4'],
    horizon: 0.78,
    fog: [0.86, 0.8, 0.66],
    pano: [
      { k: 'clouds', n: 14, y0: 0.1, y1: 0.5, c: 'rgba(255,255,255,0.6)' },
      { k: 'ridge', y: 0.8, amp: 0.12, c: '#a9a184' },
      { k: 'trees', n: 120, y: 0.8, h0: 0.08, h1: 0.1, c: '#b8863c', kind: 'round' },
      { k: 'trees', n: 90, y: 0.83, h0: 0.12, h1: 0.12, c: '#a4552a', kind: 'round' },
    ],
    floor: { k: 'grass', c1: '#7d8340', path: 'rgba(190,120,50,0.5)' },
    decal: 'board',
    env: {
      light: [-0.45, 0.8, 0.5],
      lightCol: [0.92, 0.84, 0.64],
      sky: [0.5, 0.56, 0.62],
      gnd: [0.36, 0.3, 0.18],
      fogR: [16, 50],
      rim: [0.24, 0.2, 0.1],
    },
    props: [
      { k: 'tree', n: 14, r0: 9, r1: 15, c: 0xc27a2c, c2: 0x5a4028 },
      { k: 'table', n: 6, a0: 3.6, spread: 2.2, r0: 8, r1: 9, faceIn: true, c: 0xd8d0c0 },
      { k: 'lamp', n: 4, r0: 9.5, c: 0x2a3a30 },
    ],
    air: 'leaves',
  },
  {
    id: 'roof',
    name: 'Крыша лифтовой, этаж Т',
    track: 'roof',
    sky: ['#050a1c', '#0e1c3c', '#26406a'],
    horizon: 0.82,
    fog: [0.1, 0.16, 0.28],
    pano: [
      { k: 'sun', x: 0.32, y: 0.24, r: 22, c: '#e8ecf4', glow: 'rgba(150,180,240,0.35)', crater: true },
      {
        k: 'skyline',
        y: 0.86,
        c: '#0e1830',
        w0: 40,
        w1: 50,
        h0: 0.2,
        h1: 0.3,
        win: '#ffe08a',
        win2: '#8ad0ff',
        lit: 0.3,
        spire: true,
      },
      {
        k: 'skyline',
        y: 0.92,
        c: '#070c1a',
        w0: 50,
        w1: 70,
        h0: 0.12,
        h1: 0.28,
        win: '#ffc860',
        lit: 0.24,
        spire: true,
      },
    ],
    floor: { k: 'grid', c1: '#3c4452', c2: '#566072' },
    env: {
      light: [0.4, 0.75, 0.55],
      lightCol: [0.66, 0.72, 0.88],
      sky: [0.28, 0.34, 0.5],
      gnd: [0.2, 0.17, 0.2],
      fogR: [12, 44],
      rim: [0.24, 0.34, 0.62],
    },
    props: [
      { k: 'hoist', n: 3, a0: 4, spread: 1.8, r0: 9, r1: 10.5, faceIn: true, c: 0xc8921e },
      { k: 'vent', n: 9, r0: 8.5, r1: 12, c: 0x78808c },
      { k: 'lamp', n: 3, a0: 3.9, spread: 2.4, r0: 8.6, c: 0x707884 },
    ],
  },
  {
    id: 'quay',
    name: 'Пирс № 3, на вдохе',
    track: 'quay',
    sky: ['#3c6a78', '#7fa9a4', '#cfd8bc'],
    horizon: 0.76,
    fog: [0.62, 0.72, 0.68],
    pano: [
      { k: 'clouds', n: 20, y0: 0.1, y1: 0.6, c: 'rgba(220,232,220,0.6)' },
      { k: 'cranes', n: 9, y: 0.77, h: 0.34, c: '#486068' },
      { k: 'water', y: 0.76, c1: '#6d9490', c2: '#36585c' },
      { k: 'boats', n: 9, y: 0.79, hull: '#7a3a2a', sail: '#d8d0b8' },
    ],
    floor: { k: 'grid', c1: '#7c7a68', c2: '#4e5048' },
    env: {
      light: [0.2, 0.9, 0.4],
      lightCol: [0.62, 0.72, 0.66],
      sky: [0.6, 0.68, 0.68],
      gnd: [0.26, 0.32, 0.3],
      fogR: [10, 36],
      rim: [0.2, 0.3, 0.28],
    },
    props: [
      { k: 'bollard', n: 12, r0: 7.9, jit: 0, c: 0x33383a },
      { k: 'barrel', n: 10, a0: 3.5, spread: 2.6, r0: 9, r1: 11, c: 0x9a4a2c },
      { k: 'buoy', n: 4, a0: 3.8, spread: 1.9, r0: 9.5, r1: 12, c: 0xd04028 },
    ],
  },
  {
    id: 'neon',
    name: 'Задний двор сборной',
    track: 'neon',
    sky: ['#12041e', '#34104a', '#7a2466'],
    horizon: 0.84,
    fog: [0.3, 0.1, 0.3],
    pano: [
      { k: 'skyline', y: 0.88, c: '#1c0a2a', w0: 60, w1: 60, h0: 0.25, h1: 0.3, win: '#ff9ad8', lit: 0.2 },
      { k: 'neon', n: 60, y0: 0.35, y1: 0.74 },
      { k: 'skyline', y: 0.92, c: '#0c0414', w0: 50, w1: 90, h0: 0.06, h1: 0.14 },
    ],
    floor: { k: 'grid', c1: '#2a2634', c2: '#7a2c6a' },
    decal: 'ring',
    env: {
      light: [-0.6, 0.6, 0.55],
      lightCol: [0.98, 0.42, 0.72],
      sky: [0.36, 0.42, 0.62],
      gnd: [0.36, 0.14, 0.34],
      fogR: [12, 40],
      rim: [0.1, 0.55, 0.7],
    },
    props: [
      { k: 'bag', n: 4, a0: 3.9, spread: 1.9, r0: 8.6, r1: 9.5, faceIn: true, c: 0xa8321e },
      { k: 'sign', n: 7, a0: 3.4, spread: 2.8, r0: 10, r1: 13, faceIn: true, c: 0xff2a8a, c2: 0x2af0ff },
      { k: 'barrel', n: 6, r0: 9, r1: 11, c: 0x35506a },
    ],
    air: 'rain',
  },
  {
    id: 'theatre',
    name: 'Театр, вторая генеральная',
    track: 'theatre',
    sky: ['#1c0608', '#4a1014', '#8a2a1e'],
    horizon: 0.82,
    fog: [0.34, 0.1, 0.08],
    pano: [
      { k: 'arches', n: 16, y: 0.84, h: 0.3, c: '#5a1c16', statue: true },
      { k: 'arches', n: 24, y: 0.86, h: 0.16, c: '#34100e' },
    ],
    floor: { k: 'boards', c1: '#7a5038' },
    env: {
      light: [0.1, 0.85, 0.75],
      lightCol: [1.0, 0.88, 0.68],
      sky: [0.34, 0.22, 0.22],
      gnd: [0.36, 0.16, 0.1],
      fogR: [10, 34],
      rim: [0.6, 0.3, 0.12],
    },
    props: [
      { k: 'curtain', n: 14, a0: 3.3, spread: 2.9, jit: 0, r0: 10.5, faceIn: true, c: 0x9a1420 },
      { k: 'footlight', n: 14, a0: 3.5, spread: 2.6, jit: 0, r0: 7.6, faceIn: true, c: 0x40302a },
      { k: 'chair', n: 5, a0: 3.6, spread: 2.2, r0: 8.8, faceIn: true, c: 0xb08a3a },
    ],
    air: 'dust',
  },
  {
    id: 'terrace',
    name: 'Терраса, и раз, и закат',
    track: 'terrace',
    sky: ['#2c2a5a', '#8a4a7a', '#f07a5a', '#ffc070'],
    horizon: 0.74,
    fog: [0.94, 0.58, 0.42],
    pano: [
      { k: 'sun', x: 0.17, y: 0.66, r: 34, c: '#ffe0a0', glow: 'rgba(255,150,80,0.7)' },
      { k: 'sun', x: 0.84, y: 0.66, r: 34, c: '#ffe0a0', glow: 'rgba(255,150,80,0.7)' },
      { k: 'clouds', n: 12, y0: 0.25, y1: 0.6, c: 'rgba(255,150,130,0.55)' },
      { k: 'ridge', y: 0.75, amp: 0.07, c: '#7a4468' },
      { k: 'water', y: 0.745, c1: '#e08a68', c2: '#54345c', glint: 'rgba(255,230,170,0.5)' },
    ],
    floor: { k: 'checker', c1: '#dcb8a0', c2: '#b88878' },
    decal: 'compass',
    env: {
      light: [-0.75, 0.46, 0.35],
      lightCol: [1.08, 0.62, 0.38],
      sky: [0.5, 0.4, 0.54],
      gnd: [0.4, 0.28, 0.28],
      fogR: [16, 56],
      rim: [0.9, 0.46, 0.2],
    },
    props: [
      { k: 'pillar', n: 16, jit: 0, r0: 8.4, c: 0xe8d4c4 },
      { k: 'urn', n: 8, jit: 0, a0: 0.2, r0: 8.4, c: 0xc07a54, c2: 0x4a7a3a },
    ],
    air: 'petals',
  },
  {
    id: 'market',
    name: 'Рынок, полдень с горкой',
    track: 'market',
    sky: ['#1f7ac0', '#6cb8dc', '#d8f0ea'],
    horizon: 0.78,
    fog: [0.84, 0.92, 0.88],
    pano: [
      { k: 'clouds', n: 7, y0: 0.1, y1: 0.35, c: 'rgba(255,255,255,0.8)' },
      { k: 'skyline', y: 0.8, c: '#e8cfa4', w0: 50, w1: 50, h0: 0.06, h1: 0.1, win: '#8a6a4a', lit: 0.6 },
      { k: 'trees', n: 46, y: 0.82, h0: 0.12, h1: 0.14, c: '#2f7a44', kind: 'palm' },
    ],
    floor: { k: 'sand', c1: '#d8b67c', shells: true },
    env: {
      light: [0.3, 1, 0.45],
      lightCol: [0.82, 0.77, 0.64],
      sky: [0.44, 0.52, 0.58],
      gnd: [0.42, 0.34, 0.22],
      fogR: [18, 60],
      rim: [0.16, 0.16, 0.12],
    },
    props: [
      { k: 'stall', n: 7, a0: 3.5, spread: 2.5, jit: 0.2, r0: 9, r1: 9.8, faceIn: true, c: 0xd8382c, c2: 0xf4ecd8 },
      { k: 'palm', n: 7, r0: 11, r1: 14, c: 0x3c8a3a, c2: 0x8a6a44 },
      { k: 'barrel', n: 8, r0: 8.2, r1: 9.5, c: 0xa06a34 },
    ],
  },
  {
    id: 'meadow',
    name: 'Гусиный луг. А чей же ещё?',
    track: 'meadow',
    sky: ['#3a78c8', '#8cc0ea', '#eaf6f0'],
    horizon: 0.76,
    fog: [0.78, 0.88, 0.86],
    pano: [
      { k: 'clouds', n: 16, y0: 0.12, y1: 0.55, c: 'rgba(255,255,255,0.9)' },
      { k: 'ridge', y: 0.77, amp: 0.16, c: '#8fb4a4' },
      { k: 'ridge', y: 0.79, amp: 0.09, c: '#6f9e62' },
      { k: 'trees', n: 50, y: 0.79, h0: 0.03, h1: 0.05, c: '#3f7440', kind: 'round' },
    ],
    floor: { k: 'grass', c1: '#639a3c' },
    env: {
      light: [-0.3, 0.85, 0.65],
      lightCol: [0.84, 0.82, 0.7],
      sky: [0.46, 0.54, 0.64],
      gnd: [0.3, 0.36, 0.2],
      fogR: [20, 64],
      rim: [0.2, 0.22, 0.14],
    },
    props: [
      { k: 'goose', n: 15, r0: 7.6, r1: 11, c: 0xf8f6f0, c2: 0xf08a20 },
      { k: 'fence', n: 22, jit: 0, r0: 12, faceIn: true, c: 0x9a7a54 },
      { k: 'hive', n: 5, a0: 3.8, spread: 1.8, r0: 10, r1: 11, faceIn: true, c: 0xe0b040 },
      { k: 'tree', n: 6, r0: 14, r1: 17, c: 0x4a8a34, c2: 0x5a4530 },
    ],
  },
  {
    id: 'reading',
    name: 'Читальный сад, тихо',
    track: 'reading',
    sky: ['#8c9cb4', '#b8c4d2', '#e4e8ec'],
    horizon: 0.78,
    fog: [0.87, 0.89, 0.92],
    pano: [
      { k: 'ridge', y: 0.78, amp: 0.2, c: '#b4c0cc' },
      { k: 'trees', n: 150, y: 0.8, h0: 0.08, h1: 0.14, c: '#8c9eaa' },
      { k: 'trees', n: 70, y: 0.83, h0: 0.12, h1: 0.16, c: '#64787e' },
    ],
    floor: { k: 'snow', c1: '#dfe4ea' },
    env: {
      light: [0.1, 1, 0.35],
      lightCol: [0.42, 0.46, 0.54],
      sky: [0.56, 0.6, 0.68],
      gnd: [0.42, 0.44, 0.5],
      fogR: [10, 38],
      rim: [0.2, 0.22, 0.3],
    },
    props: [
      { k: 'shelf', n: 9, a0: 3.4, spread: 2.7, jit: 0.1, r0: 9, r1: 9.6, faceIn: true, c: 0x5a3a28 },
      { k: 'pine', n: 16, r0: 11, r1: 16, c: 0x3c5a4c },
      { k: 'lantern', n: 6, jit: 0, r0: 8, c: 0x5c6064, c2: 0xffc860 },
    ],
    air: 'snow',
  },
  {
    id: 'gate',
    name: 'Ворота, которые сторожатся',
    track: 'gate',
    sky: ['#0c0a14', '#3a1420', '#a8341e'],
    horizon: 0.8,
    fog: [0.4, 0.14, 0.1],
    pano: [
      { k: 'sun', x: 0.5, y: 0.5, r: 62, c: '#ff7a4a', glow: 'rgba(255,80,40,0.5)', crater: true },
      { k: 'ridge', y: 0.82, amp: 0.2, c: '#481820' },
      { k: 'pagodas', n: 9, y: 0.83, s: 54, tiers: 4, c: '#200a10' },
    ],
    floor: { k: 'tatami', c1: '#6e6450', c2: '#2c1c1c' },
    env: {
      light: [0.35, 0.7, 0.7],
      lightCol: [0.82, 0.58, 0.48],
      sky: [0.46, 0.36, 0.42],
      gnd: [0.34, 0.2, 0.18],
      fogR: [12, 42],
      rim: [0.95, 0.34, 0.16],
    },
    props: [
      { k: 'gate', at: [0, -9], c: 0x8a2418, c2: 0x241418, size: 1.3 },
      { k: 'lantern', n: 10, jit: 0, r0: 8.2, c: 0x4a4040, c2: 0xff7a30 },
      { k: 'statue', n: 6, a0: 3.5, spread: 2.5, jit: 0, r0: 10, faceIn: true, c: 0x5a4e4a },
    ],
    air: 'embers',
  },
  {
    id: 'bridge',
    name: 'Мост, где шёл дождь',
    track: 'bridge',
    sky: ['#2c3c40', '#5a7270', '#9cb09c'],
    horizon: 0.77,
    fog: [0.56, 0.64, 0.58],
    pano: [
      { k: 'ridge', y: 0.7, amp: 0.22, c: '#7c9288' },
      { k: 'ridge', y: 0.76, amp: 0.16, c: '#5c766a' },
      { k: 'trees', n: 130, y: 0.79, h0: 0.1, h1: 0.16, c: '#3a5248' },
      { k: 'pagodas', n: 3, y: 0.78, s: 44, tiers: 3, c: '#2c3a38' },
    ],
    floor: { k: 'boards', c1: '#7c7c64' },
    env: {
      light: [-0.2, 0.9, 0.3],
      lightCol: [0.46, 0.56, 0.48],
      sky: [0.56, 0.62, 0.58],
      gnd: [0.24, 0.3, 0.26],
      fogR: [8, 32],
      rim: [0.26, 0.34, 0.3],
    },
    props: [
      { k: 'umbrella', n: 8, r0: 8.2, r1: 10, c: 0xb43428, c2: 0x4a3424 },
      { k: 'fence', n: 16, a0: 3.3, spread: 2.9, jit: 0, r0: 8.8, faceIn: true, c: 0x7a2c20 },
      { k: 'pine', n: 12, r0: 11, r1: 16, c: 0x2c4a3c },
    ],
    air: 'rain',
  },
  {
    id: 'deck',
    name: 'Палуба, крен восемь',
    track: 'deck',
    sky: ['#141c2c', '#34465a', '#6c8490'],
    horizon: 0.72,
    fog: [0.34, 0.42, 0.48],
    pano: [
      { k: 'clouds', n: 34, y0: 0.02, y1: 0.6, c: 'rgba(50,62,76,0.7)' },
      { k: 'water', y: 0.71, c1: '#4c646e', c2: '#142430', glint: 'rgba(220,240,245,0.5)' },
      { k: 'ridge', y: 0.76, amp: 0.03, c: '#22363f' },
    ],
    floor: { k: 'boards', c1: '#94744e' },
    decal: 'compass',
    env: {
      light: [0.7, 0.6, 0.1],
      lightCol: [0.66, 0.78, 0.88],
      sky: [0.38, 0.46, 0.54],
      gnd: [0.24, 0.2, 0.18],
      fogR: [14, 46],
      rim: [0.34, 0.46, 0.54],
    },
    props: [
      { k: 'railing', n: 30, jit: 0, r0: 8.6, faceIn: true, c: 0xe8ecec },
      { k: 'lifering', n: 8, jit: 0, a0: 0.1, r0: 8.45, faceIn: true, c: 0xe05028, c2: 0xf4f4f0 },
      { k: 'funnel', at: [3.4, -10.5], c: 0xc03420, c2: 0x20242a },
    ],
    air: 'rain',
  },
  {
    id: 'depot',
    name: 'Депо, следующая конечная',
    track: 'depot',
    sky: ['#030814', '#0c2230', '#1c4a50'],
    horizon: 0.82,
    fog: [0.1, 0.24, 0.28],
    pano: [
      { k: 'aurora' },
      { k: 'skyline', y: 0.84, c: '#081420', w0: 60, w1: 80, h0: 0.04, h1: 0.1, win: '#ffd070', lit: 0.3 },
      { k: 'chimneys', n: 7, y: 0.84, h: 0.2, c: '#0c1c28', smoke: '#5a8088' },
    ],
    floor: { k: 'snow', c1: '#84929c' },
    decal: 'tracks',
    env: {
      light: [0.35, 0.8, 0.6],
      lightCol: [0.42, 0.62, 0.64],
      sky: [0.26, 0.36, 0.42],
      gnd: [0.26, 0.34, 0.42],
      fogR: [11, 40],
      rim: [0.2, 0.66, 0.5],
    },
    props: [
      { k: 'tram', at: [-4.2, -10.4], c: 0xb03020, c2: 0xf0e0b8 },
      { k: 'tram', at: [5.6, -11.6], c: 0x2c6a8a, c2: 0xf0e0b8 },
      { k: 'lamp', n: 6, r0: 8.8, c: 0x40484c },
    ],
    air: 'snow',
  },
  {
    id: 'foundry',
    name: 'Литейный двор, погода местная',
    track: 'foundry',
    sky: ['#140806', '#3c140a', '#8a3410'],
    horizon: 0.82,
    fog: [0.3, 0.11, 0.05],
    pano: [
      { k: 'chimneys', n: 16, y: 0.85, h: 0.42, c: '#2a1410', smoke: '#c06a3a' },
      { k: 'cranes', n: 6, y: 0.85, h: 0.34, c: '#1c0e0c' },
      { k: 'skyline', y: 0.88, c: '#140a08', w0: 70, w1: 90, h0: 0.04, h1: 0.1, win: '#ff9a30', lit: 0.4 },
    ],
    floor: { k: 'lava', c1: '#3a2c28' },
    env: {
      light: [0.3, 0.5, 0.8],
      lightCol: [0.98, 0.64, 0.42],
      sky: [0.36, 0.26, 0.26],
      gnd: [0.5, 0.24, 0.12],
      fogR: [12, 42],
      rim: [0.9, 0.4, 0.1],
    },
    props: [
      { k: 'ladle', n: 4, a0: 3.8, spread: 1.9, r0: 9.4, r1: 10.5, faceIn: true, c: 0x4a4442, c2: 0xffa030 },
      { k: 'anvil', n: 6, r0: 8.4, r1: 9.6, c: 0x3a3c42 },
      { k: 'rock', n: 12, r0: 9, r1: 13, c: 0x40302c },
    ],
    air: 'embers',
  },
  {
    id: 'training',
    name: 'Учебный зал',
    track: 'training',
    sky: ['#1c2c3c', '#3c5468', '#7c94a4'],
    horizon: 0.84,
    fog: [0.44, 0.53, 0.6],
    pano: [{ k: 'arches', n: 32, y: 0.86, h: 0.18, c: '#4c6476' }],
    floor: { k: 'grid', c1: '#5a7486', c2: '#a8c4d2' },
    decal: 'net',
    env: {
      light: [0.2, 0.9, 0.7],
      lightCol: [0.78, 0.78, 0.76],
      sky: [0.56, 0.6, 0.66],
      gnd: [0.34, 0.38, 0.44],
      fogR: [14, 44],
      rim: [0.18, 0.22, 0.28],
    },
    props: [],
  },
];
/** Nobody fights here: there is a net. */
const beach: Stage = {
  id: 'beach',
  name: 'Пляж, ветер слабый',
  track: 'ball',
  sky: ['#1c78c8', '#6cc0e8', '#e4f6f0'],
  horizon: 0.76,
  fog: [0.86, 0.95, 0.94],
  pano: [
    { k: 'sun', x: 0.66, y: 0.2, r: 26, c: '#fffbe0', glow: 'rgba(255,250,210,0.8)' },
    { k: 'clouds', n: 9, y0: 0.3, y1: 0.6, c: 'rgba(255,255,255,0.85)' },
    { k: 'ridge', y: 0.765, amp: 0.05, c: '#8ab8c0' },
    { k: 'water', y: 0.755, c1: '#3aa8c4', c2: '#8ae0d4', glint: 'rgba(255,255,255,0.6)' },
    { k: 'boats', n: 9, y: 0.775, hull: '#b03424', sail: '#fbf6e4' },
  ],
  floor: { k: 'sand', c1: '#e4c890', shells: true },
  env: {
    light: [0.4, 1, 0.5],
    lightCol: [0.84, 0.79, 0.66],
    sky: [0.46, 0.54, 0.6],
    gnd: [0.44, 0.37, 0.25],
    fogR: [18, 46],
    rim: [0.18, 0.2, 0.2],
  },
  props: [
    { k: 'umbrella', n: 7, a0: 3.5, spread: 2.5, r0: 7, r1: 10, c: 0xe85038, c2: 0xf4ecd8 },
    { k: 'palm', n: 4, a0: 3.4, spread: 2.7, r0: 9, r1: 11, c: 0x3c8a3a, c2: 0x8a6a44 },
    { k: 'lifering', n: 1, at: [4.9, -3.4], c: 0xe05028, c2: 0xf4f4f0 },
  ],
};
/**
 * Finds a stage by its id, the beach included, so it holds one more than STAGE_IDS. The type
 * promises a Stage for any string, but an unknown id gives undefined when the program runs, so ids
 * from outside need a check first.
 */
export const STAGE: Readonly<Record<string, Stage>> = Object.fromEntries(
  [...all, beach].map((stage) => [stage.id, stage]),
);
/**
 * Leaves out the beach, so whoever picks or lists stages from here cannot land on it; it is
 * reached by its id through STAGE. A new stage added to `all` appears here and in the lookup
 * without further work.
 */
export const STAGE_IDS: readonly string[] = all.map(({ id }) => id);
