/*
 * Sets the terms of a challenge: seven cars wrecked at the dump, against the clock.
 */
import type { Frenzy } from '../rules/game.ts';

export const frenzies: Readonly<Record<string, Frenzy>> = {
  scrap: {
    at: 'dump',
    time: 75,
    weapon: 'petard',
    what: 'cars',
    goal: 7,
    text: 'МЕТАЛЛОЛОМ! Семь машин в утиль, пионеры ждут',
  },
};
