/*
 * Supplies what is told about the game outside the game itself: a review in Russian, and an
 * encyclopedia-like article in Russian and English. It is plain data with no logic, checked
 * against the Told type. The article carries one body per language, while caption holds both
 * languages in a single pair.
 */
import type { Told } from '#kits/games/desktop/told.ts';

/**
 * The two bodies of the article mirror each other: three sections each, in the same order, on
 * speech, the sign and the kettle. Whoever changes one should change the other. The caption gives
 * Russian first and English second. The leads of the article contain <b> tags, so they are written
 * as markup, whereas the review is bare text. The fifty-five years named in both leads are the
 * distance from 1931 to 1986, the years in which the chapters of story.ts are set.
 */
export const told: Told = {
  review: {
    title: 'Clockway',
    author: 'Зинаида Крышкина',
    score: '9',
    lead: 'Я приехала в 1931 год за изобретателем, а полюбила его папину канцелярию. Там говорят так, будто чернила бесплатные.',
    text: [
      'Город один, раза два. В первом всё продают, во втором всё ещё только собираются купить. Старушка, которая не отдаёт газету, там ходит с косой и собирает на трезвость. Я потом вернулась и посмотрела на её фотографии иначе.',
      'Загадки честные: если человек не выходит без шляпы, ищите шляпу. Если повар обижен, он занят. Чайник я изображала вслух. Кот ушёл на кухню и ждал.',
      'Финал рассказывать нельзя. Скажу только, что ёлок было две.',
    ],
    plus: 'портреты моргают, газеты смешные, никто не умирает дважды',
    minus: 'после игры тянет извиняться придаточными',
  },
  article: {
    id: 'clockway',
    ru: {
      title: 'Clockway',
      lead: '<b>Clockway</b> — приключенческая игра о городе, в который попадают два раза с разницей в пятьдесят пять лет.',
      sections: [
        {
          title: 'Речь',
          content:
            'В 1986 году герои говорят половинами предложений, в 1931-м целыми страницами. Переводчик на английский взял аванс за первый год и отпуск за второй.',
        },
        {
          title: 'Вывеска',
          content:
            'На площади 1931 года висит вывеска скобяной лавки, в которой переклеена одна буква. Ошибку нашёл игрок 1922 года рождения. Разработчики поправили не игру, а мальчика, который поправил вывеску.',
        },
        {
          title: 'Чайник',
          content:
            'Звук чайника записан живым голосом. Чей это голос, студия не говорит. Линия подсказок в это время была занята.',
        },
      ],
    },
    en: {
      title: 'Clockway',
      lead: '<b>Clockway</b> is an adventure about a town that one enters twice, fifty-five years apart.',
      sections: [
        {
          title: 'Manner of speaking',
          content:
            'In 1986 people speak in halves of sentences, in 1931 in whole pages. The translator took an advance for the first year and a holiday for the second.',
        },
        {
          title: 'The sign',
          content:
            'On the square of 1931 hangs the sign of an ironmonger in which one letter has been replaced. The mistake was found by a player born in 1922. The makers did not correct the game; they put in a boy who corrects the sign.',
        },
        {
          title: 'The kettle',
          content:
            'The sound of the kettle is a human voice. The studio does not say whose. The hint line was engaged at the time.',
        },
      ],
    },
    caption: ['Часы, которые обернулись', 'A clock that has turned round'],
    outside: ['pointhaven', '/game?id=clockway'],
  },
};
