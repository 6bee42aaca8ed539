/*
 * Holds texts about the game: a review in Russian, an article in Russian and English and a caption
 * in both. It is data alone, and the Told type checks its shape but not its words. The numbers in
 * the text are typed by hand and follow nothing in the rules.
 */
import type { Told } from '#kits/games/desktop/told.ts';

/**
 * Whoever changes the game has to change the words too: they speak of twenty levels, nine lives,
 * twelve fish and four lands, the same four as in themes. The two languages have the same three
 * sections in the same order, so a new one belongs in both. The leads of the article carry bold
 * tags, so they are written as markup, while the sections hold plain text. In caption Russian
 * comes first, then English.
 */
export const told: Told = {
  review: {
    title: 'Quillon',
    author: 'Зинаида Крышкина',
    score: '9',
    lead: 'Кот вышел из дома, потому что дверь была открыта. Двадцать уровней спустя это всё ещё единственная причина, и её хватает.',
    text: [
      'Бежит он сам, то есть вы. Прыгает повыше, если подержать, цепляется за стену, если попросить, и ни о чём не жалеет. Собаки здесь честные: сначала лают, потом бегут. Между этими событиями помещается одна коробка.',
      'Рыбу я увидела на второй минуте и достала на сорок первой. Она лежала за колючкой, о которой я теперь знаю всё. В аквариуме рыба посмотрела на меня и уплыла за коробку. Я купила бы второй диск, чтобы она там была не одна.',
      'На последнем уровне приезжает тот самый фургон. Не буду говорить, чем кончилось. Кресло занято.',
    ],
    plus: 'когти, коробки, рыбы с привычками, кот комментирует',
    minus: 'мой собственный кот требует вторую клавиатуру',
  },
  article: {
    id: 'quillon',
    ru: {
      title: 'Quillon',
      lead: '<b>Quillon</b> — игра о коте, который вышел через открытую дверь и возвращается домой через луг, горы, стройку и ночной город.',
      sections: [
        {
          title: 'Жизни',
          content:
            'Их девять. Это единственное число в игре, которое никто не обсуждал. Десятую выдают сразу, но под роспись.',
        },
        {
          title: 'Коробка',
          content:
            'Картонная коробка подбрасывает кота выше, чем позволяет картон. Разработчики утверждают, что мерили. На вопрос, чем мерили, показали кота.',
        },
        {
          title: 'Рыбы',
          content:
            'Рыб двенадцать. Одна из них никуда не плывёт, потому что ждёт течения. Течения в аквариуме нет, и ей об этом не говорят.',
        },
      ],
    },
    en: {
      title: 'Quillon',
      lead: '<b>Quillon</b> is a game about a cat who left through an open door and goes home by way of a meadow, mountains, a building site and a town at night.',
      sections: [
        {
          title: 'Lives',
          content:
            'There are nine. It is the only number in the game that nobody has discussed. A tenth is handed out at once, but one has to sign for it.',
        },
        {
          title: 'The box',
          content:
            'A cardboard box throws the cat higher than cardboard allows. The makers say that they have measured it. Asked with what, they pointed at the cat.',
        },
        {
          title: 'Fish',
          content:
            'There are twelve. One of them goes nowhere because it is waiting for the current. The tank has none, and nobody tells it.',
        },
      ],
    },
    caption: ['Он слышал, как открыли банку', 'He has heard a tin being opened'],
  },
};
