/*
 * Plays jobs of the story with a bot and turns the outcomes into text. The match number picks one
 * job; a fresh game is put straight into that job's chapter, and the bot plays until no mission is
 * running. The collected results then become average times per chapter and a list of lost jobs.
 * The city is the one object all matches share.
 */
import { Bot } from './bots.ts';
import { City } from './rules/city.ts';
import { Game } from './rules/game.ts';
import { setWanted } from './rules/hazards.ts';
import { story } from './story/index.ts';

/** How one job went. */
interface Played {
  id: string;
  chapter: number;
  isHunted: boolean;
  isDone: boolean;
  seconds: number;
  why: string;
}

let city: City | undefined;

/**
 * `node tools/matches.mjs app/js/games/outdoors/streetline90/matches.ts --matches 90`: every job of all chapters, the
 * first forty-five the short way, the others with the militia behind one from the start. More of them go round again,
 * with other traffic.
 */
export function playMatch(seed: number): Played {
  city ??= new City().build();
  const list = story.MISSION_LIST;
  const def = list[(seed - 1) % list.length]!;
  // With 45 jobs, seeds 1 to 45 give a quotient below 1 and are not hunted, 46 to 90 give 1 or
  // more and are. Seed 91 reaches 2, wraps to 0 and gets game seed 4 instead of 3.
  const isHunted = ((seed - 1) / list.length) % 2 >= 1;
  const options = { seed: 3 + Math.floor((seed - 1) / list.length / 2), density: 0.6 };
  const game = new Game(city, story);
  game.newGame(seed % story.CHARACTERS.length, options);
  game.prog.chapter = def.chapter;
  game.startChapter(def.chapter, options);
  Object.assign(game.prog, { score: 5000, chapterStart: 5000 });
  Object.assign(game.world.player, city.places[def.phone]);
  game.startMission(def);
  if (isHunted) setWanted(game.world, 1);
  const seconds = new Bot(game).play(({ mission }) => mission === null, 1200);
  const why = game.msgs.map(({ text }) => text).join(' / ');
  // A mission that has ended is not proof of success, so isDone looks for the job in prog.done.
  return { id: def.id, chapter: def.chapter, isHunted, isDone: game.prog.done.includes(def.id), seconds, why };
}

export function report(results: readonly Played[]): string {
  const lost = results.filter(({ isDone }) => !isDone);
  const minutes = story.CHAPTERS.map(({ title }, chapter) => {
    const quick = results.filter((one) => one.chapter === chapter && !one.isHunted && one.isDone);
    const ids = new Set(quick.map(({ id }) => id));
    // The divisor of at least 1 gives 0 instead of NaN when nothing was finished. Repeated runs
    // sharpen the average without adding length: four runs of two jobs at 90 s count as 180 s, or
    // 3 min.
    const seconds = quick.reduce((sum, one) => sum + one.seconds, 0) / Math.max(1, quick.length);
    return `${title}: ${((seconds * ids.size) / 60).toFixed(0)} min in ${ids.size} jobs`;
  });
  return [
    ...minutes,
    ...lost.map(
      ({ id, isHunted, seconds, why }) =>
        `lost: ${id}${isHunted ? ' (hunted)' : ''} after ${seconds.toFixed(0)} s: ${why}`,
    ),
  ].join('\n');
}
