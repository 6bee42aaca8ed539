import { type Answer, inEnglish, isCross } from '#kits/sites/answers.ts';

/** The studio answers at five past nine, the master of the table whenever his party argues. */
export const answers: readonly Answer[] = [
  {
    words: /собак|сумк/i,
    author: 'Thornquill',
    text: 'Сумка передаёт лапу. Отпечаток в архиве, номер 14, с крошками.',
  },
  { words: /двер/i, author: 'Мастер Фёдор', text: 'Не открывайте. То есть открывайте. То есть бросайте.' },
  {
    words: /когда|выйдет|выпуск|дат[аеуы]/i,
    author: 'Thornquill',
    text: 'Когда трактирщик договорит. Он у нас человек обстоятельный, сейчас на семнадцатой реплике о супе.',
  },
  {
    words: /маг|волшеб|заклин/i,
    author: 'Паладин на полставки',
    text: 'У нас маг тоже так начинал. Теперь он лечит принтер.',
  },
  {
    words: /баг|ошибк|вылет/i,
    author: 'Thornquill',
    text: 'Это не баг, а случайная встреча. Но мы её убрали. Спасибо, что выжили.',
  },
  {
    words: /куб|д20|d20|критич|единиц/i,
    author: 'Мастер Фёдор',
    text: 'Единица. Вы написали это с опечаткой, но с достоинством.',
  },
  {
    words: /орбалис|кальв|калвейн|твентик/i,
    author: 'Thornquill',
    text: 'Лена просила передать, что видела ваши карты. Вы их ещё не брали.',
  },
  { author: 'Варвар Лена', text: 'Длинно. Но я дочитала. +1 к терпению.' },
  { author: 'Thornquill', text: 'Вписали вас в книгу персонажем без реплик. Реплики можно заработать.' },
  {
    words: inEnglish,
    author: 'Thornquill',
    text: 'English! Our bard speaks it, but only in verse and only about ducks. Welcome to the table.',
  },
  {
    words: inEnglish,
    author: 'Мастер Фёдор',
    text: 'I roll for understanding. Seventeen! I understand that you are kind.',
  },
  {
    words: isCross,
    author: 'Мастер Фёдор',
    text: 'Бросок на обиду: четыре. Не обиделись. Скажите, на какой странице испортили вечер, перепишем.',
  },
  {
    words: isCross,
    author: 'Thornquill',
    text: 'Критический удар принят. Зашиваем, перечитываем, исправляем. Что именно болело?',
  },
  { author: 'Мастер Фёдор', text: 'Записал на полях. Поля уже толще приключения.' },
  { author: 'Паладин на полставки', text: 'Прочёл отряду у костра. Костёр был нарисованный, а слушали хорошо.' },
];
