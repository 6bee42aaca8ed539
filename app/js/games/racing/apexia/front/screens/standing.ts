import { isOpen } from '../../festival/contest.ts';
import { TYPES } from '../../festival/events.ts';
import { isAtStart } from '../../festival/gps.ts';
import type { EventDef } from '../../festival/records.ts';
import type { Menus } from '../menus.ts';
import { starts } from './festival.ts';
import { garage } from './garage.ts';

export interface Standing {
  text: string;
  sub: string;
  act(): void;
}

/** What one may begin or enter where the car stands. */
export function standing(menus: Menus): Standing | null {
  const { race, veh, profile, world, events } = menus.g;
  // Whoever has driven into the river does not get out of it by himself.
  if (veh.waterT > 2) return { text: 'Сыровато', sub: 'Вернуться на дорогу', act: () => menus.g.resetCar() };
  if (race || veh.speed > 14) return null;
  const isNear = (x: number, z: number, reach: number) => Math.hypot(x - veh.x, z - veh.z) < reach;
  const found = events.filter(
    (one) =>
      isOpen(profile, one) &&
      !(one.id === 'prologue' && profile.prologue && profile.credits > 3000) &&
      isAtStart(menus.g, one),
  );
  // Two races may begin at one place: what has not been won yet is named first.
  const isWon = ({ id }: EventDef) => (profile.results[id]?.place === 1 ? 1 : 0);
  const evs = found.toSorted((one, other) => isWon(one) - isWon(other));
  if (evs.length)
    return {
      text: evs.map(({ name }) => name).join(' · '),
      sub: TYPES[evs[0]!.type].name,
      act: () => starts(menus, evs),
    };
  const out = world.map.OUTPOSTS.find(({ id, x, z }) => profile.outposts.includes(id) && isNear(x, z, 12));
  return out ? { text: out.name, sub: 'Гараж', act: () => garage(menus) } : null;
}
