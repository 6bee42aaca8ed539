/*
 * Checks the spreadsheet at three levels: formulas and entries on a bare `AppCellwright`, the
 * helpers for references and files on their own, and whole sessions in a window driven by key
 * events. Most cases set `entries` or call `enter`, both of which recalculate, and then read
 * `data` for values or `formulas` for the stored wording. The window cases have to poll first,
 * because the panel is loaded asynchronously after `open`.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { paths, vfs } from '#shell/files.ts';
import { i18n, t } from '#shell/texts.ts';
import '#shell/texts-common.ts';
import { winManager } from '#shell/windows.ts';
import { AppCellwright } from './cellwright.ts';
import { moveFormula } from './references.ts';
import { quarterReport } from './report.ts';
import { isWhole, readSheet, writeSheet } from './sheet-file.ts';

let app: AppCellwright;
beforeEach(() => {
  app = new AppCellwright();
});
afterEach(() => {
  // A sheet with unsaved changes may refuse to close through `beforeClose`, which would leave its
  // window standing for the next test.
  for (const open of winManager.windows.values()) open.beforeClose = undefined;
  winManager.closeAllWindows();
  i18n.setLanguage('ru');
});

// Each formula stands in D1 beside the cells set below. Text and empty cells add nothing to a sum,
// so `SUM(A1:B2)` is 5 and `СУММ(A1;A2;10)` is 15, together 20. In the `SUMIF` row each of the
// three parts gives 3: A2 alone exceeds 2, the match on "TEXT" ignores case and adds A2, and the
// empty B2 counts as different from "text".
test.each([
  ['=1+2*3^2', 19],
  ['=-2^2', 4],
  ['=(A1+A2)*10%', 0.5],
  ['=SUM(A1:B2)+СУММ(A1;A2;10)', 20],
  ['=IF(A1<A2,"less","more")&"!"', 'less!'],
  ['=ROUND(AVERAGE(A1:A9),0)', 3],
  ['=ROUND(1.005;2)', 1.01],
  ['=ROUND(0.0000004;2)', 0],
  ['=ROUND(-2.5;0)+ROUND(1250;-2)', 1297],
  ['=IF(A9=0;0;A1/A9)', 0],
  ['=COUNT(A1;B1;A9)+AVERAGE(A1;A2;A9)+MIN(C1:C9)', 3.5],
  ['=SUMIF(A1:B2;">2")+SUMIF(B1:B1;"TEXT";A2)+COUNTIF(A1:B2;"<>text")', 9],
  ['=AND(A1<A2;NOT(B1="other"))', 1],
  ['=IF(И("а"<"б";A1>1);"yes";"no")', 'yes'],
  ['=#REF!+1', '#REF!'],
  ['=A1/0', '#DIV/0!'],
  ['=A9*2+C1', 0],
  ['=A1*C2', 0.4],
  ['=B1+1', '#VALUE!'],
  ['=HELP(1)', '#NAME?'],
  ['=SUM(A1:', '#NAME?'],
  ['=D1', '#CYCLE!'],
  ['=E1', '#CYCLE!'],
])('%s is %s', (formula, value) => {
  // E1 points back at D1, so `=E1` closes a circle of two cells, while `=D1` closes one on itself.
  app.entries = { A1: '2', A2: '3', B1: 'text', C2: '20 %', D1: formula, E1: '=D1' };
  expect(app.data.D1).toBe(value);
});

test('no sheet stops the machine: not one that doubles a text, nor one that adds up itself a thousand times', () => {
  const rows = Array.from({ length: 60 }, (_, index) => index + 1);
  // Every row doubles the one above: A3 holds the word 4 times, and A60 would need it 2^59 times,
  // so it ends as an error.
  app.entries = Object.fromEntries(rows.map((row) => [`A${row}`, row === 1 ? 'text' : `=A${row - 1}&A${row - 1}`]));
  expect([app.data.A3, app.data.A60]).toEqual(['text'.repeat(4), '#VALUE!']);
  // One range names 25 × 9999 = 249,975 cells, and 500 of them about 125 million, far beyond the
  // 2,000,000 readings that one recalculation allows for all formulas together.
  const long = `=SUM(${Array(500).fill('B1:Z9999').join(';')})`;
  app.entries = Object.fromEntries(rows.map((row) => [`A${row}`, long]));
  expect(app.data.A60).toBe('#NUM!');
  // Thirty thousand nested signs fail in their own cell alone; A2 is still worked out.
  app.entries = { A1: `=${'-'.repeat(30_000)}1`, A2: '=1+1' };
  expect([app.data.A1, app.data.A2]).toEqual(['#NUM!', 2]);
});

test('a change runs through everything that counts with it', () => {
  // A3 comes before the cells it needs, so the result depends on following references, not on the
  // order of entry: 5 + 1 = 6, then 6 × 2 = 12. A5 inherits the error of A4.
  app.entries = { A3: '=A2*2', A1: '5', A2: '=A1+1', A4: '=A3/0', A5: '=A4+1' };
  expect([app.data.A3, app.data.A5]).toEqual([12, '#DIV/0!']);
  app.enter('A1', '9');
  expect(app.data.A3).toBe(20);
});

test('each language types numbers and formulas in its own manner', () => {
  const cases = [
    ['ru', '=ОКРУГЛ(A2*1,5;1)', '12,5', '1 250,5'],
    ['en', '=ROUND(A2*1.5,1)', '12.5', '1,250.5'],
  ] as const;
  for (const [language, formula, number, large] of cases) {
    i18n.setLanguage(language);
    app.enter('A1', formula);
    app.enter('A2', number);
    app.enter('A3', large);
    // A1 was entered while A2 was still empty and is right only because each entry recalculates:
    // 12.5 × 1.5 = 18.75, rounded to 18.8.
    expect([app.data.A1, app.data.A2, app.data.A3]).toEqual([18.8, 12.5, 1250.5]);
    expect([app.entryOf('A1'), app.entryOf('A2')]).toEqual([formula, number]);
    // The stored formula has the English function name and a decimal point in both languages, but
    // keeps the separator that was typed.
    expect(app.formulas.A1).toBe(`=ROUND(A2*1.5${language === 'ru' ? ';' : ','}1)`);
  }
});

test.each(['12345678901', '3.14159265358979', '1.5e+21', '-7'])('%s is the same after it was edited', (typed) => {
  i18n.setLanguage('ru');
  app.entries = { A1: typed };
  // What the formula line offers must read back as the same number, so it may not be rounded or
  // shortened for display.
  app.enter('A1', app.entryOf('A1'));
  expect(app.data.A1).toBe(Number(typed));
});

test('the sum of everything above, and what the status bar says of it', () => {
  // The heading is text and B4 lies in another column, so the sum is 2.5 + 4 = 6.5.
  app.data = { A1: 'Head', A2: 2.5, A3: 4, B4: 7 };
  app.selectCell(4, 'A');
  expect(app.statusText).toBe(t('cellwright.statusCell', 'A4'));
  app.autoSum();
  expect([app.data.A4, app.statusText]).toEqual([6.5, t('cellwright.statusSum', '6,50')]);
  // Row 0, row 61 and column Z lie outside the 60 rows and the columns A to L; `selectCell`
  // ignores them and A4 stays active.
  for (const [row, col] of [
    [0, 'A'],
    [61, 'A'],
    [1, 'Z'],
  ] as const)
    app.selectCell(row, col);
  expect(app.activeKey).toBe('A4');
});

test('a moved formula takes its references along, except for the fixed ones', () => {
  // One column and two rows on, A1 becomes B3, but `$B2` keeps its column and `C$3` its row; the
  // quoted "A1" is text and stays.
  expect(moveFormula('=A1+$B2*C$3&"A1"+SUM(D4:E5)', 1, 2)).toBe('=B3+$B4*D$3&"A1"+SUM(E6:F7)');
  expect(moveFormula('=A1', -1, 0)).toBe('=#REF!');
});

test('formulas count with the same cells after a row or column was put in or taken out', () => {
  const sheet = { A1: '1', A2: '2', A3: '4', B1: '=A3*2', B2: '=SUM(A1:A3)', A5: '=SUM($A$1:A$3)&"A3"', A60: '9' };
  app.entries = sheet;
  app.selectCell(2, 'A');
  // A new row would push A60 to row 61, so the call returns false and must leave the whole sheet
  // as it was.
  expect([app.changeLines('row', 1), app.entries]).toEqual([false, sheet]);
  app.put('A60', '');
  expect(app.changeLines('row', 1)).toBe(true);
  // Unlike in a moved formula, `$` gives no hold here: `$A$1:A$3` grows to `$A$1:A$4`, because the
  // cells themselves have moved.
  const moved = { A1: '1', A3: '2', A4: '4', B1: '=A4*2', B3: '=SUM(A1:A4)', A6: '=SUM($A$1:A$4)&"A3"' };
  expect(app.entries).toEqual(moved);
  app.changeLines('row', -1);
  app.selectCell(3, 'A');
  app.changeLines('row', -1);
  // Taking out row 3 breaks the single reference to A3, while the range merely shrinks to A1:A2,
  // which is 1 + 2 = 3.
  expect([app.formulas.B1, app.formulas.B2, app.data.B2]).toEqual(['=#REF!*2', '=SUM(A1:A2)', 3]);
  app.selectCell(1, 'A');
  app.changeLines('column', 1);
  expect(app.formulas.C2).toBe('=SUM(B1:B2)');
});

test('a sheet comes back from its file', () => {
  const report = quarterReport();
  expect(readSheet(writeSheet(report))).toEqual(report);
  // Fifteen tabs put the text in the sixteenth column, past the twelve of the grid, and it still
  // has to survive reading and writing.
  const wide = `${'1\t'.repeat(15)}beyond the grid`;
  expect(writeSheet(readSheet(wide))).toBe(wide);
  // Lost trailing tabs and blank lines still count as whole, but turning 007 into 7 does not.
  expect([isWhole('1\t2\t\r\n\r\n', '1\t2'), isWhole('007\t2', '7\t2')]).toEqual([true, false]);
});

test("the report of the house follows the language until it is saved as somebody's own", async () => {
  const opened = app.open();
  await expect.poll(() => app.panel).toBeDefined();
  const title = app.data.A1;
  i18n.setLanguage('en');
  expect(app.data.A1).not.toBe(title);
  // An edit and a save under a name make the sheet the user's own, so the switch back to Russian
  // may not replace its texts.
  app.enter('A1', 'My budget');
  const save = new KeyboardEvent('keydown', { key: 's', ctrlKey: true, bubbles: true });
  opened.body.querySelector('.cellwright-grid')!.dispatchEvent(save);
  document.querySelector<HTMLInputElement>('.fdlg-name')!.value = 'budget';
  document.querySelector<HTMLElement>('.fdlg-ok')!.click();
  i18n.setLanguage('ru');
  expect(app.data.A1).toBe('My budget');
});

test('cells are typed, copied and saved in the window', async () => {
  const opened = app.open('Опыт.xls', '2\t=A1*2\n3\n4', paths.documents);
  await expect.poll(() => app.panel && app.data.B1).toBe(4);
  const grid = opened.body.querySelector<HTMLElement>('.cellwright-grid')!;
  // Keys go to whatever has the focus, since typing and messages can take it away from the grid.
  const press = (key: string, more: KeyboardEventInit = {}) =>
    (document.activeElement ?? grid).dispatchEvent(
      new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true, ...more }),
    );
  grid.focus();
  press('ArrowRight');
  press('c', { ctrlKey: true });
  press('ArrowDown');
  press('v', { ctrlKey: true });
  await expect.poll(() => app.data.B2).toBe(6);
  press('ArrowDown', { shiftKey: true });
  press('v', { ctrlKey: true });
  await expect.poll(() => [app.formulas.B2, app.formulas.B3]).toEqual(['=A2*2', '=A3*2']);
  press('x', { ctrlKey: true });
  press('ArrowRight');
  press('v', { ctrlKey: true });
  // Cut cells keep their references: C2 still says `=A2*2`, where a copy from B2 would have said
  // `=B2*2`.
  await expect.poll(() => [app.formulas.B2, app.formulas.C2]).toEqual([undefined, '=A2*2']);
  // Three steps back undo the move and the paste over two cells, leaving the first paste in B2 and
  // B3 empty.
  press('z', { ctrlKey: true });
  press('z', { ctrlKey: true });
  press('z', { ctrlKey: true });
  press('ArrowLeft');
  press('7');
  press('Enter');
  expect([app.data.B2, app.activeKey]).toEqual([7, 'B3']);
  press('z', { ctrlKey: true });
  expect(app.formulas.B2).toBe('=A2*2');
  press('s', { ctrlKey: true });
  expect(vfs.readFile(paths.documents, 'Опыт.xls')).toBe('2\t=A1*2\n3\t=A2*2\n4');
  press('8'); // What is still being typed belongs to the sheet.
  // The refusal shows that the unfinished 8 counts as a change; after the message is cancelled,
  // the next save writes it into B3.
  expect(opened.beforeClose?.()).toBe(false);
  press('Escape');
  document.querySelector<HTMLElement>('.message .is-cancel')?.click();
  press('s', { ctrlKey: true });
  expect(vfs.readFile(paths.documents, 'Опыт.xls')).toBe('2\t=A1*2\n3\t=A2*2\n4\t8');
});
