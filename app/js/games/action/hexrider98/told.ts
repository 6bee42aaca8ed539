/*
 * Holds the texts told about one game as a single constant: a review, an encyclopedia-like article
 * and a remark. Nothing is computed; the only import is a type, which is gone at run time, so the
 * compiler checks the shape and the rest is plain strings. The review exists in Russian only,
 * while the article has a `ru` and an `en` branch with the same three sections in the same order.
 */
import type { Told } from '#kits/games/desktop/told.ts';

/**
 * In `remark` the language is told by place alone: Russian comes first and English second, in
 * `text` as in `excuse`, so the pairs must keep their order. The score is a string, not a number.
 * The style sections name figures of the game, such as six remembered deeds and seven steps; they
 * are written out by hand in both languages and have to be changed together.
 */
export const told: Told = {
  review: {
    title: 'Hexrider 4 98',
    author: 'Вениамин Крутых',
    score: '9',
    lead: 'Пришёл домой, не открывается дверь. Через шесть часов понял: это не у меня.',
    text: [
      'Здесь мало победить. Надо, чтобы хлопали. Бьёшь одинаково — метр зевает. Бьёшь по-разному — хор подпевает, и сам не замечаешь, что кричишь на весь дом «НА-РУ-ЖУ-У».',
      'Меч заводится, как мопед. Левая рука обижается. Одного врага можно раскрутить, на другом покататься, перед третьим извиниться. Я извинился перед всеми на всякий случай.',
      'Соседка сверху стучала по батарее. Попала в такт. Плюс сорок очков.',
    ],
    plus: 'хор, рука, дверь',
    minus: 'в последней сцене сорвал голос',
  },
  article: {
    ru: {
      title: 'Hexrider 4 98',
      lead: "'''Hexrider 4 98''' — рок-опера в десяти актах с мечом, у которого есть мотор. Издатель: KESTRIX.",
      sections: [
        {
          title: 'Сюжет',
          content:
            'Тарвен возвращается с гастролей и не может попасть домой. Ключ уносит ворона. Дальше ключ плавят, лечат, вешают на люстру и выигрывают в настольную игру.',
        },
        {
          title: 'Стиль',
          content:
            'Метр помнит шесть последних приёмов. Третий одинаковый подряд стоит в два с лишним раза меньше первого. Семь ступеней ведут от «Шёпота» до «БИС!!!», семь оценок — от «Мимо нот» до «Люстра упала».',
        },
        {
          title: 'Дверь',
          content: 'Главная роль написана для меццо-сопрано. Дверь исполняет её молча, но все понимают.',
        },
      ],
    },
    en: {
      title: 'Hexrider 4 98',
      lead: "'''Hexrider 4 98''' is a rock opera in ten acts about a sword that has an engine. Published by KESTRIX.",
      sections: [
        {
          title: 'Plot',
          content:
            'Tarven comes home from a tour and cannot get in. A crow takes the key. After that the key is molten, cured, hung on a chandelier and won in a board game.',
        },
        {
          title: 'Style',
          content:
            'The meter remembers the last six deeds. The third equal one in a row is worth less than half of the first. Seven steps lead from a whisper to an encore, seven grades from “off key” to “the chandelier fell”.',
        },
        {
          title: 'The door',
          content:
            'The leading part was written for a mezzo-soprano. The door sings it in silence, and everybody understands.',
        },
      ],
    },
  },
  remark: {
    text: [
      'Дверь не открывается? А вы пробовали… нет, молчу. Десять актов, я досижу.',
      'The door will not open? Have you tried… no, I say nothing. Ten acts, I can wait.',
    ],
    excuse: ['Подпеваю хору', 'I am singing along'],
  },
};
