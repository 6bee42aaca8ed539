/*
 * Turns the tables of the plan into roads, alleys, places, phones, garages and bridges, and
 * answers where blocks lie and what ground must stay free. Everything hangs on `crossing`, which
 * gives the same point for the same column and row, so roads, addresses and blocks fit together
 * without sharing state. An address goes through `addressOf` and `middleOf` to become a spot
 * beside its street. `layStreets` needs the city's water beforehand, because it looks for bridges
 * last, over all the roads it has laid.
 */
import type { City } from './city.ts';
import { cumLen, dist, inRing, pointAt, type Spot } from './core.ts';
import type { Road } from './net.ts';
import * as plan from './plan.ts';
import { deckOf, inset } from './shapes.ts';

/** Streets are never quite straight. The fifth one is: it was built for parades. */
export const crossing = (column: number, row: number): [x: number, y: number] => [
  plan.columns[column]! + 55 * Math.sin(row * 1.3 + column * 2.1),
  plan.rows[row]! + (row === 5 ? 0 : 45 * Math.sin(column * 1.1 + row * 1.9)),
];

/** The pond lies where three streets would cross four others. */
const hasStreet = (isDown: boolean, line: number, from: number): boolean =>
  isDown ? line !== 6 || from === 0 || from >= 5 : line < 2 || line > 4 || from < 5 || from > 6;

interface Address {
  isDown: boolean;
  line: number;
  /**
   * The whole part names the stretch by the crossing where it begins, the rest is the share of the
   * way to the next one. `h5:3.4s+` lies on row 5, four tenths of the way from column 3 to column
   * 4, on the right, on the footway.
   */
  at: number;
  /** 1 on the right of the street's direction, −1 on its left. */
  side: number;
  isOff: boolean;
}

/** Reads `h5:3.4s+`. */
function addressOf(where: string): Address {
  // Without a match the list is empty, so `street` is undefined and a mistyped address throws here
  // instead of giving a point of NaN.
  const [, street, line, at, side, off] = /^([hv])(\d+):([\d.]+)([nsew])(\+?)$/.exec(where) ?? [];
  if (!street) throw new Error(`address ${where}`);
  return {
    isDown: street === 'v',
    line: Number(line),
    at: Number(at),
    side: /[sw]/.test(side!) ? 1 : -1,
    isOff: !!off,
  };
}

function middleOf({ isDown, line, at }: Address): { x: number; y: number; a: number; kind: plan.StreetKind } {
  // There must be a crossing after this one, as the stretch ends at `from + 1`.
  const from = Math.floor(at);
  const ends = isDown
    ? [crossing(line, from), crossing(line, from + 1)]
    : [crossing(from, line), crossing(from + 1, line)];
  const [[ax, ay], [bx, by]] = ends as [[number, number], [number, number]];
  const share = at - from;
  return {
    x: ax + (bx - ax) * share,
    y: ay + (by - ay) * share,
    a: Math.atan2(by - ay, bx - ax),
    kind: plan.kindOf(isDown, line, from),
  };
}

/** At the kerb; with a `+` on the footway; with `into`, so many pixels behind the footway. */
export function spotOf(_city: City, where: string, into?: number): Spot & { a: number } {
  const address = addressOf(where);
  const { x, y, a, kind } = middleOf(address);
  const [half, way] = [plan.widthOf[kind] / 2, plan.footwayOf[kind]];
  // `into` counts from the outer edge of the footway, wins over the `+`, and may be negative to
  // come back towards the street. With neither, the spot is on the roadway, 13 inside the kerb.
  const off = into !== undefined ? half + way + into : address.isOff ? half + way * 0.72 : half - 13;
  const across = a + (Math.PI / 2) * address.side;
  return { x: x + Math.cos(across) * off, y: y + Math.sin(across) * off, a: across };
}

/**
 * `to` is exclusive. The stretches of a street must cover each part that is laid, or the caller
 * has nothing to take a name from.
 */
const nameAt = (stretches: readonly plan.Stretch[], from: number) =>
  stretches.find((one) => from >= one.from && from < one.to)!;

export function layStreets(city: City): void {
  for (const isDown of [true, false]) {
    const lines = isDown ? plan.columns : plan.rows;
    const count = (isDown ? plan.rows : plan.columns).length - 1;
    for (let line = 0; line < lines.length; line++)
      for (let from = 0; from < count; from++) if (hasStreet(isDown, line, from)) layStreet(city, isDown, line, from);
  }
  // These stubs lead out of the town from its edge. Being `closed`, they get no lamps, trees,
  // parking places or zebras.
  for (const [from, to] of [
    [crossing(0, 5), [200, 7500]],
    [crossing(12, 5), [17800, 7500]],
    [crossing(4, 9), [6170, 13800]],
    [crossing(8, 0), [11480, 200]],
  ] as [number[], number[]][])
    city.roads.push({ ...roadOf('side', [...from, ...to]), name: 'Выезд закрыт', closed: true });
  for (const [id, [where, name]] of Object.entries(plan.places)) city.places[id] = { ...spotOf(city, where), name };
  for (const [id, where] of Object.entries(plan.phones)) {
    const spot = spotOf(city, where);
    city.phones[id] = spot;
    city.places[id] = { ...spot, name: 'таксофон' };
  }
  for (const [id, [where, kind, name]] of Object.entries(plan.garages)) {
    // The garage itself lies 62 behind the footway, while `front` is 12 short of the footway's
    // outer edge. The place of the same id points at the garage, not at its front.
    const { x, y, a } = spotOf(city, where, 62);
    const front = spotOf(city, where, -12);
    city.garages[id] = { id, name, kind, x, y, a, front, open: kind !== 'deliver', busy: 0, inside: false, car: null };
    city.places[id] = { x, y, name };
  }
  // This has to wait until the roads are complete, since it also sets their `bridge` flag, which
  // later decides whether trees and parked cars may stand there.
  for (const road of city.roads) addDecks(city, road);
}

const roadOf = (kind: plan.StreetKind, pts: number[]): Omit<Road, 'name'> => ({
  pts,
  kind,
  w: plan.widthOf[kind],
  sl: plan.footwayOf[kind],
  sr: plan.footwayOf[kind],
});

function layStreet(city: City, isDown: boolean, line: number, from: number): void {
  const kind = plan.kindOf(isDown, line, from);
  const ends = isDown
    ? [crossing(line, from), crossing(line, from + 1)]
    : [crossing(from, line), crossing(from + 1, line)];
  const { name, once } = nameAt((isDown ? plan.downward : plan.across)[line]!, from);
  const named = { name, ...(once && { once }) };
  // A blind alley begins at a crossing of its own.
  const alleys = plan.alleys
    .map(([where, length, alley]) => ({ ...addressOf(where), length, alley, where }))
    .filter((one) => one.isDown === isDown && one.line === line && Math.floor(one.at) === from)
    .sort((one, other) => one.at - other.at);
  // Each alley cuts the stretch, so that its mouth is an end point of roads. Alleys at 3.25 and
  // 3.6 give three pieces, 3 to 3.25, 3.25 to 3.6 and 3.6 to 4, plus two lanes. The sorting above
  // matters, because every piece begins where the last one ended.
  let begin = ends[0]!;
  for (const { length, alley, ...address } of alleys) {
    const { x, y, a } = middleOf(address);
    city.roads.push({ ...roadOf(kind, [...begin, x, y]), ...named });
    const across = a + (Math.PI / 2) * address.side;
    // The length counts from the middle of the street, not from its kerb.
    const end = [x + Math.cos(across) * length, y + Math.sin(across) * length];
    const road = { ...roadOf('lane', [x, y, ...end]), name: alley };
    city.roads.push(road);
    // It is the same object as in `city.roads`, so a flag set on one is seen in both lists.
    city.alleys.push(road);
    begin = [x, y];
  }
  city.roads.push({ ...roadOf(kind, [...begin, ...ends[1]!]), ...named });
  // Signals are set from the streets that run across only; those that run down are looked up
  // below.
  if (isDown) return;
  if (kind === 'side') return;
  for (const column of [from, from + 1]) {
    // Looks at the street above and the one below the crossing. A signal needs one of them to
    // exist and to be more than a side street.
    const isBroad = [line - 1, line].some(
      (row) => row >= 0 && row < 9 && hasStreet(true, column, row) && plan.kindOf(true, column, row) !== 'side',
    );
    const [x, y] = crossing(column, line);
    // Two neighbouring stretches share a crossing. Comparing exactly is enough, because `crossing`
    // computes the same numbers both times.
    if (isBroad && !city.pois.some((poi) => poi.x === x && poi.y === y)) city.pois.push({ kind: 'sig', x, y });
  }
}

/** Where a street meets water it becomes a bridge. */
function addDecks(city: City, road: Road): void {
  // Walks the road in steps of 10, and the loop runs past the end so that water reaching the last
  // point still closes its deck. Wet from 120 to 200 and dry at 210 gives a deck from 75 to 255,
  // cut off at the road's ends.
  const cum = cumLen(road.pts);
  let begun = -1;
  for (let s = 0; s <= cum.at(-1)! + 10; s += 10) {
    const [x, y] = pointAt(road.pts, cum, s);
    const isWet = s <= cum.at(-1)! && city.water.some((ring) => inRing(x, y, ring));
    if (isWet && begun < 0) begun = s;
    if (isWet || begun < 0) continue;
    city.decks.push(deckOf(road, Math.max(0, begun - 45), Math.min(cum.at(-1)!, s + 45)));
    road.bridge = true;
    begun = -1;
  }
}

export interface Block {
  column: number;
  row: number;
  /** Its four corners inside of the footways: north-west, then clockwise. */
  quad: number[];
  estate?: plan.Estate;
}

/** The land between streets. */
export function blocksOf(): Block[] {
  const blocks: Block[] = [];
  for (let row = 0; row < plan.rows.length - 1; row++)
    for (let column = 0; column < plan.columns.length - 1; column++) {
      const estate = plan.estates[`${column},${row}`];
      if (estate === 'pond') continue;
      const corners = [
        ...crossing(column, row),
        ...crossing(column + 1, row),
        ...crossing(column + 1, row + 1),
        ...crossing(column, row + 1),
      ];
      const reach = (isDown: boolean, line: number, from: number) => {
        const kind = plan.kindOf(isDown, line, from);
        return plan.widthOf[kind] / 2 + plan.footwayOf[kind];
      };
      // In the order of the edges between the corners: top, right, bottom, left. `inset` gets one
      // width for each edge, so the two lists must stay in step.
      const widths = [
        reach(false, row, column),
        reach(true, column + 1, row),
        reach(false, row + 1, column),
        reach(true, column, row),
      ];
      blocks.push({ column, row, quad: inset(corners, widths), ...(estate && { estate }) });
    }
  return blocks;
}

/** What must stay free: alleys, gates of garages, water. */
export function isKept(city: City, x: number, y: number, pad = 0): boolean {
  for (const { pts, w, sl } of city.alleys) {
    // A lane has exactly two points. The test takes the upright box around them, with 20 more at
    // the bottom.
    const [ax, ay, bx, by] = pts as [number, number, number, number];
    const reach = w / 2 + sl + pad;
    if (x < Math.min(ax, bx) - reach || x > Math.max(ax, bx) + reach) continue;
    if (y < Math.min(ay, by) - reach || y > Math.max(ay, by) + reach + 20) continue;
    return true;
  }
  if (Object.values(city.garages).some((garage) => dist(garage.x, garage.y, x, y) < 78 + pad)) return true;
  // Besides the point itself, 50 to its left and right are tried; `pad` plays no part here.
  return city.water.some((ring) => inRing(x, y, ring) || inRing(x + 50, y, ring) || inRing(x - 50, y, ring));
}
