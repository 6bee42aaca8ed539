// Words that are typed while one plays, and what they bring.
import type { Line } from '#kits/games/words.ts';
import type { Game } from '../rules/game.ts';
import { giveWeapon } from '../rules/player.ts';
import { mostAmmo, weaponOrder } from '../rules/tables.ts';

/** Does what the word says, and answers with what is said about it. */
export function obey(word: 'filipp' | 'sup' | 'oves', game: Game): { text: Line; t: number } {
  const { player } = game;
  if (word === 'filipp') {
    for (const id of weaponOrder) giveWeapon(player, id);
    Object.assign(player.ammo, mostAmmo);
    player.suit = true;
    return {
      text: ['Ослик Филипп всё принёс. Постоял. Ушёл.', 'Filipp the donkey brought it all. Stood a while. Left.'],
      t: 4,
    };
  }
  if (word === 'sup') {
    player.hp = 100;
    player.armour = player.suit ? 100 : 0;
    return { text: ['Суп. Горячий.', 'Soup. Hot.'], t: 3 };
  }
  game.flags.safe = game.flag('safe') ? 0 : 1;
  return {
    text: game.flag('safe')
      ? ['Не больно. Странно, да?', "Doesn't hurt. Odd, isn't it?"]
      : ['Снова больно. Живой.', "It hurts again. You're alive."],
    t: 3,
  };
}
