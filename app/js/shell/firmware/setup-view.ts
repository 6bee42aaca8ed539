/*
 * The screens of the setup program are drawn here as text on a grid of 80 columns: the main menu,
 * and the option pages with their values, facts and help. Each drawing clears the screen and
 * builds it anew from its arguments, so the caller holds the state and draws again after a change.
 * What a row shows and whether it is locked come from the schemas and the shared rules. Two
 * layouts place the rows, one for the page with the drives and one for the plain lists.
 */
import { twoDigits } from '../../lib/clock-text.ts';
import { fillLines } from '../../lib/fill-lines.ts';
import { board, type CpuSpecs } from './machine.ts';
import { type MainItem, mainMenu, type OptionRow, pageTitles, schemas } from './pages.ts';
import { driveColumns, getLockReason, valueOf } from './rules.ts';
import type { Drive, PageId, Settings } from './settings.ts';
import { center, fit, fitRight, type TextScreen } from './text-screen.ts';

/**
 * Two edges and 78 characters between them fill the 80 columns.
 */
const line = (left: string, middle: string, right: string) => left + middle.repeat(78) + right;
const frameTop = line('╔', '═', '╗');
const frameSide = line('║', ' ', '║');
const frameRule = line('╟', '─', '╢');
const frameBottom = line('╚', '═', '╝');

function drawFrame(screen: TextScreen, top: number, bottom: number, rules: readonly number[]): void {
  for (let row = top; row <= bottom; row++) {
    // The top and bottom edges win over a rule on the same row.
    const edge = row === top ? frameTop : row === bottom ? frameBottom : rules.includes(row) ? frameRule : frameSide;
    screen.put(0, row, edge, 'frame');
  }
}

function drawTitle(screen: TextScreen, title: string): void {
  screen.put(0, 0, center('OSTRELL MODULAR BIOS (2K69OS1C)'), 'quiet');
  screen.put(0, 1, center(title), 'heading');
}

export function drawMainMenu(screen: TextScreen, chosen: number, isLocked: (item: MainItem) => boolean): void {
  screen.clear();
  drawTitle(screen, 'CMOS SETUP UTILITY');
  drawFrame(screen, 3, 23, [18, 21]);
  const top = 5;
  for (let row = 4; row < 18; row++) screen.put(40, row, '│', 'frame');
  screen.put(40, 18, '┴', 'frame');
  const items = [...mainMenu.left, ...mainMenu.right];
  items.forEach((item, index) => {
    const inLeft = index < mainMenu.left.length;
    // Items stand on every second row from row 5, and the right column starts again at the top.
    // Seven items end on row 17, the last one above the rule at 18, so a longer column would run
    // into the key legend.
    const row = top + (inLeft ? index : index - mainMenu.left.length) * 2;
    // The chosen look comes first, so a locked item still shows where the selection is.
    const look = index === chosen ? 'chosen' : isLocked(item) ? 'locked' : 'item';
    screen.put(inLeft ? 4 : 43, row, ` ${fit(item.label, 31)} `, look);
  });
  screen.put(3, 19, 'Esc : Quit                              ↑ ↓ → ←   : Select Item');
  screen.put(3, 20, 'F10 : Save & Exit Setup                 F2        : Change Color');
  screen.put(1, 22, center(items[chosen]?.hint ?? '', 78), 'heading');
}

/**
 * The processor figures arrive already worked out; they must belong to the same settings, or the
 * facts will contradict the rows.
 */
export interface PageState {
  page: PageId;
  chosen: number;
  settings: Settings;
  specs: CpuSpecs;
}

interface Layout {
  rowOf(index: number): number;
  /** Where the panel with the help begins: under the drives, or at the top. */
  helpFrom: number;
  factsAt: readonly [column: number, row: number];
}

const listLayout: Layout = { rowOf: (index) => 4 + index, helpFrom: 2, factsAt: [51, 4] };
/**
 * The gaps leave room for the drive headings on row 6 and the rule on row 11. The third row of the
 * page thus lands on row 7; anything after the tenth shares row 16, so a new row needs a place in
 * this list.
 */
const rowsAroundDrives = [3, 4, 7, 8, 9, 10, 12, 13, 14, 15];
const driveLayout: Layout = { rowOf: (index) => rowsAroundDrives[index] ?? 16, helpFrom: 11, factsAt: [3, 17] };

export function drawPage(screen: TextScreen, { page, chosen, settings, specs }: PageState): void {
  const layout = page === 'standard' ? driveLayout : listLayout;
  const { helpFrom, factsAt } = layout;
  screen.clear();
  drawTitle(screen, pageTitles[page]);
  drawFrame(screen, 2, 22, helpFrom > 2 ? [helpFrom] : []);
  screen.put(49, helpFrom, helpFrom > 2 ? '┬' : '╤', 'frame');
  for (let row = helpFrom + 1; row < 22; row++) screen.put(49, row, '│', 'frame');
  screen.put(49, 22, '╧', 'frame');
  if (page === 'standard') screen.put(22, 6, 'TYPE    SIZE  CYLS HEAD PRECOMP LANDZ SECTOR MODE', 'quiet');

  schemas[page].forEach((row, index) => {
    // Both checks are needed, because getLockReason gives no reason for a read-only row.
    const locked = row.readOnly || getLockReason(row, settings) !== undefined;
    // Drives and the clock need more room for their values, so their labels are shorter. The value
    // follows the colon directly: 3 + 17 + 1 = 21, or 3 + 26 + 1 = 30.
    const wide = row.drive || clockText(row.key) !== undefined;
    // The clock's text goes before the stored value, so the date and time rows need no entry in
    // the settings.
    const text = row.drive
      ? driveText(settings.standard[row.key] as Drive)
      : (clockText(row.key) ?? valueOf(settings, page, row.key));
    screen.put(3, layout.rowOf(index), `${fit(row.label, wide ? 17 : 26)}:`, locked ? 'locked' : 'item');
    const value = screen.put(wide ? 21 : 30, layout.rowOf(index), ` ${text} `, locked ? 'locked' : 'value');
    value.dataset.key = row.key;
    value.classList.toggle('chosen', index === chosen);
  });

  const factRows = facts(page, specs);
  factRows.forEach(([label, value], index) => {
    screen.put(factsAt[0], factsAt[1] + index, `${fit(label, 17)}${fitRight(value, 9)}`, 'fact');
  });
  // Help must begin below facts that stand in the same panel: on the chipset page three facts from
  // row 4 put it on row 8. Other list pages start it on row 4, and the drive page on row 12, as
  // its facts are in the left panel.
  const helpTop =
    factRows.length > 0 && helpFrom === 2 ? factsAt[1] + factRows.length + 1 : helpFrom + (helpFrom === 2 ? 2 : 1);
  // The chosen index must belong to a row of this page; with none to describe, drawing the help
  // would fail.
  drawHelp(screen, helpTop, schemas[page][chosen]!, settings);
  screen.put(1, 23, 'Esc : Main Menu    ↑ ↓ : Select Item     PgUp PgDn + - : Modify    F1 : Help');
  screen.put(1, 24, 'F2  : Change Color F5  : Old Values      F6 : BIOS Defaults F7 : Setup Defaults');
}

function driveText(drive: Drive): string {
  const [type = '', size = '', cyl = '', head = '', precomp = '', landz = '', sector = '', mode = ''] =
    driveColumns(drive);
  // Fixed widths keep the drives in line with one another, including the blanks of a drive that
  // has not been asked yet. They go together with the headings that drawPage writes on row 6.
  const numbers = [
    fitRight(size, 5),
    fitRight(cyl, 6),
    fitRight(head, 5),
    fitRight(precomp, 8),
    fitRight(landz, 6),
    fitRight(sector, 7),
  ];
  return `${fit(type, 6)}${numbers.join('')} ${fit(mode, 6)}`;
}

function drawHelp(screen: TextScreen, top: number, row: OptionRow, settings: Settings): void {
  let at = top;
  screen.put(51, at++, 'Item Help', 'heading');
  // Lines of 27 characters from column 51 end at 77, clear of the frame's edge in column 79.
  for (const text of fillLines(row.desc.split(' '), 27)) screen.put(51, at++, text, 'quiet');
  const reason = getLockReason(row, settings);
  if (!reason) return;
  // An empty line sets the reason for a lock apart from the description.
  at++;
  for (const text of fillLines(reason.split(' '), 27)) screen.put(51, at++, text, 'heading');
}

function facts(page: PageId, specs: CpuSpecs): [string, string][] {
  if (page === 'standard')
    return [
      ['Base Memory:', `${specs.baseKb}K`],
      ['Extended Memory:', `${specs.extKb}K`],
      ['Other Memory:', `${specs.sysKb}K`],
      ['Total Memory:', `${specs.ramKb}K`],
    ];
  if (page === 'chipset')
    return [
      ['CPU:', `${specs.frequency} MHz`],
      ['PCI Clock:', `${specs.pciClock} MHz`],
      [board.processor, ''],
    ];
  return [];
}

/**
 * The order is fixed by Date, which numbers weekdays from Sunday as 0 and months from January as
 * 0.
 */
const days = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'];
const months = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];

/** What the clock on the board says, for the rows that show it. */
export function clockText(key: string, now = new Date()): string | undefined {
  if (key === 'date') return `${days[now.getDay()]}, ${months[now.getMonth()]} ${now.getDate()} ${now.getFullYear()}`;
  if (key === 'time') return [now.getHours(), now.getMinutes(), now.getSeconds()].map(twoDigits).join(' : ');
  // No answer means an ordinary row: drawPage then takes the stored value, and the narrow layout
  // unless the row is a drive.
  return undefined;
}
