/** Longer than the browser's own long press, where it has one. */
const holdTime = 650;
const tolerance = 10;

/** A stick or a button of a game is held for its own sake. */
const heldAnyway = '.tc-layer, input[type="range"]';

/** What a right button would send. Programs listen to the press or to the menu's event, so both come. */
function pressRightButton(target: EventTarget, { clientX, clientY, screenX, screenY }: Touch): void {
  const at = { clientX, clientY, screenX, screenY, button: 2, bubbles: true, cancelable: true, composed: true };
  const send = (type: string, buttons: number) =>
    target.dispatchEvent(new MouseEvent(type, { ...at, buttons, view: window }));
  send('mousedown', 2);
  send('mouseup', 0);
  send('contextmenu', 0);
}

/**
 * A finger that lies still on a place is the right button of the mouse there. Some browsers send a menu event of their own
 * for it, some none, and none sends the button; so this takes the place of whatever they do. A program that wants the
 * finger for itself prevents its `touchstart`.
 */
export function holdIsRightButton(): void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let finger: Touch | undefined;
  let isPressed = false;

  const forget = () => {
    clearTimeout(timer);
    finger = undefined;
  };
  const press = () => {
    const held = finger;
    forget();
    if (!held || !(held.target as Element).isConnected) return;
    isPressed = true;
    pressRightButton(held.target, held);
  };
  window.addEventListener(
    'touchstart',
    (event) => {
      forget();
      isPressed = false;
      const [touch] = event.touches;
      const isFree = !event.defaultPrevented && !(event.target as Element).closest?.(heldAnyway);
      if (!touch || event.touches.length > 1 || !isFree) return;
      finger = touch;
      timer = setTimeout(press, holdTime);
    },
    { passive: true },
  );
  window.addEventListener(
    'touchmove',
    ({ touches: [now] }) => {
      if (finger && now && Math.hypot(now.clientX - finger.clientX, now.clientY - finger.clientY) > tolerance) forget();
    },
    { capture: true, passive: true },
  );
  window.addEventListener('touchcancel', forget, { capture: true });
  window.addEventListener(
    'touchend',
    (event) => {
      forget();
      if (isPressed && event.cancelable) event.preventDefault(); // Or a click of the left button would follow.
      isPressed = false;
    },
    { capture: true, passive: false },
  );
  window.addEventListener(
    'contextmenu',
    (event) => {
      if (!event.isTrusted || !(finger || isPressed)) return;
      event.preventDefault();
      event.stopImmediatePropagation();
      if (finger) press();
    },
    { capture: true },
  );
}
