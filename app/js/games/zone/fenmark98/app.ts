import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

export const register = () =>
  addGame({
    id: 'fenmark98',
    title: 'Fenmark 98',
    icon,
    size: [800, 500],
    smallest: [480, 320],
    load: async () => (await import('./ui.ts')).UI,
    folder: 'Fenmark 98',
    targetExe: 'FENMARK.EXE',
    developer: 'Marshlight',
    price: 29.95,
    genre: ['Боевик', 'Action'],
    about: [
      'Речная пристань Mudhaven, три пропавших вертолёта и погода, у которой есть планы. Одна большая карта без дверей между уровнями: что видно, туда можно дойти.\nБросайте болт раньше, чем ногу. Торгуйтесь на корабле, который никуда не плывёт. Если цапля стоит слишком спокойно, поздоровайтесь первым.\nИгра на русском языке.',
      'The river landing Mudhaven, three lost helicopters, and weather with plans of its own. One large map without doors between levels: whatever you see, you can walk to.\nThrow a bolt before you put a foot there. Haggle on a ship that goes nowhere. If a heron stands too calmly, greet it first.\nThe game speaks Russian.',
    ],
    shots: [
      ['Берег утром. Камыш уже проснулся.', 'The shore in the morning. The reeds are up already.'],
      [
        '«Тавровск» стоит здесь с 1986 года и всё ещё на вахте.',
        'The Tavrovsk has stood here since 1986, and still keeps watch.',
      ],
      ['Дождь рисует круги. Процессор рисует дождь.', 'The rain draws rings. The processor draws the rain.'],
      ['Костёр виден издалека. Вас тоже.', 'A fire is seen from afar. So are you.'],
    ],
    sizeKB: 212_500,
  });
