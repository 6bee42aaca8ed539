import type { Book } from '../words.ts';

export const english: Book = {
  'Лампы падают с маяка. Ловите.': 'Lamps are falling from the lighthouse. Catch them.',
  'Цела: {0}.': 'Whole: {0}.',
  'Разбита: {0}.': 'Broken: {0}.',
  Лампы: 'Lamps',
  'Новая игра': 'New Game',
  Продолжить: 'Continue',
  Сохранить: 'Save',
  Загрузить: 'Load',
  Настройки: 'Options',
  Клавиши: 'Keys',
  Звук: 'Sound',
  'В меню': 'Main Menu',
  Выход: 'Exit',
  Влево: 'Left',
  Вправо: 'Right',
  'Маяк горит. Ламп уцелело: {0}.': 'The lighthouse shines. Lamps left whole: {0}.',
};
