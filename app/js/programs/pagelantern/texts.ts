/*
 * Importing this module runs it for its side effect alone: it hands the Pagelantern strings to the
 * shell's text table, keyed by name, and exports nothing.
 */
import { addTexts } from '#shell/texts.ts';

// In these pairs the Russian text stands first and the English second. The space that ends
// `lantern.page` keeps a number joined to it apart, and `{0}` marks where a count goes.
addTexts({
  'lantern.title': ['Pagelantern', 'Pagelantern'],
  'lantern.documents': ['Документы', 'Documents'],
  'lantern.page': ['Страница ', 'Page '],
  'lantern.previous': ['Предыдущая страница', 'Previous Page'],
  'lantern.next': ['Следующая страница', 'Next Page'],
  'lantern.first': ['Первая страница', 'First Page'],
  'lantern.last': ['Последняя страница', 'Last Page'],
  'lantern.zoomIn': ['Крупнее', 'Zoom In'],
  'lantern.zoomOut': ['Мельче', 'Zoom Out'],
  'lantern.actualSize': ['Настоящий размер', 'Actual Size'],
  'lantern.contents': ['Оглавление', 'Contents'],
  'lantern.find': ['Найти:', 'Find:'],
  'lantern.findMenu': ['Найти', 'Find'],
  'lantern.findNext': ['Найти далее', 'Find Next'],
  'lantern.found': ['Найдено: {0}', 'Found: {0}'],
  'lantern.notFound': ['Не найдено', 'Not found'],
  'lantern.about': [
    'Pagelantern 3.01 (32 бита) для Orvane.\nПриехал на диске журнала «Playmoor» и остался.',
    'Pagelantern 3.01 (32-bit) for Orvane.\nIt came on the disc of the magazine "Playmoor" and stayed.',
  ],
});
