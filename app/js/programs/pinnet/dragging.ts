/*
 * Lets the assistant be poked or carried with the pointer. Each press of the main button measures
 * the figure and adds its own move and release listeners, which live until that press ends. The
 * moves share `pinnet.isDragging`: it turns true once the pointer has gone far enough, and the
 * release reads it to choose between a poke and a landing. Positions pass through `onScreen`
 * before they reach `placeAt`, and the place is stored only when a drag ends.
 */
import { writeStored } from '#lib/stored.ts';
import type { AppPinnet } from './pinnet.ts';

export const placeKey = 'orvane_pinnet_place';
const threshold = 4;

/** The nearest place at which the whole figure is on the screen and above the taskbar. */
export function onScreen(x: number, y: number, figure: HTMLElement): { x: number; y: number } {
  const taskbar = 28;
  // A figure larger than the room gets 0, not a negative limit, so it sticks to the left or top
  // edge. With 800 pixels of width and a figure of 100, x = 760 becomes 700.
  const farthest = (room: number, size: number) => Math.max(0, room - size);
  return {
    x: Math.min(farthest(innerWidth, figure.offsetWidth), Math.max(0, Math.round(x))),
    y: Math.min(farthest(innerHeight - taskbar, figure.offsetHeight), Math.max(0, Math.round(y))),
  };
}

/** A press that stays where it is pokes the assistant, any other carries it to another place. */
export function serveDragging(pinnet: AppPinnet): void {
  const { charEl, figure, container } = pinnet;
  charEl.addEventListener('pointerdown', (press) => {
    if (press.button !== 0) return;
    press.preventDefault(); // The window keeps the keyboard.
    charEl.setPointerCapture(press.pointerId);
    const box = charEl.getBoundingClientRect();
    const released = new AbortController();
    let lastX = press.clientX;

    const move = (event: PointerEvent) => {
      const far = Math.hypot(event.clientX - press.clientX, event.clientY - press.clientY);
      // Tested only until the drag begins: coming back to the starting point later does not turn
      // it into a poke again.
      if (!pinnet.isDragging && far < threshold) return;
      if (!pinnet.isDragging) {
        pinnet.isDragging = true;
        pinnet.hideBalloon();
        container.classList.add('is-custom-pos');
      }
      // Counted from the box and the pointer at the moment of the press, so rounding and clamping
      // in one move do not add up in the next.
      const to = onScreen(box.x + event.clientX - press.clientX, box.y + event.clientY - press.clientY, charEl);
      pinnet.placeAt(to.x, to.y);
      // Five pixels to the right since the last move give -0.3, thus a bend of 0.3; from 12 pixels
      // on the limit of 0.7 holds.
      const swing = Math.max(-0.7, Math.min(0.7, (lastX - event.clientX) * 0.06));
      figure.keep({ bend: -swing, tall: 1.06, mouth: 'round', browUp: 4, browTilt: 0.6 });
      lastX = event.clientX;
    };
    const release = () => {
      // Takes off all three listeners at once, so a press is released only once and the next one
      // starts afresh.
      released.abort();
      if (!pinnet.isDragging) {
        pinnet.onPoke();
        return;
      }
      pinnet.isDragging = false;
      figure.keep({ bend: undefined, tall: undefined, mouth: undefined, browUp: undefined, browTilt: undefined });
      figure.gesture('land');
      pinnet.sound('playPinnetTap');
      writeStored(placeKey, { x: pinnet.posX, y: pinnet.posY });
      window.pinnetActors?.woofinFollow();
      window.pinnetTalk?.onDragged();
    };
    const { signal } = released;
    charEl.addEventListener('pointermove', move, { signal });
    charEl.addEventListener('pointerup', release, { signal });
    charEl.addEventListener('pointercancel', release, { signal });
  });
}
