/*
 * Finds the editor's remark for each joke of a visitor in a fixed table. Some entries are tied to
 * words or to a test of the joke, and the rest have no condition. The site picks a remark by the
 * position of its joke, so a joke without one gives an empty string instead of being left out,
 * which would shift the others.
 */
import { answersToNewest, inEnglish, isCross } from '#kits/sites/answers.ts';

/**
 * Carried by each remark, though remarksOn passes on only the text and the joke's block prints the
 * name itself.
 */
const author = 'Редактор';

/** He reads everything, and laughs at some of it. */
const remarks = [
  { words: /штирлиц|чапаев|вовочк/i, author, text: 'Этого героя мы знаем в лицо. Пустили без очереди.' },
  { words: /тёщ|тещ|муж|жен[аеуы]/i, author, text: 'Прочёл дома вслух. Сегодня ужинаю в редакции.' },
  { words: /программист|модем|компьютер|интернет/i, author, text: 'Смеялся сервер. Потом перезагрузился, и опять.' },
  { words: inEnglish, author, text: 'I laughed at the second comma. Was it there?' },
  { words: inEnglish, author, text: 'Translated it for the cleaner. She says, in English it is sadder.' },
  {
    words: isCross,
    author,
    text: 'Грустный конец, но начало бодрое. Что вас рассердило? Наш? Который? Я его тоже не люблю.',
  },
  { words: isCross, author, text: 'Записал в рубрику «Сатира». Она у нас пустая, ей приятно.' },
  { author, text: 'Хмыкнул. Для меня это аплодисменты.' },
  { author, text: 'Понял в лифте. Лифт стоял, я смеялся, вахтёрша вызвала мастера.' },
  { author, text: 'С бородой, но борода ухоженная. Печатаем.' },
  { author, text: 'Рассказал наборщику. Он набрал его с закрытыми глазами и улыбался.' },
  { author, text: 'Не засмеялся. Проснулся ночью и засмеялся.' },
];

/** What he writes under the jokes of visitors, the newest first. */
export const remarksOn = (jokes: readonly string[]): string[] =>
  answersToNewest(jokes, remarks).map((remark) => remark?.text ?? '');
