/*
 * Runs the shared controls in a real browser, since much of what is checked is focus, key events
 * and what a screen reader would be told. Most tests build a control on the current `life`, put
 * its element into the body, drive it with keys or clicks, and then look at the page and at the
 * calls made to mocks. The tables at the top check the plain logic of letters, shortcuts and list
 * choice without building a control. Lists and trees must be focused before keys are sent, because
 * keys go to whatever has the focus.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../../../css/base.css';
import '../../../css/controls.css';
import { Lifetime } from '../../lib/lifetime.ts';
import { chooseAccessKeys } from './access-keys.ts';
import { createList } from './create-list.ts';
import { createSelect } from './create-select.ts';
import { createSpin } from './create-spin.ts';
import { createTree } from './create-tree.ts';
import { editName } from './edit-name.ts';
import { ListChoice } from './list-choice.ts';
import { make, setTip } from './make.ts';
import { type MenuItem, openMenu } from './open-menu.ts';
import { matchesShortcut } from './shortcuts.ts';

let life: Lifetime;
// Ending the last test's lifetime before the page is emptied keeps its listeners from answering
// the keys of the next test. The first test has none to end, hence the `?.`.
beforeEach(() => {
  life?.end();
  life = new Lifetime();
  document.body.replaceChildren();
});
/**
 * Rows come in document order, so with a submenu open the result reads from the outer menu
 * inwards.
 */
const chosenTexts = () => [...document.querySelectorAll('.menu .is-chosen .menu-label')].map((row) => row.textContent);

// A label takes its first letter that is still free: "Format" finds f used by "File" and gets o.
// In the last row neither the empty label nor the second O has a letter left, so only one o is
// expected.
test.each([
  [['File', 'Edit', 'Format'], 'feo'],
  [['Save', 'Save As...', 'Select All'], 'sae'],
  [['Файл', 'Правка', 'Справка'], 'фпс'],
  [['Open', '', 'O'], 'o'],
])('the letters of %j differ', (labels, letters) => {
  // `charAt` gives an empty text for a position outside the label, so labels without a letter add
  // nothing to the joined result.
  const chosen = chooseAccessKeys(labels).map((at, index) => labels[index]?.charAt(at).toLowerCase());
  expect(chosen.join('')).toBe(letters);
});

// The second row has a Cyrillic `key` on the same physical key, so `code` has to be enough for a
// match. The third shows that an extra modifier rules a shortcut out.
test.each([
  ['Ctrl+S', { key: 's', code: 'KeyS', ctrlKey: true }, true],
  ['Ctrl+S', { key: 'ы', code: 'KeyS', ctrlKey: true }, true],
  ['Ctrl+S', { key: 'S', code: 'KeyS', ctrlKey: true, shiftKey: true }, false],
  ['Del', { key: 'Delete', code: 'Delete' }, true],
  ['Alt+Enter', { key: 'Enter', code: 'Enter', altKey: true }, true],
  ['F5', { key: 'F5', code: 'F5' }, true],
])('%s answers to %j: %s', (shortcut, keys, expected) => {
  expect(matchesShortcut(shortcut, new KeyboardEvent('keydown', keys))).toBe(expected);
});

const plain = { shiftKey: false, ctrlKey: false };
const shift = { shiftKey: true, ctrlKey: false };
const ctrl = { shiftKey: false, ctrlKey: true };
// Shift measures from the last row taken without it. In the third case that is row 1: Shift on 3
// gives b to d, then Shift on 0 gives a and b, dropping c and d.
test.each([
  ['a press takes one', [[1, plain]], 'b'],
  [
    'Shift takes all between',
    [
      [3, plain],
      [1, shift],
    ],
    'bcd',
  ],
  [
    'Shift again starts from the same one',
    [
      [1, plain],
      [3, shift],
      [0, shift],
    ],
    'ab',
  ],
  [
    'Ctrl adds and takes away',
    [
      [0, plain],
      [2, ctrl],
      [0, ctrl],
    ],
    'c',
  ],
] as const)('choosing in a list: %s', (_, presses, expected) => {
  const choice = new ListChoice<string>(true);
  choice.replaceItems([...'abcd']);
  for (const [index, held] of presses) choice.go(index, held, true);
  // Sorted, because the order in which items were taken is not what is being tested.
  expect([...choice.chosen].sort().join('')).toBe(expected);
});

test('a menu is used by arrows and letters, and leaves the focus where it is', async () => {
  const field = document.body.appendChild(make('input'));
  field.focus();
  const paste = vi.fn();
  const never = vi.fn();
  const items: MenuItem[] = [
    { label: 'Cut', disabled: true, action: never },
    { separator: true },
    { label: 'More', submenu: () => [{ label: 'Paste', action: paste }] },
  ];
  const menu = openMenu({ items, x: 10, y: 10, byKeyboard: true }, life);
  // The disabled "Cut" stands first, and Enter must not run its action.
  await userEvent.keyboard('{Enter}');
  expect(never).not.toHaveBeenCalled();
  await userEvent.keyboard('{ArrowDown}{ArrowRight}');
  expect(chosenTexts()).toEqual(['More', 'Paste']);
  // Escape may close only the submenu. The letter m then has to find "More" and open it again;
  // with the whole menu gone, it would land in the field.
  await userEvent.keyboard('{Escape}m');
  expect(chosenTexts()).toEqual(['More', 'Paste']);
  await userEvent.keyboard('p');
  expect(paste).toHaveBeenCalledOnce();
  expect(menu.element.isConnected).toBe(false);
  expect(document.activeElement).toBe(field);
  // The field had the focus while m and p were typed, so its emptiness proves that the menu kept
  // those keys to itself.
  expect(field.value).toBe('');
});

/** What a screen reader says: the row that the element with the keys points to. */
const heard = () => {
  // An element without the attribute leads to no row and so to null, which is the expected answer
  // for the plain field and the body below.
  const row = document.getElementById(document.activeElement?.getAttribute('aria-activedescendant') ?? '');
  return row && `${row.role} ${row.textContent}`;
};

test('the chosen row of a list, a tree and a menu is told by whatever has the keys', async () => {
  const list = createList({ columns: [{ label: '', text: String }], items: ['One', 'Two'] }, life);
  const tree = createTree({ roots: [{ value: 1, label: 'Disk', children: [{ value: 2, label: 'Folder' }] }] }, life);
  const field = make('input');
  document.body.append(list.element, tree.element, field);
  list.element.focus();
  expect(heard()).toBe('option One');
  // Nothing is chosen yet, so the first press takes row 0, which was already announced, and the
  // second goes on to "Two".
  await userEvent.keyboard('{ArrowDown}{ArrowDown}');
  expect([heard(), list.rowOf('Two')?.ariaSelected]).toEqual(['option Two', 'true']);
  tree.element.focus();
  await userEvent.keyboard('{ArrowRight}{ArrowRight}');
  expect(heard()).toBe('treeitem Folder');
  for (const element of [list.element, field, document.body]) {
    element.focus();
    // The body cannot take the focus by `focus()`; taking it away from the active element is what
    // leaves the body active.
    if (element === document.body) (document.activeElement as HTMLElement).blur();
    const before = heard();
    const menu = openMenu({ items: [{ label: 'Cut', checked: true }], byKeyboard: true }, life);
    expect(heard()).toBe('menuitemcheckbox Cut');
    menu.close();
    // Closing has to restore the earlier pointer, "option Two" for the list, and remove it where
    // there was none.
    expect(heard()).toBe(before);
  }
});

test('a tip names what shows no words, and describes what does', () => {
  const [picture, word] = [make('button'), make('button', '', 'Back')];
  for (const button of [picture, word]) setTip(button, 'Goes back');
  expect([picture.ariaLabel, word.ariaLabel, word.getAttribute('aria-description')]).toEqual([
    'Goes back',
    null,
    'Goes back',
  ]);
});

test('every plain select opens the list of the machine and tells of a change once', async () => {
  const onChange = vi.fn();
  const select = createSelect({ items: ['One', 'Two', 'Three'], value: 'One', onChange }, life);
  document.body.append(select.element);
  await userEvent.click(select.element);
  const rows = [...document.querySelectorAll('.drop-list-row')];
  expect(rows.map((row) => row.textContent)).toEqual(['One', 'Two', 'Three']);
  await userEvent.click(rows[2] as Element);
  // Setting the index of a select by script fires no event, so the single call comes from the
  // `change` that the drop list's choice sends.
  expect(onChange.mock.calls).toEqual([['Three']]);
  expect(document.querySelector('.drop-list')).toBeNull();
});

test('F4 opens the list of a combo box until the focus leaves it; Alt+F4 is for the window', () => {
  const { element } = createSelect({ items: ['One', 'Two'], editable: true }, life);
  document.body.append(element);
  const field = element.querySelector('input')!;
  const isOpenAfter = (held: KeyboardEventInit) => {
    field.dispatchEvent(new KeyboardEvent('keydown', { key: 'F4', bubbles: true, ...held }));
    return document.querySelector('.drop-list') !== null;
  };
  field.focus();
  // This has to come before the plain F4: a list already open would make the answer true whatever
  // Alt did.
  expect(isOpenAfter({ altKey: true })).toBe(false);
  expect(isOpenAfter({})).toBe(true);
  field.blur();
  expect(document.querySelector('.drop-list')).toBeNull();
});

test('after a new name the keys go back to the list; Enter does not press the button of a message about it', async () => {
  const button = document.createElement('button');
  const press = vi.fn();
  button.addEventListener('click', press);
  const text = document.createElement('span');
  text.textContent = 'Old';
  const list = make('div', '', text);
  // A plain `div` takes the focus only with a tab index, and the editor needs somewhere to return
  // it to.
  list.tabIndex = 0;
  document.body.append(list, button);
  editName(text, () => {}, life);
  await userEvent.keyboard('{Escape}');
  expect(document.activeElement).toBe(list);
  // The callback moves the focus while Enter is still being handled. Unless the editor stops that
  // key, the browser would go on to press the newly focused button.
  editName(text, () => button.focus(), life);
  await userEvent.keyboard('New{Enter}');
  expect(document.activeElement).toBe(button);
  expect(press).not.toHaveBeenCalled();
});

test('a list keeps what is chosen through sorting and new items', async () => {
  const onChoose = vi.fn();
  const columns = [{ label: 'Name', text: (name: string) => name }];
  const list = createList({ columns, items: ['b10', 'b9', 'a'], multiple: true, onChoose }, life);
  document.body.append(list.element);
  list.element.focus();
  await userEvent.keyboard('b');
  list.sort(0);
  expect([...list.element.querySelectorAll('.list-row')].map((row) => row.textContent)).toEqual(['a', 'b9', 'b10']);
  expect(list.chosen).toEqual(['b10']);
  // The range starts at b10, which sorting moved from index 0 to 2, so the starting point must
  // follow the item and not its old place.
  await userEvent.keyboard('{Shift>}{Home}{/Shift}');
  expect(list.chosen).toEqual(['a', 'b9', 'b10']);
  // Only "a" is in both sets. The chosen ones shrink from three to one, which counts as a change
  // and is told.
  list.show(['a', 'c']);
  expect(onChoose.mock.calls.at(-1)).toEqual([['a']]);
});

test('a space belongs to a name while one types it, and chooses otherwise', async () => {
  const columns = [{ label: 'Name', text: (name: string) => name }];
  const list = createList({ columns, items: ['My Pictures', 'My evening.doc'], multiple: true }, life);
  document.body.append(list.element);
  list.element.focus();
  // The space comes within the typing pause and joins the name. "my" still fits "My Pictures";
  // only "my e" moves on to the second item.
  await userEvent.keyboard('my e');
  expect(list.chosen).toEqual(['My evening.doc']);
  // With Ctrl a space is never part of a name, even right after letters, so it takes the current
  // row out of the choice.
  await userEvent.keyboard('{Control>} {/Control}');
  expect(list.chosen).toEqual([]);
});

test('a tree shows new children and keeps its open branches', async () => {
  const children = [{ value: 'docs', label: 'Docs' }];
  const roots = [{ value: 'disk', label: 'Disk', children: () => children }];
  const tree = createTree({ roots: () => roots }, life);
  document.body.append(tree.element);
  const labels = () => [...tree.element.querySelectorAll('.tree-label')].map((label) => label.textContent);
  expect(tree.choose('docs')).toBe(true);
  children.push({ value: 'temp', label: 'Temp' });
  // The same array has grown in place, so the tree must ask its `children` function again to see
  // "Temp".
  tree.refresh();
  expect(labels()).toEqual(['Disk', 'Docs', 'Temp']);
  expect(tree.chosen).toBe('docs');
  tree.element.focus();
  // "Docs" has no children to close, so the first press goes up to "Disk" and the second closes
  // it.
  await userEvent.keyboard('{ArrowLeft}{ArrowLeft}');
  expect(labels()).toEqual(['Disk']);
  expect(tree.chosen).toBe('disk');
});

test('a number field takes only what is allowed', async () => {
  const onChange = vi.fn();
  const spin = createSpin({ value: 1.5, min: 1, max: 2, step: 0.1, onChange }, life);
  document.body.append(spin.element);
  await userEvent.click(spin.input);
  await userEvent.keyboard('{ArrowUp}');
  expect(spin.value).toBe(1.6);
  await userEvent.clear(spin.input);
  // 7 is above the maximum and becomes 2, which is told as a change from 1.6.
  await userEvent.keyboard('7{Enter}');
  expect(spin.value).toBe(2);
  await userEvent.clear(spin.input);
  await userEvent.keyboard('x{Enter}');
  expect(spin.input.value).toBe('2');
  // Neither clearing the field nor typing x adds a call; x is replaced by the last good value.
  expect(onChange.mock.calls).toEqual([[1.6], [2]]);
});
