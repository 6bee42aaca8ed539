/*
 * Drives the shared `winManager` in a real browser page, with real layout, focus and key presses,
 * from opening and closing through depth, cascades and saved bounds to dialogs and the keyboard.
 * The tests share that one manager, so the hook after each of them closes what is left open. They
 * judge the outcome by the manager's records, its active id and the elements. Some wait for a
 * microtask or poll before they look, because focus and underlined letters are set after the
 * opening call has returned.
 */
import '../../css/base.css';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import './texts-common.ts';
import { createToolbar } from './controls/create-toolbar.ts';
import { type WindowRecord, winManager } from './windows.ts';

/**
 * `more` is spread last, so a test can override the defaults, such as the size or the content; the
 * input gives the window something to focus.
 */
const open = (id: string, more = {}) =>
  winManager.createWindow({ id, title: id, width: 300, height: 200, content: '<input>', ...more });
const button = ({ element }: WindowRecord, text: string) =>
  [...element.querySelectorAll<HTMLButtonElement>('.message button')].find((found) => found.textContent === text)!;
const captions = () => document.querySelectorAll('.win-zoom-caption').length;

beforeEach(() => {
  document.body.classList.add('fx-full-drag');
  document.getElementById('bios-post-screen')?.classList.remove('active');
});
afterEach(() => {
  // A window whose `beforeClose` answers false would outlive `closeAllWindows` and turn up in the
  // next test.
  for (const opened of winManager.windows.values()) opened.beforeClose = undefined;
  winManager.closeAllWindows();
  vi.restoreAllMocks();
});

test('an open id is activated, not opened again, and comes back from the taskbar', () => {
  const first = open('app_a');
  open('constructor'); // Ids are own keys only.
  winManager.minimizeWindow('app_a');
  // `constructor` is active and `app_a` minimised here. Asking again with nothing but the id
  // restores the old record instead of building one, so the size stays 2.
  expect(winManager.createWindow({ id: 'app_a' })).toBe(first);
  expect([winManager.windows.size, winManager.activeWindowId, first.isMinimized]).toEqual([2, 'app_a', false]);
});

test('closing runs in its order while the record still stands, and then ends everything of the window', () => {
  const closing = open('app_a');
  const seen: string[] = [];
  // Each note records whether the id is still registered at that moment, so a record deleted too
  // early would show as `false`.
  const note = (what: string) => () => seen.push(`${what} ${winManager.hasWindow('app_a')}`);
  closing.onClose = note('onClose');
  closing.element.addEventListener('window-close', note('event'));
  closing.life.onEnd(note('life'));
  winManager.closeWindow('app_a');
  expect(seen).toEqual(['onClose true', 'event true', 'life true']);
  expect([winManager.activeWindowId, closing.element.isConnected]).toEqual([null, false]);
});

// Only a strict `false` keeps the window open; a missing answer counts as consent.
test.each([
  [false, true],
  [true, false],
  [undefined, false],
])('a window whose beforeClose answers %s is then open: %s', (answer, isOpen) => {
  const asked = open('app_a');
  asked.beforeClose = () => answer;
  winManager.closeWindow('app_a');
  expect(winManager.hasWindow('app_a')).toBe(isOpen);
});

test('minimising raises the highest of the others, and leaves none active at the end', () => {
  for (const id of ['app_a', 'app_b', 'app_c']) open(id);
  winManager.bringToTop('app_a');
  winManager.minimizeWindow('app_a');
  // `app_a` was raised last and is out of the running once minimised. Of the other two, `app_c`
  // was opened later and so lies higher; after it only `app_b` is left, and then none.
  expect(winManager.activeWindowId).toBe('app_c');
  winManager.minimizeWindow('app_c');
  winManager.minimizeWindow('app_b');
  expect(winManager.activeWindowId).toBeNull();
});

test('the caption flies to the taskbar only while windows are animated', () => {
  const button = document.createElement('button');
  button.style.cssText = 'position: fixed; left: 0; top: 100px; width: 90px; height: 22px';
  document.body.append(button);
  // Just enough of a taskbar for the manager: the map tells where the button of `app_a` lies, and
  // the methods do nothing.
  const bar = {
    buttons: { map: new Map([['app_a', button]]), add() {}, remove() {}, setActive() {} },
  };
  vi.stubGlobal('taskbar', bar);
  open('app_a');
  winManager.minimizeWindow('app_a');
  expect(captions()).toBe(0);
  document.body.classList.add('fx-animate');
  winManager.restoreWindow('app_a');
  expect(captions()).toBe(1);
  for (const animation of document.getAnimations()) animation.cancel();
  document.body.classList.remove('fx-animate');
  // `restoreAllMocks` in the hook does not undo stubbed globals, so this must happen here, before
  // the hook closes the window.
  vi.unstubAllGlobals();
  button.remove();
});

test('a cascade starts at 20 pixels and brings everything back to one size', () => {
  for (const id of ['app_a', 'app_b', 'app_c']) open(id);
  winManager.minimizeWindow('app_a');
  winManager.toggleMaximize('app_b');
  winManager.cascadeWindows();
  const places = [...winManager.windows.values()].map(({ element }) => [
    element.offsetLeft,
    element.offsetTop,
    element.offsetWidth,
    element.offsetHeight,
  ]);
  // The step is 25 pixels: 20, 45, 70. The size 480 by 340 replaces the 300 by 200 they were
  // opened with, and the minimised and the maximised window take part like the third.
  expect(places).toEqual([20, 45, 70].map((offset) => [offset, offset, 480, 340]));
  expect(winManager.activeWindowId).toBe('app_c');
});

test('a cascade of many leaves every title within reach, and a window of a fixed size as large as it is', () => {
  // Without starting over, the fortieth window would lie at 20 + 39 × 25 = 995 pixels.
  for (let count = 0; count < 40; count++) open(`app_${count}`, { width: 200, height: 90, resizable: false });
  winManager.cascadeWindows();
  const frames = [...winManager.windows.values()].map(({ element }) => element);
  const { clientHeight } = document.getElementById('window-layer')!;
  expect(Math.max(...frames.map(({ offsetTop }) => offsetTop))).toBeLessThan(clientHeight - 20);
  expect(frames.every(({ offsetWidth }) => offsetWidth === 200)).toBe(true);
});

test('a window of a fixed height that is higher than the screen scrolls to its buttons', () => {
  const content = '<div style="height: 3000px"></div><button>OK</button>';
  const { element, body } = open('app_a', { height: 'auto', isDialog: true, content });
  const { clientHeight } = document.getElementById('window-layer')!;
  expect([element.offsetTop, element.offsetHeight]).toEqual([0, clientHeight]);
  body.querySelector('button')!.scrollIntoView();
  expect(body.querySelector('button')!.getBoundingClientRect().bottom).toBeLessThanOrEqual(clientHeight);
});

describe('saved bounds', () => {
  const kept = { width: 420, height: 310, x: 33, y: 44 };
  test('a tracked window opens where it was closed', () => {
    open('app_explorer', kept);
    winManager.closeWindow('app_explorer');
    const { element } = open('app_explorer');
    expect([element.offsetLeft, element.offsetTop, element.offsetWidth, element.offsetHeight]).toEqual([
      33, 44, 420, 310,
    ]);
  });
  // The first key has another form and is still read for `app_voyant`. A width stored as text
  // makes the whole entry worthless, and well-formed bounds under the numbered id `app_notepad_1`
  // are not used either.
  test.each([
    ['orvane_voyant_window_bounds', 'app_voyant', kept, kept],
    ['orvane_bounds_app_voyant', 'app_voyant', { ...kept, width: '420' }, null],
    ['orvane_bounds_app_notepad_1', 'app_notepad_1', kept, null],
  ])('%s', (key, id, stored, expected) => {
    localStorage.setItem(key, JSON.stringify(stored));
    expect(winManager.getSavedWindowBounds(id)).toEqual(expected);
  });
});

describe('dialogs', () => {
  test('a button acts and closes, also when it does nothing or fails', () => {
    const acted = vi.fn();
    vi.spyOn(console, 'error').mockImplementation(() => {});
    // The first button names its handler `action` instead of `onClick`, the second has none; both
    // must close the dialog, and the spy is called once.
    for (const offered of [
      { text: 'x', action: acted },
      { text: 'x', onClick: null },
    ]) {
      button(winManager.openDialog({ title: '', message: 'm', buttons: [offered] }), 'x').click();
    }
    expect([acted.mock.calls.length, winManager.windows.size]).toEqual([1, 0]);
  });

  test('Enter confirms a prompt with the text as typed, Escape calls nothing', async () => {
    const onOk = vi.fn();
    winManager.openPromptDialog({ title: '', message: '', value: 'old', onOk });
    // Typing replaces `old`, and the spaces around the word reach `onOk` untrimmed.
    await userEvent.keyboard(' new {Enter}');
    winManager.openPromptDialog({ title: '', message: '', onOk });
    await userEvent.keyboard('{Escape}');
    expect(onOk.mock.calls).toEqual([[' new ']]);
    expect(winManager.windows.size).toBe(0);
  });

  test('the window just worked in waits for the answer, and has its focus back afterwards', async () => {
    const parent = open('app_a');
    const field = parent.body.querySelector('input')!;
    await userEvent.click(field);
    field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Shift', bubbles: true })); // The click may be long past.
    // No parent is named, so the manager takes the window just used, which is `app_a`.
    const question = winManager.openDialog({ title: 'q', message: '?', buttons: [{ text: 'yes' }] });
    expect(parent.body.inert).toBe(true);
    winManager.bringToTop('app_a');
    expect(winManager.activeWindowId).toBe(question.id);
    button(question, 'yes').click();
    expect([parent.body.inert, document.activeElement]).toEqual([false, field]);
  });

  test('those who hear the screen hear the question, and whose list it is', () => {
    const { element } = winManager.openDialog({ title: 'q', message: 'Sure?' });
    expect(document.getElementById(element.getAttribute('aria-describedby') ?? '')?.textContent).toBe('Sure?');
    const { body } = open('Papers', { content: '<div role="listbox" tabindex="0"></div>' });
    const list = body.querySelector<HTMLElement>('[role="listbox"]')!;
    list.focus();
    expect(document.getElementById(list.getAttribute('aria-labelledby') ?? '')?.textContent).toBe('Papers');
  });

  test('a question that an answer leads to is waited for as well', () => {
    const parent = open('app_a');
    // `first` is declared below; this works because the function runs only on the click, when it
    // has its value.
    const further = () => winManager.openDialog({ title: '2', message: '', parent: first.id });
    const first = winManager.openDialog({
      title: '1',
      message: '',
      parent: 'app_a',
      buttons: [{ text: 'x', onClick: further }],
    });
    // The click opens the second dialog and closes the first. `app_a` stays inert because the
    // second belongs to the first, and is free once that one closes too.
    button(first, 'x').click();
    expect(parent.body.inert).toBe(true);
    winManager.closeWindow(winManager.activeWindowId!);
    expect(parent.body.inert).toBe(false);
  });
});

test.each([
  ['', 'Reply'],
  ['<div class="menu-bar"></div>', 'field'],
])('Tab reaches the tools of a window only where no menu offers them: %s', async (bar, reached) => {
  const { body, life } = open('app_a', { content: `${bar}<input aria-label="field">` });
  body.prepend(createToolbar({ buttons: [{ label: 'Reply' }] }, life).element);
  await Promise.resolve();
  await userEvent.keyboard('{Tab}');
  const { ariaLabel, textContent } = document.activeElement!;
  expect(ariaLabel ?? textContent).toBe(reached);
});

test('the keys of the machine switch and close windows', async () => {
  for (const id of ['app_a', 'app_b', 'app_c']) open(id);
  // The last opened is active, so the list runs c, b, a: the first Tab chooses `app_b`, the second
  // `app_a`, and letting go of Alt commits it.
  await userEvent.keyboard('{Alt>}{Tab}{Tab}{/Alt}');
  expect(winManager.activeWindowId).toBe('app_a');
  const frame = winManager.windows.get('app_a')!.element;
  await userEvent.keyboard('{Tab}'); // There is nothing to go to, and the window keeps the keys.
  expect(frame.contains(document.activeElement)).toBe(true);
  await userEvent.keyboard('{Control>}{F4}{/Control}');
  expect([...winManager.windows.keys()]).toEqual(['app_b', 'app_c']);
});

test.each([
  ['its first field', '<button class="is-default">OK</button><input id="wanted">'],
  ['the default button, if there is none', '<button>More</button><button class="is-default" id="wanted">OK</button>'],
])('the keys of a new dialog begin at %s', async (_, content) => {
  const { body } = winManager.createWindow({ id: 'dialog', isDialog: true });
  // The body is filled after the window was made but in the same run of code; the focus is set in
  // a microtask and so finds this content.
  body.innerHTML = content;
  await Promise.resolve();
  expect(document.activeElement?.id).toBe('wanted');
});

test('letters of controls differ from those of the menus above them', async () => {
  const press = vi.fn();
  const { body } = winManager.createWindow({ id: 'find', accessKeys: true });
  // The menu has taken F, so Find must fall back to its next letter, I.
  body.innerHTML = '<div class="menu-bar"><div><u>F</u>ile</div></div><button>Find</button>';
  body.querySelector('button')!.addEventListener('click', press);
  await userEvent.keyboard('{Alt>}f{/Alt}');
  expect(press).not.toHaveBeenCalled();
  await userEvent.keyboard('{Alt>}i{/Alt}');
  expect(press).toHaveBeenCalledOnce();
});

test.each([
  ['disabled', (button: HTMLButtonElement) => Object.assign(button, { disabled: true })],
  ['removed', (button: HTMLButtonElement) => button.remove()],
])('Escape closes a dialog whose focused button was just %s', async (_, lose) => {
  const { body } = winManager.createWindow({ id: 'dialog', isDialog: true, content: '<button>Apply</button>' });
  const button = body.querySelector('button')!;
  button.focus();
  lose(button);
  // The browser drops the focus of a lost button, so the frame has to take it over, or Escape
  // would no longer reach the dialog. That happens a little later, hence the polling.
  await expect.poll(() => document.activeElement?.className).toContain('win-window');
  await userEvent.keyboard('{Escape}');
  expect(winManager.hasWindow('dialog')).toBe(false);
});
