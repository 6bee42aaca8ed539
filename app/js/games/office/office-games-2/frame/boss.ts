/*
 * Covers a game's window with a made-up budget sheet, and takes the sheet away when called again.
 * The rows and their sums are worked out once, when the module loads; `bossMarkup` turns them into
 * HTML, and `switchBoss` puts that into the window's body. The map `shown` is the one record of
 * which windows are covered, so whatever removes a sheet has to remove its entry, too.
 */
import { make } from '#shell/controls/make.ts';
import { winManager } from '#shell/windows.ts';

/** Nobody who walks past has ever asked what these figures mean. */
const spent: readonly [string, number, number, number][] = [
  ['Скрепки', 1204, 1187, 1311],
  ['Бумага А4', 18450, 17920, 21006],
  ['Картриджи', 9600, 9600, 14400],
  ['Дискеты 3,5"', 2150, 1935, 2580],
  ['Степлеры', 640, 0, 1280],
  ['Скобы к степлерам', 0, 315, 0],
  ['Кофе растворимый', 6730, 7015, 7944],
  ['Вода в кулер', 2100, 2100, 2450],
  ['Печенье к совещаниям', 1820, 1960, 2240],
  ['Совещания о печенье', 3600, 3600, 5400],
  ['Колёса для кресел', 480, 960, 2880],
  ['Ремонт лифта', 0, 12500, 12500],
  ['Сетка от голубей', 0, 0, 3190],
  ['Полив кактуса', 15, 15, 15],
  ['Командировки', 31080, 28400, 36750],
  ['Папки архивные', 3500, 3500, 4375],
  ['Картон (копия руководства)', 0, 890, 0],
  ['Лампочки в коридоре', 180, 0, 360],
  ['Календари на прошлый год', 0, 45, 45],
  ['Ключи от архива', 60, 120, 240],
  ['Подарки к 8 Марта', 0, 0, 5200],
  ['Батарейки для часов', 24, 24, 36],
  ['Представительские расходы', 4100, 4100, 9900],
  ['Прочее', 777, 1024, 1313],
  ['Прочее прочее', 102, 256, 512],
];

/**
 * Puts a space before each group of three digits: 18450 becomes 18 450. `\B` keeps 450 from
 * getting one in front, and the space is one at which a line does not break.
 */
const figure = (value: number) => String(value).replace(/\B(?=(\d{3})+$)/g, '\u00a0');
const line = (label: string, months: readonly number[]) => {
  // The total is added at the end: 1204, 1187 and 1311 give 3702. The sum has no starting value,
  // so `months` must not be empty.
  return [label, ...[...months, months.reduce((sum, month) => sum + month)].map(figure)];
};
const rows = [
  ['Статья расходов', 'Январь', 'Февраль', 'Март', 'Итого'],
  ...spent.map(([label, ...months]) => line(label, months)),
  line(
    'Всего',
    [1, 2, 3].map((month) => spent.reduce((sum, row) => sum + Number(row[month]), 0)),
  ),
];

/**
 * The first heading is blank because it stands above the row numbers.
 */
const columns = ['', 'A', 'B', 'C', 'D', 'E'];

/** The work that everybody is doing: a spreadsheet. */
export function bossMarkup(): string {
  const head = columns.map((column) => `<th>${column}</th>`).join('');
  const cell = (text: string, row: number, column: number) =>
    row > 0 && column > 0 ? `<td class="og2-num">${text}</td>` : `<td>${text}</td>`;
  // Rows are numbered from 1 with the headings as row 1, so the first expense is row 2, as the
  // formula above the table has it.
  const rowMarkup = (cells: readonly string[], row: number) =>
    `<tr><th>${row + 1}</th>${cells.map((text, column) => cell(text, row, column)).join('')}</tr>`;
  return [
    '<div class="og2-boss-title">Бюджет_Q1_финал.xls</div>',
    '<div class="og2-boss-formula">fx&nbsp;&nbsp;=СУММ(B2:D2)</div>',
    `<table class="og2-boss-table"><tr>${head}</tr>${rows.map(rowMarkup).join('')}</table>`,
  ].join('');
}

/**
 * Keyed by the window's id, so each window is covered and uncovered by itself.
 */
const shown = new Map<string, { element: HTMLElement }>();

export const isBossShown = (winId: string): boolean => shown.has(winId);

/** Covers a game's window with the spreadsheet, or takes it away; the game under it stands still. */
export function switchBoss(winId: string, onChange?: (isShown: boolean) => void): void {
  const screen = shown.get(winId);
  if (screen) {
    screen.element.remove();
    shown.delete(winId);
    onChange?.(false);
    return;
  }
  const covered = winManager.windows.get(winId);
  // Without an open window nothing is covered and `onChange` is not called.
  if (!covered) return;
  const element = make('div', 'og2-boss');
  element.innerHTML = bossMarkup();
  covered.body.append(element);
  const record = { element };
  shown.set(winId, record);
  // Each covering adds its own handler for the window's end. Comparing the record lets a handler
  // delete only the entry that it was made for, not that of a later covering under the same id.
  covered.life.onEnd(() => {
    if (shown.get(winId) === record) shown.delete(winId); // Opened again, the game must not start frozen.
  });
  onChange?.(true);
}
