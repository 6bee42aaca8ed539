// A shooter on one great river fen: anomalies, beasts, weather, traders, errands, three ways to the flight recorder.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Hands the desktop one record that describes the game, and returns what addGame returns.
 * Importing this module brings in the icon but not the game itself, so registering stays cheap.
 * The texts come in pairs, Russian first and English second, in genre, about and each of the
 * shots; a new entry has to keep that order. Line breaks inside about separate its paragraphs.
 */
export const register = () =>
  addGame({
    id: 'fenmark98',
    title: 'Fenmark 98',
    icon,
    size: [800, 500],
    smallest: [480, 320],
    // The import stands inside the function, so the interface and what it pulls in are fetched
    // when load is first called. Later calls get the same module again.
    load: async () => (await import('./ui.ts')).UI,
    folder: 'Fenmark 98',
    targetExe: 'FENMARK.EXE',
    developer: 'Marshlight',
    price: 29.95,
    genre: ['Боевик', 'Action'],
    about: [
      'Осень, речная пристань Mudhaven, три вертолёта не вернулись. Вас привезли на лодке, ночью, и велели не махать тому, кого увидите на берегу.\nОдно большое болото без загрузок: видите огонь, до него можно дойти. Сначала летит болт, потом ступает нога. Охотники расскажут, чего боится зверь. Рыбаки соврут, какой длины была щука. А когда смолкнут лягушки, включите фонарь.\nИгра на русском языке.',
      'Autumn, the river landing Mudhaven, three helicopters that did not come back. They rowed you in by night and told you not to wave at the man you will see on the bank.\nOne great fen without loading: if you see a fire, you can walk to it. The bolt goes first, the foot after. Hunters will tell you what each beast is afraid of. Fishermen will lie about the pike. And when the frogs fall silent, light your torch.\nThe game speaks Russian.',
    ],
    shots: [
      [
        'Берег на рассвете. Вода ещё тёплая, воздух уже нет.',
        'The shore at first light. The water is still warm, the air no longer.',
      ],
      ['«Тавровск». Команда не сошла с него с 1986 года.', 'The Tavrovsk. Her crew has not gone ashore since 1986.'],
      [
        'Мешок собирают до темноты. Бинтов два, фонарь сверху.',
        'Pack before dark. Two bandages, and the torch on top.',
      ],
      ['Красная. Полторы минуты, и любая крыша ваша.', 'The red one. A minute and a half, and any roof is yours.'],
    ],
    sizeKB: 212_500,
  });
