/*
 * Builds an element that tells a double click by itself, from the times of left presses. One
 * listener drives it: a second press within the limit flips the box and redraws its markup, while
 * a lone press on a closed box turns the crank for 150 ms.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { make } from '#shell/controls/make.ts';
import { jackPicture } from './pictures.ts';
import { doubleClickTime } from './settings.ts';

/** Where the speed of a double click is tried: a box that opens and closes by two quick presses. */
export function createJackBox(readSpeed: () => number, life: Lifetime): HTMLElement {
  const area = make('div', 'mouse-test sunken');
  let isOpen = false;
  let pressedAt: number | undefined;
  const draw = () => {
    area.innerHTML = jackPicture(isOpen);
  };
  const toggle = () => {
    isOpen = !isOpen;
    draw();
    area.classList.remove('jack-pop');
    if (!isOpen) {
      window.soundSys?.playClick?.();
      return;
    }
    void area.offsetWidth; // Lets the animation start again.
    area.classList.add('jack-pop');
    window.soundSys?.playDing?.();
  };
  area.addEventListener(
    'mousedown',
    (event) => {
      if (event.button !== 0) return;
      const now = performance.now();
      // The speed is read anew at each press; speed 6 allows 950 - 75 * 6 = 500 ms.
      if (pressedAt !== undefined && now - pressedAt <= doubleClickTime(readSpeed())) {
        // Forgetting the press keeps a third quick one from pairing with the second.
        pressedAt = undefined;
        toggle();
        return;
      }
      pressedAt = now;
      if (isOpen) return;
      area.classList.add('crank-turn');
      life.after(150, () => area.classList.remove('crank-turn'));
    },
    { signal: life.signal },
  );
  draw();
  return area;
}
