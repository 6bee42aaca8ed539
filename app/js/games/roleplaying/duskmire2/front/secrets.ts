/** Words that help whoever types them. None has a letter that opens a panel. */
import { goldMax } from '../rules/character.ts';
import type { Game } from '../rules/types.ts';
import { AREA_IDS, AREAS } from '../tables/areas.ts';

/**
 * Maps a typed word to a function that changes the running game in place and returns the line to
 * answer with.
 */
export const secrets: Readonly<Record<string, (game: Game) => string>> = {
  // The dead are turned away before anything is restored, so this word cannot raise a hero.
  KOLODEZ: ({ hero }) => {
    if (hero.dead) return 'Колодец рыдает. Поздно!';
    Object.assign(hero, { hp: hero.hpMax, mp: hero.mpMax, sp: hero.spMax });
    hero.fx.poison = undefined;
    return 'Гусь посторонился. Ты испил и воспрял!';
  },
  KOPEYKOY: ({ char }) => {
    // With 400 below the limit, 400 are added and the rest is lost.
    char.gold = Math.min(goldMax(char), char.gold + 1000);
    return 'Тысяча золотых! И все копейкою!';
  },
  POLDEN: ({ prog }) => {
    for (const id of AREA_IDS) if (AREAS[id].wp) prog.wp[id] = 1;
    return 'Полдень в полночь! Все путевые точки склонились пред тобою';
  },
};
