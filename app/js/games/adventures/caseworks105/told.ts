/*
 * Supplies what the rest of the site says about this game: a review, an encyclopedia article and a
 * remark with its excuse. It is pure data checked against the Told type, with no logic of its own.
 * The review is in Russian alone, while the article and the remark speak both Russian and English.
 */
import type { Told } from '#kits/games/desktop/told.ts';

/**
 * Two kinds of list look alike here. In caption, remark.text and excuse the place decides the
 * language, Russian first and English second, so their order must stay. In review.text the entries
 * are successive paragraphs, and more may follow. The article's leads carry bold markup inside the
 * string, and its English side has an empty list of sections.
 */
export const told: Told = {
  review: {
    title: 'Caseworks 105: Glasswake',
    author: 'Сисоп Вадим',
    score: '9',
    lead: 'Единственная игра, после которой я пожалел свой модем. Укрыл его пледом.',
    text: [
      'Вся улица стоит два раза. В одной лавке Воттл, в другой Воттл же, но эльф и счастлив. Я долго не хотел его будить.',
      'Главное тут не пароли. Главное, что злодей очень рад вас видеть. Он ставит вам на счётчик единичку и смотрит, не уйдёте ли. Я сидел у него лишние полчаса. По делу мне там уже ничего не было нужно.',
      'Потом у игры пропадают картинки. Не чините видеокарту: так задумано. Я один раз починил.',
    ],
    plus: 'насморк за миллиард, полиция в банках, первый провод сказал «алло»',
    minus: 'тётушка оказалась права насчёт шарфа',
  },
  article: {
    id: 'glasswake',
    aliases: ['caseworks105'],
    ru: {
      title: 'Caseworks 105: Glasswake',
      lead: '<b>Glasswake</b> — пятое дело детектива Дровика и его напарника Плимба. Единственная игра, в которой Интернет болеет и просит посидеть рядом.',
      sections: [
        {
          title: 'Улица 2.0',
          content:
            'Копия обычной улицы, в которой никто никогда не жил. Пыль удалена. Отпечаток кружки на столе детектива восстановлению не подлежит, о чём Интернет сожалеет отдельно.',
        },
        {
          title: 'Номер СКФ',
          content:
            'Государственный знак бюро. Огненная стена читает машины по буквам красок, поэтому пропускает только ту, что называется сама собой. Философы назвали это искренностью, автомаляры синим, красным и фиолетовым.',
        },
      ],
    },
    en: {
      title: 'Caseworks 105: Glasswake',
      lead: '<b>Glasswake</b> is the fifth case of a detective in a hat and his delighted partner. In it the Internet catches a cold, and asks you to sit with it for a while.',
      sections: [],
    },
    caption: ['Интернет дома. Бантик его', 'The Internet at home. The bow is its own'],
  },
  remark: {
    text: [
      'Там на рабочем столе говорящая скрепка. Она предлагает помощь. Я проверил: не родственница.',
      'In there a paper clip talks from the desktop and offers to help. I have checked: no relation of mine.',
    ],
    excuse: ['Я в сети. Держу два листа одной улицы', 'I am online. Holding both sheets of one street together'],
  },
};
