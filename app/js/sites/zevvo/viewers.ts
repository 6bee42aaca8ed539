import { type Answer, inEnglish, isCross } from '#kits/sites/answers.ts';

/** Who reads the comments below any video, and cannot pass by. */
export const viewers: readonly Answer[] = [
  {
    words: /когда|продолж|ещё|вторая/i,
    author: 'slon_zevvo',
    text: 'Ждём вместе. Я занял место, ухо положил на соседнее.',
  },
  {
    words: /звук|громк|тихо/i,
    author: 'tyotya_mila',
    text: 'У меня тоже без звука! Потом оказалось, колонки у внука.',
  },
  { words: /кот|кош/i, author: 'kot_inc', text: 'мрр (это одобрено)' },
  {
    words: inEnglish,
    author: 'vasya_na_dache',
    text: 'hello! i watch from dacha. here is one tree and good connection',
  },
  { words: inEnglish, author: 'kot_inc', text: 'purr. (approved)' },
  { words: inEnglish, author: 'slon_zevvo', text: 'The Elephant has read this and will not forget it. He never does.' },
  {
    words: isCross,
    author: 'slon_zevvo',
    text: 'Понял, минус полслона. На какой секунде стало плохо? Я туда сяду, загорожу.',
  },
  { words: isCross, author: 'tyotya_mila', text: 'А вы до конца досмотрели? Я тоже ругалась, а в конце реву!' },
  { author: 'vasya_na_dache', text: 'прочитал вслух жене. она сказала «вот видишь»' },
  { author: 'tyotya_mila', text: 'Правильно пишете! Ставлю звёздочку, у меня их ещё много.' },
  { author: 'slon_zevvo', text: 'Топаю в знак согласия. Соседи снизу тоже теперь согласны.' },
  { author: 'poslednij_ryad', text: 'пересмотрел из-за вашего комментария. там правда это есть' },
];
