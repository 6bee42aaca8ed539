/*
 * Holds the humorous texts told about the game outside of play: a magazine-like review, an
 * encyclopedia-like article and short remarks. It is data only, checked against the shared type.
 * The review is in Russian alone, the article has a separate body for each language, and the
 * caption and remarks are pairs with Russian first and English second, so swapping a pair would
 * show the wrong language.
 */
import type { Told } from '#kits/games/desktop/told.ts';

/**
 * The ref mark in the calendar section carries the number 1 and goes with the one entry in the
 * Russian references, so numbering starts from 1 and a new mark needs its entry. The English body
 * has neither marks nor references, and one section against two: the languages need not match part
 * by part. Counts such as the six peoples are typed by hand and do not follow the tables.
 */
export const told: Told = {
  review: {
    title: 'Realmhold 98',
    author: 'Профессор Лебеда',
    score: '9',
    lead: 'Война по лунному календарю. Я проверил календарь, он верен. Война тоже.',
    text: [
      'После каждого боя шесть летописей рассказывают, кто победил. Шесть ответов. Как историк я счастлив: наконец-то кто-то передал суть источниковедения, да ещё с лосем.',
      'На Престол служит люстра. Она висит над полем боя, ни на чём, и роняет воск на противника. Я задал в учебном отделе вопрос, к какому роду войск это относится. Мне сказали, что к интерьеру.',
      'Курганная дружина держит строй по-старому: убитый остаётся стоять ещё на один удар. Деканат просил не рассказывать об этом аспирантам.',
    ],
    plus: 'шесть народов, восемь лун, сто пятьдесят четыре существа с мнением',
    minus: 'гуси сильнее, чем в жизни, и в жизни тоже',
  },
  article: {
    id: 'realmhold98',
    ru: {
      title: 'Realmhold 98',
      lead: `<b>Realmhold 98</b> — стратегия, в которой победитель определяется на поле, а затем ещё шесть раз в летописях. Статья написана нейтрально, за что получила жалобы от всех шести народов.`,
      sections: [
        {
          title: 'Календарь',
          content: `Неделя принадлежит одной из восьми лун. Восьмая приходит, когда ей удобно{{ref|1}}.`,
        },
        {
          title: 'Исход войны',
          content: `Лига победила. Курганы победили. Чаща не заметила. Раздел защищён от правок до следующей луны.`,
        },
      ],
      references: ['Сообщено восьмой луной устно.'],
    },
    en: {
      title: 'Realmhold 98',
      lead: `<b>Realmhold 98</b> is a strategy game in which a battle is won once on the field and six more times in the chronicles. This article is neutral, and all six peoples have complained of it.`,
      sections: [
        {
          title: 'Outcome of the war',
          content: `The League won. The Barrows won. The Thicket has not noticed. This section is protected until the next moon.`,
        },
      ],
    },
    caption: ['Замок. Чей, уточняется', 'A castle. Whose, is being looked into'],
  },
  remark: {
    text: [
      'Если враг ждёт, ждите дольше. Я так уже третий час.',
      'If the enemy waits, wait longer. I have been at it for three hours.',
    ],
    more: [
      ['Гусь в поле один. Это его не смущает.', 'The goose is alone in the field. This does not trouble it.'],
      ['Лось пришёл до вас. Он занял середину.', 'The elk came before you did. It has taken the middle.'],
    ],
    excuse: ['Я не опаздываю, я держу брод', 'I am not late, I am holding a ford'],
  },
};
