// Emberlore 98, a party role-playing game: one hero, six companions, talks that are remembered, fights with a pause.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { icon } from './icon.ts';

/** The game's tables and rules without its window, installed or not. */
const engine = async () => (await import('./game.ts')).Emberlore98;

/**
 * Registration only hands over functions and texts. Both engine and load keep their import of
 * game.ts inside an async function, so the tables, the rules and the window are fetched when one
 * of them is called, not when the desktop registers the game.
 */
export function register(): void {
  addGame({
    id: 'emberlore98',
    title: 'Emberlore: Origins 98',
    icon,
    size: [1000, 660],
    smallest: [640, 460],
    // Yields the UI class itself, not an instance. Because engine imports the same module,
    // whichever is called second gets the module that is already loaded.
    load: async () => (await import('./game.ts')).UI,
    developer: 'Thornquill',
    price: 24.95,
    genre: ['Ролевая игра', 'Role-playing game'],
    cdDemo: true,
    about: [
      'У тётушки Вильды пропала ложка, и крепость не ужинала. А с востока идёт тишина: люди встают из-за стола на полуслове и уходят. Вас позвали в костровые, дали собаку, которая знает «неси» и не знает «верни», и сказали сначала помыть руки.\nРолевая игра для компании: шесть начал, шесть спутников, которые перебивают друг друга и вас, бои с паузой, чтобы подумать, тридцать мест, двери с мнением и три конца. В одном дают суп.',
      'Aunt Vilda’s spoon is missing, and the fortress has had no supper. And out of the east comes a silence: people rise from the table in the middle of a word and walk away. You are called to keep the fire, given a dog who has learnt “fetch” but not “return”, and told to wash your hands first.\nA role-playing game of company: six beginnings, six companions who interrupt each other and you, fights that stop while you think, thirty places, doors with opinions and three endings. One of them has soup. In Russian.',
    ],
    shots: [
      [
        'Ветка, город на одном дереве. Кто живёт выше, роняет, кто ниже, ловит.',
        'Vetka, a town on one tree. Who lives above drops things, who lives below catches them.',
      ],
      ['Ложка под собакой. Скажите «неси». Семь раз.', 'The spoon is under the dog. Say “fetch”. Seven times.'],
      [
        'На шум пришли молчуны. Пауза: кто кого, и где Ильда.',
        'The silent ones have come to the noise. Pause: who takes whom, and where is Ilda.',
      ],
      [
        'Кит знает, что это озеро. Он никому не скажет.',
        'The whale knows that it is a lake. He will not tell anybody.',
      ],
      ['Дверь занята, она читает. Садовник ни при чём.', 'The door is busy reading. It was not the gardener.'],
      [
        'Пустой Чертог. Накрыто на одного, и ложки нет.',
        'The empty hall. The table is laid for one, and there is no spoon.',
      ],
    ],
    sizeKB: 58_200,
  });
  // Two settings are named in full and the saves by their common beginning, so a new slot under
  // that prefix needs no change here. Renaming a key in the game means renaming it here too.
  registerSavedKeys('game_emberlore98', {
    title: ['Emberlore 98', 'Emberlore 98'],
    keys: ['emberlore98_profile', 'emberlore98_settings'],
    prefixes: ['emberlore98_save_'],
  });
  // Object.assign throws when its target is undefined, so window.appEmberlore98 must exist by now.
  // Nothing in register creates it directly, hence this comes after addGame. What is attached is
  // the function: a caller has to call engine and await the class.
  Object.assign((window as unknown as { appEmberlore98: object }).appEmberlore98, { engine });
}
