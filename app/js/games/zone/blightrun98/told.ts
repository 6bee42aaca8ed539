import type { Told } from '#kits/games/desktop/told.ts';

export const told: Told = {
  review: {
    title: 'Blightrun 98: Cindervale',
    author: 'Дэн Разгуляев',
    score: '9',
    lead: 'Пришёл пострелять. Посадили к костру и рассказали анекдот. Смешной. В игре!',
    text: [
      'Беду тут не видно, видно, что стало с болтом. Пёс ходит не один, кабан не умеет поворачивать, у моста сидит бабушка и говорит «не ходи туда». Я сходил. Рецензию дописываю со второго сохранения.',
      'Мурашкин каждый вечер начинает про генерала в бане и каждый вечер не заканчивает. Я думал, это ошибка, и написал разработчикам. Они ответили: «Нет».',
      'Конец анекдота знает один человек, он за рекой. Я перешёл реку. Вот вам и сюжет.',
    ],
    plus: 'костёр, анекдоты, болты',
    minus: 'конец анекдота не расскажу, идите сами',
  },
  article: {
    id: 'blightrun',
    aliases: ['blightrun98', 'cindervale'],
    ru: {
      title: 'Blightrun 98',
      lead: `<b>Blightrun 98: Cindervale</b> — игра о зоне, у входа в которую висит верёвка. Входящий завязывает узел, вышедший развязывает.`,
      sections: [
        {
          title: 'Анекдот о генерале в бане',
          content: `Рассказывается у костра каждый вечер и никогда не до конца: рассказчик семь лет назад отошёл за дровами. Институт фольклора отправил за окончанием экспедицию. Экспедиция завязала четыре узла.`,
        },
        {
          title: 'Правило болта',
          content: `Болт летит первым. Соблюдается и в <b>Fenmark 98</b>, и, по наблюдениям, в подъезде дома 14 по улице Мира.`,
        },
      ],
    },
    en: {
      title: 'Blightrun 98',
      lead: `<b>Blightrun 98: Cindervale</b> has a rope at its gate. Whoever goes in ties a knot, whoever comes out undoes it. The rope is long.`,
      sections: [],
    },
    caption: ['Болт уже улетел', 'The bolt has already flown'],
    outside: ['marshlight'],
  },
  remark: {
    text: [
      'Сперва бросьте болт. Я тоже железный, но у меня были планы на вечер.',
      'Throw a bolt first. I am made of metal, too, but I had plans for the evening.',
    ],
    excuse: ['Проверяю крепёж', 'I am checking the fasteners'],
  },
};
