// A role-playing game in a harbour town that sold its sea: talks, fights in turns, cards, races, voyages.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { icon } from './icon.ts';

/** The game's rules and cards without its window, installed or not. */
const engine = async () => (await import('./game.ts')).Orbalis98;

/**
 * Makes the game known to the desktop: its entry and texts, its saved settings and a handle for
 * its engine. None of this loads the game itself, which arrives by dynamic import when load or
 * engine is called. Texts in pairs are Russian first, then English.
 */
export function register(): void {
  addGame({
    id: 'orbalis98',
    title: 'Farstrand: Orbalis 98',
    icon,
    size: [960, 640],
    smallest: [640, 460],
    // Hands over the window class. A module is evaluated once however often it is imported, so
    // this and engine share one copy of game.ts and of any state it holds.
    load: async () => (await import('./game.ts')).UI,
    developer: 'Thornquill',
    price: 24.95,
    genre: ['Ролевая игра', 'Role-playing game'],
    cdDemo: true,
    about: [
      'Есть город, который продал своё море и каждое утро выходит его встречать. Десса Кромм машет с причала каждому, кто приехал, старый капитан держит в кармане гребень для жены, два пекаря смотрят друг на друга через улицу, а робот моет сухой пол и помнит, какая в какой день была погода. Вы сходите на берег с письмом из трёх слов, и у каждого, кого вы встретите, есть что вам рассказать. Иногда это правда.\nРолевая игра с двадцатигранным кубиком: шесть спутников, разговоры, бои с паузой, карты, гонка, дуэли, сорок плащей и пять концовок. Старики говорят, шесть.',
      'There is a city that sold its sea and goes down every morning to meet it. Dessa Kromm waves from the quay to anybody who arrives, an old captain keeps in his pocket a comb he bought for his wife, two bakers look at each other across the street, and a robot mops a dry floor and remembers the weather of every day. You step ashore with a letter of three words, and everybody you meet has a story for you. Some of them are true.\nA role-playing game with a twenty-sided die: six companions, talk, fights that can be paused, cards, a race, duels, forty cloaks and five endings. The old people say six. In Russian.',
    ],
    shots: [
      [
        'Причал, с которого видно, где были острова. «Осторожно, пол мокрый».',
        'The quay, from which one sees where the islands were. “Careful, the floor is wet.”',
      ],
      [
        'Толяна за двенадцать лет никто не спросил, чего он хочет. Спросите.',
        'In twelve years nobody has asked Tolyan what he wants. Ask him.',
      ],
      [
        'Перед каждой волной море делает вдох: бой замирает, и есть время решить.',
        'Before each wave the sea draws breath: the fight stands still, and there is time to choose.',
      ],
      [
        'Твентик у Лены. Она уже знает, что вы возьмёте ещё.',
        'Twentic at Lena’s table. She knows already that you will take one more.',
      ],
      [
        'Гоночная дуга. Судья закрыл глаза и считает, пока вы не вернётесь.',
        'The racing arc. The judge has closed his eyes and counts until you are back.',
      ],
      [
        'Человек, купивший море, сидит к нему спиной. Прилив-3 приехал спросить зачем.',
        'The man who bought the sea sits with his back to it. Priliv-3 has come to ask why.',
      ],
    ],
    sizeKB: 61_400,
  });
  // Names the storage key that holds the game's settings. It must stay the same as the key the
  // game writes, or the entry will stand for nothing. The title is the same in both languages,
  // hence the repetition.
  registerSavedKeys('game_orbalis98', { title: ['Orbalis 98', 'Orbalis 98'], keys: ['orbalis98_settings'] });
  // window.appOrbalis98 must already exist when register runs, since Object.assign throws on an
  // undefined target. What else the object holds is kept; engine is added to it or replaced.
  // Whoever calls engine gets a promise, because the module may still have to be fetched.
  Object.assign((window as unknown as { appOrbalis98: object }).appOrbalis98, { engine });
}
