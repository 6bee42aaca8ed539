// Christmas, and Santa shoots back: point and click, with boxing dolls, a quiz, presents, and three holes in time.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Calling register only hands addGame this description; nothing of the game itself runs yet. In
 * genre, about and the shots the Russian text comes first and the English second, and a new entry
 * has to keep that order.
 */
export const register = () =>
  addGame({
    id: 'caseworks201',
    title: 'Caseworks 201 Frostledger',
    icon,
    size: [960, 600],
    page: 'framed',
    // The dynamic import puts off fetching ui.ts, and all it pulls in, until load is called. A
    // static import of it at the top would bring the whole game in with the mere listing. Later
    // calls get the same module back, since the module system evaluates it once.
    load: async () => (await import('./ui.ts')).UI,
    developer: ['Brindle & Daughters', 'Brindle & Daughters'],
    price: 16.95,
    genre: ['Приключение', 'Adventure'],
    about: [
      'Второй сезон начинается под Рождество. Санта забаррикадировался в мастерской и отстреливается от писем. Во дворе стоит заводной робот в два этажа, на улице бокс для кукол, на телевидении викторина, где правильный ответ тот, которого никто не назвал.\nЧтобы подняться по одной лестнице, детективам нужны четыре всадника, одна пластинка и эльф, который плачет с пользой. Потом придётся чинить три Рождества сразу. И, может быть, кто-нибудь наконец спросит, как колено. Игра на русском языке.',
      'The second season begins just before Christmas. Santa has barricaded himself in his workshop and returns fire at letters. A wind-up robot two floors high stands in the yard, dolls box in the street, and on television the right answer is the one that nobody has given.\nTo climb one staircase the detectives need four horsemen, a record, and an elf who weeps to some purpose. Then three Christmases want mending at once. And perhaps somebody will ask about the knee at last. In Russian.',
    ],
    shots: [
      ['Лицо в окне. Второй этаж.', 'A face at the window. Second floor.'],
      ['Бетти. Заведена. Улыбается.', 'Betty. Wound up. Smiling.'],
      ['Прошлое, настоящее, будущее и очередь.', 'Past, present, future, and a queue.'],
      ['Отдел возврата. Начнём с детства.', 'The returns department. We begin with childhood.'],
    ],
    sizeKB: 29_400,
  });
