/*
 * Describes one film as plain data, with its listing, chapter marks, notes, an English version of
 * the texts and a comment thread, and puts the film itself behind a function. Importing the module
 * builds the record and runs the comment helpers, but does not start loading the film. That begins
 * when a caller invokes load and awaits its promise.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * Chapter starts are in seconds and climb from 0, staying below the duration of 100; the stills
 * are moments on the same scale, so 19.3 falls in the chapter running from 12.3 to 24.62. The
 * English chapters carry titles without times and match the timed list by position, so adding,
 * removing or moving a chapter means editing both lists. Answers name no parent, so their place
 * after a comment is what ties them to it; sorting by date would break up the threads, since the
 * second one opens on an earlier date than the last answer above it.
 */
export const video: VideoEntry = {
  id: 'peLk0pObed2',
  title: 'Заставка сериала, которого нет ни в одной программе',
  description:
    'Сенсация ночного эфира! Студия «Пульмок» перехватила заставку великого сериала! Боги! Битвы! Блюда! Переводит повар столовой № 5, сорок лет у плиты! Хор студии исполняет гимн на языке оригинала, который мы слышим впервые, как и вы!',
  tags: ['заставка', 'спутник', 'фэнтези', 'перевод', 'богиня', 'победа', 'рецепты', 'студия пульмок'],
  channel: 'pulmok',
  category: 'television',
  added: '30.12.1999',
  duration: 100,
  favorited: 2204,
  views: 31877,
  rating: { average: 4.8, count: 907 },
  sound: 'Заставка сериала, которого нет.mp3',
  stills: [19.3, 75, 77.95],
  chapters: [
    [0, 'Большая тарелка'],
    [7.757, 'Тесто подходит'],
    [12.3, 'Великий обед'],
    [24.62, 'Голодные дети'],
    [37.203, 'Рыцарь в фольге'],
    [45.31, 'Взбивать'],
    [52.969, 'Котлету отбить'],
    [66.19, 'Двести градусов'],
    [72.1, 'Победа'],
    [85.668, 'Остынет же'],
  ],
  notes: {
    mood: '🍽️',
    line: 'Повар ищет вилку. Самая большая стоит <strong>на двадцать четвёртой секунде</strong>.',
    end: 'Дальше «ужин». Так написано. Первую серию можете не искать, там завтрак.',
    draft:
      'Уважаемый повар!\nСделал всё по заставке. Вулкан вышел с комками, лес удался. Духовку не открывал, как вы велели, уже второй день.\nКогда можно?\nЗритель',
  },
  english: {
    title: 'Titles of a series that is in no TV guide',
    description:
      'The sensation of the night! The Pulmok studio has intercepted the titles of a great series! Gods! Battles! Dishes! Translated by the cook of canteen No. 5, forty years at the stove! The studio’s choir performs the anthem in its original language, which we hear for the first time, just like you!',
    chapters: [
      'A large plate',
      'The dough is rising',
      'The great dinner',
      'Hungry children',
      'Knight in foil',
      'Whisk',
      'Beat the cutlet',
      'Two hundred degrees',
      'Victory',
      'It will get cold',
    ],
    line: 'The cook is looking for a fork. The largest one stands <strong>at the twenty-fourth second</strong>.',
    end: 'Next comes “supper”. It says so. Do not look for the first episode: that one is breakfast.',
    draft:
      'Dear cook,\nI did everything as in the titles. The volcano came out lumpy, the forest was a success. I have not opened the oven, as you told me, for two days now.\nWhen may I?\nA viewer',
  },
  comments: [
    comment(
      'veriki_fan',
      '30.12.1999',
      'ИЩУ серии с 1 по 48. Есть у кого хоть что-то? Куплю, обменяю, приеду. Есть редкие: «Горн пустыни» 3–9 с сурдопереводом',
    ),
    answer(
      'gulya_na_antenne',
      '30.12.1999',
      'у нас в общаге ловило одну осень, серий шесть. Там потом генерал оказывается отцом богини, и они молча едят. Вся комната рыдала, даже физфак.',
    ),
    answer('veriki_fan', '30.12.1999', 'НЕ РАССКАЗЫВАЙ'),
    answer('veriki_fan', '30.12.1999', 'а она его простила?'),
    answer('gulya_na_antenne', '31.12.1999', 'Антенну ветром свалило.'),
    comment('grafika_pro', '30.12.1999', 'Видел весь сериал целиком, в Японии, на студии. Я там консультировал.'),
    answer('stas_iz_rendera', '30.12.1999', 'Это корейский.'),
    answer('grafika_pro', '31.12.1999', 'Я и в Корее был.'),
    comment(
      'tamara_povar',
      '31.12.1999',
      'А лес из брокколи можно сделать на стол! Кочанчики поставить в пюре, сверху тёртый сыр, под ним речка из сметаны. Внуки съели капусту впервые в жизни, спасибо вашему сериалу.',
    ),
  ],
  // The dynamic import keeps the film module out of the static import graph, and a static import
  // here would pull it in with the listing. Later calls reuse the module already evaluated, and a
  // failed import rejects the promise returned to the caller.
  load: async () => (await import('./film.ts')).film,
};
