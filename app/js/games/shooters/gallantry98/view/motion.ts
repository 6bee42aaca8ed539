import { Between } from '#kits/games/steps.ts';
import type { Game } from '../rules/game.ts';

const places = new Between(['x', 'y', 'z'], { jump: 2 });
const turns = new Between(['yaw'], { angles: ['yaw'] });
const turrets = new Between(['aim'], { angles: ['aim'] });
const doors = new Between(['open']);
/** The head and the hands of the player. */
const body = new Between(['pitch', 'lean', 'crouch', 'aim', 'kick', 'stride'], { jump: 1 });

const turning = ({ player, actors, tanks }: Game) => [player, ...actors, ...tanks];
const moving = (game: Game) => [...turning(game), ...game.projs];

/** Before each step. */
export function rememberMotion(game: Game): void {
  places.remember(moving(game));
  turns.remember(turning(game));
  turrets.remember(game.tanks);
  doors.remember(game.def.doors);
  body.remember([game.player]);
}

/** Lets `draw` see everything between the last two steps; afterwards it stands where it stood. */
export function showMotion(game: Game, share: number, draw: () => void): void {
  const inside = () => body.show([game.player], share, draw);
  const withDoors = () => doors.show(game.def.doors, share, inside);
  const withTurrets = () => turrets.show(game.tanks, share, withDoors);
  places.show(moving(game), share, () => turns.show(turning(game), share, withTurrets));
}
