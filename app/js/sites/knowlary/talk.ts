import { type Answer, inEnglish, isCross } from '#kits/sites/answers.ts';

/** Who looks after the talk pages. */
export const talkAnswers: readonly Answer[] = [
  {
    words: /источник|ссылк|докаж/i,
    author: 'Розен',
    text: 'Источник найден: это вы. Ставлю сноску и прошу вас не переезжать.',
  },
  {
    words: /ошибк|неверн|неправ|опечат/i,
    author: 'Ариадна Львовна',
    text: 'Правда ваша. Нажмите «Править», там всё и лежит. Я подержу дверь.',
  },
  {
    words: /добав|дописа|предлага/i,
    author: 'Лавочкин',
    text: 'Поддерживаю. Пишите прямо в статью, я приду следом и расставлю скобки.',
  },
  { words: /\?/, author: 'Розен', text: 'Об этом нет статьи. Значит, вы только что придумали ей название.' },
  {
    words: inEnglish,
    author: 'Walt, Brennhold',
    text: 'Seconded. I read it to the porch, and the porch had no objections.',
  },
  { words: inEnglish, author: 'Elektra', text: 'Good point. Put it in before somebody less polite does.' },
  { words: inEnglish, author: 'Walt, Brennhold', text: 'I would add a comma and a cup of coffee. Otherwise leave it.' },
  {
    words: isCross,
    author: 'Ариадна Львовна',
    text: 'Энциклопедия нейтральна, но я на вашей стороне. Какой абзац вас рассердил? Перепишем при вас.',
  },
  { words: isCross, author: 'Лавочкин', text: 'Заменил «ужасно» на «спорно». Теперь расскажите, что спорно.' },
  { author: 'Ариадна Львовна', text: 'Перечитала со словарём. Словарь согласен и просит передать поклон.' },
  { author: 'Лавочкин', text: 'Внёс в список важного. Список теперь сам важный.' },
  { author: 'Розен', text: 'Возражений за сутки не поступило. За минуту тоже. Считаю принятым.' },
];
