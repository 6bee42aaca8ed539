// An action role-playing game across sixteen lands: seven heroes, runes that make words, a mercenary, a chest.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { lendForge } from './forge.ts';
import { icon } from './icon.ts';

export const register = () => {
  addGame({
    id: 'duskmire2',
    title: 'Duskmire II',
    icon,
    size: [800, 600],
    page: { widest: 1180 },
    load: async () => (await import('./ui.ts')).UI,
    developer: ['Galeforge', 'Galeforge'],
    price: 29.95,
    genre: ['Ролевая', 'Role-playing'],
    about: [
      'ЗЛО восстало и двинулось на ВОСТОК! Да преломится хребет его о щит твой!\nСемь героев, чьи имена заставят рыдать скалы! Сто двадцать шесть умений, одно ужаснее другого! Шестнадцать земель, что всякий раз рождаются заново! Руны, слагающиеся в слова, наёмница, верная и по ту сторону смерти, и Гусь. О нём подлинник умалчивает.',
      'EVIL has arisen and strides to the EAST! May its spine be broken upon thy shield!\nSeven heroes at whose names the cliffs shall weep! One hundred and twenty-six skills, each more terrible than the other! Sixteen lands that are born anew at every entering! Runes which join into words, a mercenary faithful on both sides of death, and the Goose. Of him the original is silent. (The game itself speaks Russian, and loudly.)',
    ],
    shots: [
      [
        'Сухой Брод, последняя твердыня Запада! Врата его машут тебе, аки крыла!',
        'Dry Ford, the last stronghold of the West! Its gates wave at thee like unto wings!',
      ],
      [
        'Вересковая пустошь! Исчадия мчатся на тебя, и горе им!',
        'The heath of heather! The spawn are running at thee, and woe to them!',
      ],
      [
        'Се сокровища героя! Меж ними есть и пояс.',
        'Behold the treasures of the hero! Among them there is also a belt.',
      ],
      ['Погост восстал! Уложи его обратно!', 'The graveyard has arisen! Lay it back!'],
      [
        'СКАТЕРА! Яд — дыхание её! Трепещет всякий, кроме купившего!',
        'SCATHERA! Venom is the breath of her! All tremble, except the buyer!',
      ],
    ],
    sizeKB: 1_200_000,
  });
  lendForge();
};
