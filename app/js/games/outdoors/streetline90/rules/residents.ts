/*
 * Works out once per city who sits, sells, fishes, plays or guards where, and then brings these
 * people into the world as the player moves about. The list is kept per city, and a resident's
 * index in it is also his key in the world's residents map, so the order of the list must not
 * change while a world uses it. Each call compares every entry with that map and with the distance
 * to the player before it spawns anybody.
 */
import type { City } from './city.ts';
import { dist2, hash2, type Spot } from './core.ts';
import { GANGS } from './people.ts';
import type { PedState } from './records.ts';
import { blocksOf } from './streets.ts';
import type { World } from './world.ts';

/** Somebody who is always there: on his bench, behind his stall, at the water, in goal. */
interface Resident extends Spot {
  type: string;
  a: number;
  state: PedState;
  /** The middle of what is played on, and how it lies. */
  pitch?: Spot & { a: number };
}

/**
 * Settled on first use and kept as long as the city lives; props or buildings added later bring no
 * new residents.
 */
const residentsOf = new WeakMap<City, Resident[]>();

function settle(city: City): Resident[] {
  const list: Resident[] = [];
  // A spot that is not walkable is dropped, not moved.
  const idle = (type: string, x: number, y: number, a: number) => {
    if (city.walkable(x, y)) list.push({ type, x, y, a, state: 'idle' });
  };
  for (const [id, { type, x, y, a }] of city.props.entries()) {
    const share = hash2(id, 4, 19);
    if (type === 'bench' && share < 0.34) {
      // A share below 0.34 times 17.6 stays below 6, so the index fits the six names: 0.2 gives
      // 3.52 and thus the student.
      const sitter = ['babushka', 'babushka', 'professor', 'student', 'officer', 'musician'][Math.floor(share * 17.6)]!;
      idle(sitter, x + Math.cos(a) * (share < 0.17 ? 8 : -8), y + Math.sin(a) * 8, a - Math.PI / 2);
    }
    if (type === 'kiosk')
      for (const at of [0, 1, 2])
        idle(['worker', 'fisher', 'civ'][at]!, x - 14 + at * 15, y + 36 + at * 3, -Math.PI / 2);
  }
  for (const { kind, cx, cy, id } of city.buildings) {
    if (kind !== 'stall') continue;
    idle('trader', cx, cy + 29, Math.PI / 2);
    if (hash2(id, 1, 5) < 0.6) idle(hash2(id, 2, 5) < 0.5 ? 'babushka' : 'civ', cx + 12, cy + 48, -Math.PI / 2);
  }
  for (let at = 0; at < 44; at++) {
    const isWest = at % 2 === 0;
    const y = 2400 + at * 108;
    // Even numbers look for the west bank, odd ones for the east. The fisher stands 25 units back
    // from the water found.
    const bank = city.nearestPoint(isWest ? 7660 : 9850, y, (x, py) => city.isWater(x, py), 260);
    if (bank && hash2(at, 3, 8) < 0.6) idle('fisher', bank[0] + (isWest ? -25 : 25), y, isWest ? 0 : Math.PI);
  }
  for (const pitch of city.yards)
    if (pitch.type === 'hockey')
      for (let player = 0; player < 6; player++)
        list.push({
          type: 'hockey',
          x: pitch.x + (player - 2.5) * 44,
          y: pitch.y + (player % 2 ? 24 : -24),
          a: 0,
          state: 'play',
          pitch,
        });
  for (const { home, ped } of GANGS) {
    const block = blocksOf().find(({ column, row }) => column === home[0] && row === home[1]);
    if (!block) continue;
    // The middle of the diagonal between two opposite corners.
    const [x, y] = [(block.quad[0]! + block.quad[4]!) / 2, (block.quad[1]! + block.quad[5]!) / 2];
    for (let guard = 0; guard < 4; guard++) {
      const spot = city.nearestPoint(
        x + (guard - 1.5) * 160,
        y + (guard % 2 ? 120 : -120),
        (px, py) => city.walkable(px, py),
        400,
      );
      if (spot) list.push({ type: ped, x: spot[0], y: spot[1], a: guard * 1.6, state: 'guard' });
    }
  }
  return list;
}

/** They come when nobody looks, and go home when nobody is near. */
export function callResidents(world: World): void {
  const { city, px, py, residents } = world;
  let list = residentsOf.get(city);
  if (!list) residentsOf.set(city, (list = settle(city)));
  for (const [id, { type, x, y, a, state, pitch }] of list.entries()) {
    const there = residents.get(id);
    if (there) {
      // Somebody removed alive is forgotten now and may return on a later call. The dead stay in
      // the map, so nobody replaces them.
      if (there.removed && !there.dead) residents.delete(id);
      continue;
    }
    const away = dist2(x, y, px, py);
    // During the first two seconds people may appear close by; after that only between 950 and
    // 1500 units away.
    if (away > 1500 ** 2 || (world.time > 2 && away < 950 ** 2)) continue;
    const ped = world.spawnPed(type, x, y, { a, state });
    ped.faceA = a;
    if (state === 'guard') ped.post = { x, y };
    if (pitch) ped.pitch = pitch;
    residents.set(id, ped);
  }
}
