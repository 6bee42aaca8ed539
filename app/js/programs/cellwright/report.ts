/*
 * Builds the cells of a ready-made sheet in the user's language. The typed figures come from a
 * tab-separated table that readSheet turns into cells, and quarterReport then lays formulas over
 * and below them. The row numbers of the formulas must agree with the lines of that table.
 */
import { i18n } from '#shell/texts.ts';
import type { Entries } from './cellwright.ts';
import { readSheet } from './sheet-file.ts';

const rows = {
  ru: `Отдел снабжения. Отчёт за IV квартал 1998 года

Статья\tОктябрь\tНоябрь\tДекабрь\tИтого\tДоля, %
Скрепки\t412\t398\t640
Бумага писчая\t1250\t1180\t1320
Дискеты 3,5"\t320\t280\t150
Картридж (один на всех)\t0\t890\t0
Чай\t260\t310\t455
Сушки к чаю\t120\t165\t240
Степлер, ремонт\t45\t0\t45
Ёлка\t0\t0\t380
Непредвиденные (ожидаемые)\t200\t200\t900`,
  en: `Supplies department. Report for the fourth quarter of 1998

Item\tOctober\tNovember\tDecember\tTotal\tShare, %
Paper clips\t412\t398\t640
Writing paper\t1250\t1180\t1320
Floppy disks\t320\t280\t150
Cartridge (one for all)\t0\t890\t0
Tea\t260\t310\t455
Biscuits for the tea\t120\t165\t240
Stapler, repairs\t45\t0\t45
Christmas tree\t0\t0\t380
Unforeseen (as expected)\t200\t200\t900`,
};
const words = {
  ru: ['Всего', 'В среднем за месяц', 'На одного сотрудника', 'Сотрудников'],
  en: ['All in all', 'Month on average', 'For each of us', 'How many of us'],
};
const [first, last, total] = [4, 12, 13];

/** A sheet that looks like a day's work. */
export function quarterReport(): Entries {
  const language = i18n.getLanguage();
  const entries: Record<string, string> = { ...readSheet(rows[language]) };
  const [all = '', average = '', each = '', people = ''] = words[language];
  for (let row = first; row <= last; row++) {
    entries[`E${row}`] = `=SUM(B${row}:D${row})`;
    // The dollar signs keep the total's cell in place when this is copied to another row. For
    // paper clips, 1450 of 10160 gives 14.3.
    entries[`F${row}`] = `=ROUND(E${row}/$E$${total}*100;1)`;
  }
  entries[`A${total}`] = all;
  for (const column of 'BCDEF') entries[`${column}${total}`] = `=SUM(${column}${first}:${column}${last})`;
  return {
    ...entries,
    A15: average,
    B15: `=ROUND(E${total}/3;2)`,
    A16: people,
    B16: '7',
    A17: each,
    B17: `=ROUND(E${total}/B16;2)`,
  };
}
