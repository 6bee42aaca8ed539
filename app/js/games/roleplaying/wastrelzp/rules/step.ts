import { stepCombat } from './combat.ts';
import { plural } from './core.ts';
import type { Game } from './game.ts';
import { hitActor } from './harm.ts';
import { stepMind } from './minds.ts';
import { playerActions, playerMove, stepHealing, stepPlayerState } from './player.ts';
import { stepDiscovery } from './quests.ts';
import type { Input } from './records.ts';
import { makeWay } from './walk.ts';
import { HURTS_FROM, liveThrough, MINUTES_A_SECOND, stepNeeds, stepWeather } from './weather.ts';

/** The calls in their order: what was done last, then fights, hands, minds, the body, the land. */
function core(game: Game, dt: number, input: Input | undefined): void {
  game.time += dt * MINUTES_A_SECOND;
  stepCombat(game, dt);
  if (input) {
    playerActions(game, input);
    playerMove(game, input, dt);
    makeWay(game);
  }
  for (const actor of [...game.cell.actors]) {
    stepMind(game, actor, dt);
    if (actor.effects.length > 0) actor.tickEffects(dt);
    // Whoever has a name gets over a quarrel in a minute and a half.
    if (actor.npcId && !actor.dead && !actor.combat && actor.hp < actor.hpMax) actor.heal((actor.hpMax * dt) / 90);
  }
  stepPlayerState(game, dt);
  stepHealing(game, dt);
  game.player.tickEffects(dt);
  stepDiscovery(game, dt);
}

function tinker(game: Game, dt: number): void {
  const { player } = game;
  if (!player.sheet.has('timofeyTech') || !game.companions().some(({ cid }) => cid === 'timofey')) return;
  game.tinkerT += dt;
  if (game.tinkerT < 120) return;
  game.tinkerT = 0;
  for (const entry of player.inv)
    if (entry.cond !== undefined && entry.cond < 0.6) entry.cond = Math.min(0.6, entry.cond + 0.08);
}

/** Whole steps are short enough for bodies that run at walls. */
const longest = 1 / 20;

export function update(game: Game, dt: number, input?: Input): void {
  if (game.paused) return;
  const scaled = dt * game.timeScale;
  const parts = Math.max(1, Math.ceil(scaled / longest - 1e-6));
  for (let part = 0; part < parts; part++) {
    core(
      game,
      scaled / parts,
      input && part > 0 ? { ...input, firePressed: false, jump: false, reload: false } : input,
    );
    if (game.paused) return;
  }
  stepWeather(game, scaled);
  stepNeeds(game, scaled);
  tinker(game, scaled);
}

/** Falls hurt, and long ways make hungry; who listens to the game is told of them as of other blows. */
export function bindBody(game: Game): void {
  game.ev.on('travel', ({ minutes }) => liveThrough(game, Number(minutes ?? 0), 'busy'));
  game.ev.on('fall', ({ a, n }) => {
    if (a && !a.cdef) hitActor(game, a, n ?? 0, { part: game.rng.pick(['rleg', 'lleg']), pierce: 20 });
  });
}

export function passTime(game: Game, minutes: number, sleep: boolean): void {
  const { player, hardcore, needs } = game;
  const steps = Math.ceil(minutes / 10);
  liveThrough(game, minutes, sleep ? 'asleep' : 'idle');
  // Nobody gets well on an empty stomach, nor waits himself past his hunger.
  const starves = hardcore && Math.max(needs.food, needs.water) > HURTS_FROM;
  for (let step = 0; step < steps; step++) {
    game.time += minutes / steps;
    if (sleep && !starves) player.heal(player.hpMax * 0.05);
  }
  for (const actor of game.cell.actors) if (actor.npcId && !actor.dead) actor.heal(actor.hpMax * (minutes / 120));
  if (sleep) {
    if (!starves) player.heal(player.hpMax * 0.5);
    player.healLimbs(false);
    if (hardcore) needs.slp = 0;
  }
  if (starves) {
    player.hp = Math.max(Math.min(player.hp, 8), player.hp - player.hpMax * 0.08 * (minutes / 60));
    game.msg(needs.water > needs.food ? 'Время прошло, а жажда нет.' : 'Время прошло, а голод нет.', 'warn');
  }
  game.ev.emit('timePassed', { minutes, sleep });
  const hours = Math.floor(minutes / 60 + 0.5);
  game.msg(`${sleep ? 'Вы проспали' : 'Прошло'} ${hours} ${plural(hours, 'час', 'часа', 'часов')}.`);
  game.onTimePassed?.(minutes);
}
