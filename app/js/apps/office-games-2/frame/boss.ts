/*
 * Lays a made-up spreadsheet over a game's window and takes it away again. The markup is built
 * anew from fixed rows each time the cover goes up. A map from window id to cover element is the
 * only state: it decides which way a switch goes and answers whether a window is covered, so it
 * must lose its entry when the window ends.
 */
import { make } from '../../../shell/controls/make.ts';
import { winManager } from '../../../shell/windows.ts';

/** Nobody who walks past has ever asked what these figures mean. */
const rows = [
  ['Статья расходов', 'Январь', 'Февраль', 'Март', 'Итого'],
  ['Скрепки', '1 204', '1 187', '1 311', '3 702'],
  ['Бумага А4', '18 450', '17 920', '21 006', '57 376'],
  ['Картриджи', '9 600', '9 600', '14 400', '33 600'],
  ['Кофе растворимый', '6 730', '7 015', '7 944', '21 689'],
  ['Колёса для кресел', '480', '960', '2 880', '4 320'],
  ['Вода в кулер', '2 100', '2 100', '2 450', '6 650'],
  ['Ремонт лифта', '0', '12 500', '12 500', '25 000'],
  ['Сетка от голубей', '0', '0', '3 190', '3 190'],
  ['Командировки', '31 080', '28 400', '36 750', '96 230'],
  ['Папки архивные', '3 500', '3 500', '4 375', '11 375'],
  ['Прочее', '777', '1 024', '1 313', '3 114'],
  ['Всего', '73 921', '84 206', '108 119', '266 246'],
] as const;

/**
 * The empty heading stands above the row numbers.
 */
const columns = ['', 'A', 'B', 'C', 'D', 'E'];

/** The work that everybody is doing: a spreadsheet. */
export function bossMarkup(): string {
  const head = columns.map((column) => `<th>${column}</th>`).join('');
  // Captions in the first row and first column stay plain; the rest get the class for numbers.
  const cell = (text: string, row: number, column: number) =>
    row > 0 && column > 0 ? `<td class="og2-num">${text}</td>` : `<td>${text}</td>`;
  const line = (cells: readonly string[], row: number) =>
    `<tr><th>${row + 1}</th>${cells.map((text, column) => cell(text, row, column)).join('')}</tr>`;
  return [
    '<div class="og2-boss-title">Бюджет_Q1_финал.xls</div>',
    '<div class="og2-boss-formula">fx&nbsp;&nbsp;=СУММ(B2:D2)</div>',
    `<table class="og2-boss-table"><tr>${head}</tr>${rows.map(line).join('')}</table>`,
  ].join('');
}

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
  // For an unknown window nothing changes, and `onChange` is not called.
  if (!covered) return;
  const element = make('div', 'og2-boss');
  element.innerHTML = bossMarkup();
  covered.body.append(element);
  const record = { element };
  shown.set(winId, record);
  // Covering the same window twice leaves two of these callbacks; comparing records lets each
  // remove only its own entry. `onChange` stays silent here.
  covered.life.onEnd(() => {
    if (shown.get(winId) === record) shown.delete(winId); // Opened again, the game must not start frozen.
  });
  onChange?.(true);
}
