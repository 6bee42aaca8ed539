import type { Told } from '#kits/games/desktop/told.ts';

export const told: Told = {
  article: {
    aliases: ['klondike'],
    ru: {
      title: 'Косынка',
      lead: `<b>Косынка</b> — пасьянс, ради которого в учреждениях купили компьютеры. В документах это называется «освоение манипулятора [[mouse|мышь]]».`,
      sections: [
        {
          title: 'Польза',
          content: `Учит брать, тащить и отпускать. Эти три движения составляют 90% работы за компьютером и, если подумать, вообще всей работы.`,
        },
        {
          title: 'По одной или по три',
          content: `По одной сдают себе люди уставшие, по три — люди гордые. Начальник, застигнутый за раздачей по одной, обычно добрый: просите отпуск.`,
        },
        {
          title: 'Финал',
          content: `Победившие карты прыгают по экрану. Кассир вокзала в Муроме выиграла при очереди в сорок человек. Очередь досмотрела, похлопала и вела себя потом на редкость вежливо{{ref|1}}.`,
        },
      ],
      references: ['Книга отзывов, запись № 1. Других в ней нет.'],
    },
    en: {
      title: 'Solitaire',
      lead: `<b>Solitaire</b> is the reason why offices have bought computers. On paper it is called "training in the use of the [[mouse]]".`,
      sections: [
        {
          title: 'The end',
          content: `When you win, the cards leap over the screen. A ticket clerk in Murom won with forty people in the queue. The queue watched to the end and applauded.`,
        },
      ],
    },
    caption: ['Освоение мыши, урок 1', 'Training with the mouse, lesson 1'],
  },
  remark: {
    text: [
      'Косынка. Самая серьёзная программа в любом учреждении. Семёрку не видели? Я на ней сижу.',
      'Solitaire. The most serious program in any office. Have you seen the seven? I am sitting on it.',
    ],
    excuse: ['Раскладываю бумаги', 'I am sorting papers'],
    more: [
      [
        'Опять бумаги раскладываете? Король просил передать, что ему тесно.',
        'Sorting papers again? The king asks me to tell you that he is cramped.',
      ],
      [
        'Если застряли, переверните колоду. И меня, я затёк.',
        'If you are stuck, turn over the deck. And me, my side has gone to sleep.',
      ],
    ],
  },
};
