import { hashText } from '#lib/hash-text.ts';
import type { Actor, Faction, Pose } from '../records.ts';
import { PEOPLE } from '../story/people.ts';
import type { BodyKind, Marker } from '../types.ts';
import { pose, spawnActor, turnTowards } from './actors.ts';
import { away, DT, wrapAngle } from './clock.ts';
import { shelterNear } from './emission.ts';
import type { Game } from './game.ts';
import { fireOf, markerOf } from './markers.ts';
import { isStuck, stepTo } from './steps.ts';

/**
 * `village/fire` is a seat at the fire, `village/3` the third post there, `village/bed` the marker `bed_village`, and
 * `village` anywhere in its yard.
 */
export type Spot = string;
/** From this hour on he is there, and does that. */
export type PlanRow = readonly [hour: number, spot: Spot, does?: Pose];

export interface Person {
  id: string;
  name: string;
  look: string;
  body: BodyKind;
  faction: Exclude<Faction, 'monster' | 'zombie'>;
  day: readonly PlanRow[];
  dialog: string;
  weapon?: string;
  /** Never leaves his post. */
  fixed?: boolean;
  immortal?: boolean;
  guard?: boolean;
  stationGuard?: boolean;
  hp?: number;
}

interface Standing {
  x: number;
  y: number;
  z: number;
  yaw: number | null;
}

/** Who ever sits at a fire, each with a seat of his own: nobody sits in anybody's lap. */
const guestsOf = (place: string): string[] =>
  PEOPLE.filter(({ day }) => day.some(([, spot]) => spot === `${place}/fire`)).map(({ id }) => id);

/** The marker that a spot names, if the land has it. */
function markerFor(game: Game, place: string, what: string | undefined, who: string): Marker | undefined {
  const { world } = game;
  if (!what) return;
  if (what === 'fire') return world.markers[`seat_${place}_${guestsOf(place).indexOf(who) + 1}`];
  if (/^\d/.test(what)) return world.markers[`post_${place}_${what}`] ?? world.markers[`stand_${place}_${what}`];
  return markerOf(world, `${what}_${place}`) ?? markerOf(world, what);
}

/** Who ever stands at a post: some have it by day, and others come home to it. */
const sharersOf = (spot: Spot): string[] =>
  PEOPLE.filter(({ day }) => day.some((row) => row[1] === spot)).map(({ id }) => id);

/** The first has the post itself, the next ones stand at his side. */
function standAt({ world }: Game, { x, y, z, yaw }: Marker, place: number): Standing {
  const post = { x, y, z, yaw: yaw ?? null };
  const sides = [0.5, -0.5, 1, 0];
  for (let tries = 0; place > 0 && tries < sides.length; tries++) {
    const angle = (yaw ?? 0) + sides[(place - 1 + tries) % sides.length]! * Math.PI;
    const beside = { x, y, z };
    world.move(beside, Math.cos(angle), Math.sin(angle));
    if (Math.hypot(beside.x - x, beside.y - y) < 0.85) continue;
    return { ...post, x: beside.x, y: beside.y, z: world.groundAt(beside.x, beside.y, z + 0.2).h };
  }
  return post;
}

export function spotOf(game: Game, spot: Spot, who: string): Standing {
  const { world } = game;
  const [place, what] = spot.split('/') as [string, string | undefined];
  const anchor = world.places[place] ?? world.places.tavrovsk!;
  const seed = hashText(`${who}/${spot}`);
  const marker = markerFor(game, place, what, who);
  if (marker) return standAt(game, marker, what === 'fire' ? 0 : sharersOf(spot).indexOf(who));
  const fire = fireOf(world, place);
  const middle = fire ?? anchor;
  const guests = what === 'fire' ? guestsOf(place) : [];
  const range = guests.length ? 2.3 + guests.length * 0.06 : 4 + (seed % 7);
  const first = guests.length ? (guests.indexOf(who) / guests.length) * Math.PI * 2 : ((seed % 360) / 180) * Math.PI;
  for (let tries = 0; tries < 12; tries++) {
    const angle = first + tries * (guests.length ? 0.35 : 2.4);
    const far = range + tries * 0.3;
    const [x, y] = [middle.x + Math.cos(angle) * far, middle.y + Math.sin(angle) * far];
    if (!world.walkable(x, y)) continue;
    const z = world.groundAt(x, y, (fire?.z ?? world.heightAt(x, y)) + 0.5).h;
    return { x, y, z, yaw: what === 'fire' ? angle + Math.PI : angle };
  }
  const [x, y] = world.nearestWalkable(middle.x, middle.y, 30) ?? [middle.x, middle.y];
  return { x, y, z: world.heightAt(x, y), yaw: null };
}

const rowAt = (person: Person, hour: number): number => {
  const row = person.day.findLastIndex(([from]) => from <= hour);
  return row < 0 ? person.day.length - 1 : row; // Before the first row it is still last night.
};

const byId = new Map(PEOPLE.map((person) => [person.id, person]));
export const personOf = (id: string): Person => byId.get(id)!;

export function settlePerson(game: Game, id: string): Actor {
  const person = personOf(id);
  const { name, look, body, faction, dialog, weapon = null, fixed = false, immortal = false, hp } = person;
  const row = rowAt(person, game.hour());
  const [, spot, does] = person.day[row]!;
  const { x, y, z, yaw } = spotOf(game, spot, id);
  const { guard = false, stationGuard = false } = person;
  const actor = spawnActor(game, faction, x, y, {
    name,
    extra: {
      person: id,
      look,
      body,
      dialog,
      weapon,
      immortal,
      guard,
      stationGuard,
      static: fixed,
      z,
      yaw: yaw ?? 0,
      plan: row,
      sit: seated(does),
      anim: does ?? 'idle',
    },
  });
  if (hp) Object.assign(actor, { hp, maxHp: hp });
  actor.home = { x, y, z, yaw, r: 5 };
  return actor;
}

const seated = (does: Pose | undefined): Pose | null =>
  does && ['sit', 'sleep', 'guitar'].includes(does) ? does : null;

/** How he sits or lies at this hour, if he does. */
export function seatOf(game: Game, id: string): Pose | null {
  const person = personOf(id);
  return game.flag(`${id}_out`) ? 'sit' : seated(person.day[rowAt(person, game.hour())]![2]);
}

/** Whoever is not fighting lives his day; whoever is no person of the tables strolls about his home. */
export function followPlan(game: Game, a: Actor) {
  if (game.emission.phase !== 'none') return takeCover(game, a);
  const person = a.person === null ? undefined : byId.get(a.person);
  if (!person) return stroll(game, a);
  const row = rowAt(person, game.hour());
  const [, spot, does = 'idle'] = person.day[row]!;
  if (a.plan !== row) {
    const { x, y, z, yaw } = spotOf(game, spot, person.id);
    Object.assign(a, { plan: row, goal: { x, y }, sit: null });
    a.home = { x, y, z, yaw, r: 5 };
  }
  if (!a.goal && away(a, a.home) > 3.5) a.goal = { x: a.home.x, y: a.home.y }; // A fight has led him away.
  if (a.goal) {
    // Ladders and decks are climbed when nobody looks.
    const isThere = a.online
      ? stepTo(game, a, a.goal, 1.5, 0.8) ||
        (game.tickN % 40 === a.id % 40 && isStuck(a) && isUnseen(game, a) && isUnseen(game, a.home))
      : away(a, a.goal) <= 3;
    if (!isThere) return;
    a.goal = null;
    Object.assign(a, { x: a.home.x, y: a.home.y, z: a.home.z });
  }
  a.sit = seated(does);
  a.vx = a.vy = 0;
  pose(a, does);
  a.animT += DT;
  if (a.home.yaw !== null) turnTowards(a, a.home.yaw, 2);
}

/** Behind the hero's back, behind a wall, or far away. */
function isUnseen({ player, world }: Game, one: { x: number; y: number; z: number }): boolean {
  const far = away(player, one);
  if (far > 70) return true;
  if (far < 4) return false;
  const isBehind = Math.abs(wrapAngle(Math.atan2(one.y - player.y, one.x - player.x) - player.yaw)) > 1.2;
  return isBehind || !world.lineOfSight(player.x, player.y, player.z + 1.6, one.x, one.y, one.z + 1.2);
}

function takeCover(game: Game, a: Actor): void {
  a.sit = null;
  if (!a.goal) {
    const shelter = shelterNear(game, a);
    if (shelter && away(shelter, a) > 2.5) a.goal = { x: shelter.x, y: shelter.y };
  }
  a.plan = -1;
  if (!a.online) return;
  if (!a.goal || stepTo(game, a, a.goal, 4.6, 1.5)) {
    a.goal = null;
    pose(a, 'idle');
    a.animT += DT;
  }
}

function stroll(game: Game, a: Actor): void {
  if (!a.online) return;
  const { rng, world } = game;
  if (!a.goal) {
    pose(a, 'idle');
    a.animT += DT;
    if (!rng.chance(0.002)) return;
    const angle = rng.range(-Math.PI, Math.PI);
    const far = rng.range(1, a.home.r);
    const [x, y] = [a.home.x + Math.cos(angle) * far, a.home.y + Math.sin(angle) * far];
    if (world.walkable(x, y)) a.goal = { x, y };
  } else if (stepTo(game, a, a.goal, a.faction === 'zombie' ? 0.7 : 1.3)) a.goal = null;
}

export function settlePeople(game: Game): void {
  for (const { id } of PEOPLE) settlePerson(game, id);
}
