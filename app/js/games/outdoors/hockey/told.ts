/*
 * Holds the texts that the desktop tells about this game: a magazine review, an encyclopaedia
 * article and a remark with its excuse. It is data only, checked against the `Told` type. The
 * review is in Russian alone, while the article has a block for each language and the short texts
 * are pairs with Russian first and English second.
 */
import type { Told } from '#kits/games/desktop/told.ts';

/**
 * Three periods of two minutes in the article make the six minutes of the review, so a change to
 * the length of a match touches both.
 */
export const told: Told = {
  review: {
    title: 'Pucklane 98',
    author: 'Дэн Разгуляев',
    score: '8',
    lead: 'Шесть минут. Я сказал маме «шесть минут». Это было в субботу.',
    text: [
      'Лёд скользкий! Это не жалоба, это новость: в играх он обычно нарисованный. Разогнался, не повернул, обнял борт. Со скамейки: «Не тот!»',
      'В силовом приёме главное момент. Раньше — вы сидите и думаете. Позже — вы лежите и думаете. Вовремя — шайба у вас, а со скамейки кричат про лимон.',
    ],
    plus: 'скамейка, гудок, заливочная машина',
    minus: 'после игры хочется чаю, а чайник у соседа',
  },
  article: {
    id: 'pucklane98',
    aliases: ['hockey'],
    ru: {
      title: 'Pucklane 98',
      lead: '<b>Pucklane 98</b> — хоккей на маленькой площадке: три периода по две минуты, трое на льду и трое на скамейке.',
      sections: [
        {
          title: 'Скамейка',
          content:
            'Тренер, запасной и доктор. Играть не выходят. Словарь скамейки исследован: четыре слова подряд там не произносили дважды.',
        },
      ],
    },
    en: {
      title: 'Pucklane 98',
      lead: '<b>Pucklane 98</b> is ice hockey on a small rink: three periods of two minutes, three men on the ice, and three on the bench, who shout.',
      sections: [],
    },
    caption: ['Шайба, которая сейчас кому-то понадобится', 'A puck that somebody will want in a moment'],
  },
  remark: {
    text: ['Коньки не надевайте. Проводка здесь старая.', 'Leave the skates off. The wiring here is old.'],
    excuse: ['Проверяю систему охлаждения', 'I am checking the cooling system'],
  },
};
