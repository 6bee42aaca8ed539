/*
 * Lays the tram lines as closed rings of rail and drives the trams round them. `tracks` builds the
 * rings once for each city, `lay` puts three trams on each, and `step` then moves one tram at a
 * time. A tram is really just a distance `s` along its ring, the place of its front; `placeTram`
 * derives both cars from it, so it must run after each change of `s`. `freeAhead` limits the speed
 * for bends and for whatever is on the rails.
 */
import type { City } from './city.ts';
import { cumLen, dist, insideCar, pointAt } from './core.ts';
import { bezier } from './net.ts';
import { tramRings } from './plan.ts';
import type { Entity, Tram as TramRecord } from './records.ts';
import { crossing } from './streets.ts';
import type { World } from './world.ts';

const CAR_L = 146;
const GAP = 10;
/** The rails lie to the right of the street's middle. */
const aside = 19;
const speed = 128;
const found: Entity[] = [];

interface Track {
  line: string;
  pts: number[];
  cum: Float32Array;
  stops: number[];
}

/**
 * Held weakly, so the rings go when their city does.
 */
const tracksOf = new WeakMap<City, Track[]>();

/** Both lines, with corners that a tram can take. */
export function tracks(city: City): Track[] {
  let known = tracksOf.get(city);
  if (!known) tracksOf.set(city, (known = tramRings.map((ring) => layTrack(ring))));
  return known;
}

function layTrack({ name, left, top, right, bottom }: (typeof tramRings)[number]): Track {
  // Goes clockwise from the top left. Each loop leaves out its last corner, which the next one
  // begins with, so no crossing comes twice.
  const way: [number, number][] = [];
  for (let column = left; column < right; column++) way.push(crossing(column, top));
  for (let row = top; row < bottom; row++) way.push(crossing(right, row));
  for (let column = right; column > left; column--) way.push(crossing(column, bottom));
  for (let row = bottom; row > top; row--) way.push(crossing(left, row));
  const pts: number[] = [];
  const middles: [number, number][] = [];
  for (const [at, [x, y]] of way.entries()) {
    const [bx, by] = way[(at + way.length - 1) % way.length]!;
    const [nx, ny] = way[(at + 1) % way.length]!;
    const [before, after] = [Math.atan2(y - by, x - bx), Math.atan2(ny - y, nx - x)];
    // Streets wobble, so only a turn of more than 30 degrees counts as a corner and gets the long
    // curve.
    const isCorner = Math.abs(Math.sin(after - before)) > 0.5;
    const reach = isCorner ? 118 : 34;
    const point = (angle: number, along: number) => [
      x + Math.cos(angle) * along - Math.sin(angle) * aside,
      y + Math.sin(angle) * along + Math.cos(angle) * aside,
    ];
    const [p0, p3] = [point(before, -reach), point(after, reach)];
    pts.push(...bezier(p0, point(before, -reach * 0.42), point(after, reach * 0.42), p3, isCorner ? 10 : 3));
    middles.push([(x + nx) / 2, (y + ny) / 2]);
  }
  // Repeating the first point closes the ring, and the last entry of `cum` becomes the length of a
  // whole round.
  pts.push(pts[0]!, pts[1]!);
  const cum = cumLen(pts);
  // It stops in every second street.
  const stops = middles.flatMap(([x, y], at) => {
    if (at % 2) return [];
    // Tries the ring every 20 and keeps the sample nearest to the middle of the street.
    let [best, least] = [0, Number.POSITIVE_INFINITY];
    for (let s = 0; s < cum.at(-1)!; s += 20) {
      const [px, py] = pointAt(pts, cum, s);
      const away = dist(px, py, x, y);
      if (away < least) [best, least] = [s, away];
    }
    return [best];
  });
  // `nextStop` and the counting in `step` rely on stops in the order of travel.
  return { line: name, pts, cum, stops: stops.sort((a, b) => a - b) };
}

/** A tram is always right. It only has to get there. */
export const Tram = {
  CAR_L,
  GAP,
  tracks,

  lay(city: City): TramRecord[] {
    return tracks(city).flatMap(({ line, pts, cum, stops }) =>
      [0, 1, 2].map((at) => {
        // Spreads the three evenly: on a ring of 3000 they start at 200, 1200 and 2200.
        const s = (cum.at(-1)! * (at + 0.2)) / 3;
        const tram: TramRecord = {
          line,
          path: { pts, cum, closed: true },
          s,
          v: 0,
          cars: [],
          wait: 0,
          stop: 0,
          stops,
          bell: 0,
          held: 0,
        };
        for (let car = 0; car < 2; car++)
          tram.cars.push({ kind: 'tram', x: 0, y: 0, a: 0, vx: 0, vy: 0, m: { L: CAR_L, W: 25 }, tram });
        // Needs `s` to be set. Placing follows at once, as the cars were made at 0, 0.
        tram.stop = nextStop(tram);
        Tram.placeTram(tram);
        return tram;
      }),
    );
  },

  placeTram(tram: TramRecord): void {
    const { pts, cum, closed } = tram.path;
    const length = cum.at(-1)!;
    // The second car can lie before the start of the ring, and `%` keeps the minus sign. With a
    // length of 3000, −50 becomes 2950.
    const point = (s: number) => pointAt(pts, cum, closed ? ((s % length) + length) % length : s);
    for (const [k, car] of tram.cars.entries()) {
      // The middle of the first car is 73 behind the front of the tram, that of the second 229.
      const s = tram.s - k * (CAR_L + GAP) - CAR_L / 2;
      // Each car rests on two points of the rail and takes the line between them, so it cuts
      // across the inside of a bend.
      const [front, back] = [point(s + 0.42 * CAR_L), point(s - 0.42 * CAR_L)];
      car.x = (front[0] + back[0]) / 2;
      car.y = (front[1] + back[1]) / 2;
      car.a = Math.atan2(front[1] - back[1], front[0] - back[0]);
      car.vx = Math.cos(car.a) * tram.v;
      car.vy = Math.sin(car.a) * tram.v;
    }
  },

  step(world: World, tram: TramRecord, dt: number): void {
    const { cum } = tram.path;
    const length = cum.at(-1)!;
    // Wraps round the ring, so a stop beyond the start is still ahead.
    const toStop = (tram.stops[tram.stop]! - tram.s + length) % length;
    if (tram.wait > 0) {
      tram.wait -= dt;
      tram.v = 0;
      // The stop is counted on only when the waiting ends, so until then `tram.stop` names the one
      // where it stands.
      if (tram.wait <= 0) tram.stop = (tram.stop + 1) % tram.stops.length;
    } else {
      // The root is the speed from which braking at 60 ends at the stop: with 120 to go it gives
      // 120, plus 4 so that the tram never stalls just short of it.
      const limit = Math.min(speed, Math.sqrt(2 * 60 * toStop) + 4, freeAhead(world, tram));
      tram.v += Math.max(-190 * dt, Math.min(52 * dt, limit - tram.v));
      tram.v = Math.max(0, tram.v);
      if (toStop < 4) {
        tram.wait = 7;
        tram.v = 0;
        world.emit('tramStop', { tram, stop: tram.stop });
      }
    }
    tram.s = (tram.s + tram.v * dt) % length;
    Tram.placeTram(tram);
  },
};

/**
 * Stops less than 60 ahead are passed over. When none is left, `findIndex` gives −1 and the first
 * stop of the ring is taken.
 */
const nextStop = ({ stops, s }: TramRecord): number =>
  Math.max(
    0,
    stops.findIndex((stop) => stop > s + 60),
  );

/** How fast it may go for what stands on the rails; it rings before it brakes. */
function freeAhead(world: World, tram: TramRecord): number {
  const { pts, cum } = tram.path;
  const length = cum.at(-1)!;
  const head = tram.cars[0]!;
  const [, , here] = pointAt(pts, cum, tram.s);
  const [, , there] = pointAt(pts, cum, (tram.s + 90) % length);
  // The second part compares the first car with the rail at its front, which keeps the tram slow
  // until that car is round the bend.
  const bend = Math.abs(Math.sin(there - here)) + Math.abs(Math.sin(head.a - here));
  let limit = bend > 0.25 ? 62 : speed;
  const reach = 40 + tram.v * 1.1;
  // Measured from the middle of the first car, hence half its length on top of the reach.
  const around = world.near(head.x, head.y, CAR_L / 2 + reach + 40, found);
  for (let ahead = 8; ahead < reach; ahead += 16) {
    const [x, y] = pointAt(pts, cum, (tram.s + ahead) % length);
    for (const entity of around) {
      if (entity.kind === 'tram' ? entity.tram === tram : entity.kind === 'ped' && entity.dead) continue;
      const isThere = entity.kind === 'ped' ? dist(entity.x, entity.y, x, y) < 20 : insideCar(entity, x, y, 14);
      if (!isThere) continue;
      if (tram.bell < world.time && entity.kind !== 'tram') {
        tram.bell = world.time + 2.6;
        world.event('bell', head.x, head.y);
      }
      // Points are tried from near to far, so the first hit decides. Something at 40 leaves a
      // speed of 30.8, at 8 none.
      limit = Math.min(limit, Math.max(0, ahead - 18) * 1.4);
      // Whoever stands in its way for long is moved out of it.
      tram.held = tram.v < 3 && entity.kind === 'car' ? tram.held + 1 / 60 : tram.held;
      // After five seconds of standing behind a car, counted at sixty steps a second, the tram
      // creeps on at 26 in spite of it.
      return tram.held > 5 && entity.kind === 'car' ? 26 : limit;
    }
  }
  // The count runs down as slowly as it grew, so a short gap does not start the wait afresh.
  tram.held = Math.max(0, tram.held - 1 / 60);
  return limit;
}
