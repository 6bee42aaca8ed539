/*
 * Checks menu strings, typed arithmetic, number entry and message placement without a real canvas.
 * Tables of input and expected result drive the first three, with one test to a row so that a
 * failure names its input. Where a context is needed, a plain object with just the members in use
 * is cast to `Ctx`.
 */
import { expect, test } from 'vitest';
import '../suite.ts';
import type { Ctx } from '../hooks.ts';
import { Raster } from '../raster/raster.ts';
import { Block } from './block.ts';
import { entryKey, finishEntry, startEntry } from './entry.ts';
import { parseMenu } from './menu-string.ts';
import { boxAtPointer } from './messages.ts';
import { evalNumber } from './number.ts';

/**
 * Flattens a menu to text, with "-" for a separator, so that labels, values and order are compared
 * at once.
 */
const items = (menu: string) => parseMenu(menu).rows.map((row) => (row.separator ? '-' : `${row.label}=${row.value}`));

for (const [menu, title, rows] of [
  ['Split Area|Join Areas', '', ['Split Area=0', 'Join Areas=1']],
  ['ERASE %t|Vertices%x10|Edges%x1', 'ERASE', ['Vertices=10', 'Edges=1']],
  ['SCREEN %t', 'SCREEN', []],
  ['A|%l|B|None %x -1', '', ['A=0', '-', 'B=1', 'None=-1']],
  ['Loc%x0| %x6|Mesh%x7', '', ['Loc=0', '=6', 'Mesh=7']],
  ['OK? %t|Save over 50%light%x9.mwb%x1', 'OK?', ['Save over 50%light%x9.mwb=1']],
] as const) {
  test(`menu "${menu}"`, () => {
    expect(parseMenu(menu).title).toBe(title);
    expect(items(menu)).toEqual(rows);
  });
}

for (const [text, value] of [
  ['2*(1.5+3)', 9],
  ['1,5', 1.5],
  ['-3/4', -0.75],
  ['abc', null],
  ['1/0', null],
  ['', null],
] as const)
  test(`"${text}" is ${value}`, () => expect(evalNumber(text)).toBe(value));

// Letters leave the value at 35, 500 is held to the maximum of 250, and 28.4 is stored as the
// whole number 28.
for (const [typed, stored] of [
  ['abc', 35],
  ['500', 250],
  ['28.4', 28],
] as const) {
  test(`${typed} typed into a lens from 1 to 250 gives ${stored}`, () => {
    let lens = 35;
    // Both callbacks do nothing; the test looks at `lens` alone.
    const ctx = { changed() {}, redrawBlock() {} } as unknown as Ctx;
    const block = new Block(new Raster(100, 100));
    const set = (value: number) => {
      lens = value;
    };
    const button = block.num({ label: 'Lens:', x: 0, y: 0, w: 80, h: 20, get: () => lens, set, min: 1, max: 250 });
    startEntry(ctx, button);
    // Two strokes, one for each digit of the starting value 35.
    for (let n = 0; n < 2; n++) entryKey({ key: 'BACKSPACE' } as Parameters<typeof entryKey>[0]);
    for (const char of typed) entryKey({ char, key: '' } as Parameters<typeof entryKey>[0]);
    finishEntry(true);
    expect(lens).toBe(stored);
  });
}

test('a message stays on the canvas, wherever the pointer is', () => {
  const at = (x: number, y: number) =>
    boxAtPointer({ mouse: [x, y], raster: { w: 600, h: 400 } } as unknown as Ctx, 'Hello');
  expect([at(0, 0).x, at(0, 0).y]).toEqual([2, 8]);
  const { x, y, width } = at(599, 399);
  // The right edge ends 8 pixels short of 600, and `y` + 24 ends 4 short of 400.
  expect([x + width, y + 24]).toEqual([592, 396]);
});
