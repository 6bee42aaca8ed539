/*
 * Supplies what is told about the game outside the game itself: a review, an encyclopedia article
 * and a remark. It is plain data with no logic, and the import is for the type alone, so nothing
 * is loaded at run time.
 */
import type { Told } from '#kits/games/desktop/told.ts';

/**
 * Several fields are pairs with Russian first and English second: caption, the remark's text and
 * its excuse. Their order carries the language, so a swap would show the wrong one. The review's
 * text is not such a pair but three paragraphs in Russian. The article keeps its languages under
 * ru and en instead; the English one has a lead and an empty list of sections. The leads there
 * contain markup, while the score is a string.
 */
export const told: Told = {
  review: {
    title: 'Caseworks 201: Frostledger',
    author: 'Зинаида Крышкина',
    score: '9',
    lead: 'Я купила игру, где стреляют из окна Санты, а вечером позвонила отцу и спросила про колено.',
    text: [
      'Начинается громко: в окне лицо, у лица ключ в затылке. Потом кукла в бантике нокаутирует крысу, бледный всадник живёт в тумбочке у полиции, а кролик заболевает нарочно, чтобы купить «Чуму» со скидкой.',
      'А потом вы читаете чужие письма, и делается тихо. Все просят. Один просит тишины, один зиму, один, чтобы ему позвонили. Внизу стопки лежит письмо без подписи, с местной маркой. Разгадки в игре смешные, эта нет.',
      'Викторину я проиграла девять раз, потому что отвечала правильно.',
    ],
    plus: 'снег, Бетти, демон в шарфе, один звонок в будущее',
    minus: 'жёлтый снег приходится брать рукой',
  },
  article: {
    id: 'frostledger',
    aliases: ['caseworks201'],
    ru: {
      title: 'Caseworks 201: Frostledger',
      lead: '<b>Frostledger</b> — рождественское дело детектива Дровика и его напарника Плимба, первое во втором сезоне и единственное, где преступника никто ни о чём не спросил.',
      sections: [
        {
          title: 'Колено',
          content:
            'В 1932 году к Санте на колено сел мальчик, сказавший, что ему шесть. Ему было сорок. С тех пор Санта считает ступеньки и не любит слово «садись».',
        },
        {
          title: 'Мнорг',
          content:
            'Пожиратель Каникул, вызван по ошибке с пластинки. Ожидал апокалипсиса, получил шарф. После праздников остался работать.',
        },
      ],
    },
    en: {
      title: 'Caseworks 201: Frostledger',
      lead: '<b>Frostledger</b> is the Christmas case of a detective in a hat and his delighted partner. Santa has barricaded himself. Everybody writes to him; nobody has ever asked about his knee.',
      sections: [],
    },
    caption: ['Ящик с надписью «Ой»', 'A crate marked “Oops”'],
  },
  remark: {
    text: [
      'Там в письмах просят что угодно, кроме скрепки. Тысяча листов, и все разлетелись. Я не злорадствую. Я скрепляю сердце.',
      'They ask for anything in those letters except a paper clip. A thousand sheets, all over the floor. I do not gloat. I merely hold myself together.',
    ],
    excuse: ['Я у Санты, разбираю письма. По одному', 'I am at Santa’s, sorting letters. One by one'],
  },
};
