/*
 * Works out whether an aim may be fulfilled yet and at which points there is still work for it.
 * Both answers are read afresh from the current state of the game, and nothing is changed here. A
 * required aim that has failed keeps the last one from ever falling due, since only "done" counts.
 */
import type { Game } from './game.ts';
import type { Objective } from './records.ts';

/** Whether all else that must be done is done, so that the last aim counts. */
export const isDue = ({ objectives }: Game, goal: Objective): boolean =>
  goal.state === 'open' &&
  (!goal.last || objectives.every((one) => one === goal || one.optional || one.state === 'done'));

export interface Place {
  x: number;
  y: number;
  z: number;
  id: string;
}

/** Where there is still something to do for an aim. */
export function placesOf(game: Game, goal: Objective): Place[] {
  const { def, actors, targets, tanks, pickups, items } = game;
  const { type, ids = [] } = goal;
  const wanted = new Set(ids);
  if (type === 'do') return def.plants.filter(({ id, done }) => wanted.has(id) && !done);
  // Goods have no id of their own, so the item's id takes its place.
  if (type === 'item')
    return pickups.flatMap((good) =>
      good.item && wanted.has(good.item) && !items.includes(good.item) ? [{ ...good, id: good.item }] : [],
    );
  if (type === 'down') {
    return [
      ...targets.filter(({ id, down }) => wanted.has(id) && !down),
      ...tanks.filter(({ id, dead }) => wanted.has(id) && !dead),
      ...actors.flatMap((one) =>
        one.id && wanted.has(one.id) && !one.dead && one.ai.state !== 'surrender' ? [{ ...one, id: one.id }] : [],
      ),
    ];
  }
  // Whoever is freed drops out, even when the aim is to have him saved.
  if (type === 'free' || type === 'saved')
    return actors.flatMap((one) =>
      one.id && wanted.has(one.id) && !one.freed && !one.dead ? [{ x: one.x, y: one.y, z: one.z, id: one.id }] : [],
    );
  // An aim of type "stealth" has no place and ends with an empty list.
  const zone = type === 'reach' ? def.zones.find(({ id }) => id === goal.id) : undefined;
  if (!zone) return [];
  const [x, z] = [(zone.x0 + zone.x1) / 2, (zone.z0 + zone.z1) / 2];
  return [{ x, y: game.W.groundAt(x, z), z, id: zone.id }];
}
