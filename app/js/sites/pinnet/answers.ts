import { type Answer, inEnglish, isCross } from '#kits/sites/answers.ts';

/** Marina keeps the page, and somebody made of wire reads it. */
export const answers: readonly Answer[] = [
  {
    words: /надоел|мешает|удалить|убрать|бесит|ненавижу/i,
    author: 'Марина из архива',
    text: 'Мы никого не удаляем. Мы пересматриваем, с какой стороны он вам мешал.',
  },
  { words: /степлер/i, author: 'Степлер', text: 'Щёлк.' },
  { words: /дырокол/i, author: 'Марина из архива', text: 'Вы его видели? Скажите, где. Без имён.' },
  {
    words: /люб|обожа|лучший|спасибо|молодец/i,
    author: 'Pinnet',
    text: 'Я покраснел. На проволоке это видно как ржавчину, но вы не пугайтесь.',
  },
  {
    words: /шляп|шапк|наряд|костюм|гардероб/i,
    author: 'Бухгалтерия, 3 этаж',
    text: 'Голосуем за цилиндр. В нём он похож на Петра Ильича до отпуска.',
  },
  {
    words: /\?/,
    author: 'Марина из архива',
    text: 'Ответ есть в разделе «Вопросы». Если нет, значит, вы первый, поздравляю, вам и отвечать.',
  },
  { author: 'Марина из архива', text: 'Подшито. Лист 212.' },
  { author: 'Pinnet', text: 'Прочитал. Сложил. Прижал собой.' },
  {
    words: inEnglish,
    author: 'Pinnet',
    text: 'It looks like you are writing in English. I am so proud of both of us.',
  },
  { words: inEnglish, author: 'Марина из архива', text: 'Filed under E. The drawer was empty, now it has you.' },
  {
    words: isCross,
    author: 'Pinnet',
    text: 'Я разогнулся. Потом собрался. Скажите, в какую минуту я помешал, и в эту минуту я буду молчать.',
  },
  { words: isCross, author: 'Марина из архива', text: 'Жалоба подшита скрепкой. Он сам вызвался.' },
  { author: 'Бухгалтерия, 3 этаж', text: 'Прочли в обед. Компот сразу стал официальным.' },
  { author: 'Степлер', text: 'Щёлк. (Это было с уважением.)' },
];
