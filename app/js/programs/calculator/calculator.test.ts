/*
 * Drives the calculator by the names of its keys and compares the raw display, the written display
 * or the window's output. Only the last test opens a window and sends keydown events through the
 * document. Every test starts with a new calculator, but windows and language belong to the whole
 * page, so they are put back after each test.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { i18n, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { AppCalculator } from './calculator.ts';
import { keysOf } from './keys.ts';

let app: AppCalculator;
/**
 * Spaces part the key names, so 12 is `1 2`. The answer is the text without groups, which stays
 * the old number while an error is shown.
 */
const press = (keys: string) => {
  for (const key of keys.split(' ')) app.press(key);
  return app.displayVal;
};
beforeEach(() => {
  app = new AppCalculator();
});
afterEach(() => {
  winManager.closeAllWindows();
  i18n.setLanguage('ru');
});

// Some rows have results that binary fractions miss: 0.1 + 0.2 - 0.3 must be 0, and 64 to the
// power of 1 / 3 falls just short of 4, yet its whole part is 4.
test.each([
  ['2 + 3 * 4 =', '14'],
  ['2 + 3 = =', '8'],
  ['2 + 3 * 4 = =', '56'],
  ['2 + * 5 =', '10'],
  ['2 - 3 * + 4 =', '3'],
  ['2 pow 3 pow 2 =', '64'],
  ['( 2 + 3 ) * 4 =', '20'],
  ['2 * ( 3 + ( 4 - 1 =', '12'],
  ['( 5 = =', '5'],
  ['9 sqrt + 1 =', '4'],
  ['0 . 1 + 0 . 2 - 0 . 3 =', '0'],
  ['1 / 3 * 3 =', '1'],
  ['9 . 9 5 - 9 . 9 =', '0.05'],
  ['1 / 3 + 1 / 3 + 1 / 3 =', '1'],
  ['1 exp 1 6 + 2 =', '10000000000000000'],
  ['2 0 0 + 1 0 % =', '220'],
  ['2 0 0 * 1 0 % =', '20'],
  ['1 . 5 exp 2 1 sign * 1 =', '0.0000000000000000000015'],
  ['1 exp 2 1 * 1 =', `1${'0'.repeat(21)}`],
  ['1 exp 3 2 * 1 =', '1e+32'],
  ['1 exp 1 2 back back 5 =', '100000'],
  ['1 2 sign back back 7', '7'],
  ['5 factorial', '120'],
  ['0 . 5 factorial', '0.88622692545276'],
  ['1 8 0 sin', '0'],
  ['1 mod 0 . 1 =', '0'],
  ['7 . 5 mod 2 =', '1.5'],
  ['6 4 pow ( 1 / 3 ) = int', '4'],
  ['3 0 sin * 2 = int', '1'],
  ['1 . 5 1 dms', '1.3036'],
])('%s shows %s', (keys, shown) => {
  expect(press(keys)).toBe(shown);
});

// The closing = writes the number anew, which turns the typed 1.5e-3 into 0.0015.
test.each([
  ['1.5E-3', '0.0015'],
  ['-1E+32', '-1e+32'],
  ['-12', '-12'],
  ['2+3*4', '14'],
])('%s can be pasted', (text, shown) => {
  for (const key of keysOf(text, 10)) app.press(key);
  app.press('=');
  expect(app.displayVal).toBe(shown);
});

test('errors stay until they are cleared', () => {
  press('5 / 0 =');
  expect(app.displayText).toBe(t('calc.divideByZero'));
  press('7 +');
  expect(app.displayText).toBe(t('calc.divideByZero'));
  expect(press('c 9 0 tan')).toBe('90');
  expect(app.displayText).toBe(t('calc.badInput'));
  expect(press('c 7')).toBe('7');
});

// -1 in 32 bits is FFFFFFFF, and 16 bits keep its low half. 100 in base 16 is 256: nine binary
// digits, and no bit in common with 255, so And gives 0.
test('other bases are words of so many bits, written in groups', () => {
  press('1 sign');
  app.setBase(16);
  expect(app.displayVal).toBe('FFFFFFFF');
  app.setWordSize(16);
  expect(app.displayVal).toBe('FFFF');
  press('c 1 0 0');
  app.setBase(2);
  app.grouping = true;
  expect(app.displayText).toBe('1 00000000');
  app.setBase(10);
  expect(press('and 2 5 5 =')).toBe('0');
});

test('Inv turns a power into a root and is used up by it', () => {
  press('8');
  app.inv = true;
  expect(press('pow 3 =')).toBe('2');
  expect(app.inv).toBe(false);
});

// The squares of 5, 3 and 1 add up to 35. Their distances from the mean are 2, 0 and -2, so the
// deviation is the square root of 8 / 2, which is 2.
test('statistics, with Inv of squares and of a whole population', () => {
  const show = (key: string, inv = false) => {
    app.inv = inv;
    return press(key);
  };
  press('5 dat');
  expect([show('s'), show('s', true)]).toEqual(['0', '0']);
  press('3 dat 1 dat');
  expect([show('sum'), show('sum', true), show('ave'), show('s')]).toEqual(['9', '35', '3', '2']);
});

test('a language with a comma takes and shows it; groups follow the language', () => {
  press('1 2 3 4 . 5');
  app.grouping = true;
  expect(app.displayText).toBe('1 234,5');
  i18n.setLanguage('en');
  expect(app.displayText).toBe('1,234.5');
});

test('the window follows the keyboard only while it is in front, and takes its statistics with it', async () => {
  const opened = app.open();
  // The panel is loaded after `open` has returned, so typing has to wait for it.
  await expect.poll(() => opened.body.querySelector('.calc-key')).toBeTruthy();
  const type = (key: string, code = '') =>
    document.body.dispatchEvent(new KeyboardEvent('keydown', { key, code, bubbles: true, cancelable: true }));
  type('7');
  type('-');
  type('2');
  type('Enter');
  expect(opened.body.querySelector('output')?.value).toBe('5,');
  app.setMode('scientific');
  winManager.closeWindow(opened.id);
  type('9');
  expect(app.displayVal).toBe('5');
  const again = app.open();
  await expect.poll(() => again.body.querySelector('.calc-key')).toBeTruthy();
  // The Cyrillic letter counts by its place, KeyS, which is the sine. The 5 kept from the closed
  // window gives the sine of 5 degrees.
  type('ы', 'KeyS');
  expect(app.displayVal).toBe('0.0871557427476582');
  [...again.body.querySelectorAll('button')].find(({ textContent }) => textContent === 'Sta')!.click();
  expect(winManager.hasWindow('app_calc_stats')).toBe(true);
  winManager.closeWindow(again.id);
  expect(winManager.hasWindow('app_calc_stats')).toBe(false);
});
