/*
 * Holds the fixed list of things to do and find on the map: stunts with their marks, boards to
 * look for, and barns with a car and a rumour each. Stunts are written as short tuples, one table
 * for each kind, and turned into records once, when the module loads. Places are map points, given
 * either as plain pairs or through inland(), which converts from another frame; the two kinds of
 * numbers can't be swapped for one another.
 */
import type { Point } from '../core/math.ts';
import { inland } from '../map/frame.ts';
import type { BarnDef, BoardDef, StuntDef } from './records.ts';

/**
 * A stunt over a stretch, from a to b. The three marks rise from left to right, and their unit
 * depends on the table: kilometres an hour for zones, points for drifts.
 */
type Zone = [id: string, name: string, stars: [number, number, number], a: Point, b: Point];
/**
 * A stunt at one single place. Jumps use the same shape, but their marks are metres, so a row
 * moved between the two tables would still pass the type check with marks in the wrong unit.
 */
type Trap = [id: string, name: string, stars: [number, number, number], at: Point];

/** Average speeds, in kilometres an hour. */
const zones: readonly Zone[] = [
  ['z_stone', 'Каменный мост', [70, 100, 135], inland(12, 0), [-212, 205]],
  ['z_cables', 'Под вантами', [80, 115, 150], inland(26, 430), [-452, -322]],
  ['z_krasta', 'Краста: вся набережная', [95, 135, 175], [655, 560], [1085, 1110]],
  ['z_brivibas', 'Бривибас без светофоров', [75, 105, 140], inland(1160, 0), inland(2050, 10)],
  ['z_salu', 'Островной мост', [100, 145, 190], [575, 1195], [45, 1298]],
  ['z_ulmana', 'Мимо магазинов', [110, 155, 205], [-190, 1420], [-1200, 1080]],
  ['z_sea', 'К морю', [110, 155, 205], [-2420, -900], [-2618, -1688]],
  ['z_jomas', 'Йомас: тут пешеходы', [45, 65, 85], [-3000, -2400], [-2200, -2440]],
  ['z_meza', 'Сосны и особняки', [70, 100, 130], [1950, -1700], [1300, -1930]],
  ['z_slabs', 'Дзелзавас, от балкона до балкона', [75, 105, 140], [2240, -200], [3050, 520]],
  ['z_port', 'Твайка', [70, 100, 130], [-430, -1740], [-20, -1960]],
  ['z_tram', 'Наперегонки с десятым', [70, 100, 135], [45, 1298], [620, 2010]],
];

/**
 * Speeds in kilometres an hour, as in the zones, but tied to one spot and not to a stretch. The
 * marks are therefore set place by place: 60, 85 and 110 on the wet sand, 140, 195 and 250 on the
 * runway.
 */
const traps: readonly Trap[] = [
  ['t_spires', 'Три шпиля', [95, 130, 170], [-236, 90]],
  ['t_monument', 'Милда смотрит', [70, 95, 125], inland(620, 0)],
  ['t_station', 'Опоздал на поезд', [75, 100, 130], inland(870, -345)],
  ['t_market', 'Рыбный ряд', [95, 130, 165], [600, 480]],
  ['t_south', 'Южный мост', [120, 165, 215], [1500, 2338]],
  ['t_vef', 'У радиозавода', [110, 150, 195], [2300, -830]],
  ['t_runway', 'Полоса 18', [140, 195, 250], [-2600, 1661]],
  ['t_lielupe', 'Лиелупе', [120, 165, 215], [-2630, -1807]],
  ['t_kugu', 'Кугу: поворот раньше', [80, 110, 140], [-470, -96]],
  ['t_duntes', 'Дунтес', [110, 150, 195], [660, -1630]],
  ['t_beach', 'Мокрый песок', [60, 85, 110], [-2800, -2643]],
  ['t_forest', 'Лисичкам всё равно', [70, 95, 120], [3330, -1000]],
  ['t_isle', 'Луцавсала', [65, 90, 120], [540, 1620]],
  ['t_south_east', 'Кенгарагс', [115, 160, 210], [1620, 2010]],
];

/** Metres in the air. A ramp stands at each of them. */
const jumps: readonly Trap[] = [
  ['j_runway', 'Взлётная', [14, 26, 40], [-3000, 1600]],
  ['j_landing', 'Посадочная', [14, 26, 40], [-2250, 1722]],
  ['j_dune', 'Дюна', [8, 14, 21], [-3200, -2643]],
  ['j_gull', 'Чайка', [8, 14, 21], [-2380, -2650]],
  ['j_tower', 'Триста метров до верха', [9, 16, 24], [370, 1380]],
  ['j_reeds', 'Камыши', [9, 16, 24], [770, 1815]],
  ['j_moose', 'Лось', [9, 16, 23], [3320, -1060]],
  ['j_mushroom', 'Гриб', [9, 16, 23], [2880, -880]],
  ['j_pine', 'Сосна', [9, 16, 23], [-3020, -1430]],
  ['j_light', 'Маяк', [8, 14, 20], [-1416, -2722]],
];

/** Points for going sideways, from one place to another. */
const drifts: readonly Zone[] = [
  ['d_old', 'Булыжная змейка', [700, 1600, 3000], inland(85, 0), inland(458, -330)],
  ['d_hanzas', 'Ганзас', [900, 2000, 3600], inland(700, 660), inland(1350, 425)],
  ['d_kipsala', 'Кипсала', [900, 2000, 3600], [-452, -322], [-790, -1290]],
  ['d_track', 'Шпилька', [900, 2100, 3800], [3200, -460], [3060, -60]],
  ['d_moskow', 'Маскачка', [800, 1800, 3300], [822, 540], [1200, 940]],
  ['d_biker', 'Бикерниеку', [900, 2000, 3700], [2420, -500], [2600, 330]],
  ['d_isle', 'Остров кранов', [900, 2100, 3800], [-240, -2540], [-430, -2180]],
  ['d_villa', 'Вокруг зоопарка', [900, 2000, 3700], [1700, -2200], [1560, -2520]],
];

/**
 * Names the tuple's fields by position and adds the kind, which the rows themselves don't carry.
 * The row ['z_stone', ...] becomes a record with id 'z_stone', kind 'zone' and both ends a and b.
 */
const both = (kind: 'zone' | 'drift', list: readonly Zone[]): StuntDef[] =>
  list.map(([id, name, stars, a, b]) => ({ id, kind, name, stars, a, b }));
/**
 * The same for stunts at one place, which get at instead of a and b. Code that reads a stunt has
 * to look at its kind before it asks for a place.
 */
const one = (kind: 'trap' | 'jump', list: readonly Trap[]): StuntDef[] =>
  list.map(([id, name, stars, at]) => ({ id, kind, name, stars, at }));
/**
 * The 44 stunts in a fixed order: 12 zones, 14 traps, 10 jumps and 8 drifts. Ids carry a prefix
 * for their kind, which keeps the runway's trap, 't_runway', apart from its jump, 'j_runway'.
 */
export const STUNTS: readonly StuntDef[] = [
  ...both('zone', zones),
  ...one('trap', traps),
  ...one('jump', jumps),
  ...both('drift', drifts),
];
/**
 * The units here must agree with the marks in the tables above, since nothing else ties the two
 * together. The record is keyed by kind, so a new kind won't pass the type check until it has a
 * name, a unit and a colour.
 */
export const STUNT_NAMES: Readonly<Record<StuntDef['kind'], { name: string; unit: string; col: string }>> = {
  zone: { name: 'Зона скорости', unit: 'км/ч', col: '#2ac0e8' },
  trap: { name: 'Радар', unit: 'км/ч', col: '#f0306a' },
  jump: { name: 'Трамплин', unit: 'м', col: '#ffb020' },
  drift: { name: 'Зона заноса', unit: 'очк.', col: '#a060e8' },
};

/** Behind things, under things, and where one goes only when one is lost. */
const hidden: readonly Point[] = [
  // The old town and round it.
  inland(206, 230),
  inland(120, -60),
  inland(210, -20),
  inland(410, 70),
  inland(620, -220),
  inland(650, 220),
  inland(760, 250),
  inland(765, -140),
  inland(590, 540),
  [250, -1240],
  // Centre and market.
  inland(1450, -255),
  inland(1760, -480),
  [1120, 150],
  [720, 470],
  [1250, 570],
  [1570, 630],
  [900, 610],
  // Across the river.
  [-330, 420],
  [-230, 760],
  [-760, 460],
  [-950, -600],
  [-1440, -370],
  [-720, -900],
  [-2430, -120],
  [-1480, -2620],
  // Islands.
  [250, 1060],
  [700, 1340],
  [-420, -2440],
  // The south and the east.
  [640, 2260],
  [1320, 1560],
  [1580, 2000],
  [2750, 470],
  [2420, 60],
  [2960, -250],
  // The north.
  [1470, -2700],
  [1720, -2400],
  [2330, -1820],
  [1250, -2700],
  // By the sea.
  [-2480, -2480],
  [-2170, -2220],
];
/**
 * Kept apart from the list above because these places become boards of the other kind, with a
 * count of their own.
 */
const far: readonly Point[] = [
  inland(300, 215),
  [1090, 250],
  [-540, -640],
  [-250, 540],
  [1700, 2230],
  [2800, -640],
  [2780, 520],
  [-2480, 1130],
  [-2640, -2510],
  [60, -920],
];
/**
 * Ids are made from the position in each list, counted from 1: xp1 to xp40, then ft1 to ft10. A
 * place put in or taken out midway shifts the ids of those after it, so anything stored under an
 * id would then mean another board; adding at the end of a list leaves the others as they are.
 */
export const BOARDS: readonly BoardDef[] = [
  ...hidden.map((at, k): BoardDef => ({ id: `xp${k + 1}`, kind: 'xp', at })),
  ...far.map((at, k): BoardDef => ({ id: `ft${k + 1}`, kind: 'ft', at })),
];

/** What the radio says of them is almost a direction. */
export const BARNS: readonly BarnDef[] = [
  {
    id: 'barn_gardens',
    car: 'garonne',
    door: [-1020, 2350],
    rumour:
      'Слушатель из садов за Ульманя слышит по ночам, как что-то выдыхает. Говорит, в сарае. Говорит, французское.',
  },
  {
    id: 'barn_meadow',
    car: 'paramount',
    door: [-2250, 2430],
    rumour: 'На дороге в Яунмарупе ищут хозяина сарая. Из сарая торчат плавники. Рыба ни при чём.',
  },
  {
    id: 'barn_forest',
    car: 'sturm',
    door: [3160, -1330],
    rumour: 'Лесник за Бикерниеками сменил замок. Третий раз за лето. Внутри, говорит, грабли.',
  },
  {
    id: 'barn_north',
    car: 'yenisey',
    door: [1010, -2880],
    rumour: 'У Яунциема гатве пахнет нафталином и парадом. Сарай закрыт. Занавески чистые.',
  },
  {
    id: 'barn_coast',
    car: 'penrose',
    door: [-3060, -1180],
    rumour: 'За Бабите тропа через дюны. Сарай. Чай в нём наливают без десяти пять. Кому — неясно.',
  },
];
