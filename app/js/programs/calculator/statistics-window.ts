/*
 * Opens a window beside the calculator that lists the numbers in app.stats. The buttons change
 * that array in place and call app.refresh, while show, registered with app.follow, makes the rows
 * anew and keeps the selection by position.
 */
import { createList } from '#shell/controls/create-list.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { AppCalculator } from './calculator.ts';

export const statisticsId = 'app_calc_stats';
const width = 200;

/** The numbers that the statistics are made of. */
export function openStatistics(app: AppCalculator, calculator: WindowRecord): WindowRecord {
  const { left, right, top, bottom } = calculator.element.getBoundingClientRect();
  // With the calculator's right edge at 800 and a page 1024 wide, 1000 fits and the window opens
  // at 804. Otherwise it goes below the calculator.
  const isBeside = right + width < document.documentElement.clientWidth;
  const opened = winManager.createWindow({
    id: statisticsId,
    title: t('calc.stats'),
    icon: 'calculator',
    width,
    height: 'auto',
    x: isBeside ? right + 4 : left,
    y: isBeside ? top : bottom + 4,
    resizable: false,
    minimizable: false,
    // The microtask puts the refresh after the running closing code, so that the calculator's keys
    // are judged without this window.
    onClose: () => queueMicrotask(() => app.refresh()), // Its keys work while it is open only.
  });
  // A filled body means that the window was open already; going on would register show a second
  // time.
  if (opened.body.firstChild) return opened;
  const { life, body, id } = opened;
  const count = make('span', 'calc-count');
  const list = createList<{ text: string }>(
    { columns: [{ label: '', text: ({ text }) => text, width: 85 }], withoutHeader: true },
    life,
  );
  let rows: { text: string }[] = [];
  const show = () => {
    // Rows are compared as objects, so the position must be taken before they are replaced.
    const at = rows.indexOf(list.chosen[0]!);
    rows = app.stats.map((number) => ({ text: app.format(app.textOf(number)) }));
    list.show(rows);
    // If the last of three rows is removed, position 2 becomes 1. With nothing chosen, -1 finds no
    // row.
    const row = rows[Math.min(at, rows.length - 1)];
    if (row) list.choose([row]);
    count.textContent = `n=${app.stats.length}`;
  };
  const act = (change: (at: number) => void) => () => {
    change(rows.indexOf(list.chosen[0]!));
    app.refresh();
  };
  // Removing with splice keeps app.stats the same array.
  const buttons = [
    ['back', () => winManager.bringToTop(calculator.id)],
    ['load', act((at) => at >= 0 && app.show(app.stats[at]!))],
    ['remove', act((at) => at >= 0 && app.stats.splice(at, 1))],
    ['removeAll', act(() => app.stats.splice(0))],
  ] as const;
  showInLanguage(life, () => {
    winManager.setTitle(id, t('calc.stats'));
    body.replaceChildren(
      make(
        'div',
        'calc-stats',
        list.element,
        make('div', 'calc-stats-buttons', ...buttons.map(([name, press]) => pushButton(t(`calc.${name}`), press))),
        count,
      ),
    );
    show();
  });
  app.follow(show, life);
  return opened;
}
