/** Words that the gatekeeper lets pass. The front hears them; none of them wins the game. */
import { goldMax } from './character.ts';
import { msg, sfx } from './events.ts';
import { dropItem } from './ground.ts';
import { levelUp } from './growth.ts';
import { makeItem } from './items.ts';
import type { Game } from './types.ts';

const deeds: Readonly<Record<string, readonly [told: string, deed: (game: Game) => void]>> = {
  podorozhnik: [
    'Трижды благословенный подорожник!',
    ({ hero }) => {
      [hero.hp, hero.mp, hero.sp] = [hero.hpMax, hero.mpMax, hero.spMax];
      hero.fx.poison = undefined;
    },
  ],
  matilda: [
    'Матильда раскрыла копилку',
    ({ char }) => {
      char.gold = Math.min(goldMax(char), char.gold + 5000);
    },
  ],
  otlichnik: ['Возвышен досрочно!', (game) => levelUp(game)],
  gusgus: ['Га', (game) => void dropItem(game, makeItem('rv2'), game.hero.x, game.hero.y)],
};

export const CHEATS = Object.keys(deeds);
export function cheat(game: Game, word: string): boolean {
  const known = Object.hasOwn(deeds, word) ? deeds[word] : undefined;
  if (!known || game.hero.dead) return false;
  const [told, deed] = known;
  deed(game);
  msg(game, told, 'tan');
  sfx(game, 'quest');
  return true;
}
