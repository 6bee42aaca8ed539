/*
 * Gives the bots their chat lines. Events and the state of the match reach say through react and
 * talk; it picks a speaker and keeps a pause for each team, speak finds a line for the speaker's
 * manner, and tell emits it. Answers to players, replies and farewells go around that pause. What
 * a match has to remember is made at first use and hangs on the game object.
 */
import type { TextPair } from '#shell/texts.ts';
import { Lines } from '../../../kit/lines.ts';
import { CHAT, farewells, type Manner, manners, type Occasion } from '../../tables/chat.ts';
import type { Game } from '../game.ts';
import { isTrueHero, truePlayers } from '../query.ts';
import type { Unit } from '../types.ts';

interface Voices {
  lines: Lines;
  manners: Map<number, Manner>;
  /** Nobody likes a team that never falls silent. */
  next: number[];
  heard: number;
  hasParted: boolean;
}
/**
 * Held weakly, so the voices can go when their game goes.
 */
const voices = new WeakMap<Game, Voices>();

function voicesOf(game: Game): Voices {
  let known = voices.get(game);
  if (!known) {
    known = { lines: new Lines(game.rng), manners: new Map(), next: [-14, -14], heard: 0, hasParted: false };
    // No two in a team are alike, as far as that goes.
    for (const team of [0, 1]) {
      // One random start, then the manners in turn: with four manners and a start of 3, five
      // heroes get 3, 0, 1, 2 and 3.
      const offset = Math.floor(game.rng() * manners.length);
      for (const [at, hero] of truePlayers(game, team).entries())
        known.manners.set(hero.id, manners[(at + offset) % manners.length]!);
    }
    voices.set(game, known);
  }
  return known;
}

const tell = (game: Game, hero: Unit, text: TextPair) =>
  game.emit({ type: 'chat', unit: hero, pair: text, team: hero.team });

export function speak(game: Game, hero: Unit, occasion: Occasion): void {
  const { lines, manners: known } = voicesOf(game);
  const manner = known.get(hero.id);
  const line = manner && lines.pick(`${manner} ${occasion}`, CHAT[manner][occasion]);
  if (line) tell(game, hero, line);
}

/** Somebody of the team says something, unless somebody just did; now and then another one answers. */
export function say(game: Game, team: number, occasion: Occasion, who?: Unit, chance = 1): void {
  if (game.isQuiet || game.isLesson) return;
  const all = voicesOf(game);
  if (game.time < all.next[team]! || game.rng() > chance) return;
  const friends = truePlayers(game, team).filter((one) => one.bot);
  // A human speaker is replaced by a random bot of the team; in a team without bots nobody speaks.
  const hero = who?.bot ? who : friends[Math.floor(game.rng() * friends.length)];
  if (!hero) return;
  // The team is now silent for 16 to 38 seconds.
  all.next[team] = game.time + 16 + game.rng() * 22;
  speak(game, hero, occasion);
  const blames = occasion === 'friendDies' || occasion === 'towerLost' || occasion === 'death' || occasion === 'idle';
  const other = friends.filter((one) => one !== hero)[Math.floor(game.rng() * (friends.length - 1))];
  // Calls speak directly, since the pause just set would swallow the reply.
  if (blames && other && game.rng() < 0.4) game.later(2.5 + game.rng() * 2, () => speak(game, other, 'reply'));
}

/** Hears what happened since, and has an opinion about it. */
export function talk(game: Game): void {
  if (game.isQuiet || game.isLesson || game.tickN % 15 !== 0) return;
  const all = voicesOf(game);
  if (game.time > -13 && all.next[0] === -14) {
    for (const team of [0, 1]) say(game, team, 'start');
    return;
  }
  if (game.tickN % 900 === 0 && game.time > 60) {
    // A tower weighs as much as three kills: 10 kills and 2 towers against 4 kills is 16 to 4, and
    // a lead of 12 still counts as idle.
    const [one, other] = [0, 1].map((team) => game.teamStats[team]!.kills + game.teamStats[team]!.towers * 3) as [
      number,
      number,
    ];
    for (const team of [0, 1]) {
      const lead = team === 0 ? one - other : other - one;
      say(game, team, lead > 14 ? 'ahead' : lead < -14 ? 'behind' : 'idle', undefined, 0.6);
    }
  }
}

/** What happens is commented on by those whom it concerns. */
export function react(game: Game, type: string, unit: Unit, by?: Unit): void {
  if (game.isQuiet || game.isLesson) return;
  if (type === 'kill') {
    if (by && game.rng() < 0.3) say(game, by.team, 'kill', by);
    if (game.rng() < 0.45) {
      // Either the victim complains himself or say picks somebody to complain about him.
      const isOwnStory = game.rng() < 0.5;
      say(game, unit.team, isOwnStory ? 'death' : 'friendDies', isOwnStory ? unit : undefined);
    }
  } else if (type === 'building') {
    say(game, unit.team, 'towerLost', undefined, 0.7);
    say(game, 1 - unit.team, 'towerWon', by, 0.6);
  } else if (type === 'hooked') say(game, unit.team, 'hooked', unit, 0.5);
}

/** A player has written something: somebody answers, which is not always help. */
export function answer(game: Game, hero: Unit): void {
  const friends = truePlayers(game, hero.team).filter((one) => one.bot);
  const one = friends[Math.floor(game.rng() * friends.length)];
  // The answer comes after 1.2 to 2.8 seconds, even while the team is in its pause.
  if (one) game.later(1.2 + game.rng() * 1.6, () => speak(game, one, 'answer'));
}

export function closing(game: Game): void {
  const all = voicesOf(game);
  if (all.hasParted) return;
  // think calls this on every step once there is a winner, so the flag is what keeps the farewells
  // to one round.
  all.hasParted = true;
  const list = game.heroes.filter((hero) => isTrueHero(hero) && hero.bot);
  for (const seconds of [1, 2, 3]) {
    // Drawn from the bots of both teams, and the same one may be drawn twice.
    const hero = list[Math.floor(game.rng() * list.length)];
    if (hero)
      game.later(seconds, () => tell(game, hero, seconds === 1 ? farewells[0]! : all.lines.pick('gg', farewells)!));
  }
}
