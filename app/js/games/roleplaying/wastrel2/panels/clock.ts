/*
 * Builds the two faces of the charge's clock: a choice of 5, 10 or 15 seconds, which goes to
 * `ui.startCountdown`, and a running display that keeps no time itself and shows what its caller
 * passes to `show`.
 */
import { say } from '../rules/words.ts';
import type { WastrelUI } from '../ui.ts';
import { itemPicture } from '../view/items.ts';
import { button, make } from './make.ts';

/** Sets the clock of the charge. It runs while the player runs, too. */
export function setClock(ui: WastrelUI): HTMLElement {
  const offer = (seconds: number) => button(say`${seconds} секунд`, () => ui.startCountdown(seconds));
  return make(
    'div',
    'wa-clock',
    itemPicture('charge', 96),
    make(
      'div',
      '',
      make('p', '', 'Часы от плиты. Тикают прямо в ладонь. На сколько?'),
      make(
        'div',
        'wa-choice',
        ...[5, 10, 15].map(offer),
        button('Передумать', () => ui.closeModal()),
      ),
    ),
  );
}

export function runningClock(): { element: HTMLElement; show(seconds: number): void } {
  const digits = make('b');
  return {
    element: make('div', 'wa-countdown', digits, make('span', '', 'Пять шагов! Живо!')),
    show: (seconds) => {
      // Pads to two digits, so 5 reads `0:05`. The minute is fixed at 0, so the seconds have to
      // stay below 60.
      digits.textContent = `0:${String(seconds).padStart(2, '0')}`;
    },
  };
}
