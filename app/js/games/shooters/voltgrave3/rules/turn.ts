/*
 * Moves a match on by one TICK. stepGame gets a command for each player, from his AI or from the
 * caller, and hands it to live or lie; then missiles, items and bodies take their step, and the
 * scores are looked at last. A finished match no longer moves.
 */
import { TICK } from './core.ts';
import { handleWeapon } from './firing.ts';
import type { Game } from './game.ts';
import { stepMissiles } from './harm.ts';
import { stepItems, touchItems, useHoldable } from './items.ts';
import { footsteps, playerEvent, spawnPlayer, stepBodies, timerActions, touchTriggers, worldEffects } from './life.ts';
import { movePlayer } from './moving.ts';
import type { Command, Player } from './records.ts';
import { checkLead, checkLimits } from './score.ts';

/**
 * Weapon 0 names none of the weapons in WP, which start with 1.
 */
export const still: Command = {
  forward: 0,
  right: 0,
  up: 0,
  attack: false,
  useItem: false,
  gesture: false,
  weapon: 0,
  yaw: 0,
  pitch: 0,
};
const soonest = 1;
const latest = 6;

/** One step of a match: everybody in turn, then all that flies and lies about. */
export function stepGame(game: Game, command?: Command): void {
  if (game.state === 'over') return;
  // Must come before time moves on, for only the first step finds it at 0.
  if (game.time === 0) for (const { ai } of game.players) ai?.greet();
  game.time += TICK;
  for (const p of game.players) {
    const { yaw, pitch } = p.ps;
    // Without a command the player keeps his own yaw and pitch; the zeros of `still` would turn
    // his head.
    const wish = p.ai ? p.ai.think() : (command ?? { ...still, yaw, pitch });
    if (p.alive) live(game, p, wish);
    else lie(game, p, wish);
  }
  stepMissiles(game);
  stepItems(game);
  stepBodies(game);
  // Goes before checkLimits, which may end the match: checkLead speaks only while the state is
  // 'play'.
  checkLead(game);
  checkLimits(game);
}

function live(game: Game, p: Player, command: Command): void {
  movePlayer(game.world, p.ps, command, TICK, p.noclip);
  const { events } = p.ps;
  // Emptied before the events are handled, so the next step does not meet them again.
  p.ps.events = [];
  for (const event of events) playerEvent(game, p, event);
  if (p.alive) touchTriggers(game, p);
  if (p.alive) touchItems(game, p);
  footsteps(game, p);
  worldEffects(game, p);
  timerActions(game, p);
  // Asked anew because the calls above may have killed him, and the dead neither use things nor
  // shoot.
  if (!p.alive) return;
  if (command.useItem) useHoldable(game, p);
  if (command.gesture && game.time - p.gestureT > 2) {
    p.gestureT = game.time;
    game.emit({ t: 'gesture', p });
    if (!p.ai) for (const { ai } of game.players) ai?.onWave(p);
  }
  handleWeapon(game, p, command);
}

/** The dead come back when they want to, and in the end whether they want to or not. */
function lie(game: Game, p: Player, command: Command): void {
  movePlayer(game.world, p.ps, command, TICK);
  p.ps.events = [];
  const since = game.time - p.deadTime;
  if (!command.attack && command.up <= 0) p.wantsRespawn = true; // The trigger must have been let go.
  const isAsked = p.wantsRespawn && (command.attack || command.up > 0);
  // Let go at 0.3 s and pressed again from 0.7 s on, he returns just after 1 s; without a press,
  // just after 6 s.
  if ((since > soonest && isAsked) || since > latest) spawnPlayer(game, p);
}
