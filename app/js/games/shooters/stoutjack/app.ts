// A shooter against crowds: ten levels of a night among ruins, in scenes and retakes, with scores to beat.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

export const register = () =>
  addGame({
    id: 'stoutjack',
    title: 'Stoutjack 98',
    icon,
    size: [800, 600],
    smallest: [480, 360],
    storedAs: 'stoutjack98',
    load: async () => (await import('./game.ts')).Stoutjack98.UI,
    developer: ['Кооператив «Третья смена»', 'Third Shift Co-op'],
    price: 19.95,
    genre: ['Боевик', 'Action'],
    about: [
      'ОДНА НОЧЬ! ОДИН СТОРОЖ! ДЕСЯТЬ ТЫСЯЧ ГОСТЕЙ!\nТРИ ТЫСЯЧИ ЛЕТ они ждали приглашения на пир. Сегодня они ПРИШЛИ! Но на их пути стоит ОН: ДЖЕК СТАУТ, ночной сторож раскопок! Два револьвера! Одна лопата! И ВОТ ТАКОЙ ПОДБОРОДОК! Десять величайших уровней! Десять величайших орудий! Самый большой финальный злодей, КАКОЙ ВЛЕЗ НА ДИСКЕТУ! «Я великолепен», — Джек Стаут.',
      'ONE NIGHT! ONE WATCHMAN! TEN THOUSAND GUESTS!\nFOR THREE THOUSAND YEARS they waited to be asked to the feast. Tonight they have COME! But in their way stands ONE MAN: JACK STOUT, night watchman of the dig! Two revolvers! One shovel! AND THAT CHIN! Ten of the greatest levels! Ten of the greatest guns! The biggest villain THAT WOULD FIT ON THE DISC! “I am magnificent.” Jack Stout.',
    ],
    shots: [
      ['ЕМУ НЕ ПОВЕЗЛО ПРИЙТИ ПЕРВЫМ!', 'HE HAD THE BAD LUCK TO COME FIRST!'],
      ['ИХ СОТНИ! ЕМУ ИХ ЖАЛЬ!', 'THERE ARE HUNDREDS! HE FEELS FOR THEM!'],
      ['НОЧЬ! ОАЗИС! НАСЕКОМЫЕ РАЗМЕРОМ С ТЕЛЯТ!', 'NIGHT! AN OASIS! INSECTS THE SIZE OF CALVES!'],
      ['ХОЗЯИН ПИРА! ДЕСЯТЬ МЕТРОВ ОБИДЫ!', 'THE HOST! TEN METRES OF FURY!'],
    ],
    sizeKB: 96_000,
  });
