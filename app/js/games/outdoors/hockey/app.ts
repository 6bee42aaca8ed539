// An ice hockey game: three against three in a yard, goals, checks, penalties, a bench that shouts.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/** What the frame of a window takes of the size that this game asks for. */
const frame = { across: 8, down: 27 };

export const register = () =>
  addGame({
    id: 'hockey',
    title: 'Pucklane 98',
    icon,
    size: () => [Math.min(1020, innerWidth - 30) - frame.across, Math.min(790, innerHeight - 65) - frame.down],
    smallest: [480, 340],
    place: [15, 15],
    load: async () => (await import('./game.ts')).Game,
    targetExe: 'PUCKLANE.EXE',
    developer: ['Каток № 2', 'Rink No. 2'],
    price: 12.5,
    genre: ['Спорт', 'Sports'],
    about: [
      'Трое на льду, один в воротах, трое на скамейке, и те, что на скамейке, кричат громче.\nШесть минут, борта, силовые, чай. Двор бежит за шайбой весь, секция держит места, сборная завода ждёт вас у проходной.',
      'Three on the ice, one in the goal, three on the bench, and those on the bench are the loudest.\nSix minutes, boards, checks, tea. The yard runs after the puck, all of it; the club keeps its places; the factory team waits for you at the gate. In Russian.',
    ],
    shots: [
      ['Борт! Борт держи! Не тот!', 'Boards! Hold the boards! Not those!'],
      ['Наша! Наша, родная!', 'Ours! Ours, the dear thing!'],
      ['Между периодами заливают и лёд, и чай.', 'Between the periods both ice and tea are poured.'],
    ],
    sizeKB: 14_500,
  });
