/*
 * Holds what is written about the game outside of it: a review in Russian, an article in Russian
 * and English, and a remark with an excuse in both. It is plain data that has to fit the type
 * Told; nothing here runs or depends on the game's own state.
 */
import type { Told } from '#kits/games/desktop/told.ts';

/**
 * In caption, remark.text and excuse the Russian comes first and the English second, so their
 * order carries the language. review.text looks alike but is a list of paragraphs in one language.
 * The article's languages need not match section by section: ru has two sections, en has one. Its
 * leads carry b tags, while the review's lead is bare text.
 */
export const told: Told = {
  review: {
    title: 'Ciriel 98',
    author: 'Тимур Горошко',
    score: '9',
    lead: 'Шесть часов люди говорили со мной о погоде. Под конец я вышел на балкон посмотреть, не идёт ли дождь, и стоял там, пока мама не спросила, ел ли я.',
    text: [
      'У героини два хвоста, и они выдают всё. Сначала выбираешь, что сказать, потом чем махнуть. Я соврал сторожу словами, хвосты сказали правду, сторож ушёл греть колено. Я такого даже в школе не видел.',
      'Дерутся по очереди, но очередь двигается. Толкнёшь одного в другого, оба опоздали. Придёт ветер, всех сдует. На пятой главе героиня всё забыла. Я тоже забыл, где у меня Толчок, и расстроился, как она.',
      'Сапоги я довёз. Жмут.',
    ],
    plus: 'суп',
    minus: 'после неё неудобно говорить прямо',
  },
  article: {
    id: 'ciriel',
    aliases: ['ciriel98'],
    ru: {
      title: 'Ciriel 98',
      lead: '<b>Ciriel 98</b> — ролевая игра студии «Тихая вода» о посылке с сапогами. Девять глав, три концовки, двадцать две ложки.',
      sections: [
        {
          title: 'Ложки',
          content: 'По другим сведениям, ложек двадцать три. Раздел защищён от правок до четверга.',
        },
        {
          title: 'Вессил',
          content:
            'Парный орган честности. Жест узла на разных концах долины читают по-разному: «держу» и «не могу развязать».',
        },
      ],
    },
    en: {
      title: 'Ciriel 98',
      lead: '<b>Ciriel 98</b> is a role-playing game by Still Water about a parcel with boots. It has nine chapters, three endings and twenty-two spoons.',
      sections: [
        { title: 'Spoons', content: 'Other sources say twenty-three. This section may not be edited before Thursday.' },
      ],
    },
    caption: ['Сапоги. Носками наружу', 'The boots, toes outwards'],
  },
  remark: {
    text: [
      'Там все спрашивают, ели ли вы. Я не ем, но мне было приятно.',
      'Everybody in it asks whether you have eaten. I do not eat, but it was kind of them.',
    ],
    excuse: ['Везу сапоги', 'I am returning a pair of boots'],
  },
};
