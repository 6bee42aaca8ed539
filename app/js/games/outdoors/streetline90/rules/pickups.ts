/*
 * Builds the list of things to pick up from fixed hashes and indices, so the same city and
 * progress give the same list. Each candidate is moved to a walkable point with room on both
 * sides, or dropped if there is none.
 */
import type { City } from './city.ts';
import { hash2 } from './core.ts';
import type { Progress, Story } from './game.ts';
import type { Pickup } from './records.ts';

/** Weapons, first aid, stashes and helmets lie in yards, always in the same ones. */
export function pickupsOf(city: City, { found, taken }: Progress, { FRENZIES }: Story): Pickup[] {
  const pickups: Pickup[] = [];
  const put = (id: string, type: string, x: number, y: number, respawn: number) => {
    const spot = city.nearestPoint(
      x,
      y,
      (px, py) => city.walkable(px, py) && city.walkable(px + 9, py) && city.walkable(px - 9, py),
      300,
    );
    if (!spot) return;
    pickups.push({
      id,
      type,
      x: spot[0],
      y: spot[1],
      active: true,
      respawn,
      t: 0,
      ...(respawn === 0 && { once: true }),
    });
  };
  const { yards } = city;
  const kinds = [
    'health',
    'stick',
    'pistol',
    'armor',
    'sawn',
    'health',
    'smg',
    'petard',
    'bribe',
    'molotov',
    'rifle',
    'health',
    'rocket',
  ];
  for (let at = 0; at < 52; at++) {
    const yard = yards[Math.floor(hash2(at, 11, 3) * yards.length)]!;
    put(`w${at}`, kinds[at % kinds.length]!, yard.x + 70, yard.y + 60, 150);
  }
  for (let at = 0; at < 40; at++) {
    const id = `s${at}`;
    // Spreads the stashes evenly over the list: with 80 yards they take 1, 3, 5 and so on.
    const yard = yards[Math.floor(((at + 0.5) / 40) * yards.length)]!;
    if (!found.includes(id)) put(id, at % 13 === 12 ? 'life' : 'money', yard.x - 74, yard.y + 22, 0);
  }
  for (const [id, { at }] of Object.entries(FRENZIES)) {
    const place = city.places[at]!;
    const away = city.net.nearestWalk(place.x, place.y)!;
    const { pts } = city.net.walkEdges[away.edge]!;
    // `taken` holds the bare key, while the pickup's id carries the prefix `f_`. It lies a third
    // of the way from the place to the first point of the nearest footway.
    if (!taken.includes(id)) put(`f_${id}`, 'frenzy', (place.x * 2 + pts[0]!) / 3, (place.y * 2 + pts[1]!) / 3, 0);
  }
  return pickups;
}
