import type { Article } from '../article.ts';

/** What came out in the autumn of 1998. */
export const newGames: Record<string, Article> = {
  resonant: {
    category: 'games',
    ru: {
      title: 'Resonant',
      lead: `<b>Resonant</b> — игра о лаборанте, которого послали за чаем. Действие занимает четыре минуты, последствия изучаются.`,
      sections: [
        {
          title: 'Чайник',
          content: `Пуст. Установлено независимо тремя группами. При наливании кружка становится тяжелее. Физики просят не присылать им свои чайники.`,
        },
        {
          title: 'Шкафы',
          content: `Тридцать три. В одном висит халат с рукавами, сложенными на груди{{ref|1}}.`,
        },
        {
          title: 'Мирный исход',
          content: `Если ни одной кнопки не нажать, дождаться чайника и вернуться, не произойдёт ничего. По опросу [[joypit|Joypit]], этого исхода достигли двое. Оба работают в лабораториях.`,
        },
      ],
      references: ['Редакция проверила свой шкаф. Так халаты не вешают.'],
    },
    en: {
      title: 'Resonant',
      lead: `<b>Resonant</b> is about an assistant who is sent out for tea. It takes four minutes; the consequences are being studied.`,
      sections: [
        {
          title: 'The kettle',
          content: `Is empty. Three groups have confirmed it independently. Pour from it, and the mug grows heavier.`,
        },
      ],
    },
  },
  duskmire: {
    category: 'games',
    aliases: ['duskmire98'],
    ru: {
      title: 'Duskmire 98',
      lead: `<b>Duskmire 98</b> — игра о спуске под собор города Харроумир. Ярусов шестнадцать.`,
      sections: [
        {
          title: 'Семнадцатый ярус',
          content: `Не существует{{ref|1}}.`,
        },
        {
          title: 'Гусь',
          content: `Стоит у колодца и смотрит. Статья «Гусь (Duskmire)» создавалась трижды, и трижды её удалял участник, не оставивший подписи. След перепончатый.`,
        },
      ],
      references: ['Фотография из Магадана хранится в фонде. По ночам в фонде поют.'],
    },
    en: {
      title: 'Duskmire 98',
      lead: `<b>Duskmire 98</b> is about going down under the cathedral of Harrowmere. There are sixteen floors. There is no seventeenth.`,
      sections: [],
    },
  },
  lanewar: {
    category: 'games',
    aliases: ['lanewar98'],
    ru: {
      title: 'Lanewar 98',
      lead: `<b>Lanewar 98</b> — игра, в которой пятеро против пятерых ходят по трём дорогам. После партии устанавливают виновного. Это пятый.`,
      sections: [
        {
          title: 'Проблема пятого',
          content: `По переписи 1998 года пятым не считает себя никто. Команда, таким образом, состоит из четырёх человек и вины.`,
        },
        {
          title: 'Филипп',
          content: `Ослик, носит покупки. Единственный участник партии, который оборачивается, если написать ему в чат по имени.`,
        },
      ],
    },
    en: {
      title: 'Lanewar 98',
      lead: `<b>Lanewar 98</b> sends five against five along three lanes. Afterwards it is established who was to blame. It was the fifth.`,
      sections: [],
    },
  },
  orbalis: {
    category: 'games',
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
  },
  blightrun: {
    category: 'games',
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
  },
  realmhold: {
    category: 'games',
    aliases: ['realmhold1'],
    ru: {
      title: 'Realmhold Classic 98',
      lead: `<b>Realmhold Classic 98</b> — стратегия, в которой зарифмовано всё, включая поражения. Предложение зарифмовать и эту статью отклонено семью голосами против шести.`,
      sections: [
        {
          title: 'Сфинкс',
          content: `Знает сорок загадок. Ответившие неверно в опросе не участвовали.`,
        },
      ],
    },
    en: {
      title: 'Realmhold Classic 98',
      lead: `<b>Realmhold Classic 98</b> is a strategy game in rhyme. A motion to put this article into rhyme, too, was lost by seven votes to six.`,
      sections: [],
    },
  },
  gallantry: {
    category: 'games',
    aliases: ['gallantry98'],
    ru: {
      title: 'Gallantry 98',
      lead: `<b>Gallantry 98</b> — игра о восьми заданиях за линией фронта.`,
      sections: [
        {
          title: 'Первый часовой',
          content: `Читает письмо. Можно пройти мимо. Правки к этому разделу не принимаются.`,
        },
      ],
    },
    en: {
      title: 'Gallantry 98',
      lead: `<b>Gallantry 98</b> is about eight errands behind the lines. The first sentry is reading a letter. One can walk past him.`,
      sections: [],
    },
  },
};
