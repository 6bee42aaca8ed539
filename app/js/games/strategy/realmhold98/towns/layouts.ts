/*
 * Works out where each building of each faction stands and which painter draws it. A shared plan
 * gives the usual spots, and each town names the kinds, its own buildings, moved spots and a
 * different shape for some better dwellings. One function merges these into flat lists of boxes
 * when the module loads, and other code reads only the finished lists and the colours. The order
 * of the plan carries over into the lists.
 */
import type { FactionId } from '../rules/types.ts';
import type { Look } from './brush.ts';

/** The picture of a town, in pixels. */
export const W = 800;
/**
 * The backdrop uses the same size, so spots here and scenery there share one pixel space.
 */
export const HT = 440;

/**
 * A box with x and y at its upper left corner. The kind has to be a key in the painters' table.
 * Entries can share a box: the levels of one building have the same place and differ in their id.
 */
export interface Entry {
  id: string;
  kind: string;
  x: number;
  y: number;
  w: number;
  h: number;
}

/**
 * The record type demands a full set of colours for every faction. The values are six-digit hex
 * because painters mix some of them again.
 */
export const LOOKS: Readonly<Record<FactionId, Look>> = {
  league: {
    wall: '#e6cfa0',
    roof: '#b85434',
    wood: '#8a5a34',
    stone: '#b8a488',
    shed: '#c08c50',
    trim: '#3c68b0',
    banner: '#3c68b0',
    glow: '#ffe080',
    water: '#4c8cb8',
    far: '#5c9448',
    path: '#d8bc84',
    ground: ['#86b050', '#6c983e'],
  },
  barrows: {
    wall: '#c4b494',
    roof: '#7a6c58',
    wood: '#6c5440',
    stone: '#989c98',
    shed: '#8c7454',
    trim: '#5474a8',
    banner: '#8ca0d0',
    glow: '#a8d0ff',
    water: '#50748c',
    far: '#5c7454',
    path: '#a89c74',
    ground: ['#84945c', '#687c4c'],
  },
  thicket: {
    wall: '#a87c4c',
    roof: '#5c8c3c',
    wood: '#70482c',
    stone: '#8c9078',
    shed: '#9c7044',
    trim: '#e0b04c',
    banner: '#68a848',
    glow: '#f0f088',
    water: '#4c9088',
    far: '#3c7c34',
    path: '#a89050',
    ground: ['#5c9440', '#477c34'],
  },
  forge: {
    wall: '#94604c',
    roof: '#484450',
    wood: '#5c4438',
    stone: '#787480',
    shed: '#7c6058',
    trim: '#e08030',
    banner: '#d85028',
    glow: '#ffb040',
    water: '#b84818',
    far: '#5c5450',
    path: '#6c605c',
    ground: ['#746868', '#585054'],
  },
  tide: {
    wall: '#f0d8c0',
    roof: '#d87060',
    wood: '#8c6c50',
    stone: '#90a4a0',
    shed: '#b89870',
    trim: '#f8f4e8',
    banner: '#30a0ac',
    glow: '#b0fff0',
    water: '#3494ac',
    far: '#4c9c80',
    path: '#e4d09c',
    ground: ['#e4cc94', '#ccb078'],
  },
  throne: {
    wall: '#ece8f4',
    roof: '#8058ac',
    wood: '#7c6480',
    stone: '#b8b4cc',
    shed: '#c8b8d8',
    trim: '#e8c868',
    banner: '#8c58c0',
    glow: '#fff0b0',
    water: '#7098c8',
    far: '#5c8c70',
    path: '#d0c8d8',
    ground: ['#8cac84', '#74946f'],
  },
};

/** Where things stand: the middle of the foot, width and height. Those in front are larger. */
type Spot = readonly [middle: number, foot: number, w: number, h: number];
/**
 * The x is the middle and the y the foot, so a building that changes size stays on its ground. The
 * fort, 400 and 226 with 720 by 100, covers x 40 to 760 and y 126 to 226. Rows further down the
 * list stand nearer to the viewer, so keep the rough order from back to front.
 */
const plan = {
  fort: [400, 226, 720, 100],
  guild: [120, 262, 76, 158],
  hall: [392, 278, 164, 142],
  dwell7: [610, 264, 140, 116],
  dwell6: [254, 258, 112, 104],
  altar: [718, 262, 64, 76],
  dwell5: [70, 338, 112, 84],
  tavern: [208, 338, 92, 78],
  market: [516, 340, 96, 62],
  dwell4: [632, 340, 116, 78],
  dwell3: [744, 346, 84, 98],
  dwell1: [84, 424, 126, 80],
  smithy: [224, 424, 100, 76],
  dwell2: [332, 426, 104, 68],
  caravan: [508, 428, 114, 66],
  first: [626, 426, 98, 78],
  second: [738, 428, 92, 82],
} satisfies Readonly<Record<string, Spot>>;
/**
 * Taken from the plan, so a new place there makes the compiler ask every town for its kind.
 */
type Place = keyof typeof plan;

interface Town {
  /**
   * Plain strings, so the compiler does not notice a kind that has no painter.
   */
  kinds: Readonly<Record<Place, string>>;
  /** The keys of the two buildings that only this people has. */
  own: readonly [readonly string[], readonly string[]];
  /** Better dwellings that look like something else. */
  better?: Readonly<Record<string, string | readonly [kind: string, w: number, h: number]>>;
  /** The whole town seen from the other side. */
  isMirrored?: boolean;
  /**
   * Replaces the whole spot, not single numbers. Write it as in the plan, before mirroring,
   * because the mirror is applied afterwards.
   */
  moves?: Partial<Readonly<Record<Place, Spot>>>;
}

/**
 * An empty list among the own buildings, as barrows has, gives that place no entry at all, though
 * a kind is still named for it.
 */
const towns: Readonly<Record<FactionId, Town>> = {
  league: {
    kinds: {
      fort: 'rampart',
      guild: 'guild',
      hall: 'hall',
      dwell7: 'temple',
      dwell6: 'mast',
      altar: 'altar',
      dwell5: 'house',
      tavern: 'house',
      market: 'stall',
      dwell4: 'pen',
      dwell3: 'tower',
      dwell1: 'shed',
      smithy: 'forge',
      dwell2: 'range',
      caravan: 'shed',
      first: 'cloister',
      second: 'lighthouse',
    },
    own: [['exchange'], ['beacon']],
    better: { dwell1u: ['belfry', 58, 116], dwell5u: 'forge' },
    moves: { dwell6: [250, 250, 96, 150], second: [748, 424, 56, 130], dwell3: [742, 330, 58, 106] },
  },
  barrows: {
    kinds: {
      fort: 'rampart',
      guild: 'totem',
      hall: 'yurt',
      dwell7: 'mound',
      dwell6: 'rock',
      altar: 'altar',
      dwell5: 'shed',
      tavern: 'izba',
      market: 'stall',
      dwell4: 'house',
      dwell3: 'pen',
      dwell1: 'bog',
      smithy: 'forge',
      dwell2: 'crypt',
      caravan: 'shed',
      first: 'graves',
      second: 'idol',
    },
    own: [['barrow1', 'barrow2'], []],
    isMirrored: true,
    moves: {
      hall: [392, 278, 170, 108],
      dwell7: [612, 270, 168, 96],
      guild: [120, 266, 60, 150],
      first: [680, 428, 170, 74],
    },
  },
  thicket: {
    kinds: {
      fort: 'rampart',
      guild: 'spring',
      hall: 'izba',
      dwell7: 'pines',
      dwell6: 'nest',
      altar: 'altar',
      dwell5: 'lake',
      tavern: 'izba',
      market: 'stall',
      dwell4: 'izba',
      dwell3: 'rock',
      dwell1: 'fairy',
      smithy: 'shed',
      dwell2: 'range',
      caravan: 'shed',
      first: 'birch',
      second: 'hive',
    },
    own: [['worldtree'], ['ringyard']],
    better: { dwell5u: 'deerpark' },
    moves: {
      guild: [116, 268, 104, 84],
      dwell7: [612, 262, 166, 128],
      dwell6: [258, 258, 88, 134],
      first: [634, 428, 112, 172],
      dwell4: [540, 342, 84, 78],
      market: [428, 348, 88, 58],
    },
  },
  forge: {
    kinds: {
      fort: 'rampart',
      guild: 'chimney',
      hall: 'hall',
      dwell7: 'vent',
      dwell6: 'brazier',
      altar: 'altar',
      dwell5: 'pit',
      tavern: 'house',
      market: 'shed',
      dwell4: 'forge',
      dwell3: 'shed',
      dwell1: 'pit',
      smithy: 'anvil',
      dwell2: 'forge',
      caravan: 'shed',
      first: 'crater',
      second: 'slagheap',
    },
    own: [['volcano'], ['flume']],
    better: { dwell6u: 'glasscave', dwell3u: 'vent' },
    isMirrored: true,
    moves: { guild: [120, 262, 64, 176], first: [626, 428, 128, 110], dwell7: [608, 264, 150, 104] },
  },
  tide: {
    kinds: {
      fort: 'rampart',
      guild: 'coral',
      hall: 'shell',
      dwell7: 'trench',
      dwell6: 'turtle',
      altar: 'altar',
      dwell5: 'raypen',
      tavern: 'shell',
      market: 'stall',
      dwell4: 'grotto',
      dwell3: 'rock',
      dwell1: 'salina',
      smithy: 'shed',
      dwell2: 'lagoon',
      caravan: 'shed',
      first: 'dock',
      second: 'lagoon',
    },
    own: [['harbor'], ['pearlbed']],
    moves: { dwell6: [256, 262, 126, 96], guild: [118, 264, 80, 142], dwell7: [612, 270, 150, 90] },
  },
  throne: {
    kinds: {
      fort: 'rampart',
      guild: 'spire',
      hall: 'colonnade',
      dwell7: 'temple',
      dwell6: 'dome',
      altar: 'altar',
      dwell5: 'knighthall',
      tavern: 'house',
      market: 'stall',
      dwell4: 'belfry',
      dwell3: 'mirrorshop',
      dwell1: 'house',
      smithy: 'shed',
      dwell2: 'cloister',
      caravan: 'shed',
      first: 'mirrorarch',
      second: 'throneseat',
    },
    own: [['mirrorhall'], ['kings']],
    better: { dwell5u: 'deerpark' },
    isMirrored: true,
    moves: { dwell4: [630, 340, 52, 112], guild: [120, 262, 74, 182] },
  },
};

/**
 * Buildings that grow in steps. Each step becomes an entry of its own in the same box.
 */
const levels: Readonly<Record<string, readonly string[]>> = {
  hall: ['hall1', 'hall2', 'hall3'],
  fort: ['fort1', 'fort2', 'fort3'],
  guild: ['guild1', 'guild2', 'guild3'],
};

/**
 * Turns one town into its list of entries: for each place it finds the spot, then the ids that
 * belong there, then a box for each id.
 */
function layoutOf({ kinds, own, better = {}, moves = {}, isMirrored }: Town): Entry[] {
  return (Object.keys(plan) as Place[]).flatMap((place) => {
    const [middle, foot, w, h] = moves[place] ?? plan[place];
    // The two special places take their ids from the town, stepped buildings from the levels, and
    // a dwelling gets a plain and a better id, such as dwell3 and dwell3u. Any other place is its
    // own id.
    const ids =
      place === 'first'
        ? own[0]
        : place === 'second'
          ? own[1]
          : (levels[place] ?? (place.startsWith('dwell') ? [place, `${place}u`] : [place]));
    // Mirroring flips the middle and then subtracts half the width, so the box keeps its size. For
    // the forge guild, 120 becomes 680, and a width of 64 gives x 648. The drawing inside the box
    // is not flipped.
    const x = (isMirrored ? W - middle : middle) - w / 2;
    return ids.map((id) => {
      const other = better[id];
      // A missing entry or a bare string keeps the box; the string only swaps the kind.
      if (typeof other !== 'object') return { id, kind: other ?? kinds[place], x, y: foot - h, w, h };
      const [kind, wide, high] = other;
      // A replacement with its own size keeps the middle and the foot. In league, dwell1 has its
      // box at x 21 and y 344; the 58 by 116 belfry that follows it goes to x 55 and y 308.
      return { id, kind, x: x + (w - wide) / 2, y: foot - high, w: wide, h: high };
    });
  });
}

/** What stands where, for each people. */
export const LAYOUTS = Object.fromEntries(
  Object.entries(towns).map(([faction, town]) => [faction, layoutOf(town)]),
) as unknown as Readonly<Record<FactionId, readonly Entry[]>>;
