import type { Told } from '#kits/games/desktop/told.ts';

export const told: Told = {
  review: {
    title: 'Realmhold Classic 98',
    author: 'Профессор Лебеда',
    score: '8',
    lead: 'Стратегия, написанная раёшником. Рифмы проверены кафедрой, кафедра в восторге.',
    text: [
      'Дядя оставил вам замок и соседей. Соседи идут войной, а слухи идут каждую неделю: «Барон фон Гусь купил себе трон. Сидит на нём и гогочет он». Студент сдал мне это как народное. Я поставил четыре.',
      'Сфинкс загадывает сорок загадок. Я доктор наук. Я подробно объяснил ему, чем мой ответ глубже. Герой погиб, не дослушав.',
      'К утру я говорил с женой в рифму. Она ответила. Тоже в рифму, но журнал этого не напечатает.',
    ],
    plus: 'шесть народов, дюжина карт, правила на десять минут',
    minus: 'остальные десять часов',
  },
  article: {
    id: 'realmhold',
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
    caption: ['Замок дяди. Дядя на рыбалке', 'The uncle’s castle. The uncle has gone fishing'],
    outside: ['hintcrypt', '/pc/realmhold1.html'],
  },
  remark: {
    text: [
      'Тут всё в стихах. Я тоже могу: скрепка, репка... Нет, это труднее, чем кажется.',
      'It is all in rhyme. I can do that: clip, ship... No, it is harder than it looks.',
    ],
    excuse: ['Спорю с соседним отделом', 'I am arguing with the department next door'],
  },
};
