import type { Told } from '#kits/games/desktop/told.ts';

export const told: Told = {
  article: {
    ru: {
      title: 'FreeCell',
      lead: `<b>FreeCell</b> — пасьянс, где все карты видны с самого начала. Проиграть в нём обиднее, чем в [[solitaire|Косынке]]: нельзя сказать, что не повезло.`,
      sections: [
        {
          title: 'Четыре клетки',
          content: `Слева вверху четыре свободные места. Новичок занимает их сразу. Мастер держит пустыми и ходит мимо, как мимо закрытого буфета. Совет: сначала ищите тузы и двойки, потом решайте, кого потревожить.`,
        },
        {
          title: '32 000 раскладов',
          content: `Каждый расклад имеет номер. Пенсионер В. из Самары решает их подряд с 1995 года, дошёл до 4 118-го, ведёт тетрадь. На вопрос, что будет после последнего, ответил: «Поеду к морю». По расчётам, в 2021 году.`,
        },
        {
          title: 'Король',
          content: `Смотрит туда, куда вы кладёте карту. Посмотрите на него, когда ошиблись. Он старается не подавать вида.`,
        },
      ],
    },
    en: {
      title: 'FreeCell',
      lead: `<b>FreeCell</b> is a patience in which all cards lie open from the start. Losing at it hurts more than losing at [[solitaire]]: you cannot blame your luck.`,
      sections: [
        {
          title: '32,000 deals',
          content: `Each has a number. A pensioner in Samara has been solving them in order since 1995 and keeps a notebook. Asked what he will do after the last one, he said: "Go to the sea." That should be in 2021.`,
        },
      ],
    },
    caption: ['Король старается не подавать вида', 'The king tries not to show it'],
  },
  remark: {
    text: [
      'Четыре свободные ячейки. Мне бы одну, я неприхотливый.',
      'Four free cells. I could do with one, I am easily pleased.',
    ],
    excuse: ['Это таблица такая', 'It is a kind of spreadsheet'],
    more: [
      [
        'Здесь почти любой расклад сходится. Почти, как в бухгалтерии.',
        'Nearly every deal comes out here. Nearly, as in bookkeeping.',
      ],
    ],
  },
};
