import { ROADS, roadLine } from '../land/places.ts';
import { type Line, nearest, pointAt, polyline } from '../land/polyline.ts';
import type { Side, Spot, State, Team } from '../types.ts';
import type { Caravan, CaravanKind } from './types.ts';

/** Metres a second: an ox has no other gait that a driver could get out of it. */
export const SPEED = 1.35;
export const CART_LEN = 3.2;
export const GAP = 3.5;
/** From the middle of a cart to the middle of its ox. */
export const PULL = 2.9;
/** How far ahead a trunk stops the first cart. */
export const AHEAD = 9;
export const QUIET = 6;
/** Days that carts stand on a road before their owner has them fetched. */
export const KEEP = 2;
export const HAVEN = 8;
export const SEE = 42;
/** Kilograms of goods in one sack. */
export const CARRY = 60;
export const FELL_TIME = 6;
export const FALL_TIME = 2.4;
export const REGROW = 4;
export const CRUSH = 65;
export const TRUNK = 9.5;
export const BELLS = 85;
/** Whoever has to clear a trunk away needs so many seconds. */
export const CLEAR = 80;

export interface Kind {
  name: string;
  legs: readonly (readonly [road: string, way: 1 | -1])[];
  at: number;
  every: number;
  hour: number;
  guards: readonly [number, Side];
  /** What a full one brings to the town. */
  supply?: Readonly<Record<string, number>>;
  haven: string;
  owner: Side;
  carts: number;
  silver: number;
  goods: readonly string[];
}

export const KINDS: Readonly<Record<CaravanKind, Kind>> = {
  trade: {
    name: 'купеческий трандлвейн',
    legs: [
      ['south', 1],
      ['tract', 1],
    ],
    at: 1,
    every: 2,
    hour: 9,
    guards: [2, 'town'],
    supply: { grain: 12, cloth: 5, salt: 4 },
    haven: 'town',
    owner: 'town',
    carts: 3,
    silver: 18,
    goods: ['grain', 'cloth', 'salt', 'wine', 'cheese', 'oil', 'wax', 'cloth', 'grain'],
  },
  treasury: {
    name: 'казённый трандлвейн',
    legs: [['tract', 1]],
    at: 3,
    every: 7,
    hour: 8,
    guards: [4, 'guard'],
    haven: 'palace',
    owner: 'guard',
    carts: 2,
    silver: 140,
    goods: ['cloth', 'wine', 'iron', 'tools'],
  },
  ore: {
    name: 'рудный трандлвейн',
    legs: [
      ['forest', -1],
      ['bridge', -1],
      ['bridge-street', -1],
    ],
    at: 2,
    every: 3,
    hour: 17,
    guards: [0, 'town'],
    supply: { iron: 9 },
    haven: 'town',
    owner: 'town',
    carts: 3,
    silver: 4,
    goods: ['ore', 'ore', 'iron', 'ore', 'tools'],
  },
  bread: {
    name: 'хлебный трандлвейн',
    legs: [
      ['bridge-street', 1],
      ['bridge', 1],
      ['forest', 1],
    ],
    at: 2,
    every: 2,
    hour: 11,
    guards: [2, 'villain'],
    haven: 'fort',
    owner: 'villain',
    carts: 2,
    silver: 12,
    goods: ['bread', 'grain', 'bread', 'cheese', 'leather', 'bread', 'wine'],
  },
};
export const kinds = Object.keys(KINDS) as CaravanKind[];

export const HAVENS: Readonly<Record<string, { at: Spot; name: string }>> = {
  town: { at: [884, 968], name: 'Мостовица' },
  palace: { at: [1142, 700], name: 'дворец' },
  fort: { at: [232, 246], name: 'форт' },
};
export const STORES: Readonly<Record<Team, { at: Spot; r: number; name: string }>> = {
  elf: { at: [466, 866], r: 9, name: 'Кладовая Корней' },
  guard: { at: [1172, 722], r: 9, name: 'Дворцовый амбар' },
  villain: { at: [236, 220], r: 9, name: 'Амбар форта' },
};

/** Twelve goods: what a bale weighs, and what it is in a sack. */
export const GOODS: Readonly<Record<string, { kg: number; item: string }>> = {
  bread: { kg: 12, item: 'breadBasket' },
  grain: { kg: 24, item: 'grainSack' },
  cloth: { kg: 14, item: 'clothBale' },
  salt: { kg: 18, item: 'saltSack' },
  iron: { kg: 22, item: 'ironBar' },
  ore: { kg: 28, item: 'oreBasket' },
  wine: { kg: 20, item: 'wineCask' },
  cheese: { kg: 10, item: 'cheeseWheel' },
  leather: { kg: 12, item: 'leatherRoll' },
  tools: { kg: 16, item: 'toolBox' },
  wax: { kg: 9, item: 'waxBlock' },
  oil: { kg: 15, item: 'oilJar' },
};
export const ITEM_GOODS: Readonly<Record<string, string>> = Object.fromEntries(
  Object.entries(GOODS).map(([goods, { item }]) => [item, goods]),
);

export interface Route {
  line: Line;
  /** Where each leg ends. */
  marks: number[];
  /** Where it comes through its town. */
  town: number;
}

/** Roads one after the other, forwards or backwards, as one line. */
export function joinRoads(legs: readonly (readonly [road: string, way: 1 | -1])[]): { line: Line; marks: number[] } {
  const pts: Spot[] = [];
  const marks: number[] = [];
  for (const [road, way] of legs) {
    const own = ROADS.find(({ id }) => id === road)!.pts;
    for (const at of way > 0 ? own : own.toReversed()) {
      const last = pts.at(-1);
      if (!last || Math.hypot(at[0] - last[0], at[1] - last[1]) >= 0.5) pts.push([...at]);
    }
    marks.push(polyline(pts).length);
  }
  return { line: polyline(pts), marks };
}

let known: Record<CaravanKind, Route> | undefined;
export function routes(): Readonly<Record<CaravanKind, Route>> {
  known ??= Object.fromEntries(
    kinds.map((kind) => {
      const { line, marks } = joinRoads(KINDS[kind].legs);
      return [kind, { line, marks, town: kind === 'trade' ? marks[0]! : line.length }];
    }),
  ) as Record<CaravanKind, Route>;
  return known;
}
export const lineOf = ({ kind }: Pick<Caravan, 'kind'>): Line => routes()[kind].line;

export interface Sawn {
  id: string;
  at: Spot;
  /** Towards the road. */
  fall: Spot;
  s: number;
}
let sawn: Sawn[] | undefined;
/** Eight trees beside the forest road that somebody has cut into and marked with ochre. */
export function sawnSpots(): readonly Sawn[] {
  const road = roadLine('forest');
  sawn ??= [270, 370, 480, 590, 700, 810, 920, 1020].map((s, k) => {
    const { x, z, tx, tz } = pointAt(road, s);
    const side = k % 2 ? 1 : -1;
    const [nx, nz] = [-tz * side, tx * side];
    return { id: `sawn-${k}`, at: [x + 3.6 * nx, z + 3.6 * nz], fall: [-nx, -nz], s };
  });
  return sawn;
}

/** A trunk that lies before one of the carts, or between them. */
export function logAhead(S: Pick<State, 'caravans'>, c: Pick<Caravan, 'kind' | 's' | 'carts'>): Sawn | null {
  const line = lineOf(c);
  const long = (c.carts.length - 1) * (CART_LEN + GAP);
  for (const spot of sawnSpots()) {
    if (S.caravans?.sawn[spot.id]?.state !== 'down') continue;
    const { d, s } = nearest(line, ...spot.at);
    if (d <= 8 && s - c.s > -1 - long && s - c.s < AHEAD) return spot;
  }
  return null;
}
