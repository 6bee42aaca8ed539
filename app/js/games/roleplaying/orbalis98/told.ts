import type { Told } from '#kits/games/desktop/told.ts';

export const told: Told = {
  review: {
    title: 'Farstrand: Orbalis 98',
    author: 'Тимур Горошко',
    score: '9',
    lead: 'Цель игры мне сообщили сразу. Потом спросили, люблю ли я корицу, и я её забыл.',
    text: [
      'Город продал своё море, надо узнать кому. Записал на бумажке. Через шесть часов на бумажке стояло: помирить пекарей, вернуть зонтик, спросить у Толяна, чего он хочет в жизни.',
      'Проиграл в карты женщине, которая знала, что я возьму ещё. Купил плащ. Плащей сорок. Строить опять нельзя, но портной обещал подумать.',
      'Говорят, концов пять. Старики на причале говорят, шесть. Бумажку я потерял и счастлив.',
    ],
    plus: 'все рассказывают, и все по-разному',
    minus: 'домой звать не хочется, у нас моря тоже нет',
  },
  article: {
    id: 'orbalis',
    aliases: ['orbalis98'],
    ru: {
      title: 'Farstrand: Orbalis 98',
      lead: `<b>Farstrand: Orbalis 98</b> — ролевая игра о городе, который продал своё море. Кубик двадцатигранный, плащей сорок, концов пять.`,
      sections: [
        {
          title: 'Спорный шестой',
          content: `Шестой конец признают старики на причале. Источник неавторитетный, но обаятельный.`,
        },
        {
          title: 'Транспорт',
          content: `Между ярусами ходит трамвай. Слово «лифт» из статьи удалено по его просьбе.`,
        },
      ],
    },
    en: {
      title: 'Farstrand: Orbalis 98',
      lead: `<b>Farstrand: Orbalis 98</b> is a role-playing game about a city that sold its sea. It has forty cloaks and five endings. The old men on the quay say six.`,
      sections: [],
    },
    caption: ['Море в кадр не попало', 'The sea did not get into the picture'],
    outside: ['thornquill', '/calvane'],
  },
  remark: {
    text: [
      'Здесь сначала разговаривают, а потом уже дерутся. Можно, я поздороваюсь с трамваем?',
      'Here one talks first and fights afterwards. May I say hello to the tram?',
    ],
    excuse: ['Веду переговоры', 'I am negotiating'],
  },
};
