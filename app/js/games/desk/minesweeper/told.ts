import type { Told } from '#kits/games/desktop/told.ts';

export const told: Told = {
  article: {
    ru: {
      title: 'Сапёр',
      lead: `<b>Сапёр</b> — логическая игра, в которой логика заканчивается за одну клетку до победы.`,
      sections: [
        {
          title: 'Значение',
          content: `Научила целое поколение левому и правому щелчку, арифметике до восьми и смирению. Жёлтое лицо наверху — единственный начальник, который радуется вместе с вами.`,
        },
        {
          title: 'Техника',
          content: `Первый щелчок безопасен: мины раскладывают после него. Цифра говорит, сколько мин рядом. Если вокруг цифры уже стоят все флажки, нажмите на ней обе кнопки мыши, и остальные клетки откроются сами.`,
        },
        {
          title: 'Последние две клетки',
          content: `Там везение. Сапёры настоящие просят передать, что у них так не бывает, и стучат по дереву.`,
        },
      ],
    },
    en: {
      title: 'Minesweeper',
      lead: `<b>Minesweeper</b> is a game of logic in which logic ends one square before victory. The yellow face above is the only superior who rejoices with you.`,
      sections: [],
    },
    caption: ['Она там была', 'It was there'],
  },
  remark: {
    text: [
      'Сапёр! Совет от скрепки: не наступайте на мины. Понимаю, что легко говорить, когда нет ног.',
      'Minesweeper! A clip’s advice: do not step on mines. I know, it is easily said by somebody without feet.',
    ],
    excuse: ['Я проверяю поля документа', 'I am checking the fields of a form'],
    more: [
      [
        'Опять поле. Флажок — это та же скрепка, только с должностью.',
        'The field again. A flag is a paper clip, too, just with a post of its own.',
      ],
      [
        'Если не уверены, ставьте флажок. Я так всю жизнь делаю.',
        'When in doubt, put a flag. I have done so all my life.',
      ],
    ],
  },
};
