import type { Told } from '#kits/games/desktop/told.ts';

export const told: Told = {
  review: {
    title: 'Gallantry 98',
    author: 'Дэн Разгуляев',
    score: '9',
    lead: 'Первый часовой читал письмо. Я опустил ствол и сам удивился.',
    text: [
      'Восемь раз за линию фронта. Я в такие игры хожу громко, и тут пошёл громко. Потом показали отчёт: кто дошёл, кто нет. Пошёл ещё раз.',
      'Перерезал провод у сирены. Надел чужую шинель, нёс документы в руке и не бежал. Офицер смотрел на печать так долго, что я перестал жевать.',
      'Редактор просил пошутить хотя бы в последнем абзаце. Вот последний абзац.',
    ],
    plus: 'сержант Пайк, тишина, собаку можно накормить',
    minus: 'себя в отчётах узнаёшь',
  },
  article: {
    id: 'gallantry',
    aliases: ['gallantry98'],
    ru: {
      title: 'Gallantry 98',
      lead: `<b>Gallantry 98</b> — игра о восьми заданиях за линией фронта.`,
      sections: [
        {
          title: 'Первый часовой',
          content: `Читает письмо. Можно пройти мимо. Правки к этому разделу не принимаются.`,
        },
      ],
    },
    en: {
      title: 'Gallantry 98',
      lead: `<b>Gallantry 98</b> is about eight errands behind the lines. The first sentry is reading a letter. One can walk past him.`,
      sections: [],
    },
    caption: ['Ночь. Берег', 'Night. A beach'],
    outside: ['playmoor', '/?tab=reviews'],
  },
  remark: {
    text: [
      'Часовой читает письмо из дома. Пройдём тихо? Я почту не прерываю.',
      'The sentry is reading a letter from home. Shall we pass quietly? I never interrupt the post.',
    ],
    excuse: ['Разбираю почту', 'I am sorting the mail'],
  },
};
