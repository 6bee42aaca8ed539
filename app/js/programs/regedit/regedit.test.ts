/*
 * Checks the registry editor from its data up to its window: how values are shown, stored,
 * exported and searched, and how the tree and the machine settings follow each other. The tests
 * share one editor variable, filled anew before each of them, and work on the real local storage
 * and window manager of the test page. Those that need the machine settings make a MachineValues
 * or open the editor first.
 */
import { beforeEach, expect, test } from 'vitest';
import { getDisplaySettings, saveDisplaySettings } from '#shell/display/settings.ts';
import { readRegistryText, writeRegistryText } from '#shell/registry/registry-text.ts';
import { defaultRegistry, loadRegistry, registryKeyAt } from '#shell/registry.ts';
import { winManager } from '#shell/windows.ts';
import { MachineValues } from './machine-values.ts';
import { AppRegEdit } from './regedit.ts';
import { findAfter } from './search.ts';
import { openRegistryEditor } from './window.ts';

const path = ['My Computer', 'HKEY_CURRENT_USER', 'Test'];
let regedit: AppRegEdit;
beforeEach(() => {
  // Storage must be cleared before the editor is made, because its constructor loads the registry
  // from there.
  localStorage.clear();
  winManager.closeAllWindows();
  regedit = new AppRegEdit();
});

// REG_DWORD data is taken as 32 unsigned bits, so -1 shows as 4294967295, and text that is no
// number as 0. Binary data is trimmed before it is judged empty.
test.each([
  [undefined, '(значение не задано)'],
  [{ type: 'REG_DWORD', data: 1 }, '0x00000001 (1)'],
  [{ type: 'REG_DWORD', data: -1 }, '0xffffffff (4294967295)'],
  [{ type: 'REG_DWORD', data: '300' }, '0x0000012c (300)'],
  [{ type: 'REG_DWORD', data: 'many' }, '0x00000000 (0)'],
  [{ type: 'REG_BINARY', data: ' ' }, '(двоичный параметр нулевой длины)'],
  [{ type: 'REG_BINARY', data: ' 4B ' }, '4B'],
  [{ type: 'REG_SZ', data: '' }, '""'],
] as const)('the data column shows %j as %s', (value, text) => {
  expect(regedit.formatData(value)).toBe(text);
});

test('new values get names of their own, none in the root, and are still there after the next start', () => {
  regedit.selectedPath = ['My Computer'];
  regedit.newValue('REG_SZ', '');
  // The root path has one part, and newValue stops below two, before it would create a table of
  // values.
  expect(regedit.registry.values).toBeUndefined();
  regedit.selectedPath = [...path.slice(0, 2), 'Control Panel'];
  regedit.newValue('REG_SZ', 'one');
  regedit.newValue('REG_SZ', 'two');
  // Loaded again from storage, so this sees what was kept and not the tree in memory. Only the
  // data is compared, as the names depend on the language.
  const kept = registryKeyAt(loadRegistry(), regedit.selectedPath)?.values ?? {};
  expect(Object.values(kept).map(({ data }) => data)).toEqual(['one', 'two']);
});

test('a tree that cannot be read is set aside', () => {
  localStorage.setItem('orvane_registry_data', '{"keys":');
  expect(registryKeyAt(loadRegistry(), ['My Computer', 'HKEY_LOCAL_MACHINE', 'HARDWARE'])).toBeDefined();
  // The broken text moves to a key of its own, while the tree loaded in its place has the usual
  // keys.
  expect(localStorage.getItem('orvane_registry_data_unreadable')).toBe('{"keys":');
});

test('what is exported comes back as it was, whatever its names are', () => {
  // The names are the hard cases: empty, with quotes, an equals sign and a backslash, and
  // `__proto__`. The brackets make that last one an entry of its own; without them it would set
  // the prototype.
  const values = {
    '': { type: 'REG_SZ', data: 'C:\\ORVANE\\"x".exe' },
    ['__proto__']: { type: 'REG_DWORD', data: 4294967295 },
    'a="b\\': { type: 'REG_BINARY', data: '00 FF' },
  } as const;
  const text = writeRegistryText({ values, keys: { Empty: {} } }, path);
  const root = {};
  // The answer counts values, not keys: three here, though the key Empty is read too.
  expect(readRegistryText(text, root)).toBe(Object.keys(values).length);
  expect(registryKeyAt(root, path)?.values).toEqual(values);
  expect(registryKeyAt(root, [...path, 'Empty'])).toEqual({});
  expect(readRegistryText('hello', root)).toBeUndefined();
});

test('the registry says how the machine is set, and sets it; what nobody touched there sets nothing', () => {
  const root = defaultRegistry();
  const at = (key: string) => registryKeyAt(root, ['My Computer', 'HKEY_CURRENT_USER', ...key.split('/')])!.values!;
  // Taken once and looked at throughout, which works because readInto changes this table in place.
  const colours = at('Control Panel/Colors');
  const machine = new MachineValues();
  machine.readInto(root);
  expect(colours.Background?.data).toBe('0 128 128');
  saveDisplaySettings({ bgColor: '#102030', wallpaperMode: 'tile' });
  // The setting changed but the tree did not: it still says "0 128 128", as remembered, so nothing
  // is written over the new colour.
  expect(machine.writeFrom(root)).toBe(false);
  expect(getDisplaySettings().bgColor).toBe('#102030');
  machine.readInto(root);
  expect(colours.Background?.data).toBe('16 32 48');

  colours.Background = { type: 'REG_SZ', data: '255 0 10' };
  // Not a known wallpaper, so it is refused and the setting stays "none", though it counts as a
  // change.
  at('Control Panel/Desktop').Wallpaper = { type: 'REG_SZ', data: 'url(http://x)' };
  at('Software/Quorvex/Minefield').BestExpert = { type: 'REG_DWORD', data: 7 };
  expect(machine.writeFrom(root)).toBe(true);
  expect(getDisplaySettings()).toMatchObject({ bgColor: '#ff000a', wallpaper: 'none' });
  expect(JSON.parse(localStorage.getItem('orvane_minesweeper_best') ?? '')).toEqual({ expert: { time: 7 } });
  // The data was remembered at the first call, so a second one finds nothing new.
  expect(machine.writeFrom(root)).toBe(false);
});

test('a registry that another window has kept brings no old setting back', async () => {
  // Opening creates the link to the machine; without it saving would set nothing and the test
  // would prove little.
  await regedit.open();
  regedit.saveRegistry();
  saveDisplaySettings({ bgColor: '#102030' });
  regedit.refresh();
  const key = 'orvane_registry_data';
  // The stored tree still holds the colour from before the change. It is loaded and must be
  // brought up to date at once, or the save in newValue would take its old colour for an edit and
  // set it again.
  window.dispatchEvent(new StorageEvent('storage', { key, newValue: localStorage.getItem(key) }));
  regedit.newValue('REG_SZ', '');
  expect(getDisplaySettings().bgColor).toBe('#102030');
});

test('the search goes on after the last find, through names and data', () => {
  const wanted = { text: 'sheep', keys: true, values: true, data: true, whole: false };
  // Sheep is written first but A is found first: the search follows the sorted order of the
  // window.
  const root = { keys: { Sheep: {}, A: { values: { x: { type: 'REG_SZ', data: 'a Sheep' } } as const } } };
  const first = findAfter(root, { path: ['My Computer'] }, wanted);
  expect(first).toEqual({ path: ['My Computer', 'A'], value: 'x' });
  const second = findAfter(root, first!, wanted);
  expect(second).toEqual({ path: ['My Computer', 'Sheep'] });
  // The search does not start again from the top after its last find.
  expect(findAfter(root, second!, wanted)).toBeUndefined();
  // With "whole", the data "a Sheep" no longer fits, but the key Sheep does, since case is
  // ignored.
  expect(findAfter(root, { path: ['My Computer'] }, { ...wanted, whole: true })).toEqual(second);
});

test('markup in names and data stays text', () => {
  const key = registryKeyAt(regedit.registry, regedit.selectedPath)!;
  key.values = { '<img src=x>': { type: 'REG_SZ', data: '<b>bold</b>' } };
  openRegistryEditor(regedit);
  const { body } = winManager.windows.get('app_regedit')!;
  expect(body.querySelector('img, b')).toBeNull();
  expect(body.textContent).toContain('<img src=x>');
});

test('F2 gives the chosen key another name, and Delete asks before it goes', () => {
  openRegistryEditor(regedit);
  const { body } = winManager.windows.get('app_regedit')!;
  const hive = regedit.selectedPath.slice(0, -1);
  // Looked up anew at each call, so it shows the tree as it is after each step.
  const keys = () => Object.keys(registryKeyAt(regedit.registry, hive)?.keys ?? {});
  const before = keys();
  const press = (element: Element, key: string) =>
    element.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }));

  press(body.querySelector('.tree')!, 'F2');
  const entry = body.querySelector<HTMLInputElement>('.name-editor')!;
  entry.value = 'Sheep';
  press(entry, 'Enter');
  // The new name stands in the place of the old one, so renaming must keep the order of the keys.
  expect(keys()).toEqual(before.map((name) => (name === 'HARDWARE' ? 'Sheep' : name)));
  expect(regedit.selectedPath).toEqual([...hive, 'Sheep']);

  press(body.querySelector('.tree')!, 'Delete');
  // Delete has only opened the question so far; the first button of the dialog is the one that
  // agrees.
  expect(keys()).toContain('Sheep');
  document.querySelector<HTMLElement>('.dialog-buttons button')!.click();
  expect(keys()).toEqual(before.filter((name) => name !== 'HARDWARE'));
});
