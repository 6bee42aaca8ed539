import { type Answer, inEnglish, isCross } from '#kits/sites/answers.ts';

/** Pasha draws, Kira answers, and sometimes the other way round. */
export const logAnswers: readonly Answer[] = [
  { words: /камин|дров/i, author: 'Паша', text: 'Дрова рисовал с натуры. Натура сгорела.' },
  { words: /джинс/i, author: 'Паша', text: 'Они до сих пор в сканере. Хожу в том, что ещё не отсканировали.' },
  {
    words: /не став|не работа|не видно|как (?:по)?став|как установ/i,
    author: 'Кира',
    text: 'Правой кнопкой по столу, потом «Свойства». Если там уже висит что-то красивое, это мы.',
  },
  {
    words: /нарису|можно обои|хочу обои|сделайте/i,
    author: 'Кира',
    text: 'Записала Паше на руке. Рука расписана до локтя, но вы выше часов.',
  },
  { words: /уродск|плох|ужас|некрасив/i, author: 'Паша', text: 'Где? Назовите пиксель. Я с ним поговорю.' },
  {
    words: /спасибо|красив|нрав|класс|супер/i,
    author: 'Кира',
    text: 'Паша распечатал это сорок раз и поклеил в коридоре. Обои же.',
  },
  { author: 'Кира', text: 'Дописано, сохранено, скопировано. Журнал теперь весит больше сайта.' },
  { author: 'Системный администратор', text: 'Я это тоже читаю. P. S. Здравствуйте.' },
  { author: 'Паша', text: 'Хороший блик у вас на второй букве. Сами делали?' },
  {
    words: inEnglish,
    author: 'Кира',
    text: 'Hello! Right button on the desk, then Properties. That is all our English, and it is all you need.',
  },
  { words: inEnglish, author: 'Паша', text: 'I drew your letter. It is blue.' },
  {
    words: isCross,
    author: 'Паша',
    text: 'Стираю. Стёр. Оказалось, половину кухни. Скажите точно, что вам не понравилось, и я нарисую заново.',
  },
  { words: isCross, author: 'Кира', text: 'Поругала Пашу. Он кивает и точит карандаш. Какие обои вас так расстроили?' },
];
