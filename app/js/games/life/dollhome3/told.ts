/*
 * Holds the fixed texts that go with the game: a review written in Russian, an encyclopaedia-like
 * article in both languages, and a short remark. It is data only. The type import vanishes when
 * compiled, so the annotation checks the shape of the object and costs nothing at run time.
 */
import type { Told } from '#kits/games/desktop/told.ts';

/**
 * Where one array carries both languages, as in caption, excuse and the remark's text, Russian
 * stands at index 0 and English at index 1, so swapping entries swaps languages. The review's text
 * array differs: its entries are successive paragraphs of one Russian text. The English article
 * has an empty sections array, so it consists of its lead alone. Both leads contain b tags and
 * must stay valid markup when edited.
 */
export const told: Told = {
  review: {
    title: 'Dollhome 3 Demo',
    author: 'Тимур Горошко',
    score: '9',
    lead: 'Построил забор. Через забор заговорили соседи. Забор пришлось снести, неудобно было слушать.',
    text: [
      'Семья въехала в субботу, без кроватей. Я купил им кровать, плиту и барабаны. Барабаны были ошибкой, и об этом мне сообщили трое в халатах.',
      'Потом лифт. Лифт ехал на второй этаж, а второго этажа не было, пришлось строить. Жена Павла в это время поливала цветы у Морозов. Цветов у Морозов нет.',
      'Хотел поставить восемь. Но девятая коробка до сих пор закрыта, и я каждый вечер захожу проверить.',
    ],
    plus: 'лифт настоящий, кровать можно занести через стену',
    minus: 'соседи здороваются первыми, значит, знают',
  },
  article: {
    id: 'dollhome3',
    aliases: ['dollhome', 'duskmeadow_game'],
    ru: {
      title: 'Dollhome 3',
      lead: `<b>Dollhome 3</b> — симулятор жизни студии Harthwell. Действие происходит в городе Duskmeadow, где, по данным переписи, живут пятьдесят человек и один кот, от которого все отказываются.`,
      sections: [
        {
          title: 'Люмгем',
          content: `Зелёная двойная пирамида над головой. Студия утверждает, что персонажи её не видят. Персонажи утверждают, что им светит в глаза.`,
        },
        {
          title: 'Девятая коробка',
          content: `Содержимое неизвестно. Раздел защищён от правок после того, как его 14 раз открыли и 14 раз закрыли обратно.`,
        },
      ],
    },
    en: {
      title: 'Dollhome 3',
      lead: `<b>Dollhome 3</b> is a life simulation by Harthwell, set in Duskmeadow. By the census fifty people live there, and a cat that nobody owns up to.`,
      sections: [],
    },
    caption: ['Семья въезжает. Соседи не смотрят', 'A family moves in. The neighbours are not looking'],
    outside: ['duskmeadow', '/'],
  },
  remark: {
    text: [
      'Там у всех над головой скрепка! А, нет. Показалось. Но я бы смотрелась.',
      'They all have a paper clip above their heads! Oh. No. But I would look good there.',
    ],
    excuse: ['Смотрю в окно. В чужое', 'I am looking out of a window. Somebody else’s'],
  },
};
