import { Between } from '#kits/games/steps.ts';
import type { Game } from '../rules/game.ts';

/** Farther than this in a step was no walk: it is shown where it is. */
const TELEPORT = 3;
/** The coordinates that are shown between two steps. */
const MOTION_KEYS = ['x', 'y', 'z'] as const;

const places = new Between([...MOTION_KEYS, 'yaw'] as const, { angles: ['yaw'], jump: TELEPORT });
const sway = new Between(['bob', 'kick'] as const);
const movers = ({ player, enemies, projs }: Game) => [player, ...enemies, ...projs];

/** Before each step. */
export function rememberMotion(game: Game): void {
  places.remember(movers(game));
  sway.remember([game.player]);
}

/** Lets `draw` see everybody between the last two steps; afterwards they stand where they stood. */
export function withMotionLerp(game: Game, a: number, draw: () => void): void {
  places.show(movers(game), a, () => sway.show([game.player], a, draw));
}
