import type { Told } from '#kits/games/desktop/told.ts';

export const told: Told = {
  article: {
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
    caption: ['Вид сверху. Снизу не возвращали', 'From above. Nothing came back from below'],
    outside: ['galeforge'],
  },
  remark: {
    text: [
      'Шестнадцать ярусов вниз. У каждой лестницы письмо. Я бы их подшил, но там темно.',
      'Sixteen floors down, and a letter at every stair. I would file them, but it is dark in there.',
    ],
    excuse: ['Я в архиве', 'I am in the archives'],
  },
};
