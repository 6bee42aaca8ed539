/*
 * Registers the words of the spreadsheet program, each as a Russian and an English version under
 * one key. Nothing is exported: importing the module is enough to add them. Keys begin with the
 * program's name, which keeps them apart from those of other programs in the shared table.
 */
import { addTexts } from '#shell/texts.ts';

addTexts({
  'cellwright.title': ['Cellwright', 'Cellwright'],
  'cellwright.untitled': ['Отчёт', 'Report'],
  'cellwright.saveChanges': ['Сохранить изменения в книге «{0}»?', 'Do you want to save the changes to "{0}"?'],
  'cellwright.filter': ['Таблицы (*.xls)', 'Spreadsheets (*.xls)'],
  'cellwright.statusSum': ['Сумма={0}', 'Sum={0}'],
  'cellwright.statusCell': ['Ячейка {0}', 'Cell {0}'],
  'cellwright.ready': ['Готово', 'Ready'],
  'cellwright.editing': ['Ввод', 'Enter'],
  'cellwright.autoSum': ['Автосумма', 'AutoSum'],
  'cellwright.insert': ['Вставка', 'Insert'],
  'cellwright.row': ['Строка', 'Row'],
  'cellwright.column': ['Столбец', 'Column'],
  'cellwright.deleteRow': ['Удалить строку', 'Delete Row'],
  'cellwright.deleteColumn': ['Удалить столбец', 'Delete Column'],
  'cellwright.full': [
    'Лист кончился: на его краю уже что-то стоит.',
    'The sheet ends here: there is something at its edge already.',
  ],
  'cellwright.edit': ['Изменить ячейку', 'Edit Cell'],
  'cellwright.functions': ['Функции...', 'Functions...'],
  'cellwright.functionsText': [
    'Формула начинается со знака =, например =B2*C2 или =СУММ(B2:B9).\n\nСУММ, СРЗНАЧ, МИН, МАКС, СЧЁТ, ПРОИЗВЕД, ЕСЛИ, И, ИЛИ, НЕ, СУММЕСЛИ, СЧЁТЕСЛИ, ОКРУГЛ, ABS, ЦЕЛОЕ, КОРЕНЬ, ОСТАТ, СЛЧИС, ДЛСТР, ПРОПИСН, СЕГОДНЯ\n\nСкопированная формула считает по соседним ячейкам. Знак $ держит ссылку на месте: $B$2.\n\nСумма по одной статье: =СУММЕСЛИ(A2:A9;"Чай";B2:B9). По условию: =ЕСЛИ(B2>100;"много";"терпимо").',
    'A formula begins with =, as in =B2*C2 or =SUM(B2:B9).\n\nSUM, AVERAGE, MIN, MAX, COUNT, PRODUCT, IF, AND, OR, NOT, SUMIF, COUNTIF, ROUND, ABS, INT, SQRT, MOD, RAND, LEN, UPPER, TODAY\n\nA copied formula counts with the cells beside it. The sign $ keeps a reference in place: $B$2.\n\nOne kind of expense: =SUMIF(A2:A9,"Tea",B2:B9). A choice: =IF(B2>100,"much","bearable").',
  ],
  'cellwright.help': ['Как свести таблицу', 'How to Use Cellwright'],
  'cellwright.about': [
    'Cellwright 98\nСходится не всегда, зато в столбик.',
    'Cellwright 98\nIt does not always add up, but it does so in columns.',
  ],
});
