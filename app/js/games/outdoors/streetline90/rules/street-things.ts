/*
 * Fills the laid-out city with things to walk into, parking places and painted lines. `furnish`
 * sets the phones first, walks along both sides of the open streets, then hands over to the
 * crossings and the yards. Positions come from fixed steps and from hashes of coordinates, not
 * from the world's random numbers. Roads with their bridge flags, alleys, garages, places, yards
 * and net nodes must be there before it runs.
 */
import type { City } from './city.ts';
import { cumLen, dist, hash2, inRing, pointAt, type Spot } from './core.ts';
import { blocksOf, isKept } from './streets.ts';
import { wallDistance } from './yards.ts';

export type PropType =
  'lamp' | 'tree' | 'block' | 'bench' | 'phone' | 'kiosk' | 'bin' | 'figure' | 'sign' | 'flowers' | 'cart';

/** What stands in the street and can be walked into. */
export interface Prop extends Spot {
  type: PropType;
  a: number;
  /** Which of several it is. */
  v: number;
  down?: boolean;
  downA?: number;
}

/** What stops a car: how wide it is. Lamps only stop slow ones. */
export const bulk: Readonly<Partial<Record<PropType, number>>> = {
  tree: 5,
  lamp: 3,
  block: 16,
  phone: 9,
  kiosk: 24,
  figure: 14,
  cart: 14,
};

const addProp = (city: City, type: PropType, x: number, y: number, a = 0, v = hash2(Math.round(x), Math.round(y), 8)) =>
  void city.props.push({ type, x, y, a, v });

/** Lamps, trees, benches, crossings, places to park: all that streets need. */
export function furnish(city: City): void {
  for (const [id, phone] of Object.entries(city.phones))
    addProp(city, 'phone', phone.x, phone.y, 0, Number(id.slice(2)));
  // Only phones and the fronts of garages keep their surroundings free; the props set below are
  // not compared with each other.
  const kept = [...Object.values(city.phones), ...Object.values(city.garages).map(({ front }) => front)];
  const isFree = (x: number, y: number, room: number) => kept.every((one) => dist(one.x, one.y, x, y) > room);
  for (const road of city.roads) {
    if (road.closed || road.kind === 'lane') continue;
    const cum = cumLen(road.pts);
    const length = cum.at(-1)!;
    for (const side of [-1, 1]) {
      const kerb = road.w / 2;
      const spot = (s: number, off: number) => {
        const [x, y, a] = pointAt(road.pts, cum, s);
        return { x: x - Math.sin(a) * off * side, y: y + Math.cos(a) * off * side, a };
      };
      // The right side starts 165 later, half a step, so lamps alternate across the street. On a
      // road 700 long the left gets 150 and 480, the right only 315.
      for (let s = 150 + (side > 0 ? 165 : 0); s < length - 130; s += 330) {
        const { x, y, a } = spot(s, kerb + 7);
        if (isFree(x, y, 44)) addProp(city, 'lamp', x, y, a - (Math.PI / 2) * side);
      }
      for (let s = 165; s < length - 150 && !road.bridge; s += 92) {
        const { x, y } = spot(s, kerb + road.sl - 7);
        // A bench can only come where the first hash has refused a tree, since both ask for the
        // same free ground.
        if (hash2(Math.round(x), Math.round(y), 1) < 0.74 && isFree(x, y, 62) && !isKept(city, x, y, 12))
          addProp(city, 'tree', x, y);
        else if (hash2(Math.round(x), Math.round(y), 2) < 0.28 && isFree(x, y, 62) && !isKept(city, x, y, 12))
          addProp(city, 'bench', x, y, spot(s, 0).a + (side > 0 ? Math.PI : 0));
      }
      for (let s = 235; s < length - 235 && !road.bridge; s += 64) {
        // Parked cars stand inside the kerb and face the way their side drives, hence the half
        // turn on the left.
        const { x, y, a } = spot(s, kerb - (road.kind === 'side' ? 3 : 9));
        const isTaken = Object.values(city.places).some((place) => dist(place.x, place.y, x, y) < 74);
        if (!isTaken && isFree(x, y, 84) && !isNearAlley(city, x, y))
          city.spots.push({ x, y, a: side > 0 ? a : a + Math.PI });
      }
    }
  }
  paintCrossings(city);
  plantYards(city);
}

/**
 * A lane's first point is its mouth on the street, so this keeps parked cars away from the
 * turning.
 */
const isNearAlley = (city: City, x: number, y: number) =>
  city.roads.some(({ kind, pts }) => kind === 'lane' && dist(pts[0]!, pts[1]!, x, y) < 130);

function paintCrossings(city: City): void {
  for (const { x, y, arms, light } of city.net.nodes) {
    if (arms.length < 3) continue;
    for (const { ux, uy, d, hw, seg } of arms) {
      const { kind, closed } = city.roads[seg]!;
      if (kind === 'lane' || closed) continue;
      const [mx, my] = [x + ux * (d - 24), y + uy * (d - 24)];
      const zebra: [number, number, number, number] = [mx + uy * hw, my - ux * hw, mx - uy * hw, my + ux * hw];
      const bb: [number, number, number, number] = [mx - hw - 20, my - hw - 20, mx + hw + 20, my + hw + 20];
      city.ground.push({ t: 'zebra', zebra, bb });
      // Whoever comes stops before this line; on his own half only.
      const [sx, sy] = [x + ux * (d - 2), y + uy * (d - 2)];
      // An arm points away from its node, so this half, on the left looking outwards, belongs to
      // those who come in. A negative `light` gets no line.
      if (light >= 0) city.ground.push({ t: 'stop', line: [sx, sy, sx + uy * hw, sy - ux * hw], bb });
    }
  }
}

function plantYards(city: City): void {
  const out: number[] = [];
  for (const { column, row, quad, estate } of blocksOf()) {
    if (estate) continue;
    for (let attempt = 0; attempt < 60; attempt++) {
      const [u, v] = [hash2(column, row, attempt * 2 + 400), hash2(row, column, attempt * 2 + 401)];
      // `u` runs along the top edge and `v` down the left one. That spans a parallelogram, which
      // the block seldom is, so `inRing` must drop points that fall outside.
      const x = quad[0]! + (quad[2]! - quad[0]!) * u + (quad[6]! - quad[0]!) * v;
      const y = quad[1]! + (quad[3]! - quad[1]!) * u + (quad[7]! - quad[1]!) * v;
      if (!inRing(x, y, quad) || isKept(city, x, y, 14) || wallDistance(city, x, y, 36, out) < 34) continue;
      if (city.yards.some((yard) => dist(yard.x, yard.y, x, y) < (yard.type === 'hockey' ? 210 : 74))) continue;
      addProp(city, 'tree', x, y);
    }
  }
}
