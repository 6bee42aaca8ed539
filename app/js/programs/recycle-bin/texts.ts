/*
 * Adds the window's own texts to the shell's table as soon as the module is imported, so an import
 * for its effect is enough. Each key holds the Russian text first and the English one second.
 */
import { addTexts } from '#shell/texts.ts';

// The order within a pair matters. {0} stands for the first argument given to t, such as the
// number of items in 'bin.count', and may sit anywhere in the text.
addTexts({
  'bin.restore': ['Восстановить', 'Restore'],
  'bin.restoreAll': ['Восстановить все', 'Restore All'],
  'bin.name': ['Имя', 'Name'],
  'bin.from': ['Откуда удалено', 'Original Location'],
  'bin.deleted': ['Удалено', 'Date Deleted'],
  'bin.size': ['Размер', 'Size'],
  'bin.type': ['Тип', 'Type'],
  'bin.about': ['Свойства: {0}', '{0} Properties'],
  'bin.icons': ['Крупные значки', 'Large Icons'],
  'bin.small': ['Мелкие значки', 'Small Icons'],
  'bin.list': ['Список', 'List'],
  'bin.details': ['Таблица', 'Details'],
  'bin.help': ['Что такое корзина', 'About the Recycle Bin'],
  'bin.invert': ['Обратить выделение', 'Invert Selection'],
  'bin.count': ['Объектов: {0}', '{0} object(s)'],
  'bin.isEmpty': ['Корзина пуста.', 'The Recycle Bin is empty.'],
  'bin.notRestored': ['Не удалось восстановить «{0}».', "'{0}' could not be restored."],
  'bin.desktop': ['Рабочий стол', 'Desktop'],
});
