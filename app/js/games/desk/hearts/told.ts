import type { Told } from '#kits/games/desktop/told.ts';

export const told: Told = {
  article: {
    ru: {
      title: 'Червы',
      lead: `<b>Червы</b> — карточная игра, в которой побеждает тот, кому ничего не досталось. Одобрена философами, отвергнута снабженцами.`,
      sections: [
        {
          title: 'Дама пик',
          content: `Стоит тринадцать очков, приходит в самом конце и всегда с извинениями. Совет: пока не вышла, не кладите короля и туза пик, даже если очень просят.`,
        },
        {
          title: 'Забрать всё',
          content: `Если собрать все червы и даму, наказаны будут остальные. Так же устроены генеральная уборка и воскресный обед у тёщи{{ref|1}}.`,
        },
      ],
      references: ['Тёща просила передать, что обед был хороший.'],
    },
    en: {
      title: 'Hearts',
      lead: `<b>Hearts</b> is a card game won by whoever gets nothing. Approved by philosophers. The queen of spades costs thirteen points, comes last, and always with an apology.`,
      sections: [],
    },
    caption: ['Дама пик не пришла. Придёт', 'The queen of spades is late. She will come'],
  },
  remark: {
    text: [
      'Трое партнёров, и все компьютерные. Не берите даму пик. Она потом не отстанет.',
      'Three partners, all of them computers. Don’t take the queen of spades. You will never be rid of her.',
    ],
    excuse: ['Совещание', 'It is a meeting'],
    more: [
      [
        'Опять дама пик. Я видел, как она смотрела на вас в меню.',
        'The queen of spades again. I saw how she looked at you from the menu.',
      ],
    ],
  },
};
