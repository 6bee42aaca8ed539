/*
 * Checks the editing functions on small texts, without a window. A table gives each case its text,
 * a change, and the lines and cursor expected afterwards; one loop turns the rows into tests.
 */
import { expect, test } from 'vitest';
import * as editing from './edit-text.ts';

/**
 * Unless the other end of the selection is given, it falls on the cursor, so nothing is selected.
 */
const text = (lines: string, curl = 0, curc = 0, sell = curl, selc = curc) => ({
  lines: lines.split('\n'),
  curl,
  curc,
  sell,
  selc,
});
type Change = (edited: editing.Edited) => void;

const cases: [string, editing.Edited, Change, string, [line: number, column: number]][] = [
  ['one part goes into the line', text('abef', 0, 2), (t) => editing.insert(t, 'cd'), 'abcdef', [0, 4]],
  ['several parts split it', text('ab\nx', 0, 1), (t) => editing.insert(t, '1\r\n2\n3'), 'a1\n2\n3b\nx', [2, 1]],
  ['what is selected is replaced', text('abc\ndef', 1, 1, 0, 1), (t) => editing.insert(t, '-'), 'a-ef', [0, 2]],
  [
    'a selection is deleted backwards, too',
    text('one\ntwo\nthree', 0, 1, 2, 2),
    editing.deleteSelection,
    'oree',
    [0, 1],
  ],
  ['the cursor steps over words', text('to be, or'), (t) => editing.step(t, 1, true, false), 'to be, or', [0, 2]],
  ['and over line ends', text('ab\ncd', 1, 0), (t) => editing.step(t, -1, false, false), 'ab\ncd', [0, 2]],
  [
    'lines are stepped at the same width',
    text('\tab\nabcdefgh', 0, 2),
    (t) => editing.stepLine(t, 1, false),
    '\tab\nabcdefgh',
    [1, 5],
  ],
];
for (const [name, edited, change, lines, cursor] of cases) {
  test(name, () => {
    change(edited);
    expect(edited.lines.join('\n')).toBe(lines);
    // Each change must also leave the selection empty.
    expect([edited.curl, edited.curc, editing.isEmpty(edited)]).toEqual([...cursor, true]);
  });
}

// The selection runs from column 1 of the first line to column 2 of the third, so both outer lines
// are cut and the middle one stays whole.
test('the selected text has line ends of its own', () => {
  expect(editing.selectedText(text('one\ntwo\nthree', 2, 2, 0, 1))).toBe('ne\ntwo\nth');
});
