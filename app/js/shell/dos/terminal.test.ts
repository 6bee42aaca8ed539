/*
 * Drives a real Terminal in the page's document by synthetic key events and reads its printed
 * lines back. `open` builds a fresh terminal for each test, but the disk and the language setting
 * are shared, so files written by one test stay for the next. Each test closes by ending its
 * Lifetime, which takes the element out of the document again.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { Lifetime } from '../../lib/lifetime.ts';
import { vfs } from '../files.ts';
import { i18n } from '../texts.ts';
import { Terminal } from './terminal.ts';

// Runs after a failed test too, so fake timers cannot reach the next one.
afterEach(() => vi.useRealTimers());

function open() {
  i18n.setLanguage('en');
  const parent = document.createElement('div');
  document.body.append(parent);
  const life = new Lifetime();
  life.onEnd(() => parent.remove());
  new Terminal(parent, { disk: vfs, greeting: [], onLeave: () => {}, onStart: (line) => [`started ${line}`] }, life);
  const entry = parent.querySelector('input')!;
  const press = (key: string, more: KeyboardEventInit = {}) =>
    entry.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true, ...more }));
  const type = (text: string) => {
    // Setting `value` from a script fires no input event, so one is sent by hand.
    entry.value = text;
    entry.dispatchEvent(new Event('input'));
  };
  const enter = (line: string) => {
    type(line);
    press('Enter');
  };
  const said = () => [...parent.querySelectorAll('.terminal-output > div')].map((line) => line.textContent);
  return { life, entry, press, type, enter, said };
}

test('a file that was changed elsewhere is replaced by the editor only after a yes', () => {
  const file = [['My Computer', 'C:'], 'poem.txt'] as const;
  const read = () => vfs.readFile([...file[0]], file[1]);
  const write = (text: string) => vfs.writeFile([...file[0]], file[1], text);
  write('one\r\ntwo');
  const { life, enter } = open();
  enter('edit poem.txt');
  const text = document.querySelector<HTMLTextAreaElement>('.dos-editor textarea')!;
  const press = (key: string) => text.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
  write('theirs');
  text.value = 'mine';
  // The last key decides: `n` leaves the disk alone and the editor open, `y` in the second round
  // writes and closes it.
  for (const key of ['Escape', 'y', 'n']) press(key);
  expect([read(), text.isConnected]).toEqual(['theirs', true]);
  for (const key of ['Escape', 'y', 'y']) press(key);
  expect([read(), text.isConnected]).toEqual(['mine', false]);
  write('one\r\ntwo');
  enter('edit poem.txt');
  document.querySelector('.dos-editor textarea')!.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));
  life.end();
});

test('what is typed while a command works waits for its turn; Ctrl+C drops both', () => {
  vi.useFakeTimers();
  const { life, enter, press, said } = open();
  enter('ping localhost');
  enter('echo later');
  // `toContain` compares whole lines, so a printed `echo later` would not match; only the answer
  // does.
  expect(said()).not.toContain('later');
  vi.advanceTimersByTime(5000);
  expect(said()).toContain('later');
  enter('ping localhost');
  enter('echo never');
  press('c', { code: 'KeyC', ctrlKey: true });
  vi.advanceTimersByTime(5000);
  expect(said()).not.toContain('never');
  life.end();
});

test('batch files that call others a million times leave the page its turn, and hear Ctrl+C', async () => {
  const { life, enter, press, said } = open();
  const drive = ['My Computer', 'C:'];
  // Six levels of ten calls each make 1,000,000 runs of level7.
  for (let level = 1; level < 7; level++)
    vfs.writeFile(drive, `level${level}.bat`, `@call level${level + 1}\n`.repeat(10));
  vfs.writeFile(drive, 'level7.bat', '@rem');
  enter('level1');
  await new Promise((turn) => setTimeout(turn));
  expect(said().at(-1)).toBe('C:\\>level1');
  press('c', { code: 'KeyC', ctrlKey: true });
  // Had the break failed, this line would wait behind the batch file and say nothing yet.
  enter('echo free');
  expect(said()).toContain('free');
  life.end();
});

test('one line does not bury the desktop under programs', async () => {
  const { life, enter, said } = open();
  // Ninety-nine starts are asked for; the thirty-first prints the message and breaks off the line,
  // which leaves thirty of `started a`.
  enter(`for %f in (${'a '.repeat(99)}) do start %f`);
  await expect.poll(said).toContain('Too many programs at once. Stopped');
  expect(said().filter((line) => line === 'started a')).toHaveLength(30);
  life.end();
});

test('Tab finishes a name, a key answers where one is asked for', () => {
  vfs.writeFile(['My Computer', 'C:'], 'zebra one.txt', 'stripes');
  const { life, entry, press, type, enter, said } = open();
  type('type zeb');
  press('Tab');
  expect(entry.value).toBe('type "zebra one.txt"');
  press('Enter');
  expect(said()).toContain('stripes');
  enter('pause');
  press('x');
  enter('echo on');
  // `echo on` has no answer, so its own line is the last one; this shows that `x` alone ended the
  // pause.
  expect(said().at(-1)).toBe('C:\\>echo on');
  life.end();
});
