import type { WindowRecord } from './types.ts';

/** What the user has just touched: a message that comes right after it is an answer to it. */
const touched = { id: null as string | null, at: Number.NEGATIVE_INFINITY };

function noteTouch({ target }: Event): void {
  const element = target instanceof Element ? target : null;
  const frame = element?.closest<HTMLElement>('.win-window');
  touched.at = performance.now();
  if (frame) touched.id = frame.dataset.windowId ?? null;
  // Menus lie outside the windows and belong to what was touched before them.
  else if (element?.closest('#desktop, #taskbar, #start-menu')) touched.id = null;
}
document.addEventListener('pointerdown', noteTouch, { capture: true });
document.addEventListener('keydown', noteTouch, { capture: true });

export const windowJustUsed = (): string | null => (performance.now() - touched.at < 1000 ? touched.id : null);

/** For each waiting window, the open dialog that it waits for. */
const dialogs = new WeakMap<WindowRecord, WindowRecord>();

export const dialogOf = (parent: WindowRecord): WindowRecord | undefined => dialogs.get(parent);

function setWaiting({ element }: WindowRecord, waits: boolean): void {
  for (const part of element.querySelectorAll<HTMLElement>(':scope > .win-titlebar, :scope > .win-window-body')) {
    part.inert = waits;
  }
}

/** Lets a window take neither pointer nor keys until the dialog is closed. */
export function waitFor(parent: WindowRecord, dialog: WindowRecord): void {
  if (parent === dialog || parent.life.ended || dialog.life.ended) return;
  const open = dialogs.get(parent);
  if (open) {
    waitFor(open, dialog); // Two questions at once are answered one after the other.
    return;
  }
  dialogs.set(parent, dialog);
  setWaiting(parent, true);
  dialog.life.onEnd(() => {
    dialogs.delete(parent);
    setWaiting(parent, false);
    if (touched.id === dialog.id) touched.id = parent.id;
    const further = dialogs.get(dialog); // An answer may lead to another question.
    if (further) waitFor(parent, further);
  });
}
