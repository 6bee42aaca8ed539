/*
 * Turns the pad into movement and shots for the one or two friendly tanks. Both go through drive,
 * which keeps the reload, shield, stun and slide counters. The second tank takes its directions
 * from other keys of the same pad, or from allyPad when nobody touches those.
 */
import type { Pad } from '../../kit/cartridge.ts';
import { allyPad } from './drivers.ts';
import { isOnIce, moveTank } from './driving.ts';
import type { TankYard } from './tankyard.ts';

/** Steps that a tank goes on by itself after ice. */
const slide = 26;

export function drivePlayers(game: TankYard, input: Pad): void {
  const { player, ally } = game;
  drive(game, 'player', input);
  // Alone, b is a second fire key; with two players it is the ally's way up.
  if (input.a || (!ally.active && input.b)) game.fireTank(player, true);
  if (ally.active) driveAlly(game, input);
}

/** The machine drives for a second player who has not touched the pad for some time. */
function driveAlly(game: TankYard, input: Pad): void {
  const isTouched = input.b || input.c || input.x || input.y || input.z;
  // Updated before isAllyAlone is read, so a touch takes the tank back in the same step.
  game.allyIdle = isTouched ? 0 : game.allyIdle + 1;
  const pad = game.isAllyAlone
    ? allyPad(game)
    : { up: input.b, left: input.x, down: input.y, right: input.z, a: input.c };
  drive(game, 'ally', pad);
  if (pad.a) game.fireTank(game.ally, true);
}

function drive(game: TankYard, who: 'player' | 'ally', pad: Pick<Pad, 'up' | 'right' | 'down' | 'left'>): void {
  const { [who]: tank, stunned, slides } = game;
  if (tank.cd > 0) tank.cd--;
  if (tank.shield > 0) tank.shield--;
  // The order matches the numbers of Direction. When two keys are held the earlier wins, and -1
  // means none.
  const direction = [pad.up, pad.right, pad.down, pad.left].indexOf(true);
  // A stun stops driving only: reload and shield have already counted down, and the callers can
  // still fire.
  if (stunned[who] > 0) stunned[who]--;
  else if (direction >= 0) slides[who] = moveTank(game, tank, direction, 1) && isOnIce(game, tank) ? slide : 0;
  else if (slides[who] > 0) slides[who] = moveTank(game, tank, tank.dir, 1) ? slides[who] - 1 : 0;
}
