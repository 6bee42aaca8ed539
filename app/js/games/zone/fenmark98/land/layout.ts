/*
 * Holds the map as plain tables in one shared set of coordinates: places, water, relief, yards,
 * roads, wires, rails and woods. Nothing here is computed from anything else, so tables that
 * describe the same spot agree only because their numbers do. Moving a place therefore means
 * moving its pad, its hill, the ends of its roads and any ford or bridge with it. `placeFlora`
 * reads `places` directly, and the test of the whole world checks that each place can be reached
 * and has two others in sight.
 */
import type { Place } from '../types.ts';
import type { Point } from './maths.ts';

/** Where everything of the map lies. North is +y. */

const place = (id: string, name: string, x: number, y: number, r: number, isCamp = false): [string, Place] => [
  id,
  { id, name, x, y, r, ...(isCamp && { isCamp }) },
];

/**
 * Keyed by `id`, so a repeated id would silently replace the earlier place. `isCamp` is left out
 * altogether when false. The radius does more than mark the place: `placeFlora` keeps trees out of
 * 0.72 of it, so `tavrovsk` with 44 is bare to about 31.7 units from its centre.
 */
export const places: Readonly<Record<string, Place>> = Object.fromEntries([
  // The south bank, from the landing to the bridge.
  place('start', 'Высадка', 862, 650, 16),
  place('lighthouse', 'Маяк', 968, 662, 20),
  place('pumphouse', 'Насосная', 806, 600, 16),
  place('stoyanka', 'Стоянка', 742, 668, 28),
  place('tavrovsk', '«Тавровск»', 648, 652, 44, true),
  place('cranes', 'Краны', 562, 636, 36),
  place('granny', 'Домик у моста', 512, 606, 14, true),
  place('checkpoint', 'КПП «Мост»', 484, 634, 16),
  place('village', 'Рыбачий', 392, 590, 38, true),
  // Inland, between the river and the railway.
  place('kitehawk2', '«Кречет-2»', 700, 556, 18),
  place('oakpine', 'Дубососна', 604, 504, 18),
  place('substation', 'Подстанция', 520, 534, 22),
  place('kiln', 'Кирпичный завод', 430, 466, 30),
  place('petrol', 'Заправка', 332, 496, 20),
  place('chapel', 'Часовня', 820, 478, 16),
  place('watertower', 'Водонапорная', 690, 430, 14),
  place('farm', 'Ферма', 770, 376, 32),
  place('pond', 'Пруд', 590, 392, 14),
  place('halt', 'Платформа 14 км', 556, 296, 26),
  place('sawmill', 'Лесопилка', 884, 236, 26),
  place('kitehawk4', '', 936, 336, 14),
  place('quarry', 'Карьер', 664, 188, 40),
  place('forester', 'Домик лесника', 468, 244, 14),
  place('bunker', 'Объект 7', 336, 184, 20),
  // The fen in the west.
  place('lab', 'Лагерь учёных', 252, 404, 24, true),
  place('hide', 'Вышка', 222, 296, 10),
  place('kitehawk5', '«Кречет-5»', 136, 196, 18),
  place('raft', 'Плоты', 110, 446, 16),
  // The north bank.
  place('northpost', 'Северный пост', 480, 726, 16),
  place('windmill', 'Мельница', 232, 664, 16),
  place('station', 'Станция переработки', 304, 764, 40),
  place('pioneers', 'Лагерь «Чайка»', 184, 866, 34),
  place('kitehawk3', '«Кречет-3»', 418, 838, 18),
  place('mast', 'Радиомачта', 562, 892, 24),
  place('dachas', 'Дачи', 686, 832, 34),
  place('graveyard', 'Кладбище кораблей', 862, 830, 40),
  place('tanks', 'Нефтебаза', 766, 916, 32),
  place('bell', 'Колокол', 946, 912, 14),
]);

/** The river, with half its width at each point. */
export const river: readonly (readonly [x: number, y: number, half: number])[] = [
  [1060, 742, 60],
  [940, 748, 56],
  [860, 744, 50],
  [780, 742, 46],
  [700, 738, 42],
  [640, 714, 36],
  [580, 694, 30],
  [520, 682, 21],
  [470, 676, 17],
  [410, 666, 20],
  [340, 640, 23],
  [270, 596, 25],
  [210, 540, 24],
  [165, 470, 26],
  [130, 390, 30],
  [90, 320, 34],
  [40, 270, 34],
  [-40, 250, 34],
];

/**
 * `depth` is a positive amount, whereas the `h` of a ford is a signed height; the two cannot be
 * swapped.
 */
interface Region {
  x: number;
  y: number;
  rx: number;
  ry: number;
  depth: number;
  /** It follows the river's channel in the east. */
  line?: boolean;
}

/**
 * These sit on the river's own course: the first is centred on its point at 860, 744, and the last
 * spans y 636 to 716, which takes in the whole bridge. If the river is bent, they have to follow.
 */
export const deep: readonly Region[] = [
  { x: 860, y: 744, rx: 200, ry: 60, depth: 4.5, line: true },
  { x: 630, y: 710, rx: 62, ry: 50, depth: 3.2 },
  { x: 468, y: 676, rx: 96, ry: 40, depth: 2.8 },
];
/**
 * The first lies over the big western fen, the second on the river just below the ford at 340,
 * 640, which falls on its very rim: (40 / 50)² + (24 / 40)² = 1.
 */
export const shallow: readonly Region[] = [
  { x: 150, y: 240, rx: 130, ry: 130, depth: 0.55 },
  { x: 300, y: 616, rx: 50, ry: 40, depth: 0.8 },
];

/**
 * The first belongs to the place `pond`, whose centre at 590, 392 lies just outside the ellipse,
 * so the yard stays on the bank.
 */
export const ponds: readonly { x: number; y: number; rx: number; ry: number }[] = [
  { x: 612, y: 402, rx: 24, ry: 15 },
  { x: 852, y: 322, rx: 20, ry: 14 },
  { x: 372, y: 332, rx: 34, ry: 22 },
  { x: 716, y: 880, rx: 20, ry: 13 },
  { x: 128, y: 770, rx: 40, ry: 26 },
  { x: 924, y: 574, rx: 18, ry: 24 },
];

/** The fen: pools between humps, with dry ways that only those know who walk there. */
export const fens: readonly { x: number; y: number; r: number }[] = [
  { x: 150, y: 220, r: 130 },
  { x: 262, y: 330, r: 54 },
  { x: 902, y: 590, r: 44 },
];

/**
 * Many of these carry a place: `chapel` at 820, 478 stands on the hill at 820, 474, and `mast` at
 * 562, 892 on the one at 562, 900. Heights also decide what can be seen from where, so lowering
 * one may leave some place with fewer than two others in sight.
 */
export const hills: readonly { x: number; y: number; rx: number; ry: number; h: number }[] = [
  { x: 820, y: 474, rx: 92, ry: 74, h: 13 },
  { x: 562, y: 900, rx: 130, ry: 92, h: 17 },
  { x: 604, y: 500, rx: 74, ry: 60, h: 6 },
  { x: 940, y: 340, rx: 110, ry: 96, h: 14 },
  { x: 690, y: 426, rx: 70, ry: 60, h: 6 },
  { x: 430, y: 250, rx: 120, ry: 70, h: 9 },
  { x: 330, y: 160, rx: 90, ry: 80, h: 10 },
  { x: 700, y: 90, rx: 190, ry: 90, h: 16 },
  { x: 660, y: 194, rx: 90, ry: 80, h: 5.5 },
  { x: 980, y: 120, rx: 120, ry: 120, h: 18 },
  { x: 60, y: 600, rx: 90, ry: 110, h: 14 },
  { x: 220, y: 700, rx: 60, ry: 50, h: 7 },
  { x: 70, y: 960, rx: 140, ry: 90, h: 16 },
  { x: 400, y: 970, rx: 150, ry: 70, h: 13 },
  { x: 960, y: 930, rx: 120, ry: 90, h: 12 },
  { x: 100, y: 40, rx: 160, ry: 70, h: 12 },
];

/**
 * The first four form one chain from the quarry floor up to the road, with depths 8, 6.5, 5 and 3.
 * Neighbours must overlap for the way to stay open: the first two centres are about 34 apart and
 * their radii add up to 60. The last three share their centres with entries of `scorched`, whose
 * radii are 2 larger.
 */
export const bowls: readonly { x: number; y: number; r: number; depth: number; rim: number }[] = [
  { x: 664, y: 188, r: 36, depth: 8, rim: 1 },
  { x: 642, y: 214, r: 24, depth: 6.5, rim: 0 }, // Through this cut the road leads down, and one sees out.
  { x: 622, y: 238, r: 24, depth: 5, rim: 0 },
  { x: 600, y: 264, r: 20, depth: 3, rim: 0 },
  { x: 540, y: 436, r: 11, depth: 2.6, rim: 0.8 },
  { x: 380, y: 880, r: 13, depth: 3, rim: 1 },
  { x: 760, y: 520, r: 9, depth: 2, rim: 0.7 },
];

/**
 * Heights are below zero, so one still wades. `raiseFord` lifts ground up to `h` and never digs.
 * The three near x 588 overlap to carry one crossing from y 662 to 728, along the road through
 * 592, 674 and 588, 716; a gap between them would leave the old river bed in the way.
 */
export const fords: readonly { x: number; y: number; r: number; h: number }[] = [
  { x: 340, y: 640, r: 13, h: -0.32 },
  { x: 588, y: 694, r: 15, h: -0.45 },
  { x: 586, y: 716, r: 12, h: -0.4 },
  { x: 590, y: 674, r: 12, h: -0.4 },
  { x: 162, y: 466, r: 14, h: -0.3 },
];

/**
 * The deck is 42 long. The river's point at 470, 676 has a half width of 17, so the water reaches
 * from about 659 to 693 and the deck overhangs it by some 4 at each end. `x` must stay equal to
 * that of the road points 470, 640 and 470, 712.
 */
export const bridge = { x: 470, y0: 655, y1: 697, w: 7, z: 3.6 } as const;

/**
 * `pads` builds new objects on each call, so a caller may change them without touching another
 * caller's. `stoyanka`, `quarry` and `raft` have no pad, while `start` has two.
 */
export interface Pad {
  x: number;
  y: number;
  rx: number;
  ry: number;
  blend: number;
  /**
   * Given where the yard needs a set level, mostly near water or in the fen; otherwise absent.
   */
  h?: number;
  /**
   * 0 is a real material, so absence has to be tested against undefined and not by truthiness.
   */
  mat?: number;
}

/** Levelled yards. What covers them is one of `padMaterials`. */
export const pads = (): Pad[] => [
  { x: 862, y: 650, rx: 13, ry: 10, blend: 12 },
  { x: 846, y: 646, rx: 8, ry: 6, blend: 10 },
  { x: 968, y: 662, rx: 13, ry: 12, blend: 12, h: 3.4 },
  { x: 806, y: 600, rx: 12, ry: 11, blend: 12, mat: 2 },
  { x: 648, y: 650, rx: 54, ry: 16, blend: 12, h: 1.3 },
  { x: 562, y: 632, rx: 36, ry: 22, blend: 10, h: 1.5, mat: 0 },
  { x: 512, y: 606, rx: 12, ry: 11, blend: 12 },
  { x: 484, y: 634, rx: 10, ry: 9, blend: 12, mat: 1 },
  { x: 392, y: 590, rx: 34, ry: 24, blend: 18 },
  { x: 700, y: 556, rx: 12, ry: 10, blend: 14 },
  { x: 604, y: 504, rx: 12, ry: 12, blend: 16 },
  { x: 520, y: 534, rx: 19, ry: 15, blend: 12, mat: 2 },
  { x: 430, y: 466, rx: 28, ry: 20, blend: 14, mat: 2 },
  { x: 332, y: 496, rx: 17, ry: 13, blend: 12, mat: 1 },
  { x: 820, y: 478, rx: 12, ry: 12, blend: 16 },
  { x: 690, y: 430, rx: 10, ry: 10, blend: 14 },
  { x: 770, y: 376, rx: 30, ry: 22, blend: 16 },
  { x: 590, y: 392, rx: 7, ry: 7, blend: 9 },
  { x: 556, y: 290, rx: 26, ry: 12, blend: 14 },
  { x: 884, y: 236, rx: 24, ry: 18, blend: 16 },
  { x: 936, y: 336, rx: 11, ry: 9, blend: 16 },
  { x: 468, y: 244, rx: 11, ry: 10, blend: 12 },
  { x: 336, y: 184, rx: 17, ry: 14, blend: 16, mat: 0 },
  { x: 252, y: 404, rx: 19, ry: 16, blend: 14, h: 1.1 },
  { x: 222, y: 296, rx: 5, ry: 5, blend: 7, h: 0.5 },
  { x: 136, y: 196, rx: 10, ry: 8, blend: 9, h: 0.3 },
  { x: 480, y: 726, rx: 11, ry: 10, blend: 14, mat: 2 },
  { x: 232, y: 664, rx: 10, ry: 10, blend: 14 },
  { x: 304, y: 764, rx: 36, ry: 28, blend: 16, mat: 0 },
  { x: 184, y: 866, rx: 32, ry: 24, blend: 18 },
  { x: 418, y: 838, rx: 13, ry: 11, blend: 14 },
  { x: 562, y: 892, rx: 18, ry: 15, blend: 16, mat: 2 },
  { x: 686, y: 832, rx: 32, ry: 23, blend: 18 },
  { x: 862, y: 828, rx: 38, ry: 16, blend: 12, h: 0.9 },
  { x: 766, y: 916, rx: 28, ry: 20, blend: 14, mat: 0 },
  { x: 946, y: 912, rx: 9, ry: 9, blend: 14 },
];

const road = (w: number, ...pts: Point[]) => ({ w, pts });

/**
 * Roads meet by repeating the same point, as four of them do at 474, 734; a junction moved in one
 * list only comes apart. A change of width needs a new road, which is why the shore road is split
 * at 606, 620, where 3.4 becomes 4.
 */
export const roads: readonly { pts: readonly Point[]; w: number }[] = [
  // The shore road, from the landing to the bridge and over it.
  road(3.4, [862, 646], [838, 638], [806, 624], [780, 632], [752, 644], [720, 634], [692, 624], [648, 628], [606, 620]),
  road(4, [606, 620], [562, 610], [512, 622], [484, 626], [470, 640], [470, 712], [474, 734]),
  road(2.6, [862, 650], [900, 644], [936, 652], [960, 660]),
  road(2.4, [806, 624], [821, 610], [821, 588], [816, 546], [823, 494]),
  road(2.4, [720, 634], [712, 596], [700, 566]),
  road(2.2, [700, 566], [654, 534], [608, 510]),
  // Inland.
  road(
    4,
    [484, 626],
    [438, 606],
    [412, 590],
    [390, 588],
    [389, 568],
    [356, 546],
    [346, 514],
    [344, 490],
    [322, 478],
    [300, 440],
    [270, 402],
  ),
  road(3, [346, 514], [386, 462], [410, 450], [444, 452], [478, 500], [518, 516], [544, 524], [552, 570], [562, 610]),
  road(
    3,
    [518, 516],
    [566, 500],
    [604, 492],
    [650, 462],
    [684, 440],
    [734, 398],
    [746, 372],
    [776, 368],
    [830, 354],
    [866, 290],
    [884, 246],
  ),
  road(2.2, [823, 494], [809, 486], [805, 470], [806, 430], [790, 392], [780, 372]),
  road(2, [866, 290], [904, 316], [930, 332]),
  road(2, [650, 462], [616, 428], [580, 406], [580, 380], [572, 340], [556, 304]),
  road(2.6, [556, 288], [510, 264], [484, 258], [470, 256], [448, 246], [400, 214], [362, 204], [356, 166], [330, 165]),
  road(3, [556, 288], [604, 236], [636, 214], [660, 190]),
  road(2.6, [884, 230], [800, 214], [720, 214], [690, 200]),
  // The fen: only as wide as a man.
  road(1.6, [256, 402], [246, 350], [224, 300], [190, 250], [160, 212], [138, 198]),
  road(1.6, [262, 410], [206, 440], [162, 466], [124, 456], [108, 447]),
  road(1.8, [330, 165], [292, 196], [268, 236], [224, 294]),
  // The north bank.
  road(3.4, [474, 734], [420, 742], [360, 750], [330, 734], [305, 734], [262, 736], [248, 800], [190, 860]),
  road(2.6, [474, 734], [446, 782], [420, 832]),
  road(3, [474, 734], [520, 776], [548, 830], [562, 886]),
  road(3, [520, 776], [600, 800], [650, 822], [690, 832], [770, 838], [820, 820], [862, 814]),
  road(2.6, [690, 832], [736, 880], [766, 910]),
  road(2, [862, 814], [916, 820], [918, 868], [942, 904]),
  road(2, [262, 736], [250, 706], [240, 656], [268, 632], [330, 648], [342, 636], [362, 610], [386, 596]),
  road(1.8, [606, 620], [606, 640], [592, 674], [588, 716], [590, 760], [600, 800]),
];

/** Poles with two wires; some still hang. */
export const telegraph: readonly (readonly Point[])[] = [
  [
    [952, 648],
    [902, 637],
    [862, 636],
    [806, 615],
    [752, 637],
    [700, 619],
    [652, 619],
    [606, 611],
    [540, 608],
    [494, 619],
  ],
  [
    [488, 741],
    [420, 750],
    [358, 765],
    [340, 764],
  ],
  [
    [488, 741],
    [531, 776],
    [557, 830],
    [569, 878],
  ],
  [
    [440, 600],
    [362, 544],
    [342, 508],
    [308, 442],
    [272, 410],
  ],
  [
    [836, 352],
    [872, 290],
    [890, 252],
  ],
  [
    [980, 291],
    [900, 294],
    [760, 306],
    [640, 310],
    [590, 309],
  ],
  [
    [520, 308],
    [430, 314],
    [352, 294],
  ],
];

/** Towers with three, which hum. */
export const power: readonly (readonly Point[])[] = [
  [
    [534, 534],
    [600, 560],
    [660, 592],
    [730, 604],
    [786, 594],
  ],
  [
    [506, 534],
    [468, 512],
    [452, 492],
  ],
];

/**
 * Six points of the telegraph lines repeat an x from here with y 8 greater, such as 900, 294
 * beside 900, 286, so the poles must move with the rails. At the halt the roads stop at y 304 and
 * 288, on either side of the track.
 */
export const railway: readonly Point[] = [
  [1023, 282],
  [900, 286],
  [760, 298],
  [640, 302],
  [520, 300],
  [430, 306],
  [352, 286],
  [300, 262],
];

/**
 * Circles may overlap each other and cover places. The one at 460, 220 takes in `forester`, yet
 * `placeFlora` still clears 14 * 0.72, about 10 units, around that house.
 */
export const forests: readonly { x: number; y: number; r: number }[] = [
  { x: 760, y: 580, r: 40 },
  { x: 880, y: 560, r: 60 },
  { x: 900, y: 440, r: 90 },
  { x: 640, y: 570, r: 34 },
  { x: 450, y: 560, r: 40 },
  { x: 560, y: 450, r: 50 },
  { x: 480, y: 400, r: 70 },
  { x: 700, y: 330, r: 56 },
  { x: 800, y: 280, r: 60 },
  { x: 940, y: 200, r: 110 },
  { x: 460, y: 220, r: 120 },
  { x: 560, y: 110, r: 120 },
  { x: 780, y: 120, r: 110 },
  { x: 300, y: 90, r: 110 },
  { x: 310, y: 320, r: 40 },
  { x: 60, y: 600, r: 110 },
  { x: 160, y: 640, r: 60 },
  { x: 380, y: 800, r: 60 },
  { x: 440, y: 900, r: 110 },
  { x: 260, y: 930, r: 90 },
  { x: 100, y: 900, r: 100 },
  { x: 620, y: 880, r: 60 },
  { x: 620, y: 960, r: 90 },
  { x: 860, y: 930, r: 80 },
  { x: 980, y: 860, r: 80 },
  { x: 560, y: 770, r: 34 },
  { x: 760, y: 800, r: 30 },
];

/** Where fire has been. */
export const scorched: readonly (readonly [x: number, y: number, r: number])[] = [
  [700, 556, 15],
  [418, 838, 14],
  [136, 196, 10],
  [540, 436, 13],
  [760, 520, 11],
  [380, 880, 15],
];

/** Fields and yards with straight edges. `mat` names a ground. */
export const painted: readonly { x: number; y: number; w: number; d: number; yaw: number; mat: string }[] = [
  { x: 770, y: 430, w: 90, d: 44, yaw: 0.2, mat: 'field' },
  { x: 700, y: 376, w: 50, d: 36, yaw: -0.1, mat: 'field' },
  { x: 380, y: 548, w: 60, d: 26, yaw: 0.5, mat: 'field' },
  { x: 686, y: 800, w: 50, d: 22, yaw: 0.05, mat: 'field' },
  { x: 560, y: 300, w: 60, d: 8, yaw: 0, mat: 'gravel' },
  { x: 648, y: 632, w: 80, d: 12, yaw: 0, mat: 'mud' },
];
