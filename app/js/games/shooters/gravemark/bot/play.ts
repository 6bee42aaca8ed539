import { Game } from '../rules/game.ts';
import { TICRATE } from '../rules/measures.ts';
import type { GameEvent } from '../rules/records.ts';
import { Bot } from './bot.ts';

/** Who has found nothing to do so many times, about once a second, will not get out. */
const ROUNDS = 40;

export interface Result {
  map: string;
  exit?: Extract<GameEvent, { kind: 'exit' }>;
  seconds: number;
  health: number;
  kills: string;
  items: string;
  secrets: string;
  /** What was left undone, and where it ended. */
  goal?: string;
  given: string[];
}

/**
 * Plays on from the level at hand to the last page. Who falls begins the level again, as a player would, with other luck;
 * answers the levels in their order, each as often as it was begun.
 */
export function playEpisode(game: Game): { levels: string[]; exit?: Result['exit'] } {
  const levels: string[] = [];
  for (let tries = 0; tries < 40; tries++) {
    const start = game.serialize();
    const { exit, map } = playLevel(game);
    levels.push(map);
    if (!exit) game = Game.deserialize({ ...start, chance: start.chance + tries + 1 }, game.maps);
    else if (game.info.next) game.startMap(game.info.next);
    else return { levels, exit };
  }
  return { levels };
}

/** Plays the level at hand until its exit, or until somebody dies or gives up. */
export function playLevel(game: Game, bot = new Bot(game), limit = 900): Result {
  let exit: Result['exit'];
  while (!exit && !game.player.dead && game.leveltime < limit * TICRATE && bot.rounds < ROUNDS) {
    game.tic(bot.command());
    exit = game.events.find((event) => event.kind === 'exit');
    game.events = [];
  }
  const { player, totals, info, leveltime } = game;
  return {
    map: info.id,
    exit,
    seconds: Math.round(leveltime / TICRATE),
    health: player.health,
    kills: `${player.kills}/${totals.kills}`,
    items: `${player.items}/${totals.items}`,
    secrets: `${player.secrets}/${totals.secrets}`,
    goal: bot.goal?.name,
    given: [...bot.given],
  };
}
