/*
 * Holds what the site tells about one film: title, texts, counters, stills and the conversation
 * below it, in Russian, with an English set of the main texts. All of this is ready as soon as the
 * entry is imported, except the film itself, which is a separate module and comes when load is
 * called. Nothing ties the two languages together, so a change to a text in one has to be made by
 * hand in the other.
 */
import { answer, comment, type VideoEntry } from '#kits/films/video.ts';

/**
 * The line carries markup in both languages, while the drafts break with plain newlines. The
 * stills at 5.3, 9.9 and 16.3 have to stay below the duration of 20.
 */
export const video: VideoEntry = {
  id: 'bLuN7hGud1t',
  title: 'Что гудит за сараями',
  description:
    'Декабрь! Мороз! А на четвёртом участке трудовая вахта: бригада получила задание осмотреть источник шума за сараями. Смотрит Блант! Он с поста не уйдёт!',
  tags: ['каска', 'шея', 'сарай', 'техника безопасности', 'гудит', 'работа'],
  channel: 'smena_do_pyati',
  category: 'humour',
  added: '28.12.1999',
  duration: 20,
  favorited: 5213,
  views: 81940,
  rating: { average: 4.9, count: 2764 },
  sound: 'Что гудит за сараями.mp3',
  stills: [5.3, 9.9, 16.3],
  notes: {
    mood: '👷',
    line: 'Двадцать секунд, три слова, <strong>три метра</strong>.',
    end: 'Я тоже приподнял шляпу. Потом вспомнил, что шляпы у меня нет.',
    draft:
      'Начальнику четвёртого участка.\nСообщаю, что за сараями гудит и с нашей стороны тоже. Прошу уточнить, чей это сарай.\nС уважением, зритель',
  },
  english: {
    title: 'What hums behind the sheds',
    description:
      'December! Frost! And on section four, a labour watch: the brigade has been told to inspect the source of a noise behind the sheds. Blunth is looking! He will not leave his post!',
    line: 'Twenty seconds, three words, <strong>three metres</strong>.',
    end: 'I raised my hat, too. Then I remembered that I have none.',
    draft:
      'To the head of section four.\nI beg to report that it hums behind the sheds from our side as well. Please find out whose shed this is.\nRespectfully, a viewer',
  },
  comments: [
    comment('vitek_5a', '28.12.1999', 'ыыыыы ШЕЯ!!! показал серому он не верит'),
    answer('vitek_5a', '28.12.1999', 'щас серый смотрит'),
    answer('vitek_5a', '28.12.1999', 'СЕРЫЙ ОРЁТ'),
    answer('sery_5a', '28.12.1999', 'я не орал'),
    comment(
      'grafika_pro',
      '28.12.1999',
      'Обычный морфинг. Делается в любой программе за вечер, я на работе такое левой рукой.',
    ),
    answer('stas_iz_rendera', '28.12.1999', 'Покажи.'),
    answer('grafika_pro', '29.12.1999', 'Исходники на другом компьютере.'),
    answer('stas_iz_rendera', '29.12.1999', 'Принеси.'),
    answer('grafika_pro', '30.12.1999', 'У нас на работе отключили интернет.'),
    answer('stas_iz_rendera', '30.12.1999', 'А пишешь ты сейчас откуда?'),
    comment(
      'tb_petrenko',
      '29.12.1999',
      'Работаю по технике безопасности двадцать шесть лет. Не смешно. У нас в девяносто первом человек тоже «только глянул». Ремешок под подбородком застёгивайте, ребята. Всегда.',
    ),
  ],
  // The import stands inside the function, so the film's code is loaded at the first call and not
  // with this entry. Later calls get the same module again.
  load: async () => (await import('./film.ts')).film,
};
