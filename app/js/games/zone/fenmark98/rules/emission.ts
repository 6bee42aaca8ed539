import type { Actor } from '../records.ts';
import { damageActor } from './actors.ts';
import { layFieldsAnew } from './anomalies.ts';
import { away, DT } from './clock.ts';
import type { Game } from './game.ts';
import { harmPlayer } from './harm.ts';
import { seatOf } from './people.ts';
import { restock } from './trade.ts';

/** Seconds of warning, and seconds in which nobody lives under the open sky. */
export const WARNING = 90;
export const STORM = 120;
/** Hours of the game's clock from one to the next. */
const between = [13, 19] as const;

export const scheduleEmission = (game: Game, minutes: number): void => void (game.emission.next = game.time + minutes);

export function startEmission(game: Game, scripted = false): void {
  const { emission } = game;
  if (emission.phase !== 'none') return;
  // Whoever carried the parcel has made the siren late.
  Object.assign(emission, { phase: 'warning', t: game.flag('jammed') ? WARNING - 30 : 0, scripted });
  game.news(
    'Кремень',
    `Красная! Всем! Через ${game.flag('jammed') ? 'полминуты' : 'полторы минуты'} выброс. Под крышу, к кому угодно. Двери держать до последнего. Бегите!`,
    true,
  );
  game.sound2d('siren', 0.8);
  game.emit({ type: 'emission', phase: 'warning' });
}

export const isSheltered = (game: Game, one: { x: number; y: number; z: number }): boolean => {
  const zone = game.world.zoneAt(one.x, one.y, one.z + 0.5);
  return !!zone && (zone.shelter ?? zone.indoor);
};

/** The middle of the nearest room that keeps the sky out. */
export function shelterNear(game: Game, one: { x: number; y: number }, most = 170) {
  return game.world.zones
    .filter((zone) => zone.shelter && away(zone, one) < most)
    .sort((a, b) => away(a, one) - away(b, one))[0];
}

/** Who is far away has gone inside in time; who is near must run, like everybody. */
function hide(game: Game, actor: Actor): void {
  const shelter = shelterNear(game, actor);
  if (!shelter || actor.static || actor.dead || actor.kind !== 'human') return;
  if (actor.online) actor.goal = { x: shelter.x, y: shelter.y };
  else Object.assign(actor, { x: shelter.x, y: shelter.y, z: shelter.z0 + 0.5, goal: null });
}

export function updateEmission(game: Game): void {
  const { emission, player } = game;
  if (emission.phase === 'none') {
    if (game.time >= emission.next) startEmission(game);
    return;
  }
  emission.t += DT;
  if (emission.phase === 'warning') {
    if (game.tickN % 240 === 0) for (const actor of game.actors) hide(game, actor);
    if (emission.t < WARNING) return;
    Object.assign(emission, { phase: 'storm', t: 0 });
    // Whoever never leaves his post lies down where he is, under a boat or a table.
    for (const actor of game.actors) if (actor.static && !actor.dead && !isSheltered(game, actor)) actor.sit = 'sleep';
    game.sound2d('emission', 1);
    game.emit({ type: 'emission', phase: 'storm' });
    return;
  }
  if (game.tickN % 30 === 0) {
    const harm = 9;
    for (const actor of [...game.near])
      if (!actor.dead && !actor.immortal && !actor.static && !actor.person && !isSheltered(game, actor))
        damageActor(game, actor, { amount: harm * 1.5, kind: 'emission', by: null });
    if (!game.dead && !isSheltered(game, player)) {
      const spared = !game.diff.emissionKills && player.hp - harm < 6;
      if (!spared) harmPlayer(game, harm, 'emission', null);
      player.rad = Math.max(player.rad, Math.min(game.diff.emissionKills ? 90 : 40, player.rad + 1.5));
    }
  }
  if (game.tickN % 400 === 0) game.sound2d('emission_blow', 0.7);
  if (emission.t < STORM) return;
  Object.assign(emission, { phase: 'none', t: 0, scripted: false });
  scheduleEmission(game, game.rng.range(...between) * 60);
  for (const actor of game.actors)
    if (actor.static && actor.person && actor.sit === 'sleep') actor.sit = seatOf(game, actor.person);
  game.emit({ type: 'emission', phase: 'none' });
  afterEmission(game);
}

export function afterEmission(game: Game): void {
  game.emission.count++;
  game.stats.emissions++;
  layFieldsAnew(game);
  game.hooks.onEmissionEnd?.();
  restock(game);
}
