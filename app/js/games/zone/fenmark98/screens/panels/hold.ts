/** How things in a panel are held: pressed, chosen, pulled somewhere else. */
interface Handlers {
  /** Enter, a double click, or the gamepad. */
  primary(key: string): void;
  /** One click: what can be done with it is shown. */
  select(key: string): void;
  /** Pulled there; with Shift, only a part of the stack. */
  drop(key: string, target: string, isPart: boolean): void;
  /** The pointer rests on it, or it has the keyboard; nothing when it has left. */
  hover(cell: HTMLElement | undefined): void;
  /** Buttons with `data-act`. */
  act?(word: string, button: HTMLElement): void;
}

/**
 * Climbs from the innermost element, such as the image or the badge, to the cell that holds it.
 * The instanceof test is needed because an event target need not be an element.
 */
const keyOf = (target: EventTarget | null): HTMLElement | undefined =>
  (target instanceof Element && target.closest<HTMLElement>('[data-key]')) || undefined;
/**
 * Pixels the pointer must travel before a press counts as a pull. A move of 3 and 3 (about 4.2) is
 * still a click; 3 and 4 is a pull.
 */
const startOfPull = 5;

export function holdThings(box: HTMLElement, handlers: Handlers): void {
  // Set from press to release. Without a ghost it is only a press; with one, the thing is being
  // pulled.
  let held: { key: string; x: number; y: number; ghost?: HTMLElement; pointer: number } | undefined;
  // Outlives held, because the browser sends the click after pointerup, when held is already
  // cleared. The next press resets it.
  let wasPulled = false;

  // Goes through the elements from the top down and takes the first with data-drop, so the ghost
  // and the cells lying above a grid are passed over.
  const dropAt = (x: number, y: number) =>
    document.elementsFromPoint(x, y).find((one) => one instanceof HTMLElement && one.dataset.drop !== undefined) as
      | HTMLElement
      | undefined;
  const light = (place: HTMLElement | undefined) => {
    for (const one of box.querySelectorAll('.is-over')) if (one !== place) one.classList.remove('is-over');
    place?.classList.add('is-over');
  };
  const letGo = () => {
    held?.ghost?.remove();
    held = undefined;
    light(undefined);
  };

  box.addEventListener('pointerdown', (event) => {
    const cell = keyOf(event.target);
    wasPulled = false;
    if (!cell || event.button !== 0) return;
    held = { key: cell.dataset.key!, x: event.clientX, y: event.clientY, pointer: event.pointerId };
  });
  box.addEventListener('pointermove', (event) => {
    if (!held) return;
    if (!held.ghost) {
      if (Math.hypot(event.clientX - held.x, event.clientY - held.y) < startOfPull) return;
      // Looked up again by key, since the panel may have been redrawn after the press. If the
      // thing is gone, the pull ends here.
      const cell = box.querySelector<HTMLElement>(`[data-key="${CSS.escape(held.key)}"]`);
      if (!cell) return letGo();
      const ghost = cell.querySelector('img')!.cloneNode() as HTMLElement;
      const { width, height } = cell.getBoundingClientRect();
      ghost.className = 'fen-ghost';
      Object.assign(ghost.style, { width: `${width}px`, height: `${height}px` });
      box.append(ghost);
      held.ghost = ghost;
      wasPulled = true;
      // Captured only once the pull has begun: moves outside the box still arrive, while plain
      // clicks keep their own target.
      box.setPointerCapture(held.pointer);
      handlers.hover(undefined);
    }
    const frame = box.getBoundingClientRect();
    const { ghost } = held;
    ghost.style.left = `${event.clientX - frame.left - ghost.offsetWidth / 2}px`;
    ghost.style.top = `${event.clientY - frame.top - ghost.offsetHeight / 2}px`;
    light(dropAt(event.clientX, event.clientY));
  });
  box.addEventListener('pointerup', (event) => {
    // Read before letGo, which clears held and removes the ghost.
    const { key, ghost } = held ?? {};
    letGo();
    if (!key || !ghost) return;
    const target = dropAt(event.clientX, event.clientY)?.dataset.drop;
    if (target !== undefined) handlers.drop(key, target, event.shiftKey);
  });
  box.addEventListener('pointercancel', letGo);

  box.addEventListener('click', (event) => {
    const button = event.target instanceof Element ? event.target.closest<HTMLElement>('[data-act]') : undefined;
    // Action buttons come first, even when they lie inside a cell with a key.
    if (button) return handlers.act?.(button.dataset.act!, button);
    const key = keyOf(event.target)?.dataset.key;
    // Swallows the click that ends a pull. A double click arrives as two clicks, so it selects at
    // the first and calls primary at the second; a third in a row does nothing.
    if (key === undefined || wasPulled) return;
    // Enter and the gamepad press without a pointer.
    if (event.detail === 0 || event.detail === 2) handlers.primary(key);
    else if (event.detail === 1) handlers.select(key);
  });
  box.addEventListener('contextmenu', (event) => {
    const key = keyOf(event.target)?.dataset.key;
    event.preventDefault();
    if (key !== undefined) handlers.select(key);
  });
  box.addEventListener('pointerover', (event) => held?.ghost || handlers.hover(keyOf(event.target)));
  box.addEventListener('pointerleave', () => handlers.hover(undefined));
  box.addEventListener('focusin', (event) => {
    const cell = keyOf(event.target);
    // Focus that came from a mouse press usually does not match :focus-visible, so this follows
    // the keyboard.
    if (cell?.matches(':focus-visible')) handlers.hover(cell);
  });
}
