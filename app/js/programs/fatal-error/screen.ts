/*
 * Draws an error text over the page and swallows keys, pointer presses, the wheel and the context
 * menu until a fresh press ends the lifetime it was given. The input handler takes nothing down
 * itself: it only calls life.end(), and the onEnd callback then undoes what was changed on the way
 * in, using the active window and the focused element remembered at that time.
 */
import { pick } from '#lib/random.ts';
import '../../../css/firmware.css';
import './fatal-error.css';
import type { Lifetime } from '#lib/lifetime.ts';
import { make } from '#lib/make.ts';
import { center, TextScreen } from '#shell/firmware/text-screen.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';

/** Whoever pressed the key that led here still holds it. */
const deafFor = 400;
const left = 8;

/**
 * Padding keeps the width fixed: 255 with six digits gives 0000FF.
 */
const hex = (digits: number): string =>
  Math.floor(Math.random() * 16 ** digits)
    .toString(16)
    .toUpperCase()
    .padStart(digits, '0');

const modules = ['SHELL21', 'QVMM', 'IOHALL', 'DISPMAN', 'FSDEEP'] as const;

const text: TextPair = [
  `Фатальное исключение 0E по адресу 0028:{0} в модуле {1}(01)
+ {2}. Система остановлена, чтобы не повредить ваши данные.

*  Нажмите любую клавишу, чтобы вернуться в Orvane.
*  Если программа после этого не отвечает, закройте её в диспетчере
   задач. Всё, что вы успели сохранить, останется на диске.`,
  `A fatal exception 0E has occurred at 0028:{0} in module {1}(01)
+ {2}. The system was stopped to keep your data from harm.

*  Press any key to return to Orvane.
*  If a program does not respond afterwards, close it in the task
   manager. Everything that you have saved is still on the disk.`,
];
const goOn: TextPair = ['Для продолжения нажмите любую клавишу', 'Press any key to continue'];

function write(screen: TextScreen): void {
  const heading = ' Orvane ';
  // The heading has 8 characters with its blanks, so it starts in column (80 - 8) / 2 = 36.
  screen.put((80 - heading.length) / 2, 7, heading, 'fatal-heading');
  const values = [`C0${hex(6)}`, pick(Math.random, modules), hex(8)];
  const filled = values.reduce<string>(
    (result, value, index) => result.replace(`{${index}}`, `${value}`),
    inLanguage(text),
  );
  // The text has six lines in either language, which take rows 9 to 14; a longer one must still
  // end above the prompt in row 17.
  filled.split('\n').forEach((line, index) => {
    screen.put(left, 9 + index, line);
  });
  const last = center(inLanguage(goOn));
  screen.put(0, 17, last);
  screen.put(last.length + 1, 17, '_', 'fatal-cursor');
}

/** Covers the whole machine until a key or a button is pressed. Behind it everything stands still. */
export function showErrorScreen(life: Lifetime): void {
  const screen = make('div', 'bios-screen fatal-error');
  write(new TextScreen(screen));
  document.getElementById('crt-overlay')?.before(screen); // The tube lies over every picture.
  document.body.classList.add('is-frozen');
  const { activeWindowId } = winManager;
  winManager.activeWindowId = null; // Games stand still while their window is not the active one.
  const focused = document.activeElement;
  if (focused instanceof HTMLElement) focused.blur();
  const shownAt = performance.now();

  const swallow = (event: Event) => {
    event.stopImmediatePropagation();
    event.preventDefault();
    // A held key keeps sending keydown with repeat set, so only a new press counts.
    const isPress = event.type === 'pointerdown' || (event.type === 'keydown' && !(event as KeyboardEvent).repeat);
    if (isPress && performance.now() - shownAt > deafFor) life.end();
  };
  for (const type of ['keydown', 'keypress', 'keyup', 'pointerdown', 'wheel', 'contextmenu']) {
    // Capturing on window comes before the listeners of the elements below, so they do not get the
    // event; passive must be false for preventDefault to work on the wheel.
    window.addEventListener(type, swallow, { capture: true, passive: false, signal: life.signal });
  }
  life.onEnd(() => {
    screen.remove();
    document.body.classList.remove('is-frozen');
    // The old window becomes active again only if no other did meanwhile and it still exists.
    if (winManager.activeWindowId === null && winManager.hasWindow(activeWindowId ?? '')) {
      winManager.activeWindowId = activeWindowId;
    }
    if (focused instanceof HTMLElement) focused.focus({ preventScroll: true });
  });
}
