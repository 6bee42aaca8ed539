import { Game } from '../rules/game.ts';
import { TICRATE } from '../rules/measures.ts';
import type { GameEvent } from '../rules/records.ts';
import { checkSight } from '../rules/sight.ts';
import { Bot } from './bot.ts';

/** Who has found nothing to do so many times, about once a second, will not get out. */
const ROUNDS = 40;

interface Result {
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

/** Falls in one level after which even a stubborn player would choose an easier shift. */
const PATIENCE = 150;
/** Tics between two saves, at least. */
const PACE = 8 * TICRATE;

interface Episode {
  levels: string[];
  /** How often a saved moment had to be loaded. */
  falls: number;
  exit?: Result['exit'];
}

/** Plays on from the level at hand to the last page, as people do: with a save whenever it is quiet. */
export function playEpisode(game: Game): Episode {
  const episode: Episode = { levels: [], falls: 0 };
  for (;;) {
    episode.levels.push(game.info.id);
    const end = playWithSaves(game);
    episode.falls += end.falls;
    const { next } = end.game.info;
    if (!end.exit || !next) return { ...episode, exit: end.exit };
    game = end.game;
    game.startMap(next);
  }
}

/** After a fall it goes back to the last save, and when that one is hopeless to the one before. */
export function playWithSaves(game: Game): { game: Game; falls: number; exit?: Result['exit'] } {
  const { maps } = game;
  const saves = [{ save: game.serialize(), falls: 0 }];
  let bot = new Bot(game);
  for (let falls = 0; falls < PATIENCE; ) {
    const { exit, seconds } = playLevel(game, bot, game.leveltime / TICRATE + 1);
    if (exit) return { game, falls, exit };
    if (!game.player.dead) {
      if (seconds > 1500 || bot.rounds >= ROUNDS) break;
      if (game.leveltime - saves.at(-1)!.save.leveltime > PACE && isQuiet(game))
        saves.push({ save: game.serialize(), falls: 0 });
      continue;
    }
    falls++;
    if (++saves.at(-1)!.falls > 4 && saves.length > 1) saves.pop();
    const { save } = saves.at(-1)!;
    const chance = (save.chance + Math.imul(falls, 7919)) >>> 0; // The same shift, with other luck.
    game = Game.deserialize({ ...save, chance }, maps);
    if (save.leveltime === 0 && save.player.health < 100) game = Game.again(game, chance);
    bot = new Bot(game);
  }
  return { game, falls: PATIENCE };
}

const isQuiet = (game: Game): boolean => {
  const { mo, health } = game.player;
  return health >= 40 && !game.mobjs.some((thing) => thing.target === mo && checkSight(game, thing, mo));
};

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
