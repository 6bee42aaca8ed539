/*
 * Holds the catalogue entry of one film: texts in Russian and English, figures, stills and the
 * comments under it. Everything is plain data except load, which brings in the film when it is
 * asked for. Nothing here reads the script, so a new length has to be entered in both places.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * The stills are seconds of the film and must stay below its duration of 24. They are picked by
 * the light: 6.1, 15.9 and 23.7 show a glowing picture twice and then the dark room. Answers
 * follow the comment they belong to, as they hold no reference to it.
 */
export const video: VideoEntry = {
  id: 'fD5SvezhLim',
  title: 'Фёдор смотрит лимонад',
  description:
    'Учитель химии делает лимонад, который светится. Полфильма темно, зато потом всё понятно. Рецепт с доски переписал себе на руку. Рука тоже светится.',
  tags: ['Фёдор смотрит', 'лимонад', 'химия', 'учитель', 'светится'],
  channel: 'fedor_smotrit',
  category: 'television',
  added: '30.12.1999',
  duration: 24,
  favorited: 790,
  views: 12866,
  rating: { average: 4.7, count: 352 },
  sound: 'Фёдор смотрит лимонад.mp3',
  stills: [6.1, 15.9, 23.7],
  notes: {
    mood: '🍋',
    line: 'Темно. Светло. Темно. Кто-то пьёт. <strong>Светится, значит, свежий</strong>: проверено на Фёдоре.',
    end: 'Фёдор погаснет к четвергу. Так написано на бутылке.',
    draft: 'Уважаемый Фёдор!\nПрошу сообщить, отключается ли свечение на ночь. Мне для справки.\nС уважением, зритель',
  },
  english: {
    title: 'Fyodor watches lemonade',
    description:
      'A chemistry teacher makes lemonade that glows. Half of the film is dark, but after that everything is clear. I copied the recipe from the blackboard onto my hand. The hand glows, too.',
    line: 'Dark. Light. Dark. Somebody drinks. <strong>If it glows, it’s fresh</strong>: tested on Fyodor.',
    end: 'Fyodor will go out by Thursday. It says so on the bottle.',
    draft:
      'Dear Fyodor,\nPlease tell me whether the glow can be switched off at night. Just for my records.\nRespectfully, a viewer',
  },
  comments: [
    comment(
      'prof_lomov',
      '30.12.1999',
      'Формула верна. Дозировка авторская. Новый год встречайте у окна: сэкономите на гирлянде.',
    ),
    comment(
      'nina_petrovna_him',
      '30.12.1999',
      'Как учитель химии заявляю: в лаборатории не пьют. Как человек спрашиваю: на вкус-то как?',
    ),
    answer('fedor_smotrit', '30.12.1999', 'Как батарейка, но с сахаром.'),
    comment('kolyan99', '30.12.1999', 'Бабушка теперь так творог выбирает. Гасит на рынке свет.'),
    comment(
      'kapitan_tapok',
      '31.12.1999',
      'Фёдор заходил занять соли. Лампочка в подъезде перегорела в октябре, вот иду сзади и радуюсь: хоть раз ступеньки видно.',
    ),
    comment('pavel_28800', '31.12.1999', 'Скачал первым из всех! Чёрный цвет почти ничего не весит.'),
    comment('masha_u_okna', '31.12.1999', 'Вижу вас из окна, Фёдор. Третий этаж, слева, зелёный. С наступающим!'),
  ],
  // The film is imported at the first call, not together with the entry, so a list of films can be
  // shown without loading their code.
  load: async () => (await import('./film.ts')).film,
};
