/*
 * Supplies what is written about this game as plain data: a review, an encyclopaedia article and a
 * remark with its excuse. There is no logic in it; the Told type sets the shape, and the compiler
 * holds the one object to it.
 */
import type { Told } from '#kits/games/desktop/told.ts';

/**
 * Languages are kept in two ways here. The article has a ru and an en branch, whereas its caption
 * and the remark's text and excuse are pairs, Russian first and English second, so the order
 * inside a pair carries meaning. The review is in Russian alone. The English article has a lead
 * and an empty list of sections where the Russian one has two. Both leads hold a bold tag inside
 * the string, so edit them as markup, and the score is a string, not a number.
 */
export const told: Told = {
  review: {
    title: 'Caseworks 104: Oathbreak',
    author: 'Василиса К.',
    score: '9',
    lead: 'Две с половиной минуты сорок мужчин в очках поют мне, что военной комнаты нет. Верю.',
    text: [
      'Президент кивает, потому что его дёргают за нитки. Статуя обещает, потому что ей так написали. Кролик говорит правду, потому что иначе не умеет. Угадайте, кого выбрали последним.',
      'Хитрость тут одна, зато царская: кандидат читает верхнюю карточку, о чём его ни спроси. Я подсунула ему вербовочный плакат, и он признался армии в любви. Потом я сделала это ещё шестнадцать раз, уже не по делу.',
      'Номер в кабинете посмотрите до конца. Там есть дверь. Её тоже нет.',
    ],
    plus: 'поют по-настоящему, пульт грустит, сосиске кланяется кот',
    minus: 'второй день отвечаю мужу припевом',
  },
  article: {
    id: 'oathbreak',
    aliases: ['caseworks104'],
    ru: {
      title: 'Caseworks 104: Oathbreak',
      lead: '<b>Oathbreak</b> — четвёртое дело детектива Дровика и его напарника Плимба, а также первые выборы, на которых памятник сошёл сам.',
      sections: [
        {
          title: 'Военная комната',
          content:
            'По сведениям всех сорока агентов, не существует. Над её дверью висит вывеска высотой в метр, которую официально считают натюрмортом. Кто спросит второй раз, слушает песню.',
        },
        {
          title: 'Семнадцатое апреля',
          content:
            'День дружбы с Кселдором. Отмечается печеньем. Один раз его пропустили; историки сходятся в том, что он был красный и президент испугался.',
        },
      ],
    },
    en: {
      title: 'Caseworks 104: Oathbreak',
      lead: '<b>Oathbreak</b> is the fourth case of a detective in a hat and his delighted partner, and the first election for which a monument stepped down by itself. There is no war room. Forty agents sing about it.',
      sections: [],
    },
    caption: ['Кандидат и его постамент, ещё вместе', 'A candidate and his pedestal, still together'],
  },
  remark: {
    text: [
      'Там секретарём назначают за то, что он стоит. Я лежу в каждом ящике, и мне никто ничего не прикалывал.',
      'In there one is made a secretary for standing. I lie in every drawer, and nobody has ever pinned anything on me.',
    ],
    excuse: ['Я на избирательном участке. Скрепляю', 'I am at the polling station. Holding things together'],
  },
};
