/*
 * Holds the game's texts as one constant and runs nothing: a magazine review, an encyclopaedia
 * article and a short remark with an excuse. The review exists in Russian only, while the article
 * carries a full Russian and a full English version side by side. The `Told` type is imported for
 * checking alone and leaves no trace at run time.
 */
import type { Told } from '#kits/games/desktop/told.ts';

/**
 * In the pairs (`caption`, `remark.text`, `excuse`) Russian stands first and English second, so
 * the order carries the language. The sections under `ru` and `en` match one to one; add or move
 * them in both. Each article `lead` contains bold tags, so it is markup, unlike the review's plain
 * lead.
 */
export const told: Told = {
  review: {
    title: 'Cubeloam 98',
    author: 'Тимур Горошко',
    score: '6',
    lead: 'Игра, в которой всё состоит из кубиков. Сюжета нет. Врагов мало. Зачем это, никто не объяснил.',
    text: [
      'Вас высаживают на травяной кубик и уходят. Вы ломаете дерево рукой. Из дерева выходят доски, из досок стол, из стола инструменты, а из вечера понедельника утро среды.',
      'Я честно искал цель игры. Построил дом, чтобы думать в тепле. Потом мост к дому. Потом второй дом, чтобы мосту было куда идти. Сдал рецензию на неделю позже.',
      'Вывод: у такой игры нет будущего. Кто станет часами складывать кубики, когда на свете есть настоящие игры с полигонами? Шестёрка за смелость. Ключ от редакции у меня, я сегодня дострою маяк и закрою.',
    ],
    plus: 'можно построить что угодно',
    minus: 'приходится строить что угодно',
  },
  article: {
    id: 'cubeloam98',
    aliases: ['cubeloam'],
    ru: {
      title: 'Cubeloam 98',
      lead: '<b>Cubeloam 98</b>: кубики.',
      sections: [
        { title: 'Сюжет', content: 'Отсутствует.' },
        { title: 'Высота мира', content: '64 кубика. Глубина мира: те же 64, с другой стороны.' },
        { title: 'Вздох', content: 'Внизу, редко. Источник не установлен.' },
      ],
    },
    en: {
      title: 'Cubeloam 98',
      lead: '<b>Cubeloam 98</b>: cubes.',
      sections: [
        { title: 'Plot', content: 'None.' },
        { title: 'Height of the world', content: '64 cubes. Depth: the same 64, from the other end.' },
        { title: 'The sigh', content: 'Below, rarely. Source unknown.' },
      ],
    },
    caption: ['Травяной кубик', 'A cube of grass'],
  },
  remark: {
    text: [
      'Я построил там корзину. Один кубик. Очень вместительно.',
      'I have built a bin there. One cube. Very roomy.',
    ],
    excuse: ['Складываю кубики по размеру', 'I am sorting cubes by size'],
  },
};
