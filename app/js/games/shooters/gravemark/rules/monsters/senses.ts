/*
 * Gives monsters their hearing, their sight and their sense of range. noiseAlert leaves a target
 * in the sectors it reaches, to be picked up later, while lookForPlayers sets the monster's target
 * itself. The two range checks judge a target that is already set and answer false without one.
 */
import type { Game } from '../game.ts';
import { MELEERANGE, MF, normAng, PI } from '../measures.ts';
import type { Thing } from '../records.ts';
import { checkSight, opening } from '../sight.ts';

/** Tells everybody within earshot where somebody is. Closed doors stop the noise, distance does not. */
export function noiseAlert(game: Game, target: Thing, emitter: Thing): void {
  const { sectors, lines } = game.L;
  // A new stamp for every alert makes older marks worthless, so none have to be cleared.
  const stamp = ++game.soundValid;
  const reached = [emitter.sector];
  sectors[emitter.sector]!.soundValid = stamp;
  // The list grows while the loop runs, and for...of visits what is pushed meanwhile. Stamping a
  // sector before pushing it keeps it from entering twice, so loops in the map end.
  for (const index of reached) {
    const sector = sectors[index]!;
    sector.soundTarget = target;
    for (const number of sector.lines) {
      const line = lines[number]!;
      if (line.back < 0) continue;
      const next = line.front === index ? line.back : line.front;
      if (sectors[next]!.soundValid === stamp) continue;
      const { top, bottom } = opening(game, line);
      if (top - bottom <= 0) continue;
      sectors[next]!.soundValid = stamp;
      reached.push(next);
    }
  }
}

export function lookForPlayers(game: Game, monster: Thing, allAround: boolean): boolean {
  const { player } = game;
  const { mo } = player;
  if (player.dead || !mo || player.notarget) return false;
  if (!allAround) {
    const away = normAng(Math.atan2(mo.y - monster.y, mo.x - monster.x) - monster.angle);
    const distance = Math.hypot(mo.x - monster.x, mo.y - monster.y);
    // More than 90 degrees off its view, a monster notices the player only within MELEERANGE.
    if (Math.abs(away) > PI / 2 && distance > MELEERANGE) return false;
  }
  if (!checkSight(game, monster, mo)) return false;
  monster.target = mo;
  return true;
}

const distanceTo = (monster: Thing, { x, y }: Thing): number => Math.hypot(x - monster.x, y - monster.y);

export function checkMeleeRange(game: Game, monster: Thing): boolean {
  const { target } = monster;
  // For a target of radius 16 the reach is 72 - 20 + 16, so it must be nearer than 68.
  if (!target || distanceTo(monster, target) >= MELEERANGE - 20 + target.radius) return false;
  const above = target.z + target.height / 2 - (monster.z + monster.height / 2);
  return Math.abs(above) <= 64 + monster.height / 2 && checkSight(game, monster, target);
}

/** Whether to shoot now: near monsters nearly always do, far ones now and then. */
export function checkMissileRange(game: Game, monster: Thing): boolean {
  const { target, type, info } = monster;
  if (!target || !checkSight(game, monster, target)) return false;
  // Being hit earns one immediate shot, even while reactiontime still runs; the flag is spent
  // here.
  if (monster.flags & MF.JUSTHIT) {
    monster.flags &= ~MF.JUSTHIT;
    return true;
  }
  if (monster.reactiontime) return false;
  let distance = distanceTo(monster, target) - 64;
  if (!info.st.melee) distance -= 128;
  if (type === 'cyber' || type === 'soul') distance /= 2;
  // The distance is the number the draw must reach. At 264 units a monster with a melee attack
  // needs 200, one without needs only 72. The cap keeps the demand from growing any further with
  // distance.
  return game.rng.P() >= Math.min(distance, type === 'cyber' ? 160 : 200);
}
