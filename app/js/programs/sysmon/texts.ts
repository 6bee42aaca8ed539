/*
 * Registers the program's texts as pairs of Russian and English, as a side effect of being
 * imported. The keys for the three modes must end in the names of `ChartMode`, because the window
 * builds them from the mode.
 */
import { addTexts } from '#shell/texts.ts';

addTexts({
  'sysmon.title': ['Системный монитор', 'System Monitor'],
  'sysmon.add': ['Добавить показатель...', 'Add Item...'],
  'sysmon.remove': ['Удалить показатель', 'Remove Item'],
  'sysmon.line': ['Графики', 'Line Charts'],
  'sysmon.bar': ['Столбцы', 'Bar Charts'],
  'sysmon.numeric': ['Числа', 'Numeric Charts'],
  'sysmon.fast': ['Быстро (0,5 с)', 'Fast (0.5 s)'],
  'sysmon.normal': ['Обычно (1 с)', 'Normal (1 s)'],
  'sysmon.slow': ['Медленно (2 с)', 'Slow (2 s)'],
  'sysmon.addTitle': ['Добавление показателя', 'Add Item'],
  'sysmon.category': ['Раздел:', 'Category:'],
  'sysmon.item': ['Показатель:', 'Item:'],
  'sysmon.explain': ['Пояснение', 'Explain'],
  'sysmon.lastOne': ['Последний показатель не удаляется.', 'The last item cannot be removed.'],
});
