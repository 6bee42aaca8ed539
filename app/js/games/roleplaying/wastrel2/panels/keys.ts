/*
 * Turns key presses into the same calls that clicks and buttons make, so the keyboard follows the
 * rules of the mouse.
 */
import type { WastrelUI } from '../ui.ts';

/** Steps as they look on the screen. */
const arrows: Record<string, readonly [dx: number, dy: number]> = {
  ArrowUp: [-1, -1],
  ArrowDown: [1, 1],
  ArrowLeft: [-1, 1],
  ArrowRight: [1, -1],
};

const deeds: Record<string, (ui: WastrelUI) => void> = {
  F1: (ui) => ui.panels.help(),
  KeyI: (ui) => ui.toggleModal('inv'),
  KeyC: (ui) => ui.toggleModal('cha'),
  KeyP: (ui) => ui.toggleModal('wristpad'),
  KeyA: (ui) => ui.toggleAim(),
  Escape: (ui) => {
    // Escape closes what may be closed and otherwise switches the pause.
    if (ui.canClose) ui.closeModal();
    else ui.togglePause();
  },
};

/** Keys count by their place on the keyboard, whatever its language. */
export function onKey(ui: WastrelUI, event: KeyboardEvent): void {
  if (event.ctrlKey || event.altKey || event.metaKey) return;
  // Arrows and Space count only while the world takes clicks. Otherwise they leave below before
  // `preventDefault`, so an open panel can still use them.
  const step = ui.isOpenToClicks ? arrows[event.code] : undefined;
  const isTurn = event.code === 'Space' && ui.isOpenToClicks;
  const deed = deeds[event.code];
  if (!step && !isTurn && !deed) return;
  event.preventDefault();
  // From tile 5, 5 the up arrow acts as a click on 4, 4.
  if (step) ui.onWorldClick(ui.char.x + step[0], ui.char.y + step[1]);
  else if (isTurn) ui.pressTurn();
  else deed?.(ui);
}
