// An online role-playing game without a server: heroes, errands, fights and companions on a station.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Describes the game for the desktop; the module with the game itself is reached through load
 * alone. Texts that come in pairs hold Russian first and English second. Nothing but the position
 * tells the two apart, so a new caption or genre must keep that order.
 */
export const register = () =>
  addGame({
    id: 'lumewayo',
    title: 'LumewayO',
    icon,
    size: [960, 640],
    smallest: [480, 340],
    // The import stands inside the function, so game.ts is requested when load is called and not
    // together with this description; a static import would fetch it at once. Later calls reuse
    // the loaded module, and a failed import rejects the promise given to the caller.
    load: async () => (await import('./game.ts')).LumewayO.UI,
    developer: 'Corvanth',
    price: 0,
    genre: ['Онлайн-игра', 'Online game'],
    about: [
      'прив! это сервер «Перрон-1». заходи, телефон никто не займёт, маме можно звонить.\nСтанция «Vessmark», три пути, восемьдесят добрых дел и товарищи, которые подождут, пока ты ужинаешь. Кто уносит тёплые одеяла? Кто моет посуду в вентиляции? И почему Инкубатор никого не пускает? Танк есть, лекарь есть. Тебя нет. Пока.\nИгра на русском языке.',
      'hi! this is the server “Platform 1”. come in, the telephone stays free, your mum can call.\nThe station «Vessmark», three paths, eighty good deeds, and friends who will wait until you have had supper. Who takes all the warm blankets? Who does the dishes in the ventilation? And why does the Incubator let nobody near? We have a tank. We have a healer. We do not have you. Yet.\nThe game speaks Russian.',
    ],
    shots: [
      ['прив, ты новенький на верхней полке?', 'hi, are you the new one in the upper bunk?'],
      [
        'перрон. поезд стоит двадцать минут, идёт одиннадцатый год',
        'The platform. A stop of twenty minutes, now in its eleventh year',
      ],
      ['сортировочная: из красного выходим, и всё', 'The sorting hall: step out of the red, that is all'],
      ['камера хранения. зонты отзываются на имена', 'Left luggage. The umbrellas answer to their names'],
      ['вместе зашли, вместе вышли', 'In together, out together'],
    ],
    sizeKB: 61_400,
  });
