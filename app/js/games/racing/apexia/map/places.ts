/*
 * Holds the fixed places of the map as plain tables built once at load: park outlines, landmarks,
 * outposts and spots to be brought to. Places in the old town are written in its own slanting
 * frame and turned into world x and z by inland or inlandAll, while the others are given in world
 * coordinates directly. Headings are in radians, and those of the old town are built on UP_TOWN so
 * that they follow the same slant. The small helpers must stand above the tables that call them,
 * except xz, which is a hoisted function.
 */
import type { Point } from '../core/math.ts';
import { inland, inlandAll } from './frame.ts';

/**
 * A green or square with its outline. No entry sets both plaza and field, and one that sets
 * neither is an ordinary park.
 */
export interface Park {
  /**
   * Unique in the list, and not always derived from the name: 'dainas' is called Deglava parks.
   * Look parks up by id and show the name.
   */
  id: string;
  name: string;
  /**
   * World [x, z] corners in order round the edge. The last corner is not a repeat of the first, so
   * a reader has to close the loop itself.
   */
  poly: readonly Point[];
  /** Paved, without grass. */
  plaza?: boolean;
  /** Open grass. */
  field?: boolean;
  /**
   * Leaving this out is not the same as 'none': many entries omit it, and whoever reads it must
   * choose a density for them.
   */
  trees?: 'none' | 'few' | 'dense';
}

/**
 * Takes a centre and half sizes, not full ones, and gives a rectangle when d differs from w. The
 * call with 2420, 60, 70, 60 spans x 2350 to 2490 and z 0 to 120, so 140 by 120 metres. The
 * corners go round the edge, so the outline never crosses itself.
 */
const square = (x: number, z: number, w: number, d = w): Point[] => [
  [x - w, z - d],
  [x + w, z - d],
  [x + w, z + d],
  [x - w, z + d],
];

/**
 * Pairs inside inlandAll are [v, u], not [x, z]: the first corner, [556, -425], becomes about x
 * 916, z 160. That change of frame also mirrors, so outlines do not all turn the same way round;
 * Bastejkalns runs opposite to Uzvaras parks, and nothing may rely on the winding. Outlines may
 * overlap too: 'estrade' lies within 'mezaparks', so a point on its field belongs to both.
 */
export const PARKS: readonly Park[] = [
  { id: 'bastejkalns', name: 'Bastejkalns', poly: inlandAll([556, -425], [700, -390], [700, -10], [556, -10]) },
  {
    id: 'kanalmala',
    name: 'Kanālmalas apstādījumi',
    poly: inlandAll([556, 10], [695, 10], [685, 420], [480, 420], [535, 290]),
  },
  { id: 'esplanade', name: 'Esplanāde', poly: inlandAll([718, 14], [808, 14], [808, 416], [705, 416]), trees: 'few' },
  { id: 'vermane', name: 'Vērmanes dārzs', poly: inlandAll([722, -180], [808, -180], [808, -105], [722, -105]) },
  {
    id: 'kronvalds',
    name: 'Kronvalda parks',
    poly: inlandAll([480, 445], [685, 445], [690, 640], [430, 625], [430, 560]),
  },
  {
    id: 'viesturs',
    name: 'Viesturdārzs',
    poly: [
      [180, -1080],
      [330, -1120],
      [350, -1330],
      [160, -1360],
    ],
  },
  { id: 'ziedondarzs', name: 'Ziedoņdārzs', poly: inlandAll([1405, -320], [1500, -320], [1500, -190], [1405, -190]) },
  { id: 'grizinkalns', name: 'Grīziņkalns', poly: inlandAll([1690, -600], [1850, -540], [1850, -440], [1690, -440]) },
  { id: 'miera', name: 'Miera dārzs', poly: inlandAll([1690, 210], [1830, 260], [1810, 420], [1690, 420]) },
  {
    id: 'uzvara',
    name: 'Uzvaras parks',
    poly: [
      [-540, 345],
      [-250, 245],
      [-130, 400],
      [-80, 520],
      [-90, 640],
      [-390, 610],
    ],
    trees: 'few',
    field: true,
  },
  {
    id: 'arkadija',
    name: 'Arkādijas parks',
    poly: [
      [-390, 640],
      [-110, 680],
      [-90, 860],
      [-320, 940],
    ],
  },
  {
    id: 'mara',
    name: 'Māras parks',
    poly: [
      [-800, 360],
      [-570, 330],
      [-520, 560],
      [-780, 580],
    ],
  },
  {
    id: 'dzeguzkalns',
    name: 'Dzegužkalns',
    poly: [
      [-1010, -480],
      [-880, -500],
      [-930, -760],
      [-1060, -720],
    ],
  },
  {
    id: 'nordeki',
    name: 'Nordeķu parks',
    poly: [
      [-1540, -420],
      [-1340, -400],
      [-1330, -320],
      [-1540, -330],
    ],
  },
  {
    id: 'anninmuiza',
    name: 'Anniņmuižas mežs',
    poly: [
      [-2560, -300],
      [-2240, -240],
      [-2280, 0],
      [-2620, 60],
    ],
    trees: 'dense',
  },
  {
    id: 'luc',
    name: 'Lucavsalas atpūtas parks',
    poly: [
      [210, 900],
      [290, 980],
      [330, 1180],
      [190, 1200],
      [140, 1060],
    ],
  },
  {
    id: 'zak',
    name: 'Zaķusalas krasts',
    poly: [
      [620, 1220],
      [700, 1260],
      [900, 1600],
      [860, 1640],
      [680, 1400],
    ],
    trees: 'few',
  },
  {
    id: 'bisumuiza',
    name: 'Bišumuižas parks',
    poly: [
      [560, 2120],
      [760, 2170],
      [720, 2360],
      [540, 2340],
    ],
  },
  {
    id: 'kengaraga',
    name: 'Ķengaraga promenāde',
    poly: [
      [1090, 1170],
      [1280, 1480],
      [1480, 1830],
      [1720, 2200],
      [1640, 2170],
      [1400, 1800],
      [1160, 1400],
      [1040, 1160],
    ],
    trees: 'few',
  },
  {
    id: 'dainas',
    name: 'Deglava parks',
    poly: [
      [2620, 380],
      [2880, 460],
      [2900, 600],
      [2640, 520],
    ],
    trees: 'few',
  },
  { id: 'stirnas', name: 'Stirnu dārzs', poly: square(2420, 60, 70, 60) },
  {
    id: 'maskava',
    name: 'Miķeļa dārzs',
    poly: [
      [1180, 520],
      [1320, 500],
      [1330, 640],
      [1200, 660],
    ],
  },
  {
    id: 'klusais',
    name: 'Klusais dārzs',
    poly: [
      [1500, 560],
      [1640, 560],
      [1640, 700],
      [1500, 720],
    ],
  },
  {
    id: 'mezaparks',
    name: 'Mežaparks',
    poly: [
      [1180, -2580],
      [1560, -2560],
      [1860, -2700],
      [1880, -2980],
      [1080, -2980],
    ],
    trees: 'dense',
  },
  {
    id: 'estrade',
    name: 'Lielā estrāde',
    poly: [
      [1380, -2680],
      [1560, -2690],
      [1580, -2830],
      [1370, -2830],
    ],
    trees: 'none',
    field: true,
  },
  {
    id: 'zoo',
    name: 'Zooloģiskais dārzs',
    poly: [
      [1620, -2300],
      [1800, -2260],
      [1830, -2480],
      [1640, -2480],
    ],
    trees: 'dense',
  },
  {
    id: 'ciekuri',
    name: 'Čiekuru mežs',
    poly: [
      [2200, -1900],
      [2460, -1940],
      [2440, -1740],
      [2210, -1720],
    ],
    trees: 'dense',
  },
  {
    id: 'dzintari',
    name: 'Dzintaru mežaparks',
    poly: [
      [-2560, -2420],
      [-2400, -2425],
      [-2395, -2535],
      [-2555, -2535],
    ],
    trees: 'dense',
  },
  {
    id: 'bulduri',
    name: 'Bulduru parks',
    poly: [
      [-2240, -2140],
      [-2120, -2180],
      [-2090, -2290],
      [-2230, -2270],
    ],
  },
  {
    id: 'daugavgriva',
    name: 'Daugavgrīvas skansts',
    poly: [
      [-1590, -2560],
      [-1430, -2580],
      [-1420, -2680],
      [-1590, -2690],
    ],
    trees: 'few',
  },
  {
    id: 'doms',
    name: 'Doma laukums',
    poly: inlandAll([182, 146], [246, 150], [256, 262], [170, 255]),
    plaza: true,
    trees: 'none',
  },
  {
    id: 'ratslaukums',
    name: 'Rātslaukums',
    poly: inlandAll([90, -136], [146, -132], [160, -4], [92, -4]),
    plaza: true,
    trees: 'none',
  },
  {
    id: 'peteris',
    name: 'Pētera laukums',
    poly: inlandAll([164, -132], [250, -138], [256, -6], [172, -4]),
    plaza: true,
    trees: 'none',
  },
  {
    id: 'jekabs',
    name: 'Jēkaba laukums',
    poly: inlandAll([262, 160], [340, 162], [336, 262], [272, 262]),
    plaza: true,
    trees: 'few',
  },
  {
    id: 'livi',
    name: 'Līvu laukums',
    poly: inlandAll([376, 12], [446, 12], [434, 122], [360, 140]),
    plaza: true,
    trees: 'few',
  },
  {
    id: 'stacija',
    name: 'Stacijas laukums',
    poly: [
      [1080, 80],
      [1240, 60],
      [1235, 225],
      [1000, 262],
      [985, 180],
    ],
    plaza: true,
    trees: 'none',
  },
];

export interface LandmarkPlace {
  /**
   * Says what kind of thing stands here and is no key: 'crane' and 'containers' each occur three
   * times, 'watertower' twice.
   */
  type: string;
  name: string;
  /**
   * World metres, already converted from the town's frame where inland was used.
   */
  x: number;
  z: number;
  /**
   * Radians. Optional in the type, though at() fills it in for each entry below.
   */
  yaw?: number;
}
/**
 * Turns degrees into radians: 64 becomes about 1.117. Its sine and cosine, 0.899 and 0.438, match
 * the 0.9 and 0.436 in inland, so heading 0 looks to −z and grows towards +x. Should the slant of
 * the town change, both places must change together.
 */
const deg = Math.PI / 180;
/** The heading from the river inland. */
export const UP_TOWN = 64 * deg;
/**
 * Accepts a Point, so a literal pair and the result of inland fit alike. Without a yaw the
 * landmark faces 0, along the map's axes and not along the town's.
 */
const at = (type: string, name: string, [x, z]: Point, yaw = 0): LandmarkPlace => ({ type, name, x, z, yaw });

/**
 * Saint Peter's, at 212 inland and -70 down the river, comes to x = 230 + 190.8 + 30.5 = 451.3 and
 * z = 20 - 92.4 + 63 = -9.4. Quarter and half turns are added to UP_TOWN, so the cathedral's
 * heading is 1.117 + 1.571 = 2.688, across the inland direction.
 */
export const LANDMARKS: readonly LandmarkPlace[] = [
  at('peter', 'Svētā Pētera baznīca', inland(212, -70), UP_TOWN),
  at('dom', 'Rīgas Doms', inland(206, 180), UP_TOWN + Math.PI / 2),
  at('jacob', 'Svētā Jēkaba baznīca', inland(304, 212), UP_TOWN),
  at('castle', 'Rīgas pils', inland(60, 345), UP_TOWN + Math.PI / 2),
  at('bh', 'Melngalvju nams', inland(118, -98), UP_TOWN + Math.PI),
  at('powder', 'Pulvertornis', inland(424, 172)),
  at('riflemen', 'Strēlnieku piemineklis', inland(118, -62), UP_TOWN),
  at('saldra', 'Saldras pulkstenis', inland(572, 14), UP_TOWN),
  at('latvija', 'Viesnīca Latvija', inland(772, -62), UP_TOWN),
  at('monument', 'Brīvības piemineklis', inland(590, 26), UP_TOWN + Math.PI),
  at('opera', 'Latvijas Nacionālā opera', inland(580, -80), UP_TOWN),
  at('nativity', 'Kristus Piedzimšanas katedrāle', inland(764, 60), UP_TOWN + Math.PI / 2),
  at('academy', 'Zinātņu akadēmija', [985, 560], 0.6),
  at('market', 'Centrāltirgus', [815, 436], -0.376),
  at('station', 'Centrālā stacija', [1090, 205], 2.75),
  at('tvtower', 'Zaķusalas televīzijas tornis', [735, 1395], 0.4),
  at('hall', 'Ķīpsalas halle', [-640, -870], 2.8),
  at('press', 'Preses nams', [-566, -580], 2.8),
  at('bandstand', 'Mežaparka Lielā estrāde', [1470, -2790], 0),
  at('lighthouse', 'Daugavgrīvas bāka', [-1440, -2800], 0),
  at('grandstand', 'Biķernieku tribīne', [2938, -552], 3.14),
  at('crane', 'Portāla celtnis', [-640, -2480], 1.6),
  at('crane', 'Portāla celtnis', [-590, -2290], 1.5),
  at('crane', 'Portāla celtnis', [-185, -1190], 1.2),
  at('containers', 'Konteineru termināls', [-400, -2400], 0.4),
  at('containers', 'Konteineru termināls', [-470, -2300], 0.4),
  at('containers', 'Konteineru termināls', [-60, -1250], 0.3),
  at('terminal', 'Lidostas terminālis', [-2540, 1100], 0.2),
  at('manor', 'Bišumuižas muiža', [650, 2230], 0.5),
  at('kovtel', 'Zaķusalas studija', [690, 1330], 0.5),
  at('dovrel', 'Piena kombināts', [520, 2270], 0.4),
  at('majori', 'Majoru stacija', [-2880, -2326], 0),
  at('dz', 'Dzintaru koncertzāle', [-2440, -2600], 0),
  at('watertower', 'Āgenskalna ūdenstornis', [-1010, 180], 0),
  at('watertower', 'Čiekurkalna ūdenstornis', [2280, -1610], 0),
];

/** Where the festival has its gate, and a new game begins: a promenade across the river from the spires. */
export const HUB = { id: 'hub', name: 'Festivāla sēta', x: -252, z: 104, yaw: -2.84 };

/**
 * The first entry is the HUB object itself, not a copy. As HUB is declared without 'as const', its
 * id is a plain string, and a type taken from the ids of this list widens to string as well.
 */
export const OUTPOSTS = [
  HUB,
  { id: 'port', name: 'Andrejsala', x: -40, z: -900, yaw: 0 },
  { id: 'track', name: 'Biķernieki', x: 2800, z: -590, yaw: 1.6 },
  { id: 'sea', name: 'Majori', x: -2600, z: -2470, yaw: 1.6 },
  { id: 'south', name: 'Ķengarags', x: 1760, z: 2190, yaw: 2.6 },
  { id: 'east', name: 'Pļavnieki', x: 2760, z: 430, yaw: 1.9 },
  { id: 'air', name: 'Lidosta', x: -2420, z: 1000, yaw: 3.4 },
] as const;

/** Places that one may be brought to; roads that leave the map go on behind its edge. */
export const SIGHTS = [
  { name: 'Набережная', x: -236, z: 90, yaw: 0.35 },
  { name: 'Старый город', ...xz(inland(160, 128)), yaw: UP_TOWN },
  { name: 'Вокзал', x: 1068, z: 70, yaw: 2.4 },
  { name: 'Улица Альберта', ...xz(inland(930, 520)), yaw: UP_TOWN - Math.PI / 2 },
  { name: 'Порт', x: -240, z: -2540, yaw: 4.6 },
  { name: 'Межапаркс', x: 1620, z: -2380, yaw: 0.4 },
  { name: 'Бикерниеки', x: 2940, z: -516, yaw: 1.6 },
  { name: 'Аэропорт', x: -2900, z: 1616, yaw: 1.4 },
  { name: 'Бишумуйжа', x: 950, z: 2160, yaw: 1.9 },
  { name: 'Юрмала', x: -2600, z: -2400, yaw: 1.57 },
] as const;

/**
 * Must stay a function declaration: SIGHTS calls it higher up while the module loads, and a const
 * arrow here would not yet be set.
 */
function xz([x, z]: Point): { x: number; z: number } {
  // Named fields can be spread into an entry; inland(160, 128) gives x 318.2 and z -165.
  return { x, z };
}
