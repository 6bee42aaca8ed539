/** What the rules tell the front: it takes `game.events` once a frame. */
import type { Colour, Effect, Game, GameEvent } from './types.ts';

export const ev = (game: Game, event: GameEvent): void => void game.events.push(event);
export const msg = (game: Game, text: string, c: Colour = 'white'): void => ev(game, { k: 'msg', text, c });
/** A short text over the hero's head, or over somebody else's. */
export const overhead = (game: Game, text: string, id = game.hero.id, c?: string): void =>
  ev(game, { k: 'overhead', id, text, ...(c && { c }) });
/** At 0, 0 it is a sound without a place. */
export const sfx = (game: Game, id: string, x = 0, y = 0): void => ev(game, { k: 'sfx', id, x, y });
export const vfx = (game: Game, effect: Omit<Effect, 't'>): void => void game.vfx.push({ t: 0, ...effect });
