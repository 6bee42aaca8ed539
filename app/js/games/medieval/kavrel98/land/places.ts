/*
 * Holds the map as tables of roads, buildings, walls, guards, fields and trees on one x, z plane,
 * with a few lookups over them. Town houses are given as a road, a distance along it and a side;
 * while the module loads, beside turns these into a centre and a turn by way of the cached
 * roadLine, and the results join the hand-placed houses in BUILDINGS. HEALERS is then worked out
 * from BUILDINGS. The order of declarations therefore matters: roads first, then houses, then
 * whatever looks houses up.
 */
import type { Side, Spot } from '../types.ts';
import { lattice } from './noise.ts';
import { type Line, pointAt, polyline } from './polyline.ts';

// ── Roads ──

export interface Road {
  /**
   * Looked up by roadLine and beside, and named in the house rows, so renaming a road means
   * changing its rows too.
   */
  id: string;
  kind: RoadKind;
  pts: Spot[];
}
export type RoadKind = 'street' | 'road' | 'bridge' | 'trail' | 'yard';
/**
 * The function beside sets houses back by half of this width, so widening a kind also pushes out
 * the houses along its roads.
 */
export const KINDS: Readonly<Record<RoadKind, { width: number }>> = {
  street: { width: 5 },
  road: { width: 4.6 },
  bridge: { width: 5 },
  yard: { width: 4 },
  trail: { width: 1.8 },
};

/**
 * Roads join by sharing the same point. Moving the square moves one end of five roads, and with
 * them the houses placed along their first or last stretch.
 */
const square: Spot = [880, 955];
const eastBank: Spot = [757, 950];
const westBank: Spot = [707, 950];
/**
 * Also the middle of a gap in the fort's wall, so it has to stay on the line z = 236 between the
 * wall's corners.
 */
const fortGate: Spot = [228, 236];
const posternEnd: Spot = [330, 172];
const outpostYard: Spot = [985, 310];
/**
 * Also the middle of the gap in the palace wall, so its x must stay equal to that of the western
 * wall, 1151.5.
 */
const palaceGate: Spot = [1151.5, 700];

/**
 * The order of points gives a road its direction. Distances for houses count from the first point,
 * and right and left are those of somebody walking towards the last, so reversing a list would
 * throw its houses to other places.
 */
export const ROADS: readonly Road[] = [
  { id: 'bridge-street', kind: 'street', pts: [square, [842, 950], [798, 953], eastBank] },
  {
    id: 'tract',
    kind: 'road',
    pts: [square, [908, 927], [946, 902], [990, 876], [1030, 835], [1062, 785], [1086, 737], [1116, 706], palaceGate],
  },
  { id: 'bridge', kind: 'bridge', pts: [eastBank, westBank] },
  {
    id: 'forest',
    kind: 'road',
    pts: [
      westBank,
      [660, 918],
      [612, 872],
      [588, 815],
      [612, 762],
      [645, 719],
      [663, 658],
      [638, 592],
      [584, 544],
      [520, 528],
      [456, 548],
      [398, 530],
      [352, 482],
      [320, 420],
      [306, 356],
      [270, 304],
      fortGate,
    ],
  },
  {
    id: 'south',
    kind: 'road',
    pts: [[905, 1536], [900, 1410], [930, 1292], [914, 1182], [886, 1090], [881, 1010], square],
  },
  { id: 'mill-lane', kind: 'street', pts: [square, [874, 914], [852, 882], [822, 860]] },
  { id: 'fish-lane', kind: 'street', pts: [square, [918, 977], [956, 1001], [1002, 1008]] },
  { id: 'fort-yard', kind: 'yard', pts: [fortGate, [228, 206], [240, 176], [262, 167], [276, 166]] },
  { id: 'fort-postern', kind: 'trail', pts: [[276, 166], [302, 160], posternEnd] },
  {
    id: 'outpost',
    kind: 'trail',
    pts: [palaceGate, [1122, 664], [1098, 590], [1082, 512], [1050, 436], [1012, 366], outpostYard],
  },
  {
    id: 'goat',
    kind: 'trail',
    pts: [outpostYard, [930, 262], [862, 214], [780, 180], [690, 166], [604, 190], [520, 170], [430, 186], posternEnd],
  },
  {
    id: 'korni',
    kind: 'trail',
    pts: [
      [612, 872],
      [548, 884],
      [486, 872],
      [434, 862],
    ],
  },
  {
    id: 'elder',
    kind: 'trail',
    pts: [
      [434, 862],
      [398, 806],
      [352, 748],
      [330, 728],
    ],
  },
  {
    id: 'camp',
    kind: 'trail',
    pts: [
      [584, 544],
      [572, 500],
      [560, 468],
    ],
  },
  {
    id: 'ford',
    kind: 'trail',
    pts: [
      [663, 658],
      [722, 640],
      [790, 628],
      [868, 668],
      [960, 722],
      [1062, 785],
    ],
  },
  {
    id: 'mill-path',
    kind: 'trail',
    pts: [
      [822, 860],
      [806, 786],
      [788, 706],
      [790, 628],
    ],
  },
  {
    id: 'stable',
    kind: 'trail',
    pts: [
      [1122, 664],
      [1160, 610],
      [1205, 598],
    ],
  },
  {
    id: 'lake',
    kind: 'trail',
    pts: [
      [914, 1182],
      [990, 1196],
      [1072, 1226],
    ],
  },
];

/**
 * Filled on first use. It has to be declared above the town table, because building that table
 * calls roadLine while the module is still loading.
 */
const lines = new Map<string, Line>();
/**
 * Each line is worked out once and then shared, so callers get the same object. An id that is not
 * in ROADS throws, since there are no points to read.
 */
export function roadLine(id: string): Line {
  let line = lines.get(id);
  if (!line) lines.set(id, (line = polyline(ROADS.find((road) => road.id === id)!.pts)));
  return line;
}

// ── Buildings ──

export type HouseKind =
  | 'house'
  | 'hut'
  | 'inn'
  | 'shop'
  | 'smithy'
  | 'healer'
  | 'barn'
  | 'hall'
  | 'barracks'
  | 'tower'
  | 'tree'
  | 'root'
  | 'tent'
  | 'ruin'
  | 'mill'
  | 'chapel';

/**
 * One shape for houses along streets and lonely ones alike. The position is the middle of the
 * house, as beside shows by adding half the depth to reach it.
 */
export interface Building {
  id: string;
  name: string;
  kind: HouseKind;
  x: number;
  z: number;
  /** Along its own x, and its depth; the door is in the wall towards its own +z. */
  w: number;
  /**
   * For a house in a row this runs away from the street, so a deeper house has its middle further
   * back while its front stays on the same line.
   */
  d: number;
  /** Degrees. */
  rot: number;
  /**
   * Among the buildings here, found on the three rows whose ids begin with "empty".
   */
  price?: number;
  wild?: boolean;
  lift?: boolean;
  ramp?: boolean;
  out?: Spot;
  /** The id of the shop that is in it. */
  shop?: string;
  beds?: number;
  /** Metres above the ground, for houses in trees. */
  up?: number;
}

/** On a side of a street, its door towards it: +1 is to the right of whoever walks along it. */
function beside(
  road: string,
  s: number,
  side: 1 | -1,
  w: number,
  d: number,
  gap = 2.2,
): Pick<Building, 'x' | 'z' | 'w' | 'd' | 'rot'> {
  // Gives the point at distance s and the road's direction there. The house is set square to that
  // direction, so on a bend it follows the local line and not the road as a whole.
  const { x, z, tx, tz } = pointAt(roadLine(road), s);
  const { width } = KINDS[ROADS.find(({ id }) => id === road)!.kind];
  // From the middle of the road to the middle of the house: half the road, the gap, half the
  // depth. The inn on Bridge Street gets 2.5 + 2.2 + 4.5 = 9.2, and a side of -1 turns the sign.
  const off = side * (width / 2 + gap + d / 2);
  // The right of (tx, tz) is (−tz, tx).
  const [rx, rz] = [-tz, tx];
  // Its own +z looks back at the street: own z is (−sin, cos).
  const rot = Math.atan2(side * rx, -side * rz);
  // Positions are kept to a tenth and turns to whole degrees, so a front can be off its street by
  // up to half a degree.
  const round = (value: number) => Math.round(value * 10) / 10;
  return { x: round(x + rx * off), z: round(z + rz * off), w, d, rot: Math.round((rot * 180) / Math.PI) };
}

/**
 * The distance s and the side are read by beside; the last item holds optional extras that are
 * spread over the finished building.
 */
type Row = readonly [
  id: string,
  name: string,
  kind: HouseKind,
  road: string,
  s: number,
  side: 1 | -1,
  w: number,
  d: number,
  more?: Partial<Building>,
];
/**
 * Sides depend on how the road's points run. Bridge Street heads towards smaller x, so side 1
 * there is towards smaller z. The south road starts at the far end of the map and finishes at the
 * square, which is why houses near the town have an s of about 500. Nothing here checks for
 * overlaps, so a new row needs a look at its neighbours' s and w.
 */
const rows: readonly Row[] = [
  // Bridge Street, from the square to the river.
  ['koleso', 'Постоялый двор «Колесо»', 'inn', 'bridge-street', 22, 1, 17, 9, { beds: 4, shop: 'inn' }],
  ['smithy', 'Кузница Гордея', 'smithy', 'bridge-street', 20, -1, 10, 8, { shop: 'smith' }],
  ['sharnir', 'Мастерская Шарнира', 'shop', 'bridge-street', 34, -1, 9, 8, { shop: 'sharnir' }],
  ['fletcher', 'Лучник Тетива', 'shop', 'bridge-street', 48, -1, 8, 7, { shop: 'fletcher' }],
  ['ferry', 'Дом перевозчика', 'house', 'bridge-street', 42, 1, 8, 7],
  ['toll', 'Мытная изба', 'house', 'bridge-street', 96, 1, 8, 6],
  ['osip', 'Дом бондаря Осипа', 'house', 'bridge-street', 56, 1, 8, 7],
  ['widow', 'Дом вдовы Лукерьи', 'house', 'bridge-street', 70, 1, 8, 6],
  ['net', 'Дом сетевяза', 'house', 'bridge-street', 60, -1, 8, 7],
  ['wash', 'Дом прачек', 'house', 'bridge-street', 73, -1, 9, 7],
  ['empty1', 'Дом у реки', 'house', 'bridge-street', 87, -1, 8, 7, { price: 420 }],
  // The tract.
  ['healer', 'Лекарня Травника', 'healer', 'tract', 24, 1, 11, 8, { beds: 3, shop: 'healer' }],
  ['baker', 'Пекарня Опары', 'shop', 'tract', 20, -1, 9, 7, { shop: 'baker' }],
  ['elder-house', 'Дом старосты', 'house', 'tract', 38, 1, 10, 8],
  ['cart', 'Двор тележника', 'house', 'tract', 34, -1, 9, 7],
  ['potter', 'Дом горшечника', 'house', 'tract', 52, 1, 8, 7],
  ['bee', 'Дом бортника', 'house', 'tract', 50, -1, 8, 7],
  ['rope', 'Дом верёвочника', 'house', 'tract', 66, 1, 8, 6],
  ['tall', 'Дом Долгого Фомы', 'house', 'tract', 65, -1, 7, 6],
  ['post', 'Ямская изба', 'house', 'tract', 82, -1, 10, 7],
  // Mill Lane.
  ['tanner', 'Кожевня Мездры', 'shop', 'mill-lane', 26, -1, 10, 7, { shop: 'tanner' }],
  ['saddler', 'Дом шорника', 'house', 'mill-lane', 42, 1, 8, 7],
  ['weaver', 'Дом ткачихи', 'house', 'mill-lane', 44, -1, 8, 7],
  ['twins', 'Дом двух братьев', 'house', 'mill-lane', 58, 1, 8, 7],
  ['granny', 'Дом бабки Сухарихи', 'house', 'mill-lane', 62, -1, 7, 6],
  ['mill', 'Мельница', 'mill', 'mill-lane', 92, 1, 9, 9],
  ['empty2', 'Дом под ивой', 'house', 'mill-lane', 76, 1, 8, 6, { price: 360 }],
  // Fish Lane.
  ['trader', 'Лавка Безмена', 'shop', 'fish-lane', 24, -1, 10, 7, { shop: 'trader' }],
  ['smoke', 'Коптильня', 'house', 'fish-lane', 32, 1, 8, 7],
  ['fish1', 'Дом рыбака Ерша', 'house', 'fish-lane', 40, -1, 8, 7],
  ['fish2', 'Дом рыбачки Язихи', 'house', 'fish-lane', 47, 1, 8, 6],
  ['digger', 'Дом могильщика', 'house', 'fish-lane', 56, -1, 7, 6],
  ['singer', 'Дом певчего', 'house', 'fish-lane', 62, 1, 7, 6],
  ['empty3', 'Новый сруб', 'house', 'fish-lane', 76, 1, 9, 7, { price: 510 }],
  ['midwife', 'Дом повитухи', 'house', 'fish-lane', 74, -1, 8, 7],
  ['barn', 'Городской амбар', 'barn', 'fish-lane', 96, -1, 13, 9],
  // South.
  ['chapel', 'Часовня Семи Дорог', 'chapel', 'south', 510, -1, 8, 10, { wild: false }],
  ['gate-house', 'Караулка у южных ворот', 'house', 'south', 482, 1, 8, 6, { beds: 2 }],
];

/**
 * The extras come last, so a key in them wins over the same key from the row or from beside,
 * position included.
 */
const town = rows.map(
  ([id, name, kind, road, s, side, w, d, more]): Building => ({
    id,
    name,
    kind,
    ...beside(road, s, side, w, d),
    ...more,
  }),
);

/**
 * These are placed by hand, with the door on the side (-sin, cos) of rot. A turn of 0 looks to +z,
 * 180 to -z, 90 to -x and -90 to +x; so the barracks at z 664 and the infirmary at z 738 face each
 * other across the palace yard.
 */
const far: readonly Building[] = [
  // The palace: its walls stand in `walls`.
  { id: 'white-tower', name: 'Белая башня', kind: 'tower', x: 1236, z: 700, w: 16, d: 16, rot: 90 },
  { id: 'barracks', name: 'Казарма', kind: 'barracks', x: 1184, z: 664, w: 20, d: 8, rot: 0, beds: 5 },
  {
    id: 'infirmary',
    name: 'Дворцовый лазарет',
    kind: 'healer',
    x: 1190,
    z: 738,
    w: 12,
    d: 8,
    rot: 180,
    beds: 3,
    shop: 'leib',
  },
  { id: 'armoury', name: 'Оружейная', kind: 'shop', x: 1214, z: 664, w: 9, d: 8, rot: 0, shop: 'armoury' },
  { id: 'kitchen', name: 'Дворцовая кухня', kind: 'house', x: 1212, z: 738, w: 10, d: 8, rot: 180 },
  { id: 'stable', name: 'Конюшня', kind: 'barn', x: 1215, z: 591, w: 18, d: 9, rot: 0, beds: 1 },
  // The fort.
  { id: 'fort-hall', name: 'Зал форта', kind: 'hall', x: 208, z: 176, w: 18, d: 11, rot: -90 },
  { id: 'fort-barracks', name: 'Землянка десятых', kind: 'barracks', x: 208, z: 207, w: 18, d: 8, rot: -90, beds: 6 },
  { id: 'fort-forge', name: 'Кузня форта', kind: 'smithy', x: 251, z: 206, w: 9, d: 8, rot: 90, shop: 'forge' },
  {
    id: 'fort-healer',
    name: 'Угол костоправа',
    kind: 'healer',
    x: 254,
    z: 188,
    w: 9,
    d: 7,
    rot: 90,
    beds: 2,
    shop: 'frol',
  },
  // The outpost, the camp and lonely houses.
  { id: 'outpost', name: 'Застава', kind: 'tower', x: 997, z: 302, w: 9, d: 9, rot: -90, beds: 1 },
  { id: 'camp-hut', name: 'Изба рубщиков', kind: 'hut', x: 548, z: 462, w: 9, d: 7, rot: -90, beds: 2 },
  { id: 'camp-tent', name: 'Навес рубщиков', kind: 'tent', x: 566, z: 450, w: 6, d: 4, rot: 10, wild: true },
  { id: 'hunter', name: 'Охотничья избушка', kind: 'hut', x: 768, z: 660, w: 7, d: 6, rot: 20, beds: 1 },
  { id: 'charcoal', name: 'Шалаш угольщика', kind: 'hut', x: 470, z: 628, w: 6, d: 5, rot: 0, beds: 1 },
  { id: 'hermit', name: 'Землянка отшельника', kind: 'hut', x: 706, z: 240, w: 6, d: 5, rot: 180, beds: 1 },
  { id: 'lake-hut', name: 'Рыбачья хижина', kind: 'hut', x: 1064, z: 1214, w: 7, d: 5, rot: 180, beds: 1 },
  { id: 'shepherd', name: 'Кошара', kind: 'barn', x: 1120, z: 1010, w: 11, d: 7, rot: 0, beds: 1 },
  { id: 'ruin', name: 'Старая застава', kind: 'ruin', x: 890, z: 430, w: 11, d: 9, rot: 15, wild: true },
  { id: 'burnt', name: 'Погорелый двор', kind: 'ruin', x: 1010, z: 1330, w: 10, d: 8, rot: -12, wild: true },
  // Korni: eleven houses, five of them up in the trees.
  { id: 'ryabina', name: 'Рябина', kind: 'root', x: 434, z: 842, w: 9, d: 7, rot: 0, beds: 2 },
  { id: 'yasen', name: 'Ясень', kind: 'root', x: 456, z: 848, w: 10, d: 7, rot: 8, beds: 2, shop: 'korni' },
  { id: 'olha', name: 'Ольха', kind: 'root', x: 412, z: 848, w: 8, d: 7, rot: -18, beds: 2 },
  { id: 'bereza', name: 'Берёза', kind: 'root', x: 404, z: 868, w: 8, d: 7, rot: -80, beds: 2 },
  { id: 'iva', name: 'Ива', kind: 'root', x: 416, z: 888, w: 8, d: 6, rot: -150, beds: 2, shop: 'zelya' },
  { id: 'lipa', name: 'Липа', kind: 'root', x: 446, z: 890, w: 9, d: 7, rot: 172, beds: 2 },
  {
    id: 'nest-1',
    name: 'Верхнее гнездо',
    kind: 'tree',
    x: 470,
    z: 894,
    w: 5.6,
    d: 5,
    rot: 140,
    beds: 1,
    up: 5.2,
    lift: true,
  },
  {
    id: 'nest-2',
    name: 'Гнездо сойки',
    kind: 'tree',
    x: 478,
    z: 858,
    w: 5.6,
    d: 5,
    rot: 70,
    beds: 1,
    up: 6,
    lift: true,
  },
  {
    id: 'nest-3',
    name: 'Гнездо дятла',
    kind: 'tree',
    x: 432,
    z: 818,
    w: 5.6,
    d: 5,
    rot: 0,
    beds: 1,
    up: 5.6,
    lift: true,
  },
  {
    id: 'nest-4',
    name: 'Гнездо филина',
    kind: 'tree',
    x: 388,
    z: 840,
    w: 5.6,
    d: 5,
    rot: -50,
    beds: 1,
    up: 6.4,
    lift: true,
  },
  { id: 'nest-5', name: 'Дозорное гнездо', kind: 'tree', x: 500, z: 884, w: 5.2, d: 4.6, rot: 90, up: 7, lift: true },
];

/**
 * Built once on load, with both sources in one list. Ids should be unique across them, because
 * buildingOf returns the first match.
 */
export const BUILDINGS: readonly Building[] = [...town, ...far];
/**
 * An undefined id is allowed and finds nothing, so callers can pass an optional field straight in.
 */
export const buildingOf = (id: string | undefined): Building | undefined => BUILDINGS.find((one) => one.id === id);

/** Walls without a roof: from corner to corner, open where roads go through. */
export interface Wall {
  id: string;
  pts: Spot[];
  height: number;
  thick: number;
  kind: 'stone' | 'palisade' | 'fence';
  /** Gaps: middle and width. */
  gates: readonly { at: Spot; width: number; id?: string }[];
  /** Which way is outside, seen along the points. */
  outside: 1 | -1;
}
/**
 * Both walls repeat their first point at the end to close the ring. Outside is -1, the left hand
 * when following the points: the palace begins towards +x with its yard on the right, at larger z.
 * Each gap lies on a wall segment. The fort's second one, [276, 166], is written out again in the
 * fort-yard and fort-postern roads and in FORT_PTS, so all of them must change together.
 */
export const WALLS: readonly Wall[] = [
  {
    id: 'palace',
    pts: [
      [1151.5, 632],
      [1264, 632],
      [1264, 768],
      [1151.5, 768],
      [1151.5, 632],
    ],
    height: 7,
    thick: 1.6,
    kind: 'stone',
    gates: [{ at: palaceGate, width: 6, id: 'palace-gate' }],
    outside: -1,
  },
  {
    id: 'fort',
    pts: [
      [182, 236],
      [182, 142],
      [276, 142],
      [276, 236],
      [182, 236],
    ],
    height: 4.6,
    thick: 0.5,
    kind: 'palisade',
    gates: [
      { at: fortGate, width: 5 },
      { at: [276, 166], width: 2.4 },
    ],
    outside: -1,
  },
];
/**
 * The coordinates repeat the wall corners by hand, so a moved corner needs its tower moved too.
 * The fort has towers at two of its corners. The pair at z 693.2 and 706.8 stands 6.8 either side
 * of the palace gate's middle.
 */
export const TOWERS: readonly { x: number; z: number; side: number; height: number; kind: 'stone' | 'wood' }[] = [
  { x: 1151.5, z: 632, side: 7, height: 10, kind: 'stone' },
  { x: 1264, z: 632, side: 7, height: 10, kind: 'stone' },
  { x: 1264, z: 768, side: 7, height: 10, kind: 'stone' },
  { x: 1151.5, z: 768, side: 7, height: 10, kind: 'stone' },
  { x: 1152, z: 693.2, side: 5, height: 9.4, kind: 'stone' },
  { x: 1152, z: 706.8, side: 5, height: 9.4, kind: 'stone' },
  { x: 182, z: 142, side: 4, height: 7, kind: 'wood' },
  { x: 276, z: 236, side: 4, height: 7, kind: 'wood' },
];

// ── Points ──

export const HEALERS: Readonly<Record<string, { at: Spot; face: number; name: string; place: string }>> = (() => {
  // Runs while the module loads, so an id below that is missing from BUILDINGS stops the whole
  // module from loading.
  const at = (id: string, name: string, where: string) => {
    const { x, z, rot } = buildingOf(id)!;
    const r = (rot * Math.PI) / 180;
    // Steps 1.2 from the middle of the house away from the door. The infirmary has rot 180, so its
    // healer stands at z 738 + 1.2 = 739.2 while the door looks to smaller z. The angle is the
    // house's turn in radians plus half a turn.
    return { at: [x - Math.sin(r) * -1.2, z + Math.cos(r) * -1.2] as Spot, face: r + Math.PI, name, place: where };
  };
  return {
    town: at('healer', 'Травник Корней', 'лекарня в Мостовице'),
    guard: at('infirmary', 'Лекарь Бинт', 'дворцовый лазарет'),
    elf: at('iva', 'Зеля', 'дом «Ива» в Корнях'),
    villain: at('fort-healer', 'Костоправ Фрол', 'форт'),
  };
})();

/**
 * Angles here are in radians, unlike the degrees of a building's rot. Posts at gates stand a few
 * metres from the gap's middle, as at z 694.5 and 705.5 for the palace gate at 700, which leaves
 * the road free.
 */
export const POSTS: readonly { side: Side; at: Spot; face: number }[] = [
  { side: 'watch', at: [763, 944], face: -Math.PI / 2 },
  { side: 'watch', at: [763, 956], face: -Math.PI / 2 },
  { side: 'watch', at: [874, 1062], face: Math.PI },
  { side: 'watch', at: [1006, 858], face: Math.PI / 3 },
  { side: 'guard', at: [1147, 694.5], face: -Math.PI / 2 },
  { side: 'guard', at: [1147, 705.5], face: -Math.PI / 2 },
  { side: 'guard', at: [1219, 692], face: -Math.PI / 2 },
  { side: 'guard', at: [1219, 708], face: -Math.PI / 2 },
  { side: 'guard', at: [988, 314], face: -Math.PI / 2 },
  { side: 'guard', at: [990, 306], face: -Math.PI / 2 },
  { side: 'villain', at: [223, 240], face: Math.PI },
  { side: 'villain', at: [233, 240], face: Math.PI },
  { side: 'villain', at: [279, 163], face: Math.PI / 2 },
  { side: 'villain', at: [222, 190], face: Math.PI / 2 },
  { side: 'elf', at: [520, 876], face: Math.PI / 2 },
  { side: 'elf', at: [430, 856], face: 0 },
  { side: 'elf', at: [452, 868], face: Math.PI / 2 },
];
/**
 * A route is exactly two points. Nothing here ties the ends to ROADS, so a street that is moved
 * leaves its patrol behind.
 */
export const PATROLS: readonly { side: Side; route: [Spot, Spot]; n: number }[] = [
  {
    side: 'watch',
    route: [
      [880, 955],
      [806, 952],
    ],
    n: 2,
  },
  {
    side: 'watch',
    route: [
      [884, 972],
      [884, 1052],
    ],
    n: 2,
  },
  {
    side: 'guard',
    route: [
      [1136, 703],
      [1072, 764],
    ],
    n: 3,
  },
  {
    side: 'guard',
    route: [
      [1164, 690],
      [1164, 650],
    ],
    n: 2,
  },
  {
    side: 'villain',
    route: [
      [236, 250],
      [288, 328],
    ],
    n: 3,
  },
  {
    side: 'villain',
    route: [
      [230, 226],
      [230, 186],
    ],
    n: 2,
  },
  {
    side: 'elf',
    route: [
      [470, 872],
      [536, 884],
    ],
    n: 2,
  },
];

/** Of the fort: its war table among others. */
export const FORT_PTS: Readonly<Record<string, Spot>> = {
  table: [205, 176],
  gate: fortGate,
  postern: [276, 166],
  forge: [246, 206],
  pit: [236, 160],
  mine: [309, 138],
  yard: [228, 200],
};

/**
 * Fourteen graves in rows of five, the last row holding four. The remainders nudge each one by up
 * to 0.8 in x, 0.6 in z and 0.12 in turn, the same on every load. Grave 7 is third in the second
 * row: x is 836 + 6.8 + 0.8 = 843.6, z is 1040 + 4.2 + 0 = 1044.2, and rot is 0.03.
 */
export const GRAVES: readonly { x: number; z: number; rot: number }[] = Array.from({ length: 14 }, (_, at) => ({
  x: 836 + (at % 5) * 3.4 + ((at * 37) % 5) * 0.2,
  z: 1040 + Math.floor(at / 5) * 4.2 + ((at * 53) % 7) * 0.1,
  rot: ((at * 29) % 9) * 0.03 - 0.12,
}));
export const CARTS: readonly { x: number; z: number; rot: number }[] = [
  { x: 868, z: 967, rot: 0.5 },
  { x: 916, z: 893, rot: -0.7 },
  { x: 1178, z: 690, rot: 0.1 },
  { x: 240, z: 222, rot: 1.4 },
  { x: 576, z: 474, rot: 0.9 },
];
/** Lights along the streets, at both gates of the palace road, and in the fort. */
export const LANTERNS: readonly Spot[] = [
  [872, 962],
  [897, 946],
  [866, 944.5],
  [902, 972],
  [838, 946.5],
  [806, 947],
  [926, 988],
  [921, 921],
  [858, 899],
  [1142, 707],
  [1166, 693],
  [1188, 706],
  [236, 234],
];
export const WELLS: readonly Spot[] = [
  [890, 946],
  [1190, 700],
  [428, 870],
  [236, 190],
];
/**
 * The pot flag is either true or absent, never false, so a plain truth test is enough.
 */
export const FIRES: readonly { at: Spot; size: number; id: string; hasPot?: true }[] = [
  { at: [440, 868], size: 1, id: 'korni', hasPot: true },
  { at: [228, 196], size: 1.1, id: 'fort', hasPot: true },
  { at: [1195.4, 706.2], size: 0.8, id: 'kitchen', hasPot: true },
  { at: [556, 458], size: 0.8, id: 'camp' },
  { at: [980, 316], size: 0.7, id: 'outpost' },
  { at: [1170, 716], size: 0.8, id: 'palace' },
  { at: [474, 636], size: 0.8, id: 'charcoal' },
];
/** Where straw men stand, and which way they look. */
export const STRAWMEN: readonly { at: Spot; face: number }[] = [
  { at: [905, 965], face: -Math.PI / 2 },
  { at: [908, 962], face: -Math.PI / 2 },
  { at: [1187, 689], face: 0 },
  { at: [1191, 690], face: 0 },
  { at: [221, 211], face: Math.PI / 2 },
  { at: [219, 215], face: Math.PI / 2 },
  { at: [443, 857], face: -Math.PI / 2 },
  { at: [446, 860], face: -Math.PI / 2 },
];
/**
 * Each arm points along x and z, with -z written as a negative second number. The vectors are only
 * about one long, such as [1, -0.3] at 1.04, so normalise them where an exact unit length matters.
 */
export const SIGNPOSTS: readonly { at: Spot; arms: readonly { to: string; dir: Spot }[] }[] = [
  {
    at: [886, 962],
    arms: [
      { to: 'Мост', dir: [-1, 0] },
      { to: 'Дворец', dir: [0.76, -0.65] },
      { to: 'Юг', dir: [0, 1] },
    ],
  },
  {
    at: [704, 944],
    arms: [
      { to: 'Мостовица', dir: [1, 0] },
      { to: 'Форт, девять вёрст лесом', dir: [-0.8, -0.6] },
    ],
  },
  {
    at: [608, 878],
    arms: [
      { to: 'Мостовица', dir: [0.7, 0.7] },
      { to: 'Форт', dir: [-0.3, -0.95] },
      { to: 'Корни', dir: [-1, 0.1] },
    ],
  },
  {
    at: [590, 548],
    arms: [
      { to: 'Рубщики', dir: [-0.2, -1] },
      { to: 'Форт', dir: [-1, -0.2] },
      { to: 'Мостовица', dir: [0.75, 0.65] },
    ],
  },
  {
    at: [668, 655],
    arms: [
      { to: 'Брод', dir: [1, -0.3] },
      { to: 'Форт', dir: [-0.3, -1] },
    ],
  },
  {
    at: [1064, 790],
    arms: [
      { to: 'Дворец', dir: [0.4, -0.9] },
      { to: 'Мостовица', dir: [-0.6, 0.8] },
      { to: 'Брод', dir: [-0.9, -0.5] },
    ],
  },
  {
    at: [1148, 712],
    arms: [
      { to: 'Застава', dir: [-0.6, -0.8] },
      { to: 'Мостовица', dir: [-0.9, 0.4] },
    ],
  },
];

/**
 * Numbering starts at 1, so looking up 0 gives undefined even though the type promises a string.
 */
export const ZONES: Readonly<Record<number, string>> = {
  1: 'Мостовица',
  2: 'Дворцовый холм',
  3: 'Старый лес',
  4: 'Высоты',
  5: 'Южная равнина',
  6: 'Луга',
};

/**
 * An ellipse around (884, 950) reaching 118 along z and about 135.7 along x. It would stretch to x
 * 748.3 in the west, and the second test cuts it at 752, just short of the bridge's eastern end at
 * 757. The southern gate, 114 from the centre line, still counts as town.
 */
export const inTown = (x: number, z: number): boolean => Math.hypot((x - 884) / 1.15, z - 950) < 118 && x > 752;

/** What is sown around the town. */
export const FIELDS: readonly { x: number; z: number; w: number; d: number; rot: number; crop: 'wheat' | 'earth' }[] = [
  { x: 962, z: 1052, w: 70, d: 60, rot: 6, crop: 'wheat' },
  { x: 1014, z: 918, w: 66, d: 44, rot: -14, crop: 'earth' },
  { x: 842, z: 1122, w: 60, d: 72, rot: 3, crop: 'wheat' },
  { x: 992, z: 1142, w: 84, d: 64, rot: 4, crop: 'earth' },
  { x: 928, z: 826, w: 52, d: 48, rot: -22, crop: 'wheat' },
];
/** The field at a place, and metres to its edge. */
export function fieldAt(px: number, pz: number): { crop: 'wheat' | 'earth'; edge: number; row: number } | undefined {
  // Where two fields or their margins meet, the one listed first wins.
  for (const { x, z, w, d, rot, crop } of FIELDS) {
    const [dx, dz] = [px - x, pz - z];
    // A cheap way out before the trigonometry. It must not cut off a real hit: the largest field,
    // 84 by 64, reaches about 57 from its middle at the corners with the margin of 3 included. A
    // larger field needs a larger limit here.
    if (Math.abs(dx) > 60 || Math.abs(dz) > 60) continue;
    const r = (rot * Math.PI) / 180;
    // Turns the offset into the field's own axes, u along its width and v along its depth, by the
    // same convention as a building's rot.
    const [u, v] = [dx * Math.cos(r) + dz * Math.sin(r), -dx * Math.sin(r) + dz * Math.cos(r)];
    // The distance to the nearer pair of sides, positive inside and negative outside. In the
    // middle of the first field it is the smaller of 35 and 30, so 30.
    const edge = Math.min(w / 2 - Math.abs(u), d / 2 - Math.abs(v));
    // Places up to 3 outside the field still count, with a negative edge. Callers that only test
    // for undefined, such as isKept for loose stones, therefore keep clear of this margin too;
    // others must look at the sign. The row is the signed distance across the depth, 0 along the
    // middle.
    if (edge > -3) return { crop, edge, row: v };
  }
  return undefined;
}

/** Where each side's game begins. */
export const STARTS_AT: Readonly<Record<'elf' | 'guard' | 'villain', { at: Spot; yaw: number }>> = {
  elf: { at: [436, 849], yaw: 2.5 },
  guard: { at: [1184, 674], yaw: 2.7 },
  villain: { at: [218, 206], yaw: 1.2 },
};
/** Of the town, before the southern road leaves it. */
export const TOWN_GATE: Spot = [880, 1064];
/**
 * The ends are the same points as those of the bridge road, 50 apart. The width is 5.4 against the
 * road's 5, so 0.2 is left over on each side.
 */
export const BRIDGE = { from: eastBank, to: westBank, width: 5.4 };
/**
 * The marked-tree landmark ties its ochre band at these same coordinates, written there as
 * separate numbers, so a change has to be made in both places.
 */
export const MARKED_TREE: Spot = [642, 715];

/** Trees that somebody would miss: where, which kind, how large. */
export const KNOWN_TREES: readonly (readonly [...at: Spot, kind: number, size: number])[] = [
  [818, 1010, 2, 1.5],
  [1014.4, 1102, 3, 1.15],
  [1017.6, 1103, 3, 1.25],
  [1001, 1186, 4, 1.2],
  ...Array.from(
    { length: 20 },
    (_, at) =>
      [
        1074 + (at % 5) * 8 + lattice(at, 1, 9),
        866 + Math.floor(at / 5) * 9 + lattice(at, 2, 9),
        2,
        0.44 + 0.1 * lattice(at, 3, 9),
      ] as const,
  ),
];
