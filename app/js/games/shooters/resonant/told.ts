import type { Told } from '#kits/games/desktop/told.ts';

export const told: Told = {
  article: {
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
    caption: ['Чайника в кадре нет. Он в буфете', 'The kettle is not in the picture. It is in the buffet'],
    outside: ['ostler'],
  },
  remark: {
    text: [
      'За чаем? Четыре минуты, я засёк. Шкафы открывайте медленно. Лучше после меня.',
      'Out for tea? Four minutes, I am timing it. Open the cupboards slowly. Preferably after me.',
    ],
    excuse: ['Вышел за чаем', 'I am out for tea'],
  },
};
