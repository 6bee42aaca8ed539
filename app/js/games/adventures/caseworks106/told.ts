/*
 * Supplies the texts told about this case outside the case itself: a review, an encyclopedia-style
 * article and a passing remark. It is one constant with no logic, and the Told type fixes its
 * shape. The review exists in Russian only, the article keeps a separate record for each language,
 * and the caption and remark use pairs with Russian first and English second.
 */
import type { Told } from '#kits/games/desktop/told.ts';

/**
 * The pairs carry no language labels, so swapping their two entries would show the wrong language
 * without a type error. The title is written out three times, in the review and in both article
 * languages, and has to be changed in each. The English article has an empty section list, so its
 * lead carries the whole text. Both article leads contain bold tags, while the review is plain
 * text.
 */
export const told: Told = {
  review: {
    title: 'Caseworks 106: Lunewick',
    author: 'Василиса К.',
    score: '9',
    lead: 'Вся Земля улыбается. Я играла с таким лицом, что улыбаться перестал кот.',
    text: [
      'Белого кролика пропустили через кристалл. Вышли трое: один стреляет, другой ест магазин, третий лёг. А тот, что остался, говорит «мне хорошо», и это самое грустное, что я слышала от мультяшного кролика за весь год.',
      'Собирать его обратно смешно до слёз: злость ловят на антенну, лень переворачивают ракетой, а к обжорству подсаживают крысу со счётами. Потом фокусник четыре раза пытается усыпить сыщика, и каждый раз сам попадает в свой ящик.',
      'И позвоните ведущему медитации. Он боится моря. Я довела его за двадцать минут, и мы оба помолчали.',
    ],
    plus: 'телефон, который не хочет выигрывать; королева; конец на капоте',
    minus: 'теперь, когда мне хорошо, я проверяю карманы',
  },
  article: {
    id: 'lunewick',
    aliases: ['caseworks106'],
    ru: {
      title: 'Caseworks 106: Lunewick',
      lead: '<b>Lunewick</b> — шестое дело детектива Дровика и его напарника Плимба, последнее в первом сезоне и единственное, в котором преступник желает всем добра.',
      sections: [
        {
          title: 'Луна',
          content:
            'Гравитация в шесть раз меньше, очередь та же. Из достопримечательностей: посадочный модуль, лавка сувениров, стеклянный пузырь с дышащими и телефон, который работает дверью.',
        },
        {
          title: 'Состав белого кролика',
          content:
            'Установлен опытным путём: злость (красная), аппетит (зелёный), лень (синяя). Отдельно друг от друга хранятся плохо, вместе шумят.',
        },
      ],
    },
    en: {
      title: 'Caseworks 106: Lunewick',
      lead: '<b>Lunewick</b> is the sixth case of a detective in a hat and his delighted partner, the last of the first season, and the only one whose villain wishes everybody well. The partner turns out to consist of three others.',
      sections: [],
    },
    caption: ['Вход с красного уровня', 'Red level and above'],
  },
  remark: {
    text: [
      'Там гуру сидит в кристалле и ничего не держит. Я держу бумаги четвёртый год и тоже спокойна, но мне никто не светит.',
      'In there a guru sits in a crystal and holds nothing. I have held papers for four years and am calm, too, but nobody shines on me.',
    ],
    excuse: ['Я на Луне. Держу двух астронавтов вместе', 'I am on the Moon, holding two astronauts together'],
  },
};
