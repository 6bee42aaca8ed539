/*
 * Builds a page that looks like a spreadsheet, from a fixed table of planned and real figures.
 * Each entry becomes a numbered row with its name, both figures and the percentage reached, below
 * a row of column letters and a row of headings. A formula line stands above the table. The texts
 * are chosen when the page is built, so a later change of language needs a new one.
 */
import { make } from '#shell/controls/make.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';

/** What was planned, and what became of it. The personnel department admires this table. */
const figures: readonly (readonly [TextPair, planned: number, real: number])[] = [
  [['Бумага, пачек', 'Paper, reams'], 40, 41],
  [['Скрепки, шт.', 'Paper clips'], 1000, 999],
  [['Степлеры, вернувшиеся', 'Staplers, returned'], 6, 2],
  [['Кактусы', 'Cactuses'], 3, 5],
  [['Совещания о совещаниях', 'Meetings about meetings'], 4, 11],
  [['Чашки без хозяина', 'Cups without an owner'], 0, 7],
  [['Хозяева без чашек', 'Owners without a cup'], 0, 7],
  [['Отчёты об отчётах', 'Reports on reports'], 12, 12],
  [['Колёсики для кресел', 'Castors for chairs'], 20, 35],
  [['Ответы «всем»', 'Replies to all'], 0, 38],
  [['Проверка мыши, часов', 'Testing the mouse, hours'], 1, 9],
  [['Обед, минут', 'Lunch, minutes'], 60, 60],
  [['Лифт, поездок', 'Lift, rides'], 800, 640],
  [['Лестница, жалоб', 'Stairs, complaints'], 0, 160],
  [['Дискеты, найденные', 'Floppy disks, found'], 10, 14],
  [['Дискеты, опознанные', 'Floppy disks, claimed'], 10, 3],
  [['Резинки канцелярские', 'Rubber bands'], 200, 6],
  [['Окна, вымытые', 'Windows, washed'], 9, 1],
  [['Папки, потерянные', 'Folders, lost'], 0, 25],
  [['Папки, найденные в лифте', 'Folders, found in the lift'], 0, 25],
  [['Отчёты, прочитанные', 'Reports, read'], 12, 0],
  [['Пароли на мониторах', 'Passwords on monitors'], 0, 14],
  [['Прогнозы погоды на пятницу', 'Forecasts for Friday'], 1, 52],
  [['Шкафы без ключей', 'Cupboards without keys'], 0, 3],
  [['Ключи без шкафов', 'Keys without cupboards'], 0, 8],
  [['Понедельники', 'Mondays'], 52, 53],
];
/**
 * One heading for each of the columns A to D, in the order in which the cells are filled below.
 */
const headings: readonly TextPair[] = [
  ['Показатель', 'Figure'],
  ['План', 'Plan'],
  ['Факт', 'Fact'],
  ['%', '%'],
];

/**
 * The first cell is a heading cell with the row number; the tag applies only to the cells after
 * it.
 */
const row = (number: number | string, cells: readonly string[], tag: 'td' | 'th' = 'td') =>
  make('tr', '', make('th', '', String(number)), ...cells.map((text) => make(tag, '', text)));

/** The work that everybody is doing. */
export function createBossScreen(): HTMLElement {
  const rows = figures.map(([name, planned, real], index) => {
    // A plan of 0 would mean dividing by zero, so it shows 100. Otherwise 11 of 4 gives 275, and
    // 41 of 40 gives 102.5, rounded to 103.
    const share = planned > 0 ? Math.round((100 * real) / planned) : 100;
    // Row 1 is taken by the headings, so the first figure is in row 2.
    return row(index + 2, [inLanguage(name), String(planned), String(real), String(share)]);
  });
  const titles = make(
    'tr',
    'og-boss-titles',
    make('th', '', '1'),
    ...headings.map((text) => make('td', '', inLanguage(text))),
  );
  const table = make('table', '', row('', ['A', 'B', 'C', 'D'], 'th'), titles, ...rows);
  // Only text: the percentages are worked out above, by the same rounding that this formula shows
  // for the first figure.
  const formula = make(
    'div',
    'og-boss-formula',
    make('b', '', 'D2'),
    inLanguage(['=ОКРУГЛ(C2/B2*100;0)', '=ROUND(C2/B2*100,0)']),
  );
  return make('div', 'og-boss', formula, table);
}
