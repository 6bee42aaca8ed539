/*
 * Keeps one shared call per team in game.calls, with a kind and an end time: the key of a big
 * camp, or a push on one lane. plan leaves a running call alone, but drops it once its time is up,
 * its camp is empty or fewer than two champions live. It may then roll a new one and let a bot
 * announce it. threatened stands apart and only reads the structures.
 */
import type { Game } from '../game.ts';
import type { LaneName, Unit } from '../types.ts';
import { distance } from '../units.ts';
import { say } from './talk.ts';

const lanes: readonly LaneName[] = ['top', 'mid', 'bot'];
export const pushKey = (lane: LaneName) => `push:${lane}`;

/** What a team does together, thought over every few seconds. */
export function plan(game: Game, team: number): void {
  const call = game.calls[team];
  const alive = game.champs.filter((one) => one.team === team && !one.dead);
  const theirs = game.champs.filter((one) => one.team !== team && !one.dead);
  if (call && call.until > game.time && !isDone(game, call.kind)) {
    if (alive.length > 1) return;
  }
  game.calls[team] = undefined;
  if (game.isLesson || alive.length < 3) return;
  const set = (kind: string, seconds: number, line: string) => {
    game.calls[team] = { kind, until: game.time + seconds };
    const speaker = alive.find((one) => one.brain);
    if (speaker) say(game, speaker, line);
  };
  const more = alive.length - theirs.length;
  const isThere = (key: string) => game.camps.some(({ def, alive: beasts }) => def.key === key && beasts.length > 0);
  // One roll serves all branches. At even numbers, with both beasts up late in the match, 0.05
  // picks vorgul and 0.1 the dragon.
  const chance = game.rng();
  if (isThere('vorgul') && game.time > 1140 && (more >= 2 || (more >= 1 && chance < 0.35) || chance < 0.06))
    set('vorgul', 45, 'vorgul');
  else if (isThere('dragon') && (more >= 1 ? chance < 0.5 : chance < 0.12)) set('dragon', 45, 'dragon');
  else if (game.time > 960 && (more >= 1 || chance < 0.25)) set(pushKey(weakestLane(game, team)), 55, 'push');
}

function isDone(game: Game, kind: string): boolean {
  // A push is never done early; only a camp's call ends when its beasts are gone.
  return !kind.startsWith('push:') && !game.camps.some(({ def, alive }) => def.key === kind && alive.length > 0);
}

/** Where the fewest of their towers stand. */
function weakestLane(game: Game, team: number): LaneName {
  const standing = (lane: LaneName) =>
    game.structs.filter((one) => one.team !== team && one.lane === lane && !one.dead).length;
  // If mid ties with another lane, mid goes first.
  return [...lanes].sort((one, other) => standing(one) - standing(other) || (one === 'mid' ? -1 : 1))[0]!;
}

/** Somebody of ours knocks at home: who is near goes there. */
export function threatened(game: Game, unit: Unit): Unit | undefined {
  // Takes the first match in list order, not the nearest.
  return game.structs.find(
    (one) =>
      one.team === unit.team &&
      !one.dead &&
      one.tier !== 'outer' &&
      game.time - one.lastDmgT < 3 &&
      distance(unit, one) < 6000 &&
      game.champs.some((enemy) => enemy.team !== unit.team && !enemy.dead && distance(enemy, one) < 1300),
  );
}
