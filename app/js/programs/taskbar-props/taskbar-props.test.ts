/*
 * Drives the wizard through its buttons and fields as a user would, and checks the clearing of the
 * history. The tests share one `props` and one virtual disk: windows are closed before each test,
 * but files stay.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import '#shell/shell.ts';
import { paths, vfs } from '#shell/files.ts';
import { winManager } from '#shell/windows.ts';
import { openShortcutWizard } from './shortcut-wizard.ts';
import { AppTaskbarProps } from './taskbar-props.ts';

const props = new AppTaskbarProps();
const menu = [...paths.system, 'Start Menu'];
const added = () => vfs.list(menu).filter(({ name }) => name?.startsWith('Мой')); // Beside what the disk came with.
const body = () => winManager.windows.get('app_taskbar_add')?.body;
const press = (name = 'is-default') => body()?.querySelector<HTMLButtonElement>(`.dialog-buttons > .${name}`)?.click();
const enter = (text: string) => {
  const field = body()!.querySelector<HTMLInputElement>('.field')!;
  field.value = text;
  // The wizard learns of text only through this event, not from the assignment above.
  field.dispatchEvent(new Event('input'));
};

beforeEach(() => winManager.closeAllWindows());

test('a path that names no file keeps the wizard where it is; a bare name passes, and two of one title stay two', () => {
  const onStartMenuChanged = vi.fn();
  window.appPinnet = { onStartMenuChanged };
  // The second round makes a shortcut with the same title, which must be added beside the first.
  for (const count of [1, 2]) {
    openShortcutWizard(props);
    // With an empty command this press does nothing.
    press();
    enter('C:\\NOWHERE.EXE');
    press();
    // The wizard and its warning; the warning was opened last and so has index 1.
    expect([...winManager.windows.keys()]).toHaveLength(2);
    winManager.closeWindow([...winManager.windows.keys()][1]!);
    enter('notepad');
    press();
    // The second press accepts "Programs", the folder chosen from the start.
    press();
    enter(' Мой <b>блокнот</b> ');
    press();
    expect(body()).toBeDefined(); // No such name for a file.
    winManager.closeWindow([...winManager.windows.keys()][1]!);
    enter('Мой блокнот');
    press();
    expect(body()).toBeUndefined();
    expect(added()).toHaveLength(count);
  }
  expect(added().map(({ content }) => content)).toEqual(['run:notepad', 'run:notepad']);
  expect(onStartMenuChanged).toHaveBeenLastCalledWith('add', expect.objectContaining({ inPrograms: true }));
});

test('clearing an empty history disables the button all the same', () => {
  const onStartMenuChanged = vi.fn();
  window.appPinnet = { onStartMenuChanged };
  // The first round empties the history, so the second has nothing to clear.
  for (const had of [true, false]) {
    const button = document.createElement('button');
    props.clearDocuments(button);
    expect(button.disabled).toBe(true);
    expect(onStartMenuChanged).toHaveBeenLastCalledWith('clear', { had });
  }
});
