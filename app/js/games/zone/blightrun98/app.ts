import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

export const register = () =>
  addGame({
    id: 'blightrun98',
    title: 'Blightrun 98: Cindervale',
    icon,
    size: [800, 600],
    smallest: [480, 360],
    load: async () => (await import('./front/ui.ts')).UI,
    folder: 'Blightrun 98',
    targetExe: 'BLR98.EXE',
    developer: 'Marshlight',
    price: 24.95,
    genre: ['Боевик', 'Action'],
    about: [
      'Выйти в зону легко: калитка там. Вернуться тоже можно, но уже с мнением.\nБросайте болты в то, чего не видно. Торгуйте с человеком, который всегда немного беднее своего товара. Освободите курьера, перейдите реку и присядьте к костру, где четвёртый год рассказывают один анекдот.',
      'It is easy to walk into the zone: the wicket is over there. One may come back, too, but with an opinion.\nThrow bolts at what cannot be seen. Trade with a man who is always a little poorer than his goods. Free a courier, cross a river, and sit down at a fire where they have been telling one joke for years.',
    ],
    shots: [
      ['Костёр. Анекдот ещё не кончился.', 'The fire. The joke is not over yet.'],
      ['Болт идёт первым.', 'The bolt goes first.'],
      ['Мост охраняют с обеих сторон.', 'The bridge is guarded from both sides.'],
      ['Свалка: всё, о чём ещё не спросили.', 'The Dump: all that nobody has asked for yet.'],
    ],
    sizeKB: 148_000,
  });
