/*
 * Carries out chat lines such as -gold 500. command splits the line into a name and a number, runs
 * the matching entry of the table on the hero or the whole match, and returns whether there was
 * one.
 */
import { giveXp } from './economy.ts';
import type { Game } from './game.ts';
import { XP_TABLE } from './numbers.ts';
import { spawnWaves } from './objectives.ts';
import type { Unit } from './types.ts';

/** Lines that begin with a minus. Mishka never allows them. */
const commands: Readonly<Record<string, (game: Game, hero: Unit, value: number) => void>> = {
  gold: (_game, hero, value) => {
    // A missing number arrives as 0 and stands for 5000.
    hero.safeGold += value || 5000;
  },
  lvlup: (game, hero, value) => {
    // Gives one point more than the current level's threshold still needs. Level and experience
    // are read again in each round, and 25 is the end.
    for (let level = 0; level < (value || 1) && hero.level < 25; level++)
      giveXp(game, hero, XP_TABLE[hero.level]! - hero.xp + 1);
  },
  refresh: (_game, hero) => {
    hero.cds.fill(0);
    for (const item of hero.items) if (item) item.cd = 0;
    hero.hp = hero.maxHp;
    hero.mp = hero.maxMp;
  },
  respawn: (game, hero) => {
    if (hero.dead) game.respawn(hero);
  },
  wave: (game) => spawnWaves(game),
  lunch: (game) => {
    // As on the third hour of the first tournament.
    for (const one of game.heroes) game.bless(one, 20);
    game.msg('lunch');
  },
};

export function command(game: Game, hero: Unit, text: string): boolean {
  const [, name = '', value = '0'] = /^-(\w+)\s*(\d*)/.exec(text) ?? [];
  // Looks at own keys only, so a name like constructor finds no inherited function.
  const deed = Object.hasOwn(commands, name) ? commands[name] : undefined;
  deed?.(game, hero, Number(value));
  if (deed) game.msg('cheated', { unit: hero, text });
  return deed !== undefined;
}
