/*
 * Puts items, people, beasts and anomalies into the running level on request, and takes the living
 * and the anomalies out again. An unknown name adds nothing. Whoever or whatever needs a place
 * gets it from spawnSpot and is marked as spawned, which is how clearSpawned later tells guests
 * from the level's own. Items go to the bag without that mark and stay.
 */
import { makeHuman, makeMutant, templates } from '../minds/actors.ts';
import { markHazards, newAnomaly } from './anomalies.ts';
import { addItem } from './bag.ts';
import type { Game } from './game.ts';
import { IT } from './items.ts';
import type { Actor, Anomaly, Attitude, Item } from './records.ts';
import { ANOMALIES, MUTANTS } from './tables.ts';

/**
 * How far ahead to look, and the running number within a group, which moves each one further
 * aside.
 */
interface Place {
  dist?: number;
  i?: number;
}

/** A free point before the player: straight ahead, then by turns right and left. */
export function spawnSpot(game: Game, dist: number, i = 0, gap = 1.6): { x: number; y: number; z: number } {
  const { player, world } = game;
  const [sin, cos] = [Math.sin(player.yaw), Math.cos(player.yaw)];
  // With a gap of 1.6, the numbers 0 to 4 give 0, 1.6, −1.6, 3.2 and −3.2.
  const aside = i === 0 ? 0 : (i % 2 ? 1 : -1) * Math.ceil(i / 2) * gap;
  for (let d = dist; d >= 1.5; d--) {
    // The right hand lies at −x when one looks along +z.
    const cell = world.nav.nearestOK(player.x + sin * d - cos * aside, player.z + cos * d + sin * aside, 2);
    if (cell < 0) continue;
    const [x, z] = world.nav.pointOf(cell);
    const y = world.nav.navH[cell]!;
    // The spot must be in sight at 0.9 above its floor, or someone could appear behind a wall;
    // otherwise the search comes one metre nearer.
    if (world.los(player.x, game.eye, player.z, x, y + 0.9, z)) return { x, y, z };
  }
  // Nothing suited, so it is the point just ahead at the player's own height; callers can count on
  // getting a place.
  return { x: player.x + sin * 1.5, y: player.y, z: player.z + cos * 1.5 };
}

export function spawnItems(game: Game, id: string, n = 1): Item[] {
  const def = IT[id];
  if (!def || def.kind === 'quest' || id === 'bolt') return [];
  const made = Array.from({ length: n }, () => addItem(game, { id, cond: 1, ...(def.mag && { mag: def.mag }) })!);
  const name = game.inLanguage(def.name);
  // One message for the whole lot, such as a name followed by ×3; with n at 0 there is none.
  if (made.length) game.emit({ t: 'pickup', id, name: made.length > 1 ? `${name} ×${made.length}` : name });
  return made;
}

const facing = ({ player }: Game) => player.yaw + Math.PI;

export function spawnHuman(
  game: Game,
  template: string,
  { dist = 7, i = 0, weapon, attitude }: Place & { weapon?: string; attitude?: Attitude } = {},
): Actor | undefined {
  if (!templates[template]) return undefined;
  const { x, y, z } = spawnSpot(game, dist, i);
  const more = { ...(weapon && { weapon }), ...(attitude && { attitude }) };
  const actor = makeHuman(game, { tpl: template, x, z, yaw: facing(game), beh: 'wander', leash: 8, ...more });
  // The height comes from spawnSpot, as makeHuman is given only x and z.
  Object.assign(actor, { y, spawned: true });
  game.actors.push(actor);
  return actor;
}

export function spawnMutant(game: Game, type: string, { dist = 10, i = 0 }: Place = {}): Actor | undefined {
  if (!MUTANTS[type]) return undefined;
  const { x, y, z } = spawnSpot(game, dist, i);
  const actor = makeMutant(game, { type, x, z, yaw: facing(game), home: 20 });
  Object.assign(actor, { y, spawned: true });
  game.actors.push(actor);
  return actor;
}

export function spawnAnomaly(game: Game, type: string, { dist, i = 0 }: Place = {}): Anomaly | undefined {
  const def = ANOMALIES[type];
  if (!def) return undefined;
  // The gap leaves one metre between neighbours: a radius of 2 gives a distance of 6 and a gap of
  // 5.
  const { x, y, z } = spawnSpot(game, dist ?? Math.ceil(def.r + 4), i, def.r * 2 + 1);
  const one = { ...newAnomaly(game, type, x, z, y), spawned: true };
  game.anomalies.push(one);
  game.world.nav.markCost(x, z, one.r + 1.2, 12);
  return one;
}

/** Takes away all that was called here. */
export function clearSpawned(game: Game): number {
  const guests = game.actors.filter(({ spawned }) => spawned);
  const traps = game.anomalies.filter(({ spawned }) => spawned);
  // Hidden before they leave the list, since another actor's ai may still hold one as its target.
  for (const guest of guests) guest.hidden = true;
  game.actors = game.actors.filter(({ spawned }) => !spawned);
  game.anomalies = game.anomalies.filter(({ spawned }) => !spawned);
  // Has to follow the filtering, so that it works from the anomalies that remain.
  markHazards(game);
  return guests.length + traps.length;
}
