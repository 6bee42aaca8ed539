import type { Told } from '#kits/games/desktop/told.ts';

export const told: Told = {
  review: {
    title: 'Emberlore 98',
    author: 'Профессор Лебеда',
    score: '9',
    lead: 'Шесть спутников, четыреста страниц разговоров и одна ложка, из-за которой всё началось.',
    text: [
      'В ролевых играх принято спасать мир. Здесь мир просит сначала вернуть ложку тётушке Вильде. Я вернул. Через тридцать часов оказалось, что именно этой ложкой и надо было его спасать.',
      'Спутники спорят между собой, мирятся, обижаются на молчание. Мой следопыт ушёл из отряда, потому что я третий раз подряд выбрал ответ «Посмотрим». Жена сказала, что понимает его.',
      'Сохраняйтесь перед каждым мостом. Это совет и для игры, и вообще.',
    ],
    plus: 'диалоги, карта из бумаги, характер у каждого гоблина',
    minus: 'на работе заметили',
  },
  article: {
    id: 'emberlore',
    aliases: ['emberlore98'],
    ru: {
      title: 'Emberlore: Origins 98',
      lead: `<b>Emberlore: Origins 98</b> — ролевая игра о компании, которую позвали к столу. Начал у неё шесть, концов три, в одном дают суп.`,
      sections: [
        {
          title: 'Ложка',
          content: `Липовая, щербатая. Имя владельца в статье заменено на «В.» по просьбе обеих сторон.`,
        },
        {
          title: 'Собака',
          content: `Знает слово «неси». Раздел о слове «верни» собака унесла{{ref|1}}.`,
        },
      ],
      references: ['Следы на обложке руководства, с. 1–40.'],
    },
    en: {
      title: 'Emberlore: Origins 98',
      lead: `<b>Emberlore: Origins 98</b> is a role-playing game about people who are called to the table. It has six beginnings and three endings, one of them with soup.`,
      sections: [
        { title: 'The dog', content: `She knows the word “fetch”. The section on the word “return” has been fetched.` },
      ],
    },
    caption: ['Огонь общий', 'The fire belongs to everybody'],
    outside: ['thornquill', '/ardmarch'],
  },
  remark: {
    text: [
      'Пока вы выбираете ответ, суп стынет. Я проверила.',
      'While you choose your answer, the soup goes cold. I checked.',
    ],
    more: [['Собаку погладили? Тогда можно начинать.', 'Has the dog been petted? Then we may begin.']],
    excuse: ['Меня зовут ужинать, в игре', 'I am being called to supper, in the game'],
  },
};
