/*
 * Gives a new empty list for whichever station is asked.
 */
import type { Game } from '../rules/game.ts';

export const radioLines = (_game: Game, _station: string, _isIntro: boolean): string[] => [];
